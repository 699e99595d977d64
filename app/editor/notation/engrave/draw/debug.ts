/** Shows what the layout computed: boxes around the elements, and the bands above and below a staff. */
import { type NamedHeight, STEP } from "../constants";
import type { SystemElement, VoiceColumn } from "../elements/system";
import type { PaperRenderer } from "../renderer";
import type { DrawnStaff } from "../types";

/**
 * Makes the results of the layout visible as translucent boxes and dotted lines, as far as
 * showDebug asks for them. For a staff, "box" frames the elements of its voices, while "grid" adds
 * a line at its top, its original extent and its bands. Heights arrive in steps and are converted
 * to pixels before the boxes reach paintDebugBox. These colours are handed out in turn to the
 * bands that get painted.
 */
const BAND_COLORS = [
  "rgb(207,27,36)",
  "rgb(168,214,80)",
  "rgb(110,161,224)",
  "rgb(191,119,218)",
  "rgb(195,30,151)",
  "rgb(31,170,177)",
  "rgb(220,166,142)",
];

/**
 * The order decides which colour a band gets. Labels are the first four letters, so the bands
 * above and below share one, such as "chor".
 */
const BANDS: readonly NamedHeight[] = [
  "chordHeightAbove",
  "chordHeightBelow",
  "dynamicHeightAbove",
  "dynamicHeightBelow",
  "endingHeightAbove",
  "lyricHeightAbove",
  "lyricHeightBelow",
  "partHeightAbove",
  "tempoHeightAbove",
  "volumeHeightAbove",
  "volumeHeightBelow",
];

/**
 * In pixels, with y at the upper edge. The fields go to the drawing as attributes under these
 * names.
 */
export interface DebugBox {
  x: number;
  y: number;
  width: number;
  height: number;
  stroke?: string;
  "stroke-opacity"?: number;
  fill?: string;
  "fill-opacity"?: number;
}

/** Marks one staff, with the cursor at its step 0. */
export function paintStaffDebug(renderer: PaperRenderer, system: SystemElement, staff: DrawnStaff): void {
  const { showDebug } = renderer;
  if (showDebug?.includes("box")) paintElementBoxes(renderer, system.voices, staff.voices);
  if (!showDebug?.includes("grid")) return;
  paintDottedLine(renderer, renderer.y - staff.top * STEP, "#0000ff");
  const { originalTop, originalBottom } = staff;
  // Compared with undefined because 0 is a valid step. Without both values the bands are left out
  // too.
  if (originalTop === undefined || originalBottom === undefined) return;
  const color = renderer.foregroundColor;
  paintDebugBox(renderer, {
    ...staffBox(renderer, originalTop, originalTop - originalBottom),
    fill: color,
    stroke: color,
    "fill-opacity": 0.1,
    "stroke-opacity": 0.1,
  });
  paintBands(renderer, staff);
}

/** Across the staff width, at a height of the drawing. */
export function paintDottedLine(renderer: PaperRenderer, y: number, stroke: string): void {
  const x1 = renderer.padding.left;
  renderer.paper.dottedLine({ x1, x2: x1 + renderer.controller.width, y1: y, y2: y, stroke });
}

function paintBands(renderer: PaperRenderer, staff: DrawnStaff): void {
  const { chordLines } = staff.specialY;
  let drawn = 0;
  for (const band of BANDS) {
    const position = staff.positionY?.[band];
    // A band without a position, or at position 0, is skipped and uses up no colour.
    if (!position) continue;
    // specialY holds the height of one lane, and chords can take several: three lanes make the box
    // three times as high. A count of 0 is treated as one lane below.
    const lanes =
      band === "chordHeightAbove" ? chordLines.above : band === "chordHeightBelow" ? chordLines.below : 1;
    // The counter goes up after use and wraps around, so the eighth band painted has the first
    // colour again.
    const color = BAND_COLORS[drawn++ % BAND_COLORS.length];
    const box = {
      ...staffBox(renderer, position, staff.specialY[band] * (lanes || 1)),
      fill: color,
      stroke: color,
      "fill-opacity": 0.4,
      "stroke-opacity": 0.4,
    };
    paintDebugBox(renderer, box, band.slice(0, 4));
  }
}

/**
 * Takes the upper edge as a step and the height as a number of steps, and spans the full staff
 * width.
 */
function staffBox(renderer: PaperRenderer, top: number, steps: number): DebugBox {
  return {
    x: renderer.padding.left,
    y: renderer.calcY(top),
    width: renderer.controller.width,
    height: steps * STEP,
  };
}

export function paintDebugBox(renderer: PaperRenderer, box: DebugBox, label?: string): void {
  renderer.paper.rectBeneath({ ...box });
  if (!label) return;
  const color = "rgba(0,0,255,.4)";
  renderer.paper.text(label, {
    x: 0,
    y: box.y + 7,
    "text-anchor": "start",
    "font-size": "14px",
    fill: color,
    stroke: color,
  });
}

export function paintElementBoxes(
  renderer: PaperRenderer,
  voices: readonly VoiceColumn[],
  indices: readonly number[],
): void {
  // An index without a voice adds nothing.
  const elements = indices.flatMap((index) => voices[index]?.children ?? []);
  for (const element of elements) {
    if (element.invisible) continue;
    const { x, w, t, b } = element.getFixedCoords();
    // An element without a vertical extent is skipped together with its children.
    if (t === undefined || b === undefined) continue;
    paintDebugBox(renderer, {
      x,
      y: renderer.calcY(t),
      width: w,
      height: (t - b) * STEP,
      fill: "#88e888",
      "fill-opacity": 0.4,
      stroke: "#4aa93d",
      "stroke-opacity": 0.8,
    });
    for (const child of element.children) {
      if (child.type === "TempoElement") continue;
      const extent = child.getChordDim();
      if (!extent) continue;
      // The font size stands in for the height of the text. Without dimensions it is 0, which
      // leaves a flat box and no shift by lane.
      const size = child.dim?.font.size ?? 0;
      paintDebugBox(renderer, {
        x: extent.left,
        y: renderer.calcY(child.pitch ?? 0) + size * child.getLane(),
        width: extent.right - extent.left,
        height: size,
        fill: "none",
        stroke: "#4aa93d",
        "stroke-opacity": 0.8,
      });
    }
  }
}
