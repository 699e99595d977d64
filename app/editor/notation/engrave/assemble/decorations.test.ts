/*
 * Engraves short tunes and reads the results from two places. Signs and words are pieces of the
 * note they belong to, while dynamics and hairpins lie in the voice's `otherchildren`. That list
 * also holds plain "bar" strings, which have to be sorted out before a mark's fields are read.
 */
import { expect, test } from "vitest";
import { engrave, notesOf, piecesOf } from "./fixtures";

/**
 * Looks at the first note only. Signs drawn as text, such as the finger "3", have no glyph name
 * and are found by their type.
 */
const signsOf = (music: string, accentAbove = false) => {
  const [note] = notesOf(engrave(music, { accentAbove }).voice);
  return piecesOf(note).filter(({ c, type }) => c?.startsWith("scripts.") || type === "decoration");
};

// Pitches count from C at 0, so the staff lines are the even numbers from 2 to 10. G at 4 gets its
// dot at 1 and c at 7 gets it at 9, both in spaces; for f at 10 it stands at 12, beyond the top
// line.
test.each([
  ["under a low note, in a space", ".G2", [["scripts.staccato", 1]]],
  ["over a high note, out of the staff", ".f2", [["scripts.staccato", 12]]],
  ["on a line, moved on to the space", ".c2", [["scripts.staccato", 9]]],
  [
    "with the dot nearest and the accent clear of the lines",
    "!accent!.c2",
    [
      ["scripts.staccato", 9],
      ["scripts.accent", 11.5],
    ],
  ],
])("a sign at the head stands %s", (_, music, signs) => {
  expect(signsOf(music).map(({ c, pitch }) => [c, pitch])).toEqual(signs);
});

test("signs stack over the staff without touching", () => {
  const [trill, fermata, finger] = signsOf("!trill!!fermata!!3!c2");
  expect(trill?.bottom).toBe(11);
  expect(fermata?.bottom).toBe((trill?.top ?? 0) + 1);
  expect([finger?.c, finger?.bottom]).toEqual(["3", (fermata?.top ?? 0) + 1]);
});

test("words keep the font of their line when a later one has another", () => {
  const { systems } = engrave("%%annotationfont Arial 12\n!D.C.!c2|\n%%annotationfont Times 15\n!D.C.!c2|");
  const words = systems.flatMap(({ voices }) => piecesOf(notesOf(voices[0])[0]));
  // Pieces without `dim` drop out here, which leaves one font for each line of music.
  expect(words.flatMap(({ dim }) => dim?.font.face ?? [])).toEqual(["Arial", "Times"]);
});

test.each([
  ["accents above", "!accent!E2", true],
  ["%%ornament above", "%%ornament above\n!invertedfermata!c2", false],
])("%s puts signs over the staff", (_, music, accentAbove) => {
  expect(signsOf(music, accentAbove)[0]?.bottom).toBeGreaterThan(10);
});

test("the lower voice has its fermata below, turned over", () => {
  const { systems } = engrave("c4 & !fermata!E4|");
  const sign = piecesOf(notesOf(systems[0]?.voices[1])[0]).find(({ c }) => c?.includes("fermata"));
  expect(sign?.c).toBe("scripts.invertedfermata");
  expect(sign?.top).toBeLessThan(2);
});

test.each([
  ["below", "!f!c2|", "volumeHeightBelow"],
  ["above when lyrics stand below", "!f!c2|\nw:la\n", "volumeHeightAbove"],
  ["where the tune says", "%%volume above\n!f!c2|", "volumeHeightAbove"],
])("dynamics stand %s", (_, music, band) => {
  const marks = engrave(music).voice.otherchildren;
  // Matching against a list of one also proves that no second mark was made.
  expect(marks.filter((mark) => mark !== "bar")).toMatchObject([{ dec: "f", [band]: 6 }]);
});

test.each([
  ["differ: on both sides of the staff", "!p!c4 & !f!E4|", ["p above", "f below"]],
  ["agree: once, below it", "!p!c4 & !p!E4|", ["p below"]],
])("the dynamics of two voices %s", (_, music, expected) => {
  const marks = engrave(music).systems[0]?.voices.flatMap(({ otherchildren }) => otherchildren) ?? [];
  const shown = marks.flatMap((mark) =>
    mark !== "bar" && "dec" in mark ? `${mark.dec} ${mark.volumeHeightAbove ? "above" : "below"}` : [],
  );
  expect(shown).toEqual(expected);
});

// The numbers count notes from 0. In the first case the end is written at e, which has no letters,
// so the hairpin stops at d, note 1, which carries the "f". In the last case e has its own "f" and
// stays the end, note 2.
test.each([
  ["the letters of its last note", "!<(!c!f!d!<)!e", 1],
  ["them over a bar line", "!<(!c!f!d|!<)!e", 1],
  ["its end, where that has letters of its own", "!<(!c!mf!d!<)!!f!e", 2],
])("a hairpin leads to %s", (_, music, last) => {
  const { voice } = engrave(music);
  const ends = voice.otherchildren.flatMap((mark) =>
    mark !== "bar" && mark.type === "CrescendoElem" && mark.anchor2
      ? notesOf(voice).indexOf(mark.anchor2)
      : [],
  );
  expect(ends).toEqual([last]);
});

test("signs that lead to a head leave a bar line alone", () => {
  const { voice } = engrave("c2 !slide!!arpeggio!|");
  expect(piecesOf(voice.children.at(-1)).map(({ type }) => type)).toEqual(["bar"]);
});
