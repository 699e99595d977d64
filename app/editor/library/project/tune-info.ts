/** The title line of the open document. */
import { documentText } from "../../editing";
import { extractTitle } from "../../model/text";
import { appElement, efficiencyText, events } from "../../platform";
import { documentState } from "../../state/document";
import { Velmora } from "../../state/velmora";

/** Runs at every key press, so it reads no more of the text than its title. */
export function updateTuneInfo(): void {
  const title = extractTitle(documentText()) || "Untitled";
  const { currentTuneId: id } = documentState;
  documentState.currentTuneTitle = title;
  efficiencyText(appElement("tune-info"), id === undefined ? title : `${title} (${id})`);
  events.tuneInfoChanged.fire({ title, dirty: Velmora.dirty, databaseOpen: Velmora.dbAvailable });
}
