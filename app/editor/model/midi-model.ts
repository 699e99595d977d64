/** The canonical model of a MIDI file: its notes, tempos and meters. Controllers stay in the file. */
import { relativeMode } from "../notation/keys/key-name-table";
import { diag } from "./checks";
import { barLinesOf, measuresBetween } from "./from-abc/measures";
import { playsDrums } from "./midi-channels";
import type { ControlPoint, KeyEntry, MeterEntry, ModelNote, MusicModel, Track } from "./model-types";
import { beatToTime, tempoMapFromEvents } from "./tempo-map";
import { trackColor } from "./vocabulary";

/** What is read of a MIDI file object. Ticks count from the start, seconds are as the file gives them. */
export interface MidiSource {
  name?: string;
  header: {
    /** Ticks per quarter note. */
    ppq?: number;
    tempos: readonly { ticks: number; bpm: number }[];
    timeSignatures: readonly { ticks: number; timeSignature: readonly number[] }[];
    /** `key` names the major key with as many signs, `scale` is "major" or "minor". */
    keySignatures?: readonly { ticks: number; key: string; scale: string }[];
  };
  tracks: readonly MidiSourceTrack[];
}

export interface MidiSourceTrack {
  name?: string;
  instrument?: { number?: number };
  /** From 0. */
  channel: number;
  notes: readonly MidiSourceNote[];
  endOfTrackTicks?: number;
  pitchBends?: readonly ControlPoint[];
  /** By controller number. */
  controlChanges?: Readonly<Record<string, readonly ControlPoint[] | undefined>>;
}

export interface MidiSourceNote {
  ticks: number;
  durationTicks: number;
  /**
   * In seconds, like `duration`. Both go into the model unconverted, so they must agree with the
   * tempos of the header.
   */
  time: number;
  duration: number;
  midi: number;
  /** From 0 to 1. */
  velocity: number;
}

const DEFAULT_PPQ = 480;

/**
 * Ticks become quarter notes by one division throughout, while the seconds of notes are taken as
 * given. Tracks without notes stay, so that a track's index is the same in `tracks`, in its notes
 * and in the file.
 */
export function midiNotesToModel(midi: MidiSource): MusicModel {
  // A 0 falls back as well; dividing by it would give no finite beats.
  const ppq = midi.header.ppq || DEFAULT_PPQ;
  const tempoMap = tempoMapFromEvents(
    midi.header.tempos.map(({ ticks, bpm }) => ({ beat: ticks / ppq, bpm })),
  );
  const meterMap = meterMapOf(midi, ppq);
  const keyMap = keyMapOf(midi, ppq);
  const notes = midi.tracks.flatMap((track, index) => notesOf(track, index, ppq));
  let duration = 0;
  let durationBeats = 0;
  for (const note of notes) {
    // Notes may overlap, so the last in the list needn't be the last to end.
    duration = Math.max(duration, note.time + note.duration);
    durationBeats = Math.max(durationBeats, note.endBeat);
  }
  // Silence after the last note belongs to the piece: an end at tick 9600 with 480 per quarter is
  // beat 20, which at tempo 120 is second 10. An end that isn't finite is passed over, since
  // Math.max would hand a NaN on to the whole length.
  for (const { endOfTrackTicks } of midi.tracks) {
    if (endOfTrackTicks === undefined || !Number.isFinite(endOfTrackTicks)) continue;
    durationBeats = Math.max(durationBeats, endOfTrackTicks / ppq);
    duration = Math.max(duration, beatToTime(endOfTrackTicks / ppq, tempoMap));
  }
  // The first signature counts here even if it stands after beat 0.
  const { tsB, tsT } = meterMap[0] ?? COMMON_TIME;
  return {
    source: "midi",
    notes,
    tracks: midi.tracks.map(trackOf),
    duration,
    durationBeats,
    tempo: tempoMap[0]?.bpm ?? 120,
    tempoMap,
    meterMap,
    ...(keyMap.length > 0 && { keyMap }),
    tsB,
    tsT,
    title: midi.name || "MIDI",
    rType: "",
    measures: measuresBetween(barLinesOf(durationBeats, meterMap), tempoMap),
    diagnostics: midi.tracks.some(hasControllers)
      ? [
          diag(
            "MIDI controllers and pitch bends are retained in the project and MIDI export; local audio and ABC transcription currently reproduce note events only.",
          ),
        ]
      : [],
  };
}

const COMMON_TIME: MeterEntry = { beat: 0, tsB: 4, tsT: 4 };

/** A signature without a positive length is passed over; the one before it stays. */
function meterMapOf({ header }: MidiSource, ppq: number): MeterEntry[] {
  // A missing number reads as 0 and drops out, too. barLength would give 0 beats for 0/4 and
  // Infinity for 4/0.
  return header.timeSignatures
    .map(({ ticks, timeSignature: [tsB = 0, tsT = 0] }) => ({ beat: ticks / ppq, tsB, tsT }))
    .filter(({ tsB, tsT }) => tsB > 0 && tsT > 0);
}

function keyMapOf({ header: { keySignatures = [] } }: MidiSource, ppq: number): KeyEntry[] {
  // One sharp is named G here: with the scale "minor" that becomes Em, with any other it stays G.
  return keySignatures.map(({ ticks, key, scale }) => ({
    beat: ticks / ppq,
    key: scale === "minor" ? `${relativeMode(key, "min")}m` : key,
  }));
}

export const trackName = (name: string | undefined, index: number) => name || `Track ${index + 1}`;

function trackOf(track: MidiSourceTrack, index: number): Track {
  const { name, instrument, channel, notes } = track;
  return {
    index,
    name: trackName(name, index),
    voiceId: String(index + 1),
    program: instrument?.number ?? 0,
    channel,
    isDrums: playsDrums(track),
    color: trackColor(index),
    noteCount: notes.length,
  };
}

function notesOf(source: MidiSourceTrack, track: number, ppq: number): ModelNote[] {
  const { notes, instrument } = source;
  const isDrums = playsDrums(source);
  // `midiIndex` is the place in the track's own list, and `sourceId` joins it to the track:
  // "midi:1:0" is the first note of the second track. The end is summed in ticks before it is
  // divided, so a note that starts on that tick gets exactly the same beat.
  return notes.map((note, midiIndex) => ({
    time: note.time,
    duration: note.duration,
    beat: note.ticks / ppq,
    endBeat: (note.ticks + note.durationTicks) / ppq,
    midi: note.midi,
    velocity: note.velocity,
    track,
    color: trackColor(track),
    program: instrument?.number ?? 0,
    isDrums,
    sourceId: `midi:${track}:${midiIndex}`,
    midiIndex,
  }));
}

/**
 * withControllers takes the diagnostic that hangs on this as the sign to put its own in its place.
 * Lists without points don't count.
 */
function hasControllers({ pitchBends = [], controlChanges = {} }: MidiSourceTrack): boolean {
  return (
    pitchBends.length > 0 || Object.values(controlChanges).some((changes) => changes && changes.length > 0)
  );
}
