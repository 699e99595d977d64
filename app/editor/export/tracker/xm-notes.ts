/** The notes of a piece as triggers of XM instruments, and the instruments that they need. */
import type { ChannelControls, ModelNote, MusicModel } from "../../model/model-types";
import type { ExportJob } from "../../platform/service-types";
import { clamp, GENERATOR, type SampleRegion, type SoundBank } from "../../sound/bank/index";
import type { Envelope } from "../../sound/engine/index";
import { attackLevel, fitEnvelope } from "./envelope";
import { TICK } from "./mod-format";
import { pace } from "./pace";
import {
  emptyTally,
  loops,
  type NotePass,
  type Refusals,
  type SoundingNote,
  soundingNotes,
} from "./sounding-notes";
import type { XmEnvelope, XmInstrument } from "./types";
import {
  FLAT_ENVELOPE,
  FULL_VOLUME,
  fail,
  LAST_NOTE,
  MAX_INSTRUMENTS,
  MIDDLE_NOTE,
  MIDDLE_RATE,
} from "./xm-format";

/**
 * Where the shape of a note stands: in an instrument of its own, in the volumes of the patterns, or nowhere. In the
 * latter two cases, notes that need the same sample and tuning share an instrument.
 */
export type EnvelopeMode = "instrument" | "pattern-volume" | "flat";

export interface NumberedInstrument extends XmInstrument {
  /** From 1. */
  readonly id: number;
}

/** One region of the bank that sounds in a note. Times are seconds at the export's tempo, ticks are 10 ms. */
export interface XmEvent {
  readonly id: number;
  /** Place of the note in the list. */
  readonly source: number;
  readonly start: number;
  /** From then on its channel is free. */
  end: number;
  readonly note: number;
  readonly ins: NumberedInstrument;
  /** Of the bank alone, and with the mixer. */
  readonly sourceGain: number;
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
  channel: number;
}

const NOTES_PER_REPORT = 32;
const MAX_EVENTS = 200_000;
const MAX_FRAMES = 2 ** 24;
/** MIDI pitch of the note before the first one. */
const NOTE_OFFSET = 11;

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
  const book = instrumentBook(sounding.bank, mode);
  const events: XmEvent[] = [];
  const errors = { maxTimingErrorMs: 0, maxGateErrorMs: 0, maxPitchErrorCents: 0 };
  const raise = (name: keyof typeof errors, error: number) => {
    errors[name] = Math.max(errors[name], Math.abs(error));
  };
  for (const heard of soundingNotes({ ...sounding, model, notes, simplified, refuse, tally })) {
    const { note, source, at, duration, level, controls, layers } = heard;
    if (!(duration > 0) && (simplified || !note.isDrums)) fail("Invalid gate.");
    const start = Math.max(0, Math.round(at / TICK));
    for (const layer of layers) {
      const { region, sound } = layer;
      const { gate, volume: env, peak: sourceGain } = sound;
      const pitch = tuningOf(layer, note.midi);
      const ins = book.instrumentFor(layer, pitch, note.program ?? 0);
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
      raise("maxTimingErrorMs", (start * TICK - at) * 1000);
      raise("maxPitchErrorCents", pitch.errorCents);
      if (mode === "instrument") raise("maxGateErrorMs", (onGrid(gate) - gate) * 1000);
      if (simplified) raise("maxGateErrorMs", (end * TICK - at - gate) * 1000);
    }
    if ((source + 1) % NOTES_PER_REPORT === 0) await pace(job, "xmAnalysis", source + 1, model.notes.length);
  }
  await pace(job, "xmAnalysis", model.notes.length, model.notes.length);
  if (events.length === 0) fail("No audible notes.");
  if (events.length > MAX_EVENTS) fail("Too many sample events.");
  events.sort((one, other) => one.start - other.start || one.id - other.id);
  return { events, ...book.content(), ...errors, ...tally };
}

const onGrid = (gate: number) => Math.max(TICK, Math.round(gate / TICK) * TICK);

/** How long an event keeps its channel. */
function ticksOf(
  { at }: SoundingNote,
  { region, sound }: SoundingNote["layers"][number],
  start: number,
  envelope: XmEnvelope,
  mode: EnvelopeMode,
): number {
  const { gate, volume, rate } = sound;
  if (mode === "flat") return Math.max(1, Math.round((at + gate) / TICK) - start);
  const ticks = mode === "instrument" ? envelope.end : Math.ceil((gate + volume.release) / TICK);
  const played = (region.end - region.start) / region.rate / rate;
  return 1 + (loops(region) ? ticks : Math.min(ticks, Math.ceil(played / TICK)));
}

// ---------------------------------------------------------------- instruments

interface Pitch {
  readonly note: number;
  /** What the sample is tuned by: semitones, and 128ths of them. */
  readonly relative: number;
  readonly fine: number;
  readonly errorCents: number;
}

/** A pitch beyond the keys goes into the tuning of the sample. */
function tuningOf({ region, sound }: SoundingNote["layers"][number], midi: number): Pitch {
  const note = clamp(Math.round(midi) - NOTE_OFFSET, 1, LAST_NOTE);
  const tuning = 12 * Math.log2((region.rate * sound.rate) / MIDDLE_RATE) - (note - MIDDLE_NOTE);
  const relative = Math.round(tuning);
  const fine = Math.round((tuning - relative) * 128);
  if (relative < -96 || relative > 95) fail("Sample tuning exceeds the original FT2 range.", "xmTuning");
  return { note, relative, fine, errorCents: (relative + fine / 128 - tuning) * 100 };
}

function instrumentBook(bank: SoundBank, mode: EnvelopeMode) {
  const instruments: NumberedInstrument[] = [];
  const sampleSources: object[] = [];
  const known = new Map<string, NumberedInstrument>();
  const recordings = new Map<SampleRegion, string>();
  let maxEnvelopeError = 0;

  function signature({ region, sound }: SoundingNote["layers"][number], { relative, fine }: Pitch): string {
    const { cacheKey, start, end, loopStart, loopEnd } = region;
    const recording =
      recordings.get(region) ?? [cacheKey, start, end, loopStart, loopEnd, region.mode].join();
    recordings.set(region, recording);
    const shared = `${recording},${relative},${fine}`;
    if (mode !== "instrument") return shared;
    const { delay, attack, hold, decay, sustain, release } = sound.volume;
    const shape = [delay, attack, hold, decay, sustain, release, Math.round(sound.gate / TICK), sound.peak];
    return `${shared},${shape.join()}`;
  }

  function create(
    { region, sound }: SoundingNote["layers"][number],
    { relative, fine }: Pitch,
    program: number,
  ): NumberedInstrument {
    const { sampleId, start, end, rate } = region;
    const [loopStart, loopLength] = loops(region)
      ? [Math.round(region.loopStart), Math.round(region.loopEnd) - Math.round(region.loopStart)]
      : [0, 0];
    const frames = end - start;
    const isLoop = loopStart >= 0 && loopLength >= 0 && loopStart + loopLength <= frames;
    if (frames < 1 || frames > MAX_FRAMES || !isLoop) fail("Invalid or oversized sample region.");
    const envelope = mode === "instrument" ? noteEnvelope(sound) : FLAT_ENVELOPE;
    maxEnvelopeError = Math.max(maxEnvelopeError, envelope.maxError);
    const id = instruments.length + 1;
    const name = bank.samples[sampleId]?.name || `GM ${program + 1}`;
    const pcm = bank.floats.subarray(start, end);
    const instrument = { id, name, pcm, relative, fine, envelope, loopStart, loopLength };
    instruments.push(instrument);
    sampleSources.push({
      instrument: id,
      sampleId,
      name,
      sourceStart: start,
      sourceEnd: end,
      sourceRate: rate,
      relative,
      fine,
      loopStart,
      loopLength,
      sourceLoopMode: region.mode,
      envelope: envelope.points,
    });
    return instrument;
  }

  return {
    instrumentFor(layer: SoundingNote["layers"][number], pitch: Pitch, program: number) {
      const key = signature(layer, pitch);
      const present = known.get(key);
      if (present) return present;
      if (instruments.length === MAX_INSTRUMENTS) {
        if (mode === "instrument") return undefined;
        fail(
          "More than 128 distinct sample/tuning instruments remain after sharing; rendered XM mode is required.",
          "xmInstruments",
        );
      }
      const instrument = create(layer, pitch, program);
      known.set(key, instrument);
      return instrument;
    },
    content: () => ({
      instruments,
      sampleSources,
      maxEnvelopeError: mode === "instrument" ? maxEnvelopeError : null,
    }),
  };
}

/** The fitted envelope, with the edge that a note would lose in its first tick. */
function noteEnvelope({ volume, gate, peak }: SoundingNote["layers"][number]["sound"]): XmEnvelope {
  const fitted = fitEnvelope(volume, onGrid(gate), peak);
  const first = [0, Math.round(FULL_VOLUME * attackLevel(volume))] as const;
  return { ...fitted, points: [first, ...fitted.points.slice(1)] };
}
