/*
 * Checks the YuE2 conversion from ABC text to ABC text: each tune is parsed into a model, run
 * through prepare, and compared by its vocal lines and selected report fields. One table holds
 * tunes that convert, another those that must be refused with a given failure code. The last test
 * compares pitches with the model instead of spelling out the text. The report is matched in part,
 * so a new field in it breaks nothing here.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { prepare } from "./convert";
import { chordTranspose } from "./dialect";

const HEADER = "X:1\nM:4/4\nL:1/4\nQ:1/4=100\nK:C\n";
/**
 * Music that starts with "X:" is a whole tune with its own header; anything else gets HEADER, so
 * its lengths count in quarter notes at 100 per minute.
 */
const convert = (music: string, options: object = {}) =>
  prepare(buildABCModel(music.startsWith("X:") ? music : HEADER + music, 0), options);

/** The vocal lines behind the header, with what changes in them. */
const vocalOf = (abc: string) =>
  abc
    .split("V: Vocal\n")
    .slice(1)
    .map((group) => group.split("\nV: Ins")[0]);

test("a melody becomes two voices on the coarsest grid that holds it", async () => {
  // On the 1/32 grid a quarter note is 8 units: G/ becomes =G4, d becomes =d8 and c4 becomes =c32.
  // Eight beats at 100 per minute last 4.8 seconds.
  const { abc, report } = await convert("G/A/B/c/ d B|c4|]");
  expect(abc).toBe(`X:1
T:
M:4/4
L:1/32
Q:1/4=100
V: Vocal clef=treble name="Vocal Melody" snm="Vocal"
V: Ins clef=treble name="Ins Melody" snm="Inst."
K:C
V: Vocal
=G4=A4=B4=c4=d8=B8|=c32|
V: Ins
Z2|
`);
  expect(report).toMatchObject({ lossy: false, outputNotes: 7, bars: 2, cot: "melody", outputSeconds: 4.8 });
});

/**
 * On this grid a quarter note is 16 units. The triplet's inner borders at 10.67 and 21.33 round to
 * 11 and 21, so its notes last 11, 10 and 11 units, written as 8+3, 8+2 and 8+3.
 */
const TRIPLET = { rhythm: "quantize", grid: 64 };
const CHORDS = { harmony: "keep" };

// The columns are title, music, options, the expected vocal groups and the report fields. In the
// averaged tempo, four beats at 100 and four at 50 take 2.4 + 4.8 seconds; 8 beats in 7.2 seconds
// are 66.7 per minute, rounded to 67.
test.each<[string, string, object, string[], object]>([
  ["a pickup has a meter of its own", "c|c4|c4|]", {}, ["=c8|", "M:4/4\n=c32|=c32|"], { adaptedBars: 1 }],
  ["half a bar has its length as a meter", "c4|c2|]", {}, ["=c32|", "M:1/2\n=c16|"], { adaptedBars: 1 }],
  [
    "long notes are tied, also over bars",
    "c4-|c5/4 z11/4|]",
    {},
    ["=c32-|=c8-=c2z16z6|"],
    { outputNotes: 1 },
  ],
  ["repeats are played out", "|:c4:|d4|]", {}, ["=c32|=c32|=d32|"], { expandedSlots: 1 }],
  [
    "nine bars are three groups",
    "c4|".repeat(9),
    {},
    ["=c32|=c32|=c32|=c32|", "=c32|=c32|=c32|=c32|", "=c32|"],
    {},
  ],
  [
    "triplets are quantized",
    "(3CCC z2|]",
    TRIPLET,
    ["=C8-=C3=C8-=C2=C8-=C3z32|"],
    { quantizedNotes: 3, lossy: true },
  ],
  [
    "the highest notes are kept",
    "[Ec]2 [EG]2|]",
    { polyphony: "highest" },
    ["=c16=G16|"],
    { discardedNotes: 2 },
  ],
  ["a chord stays in force", '"Am"c2 z2|z4|]', CHORDS, ['"Am"=c16z16|"Am"z32|'], { chords: 1, cot: "full" }],
  ["chords change within notes", '"Am"c2-"^hey""G7"c2|]', CHORDS, ['"Am"=c16-"G7"=c16|'], { chords: 2 }],
  [
    "a passage cuts its notes and keeps its chord",
    '"F"c4|d4|]',
    { ...CHORDS, range: { startBeat: 2, endBeat: 6 } },
    ['"F"=c16|"F"=d16|'],
    { clippedNotes: 2 },
  ],
  [
    "a fractional tempo is rounded",
    "X:1\nM:4/4\nL:1/4\nQ:1/8=185\nK:C\nc4|]",
    { tempo: "first" },
    ["=c32|"],
    { bpm: 93 },
  ],
  [
    "tempos are averaged",
    "c4|[Q:1/4=50]c4|]",
    { tempo: "average" },
    ["=c32|=c32|"],
    { bpm: 67, outputSeconds: (8 * 60) / 67 },
  ],
])("%s", async (_, music, options, vocal, facts) => {
  const { abc, report } = await convert(music, options);
  expect(vocalOf(abc)).toEqual(vocal);
  expect(report).toMatchObject(facts);
});

// The last column is matched against the thrown failure, so data is compared only where a row
// names it. The option loop is refused because the export job turns it into a range before it
// calls prepare.
test.each<[string, string, object, object]>([
  ["an unknown option", "c4|", { loop: true }, { code: "options", data: { field: "loop" } }],
  ["an unknown choice", "c4|", { bars: "none" }, { code: "options", data: { field: "bars" } }],
  ["no melody", "c4|", { vocal: null }, { code: "noMelody" }],
  ["a track that isn't there", "c4|", { ins: 7 }, { code: "voice", data: { index: 7 } }],
  ["chords in strict mode", "c2 [ce]2|", {}, { code: "polyphony", data: { role: "Vocal", beat: 2 } }],
  ["triplets in exact mode", "(3ccc z2|", {}, { code: "rhythm" }],
  [
    "notes that fall together on the grid",
    "c/64c/64z31/32z3|",
    { rhythm: "quantize", grid: 32 },
    { code: "collapsed" },
  ],
  ["a pickup among strict bars", "c|c4|", { bars: "strict" }, { code: "incompleteBar", data: { bar: 1 } }],
  ["a change of tempo", "c4|[Q:1/4=50]c4|", {}, { code: "tempo" }],
  ["a third ending", "|:c4|1c4:|2c4:|3c4|]", {}, { code: "navigation" }],
  ["a repeat that never ends", "|:c4|d4|]", {}, { code: "navigation" }],
  ["D.C.", "c4|!D.C.!c4|]", {}, { code: "navigation" }],
  ["unreadable music", "c4|q|]", {}, { code: "sourceWarnings" }],
  ["an unknown chord", '"constructor"c4|', CHORDS, { code: "chord", data: { value: "constructor" } }],
  ["two chords at once", '"C""F"c4|', CHORDS, { code: "chordConflict", data: { beat: 0 } }],
  ["a passage beyond the end", "c4|", { range: { startBeat: 0, endBeat: 9 } }, { code: "range" }],
  ["a note that no text has room for", "c1000000000|", {}, { code: "size" }],
])("refuses %s", async (_, music, options, failure) => {
  await expect(convert(music, options)).rejects.toMatchObject(failure);
});

// A moved root or bass takes its sharp name: Eb is 3, plus 1 is 4, hence E. Moving by 0 returns
// the name untouched, so Dbmaj7 keeps its flat.
test.each([
  ["Bb7", 2, "C7"],
  ["Eb/G", 1, "E/G#"],
  ["Am", -2, "Gm"],
  ["Dbmaj7", 0, "Dbmaj7"],
])("%s moved by %i is %s", (name, amount, moved) => {
  expect(chordTranspose(name, amount)).toBe(moved);
});

test("a written tune comes back with its notes, without its MIDI instructions", async () => {
  const abc = `X:1
M:3/4
L:1/8
Q:1/4=90
%%MIDI program 73
K:Eb
V:1
[I:MIDI transpose 2]B>c d2 e2|=A3/2B/2 {c}d4|1 (e4 f2):|2 e6|]
V:2 clef=bass
E,6|F,6|1B,,6:|2E,6|]
`;
  const model = buildABCModel(abc, 0);
  // Quantizing may shift borders, so the assertions below compare pitches in order and the number
  // of notes, not times.
  const { report, parsed } = await prepare(model, { ins: 1, rhythm: "quantize", grid: 128 });
  const sounding = (track: number) =>
    model.notes.filter((note) => note.track === track).map(({ midi }) => midi);
  expect(parsed.voices.Vocal.notes.map(({ midi }) => midi)).toEqual(sounding(0));
  expect(parsed.voices.Ins.notes.map(({ midi }) => midi)).toEqual(sounding(1));
  expect(report).toMatchObject({
    removedMidiInstructions: 2,
    omittedTracks: [],
    outputNotes: model.notes.length,
  });
});
