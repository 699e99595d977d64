/*
 * Builds models from short ABC tunes and checks which differences `samePerformance` accepts. Both
 * texts of a row get the same header, so only the music below it can tell them apart. The last
 * test changes onset times in the model itself.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "./from-abc/build-abc-model";
import { type PerformanceOptions, samePerformance } from "./played-music";

/**
 * Voices marked as drums in different ways, the same on both sides: `transpose` must shift only
 * the first voice.
 */
const DRUMS = "V:2 clef=perc\nB,4|\nV:3 clef=perc\n%%MIDI program 115\nB,4|\nV:4\n[I:MIDI channel 10]B,4|\n";
const play = (music: string) => buildABCModel(`X:1\nM:4/4\nL:1/4\nK:C\n${music}`);

// In the first row the tuplet shortens D3 to 3 · 2/3 = 2 beats, as long as D2.
test.each([
  ["other spelling", "^C2 D2|", "_D2 (3:2:1=D3|", {}, true],
  ["another pitch", "C2 D2|", "C2 E2|", {}, false],
  ["another length", "C2 D2|", "C2 D3|", {}, false],
  ["the same notes at another tempo", "C2 D2|", "[Q:1/4=60]C2 D2|", {}, false],
  ["one note more", "C2 D2|", "C2 D D|", {}, false],
  ["a chord in another order", "[CE]2|", "[EC]2|", {}, true],
  ["one voice more", "V:1\nC|\n", "V:1\nC|\nV:2\nz|\n", {}, false],
  ["another velocity", "C2 D2|", "!f!C2 D2|", {}, true],
  ["another velocity that matters", "C2 D2|", "!ff!C2 D2|", { velocity: true }, false],
  [
    "a transposition that leaves the drums",
    `V:1\nC4|\n${DRUMS}`,
    `V:1\nD4|\n${DRUMS}`,
    { transpose: 2 },
    true,
  ],
] as [string, string, string, PerformanceOptions, boolean][])("%s", (_, one, other, options, result) => {
  expect(samePerformance(play(one), play(other), options)).toBe(result);
});

// C now begins 1e-12 seconds after E. Sorting by exact times would pair it with E.
test("notes that begin together are paired by pitch, whatever the rounding of their times", () => {
  const model = play("[CE]2|");
  const notes = model.notes.map((note) => ({ ...note, time: note.midi === 60 ? 1e-12 : 0 }));
  expect(samePerformance({ ...model, notes }, model)).toBe(true);
});
