/** The pane's element `paper`: whether the score shows there, and the drawing that stands on it. */
import type { ParsedTune } from "../notation/tune-record";
import { appElement, isViewVisible, type TunesNumbered } from "../platform";
import type { OpenDocument } from "../state/document";
import { scoreLayoutState } from "../state/score-layout";

/** The live drawing. Its elements are gone with the next one: keep nothing of it. */
export interface DrawnScore {
  /** One tune with its engraver, a page of a long score with that page's lines only; none when it was too dense. */
  readonly tunes: readonly ParsedTune[];
  /** The whole ABC text that was drawn; the code pane may have moved on since. */
  readonly text: string;
  readonly openDocument: OpenDocument;
  /** Nothing when the tune has been deleted since. */
  readonly tuneIndex: number | undefined;
  /** From 0; always 0 for a score without pages. */
  readonly page: number;
  /** As large as the drawing; holds its SVG and whatever lies over it. */
  readonly surface: HTMLElement;
}

let drawing: DrawnScore | undefined;
let tablatureShown = false;

/** Nothing when the last engraving failed or hasn't come yet. */
export function drawnScore(): DrawnScore | undefined {
  return drawing;
}

export function publishDrawing(next: DrawnScore | undefined): void {
  drawing = next;
  scoreLayoutState.visualObj = next && [...next.tunes];
}

/** The tune that is drawn has got another number, or is gone. */
export function followDrawnTune({ numberOf }: TunesNumbered): void {
  if (drawing?.tuneIndex === undefined) return;
  drawing = { ...drawing, tuneIndex: numberOf(drawing.tuneIndex) };
}

export function isTablatureShown(): boolean {
  return tablatureShown;
}

/** Puts the instrument's tablature in the place of the score, or the score back in its own. */
export function setTablatureShown(shown: boolean): void {
  tablatureShown = shown;
  showScoreSurface();
}

/** Shows score, tablature or neither. The tablature follows `paper` into the window where it stands. */
export function showScoreSurface(): void {
  const paper = appElement("paper");
  if (!paper) return;
  const visible = isViewVisible("score");
  const replaced = visible && tablatureShown;
  const tablature = appElement("editor-tablature");
  if (tablature) {
    if (tablature.nextElementSibling !== paper) paper.before(tablature);
    tablature.hidden = !replaced;
  }
  paper.hidden = !visible || replaced;
  paper.toggleAttribute("data-tab-hidden", replaced);
}
