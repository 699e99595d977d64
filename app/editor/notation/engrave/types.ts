/** Types that the stages of the engraving share. */

import type { ElementFonts, FontRecord } from "../elements";
import type { FontName } from "../tune-record";
import type { NamedHeights, Spacing } from "./constants";
import type { SourceElement } from "./elements/element";
import type { MarkSource } from "./select/selectables";

export type StemDirection = "up" | "down";

export interface TimeBasedLayout {
  /** Pixels added to each element's width when the least spacing is computed. */
  minPadding?: number;
  /** Pixels that the music takes at least. */
  minWidth?: number;
  /** "center" puts each element into the middle of its time. */
  align?: "left" | "center";
}

export type DebugDrawing = "box" | "grid";

/** What a caller may ask of an engraving. Absent keys take their defaults. */
export interface EngraveOptions {
  /** Pixels, on the screen and in print. */
  staffwidth?: number;
  scale?: number | string;
  responsive?: "resize";
  add_classes?: boolean;
  /** Which elements can be selected: none, all, or those of the given kinds. */
  selectTypes?: boolean | string[];
  clickListener?: ClickListener;
  dragging?: boolean;
  selectionColor?: string;
  dragColor?: string;
  foregroundColor?: string;
  lineThickness?: number;
  oneSvgPerLine?: boolean;
  expandToWidest?: boolean;
  /** Part lines that don't fit the staff width at bar lines. The parsed tune gets them, too. */
  partLongLines?: boolean;
  timeBasedLayout?: TimeBasedLayout;
  jazzchords?: boolean;
  accentAbove?: boolean;
  germanAlphabet?: boolean;
  showDebug?: DebugDrawing[];
  /** The empty text leaves out title and label. */
  ariaLabel?: string;
  minPadding?: number;
  paddingtop?: number;
  paddingbottom?: number;
  paddingleft?: number;
  paddingright?: number;
}

export interface ClassAnalysis {
  voice?: number;
  line?: number;
  measure?: number;
  staffPos?: StaffPos;
  name?: string;
  clickedName?: string;
  parentClasses: string[];
  clickedClasses: string[];
  selectableElement: SVGGraphicsElement;
}

export interface DragReport {
  /** Staff steps that the element was dragged, positive downwards. */
  step: number;
  /** Number of selectable elements. */
  max: number;
  index: number;
  setSelection(index: number): void;
}

export type ClickListener = (
  source: SourceElement | MarkSource,
  tuneNumber: number,
  classes: string,
  analysis: ClassAnalysis,
  drag: DragReport,
  event: Event | Touch,
) => void;

export interface TextSize {
  width: number;
  height: number;
  /** Unknown where the page can't lay out texts. */
  lineWidths?: readonly number[];
}

/** A font in pixels. */
export interface ResolvedFont {
  face: string;
  size: number;
  decoration: string;
  style: string;
  weight: string;
  /** Draw a frame, `padding` pixels away from the text. */
  box?: boolean;
  padding: number;
}

/** SVG attributes of a text. */
export interface TextAttributes {
  "font-size": number;
  "font-style": string;
  "font-family": string;
  "font-weight": string;
  "text-decoration": string;
  class: string;
}

export interface FontAttributes {
  font: ResolvedFont;
  attr: TextAttributes;
}

/** Measures texts in the fonts of the tune. */
export interface Measurer {
  calc(text: string | number, font: FontName | FontRecord): TextSize;
  /** `kind` holds the class words that the text is drawn with. */
  attr(font: FontName | FontRecord, kind: string): FontAttributes;
  /** Half the height of the text, and the lines that follow line `line` of `lineCount`. */
  baselineToCenter(text: string, font: FontName, line: number, lineCount: number): number;
  updateFonts(fonts: ElementFonts): void;
}

/** Height of each band's outer end above a staff, and of its upper end below. */
export type BandPositions = NamedHeights;

export interface StaffHeights extends NamedHeights {
  /** Number of lanes that keep chord symbols apart. */
  chordLines: { above: number; below: number };
}

export interface DrawnStaff {
  /** Steps that the staff reaches, its marks included once the layout is done. */
  top: number;
  bottom: number;
  specialY: StaffHeights;
  /** Places of its voices in the system. */
  voices: number[];
  /** 5 when absent. */
  lines?: number;
  /** Steps from line to line; 2 when absent. */
  linePitch?: number;
  isTabStaff?: boolean;
  /** A brace or bracket holds it together with the staff above. */
  isHeldAbove?: boolean;
  /** The music staff of a tablature staff, and the tablature staves of a music staff. */
  hasStaff?: DrawnStaff;
  hasTab?: DrawnStaff[];
  parentIndex?: number;
  dy?: number;
  /** Kept for the debug boxes. */
  originalTop?: number;
  originalBottom?: number;
  positionY?: BandPositions;
  /** Pixels, known once drawn: y of step 0 and of the outer lines. */
  absoluteY?: number;
  topLine?: number;
  bottomLine?: number;
}

/** Pixels of a drawn staff: top of its system, y of step 0, height of the system. */
export interface StaffPos {
  top: number;
  zero: number;
  height: number;
}

export interface Paddings {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** What the layout needs to know of the page; the renderer is one. */
export interface PageMetrics {
  padding: Paddings;
  /** Pixels left free in front of notes and bar lines. */
  minPadding: number;
  spacing: Spacing;
  showDebug?: readonly DebugDrawing[];
}
