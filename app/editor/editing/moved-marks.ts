/** Keeps marks with their notes where the page itself writes something in front of them. */
import type { TextPatch } from "../model/text-patches";
import type { Annotation } from "../state/annotations";

/** `patches` are what changes the text. A mark whose note goes with them stays where it is seen. */
export function movedMarks(marks: readonly Annotation[], patches: readonly TextPatch[]): Annotation[] {
  return marks.map((mark) => {
    const { anchor, ...free } = mark;
    if (!anchor) return mark;
    const before = patches.filter(({ start }) => start <= anchor.start);
    if (before.some(({ end }) => end > anchor.start)) return free;
    const shift = before.reduce((sum, { start, end, text }) => sum + text.length - (end - start), 0);
    return { ...mark, anchor: { ...anchor, start: anchor.start + shift } };
  });
}
