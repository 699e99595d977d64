/** Music as editable XM patterns, which play samples of the sound bank. */
import { VERSION } from "../../../version";
import { controlValue } from "../../model/midi-controllers";
import type { MusicModel } from "../../model/model-types";
import { clamp } from "../../model/units";
import type { ExportJob } from "../../platform/service-types";
import { attackLevel, levelAt } from "./envelope";
import { TICK } from "./mod-format";
import { pace } from "./pace";
import type { MusicOptions, SoundEngine, XmCell } from "./types";
import { EFFECT, FULL_VOLUME, fail, MAX_CHANNELS, MAX_ROWS, VOLUME, writeChecked } from "./xm-format";
import type { EnvelopeMode } from "./xm-instruments";
import { type XmEvent, xmEvents } from "./xm-notes";

/**
 * `simplified` wins over `envelopeMode`: with both set, the notes are analysed as "flat".
 */
export interface XmOptions extends MusicOptions {
  /** One sample for each note, for as long as it is written, at an even volume. */
  readonly simplified?: boolean;
  /** Tells the shape of the notes in the patterns, so that they can share their instruments. */
  readonly envelopeMode?: "pattern-volume" | undefined;
  readonly instrumentFallbackReason?: string | undefined;
}

const EVENTS_PER_REPORT = 32;

const REST = "SF2 filters, reverb, chorus and modulation are not reproduced.";
const QUANTIZED = "PCM16 and 0..64 note volumes are quantized.";
const NATIVE = [
  "SF2 loop-until-release becomes a forward loop through the release.",
  "Stereo regions use separate channels; player panning law may differ.",
  QUANTIZED,
];
/**
 * Looked up by the mode that was finally used, so after a fallback the report describes shared
 * instruments and not the ones first tried.
 */
const ADAPTATIONS: Readonly<Record<EnvelopeMode, readonly string[]>> = {
  instrument: [
    REST,
    "Volume envelopes: at most 12 linear points on a 10 ms grid, including gate and exponential release approximation. Each distinct duration/envelope may use an instrument slot.",
    ...NATIVE,
  ],
  "pattern-volume": [
    REST,
    "Instruments are shared by sample and tuning. The complete player volume envelope, including exponential release and velocity, is encoded in per-note pattern volumes on the 10 ms grid; instrument envelopes are flat. No note or sample is removed to reduce the instrument count.",
    ...NATIVE,
  ],
  flat: [
    "One base SF2 region per note: least attenuation, then centered zone and nearest root.",
    "Original note durations on a 10 ms grid; no CC64 sustain extension, SF2 release tails or layered samples.",
    "Flat envelopes. Note velocity and MIDI volume/expression/pan remain in patterns.",
    "SF2 zone pan, exclusive classes, filters, effects and pitch-bend automation are ignored.",
    QUANTIZED,
  ],
};

/** The notes with their instruments and levels, without channels. */
export async function prepareXm(model: MusicModel, options: XmOptions, sound: SoundEngine, job?: ExportJob) {
  job?.report("bank");
  const bank = await sound.ready();
  job?.check();
  // Stretches model time to export time: a piece at tempo 120 exported at 60 has a scale of 2 and
  // lasts twice as long. An export tempo of zero gives infinity or NaN, which the next line
  // refuses.
  const scale = model.tempo / options.tempo;
  if (!(scale > 0 && Number.isFinite(scale))) fail("Invalid tempo.");

  const { simplified = false, instrumentFallbackReason = null } = options;
  // A copy, so that settings replaced on the engine during the awaits below don't alter the report
  // or the volume in use.
  const settings = { ...sound.settings };
  const { notes } = simplified ? model : sound.soundModel(model);
  const analyse = (mode: EnvelopeMode) =>
    xmEvents(model, notes, { bank, volume: settings.volume, options }, mode, job);
  let envelopeMode: EnvelopeMode = simplified ? "flat" : (options.envelopeMode ?? "instrument");
  // Comes back undefined only in "instrument" mode, when the instrument slots run out. The whole
  // analysis is then repeated with shared instruments, because the events gathered so far refer to
  // instruments with their own envelopes. The second pass can't come back empty-handed: in its
  // mode, too many instruments throw.
  let analysis = await analyse(envelopeMode);
  const isShared = analysis === undefined;
  if (!analysis) {
    await pace(job, "xmShared", 0, model.notes.length);
    envelopeMode = "pattern-volume";
    analysis = (await analyse(envelopeMode)) ?? fail("No audible notes.");
  }

  const { events, instruments, sampleSources, discardedLayerCount, ignoredPitchBendNotes } = analysis;
  // The loudest base gain sets one factor for all events, which keeps their balance. A loudest
  // gain of 1.96 gives 0.98 / 1.96 = 0.5, while anything up to 1 leaves the levels as they are.
  const loudest = events.reduce((most, { baseGain }) => Math.max(most, baseGain), 0);
  return {
    events,
    instruments,
    scale,
    report: {
      version: VERSION.display,
      mode: simplified ? ("simplified" as const) : ("native" as const),
      bank: bank.displayName || bank.name,
      sourceNotes: model.notes.length,
      mutedNotes: analysis.mutedNotes,
      layers: events.length,
      sourceDuration: model.duration * scale,
      envelopeMode,
      instrumentFallbackReason: isShared ? "128-instrument-limit" : instrumentFallbackReason,
      maxTimingErrorMs: analysis.maxTimingErrorMs,
      maxGateErrorMs: analysis.maxGateErrorMs,
      maxPitchErrorCents: analysis.maxPitchErrorCents,
      maxEnvelopeError: analysis.maxEnvelopeError,
      maxVolumeQuantizationError: 0,
      percussionChokes: 0,
      globalGain: loudest > 1 ? 0.98 / loudest : 1,
      tickSeconds: TICK,
      settings,
      adaptations: ADAPTATIONS[envelopeMode],
      sampleSources,
      ...(simplified && {
        discardedLayerCount,
        ignoredPitchBendNotes,
        individualNotesEditable: true,
        sourceNoteGates: true,
      }),
    },
  };
}

/** Fails where the music needs more than the format has. */
export async function xmNative(model: MusicModel, options: XmOptions, sound: SoundEngine, job?: ExportJob) {
  // The zeros that this report holds for percussion chokes and volume error are placeholders,
  // replaced in the result below once channels are given out and cells written.
  const { events, instruments, scale, report } = await prepareXm(model, options, sound, job);
  // Must come before the end is computed and the cells are written, since it shortens events that
  // are cut and sets the channel of each.
  const { channels, percussionChokes } = allocateChannels(events);
  // The piece lasts at least as long as the model says, so a closing rest is kept even when the
  // last note has died away.
  const end = events.reduce(
    (last, event) => Math.max(last, event.end),
    Math.ceil((model.duration * scale) / TICK),
  );
  // Two rows follow the last sounding tick: row `end` silences the notes that stop there, and row
  // `end + 1` jumps back.
  if (end + 2 > MAX_ROWS) fail("Piece exceeds 655.35 seconds including release tails.");

  const grid = cellGrid(end + 2);
  let maxVolumeQuantizationError = 0;
  // The order of the events matters here. A note writes silence at its end, and a later note that
  // starts there on the same channel has to replace it.
  for (const [done, event] of events.entries()) {
    if (done > 0 && done % EVENTS_PER_REPORT === 0) await pace(job, "xmEvents", done, events.length);
    const error = await writeEvent(grid, event, { scale, ...report }, job);
    maxVolumeQuantizationError = Math.max(maxVolumeQuantizationError, error);
  }
  // The last row is silent, and leads back to the start: there players stop that know where a song ends.
  for (let channel = 0; channel < channels; channel++) grid.set(end + 1, channel, { volume: VOLUME });
  // Merges with the silent volume already set in this cell, so channel 0 carries both.
  grid.set(end + 1, 0, { effect: EFFECT.jump, param: 0 });
  await pace(job, "xmEvents", events.length, events.length);

  const { bytes, structure } = await writeChecked(
    model.title || "Velmora",
    instruments,
    grid.rows,
    channels,
    job,
  );
  return {
    bytes,
    report: {
      ...report,
      percussionChokes,
      maxVolumeQuantizationError,
      ...structure,
      durationSeconds: (end + 2) * TICK,
      eventMap: events.map(describe),
    },
  };
}

/**
 * Read after the channels are given out, so `end` and `channel` are the final ones and a cut drum
 * shows its shortened end.
 */
const describe = (event: XmEvent) => ({
  source: event.source,
  midi: event.midi,
  time: event.time,
  tick: event.start,
  endTick: event.end,
  channel: event.channel,
  instrument: event.ins.id,
  note: event.note,
  baseGain: event.baseGain,
});

/** Events come by start. Drums of one class cut each other, the layers of one note don't. */
function allocateChannels(events: readonly XmEvent[]): { channels: number; percussionChokes: number } {
  // The latest event on each channel, by channel number. It holds the same objects as `classes`,
  // so an end shortened there frees the channel here.
  const last: XmEvent[] = [];
  // For each class, the events of the latest note in it. Drums share their classes across tracks;
  // other notes are cut within their own track.
  const classes = new Map<string, XmEvent[]>();
  let percussionChokes = 0;
  for (const event of events) {
    const { start, source, cls, drums, track } = event;
    if (cls !== 0) {
      const key = `${drums ? "drums" : track}:${cls}`;
      const members = classes.get(key) ?? [];
      for (const member of members) {
        // Layers of the same note sound together, and a member that has already ended isn't
        // counted as a choke.
        if (member.source === source || member.end <= start) continue;
        // Done before the search for a free channel, so the new event can take over the channel of
        // the one it cuts. If both start on the same tick, the earlier one is left with no length
        // and writes no cells.
        member.end = start;
        percussionChokes += 1;
      }
      classes.set(key, [...members.filter((member) => member.source === source), event]);
    }
    // Takes the lowest channel whose event has ended by this start. This relies on starts that
    // never go back, or a channel could be given to overlapping events.
    const free = last.findIndex(({ end }) => end <= start);
    event.channel = free < 0 ? last.length : free;
    last[event.channel] = event;
    if (last.length > MAX_CHANNELS) {
      fail("More than 32 simultaneous sample voices, including release tails.", "xmPolyphony");
    }
  }
  // Rounds up to an even number of at least two: five voices take six channels, and one takes two.
  return { channels: Math.max(2, 2 * Math.ceil(last.length / 2)), percussionChokes };
}

interface CellParts {
  note?: number;
  instrument?: number;
  volume?: number;
  effect?: number;
  param?: number;
}

/** Rows of 10 ms, with cells only where something happens. */
function cellGrid(length: number) {
  // Rows without any event stay undefined, so a long piece with few changes takes little memory.
  const rows = new Array<(XmCell | undefined)[] | undefined>(length);
  return {
    rows,
    set(row: number, channel: number, parts: CellParts): void {
      const cells = rows[row] ?? [];
      rows[row] = cells;
      // Earlier parts of the cell are kept where the new ones say nothing. A zero counts as a
      // value, so pan 0 or silence does replace what was there.
      const [note, instrument, volume, effect, param] = cells[channel] ?? [0, 0, 0, 0, 0];
      cells[channel] = [
        parts.note ?? note,
        parts.instrument ?? instrument,
        parts.volume ?? volume,
        parts.effect ?? effect,
        parts.param ?? param,
      ];
    },
  };
}

/** Returns how far the volumes are from what they should be, at most. */
async function writeEvent(
  grid: ReturnType<typeof cellGrid>,
  event: XmEvent,
  { scale, globalGain, envelopeMode }: { scale: number; globalGain: number; envelopeMode: EnvelopeMode },
  job: ExportJob | undefined,
): Promise<number> {
  const { start, end, channel, env, controls } = event;
  const isShaped = envelopeMode === "pattern-volume";
  // Outside "pattern-volume" the shape is a constant 1, because the instrument carries it or the
  // note is even. The patterns then hold gain and controllers alone.
  const level = isShaped ? levelAt(env, event.gate, event.sourceGain) : () => 1;
  // -1 is neither a volume nor a pan, so the first tick writes both. Without that, a note could
  // keep the values of the one before it on the channel.
  let lastVolume = -1;
  let lastPan = -1;
  let farthest = 0;
  for (let tick = start; tick < end; tick++) {
    // Controllers stand at model time, so the stretch is taken back: with a scale of 2, tick 100
    // is 1 second of export and 0.5 seconds of the model.
    const time = (tick * TICK) / scale;
    const isFirst = tick === start;
    const shape = isFirst && isShaped ? attackLevel(env) : level((tick - start) * TICK);
    const target = shape * event.baseGain * globalGain * controlValue(controls?.level ?? [], time, 1);
    const volume = clamp(Math.round(FULL_VOLUME * target), 0, FULL_VOLUME);
    // A target above 1 is clamped to 64, and what it loses counts as error too.
    farthest = Math.max(farthest, Math.abs(volume / FULL_VOLUME - target));
    // The place of the region is shifted by the pan controller, whose 0.5 is the middle and the
    // default. A centred region with controller value 0 gives -1, which becomes pan 0 below; the
    // middle becomes 128 and the right edge 255.
    const place = clamp(event.pan + 2 * (controlValue(controls?.[10] ?? [], time, 0.5) - 0.5), -1, 1);
    const pan = Math.round((255 * (place + 1)) / 2);
    if (isFirst) grid.set(tick, channel, { note: event.note, instrument: event.ins.id });
    if (volume !== lastVolume) grid.set(tick, channel, { volume: VOLUME + volume });
    if (pan !== lastPan) grid.set(tick, channel, { effect: EFFECT.pan, param: pan });
    lastVolume = volume;
    lastPan = pan;
    if (tick % 4096 === 4095) await pace(job);
  }
  // A note that starts there on the same channel overwrites it.
  if (end > start) grid.set(end, channel, { volume: VOLUME });
  return farthest;
}
