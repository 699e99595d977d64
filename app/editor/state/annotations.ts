/** Marks and texts laid over the engraved score, and the tool that makes them. */

export type AnnotationType =
  | "fingering"
  | "breath"
  | "bowing"
  | "text"
  | "highlight"
  | "circle"
  | "arrow"
  | "section"
  | "dynamic"
  | "articulation"
  | "ornament"
  | "tempomark";

export interface Annotation {
  id: number;
  type: AnnotationType;
  text: string;
  /** Percent of the annotation layer. */
  x: number;
  y: number;
  /** "#" and six hexadecimal digits. */
  color: string;
  /** Pixels. */
  size: number;
  /** Extent of a highlight, in percent of a usual sheet of music: not of what is drawn. */
  width?: number;
  height?: number;
  /** Made by the automatic annotator. */
  auto: boolean;
  /** First character of the written note that the mark follows, and the offset in pixels from its drawing. */
  anchor?: { start: number; dx: number; dy: number };
  tuneIndex: number;
}

export type HandleCorner = "nw" | "ne" | "sw" | "se";

/** A mark being moved or resized, with what it was at the press. Pointer in pixels without the interface zoom. */
export type AnnotationDrag = { id: number; startX: number; startY: number; origX: number; origY: number } & (
  | { mode: "move" }
  | { mode: "resize"; corner: HandleCorner; origSize: number; origW: number; origH: number }
);

export interface AnnotationState {
  annotateMode: boolean;
  currentAnnoTool: AnnotationType | "select" | "eraser";
  /** Text that the tool places. */
  currentAnnoData: string | undefined;
  /** Those of all tunes of the book. */
  annos: Annotation[];
  /** Next free identifier. */
  annoIdCounter: number;
  selectedAnnoId: number | undefined;
  annoDrag: AnnotationDrag | undefined;
  ctxAnnoTargetId: number | undefined;
}

export const annotations: AnnotationState = {
  annotateMode: false,
  currentAnnoTool: "select",
  currentAnnoData: undefined,
  annos: [],
  annoIdCounter: 1,
  selectedAnnoId: undefined,
  annoDrag: undefined,
  ctxAnnoTargetId: undefined,
};
