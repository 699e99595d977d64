/** Reads a parsed XML tree, whichever parser made it. Names are without their namespace prefix. */
import { checkedNumber } from "./checks";

export interface XmlNode {
  readonly firstElementChild: XmlNode | null;
  readonly nextElementSibling: XmlNode | null;
  readonly localName: string;
  readonly textContent: string | null;
  getAttribute(name: string): string | null;
}

/** A parsed file. Nobody changes it. */
export interface XmlDocument {
  readonly documentElement: XmlNode;
}

type MaybeNode = XmlNode | null | undefined;

/** All children without a name. */
export function xmlChildren(node: MaybeNode, name = ""): XmlNode[] {
  const found: XmlNode[] = [];
  for (let child = node?.firstElementChild; child; child = child.nextElementSibling) {
    if (!name || child.localName === name) found.push(child);
  }
  return found;
}

export function xmlChild(node: MaybeNode, name: string): XmlNode | undefined {
  for (let child = node?.firstElementChild; child; child = child.nextElementSibling) {
    if (child.localName === name) return child;
  }
  return undefined;
}

/** The text of the first such child, without the blanks around it. */
export function xmlText<Fallback = string>(
  node: MaybeNode,
  name: string,
  fallback: Fallback,
): string | Fallback;
export function xmlText(node: MaybeNode, name: string): string;
export function xmlText(node: MaybeNode, name: string, fallback: unknown = ""): unknown {
  const child = xmlChild(node, name);
  return child ? (child.textContent ?? "").trim() : fallback;
}

/** Every descendant of that name, in document order. */
export function xmlDesc(node: MaybeNode, name: string): XmlNode[] {
  const found: XmlNode[] = [];
  visitXML(node, (element) => {
    if (element.localName === name) found.push(element);
  });
  return found;
}

/** Calls `visit` for every descendant, in document order. */
export function visitXML(node: MaybeNode, visit: (element: XmlNode) => void): void {
  /** What comes behind the elements under way. */
  const waiting: (XmlNode | null)[] = [];
  for (let next = node?.firstElementChild; next; ) {
    visit(next);
    waiting.push(next.nextElementSibling);
    next = next.firstElementChild;
    while (!next && waiting.length > 0) next = waiting.pop() ?? null;
  }
}

/** An empty child counts as 0. */
export function xmlNumber(
  node: MaybeNode,
  name: string,
  fallback: number | string,
  { min = -1e9, max = 1e9 }: { min?: number; max?: number } = {},
): number {
  return checkedNumber(xmlText(node, name, fallback), min, max, `MusicXML ${name}`);
}
