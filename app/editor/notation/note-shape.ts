/** Which note a length is drawn as. Lengths are whole notes. */

/** The whole number e with 2^e ≤ duration < 2^(e+1), exact at powers of two. */
function floorLog2(duration: number): number {
  let power = Math.floor(Math.log2(duration));
  if (2 ** power > duration) power--;
  else if (2 ** (power + 1) <= duration) power++;
  return power;
}

/** 0 for a whole note, 1 for a half, 2 for a quarter; dots don't count. */
export function durationExponent(duration: number): number {
  return 0 - floorLog2(duration);
}

const MOST_DOTS = 5;
const SAME_LENGTH = 1e-9;

export interface NoteShape {
  exponent: number;
  dots: number;
}

/** Lengths that no note has, as somebody has played them, look like the nearest one with a dot or without. */
export function noteShape(duration: number): NoteShape {
  const exponent = durationExponent(duration);
  const share = duration * 2 ** exponent;
  for (let dots = 0; dots <= MOST_DOTS; dots++) {
    if (Math.abs(2 - 2 ** -dots - share) <= SAME_LENGTH) return { exponent, dots };
  }
  if (share >= 1.75) return { exponent: exponent - 1, dots: 0 };
  return { exponent, dots: share < 1.25 ? 0 : 1 };
}
