import { expect, test } from "vitest";
import { buildABCModel } from "./build-abc-model";
import { parsePartOrder } from "./part-order";

test.each([
  ["A2B", "AAB"],
  ["(AB)3C", "ABABABC"],
  ["A.B. A.C", "ABAC"],
  ["((AB)2C)2", "ABABCABABC"],
])("%s plays %s", (order, letters) => {
  expect(parsePartOrder(order).join("")).toBe(letters);
});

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
  return voices.map((voice) => voice.map(({ midi }) => "C D EF G A B"[midi - 60]).join("")).join(" ");
}

const tune = (order: string, music: string) => `X:1\nP:${order}\nM:4/4\nL:1/4\nQ:1/4=120\nK:C\n${music}`;

test("parts bring their notes, tempos, meters and measures along each time they play", () => {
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
  expect(played(tune(order, music))).toBe(notes);
});

test("labels without an order are only names", () => {
  expect(played("X:1\nL:1/4\nK:C\nP:A\nCD||\nP:B\nEF:|")).toBe("CDEFCDEF");
});

test.each([
  ["A", "C4|\nP:A\nD4|", "P: unlabeled introduction"],
  ["AC", "P:A\nC4|\nP:B\nD4|", "P: missing body part C"],
  ["AB", "P:A\nC4-|\nP:B\nC4|", "P: a tie or note crosses a part boundary"],
  ["AB", "P:A\nC4|\nP:B\nD4|\nP:A\nE4|", "P: the same part label occurs in non-contiguous blocks"],
  ["A", "P:A\nC4|\nP:Coda\nC4|", "P: playback part labels must be single letters"],
  ["A1000A1000A1000", `P:A\n${"CDEF|".repeat(100)}`, "P: too many expanded notes"],
  ["A1000A1000", `P:A\n${"Z60|"}`, "Too many measures"],
  ["A", `P:A\nC${"9".repeat(309)}D|`, "Invalid duration returned by RAVIX"],
])("refuses to play %s of %j", (order, music, message) => {
  expect(() => buildABCModel(tune(order, music))).toThrow(message);
});

test.each(["CDEF|", "P:Coda\nCDEF|"])(
  "music without the parts of the order plays as written: %j",
  (music) => {
    const { notes, partOrder, diagnostics } = buildABCModel(tune("AB", music));
    expect(notes.map(({ beat }) => beat)).toEqual([0, 1, 2, 3]);
    expect(partOrder).toBeUndefined();
    expect(diagnostics.map(({ message }) => message)).toEqual([
      "P: the music has no part labelled as in the order AB; it plays as written",
    ]);
  },
);
