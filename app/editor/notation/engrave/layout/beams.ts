/** Draws up the beams of a voice: their slopes, the shorter beams, and the stems that end on them. */

import { MIDDLE_LINE, STEP } from "../constants";
import { type BeamElem, type BeamedElement, type BeamSegment, beamedPitches } from "../elements/beam";
import { highestHead, lowestHead, RelativeElement, ScoreElement } from "../elements/element";
import { countStrokes, roomForStrokes } from "../elements/strokes";
import { type GlyphName, GlyphTable } from "../glyphs/table";
import type { StemDirection } from "../types";
import { heightAt, STEM_WIDTH, stemEdges, stemHead } from "./beam-line";
import { addShorterBeams, depthOfShorterBeams, roomForShorterBeams } from "./shorter-beams";

export { interpolate } from "./beam-line";

/** Steps between the innermost beam and a rest. */
const REST_GAP = 0.5;
/** Steps between the innermost beam and a grace note or tremolo. */
const INNER_GAP = 0.5;
/** These rests reach a step further down than up. */
const HANGING_RESTS: ReadonlySet<string | null> = new Set<GlyphName>(["rests.16th", "rests.64th"]);

export function computeBeam(beam: BeamElem): void {
  const first = beam.elems[0];
  const last = beam.elems.at(-1);
  if (!first || !last || beam.allrests) return;
  const main = mainBeam(beam, first, last);
  if (!main) return;
  const shift = missingRoom(beam, main) * (beam.stemsUp ? 1 : -1);
  main.startY += shift;
  main.endY += shift;
  beam.addBeam(main);
  addShorterBeams(beam, main);
  for (const element of beam.elems) {
    if (beamedPitches(element.abcelem)?.rest) clearRest(beam, element, main);
    else addStem(beam, element, main);
  }
}

/** Moves a rest among the notes towards their heads, from space to space, until the beams are clear of it. */
function clearRest(beam: BeamElem, rest: BeamedElement, main: BeamSegment): void {
  const [head] = rest.heads;
  if (!(rest instanceof ScoreElement) || head?.top === undefined || head.bottom === undefined) return;
  const side = beam.stemsUp ? 1 : -1;
  const innerEdge = heightAt(main, head.x) - side * (1 + depthOfShorterBeams(beam) + REST_GAP);
  const drawn = GlyphTable.getYCorr(head.c ?? "") - (HANGING_RESTS.has(head.c) ? 1 : 0);
  const overlap = side * ((beam.stemsUp ? head.top : head.bottom) + drawn - innerEdge);
  if (overlap <= 0) return;
  rest.rise(-side * 2 * Math.ceil(overlap / 2));
}

function mainBeam(beam: BeamElem, first: BeamedElement, last: BeamedElement): BeamSegment | undefined {
  const { stemsUp } = beam;
  const start = stemEdges(first, stemsUp);
  const end = stemEdges(last, stemsUp);
  const firstPitches = beamedPitches(first.abcelem);
  const lastPitches = beamedPitches(last.abcelem);
  if (!start || !end || !firstPitches || !lastPitches) return undefined;

  const reference = stemsUp ? firstPitches.maxpitch : firstPitches.minpitch;
  const direction = stemsUp ? "up" : "down";
  let offset = graceFlagOffset(first, direction, reference, 0);
  offset = graceFlagOffset(last, direction, reference, offset);
  const reach = Math.max(beam.stemHeight, offset + 3) - 2 + roomForShorterBeams(beam);
  const { average, min = average, max = average } = beam;
  const middle = Math.round(stemsUp ? Math.max(average, max) + reach : Math.min(average, min) - reach);

  const steepest = beam.elems.length / 2;
  const difference = firstPitches.averagepitch - lastPitches.averagepitch;
  const slope = beam.isflat ? 0 : Math.max(-steepest, Math.min(steepest, difference));
  let startY = middle + Math.floor(slope / 2);
  let endY = middle + Math.floor(-slope / 2);
  // Stems of notes far from the staff reach its middle.
  if (!beam.isgrace && (stemsUp ? middle < MIDDLE_LINE : middle > MIDDLE_LINE)) {
    startY = MIDDLE_LINE;
    endY = MIDDLE_LINE;
  }
  const dy = (stemsUp ? STEP : -STEP) * (beam.isgrace ? 0.4 : 1);
  return { startX: start.left, endX: end.right, startY, endY, dy };
}

/** Steps that a beam must move away from its notes to be clear of what stands between: grace notes and tremolos. */
function missingRoom(beam: BeamElem, main: BeamSegment): number {
  const { elems, stemsUp } = beam;
  const side = stemsUp ? 1 : -1;
  const between = elems.flatMap((note, index) => {
    const head = stemsUp ? highestHead(note) : lowestHead(note);
    if (!(note instanceof ScoreElement) || !head) return [];
    const strokes = roomForStrokes(countStrokes(note.abcelem));
    const tremolo = strokes ? [{ x: head.x, step: (head.pitch ?? 0) + side * strokes }] : [];
    // The stems of grace notes go up. The notes' own aren't made yet.
    const stems = stemsUp && index > 0 ? note.children.filter(({ type }) => type === "stem") : [];
    return [...tremolo, ...stems.map(({ x, top = 0 }) => ({ x, step: top }))];
  });
  const depth = 1 + depthOfShorterBeams(beam) + INNER_GAP;
  return Math.max(0, ...between.map(({ x, step }) => side * (step - heightAt(main, x)) + depth));
}

/** Steps that the strokes through the stems of grace notes need beside the beam, and at least `offset`. */
export function graceFlagOffset(
  element: BeamedElement,
  direction: StemDirection,
  reference: number,
  offset: number,
): number {
  if (!(element instanceof ScoreElement)) return offset;
  let needed = offset;
  for (const piece of element.children) {
    if (piece.type !== "symbol" || piece.c !== "flags.ugrace") continue;
    const own =
      direction === "up" ? (piece.top ?? reference) - reference : reference - (piece.bottom ?? reference) + 7;
    needed = Math.max(needed, own);
  }
  return needed;
}

function addStem(beam: BeamElem, element: BeamedElement, main: BeamSegment): void {
  const { stemsUp } = beam;
  const head = stemHead(element, stemsUp);
  const owner = element instanceof ScoreElement ? element : beam.mainNote;
  if (!head || !owner) return;
  const side = stemsUp ? head.w : 0;
  // A stem that goes down ends inside the beam, which is thick towards the notes.
  const end = heightAt(main, head.x + side) - (stemsUp ? 0 : main.dy / (2 * STEP));
  const slash = head.c === "noteheads.slash.quarter" ? 1 : 0;
  const { minpitch = 0, maxpitch = 0 } = beamedPitches(element.abcelem) ?? {};
  const start = stemsUp ? minpitch + 0.2 + slash : maxpitch - 0.2 - slash;
  const stem = new RelativeElement(null, head.dx + side, 0, start, {
    type: "stem",
    pitch2: end,
    linewidth: stemsUp ? -STEM_WIDTH : STEM_WIDTH,
  });
  stem.setX(owner.x);
  owner.addRight(stem);
  // Slurs keep clear of the stems.
  for (const each of element.heads) each[stemsUp ? "highestVert" : "lowestVert"] = end;
}
