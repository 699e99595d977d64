/*
 * Turns short abc texts into tunes, flattens them with setUpAudio and compares the resulting
 * tracks. Most expectations are strings made by the fixtures: start, pitch and duration, then the
 * velocity and marks for cents, gap and program. Unless a row says otherwise, the music is in 4/4
 * at 120 quarter notes a minute, so a plain letter lasts 0.25. The drum, detuning and element
 * tests look at further tracks or at what flattening writes back onto the parsed elements.
 */
import { expect, test } from "vitest";
import { parseOnly } from "../parse";
import { notesOf, tracksOf, tuneFrom } from "./fixtures";

/**
 * Cuts at the velocity, so the marks behind it go as well.
 */
const bare = (notes: string[]) => notes.map((note) => note.split(" v")[0]);

// In the row with the tempo change, the tied note adds up to 1 + 1 + 0.5 and is scaled by the
// factor 1 at its beginning, which gives 2.5. D follows at 3, because the slower C2 takes a whole
// note of time.
test.each([
  ["a key holds in every octave", "K:G\nFf", ["0 66 0.25", "0.25 78 0.25"]],
  [
    "an accidental holds for its place on the staff, up to the bar line",
    "K:C\n^FFf2|F4|",
    ["0 66 0.25", "0.25 66 0.25", "0.5 77 0.5", "1 65 1"],
  ],
  [
    "an accidental in front of a tied note counts for the notes behind it",
    "K:C\n^F4-|F2 F2|^F4-|^F2 F2|",
    ["0 66 1.5", "1.5 65 0.5", "2 66 1.5", "3.5 66 0.5"],
  ],
  [
    "tied notes are one, over bars and changes of the tempo",
    "K:C\nC4-|C4-|[Q:1/4=60]C2D2|",
    ["0 60 2.5", "3 62 1"],
  ],
  ["a tie that leads nowhere holds nothing up", "K:C\nC4-|D4|C2-C2|", ["0 60 1", "1 62 1", "2 60 1"]],
  ["a tie in front of a repeat ends there", "K:C\n|:C4-:|C4|", ["0 60 1", "1 60 2"]],
  [
    "music behind a faster tempo takes less time",
    "K:C\nC4|[Q:1/4=240]C4|D4|",
    ["0 60 1", "1 60 0.5", "1.5 62 0.5"],
  ],
])("%s", (_, abc, expected) => {
  expect(bare(notesOf(abc))).toEqual(expected);
});

// Some numbers: staccato on a quarter gives a gap of 0.4 * 0.25 * 120 / 60 = 0.2, the grace note
// has two thirds of 95, rounded to 63, and the accent is 1.5 * 95, capped at 127.
test.each([
  ["quarter tones", "^/C2_/C2", ["0 60 0.5 v105 50c", "0.5 60 0.5 v95 -50c"]],
  [
    "grace notes, staccato and a slur",
    ".f{a}g(ab)",
    [
      "0 77 0.25 v105 gap0.2",
      "0.25 81 0.125 v63",
      "0.375 79 0.125 v95",
      "0.5 81 0.25 v95 gap-0.001",
      "0.75 83 0.25 v95",
    ],
  ],
  ["a slur that ends on a tied note", "(C4-|C2) .D2|", ["0 60 1.5 v105 gap-0.001", "1.5 62 0.5 v95 gap0.4"]],
  [
    "a slur that a repeat opens twice",
    "|:C2(D2:|E2).F2|",
    [
      "0 60 0.5 v105",
      "0.5 62 0.5 v95 gap-0.001",
      "1 60 0.5 v105 gap-0.001",
      "1.5 62 0.5 v95 gap-0.001",
      "2 64 0.5 v105",
      "2.5 65 0.5 v95 gap0.4",
    ],
  ],
  ["tenuto and accent", "!tenuto!C2!>!C2", ["0 60 0.5 v105 gap-0.001", "0.5 60 0.5 v127"]],
  [
    "a trill",
    "TC/2D/2z3",
    [
      "0 62 0.03125 v105",
      "0.03125 60 0.03125 v105",
      "0.0625 62 0.03125 v105",
      "0.09375 60 0.03125 v105",
      "0.125 62 0.125 v85",
    ],
  ],
  ["a roll", "!roll!C/2z7/2", ["0 60 0.03125 v105", "0.0625 60 0.03125 v105"]],
  [
    "a turn",
    "!turn!Cz3",
    ["0 62 0.0625 v105", "0.0625 60 0.0625 v105", "0.125 59 0.0625 v105", "0.1875 60 0.0625 v105"],
  ],
  ["a mordent", "!mordent!Cz3", ["0 60 0.03125 v105", "0.03125 62 0.03125 v105", "0.0625 60 0.1875 v105"]],
  [
    "a lower mordent on a short note",
    "!lowermordent!C3/8z29/8",
    ["0 60 0.03125 v105", "0.03125 58 0.03125 v105", "0.0625 60 0.03125 v105"],
  ],
  [
    "a mordent on the shortest of notes",
    "!mordent!C3/16z61/16",
    ["0 60 0.015625 v105", "0.015625 62 0.015625 v105", "0.03125 60 0.015625 v105"],
  ],
])("%s", (_, music, expected) => {
  expect(notesOf(`K:C\n${music}|`)).toEqual(expected);
});

// At a stroke for each 32nd this note would need about 800 million. The cap spreads 1024 strokes
// over its length instead.
test("a trill of many days has as many notes as one of a minute", () => {
  expect(notesOf("K:C\nTC99999999|")).toHaveLength(1024);
});

const velocities = (abc: string, options = {}) => notesOf(abc, options).map((note) => note.split(" v")[1]);

// A first beat has 105, other beats 95, and anything between beats or in a pickup 85. In 6/8 the
// beat is three eighths, so only the first and fourth notes stand out.
test.each([
  ["beats of the measure, and the pickup in front of it", "K:C\nC|CC/2D/2EF|", "85 105 95 85 95 95"],
  ["accents after a change of the tempo", "K:C\nC4|[Q:1/4=90]CC/2D/2EF|", "105 105 95 85 95 95"],
  ["a compound meter", "M:6/8\nL:1/8\nK:C\nCDEFGA|", "105 85 85 95 85 85"],
  [
    "a volume for one note, or for the rest in its place",
    "K:C\n[I:MIDI vol 30]CC[I:MIDI vol 30]zC|",
    "30 95 95",
  ],
  ["an increment", "K:C\nC[I:MIDI volinc 20]CC[I:MIDI volinc 99]C|", "105 115 95 127"],
  ["a voice is as loud as its own marks say", "V:1\nV:2\nK:C\nV:1\n!pp!C4|\nV:2\nC4|", "45"],
])("velocity: %s", (_, abc, expected) => {
  expect(velocities(abc).join(" ")).toBe(expected);
});

test("voices have their names, programs and channels; muted ones stay silent", () => {
  const abc = "V:1 name=Flute\nV:2\nK:C\nV:1\nC2[I:MIDI program 73]D2|\nV:2\nE4|";
  // The muted voice keeps its track and its note, with velocity 0. The program change comes as a
  // second event because a note stands in front of it.
  expect(tracksOf(abc, { program: "5", voicesOff: ["1"] })).toEqual([
    ["name Flute", "program 5 on 0", "0 60 0.5 v105 p5", "program 73 on 0", "0.5 62 0.5 v95 p73"],
    ["program 5 on 1", "0 64 1 v0 p5"],
  ]);
});

test("drum staves sound the drums that the tune names, whatever the key and the clef of other voices", () => {
  const abc = "%%percmap _E 35 x\nV:1\nV:2 clef=perc\nK:D\nV:1\nF4|\nV:2\n_EEF2|";
  // In D major F would be 66; the expected 65 shows that the key has no say on this staff.
  expect(tracksOf(abc)[1]).toEqual([
    "program 128 on 1",
    "0 35 0.25 v105 p128",
    "0.25 64 0.25 v95 p128",
    "0.5 65 0.5 v95 p128",
  ]);
});

test.each([
  ["fill each measure behind the pickup", "D|CDEF|C4|", "dzd2 35 38 100 50", 1, [0.25, 0.75, 1.25, 1.75]],
  ["follow the meter", "C4|[M:3/4]C3|", "dd 35 38 100 50", 1, [0, 0.5, 1, 1.375]],
  ["last several bars", "C4|C4|C4|C4|", "dd 35 38 100 50", 2, [0, 1, 2, 3]],
  ["are off when a length can't be read", "C4|C4|", "d10d 35 38 100 50", 1, []],
])("drums %s", (_, music, drum, drumBars, expected) => {
  const { tracks } = tuneFrom(`K:C\n${music}`).setUpAudio({ drum, drumBars });
  // With one voice and no chord symbols the drums are the second track. When they are off there is
  // no such track, and the list is empty.
  const starts = tracks[1]?.flatMap((event) => (event.cmd === "note" ? event.start : [])) ?? [];
  expect(starts).toEqual(expected);
});

test("the upper note of an octave is moved a little", () => {
  // Only c over C is an octave; d over E is not and keeps its pitch.
  const [upper, lower] = tracksOf("V:1\nV:2\nK:C\nV:1\ncd|\nV:2\nCE|", { detuneOctave: "5" });
  expect(upper?.slice(1)).toEqual(["0 72 0.25 v85 5c", "0.25 74 0.25 v85"]);
  expect(lower?.slice(1)).toEqual(["0 60 0.25 v85", "0.25 64 0.25 v85"]);
});

test("elements know what they sounded as, and when on each pass of a repeat", () => {
  const abc = "X:1\nL:1/4\nK:C\n|:{d}C2D2:|\n";
  const [tune] = parseOnly(abc);
  // Flattens the same elements twice. The times expected below belong to the second run alone: one
  // whole note at 120 is 2000 milliseconds.
  for (const qpm of [240, 120]) tune?.setUpAudio({ qpm });
  expect(tune?.getElementFromChar(abc.indexOf("C2"))).toMatchObject({
    midiPitches: [{ pitch: 60, start: 1.25, duration: 0.25 }],
    midiGraceNotePitches: [{ pitch: 74, durationInMeasures: 0.25, volume: 70, instrument: 0 }],
    currentTrackWholeNotes: [0, 1],
    currentTrackMilliseconds: [0, 2000],
  });
});

test("one flattening leaves nothing behind for the next", () => {
  const tune = tuneFrom('K:C\n"C"C4|');
  const programs = [10, 20].map((chordprog) => tune.setUpAudio({ chordprog }).tracks[1]?.[0]);
  expect(programs).toMatchObject([{ instrument: 10 }, { instrument: 20 }]);
});
