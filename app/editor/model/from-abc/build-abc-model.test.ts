/*
 * Builds models from short ABC texts and compares their notes, velocities, tempos, measures, voice
 * names and diagnostics with expected ones, and checks which texts are refused. Many groups put a
 * snippet behind a shared header and boil the model down to short texts, so that a table row shows
 * the music beside its outcome. Beats count quarter notes from 0, while the shared header's unit
 * is an eighth, so "C2" lasts one beat.
 */
import { expect, test } from "vitest";
import type { MusicModel } from "../model-types";
import { TEMPLATES } from "../templates";
import { buildABCModel } from "./build-abc-model";

const HEADER = "X:1\nM:4/4\nL:1/8\nK:C\n";
/**
 * Thousandths are enough to tell notes apart and keep thirds readable: a triplet's first note ends
 * at 0.333.
 */
const round = (value: number) => Math.round(value * 1000) / 1000;

/** "60:0-0.5" is middle C for an eighth, one text for each voice. */
function notesOf(model: MusicModel): string[] {
  // Sorting works in place, so it gets a copy. Notes that begin together are ordered by pitch,
  // which makes the texts of chords stable.
  const sorted = [...model.notes].sort((one, other) => one.beat - other.beat || one.midi - other.midi);
  return model.tracks.map(({ index }) =>
    sorted
      .filter((note) => note.track === index)
      .map((note) => `${note.midi}:${round(note.beat)}-${round(note.endBeat)}`)
      .join(" "),
  );
}

/**
 * Velocities are parts of 1 in the model; times 127 they can be compared with MIDI values.
 */
const velocitiesOf = (model: MusicModel) => model.notes.map((note) => Math.round(note.velocity * 127));

test.each([
  ["trio", 100, [4, 8], ["1 Flute 73 0 8", "2 Cello 42 1 8", "3 Drums 0 9 8"]],
  ["drums", 120, [4, 8], ["1 Piano 0 0 8", "2 Drums 0 9 8"]],
  ["lyrics", 120, [4, 8, 12, 16], ["1 Voice 1 0 - 14"]],
  ["reel", 120, [4, 8, 12, 16, 20, 24, 28, 32], ["1 Voice 1 0 - 46"]],
] as const)("the template %s", (name, tempo, measureEnds, tracks) => {
  const model = buildABCModel(TEMPLATES[name].abc);
  expect(model.tempo).toBe(tempo);
  expect(model.measures.map((measure) => measure.endBeat)).toEqual(measureEnds);
  // Beats become seconds: the trio's 8 quarters at 100 a minute last 4.8 seconds.
  expect(model.duration).toBeCloseTo(((measureEnds.at(-1) ?? 0) * 60) / tempo, 9);
  expect(
    model.tracks.map((track) =>
      [track.voiceId, track.name, track.program, track.channel ?? "-", track.noteCount].join(" "),
    ),
  ).toEqual(tracks);
  expect(model.diagnostics).toEqual([]);
});

test.each([
  ["a tie makes one note", "C2-C2 C2|", ["60:0-2 60:2-3"]],
  ["a tie to another note is none", "C2-D2|", ["60:0-1 62:1-2"]],
  ["a tie inside chords holds its own note", "[CE]2-[CG]2|", ["60:0-2 64:0-1 67:1-2"]],
  ["a tie beside another note on its letter", "[C-^C]2C2 C2|", ["60:0-2 61:0-1 61:2-3"]],
  ["ties of both notes on a letter", "[C-^C-]2|[C^C]2|", ["60:0-2 61:0-2"]],
  ["a tie into both endings", "|:C4|1C4-:|2C4-|C4|", ["60:0-2 60:2-4 60:4-6 60:6-10"]],
  ["a triplet", "(3CDE F|", ["60:0-0.333 62:0.333-0.667 64:0.667-1 65:1-1.5"]],
  ["a chord symbol that looks like a tuplet", '"C7(5"C2D2|', ["60:0-1 62:1-2"]],
  [
    "a quintuplet in a compound meter",
    "[M:6/8](5CDEFG A|",
    ["60:0-0.3 62:0.3-0.6 64:0.6-0.9 65:0.9-1.2 67:1.2-1.5 69:1.5-2"],
  ],
  ["broken rhythm", "C>D E<F|", ["60:0-0.75 62:0.75-1 64:1-1.25 65:1.25-2"]],
  ["grace notes take half of their note", "{gf}A2|", ["79:0-0.25 77:0.25-0.5 69:0.5-1"]],
  ["grace notes follow the bar that they stand in", "^c2{c}|c2|", ["73:0-1 73:1-1.5 72:1.5-2"]],
  ["an accidental holds for its bar, in every octave", "^Ff F|F|", ["66:0-0.5 78:0.5-1 66:1-1.5 65:1.5-2"]],
  ["a quarter tone", "^/C|", ["60.5:0-0.5"]],
  [
    "a clef's octave and a transposition",
    "[K:clef=treble-8]C|[K:clef=treble][I:MIDI transpose 2]C|",
    ["48:0-0.5 62:0.5-1"],
  ],
  ["two voices and an overlay", "V:1\nC4&E4|\nV:2\nG4|", ["60:0-2", "64:0-2", "67:0-2"]],
])("%s", (_, music, notes) => {
  // An overlay is a track of its own, so the row with two voices and an overlay expects three
  // texts.
  const model = buildABCModel(HEADER + music);
  expect(notesOf(model)).toEqual(notes);
});

test.each([
  ["octave", "66:0-0.5 77:0.5-1 66:1-1.5"],
  ["not", "66:0-0.5 77:0.5-1 65:1-1.5"],
])("accidentals under the rule %s", (rule, notes) => {
  // Under "octave" the sharp on F misses the f above it but still reaches the later F. Under "not"
  // it holds for its own note alone, so that F is 65 again.
  expect(notesOf(buildABCModel(`%%propagate-accidentals ${rule}\n${HEADER}^FfF|`))).toEqual([notes]);
});

test.each([
  ["the place in the bar", "CDEF|G", [105, 85, 95, 85, 105]],
  ["dynamics", "!p!CD!ff!EF|", [60, 35, 110, 95]],
  ["an accent, at most as loud as can be", "!accent!C!p!!accent!D|", [127, 53]],
  ["a volume for one note, silence too", "[I:MIDI vol 0]C[I:MIDI volinc 10]D|", [0, 95]],
  ["no accents", "[I:MIDI nobeataccents]CD|", [95, 95]],
  ["a hairpin over many notes", "!ff!!<(!CDEFGABc|!<)!C", [120, 96, 112, 98, 114, 99, 115, 101, 127]],
  ["a diminuendo, however soft it begins", "!pp!!>(!CDEF!>)!G", [45, 15, 20, 15, 15]],
  ["accents behind a soft passage", "!p!!>(!C4!>)!D4|!<(!C4!<)!D4|CD", [60, 15, 15, 55, 65, 40]],
])("velocity: %s", (_, music, velocities) => {
  // Without dynamics the first eighth of the bar has 105, other quarters 95 and the eighths
  // between them 85. So "volinc 10" lifts the offbeat D from 85 to 95, and an accent stops at 127.
  expect(velocitiesOf(buildABCModel(HEADER + music))).toEqual(velocities);
});

test.each([
  [
    "a mark inside a repeat ends with the pass",
    "Q:1/4=120",
    "|:C8|[Q:1/4=60]D8:|",
    ["0:120", "4:60", "8:120", "12:60"],
  ],
  ["a mark at the very start", "Q:1/4=120", "V:1\n[Q:1/4=90]C8|\nV:2\nC8|", ["0:90"]],
  [
    "a voice's mark takes back another's",
    "Q:1/4=120",
    "V:1\n[Q:1/4=90]C2[Q:1/4=90]E2|\nV:2\nE[Q:1/4=80]FGA|",
    ["0:90", "0.5:80", "1:90"],
  ],
  [
    "a repeat takes back another voice's mark",
    "Q:1/4=120",
    "V:1\n[Q:1/4=90]C4:|\nV:2\nE2[Q:1/4=80]E2:|",
    ["0:90", "1:80", "2:90", "3:80"],
  ],
  ["words change nothing", "Q:1/4=100", 'C8|[Q:"rit."]D8|', ["0:100"]],
])("tempo: %s", (_, tempo, music, entries) => {
  // The shared header isn't used here because each row brings its own tempo field. An eighth is
  // half a beat, so a mark behind C8 falls on beat 4, and on beat 12 when the repeat plays it
  // again.
  const model = buildABCModel(`X:1\nM:4/4\nL:1/8\n${tempo}\nK:C\n${music}`);
  expect(model.tempoMap.map(({ beat, bpm }) => `${beat}:${bpm}`)).toEqual(entries);
});

test("two tempos at one beat are reported, and the first voice's counts", () => {
  // Both voices change the tempo at beat 4, to 60 and to 90. One message is expected, and 60
  // stays.
  const model = buildABCModel(`${HEADER}V:1\nC8|[Q:1/4=60]C8|\nV:2\nE8|[Q:1/4=90]E8|`);
  expect(model.diagnostics.map(({ message }) => message)).toEqual([
    "Conflicting tempos at quarter 4.0000000",
  ]);
  expect(model.tempoMap.map(({ bpm }) => bpm)).toEqual([120, 60]);
});

test("measures follow bar lines, rests of many bars and changes of the meter", () => {
  // C2 fills one quarter only, and its bar line still ends a measure there. Z2 adds two bars of
  // four quarters, up to 5 and 9, and the 3/4 bar ends at 12.
  const model = buildABCModel(`${HEADER}C2|Z2|[M:3/4]C6|`);
  expect(model.measures.map(({ endBeat }) => endBeat)).toEqual([1, 5, 9, 12]);
  expect(model.meterMap).toEqual([
    { beat: 0, tsB: 4, tsT: 4 },
    { beat: 9, tsB: 3, tsT: 4 },
  ]);
  // The count of bars is refused with a message instead of building a list of that size.
  expect(() => buildABCModel(`${HEADER}Z999999999|`)).toThrow("Too many measures");
});

test("a tune of a book has its places in the whole text and nothing of its neighbours", () => {
  // Index 7 lies beyond the book of two tunes and therefore means the last one. Voice 9 and
  // program 40 belong to the first tune and must not show up in the second.
  const abc = `${HEADER}V:9\n%%MIDI program 40\nC|\n\n${HEADER.replace("X:1", "X:2\nT:Second")}DE|`;
  const model = buildABCModel(abc, 7);
  expect([model.index, model.title, model.tracks[0]?.voiceId, model.tracks[0]?.program]).toEqual([
    1,
    "Second",
    "1",
    0,
  ]);
  // Places of notes count from the start of the whole text, not of the tune, so slicing the book
  // finds the letters.
  expect(model.notes.map(({ sourceStart, sourceEnd }) => abc.slice(sourceStart, sourceEnd))).toEqual([
    "D",
    "E",
  ]);
  // The chosen tune is the very object in `ast`. Its neighbour is also found by a place in the
  // whole text.
  expect(model.tunes?.[1]).toBe(model.ast);
  expect(model.tunes?.[0]?.getElementFromChar(abc.indexOf("C|"))?.el_type).toBe("note");
});

test.each([
  ["(1 2)", ["Horn", ""], ["Horn", "Horn 2"]],
  ["{1 2}", ["Horn", ""], ["Horn", "Horn 2"]],
  ["1 2", ["Horn", ""], ["Horn", "Voice 2"]],
  ["(1 2)", ["", "Horn"], ["Voice 1", "Horn"]],
  ["(1 2) 3", ["Horn 1", "", "Horn 2"], ["Horn 1", "Horn 1 (2)", "Horn 2"]],
  ["(1 2) 3", ["Horn", "", "Horn 2"], ["Horn", "Horn (2)", "Horn 2"]],
])("voices of %s with the names %j", (layout, written, names) => {
  // A voice with an empty name gets no name field at all, as `name &&` then yields the empty text.
  const voices = written.map((name, index) => `V:${index + 1}${name && ` name="${name}"`}\nC4|\n`);
  const { tracks } = buildABCModel(`X:1\n%%score ${layout}\nK:C\n${voices.join("")}`);
  // Voices in one bracket share a name and are numbered. Where "Horn 2" is already written for
  // another voice, the unnamed one becomes "Horn (2)" instead.
  expect(tracks.map(({ name }) => name)).toEqual(names);
});

test("overlays are numbered behind their voices", () => {
  // The third voice stays "Voice 3" although it is the sixth track, because overlays don't count
  // as voices.
  const { tracks } = buildABCModel(`${HEADER}V:1\nC4&E4&G4|\nV:2 name="Oboe"\nC4&E4|\nV:3\nC4|`);
  const names = ["Voice 1", "Voice 1 (2)", "Voice 1 (3)", "Oboe", "Oboe 2", "Voice 3"];
  expect(tracks.map(({ name }) => name)).toEqual(names);
});

test("a drum voice plays the kit that its text names for the drum channel", () => {
  // "program 3 40" is meant for channel 3 and must not reach the drums. So 25 counts where channel
  // 10 is named, and kit 0 where it isn't.
  const voice = "V:1 clef=perc\n%%MIDI channel 10\n%%MIDI program 3 40\n";
  expect(buildABCModel(`${HEADER}${voice}%%MIDI program 10 25\nC|`).notes[0]?.program).toBe(25);
  expect(buildABCModel(`${HEADER}${voice}C|`).notes[0]?.program).toBe(0);
});

test("drum voices sound the drums that the tune names, whatever their clef", () => {
  // The first voice is a drum voice by its clef, the second by its channel, the third not at all.
  // Only F is mapped, so G keeps its pitch 67 in each of them.
  const voices = "V:1 clef=perc\nV:2\n%%MIDI channel 10\nV:3\n";
  const music = ["V:1\nF{F}G|", "V:2\nFG|", "V:3\nFG|"].join("\n");
  const model = buildABCModel(`X:1\nL:1/4\n%%percmap F 38 x\n${voices}K:C\n${music}`);
  expect(notesOf(model)).toEqual(["38:0-1 38:1-1.5 67:1.5-2", "38:0-1 67:1-2", "65:0-1 67:1-2"]);
});

test("the drum channel may begin in the middle of a voice", () => {
  // Program 40 was the instrument of the melodic note, so the drums behind it start with kit 0
  // rather than 40.
  const { notes } = buildABCModel(`${HEADER}V:1\n%%MIDI program 40\nC|[I:MIDI channel 10]C|`);
  expect(notes.map(({ program, isDrums }) => [program, isDrums])).toEqual([
    [40, false],
    [0, true],
  ]);
});

test("diagnostics are plain text", () => {
  // The text provokes messages that could quote markup or escaped signs from the music.
  const [first] = buildABCModel(`${HEADER}C & < D|\n%%MIDI gchord fzfz`).diagnostics;
  expect(first?.message).not.toMatch(/<span|&lt;|&amp;/);
});

test.each([
  ["music", "D|", ["Line 6 is empty and ends the tune. Delete it to read the music below it."]],
  ["other text", "Played by Joe.\n%D|", []],
])("%s behind an empty line", (_, behind, messages) => {
  // The header has four rows and the music is the fifth, so the empty one is the sixth. Prose and
  // a commented-out bar behind it don't count as lost music.
  const { diagnostics } = buildABCModel(`${HEADER}C|\n\n${behind}\n\nX:2\nK:C\nE|`);
  expect(diagnostics.map(({ message }) => message)).toEqual(messages);
});

test("an empty text is an empty tune", () => {
  const { notes, tracks, measures, duration, title } = buildABCModel("");
  expect({ notes, tracks, measures, duration, title }).toEqual({
    notes: [],
    tracks: [],
    measures: [],
    duration: 0,
    title: "Untitled",
  });
});

test.each([
  ["X:1\nL:1/0\nK:C\nC", "L: requires a positive note length"],
  ["X:1\nK:C\n[L:0/8]C", "L: requires a positive note length"],
  ["X:1\nK:C\nC\0", "NUL bytes are not valid in ABC text"],
  ["X:1\nK:C\n%%beginps\nC", "Embedded PostScript is not supported"],
  [`X:1\nK:C\nC${"9".repeat(309)}[Q:1/4=90]D`, "Invalid duration returned by RAVIX"],
])("refuses %j", (abc, message) => {
  // In the last row 309 nines go beyond the largest double, near 1.8e308, and are read as
  // Infinity.
  expect(() => buildABCModel(abc)).toThrow(message);
});

test("short texts that ask for too much get their answer", () => {
  // So many nested slurs must not exhaust the stack, and they still enclose a single note.
  const slurs = 40_000;
  expect(buildABCModel(`${HEADER}${"(".repeat(slurs)}C${")".repeat(slurs)}|`).notes).toHaveLength(1);
  // The 6000 bars hold 48,000 notes, and an ending for passes 1 to 32 would play them 32 times,
  // over 1.5 million notes from a short text.
  expect(() => buildABCModel(`${HEADER}${"CDEFGABc|".repeat(6000)}[1-32C:|`)).toThrow(
    "More than 250,000 note events; source was left untouched.",
  );
  // A bar of this meter has almost no length, so limits on beats alone wouldn't stop a huge number
  // of bars. One such rest is fine; a count of 30 digits is refused.
  const shortestBars = `X:1\nM:1/${"9".repeat(30)}\nK:C\n`;
  expect(buildABCModel(`${shortestBars}Z|C|`).notes).toHaveLength(1);
  expect(() => buildABCModel(`${shortestBars}Z${"9".repeat(30)}|`)).toThrow("Too many measures");
});
