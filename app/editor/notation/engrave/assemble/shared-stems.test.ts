/*
 * Engraves two voices on one staff, the second asking for shared stems, and checks which of them
 * draws the stems and the tuplet bracket, and where a rest stands.
 */
import { expect, test } from "vitest";
import { TripletElem } from "../elements/marks";
import { computeBeam } from "../layout/beams";
import { engrave, notesOf, piecesOf } from "./fixtures";

/** For each voice the stems of its notes, from the head to the end. */
function stemsOf(first: string, second: string): string[][] {
  const music = `%%score (1 2)\nV:1\n${first}|\nV:2 stem=shared\n${second}|`;
  const [system] = engrave(music).systems;
  return (system?.voices ?? []).map((voice) => {
    for (const beam of voice.beams) if (beam !== "bar") computeBeam(beam);
    return notesOf(voice).flatMap((note) => {
      const [stem] = piecesOf(note).filter(({ type }) => type === "stem");
      // Rests and notes that have joined another's stem yield nothing, so a voice whose notes have
      // all joined gives an empty list.
      return stem ? `${Math.round(stem.pitch ?? 0)} ${Math.round(stem.pitch2 ?? 0)}` : [];
    });
  });
}

// A and D stand at steps 5 and 1. A shared stem runs from the D to 12, seven above the A; a D on
// its own has one from 1 down to -6. A single unmatched note keeps its whole measure apart, so the
// D4 after D2D2 doesn't join, although it fits the second A4.
test.each([
  ["in the rhythm of the first voice", "A2z2A4", "D2x2D4", [["1 12", "1 12"], []]],
  ["with the beams of the first voice", "AA z2A4", "DD x6", [["1 10", "1 10", "5 12"], []]],
  [
    "with a rhythm of their own",
    "A4 A4",
    "D2D2 D4",
    [
      ["5 12", "5 12"],
      ["1 -6", "1 -6", "1 -6"],
    ],
  ],
  ["with rests of their own", "A4 A4", "z4 D4", [["5 12", "5 12"], ["1 -6"]]],
])("voices that share their stems: %s", (_, first, second, stems) => {
  expect(stemsOf(first, second)).toEqual(stems);
});

// The hidden x fills the first third, so D and E begin with B and c and can join them.
test("one bracket tells the tuplet of all that share a stem", () => {
  const music = "%%score (1 2)\nV:1\n(3ABc A6|\nV:2 stem=shared\n(3xDE x6|";
  const [system] = engrave(music).systems;
  const brackets = system?.voices.map(({ otherchildren }) =>
    otherchildren.filter((mark) => mark instanceof TripletElem),
  );
  expect(brackets?.map(({ length }) => length)).toEqual([1, 0]);
});

test.each([
  ["a silence of all", "A4 z4", "D2D2 x4", 7],
  ["the silence of its voice alone", "A4 z4", "D2D2 D4", 11],
])("a rest that tells %s has its place", (_, first, second, pitch) => {
  const [system] = engrave(`%%score (1 2)\nV:1\n${first}|\nV:2 stem=shared\n${second}|`).systems;
  expect(notesOf(system?.voices[0]).at(-1)?.heads[0]?.pitch).toBe(pitch);
});
