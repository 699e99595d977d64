/** Where the systems of a drawn score stand, and what else a page break must not cut. */

/** In units of the drawing. */
export interface Extent {
  readonly top: number;
  readonly bottom: number;
}

/** Everything that is drawn for a line of music carries its number. */
const LINE_CLASS = /(?:^|\s)(ravix-l\d+)(?=\s|$)/;

/** From top to bottom. Nothing of what is hidden, as under a bare chord grid. */
export function measureSystems(svg: SVGSVGElement): Extent[] {
  const systems = new Map<string, Extent>();
  for (const element of svg.querySelectorAll<SVGGraphicsElement>("[class*=ravix-l]")) {
    const line = lineOf(element);
    // The outermost element of a line holds the others.
    if (!line || element.parentElement?.closest(`.${line}`)) continue;
    const extent = extentOf(element);
    if (extent) systems.set(line, united(systems.get(line), extent));
  }
  return [...systems.values()].filter(({ top, bottom }) => top < bottom).sort(byTop);
}

/** Lines of text above and below the music, and cells of a chord grid. */
const TEXTS = ":is(.ravix-meta-top, .ravix-meta-bottom) tspan, [data-velmora=chord-grid] rect";
/** A highlight may cover anything. */
const MARKS = "[data-velmora=annotations] > :not(rect)";

/** What isn't a system, but must not be cut either. */
export const measureTexts = (svg: SVGSVGElement): Extent[] => extentsOf(svg, TEXTS);
export const measureMarks = (svg: SVGSVGElement): Extent[] => extentsOf(svg, MARKS);

const extentsOf = (svg: SVGSVGElement, selector: string) =>
  [...svg.querySelectorAll<SVGGraphicsElement>(selector)].flatMap((piece) => extentOf(piece) ?? []);

const lineOf = (element: Element) => LINE_CLASS.exec(element.getAttribute("class") ?? "")?.[1];

/** Nothing for what isn't drawn. */
export function extentOf(element: SVGGraphicsElement): Extent | undefined {
  const matrix = isHidden(element) ? undefined : element.getCTM?.();
  if (!matrix) return undefined;
  const { x, y, width, height } = element.getBBox();
  const corners = [
    [x, y],
    [x + width, y],
    [x, y + height],
    [x + width, y + height],
  ].map(([x = 0, y = 0]) => matrix.b * x + matrix.d * y + matrix.f);
  return { top: Math.min(...corners), bottom: Math.max(...corners) };
}

export const isHidden = (element: Element): boolean => element.closest("[display=none]") !== null;

const united = (one: Extent | undefined, other: Extent): Extent => ({
  top: Math.min(one?.top ?? other.top, other.top),
  bottom: Math.max(one?.bottom ?? other.bottom, other.bottom),
});

const byTop = (one: Extent, other: Extent) => one.top - other.top;
