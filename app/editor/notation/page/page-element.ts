/** Callers name elements of their page by identifier, or hand them over. */
export function pageElement(target: string | HTMLElement): HTMLElement {
  if (typeof target !== "string") return target;
  const element = document.getElementById(target);
  if (!element) throw new Error(`The page has no element "${target}"`);
  return element;
}
