/** Keeps marks with their notes in the text, whenever that changes. */
import { documentText, knownABCModel } from "../../editing";
import type { MusicModel } from "../../model/model-types";
import { collectAstElements } from "../../model/tune-source";
import { isNote } from "../../notation/elements";
import { log, type SourceChange, type TextChange, type TunesNumbered } from "../../platform";
import { type Annotation, annotations } from "../../state/annotations";
import { lineByLine, textBefore } from "../text-changes";
import { numbersBetween, placesBetween, touchesTunes, tuneFinder, tunePlaces } from "../tune-numbers";
import { shownTune } from "../tune-selector";
import { offsetsAfterEdit } from "./anchor-offsets";
import { cutMarks, pasteMarks } from "./cut-marks";
import { changeAnnotations } from "./list";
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

/** Runs at every change of the text. What the page itself writes comes with its marks in place. */
export function followSourceChange({ changes, writer }: SourceChange): void {
  if (writer !== "user") return;
  const abc = documentText();
  if (annotations.annos.length > 0) followTyping(changes, abc);
  if (!touchesTunes(changes, abc)) return;
  const tuneOf = tuneFinder(tunePlaces(abc));
  // Who begins a tune in the middle of another one gives it notes of that, with their marks.
  changeAnnotations((annotation) => inTune(annotation, annotation.anchor && tuneOf(annotation.anchor.start)));
  pasteMarks(changes, tuneOf);
}

function followTyping(changes: readonly TextChange[], abc: string): void {
  const { annos: before } = annotations;
  changeAnnotations(markFollower(textBefore(abc, changes), abc, changes.flatMap(lineByLine)));
  if (annotations.annos.some(({ anchor }, index) => !anchor && before[index]?.anchor)) tellOfLoss();
}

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
  moveAnchors((start, tune) => (isEdited(tune) ? offsetOf(start) : placeOf(start, tune)));
}

function anchorStarts(tune: number): Set<number> {
  return new Set(
    annotations.annos.flatMap(({ tuneIndex, anchor }) => (anchor && tuneIndex === tune ? anchor.start : [])),
  );
}

/** A mark whose note has gone stays where it is seen. */
function moveAnchors(moved: (start: number, tuneIndex: number) => number | undefined): void {
  if (!annotations.annos.some(({ anchor }) => anchor)) return;
  changeAnnotations((annotation) => {
    const { anchor, ...rest } = annotation;
    if (!anchor) return annotation;
    const start = moved(anchor.start, annotation.tuneIndex);
    if (start === anchor.start) return annotation;
    if (start !== undefined) return { ...annotation, anchor: { ...anchor, start } };
    tellOfLoss();
    return rest;
  });
}

function tellOfLoss(): void {
  log("An annotation lost its musical anchor after this edit; its visual position was retained.", "warn");
}
