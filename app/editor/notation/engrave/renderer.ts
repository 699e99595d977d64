/** The page that a tune is drawn on: its paddings, the drawing cursor and the colour. */
import type { ParsedTune } from "../tune-record";
import { SPACING, STEP } from "./constants";
import type { ClassNamer } from "./svg/classes";
import { SvgSurface } from "./svg/surface";
import type { FontResolver, TextMeasurer } from "./svg/text";
import type { DebugDrawing, EngraveOptions, Paddings, PageMetrics } from "./types";

const SCREEN_PADDING: Paddings = { left: 15, right: 15, top: 15, bottom: 30 };
/** A letter page around a staff width of 680. */
const PRINT_PADDING: Paddings = { left: 68, right: 68, top: 38, bottom: 38 };

/** What the painters ask of the tune's engraving. */
export interface DrawingContext {
  readonly classes: ClassNamer;
  /** Staff width in pixels. */
  readonly width: number;
  readonly getTextSize: TextMeasurer;
  readonly getFontAndAttr: FontResolver;
}

export class PaperRenderer implements PageMetrics {
  readonly paper: SvgSurface;
  readonly spacing = SPACING;
  padding: Paddings = { ...SCREEN_PADDING };
  minPadding = 0;
  /** Replaced by a voice's own colour while that voice is drawn. */
  foregroundColor = "currentColor";
  /** Added to staff lines, bar lines, stems and ledger lines. */
  lineThickness = 0;
  showDebug?: readonly DebugDrawing[];
  ariaLabel?: string;
  isPrint = false;
  abctune?: ParsedTune;
  /** Pixels from the top of the drawing. */
  y = 0;
  /** Pieces of an engraved element take class and colour from their group. */
  inElementGroup = false;
  /** This browser blurs thin filled shapes, so lines are drawn as strokes there. */
  readonly firefox112: boolean;

  private paddingOverride: Partial<Paddings> = {};

  constructor(
    target: HTMLElement,
    readonly controller: DrawingContext,
  ) {
    this.paper = new SvgSurface(target);
    const agent = target.ownerDocument.defaultView?.navigator.userAgent ?? "";
    this.firefox112 = agent.includes("Firefox/112.");
  }

  setPaddingOverride(options: EngraveOptions): void {
    this.paddingOverride = {
      top: options.paddingtop,
      bottom: options.paddingbottom,
      left: options.paddingleft,
      right: options.paddingright,
    };
    this.adjustNonScaledItems(1);
  }

  reset(): void {
    this.paper.clear();
    this.paper.setAttribute("fill", this.foregroundColor);
    this.paper.setAttribute("stroke", this.foregroundColor);
    this.y = 0;
    this.inElementGroup = false;
  }

  setLineThickness(thickness: number): void {
    this.lineThickness = thickness;
  }

  newTune(tune: ParsedTune): void {
    this.abctune = tune;
    this.isPrint = tune.media === "print";
    this.adjustNonScaledItems(1);
  }

  /** Keeps the paddings at their size on a page that is drawn larger or smaller. */
  adjustNonScaledItems(scale: number): void {
    const padding = this.isPrint ? PRINT_PADDING : SCREEN_PADDING;
    const { top, bottom, left, right } = this.paddingOverride;
    this.padding = {
      top: (top ?? padding.top) / scale,
      bottom: (bottom ?? padding.bottom) / scale,
      left: (left ?? padding.left) / scale,
      right: (right ?? padding.right) / scale,
    };
  }

  moveY(distance: number, count = 1): void {
    this.y += distance * count;
  }

  absolutemoveY(y: number): void {
    this.y = y;
  }

  /** The y of a staff step, with the cursor at step 0. */
  calcY(pitch: number): number {
    return this.y - pitch * STEP;
  }
}
