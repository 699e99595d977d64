/** The page's one switch for played ornaments. */
import type { ModelNote, MusicModel } from "../model/model-types";
import { annotate, auxiliary, realize, relevant } from "../model/ornaments";

function createOrnaments(changed: () => void) {
  let enabled = true;
  // Keyed by the model object, so asking again for the same source yields the same result object
  // without realizing its notes anew. Switching off only bypasses the entries.
  const heard = new WeakMap<MusicModel, MusicModel>();

  /** The music as it sounds. Only written music has ornaments to play. */
  function model(source: MusicModel): MusicModel {
    if (!enabled || source.source !== "abc" || source.ornamentsRealized) return source;
    const known = heard.get(source);
    if (known) return known;
    const notes = realize(source.notes);
    // An identical array means that nothing was realized, and the source then keeps its identity.
    const result =
      notes === source.notes ? source : { ...source, notes: [...notes], ornamentsRealized: true };
    heard.set(source, result);
    return result;
  }

  return Object.freeze({
    relevant,
    auxiliary,
    annotate,
    realize: (notes: readonly ModelNote[], on = enabled) => (on ? realize(notes) : notes),
    model,
    set(value: unknown) {
      // The value is stored before `changed` runs, since listeners of the event it dispatches read
      // `enabled` at once.
      enabled = Boolean(value);
      changed();
      return { enabled };
    },
    get enabled() {
      return enabled;
    },
  });
}

export const ABCOrnaments = createOrnaments(() => {
  window.dispatchEvent(new Event("abc-ornaments-change"));
});
