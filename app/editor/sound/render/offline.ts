/** Renders music with the voices that also play it, as fast as the machine can. */
import { voiceStates } from "../../editing";
import { LIMITS } from "../../model/limits";
import type { MusicModel } from "../../model/model-types";
import { appElement, type ExportJob, Refusal } from "../../platform";
import { scoreLayoutState } from "../../state/score-layout";
import type { LoopRange } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import { mixFor } from "../engine/mix";
import { createSynth, type SampledGMSynth } from "../engine/sampled-synth";
import { ABCGM } from "../gm";
import type { ExportRange } from "../wav";

export interface RenderRequest {
  /** Quarter notes per minute; absent: the written tempo. */
  tempo?: number;
  sampleRate?: number;
  job?: ExportJob | undefined;
  /** Only this passage. It sounds as it does within the piece, so the rendering begins with the piece. */
  range?: LoopRange | undefined;
}

export interface RenderedAudio extends AudioBuffer {
  /** Rendered after the last note. */
  gmTailSeconds: number;
  r7ExportRange?: ExportRange;
}

const CHANNELS = 2;
const FLOAT_BYTES = 4;
const USUAL_RATE = 44_100;
/** Seconds, at the usual rate. */
export const LONGEST_RENDERING = LIMITS.maxWavBytes / CHANNELS / FLOAT_BYTES / USUAL_RATE;
/** The browser renders, and pauses, in steps of so many frames. */
const QUANTUM = 128;
/** Puts a pause on the step that ends there: on the boundary itself rounding may choose the next one. */
const JUST_BEFORE = 0.25;
const PROGRESS_MS = 100;

export async function renderModelAudio(
  model: MusicModel,
  { tempo = model.tempo, sampleRate = USUAL_RATE, job, range }: RenderRequest = {},
): Promise<RenderedAudio> {
  job?.report("bank");
  const bank = await ABCGM.ready();
  job?.check();
  const scale = model.tempo / tempo;
  if (!(scale > 0 && Number.isFinite(scale))) throw new Error("Invalid render tempo");
  const tail = range ? 0 : ABCGM.tailFor(bank, ABCGM.soundModel(model).notes);
  const first = range ? Math.round(range.start * scale * sampleRate) : 0;
  const frames = range
    ? Math.round(range.end * scale * sampleRate)
    : Math.ceil((model.duration * scale + tail) * sampleRate);
  checkLength(first, frames, sampleRate);

  const context = new OfflineAudioContext(CHANNELS, frames, sampleRate);
  const synth = createSynth(context, {
    offline: true,
    // The mixer may move while this runs.
    mix: structuredClone(mixFor(model, voiceStates())),
  });
  const silence = () => synth.stop();
  job?.signal.addEventListener("abort", silence);
  try {
    await prepare(synth, model, { tempo, job, end: range ? frames / sampleRate : 0 });
    const sound = await renderWindows(context, synth, job);
    return Object.assign(sound, {
      gmTailSeconds: tail,
      ...(range && {
        r7ExportRange: {
          first,
          last: frames,
          startSeconds: first / sampleRate,
          endSeconds: frames / sampleRate,
        },
      }),
    });
  } finally {
    job?.signal.removeEventListener("abort", silence);
    synth.dispose();
  }
}

function checkLength(first: number, frames: number, sampleRate: number): void {
  const isLength = Number.isSafeInteger(frames) && first >= 0 && frames > first;
  if (!isLength || frames / sampleRate > Velmora.maxAudioSeconds) {
    throw new Refusal("Invalid or excessive WAV duration");
  }
  if (frames * CHANNELS * FLOAT_BYTES > Velmora.maxWavBytes) {
    throw new Refusal("WAV exceeds the audio-buffer safety limit (including loop pre-roll)");
  }
}

const isWanted = (job: ExportJob | undefined) => job?.signal.aborted !== true;

async function prepare(
  synth: SampledGMSynth,
  model: MusicModel,
  { tempo, job, end }: { tempo: number; job: ExportJob | undefined; end: number },
): Promise<void> {
  job?.report("events", 0, model.notes.length);
  const isPrepared = await synth.prepareModelAsync(
    model,
    {
      tempoOverride: tempo,
      endOffset: end,
      includeDrums: appElement("midi-drums", "input")?.checked !== false,
      swing: scoreLayoutState.renderOptions.swing,
      onProgress: (stage, done, total) => job?.report(stage, done, total),
    },
    () => isWanted(job),
  );
  if (!isPrepared) {
    job?.check();
    throw new DOMException("Export cancelled", "AbortError");
  }
  synth.startPrepared();
  job?.report("scheduling", 0, synth.queue.length);
}

/**
 * Adds the notes a second at a time, each while the rendering pauses before it: thousands of waiting voices would
 * make it slow. Browsers that can't pause it get all notes at once.
 */
async function renderWindows(
  context: OfflineAudioContext,
  synth: SampledGMSynth,
  job: ExportJob | undefined,
): Promise<AudioBuffer> {
  const { length: frames, sampleRate } = context;
  const span = "suspend" in context ? Math.ceil(sampleRate / QUANTUM) * QUANTUM : frames;
  const schedule = (frame: number) =>
    synth.scheduleOffline({
      isCurrent: () => isWanted(job),
      onProgress: (stage, done, total) => job?.report(stage, done, total),
      ...(frame < frames && { before: frame / sampleRate }),
    });
  const report = () =>
    job?.report("rendering", Math.min(frames, Math.round(context.currentTime * sampleRate)), frames);
  /** Has to be asked for before the rendering gets there. */
  const pauseAt = (frame: number) =>
    frame < frames ? context.suspend((frame - JUST_BEFORE) / sampleRate) : undefined;

  async function refill(from: number, firstPause: Promise<void> | undefined): Promise<void> {
    let frame = from;
    let pause = firstPause;
    while (pause) {
      await pause;
      try {
        report();
        pause = undefined;
        if (isWanted(job)) {
          frame = Math.min(frames, frame + span);
          await schedule(frame);
          pause = pauseAt(frame);
        }
      } catch (error) {
        synth.stop();
        throw error;
      } finally {
        await context.resume();
      }
    }
  }

  const start = Math.min(span, frames);
  await schedule(start);
  job?.check();
  job?.report("rendering", 0, frames);
  await job?.yield();
  job?.check();
  const progress = job && setInterval(() => isWanted(job) && report(), PROGRESS_MS);
  try {
    const refilled = refill(start, pauseAt(start));
    const [sound] = await Promise.all([context.startRendering(), refilled]);
    job?.check();
    job?.report("rendering", frames, frames);
    return sound;
  } finally {
    clearInterval(progress);
  }
}
