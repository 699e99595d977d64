/** Takes back a note drag that Escape or the loss of the window ends, and tells in the help what can be heard. */
import { invalidateMusic, renderCurrentView } from "../editing";
import { appElement, appListen, appWindowListen, contribute, el } from "../platform";
import { cancelScorePitchDrag } from "../score";
import { pianoRoll } from "../state/piano-roll";
import { scoreInputState } from "../state/score-input";
import { tracker } from "../state/tracker";
import { cancelGraphicalAudition, inspectGraphicalAudition } from "./audition";
import { AUDITION_HELP, RESIZER_HINT } from "./texts/audition";

/** Dragged notes are again what they were; nothing is written. False when the mouse had begun nothing. */
export function cancelGraphicalMouseDrag(): boolean {
  const { prEditState: edit, prDragging, prSelectionRect } = pianoRoll;
  const { tkDragNote, tkDragRect } = tracker;
  // Taken before the state is cleared below. Selection rectangles and prDragging don't count: they
  // end without touching the music or its preview.
  const areNotesDragged = Boolean(edit.mode ?? tkDragNote ?? scoreInputState.drag);
  if (!areNotesDragged && !prDragging && !prSelectionRect && !tkDragRect) return false;
  Object.assign(pianoRoll, { prDragging: undefined, prSelectionRect: undefined });
  tracker.tkDragRect = undefined;
  // The values go back into the same note objects, so other references to them stay valid. This
  // has to happen before the list of originals is emptied.
  for (const { note, origTime, origDuration, origMidi } of edit.selectedOriginals) {
    Object.assign(note, { time: origTime, duration: origDuration, midi: origMidi });
  }
  Object.assign(edit, {
    mode: undefined,
    data: undefined,
    note: undefined,
    hasMoved: false,
    selectedOriginals: [],
  });
  // The tracker's originals hold a track where those of the piano roll hold a pitch.
  for (const { note, origTime, origDuration, origTrack } of tkDragNote?.origData ?? []) {
    Object.assign(note, { time: origTime, duration: origDuration, track: origTrack });
  }
  tracker.tkDragNote = undefined;
  cancelScorePitchDrag();
  // The notes have just changed back, so whatever was derived from their dragged state is out of
  // date.
  if (areNotesDragged) {
    cancelGraphicalAudition();
    invalidateMusic();
  }
  renderCurrentView();
  return true;
}

let installed = false;

/** For diagnostics. */
export const ABCGraphicAudition = Object.freeze({
  // Each call builds a new object from the present state.
  inspect: () => ({ installed, ...inspectGraphicalAudition() }),
});

/** Ahead of the views' own keys: Escape ends one thing at a time. */
export function installAudition(): void {
  installed = true;
  appListen(
    "keydown",
    (event) => {
      // Other keys never reach the cancel. When there was nothing to take back, Escape travels on
      // to the listeners behind this one.
      if (event.key !== "Escape" || !cancelGraphicalMouseDrag()) return;
      event.preventDefault();
      event.stopImmediatePropagation();
    },
    true,
  );
  // The second call is needed for a preview without a note drag, which the first leaves sounding.
  appWindowListen("blur", () => {
    cancelGraphicalMouseDrag();
    cancelGraphicalAudition();
  });
  // The tracker's help leaves out the text about clicking; the main help alone also has the status
  // text.
  const { title, click, drag, selection, status } = AUDITION_HELP;
  appElement("pr-help-body")?.append(helpSection("pr-audition-help", [title, click, drag, selection]));
  appElement("tk-help-body")?.append(helpSection("tk-audition-help", [title, drag, selection]));
  contribute({
    place: "h-pianoroll",
    id: "main-audition-help",
    build: () => helpSection("main-audition-help", [title, click, drag, selection, status]),
  });
  appElement("status-resizer")?.setAttribute("title", RESIZER_HINT);
}

/**
 * The first text becomes the heading, and each of the others a paragraph.
 */
function helpSection(id: string, [title, ...texts]: readonly string[]): HTMLElement {
  const section = el("div", { id });
  section.append(el("h4", {}, title), ...texts.map((text) => el("p", {}, text)));
  return section;
}
