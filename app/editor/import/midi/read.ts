/** Reads a Standard MIDI File: a track of the editor for each instrument that plays in a track of the file. */

import { type MidiEvent, type MidiProgramChangeEvent, parseMidi } from "midi-file";
import { Refusal } from "../../languages/refusal";
import type { WorkingMidiNote } from "../../state/working-midi";
import { joinBytes, keyOfSharps, readText, TEXT_EVENTS, tempoOfMicroseconds } from "./encoding";
import { gmInstrument, MidiFile, type MidiHeader, MidiTrack } from "./midi-file";

/** Fails with a sentence for the user. */
export function readMidi(bytes: Uint8Array): MidiFile {
  const { header, tracks } = parseEvents(musicChunks(bytes));
  const midi = new MidiFile();
  // A division of 0 would leave no ticks to a beat, so the new file's default stays.
  midi.header.ppq = header.ticksPerBeat || midi.header.ppq;
  const programs = tracks.map(firstPrograms);
  // Some files choose all instruments in one track.
  const ofOtherTracks = programs.toReversed().flatMap((own) => [...own]);
  for (const [index, events] of tracks.entries()) {
    // A Map keeps the last entry of a key: the track's own programs come last and win, and because
    // the others are in reverse, the earliest file track wins among them. A track that plays on
    // channel 3 without choosing a program thus gets 73 if another track chooses 73 there.
    const reader = new TrackReader(midi.header, new Map([...ofOtherTracks, ...(programs[index] ?? [])]));
    const read = reader.read(events);
    // Needs a finished read, since only reading fills the channels. The conductor's track is
    // dropped below, but its tempos, meters and texts are already in the shared header.
    const isConductor = index === 0 && header.format === 1 && !reader.hasChannels;
    // Among several tracks, one that plays is named after its instrument.
    if (index === 0 && (isConductor || tracks.length === 1)) midi.header.name = reader.name;
    if (!isConductor) midi.tracks.push(...read);
  }
  const { tempos, timeSignatures, keySignatures, meta } = midi.header;
  Object.assign(midi.header, {
    tempos: inOrder(tempos),
    timeSignatures: inOrder(timeSignatures),
    keySignatures: inOrder(keySignatures),
    meta: inOrder(meta),
  });
  // Notes have been stored with time 0; their seconds can be worked out only now that the tempos
  // of all tracks are together and in order.
  midi.refreshTiming();
  return midi;
}

/** Some files say the same in every track. */
function inOrder<Entry extends { ticks: number }>(entries: readonly Entry[]): Entry[] {
  // Equal entries give the same JSON and fall together. Different ones at one tick both stay, in
  // the order of reading, as the sort is stable.
  const distinct = new Map(entries.map((entry) => [JSON.stringify(entry), entry]));
  return [...distinct.values()].sort((one, other) => one.ticks - other.ticks);
}

// ---------------------------------------------------------------- chunks

const CHUNK_HEAD = 8;

/** The file's header and tracks, without the chunks that other programs have added. */
function musicChunks(bytes: Uint8Array): Uint8Array {
  // The bytes may be a view into a larger buffer, so their offset has to go along.
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const nameAt = (place: number) => String.fromCharCode(...bytes.subarray(place, place + 4));
  if (nameAt(0) !== "MThd") throw new Refusal("Not a MIDI file");
  const chunks: Uint8Array[] = [];
  for (let place = 0; place + CHUNK_HEAD <= bytes.length; ) {
    // The length doesn't count the head: a header chunk with 6 bytes of content ends at 0 + 8 + 6
    // = 14. A foreign chunk that runs past the end just ends the loop, and fewer than eight
    // left-over bytes are ignored.
    const end = place + CHUNK_HEAD + view.getUint32(place + 4);
    const isMusic = ["MThd", "MTrk"].includes(nameAt(place));
    if (isMusic && end > bytes.length) throw new Refusal("MIDI file is truncated");
    if (isMusic) chunks.push(bytes.subarray(place, end));
    place = end;
  }
  if (chunks.length < 2) throw new Refusal("MIDI file is truncated");
  return joinBytes(chunks);
}

function parseEvents(bytes: Uint8Array): ReturnType<typeof parseMidi> {
  try {
    const file = parseMidi(bytes);
    // Film time is refused after the try: thrown in here, the Refusal would be caught below and
    // turned into a plain Error.
    if (file.header.framesPerSecond === undefined) return file;
  } catch (error) {
    throw new Error(String(error));
  }
  throw new Refusal("MIDI files with SMPTE time division are not supported");
}

// ---------------------------------------------------------------- events

/** The first program of each channel. */
function firstPrograms(events: readonly MidiEvent[]): Map<number, number> {
  const changes = events.filter((event): event is MidiProgramChangeEvent => event.type === "programChange");
  // Reversed, so that a channel's earliest change is set last and stays.
  return new Map(changes.toReversed().map(({ channel, programNumber }) => [channel, programNumber]));
}

/** The pitch bend stands among the controllers under a number that none of them has. */
const BEND = 128;

interface Change {
  number: number;
  ticks: number;
  /**
   * From 0 to 1 for controllers, from -1 to just below 1 for the bend.
   */
  value: number;
}

/** One channel of a file track. */
interface Channel {
  program: number;
  /** Place of the event that began it. */
  since: number;
  /** Where its notes go; absent until the first one. */
  track: MidiTrack | undefined;
  /**
   * By program: one that returns gets its earlier track back. The order of insertion matters too,
   * as `read` takes the last one opened.
   */
  readonly tracks: Map<number, MidiTrack>;
  /** Came before the program's first note. */
  waiting: Change[];
  /**
   * The latest change of each controller, kept even after `waiting` has been emptied.
   */
  readonly inForce: Map<number, Change>;
}

/** Notes of one pitch that haven't ended, the oldest at `next`. */
interface Sounding {
  readonly notes: WorkingMidiNote[];
  next: number;
}

/**
 * Reads one file track and serves for one only, since ticks, places and sounding notes carry on
 * from event to event. Song-wide events go straight into the shared header. A track is opened at
 * the first note of a program, and a channel without notes gets its track when `read` closes.
 */
class TrackReader {
  name = "";
  readonly #header: MidiHeader;
  readonly #programs: ReadonlyMap<number, number>;
  readonly #channels = new Map<number, Channel>();
  readonly #sounding = new Map<number, Sounding>();
  /** With the place of the event that began each. */
  readonly #tracks = new Map<MidiTrack, number>();
  #tick = 0;
  #place = 0;

  constructor(header: MidiHeader, programs: ReadonlyMap<number, number>) {
    this.#header = header;
    this.#programs = programs;
  }

  get hasChannels(): boolean {
    return this.#channels.size > 0;
  }

  /** At least one track. */
  read(events: readonly MidiEvent[]): MidiTrack[] {
    for (const event of events) {
      this.#tick += event.deltaTime;
      this.#place += 1;
      this.#readEvent(event);
    }
    for (const { notes, next } of this.#sounding.values()) {
      for (const note of notes.slice(next)) this.#end(note);
    }
    // Left-over controllers go to the channel's last opened track. A channel without notes gets an
    // empty one here; opening it hands over `waiting` and empties it, so the loop below adds
    // nothing twice.
    for (const [number, channel] of this.#channels) {
      const track = [...channel.tracks.values()].at(-1) ?? this.#openTrack(number, channel);
      for (const change of channel.waiting) add(track, change);
    }
    const order = [...this.#tracks].sort(([, one], [, other]) => one - other);
    const tracks = order.length > 0 ? order.map(([track]) => track) : [new MidiTrack(this.#header)];
    for (const track of tracks) track.endOfTrackTicks = this.#tick;
    // Set at the end, as the name may come after the first notes. Further tracks stay unnamed.
    if (tracks[0]) tracks[0].name = this.name;
    return tracks;
  }

  #readEvent(event: MidiEvent): void {
    const ticks = this.#tick;
    const { tempos, timeSignatures, keySignatures, meta } = this.#header;
    switch (event.type) {
      case "noteOn":
        // midi-file reports a note-on of velocity 0 as noteOff, so it ends a note and doesn't come
        // here.
        this.#startNote(event.channel, event.noteNumber & 127, event.velocity & 127);
        break;
      case "noteOff":
        this.#endNote(event.channel, event.noteNumber & 127);
        break;
      case "programChange":
        this.#changeProgram(event.channel, event.programNumber & 127);
        break;
      case "controller":
        this.#change(event.channel, event.controllerType & 127, (event.value & 127) / 127);
        break;
      case "pitchBend":
        this.#change(event.channel, BEND, event.value / 8192);
        break;
      case "trackName":
        this.name ||= readText(event.text).trim();
        break;
      case "setTempo":
        if (event.microsecondsPerBeat > 0) {
          tempos.push({ ticks, bpm: tempoOfMicroseconds(event.microsecondsPerBeat) });
        }
        break;
      case "timeSignature":
        timeSignatures.push({ ticks, timeSignature: [event.numerator, event.denominator] });
        break;
      case "keySignature":
        keySignatures.push({
          ticks,
          key: keyOfSharps(event.key),
          scale: event.scale === 1 ? "minor" : "major",
        });
        break;
      default:
        if ("text" in event && TEXT_EVENTS.has(event.type)) {
          meta.push({ ticks, type: event.type, text: readText(event.text) });
        }
    }
  }

  #channel(number: number): Channel {
    let channel = this.#channels.get(number);
    if (!channel) {
      channel = {
        program: this.#programs.get(number) ?? 0,
        since: this.#place,
        track: undefined,
        tracks: new Map(),
        waiting: [],
        inForce: new Map(),
      };
      this.#channels.set(number, channel);
    }
    return channel;
  }

  #changeProgram(number: number, program: number): void {
    const channel = this.#channel(number);
    if (channel.program === program) return;
    // No track is opened yet: a program that is replaced before its first note leaves none behind,
    // and controllers wait for the next one.
    Object.assign(channel, { program, since: this.#place, track: undefined });
  }

  /** Controllers act on the whole channel: a program that comes later begins with their present values. */
  #openTrack(number: number, channel: Channel): MidiTrack {
    const { program, since, tracks, waiting, inForce } = channel;
    let track = tracks.get(program);
    if (!track) {
      track = new MidiTrack(this.#header);
      track.channel = number;
      track.instrument = gmInstrument(program);
      // For the channel's first track, everything in force is still in `waiting`, so there is
      // nothing to copy.
      if (tracks.size > 0) {
        const isOwn = new Set(waiting.map((change) => change.number));
        for (const change of inForce.values()) {
          // Stamped with the tick of the program's first note. What changed after the program is
          // in `waiting` with its own tick and would otherwise stand twice.
          if (!isOwn.has(change.number)) add(track, { ...change, ticks: this.#tick });
        }
      }
      tracks.set(program, track);
      this.#tracks.set(track, since);
    }
    for (const change of waiting) add(track, change);
    channel.waiting = [];
    channel.track = track;
    return track;
  }

  #change(number: number, controller: number, value: number): void {
    const channel = this.#channel(number);
    const change = { number: controller, ticks: this.#tick, value };
    channel.inForce.set(controller, change);
    if (channel.track) add(channel.track, change);
    else channel.waiting.push(change);
  }

  #startNote(number: number, midi: number, velocity: number): void {
    const channel = this.#channel(number);
    const track = channel.track ?? this.#openTrack(number, channel);
    const note = {
      midi,
      ticks: this.#tick,
      durationTicks: 0,
      time: 0,
      duration: 0,
      velocity: velocity / 127,
    };
    // The same object goes into `#sounding`, so ending it later sets the length in the track. The
    // key holds channel and pitch but no program, so a note can still end after the instrument has
    // changed.
    track.notes.push(note);
    // Unique because pitches stay below 128: channel 9 and pitch 36 give 1188.
    const key = number * 128 + midi;
    const sounding = this.#sounding.get(key);
    if (sounding) sounding.notes.push(note);
    else this.#sounding.set(key, { notes: [note], next: 0 });
  }

  /** The note that began first ends first. */
  #endNote(channel: number, midi: number): void {
    const sounding = this.#sounding.get(channel * 128 + midi);
    const note = sounding?.notes[sounding.next];
    // An end without a sounding note is ignored.
    if (!sounding || !note) return;
    sounding.next += 1;
    this.#end(note);
  }

  #end(note: WorkingMidiNote): void {
    // At least one tick, so that a note that ends where it began keeps a length.
    note.durationTicks = Math.max(1, this.#tick - note.ticks);
  }
}

function add(track: MidiTrack, { number, ticks, value }: Change): void {
  if (number === BEND) {
    track.pitchBends.push({ ticks, time: 0, value });
    return;
  }
  track.controlChanges[number] ??= [];
  track.controlChanges[number].push({ number, ticks, time: 0, value });
}
