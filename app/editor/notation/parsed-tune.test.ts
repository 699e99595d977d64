/*
 * Checks the queries of a parsed tune on short pieces of ABC: its beat, bar length and tempo, its
 * pickup, the element at a text position, and the joining of its lines into one. Lengths are
 * fractions of a whole note, so 1/4 is a quarter.
 */
import { expect, test } from "vitest";
import { isMusicLine, type VoiceElement } from "./elements";
import { parseOnly } from "./parse";
import type { ParsedTune } from "./tune-record";

function tuneOf(abc: string): ParsedTune {
  const [tune] = parseOnly(`X:1\n${abc}`);
  if (!tune) throw new Error("No tune");
  return tune;
}

// Tempos are converted to the meter's beat: 120 quarters are 30 whole notes a minute, which makes
// 30 / (3/8) = 80 beats in 6/8. For "1/4 1/8=60" it is 60 × 3/8 / (1/4) = 90.
test.each([
  ["no meter", "K:C\nC", 1 / 4, 1, 180],
  ["6/8", "M:6/8\nK:C\nC", 3 / 8, 3 / 4, 120],
  ["3/4", "M:3/4\nK:C\nC", 1 / 4, 3 / 4, 180],
  ["a quarter tempo in 6/8", "M:6/8\nQ:1/4=120\nK:C\nC", 3 / 8, 3 / 4, 80],
  ["a sum of lengths", "M:4/4\nQ:1/4 1/8=60\nK:C\nC", 1 / 4, 1, 90],
  ["an uneven meter", "M:2+3/8\nQ:100\nK:C\nC", 1 / 8, 5 / 8, 100],
])("beat, bar and tempo under %s", (_, abc, beat, bar, bpm) => {
  const tune = tuneOf(abc);
  expect([tune.getBeatLength(), tune.getBarLength(), tune.getBpm()]).toEqual([beat, bar, bpm]);
});

// The triplet lasts 3 × 1/8 × 2/3 = 1/4. Six quarters without a bar line are 3/2, of which one
// full bar is taken away.
test.each([
  ["a quarter", "C|DEFG|", 1 / 4],
  ["behind a repeat sign", "|:C|DEFG:|", 1 / 4],
  ["a triplet", "(3C/2D/2E/2|DEFG|", 1 / 4],
  ["a full bar", "CDEF|G4|", 0],
  ["music without bar lines", "CDEFGA", 1 / 2],
])("pickup: %s", (_, music, length) => {
  expect(tuneOf(`M:4/4\nL:1/4\nK:C\n${music}`).getPickupLength()).toBeCloseTo(length, 8);
});

test("an element is found by the characters written for it", () => {
  const abc = "X:1\nK:C\nC2 |D2";
  const [tune] = parseOnly(abc);
  const kindAt = (text: string) => tune?.getElementFromChar(abc.indexOf(text))?.el_type;
  expect([kindAt("C2"), kindAt(" |"), kindAt("|"), kindAt("D2"), kindAt("X:")]).toEqual([
    "note",
    undefined,
    "bar",
    "note",
    undefined,
  ]);
});

/**
 * A rest is shown with its type and duration, so that the filled-in time of a silent voice can be
 * compared.
 */
const shown = (element: VoiceElement) => {
  if (element.el_type === "bar") return "|";
  if (element.el_type !== "note") return element.el_type;
  return element.pitches?.map((pitch) => pitch.name).join("") ?? `${element.rest?.type}${element.duration}`;
};

// In the last row the second voice has music in the first line alone; each later measure of two
// quarters becomes an invisible rest of 0.5.
test.each([
  ["a key between the lines is given once", "C|\nK:G\nD|\nE|", {}, ["C | key D | E |"]],
  ["a new meter and clef", "C|\nM:3/4\nK:C clef=bass\nD|", {}, ["C | clef meter D |"]],
  ["old line ends on request", "C|\nD|", { lineBreaks: true }, ["C | break D |"]],
  [
    "a voice that is silent in some lines keeps its time",
    "V:1\nCD|\nV:1\nEF|\nV:2\nc4|\nV:1\nGA|",
    {},
    ["C D | E F | G A |", "c | invisible0.5 | invisible0.5 |"],
  ],
])("joined lines: %s", (_, music, options, voices) => {
  const tune = tuneOf(`L:1/4\nK:C\n${music}`);
  // Joining must leave the tune's own lines as they were, so their state is kept for the
  // comparison at the end.
  const before = JSON.stringify(tune.lines);
  const [line, ...others] = tune.deline(options);
  expect(others).toEqual([]);
  const joined = line && isMusicLine(line) ? line.staff.flatMap((staff) => staff.voices) : [];
  expect(joined.map((voice) => voice.map(shown).join(" "))).toEqual(voices);
  expect(JSON.stringify(tune.lines)).toBe(before);
});
