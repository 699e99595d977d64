/** The controllers of a MIDI file: their curves by channel, and the notes that the pedal holds. */
import { diag } from "./checks";
import type { MidiSource, MidiSourceTrack } from "./midi-model";
import type { ChannelControls, ControlPoint, ModelNote, MusicModel } from "./model-types";

const SAME_TIME = 1e-9;
/** The pedal is down from half way on. */
const PEDAL_DOWN = 0.5;

/** By track index. Tracks of one channel share their record. */
function controllerRecords({ tracks }: Pick<MidiSource, "tracks">): Map<number, ChannelControls> {
  const channels = new Map<number, ChannelControls>();
  const records = new Map<number, ChannelControls>();
  for (const [index, track] of tracks.entries()) {
    const channel = track.channel || 0;
    const record = channels.get(channel) ?? { 7: [], 10: [], 11: [], 64: [], bend: [], level: [] };
    channels.set(channel, record);
    records.set(index, record);
    collect(record, track);
  }
  for (const record of channels.values()) {
    for (const points of [record[7], record[10], record[11], record[64], record.bend]) points.sort(byTime);
    record.level = levelOf(record);
  }
  return records;
}

function collect(record: ChannelControls, { controlChanges = {}, pitchBends = [] }: MidiSourceTrack): void {
  for (const number of [7, 10, 11, 64] as const) {
    record[number] = [...record[number], ...usable(controlChanges[number] ?? [])];
  }
  record.bend = [...record.bend, ...usable(pitchBends)];
}

const usable = (points: readonly ControlPoint[]): ControlPoint[] =>
  points
    .filter(({ time, value }) => Number.isFinite(time) && Number.isFinite(value))
    .map(({ time, value }) => ({ time, value }));

const byTime = (one: ControlPoint, other: ControlPoint) => one.time - other.time;

function levelOf({ 7: volume, 11: expression }: ChannelControls): ControlPoint[] {
  return [...volume, ...expression].sort(byTime).map(({ time }) => {
    const factor = (points: readonly ControlPoint[]) =>
      Math.max(0, Math.min(1, controlValue(points, time, 1)));
    return { time, value: (factor(volume) * factor(expression)) ** 2 };
  });
}

/** The model of a MIDI file with its controllers, which then need no other warning than what is left out. */
export function withControllers(model: MusicModel, midi: MidiSource): MusicModel {
  return {
    ...model,
    gmControls: controllerRecords(midi),
    diagnostics:
      model.diagnostics.length === 0
        ? []
        : [
            diag(
              "MIDI audio: volume, expression, pan, sustain and pitch bend are rendered. Other controllers remain in the original import; ABC notation does not encode this performance automation.",
            ),
          ],
  };
}

/** How many points there are up to a time. */
export function controlIndex(points: readonly ControlPoint[], time: number): number {
  let low = 0;
  let high = points.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((points[middle]?.time ?? 0) <= time + SAME_TIME) low = middle + 1;
    else high = middle;
  }
  return low;
}

/** The value in force at a time. */
export function controlValue(points: readonly ControlPoint[], time: number, fallback: number): number {
  return points[controlIndex(points, time) - 1]?.value ?? fallback;
}

/** Notes that end while the pedal is down sound until it comes up. */
export function holdPedal(model: MusicModel): MusicModel {
  const { gmControls } = model;
  if (!gmControls) return model;
  const pedals = new Map<ChannelControls, PedalRelease>();
  for (const controls of gmControls.values()) {
    if (!pedals.has(controls)) pedals.set(controls, pedalRelease(controls[64], model.duration));
  }
  const notes = model.notes.map((note): ModelNote => {
    const controls = note.isDrums ? undefined : gmControls.get(note.track);
    const end = note.time + note.duration;
    const release = controls && pedals.get(controls)?.(end);
    return release !== undefined && release > end ? { ...note, duration: release - note.time } : note;
  });
  return { ...model, notes };
}

/** When the pedal lets go of a note that ends then; nothing when it is up. */
type PedalRelease = (end: number) => number | undefined;

function pedalRelease(points: readonly ControlPoint[], duration: number): PedalRelease {
  // For each point, when the pedal comes up next.
  const releases: number[] = [];
  let release = duration;
  for (const { time, value } of points.toReversed()) {
    releases.push(release);
    if (value < PEDAL_DOWN) release = time;
  }
  releases.reverse();
  return (end) => {
    const last = controlIndex(points, end) - 1;
    return (points[last]?.value ?? 0) >= PEDAL_DOWN ? releases[last] : undefined;
  };
}
