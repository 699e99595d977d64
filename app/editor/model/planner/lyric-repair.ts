/** Lets the words follow the notes that sang them: lyric lines count notes, so a new or split note shifts them. */
import type { LyricEntry } from "../../notation/elements";
import { lineCommentStart } from "../../notation/text-preparation";
import type { ModelNote, MusicModel } from "../model-types";
import type { TextPatch } from "../text-patches";
import { lastAtOrBefore, type SourceField, tuneSource } from "../tune-source";
import { continues, type MusicLine, musicLines } from "./music-lines";
import { type EditedText, patchText } from "./repair";
import { editedLyricSignature, expectedWords, sameWord, slotKey, type Verses } from "./words";

/** Does nothing where words can't be told apart: the final comparison decides. */
export function repairEditedLyrics(edited: EditedText, desired: readonly ModelNote[]): EditedText {
  const { candidate, after } = edited;
  const isSung = (note: ModelNote) => editedLyricSignature(note) !== "";
  if (!desired.some(isSung) && !after.notes.some(isSung)) return edited;
  const expected = expectedWords(desired, after.notes);
  return expected ? patchText(edited, wordPatches(candidate, after, expected)) : edited;
}

function wordPatches(
  candidate: string,
  after: MusicModel,
  expected: ReadonlyMap<string, Verses>,
): TextPatch[] {
  const lines = musicLines(candidate, after);
  const verses = new Map<MusicLine, number>();
  const patches: TextPatch[] = [];
  for (const field of tuneSource(candidate, after.index).fields) {
    const line = field.tag === "w" && lastAtOrBefore(lines.get(field.voice) ?? [], field.start);
    if (!line) continue;
    const verse = verses.get(line) ?? 0;
    verses.set(line, verse + 1);
    const wanted = line.slots.map((slot) => expected.get(slotKey(slot))?.get(verse));
    if (line.slots.every((slot, index) => sameWord(slot.element?.lyric?.[verse], wanted[index]))) continue;
    const text = rewrittenLine(candidate, field, wanted);
    // Words that go on in the next line are out of reach.
    if (text === undefined) return [];
    patches.push({ start: field.start, end: field.end, text });
  }
  return patches;
}

/** Nothing where the words can't be written one by one. */
function rewrittenLine(
  candidate: string,
  { start, end }: SourceField,
  wanted: readonly (LyricEntry | undefined)[],
): string | undefined {
  const written = candidate.slice(start, end);
  if (continues(written) || /^\r?\n\+:/.test(candidate.slice(end, end + 4))) return undefined;
  const words: string[] = [];
  let isHeld = false;
  for (const [index, word] of wanted.entries()) {
    // The underscore behind a syllable passes over the next note. Where that has a word of its own by now, it goes.
    const divider = word?.divider === "_" && wanted[index + 1]?.syllable ? " " : word?.divider;
    if (!isHeld) words.push(word?.syllable ? writtenWord(word.syllable, divider) : "*");
    isHeld = !isHeld && divider === "_";
  }
  const comment = lineCommentStart(written);
  return `w: ${words.join(" ")}${comment < 0 ? "" : ` ${written.slice(comment)}`}`;
}

function writtenWord(syllable: string, divider = " "): string {
  const escaped = syllable.replace(/[\\\-_*|~%]/g, "\\$&").replace(/[ \u00A0]/g, "~");
  return escaped + divider.trim();
}
