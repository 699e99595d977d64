/** The music of the working MIDI as the player and the grids use it. */
import { midiToModel } from "../../editing";
import { measured } from "../../measured";
import { withControllers } from "../../model/midi-controllers";
import type { MusicModel } from "../../model/model-types";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";

/** Kept until the working MIDI or the text changes. A model that an import has prepared lacks the controllers. */
export const getMidiPlaybackModel = measured("model", "getMidiPlaybackModel", (): MusicModel | undefined => {
  const { midiSource: midi, midiPlaybackCache: cache } = transport;
  const { revision } = Velmora;
  if (!midi) return undefined;
  const known = cache?.midi === midi && cache.revision === revision ? cache.model : undefined;
  if (known?.gmControls) return known;
  const model = known ? withControllers(known, midi) : midiToModel(midi);
  transport.midiPlaybackCache = { midi, revision, model };
  return model;
});
