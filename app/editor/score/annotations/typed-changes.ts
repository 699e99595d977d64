/**
 * How marks get over what somebody types. A mark hangs on the letter of its note. When that is taken away, the mark waits
 * in the gap: notes that are written there take the places of those that have gone, one by one.
 */
import { lastAtOrBefore } from "../../model/tune-source";
import type { TextChange } from "../../platform";
import type { Annotation } from "../../state/annotations";
import { type Rewritten, rewrittenStretches } from "../text-changes";
import { gapOf, inGap } from "./list";
import { lettersBetween, lettersOfNote } from "./note-letters";

type Anchor = NonNullable<Annotation["anchor"]>;

export interface Gap {
  /** The text that has the gap: no other one has such a place. */
  readonly abc: string;
  readonly place: number;
  /** So many notes that have gone stood in front of the mark's own. */
  readonly order: number;
  readonly anchor: Anchor;
}

/** Takes marks from one text to the next. The last change comes first. */
export function markFollower(
  before: string,
  after: string,
  changes: readonly TextChange[],
): (mark: Annotation) => Annotation {
  const stretches = rewrittenStretches(changes);

  function followNote(mark: Annotation, anchor: Anchor): Annotation {
    const { start } = anchor;
    const letters = lettersOfNote(before, start);
    // A chord is there as long as one of its notes is.
    const letter = letters.find((place) => !isGone(place)) ?? letters[0] ?? start;
    const stretch = stretchAt(letter);
    if (!stretch) return mark;
    if (letter < stretch.end) return fillGap(mark, { abc: before, place: letter, order: 0, anchor }, stretch);
    // Where signs in front of the letter have changed, the next drawing tells where the note begins.
    const isWhole = start >= stretch.end;
    return {
      ...mark,
      anchor: { ...anchor, start: (isWhole ? start : letter) + stretch.newEnd - stretch.end },
    };
  }

  function fillGap(mark: Annotation, gap: Gap, { start, newStart, newEnd }: Rewritten): Annotation {
    const order = gap.order + lettersBetween(before, start, gap.place).length;
    const written = lettersBetween(after, newStart, newEnd);
    const letter = written[order];
    if (letter !== undefined) return { ...mark, anchor: { ...gap.anchor, start: letter } };
    const { anchor, ...free } = mark;
    return inGap(free, { ...gap, abc: after, place: newEnd, order: order - written.length });
  }

  function followGap(mark: Annotation, gap: Gap): Annotation {
    const stretch = stretchAt(gap.place);
    if (stretch && gap.place <= stretch.end) return fillGap(mark, gap, stretch);
    const place = gap.place + (stretch ? stretch.newEnd - stretch.end : 0);
    return inGap({ ...mark }, { ...gap, abc: after, place });
  }

  const stretchAt = (place: number) => lastAtOrBefore(stretches, place);
  const isGone = (letter: number) => letter < (stretchAt(letter)?.end ?? 0);

  return (mark) => {
    if (mark.anchor) return followNote(mark, mark.anchor);
    const gap = gapOf(mark);
    return gap?.abc === before ? followGap(mark, gap) : mark;
  };
}
