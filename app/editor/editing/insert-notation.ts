/** Puts pieces of notation into the text. */
import { musicStart, tuneSource } from "../model/tune-source";
import { documentState } from "../state/document";
import { tracker } from "../state/tracker";
import { Velmora } from "../state/velmora";
import { documentText } from "./open-music";

/** At the cursor, which then stands behind them. */
export function insABC(text: string): void {
  const { editor } = documentState;
  editor?.insert(text);
  editor?.focus();
}

/**
 * Brings the text of the shown tune into sight. All cursors go where its music begins: there one goes on writing. In which
 * voice the grids do so is known with its music.
 */
export function goToShownTune(): void {
  tracker.tkCursorRow = 0;
  tracker.tkDefaultPitchByTrack.clear();
  const { editor } = documentState;
  if (!editor) return;
  const tune = tuneSource(documentText(), Velmora.tuneIndex);
  const cursor = editor.position(musicStart(tune));
  if (tune.index === 0) {
    editor.scrollTo(0, 0);
  } else {
    editor.scrollIntoView(tune.end);
    editor.scrollIntoView(tune.start);
  }
  // This scrolls, too: a header may fill the pane.
  editor.select([{ anchor: cursor, head: cursor }]);
}
