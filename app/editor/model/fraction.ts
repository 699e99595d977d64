/** Exact musical lengths, so that a sum of written notes lands exactly on its bar line. */
import { Refusal } from "../languages/refusal";

const LARGEST_DENOMINATOR = 1e9;
/** Denominator of numbers that no simple fraction comes near to. */
const FINE_GRID = 1e8;

/** Always reduced, with the sign on the numerator. */
export class Fraction {
  readonly n: number;
  readonly d: number;

  constructor(n: number, d = 1) {
    if (!Number.isSafeInteger(n) || !Number.isSafeInteger(d) || d === 0) {
      throw new Refusal("Invalid rational duration");
    }
    const divisor = greatestCommonDivisor(n, d) * Math.sign(d);
    // Adding 0 turns a negative zero into a plain one.
    this.n = n / divisor + 0;
    this.d = d / divisor;
  }

  static of(value: Fraction | number): Fraction {
    return value instanceof Fraction ? value : Fraction.fromNumber(value);
  }

  /** The simplest fraction within `tolerance`, found among the continued fractions of the number. */
  static fromNumber(value: number, tolerance = 1e-9): Fraction {
    if (!Number.isFinite(value)) throw new Refusal("Non-finite musical position");
    if (Number.isInteger(value)) return new Fraction(value);
    const size = Math.abs(value);
    let [n0, d0, n1, d1] = [0, 1, 1, 0];
    let rest = size;
    for (let term = 0; term < 32 && Number.isFinite(rest); term++) {
      const whole = Math.floor(rest);
      const [n, d] = [whole * n1 + n0, whole * d1 + d0];
      if (!Number.isSafeInteger(n) || d > LARGEST_DENOMINATOR) break;
      if (Math.abs(n / d - size) <= tolerance) return new Fraction(Math.sign(value) * n, d);
      [n0, d0, n1, d1] = [n1, d1, n, d];
      rest = 1 / (rest - whole);
    }
    return new Fraction(Math.round(value * FINE_GRID), FINE_GRID);
  }

  add(value: Fraction | number): Fraction {
    const { n, d } = Fraction.of(value);
    return new Fraction(this.n * d + n * this.d, this.d * d);
  }

  sub(value: Fraction | number): Fraction {
    const { n, d } = Fraction.of(value);
    return this.add(new Fraction(-n, d));
  }

  mul(value: Fraction | number): Fraction {
    const { n, d } = Fraction.of(value);
    return new Fraction(this.n * n, this.d * d);
  }

  div(value: Fraction | number): Fraction {
    const { n, d } = Fraction.of(value);
    return new Fraction(this.n * d, this.d * n);
  }

  valueOf(): number {
    return this.n / this.d;
  }

  toString(): string {
    return this.d === 1 ? String(this.n) : `${this.n}/${this.d}`;
  }
}

/** Reduces a pair as it is written in a text; a missing or zero part counts as 1 and stops the reduction. */
export function simplifyFrac(
  numerator: number,
  denominator: number,
): [numerator: number, denominator: number] {
  if (!numerator || !denominator) return [numerator || 1, denominator || 1];
  const divisor = greatestCommonDivisor(numerator, denominator);
  return [numerator / divisor, denominator / divisor];
}

function greatestCommonDivisor(a: number, b: number): number {
  let [x, y] = [Math.abs(a), Math.abs(b)];
  while (y > 0) [x, y] = [y, x % y];
  return x;
}
