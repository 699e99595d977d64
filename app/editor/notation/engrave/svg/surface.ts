/** The one place that makes SVG nodes. The drawing is built off the page and attached once it is whole. */
import type { TextSize } from "../types";
import { buildText, measureText, SVG_NS, type TextFont } from "./text";

/** SVG attributes by name, with `klass` for the class and `path` for the path data. Empty keys are left out. */
export type Attributes = Record<string, string | number | null | undefined>;

export interface GroupOptions {
  klass?: string;
  fill?: string;
  stroke?: string;
  "data-name"?: string;
  prepend?: boolean;
}

export interface Phrase {
  attrs: Attributes;
  content: string;
}

export class SvgSurface {
  svg: SVGSVGElement;
  /** The open groups, innermost first. */
  private currentGroup: SVGGElement[] = [];
  readonly document: Document;

  constructor(readonly target: HTMLElement) {
    // The score may live in another window than this code.
    this.document = target.ownerDocument;
    this.svg = makeSvgRoot(this.document);
  }

  /** Starts a new drawing and lets the old one go. */
  clear(): void {
    this.svg.remove();
    this.svg = makeSvgRoot(this.document);
    this.currentGroup = [];
  }

  attach(): void {
    if (this.svg.parentNode !== this.target) this.target.append(this.svg);
  }

  setAttribute(name: string, value: string | number): void {
    this.svg.setAttribute(name, String(value));
  }

  setAttributeOnElement(element: Element, attributes: Attributes): void {
    setAttributes(element, attributes);
  }

  insertStyles(text: string): void {
    const style = this.create("style", {});
    style.textContent = text;
    this.svg.prepend(style);
  }

  path(attributes: Attributes): SVGPathElement {
    return this.append(this.create("path", attributes));
  }

  pathToBack(attributes: Attributes): SVGPathElement {
    return this.prepend(this.create("path", attributes));
  }

  lineToBack(attributes: Attributes): SVGLineElement {
    return this.prepend(this.create("line", attributes));
  }

  /** An outline one unit thick, as a filled path. */
  rect(box: { x: number; y: number; width: number; height: number; "data-name"?: string }): SVGPathElement {
    const { x, y, width, height } = box;
    const [right, bottom] = [x + width, y + height];
    const bars = [
      horizontalBar(x, right, y),
      horizontalBar(x, right, bottom),
      verticalBar(right, y, bottom),
      verticalBar(x, y, bottom),
    ];
    return this.path({ path: bars.join(" "), stroke: "none", "data-name": box["data-name"] });
  }

  /** Drawn behind everything, as are the next ones. */
  dottedLine(line: { x1: number; x2: number; y1: number; y2: number; stroke: string }): SVGLineElement {
    const node = this.create("line", { ...line, "stroke-dasharray": "5,5" });
    this.svg.prepend(node);
    return node;
  }

  rectBeneath(box: Attributes): SVGRectElement {
    const attributes: Attributes = { x: box.x, width: box.width, y: box.y, height: box.height };
    for (const name of ["stroke", "stroke-opacity", "fill", "fill-opacity"]) {
      if (box[name]) attributes[name] = box[name];
    }
    const node = this.create("rect", attributes);
    this.svg.prepend(node);
    return node;
  }

  text(content: string | number, attributes: Attributes, parent?: Element): SVGTextElement {
    const node = buildText(this.document, content, attributes);
    if (parent) parent.append(node);
    else this.append(node);
    return node;
  }

  richTextLine(
    phrases: readonly Phrase[],
    x: number,
    y: number,
    klass: string,
    anchor: string,
    parent?: Element,
  ): SVGTextElement {
    const node = this.create("text", {
      stroke: "none",
      klass,
      x,
      y,
      "text-anchor": anchor,
      "dominant-baseline": "middle",
    });
    for (const { attrs, content } of phrases) {
      const given = Object.entries(attrs).filter(([, value]) => value !== "");
      const span = this.create("tspan", Object.fromEntries(given));
      span.textContent = content;
      node.append(span);
    }
    if (parent) parent.append(node);
    else this.append(node);
    return node;
  }

  getTextSize(text: string | number, font: TextFont): TextSize {
    return measureText(this.document, text, font);
  }

  openGroup(options: GroupOptions = {}): SVGGElement {
    const { prepend, ...attributes } = options;
    const group = this.create("g", attributes);
    if (prepend) this.prepend(group);
    else this.append(group);
    this.currentGroup.unshift(group);
    return group;
  }

  /** The group just closed; a group that received nothing is taken out, and the result is null. */
  closeGroup(): SVGGElement | null {
    const group = this.currentGroup.shift();
    if (!group) return null;
    if (group.firstChild) return group;
    group.remove();
    return null;
  }

  append<Node extends SVGElement>(node: Node): Node {
    (this.currentGroup[0] ?? this.svg).appendChild(node);
    return node;
  }

  /** In an open group the node goes to its end too; else it goes behind the whole drawing. */
  prepend<Node extends SVGElement>(node: Node): Node {
    const group = this.currentGroup[0];
    if (group) group.appendChild(node);
    else this.svg.prepend(node);
    return node;
  }

  setTitle(text: string): void {
    let title = this.svg.querySelector(":scope > title");
    if (!title) {
      title = this.create("title", {});
      this.svg.prepend(title);
    }
    title.textContent = text;
  }

  /** The drawing follows the width of its container and keeps its proportions. */
  setResponsiveWidth(width: number, height: number): void {
    setAttributes(this.svg, { viewBox: `0 0 ${width} ${height}`, width: "100%" });
    this.svg.removeAttribute("height");
  }

  setSize(width: number, height: number): void {
    setAttributes(this.svg, { width, height });
  }

  /** The drawing keeps its own units and is shrunk or enlarged as a whole. */
  setScale(scale: number): void {
    this.svg.style.transform = scale === 1 ? "" : `scale(${scale})`;
    this.svg.style.transformOrigin = scale === 1 ? "" : "0 0";
  }

  setParentStyles(styles: Record<string, string>): void {
    for (const [name, value] of Object.entries(styles)) this.target.style.setProperty(name, value);
  }

  private create<Name extends keyof SVGElementTagNameMap>(
    name: Name,
    attributes: Attributes,
  ): SVGElementTagNameMap[Name] {
    const node = this.document.createElementNS(SVG_NS, name);
    setAttributes(node, attributes);
    return node;
  }
}

export function makeSvgRoot(document: Document): SVGSVGElement {
  const svg = document.createElementNS(SVG_NS, "svg");
  svg.setAttributeNS("http://www.w3.org/2000/xmlns/", "xmlns:xlink", "http://www.w3.org/1999/xlink");
  setAttributes(svg, { role: "img", fill: "currentColor", stroke: "currentColor" });
  return svg;
}

export function setAttributes(node: Element, attributes: Attributes): void {
  for (const name in attributes) {
    const value = attributes[name];
    if (value === undefined || value === null) continue;
    const written = name === "klass" ? "class" : name === "path" ? "d" : name;
    node.setAttribute(written, typeof value === "string" ? value : String(value));
  }
}

function horizontalBar(x1: number, x2: number, y: number): string {
  const length = x2 - x1;
  return `M ${x1} ${y} l ${length} 0 l 0 1  l ${-length} 0  z `;
}

function verticalBar(x: number, y1: number, y2: number): string {
  const length = y2 - y1;
  return `M ${x} ${y1} l 0 ${length} l 1 0  l 0 ${-length}  z `;
}
