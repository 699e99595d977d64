/** Finds the notes that a view shows at a time, as long as it shows the same data. */
import type { MusicModel } from "../model/model-types";
import { createNoteDisplayIndex, type NoteDisplayIndex } from "../model/note-index";

/** By the data that a view shows. Whoever moves notes in place drops the entry. */
export const noteDisplayIndexes = new WeakMap<object, NoteDisplayIndex>();

/** Built anew when the data has another list of notes, or one of another length. */
export function getNoteDisplayIndex(data: Pick<MusicModel, "notes">): NoteDisplayIndex {
  const known = noteDisplayIndexes.get(data);
  if (known?.notes === data.notes && known.length === data.notes.length) return known;
  const index = createNoteDisplayIndex(data);
  noteDisplayIndexes.set(data, index);
  return index;
}
