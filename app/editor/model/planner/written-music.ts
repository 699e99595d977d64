/** What of a written element is music that can be written anew, and what stands around it. */
import { Refusal } from "../../languages/refusal";
import { type MusicSpan, musicSpans } from "../../notation/music-text";
import type { Slot } from "../model-types";
import { sourceNoteTokens } from "../note-tokens";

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
const STACCATO = /^(?:\.|[!+]staccato[!+])$/;

/** Texts, other decorations, fields and slurs stay. */
export function stripEditedRhythm(text: string): string {
  return musicSpans(text)
    .filter(({ kind }) => !RHYTHM.has(kind))
    .map(({ start, end }) => text.slice(start, end))
    .filter((piece) => !STACCATO.test(piece))
    .join("");
}
