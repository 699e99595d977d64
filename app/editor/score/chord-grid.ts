/** Draws the chord symbols of a tune as a table with a cell for each measure. */
import type { RenderOptions } from "../state/render-options";
import type { ChordMeasure } from "./chord-measures";
import { type Attributes, addSvg, setSize, sizeOf, wrapDrawing } from "./svg";

/** The grid in pixels at scale 1. */
const GRID_FONT = "Arial, sans-serif";
const GRID_FONT_SIZE = 13;
const GRID_MARGIN = 10;
/**
 * Grows with the scale and the font scale before it is compared with the room.
 */
const NARROWEST_CELL = 160;
const MOST_COLUMNS = 4;
const TEXT_INSET = 7;
/** The number and the repeat sign of a measure are smaller than its chords. */
const SMALL = 0.85;

/**
 * Lengths here are already scaled: cell width from the drawing's width, font size and line height
 * from the scale and the font scale.
 */
interface Grid {
  scale: number;
  columns: number;
  cellWidth: number;
  fontSize: number;
  lineHeight: number;
}

/**
 * Holds at least one line, since a measure without chords gets a dash.
 */
interface Cell extends ChordMeasure {
  lines: string[];
}

interface Row {
  height: number;
  cells: Cell[];
}

/** Above the music, or in its place. */
export function addChordGrid(
  svg: SVGSVGElement,
  measures: readonly ChordMeasure[],
  scale: number,
  { fontScale, chordGrid }: RenderOptions,
): void {
  // A size that is zero or not a number fails this test too, and the drawing stays as it is.
  const [width, height] = sizeOf(svg);
  if (!(width > 0 && height > 0)) return;
  const room = width - 2 * GRID_MARGIN;
  // A drawing 740 wide at scale 1 has room for 720 / 160 = 4.5 cells, so 4 columns of 180. Below
  // one cell's width there is still one column, which also keeps the division by the columns
  // valid.
  const fitting = Math.floor(room / (NARROWEST_CELL * scale * fontScale));
  const columns = Math.min(Math.max(1, fitting), MOST_COLUMNS);
  const fontSize = GRID_FONT_SIZE * scale * fontScale;
  const grid = { scale, columns, cellWidth: room / columns, fontSize, lineHeight: 1.4 * fontSize };
  // Rows are laid out before anything is drawn, because their summed height decides how far the
  // music moves down.
  const rows = layOutRows(measures, grid, textMeter(svg.ownerDocument, fontSize));
  const gridHeight = rows.reduce((sum, row) => sum + row.height, 2 * GRID_MARGIN);

  const isAlone = chordGrid === "noMusic";
  const transform = `translate(0 ${gridHeight})`;
  // The grid is added after the music has been wrapped, so it stays outside the group that is
  // shifted down and, for "noMusic", hidden.
  const music = wrapDrawing(svg, "defs, title, desc", { "data-velmora": "music", transform });
  if (isAlone) music.setAttribute("display", "none");
  drawGrid(svg, rows, grid);
  svg.dataset.chordGrid = chordGrid;
  setSize(svg, width, isAlone ? gridHeight : height + gridHeight);
}

function layOutRows(measures: readonly ChordMeasure[], grid: Grid, widthOf: TextMeter): Row[] {
  const cells = measures.map((measure): Cell => {
    // Each chord starts a line of its own. Text begins 7 pixels inside the cell, so taking off 18
    // leaves 11 free at the right.
    const lines = measure.chords.flatMap((chord) => wrap(labelOf(chord), grid.cellWidth - 18, widthOf));
    return { ...measure, lines: lines.length > 0 ? lines : ["—"] };
  });
  const rows: Row[] = [];
  for (let start = 0; start < cells.length; start += grid.columns) {
    const row = cells.slice(start, start + grid.columns);
    const mostLines = Math.max(...row.map(({ lines }) => lines.length));
    // The extra line is for the measure number. With a line height of 18.2, a row whose fullest
    // cell has two lines is 3 × 18.2 + 12 = 66.6 high, and its other cells share that height.
    rows.push({ cells: row, height: grid.lineHeight * (1 + mostLines) + 12 });
  }
  return rows;
}

/** Beats count from 1. */
function labelOf({ beat, name }: ChordMeasure["chords"][number]): string {
  // Summed note lengths carry rounding noise, so a count within 1e-7 of a whole number is written
  // as one: beat 2 gives "3: D7", beat 0.5 gives "1.50: D7".
  const count = beat + 1;
  const isWhole = Math.abs(count - Math.round(count)) < 1e-7;
  return `${isWhole ? Math.round(count) : count.toFixed(2)}: ${name}`;
}

/** Between any two characters: a long name has no better place, and is never cut off. */
function wrap(label: string, width: number, widthOf: TextMeter): string[] {
  const lines = [""];
  for (const character of label) {
    const line = lines.at(-1) ?? "";
    // An empty line takes its character even if that is too wide, so no line stays empty and the
    // loop moves on in the narrowest cell.
    if (line && widthOf(line + character) > width) lines.push(character);
    else lines[lines.length - 1] = line + character;
  }
  return lines;
}

type TextMeter = (text: string) => number;

function textMeter(document: Document, fontSize: number): TextMeter {
  const canvas = document.createElement("canvas").getContext("2d");
  // Without a canvas the width is estimated: ten characters at size 13 count as 78 pixels.
  if (!canvas) return (text) => 0.6 * fontSize * text.length;
  // Must name the same font and size as the group in the drawing, or lines would break at the
  // wrong width.
  canvas.font = `${fontSize}px ${GRID_FONT}`;
  return (text) => canvas.measureText(text).width;
}

function drawGrid(svg: SVGSVGElement, rows: readonly Row[], grid: Grid): void {
  const { cellWidth, fontSize, lineHeight, scale } = grid;
  const group = addSvg(svg, "g", {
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
      // Lines count from 1 and give the baseline below the top of the row. The attributes come
      // last, so a caller can replace the x set here, as the repeat sign does.
      const write = (text: string, line: number, attributes: Attributes = {}) => {
        addSvg(group, "text", { x: x + TEXT_INSET, y: y + lineHeight * line, ...attributes }, text);
      };
      addSvg(group, "rect", { x, y, width: cellWidth, height, ...border });
      write(ending ? `${number} [${ending}]` : String(number), 1, { ...small, opacity: 0.8 });
      for (const [index, line] of lines.entries()) write(line, index + 2);
      if (bar.includes("repeat")) {
        // The bar is the one behind the measure, so its sign stands at the right edge of the cell,
        // on the line of the number.
        const sign = bar === "bar_left_repeat" ? "|:" : ":|";
        write(sign, 1, { ...small, x: x + cellWidth - 6, "text-anchor": "end" });
      }
    }
    y += height;
  }
}
