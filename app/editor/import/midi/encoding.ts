/** How texts, keys and tempos stand in a Standard MIDI File, which is a row of bytes. */

// Known to pages, workers and Node alike.
declare const TextEncoder: new () => { encode(text: string): Uint8Array };
declare const TextDecoder: new (
  label: string,
  options: { fatal: boolean },
) => { decode(bytes: Uint8Array): string };

export const MINUTE = 60_000_000;

/** The numbers of the events that carry text. */
export const TEXT_EVENTS: ReadonlyMap<string, number> = new Map([
  ["text", 1],
  ["copyrightNotice", 2],
  ["instrumentName", 4],
  ["lyrics", 5],
  ["marker", 6],
  ["cuePoint", 7],
]);

/** By the number of sharps, from seven flats on. */
const KEYS = ["Cb", "Gb", "Db", "Ab", "Eb", "Bb", "F", "C", "G", "D", "A", "E", "B", "F#", "C#"];
const MOST_FLATS = 7;

export const keyOfSharps = (sharps: number) => KEYS[sharps + MOST_FLATS] ?? "C";
/** Negative for flats. */
export const sharpsOfKey = (key: string) => KEYS.indexOf(KEYS.includes(key) ? key : "C") - MOST_FLATS;

export const textBytes = (text: string) => new TextEncoder().encode(text);

/** UTF-8 where it can be, else Latin-1. `letters` has one character for each byte. */
export function readText(letters: string): string {
  // biome-ignore lint/suspicious/noControlCharactersInRegex: some programs end their texts with zeros.
  const text = letters.replace(/\x00+$/, "");
  if (!/[\x80-\xff]/.test(text)) return text;
  try {
    const bytes = Uint8Array.from(text, (letter) => letter.charCodeAt(0));
    return new TextDecoder("utf-8", { fatal: true }).decode(bytes);
  } catch {
    return text;
  }
}

/**
 * Quarter notes per minute. The file has whole microseconds for a quarter note, so the tempo that was meant is the
 * roundest one that comes out there.
 */
export function tempoOfMicroseconds(microseconds: number): number {
  const exact = MINUTE / microseconds;
  for (const scale of [1, 10, 100, 1000]) {
    const tempo = Math.round(exact * scale) / scale;
    if (Math.abs(MINUTE / tempo - microseconds) <= 1) return tempo;
  }
  return exact;
}

export function joinBytes(pieces: readonly ArrayLike<number>[]): Uint8Array<ArrayBuffer> {
  const joined = new Uint8Array(pieces.reduce((length, piece) => length + piece.length, 0));
  let place = 0;
  for (const piece of pieces) {
    joined.set(piece, place);
    place += piece.length;
  }
  return joined;
}
