/** Moves written notes to where a tune that is shown transposed has them. */
import { stepName, stepOf } from "../keys/note-name-table";
import { parseConstants } from "../lexicon";
import { moveNote, signatureOf, soundingSignature } from "../transpose/spelling";
import type { MoveWrittenPitch } from "./collaborators";

export const moveWrittenPitch: MoveWrittenPitch = (state, written, bar) => {
  const { localTranspose: semitones, localTransposeVerticalMovement: letters, key, clef } = state;
  if (semitones === 0 || clef.type === "perc" || clef.type === "none") return written;
  const { step: pitch, accidental } = moveNote(
    {
      move: { semitones, letters },
      from: signatureOf(state.globalTransposeOrigKeySig),
      to: soundingSignature(key),
      oldBar: bar.written,
      newBar: bar.shown,
    },
    written.pitch,
    written.accidental,
  );
  // The name leaves out the octaves that a voice's setting adds to its notes.
  const name = stepName(stepOf(written.name) + pitch - written.pitch);
  if (!accidental) return { pitch, name };
  return { pitch, name: parseConstants.accMap[accidental] + name, accidental };
};
