/** The music of the working MIDI as the player and the grids use it. */
import { midiToModel } from "../../model";
import type { MusicModel } from "../../model/model-types";
import { transport } from "../../model/page/state/transport";
import { Velmora } from "../../model/page/state/velmora";
import { measured } from "../../performance/measured";

/** Kept until the working MIDI or the text changes. A model that an import has prepared lacks the controllers. */
export const getMidiPlaybackModel = measured("model", "getMidiPlaybackModel", (): MusicModel | undefined => {
  const { midiSource: midi, midiPlaybackCache: cache } = transport;
  const { revision } = Velmora;
  if (!midi) return undefined;
  if (cache?.midi === midi && cache.revision === revision && cache.model.gmControls) return cache.model;
  const model = midiToModel(midi);
  transport.midiPlaybackCache = { midi, revision, model };
  return model;
});
