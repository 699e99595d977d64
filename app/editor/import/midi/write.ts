/** Writes Standard MIDI Files: events of a track in any order, and the working MIDI as it is. */

import { Refusal } from "../../languages/refusal";
import type { WorkingMidiControl } from "../../state/working-midi";
import { joinBytes, MINUTE, sharpsOfKey, TEXT_EVENTS, textBytes } from "./encoding";
import type { MidiFile, MidiTrack } from "./midi-file";

/** What comes first of the events at one tick. */
const RANK = {
  trackName: -10,
  /** Chooses among the banks of the program that follows. */
  bank: -9.5,
  program: -9,
  bendRange: -8,
  quarterTone: -7,
  control: -6,
  song: 0,
  noteOff: 0,
  noteOn: 1,
  pedalUp: 2,
};

const BANK_CONTROLS = [0, 32];
const SUSTAIN = 64;
const BEND_CENTER = 2 ** 13;
const MOST_BEND = 2 ** 14 - 1;
const LONGEST_DELTA = 2 ** 28 - 1;
const SLOWEST_QUARTER = 2 ** 24 - 1;
const TRACK_NAME = 0x03;

const within = (value: number, low: number, high: number) => Math.max(low, Math.min(high, Math.round(value)));

interface TrackEvent {
  tick: number;
  rank: number;
  bytes: ArrayLike<number>;
}

/** Collects the events of one track. Those of one tick and rank keep the order in which they came. */
export class MidiTrackWriter {
  readonly #events: TrackEvent[] = [];

  trackName(name: string): void {
    this.#meta(0, RANK.trackName, TRACK_NAME, textBytes(name));
  }

  songName(name: string): void {
    this.#meta(0, RANK.song, TRACK_NAME, textBytes(name));
  }

  text(tick: number, type: string, text: string): void {
    const number = TEXT_EVENTS.get(type);
    if (number !== undefined) this.#meta(tick, RANK.song, number, textBytes(text));
  }

  tempo(tick: number, quartersPerMinute: number): void {
    const time = Math.round(MINUTE / quartersPerMinute);
    if (!(time >= 1 && time <= SLOWEST_QUARTER)) throw new Refusal("Tempo outside MIDI representable range");
    this.#meta(tick, RANK.song, 0x51, [time >> 16, (time >> 8) & 255, time & 255]);
  }

  meter(tick: number, beats: number, beatType: number): void {
    const power = Math.log2(beatType);
    if (!Number.isInteger(power) || power < 0 || !(beats >= 1 && beats <= 255)) {
      throw new Refusal("Meter not representable in MIDI");
    }
    this.#meta(tick, RANK.song, 0x58, [beats, power, 24, 8]);
  }

  key(tick: number, key: string, scale: string): void {
    this.#meta(tick, RANK.song, 0x59, [sharpsOfKey(key) & 255, scale === "minor" ? 1 : 0]);
  }

  program(tick: number, channel: number, program: number): void {
    this.#add(tick, RANK.program, [0xc0 + channel, program]);
  }

  /** `value` runs from 0 to 1. */
  control(tick: number, channel: number, number: number, value: number): void {
    const rank = BANK_CONTROLS.includes(number) ? RANK.bank : RANK.control;
    this.#add(tick, rank, [0xb0 + channel, number, within(value * 127, 0, 127)]);
  }

  /** `value` runs from -1 to 1. */
  bend(tick: number, channel: number, value: number): void {
    this.#bend(tick, RANK.control, channel, value);
  }

  /** Sets the channel a little off for all its notes. */
  tuning(channel: number, cents: number): void {
    // Two semitones up and down, then no parameter any more.
    for (const [number, value] of [
      [101, 0],
      [100, 0],
      [6, 2],
      [38, 0],
      [101, 127],
      [100, 127],
    ] as const) {
      this.#add(0, RANK.bendRange, [0xb0 + channel, number, value]);
    }
    this.#bend(0, RANK.quarterTone, channel, cents / 200);
  }

  /** `velocity` runs from 0 to 1. A note that sounds has at least the softest of MIDI. */
  note(tick: number, endTick: number, channel: number, pitch: number, velocity: number): void {
    this.#add(tick, RANK.noteOn, [0x90 + channel, pitch, within(velocity * 127, 1, 127)]);
    this.#add(endTick, RANK.noteOff, [0x80 + channel, pitch, 0]);
  }

  pedalUp(tick: number, channel: number): void {
    this.#add(tick, RANK.pedalUp, [0xb0 + channel, SUSTAIN, 0]);
  }

  /** The track lasts until its last event, and at least until `end`. */
  chunk(end: number): Uint8Array {
    const events = this.#events.sort((one, other) => one.tick - other.tick || one.rank - other.rank);
    const bytes = new GrowingBytes();
    let place = 0;
    for (const { tick, bytes: event } of events) {
      bytes.addLength(tick - place);
      bytes.add(event);
      place = tick;
    }
    bytes.addLength(Math.max(0, end - place));
    bytes.add([0xff, 0x2f, 0]);
    const body = bytes.written();
    return joinBytes([textBytes("MTrk"), number32(body.length), body]);
  }

  #add(tick: number, rank: number, bytes: ArrayLike<number>): void {
    this.#events.push({ tick, rank, bytes });
  }

  #meta(tick: number, rank: number, type: number, data: ArrayLike<number>): void {
    const bytes = new GrowingBytes();
    bytes.add([0xff, type]);
    bytes.addLength(data.length);
    bytes.add(data);
    this.#add(tick, rank, bytes.written());
  }

  #bend(tick: number, rank: number, channel: number, value: number): void {
    const bend = within(BEND_CENTER * (1 + value), 0, MOST_BEND);
    this.#add(tick, rank, [0xe0 + channel, bend & 127, bend >> 7]);
  }
}

class GrowingBytes {
  #bytes = new Uint8Array(64);
  #length = 0;

  add(bytes: ArrayLike<number>): void {
    const end = this.#length + bytes.length;
    if (end > this.#bytes.length) {
      const larger = new Uint8Array(2 * end);
      larger.set(this.#bytes);
      this.#bytes = larger;
    }
    this.#bytes.set(bytes, this.#length);
    this.#length = end;
  }

  /** Seven bits in each byte; all but the last are marked. */
  addLength(value: number): void {
    if (!(Number.isInteger(value) && value >= 0 && value <= LONGEST_DELTA)) {
      throw new Refusal("MIDI delta time exceeds SMF limit");
    }
    for (const shift of [21, 14, 7]) if (value >> shift > 0) this.add([((value >> shift) & 127) | 128]);
    this.add([value & 127]);
  }

  written(): Uint8Array {
    return this.#bytes.subarray(0, this.#length);
  }
}

const number32 = (value: number) => [24, 16, 8, 0].map((shift) => (value >>> shift) & 255);

// ---------------------------------------------------------------- files

/** Ticks per quarter note, and the finished tracks. */
export function midiBytes(ppq: number, chunks: readonly Uint8Array[]): Uint8Array<ArrayBuffer> {
  const numbers = [1, chunks.length, ppq].flatMap((number) => [number >> 8, number & 255]);
  return joinBytes([textBytes("MThd"), number32(numbers.length), numbers, ...chunks]);
}

export function writeMidi({ header, tracks }: MidiFile): Uint8Array<ArrayBuffer> {
  const song = new MidiTrackWriter();
  song.songName(header.name);
  for (const { ticks, key, scale } of header.keySignatures) song.key(ticks, key, scale);
  for (const { ticks, type, text } of header.meta) song.text(ticks, type, text);
  for (const { ticks, bpm } of header.tempos) song.tempo(ticks, bpm);
  for (const { ticks, timeSignature } of header.timeSignatures) {
    song.meter(ticks, timeSignature[0] ?? 4, timeSignature[1] ?? 4);
  }
  const programs = programChanges(tracks);
  return midiBytes(header.ppq, [
    song.chunk(0),
    ...tracks.map((track) => writeTrack(track, programs.get(track) ?? [])),
  ]);
}

interface ProgramChange {
  tick: number;
  program: number;
}

function writeTrack(track: MidiTrack, programs: readonly ProgramChange[]): Uint8Array {
  const { name, channel, notes, pitchBends, endOfTrackTicks = 0 } = track;
  const writer = new MidiTrackWriter();
  writer.trackName(name);
  for (const { tick, program } of programs) writer.program(tick, channel, program);
  for (const { ticks, number, value } of controlsInOrder(track))
    writer.control(ticks, channel, number, value);
  for (const { ticks, value } of pitchBends) writer.bend(ticks, channel, value);
  for (const { ticks, durationTicks, midi, velocity } of notes) {
    writer.note(ticks, ticks + durationTicks, channel, midi, velocity);
  }
  return writer.chunk(endOfTrackTicks);
}

/** A program holds for its whole channel: tracks that share one change it wherever the other has played last. */
function programChanges(tracks: readonly MidiTrack[]): Map<MidiTrack, ProgramChange[]> {
  const changes = new Map<MidiTrack, ProgramChange[]>(tracks.map((track) => [track, []]));
  for (const channel of new Set(tracks.map((track) => track.channel))) {
    const sharing = tracks.filter((track) => track.channel === channel);
    const programs = new Set(sharing.map(({ instrument }) => instrument.number));
    if (programs.size === 1) {
      for (const track of sharing) changes.get(track)?.push({ tick: 0, program: track.instrument.number });
      continue;
    }
    let inForce: number | undefined;
    const notes = sharing.flatMap((track) => track.notes.map(({ ticks }) => ({ track, tick: ticks })));
    for (const { track, tick } of notes.sort((one, other) => one.tick - other.tick)) {
      const program = track.instrument.number;
      const own = changes.get(track);
      // Every track says what it begins with, so that it can be read by itself.
      if (program !== inForce || own?.length === 0) own?.push({ tick, program });
      inForce = program;
    }
  }
  return changes;
}

/** These two set the parameter that others have chosen. */
const DATA_ENTRY = [6, 38];

/**
 * Tracks keep their controllers by number. Of one tick, the first of each number come first, and a parameter's choice
 * before its value.
 */
function controlsInOrder({ controlChanges }: MidiTrack): WorkingMidiControl[] {
  const inRounds = Object.values(controlChanges).flatMap((changes) => {
    let round = 0;
    return changes.map((change, index) => {
      round = changes[index - 1]?.ticks === change.ticks ? round + 1 : 0;
      return { change, order: 2 * round + (DATA_ENTRY.includes(change.number) ? 1 : 0) };
    });
  });
  return inRounds.sort((one, other) => one.order - other.order).map(({ change }) => change);
}
