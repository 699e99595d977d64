/** Renders a stretch of music that is prepared already. */
import { createSynth, type SampledGMSynth } from "../engine/sampled-synth";

export const CHANNELS = 2;
/** The browser renders, and pauses, in steps of so many frames. */
export const QUANTUM = 128;
/** Puts a pause on the step that ends there: on the boundary itself rounding may choose the next one. */
const JUST_BEFORE = 0.25;
const PROGRESS_MS = 100;

/**
 * Notes that began before the frame `from` are left out. `advance` hears of all frames as they are done. Once it is
 * cancelled, the rest is silent.
 */
export async function renderStretch(
  music: SampledGMSynth,
  from: number,
  to: number,
  advance: (frames: number) => void,
  signal?: AbortSignal,
): Promise<AudioBuffer> {
  const { sampleRate } = music.ctx;
  const context = new OfflineAudioContext(CHANNELS, to - from, sampleRate);
  const synth = createSynth(context, { offline: true, mix: music.mix });
  const silence = () => synth.stop();
  signal?.addEventListener("abort", silence);
  const isCurrent = () => signal?.aborted !== true;
  let done = 0;
  const reach = (frame: number) => {
    if (isCurrent()) advance(frame - done);
    done = frame;
  };
  const progress = setInterval(() => reach(context.currentTime * sampleRate), PROGRESS_MS);
  try {
    synth.joinIn(music, from / sampleRate);
    const sound = await renderWindows(context, synth, isCurrent);
    reach(to - from);
    return sound;
  } finally {
    clearInterval(progress);
    signal?.removeEventListener("abort", silence);
    synth.dispose();
  }
}

/**
 * Adds the notes a second at a time, each while the rendering pauses before it: thousands of waiting voices would
 * make it slow. Browsers that can't pause it get all notes at once.
 */
async function renderWindows(
  context: OfflineAudioContext,
  synth: SampledGMSynth,
  isCurrent: () => boolean,
): Promise<AudioBuffer> {
  const { length, sampleRate } = context;
  const span = "suspend" in context ? Math.ceil(sampleRate / QUANTUM) * QUANTUM : length;
  const schedule = (frame: number) => synth.scheduleOffline({ isCurrent, before: frame / sampleRate });
  /** Has to be asked for before the rendering gets there. */
  const pauseAt = (frame: number) =>
    frame < length ? context.suspend((frame - JUST_BEFORE) / sampleRate) : undefined;

  async function refill(first: number, firstPause: Promise<void> | undefined): Promise<void> {
    let frame = first;
    let pause = firstPause;
    while (pause) {
      await pause;
      try {
        pause = undefined;
        if (isCurrent()) {
          frame = Math.min(length, frame + span);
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

  const start = Math.min(span, length);
  await schedule(start);
  const refilled = refill(start, pauseAt(start));
  const [sound] = await Promise.all([context.startRendering(), refilled]);
  return sound;
}
