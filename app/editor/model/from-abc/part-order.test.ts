/*
 * Checks how a P: order is read and how the model built from a whole tune plays in it. The parser
 * is called directly, while the other tests go through buildABCModel and so cover repeats, voices
 * and the fallback together. An order that can't be followed leaves the tune playing as written,
 * with a diagnostic, but music that can't be modelled throws.
 */
import { expect, test } from "vitest";
import type { MusicModel } from "../model-types";
import { buildABCModel } from "./build-abc-model";
import { parsePartOrder } from "./part-order";

// A count belongs to the letter or parenthesis in front of it, so (AB)3C gives AB three times and
// then C once.
test.each([
  ["A2B", "AAB"],
  ["(AB)3C", "ABABABC"],
  ["A.B. A.C", "ABAC"],
  ["((AB)2C)2", "ABABCABABC"],
])("%s plays %s", (order, letters) => {
  expect(parsePartOrder(order).join("")).toBe(letters);
});

// ((A99)99)99 fails at 99 × 99 = 9801 letters, before the outermost count is read. The last order
// nests 17 deep, one more than allowed.
test.each([
  ["Ab", "P: expected a part letter or parenthesis at 2"],
  ["(AB", "P: unclosed parenthesis"],
  ["A)", "Invalid P: order"],
  ["()", "Invalid P: order"],
  ["A0", "P: expansion exceeds the 4096-part safety limit"],
  ["((A99)99)99", "P: expansion exceeds the 4096-part safety limit"],
  [`${"(".repeat(17)}A${")".repeat(17)}`, "P: nesting exceeds 16 levels"],
])("refuses %s", (order, message) => {
  expect(() => parsePartOrder(order)).toThrow(message);
});

/** The letters in which each voice plays. */
function played(abc: string): string {
  const { notes, tracks } = buildABCModel(abc);
  const voices = tracks.map(({ index }) => notes.filter(({ track }) => track === index));
  // Serves the octave from 60 to 71: 64 gives E, a sharp gives a space, and a note outside
  // vanishes because join turns undefined into nothing.
  return voices.map((voice) => voice.map(({ midi }) => "C D EF G A B"[midi - 60]).join("")).join(" ");
}

const tune = (order: string, music: string) => `X:1\nP:${order}\nM:4/4\nL:1/4\nQ:1/4=120\nK:C\n${music}`;

test("parts bring their notes, tempos, meters and measures along each time they play", () => {
  // A lasts 4 beats at 60, which is 4 seconds, and B 2 beats at 120, which is 1 second. The second
  // A begins at beat 6 and second 5 and must bring back its own tempo and 4/4 to end at 9 seconds.
  const model = buildABCModel(tune("ABA", "P:A\n[Q:1/4=60]C2D2|\nP:B\n[Q:1/4=120][M:2/4]E2|"));
  expect(model.notes.map(({ midi, beat, time }) => [midi, beat, time])).toEqual([
    [60, 0, 0],
    [62, 2, 2],
    [64, 4, 4],
    [60, 6, 5],
    [62, 8, 7],
  ]);
  expect(model.measures.map(({ number, part, endBeat }) => `${number}${part}${endBeat}`)).toEqual([
    "1A4",
    "2B6",
    "3A10",
  ]);
  expect(model.meterMap?.map(({ beat, tsB }) => `${beat}:${tsB}`)).toEqual(["0:4", "4:2", "6:4"]);
  expect([model.tracks[0]?.noteCount, model.duration, model.partOrder?.join("")]).toEqual([5, 9, "ABA"]);
});

test.each([
  ["a repeat sign goes back to its part", "AB", "P:A\nCD||\nP:B\nEF:|", "CDEFEF"],
  ["in any order", "ABAB", "P:A\nCD||\nP:B\nEF:|", "CDEFEFCDEFEF"],
  ["with two endings", "BA", "P:A\nC|1D:|2E|\nP:B\nF|1G:|2A|]", "FGFACDCE"],
  ["with a part inside a line", "AB", "[P:A]CD|[P:B]EF:|", "CDEFEF"],
  ["without a bar line between the parts", "AB", "[P:A]C[P:B]DE:|", "CDEDE"],
  [
    "in all voices, whichever bears the labels",
    "AB",
    "P:A\nV:1\nCD|\nV:2\nEF|\nP:B\nV:1\nGA:|\nV:2\nFE:|",
    "CDGAGA EFFEFE",
  ],
])("parts are sections of their own: %s", (_, order, music, notes) => {
  // Without an order, the same :| would go back to the start of the tune, as the next test shows.
  expect(played(tune(order, music))).toBe(notes);
});

test("labels without an order are only names", () => {
  expect(played("X:1\nL:1/4\nK:C\nP:A\nCD||\nP:B\nEF:|")).toBe("CDEFCDEF");
});

test("music that can't be modelled is refused with its order", () => {
  // A number of 309 nines is beyond the range of a double, so the length isn't finite.
  const endless = tune("A", `P:A\nC${"9".repeat(309)}D|`);
  expect(() => buildABCModel(endless)).toThrow("Invalid duration returned by RAVIX");
});

test.each([
  ["AB", "|CDE:|", "P: the music has no part labelled as in the order AB"],
  ["AB", "P:Coda\nCDEF|", "P: the music has no part labelled as in the order AB"],
  ["AABB", "A|\nP:A\nDEFG|AGF:|\nP:B\nC4:|", "P: unlabeled introduction"],
  ["AAB", "P:A\nCDEF|", "P: missing body part B"],
  ["BA", "P:A\nCD-||\nP:B\nDE:|", "P: a tie or note crosses a part boundary"],
  ["ABA", "P:A\nC|\nP:B\nD|\nP:A\nEF|", "P: the same part label occurs in non-contiguous blocks"],
  ["A", "P:A\nCD|\nP:Coda\nEF|", "P: playback part labels must be single letters A–Z"],
  ["A x 2", "P:A\nCDEF|", "P: expected a part letter or parenthesis at 2"],
  ["A1000A1000A1000", `P:A\n${"CDEF|".repeat(100)}`, "P: too many expanded notes"],
  ["A1000A1000", "P:A\nZ60|", "P: too many expanded measures"],
])("what can't be played in the order %s plays as if it had none: %j", (order, music, message) => {
  const model = buildABCModel(tune(order, music));
  const played = ({ notes, durationBeats }: MusicModel) => [
    notes.map(({ midi, beat }) => [midi, beat]),
    durationBeats,
  ];
  // Source positions are left out of the comparison, since the two texts differ in their P: line.
  expect(played(model)).toEqual(played(buildABCModel(tune("", music))));
  expect(model.partOrder).toBeUndefined();
  expect(model.diagnostics.at(-1)?.message).toMatch(message);
  expect(model.diagnostics.at(-1)?.message).toMatch(/\. For now the tune plays as written\.$/);
});
