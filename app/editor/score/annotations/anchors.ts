/** Keeps marks with their notes: in the drawing, whenever it is made anew, and in the text, whenever that changes. */
import { getABCModel } from "../../editing";
import type { MusicModel } from "../../model/model-types";
import { collectAstElements } from "../../model/tune-source";
import { isNote } from "../../notation/elements";
import type { ParsedTune } from "../../notation/tune-record";
import { isSvgElement, log, type SourceChange, type TextChange, uiRect } from "../../platform";
import { type Annotation, annotations } from "../../state/annotations";
import { type DrawnScore, drawnScore } from "../score-surface";
import { scorePagingState } from "../shown-pages";
import { shownTune } from "../tune-selector";
import {
  changeOfText,
  narrowed,
  offsetsAfterEdit,
  offsetsInsideNotes,
  shiftedOffset,
} from "./anchor-offsets";
import { changeAnnotations } from "./list";
import { headArea } from "./note-area";

export interface NotePosition {
  /** First character of the written note. */
  start: number;
  /** Centre of the drawn note in the host, in pixels without the interface zoom. */
  x: number;
  y: number;
}

/** Where the notes and rests stand; the first place of one that is drawn twice. */
export function visualNoteAnchors(
  tunes: readonly ParsedTune[] = drawnScore()?.tunes ?? [],
  host: Element | undefined = drawnScore()?.surface,
): NotePosition[] {
  if (!host) return [];
  const origin = uiRect(host);
  const positions = new Map<number, NotePosition>();
  for (const { el } of tunes.flatMap(collectAstElements)) {
    if (!isNote(el) || el.startChar === undefined || positions.has(el.startChar)) continue;
    const group = el.abselem?.elemset?.find(isSvgElement);
    if (!group) continue;
    const { left, right, top, bottom } = headArea(group);
    // Hidden, as under a bare chord grid.
    if (left === right && top === bottom) continue;
    positions.set(el.startChar, {
      start: el.startChar,
      x: (left + right) / 2 - origin.left,
      y: (top + bottom) / 2 - origin.top,
    });
  }
  return [...positions.values()];
}

/** The drawing, when it shows the current tune and can be measured. */
function measurableScore(): (DrawnScore & { width: number; height: number }) | undefined {
  const drawing = drawnScore();
  if (!drawing?.surface.isConnected || drawing.tuneIndex !== shownTune()) return undefined;
  const { width, height } = uiRect(drawing.surface);
  return width > 0 && height > 0 ? { ...drawing, width, height } : undefined;
}

/** Changes of the text since each drawing; nothing keeps an old drawing alive. */
const changesSince = new WeakMap<HTMLElement, TextChange[]>();

/** Tells which marks are drawn now. With pages a mark stands on its note's page, without a note on the first one. */
export function shownMarks(): (annotation: Annotation) => boolean {
  const tune = shownTune();
  const drawing = drawnScore();
  const { pages, byStart } = scorePagingState;
  if (!drawing || pages.length === 0) return ({ tuneIndex }) => tuneIndex === tune;
  return ({ tuneIndex, anchor }) => {
    const start = anchor && offsetInDrawing(anchor.start, drawing);
    return tuneIndex === tune && (start === undefined ? 0 : (byStart.get(start) ?? 0)) === drawing.page;
  };
}

/** Where a place in the text stood when the score was drawn. */
function offsetInDrawing(offset: number, { surface }: DrawnScore): number | undefined {
  const changes = changesSince.get(surface) ?? [];
  return changes.reduceRight<number | undefined>(
    (place, change) => (place === undefined ? undefined : shiftedOffset(place, undone(change))),
    offset,
  );
}

const undone = ({ from, removed, text }: TextChange): TextChange => ({
  from,
  to: from + text.length,
  removed: text,
  text: removed,
});

/** Measures the drawing once; then gives any point of it, in percent, the anchor to the nearest note. */
export function anchorFinder(): (point: Pick<Annotation, "x" | "y">) => Pick<Annotation, "anchor"> {
  const drawing = measurableScore();
  if (!drawing) return () => ({});
  const changes = changesSince.get(drawing.surface) ?? [];
  const notes = visualNoteAnchors().flatMap((note) => {
    const start = shifted(note.start, changes);
    return start === undefined ? [] : { ...note, start };
  });
  return (point) => {
    const x = (point.x * drawing.width) / 100;
    const y = (point.y * drawing.height) / 100;
    let nearest: NotePosition | undefined;
    let least = Number.POSITIVE_INFINITY;
    for (const note of notes) {
      const distance = Math.hypot(x - note.x, y - note.y);
      if (distance >= least) continue;
      nearest = note;
      least = distance;
    }
    return nearest ? { anchor: { start: nearest.start, dx: x - nearest.x, dy: y - nearest.y } } : {};
  };
}

/** Gives each mark of the shown page to the note that it stands nearest to. */
export function bindAnnotationAnchors(): void {
  const anchorAt = anchorFinder();
  const isShown = shownMarks();
  changeAnnotations((annotation) =>
    isShown(annotation) ? { ...annotation, ...anchorAt(annotation) } : annotation,
  );
}

/** After an engraving: takes the marks of the page to where their notes stand now. */
export function resolveAnnotationAnchors(): void {
  settleAnchors();
  const drawing = measurableScore();
  if (!drawing || !annotations.annos.some(({ anchor }) => anchor)) return;
  const notes = new Map(visualNoteAnchors().map((note) => [note.start, note]));
  const isShown = shownMarks();
  changeAnnotations((annotation) => {
    const { anchor } = annotation;
    const note = anchor && isShown(annotation) ? notes.get(anchor.start) : undefined;
    if (!anchor || !note) return annotation;
    return {
      ...annotation,
      x: percent(note.x + anchor.dx, drawing.width),
      y: percent(note.y + anchor.dy, drawing.height),
    };
  });
}

/** For a score that is drawn larger by this factor: offsets are in pixels, and marks stay where they are in the music. */
export function scaleAnchors(factor: number): void {
  changeAnnotations((annotation) => {
    const { anchor } = annotation;
    if (!anchor) return annotation;
    return { ...annotation, anchor: { ...anchor, dx: anchor.dx * factor, dy: anchor.dy * factor } };
  });
}

const percent = (pixels: number, whole: number) => Math.min(100, Math.max(0, (pixels / whole) * 100));

/** An accidental or a chord symbol typed in front of a note belongs to it, so the note begins there. */
function settleAnchors(): void {
  const tuneIndex = shownTune();
  const starts = anchorStarts(tuneIndex);
  const { ast } = getABCModel();
  if (starts.size === 0 || !ast) return;
  const notes = collectAstElements(ast).flatMap(({ el }) => (isNote(el) ? el : []));
  const inside = offsetsInsideNotes(starts, notes);
  if (inside.size === 0) return;
  moveAnchors((start, tune) => (tune === tuneIndex ? (inside.get(start) ?? start) : start));
}

/** Runs at every change of the text. What the page itself writes comes with its marks in place. */
export function followSourceChange({ changes, loading }: SourceChange): void {
  const stretches = changes.map(narrowed);
  const surface = drawnScore()?.surface;
  if (surface) {
    const since = changesSince.get(surface) ?? [];
    since.push(...stretches);
    changesSince.set(surface, since);
  }
  if (!loading) moveAnchors((start) => shifted(start, stretches));
}

/** Carries the anchors over a musical edit: in the edited tune by voice and beat, in the others with the text. */
export function remapAnnotationAnchors(before: MusicModel, after: MusicModel): void {
  const tuneIndex = shownTune();
  const offsetOf = offsetsAfterEdit(anchorStarts(tuneIndex), before, after);
  const change = changeOfText(before, after);
  moveAnchors((start, tune) => (tune === tuneIndex ? offsetOf(start) : shiftedOffset(start, change)));
}

function anchorStarts(tune: number): Set<number> {
  return new Set(
    annotations.annos.flatMap(({ tuneIndex, anchor }) => (anchor && tuneIndex === tune ? anchor.start : [])),
  );
}

function shifted(offset: number, changes: readonly TextChange[]): number | undefined {
  return changes.reduce<number | undefined>(
    (place, change) => (place === undefined ? undefined : shiftedOffset(place, change)),
    offset,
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
    log("An annotation lost its musical anchor after this edit; its visual position was retained.", "warn");
    return rest;
  });
}
