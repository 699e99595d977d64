/**
 * How marks get over what somebody types. A mark hangs on the letter of its note. When that is taken away, the mark waits
 * in the gap: notes that are written there take the places of those that have gone, one by one.
 */
import { lastAtOrBefore } from "../../model/tune-source";
import type { TextChange } from "../../platform";
import type { Annotation } from "../../state/annotations";
import { type Rewritten, rewrittenPieces } from "../text-changes";
import { gapOf, inGap } from "./list";
import { letterBeside, lettersBetween, lettersOfNote } from "./note-letters";

type Anchor = NonNullable<Annotation["anchor"]>;

export interface Gap {
  /** The text that has the gap: no other one has such a place. */
  readonly abc: string;
  readonly place: number;
  /** So many notes that have gone stood in front of the mark's own. */
  readonly order: number;
  readonly anchor: Anchor;
  /** Somebody writes elsewhere by now. */
  readonly isLeft?: boolean;
}

/** Takes marks from one text to the next. The last change comes first. With `keepsNear` a mark waits at another note. */
export function markFollower(
  before: string,
  after: string,
  changes: readonly TextChange[],
  keepsNear = false,
): (mark: Annotation) => Annotation {
  const stretches = rewrittenPieces(changes, before);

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
    return waitIn({ ...gap, abc: after, place: newEnd, order: order - written.length }, mark);
  }

  function waitIn(gap: Gap, { anchor: _, ...free }: Annotation): Annotation {
    const start = keepsNear ? letterBeside(after, gap.place) : undefined;
    return inGap(start === undefined ? free : { ...free, anchor: { ...gap.anchor, start } }, gap);
  }

  function followGap(mark: Annotation, gap: Gap): Annotation {
    const stretch = stretchAt(gap.place);
    if (stretch && gap.place <= stretch.end) return fillGap(mark, gap, stretch);
    const place = gap.place + (stretch ? stretch.newEnd - stretch.end : 0);
    return waitIn({ ...gap, abc: after, place, isLeft: true }, mark);
  }

  const stretchAt = (place: number) => lastAtOrBefore(stretches, place);
  const isGone = (letter: number) => letter < (stretchAt(letter)?.end ?? 0);

  return (mark) => {
    const gap = gapOf(mark);
    if (gap?.abc === before && isWaiting(mark, gap)) return followGap(mark, gap);
    return mark.anchor ? followNote(mark, mark.anchor) : mark;
  };
}

/** Whoever has moved the mark meanwhile has given it a note. */
const isWaiting = ({ anchor }: Annotation, gap: Gap) =>
  !anchor || (anchor.dx === gap.anchor.dx && anchor.dy === gap.anchor.dy);
