/** The list of drawn elements that can be selected, in drawing order. */
import type { SourceRange } from "../../elements";
import type { ScoreElement, SourceElement } from "../elements/element";
import type { StaffPos } from "../types";
import { setElementClass } from "./element-class";

/** What a drawn mark stands for that is no element of the tune; -1 where it has no place in the text. */
export interface MarkSource {
  el_type: string;
  startChar: number;
  endChar: number;
  name?: string;
  text?: string;
  decoration?: string;
}

/** Of marks without a place of their own in the text. */
export const NO_RANGE: Readonly<SourceRange> = { startChar: -1, endChar: -1 };

/** A mark or text that can be selected like an engraved element. */
export interface DrawnMark {
  tuneNumber: number;
  abcelem: MarkSource;
  elemset: SVGGraphicsElement[];
  highlight(klass?: string, color?: string): void;
  unhighlight(klass?: string, color?: string): void;
}

export interface Selectable {
  absEl: ScoreElement | DrawnMark;
  svgEl: SVGGraphicsElement;
  /** Notes and tablature numbers move by steps. */
  isDraggable: boolean;
  staffPos?: StaffPos;
  /** The drawn box, once somebody asked for it. */
  dim?: { left: number; top: number; right: number; bottom: number };
}

/** None, all, or those of the given kinds; notes and tablature numbers without focus when absent. */
export type SelectTypes = boolean | string[] | undefined;

export class SelectableList {
  private readonly elements: Selectable[] = [];

  constructor(
    private readonly selectTypes: SelectTypes,
    private readonly tuneNumber: number,
  ) {}

  getElements(): Selectable[] {
    return this.elements;
  }

  add(element: ScoreElement, node: SVGGraphicsElement, isDraggable: boolean, staffPos?: StaffPos): void {
    if (this.canSelect(element.abcelem))
      this.register({ absEl: element, svgEl: node, isDraggable, staffPos });
  }

  wrapSvgEl(source: MarkSource, node: SVGGraphicsElement): void {
    if (!this.canSelect(source)) return;
    const elemset = [node];
    const mark: DrawnMark = {
      tuneNumber: this.tuneNumber,
      abcelem: source,
      elemset,
      highlight: (klass = "ravix-note_selected", color = "#ff0000") =>
        setElementClass(elemset, klass, "", color),
      unhighlight: (klass = "ravix-note_selected", color = "#000000") =>
        setElementClass(elemset, "", klass, color),
    };
    this.register({ absEl: mark, svgEl: node, isDraggable: false });
  }

  private canSelect(source: SourceElement | MarkSource | undefined): boolean {
    if (!source || this.selectTypes === false) return false;
    if (this.selectTypes === true) return true;
    return (this.selectTypes ?? ["note", "tabNumber"]).includes(source.el_type);
  }

  private register(selectable: Selectable): void {
    const node = selectable.svgEl;
    const focusable = this.selectTypes !== undefined;
    node.setAttribute("selectable", String(focusable));
    if (focusable) node.setAttribute("tabindex", "0");
    node.setAttribute("data-index", String(this.elements.length));
    this.elements.push(selectable);
  }
}
