/** Where the systems of a drawn score stand, and what else a page break must not cut. */

/** In units of the drawing. */
export interface Extent {
  readonly top: number;
  readonly bottom: number;
}

/** Everything that is drawn for a line of music carries its number. */
const LINE_CLASS = /(?:^|\s)(ravix-l\d+)(?=\s|$)/;
const MUSIC = "[class*=ravix-l]:not(.ravix-non-music *)";
/** Lines of text, their frames, and separators between the music. */
const HEADINGS = ".ravix-non-music :is(tspan, path)";
/** Units of the drawing: some lines. A longer text leaves only its end with the system below it, a higher frame nothing. */
const HIGHEST_HEADING = 200;

/** From top to bottom, each with its heading. Nothing of what is hidden, as under a bare chord grid. */
export function measureSystems(svg: SVGSVGElement): Extent[] {
  const systems = new Map<string, Extent>();
  for (const element of svg.querySelectorAll<SVGGraphicsElement>(MUSIC)) {
    const line = lineOf(element);
    // The outermost element of a line holds the others.
    if (!line || element.parentElement?.closest(`.${line}`)) continue;
    const extent = extentOf(element);
    if (extent) systems.set(line, united(systems.get(line), extent));
  }
  const music = [...systems.values()].filter(({ top, bottom }) => top < bottom).sort(byTop);
  return withHeadings(music, extentsOf(svg, HEADINGS).sort(byTop));
}

function withHeadings(systems: readonly Extent[], texts: readonly Extent[]): Extent[] {
  let next = 0;
  let above = 0;
  return systems.map(({ top, bottom }) => {
    let text = texts[next];
    while (text && (text.bottom <= above || text.top < top - HIGHEST_HEADING)) {
      above = Math.max(above, text.bottom);
      text = texts[++next];
    }
    above = bottom;
    return { top: Math.min(text?.top ?? top, top), bottom };
  });
}

/** All lines of text, and cells of a chord grid. */
const TEXTS = `:is(.ravix-meta-top, .ravix-meta-bottom) tspan, ${HEADINGS}, [data-velmora=chord-grid] rect`;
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
