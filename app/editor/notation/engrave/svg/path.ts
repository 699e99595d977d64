/** Numbers and path texts of the drawing. */

/** Two decimals, rounded on the number's exact binary value. */
export function round2(value: number): number {
  // For -0.001 `toFixed` gives "-0.00", which reads back as minus zero; adding 0 makes it plain
  // zero.
  return Number.isInteger(value) ? value : Number(value.toFixed(2)) + 0;
}

interface Placeholder {
  /** Number of the value, from 0; the next one in order when absent. */
  argument?: number;
  plus: boolean;
  pad: string;
  padRight: boolean;
  width: number;
  precision?: number;
  conversion: string;
}

/**
 * The sticky flag allows a match only at `lastIndex`, so a malformed placeholder fails instead of
 * being skipped for a later one. The parts must come in this order: argument, plus, pad, minus,
 * width, precision, conversion.
 */
const PLACEHOLDER = /%(?:(\d+)\$)?(\+)?(0|'.)?(-)?(\d+)?(?:\.(\d+))?([bcdefosuxX])/sy;

/** Each painter uses a handful of formats thousands of times. */
const parsedFormats = new Map<string, (string | Placeholder)[]>();

/** Writes values into a text with placeholders such as "%f", "%5.1f" or "%2$s". */
export function formatPath(format: string, ...values: unknown[]): string {
  // The cached pieces are shared by all calls with the same format, so they must not be changed. A
  // format that fails to parse throws before it is stored.
  let pieces = parsedFormats.get(format);
  if (!pieces) {
    pieces = parseFormat(format);
    parsedFormats.set(format, pieces);
  }
  let next = 0;
  let text = "";
  for (const piece of pieces) {
    // `next` moves on only for placeholders without a number of their own: "%2$s %s" writes the
    // second value, then the first.
    if (typeof piece === "string") text += piece;
    else text += convert(piece, values[piece.argument ?? next++]);
  }
  return text;
}

function parseFormat(format: string): (string | Placeholder)[] {
  const pieces: (string | Placeholder)[] = [];
  let at = 0;
  while (at < format.length) {
    const percent = format.indexOf("%", at);
    // Plain text runs up to the next percent sign, or to the end of the format when `indexOf`
    // finds none and gives -1.
    if (percent !== at) {
      const end = percent < 0 ? format.length : percent;
      pieces.push(format.slice(at, end));
      at = end;
    } else if (format[at + 1] === "%") {
      pieces.push("%");
      at += 2;
    } else {
      PLACEHOLDER.lastIndex = at;
      const match = PLACEHOLDER.exec(format);
      if (!match) throw new Error("Huh ?!");
      const [whole, argument, plus, pad, padRight, width, precision, conversion = "s"] = match;
      // Arguments are counted from 1 in the format and from 0 here, so "%2$s" stores 1. The pad is
      // the last character of its match: "*" from "'*", "0" from "0".
      pieces.push({
        argument: argument === undefined ? undefined : Number(argument) - 1,
        plus: plus !== undefined,
        pad: pad?.at(-1) ?? " ",
        padRight: padRight !== undefined,
        width: Number(width ?? 0),
        precision: precision === undefined ? undefined : Number(precision),
        conversion,
      });
      at += whole.length;
    }
  }
  return pieces;
}

function convert(placeholder: Placeholder, value: unknown): string {
  if (value === undefined || value === null) throw new Error("Too few arguments.");
  const { conversion, precision, width, pad, padRight } = placeholder;
  let text: string;
  // Precision cuts a string: "%.2s" turns "abc" into "ab", and without one `slice` keeps it whole.
  // Other conversions take numbers only, so "1" throws for "%f".
  if (conversion === "s") text = String(value).slice(0, precision);
  else if (typeof value === "number") text = convertNumber(conversion, value, precision);
  else throw new Error(`Expecting number but found ${typeof value}`);
  // The sign is added before padding and so counts towards the width; zero gets none.
  if (placeholder.plus && "def".includes(conversion) && Number(value) > 0) text = `+${text}`;
  return padRight ? text.padEnd(width, pad) : text.padStart(width, pad);
}

function convertNumber(conversion: string, value: number, precision: number | undefined): string {
  switch (conversion) {
    case "f":
      // Without a precision the number is written in full, as in 0.30000000000000004.
      return precision === undefined ? String(value) : value.toFixed(precision);
    case "e":
      return value.toExponential(precision);
    case "d":
      return String(Math.trunc(value) + 0);
    case "u":
      return String(Math.abs(value));
    case "c":
      return String.fromCharCode(value);
    case "b":
      return value.toString(2);
    case "o":
      return value.toString(8);
    case "x":
      return value.toString(16);
    // Only "X" gets here, since the pattern admits no other letters and `convert` handles "s"
    // itself.
    default:
      return value.toString(16).toUpperCase();
  }
}
