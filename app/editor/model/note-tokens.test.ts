/*
 * Reads short pieces of ABC into note tokens and compares their text and offsets, with grace
 * notes, chords and rests as the special cases.
 */
import { expect, test } from "vitest";
import { sourceNoteTokens, tokenForSegment } from "./note-tokens";

const written = (music: string, grace = false) =>
  sourceNoteTokens(music, 0, music.length, { grace }).map(({ pitch, duration }) => pitch + duration);

test.each([
  ['"G"A2 !trill!B', ["A2", "B"]],
  ["{g}A", ["A"]],
  ["[CEG]2", ["C", "E", "G2"]],
  ["(3abc", ["a", "b", "c"]],
  ["[K:G] ^/A,3/2y z//", ["^/A,3/2", "z//"]],
  ["A % B", ["A"]],
])("the notes of %s", (music, notes) => {
  expect(written(music)).toEqual(notes);
});

test("grace notes are asked for", () => {
  expect(written("{gf}A", true)).toEqual(["g", "f"]);
});

// Offset 3 is the E: the rest is not counted, so C is 0 and E is 1, and number 2 finds nothing.
test("the length behind a chord stays outside of its last note", () => {
  const music = "z[CE]2";
  expect(tokenForSegment(music, { start: 0, end: 6 }, 1)).toMatchObject({ start: 3, end: 4, chord: true });
  expect(() => tokenForSegment(music, { start: 0, end: 6 }, 2)).toThrow("Ambiguous note-to-source mapping");
});
