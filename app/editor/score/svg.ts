/** Makes SVG elements in whatever document their parent stands in, and changes whole drawings. */

const SVG_NS = "http://www.w3.org/2000/svg";

export type Attributes = Readonly<Record<string, string | number>>;

export function makeSvg<Name extends keyof SVGElementTagNameMap>(
  document: Document,
  name: Name,
  attributes: Attributes,
): SVGElementTagNameMap[Name] {
  const node = document.createElementNS(SVG_NS, name);
  setAttributes(node, attributes);
  return node;
}

/** Behind what the parent holds already. */
export function addSvg<Name extends keyof SVGElementTagNameMap>(
  parent: SVGElement,
  name: Name,
  attributes: Attributes,
  text?: string,
): SVGElementTagNameMap[Name] {
  const node = makeSvg(parent.ownerDocument, name, attributes);
  if (text !== undefined) node.textContent = text;
  parent.append(node);
  return node;
}

export function setAttributes(node: SVGElement, attributes: Attributes): void {
  for (const [name, value] of Object.entries(attributes)) node.setAttribute(name, String(value));
}

export function sizeOf(svg: SVGSVGElement): [width: number, height: number] {
  return [Number(svg.getAttribute("width")) || 0, Number(svg.getAttribute("height")) || 0];
}

export function setSize(svg: SVGSVGElement, width: number, height: number): void {
  setAttributes(svg, { width, height, viewBox: `0 0 ${width} ${height}` });
}

/** Puts into one group what the SVG draws; `kept` names what stays at its top. */
export function wrapDrawing(svg: SVGSVGElement, kept: string, attributes: Attributes): SVGGElement {
  const drawn = [...svg.children].filter((child) => !child.matches(kept));
  const group = addSvg(svg, "g", attributes);
  group.append(...drawn);
  return group;
}
