/** Marks drawn nodes with a class and a colour. */

/** Takes `remove` away and puts `add` last. Without a colour the nodes keep theirs. */
export function setElementClass(
  nodes: readonly Element[],
  add: string,
  remove: string,
  color?: string,
): void {
  for (const node of nodes) {
    // Marks made of strokes name the attribute that carries their colour.
    if (color !== undefined) node.setAttribute(node.getAttribute("highlight") ?? "fill", color);
    const words = (node.getAttribute("class") ?? "").split(" ").filter((word) => word !== "");
    const kept = words.filter((word) => word !== remove && word !== add);
    if (add) kept.push(add);
    node.setAttribute("class", kept.join(" "));
  }
}
