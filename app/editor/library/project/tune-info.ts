/** The title line of the open document. */
import { documentText, shownTitle } from "../../editing";
import { openingTitle } from "../../model/opening";
import { appElement, efficiencyText, events } from "../../platform";
import { documentState } from "../../state/document";
import { Velmora } from "../../state/velmora";

export const projectTitle = (): string => writtenTitle() || "Untitled";

/** Of the whole text: a book may have a title of its own in front of its tunes. Empty when nothing has a title. */
export function writtenTitle(): string {
  const abc = documentText();
  const opening = abc.slice(0, Math.max(0, abc.search(/^X:/m)));
  return (/^T:/m.test(opening) && openingTitle(opening)) || shownTitle();
}

/** Runs at every key press, so it reads no more of the text than its title. */
export function updateTuneInfo(): void {
  const title = projectTitle();
  const { currentTuneId: id } = documentState;
  documentState.currentTuneTitle = title;
  efficiencyText(appElement("tune-info"), id === undefined ? title : `${title} (${id})`);
  events.tuneInfoChanged.fire({ title, dirty: Velmora.dirty, databaseOpen: Velmora.dbAvailable });
}
