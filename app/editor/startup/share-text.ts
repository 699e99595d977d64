/** Reads the text out of a share link. */
import { Refusal } from "../languages/refusal";

/** Of six bits each. */
const DIGITS = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+-";

/** Bits of the new character that the codes 0 and 1 announce. The others name an entry of the growing table. */
const CHARACTER_WIDTHS = [8, 16];
const END = 2;
const FIRST_ENTRY = 3;

/**
 * A few characters may stand for millions. So the text ends as soon as it is longer than `longest`, for whoever checks
 * its length to refuse it.
 */
export function expandShareText(packed: string, longest: number): string {
  // Reading an address turns each "+" into a blank.
  const read = bitReader(packed.replaceAll(" ", "+"));
  const entries: string[] = [];
  const parts: string[] = [];
  let length = 0;
  let last = "";
  while (length <= longest) {
    const code = read(32 - Math.clz32(entries.length + FIRST_ENTRY));
    if (code === END) break;
    const width = CHARACTER_WIDTHS[code];
    if (width) entries.push(String.fromCharCode(read(width)));
    const place = width ? entries.length - 1 : code - FIRST_ENTRY;
    // A code may name the entry that it is about to complete: the last one with its own first character behind it.
    const entry = place === entries.length ? last + last.charAt(0) : entries[place];
    if (!entry) throw invalid();
    if (last) entries.push(last + entry.charAt(0));
    parts.push(entry);
    length += entry.length;
    last = entry;
  }
  if (length === 0) throw invalid();
  return parts.join("");
}

/** Numbers begin with their lowest bit, digits with their highest. */
function bitReader(packed: string): (width: number) => number {
  let place = 0;
  let digit = 0;
  let left = 0;
  return (width) => {
    let value = 0;
    for (let bit = 0; bit < width; bit += 1) {
      if (left === 0) {
        digit = DIGITS.indexOf(packed[place] ?? "?");
        if (digit < 0) throw invalid();
        place += 1;
        left = 6;
      }
      left -= 1;
      value |= ((digit >> left) & 1) << bit;
    }
    return value;
  };
}

const invalid = () => new Refusal("Invalid compressed ABC.");
