/** Writes any music of the editor as a Standard MIDI File. What a file can't hold is refused before anything is written. */

import { measured } from "../../measured";
import { checkedNumber } from "../../model/checks";
import { barLength, metersOf } from "../../model/meters";
import { allocateMidiChannel, DRUM_CHANNEL } from "../../model/midi-channels";
import type { MeterEntry, ModelNote, MusicModel, Track } from "../../model/model-types";
import { swingTime } from "../../model/swing";
import { timeToBeat } from "../../model/tempo-map";
import { SAME_BEAT } from "../../model/units";
import { MidiTrackWriter, midiBytes } from "./write";

/** Fine enough for tuplets and for swing. */
const PPQ = 9600;
/** Program of notes that the drum kit plays, which is none of General MIDI. */
const DRUM_PROGRAM = 128;

export interface ModelMidiOptions {
  /** Quarter notes per minute at the start; later tempos keep their proportion to it. */
  tempo?: number | undefined;
  /** Percent; 50 is straight. */
  swing?: number | undefined;
  /** Write volume, pan, expression, pedal and pitch bend. */
  controllers?: boolean | undefined;
  /** The mixer's level of a track, from 0 to 1. */
  gainOf?: ((track: number) => number) | undefined;
  /** False leaves out what the drums play. */
  drums?: boolean | undefined;
}

export const encodeModelMidi = measured(
  "export",
  "encodeModelMidi",
  (model: MusicModel, options: ModelMidiOptions = {}): Uint8Array<ArrayBuffer> => {
    const end = ticks(model.durationBeats ?? 0);
    const parts = planParts(model);
    const notes = new Map<number, ModelNote[]>(model.tracks.map(({ index }) => [index, []]));
    for (const note of model.notes) notes.get(note.track)?.push(note);
    return midiBytes(PPQ, [
      writeSong(model, options).chunk(end),
      ...model.tracks.map((track) =>
        writeTrack({ model, options, track, parts, notes: notes.get(track.index) ?? [] }).chunk(end),
      ),
    ]);
  },
);

const ticks = (beats: number) => Math.round(beats * PPQ);

function writeSong(model: MusicModel, { tempo = model.tempo }: ModelMidiOptions): MidiTrackWriter {
  const { title, tempoMap } = model;
  const song = new MidiTrackWriter();
  song.songName(title || "Velmora");
  for (const { beat, bpm } of tempoMap) song.tempo(ticks(beat), (bpm * tempo) / model.tempo);
  for (const meter of writtenMeters(model)) song.meter(ticks(meter.beat), meter.tsB, meter.tsT);
  return song;
}

/** A pickup gets a meter of its own: files have no bar lines, and all later ones would stand in the wrong place. */
function writtenMeters(model: MusicModel): readonly MeterEntry[] {
  const meters = metersOf(model);
  const [first, next] = meters;
  const [pickup, second] = model.measures;
  if (!first || !pickup || !second || (next && next.beat <= pickup.endBeat)) return meters;
  const isShort = pickup.endBeat < barLength(first) - SAME_BEAT;
  const beatType = [first.tsT, 8, 16, 32].find((type) => Number.isInteger((pickup.endBeat * type) / 4));
  if (!isShort || !beatType) return meters;
  const short = { beat: 0, tsB: (pickup.endBeat * beatType) / 4, tsT: beatType };
  return [short, { ...first, beat: pickup.endBeat }, ...meters.slice(1)];
}

// ---------------------------------------------------------------- channels

/** What one instrument plays in one tuning: it needs a channel to itself. */
interface Part {
  track: number;
  program: number;
  cents: number;
  channel: number;
}

/** In the order of their first notes. */
type Parts = ReadonlyMap<number, Part>;

function planParts({ notes, tracks }: MusicModel): Parts {
  const parts = new Map<number, Part>();
  const used: number[] = [];
  const tracksByIndex = new Map(tracks.map((track) => [track.index, track]));
  for (const note of notes) {
    const track = tracksByIndex.get(note.track);
    if (note.isDrums || !track) continue;
    const key = partKey(note, track);
    if (parts.has(key)) continue;
    const { channel: wanted = -1 } = track;
    const isFree = wanted >= 0 && wanted <= 15 && wanted !== DRUM_CHANNEL && !used.includes(wanted);
    const channel = isFree ? wanted : allocateMidiChannel(used);
    used.push(channel);
    parts.set(key, { track: track.index, program: programOf(note, track), cents: centsOf(note), channel });
  }
  return parts;
}

const programOf = (note: ModelNote, track: Track) => note.program ?? track.program ?? 0;
/** Off the nearest semitone. */
const centsOf = ({ midi }: ModelNote) => Math.round((midi - Math.round(midi)) * 100);
/** A number, because there may be hundreds of thousands of notes. */
const partKey = (note: ModelNote, track: Track) =>
  (track.index * 256 + programOf(note, track)) * 128 + centsOf(note) + 64;

// ---------------------------------------------------------------- tracks

interface TrackWriting {
  model: MusicModel;
  options: ModelMidiOptions;
  track: Track;
  parts: Parts;
  notes: readonly ModelNote[];
}

function writeTrack({ model, options, track, parts, notes }: TrackWriting): MidiTrackWriter {
  const { swing = 50, controllers = false, gainOf = () => 1, drums = true } = options;
  const writer = new MidiTrackWriter();
  writer.trackName(track.name);
  const own = [...parts.values()].filter((part) => part.track === track.index);
  for (const { channel, program, cents } of own) {
    writer.program(0, channel, program);
    if (cents !== 0) writer.tuning(channel, cents);
  }
  const beaten = notes.filter(({ isDrums }) => isDrums);
  writeDrumPrograms(writer, beaten, track);
  if (controllers) {
    const channels = own.map(({ channel }) => channel);
    if (beaten.length > 0) channels.push(DRUM_CHANNEL);
    writeControllers(writer, model, track, channels);
  }
  const gain = gainOf(track.index);
  if (gain <= 0) return writer;
  const beatOf = (time: number) => timeToBeat(time, model.tempoMap);
  for (const note of notes) {
    const { isDrums, velocity, time, duration, midi } = note;
    if (velocity <= 0 || (isDrums && !drums)) continue;
    const start = swingTime(time, model, swing);
    const length = (swingTime(time + duration, model, swing) - start) * (note.gate || 1);
    const tick = ticks(beatOf(start));
    const endTick = Math.max(tick + 1, ticks(beatOf(start + length)));
    const pitch = checkedNumber(Math.round(midi), 0, 127, "MIDI pitch");
    const channel = isDrums ? DRUM_CHANNEL : (parts.get(partKey(note, track))?.channel ?? 0);
    writer.note(tick, endTick, channel, pitch, velocity * gain);
  }
  return writer;
}

function writeDrumPrograms(writer: MidiTrackWriter, notes: readonly ModelNote[], track: Track): void {
  let inForce: number | undefined;
  for (const note of notes.toSorted((one, other) => one.beat - other.beat)) {
    const program = note.program === DRUM_PROGRAM ? 0 : programOf(note, track);
    if (program !== inForce) writer.program(ticks(note.beat), DRUM_CHANNEL, program);
    inForce = program;
  }
}

function writeControllers(
  writer: MidiTrackWriter,
  { gmControls, tempoMap, durationBeats = 0 }: MusicModel,
  track: Track,
  channels: readonly number[],
): void {
  const controls = gmControls?.get(track.index);
  if (!controls) return;
  const tickOf = (time: number) => ticks(Math.max(0, Math.min(durationBeats, timeToBeat(time, tempoMap))));
  for (const channel of channels) {
    for (const number of [7, 10, 11, 64] as const) {
      for (const { time, value } of controls[number]) writer.control(tickOf(time), channel, number, value);
    }
    for (const { time, value } of controls.bend) writer.bend(tickOf(time), channel, value);
    writer.pedalUp(ticks(durationBeats), channel);
  }
}
