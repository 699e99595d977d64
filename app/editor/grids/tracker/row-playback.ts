/** Sounds one row of the whole arrangement, and nothing of the next. */
import {
  ensureTrackerAudio,
  getNoteDisplayIndex,
  musicalError,
  playbackScale,
  stopTrackerAudition,
} from "../../editing";
import type { ModelNote } from "../../model/model-types";
import { visitVisibleNotes } from "../../model/note-index";
import { beatToTime } from "../../model/tempo-map";
import { clamp } from "../../model/units";
import { errorMessage } from "../../platform";
import { createSynth, drumsAreOn, type PlaybackEvent, stopAudio } from "../../sound";
import { panels } from "../../state/panels";
import { type TrackerData, tracker } from "../../state/tracker";
import { trackerInput } from "../../state/tracker-input";
import { placeInputCursor } from "./cursor";
import { openTrackerData } from "./data";

/** Seconds. */
const AHEAD = 0.01;
const FADE = 0.003;
const REST = 0.04;
const TOUCHING = 1e-9;

export interface RowEvents {
  readonly row: number;
  /** Source seconds. */
  readonly start: number;
  readonly end: number;
  /** In playback seconds, as are the times of the events, which count from the row's start. */
  readonly duration: number;
  readonly events: readonly PlaybackEvent[];
}

/** What sounds in a row, also when it began earlier. `scale` is playback seconds for one source second. */
export function rowEvents(
  { base, rows, stepBeats }: Pick<TrackerData, "base" | "rows" | "stepBeats">,
  wanted: number,
  { scale = 1, drums = true }: { scale?: number; drums?: boolean } = {},
): RowEvents {
  const row = clamp(Math.trunc(wanted), 0, rows - 1);
  const start = beatToTime(row * stepBeats, base.tempoMap);
  const end = beatToTime((row + 1) * stepBeats, base.tempoMap);
  const events: PlaybackEvent[] = [];
  const add = ({ time, duration, gate = 1, midi, velocity, track, program, isDrums = false }: ModelNote) => {
    const audibleEnd = time + duration * gate;
    const isHeard = time < end - TOUCHING && audibleEnd > start + TOUCHING && velocity > 0;
    if (!isHeard || (isDrums && !drums)) return;
    const from = Math.max(start, time);
    const dur = (Math.min(end, audibleEnd) - from) * scale;
    events.push({ t0: (from - start) * scale, dur, midi, vel: velocity, track, program, isDrums });
  };
  for (const group of getNoteDisplayIndex(base).groups) visitVisibleNotes(group, start, end, add);
  return { row, start, end, duration: (end - start) * scale, events };
}

/** Of the music as it is heard now. */
export function trackerRowEvents(row: number): RowEvents {
  const data = openTrackerData();
  const drums = drumsAreOn();
  return rowEvents(data, row, { scale: playbackScale(data.base), drums });
}

/** Moves the cursor there. False when it was overtaken by something else, or failed. */
export async function playTrackerRow(wanted = tracker.tkCursorRow): Promise<boolean> {
  if (panels.viewMode !== "tracker") return false;
  stopAudio();
  const { generation } = trackerInput;
  const isCurrent = () => trackerInput.generation === generation && panels.viewMode === "tracker";
  try {
    const played = trackerRowEvents(wanted);
    const { row, start, duration, events } = played;
    if (!(duration > 0)) return false;
    placeInputCursor(row, tracker.tkCursorTrack, { reveal: true });
    const context = await ensureTrackerAudio();
    if (!isCurrent()) return false;
    sound(context, played);
    trackerInput.lastRow = { row, start, duration, events: [...events], generation };
    return true;
  } catch (error) {
    stopTrackerAudition();
    return musicalError(`Step playback: ${errorMessage(error)}`);
  }
}

function sound(context: AudioContext, { duration, events }: RowEvents): void {
  const synth = createSynth(context);
  trackerInput.synth = synth;
  const start = context.currentTime + AHEAD;
  const end = start + duration;
  for (const event of events) synth.sampleNote({ ...event, t0: start + event.t0 });
  // Long notes, drums and the room end with the row.
  const { gain } = synth.master;
  gain.setValueAtTime(gain.value, Math.max(start, end - FADE));
  gain.linearRampToValueAtTime(0, end);
  trackerInput.endTimer = setTimeout(
    () => {
      synth.dispose();
      if (trackerInput.synth === synth) trackerInput.synth = undefined;
    },
    Math.ceil((duration + REST) * 1000),
  );
}
