/** Gives a saved project another title: in its record and, when it is open, in the document. */
import {
  documentText,
  invalidateMusic,
  markProjectDirty,
  renderCurrentView,
  replaceText,
} from "../../editing";
import { services } from "../../platform";
import { replaceAnnotations } from "../../score";
import { stopAudio } from "../../sound";
import { annotations } from "../../state/annotations";
import { documentState } from "../../state/document";
import { Velmora } from "../../state/velmora";
import { recordProjectHistory } from "../history/history";
import { retitled } from "../project/retitle";
import { renameRecord } from "./save";

/** False when there is no such project. */
export async function renameProject(id: number, title: string): Promise<boolean> {
  const record = await renameRecord(id, (old) => retitled(old, title));
  if (!record) return false;
  if (id === documentState.currentTuneId) retitleDocument(title);
  await services.library.renderLibrary(id);
  return true;
}

/** An edit that can be undone. Whoever works there stays where they are, and a MIDI file stays the source. */
function retitleDocument(title: string): void {
  const isSaved = !Velmora.dirty;
  const { abc, annos = [] } = retitled({ abc: documentText(), annos: annotations.annos }, title);
  stopAudio();
  recordProjectHistory();
  replaceAnnotations(annos);
  replaceText(abc, "edit");
  invalidateMusic();
  markProjectDirty();
  // The record has the new title with the text that was saved last.
  if (isSaved) Velmora.dirty = false;
  else documentState.openDocument.saved = undefined;
  recordProjectHistory();
  renderCurrentView();
}
