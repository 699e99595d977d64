/** A tune without any music is edited as if a bar of silence stood there, in the meter, key and voice of its fields. */
import { buildABCModel } from "./from-abc/build-abc-model";
import type { MusicModel } from "./model-types";
import { tuneSource } from "./tune-source";

const known = new WeakMap<MusicModel, MusicModel>();

/** The same model, where there is any music. */
export function withFirstBar(model: MusicModel): MusicModel {
  if (model.tracks.length > 0) return model;
  const music = known.get(model) ?? silentMusic(model);
  known.set(model, music);
  return music;
}

function silentMusic({ abc = "", index }: MusicModel): MusicModel {
  const { end } = tuneSource(abc, index);
  const fields = abc.slice(0, end).trimEnd();
  return buildABCModel(`${fields}${fields && "\n"}Z|${abc.slice(fields.length)}`, index);
}
