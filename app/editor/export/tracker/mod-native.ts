/** Music as editable ProTracker patterns, which play samples of the sound bank. */
import { controlValue } from "../../model/midi-controllers";
import type { MusicModel } from "../../model/model-types";
import { clamp } from "../../model/units";
import type { ExportJob } from "../../platform/service-types";
import { attackLevel, levelAt } from "./envelope";
import { allocateChannels, squeezeChannels } from "./mod-channels";
import { EFFECT, emptyRow, fail, TICK, write } from "./mod-format";
import { defineSamples, modEvents } from "./mod-notes";
import { convertSample } from "./mod-sample";
import { compileTimeline, LAST_TICK } from "./mod-timeline";
import { pace } from "./pace";
import type { ConvertedSample, ModCell, ModEvent, ModRow, MusicOptions, SoundEngine } from "./types";

/**
 * Both flags default to false. reducePolyphony changes how channels are given out only together
 * with simplified; alone it has no effect on the notes.
 */
export interface ModOptions extends MusicOptions {
  /** One sample for each note, for as long as it is written, at an even volume. */
  readonly simplified?: boolean;
  /** Simplified, and shorter or later notes where there are more than four. */
  readonly reducePolyphony?: boolean;
}

const EVENTS_PER_REPORT = 64;
const FULL_VOLUME = 64;

/** Fails where the music needs more than the format has. */
export async function modNative(model: MusicModel, options: ModOptions, sound: SoundEngine, job?: ExportJob) {
  const { simplified = false, reducePolyphony = false } = options;
  // The events that come back are shared, mutable objects: the channel step below changes them in
  // place, and the timeline and the report read them afterwards.
  const { events, samples, report, scale } = await prepareMod(model, options, sound, job);
  // This has to finish before the timeline is built, as it settles the channels and may change
  // when notes start or end.
  const channels =
    simplified && reducePolyphony ? squeezeChannels(events) : allocateChannels(events, !simplified);
  const volumes = { scale, globalGain: report.globalGain, simplified };
  const { timeline, endTick } = await timelineOf(model, events, samples, volumes, job);
  const { rows, preRollSeconds } = compileTimeline(timeline, endTick);
  const written = write(model.title || "Velmora", samples, rows);
  // Later keys win here, so the channel figures and the structure of the written file replace
  // equal keys from prepareMod. The timing error is measured again because notes may have moved
  // since then.
  return {
    ...written,
    samples,
    report: {
      ...report,
      ...channels,
      maxTimingErrorMs: timingErrorMs(events),
      preRollSeconds,
      timelineTickSeconds: TICK,
      eventMap: events.map(describe),
      ...written.structure,
      noteTriggers: events.length,
    },
  };
}

/**
 * Read after the channel step, so tick, endTick and channel are the final ones, while time is
 * still the exact start in seconds.
 */
const describe = (event: ModEvent) => ({
  sourceId: event.id,
  track: event.track,
  program: event.program,
  drums: event.isDrums,
  midi: event.midi,
  time: event.at,
  tick: event.startTick,
  endTick: event.endTick,
  sample: event.sample,
  period: event.period,
  channel: event.channel,
});

/** The notes with their samples and levels, without channels. */
export async function prepareMod(
  model: MusicModel,
  options: ModOptions,
  sound: SoundEngine,
  job?: ExportJob,
) {
  const { simplified = false, reducePolyphony = false } = options;
  job?.report("bank");
  const bank = await sound.ready();
  job?.check();
  // Turns seconds of the model into seconds at the chosen tempo: a model at 120 exported at 60
  // gives 2, so 10 s become 20 s.
  const scale = model.tempo / options.tempo;
  // Written as a negation so that NaN, which fails both comparisons, is refused along with zero,
  // negative and too long.
  if (!(scale > 0 && model.duration * scale <= LAST_TICK * TICK)) fail("modDurationLimit");

  // A copy, so that the report shows the settings used here even if the engine's own change during
  // the awaits below.
  const settings = { ...sound.settings };
  const { notes } = simplified ? model : sound.soundModel(model);
  const analysis = await modEvents(model, notes, { bank, volume: settings.volume, options, simplified }, job);
  // Writes sample and period into the same event objects that analysis.events holds, which gainOf
  // further down relies on.
  const { definitions, maxPitchErrorCents } = defineSamples(analysis.groups, bank);
  // Start order matters to timelineOf, where a later note overwrites the end of an earlier one.
  // The id settles ties, so equal starts keep one fixed order.
  const events = analysis.events.sort((one, other) => one.startTick - other.startTick || one.id - other.id);

  // Filled in the order of the definitions, whose ids count from 1, so sample n is found at index
  // n - 1.
  const samples: ConvertedSample[] = [];
  for (const definition of definitions) {
    await pace(job, "modSamples", samples.length, definitions.length);
    samples.push(await convertSample(definition, job));
  }
  // Decides the global gain below: a loudest note of 1.96 gives 0.98 / 1.96 = 0.5 for everything,
  // while music that peaks at 1 or less keeps a gain of 1 and isn't raised.
  const loudest = events.reduce((most, event) => Math.max(most, gainOf(event, samples)), 0);
  const { mutedNotes, audibleNotes, discardedLayerCount, ignoredPitchBendNotes } = analysis;
  // The zero counts are starting values, as no channels exist yet; modNative spreads its channel
  // figures over them.
  return {
    events,
    samples,
    scale,
    report: {
      mode: "native" as const,
      bank: bank.displayName || bank.name,
      sourceNotes: model.notes.length,
      audibleNotes,
      mutedNotes,
      sourceDuration: model.duration * scale,
      releaseCuts: 0,
      percussionChokes: 0,
      layers: events.length,
      peakChannels: 0,
      maxTimingErrorMs: timingErrorMs(events),
      maxPitchErrorCents,
      globalGain: loudest > 1 ? 0.98 / loudest : 1,
      settings,
      sampleSources: samples.map(origin),
      pitchMetricScope: "Period mapping only; excludes source-bank tuning errors and loop word rounding.",
      adaptations: adaptations(simplified, reducePolyphony),
      ...(simplified && {
        simplified,
        reducePolyphony,
        individualNotesEditable: true,
        sourceNoteGates: true,
        discardedLayerCount,
        truncatedNoteCount: 0,
        staggeredNoteCount: 0,
        maxOnsetShiftMs: 0,
        ignoredPitchBendNotes,
        envelopeMode: "flat",
      }),
    },
  };
}

/** How far a note is moved to the grid, at most. */
const timingErrorMs = (events: readonly ModEvent[]): number =>
  events.reduce((most, { startTick, at }) => Math.max(most, Math.abs(startTick * TICK - at) * 1000), 0);

/** Of a note at its loudest. */
const gainOf = ({ baseGain, sample }: ModEvent, samples: readonly ConvertedSample[]): number =>
  baseGain * (samples[sample - 1]?.compensation ?? 1);

/**
 * Leaves the sound data out of the report and keeps just its length. Name and loop come after the
 * spread, so they win over equal keys of the source.
 */
const origin = ({
  source,
  name,
  pcm,
  loopStart,
  loopLength,
  ratio,
  loopRoundingFrames,
}: ConvertedSample) => ({
  ...source,
  name,
  frames: pcm.length,
  loopStart,
  loopLength,
  conversionRatio: ratio,
  loopRoundingFrames,
});

/**
 * Codes for what the conversion changes. The simplified list has no envelope entry, because those
 * notes keep a flat level and end with their written length.
 */
function adaptations(simplified: boolean, reduced: boolean): string[] {
  if (!simplified) {
    return [
      "pcm8",
      "pan",
      "sf2fx",
      "envelope",
      "even-word-loop-rounding",
      "SF2-mode3-release-loop-approximation",
    ];
  }
  return [
    "pcm8",
    "pan",
    "sf2fx",
    "even-word-loop-rounding",
    "one-base-sample-per-note",
    "flat-envelope",
    "ignore-sustain-and-release",
    "ignore-pitch-bend",
    ...(reduced ? ["four-channel-note-shortening", "simultaneous-note-staggering"] : []),
  ];
}

// ---------------------------------------------------------------- patterns

/** Events have all their channels by now, since a later one may have shortened an earlier one. */
async function timelineOf(
  model: MusicModel,
  events: readonly ModEvent[],
  samples: readonly ConvertedSample[],
  { scale, globalGain, simplified }: { scale: number; globalGain: number; simplified: boolean },
  job: ExportJob | undefined,
) {
  const timeline = new Map<number, ModRow>();
  // Merges into the cell, so a volume and a note trigger on the same tick end up side by side, and
  // of two volumes the later one stays.
  const put = (tick: number, { channel }: ModEvent, change: ModCell) => {
    const row = timeline.get(tick) ?? emptyRow();
    timeline.set(tick, row);
    Object.assign(row[channel] ?? {}, change);
  };
  // The song lasts at least as long as the music, even if it closes with a rest.
  let endTick = Math.ceil((model.duration * scale) / TICK);
  for (const [done, event] of events.entries()) {
    if (done % EVENTS_PER_REPORT === 0) await pace(job, "modPatterns", done, events.length);
    const gain = gainOf(event, samples) * globalGain;
    // In the simplified mode just the shape is flat: the gain and the level controller still apply
    // below.
    const level = simplified ? () => 1 : levelAt(event.env, event.gate, gain);
    // No volume can equal -1, so the first tick writes its volume even when that is 0.
    let last = -1;
    for (let tick = event.startTick; tick < event.endTick; tick++) {
      const isFirst = tick === event.startTick;
      // Rounding can put the first tick before the exact start: a note at 0.014 s starts on tick
      // 1, at 0.010 s. Hence the floor at 0.
      const shape =
        isFirst && !simplified ? attackLevel(event.env) : level(Math.max(0, tick * TICK - event.at));
      // Controllers are kept in the model's time, so the tick is converted back: with a scale of
      // 2, second 1 of the export is second 0.5 of the model.
      const controlled = controlValue(event.controls?.level ?? [], (tick * TICK) / scale, 1);
      // For example, a shape of 0.5 and a gain of 0.8 give 64 × 0.4 = 25.6, written as 26.
      const volume = clamp(Math.round(FULL_VOLUME * shape * gain * controlled), 0, FULL_VOLUME);
      // A channel holds its volume until told otherwise, so rows are needed just where the rounded
      // value changes.
      if (volume !== last) put(tick, event, { effect: EFFECT.volume, param: volume });
      if (isFirst) put(tick, event, { sample: event.sample, period: event.period });
      last = volume;
      if (tick % 4096 === 4095) await pace(job);
    }
    // A note that starts there on the same channel overwrites it.
    put(event.endTick, event, { effect: EFFECT.volume, param: 0 });
    // One more than the end, so that the row that silences the note still lies within the song.
    endTick = Math.max(endTick, event.endTick + 1);
  }
  await pace(job, "modPatterns", events.length, events.length);
  return { timeline, endTick };
}
