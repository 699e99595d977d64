/** Lets the words follow the notes that sang them: lyric lines count notes, so a new or split note shifts them. */
import { lineCommentStart } from "../../notation/text-preparation";
import type { ModelNote, MusicModel, Slot } from "../model-types";
import { orderedEditNotes } from "../played-music";
import type { TextPatch } from "../text-patches";
import { lastAtOrBefore, type SourceField, tuneSource } from "../tune-source";
import { continues, type MusicLine, musicLines } from "./music-lines";
import { type EditedText, patchText } from "./repair";
import { editedLyricSignature, expectedWords, sameWord, slotKey, type Verses } from "./words";

/**
 * Does nothing where words can't be told apart: the final comparison decides. Told by `before` what was sung, it keeps the
 * words that have no note yet.
 */
export function repairEditedLyrics(
  edited: EditedText,
  desired: readonly ModelNote[],
  before?: MusicModel,
): EditedText {
  const { candidate, after } = edited;
  const isSung = (note: ModelNote) => editedLyricSignature(note) !== "";
  if (!desired.some(isSung) && !after.notes.some(isSung)) return edited;
  const expected = expectedWords(desired, after.notes);
  if (!expected) return edited;
  const linesBefore = before ? wordLines(before) : [];
  const homes = homesOf(desired, after.notes);
  const patches: TextPatch[] = [];
  for (const [index, line] of wordLines(after).entries()) {
    const sung = sungSlots(linesBefore[index]);
    const own = new Set(line.slots.map(slotKey));
    const isLeft = (slot: Slot) => homes.get(slotKey(slot))?.every((home) => !own.has(home));
    if (!sung?.some(isLeft) && line.slots.every((slot) => singsRightly(slot, line.verse, expected))) continue;
    const text = rewrittenLine(candidate, line, expected, sung?.length);
    // Words that go on in the next line are out of reach.
    if (text === undefined) return edited;
    patches.push({ start: line.field.start, end: line.field.end, text });
  }
  return patchText(edited, patches);
}

/** New notes may sing what they find. */
function singsRightly(slot: Slot, verse: number, expected: ReadonlyMap<string, Verses>): boolean {
  const verses = expected.get(slotKey(slot));
  return !verses || sameWord(slot.element?.lyric?.[verse], verses.get(verse));
}

/** A line of words or symbols, and the notes that it is written for. */
interface WordLine {
  field: SourceField;
  verse: number;
  slots: readonly Slot[];
}

function wordLines(model: MusicModel): WordLine[] {
  const { abc = "", index } = model;
  const lines = musicLines(abc, model);
  const verses = new Map<MusicLine, number>();
  return tuneSource(abc, index)
    .fields.filter(({ tag }) => tag === "w" || tag === "s")
    .map((field) => {
      const line = lastAtOrBefore(lines.get(field.voice) ?? [], field.start);
      if (!line) return { field, verse: 0, slots: [] };
      const verse = verses.get(line) ?? 0;
      verses.set(line, verse + 1);
      return { field, verse, slots: line.slots };
    });
}

/** Those that have a word in the line. */
const sungSlots = (line: WordLine | undefined) =>
  line?.slots.filter(({ element }) => element?.lyric?.[line.verse]?.syllable);

/** Where the notes of a slot begin now. */
function homesOf(desired: readonly ModelNote[], played: readonly ModelNote[]): Map<string, string[]> {
  const homes = new Map<string, string[]>();
  const partners = orderedEditNotes(played);
  for (const [index, { segments: [slot] = [] }] of orderedEditNotes(desired).entries()) {
    const home = partners[index]?.segments?.[0];
    if (slot && home) homes.set(slotKey(slot), [...(homes.get(slotKey(slot)) ?? []), slotKey(home)]);
  }
  return homes;
}

/**
 * Nothing where the words can't be written one by one. Those behind the first `sung` ones wait for new notes; without that
 * number none do.
 */
function rewrittenLine(
  candidate: string,
  { field: { tag, start, end }, verse, slots }: WordLine,
  expected: ReadonlyMap<string, Verses>,
  sung: number | undefined,
): string | undefined {
  const written = candidate.slice(start, end);
  if (continues(written) || /^\r?\n\+:/.test(candidate.slice(end, end + 4))) return undefined;
  const comment = lineCommentStart(written);
  const text = comment < 0 ? written : written.slice(0, comment);
  const waiting = sung === undefined ? [] : (text.slice(2).match(SYLLABLE) ?? []).slice(sung);
  const lastSung = slots.findLastIndex((slot) => expected.get(slotKey(slot))?.size);
  const words: string[] = [];
  let isHeld = false;
  for (const [index, slot] of slots.entries()) {
    const word = expected.get(slotKey(slot))?.get(verse);
    const next = slots[index + 1];
    // The underscore behind a syllable passes over the next note. Where that has a word of its own by now, it goes.
    const isFollowed = next && expected.get(slotKey(next))?.get(verse)?.syllable;
    const divider = word?.divider === "_" && isFollowed ? " " : word?.divider;
    const own = word?.syllable ? writtenWord(tag, word.syllable, divider) : undefined;
    const taken = index > lastSung && !expected.has(slotKey(slot)) ? waiting.shift() : undefined;
    if (!isHeld) words.push(own ?? taken ?? "*");
    isHeld = !isHeld && divider === "_";
  }
  const kept = comment < 0 ? "" : written.slice(comment);
  return [`${tag}:`, ...words, ...waiting, kept].join(" ").trimEnd();
}

/** With the sign that joins it to the next one. */
const SYLLABLE = /(?:\\.|[^\s\\\-_*|])+[-_]?/g;

/** Symbols have no escapes. */
function writtenWord(tag: string, syllable: string, divider = " "): string {
  const escaped = (tag === "s" ? syllable : syllable.replace(/[\\\-_*|~%]/g, "\\$&")).replace(
    /[ \u00A0]/g,
    "~",
  );
  return escaped + divider.trim();
}
