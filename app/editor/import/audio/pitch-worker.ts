/** Runs in a worker of its own: hears the melody of one recording. */
import { estimateMelody, type MelodyOptions } from "./estimate-melody";

export interface PitchRequest {
  /** One channel. */
  pcm: Float32Array;
  sampleRate: number;
  options: MelodyOptions;
}

globalThis.onmessage = ({ data: { pcm, sampleRate, options } }: MessageEvent<PitchRequest>) => {
  const answer = (type: string, fields: object) => globalThis.postMessage({ type, ...fields });
  try {
    const result = estimateMelody(pcm, sampleRate, options, (percent) => answer("progress", { percent }));
    answer("result", { result });
  } catch (error) {
    answer("error", { message: error instanceof Error ? error.message : String(error) });
  }
};
