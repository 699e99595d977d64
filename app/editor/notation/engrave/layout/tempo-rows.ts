/** Keeps the tempo marks of a voice apart, and inside the page. */
import type { VoiceColumn } from "../elements/system";

/** Pixels between two marks in a row. */
const GAP = 10;

/** To be called when the elements have their places. `end` is the right margin in pixels. */
export function placeTempoMarks(voice: VoiceColumn, end: number): void {
  // The pixels up to which each row is taken.
  const rows: number[] = [];
  for (const element of voice.children) {
    for (const mark of element.children) {
      if (mark.type !== "TempoElement") continue;
      mark.setX(Math.max(voice.startx, Math.min(mark.x, end - mark.width)));
      const free = rows.findIndex((taken) => taken + GAP <= mark.x);
      mark.row = free < 0 ? rows.length : free;
      rows[mark.row] = mark.x + mark.width;
      element.setLimit("tempoHeightAbove", {
        tempoHeightAbove: mark.totalHeightInPitches * (mark.row + 1),
      });
    }
  }
}
