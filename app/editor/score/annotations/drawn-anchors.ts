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
import { changeAnnotations, type DrawingSize, keepUnsaved, unsavedOf } from "./list";
import { headArea } from "./note-area";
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

/** The drawing, when it shows the current tune and can be measured. */
function measurableScore(): (DrawnScore & { width: number; height: number }) | undefined {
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
  since.push(...changes.map(narrowed));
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

/** Measures the drawing once, for marks that are to hold on to its notes. Points are in percent. */
export function measureAnchors() {
  const drawing = measurableScore();
  const changes = (drawing && changesSince.get(drawing.surface)) ?? [];
  const notes = new Map<number, NotePosition>();
  for (const note of drawing ? visualNoteAnchors() : []) {
    const start = shifted(note.start, changes);
    if (start !== undefined) notes.set(start, { ...note, start });
  }
  const { width, height } = drawing ?? { width: 0, height: 0 };
  const anchorTo = (note: NotePosition | undefined, { x, y }: Point): Pick<Annotation, "anchor"> =>
    note
      ? { anchor: { start: note.start, dx: (x * width) / 100 - note.x, dy: (y * height) / 100 - note.y } }
      : {};

  return {
    toNote: (start: number | undefined, point: Point) => anchorTo(notes.get(start ?? -1), point),

    toNearest(point: Point) {
      let nearest: NotePosition | undefined;
      let least = Number.POSITIVE_INFINITY;
      for (const note of notes.values()) {
        const distance = Math.hypot((point.x * width) / 100 - note.x, (point.y * height) / 100 - note.y);
        if (distance >= least) continue;
        nearest = note;
        least = distance;
      }
      return anchorTo(nearest, point);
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

/** Gives each mark of the shown page that was moved to the note that it stands nearest to. */
export function bindAnnotationAnchors(): void {
  const anchors = measureAnchors();
  const isShown = shownMarks();
  changeAnnotations((annotation) =>
    isShown(annotation) && !anchors.holds(annotation)
      ? { ...annotation, ...anchors.toNearest(annotation) }
      : annotation,
  );
  noteDrawing();
}

/** The marks that are shown have their places and extents on this drawing. */
function noteDrawing(drawing = measurableScore()): void {
  if (drawing) for (const mark of annotations.annos.filter(shownMarks())) keepUnsaved(mark, { drawing });
}

/** After an engraving: takes the marks of the page to where their notes stand now. Highlights stay as large as they were. */
export function resolveAnnotationAnchors(): void {
  settleAnchors();
  const score = measurableScore();
  if (!score || annotations.annos.length === 0) return;
  const notes = new Map(visualNoteAnchors().map((note) => [note.start, note]));
  const isShown = shownMarks();
  const drawing = withRoomForMarks(score, annotations.annos.filter(isShown), notes);
  changeAnnotations((annotation) => {
    if (!isShown(annotation)) return annotation;
    const { anchor } = annotation;
    const note = anchor && notes.get(anchor.start);
    return {
      ...annotation,
      ...(note && placeAt(note, anchor, drawing)),
      ...extentOn(drawing, annotation),
    };
  });
  noteDrawing(drawing);
}

/** Marks may stand lower than anything that is drawn. */
function withRoomForMarks<Score extends DrawnScore & DrawingSize>(
  score: Score,
  marks: readonly Annotation[],
  notes: ReadonlyMap<number, NotePosition>,
): Score {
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

/** As many pixels as on the drawing before. Only highlights have an extent. */
function extentOn(drawing: DrawingSize, annotation: Annotation): Pick<Annotation, "width" | "height"> {
  const { width, height } = annotation;
  const before = unsavedOf(annotation).drawing ?? drawing;
  return {
    ...(width !== undefined && { width: Math.min(100, (width * before.width) / drawing.width) }),
    ...(height !== undefined && { height: Math.min(100, (height * before.height) / drawing.height) }),
  };
}

/** For a score that is drawn larger by this factor: marks stay where they are in the music, and highlights grow. */
export function scaleMarks(factor: number): void {
  changeAnnotations((annotation) => {
    const { anchor } = annotation;
    return anchor
      ? { ...annotation, anchor: { ...anchor, dx: anchor.dx * factor, dy: anchor.dy * factor } }
      : annotation;
  });
  for (const mark of annotations.annos) {
    const { drawing } = unsavedOf(mark);
    if (!drawing) continue;
    keepUnsaved(mark, { drawing: { width: drawing.width * factor, height: drawing.height * factor } });
  }
}

const percent = (pixels: number, whole: number) => Math.min(100, Math.max(0, (pixels / whole) * 100));

function shifted(offset: number, changes: readonly TextChange[]): number | undefined {
  return changes.reduce<number | undefined>(
    (place, change) => (place === undefined ? undefined : shiftedOffset(place, change)),
    offset,
  );
}
