/** Renders music with the voices that also play it, as fast as the machine can. */
import { voiceStates } from "../../editing";
import { LIMITS } from "../../model/limits";
import type { MusicModel } from "../../model/model-types";
import { type ExportJob, Refusal } from "../../platform";
import { scoreLayoutState } from "../../state/score-layout";
import type { LoopRange } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import { mixFor } from "../engine/mix";
import { createSynth, type SampledGMSynth } from "../engine/sampled-synth";
import { ABCGM } from "../gm";
import { drumsAreOn } from "../transport/drums";
import type { ExportRange } from "../wav";
import { renderPieces } from "./pieces";
import { CHANNELS } from "./stretch";

/**
 * Everything is optional. Times in `range` are seconds at the written tempo and are scaled here;
 * its beats aren't read.
 */
export interface RenderRequest {
  /** Quarter notes per minute; absent: the written tempo. */
  tempo?: number;
  sampleRate?: number;
  job?: ExportJob | undefined;
  /** Only this passage. It sounds as it does within the piece, so the rendering begins earlier. */
  range?: LoopRange | undefined;
}

export interface RenderedAudio extends AudioBuffer {
  /** Rendered after the last note. */
  gmTailSeconds: number;
  /**
   * Present only for a passage. `first` and `last` are frames within this buffer, while the
   * seconds count from the start of the music at the rendered tempo.
   */
  r7ExportRange?: ExportRange;
}

/**
 * An AudioBuffer holds 32-bit floats, so the limits measure memory, not the size of the written
 * file.
 */
const FLOAT_BYTES = 4;
const USUAL_RATE = 44_100;
/** Seconds, at the usual rate. */
export const LONGEST_RENDERING = LIMITS.maxWavBytes / CHANNELS / FLOAT_BYTES / USUAL_RATE;

export async function renderModelAudio(
  model: MusicModel,
  { tempo = model.tempo, sampleRate = USUAL_RATE, job, range }: RenderRequest = {},
): Promise<RenderedAudio> {
  job?.report("bank");
  const bank = await ABCGM.ready();
  job?.check();
  // A tune written at 100 and rendered at 30 gets 3.33, so 2.5 seconds become 8.33. A tempo of
  // zero, below zero or NaN fails the next test.
  const scale = model.tempo / tempo;
  if (!(scale > 0 && Number.isFinite(scale))) throw new Error("Invalid render tempo");
  const tail = range ? 0 : ABCGM.tailFor(bank, ABCGM.soundModel(model).notes);
  const first = range ? Math.round(range.start * scale * sampleRate) : 0;
  // A passage ends on its nearest frame, the whole piece rounds up so that its last fraction of a
  // frame is kept.
  const frames = range
    ? Math.round(range.end * scale * sampleRate)
    : Math.ceil((model.duration * scale + tail) * sampleRate);
  checkLength(first, frames, sampleRate);

  // Prepares the music; each piece has a synthesizer of its own.
  const music = createSynth(new OfflineAudioContext(CHANNELS, 1, sampleRate), {
    offline: true,
    // The mixer may move while this runs.
    mix: structuredClone(mixFor(model, voiceStates())),
  });
  try {
    await prepare(music, model, { tempo, job, end: range ? frames / sampleRate : 0 });
    const sound = await renderPieces(music, first, frames, job);
    // A cancelled stretch still resolves, with silence for its rest. Without this check that
    // buffer would pass for a finished one.
    job?.check();
    // The sound ends at `frames` but may begin before `first`. With `first` 66,667, `frames`
    // 117,333 and a buffer of 60,000, it begins at 57,333, so the passage starts at its frame
    // 9,334.
    return Object.assign(sound, {
      gmTailSeconds: tail,
      ...(range && {
        r7ExportRange: {
          first: first - (frames - sound.length),
          last: sound.length,
          startSeconds: first / sampleRate,
          endSeconds: frames / sampleRate,
        },
      }),
    });
  } finally {
    // By now no stretch reads from `music` any more: `renderPieces` settles all of them before it
    // returns or throws.
    music.dispose();
  }
}

function checkLength(first: number, frames: number, sampleRate: number): void {
  // Refuses NaN, infinite and empty lengths before any buffer is allocated.
  const isLength = Number.isSafeInteger(frames) && first >= 0 && frames > first;
  if (!isLength || frames / sampleRate > Velmora.maxAudioSeconds) {
    throw new Refusal("Invalid or excessive WAV duration");
  }
  // Counted from the start of the music, so a short passage late in a long piece is charged for
  // all that comes before it.
  if (frames * CHANNELS * FLOAT_BYTES > Velmora.maxWavBytes) {
    throw new Refusal("WAV exceeds the audio-buffer safety limit (including loop pre-roll)");
  }
}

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
      includeDrums: drumsAreOn(),
      swing: scoreLayoutState.renderOptions.swing,
      onProgress: (stage, done, total) => job?.report(stage, done, total),
    },
    () => job?.signal.aborted !== true,
  );
  // The job's own error goes first; the general one stands in when `check` doesn't throw.
  if (!isPrepared) {
    job?.check();
    throw new DOMException("Export cancelled", "AbortError");
  }
  job?.report("scheduling", 0, synth.queue.length);
}
