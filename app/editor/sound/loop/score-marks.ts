/** Marks the A/B passage in the engraved score. Everything is measured before anything is drawn. */
import { knownABCModel } from "../../editing";
import type { Slot } from "../../model/model-types";
import { isViewVisible } from "../../platform";
import { addSvg } from "../../score";
import { followState } from "../../state/follow";

/** A written note or rest with its box, in units of its drawing. */
interface PlacedSlot {
  /**
   * Kept with the box because `markerAt` needs its beats to place a marker within it.
   */
  readonly slot: Slot;
  readonly svg: SVGSVGElement;
  readonly system: number;
  readonly left: number;
  readonly right: number;
  readonly top: number;
  readonly bottom: number;
}

interface Marker {
  readonly letter: string;
  readonly svg: SVGSVGElement;
  readonly x: number;
  readonly top: number;
  readonly bottom: number;
}

/**
 * Has no system of its own; the key under which a range is collected tells systems apart.
 */
type Range = Pick<PlacedSlot, "svg" | "left" | "right" | "top" | "bottom">;

/**
 * In beats. Keeps notes that merely touch A or B from counting as inside through rounding.
 */
const ROUNDING = 1e-9;
/** Units of the drawing around the notes of the passage. */
const PADDING = { left: 5, right: 6, top: 8, bottom: 8 };
/**
 * How far the line reaches beyond the note, and how far the letter stands to the right of the line
 * and below its top.
 */
const MARKER = { above: 13, below: 10, letter: 3 };
/** A narrow note still has room for a place within it. */
const LEAST_WIDTH = 18;

/** Drawings that hold marks. */
const roots = new Set<SVGSVGElement>();

/** The marks of before go in any case. */
export function drawScoreMarks(a: number | undefined, b: number | undefined): void {
  // Comes before the early return, so that a cleared passage or a hidden score loses its marks as
  // well.
  for (const svg of roots) for (const mark of svg.querySelectorAll("[data-r7-loop]")) mark.remove();
  roots.clear();
  const music = knownABCModel();
  if (!music || !isViewVisible("score") || (a === undefined && b === undefined)) return;

  const ranges = new Map<string, Range>();
  const markers = new Map<string, Marker>();
  const drawings: SVGSVGElement[] = [];
  for (const { index, slots = [] } of music.tracks) {
    for (const [place, slot] of slots.entries()) {
      const isInside =
        a !== undefined && b !== undefined && slot.endBeat > a + ROUNDING && slot.beat < b - ROUNDING;
      // A belongs to the note that begins there, B to the note that ends there. At a border on
      // beat 4, A takes the note after it and B the one before.
      const holdsA = a !== undefined && slot.beat - ROUNDING <= a && a < slot.endBeat - ROUNDING;
      const holdsB = b !== undefined && slot.beat + ROUNDING < b && b <= slot.endBeat + ROUNDING;
      if (!isInside && !holdsA && !holdsB) continue;
      const placed = measure(slot);
      if (!placed) continue;
      if (!drawings.includes(placed.svg)) drawings.push(placed.svg);
      if (isInside) {
        // One range for each drawing, track and system, so that a shade never spans two lines of
        // music.
        const key = `${drawings.indexOf(placed.svg)}:${index}:${placed.system}`;
        ranges.set(key, merged(ranges.get(key), placed));
      }
      for (const [letter, beat, holds] of [["A", a, holdsA] as const, ["B", b, holdsB] as const]) {
        // The score gets one A and one B, from the first track whose note could be measured.
        if (!holds || beat === undefined || markers.has(letter)) continue;
        markers.set(letter, markerAt(letter, beat, placed, slots[place + 1]));
      }
    }
  }
  // A loop of its own, because adding marks between measurements would make the browser lay the
  // drawing out again for the next box.
  for (const svg of drawings) {
    const own = <Item extends { svg: SVGSVGElement }>(items: Iterable<Item>) =>
      [...items].filter((item) => item.svg === svg);
    draw(svg, own(ranges.values()), own(markers.values()));
  }
}

/** Nothing for what isn't drawn, or can't be measured because its pane is hidden. */
function measure(slot: Slot): PlacedSlot | undefined {
  // The index finds a note by its place in the text, its start and end joined by a colon.
  const drawn = followState.scoreIndex.get(`${slot.start}:${slot.end}`);
  const node = drawn?.nodes[0];
  const svg = node?.ownerSVGElement;
  // Nodes of an earlier drawing may still be in the index but are no longer in the document.
  if (!drawn || !node?.isConnected || !svg || !isGraphics(node)) return undefined;
  const [ofNode, ofDrawing] = [node.getScreenCTM(), svg.getScreenCTM()];
  if (!ofNode || !ofDrawing?.a) return undefined;
  // Goes from the node to the screen and from there back into the drawing, so zoom and scrolling
  // cancel out.
  const toDrawing = ofDrawing.inverse().multiply(ofNode);
  const { x, y, width, height } = node.getBBox();
  const one = new DOMPoint(x, y).matrixTransform(toDrawing);
  const other = new DOMPoint(x + width, y + height).matrixTransform(toDrawing);
  // The corners are sorted, since a transform may swap left and right or top and bottom.
  return {
    slot,
    svg,
    system: drawn.system,
    left: Math.min(one.x, other.x),
    right: Math.max(one.x, other.x),
    top: Math.min(one.y, other.y),
    bottom: Math.max(one.y, other.y),
  };
}

const isGraphics = (node: SVGElement): node is SVGGraphicsElement => "getBBox" in node;

function merged(range: Range | undefined, { svg, left, right, top, bottom }: PlacedSlot): Range {
  // The infinities let the first note set all four sides. Notes from 40 to 60 and from 90 to 110
  // give a range from 35 to 116.
  return {
    svg,
    left: Math.min(range?.left ?? Number.POSITIVE_INFINITY, left - PADDING.left),
    right: Math.max(range?.right ?? Number.NEGATIVE_INFINITY, right + PADDING.right),
    top: Math.min(range?.top ?? Number.POSITIVE_INFINITY, top - PADDING.top),
    bottom: Math.max(range?.bottom ?? Number.NEGATIVE_INFINITY, bottom + PADDING.bottom),
  };
}

/** A place within a long note lies on its way to the next one. */
function markerAt(letter: string, beat: number, placed: PlacedSlot, next: Slot | undefined): Marker {
  const { slot, svg, system, left, top, bottom } = placed;
  const following = next && measure(next);
  const isBeside = following?.svg === svg && following.system === system;
  // The next note counts only on the same line of the same drawing; otherwise the note's own width
  // serves, or 18 units if that is more.
  const right = Math.max(placed.right, left + LEAST_WIDTH, isBeside ? following.left : left);
  // A slot without length holds neither A nor B, so this doesn't divide by zero. The limits catch
  // places that the rounding let in just outside the note.
  const share = Math.max(0, Math.min(1, (beat - slot.beat) / (slot.endBeat - slot.beat)));
  // For a note at 100 with the next at 160, a place a quarter of the way through lies at 115.
  const x = left + (right - left) * share;
  return { letter, svg, x, top: top - MARKER.above, bottom: bottom + MARKER.below };
}

function draw(svg: SVGSVGElement, ranges: readonly Range[], markers: readonly Marker[]): void {
  if (ranges.length > 0) {
    // All ranges of a drawing share one group, so they count as a single mark.
    const group = addSvg(svg, "g", { "data-r7-loop": "range" });
    for (const { left, right, top, bottom } of ranges) {
      addSvg(group, "rect", { x: left, y: top, width: right - left, height: bottom - top, rx: 3 });
    }
  }
  for (const { letter, x, top, bottom } of markers) {
    const group = addSvg(svg, "g", { "data-r7-loop": letter });
    addSvg(group, "line", { x1: x, x2: x, y1: top, y2: bottom });
    addSvg(group, "text", { x: x + MARKER.letter, y: top + MARKER.letter }, letter);
  }
  // Remembered so that the next call finds these marks and removes them.
  roots.add(svg);
}
