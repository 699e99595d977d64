/** Puts chord symbols and annotations that would overlap into lanes above one another. */

import type { RelativeElement } from "../elements/element";
import type { VoiceColumn } from "../elements/system";

export function assignChordLanes(voice: VoiceColumn): void {
  // The pixels up to which each lane is taken.
  const above = [0];
  const below = [0];
  const textsAbove: RelativeElement[] = [];
  for (const { children } of voice.children) {
    const pieces = children.filter((piece) => piece.type !== "TempoElement");
    const over = pieces.filter((piece) => piece.chordHeightAbove);
    const under = pieces.filter((piece) => piece.chordHeightBelow).reverse();
    for (const piece of over) place(piece, above);
    for (const piece of under) place(piece, below);
    textsAbove.push(...over);
  }
  if (above.length > 1) for (const piece of textsAbove) piece.invertLane(above.length);

  // Voices of one staff share its bands.
  const lines = voice.staff?.specialY.chordLines;
  if (!lines) return;
  lines.above = Math.max(lines.above, above.length);
  lines.below = Math.max(lines.below, below.length);
}

function place(piece: RelativeElement, lanes: number[]): void {
  const extent = piece.getChordDim();
  if (!extent) return;
  const free = lanes.findIndex((end) => end < extent.left);
  const lane = free < 0 ? lanes.length : free;
  lanes[lane] = extent.right;
  if (lane > 0) piece.putChordInLane(lane);
}
