/**
 * Finishes an engraved drawing: nothing of it is cut off, it has its display scale, and the chord grid stands above the
 * music or in its place. Exported pages go through the same steps, without any style sheet.
 */
import type { ParsedTune } from "../notation/tune-record";
import { checkedRenderOptions, type RenderOptions } from "../state/render-options";
import { scoreLayoutState } from "../state/score-layout";
import { addChordGrid } from "./chord-grid";
import { type ChordMeasure, writtenChordMeasures } from "./chord-measures";
import { setSize, sizeOf, wrapDrawing } from "./svg";

/** Pixels beyond the ink. */
const INK_MARGIN = 15;

/** `chords`: those to show, when the drawing is one page of the tune. */
export function decorateScoreScene(
  tune: ParsedTune | undefined,
  svg: SVGSVGElement | null,
  renderOptions: Partial<RenderOptions> = scoreLayoutState.renderOptions,
  chords?: readonly ChordMeasure[],
): void {
  if (!tune || !svg) return;
  const options = checkedRenderOptions(renderOptions);
  Object.assign(svg.style, { display: "block", flex: "none", maxWidth: "none" });
  const scale = tune.velmoraDisplayScale ?? options.scale;
  showAllInk(svg);
  if (scale !== 1) enlarge(svg, scale);
  if (options.chordGrid === "none") return;

  const measures = chords ?? writtenChordMeasures(tune);
  if (measures.length > 0) addChordGrid(svg, measures, scale, options);
  else svg.dataset.chordGrid = "unavailable";
}

/** A line can be wider than the staves were asked to be. What reaches into the margin alone changes nothing. */
function showAllInk(svg: SVGSVGElement): void {
  const ink = svg.getBBox();
  const [width, height] = sizeOf(svg);
  const sizeFor = (size: number, end: number) => (end > size ? Math.ceil(end + INK_MARGIN) : size);
  setSize(svg, sizeFor(width, ink.x + ink.width), sizeFor(height, ink.y + ink.height));
}

function enlarge(svg: SVGSVGElement, scale: number): void {
  const [width, height] = sizeOf(svg);
  if (!(width > 0 && height > 0)) return;
  wrapDrawing(svg, "defs, title, desc, style", {
    "data-velmora": "notation-scale",
    transform: `scale(${scale})`,
  });
  setSize(svg, width * scale, height * scale);
}
