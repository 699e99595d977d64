/**
 * The score as it is exported: the whole current tune in one drawing off the screen, which needs no style sheet, with
 * its marks drawn in and its text inside.
 */
import { documentText } from "../../editing";
import { validateABCText } from "../../model/tune-source";
import { RAVIX } from "../../notation/page/ravix";
import type { ParsedTune } from "../../notation/tune-record";
import { el, Refusal, uiScale } from "../../platform";
import {
  addSvg,
  anchorFreeMarks,
  buildRenderParams,
  decorateScoreScene,
  visualNoteAnchors,
} from "../../score";
import { type Annotation, annotations } from "../../state/annotations";
import { Velmora } from "../../state/velmora";
import { drawAnnotations } from "./annotations";

const WIDEST = 100_000;
const HIGHEST = 1_000_000;

const HOST_STYLE =
  "position: fixed; inset: 0 auto auto -100000px; width: 900px; direction: ltr; visibility: hidden; color: black; background: white;";

export interface ExportScene {
  /** Holds the drawing in the page, where it can be measured. */
  readonly host: HTMLElement;
  readonly svg: SVGSVGElement;
  /** In units of the drawing. */
  readonly width: number;
  readonly height: number;
  readonly tune: ParsedTune;
  /** Takes the drawing out of the page. Whoever asked for the scene calls it, whatever happens. */
  dispose(): void;
}

/** `lineLength`: times the usual one. */
export function createExportScene(lineLength = 1): ExportScene {
  const abc = documentText();
  validateABCText(abc);
  const host = el("div", { style: HOST_STYLE, lang: "" });
  // Outside the body: under its zoom Firefox misjudges where scaled notes stand.
  document.documentElement.append(host);
  const dispose = () => host.remove();
  try {
    const params = buildRenderParams();
    const { startingTune: tuneIndex = 0 } = params;
    const afterParsing = (tune: ParsedTune) => {
      params.afterParsing(tune);
      tune.formatting.staffwidth = (tune.formatting.staffwidth ?? 0) * lineLength;
    };
    const [tune] = RAVIX.renderAbc(host, abc, { ...params, afterParsing });
    const svg = host.querySelector("svg");
    if (!tune || !svg?.querySelector("path, text")) throw new Refusal("No active score to export");
    decorateScoreScene(tune, svg);
    const { width, height } = sizeOfDrawing(svg);
    validateScoreExportGeometry(width, height);
    makeSelfContained(svg, width, height);

    // As on the screen, a chord grid in the place of the music has no notes for their marks.
    const hasMusic = svg.dataset.chordGrid !== "noMusic";
    const isShown = (mark: Annotation) => mark.tuneIndex === tuneIndex && (hasMusic || !mark.anchor);
    const shown = annotations.annos.filter(isShown);
    const freeAnchors = anchorFreeMarks(shown);
    const marks = shown.map((mark) => {
      const anchor = mark.anchor ?? freeAnchors.get(mark);
      return anchor ? { ...mark, anchor } : mark;
    });
    drawAnnotations(svg, marks, { tune, width, height, notes: notePositions(marks, tune, svg) });
    addSvg(svg, "metadata", {}, metadataOf(abc, tuneIndex));
    return { host, svg, ...sizeOfDrawing(svg), tune, dispose };
  } catch (error) {
    dispose();
    throw error;
  }
}

function sizeOfDrawing(svg: SVGSVGElement): { width: number; height: number } {
  const { width, height } = svg.viewBox.baseVal;
  if (width > 0 && height > 0) return { width, height };
  return svg.getBBox();
}

export function validateScoreExportGeometry(width: number, height: number): void {
  if (!(width > 0 && height > 0 && Number.isFinite(width + height))) {
    throw new Refusal("Invalid score export dimensions");
  }
  if (width > WIDEST || height > HIGHEST) throw new Refusal("Score exceeds export dimension safety limit");
}

const TEXT_STYLES = ["font-family", "font-size", "font-weight", "font-style", "fill", "text-anchor"] as const;

/** All styles are read before any is written: else the page would compute them anew for each text. */
function makeSelfContained(svg: SVGSVGElement, width: number, height: number): void {
  svg.setAttribute("xmlns", "http://www.w3.org/2000/svg");
  svg.setAttribute("viewBox", `0 0 ${width} ${height}`);
  svg.setAttribute("width", String(width));
  svg.setAttribute("height", String(height));
  svg.setAttribute("style", "color:black;background:white");
  const texts = [...svg.querySelectorAll<SVGElement>("text, tspan")];
  const styles = new Map<Element | null, string[]>();
  for (const text of texts) {
    const style = getComputedStyle(text);
    styles.set(
      text,
      TEXT_STYLES.map((name) => style.getPropertyValue(name)),
    );
  }
  for (const text of texts) {
    text.removeAttribute("style");
    // A line of a text inherits what it doesn't change.
    const inherited = styles.get(text.parentElement);
    for (const [place, value] of styles.get(text)?.entries() ?? []) {
      const name = TEXT_STYLES[place];
      if (name && value && value !== inherited?.[place]) text.setAttribute(name, value);
    }
  }
}

function notePositions(marks: readonly Annotation[], tune: ParsedTune, svg: SVGSVGElement) {
  const isNeeded = marks.some(({ anchor }) => anchor);
  // The page's zoom is taken out of each place that is measured, but it doesn't act here.
  const scale = uiScale();
  return new Map(
    (isNeeded ? visualNoteAnchors([tune], svg) : []).map(({ start, x, y }) => [
      start,
      { x: x * scale, y: y * scale },
    ]),
  );
}

/** With all tunes and marks, so that the project can be taken up again from the drawing. */
function metadataOf(abc: string, tuneIndex: number): string {
  const { version } = Velmora;
  const record = { application: "Velmora", version, tuneIndex, abc, annotations: annotations.annos };
  // The other characters that XML can't hold are escaped in JSON anyway.
  return JSON.stringify(record).replace(/[\ufffe\uffff]/g, (character) =>
    character === "\ufffe" ? "\\ufffe" : "\\uffff",
  );
}
