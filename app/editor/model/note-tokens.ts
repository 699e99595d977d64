/** Finds the written notes inside a stretch of music that the parser has placed. */
import { Refusal } from "../languages/refusal";
import { type MusicSpan, musicSpans, type NoteSpan } from "../notation/music-text";
import { plainMusic } from "../notation/text-preparation";
import type { Slot } from "./model-types";

export interface NoteToken {
  start: number;
  /** Behind accidental, letter and octave marks. */
  pitchEnd: number;
  /** Behind the note's own length. */
  end: number;
  pitch: string;
  /** The last note of a chord also carries a length that stands behind the bracket. */
  duration: string;
  rest: boolean;
  chord: boolean;
}

/** The notes and rests of a stretch in text order: those outside of grace braces, or with `grace` those inside. */
export function sourceNoteTokens(
  source: string,
  start: number,
  end: number,
  { grace = false }: { grace?: boolean } = {},
): NoteToken[] {
  const tokens: NoteToken[] = [];
  for (const span of musicSpans(source, start, end)) {
    const last = tokens.at(-1);
    if (isNoteOrRest(span) && span.grace === grace) tokens.push(tokenOf(source, span));
    else if (span.kind === "chordEnd" && last) last.duration ||= source.slice(span.start + 1, span.end);
  }
  return tokens;
}

/** A "y" takes room, but no time. */
const isNoteOrRest = (span: MusicSpan): span is NoteSpan =>
  span.kind === "note" || (span.kind === "rest" && span.letter !== "y");

function tokenOf(source: string, { kind, start, pitchEnd, end, chord }: NoteSpan): NoteToken {
  return {
    start,
    pitchEnd,
    end,
    pitch: plainMusic(source.slice(start, pitchEnd)),
    duration: source.slice(pitchEnd, end),
    rest: kind === "rest",
    chord,
  };
}

/** The note of that number, rests not counted, in a written element. */
export function tokenForSegment(
  source: string,
  { start = 0, end = 0 }: Pick<Slot, "start" | "end">,
  ordinal: number,
): NoteToken {
  const token = sourceNoteTokens(source, start, end).filter(({ rest }) => !rest)[ordinal];
  if (!token) throw new Refusal("Ambiguous note-to-source mapping; use the ABC editor for this element");
  return token;
}
