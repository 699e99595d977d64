/** The finished stereo sound in a ProTracker module: long samples, one after the other, that its patterns start. */
import type { MusicModel } from "../../model/model-types";
import { clamp } from "../../model/units";
import type { ExportJob } from "../../platform/service-types";
import type { LoopRange } from "../../state/transport";
import { emptyRow, even, fail, MAX_SAMPLE, MAX_SAMPLES, PAL, PERIODS, TICK, write } from "./mod-format";
import { compileTimeline, setupRow } from "./mod-timeline";
import { pace } from "./pace";
import { quantizer, resampler } from "./resample";
import { peakOf, type Stereo } from "./stereo";
import type { ModCell, ModRow, ModSample, MusicOptions, SoundEngine } from "./types";

export interface RenderedPlan {
  readonly period: number;
  /** Frames a second at that period. */
  readonly rate: number;
  /** Length of a block. */
  readonly ticks: number;
  readonly count: number;
  readonly seconds: number;
  /** Seconds for which each block sounds into the next. */
  readonly overlap: number;
}

/** Two samples each. */
const MAX_BLOCKS = Math.floor(MAX_SAMPLES / 2);
const OVERLAP = TICK;
/** Ticks for which the longest sample sounds, without the overlap. */
const longestBlock = (rate: number) => Math.floor((MAX_SAMPLE - 4) / rate / TICK) - 1;
/** Seconds, at the lowest rate. */
export const LONGEST_MOD_MIX = MAX_BLOCKS * longestBlock(PAL / Math.max(...PERIODS)) * TICK;
/** The highest period isn't played. */
const PLAYED_PERIODS = PERIODS.slice(0, -1);
const PEAK = 0.94;
const SILENT = 1e-9;
const FRAMES_WRITTEN = 8192;
const RENDER_RATE = 44_100;

/** The highest rate at which the sound fits into the samples. */
export function renderedPlan(seconds: number): RenderedPlan {
  if (!(seconds > 0 && Number.isFinite(seconds))) fail("modDurationLimit");
  for (const period of PLAYED_PERIODS.toReversed()) {
    const rate = PAL / period;
    const ticks = longestBlock(rate);
    const count = Math.ceil(seconds / (ticks * TICK));
    if (count <= MAX_BLOCKS) return { period, rate, ticks, count, seconds, overlap: OVERLAP };
  }
  return fail("modRenderedLimit", `${seconds.toFixed(3)} s; stereo maximum ${LONGEST_MOD_MIX.toFixed(2)} s`);
}

/** Renders the music, or a passage of it, and encodes it. */
export async function modMix(
  model: MusicModel,
  options: MusicOptions,
  sound: SoundEngine,
  range: LoopRange | undefined,
  job?: ExportJob,
) {
  const bank = await sound.ready();
  job?.check();
  const scale = model.tempo / options.tempo;
  const length = range ? range.end - range.start : model.duration;
  // Refuses what is too long before anything is rendered.
  renderedPlan(length * scale + (range ? 0 : sound.tailFor(bank, sound.soundModel(model).notes)));
  const audio = await sound.render(model, { tempo: options.tempo, sampleRate: RENDER_RATE, job, range });
  job?.check();
  const { first, last } = audio.r7ExportRange ?? { first: 0, last: audio.length };
  const rendered = [0, 1].map((channel) => audio.getChannelData(channel).subarray(first, last));
  const channels = range ? rendered : await withoutSilentEnd(rendered, job);
  const result = await encodeMix(channels, audio.sampleRate, model.title || "Velmora", job);
  return {
    ...result,
    report: {
      ...result.report,
      bank: bank.displayName || bank.name,
      settings: { ...sound.settings },
      ...(range && { loop: { ...range, sourceFirstFrame: first, sourceLastFrame: last } }),
    },
  };
}

/** What rounds to nothing in 8 bits would only be stored as noise, and take room from the rest. */
async function withoutSilentEnd(channels: Stereo, job: ExportJob | undefined): Promise<Stereo> {
  const peak = await peakOf(channels, job);
  const audible = 0.5 / 127 / gainFor(peak);
  const isSilent = (frame: number) => channels.every((frames) => Math.abs(frames[frame] ?? 0) < audible);
  let length = channels[0]?.length ?? 0;
  while (length > 0 && isSilent(length - 1)) length -= 1;
  return length > 0 ? channels.map((frames) => frames.subarray(0, length)) : channels;
}

const gainFor = (peak: number) => (peak > SILENT ? PEAK / peak : 1);

/** `channels`: left and right, of equal length. */
export async function encodeMix(channels: Stereo, sourceRate: number, title: string, job?: ExportJob) {
  const frames = channels[0]?.length ?? 0;
  if (channels.length !== 2 || frames === 0 || channels[1]?.length !== frames) fail("modInvalidPCM");
  const duration = frames / sourceRate;
  const plan = renderedPlan(duration);
  const sourcePeak = await peakOf(channels, job);
  if (!Number.isFinite(sourcePeak)) fail("modInvalidPCM");
  const pcmGain = gainFor(sourcePeak);
  const readers = channels.map((channel) => resampler(channel, sourceRate / plan.rate));
  const samples: ModSample[] = [];
  const timeline = new Map<number, ModRow>();
  for (let block = 0; block < plan.count; block++) {
    for (const [side, read] of readers.entries()) {
      const quantize = quantizer(0xabc + 2 * block + side);
      const pcm = await blockBytes(
        plan,
        block,
        (frame, level) => quantize(read(frame) * pcmGain * level),
        job,
      );
      const name = `Mix ${side === 0 ? "L" : "R"} ${String(block + 1).padStart(2, "0")}`;
      samples.push({ name, pcm, loopStart: 0, loopLength: 2, finetune: 0, volume: 64 });
    }
    timeline.set(block * plan.ticks, triggers(block, plan.period));
    await pace(job, "modSamples", block + 1, plan.count);
  }

  // The first block starts with the row that sets up the song, so that nothing is late.
  const first = timeline.get(0) ?? emptyRow();
  timeline.delete(0);
  const [one, two, three, four] = setupRow();
  const opening: ModRow = [{ ...first[0], ...one }, { ...first[1], ...two }, three, four];
  const endTick = Math.max(2, Math.ceil(duration / TICK));
  const { rows } = compileTimeline(timeline, endTick, { initial: false, startTick: 2 });
  const written = write(title, samples, [opening, ...rows]);
  return {
    ...written,
    samples,
    report: {
      mode: "rendered" as const,
      sourceDuration: duration,
      preRollSeconds: 0,
      timelineTickSeconds: TICK,
      sourcePeak,
      pcmGain,
      renderSampleRate: plan.rate,
      renderPeriod: plan.period,
      blocks: plan.count,
      crossfadeSeconds: OVERLAP,
      allVoicesRendered: true,
      ...written.structure,
    },
  };
}

/** `byteAt` gets a frame of the whole mix at the plan's rate, and how loud it is beside the neighbouring block. */
async function blockBytes(
  { ticks, rate, count, seconds }: RenderedPlan,
  block: number,
  byteAt: (frame: number, level: number) => number,
  job: ExportJob | undefined,
): Promise<Int8Array> {
  const start = block * ticks * TICK;
  const full = ticks * TICK + OVERLAP;
  const length = even(Math.ceil(Math.min(seconds - start, full) * rate) + 2);
  if (length > MAX_SAMPLE) fail("modSampleLimit");
  const bytes = new Int8Array(length);
  for (let place = 0; place < length; place++) {
    const time = place / rate;
    if (start + time >= seconds) break;
    const fadeIn = block === 0 ? 1 : Math.min(1, time / OVERLAP);
    const fadeOut = block === count - 1 ? 1 : clamp((full - time) / OVERLAP, 0, 1);
    bytes[place] = byteAt(start * rate + place, fadeIn * fadeOut);
    if ((place + 1) % FRAMES_WRITTEN === 0) await pace(job);
  }
  // Players repeat the first word of a sample that has ended.
  return bytes.fill(0, 0, 2);
}

/** Outer channels sound left, inner ones right: blocks take turns, so that two can overlap. */
function triggers(block: number, period: number): ModRow {
  const left: ModCell = { sample: 2 * block + 1, period };
  const right: ModCell = { sample: 2 * block + 2, period };
  return block % 2 === 0 ? [left, right, {}, {}] : [{}, {}, right, left];
}
