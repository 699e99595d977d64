/**
 * A MIDI file as records that tell its music, and the form in which projects store it. Ticks decide: seconds follow
 * from them and the tempos.
 */
import { Refusal } from "../../languages/refusal";
import { checkedNumber, isRecord } from "../../model/checks";
import { LIMITS } from "../../model/limits";
import type { TempoMap } from "../../model/model-types";
import { beatToTime, tempoMapFromEvents, timeToBeat } from "../../model/tempo-map";
import type { SourceSeconds } from "../../model/units";
import { GM_PROGRAMS } from "../../model/vocabulary";
import type {
  WorkingMidi,
  WorkingMidiBend,
  WorkingMidiControl,
  WorkingMidiNote,
  WorkingMidiTrack,
} from "../../state/working-midi";

/** What a stored file holds beside the fields known here. It goes back as it came. */
type OtherFields = Readonly<Record<string, unknown>>;

const USUAL_PPQ = 480;

/**
 * Turns ticks into seconds and back for the whole file. The tempo map is built at the first
 * question and kept, so a change to `tempos` or `ppq` shows only after `refresh`.
 */
export class MidiHeader {
  /** Of the document. */
  name = "";
  /** Ticks per quarter note. */
  ppq = USUAL_PPQ;
  tempos: { ticks: number; bpm: number }[] = [];
  timeSignatures: { ticks: number; timeSignature: number[] }[] = [];
  /** `key` names the major key with as many signs, `scale` is "major" or "minor". */
  keySignatures: { ticks: number; key: string; scale: string }[] = [];
  /** Lyrics, markers and other texts. */
  meta: { ticks: number; type: string; text: string }[] = [];
  /**
   * Private fields are left out when `toJSON` spreads the object, so neither the cached map nor
   * this record is stored under its own name.
   */
  #others: OtherFields = {};
  #tempoMap: TempoMap | undefined;

  restore(data: Readonly<Record<string, unknown>>): void {
    // Taking the known names out here is what lets `toJSON` spread `others` last without covering
    // a field that was edited since.
    const { name, ppq, tempos, timeSignatures, keySignatures, meta, ...others } = data;
    this.name = textOf(name);
    // A resolution that is missing, zero, negative or not a number becomes 480, because every
    // conversion divides or multiplies by it.
    this.ppq = Number(ppq) > 0 ? Number(ppq) : USUAL_PPQ;
    this.tempos = placed(tempos, ({ bpm }) => ({ bpm: Number(bpm) }));
    this.timeSignatures = placed(timeSignatures, ({ timeSignature }) => ({
      timeSignature: listOf(timeSignature).map(Number),
    }));
    this.keySignatures = placed(keySignatures, ({ key, scale }) => ({
      key: textOf(key),
      scale: textOf(scale),
    }));
    this.meta = placed(meta, ({ type, text }) => ({ type: textOf(type), text: textOf(text) }));
    this.#others = others;
    // Stands last, so that no map built from the former tempos outlives them.
    this.refresh();
  }

  /** Call it when the tempos have changed. */
  refresh(): void {
    this.#tempoMap = undefined;
  }

  secondsAt(ticks: number): SourceSeconds {
    // With 480 ticks per quarter note and a steady 120, tick 960 is beat 2, which is second 1.
    return beatToTime(ticks / this.ppq, this.#timing());
  }

  /**
   * The answer may be a fraction of a tick; `#timed` does the rounding.
   */
  ticksAt(seconds: SourceSeconds): number {
    return timeToBeat(seconds, this.#timing()) * this.ppq;
  }

  toJSON(): object {
    return { ...this, ...this.#others };
  }

  #timing(): TempoMap {
    this.#tempoMap ??= tempoMapFromEvents(
      this.tempos.map(({ ticks, bpm }) => ({ beat: ticks / this.ppq, bpm })),
    );
    return this.#tempoMap;
  }
}

/** A note by its place in ticks or in seconds. */
export type NewNote = Pick<WorkingMidiNote, "midi" | "velocity"> &
  (Pick<WorkingMidiNote, "ticks" | "durationTicks"> | Pick<WorkingMidiNote, "time" | "duration">);

/**
 * Keeps ticks and seconds side by side. Seconds are reckoned from the file's one header, which all
 * its tracks share, so they go stale when the tempos or an event's ticks change, until
 * `refreshTiming` runs.
 */
export class MidiTrack implements WorkingMidiTrack {
  name = "";
  channel = 0;
  instrument = gmInstrument(0);
  notes: WorkingMidiNote[] = [];
  controlChanges: Record<string, WorkingMidiControl[]> = {};
  pitchBends: WorkingMidiBend[] = [];
  endOfTrackTicks: number | undefined;
  handsSplit: string | undefined;
  readonly #header: MidiHeader;
  #others: OtherFields = {};

  constructor(header: MidiHeader) {
    this.#header = header;
  }

  /**
   * The header must have its tempos and resolution before this runs, since all seconds are
   * reckoned anew and the stored ones give way.
   */
  restore(data: unknown): void {
    const { name, channel, instrument, notes, controlChanges, pitchBends, ...rest } = recordOf(data);
    const { endOfTrackTicks, handsSplit, ...others } = rest;
    this.name = textOf(name);
    // Keeps the low four bits, so the channel is from 0 to 15; what is not a number gives 0.
    this.channel = Number(channel) & 15;
    const program = recordOf(instrument);
    const number = Number(program.number) & 127;
    // A stored name wins over the General MIDI one, but the number comes last, so that the one cut
    // to 0–127 stands.
    this.instrument = { ...gmInstrument(number), ...program, number };
    this.notes = listOf(notes).map((note) => this.#timed(recordOf(note)));
    this.controlChanges = Object.fromEntries(
      Object.entries(recordOf(controlChanges)).map(([number, changes]) => [
        number,
        placed(changes, ({ value, ticks }) => ({
          number: Number(number),
          value: Number(value) || 0,
          time: this.#header.secondsAt(Number(ticks) || 0),
        })),
      ]),
    );
    // A missing list is an empty one. Anything else goes through the strict check and can end the
    // whole restore.
    this.pitchBends = this.#checkedBends(pitchBends ?? []);
    this.endOfTrackTicks = endOfTrackTicks === undefined ? undefined : Number(endOfTrackTicks);
    this.handsSplit = typeof handsSplit === "string" ? handsSplit : undefined;
    this.#others = others;
  }

  /**
   * Keeps a completed copy at the end of the list. Nothing is sorted, and later changes to the
   * object passed in don't reach the track.
   */
  addNote(note: NewNote): void {
    this.notes.push(this.#timed(note));
  }

  refreshTiming(): void {
    const { notes, controlChanges, pitchBends } = this;
    // Notes become new objects here, so a reference to a note taken earlier no longer belongs to
    // the track. Controllers and bends are changed in place.
    this.notes = notes.map((note) => this.#timed(note));
    for (const point of [...Object.values(controlChanges).flat(), ...pitchBends]) {
      point.time = this.#header.secondsAt(point.ticks);
    }
  }

  toJSON(): object {
    return { ...this, ...this.#others };
  }

  /** From the ticks where there are any, else from the seconds. */
  #timed(note: Partial<Record<keyof WorkingMidiNote, unknown>>): WorkingMidiNote {
    const header = this.#header;
    // Not a number when the note has only ticks. That does no harm, as `ticksAt` is then not
    // asked: `??` skips it, and `length` is a function for the same reason.
    const start = Number(note.time);
    const ticks = Number(note.ticks ?? Math.round(header.ticksAt(start)));
    // At a steady 120 with 480 ticks per quarter note, a start of 0.5 s and a duration of 0.25 s
    // give 720 − 480 = 240 ticks.
    const length = () => Math.round(header.ticksAt(start + Number(note.duration)) - header.ticksAt(start));
    // The least length of one tick holds for lengths taken from seconds; a `durationTicks` that is
    // given stays as it is.
    const durationTicks = Number(note.durationTicks ?? Math.max(1, length()));
    // Seconds come from the rounded ticks and not from the input, and the duration is the
    // difference of both ends, so a tempo change inside the note counts.
    const time = header.secondsAt(ticks);
    return {
      ...note,
      midi: Number(note.midi),
      ticks,
      durationTicks,
      time,
      duration: header.secondsAt(ticks + durationTicks) - time,
      velocity: Number(note.velocity),
    };
  }

  #checkedBends(bends: unknown): WorkingMidiBend[] {
    // Other lists of the wrong kind count as empty, but bends are refused, as are too many of
    // them, a negative tick or a height outside −1 to 1.
    if (!Array.isArray(bends) || bends.length > LIMITS.maxNotes)
      throw new Refusal("Invalid MIDI pitch bends");
    return bends.map((bend) => {
      const { ticks, value } = recordOf(bend);
      const tick = checkedNumber(ticks, 0, Number.MAX_SAFE_INTEGER, "Pitch-bend tick");
      const height = checkedNumber(value, -1, 1, "Pitch-bend value");
      return { ticks: tick, time: this.#header.secondsAt(tick), value: height };
    });
  }
}

/**
 * The header object stays the same for the life of the file, because each track made by `addTrack`
 * holds on to it.
 */
export class MidiFile implements WorkingMidi {
  readonly header = new MidiHeader();
  tracks: MidiTrack[] = [];
  #others: OtherFields = {};

  get name(): string {
    return this.header.name;
  }

  addTrack(): MidiTrack {
    const track = new MidiTrack(this.header);
    this.tracks.push(track);
    return track;
  }

  /** Call it when ticks or tempos have changed. */
  refreshTiming(): void {
    // The header goes first: tracks asking before it would get seconds from the old tempo map.
    this.header.refresh();
    for (const track of this.tracks) track.refreshTiming();
  }

  /**
   * Notes, events and their lists are built anew, so editing the copy leaves this file alone.
   * Values among the fields not known here are shared.
   */
  copy(): MidiFile {
    return restoreMidiJSON(new MidiFile(), this.toJSON());
  }

  restore(data: unknown): void {
    const { header, tracks, ...others } = recordOf(data);
    // Must come before the tracks, which reckon their seconds from this header while they are
    // restored.
    this.header.restore(recordOf(header));
    this.tracks = [];
    for (const track of listOf(tracks)) this.addTrack().restore(track);
    this.#others = others;
  }

  toJSON(): object {
    // The lists in the result are still those of the file. Turn it into text or restore it into
    // another file before changing anything.
    return {
      header: this.header.toJSON(),
      tracks: this.tracks.map((track) => track.toJSON()),
      ...this.#others,
    };
  }
}

/** Fills a file from its stored form. Throws a sentence for what can't be the editor's. */
export function restoreMidiJSON(target: MidiFile, data: unknown): MidiFile {
  // A refusal part way leaves the target partly filled, so pass a new file, as `copy` does.
  target.restore(data);
  return target;
}

export const gmInstrument = (number: number) => ({ number, name: GM_PROGRAMS[number] ?? "" });

const recordOf = (value: unknown): Record<string, unknown> => (isRecord(value) ? value : {});
const listOf = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : []);
const textOf = (value: unknown) => (typeof value === "string" ? value : "");

/** Reads a list of things that stand at a tick. */
function placed<Entry>(
  list: unknown,
  read: (entry: Record<string, unknown>) => Entry,
): (Entry & { ticks: number })[] {
  return listOf(list).map((item) => {
    const entry = recordOf(item);
    // The order matters: unknown fields of the entry survive, while the tick and the fields from
    // `read` replace the stored ones. A tick that is not a number becomes 0. The order of the list
    // is kept.
    return { ...entry, ticks: Number(entry.ticks) || 0, ...read(entry) };
  });
}
