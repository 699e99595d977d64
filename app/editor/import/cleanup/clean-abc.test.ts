/*
 * Checks that voices without music leave an imported text only where nothing heard depends on
 * them. Whole texts go through `cleanupImportedABC`, and the result is compared character by
 * character with what should remain, together with the lists of removed and retained voices. Texts
 * that must stay as they are come in a table of their own, with the reason reported for each. The
 * last table tests `pruneScoreLayout` by itself, on single layout lines.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { cleanupImportedABC } from "./clean-abc";
import { pruneScoreLayout } from "./empty-voices";

/**
 * With a unit of 1/4 in 4/4, four units such as `z4` or `CDEF` fill one bar.
 */
const tune = (...lines: string[]) => `X:1\nM:4/4\nL:1/4\n${lines.join("\n")}\n`;

// Each row holds a name, the text before and the text after. In the second, the triplet of rests
// lasts 3 × 2 × 2/3 = 4 units, a full bar, and the tempo behind the definition of voice 2 must
// survive its removal.
test.each<[string, string, string]>([
  [
    "a voice goes with its instrument and its place in the layout",
    tune(
      "%%score 1 | 2",
      "K:G",
      "V:1",
      "GABc|d4|",
      "V:2 clef=bass",
      "%%MIDI program 32",
      "% nothing yet",
      "z4|Z|",
    ),
    tune("%%score 1", "K:G", "V:1", "GABc|d4|"),
  ],
  [
    "what stands in the header behind its definition stays",
    tune("V:1", "V:2 name=Rest", "Q:1/4=90", "K:D", "V:1", "DEFG|", "V:2", "[M:4/4](3z2z2z2|"),
    tune("V:1", "Q:1/4=90", "K:D", "V:1", "DEFG|"),
  ],
  [
    "a layout line for it alone goes, too",
    tune("%%score 1", "%%staves 2", "K:C", "V:1", "CDEF|", "V:2", "x4|"),
    tune("%%score 1", "K:C", "V:1", "CDEF|"),
  ],
  [
    "a tune of rests keeps its first voice",
    tune("K:C", "V:1", "z4|", "V:2", "z4|"),
    tune("K:C", "V:1", "z4|"),
  ],
])("%s", (_, before, after) => {
  const { abc, removed, retained, changed, model } = cleanupImportedABC(before);
  expect(abc).toBe(after);
  // The same for each row, so a new row needs exactly one removable voice, and that voice must be
  // called 2.
  expect([removed, retained, changed]).toEqual([[{ tune: 0, voice: "2" }], [], true]);
  expect(model?.abc).toBe(after);
});

const REQUIRED = "Conductor data or musical state requires this empty voice";

// The third column lists what is reported. Where it is empty, no removal was even proposed. Where
// it says `REQUIRED`, the voice was taken out on trial, and the comparison of both performances
// turned that down.
test.each<[string, string, object[]]>([
  [
    "one of its lines has a chord symbol",
    tune("K:C", "V:1", "C4|", "V:2", "z4|", "V:1", "D4|", "V:2", '"Am"z4|'),
    [],
  ],
  ["it has words", tune("K:C", "V:1", "C4|", "V:2", "z4|", "w: la"), []],
  ["it has a sign", tune("K:C", "V:1", "C4|", "V:2", "!p!z4|"), []],
  ["it names their staff", tune("%%score (2 1)", "K:C", "V:1", "C4|", "V:2 name=Flute", "z4|"), []],
  [
    "it lasts longer than the music",
    tune("K:C", "V:1", "C4|", "V:2", "z4|z4|"),
    [{ voices: ["2"], reason: REQUIRED }],
  ],
  [
    "it sets the tempo",
    tune("K:C", "V:1", "C4|", "V:2", "z2[Q:1/4=60]z2|"),
    [{ voices: ["2"], reason: REQUIRED }],
  ],
  [
    "voices change within a line",
    tune("K:C", "V:1", "C4|[V:2]z4|"),
    [{ reason: "Inline voice layout retained" }],
  ],
])("an empty voice stays where %s", (_, abc, reasons) => {
  const retained = reasons.map((reason) => ({ tune: 0, ...reason }));
  expect(cleanupImportedABC(abc)).toMatchObject({ abc, removed: [], retained, changed: false });
});

// The counterpart of the last row above: the inline change alone must not be reported.
test("voices that change within a line are no fault when all of them sound", () => {
  expect(cleanupImportedABC(tune("K:C", "V:1", "C4|[V:2]E4|")).retained).toEqual([]);
});

test("a book is cleaned tune by tune, and a tune that can't be judged stays", () => {
  const two = ["K:C", "V:1", "CDEF|", "V:2", "z4|"];
  // The rest of 999,999 bars makes the cleanup of this tune throw. That must neither stop the
  // other tunes nor change this one.
  const endless = tune("K:C", "V:1", "C|Z999999|", "V:2", "z4|");
  const book = `%abc-2.1\n%%MIDI program 5\n\n${tune(...two)}\n${endless}\n${tune("K:C", "G4|")}\n${tune(...two)}`;
  const { abc, removed, retained } = cleanupImportedABC(book);
  // From the last tune to the first, as the cleanup works through the book. Tune 2 has no V: line
  // and turns up in neither list.
  expect(removed).toEqual([
    { tune: 3, voice: "2" },
    { tune: 0, voice: "2" },
  ]);
  expect(retained).toEqual([{ tune: 1, reason: expect.stringMatching(/^Cleanup cancelled: ./) }]);
  const one = two.slice(0, 3);
  expect(abc).toBe(
    `%abc-2.1\n%%MIDI program 5\n\n${tune(...one)}\n${endless}\n${tune("K:C", "G4|")}\n${tune(...one)}`,
  );
  // The last tune still takes program 5 from the head of the book, so the patches, found in the
  // tune with that head in front, landed at the right place in the whole text.
  expect(buildABCModel(abc, 3).notes.map(({ program }) => program)).toEqual([5, 5, 5, 5]);
});

// A bracket goes when its last voice does, and a separator isn't left dangling. Identifiers match
// as a whole, so 1 touches neither 10 nor T1. A line left without voices becomes empty, comment
// included, and `%%scale` is no layout line.
test.each([
  ["%%score (1 2) 3", ["1", "2"], "%%score 3"],
  ["%%score (1 2) 3", ["2"], "%%score (1 ) 3"],
  ["%%score 1 | 2 | 3", ["3"], "%%score 1 | 2"],
  ["%%score 1 | 2 | 3", ["2"], "%%score 1 | 3"],
  ["%%staves [1 2] {3 | 4} % all", ["3", "4"], "%%staves [1 2]% all"],
  ["%%score 10 T1", ["1"], "%%score 10 T1"],
  ["%%score 2 % bass", ["2"], ""],
  ["%%scale 2", ["2"], "%%scale 2"],
])("%s without %j", (line, ids, pruned) => {
  expect(pruneScoreLayout(line, new Set(ids))).toBe(pruned);
});
