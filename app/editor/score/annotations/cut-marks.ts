/** The marks of a tune that is cut go with its text, and are there again where that text is pasted. */
import { documentText } from "../../editing";
import type { TextChange } from "../../platform";
import { type Annotation, annotations } from "../../state/annotations";
import { changeOfText, placeAfter, rewrittenPieces, textBefore } from "../text-changes";
import { numbersBetween, tunePlaces } from "../tune-numbers";
import { removeAnnotations, replaceAnnotations } from "./list";
import { lettersBetween } from "./note-letters";
import { markFollower } from "./typed-changes";

/** What was cut last. Places and tune numbers of its marks count from its start. */
let cut: { readonly text: string; readonly marks: readonly Annotation[] } | undefined;

const FIRST_LINE = /^X:/m;

/** `isGone` tells which tunes the changes have taken away. Marks still have their places in the text before. */
export function cutMarks(changes: readonly TextChange[], isGone: (tune: number) => boolean): void {
  const marks = annotations.annos.filter(({ tuneIndex }) => isGone(tuneIndex));
  if (marks.length === 0) return;
  removeAnnotations(({ tuneIndex }) => isGone(tuneIndex));
  cut = undefined;
  const change = changes.find(({ removed }) => FIRST_LINE.test(removed));
  if (!change) return;
  const tunes = tunePlaces(textBefore(documentText(), changes));
  const firstTune = tunes.findIndex(({ start }) => start >= change.from);
  cut = { text: change.removed, marks: marks.map((mark) => moved(mark, -change.from, -firstTune)) };
}

/**
 * `tuneOf` finds the tune of a place in the text after the changes. Behind this, marks that have a note are still to be
 * given its tune.
 */
export function pasteMarks(changes: readonly TextChange[], tuneOf: (place: number) => number | undefined) {
  if (!cut) return;
  const { text, marks } = cut;
  // After an undo they are back in their old place, and what is pasted is a copy.
  if (annotations.annos.some(({ id }) => marks.some((mark) => mark.id === id))) return;
  for (const [index, change] of changes.entries()) {
    const inside = Math.max(0, change.text.indexOf(text));
    const pasted = change.text.includes(text) ? text : change.text;
    const edits = [changeOfText(text, pasted)];
    const start = placeAfter(changes, index) + inside;
    const firstTune = tuneOf(start + pasted.search(FIRST_LINE));
    if (firstTune === undefined || !isSameMusic(text, edits)) continue;
    const numberOf = numbersBetween(text, pasted);
    const back = marks
      .map(markFollower(text, pasted, edits))
      .filter(({ anchor, tuneIndex }) => anchor || numberOf(tuneIndex) !== undefined)
      .map((mark) => moved({ ...mark, tuneIndex: numberOf(mark.tuneIndex) ?? 0 }, start, firstTune));
    replaceAnnotations([...annotations.annos, ...back]);
    cut = undefined;
    return;
  }
}

/** Most of its notes are as they were. */
function isSameMusic(text: string, edits: readonly TextChange[]): boolean {
  const gone = rewrittenPieces(edits, text).flatMap(({ start, end }) => lettersBetween(text, start, end));
  return 2 * gone.length < lettersBetween(text, 0, text.length).length;
}

function moved(mark: Annotation, characters: number, tunes: number): Annotation {
  const { anchor, tuneIndex } = mark;
  return {
    ...mark,
    ...(anchor && { anchor: { ...anchor, start: anchor.start + characters } }),
    tuneIndex: tuneIndex + tunes,
  };
}
