/** The bar that moves over the score with the music, and how the ABC pane scrolls along. */
import { measured } from "../../measured";
import { appElement, appQueryAll, efficiencyStyle, el } from "../../platform";
import { documentState } from "../../state/document";
import { followState } from "../../state/follow";
import { type ABCFollowFrame, readABCFollowFrame } from "./frames";

/** Scrolls by less than this many pixels aren't worth a repaint. */
export const SMALLEST_SCROLL = 0.5;

/** A new bar over the score; engraving takes the old one away. */
export function createPlaybackCursor(): HTMLElement | undefined {
  removePlaybackCursor();
  const paper = appElement("paper");
  if (!paper) return undefined;
  const cursor = el("div", { id: "playback-cursor", "aria-hidden": "true", hidden: "" });
  paper.append(cursor);
  followState.playbackCursor = cursor;
  return cursor;
}

function removePlaybackCursor(): void {
  for (const cursor of appQueryAll("#playback-cursor")) cursor.remove();
  followState.playbackCursor = undefined;
}

export function hidePlaybackCursor(): void {
  if (followState.playbackCursor) followState.playbackCursor.hidden = true;
}

/** Pixels of the score paper. */
export function paintFollowCursor({ x, top, height }: { x: number; top: number; height: number }): void {
  // Engraving takes the bar away with the old drawing.
  if (!followState.playbackCursor?.isConnected) {
    followState.playbackCursor = createPlaybackCursor();
  }
  const cursor = followState.playbackCursor;
  if (cursor) cursor.hidden = false;
  efficiencyStyle(cursor, "left", `${x}px`);
  efficiencyStyle(cursor, "top", `${top}px`);
  efficiencyStyle(cursor, "height", `${height}px`);
}

/** `frame` is what was measured before the paint; without the argument it is measured now. */
export const revealFollowABC = measured(
  "follow",
  "revealFollowABC",
  (range: { start: number; end: number }, ...measuredFrame: [frame?: ABCFollowFrame | undefined]): void => {
    const { editor } = documentState;
    if (!followState.prefs.locked || !editor) return;
    const frame = measuredFrame.length > 0 ? measuredFrame[0] : readABCFollowFrame(range);
    if (!frame) return;
    const { info, left, top } = frame;
    if (Math.abs(left - info.left) > SMALLEST_SCROLL || Math.abs(top - info.top) > SMALLEST_SCROLL) {
      editor.scrollTo(left, top);
      sideways = { from: isWhereFollowed(info.left) ? sideways.from : info.left, to: left };
    }
  },
);

/** Where the ABC pane stood before it followed a long line, and how far it went. */
let sideways = { from: 0, to: 0 };

const isWhereFollowed = (left: number) => Math.abs(left - sideways.to) < 1;

/** Beside the end of a long line the other lines look empty. Whoever has scrolled there since stays there. */
export function scrollABCBack(): void {
  const { editor } = documentState;
  const info = editor?.scrollInfo();
  if (info && isWhereFollowed(info.left) && sideways.from !== sideways.to) {
    editor?.scrollTo(sideways.from, info.top);
  }
  sideways = { from: 0, to: 0 };
}
