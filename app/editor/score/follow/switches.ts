/** What the musician chooses of score follow: the voice, whether panes scroll along, and whether to follow at all. */

import { markProjectDirty } from "../../editing";
import { appElement, appWindowListen } from "../../platform";
import { documentState } from "../../state/document";
import { followState } from "../../state/follow";
import { transport } from "../../state/transport";
import { FOLLOW_PANES, setFollowStatus, updateFollowControls } from "./controls";
import { hidePlaybackCursor } from "./cursor";
import { keepChosen, repaintFollow } from "./model";
import { clearCurrentMarkers, showMeasure } from "./paint";
import { followPlayback, stopFollowing } from "./playback";

/** By its key; an unknown one changes nothing. */
export function selectFollowVoice(key: string): void {
  // The project counts as changed only when the voice was found.
  if (followVoice(key)) markProjectDirty();
}

/** The same for somebody who edits nothing. False when there is no such voice. */
export function followVoice(key: string): boolean {
  const { model, voices } = followState;
  const voice = voices.find((voice) => voice.key === key);
  // Checked before anything is written, so an unknown key leaves the current voice and its marks
  // as they are.
  if (!voice || !model) return false;
  followState.voice = voice;
  keepChosen(voice, model);
  // Without a key the next `buildPlaybackMap` can't take the old map for the current one, and
  // places the events of the new voice.
  followState.timelineKey = undefined;
  clearCurrentMarkers();
  hidePlaybackCursor();
  repaintFollow();
  updateFollowControls();
  followOnOrWait();
  return true;
}

export function toggleFollowLock(): void {
  const { prefs } = followState;
  prefs.locked = !prefs.locked;
  repaintFollow();
  // Locking also turns sync on, since a pane can only scroll along with music that is followed.
  // Unlocking leaves sync as it is.
  if (prefs.locked && !followState.playbackSyncEnabled) {
    followState.playbackSyncEnabled = true;
    followOnOrWait();
  }
  updateFollowControls();
  markProjectDirty();
}

export function togglePlaybackSync(): void {
  setPlaybackSync(!followState.playbackSyncEnabled);
}

export function setPlaybackSync(on: boolean): void {
  // Set before the calls below, which read it: `buildPlaybackMap` would otherwise empty the map,
  // and `stopFollowing` would show the wrong status.
  followState.playbackSyncEnabled = on;
  updateFollowControls();
  if (on) {
    followOnOrWait();
  } else {
    // With an empty map `paintFollowAt` returns at once.
    followState.playbackMap = [];
    stopFollowing();
  }
}

function followOnOrWait(): void {
  // Starting again from the current place rebuilds the map and replaces the running loop.
  if (transport.isPlaying) followPlayback();
  else if (followState.playbackSyncEnabled) setFollowStatus("Ready");
}

/** Once, with the page in place. */
export function installFollowControls(): void {
  // A second call would add each listener again, and a click on the lock would then toggle it
  // twice.
  for (const pane of FOLLOW_PANES) {
    const selector = appElement(`follow-${pane}-voice`, "select");
    selector?.addEventListener("change", () => selectFollowVoice(selector.value));
    appElement(`follow-${pane}-lock`)?.addEventListener("click", toggleFollowLock);
  }
  const paper = appElement("paper");
  const { editor } = documentState;
  // Passive, as the handler never prevents scrolling and the browser needn't wait for it.
  paper?.addEventListener("scroll", returnToPlayedNote, { passive: true });
  editor?.onScroll(returnToPlayedNote);

  // Panes can change size without the window doing so, for instance when the layout is divided
  // differently.
  followState.layoutObserver = new ResizeObserver(measureAgain);
  for (const pane of [paper, editor?.element]) if (pane) followState.layoutObserver.observe(pane);
  appWindowListen("resize", measureAgain);
  window.visualViewport?.addEventListener("resize", measureAgain);
  document.addEventListener("velmora-language-change", showTexts);
  showTexts();
}

function showTexts(): void {
  updateFollowControls();
  showMeasure();
}

/** A locked pane that the musician scrolled comes back with the next paint. */
function returnToPlayedNote(): void {
  // Only a request: the pane moves when the next paint runs, and while nothing plays it stays
  // where the musician left it.
  if (!followState.painting && followState.prefs.locked) followState.revealNeeded = true;
}

/**
 * Nothing is measured here, so a burst of resize events costs a single reading in the next paint.
 */
function measureAgain(): void {
  followState.geometryDirty = true;
  followState.revealNeeded = true;
}
