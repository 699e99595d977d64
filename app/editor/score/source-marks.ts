/** Shows a note in the ABC pane, and measures drawn notes where annotations go. */
import type { ModelNote } from "../model/model-types";
import { clamp } from "../model/units";
import { appElement, uiRect } from "../platform";
import type { TextMark } from "../state/code-editor";
import { documentState } from "../state/document";
import { pianoRoll } from "../state/piano-roll";
import { scoreLayoutState } from "../state/score-layout";
import { findNotePositionInABC } from "./pitch/note-heads";

const BLINK_MS = 3000;
const SCROLL_MARGIN = 250;

/** The note that is shown, and what will end that. */
const blink = {
  marker: undefined as TextMark | undefined,
  timer: undefined as ReturnType<typeof setTimeout> | undefined,
};

/** For three seconds, or until another note or another view is shown. */
export function blinkNoteInABC(note: ModelNote | undefined): void {
  const { editor } = documentState;
  if (!editor || !pianoRoll.prData || !note) return;
  clearBlinkMark();
  const place = findNotePositionInABC(editor.getValue(), note);
  if (!place) return;
  try {
    blink.marker = editor.mark(place.start, place.end, "cm-blink-note");
    editor.scrollIntoView(place.start, SCROLL_MARGIN);
  } catch (error) {
    console.warn(error);
  }
  blink.timer = setTimeout(clearBlinkMark, BLINK_MS);
}

export function clearBlinkMark(): void {
  clearTimeout(blink.timer);
  blink.timer = undefined;
  const { marker } = blink;
  blink.marker = undefined;
  marker?.clear();
}

/** Percent of the annotation layer. */
export interface CursorBox {
  /** Centre of the note; outside of 0 to 100 when it stands beside the layer. */
  x: number;
  top: number;
  height: number;
}

/** Pixels at full size. */
const BOX_HEIGHT = 50;

/** A box around a drawn element of the score. */
export function getCursorInfo(element: Element | undefined): CursorBox | undefined {
  const layer = appElement("annotation-layer");
  if (!layer || !element) return undefined;
  const area = uiRect(layer);
  if (area.width === 0 || area.height === 0) return undefined;
  const box = uiRect(element);
  const { scale, fontScale } = scoreLayoutState.renderOptions;
  const centre = (100 * (box.top + box.height / 2 - area.top)) / area.height;
  const height = clamp((100 * BOX_HEIGHT * (scale || 1) * (fontScale || 1)) / area.height, 2, 15);
  return {
    x: (100 * (box.left + box.width / 2 - area.left)) / area.width,
    top: clamp(centre - height / 2, 0, 100 - height),
    height,
  };
}
