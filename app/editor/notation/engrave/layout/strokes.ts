/** Puts the strokes of tremolos through the stems of their notes, or where a stem would be. */
import { highestHead, lowestHead, RelativeElement, type ScoreElement } from "../elements/element";
import { countStrokes, roomForStrokes, STROKE_DISTANCE } from "../elements/strokes";
import type { VoiceColumn } from "../elements/system";
import { type GlyphName, GlyphTable } from "../glyphs/table";

const STROKE: GlyphName = "scripts.stroke";

/** To be called when the beams have their places. */
export function addStrokes(voice: VoiceColumn): void {
  const [width, thickness] = [GlyphTable.getSymbolWidth(STROKE), GlyphTable.symbolHeightInPitches(STROKE)];
  for (const element of voice.children) {
    const count = countStrokes(element.abcelem);
    if (!count) continue;
    const { x, step } = placeOfStrokes(element, count);
    for (let stroke = 0; stroke < count; stroke++) {
      const pitch = step + STROKE_DISTANCE * (stroke - (count - 1) / 2);
      const piece = new RelativeElement(STROKE, x - width / 2, 0, pitch, { thickness });
      piece.setX(element.x);
      element.addFixed(piece);
    }
    voice.adjustRange(element);
  }
}

/** In the middle of a plain stem, else at the heads, where flag and beams leave room. `x` counts from the element's. */
function placeOfStrokes(element: ScoreElement, count: number): { x: number; step: number } {
  const { heads, right, beam } = element;
  const isUp = heads[0]?.stemDir === "up";
  const side = isUp ? 1 : -1;
  const { pitch = 0, dx = 0, w = 0 } = (isUp ? highestHead(element) : lowestHead(element)) ?? {};
  // Those of grace notes stand in front.
  const own = right.filter((piece) => piece.dx >= 0);
  const stem = own.find(({ type }) => type === "stem");
  const isPlain = !beam && !own.some(({ c }) => c?.startsWith("flags."));
  const end = (isPlain ? stem?.pitch2 : undefined) ?? pitch + side * roomForStrokes(count);
  return { x: stem?.dx ?? dx + w / 2, step: (pitch + side + end) / 2 };
}
