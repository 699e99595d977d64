/** Signs that are written out behind a key's name, as in `D =c` or `D exp ^f`. */
import type { AccidentalName } from "../elements";
import { accidentalFor, alterationOf, letterOf, type Move, movedSign } from "../transpose/spelling";
import type { KeySign } from "./key-accidental-table";

const SHARP_PLACES = "fcgdAeB";
const FLAT_PLACES = "BeAdGcF";

const sameLetter = (a: string, b: string) => a.toLowerCase() === b.toLowerCase();

/** The letter in the octave in which signatures show this sign. */
function staffLetter(acc: AccidentalName, note: string): string {
  const places = acc.endsWith("flat") ? FLAT_PLACES : SHARP_PLACES;
  return [...places].find((letter) => sameLetter(letter, note)) ?? note;
}

/** Each sign takes the place of the signature's own one on its letter, or follows at the end. */
export function addSigns(signature: readonly KeySign[], written: readonly KeySign[]): KeySign[] {
  const signs = [...signature];
  for (const { acc, note } of written) {
    const index = signs.findIndex((sign) => sameLetter(sign.note, note));
    const replaced = signs[index];
    if (!replaced) signs.push({ acc, note: staffLetter(acc, note) });
    else signs[index] = { acc, note: acc === "natural" ? replaced.note : staffLetter(acc, note) };
  }
  return signs;
}

/** Each sign moved like a note of its letter, which keeps its case. */
export function moveSigns(written: readonly KeySign[], move: Move): KeySign[] {
  return written.map(({ acc, note }) => {
    const step = "CDEFGAB".indexOf(note.toUpperCase());
    const moved = movedSign({ step, alteration: alterationOf(acc) }, move);
    const letter = "CDEFGAB".charAt(letterOf(moved.step));
    return {
      acc: accidentalFor(moved.alteration) ?? "natural",
      note: note === note.toLowerCase() ? letter.toLowerCase() : letter,
    };
  });
}

/**
 * A signature that is written out alone: the letters that it leaves natural may need a sign in the new key, so these
 * follow behind the moved ones.
 */
export function moveWholeSignature(written: readonly KeySign[], move: Move): KeySign[] {
  const unwritten = [..."fcgdaeb"].filter((letter) => !written.some(({ note }) => sameLetter(note, letter)));
  const naturals = unwritten.map((note): KeySign => ({ acc: "natural", note }));
  return [...moveSigns(written, move), ...moveSigns(naturals, move).filter(({ acc }) => acc !== "natural")];
}
