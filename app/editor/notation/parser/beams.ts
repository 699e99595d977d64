/** Groups the short notes of a voice that are written without white space between them. */
import type { NoteElement } from "../elements";
import { noteShape } from "../note-shape";
import { isUnseen, lookOf } from "../played-lengths";

/** Exponent of the longest note without a flag. */
const QUARTER = 2;

/** Marks the beams in notes that stand together in the text. How long they look must be known. */
export function beamNotes(notes: readonly NoteElement[]): void {
  let beamed: NoteElement[] = [];
  const close = () => {
    const [first] = beamed;
    const last = beamed.at(-1);
    if (first && last && first !== last) {
      first.startBeam = true;
      last.endBeam = true;
    }
    beamed = [];
  };
  for (const note of notes) {
    if (isUnseen(note)) continue;
    const look = lookOf(note);
    const isShort = look > 0 ? noteShape(look).exponent > QUARTER : note.rest !== undefined;
    if (!isShort) close();
    else if (!note.rest) beamed.push(note);
  }
  close();
}
