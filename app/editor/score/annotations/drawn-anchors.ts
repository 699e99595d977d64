/** Keeps marks with their notes in the drawing, whenever it is made anew. */
import { collectAstElements } from "../../model/tune-source";
import { isNote } from "../../notation/elements";
import type { ParsedTune } from "../../notation/tune-record";
import { isSvgElement, type SourceChange, type TextChange, uiRect } from "../../platform";
import { type Annotation, annotations } from "../../state/annotations";
import { type DrawnScore, drawnScore } from "../score-surface";
import { scorePagingState } from "../shown-pages";
import { narrowed, shiftedOffset } from "../text-changes";
import { shownTune } from "../tune-selector";
import { changeAnnotations } from "./list";
import { headArea } from "./note-area";
import { storableAnnotation } from "./record";
import { type Extent, usualSheet } from "./usual-sheet";
import { settleAnchors } from "./written-anchors";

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

type MeasuredScore = Pick<DrawnScore, "tunes" | "surface"> & Extent;

/** The drawing, when it shows the current tune and can be measured. */
function measurableScore(): MeasuredScore | undefined {
  const drawing = drawnScore();
  if (!drawing?.surface.isConnected || drawing.tuneIndex !== shownTune()) return undefined;
  const { width, height } = uiRect(drawing.surface);
  return width > 0 && height > 0 ? { ...drawing, width, height } : undefined;
}

/** Pixels that measuring again may move a mark. */
const SAME_PLACE = 1;

/** Changes of the text since each drawing; nothing keeps an old drawing alive. */
const changesSince = new WeakMap<HTMLElement, TextChange[]>();

export function followDrawnText({ changes }: SourceChange): void {
  const surface = drawnScore()?.surface;
  if (!surface) return;
  const since = changesSince.get(surface) ?? [];
  for (const change of changes) since.push(narrowed(change));
  changesSince.set(surface, since);
}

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

type Point = Pick<Annotation, "x" | "y">;
type Mark = Point & Pick<Annotation, "type" | "height">;

/** Pixels by which a highlight begins before its first note, at most. */
const EARLIEST_EDGE = 10;

/** Measures a drawing once, for marks that are to hold on to its notes. Points are in percent. */
export function measureAnchors(drawing = measurableScore()) {
  const changes = (drawing && changesSince.get(drawing.surface)) ?? [];
  const notes = new Map<number, NotePosition>();
  for (const note of drawing ? visualNoteAnchors(drawing.tunes, drawing.surface) : []) {
    const start = shifted(note.start, changes);
    if (start !== undefined) notes.set(start, { ...note, start });
  }
  const { width, height } = drawing ?? { width: 0, height: 0 };
  const sheet = usualSheet(drawing?.tunes[0]);
  /** In pixels. A highlight belongs to the first note that it covers. */
  function touchOf(mark: Mark): Point {
    const corner = { x: (mark.x * width) / 100, y: (mark.y * height) / 100 };
    if (mark.type !== "highlight") return corner;
    const extent = sheet.extentOf(mark, undefined);
    return { x: corner.x + EARLIEST_EDGE, y: corner.y + extent.height / 2 };
  }
  const anchorTo = (note: NotePosition | undefined, { x, y }: Point): Pick<Annotation, "anchor"> =>
    note
      ? { anchor: { start: note.start, dx: (x * width) / 100 - note.x, dy: (y * height) / 100 - note.y } }
      : {};

  return {
    toNote: (start: number | undefined, point: Point) => anchorTo(notes.get(start ?? -1), point),

    toNearest(mark: Mark) {
      const touch = touchOf(mark);
      let nearest: NotePosition | undefined;
      let least = Number.POSITIVE_INFINITY;
      for (const note of notes.values()) {
        const distance = Math.hypot(touch.x - note.x, touch.y - note.y);
        if (distance >= least) continue;
        nearest = note;
        least = distance;
      }
      return anchorTo(nearest, mark);
    },

    /** Does the mark stand where its anchor puts it? */
    holds({ anchor, x, y }: Annotation): boolean {
      const note = anchor && notes.get(anchor.start);
      if (!note) return false;
      const place = placeAt(note, anchor, { width, height });
      return Math.hypot((place.x - x) * width, (place.y - y) * height) / 100 < SAME_PLACE;
    },
  };
}

export type HighlightMeasure = ReturnType<typeof measureHighlights>;

/** Takes the extents of highlights from percent to pixels of the drawing, and back. */
export function measureHighlights() {
  const drawing = drawnScore();
  const sheet = usualSheet(drawing?.tunes[0]);
  let anchors: ReturnType<typeof measureAnchors> | undefined;

  /** One without a note is measured by the nearest. */
  function drawnAnchor(mark: Mark & Pick<Annotation, "anchor">): Annotation["anchor"] {
    let { anchor } = mark;
    if (!anchor) {
      anchors ??= measureAnchors();
      ({ anchor } = anchors.toNearest(mark));
    }
    const start = anchor && drawing && offsetInDrawing(anchor.start, drawing);
    return anchor && start !== undefined ? { ...anchor, start } : anchor;
  }

  return {
    extentOf: (mark: Annotation): Extent => sheet.extentOf(mark, drawnAnchor(mark)),
    percentOf: (extent: Extent, mark: Mark & Pick<Annotation, "anchor">): Extent =>
      sheet.percentOf(extent, drawnAnchor(mark)),
  };
}

/** Gives each mark of the shown page that was moved to the note that it stands nearest to. */
export function bindAnnotationAnchors(): void {
  const anchors = measureAnchors();
  const highlights = measureHighlights();
  const isShown = shownMarks();
  changeAnnotations((annotation) => {
    if (!isShown(annotation) || anchors.holds(annotation)) return annotation;
    const bound = { ...annotation, ...anchors.toNearest(annotation) };
    if (annotation.type !== "highlight" || !annotation.anchor) return bound;
    // It covers on what it covered, though notes stand closer here or wider apart.
    const { width } = highlights.percentOf(highlights.extentOf(annotation), bound);
    return storableAnnotation({ ...bound, width }, bound.tuneIndex);
  });
}

/** After an engraving: takes the marks of the page to where their notes stand now. */
export function resolveAnnotationAnchors(): void {
  settleAnchors();
  const score = measurableScore();
  if (!score || annotations.annos.length === 0) return;
  const notes = notesByStart(score);
  const isShown = shownMarks();
  const drawing = withRoomForMarks(score, annotations.annos.filter(isShown), notes);
  changeAnnotations((annotation) => {
    if (!isShown(annotation)) return annotation;
    const { anchor } = annotation;
    const note = anchor && notes.get(anchor.start);
    return note ? { ...annotation, ...placeAt(note, anchor, drawing) } : annotation;
  });
}

const notesByStart = ({ tunes, surface }: MeasuredScore) =>
  new Map(visualNoteAnchors(tunes, surface).map((note) => [note.start, note]));

/** Marks may stand lower than anything that is drawn. */
export function withRoomForMarks(
  score: MeasuredScore,
  marks: readonly Annotation[],
  notes: ReadonlyMap<number, NotePosition> = notesByStart(score),
): MeasuredScore {
  const lowest = marks.reduce(
    (most, { anchor }) => Math.max(most, anchor ? (notes.get(anchor.start)?.y ?? 0) + anchor.dy : 0),
    score.height,
  );
  if (lowest > score.height) score.surface.style.height = `${lowest}px`;
  return { ...score, height: lowest };
}

function placeAt(
  note: NotePosition,
  { dx, dy }: NonNullable<Annotation["anchor"]>,
  { width, height }: { width: number; height: number },
): Point {
  return { x: percent(note.x + dx, width), y: percent(note.y + dy, height) };
}

/** For a score that is drawn larger by this factor: marks stay where they are in the music. */
export function scaleMarks(factor: number): void {
  changeAnnotations((annotation) => {
    const { anchor } = annotation;
    return anchor
      ? { ...annotation, anchor: { ...anchor, dx: anchor.dx * factor, dy: anchor.dy * factor } }
      : annotation;
  });
}

const percent = (pixels: number, whole: number) => Math.min(100, Math.max(0, (pixels / whole) * 100));

function shifted(offset: number, changes: readonly TextChange[]): number | undefined {
  return changes.reduce<number | undefined>(
    (place, change) => (place === undefined ? undefined : shiftedOffset(place, change)),
    offset,
  );
}
