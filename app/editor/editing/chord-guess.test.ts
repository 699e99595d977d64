/*
 * Runs guessChords on small tunes built from ABC text and compares the joined chord names.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "../model/from-abc/build-abc-model";
import { guessChords } from "./chord-guess";

// CEGB gives "C", since the plain triad is tried before "maj7" and one foreign pitch is allowed.
// CC has one pitch, so it adds no name.
test.each([
  ["that holds its notes", "K:C\nCEG|CEG_B|CEGB|\nw: a b c\nAce|Bdf|C^DG|CD|CC|", "C C7 C Am Bdim Cm ?"],
  ["by key and signs", 'K:D\nDFA|=FA=c|"Em"F2A2|', "D F ?"],
  ["for all voices, and once where it is repeated", "K:C\nV:1\n|:C2:|E2|\nV:2\n|:EG:|GB|", "C Em"],
  ["of the first sixteen", `K:C\n${"CEG|".repeat(20)}`, "C ".repeat(16).trim()],
])("each measure gets the first chord %s", (_, music, chords) => {
  expect(guessChords(buildABCModel(`X:1\nM:none\nL:1/4\n${music}`)).join(" ")).toBe(chords);
});
