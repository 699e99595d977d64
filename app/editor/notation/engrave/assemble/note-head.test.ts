/*
 * Checks at which staff step `buildNoteHead` puts dots and flags, and what it leaves behind when
 * there is no glyph to draw.
 */
import { expect, test } from "vitest";
import type { HeadOptions } from "../elements/head-builder";
import { emptyNote, piecesOf } from "./fixtures";
import { buildNoteHead } from "./note-head";

const QUARTER = "noteheads.quarter";

// Pitches count staff steps, and the even ones are lines, so a dot at 4 goes to 5. Stems are 7
// steps long: from -4 one would end at 3, and from 14 at 7, so `shouldExtendStem` takes both flags
// to the middle line at 6.
test.each<[string, number, HeadOptions, [string, number][]]>([
  ["a dot on a line moves into the space above", 4, { dot: 1 }, [["dots.dot", 5]]],
  [
    "a dot in a space stays",
    5,
    { dot: 2 },
    [
      ["dots.dot", 5],
      ["dots.dot", 5],
    ],
  ],
  [
    "a flag of a low note reaches the middle line",
    -4,
    { flag: "flags.u8th", dir: "up", shouldExtendStem: true },
    [["flags.u8th", 6]],
  ],
  [
    "a flag of a high note hangs down to it",
    14,
    { flag: "flags.d8th", dir: "down", shouldExtendStem: true },
    [["flags.d8th", 6]],
  ],
])("%s", (_, verticalPos, options, pieces) => {
  const note = emptyNote();
  buildNoteHead(note, QUARTER, { verticalPos }, options);
  expect(piecesOf(note).map(({ c, pitch }) => [c, pitch])).toEqual(pieces);
});

test("a missing glyph is told, an empty one keeps its place", () => {
  const note = emptyNote();
  expect(buildNoteHead(note, undefined, { verticalPos: 6 }).notehead).toBeUndefined();
  expect(piecesOf(note)[0]?.c).toBe("pitch is undefined");
  expect(buildNoteHead(note, "", { verticalPos: 6 }).notehead).toMatchObject({ pitch: 6, w: 0 });
});
