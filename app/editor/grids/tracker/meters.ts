/** The meters in the tracker's header: how loud each voice's notes are meant to be, not what is heard. */

import { getNoteDisplayIndex, playbackSourceTime, voiceStates } from "../../editing";
import { visitVisibleNotes } from "../../model/note-index";
import { DEFAULT_VELOCITY } from "../../model/vocabulary";
import { appCancelFrame, appElement, efficiencyStyle, isViewVisible } from "../../platform";
import { startPaintLoop } from "../../score";
import { mixFor, mixGain } from "../../sound";
import { tracker } from "../../state/tracker";
import { transport } from "../../state/transport";

/** What is left of a level at the next paint, and the least that still shows. */
const FALL = 0.85;
const LEAST = 0.5;

/** Runs while a meter moves. */
export function startTrackerVuLoop(): void {
  if (tracker.tkVuRAF !== undefined) return;
  startPaintLoop(moveMeters, (frame) => {
    tracker.tkVuRAF = frame;
  });
}

export function stopTrackerVuLoop(): void {
  appCancelFrame(tracker.tkVuRAF);
  tracker.tkVuRAF = undefined;
  for (const track of tracker.tkVuState.keys()) tracker.tkVuState.set(track, 0);
  showLevels();
}

/** Lifts a voice's meter to a note that is heard while nothing plays. */
export function pulseMeter(track: number, velocity: number): void {
  tkVuPulse(track, velocity);
  startTrackerVuLoop();
}

function moveMeters(): boolean {
  const { tkVuState } = tracker;
  if (!isViewVisible("tracker")) {
    stopTrackerVuLoop();
    return false;
  }
  for (const [track, level] of tkVuState) tkVuState.set(track, level * FALL < LEAST ? 0 : level * FALL);
  if (transport.isPlaying) liftToSoundingNotes();
  showLevels();
  return transport.isPlaying || [...tkVuState.values()].some((level) => level > 0);
}

/** Only of the voices whose columns are built. */
function liftToSoundingNotes(): void {
  const { tkData } = tracker;
  if (!tkData) return;
  const { base, tracks, _columnStart, _columnEnd } = tkData;
  const now = playbackSourceTime();
  const mix = mixFor(base, voiceStates());
  const shown = new Set(tracks.slice(_columnStart, _columnEnd).map(({ index }) => index));
  for (const group of getNoteDisplayIndex(base).groups) {
    if (!shown.has(group.track)) continue;
    let loudest = 0;
    visitVisibleNotes(group, now, now, ({ time, duration, velocity }) => {
      if (time + duration > now) loudest = Math.max(loudest, velocity);
    });
    tkVuPulse(group.track, loudest * mixGain(group.track, mix));
  }
}

function showLevels(): void {
  for (const fill of appElement("tk-header")?.querySelectorAll<HTMLElement>(".tk-vu-fill") ?? []) {
    const level = tracker.tkVuState.get(Number(fill.dataset.track)) ?? 0;
    efficiencyStyle(fill, "width", level > 0 ? `${level.toFixed(1)}%` : "0%");
  }
}

/** Lifts a track's meter to a note that sounds now. */
function tkVuPulse(track: number, velocity = DEFAULT_VELOCITY): void {
  const level = Math.min(100, Math.max(0, velocity * 100));
  tracker.tkVuState.set(track, Math.max(level, tracker.tkVuState.get(track) ?? 0));
}
