/*
 * Checks how written music is split into measures with chords. Each case gives a piece of music
 * and one string for each measure expected, and a helper parses the music and puts the result in
 * that same form. Its fixed header sets 4/4 and a quarter note as unit, so a plain letter lasts
 * one beat.
 */
import { expect, test } from "vitest";
import { parseOnly } from "../notation/parse";
import { writtenChordMeasures } from "./chord-measures";

/** One word for each measure: ending, chords with their beats, length and closing bar. */
function measuresOf(music: string): string[] {
  const [tune] = parseOnly(`X:1\nL:1/4\nM:4/4\nK:C\n${music}`);
  if (!tune) throw new Error("The text holds no tune");
  return writtenChordMeasures(tune).map(({ chords, beats, ending, bar }) => {
    // Beats in tuplets are sums of thirds; two decimals hide their rounding noise, and the
    // conversion back to a number turns "2.00" into 2.
    const names = chords.map(({ beat, name }) => `${name}@${Number(beat.toFixed(2))}`);
    return [ending && `[${ending}]`, ...names, `(${beats})`, bar].filter(Boolean).join(" ");
  });
}

test.each([
  ["chords at their beats", '"G"cd"D7"ef|', ["G@0 D7@2 (4) bar_thin"]],
  [
    "a harmony that goes on",
    'C|"G"cd"Am"ef|cdef|c"C"def|]',
    ["(1) bar_thin", "G@0 Am@2 (4) bar_thin", "Am@0 (4) bar_thin", "Am@0 C@1 (4) bar_thin_thick"],
  ],
  [
    "endings, over a line break",
    '|:"C"c4|1"F"c4:|\n|2"G"c4|]',
    ["C@0 (4) bar_thin", "[1] F@0 (4) bar_right_repeat", "[2] G@0 (4) bar_thin_thick"],
  ],
  ["tuplets", '(3"C"cde"G"c2|', ["C@0 G@2 (4) bar_thin"]],
  [
    "annotations beside the chords",
    '"^slow""C""_p""E"c4|"<("d4|',
    ["C / E@0 (4) bar_thin", "C / E@0 (4) bar_thin"],
  ],
  ["the first voice with chords", '[V:1]c4|[V:2]"C"c4|', ["C@0 (4) bar_thin"]],
  ["no chords", "c4|", []],
])("%s", (_, music, expected) => {
  expect(measuresOf(music)).toEqual(expected);
});
