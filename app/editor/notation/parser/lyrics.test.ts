import { expect, test } from "vitest";
import type { Voice, VoiceElement } from "../elements";
import { addSymbols, addWords } from "./lyrics";

/** One character for each element: a note, a rest "z" or a bar. */
const voiceOf = (text: string): Voice =>
  [...text].map((character): VoiceElement => {
    if (character === "|") return { el_type: "bar", type: "bar_thin" };
    if (character === "z") return { el_type: "note", duration: 1, rest: { type: "rest" } };
    return { el_type: "note", duration: 1, pitches: [{ pitch: 0, name: character, verticalPos: 0 }] };
  });

/** The words of each note, verses apart by "/". */
const sung = (voice: Voice) =>
  voice
    .filter((element) => element.el_type === "note" && element.pitches)
    .map((note) => {
      const lyric = (note.el_type === "note" && note.lyric) || [];
      return lyric.map(({ syllable, divider }) => syllable + divider.trim()).join("/");
    });

test.each([
  ["a-b-c", "nnn", ["a-", "b-", "c"]],
  ["a -- b", "nnnn", ["a-", "", "", "b"]],
  ["a * b", "nnn", ["a", "", "b"]],
  ["a | b", "nnn|n", ["a", "", "", "b"]],
  ["a_ b", "nnn", ["a_", "", "b"]],
  ["a _ _ b- _ c", "nnnnnn", ["a_", "", "", "b-", "", "c"]],
  ["a~b c\\-d e", "nznn", ["a\u00A0b", "c-d", "e"]],
  ["Fr\\`ere ab\\-", "nn", ["Frère", "ab-"]],
  ["a b c", "n", ["a"]],
])("w:%s", (text, music, expected) => {
  const voice = voiceOf(music);
  addWords(voice, text, new WeakMap());
  expect(sung(voice)).toEqual(expected);
});

test("each line of words has its own place, and new music starts again with the first", () => {
  const voice = voiceOf("nnn");
  const worded = new WeakMap();
  addWords(voice, "a", worded);
  addWords(voice, "b c", worded);
  addSymbols(voice, "* f f", worded);
  voice.push(...voiceOf("|n"));
  addWords(voice, "d", worded);
  expect(sung(voice)).toEqual(["a/b", "/c/f", "//f", "d"]);
});

test("nothing is escaped in a line of symbols", () => {
  const voice = voiceOf("nn");
  addSymbols(voice, "a\\-b", new WeakMap());
  expect(sung(voice)).toEqual(["a\\-", "b"]);
});
