/** Transposes the current tune from the dialog. */

import { isPitched, samePerformance } from "../model/played-music";
import { tuneSource } from "../model/tune-source";
import { parseOnly } from "../notation/parse";
import { strTranspose } from "../notation/transpose/str-transpose";
import { appElement, closeModal, logDetails, openModal, Refusal } from "../platform";
import { Velmora } from "../state/velmora";
import { musicalError } from "./musical-error";
import { documentText, getABCModel } from "./open-music";
import { commitSourceTransaction } from "./source-gate";

const DIALOG = "m-transpose";
/**
 * Two octaves either way, both ends included.
 */
const MOST_SEMITONES = 24;

/**
 * Each opening starts from 0, so an earlier shift isn't applied again. Setting the value from code
 * fires no input event, so the label is set as well.
 */
export function openTranspose(): void {
  const range = appElement("tr-range", "input");
  const label = appElement("tr-val");
  if (range) range.value = "0";
  if (label) label.textContent = "0";
  openModal(DIALOG);
}

/** The dialog stays open when the tune can't be moved. */
export function applyTranspose(): void {
  try {
    // Without the slider this is NaN, which the integer test refuses.
    const semitones = Number(appElement("tr-range", "input")?.value);
    if (!Number.isInteger(semitones) || Math.abs(semitones) > MOST_SEMITONES) {
      throw new Refusal("Transpose: integer semitones between −24 and +24 required");
    }
    if (semitones !== 0) {
      const abc = documentText();
      const transposed = transposeTune(abc, Velmora.tuneIndex, semitones);
      // A shift that leaves the text alone is explained by its notes: pitched ones mean pipes,
      // others drums. A tune without notes passes, and the commit then finds nothing to change.
      if (transposed === abc) {
        const { notes } = getABCModel();
        if (notes.some(isPitched)) {
          throw new Refusal("Pipe tunes have only one key. They can't be transposed.");
        }
        if (notes.length > 0) throw new Refusal("Drums have no key. They can't be transposed.");
      }
      // Every note must have moved by exactly this number: with 2, a 60 has to become 62. Loudness
      // is compared too.
      commitSourceTransaction(transposed, "Transpose", (before, after) =>
        samePerformance(before, after, { transpose: semitones, velocity: true }),
      );
      logDetails(`Transposition validated: ${semitones} semitone(s).`, "ok");
    }
    closeModal(DIALOG);
  } catch (error) {
    musicalError(error);
  }
}

/** The other tunes of the book stay as they are. */
function transposeTune(abc: string, tuneIndex: number, semitones: number): string {
  const { book, index } = tuneSource(abc, tuneIndex);
  const tune = book.tunes[index];
  if (!tune) throw new Refusal("No active tune");
  // The book's directives may say how far accidentals reach, so they are read with the tune.
  const moved = strTranspose(tune.abc, parseOnly(tune.abc), semitones).slice(book.header.length);
  // The header was only lent for reading, so its length is cut off again. The old tune is measured
  // by its own length, as the moved text may be longer or shorter.
  return abc.slice(0, tune.startPos) + moved + abc.slice(tune.startPos + tune.pure.length);
}
