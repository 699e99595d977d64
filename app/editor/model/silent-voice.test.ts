/*
 * Parses short tunes and compares the rests that `silentVoice` writes for them, one text for each
 * music line.
 */
import { expect, test } from "vitest";
import { parseOnly } from "../notation/parse";
import { silentVoice } from "./silent-voice";
import { tuneSource } from "./tune-source";

// A2(3Bcd lasts 2 + 3 · 2/3 = 4 quarters, hence z4. K:clef=treble leaves nothing once its clef is
// gone, so no field appears for it.
test.each([
  [
    "bars, repeats and endings, without what is written at them",
    'G|:"D"A2(3Bcd "^last time"|1 e4:|2 !fermata!e4|]',
    ["z |: z4 |1 z4 :|2 z4 |]"],
  ],
  [
    "keys and meters inside a line and between two, but no clefs",
    "c4|[K:F clef=bass][M:3/4]c3|\nK:Dm % minor\nM:C|\nK:clef=treble\nc2 Z2|",
    ["z4 | [K:F] [M:3/4] z3 |", "[K:Dm] [M:C|] z2 Z2 |"],
  ],
  ["a rest for each part", "[P:A]cd[P:B]ef|", ["z2 z2 |"]],
  ["the first of several voices", "V:1\nc4|\nV:2\n[M:3/4]c3|\nV:1\nc4|", ["z4 |", "z4 |"]],
])("a new voice takes over %s", (_, music, expected) => {
  const abc = `X:1\nM:4/4\nL:1/4\nK:G\n${music}`;
  expect(parseOnly(abc).map((tune) => silentVoice(tuneSource(abc), tune))).toEqual([expected]);
});
