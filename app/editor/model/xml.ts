/** Reads a parsed XML tree, whichever parser made it. Names are without their namespace prefix. */
import { checkedNumber } from "./checks";

export interface XmlNode {
  readonly children: Iterable<XmlNode>;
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
  return node ? [...node.children].filter((child) => !name || child.localName === name) : [];
}

export function xmlChild(node: MaybeNode, name: string): XmlNode | undefined {
  return xmlChildren(node, name)[0];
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
  const waiting = xmlChildren(node).reverse();
  for (let next = waiting.pop(); next; next = waiting.pop()) {
    visit(next);
    for (const child of xmlChildren(next).reverse()) waiting.push(child);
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
