/** Builds a new text from small replacements that all refer to the text as it was. */
import { Refusal } from "../languages/refusal";
import { measured } from "../measured";
import { applyChanges, type TextChange } from "../notation/transpose/text-change";

/** `end` equal to `start` inserts. */
export type TextPatch = TextChange;

/**
 * Fails with a sentence for the user when two patches touch the same characters. Equal patches count once: a passage
 * that is played several times gives one for each playing.
 */
export const applyTextPatches = measured(
  "editing",
  "applyTextPatches",
  (source: string, patches: readonly TextPatch[]): string => {
    const distinct = distinctPatches(source, patches);
    // Where an insertion meets a replacement at one place, the inserted text comes first.
    distinct.sort((one, other) => one.start - other.start || one.end - other.end);
    let done = 0;
    for (const { start, end } of distinct) {
      if (start < done) throw new Refusal("Overlapping edits: source left intact");
      done = end;
    }
    return applyChanges(source, distinct);
  },
);

function distinctPatches(source: string, patches: readonly TextPatch[]): TextPatch[] {
  const bySpan = new Map<string, TextPatch>();
  for (const patch of patches) {
    const { start, end, text } = patch;
    const isInside = Number.isInteger(start) && Number.isInteger(end) && 0 <= start && end <= source.length;
    if (!isInside || end < start) throw new Refusal("Invalid source mapping; edit cancelled");
    const span = `${start}:${end}`;
    const earlier = bySpan.get(span);
    if (earlier && earlier.text !== text) {
      throw new Refusal("This repeated source element received conflicting edits");
    }
    bySpan.set(span, patch);
  }
  return [...bySpan.values()];
}
