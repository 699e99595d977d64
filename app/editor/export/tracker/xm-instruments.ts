/** The instruments of an XM module: samples of the sound bank with a tuning, and perhaps the shape of their notes. */
import { clamp } from "../../model/units";
import type { SampleRegion, SoundBank } from "../../sound/bank/index";
import { attackLevel, fitEnvelope } from "./envelope";
import { TICK } from "./mod-format";
import { type Layer, loops } from "./sounding-notes";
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

const MAX_FRAMES = 2 ** 24;
/** MIDI pitch of the note before the first one. */
const NOTE_OFFSET = 11;

/** A gate in whole ticks. */
export const onGrid = (gate: number) => Math.max(TICK, Math.round(gate / TICK) * TICK);

export interface Pitch {
  readonly note: number;
  /** What the sample is tuned by: semitones, and 128ths of them. */
  readonly relative: number;
  readonly fine: number;
  readonly errorCents: number;
}

/** A pitch beyond the keys goes into the tuning of the sample. */
export function tuningOf({ region, sound }: Layer, midi: number): Pitch {
  const note = clamp(Math.round(midi) - NOTE_OFFSET, 1, LAST_NOTE);
  const tuning = 12 * Math.log2((region.rate * sound.rate) / MIDDLE_RATE) - (note - MIDDLE_NOTE);
  const relative = Math.round(tuning);
  const fine = Math.round((tuning - relative) * 128);
  if (relative < -96 || relative > 95) fail("Sample tuning exceeds the original FT2 range.", "xmTuning");
  return { note, relative, fine, errorCents: (relative + fine / 128 - tuning) * 100 };
}

/** Notes that need the same sample, tuning and envelope share an instrument. */
export function instrumentBook(bank: SoundBank, mode: EnvelopeMode) {
  const entries: { readonly instrument: NumberedInstrument; readonly region: SampleRegion }[] = [];
  const known = new Map<string, NumberedInstrument>();
  const recordings = new Map<SampleRegion, string>();
  let maxEnvelopeError = 0;

  function signature({ region, sound }: Layer, { relative, fine }: Pitch): string {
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

  function create({ region, sound }: Layer, { relative, fine }: Pitch, program: number): NumberedInstrument {
    const { sampleId, start, end } = region;
    const [loopStart, loopLength] = loops(region)
      ? [Math.round(region.loopStart), Math.round(region.loopEnd) - Math.round(region.loopStart)]
      : [0, 0];
    const frames = end - start;
    const isLoop = loopStart >= 0 && loopLength >= 0 && loopStart + loopLength <= frames;
    if (frames < 1 || frames > MAX_FRAMES || !isLoop) fail("Invalid or oversized sample region.");
    const envelope = mode === "instrument" ? noteEnvelope(sound) : FLAT_ENVELOPE;
    maxEnvelopeError = Math.max(maxEnvelopeError, envelope.maxError);
    const id = entries.length + 1;
    const name = bank.samples[sampleId]?.name || `GM ${program + 1}`;
    const pcm = bank.floats.subarray(start, end);
    const instrument = { id, name, pcm, relative, fine, envelope, loopStart, loopLength };
    entries.push({ instrument, region });
    return instrument;
  }

  return {
    /** Nothing when there are too many; notes may then share more. */
    instrumentFor(layer: Layer, pitch: Pitch, program: number) {
      const key = signature(layer, pitch);
      const present = known.get(key);
      if (present) return present;
      if (entries.length === MAX_INSTRUMENTS) {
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
      instruments: entries.map(({ instrument }) => instrument),
      sampleSources: entries.map(({ instrument, region }) => ({
        instrument: instrument.id,
        sampleId: region.sampleId,
        name: instrument.name,
        sourceStart: region.start,
        sourceEnd: region.end,
        sourceRate: region.rate,
        relative: instrument.relative,
        fine: instrument.fine,
        loopStart: instrument.loopStart,
        loopLength: instrument.loopLength,
        sourceLoopMode: region.mode,
        envelope: instrument.envelope.points,
      })),
      maxEnvelopeError: mode === "instrument" ? maxEnvelopeError : null,
    }),
  };
}

/** The fitted envelope, with the edge that a note would lose in its first tick. */
function noteEnvelope({ volume, gate, peak }: Layer["sound"]): XmEnvelope {
  const fitted = fitEnvelope(volume, onGrid(gate), peak);
  const first = [0, Math.round(FULL_VOLUME * attackLevel(volume))] as const;
  return { ...fitted, points: [first, ...fitted.points.slice(1)] };
}
