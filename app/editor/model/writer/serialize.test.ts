/*
 * Writes models as ABC and checks the exact text, what is heard when that text is read again, or
 * both. The models come from short ABC tunes, from MIDI-like data, or are put together by hand. A
 * model with `notationMeasures` is written with the notation it brings; without them the writer
 * has to find bars, voices, signs and note values itself, which is what most tables here are
 * about. Reading back goes through buildABCModel, so a failure there can lie in the reader as well
 * as in the writer.
 */
import { expect, test } from "vitest";
import { isMusicLine, isNote } from "../../notation/elements";
import { parseOnly } from "../../notation/parse";
import { isUnseen, lookOf } from "../../notation/played-lengths";
import { buildABCModel } from "../from-abc/build-abc-model";
import { midiNotesToModel } from "../midi-model";
import type { ModelNote, MusicModel, NotatedModel } from "../model-types";
import { samePerformance } from "../played-music";
import { generateVisualABCAdvanced, serializeModelToABC } from "./serialize";

/** Overlapping notes come back in voices of their own, so the tracks are left out of the comparison. */
const asOneTrack = ({ notes, tracks }: MusicModel) => ({
  notes: notes.map((note): ModelNote => ({ ...note, track: 0 })),
  tracks: tracks.slice(0, 1),
});

/**
 * The unit is a quarter note, so a plain letter in the table below lasts one beat.
 */
const HEADER = "X:1\nM:4/4\nL:1/4\nQ:1/4=100\nK:C\n";

// Only the sound is compared here, not the text: the writer may choose other bars, ties or voices
// than the row did, as long as the same music is played.
test.each([
  ["triplets and quintuplets", "(3CDE (5:4:5c/d/e/f/g/ z|(3C2D2E2|"],
  ["quarter tones", "^/C _/D ^/B, _/c'|"],
  ["notes over bar lines and of odd lengths", "C3/2 D5/2-|D7/8 E25/8|"],
  ["a tempo in the breath behind a note", "C9/10x/20[Q:1/4=90]x/20D3|"],
  ["a tempo and a meter inside a note", "C-[Q:1/4=90]C2-[M:3/4]C|E3|"],
  ["semitones that sound together", "[C^CD]6|"],
  ["overlapping voices", "V:1\nC2 E2&G4|\nV:2\nz C3|\n"],
  ["instruments and volumes", "[I:MIDI program 40]!p!C !ff!D[I:MIDI program 7]E [I:MIDI vol 1]F|"],
  ["drums", "V:1 clef=perc\n%%MIDI program 10 25\nB,2 c2|\n"],
])("written and read back: %s", (_, music) => {
  const model = buildABCModel(HEADER + music);
  const copy = buildABCModel(serializeModelToABC(model));
  expect(samePerformance(asOneTrack(model), asOneTrack(copy), { velocity: true })).toBe(true);
  // Sorted, as notes that moved to voices of their own may come back in another order.
  expect(copy.notes.map(({ program }) => program).sort()).toEqual(
    model.notes.map(({ program }) => program).sort(),
  );
  expect(copy.tempoMap.map(({ beat, bpm }) => [beat, bpm])).toEqual(
    model.tempoMap.map(({ beat, bpm }) => [beat, bpm]),
  );
  expect(copy.meterMap).toEqual(model.meterMap);
});

/** Music as it is played: nothing but notes, a meter and a tempo. */
const transcribed = (abc: string) => {
  // Only these fields go on, without `notationMeasures`, so the notation of the source is lost and
  // the writer has to find its own.
  const { notes, tracks, meterMap = [], tempoMap, durationBeats = 0 } = buildABCModel(abc);
  const text = serializeModelToABC({ notes, tracks, meterMap, tempoMap, durationBeats });
  // Keeps what follows the key line, 4 being the length of "K:C\n", and drops the `V:` lines. A
  // second line of music or a directive left in would make the comparison with one line fail.
  return text.slice(text.indexOf("K:C\n") + 4).match(/^[^V].*/gm);
};

// The key of the source isn't handed on and the result stands in C, so its signs appear at the
// notes: F in D major comes back as `^F`. Long notes are cut where they would hide the middle of
// the bar: `A2B4A2` becomes `A2 B2- B2 A2`, and `e4` at the middle of a bar in 6/8, no longer than
// it sounds, is written `e3- e`.
test.each([
  [
    "signs where the bar doesn't give them",
    "M:4/4\nK:D",
    "CDFG f2=f2|F2c2 d4",
    "^CD ^FG ^f2 =f2 | ^F2 ^c2 d4 |]",
  ],
  [
    "flats where most notes ask for them",
    "M:4/4\nK:Eb",
    "EFGA BAGF|E2=E2 F4",
    "_EF G_A _BA GF | _E2 =E2 F4 |]",
  ],
  ["six flats for a minor key", "M:4/4\nK:Ebm", "EFGA BAGF|E2=d2 e4", "_EF _G_A _BA GF | _E2 d2 _e4 |]"],
  [
    "the leading note below its key note",
    "M:4/4\nK:F#m",
    "FGAB cd^ef|=edcB AGF2",
    "^F^G AB ^cd ^e^f | ed ^cB A^G ^F2 |]",
  ],
  [
    "dots, and ties at the middle of the bar",
    "M:4/4\nK:C",
    "C3D DE2F|A2B4A2|F6 z2",
    "C3 D D E2 F | A2 B2- B2 A2 | F6 z2 |]",
  ],
  ["beats of three", "M:6/8\nK:C", "GAB c2d|e4 d2|z3 z2d", "GAB c2d | e3- ed2 | z3 z2 d |]"],
  [
    "tuplets over several beats",
    "M:4/4\nK:C",
    "(3cde (3f2e2d2 c2|(3c4d4e4",
    "(3cde (3f2 e2 d2 c2 | (3c4 d4 e4 |]",
  ],
])("played music is written with %s", (_, fields, music, text) => {
  expect(transcribed(`X:1\nL:1/8\n${fields}\n${music}|`)).toEqual([text]);
});

// The last column lists every loudness directive expected in the text, in order. The volumes must
// come back unchanged even where that list is empty.
test.each([
  ["none for the accents that players make themselves", "CDEF GABc|CDEF GABc", []],
  ["one for a volume of its own", "%%MIDI beat 60 60 60 1\nCDEF|GABc", ["%%MIDI beat 60 60 60 1"]],
  ["one for a single loud note", "CDEF [I:MIDI vol 120]GABc|CDEF", ["[I:MIDI vol 120"]],
  ["one where the volumes change", "CDEF GABc|!p!CDEF GABc|CDEF", ["[I:MIDI beat 60 50 35 1"]],
])("as few words on loudness as it takes: %s", (_, music, words) => {
  const { notes, tracks } = buildABCModel(`X:1\nM:4/4\nL:1/8\nK:C\n${music}|`);
  const abc = serializeModelToABC({ notes, tracks });
  // The pattern stops at the closing bracket, which is why the expected inline directives have
  // none. Without a match the result is null, hence the empty list.
  expect(abc.match(/(?:%%|\[I:)MIDI (?:vol|beat)[\d ]+/g) ?? []).toEqual(words);
  expect(buildABCModel(abc).notes.map(({ velocity }) => velocity)).toEqual(
    notes.map(({ velocity }) => velocity),
  );
});

/**
 * A score with measures of its own, so it is written as it stands. The first two notes sound two
 * semitones below `writtenMidi`, in line with the transposition of -2; the last has no
 * `writtenMidi`, so its `midi` of 60 is what gets written.
 */
const SCORE: NotatedModel = {
  title: "50 %\nSong",
  tsB: 2,
  tsT: 4,
  tempo: 90,
  durationBeats: 4,
  notationMeasures: [
    { beat: 0, endBeat: 2, left: "|:" },
    { beat: 2, endBeat: 4, right: ":|", ending: "1" },
  ],
  tracks: [
    {
      index: 0,
      name: 'The "Voice"',
      program: 52,
      isDrums: false,
      key: "D",
      transpose: -2,
      notationChanges: [{ beat: 2, type: "key", key: "G" }],
    },
  ],
  notes: [
    { track: 0, beat: 0, endBeat: 1.5, midi: 58, writtenMidi: 60, velocity: 0.5, lyric: "la-", slurStart: 1 },
    {
      track: 0,
      beat: 0,
      endBeat: 1.5,
      midi: 62,
      writtenMidi: 64,
      velocity: 0.5,
      notationDecorations: ["trill"],
    },
    { track: 0, beat: 2, endBeat: 4, midi: 60, velocity: 0.5, gracePitches: [62], lyric: "la", slurEnd: 1 },
  ],
};

test("a score keeps its notation", () => {
  const abc = serializeModelToABC(SCORE, { composer: "Anon", key: "D" });
  // In D a plain C would be C sharp, so the first chord needs `=C`; behind `[K:G]` the C needs no
  // sign. The velocity of 0.5 becomes volume 64, and the gap from beat 1.5 to 2 becomes `z`. The
  // line break in the title turns into a space, its percent sign is escaped, and the quotes in the
  // name become single ones.
  expect(abc.split("\n")).toEqual([
    "%abc-2.1",
    "X:1",
    "T:50 \\% Song",
    "C:Anon",
    "M:2/4",
    "L:1/8",
    "Q:1/4=90",
    "%%MIDI beat 64 64 64 1",
    "K:D",
    `V:1 name="The 'Voice'" clef=treble`,
    "%%MIDI transpose -2",
    "%%MIDI program 52",
    "|: !trill!([=CE]3 z |1 [K:G] {D}C4) :|",
    "w: la-la",
    "",
  ]);
  const { notes, diagnostics, title } = buildABCModel(abc);
  // Only the four beats that the score itself lasts are compared, as its repeat signs can bring
  // more behind them.
  const first = notes.filter(({ beat }) => beat < 4);
  // The grace note takes half of the last note's time: written D and C, each a beat long, sound as
  // 60 and 58 under the transposition of -2.
  expect(first.map(({ midi, beat, endBeat }) => [midi, beat, endBeat])).toEqual([
    [58, 0, 1.5],
    [62, 0, 1.5],
    [60, 2, 3],
    [58, 3, 4],
  ]);
  expect(notes[0]?.segments?.[0]?.element?.lyric).toEqual([{ syllable: "la", divider: "-" }]);
  expect([title, diagnostics]).toEqual(["50 % Song", []]);
});

/**
 * A note of one beat at 480 ticks per quarter. The times in seconds fit 120 beats per minute, so
 * `ticks / 960` and `duration` have to change together with the tempo or `ppq`.
 */
const midiNote = (pitch: number, ticks = 0) => ({
  ticks,
  durationTicks: 480,
  time: ticks / 960,
  duration: 0.5,
  midi: pitch,
  velocity: 1,
});

/**
 * The first track has no notes, and the second has a low and a high one at once, which gives the
 * split into hands something to part.
 */
const midi = {
  name: "File",
  header: { ppq: 480, tempos: [], timeSignatures: [] },
  tracks: [
    { name: "Left out", channel: 0, notes: [] },
    {
      name: "Piano",
      channel: 0,
      notes: [midiNote(40), midiNote(70)],
    },
  ],
};

test("a MIDI file's track is written in two hands", () => {
  // The settings belong to the tracks by position: the first leaves out the empty track, the
  // second splits the piano.
  const abc = generateVisualABCAdvanced(midi, null, [{ include: false }, { handsSplit: "auto" }]);
  expect(abc).toContain("N:MIDI transcription: original bytes retained in the project.");
  expect(abc.match(/^V:.*/gm)).toEqual([
    'V:1 name="Piano (RH)" clef=treble rhythm=exact',
    'V:2 name="Piano (LH)" clef=bass rhythm=exact',
  ]);
  expect(abc).toContain("%%score {1 2}\n");
});

// The clef follows from the pitches, the program and whether the track is drums. With the same
// program, 28 and 40 get a bass clef an octave down, while 40 and 55 get a plain one.
test.each([
  ["a tuba", [28, 40], {}, "clef=bass-8 rhythm=exact"],
  ["a bass guitar", [40, 55], { program: 33 }, "clef=bass-8 rhythm=exact"],
  ["a cello", [40, 55], {}, "clef=bass rhythm=exact"],
  ["a viola", [50, 62], { program: 41 }, "clef=alto rhythm=exact"],
  ["a guitar", [45, 64], { program: 25 }, "clef=treble-8 rhythm=exact"],
  ["a drum kit", [36, 38, 42], { isDrums: true }, "clef=perc middle=F,, style=drums rhythm=exact"],
  ["hand drums", [62, 63, 70], { isDrums: true }, "clef=perc middle=F style=drums rhythm=exact"],
])("%s stands on its staff, and sounds as it did", (_, pitches, kind, clef) => {
  // `kind` is spread last, so a row can replace the program or the drum flag.
  const track = { index: 0, name: "", program: 0, isDrums: false, ...kind };
  const notes = pitches.map((midi, beat) => ({ track: 0, beat, endBeat: beat + 1, midi, velocity: 1 }));
  const abc = serializeModelToABC({ notes, tracks: [track] });
  expect(abc).toContain(` ${clef}\n`);
  // A clef with `-8` shifts the written letters by an octave; reading them back shows that the
  // sound didn't move along.
  expect(buildABCModel(abc).notes.map(({ midi }) => midi)).toEqual(pitches);
});

test("the keys that a MIDI file names are written", () => {
  // The name is that of the major key with the same signature, even for a minor one: `Bb` with
  // `minor` has two flats and is written `K:Gm`. Tick 1920 is beat 4, the start of the second bar.
  const keySignatures = [
    { ticks: 0, key: "Bb", scale: "minor" },
    { ticks: 1920, key: "G", scale: "major" },
  ];
  const tracks = [{ name: "", channel: 0, notes: [midiNote(70), midiNote(70, 1920)] }];
  const abc = generateVisualABCAdvanced({ ...midi, header: { ...midi.header, keySignatures }, tracks }, null);
  expect(abc).toContain("K:Gm\n");
  // The same key, 70, needs no sign in G minor but a flat in G major.
  expect(abc).toContain("\nB z z2 | [K:G] _B |]\n");
});

/**
 * The twelve semitones from middle C up, 60 to 71. As quarter notes they fill three bars of 4/4.
 */
const CHROMATIC = Array.from({ length: 12 }, (_, index) => 60 + index);

// The same pitches get other letters in other keys: 63 is `_E` in C major but `^D` in G major and
// B minor. Drums get sharps, whatever the key says.
test.each([
  ["C major", "C", CHROMATIC, "C ^C D _E | E F ^F G | ^G A _B =B |]"],
  ["G major", "G", CHROMATIC, "C ^C D ^D | E =F ^F G | ^G A _B =B |]"],
  ["a blues in G", "G", [67, 70, 72, 75, 77, 70, 67, 63], "G _B c _e | =f _B G _E |]"],
  ["B minor", "Bm", CHROMATIC, "=C ^C D ^D | E =F ^F G | ^G A ^A B |]"],
  ["B flat major", "Bb", CHROMATIC, "C _D =D E | =E F ^F G | _A =A B =B |]"],
  ["drums", "Bb", CHROMATIC, "C ^C D ^D | E F ^F G | ^G A ^A B |]"],
])("the letters of %s", (kind, key, pitches, music) => {
  const notes = pitches.map((midi, beat) => ({ track: 0, beat, endBeat: beat + 1, midi, velocity: 1 }));
  // The first column is more than a label: the row named "drums" makes the track a drum track.
  const tracks = [{ index: 0, name: "", program: 0, isDrums: kind === "drums" }];
  expect(serializeModelToABC({ notes, tracks }, { key })).toContain(`\n${music}\n`);
});

test("a held note has a sign where another one on its letter would change it", () => {
  // Both notes are put on the letter F, one natural and one sharp, so that they share a place on
  // the staff.
  const onF = { track: 0, beat: 0, velocity: 1, diatonic: 3 };
  const notes = [
    { ...onF, midi: 65, endBeat: 4 },
    { ...onF, midi: 66, endBeat: 2 },
  ];
  const tracks = [{ index: 0, name: "", program: 0, isDrums: false }];
  const abc = serializeModelToABC({ notes, tracks, notationMeasures: [{ beat: 0, endBeat: 4 }] });
  // At beat 2 the F sharp ends and the F goes on. Its second part needs `=`, as the sharp earlier
  // in the bar would still count for a plain F.
  expect(abc).toContain("\n[F-^F]4 =F4 |]\n");
  expect(buildABCModel(abc).notes.map(({ endBeat }) => endBeat)).toEqual([4, 2]);
});

test("a first bar with a short meter of its own is a pickup", () => {
  const { notes, tracks } = buildABCModel("X:1\nL:1/8\nK:C\nC2CDEFG2A2|");
  // The bar of 3/8 ends at beat 1.5, where 3/4 begins. The tune's first three eighths fill it, and
  // the header names the meter that follows.
  const meterMap = [
    { beat: 0, tsB: 3, tsT: 8 },
    { beat: 1.5, tsB: 3, tsT: 4 },
  ];
  const abc = serializeModelToABC({ notes, tracks, meterMap }, { preserveVelocity: false });
  expect(abc).toContain("\nM:3/4\n");
  expect(abc).toContain("\nC2 C | DE F G2 A- | A |]\n");
});

// Each row gives the share of its length that a note is held. In the first, an eighth at 0.96 is
// written `C24/25x/25`, and the hidden rest fills the gap so that the next onset stays. In tuplets
// these rests count as members: three notes and three breaths make `(3:2:6`.
test.each([
  ["beams", 0.96, "CDE z z4", "C24/25x/25D24/25x/25 E24/25x/25 z z4 |]"],
  ["plain notes and rests", 0.9, "C2 z2 D4|E8", "C9/10x/10 z D9/5x/5 | E18/5x2/5 |]"],
  ["dots and ties", 0.9, "C3D E2F2-|F4 E4", "C27/10x3/10 D9/10x/10 E9/5x/5 F2- | F17/5x3/5 E18/5x2/5 |]"],
  ["triplets", 0.85, "(3CDE F2 E4", "(3:2:6C17/20x3/20D17/20x3/20E17/20x3/20 F17/10x3/10 E17/5x3/5 |]"],
  ["real quintuplets", 0.8, "(5:4:5CDEFG E4", "(5:4:10C4/5x/5D4/5x/5 E4/5x/5 F4/5x/5G4/5x/5 E16/5x4/5 |]"],
])("the short breaths of a player are hidden, and leave %s", (_, held, music, text) => {
  const { notes, tracks } = buildABCModel(`X:1\nM:4/4\nL:1/8\nK:C\n${music}|`);
  for (const played of notes) played.endBeat = played.beat + held * (played.endBeat - played.beat);
  // The first row ends with rests, which no note can tell of, so the length is given.
  expect(serializeModelToABC({ notes, tracks, durationBeats: 4 })).toContain(`\n${text}\n`);
});

/** The notes and rests that are drawn, with their lengths in quarter notes as they look. */
function drawnFrom(abc: string): string {
  // Voices follow one another within their line, so a second voice on a staff stands behind the
  // whole first one.
  const elements = parseOnly(abc)[0]?.lines.flatMap((line) => (isMusicLine(line) ? line.staff : []));
  const drawn = elements
    ?.flatMap(({ voices }) => voices.flat())
    .flatMap((element) => {
      if (element.el_type === "bar") return "|";
      if (!isNote(element) || isUnseen(element)) return [];
      const names = element.pitches?.map(({ name }) => name).join("") ?? "z";
      // Looks are in whole notes, hence the factor 4; rounding and Number() drop float noise and
      // trailing zeros. Lengths are as drawn, before a tuplet shrinks them: `(3C1 D0.5` fills one
      // beat.
      return `${element.startTriplet ? `(${element.startTriplet}` : ""}${names}${Number((4 * lookOf(element)).toFixed(6))}`;
    });
  return drawn?.join(" ") ?? "";
}

/**
 * Returns its arguments as they are and only gives them a type: onset, end, then one or more
 * pitches struck together.
 */
const beats = (...notes: [beat: number, endBeat: number, ...pitches: number[]][]) => notes;

// Each row is checked twice. The drawing has to be tidy, while the sound has to keep every early
// onset and late end: a note from 3 to 4.01 is drawn as one beat, but still ends at 4.01.
test.each([
  [
    "early, late, and held until the next one has begun",
    beats([0, 1.02, 60], [1, 1.95, 62], [2.02, 3, 64], [3, 3.9, 60], [3.97, 7.95, 66]),
    "C1 D1 E1 C1 | ^F4 |",
  ],
  [
    "a slow melody, each note held into the next",
    beats([0, 1.07, 60], [1, 2.0625, 62], [2, 4, 64]),
    "C1 D1 E2 |",
  ],
  ["chords that aren't struck at once", beats([0, 1.9, 60], [0.01, 1.92, 64], [2, 4, 60, 72]), "CE2 Cc2 |"],
  [
    "hands on one staff, the lower one early",
    beats([0, 0.95, 76], [0, 1.95, 60], [1, 1.95, 77], [1.99, 3.9, 59], [2, 2.95, 79], [3, 3.9, 81]),
    "e1 f1 g1 a1 | C2 B,2 |",
  ],
  [
    "a note that ends a hair behind the bar line",
    beats([0, 3, 60], [3, 4.01, 62], [4.02, 6, 64], [6, 8, 65]),
    "C3 D1 | E2 F2 |",
  ],
  [
    "swing in ticks that know no thirds",
    beats([0, 171 / 256, 60], [171 / 256, 1, 62], [1, 427 / 256, 64], [427 / 256, 4, 65]),
    "(3C1 D0.5 (3E1 F0.5 F2 |",
  ],
  [
    "grace notes, and a last one that ends the bar",
    beats([0, 0.9, 60], [0.92, 0.99, 61], [1, 3.7, 62]),
    "C1 D1 D2 |",
  ],
])("what was played is drawn as it was meant: %s", (_, played, drawn) => {
  const notes = played.flatMap(([beat, endBeat, ...pitches]) =>
    pitches.map((midi) => ({ track: 0, beat, endBeat, midi, velocity: 0.8 })),
  );
  const abc = serializeModelToABC({ notes, tracks: [{ index: 0, name: "", program: 0, isDrums: false }] });
  expect(drawnFrom(abc)).toBe(drawn);
  const heard = buildABCModel(abc).notes.map(({ beat, endBeat, midi }) => [midi, beat, endBeat]);
  // Compared in order and to five decimals, so a row has to list its notes in the order in which
  // they are read back.
  expect(heard.flat().map((value) => value.toFixed(5))).toEqual(
    notes.flatMap(({ beat, endBeat, midi }) => [midi, beat, endBeat].map((value) => value.toFixed(5))),
  );
});

// Each note is onset, end, pitch and volume from 0 to 127. Different volumes, onsets or ends force
// a second voice. Its silence behind the last note is a hidden `x`, while the rest before the
// melody's entry is a drawn `z`.
test.each([
  [
    "a chord whose notes are struck with different force",
    [
      [0, 1, 72, 90],
      [0, 1, 60, 70],
      [1, 2, 62, 90],
    ],
    "c D",
    "C x",
  ],
  [
    "a melody over a held note",
    [
      [1, 2, 72, 90],
      [2, 4, 74, 90],
      [0, 4, 60, 90],
    ],
    "z c d2",
    "C4",
  ],
  [
    "a single note in front of a rest",
    [
      [0, 4, 72, 90],
      [0, 1, 60, 90],
    ],
    "c4",
    "C x3",
  ],
])("two voices on a staff: %s", (_, played, first, second) => {
  const notes = played.map(([beat = 0, endBeat = 0, midi = 0, volume = 0]) => ({
    ...{ track: 0, beat, endBeat, midi, velocity: volume / 127 },
  }));
  const abc = serializeModelToABC({ notes, tracks: [{ index: 0, name: "", program: 0, isDrums: false }] });
  // Finds the lines that end in the final bar sign, without that sign: one for each voice.
  expect(abc.match(/^.*(?= \|\]$)/gm)).toEqual([first, second]);
  expect(abc).toContain("V:2 clef=treble stem=shared rhythm=exact\n");
});

test("a chord takes the grace notes of the one note that has them", () => {
  const low = { track: 0, beat: 0, endBeat: 2, midi: 60, velocity: 1 };
  const notes = [low, { ...low, midi: 64, gracePitches: [67, 69, 67] }];
  // The grace notes sit on the upper note only, yet stand in front of the whole chord.
  expect(serializeModelToABC({ ...SCORE, notes })).toContain("{GAG}[=CE]");
});

test("music without notes is one silent bar", () => {
  expect(serializeModelToABC({ notes: [], tracks: midiNotesToModel(midi).tracks })).toMatch(/\nZ \|\]\n$/);
});

const note = { track: 0, beat: 0, endBeat: 1, midi: 60, velocity: 0.5 };

// Every row spoils one field of a model that could otherwise be written. 400,004 beats make
// 100,001 bars of four beats. The 257 notes begin together and all end at different times, so each
// needs its own voice. In the last row three such notes stretch over 75,000 bars, which is too
// much only once all voices are counted.
test.each([
  ["no length", { notes: [{ ...note, endBeat: 0 }] }, "Zero or negative MIDI note duration"],
  ["no track", { tracks: [] }, "No selected tracks"],
  ["a pitch beyond the keyboard", { notes: [{ ...note, midi: 128 }] }, "Pitch: expected 0–127"],
  ["a meter without length", { meterMap: [{ beat: 0, tsB: 0, tsT: 4 }] }, "Invalid meter"],
  ["too many bars", { durationBeats: 400_004 }, "Too many measures"],
  [
    "too many voices",
    { notes: Array.from({ length: 257 }, (_, index) => ({ ...note, endBeat: index + 1 })) },
    "More than 256 independent voices required",
  ],
  [
    "too many bars of all voices",
    { durationBeats: 300_000, notes: [note, { ...note, endBeat: 2 }, { ...note, endBeat: 3 }] },
    "Expanded score exceeds the safe voice/measure budget",
  ],
])("refuses %s", (_, change, message) => {
  const model = { ...midiNotesToModel(midi), notes: [note], tracks: SCORE.tracks, ...change };
  expect(() => serializeModelToABC(model)).toThrow(message);
});
