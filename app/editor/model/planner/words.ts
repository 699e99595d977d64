/** Which words the notes of a model sing, and which a rewritten text must give them. */
import type { LyricEntry } from "../../notation/elements";
import type { ModelNote, Slot } from "../model-types";
import { orderedEditNotes } from "../played-music";
import { isSame } from "./timeline";

interface SungWord extends LyricEntry {
  /** From 0. */
  verse: number;
}

/** The words of one written note by verse. */
export type Verses = ReadonlyMap<number, LyricEntry>;

function wordsOf({ element }: Slot): SungWord[] {
  return (element?.lyric ?? []).flatMap((word, verse) => (word.syllable ? [{ ...word, verse }] : []));
}

/** All that a note sings, as one text to compare; empty without words. */
export function editedLyricSignature({ segments = [] }: ModelNote): string {
  return segments
    .flatMap(wordsOf)
    .map(({ verse, syllable, divider }) => `${verse}${divider || " "}${syllable}\n`)
    .join("");
}

/** Equal places in the text are one written note, however often it plays. */
export const slotKey = ({ start, end }: Slot) => `${start}:${end}`;

/** An underscore says no more than that the next note has no word. */
export function sameWord(one: LyricEntry | undefined, other: LyricEntry | undefined): boolean {
  if ((one?.syllable ?? "") !== (other?.syllable ?? "")) return false;
  return !other?.syllable || (one?.divider === "-") === (other.divider === "-");
}

/**
 * The words that each written note must carry, so that every syllable stays with the notes that sang it. New notes are
 * missing: they may take up words that have no note yet. No answer where two notes of a chord disagree.
 */
export function expectedWords(
  desired: readonly ModelNote[],
  played: readonly ModelNote[],
): ReadonlyMap<string, Verses> | undefined {
  if (desired.length !== played.length) return undefined;
  const expected = new Map<string, Map<number, LyricEntry>>();
  const partners = orderedEditNotes(played);
  const pairs = orderedEditNotes(desired).map(({ segments: sung = [] }, index) => ({
    sung,
    written: partners[index]?.segments ?? [],
  }));
  const kept = new Set(pairs.filter(isInPlace).flatMap(({ sung }) => sung.map(slotKey)));
  for (const pair of pairs) {
    const { sung, written } = pair;
    // Who leaves a chord leaves the words to those that stay.
    const isOwn = (slot: Slot) => isInPlace(pair) || !kept.has(slotKey(slot));
    for (const [piece, slot] of written.entries()) {
      if (!sung.some(isOwn) && piece === 0) continue;
      const verses = expected.get(slotKey(slot)) ?? new Map<number, LyricEntry>();
      expected.set(slotKey(slot), verses);
      // A note in fewer pieces than before sings all its words where it begins.
      const own = sung.length <= written.length ? sung.slice(piece, piece + 1) : piece === 0 ? sung : [];
      const words = own.filter(isOwn).flatMap(wordsOf);
      if (new Set(words.map(({ verse }) => verse)).size < words.length) return undefined;
      for (const word of words) {
        if (verses.has(word.verse) && !sameWord(verses.get(word.verse), word)) return undefined;
        verses.set(word.verse, word);
      }
    }
  }
  return expected;
}

/** Where the note was sung before, and where it is written now. */
interface SungNote {
  readonly sung: readonly Slot[];
  readonly written: readonly Slot[];
}

const isInPlace = ({ sung: [before], written: [now] }: SungNote) =>
  before !== undefined && now !== undefined && isSame(before.beat, now.beat);

/** Does the text give every note its words? Notes of a chord share them, so a new note may come to some. */
export function singsAsDesired(desired: readonly ModelNote[], played: readonly ModelNote[]): boolean {
  const expected = expectedWords(desired, played);
  if (!expected) return false;
  const slots = new Map(played.flatMap(({ segments = [] }) => segments).map((slot) => [slotKey(slot), slot]));
  return [...slots].every(([key, slot]) => {
    const verses = expected.get(key);
    const words = wordsOf(slot);
    return (
      !verses ||
      (words.length === verses.size && words.every((word) => sameWord(word, verses.get(word.verse))))
    );
  });
}
