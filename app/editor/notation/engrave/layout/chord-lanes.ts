/** Puts chord symbols that would overlap into lanes above one another, and annotations into lanes beyond theirs. */

import type { RelativeElement } from "../elements/element";
import type { VoiceColumn } from "../elements/system";

/** Annotations that would run over the right margin end there. `end` is its place in pixels. */
export function keepTextsOnPage(voice: VoiceColumn, end: number): void {
  for (const piece of voice.children.flatMap(({ children }) => children)) {
    if (piece.type !== "text" || !piece.getChordDim()) continue;
    piece.x = Math.min(piece.x, Math.max(voice.startx, end - piece.realWidth));
  }
}

export function assignChordLanes(voice: VoiceColumn): void {
  const pieces = voice.children.map(({ children }) =>
    children.filter((piece) => piece.type !== "TempoElement"),
  );
  const textsAbove = pieces.flatMap((texts) => texts.filter((text) => text.chordHeightAbove));
  const textsBelow = pieces.flatMap((texts) => texts.filter((text) => text.chordHeightBelow).reverse());
  const above = fillLanes(textsAbove);
  const below = fillLanes(textsBelow);
  if (above > 1) for (const text of textsAbove) text.invertLane(above);

  // Voices of one staff share its bands.
  const lines = voice.staff?.specialY.chordLines;
  if (!lines) return;
  lines.above = Math.max(lines.above, above);
  lines.below = Math.max(lines.below, below);
}

/** Answers with the number of lanes. The first one is next to the staff. */
function fillLanes(texts: readonly RelativeElement[]): number {
  const chords = texts.filter(({ type }) => type === "chord");
  const others = texts.filter(({ type }) => type !== "chord");
  return placeFrom(placeFrom(0, chords), others);
}

/** Answers with the next free lane. */
function placeFrom(first: number, texts: readonly RelativeElement[]): number {
  // The pixels up to which each lane is taken.
  const ends: number[] = [];
  for (const text of texts) {
    const extent = text.getChordDim();
    if (!extent) continue;
    const free = ends.findIndex((end) => end < extent.left);
    const lane = free < 0 ? ends.length : free;
    ends[lane] = extent.right;
    if (first + lane > 0) text.putChordInLane(first + lane);
  }
  return first + ends.length;
}
