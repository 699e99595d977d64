/** The notes of a piece as triggers of XM instruments, and the instruments that they need. */
import type { ChannelControls, ModelNote, MusicModel } from "../../model/model-types";
import { clamp } from "../../model/units";
import type { ExportJob } from "../../platform/service-types";
import { GENERATOR } from "../../sound/bank/index";
import type { Envelope } from "../../sound/engine/index";
import { TICK } from "./mod-format";
import { pace } from "./pace";
import {
  emptyTally,
  type Layer,
  loops,
  type NotePass,
  type Refusals,
  type SoundingNote,
  soundingNotes,
} from "./sounding-notes";
import type { XmEnvelope } from "./types";
import { fail } from "./xm-format";
import {
  type EnvelopeMode,
  instrumentBook,
  type NumberedInstrument,
  onGrid,
  tuningOf,
} from "./xm-instruments";

/** One region of the bank that sounds in a note. Times are seconds at the export's tempo, ticks are 10 ms. */
export interface XmEvent {
  /**
   * Order of creation, which settles the order of events that start on the same tick.
   */
  readonly id: number;
  /** Place of the note in the list. */
  readonly source: number;
  readonly start: number;
  /** From then on its channel is free. */
  end: number;
  /**
   * The key to play, from 1. It can differ from `midi` by more than the fixed offset, since a
   * pitch beyond the keys moves into the tuning of the instrument.
   */
  readonly note: number;
  readonly ins: NumberedInstrument;
  /** Of the bank alone, and with the mixer. */
  readonly sourceGain: number;
  /**
   * Peak of the sound times the level of the note; the controllers and the common gain come later,
   * tick by tick.
   */
  readonly baseGain: number;
  readonly env: Envelope;
  readonly controls: ChannelControls | undefined;
  /** From -1 to 1. */
  readonly pan: number;
  /** Events of one class cut each other; 0 is none. */
  readonly cls: number;
  readonly track: number;
  readonly drums: boolean;
  readonly midi: number;
  readonly time: number;
  readonly gate: number;
  /**
   * 0 until the channels are given out.
   */
  channel: number;
}

const NOTES_PER_REPORT = 32;
const MAX_EVENTS = 200_000;

const refuse: Refusals = {
  note: () => fail("Invalid note."),
  pitchBend: () => fail("Pitch bend automation requires rendered XM mode.", "xmPitchBend"),
  sample: (program) => fail(`No sample for program ${program}`),
};

/** Nothing when the instruments don't suffice for notes with envelopes of their own. */
export async function xmEvents(
  model: MusicModel,
  notes: readonly ModelNote[],
  sounding: Pick<NotePass, "bank" | "volume" | "options">,
  mode: EnvelopeMode,
  job?: ExportJob,
) {
  const simplified = mode === "flat";
  const tally = emptyTally();
  // A new book for each call, so a second pass in another mode starts without the instruments of
  // the first.
  const book = instrumentBook(sounding.bank, mode);
  const events: XmEvent[] = [];
  const errors = { maxTimingErrorMs: 0, maxGateErrorMs: 0, maxPitchErrorCents: 0 };
  const raise = (name: keyof typeof errors, error: number) => {
    errors[name] = Math.max(errors[name], Math.abs(error));
  };
  for (const heard of soundingNotes({ ...sounding, model, notes, simplified, refuse, tally })) {
    const { note, source, at, duration, level, controls, layers } = heard;
    // Written so that NaN fails as well. Drums may have no length, except in "flat" mode, where
    // the written length is all that a note has.
    if (!(duration > 0) && (simplified || !note.isDrums)) fail("Invalid gate.");
    const start = Math.max(0, Math.round(at / TICK));
    for (const layer of layers) {
      const { region, sound } = layer;
      const { gate, volume: env, peak: sourceGain } = sound;
      const pitch = tuningOf(layer, note.midi);
      const ins = book.instrumentFor(layer, pitch, note.program ?? 0);
      // Drops everything gathered so far; the caller is expected to start again with a mode that
      // shares instruments.
      if (!ins) return undefined;
      const end = start + ticksOf(heard, layer, start, ins.envelope, mode);
      events.push({
        id: events.length,
        source,
        start,
        end,
        note: pitch.note,
        ins,
        sourceGain,
        baseGain: sourceGain * level,
        env,
        controls,
        pan: simplified ? 0 : clamp((region.g[GENERATOR.pan] ?? 0) / 500, -1, 1),
        cls: simplified ? 0 : (region.g[GENERATOR.exclusiveClass] ?? 0),
        track: note.track,
        drums: note.isDrums === true,
        midi: note.midi,
        time: at,
        gate,
        channel: 0,
      });
      // Errors are in milliseconds and kept as the largest absolute value. A note at 0.126 seconds
      // starts on tick 13, which is 4 ms late.
      raise("maxTimingErrorMs", (start * TICK - at) * 1000);
      raise("maxPitchErrorCents", pitch.errorCents);
      // Here the gate is rounded for the envelope, to one tick at least: 0.004 seconds becomes
      // 0.01, an error of 6 ms. "pattern-volume" works with the exact gate, so it reports no gate
      // error.
      if (mode === "instrument") raise("maxGateErrorMs", (onGrid(gate) - gate) * 1000);
      if (simplified) raise("maxGateErrorMs", (end * TICK - at - gate) * 1000);
    }
    if ((source + 1) % NOTES_PER_REPORT === 0) await pace(job, "xmAnalysis", source + 1, model.notes.length);
  }
  await pace(job, "xmAnalysis", model.notes.length, model.notes.length);
  if (events.length === 0) fail("No audible notes.");
  if (events.length > MAX_EVENTS) fail("Too many sample events.");
  // Channels are given out in this order, which needs rising starts.
  events.sort((one, other) => one.start - other.start || one.id - other.id);
  return { events, ...book.content(), ...errors, ...tally };
}

/** How long an event keeps its channel. */
function ticksOf(
  { at }: SoundingNote,
  { region, sound }: Layer,
  start: number,
  envelope: XmEnvelope,
  mode: EnvelopeMode,
): number {
  const { gate, volume, rate } = sound;
  // Rounds the written end and not the length, so a note that begins where this one stops lands on
  // the same tick. At 0.126 seconds with a gate of 0.126, the start is tick 13 and the end is 25,
  // which gives 12 ticks.
  if (mode === "flat") return Math.max(1, Math.round((at + gate) / TICK) - start);
  const ticks = mode === "instrument" ? envelope.end : Math.ceil((gate + volume.release) / TICK);
  // Seconds until the sample runs out at its playing speed: 22050 frames at 44100 Hz, played twice
  // as fast, last 0.25 seconds.
  const played = (region.end - region.start) / region.rate / rate;
  // A sample without a loop falls silent by itself, so its channel can be free sooner. With 60
  // ticks of envelope and 25 of sound it is held for 26; with a loop, for 61.
  return 1 + (loops(region) ? ticks : Math.min(ticks, Math.ceil(played / TICK)));
}
