/** Moves written notes to where a tune that is shown transposed has them. */
import type { AccidentalName } from "../elements";
import { stepName, stepOf } from "../keys/note-name-table";
import { parseConstants } from "../lexicon";
import { moveNote, signatureOf, soundingSignature } from "../transpose/spelling";
import type { ParserState } from "./parser-state";
import { isTied } from "./ties";

/** A written pitch: its diatonic step, its spelling and its accidental. */
export interface SpelledPitch {
  pitch: number;
  name: string;
  accidental?: AccidentalName;
}

/** Keeps the bar's accidentals as well. */
export function moveWrittenPitch(state: ParserState, written: SpelledPitch): SpelledPitch {
  const { localTranspose: semitones, localTransposeVerticalMovement: letters, key, clef } = state;
  if (semitones === 0 || clef.type === "perc" || clef.type === "none") return written;
  // The name leaves out the octaves that a voice's setting adds to its notes.
  const nameAt = (step: number) => stepName(stepOf(written.name) + step - written.pitch);
  const tied = written.accidental ? undefined : state.shownSteps.get(written.pitch);
  if (tied !== undefined && isTied(state, tied)) return { pitch: tied, name: nameAt(tied) };
  const { step: pitch, accidental } = moveNote(
    {
      move: { semitones, letters },
      from: signatureOf(state.globalTransposeOrigKeySig),
      to: soundingSignature(key),
      oldBar: state.barAccidentals.written,
      newBar: state.barAccidentals.shown,
      reach: state.accidentalReach,
    },
    written.pitch,
    written.accidental,
  );
  state.shownSteps.set(written.pitch, pitch);
  const name = nameAt(pitch);
  if (!accidental) return { pitch, name };
  return { pitch, name: parseConstants.accMap[accidental] + name, accidental };
}
