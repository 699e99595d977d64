/** Lets the words follow the notes that sang them: lyric lines count notes, so a new or split note shifts them. */
import type { LyricEntry } from "../../notation/elements";
import { lineCommentStart } from "../../notation/text-preparation";
import type { ModelNote, MusicModel, Slot } from "../model-types";
import { sourceNoteTokens } from "../note-tokens";
import type { TextPatch } from "../text-patches";
import { lastAtOrBefore, type SourceField, tuneSource } from "../tune-source";
import { type EditedText, patchText } from "./repair";
import { editedLyricSignature, expectedWords, sameWord, slotKey, type Verses } from "./words";

/** The slots of a voice that one line of words counts. */
interface MusicLine {
  start: number;
  slots: Slot[];
}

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

/** The lines of music of each voice; a line that ends in a backslash goes on. Overlays have no words. */
function musicLines(candidate: string, { tracks }: MusicModel): Map<string, MusicLine[]> {
  const voices = new Map<string, MusicLine[]>();
  for (const { voiceId, slots = [] } of tracks) {
    if (voices.has(voiceId)) continue;
    const lines = new Map<number, MusicLine>();
    for (const slot of new Map(slots.map((entry) => [slotKey(entry), entry])).values()) {
      if (slot.rest) continue;
      const [token] = sourceNoteTokens(candidate, slot.start ?? 0, slot.end ?? 0);
      if (!token) continue;
      const start = lineStart(candidate, token.start);
      const line = lines.get(start) ?? { start, slots: [] };
      line.slots.push(slot);
      lines.set(start, line);
    }
    voices.set(
      voiceId,
      [...lines.values()].sort((one, other) => one.start - other.start),
    );
  }
  return voices;
}

function lineStart(text: string, position: number): number {
  const start = text.lastIndexOf("\n", position - 1) + 1;
  const before = text.slice(text.lastIndexOf("\n", start - 2) + 1, Math.max(0, start - 1));
  return start > 0 && continues(before) ? lineStart(text, start - 1) : start;
}

function continues(line: string): boolean {
  const comment = lineCommentStart(line);
  return (comment < 0 ? line : line.slice(0, comment)).trimEnd().endsWith("\\");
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
  for (const word of wanted) {
    // The underscore behind a syllable already passes over the next note.
    if (isHeld && word?.syllable) return undefined;
    if (!isHeld) words.push(word?.syllable ? writtenWord(word) : "*");
    isHeld = !isHeld && word?.divider === "_";
  }
  const comment = lineCommentStart(written);
  return `w: ${words.join(" ")}${comment < 0 ? "" : ` ${written.slice(comment)}`}`;
}

function writtenWord({ syllable, divider }: LyricEntry): string {
  const escaped = syllable.replace(/[\\\-_*|~%]/g, "\\$&").replace(/[ \u00A0]/g, "~");
  return escaped + divider.trim();
}
