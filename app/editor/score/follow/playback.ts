/** Lets score follow go along with the music that plays. */

import { appCancelFrame, appElement, efficiencyText } from "../../platform";
import { followState } from "../../state/follow";
import { transport } from "../../state/transport";
import { startPaintLoop } from "../playback/paint-gate";
import { setFollowStatus } from "./controls";
import { hidePlaybackCursor, scrollABCBack } from "./cursor";
import { buildPlaybackMap } from "./model";
import { clearCurrentMarkers, paintFollowAt } from "./paint";

/** From wherever the music is, until it ends. */
export function followPlayback(): void {
  // Built before the check below, which decides by the finished map whether there is anything to
  // follow.
  buildPlaybackMap();
  // A loop that still runs from an earlier call is ended first, so that two never paint side by
  // side.
  cancelLoop();
  if (followState.playbackMap.length === 0) {
    clearCurrentMarkers();
    hidePlaybackCursor();
    return;
  }
  startPaintLoop(
    () => {
      if (!transport.isPlaying) return false;
      // Negative times, and a missing synth, count as the start of the music.
      paintFollowAt(Math.max(0, transport.midiSynth?.elapsed() ?? 0));
      return true;
    },
    (frame) => {
      // Kept so that `cancelLoop` can cancel the frame that is pending.
      followState.playbackRAF = frame;
    },
  );
}

export function stopFollowing(): void {
  cancelLoop();
  clearCurrentMarkers();
  hidePlaybackCursor();
  // No moment has these values, so the next paint after a restart counts as changed.
  followState.lastIndex = -2;
  followState.lastActive = undefined;
  // Following can be switched off in the middle of the music; the text pane then stays where it
  // is.
  if (transport.isPlaying) return;
  scrollABCBack();
  setFollowStatus(followState.playbackSyncEnabled ? "Stopped" : "Sync off");
  efficiencyText(appElement("k-note"), "—");
}

function cancelLoop(): void {
  appCancelFrame(followState.playbackRAF);
  followState.playbackRAF = undefined;
}
