/** Runs in the music worker: builds models and transcribes MIDI files away from the page's thread. */
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import type { TrackConfigs } from "../midi/prune-tracks";
import { detachParserMethods, transcribeMidi } from "../midi/transcribe";

/** A MIDI file to transcribe, or an ABC text to be modelled. Every answer has the same `id`. */
export type MusicRequest = { id: number } & (
  | { bytes: ArrayBuffer; configs: TrackConfigs; title: string }
  | { abc: string }
);

globalThis.onmessage = ({ data }: MessageEvent<MusicRequest>) => {
  const { id } = data;
  const answer = (type: string, fields: object) => globalThis.postMessage({ id, type, ...fields });
  try {
    if ("abc" in data) {
      answer("result", { model: detachParserMethods(buildABCModel(data.abc, 0)) });
      return;
    }
    const { bytes, configs, title } = data;
    const request = { bytes: new Uint8Array(bytes), configs, title };
    answer(
      "result",
      transcribeMidi(request, (stage, percent) => answer("progress", { stage, percent })),
    );
  } catch (error) {
    answer("error", { message: error instanceof Error ? error.message : String(error) });
  }
};

Object.assign(globalThis, { buildABCModel, detachParserMethods });
