/** The copy of a model that graphical editors may change. */
import type { EditableModel, MusicModel } from "./model-types";

const copies = <Item extends object>(items: readonly Item[]): Item[] => items.map((item) => ({ ...item }));

/** Notes and tracks are copied one level deep; slots, parsed elements and maps stay shared and must not change. */
export function cloneModelForEdit(model: MusicModel): EditableModel {
  const { abc = "", notes, tracks } = model;
  const baseline = { abc, notes: copies(notes), tracks: copies(tracks) };
  return { ...model, notes: copies(notes), tracks: copies(tracks), _baseline: baseline };
}
