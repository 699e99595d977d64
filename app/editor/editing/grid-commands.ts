/** What piano roll and tracker show: tracks, steps and selections. */
import { appCancelFrame, appQuery, log, services } from "../platform";
import { pianoRoll } from "../state/piano-roll";
import { tracker } from "../state/tracker";

const DEFAULT_STEP = 16;
const TRIPLET_STEP = 12;

/** Hides a track in the piano roll or shows it again. It sounds all the same. */
export function prToggleTrack(track: number): void {
  const { prTrackVisibility } = pianoRoll;
  prTrackVisibility[track] = prTrackVisibility[track] === false;
  services.grids.renderPianoRoll();
}

export function prOnVoiceSelectChange(value: string): void {
  const track = Number.parseInt(value, 10);
  if (!Number.isNaN(track)) services.grids.prSelectTrack(track);
}

export function stopPianoRollPlayhead(): void {
  appCancelFrame(pianoRoll.prPlayheadRAF);
  pianoRoll.prPlayheadRAF = undefined;
}

/** Rows in a whole note. */
export function setTrackerStep(value: string | number): void {
  const step = Number.parseInt(String(value), 10) || DEFAULT_STEP;
  tracker.tkStep = step;
  // Not everybody chooses it there.
  const selector = appQuery<HTMLSelectElement>('[data-hook="hook-270"]');
  if (selector) selector.value = String(step);
  tracker.tkData = undefined;
  tracker.tkSelectedNotes.clear();
  tracker.tkRenderedRange = { start: -1, end: -1 };
  services.grids.renderTracker();
  log(`🎚️ Tracker step: 1/${step}${step === TRIPLET_STEP ? " (triplet)" : ""}`, "ok");
}

export function tkDeselectAll(): void {
  tracker.tkSelectedNotes.clear();
  const { start, end } = tracker.tkRenderedRange;
  if (tracker.tkData) services.grids.renderTrackerRows(start, end);
}
