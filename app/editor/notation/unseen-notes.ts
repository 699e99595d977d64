/** Notes that are too short to be seen leave what belongs to them to the next one that is. */
import type { NoteElement, UnseenNotes } from "./elements";

export const NONE_UNSEEN: UnseenNotes = { early: [], graces: [] };

export function addUnseen(unseen: UnseenNotes, note: NoteElement): UnseenNotes {
  const { pitches = [], duration, chord, decoration, lyric } = note;
  const begun = pitches.filter(({ startTie, endTie }) => startTie && !endTie);
  // Over a bar line a grace note has two pieces.
  const ended = unseen.early.filter(({ pitch }) =>
    pitches.some((piece) => piece.pitch === pitch && piece.endTie && !piece.startTie),
  );
  const isTied = pitches.some(({ startTie, endTie }) => startTie || endTie);
  const graces = (isTied ? ended : pitches).map(({ startTie: _, ...pitch }) => ({
    ...pitch,
    duration,
    acciaccatura: true,
  }));
  return {
    ...unseen,
    early: [...unseen.early.filter((note) => !ended.includes(note)), ...begun],
    graces: [...unseen.graces, ...graces],
    ...((chord || decoration || lyric) && { marks: withMarksInFront(unseen, note) }),
  };
}

/** With what stands at notes in front that nobody sees. */
export function withMarksInFront({ marks }: UnseenNotes, note: NoteElement): NoteElement {
  if (!marks) return note;
  const { chord = [], decoration = [], lyric = note.lyric } = marks;
  return {
    ...note,
    chord: [...chord, ...(note.chord ?? [])],
    decoration: [...decoration, ...(note.decoration ?? [])],
    ...(lyric && { lyric }),
  };
}
