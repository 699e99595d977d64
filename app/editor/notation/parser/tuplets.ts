/** Tuplets: "(p:q:r" puts p notes into the time of q, for the next r notes. */
import type { NoteElement } from "../elements";
import { parseConstants } from "../lexicon";
import { isCompoundMeter, meterNumbers } from "../meter";
import type { TupletSpan } from "../music-text";
import type { ParserState } from "./parser-state";

/** These fill three beats in a compound meter, two elsewhere. */
const followsMeter: ReadonlySet<number> = new Set([5, 7, 9]);

function usualQ(state: ParserState, p: number): number {
  if (followsMeter.has(p) && isCompoundMeter(meterNumbers(state.meter))) return 3;
  // Beyond the table, the notes are squeezed into the next smaller power of two.
  return parseConstants.tripletQ.get(p) ?? 2 ** Math.floor(Math.log2(p - 1));
}

export interface OpenTuplet {
  first: NoteElement;
  last: NoteElement;
  size: number;
  count: number;
}

export function startTuplet(state: ParserState, span: TupletSpan, note: NoteElement): OpenTuplet {
  const size = span.r || span.p;
  note.startTriplet = span.p;
  note.tripletMultiplier = (span.q || usualQ(state, span.p)) / span.p;
  note.tripletR = size;
  return { first: note, last: note, size, count: 0 };
}

/** Counts a note or rest; the answer is the tuplet while it goes on. */
export function continueTuplet(tuplet: OpenTuplet, note: NoteElement): OpenTuplet | undefined {
  tuplet.last = note;
  tuplet.count += 1;
  if (tuplet.count < tuplet.size) return tuplet;
  note.endTriplet = true;
  return undefined;
}

/** Closes a tuplet that lacks notes. */
export function cutTuplet(tuplet: OpenTuplet): void {
  tuplet.last.endTriplet = true;
  tuplet.first.tripletR = tuplet.count;
}
