/** Writes single values as ABC: pitches, lengths, tempos and field texts. */
import { checkedNumber } from "../checks";
import { Fraction } from "../fraction";

const LETTERS = ["C", "C", "D", "D", "E", "F", "F", "G", "G", "A", "A", "B"];
const BLACK_KEYS: ReadonlySet<number> = new Set([1, 3, 6, 8, 10]);
/** Octave of middle C; from the next one on letters are small. */
const MIDDLE_OCTAVE = 4;

/** Black keys are sharps. `explicit` also marks naturals, so that key and bar can't change the note. */
export function pitchToABC(midi: number, explicit = false): string {
  const pitch = checkedNumber(midi, 0, 127, "MIDI pitch");
  const semitones = Math.floor(pitch + 1e-8);
  const rest = pitch - semitones;
  if (Math.abs(rest) < 1e-8) return keyToABC(semitones, explicit ? "=" : "");
  if (Math.abs(rest - 0.5) >= 1e-8) {
    throw new Error("ABC writer supports semitones and quarter tones, not arbitrary tuning");
  }
  return BLACK_KEYS.has(semitones % 12) ? keyToABC(semitones + 1, "_/") : keyToABC(semitones, "^/");
}

/** As ABC where that can write the pitch. */
export function pitchName(midi: number): string {
  const isWritable = midi >= 0 && midi <= 127 && Number.isInteger(midi * 2);
  return isWritable ? pitchToABC(midi) : String(midi);
}

function keyToABC(key: number, onWhite: string): string {
  const letter = LETTERS[key % 12] ?? "";
  const octave = Math.floor(key / 12) - 1;
  const sign = BLACK_KEYS.has(key % 12) ? "^" : onWhite;
  if (octave <= MIDDLE_OCTAVE) return sign + letter + ",".repeat(MIDDLE_OCTAVE - octave);
  return sign + letter.toLowerCase() + "'".repeat(octave - MIDDLE_OCTAVE - 1);
}

/** A length in unit note lengths. */
export function durationToABC(value: Fraction | number): string {
  const length = Fraction.of(value);
  if (length.n < 0) throw new Error("Negative duration");
  return length.n === length.d ? "" : String(length);
}

/** How many notes of the time a tuplet of so many notes fills. */
export const TUPLET_TIMES: ReadonlyMap<number, number> = new Map([
  [3, 2],
  [5, 4],
  [7, 4],
  [9, 8],
]);

export function oddPart(value: number): number {
  let odd = value;
  while (odd % 2 === 0) odd /= 2;
  return odd;
}

/** The value of a `Q:` field for a tempo in quarter notes per minute. */
export function tempoToABC(qpm: number): string {
  const { n, d } = Fraction.of(qpm);
  return `1/${4 * d}=${n}`;
}

/** A text that one field line can hold. A percent sign that is written for ABC already stays so. */
export function cleanABCField(text: string): string {
  return text
    .replace(/[\r\n\0]/g, " ")
    .replace(/(\\*)%/g, (sign, { length }) => (length % 2 === 1 ? sign : `\\${sign}`));
}
