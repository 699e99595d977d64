/** Telling nodes apart when they may come from a view window: `instanceof` knows only this window's own. */

export function isElement(value: unknown): value is Element {
  return isNode(value) && value.nodeType === 1;
}

export function isSvgElement(value: unknown): value is SVGElement {
  return isElement(value) && value.namespaceURI === "http://www.w3.org/2000/svg";
}

export function isText(value: unknown): value is Text {
  return isNode(value) && value.nodeType === 3;
}

/** The element that an event happened on. */
export function eventElement(event: Event): Element | undefined {
  return isElement(event.target) ? event.target : undefined;
}

function isNode(value: unknown): value is Node {
  return typeof value === "object" && value !== null && "nodeType" in value;
}
