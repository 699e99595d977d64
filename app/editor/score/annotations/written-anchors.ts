/** Keeps marks with their notes in the text, whenever that changes. */
import { documentText, knownABCModel } from "../../editing";
import type { MusicModel } from "../../model/model-types";
import { collectAstElements } from "../../model/tune-source";
import { isNote } from "../../notation/elements";
import { log, type SourceChange, type TunesNumbered } from "../../platform";
import { type Annotation, annotations } from "../../state/annotations";
import { scorePagingState } from "../shown-pages";
import { textBefore } from "../text-changes";
import { numbersBetween, placesBetween, touchesTunes, tuneFinder, tunePlaces } from "../tune-numbers";
import { shownTune } from "../tune-selector";
import { neighboursAfterEdit, offsetsAfterEdit } from "./anchor-offsets";
import { cutMarks, pasteMarks } from "./cut-marks";
import { changeAnnotations, gapOf } from "./list";
import { startsOfNotes } from "./note-letters";
import { markFollower } from "./typed-changes";

/** Signs typed in front of a note belong to it, so it begins there. While one is half typed, marks wait where they are. */
export function settleAnchors(): void {
  const tuneIndex = shownTune();
  const anchors = anchorStarts(tuneIndex);
  const ast = anchors.size > 0 ? knownABCModel()?.ast : undefined;
  if (!ast) return;
  const notes = collectAstElements(ast).flatMap(({ el }) => (isNote(el) ? el : []));
  const starts = startsOfNotes(documentText(), anchors, notes);
  if (starts.size === 0) return;
  moveAnchors((start, tune) => (tune === tuneIndex ? (starts.get(start) ?? start) : start));
}

/** Runs at every change of the text. A musical edit, and what is loaded, come with their marks in place. */
export function followSourceChange(change: SourceChange): void {
  const { changes, writer } = change;
  if (writer === "edit" || writer === "load") return;
  const abc = documentText();
  if (annotations.annos.length > 0) followFreeText(change, abc);
  if (!touchesTunes(changes, abc)) return;
  const tuneOf = tuneFinder(tunePlaces(abc));
  pasteMarks(changes, tuneOf);
  // Who begins a tune in the middle of another one gives it notes of that, with their marks.
  changeAnnotations((annotation) => inTune(annotation, annotation.anchor && tuneOf(annotation.anchor.start)));
}

function followFreeText({ changes, writer }: SourceChange, abc: string): void {
  const { annos: before } = annotations;
  const follow = markFollower(textBefore(abc, changes), abc, changes, isPaged());
  changeAnnotations(follow);
  // A note that somebody has just taken away may be on its way back.
  const isLost = (mark: Annotation | undefined) => {
    const gap = mark && gapOf(mark);
    return gap !== undefined && (gap.isLeft === true || writer === "program");
  };
  if (annotations.annos.some((mark, index) => isLost(mark) && !isLost(before[index]))) tellOfLoss();
}

/** A mark without a note stands on the first page. Where there are others, it keeps to the nearest note. */
const isPaged = () => scorePagingState.pages.length > 0;

/** Runs before that, when tunes have got other numbers. */
export function followTuneNumbers({ numberOf, changes }: TunesNumbered): void {
  cutMarks(changes, (tune) => numberOf(tune) === undefined);
  changeAnnotations((annotation) => inTune(annotation, numberOf(annotation.tuneIndex)));
}

const inTune = (annotation: Annotation, tuneIndex = annotation.tuneIndex): Annotation =>
  tuneIndex === annotation.tuneIndex ? annotation : { ...annotation, tuneIndex };

/** Carries the anchors over a musical edit: in the edited tune by voice and beat, in the others with the text. */
export function remapAnnotationAnchors(
  before: MusicModel,
  after: MusicModel,
  formerTracks: readonly number[],
): void {
  if (!annotations.annos.some(({ anchor }) => anchor)) return;
  // A sign may have been typed in front of a note that nobody has drawn since.
  settleAnchors();
  const tuneIndex = shownTune();
  const { abc = "" } = after;
  const numberOf = numbersBetween(documentText(), abc);
  const placeOf = placesBetween(documentText(), abc, numberOf);
  const isEdited = (tune: number) => tune === tuneIndex && numberOf(tune) !== undefined;
  const offsetOf = offsetsAfterEdit(anchorStarts(tuneIndex), before, after, formerTracks);
  const neighbourOf = isPaged() ? neighboursAfterEdit(before, after, formerTracks) : undefined;
  moveAnchors((start, tune) => (isEdited(tune) ? offsetOf(start) : placeOf(start, tune)), neighbourOf);
}

function anchorStarts(tune: number): Set<number> {
  return new Set(
    annotations.annos.flatMap(({ tuneIndex, anchor }) => (anchor && tuneIndex === tune ? anchor.start : [])),
  );
}

/** A mark whose note has gone stays where it is seen. */
function moveAnchors(
  moved: (start: number, tuneIndex: number) => number | undefined,
  neighbourOf?: (start: number) => number | undefined,
): void {
  if (!annotations.annos.some(({ anchor }) => anchor)) return;
  changeAnnotations((annotation) => {
    const { anchor, ...free } = annotation;
    if (!anchor) return annotation;
    const moves = moved(anchor.start, annotation.tuneIndex);
    if (moves === anchor.start) return annotation;
    if (moves === undefined) tellOfLoss();
    const start = moves ?? neighbourOf?.(anchor.start);
    return start === undefined ? free : { ...free, anchor: { ...anchor, start } };
  });
}

function tellOfLoss(): void {
  log("An annotation lost its musical anchor after this edit; its visual position was retained.", "warn");
}
