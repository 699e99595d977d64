/**
 * What the browser prints, whatever the window shows: the score, as a picture for each line, so that no page ends inside a
 * staff. Tablature that stands in the place of the score is printed as it is. Meanwhile the window has the tune's title:
 * printers propose it for their file.
 */
import { shownTitle } from "../../editing";
import { appQuery, appQueryAll, appWindowListen, el, errorMessage, logDetails } from "../../platform";
import type { ExportScene } from "../score/scene";
import { type Extent, extentOf, measureMarks, measureSystems, measureTexts } from "../score/systems";
import { createPageScene } from "./page-scene";
import { stripsOf, tallestSystem, wholeBlocks } from "./pages";

export function installPrinting(): void {
  appWindowListen("beforeprint", ({ target }) => {
    const page = appQueryAll("body").find(({ ownerDocument }) => ownerDocument.defaultView === target);
    if (!page) return;
    entitle(page.ownerDocument);
    if (page.querySelector("#editor-tablature:not([hidden])")) return;
    try {
      const score = printedScore();
      (page.querySelector("#paper") ?? page.lastElementChild)?.after(score);
    } catch (error) {
      logDetails(errorMessage(error), "warn");
    }
  });
  appWindowListen("afterprint", () => {
    appQuery("#printed-score")?.remove();
    for (const [document, title] of ownTitles) document.title = title;
    ownTitles.clear();
  });
}

/** Of the windows that print. */
const ownTitles = new Map<Document, string>();

function entitle(document: Document): void {
  if (!ownTitles.has(document)) ownTitles.set(document, document.title);
  document.title = shownTitle() || document.title;
}

function printedScore(): HTMLElement {
  const scene = createPageScene();
  try {
    const { svg, width, height } = scene;
    const systems = measureSystems(svg);
    const strips = stripsOf(height, wholeBlocks(systems, measureTexts(svg), measureMarks(svg)));
    const highest = Math.max(tallestSystem(systems), ...strips.map(({ top, bottom }) => bottom - top));
    // All lines have one scale, at which the highest one fits on a page.
    const style = `max-inline-size: ${(100 * width) / highest}vh`;
    const score = el("div", { id: "printed-score", lang: "", style });
    score.append(...picturesOf(scene, strips));
    return score;
  } finally {
    scene.dispose();
  }
}

/** Each holds only what reaches into its strip: copies of the whole drawing would take as many times its room. */
function picturesOf({ svg, width }: ExportScene, strips: readonly Extent[]): SVGSVGElement[] {
  const known = new Map<SVGGraphicsElement, Extent | undefined>();
  const extentIn = (element: SVGGraphicsElement) => {
    if (!known.has(element)) known.set(element, extentOf(element));
    return known.get(element);
  };

  /** Answers where the lowest copy ends. Groups that go on beyond the strip are taken apart. */
  function copyInto(copy: Element, original: Element, strip: Extent): number {
    let lowest = strip.top;
    for (const child of original.children) {
      const extent = child instanceof SVGGraphicsElement ? extentIn(child) : undefined;
      if (!extent || extent.top >= strip.bottom || extent.bottom <= strip.top) continue;
      const isInside = extent.top >= strip.top && extent.bottom <= strip.bottom;
      const isWhole = isInside || !(child instanceof SVGGElement);
      const part = child.cloneNode(isWhole) as Element;
      lowest = Math.max(lowest, isWhole ? extent.bottom : copyInto(part, child, strip));
      copy.append(part);
    }
    return lowest;
  }

  return strips.map((strip) => {
    const picture = svg.cloneNode() as SVGSVGElement;
    const bottom = Math.min(copyInto(picture, svg, strip) + 1, strip.bottom);
    const height = bottom - strip.top;
    picture.setAttribute("viewBox", `0 ${strip.top} ${width} ${height}`);
    picture.setAttribute("height", String(height));
    // The room below a line isn't needed where a page ends.
    picture.style.marginBlockEnd = `${(100 * (strip.bottom - bottom)) / width}%`;
    return picture;
  });
}
