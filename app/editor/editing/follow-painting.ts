/** Small operations of the follow cursor: its settings, status text and bar, and scrolling the ABC pane along. */

import { measured } from "../measured";
import type { Track } from "../model/model-types";
import { type ABCFollowFrame, appElement, appQueryAll, efficiencyStyle, services } from "../platform";
import { documentState, type FollowSettings } from "../state/document";
import { followState } from "../state/follow";

/** Scrolls by less than this many pixels aren't worth a repaint. */
const SMALLEST_SCROLL = 0.5;

/** Names a voice in project files and settings. */
export function followVoiceKey({ voiceId, index }: Pick<Track, "voiceId" | "index">): string {
  return JSON.stringify([voiceId || String(index + 1), index]);
}

export function followProjectSettings(): FollowSettings {
  const { prefs, playbackSyncEnabled } = followState;
  return { locked: prefs.locked, enabled: playbackSyncEnabled, voices: { ...prefs.voices } };
}

export function setFollowStatus(text: string): void {
  if (text === followState.lastStatus) return;
  followState.lastStatus = text;
  const status = appElement("playback-status");
  if (!status) return;
  status.textContent = text;
  status.title = text;
}

export function removePlaybackCursor(): void {
  for (const cursor of appQueryAll("#playback-cursor")) cursor.remove();
  followState.playbackCursor = undefined;
}

export function hidePlaybackCursor(): void {
  efficiencyStyle(followState.playbackCursor, "display", "none");
}

/** Pixels of the score paper. */
export function paintFollowCursor({ x, top, height }: { x: number; top: number; height: number }): void {
  // Engraving takes the bar away with the old drawing.
  if (!followState.playbackCursor?.isConnected) {
    followState.playbackCursor = services.score.createPlaybackCursor();
  }
  const cursor = followState.playbackCursor;
  efficiencyStyle(cursor, "display", "block");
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
    const frame = measuredFrame.length > 0 ? measuredFrame[0] : services.score.readABCFollowFrame(range);
    if (!frame) return;
    const { info, left, top } = frame;
    if (Math.abs(left - info.left) > SMALLEST_SCROLL || Math.abs(top - info.top) > SMALLEST_SCROLL) {
      editor.scrollTo(left, top);
    }
  },
);
