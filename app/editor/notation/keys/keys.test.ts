/*
 * Runs the key, note and chord helpers over tables of cases that pair an input with its expected
 * result. Key names are checked for their signs, for the major key they share a signature with and
 * for the way they move. Note names are looked up in both directions, and chord symbols stand
 * beside plain texts that must come back unchanged. The last group passes a hand-made display
 * state through keySignature and reads both the returned key and what was written back into the
 * state.
 */
import { describe, expect, test } from "vitest";
import { keyAccidentals } from "./key-accidental-table";
import { relativeMajor, relativeMode, transposeKey } from "./key-name-table";
import { noteName, pitchIndex } from "./note-name-table";
import { transposeChordName } from "./shift-chord-symbol";
import { type KeyDisplay, keySignature } from "./shift-key-signature";

/**
 * An unknown key gives undefined and a key without signs gives an empty string, so the cases can
 * tell the two apart.
 */
const signs = (keyName: string) =>
  keyAccidentals(keyName)
    ?.map(({ acc, note }) => (acc === "sharp" ? "^" : "_") + note)
    .join(" ");

describe("key names", () => {
  // "Dbm" looks like a name with a mode, but no major key lists it, so it comes back unchanged and
  // finds no sign count.
  test.each([
    ["Am", ""],
    ["F#m", "^f ^c ^g"],
    ["Abm", "_B _e _A _d _G _c _F"],
    ["Ador", "^f"],
    ["A#", "_B _e"],
    ["none", ""],
    ["HP", undefined],
    ["Dbm", undefined],
  ])("%s has the signature %s", (name, expected) => {
    expect(signs(name)).toBe(expected);
  });

  // Popping a sign off one result must not shorten the next, so the signs can't come from a shared
  // array.
  test("each caller gets a signature of its own", () => {
    keyAccidentals("D")?.pop();
    expect(signs("D")).toBe("^f ^c");
  });

  test.each([
    ["F", "F"],
    ["Gmix", "C"],
    ["D#min", "F#"],
    ["Dbm", "Dbm"],
  ])("%s shares its signature with %s", (name, major) => {
    expect(relativeMajor(name)).toBe(major);
  });

  // For C by -25, -25 % 12 is -1, and adding 12 gives 11, where "B" stands before "Cb". "H" is no
  // major key and stays.
  test.each([
    ["C#", 1, "D"],
    ["F", -1, "E"],
    ["G", 11, "Gb"],
    ["C", -25, "B"],
    ["H", 3, "H"],
  ])("%s moved by %i is %s", (key, semitones, expected) => {
    expect(transposeKey(key, semitones)).toBe(expected);
  });

  test.each([
    ["Gb", "m", "Eb"],
    ["A", "dorian", "B"],
    ["A", "aeolian", "A"],
    ["C", "minor", "A"],
    ["F", "Lyd", "Bb"],
  ])("in %s the mode %s begins on %s", (major, mode, root) => {
    expect(relativeMode(major, mode)).toBe(root);
  });
});

// "c''''" would stand at 56, one past the last name, so the search gives -1 and noteName(-1) gives
// undefined.
test.each([
  ["C,,,", 0],
  ["C", 21],
  ["c", 28],
  ["b'''", 55],
  ["c''''", -1],
])("the note name %s stands at %i", (name, index) => {
  expect(pitchIndex(name)).toBe(index);
  expect(noteName(index)).toBe(index < 0 ? undefined : name);
});

describe("chord symbols", () => {
  // "Ea" becomes "Fa", which alone names a note and is therefore written out as "Faug"; in "Ea/B"
  // the bass keeps it a chord. A small bass letter stays small, and "+" counts as its sharp.
  test.each([
    ["Am7/G", 2, false, true, "Bm7/A"],
    ["D/f#", 5, false, true, "G/b"],
    ["D/f+", 7, false, true, "A/c#"],
    ["C/add9", 2, false, true, "D/add9"],
    ["F#", 1, false, false, "G"],
    ["Bb", 1, true, false, "B"],
    ["C(b5)", 1, true, false, "D♭(b5)"],
    ["C#7/E#", -1, false, true, "C7/E"],
    ["Cbmaj7", 2, true, true, "Dbmaj7"],
    ["C(Am)", 2, false, true, "D(Bm)"],
    ["G Dm7 - C/G bass", 2, false, true, "A Em7 - D/A bass"],
    ["G Fine", 2, false, true, "A Fine"],
    ["G or D\nEm", 2, false, true, "A or E\nF#m"],
    ["Ea/B", 1, false, true, "Fa/C"],
    ["Ea", 1, false, true, "Faug"],
    ["Co", 2, false, true, "Ddim"],
    ["Am", 12, false, true, "Am"],
  ])("%s moved by %i", (chord, semitones, preferFlats, plainSigns, expected) => {
    expect(transposeChordName(chord, semitones, preferFlats, plainSigns)).toBe(expected);
  });

  const kinds = "MA7|MI7|Dim|Sus4|º7|ø|o7|h7|d|a|a7|s4|mb5|susb9|moll|phryg";
  test.each(kinds.split("|"))("C%s moves", (kind) => {
    expect(transposeChordName(`C${kind}`, 2)).toBe(`D${kind}`);
  });

  // "Intro (A)" does hold a chord name, but too far from the beginning, so the whole text stays.
  const words =
    "N.C.|Fine|CODA|Da Capo|D.C. al Fine|D. S.|DC|Ad lib|A tempo|B-Teil|B: Chorus|Dim.|Do|Fa|Få|Bb clarinet|Eb Alto|Intro (A)";
  test.each(words.split("|"))("%s is none", (text) => {
    expect(transposeChordName(text, 2)).toBe(text);
  });
});

describe("a key shown transposed", () => {
  // The 99 is a marker: it survives only where keySignature returns before it resets the movement.
  const show = (name: string, globalTranspose: number, clef = "treble") => {
    const [, root = "", acc = ""] = /^([A-G]|none)([#b]?)/.exec(name) ?? [];
    const display: KeyDisplay = {
      clef: { type: clef },
      key: { root: "none", acc: "", mode: "", accidentals: [] },
      globalTranspose,
      localTransposeVerticalMovement: 99,
    };
    const key = keySignature(display, name, root, acc === "#" || acc === "b" ? acc : "");
    return [
      key.root + key.acc,
      key.accidentals?.map(({ note }) => note).join(""),
      display.localTransposeVerticalMovement,
    ];
  };

  // "CPhr" by 1 tries "Db" first, but "DbPhr" has no signature, so "C#" is taken and the letters
  // move by 0. Whole octaves keep the signs and move 7 letters each.
  test.each([
    ["Am", 2, "B", "fc", 1],
    ["Am", -12, "A", "", -7],
    ["C", 3, "Eb", "BeA", 2],
    ["CPhr", 1, "C#", "fcg", 0],
    ["Bb", -13, "A", "fcg", -8],
    ["F#", 13, "G", "f", 8],
    ["Cb", 2, "Db", "BeAdG", 1],
    ["none", 2, "none", "", 1],
  ])("%s by %i", (name, semitones, root, notes, letters) => {
    expect(show(name, semitones)).toEqual([root, notes, letters]);
  });

  test("percussion isn't moved", () => {
    expect(show("D", 2, "perc")).toEqual(["D", "fc", 99]);
  });
});
