/*
 * Tests the readers of single fields on their own, without a tune: a short string goes in, and a
 * record or a warning comes out. It covers meters, unit lengths, tempos, keys, voices, staff plans
 * and fonts. Keys take two steps, `readKey` for what is written and `keyRecord` for the signs to
 * draw under a clef and a transposition. Small helpers turn keys and staff plans into one line of
 * text, so that the tables stay readable.
 */
import { describe, expect, test } from "vitest";
import type { KeyRecord } from "../elements";
import { tokenize } from "../scanner";
import { clefRecord } from "./clef";
import { defaultFonts, readFont } from "./fonts";
import { keyChange, keyRecord, readKey } from "./key-field";
import { readMeter, readUnitLength } from "./meter-field";
import { readStaffLayout } from "./staff-layout";
import { readTempo } from "./tempo-field";
import { readVoice } from "./voice-field";

const tokens = (text: string) => tokenize(text, 0, text.length);

describe("meters", () => {
  test.each([
    ["4/4", { type: "specified", value: [{ num: "4", den: "4" }] }],
    ["C", { type: "common_time" }],
    ["C|", { type: "cut_time" }],
    ["(2+3)/8", { type: "specified", value: [{ num: "2+3", den: "8" }] }],
    [
      "2/4 + 3/8",
      {
        type: "specified",
        value: [
          { num: "2", den: "4" },
          { num: "3", den: "8" },
        ],
      },
    ],
    ["3", { type: "specified", value: [{ num: "3" }] }],
    ["none", undefined],
  ])("%s", (value, meter) => {
    // `none` must give an empty object: there is no meter to show, yet nothing to warn about
    // either.
    expect(readMeter(value)).toEqual(meter ? { meter } : {});
  });

  // A zero above or below the line, a second slash and a plus sign with nothing behind it all
  // count as errors, not as partly read meters.
  test.each(["4/0", "0/4", "4/4/4", "2/4+", "waltz"])("%s is refused", (value) => {
    expect(readMeter(value).warn).toBeTypeOf("string");
  });

  test.each([
    ["1/8", 0.125],
    ["1", 1],
    ["1/0", undefined],
    ["0/8", undefined],
  ])("the unit length %s", (value, length) => {
    expect(readUnitLength(value)).toBe(length);
  });
});

describe("tempos", () => {
  test.each([
    ["1/4=120", { duration: [0.25], bpm: 120 }],
    ["120", { bpm: 120 }],
    ["1/4 3/8=92.5", { duration: [0.25, 0.375], bpm: 92.5 }],
    [
      '"Allegro" 1/4=120 "ma non troppo"',
      { duration: [0.25], bpm: 120, preString: "Allegro", postString: "ma non troppo" },
    ],
    ['"Andante"', { preString: "Andante", suppressBpm: true }],
    ["C3=60", { duration: [0.375], bpm: 60 }],
  ])("%s", (value, tempo) => {
    // The second argument is the unit length. It matters for `C3=60`, where three units of 1/8
    // make 0.375.
    expect(readTempo(tokens(value), 1 / 8)).toEqual({ tempo });
  });

  // The title uses `%j` so that the empty string shows up as a pair of quotes.
  test.each(["", "1/4", "1/0=60", "1/4=0", "fast", "1/4=120-130"])("%j is refused", (value) => {
    expect(readTempo(tokens(value), 1 / 8).warn).toBeTypeOf("string");
  });
});

describe("keys", () => {
  const noKey: KeyRecord = { root: "none", acc: "", mode: "", accidentals: [] };
  // Gives undefined when the text names no key, which the table below expects for a lone clef such
  // as `bass`.
  const keyOf = (value: string, clef = "treble", globalTranspose = 0) => {
    const { key } = readKey(value, 0, value.length);
    return key && keyRecord({ clef: clefRecord(clef), key: noKey, globalTranspose }, key);
  };
  // Writes a key as its name, a colon and its signs in order, so the tables check the order of the
  // signs too.
  const written = (key: KeyRecord | undefined) =>
    key &&
    `${key.root}${key.acc}${key.mode}: ${key.accidentals.map(({ acc, note }) => `${acc} ${note}`).join(", ")}`;

  // A sign behind the key replaces the one on the same note, as in `D =c`, where the sharp on c
  // becomes a natural. With `exp` the key's own signs are left out and only the written ones
  // remain.
  test.each([
    ["Am", "Am: "],
    ["F# minor", "F#m: sharp f, sharp c, sharp g"],
    ["Bb Mixolydian", "BbMix: flat B, flat e, flat A"],
    ["D =c", "D: sharp f, natural c"],
    ["D exp _b ^/F", "D: flat B, quartersharp f"],
    ["C^f_B clef=bass", "C: sharp f, flat B"],
    ["Hp", "Hp: natural g, sharp f, sharp c"],
    ["HP", "HP: "],
    ["", "none: "],
    ["none", "none: "],
    ["bass", undefined],
    ["octave=1", undefined],
    ["Dbm", undefined],
    ["xyz", undefined],
  ])("%s", (value, expected) => {
    expect(written(keyOf(value))).toBe(expected);
  });

  // Written signs move with the key. `D exp ^f` has f sharp but c natural; two semitones up that
  // is g sharp and d natural, so f and c need sharps and d gets no sign.
  test.each([
    ["D =c", 2, "E: sharp f, sharp c, sharp g, natural d"],
    ["D exp ^f", 2, "E: sharp g, sharp f, sharp c"],
    ["F", 12, "F: flat B"],
  ])("%s shown %i semitones higher", (value, semitones, expected) => {
    expect(written(keyOf(value, "treble", semitones))).toBe(expected);
  });

  // Bass puts each sign two places below treble and alto one below. Tenor isn't a plain shift: f
  // and g would land at 11 and 12 and are set an octave lower, at 4 and 5.
  test.each([
    ["treble", [10, 7, 11]],
    ["bass-8", [8, 5, 9]],
    ["alto", [9, 6, 10]],
    ["tenor", [4, 8, 5]],
  ])("the signs of A under a %s clef", (clef, places) => {
    expect(keyOf("A", clef)?.accidentals.map(({ verticalPos }) => verticalPos)).toEqual(places);
  });

  test("a new key first cancels the signs that it drops", () => {
    const change = keyChange(keyOf("A") ?? noKey, keyOf("F") ?? noKey, clefRecord("treble"));
    // The three sharps of A are cancelled as naturals in their own order, and only then comes the
    // flat of F.
    expect(written(change)).toBe("F: natural f, natural c, natural g, flat B");
  });

  test("parameters behind the key are no part of it", () => {
    const value = "C minor _B clef=bass octave=-1 middle=d merge=1";
    const { key, parameters, warnings } = readKey(value, 0, value.length);
    expect(key).toMatchObject({ root: "C", mode: "m", signs: [{ acc: "flat", note: "B" }] });
    expect(parameters).toEqual({ clef: "bass", octave: -1, middle: "d" });
    // Columns count from zero within the value, so the unknown `merge` is found at 40.
    expect(warnings).toEqual([{ message: "Unknown parameter: merge", column: 40 }]);
  });
});

describe("voices", () => {
  // The name holds a backslash and an n as two characters, which the reader turns into a line
  // break. Bare words such as `perc` and `alto` are taken as clefs.
  test.each([
    ["1", { id: "1" }],
    [
      'T1 name="Tenor\\nsolo" sname=T. clef=treble-8',
      { id: "T1", name: "Tenor\nsolo", shortName: "T.", clef: "treble-8" },
    ],
    [
      "2 perc stafflines=1 stem=up style=x scale=0.7",
      { id: "2", clef: "perc", stafflines: 1, stem: "up", style: "x", scale: 0.7 },
    ],
    ["3 alto transpose=-2 octave=+1", { id: "3", clef: "alto", transpose: -2, octave: 1 }],
  ])("%s", (value, { id, ...parameters }) => {
    expect(readVoice(value, 0, value.length)).toEqual({ id, parameters, warnings: [] });
  });

  test("what can't be read is told with its place, and the rest holds", () => {
    const value = "1 stem=left octave=1 merge";
    const reading = readVoice(value, 0, value.length);
    expect(reading?.parameters).toEqual({ octave: 1 });
    // The bad `stem` stands at column 2 and the lone `merge` at 21; the good `octave` between them
    // is still read.
    expect(reading?.warnings.map(({ column }) => column)).toEqual([2, 21]);
  });
});

describe("staff plans", () => {
  // Shows a staff as its voices joined by `+`, followed by its brace and bracket marks. Missing
  // marks are filtered out, so `P1 start continue` means that a brace starts inside a running
  // bracket.
  const plan = (text: string) =>
    readStaffLayout(text)
      .staves.map(({ voices, brace, bracket }) =>
        [voices.join("+"), brace, bracket].filter(Boolean).join(" "),
      )
      .join(" | ");

  // A brace around one staff has nothing to join, so `{1}` gives no mark.
  test.each([
    ["1 2 3", "1 | 2 | 3"],
    ["(1 2) 3", "1+2 | 3"],
    ["{RH | (LH1 LH2)}", "RH start | LH1+LH2 end"],
    ["[S A T {P1 P2}]", "S start | A continue | T continue | P1 start continue | P2 end end"],
    ["{1}", "1"],
  ])("%s", (text, expected) => {
    expect(plan(text)).toBe(expected);
    expect(readStaffLayout(text).warn).toBeUndefined();
  });

  // Covers a group left open, a closing sign without an opening one, and a voice named twice,
  // which gets one staff only.
  test.each([
    ["(1 2", "1+2"],
    ["1 2}", "1 | 2"],
    ["1 1", "1"],
  ])("%s is read as far as it goes, with a warning", (text, expected) => {
    expect(plan(text)).toBe(expected);
    expect(readStaffLayout(text).warn).toBeTypeOf("string");
  });
});

// A star stands for the face in force, so `* 14` changes the size alone. In `Times-BoldItalic` the
// ending is split off into weight and style.
test.each([
  ["* 14", { size: 14 }],
  ["Georgia", { face: "Georgia" }],
  ["Times-BoldItalic 20 box", { face: "Times", weight: "bold", style: "italic", size: 20, box: true }],
  [
    '"Old Style" 9.5 bold underline',
    { face: "Old Style", size: 9.5, weight: "bold", decoration: "underline" },
  ],
])("a font directive changes only what it names: %s", (text, changes) => {
  const current = defaultFonts().composerfont;
  // The comparison is exact, so a property that the text doesn't name must come through unchanged
  // from the current font.
  expect(readFont(tokenize(text, 0, text.length, true), current)).toEqual({
    font: { ...current, ...changes },
  });
});
