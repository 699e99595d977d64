/** Marks that have begun and not yet ended, with the pieces that they got on later lines. */
import type { SpanningMark } from "../elements/marks";
import type { VoiceColumn } from "../elements/system";

export interface OpenSpan<Mark extends SpanningMark> {
  /** The piece on the present line. */
  mark: Mark;
  /** Pieces behind line breaks; they only stay when the mark ends somewhere. */
  readonly later: { voice: VoiceColumn; mark: Mark }[];
}

export function openSpan<Mark extends SpanningMark>(voice: VoiceColumn, mark: Mark): OpenSpan<Mark> {
  voice.addOther(mark);
  return { mark, later: [] };
}

/** Goes on with a new piece on the next line. The old one runs to the end of its own. */
export function continueSpan<Mark extends SpanningMark>(
  span: OpenSpan<Mark>,
  voice: VoiceColumn,
  piece: Mark,
): void {
  voice.addOther(piece);
  span.later.push({ voice, mark: piece });
  span.mark = piece;
}

/** A mark that never ends belongs to its first line alone. */
export function withdrawLaterPieces<Mark extends SpanningMark>(span: OpenSpan<Mark>): void {
  for (const { voice, mark } of span.later) {
    const place = voice.otherchildren.indexOf(mark);
    if (place >= 0) voice.otherchildren.splice(place, 1);
  }
  span.later.length = 0;
}
