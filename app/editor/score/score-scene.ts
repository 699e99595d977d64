/**
 * Finishes an engraved drawing: nothing of it is cut off, it has its display scale, and the chord grid stands above the
 * music or in its place. Exported pages go through the same steps, without any style sheet.
 */
import { scoreLayoutState } from "../model/page/state/score-layout";
import type { ParsedTune } from "../notation/elements";
import { type ChordMeasure, writtenChordMeasures } from "./chord-measures";
import { checkedRenderOptions, type RenderOptions } from "./render-options";

/** Pixels beyond the ink. */
const INK_MARGIN = 15;
/** What an SVG says about itself stays at its top. */
const NOT_DRAWN = "defs, title, desc";

/** The grid in pixels at scale 1. */
const GRID_FONT = "Arial, sans-serif";
const GRID_FONT_SIZE = 13;
const GRID_MARGIN = 10;
const NARROWEST_CELL = 160;
const MOST_COLUMNS = 4;
const TEXT_INSET = 7;
/** The number and the repeat sign of a measure are smaller than its chords. */
const SMALL = 0.85;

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

/** A line can be wider than the staves were asked to be. */
function showAllInk(svg: SVGSVGElement): void {
  const ink = svg.getBBox();
  const [width, height] = sizeOf(svg);
  setSize(
    svg,
    Math.max(width, Math.ceil(ink.x + ink.width + INK_MARGIN)),
    Math.max(height, Math.ceil(ink.y + ink.height + INK_MARGIN)),
  );
}

function enlarge(svg: SVGSVGElement, scale: number): void {
  const [width, height] = sizeOf(svg);
  if (!(width > 0 && height > 0)) return;
  wrapDrawing(svg, `${NOT_DRAWN}, style`, { "data-velmora": "notation-scale", transform: `scale(${scale})` });
  setSize(svg, width * scale, height * scale);
}

function sizeOf(svg: SVGSVGElement): [width: number, height: number] {
  return [Number(svg.getAttribute("width")) || 0, Number(svg.getAttribute("height")) || 0];
}

function setSize(svg: SVGSVGElement, width: number, height: number): void {
  setAttributes(svg, { width, height, viewBox: `0 0 ${width} ${height}` });
}

function wrapDrawing(svg: SVGSVGElement, kept: string, attributes: Attributes): SVGGElement {
  const drawn = [...svg.children].filter((child) => !child.matches(kept));
  const group = add(svg, "g", attributes);
  group.append(...drawn);
  return group;
}

// ---------------------------------------------------------------- chord grid

interface Grid {
  scale: number;
  columns: number;
  cellWidth: number;
  fontSize: number;
  lineHeight: number;
}

interface Cell extends ChordMeasure {
  lines: string[];
}

interface Row {
  height: number;
  cells: Cell[];
}

function addChordGrid(
  svg: SVGSVGElement,
  measures: readonly ChordMeasure[],
  scale: number,
  { fontScale, chordGrid }: RenderOptions,
): void {
  const [width, height] = sizeOf(svg);
  if (!(width > 0 && height > 0)) return;
  const room = width - 2 * GRID_MARGIN;
  const fitting = Math.floor(room / (NARROWEST_CELL * scale * fontScale));
  const columns = Math.min(Math.max(1, fitting), MOST_COLUMNS);
  const fontSize = GRID_FONT_SIZE * scale * fontScale;
  const grid = { scale, columns, cellWidth: room / columns, fontSize, lineHeight: 1.4 * fontSize };
  const rows = layOutRows(measures, grid, textMeter(svg.ownerDocument, fontSize));
  const gridHeight = rows.reduce((sum, row) => sum + row.height, 2 * GRID_MARGIN);

  const isAlone = chordGrid === "noMusic";
  const transform = `translate(0 ${gridHeight})`;
  const music = wrapDrawing(svg, NOT_DRAWN, { "data-velmora": "music", transform });
  if (isAlone) music.setAttribute("display", "none");
  drawGrid(svg, rows, grid);
  svg.dataset.chordGrid = chordGrid;
  setSize(svg, width, isAlone ? gridHeight : height + gridHeight);
}

function layOutRows(measures: readonly ChordMeasure[], grid: Grid, widthOf: TextMeter): Row[] {
  const cells = measures.map((measure): Cell => {
    const lines = measure.chords.flatMap((chord) => wrap(labelOf(chord), grid.cellWidth - 18, widthOf));
    return { ...measure, lines: lines.length > 0 ? lines : ["—"] };
  });
  const rows: Row[] = [];
  for (let start = 0; start < cells.length; start += grid.columns) {
    const row = cells.slice(start, start + grid.columns);
    const mostLines = Math.max(...row.map(({ lines }) => lines.length));
    rows.push({ cells: row, height: grid.lineHeight * (1 + mostLines) + 12 });
  }
  return rows;
}

/** Beats count from 1. */
function labelOf({ beat, name }: ChordMeasure["chords"][number]): string {
  const count = beat + 1;
  const isWhole = Math.abs(count - Math.round(count)) < 1e-7;
  return `${isWhole ? Math.round(count) : count.toFixed(2)}: ${name}`;
}

/** Between any two characters: a long name has no better place, and is never cut off. */
function wrap(label: string, width: number, widthOf: TextMeter): string[] {
  const lines = [""];
  for (const character of label) {
    const line = lines.at(-1) ?? "";
    if (line && widthOf(line + character) > width) lines.push(character);
    else lines[lines.length - 1] = line + character;
  }
  return lines;
}

type TextMeter = (text: string) => number;

function textMeter(document: Document, fontSize: number): TextMeter {
  const canvas = document.createElement("canvas").getContext("2d");
  if (!canvas) return (text) => 0.6 * fontSize * text.length;
  canvas.font = `${fontSize}px ${GRID_FONT}`;
  return (text) => canvas.measureText(text).width;
}

function drawGrid(svg: SVGSVGElement, rows: readonly Row[], grid: Grid): void {
  const { cellWidth, fontSize, lineHeight, scale } = grid;
  const group = add(svg, "g", {
    "data-velmora": "chord-grid",
    "font-family": GRID_FONT,
    "font-size": fontSize,
    fill: "currentColor",
    stroke: "none",
  });
  const border = { fill: "none", stroke: "currentColor", "stroke-width": Math.max(0.5, scale) };
  const small = { "font-size": SMALL * fontSize };
  let y = GRID_MARGIN;
  for (const { cells, height } of rows) {
    for (const [column, { number, ending, lines, bar }] of cells.entries()) {
      const x = GRID_MARGIN + column * cellWidth;
      const write = (text: string, line: number, attributes: Attributes = {}) => {
        add(group, "text", { x: x + TEXT_INSET, y: y + lineHeight * line, ...attributes }).textContent = text;
      };
      add(group, "rect", { x, y, width: cellWidth, height, ...border });
      write(ending ? `${number} [${ending}]` : String(number), 1, { ...small, opacity: 0.8 });
      for (const [index, line] of lines.entries()) write(line, index + 2);
      if (bar.includes("repeat")) {
        const sign = bar === "bar_left_repeat" ? "|:" : ":|";
        write(sign, 1, { ...small, x: x + cellWidth - 6, "text-anchor": "end" });
      }
    }
    y += height;
  }
}

// ---------------------------------------------------------------- SVG

type Attributes = Readonly<Record<string, string | number>>;

function add<Name extends keyof SVGElementTagNameMap>(
  parent: SVGElement,
  name: Name,
  attributes: Attributes,
): SVGElementTagNameMap[Name] {
  const node = parent.ownerDocument.createElementNS("http://www.w3.org/2000/svg", name);
  setAttributes(node, attributes);
  parent.append(node);
  return node;
}

function setAttributes(node: SVGElement, attributes: Attributes): void {
  for (const [name, value] of Object.entries(attributes)) node.setAttribute(name, String(value));
}
