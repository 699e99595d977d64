/** What piano roll and tracker show: tracks, steps and selections. */
import { type Voices, voiceKeys } from "../model/voice-match";
import { appQuery, logDetails, services } from "../platform";
import { pianoRoll } from "../state/piano-roll";
import { tracker } from "../state/tracker";
import { prTrackVisibility, showTrack } from "./mixer";

const DEFAULT_STEP = 16;
const TRIPLET_STEP = 12;

export function prToggleTrack(track: number): void {
  showTrack(track, prTrackVisibility()[track] === false);
  services.grids.renderPianoRoll();
}

/** Where the cursors stand after an edit: with their voices, or in the first one if those are gone. */
export function cursorsAfter(
  before: Voices,
  after: Voices,
): { prSelectedTrack: number | undefined; tkCursorTrack: number } {
  const keys = voiceKeys(before);
  const places = new Map(voiceKeys(after).map((key, place) => [key, after.tracks[place]]));
  const moved = (track = 0) => {
    const key = keys[before.tracks.findIndex(({ index }) => index === track)] ?? "";
    return (places.get(key) ?? after.tracks[0])?.index;
  };
  return {
    prSelectedTrack: moved(pianoRoll.prSelectedTrack),
    tkCursorTrack: moved(tracker.tkCursorTrack) ?? 0,
  };
}

export function prOnVoiceSelectChange(value: string): void {
  const track = Number.parseInt(value, 10);
  if (!Number.isNaN(track)) services.grids.prSelectTrack(track);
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
  logDetails(`🎚️ Tracker step: 1/${step}${step === TRIPLET_STEP ? " (triplet)" : ""}`, "ok");
}
