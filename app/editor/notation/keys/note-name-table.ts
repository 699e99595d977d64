/** The names of the diatonic notes. */

const UPPER = "CDEFGAB";
const LOWER = "cdefgab";

/** The name of a diatonic step; middle C is 0. Far octaves go on with further commas and apostrophes. */
export function stepName(step: number): string {
  const octave = Math.floor(step / 7);
  const letter = (octave > 0 ? LOWER : UPPER).charAt(step - octave * 7);
  return letter + (octave > 0 ? "'".repeat(octave - 1) : ",".repeat(-octave));
}

/** The diatonic step of a written note, whatever stands in front of its letter. */
export function stepOf(written: string): number {
  const [, letter = "C", marks = ""] = /([A-Ga-g])([,']*)/.exec(written) ?? [];
  const octave = UPPER.includes(letter) ? 0 : 1;
  const shifts = [...marks].reduce((sum, mark) => sum + (mark === "'" ? 1 : -1), octave);
  return UPPER.indexOf(letter.toUpperCase()) + shifts * 7;
}

/** From "C,,," to "b'''"; middle C stands at 21. */
const NOTE_NAMES = Array.from({ length: 56 }, (_, index) => stepName(index - 21));

/** Place of a note name in the table; -1 when it has none. */
export function pitchIndex(name: string): number {
  return NOTE_NAMES.indexOf(name);
}

export function noteName(index: number): string | undefined {
  return NOTE_NAMES[index];
}
