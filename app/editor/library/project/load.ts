/** The one way in which another document is opened. */
import { goToShownTune, renderCurrentView } from "../../editing";
import type { LoadOptions } from "../../platform";
import { annotations } from "../../state/annotations";
import { documentState, type ProjectDocument } from "../../state/document";
import { pianoRoll } from "../../state/piano-roll";
import { tracker } from "../../state/tracker";
import { Velmora } from "../../state/velmora";
import { forgetHistory, recordProjectHistory } from "../history/history";
import { storageRevisions } from "../store/records";
import { withPlayedVoices } from "./played-voices";
import { replaceProject } from "./replace";
import { validateProject, vouchedProject } from "./validate";

/** `id` is that of its record in the library. Throws, and changes nothing, when the project can't be opened. */
export function loadDocument(input: ProjectDocument, id?: number, options: LoadOptions = {}): true {
  const { clean = true, skipValidation = false } = options;
  const project = withPlayedVoices(skipValidation ? vouchedProject(input) : validateProject(input, options));
  replaceProject(project, options);
  documentState.openDocument = { libraryId: id, saved: undefined };
  if (id !== undefined) storageRevisions.set(id, project.storageRevision ?? 0);
  Velmora.dirty = !clean;
  showFromTop();
  forgetHistory();
  renderCurrentView();
  // The first entry is also the saved state of a clean document.
  recordProjectHistory();
  return true;
}

/** Nothing that was chosen or scrolled to in the former document means anything in this one. */
function showFromTop(): void {
  goToShownTune();
  pianoRoll.prSelectedTrack = 0;
  tracker.tkCursorTrack = 0;
  documentState.editor?.clearUndo();
  documentState.ctxLibTargetId = undefined;
  annotations.selectedAnnoId = undefined;
  annotations.ctxAnnoTargetId = undefined;
}
