/** Lets notes and keys of the piano roll be heard, and lights up their key. */
import type { EditableModel, ModelNote } from "../../model/model-types";
import { graphicalAuditionNotes, requestGraphicalAudition } from "../../sound";
import { pianoRoll } from "../../state/piano-roll";
import { requestPianoRoll } from "./piano-roll";

/** Milliseconds for which the key stays lit. */
const LIT = 250;

let timer: ReturnType<typeof setTimeout> | undefined;

/** True when the notes sound. Not `immediate` while something moves: then they wait for a pause. */
export function prPreviewNotes(
  notes: readonly Partial<ModelNote>[],
  data: EditableModel | undefined = pianoRoll.prData,
  immediate = true,
): Promise<boolean> {
  const heard = graphicalAuditionNotes(notes, data);
  const [first] = heard;
  if (!first) return Promise.resolve(false);
  lightKey(first.midi);
  return requestGraphicalAudition(heard, { immediate });
}

function lightKey(pitch: number | undefined): void {
  clearTimeout(timer);
  pianoRoll.prHighlightedKey = pitch;
  requestPianoRoll();
  if (pitch !== undefined) timer = setTimeout(lightKey, LIT, undefined);
}

/** One pitch as the editing voice sounds it. */
export async function prPreviewNote(midi: number): Promise<boolean> {
  const { prData, prSelectedTrack } = pianoRoll;
  if (!prData) return false;
  return prPreviewNotes([{ midi, track: prSelectedTrack }]);
}
