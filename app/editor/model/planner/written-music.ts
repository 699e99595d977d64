/** What of a written element is music that can be written anew, and what stands around it. */
import { Refusal } from "../../languages/refusal";
import { type MusicSpan, musicSpans } from "../../notation/music-text";
import type { Slot } from "../model-types";
import { sourceNoteTokens } from "../note-tokens";
import type { TuneSource } from "../tune-source";

export interface SlotParts {
  /** From the first note or rest to its last length; a chord with its brackets. */
  start: number;
  end: number;
  /** Texts, decorations and the opening of a tuplet. */
  prefix: string;
  /** A tie, the end of a slur, or a broken rhythm. */
  suffix: string;
}

export function editableSlotParts(source: string, slot: Slot): SlotParts {
  const { start: slotStart = 0, end: slotEnd = 0 } = slot;
  if (slotStart === slotEnd && slot.start !== undefined) {
    return { start: slotStart, end: slotEnd, prefix: "", suffix: "" };
  }
  const tokens = sourceNoteTokens(source, slotStart, slotEnd);
  const [first, last] = [tokens[0], tokens.at(-1)];
  if (!first || !last) throw new Refusal("This source element has no editable note or rest mapping.");
  let { start } = first;
  let { end } = last;
  if (first.chord) {
    const spans = musicSpans(source, slotStart, slotEnd);
    const opening = spans.find(({ kind }) => kind === "chordStart");
    const closing = spans.find(({ kind }) => kind === "chordEnd");
    if (!opening || !closing) throw new Refusal("Invalid chord source mapping.");
    start = opening.start;
    end = closing.end;
  }
  return { start, end, prefix: source.slice(slotStart, start), suffix: source.slice(end, slotEnd) };
}

/** What comes with the notes when they are written anew. */
const RHYTHM: ReadonlySet<MusicSpan["kind"]> = new Set(["tuplet", "tie", "broken"]);

/** What stands in front of a note. */
export interface NoteMarks {
  /** Texts, decorations, fields and slurs, which stay in their places. */
  text: string;
  /** Shortens a note and goes with it. */
  staccato?: string | undefined;
}

/** `staccatos` are all signs that mean one. */
export function marksIn(text: string, staccatos: ReadonlySet<string> = STACCATOS): NoteMarks {
  const pieces = musicSpans(text)
    .filter(({ kind }) => !RHYTHM.has(kind))
    .map(({ start, end }) => text.slice(start, end));
  return {
    text: pieces
      .filter((piece) => !staccatos.has(piece) && !VOLUME.test(piece))
      .join("")
      .replace(/^[ \t]+$/, ""),
    staccato: pieces.find((piece) => staccatos.has(piece)),
  };
}

const VOLUME = /^\[I:MIDI vol \d+\]$/;
const STACCATOS: ReadonlySet<string> = new Set([".", "!staccato!", "+staccato+"]);

/** Those of a tune: `U:` fields may add some. */
export function staccatosOf({ fields }: TuneSource): ReadonlySet<string> {
  const defined = fields.flatMap(({ tag, value }) =>
    tag === "U" ? (/^\s*(\S)\s*=\s*[!+]?staccato[!+]?\s*$/.exec(value)?.[1] ?? []) : [],
  );
  return new Set([...STACCATOS, ...defined]);
}
