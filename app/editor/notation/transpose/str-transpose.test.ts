/*
 * Checks transposition in two ways. One parses the text before and after a move, works out the
 * pitches heard and expects each to have shifted by exactly the semitones asked for, whichever
 * letters were chosen. The other compares the rewritten text itself, which pins down spelling and
 * what has to stay as written. The pitches are reckoned with tables kept here, so a wrong value in
 * the transposer's own tables shows up as a difference.
 */
import { describe, expect, test } from "vitest";
import { type AccidentalName, isMusicLine, isNote, type KeyAccidental, type Voice } from "../elements";
import { parseOnly } from "../parse";
import type { ParsedTune } from "../tune-record";
import { strTranspose } from "./str-transpose";

const transpose = (abc: string, semitones: number) => strTranspose(abc, parseOnly(abc), semitones);

const SEMITONES = [0, 2, 4, 5, 7, 9, 11];
const ALTERATIONS: Record<AccidentalName, number> = {
  dblflat: -2,
  flat: -1,
  quarterflat: -0.5,
  natural: 0,
  quartersharp: 0.5,
  sharp: 1,
  dblsharp: 2,
};

interface HeardVoice {
  pitches: number[];
  /**
   * Alteration in semitones by letter, 0 for C to 6 for B, so a sign counts in every octave.
   */
  bar: Map<number, number>;
  /**
   * Sound by full diatonic step, so a tie is only found again on the step where it began.
   */
  ties: Map<number, number>;
}

/** What each voice sounds, in semitones from middle C: accidentals hold for their letter up to the bar line. */
function soundOf([tune]: ParsedTune[]): number[][] {
  const heard: HeardVoice[] = [];
  for (const line of tune?.lines.filter(isMusicLine) ?? []) {
    const voices = line.staff.flatMap(({ key, voices }) => voices.map((voice) => ({ key, voice })));
    for (const [index, { key, voice }] of voices.entries()) {
      // Kept from line to line, because a bar may run over the line end. A voice is known by its
      // place among the voices of a line.
      heard[index] ??= { pitches: [], bar: new Map(), ties: new Map() };
      listen(heard[index], key.accidentals, voice);
    }
  }
  return heard.map(({ pitches }) => pitches);
}

function listen({ pitches, bar, ties }: HeardVoice, signs: KeyAccidental[], voice: Voice): void {
  let key = signs;
  for (const element of voice) {
    if (element.el_type === "key") key = element.accidentals;
    if (element.el_type === "bar" || element.el_type === "key") bar.clear();
    if (!isNote(element)) continue;
    // Grace notes come first, since their accidentals hold for the note behind them.
    for (const pitch of [...(element.gracenotes ?? []), ...(element.pitches ?? [])]) {
      const letter = ((pitch.pitch % 7) + 7) % 7;
      const sign = key.find(({ note }) => note.toUpperCase() === "CDEFGAB"[letter]);
      if (pitch.accidental) bar.set(letter, ALTERATIONS[pitch.accidental]);
      // A natural in the bar is stored as 0 and must still override the key, which `??` allows and
      // `||` would not.
      const alteration = bar.get(letter) ?? (sign ? ALTERATIONS[sign.acc] : 0);
      const natural = Math.floor(pitch.pitch / 7) * 12 + (SEMITONES[letter] ?? 0);
      // A tied note repeats the earlier sound even when the bar line has ended its accidental: in
      // ^F-|F both are 6, though the second F alone would be 5. Without a known start it becomes
      // NaN, which equals no real pitch.
      const sound = pitch.endTie ? (ties.get(pitch.pitch) ?? Number.NaN) : natural + alteration;
      if (pitch.startTie) ties.set(pitch.pitch, sound);
      pitches.push(sound);
    }
  }
}

/**
 * From -24 to 24. Zero is left out because the text then comes back unchanged.
 */
const DISTANCES = Array.from({ length: 49 }, (_, index) => index - 24).filter((semitones) => semitones !== 0);

function expectExactMoves(abc: string): void {
  const tunes = parseOnly(abc);
  const sound = soundOf(tunes);
  for (const semitones of DISTANCES) {
    const moved = strTranspose(abc, tunes, semitones);
    const expected = sound.map((voice) => voice.map((pitch) => pitch + semitones));
    expect(soundOf(parseOnly(moved)), `${abc}\nby ${semitones} became\n${moved}`).toEqual(expected);
  }
}

/**
 * Seven flats to seven sharps; the minor key at the same index shares the signature.
 */
const MAJOR = "Cb Gb Db Ab Eb Bb F C G D A E B F# C#".split(" ");
const MINOR = "Ab Eb Bb F C G D A E B F# C# G# D# A#".split(" ").map((root) => `${root}m`);

test.each([...MAJOR, ...MINOR])("in K:%s every note moves exactly as far as asked", (key) => {
  // The tied B keeps its flat behind the bar line, while the b after it follows the key again.
  const scale = "CDEF GABc | ^C_D^EF _GA^Bc | =C__D^^F=G _A^A=A_B- | Bb _c=f {^f}f ^ff' |";
  expectExactMoves(`X:1\nL:1/8\nK:${key}\n${scale}\n`);
});

test.each([
  ["no key", "K:none\n^F-|F _B =F c | ^/C _/E B, |"],
  ["explicit signs", "K:D =c _B\nC B, ^F c | c =B |"],
  ["a signature of its own", "K:D exp _b ^f\nCDEF GABc | =f^c |"],
  ["quarter tones", "K:Eb\n^/E _/B =A ^/G | _/A A |"],
  ["double flats", "K:C\n__F-|F F | __B __B, __c |"],
  ["a change of key within the bar", "K:A\nc ^d [K:Eb] d e [K:F#] =e | e |\nK:Gm\nB ^F |"],
  ["an enharmonic key", "K:G#\nG A B c d e ^f g |"],
  ["a key that doesn't exist", "K:Dbm\nD _E F |"],
  ["voices of their own", "%%score (1 2)\nV:1\nV:2 clef=bass\nK:G\n[V:1] f ^c | c\n[V:2] F C | ^C\n"],
  ["a bar over the line end", "K:C\n__F\nF | F"],
  ["grace notes in front of the bar line", "K:G\n{a}A {^f=c} | f c |"],
])("%s: the sound is exact at every distance", (_, abc) => {
  expectExactMoves(`X:1\n${abc}\n`);
});

describe("spelling", () => {
  // Moving __F by 6 from C to Gb shows the neighbour rule: the pitch is 3 + 6 = 9, but c is 12 and
  // would need three flats, so the note steps down to B, 11, with two.
  test.each([
    ["K:C", "C D E F", 2, "K:D", "D E F G"],
    ["K:C", "C D E F", -12, "K:C", "C, D, E, F,"],
    ["K:G", "^f f", 2, "K:A", "^g g"],
    ["K:D", "=f", 1, "K:Eb", "_g"],
    ["K:C", "_B", 1, "K:Db", "_c"],
    ["K:C", "__F", 6, "K:Gb", "__B"],
    ["K:Db", "D", -11, "K:D", "D,"],
    ["K:F#", "F", 12, "K:Gb", "g"],
    ["K:none", "^F _B C", 2, "K:none", "^G c D"],
    ["K:none", "^F _B C", -3, "K:none", "_E G A,"],
    ["K:C", "b''' C,,,", 24, "K:C", "b''''' C,"],
    ["K:Am clef=bass", '"Am"A, "^up"z "Bb/D"[A,C]2-', 3, "K:Cm clef=bass", '"Cm"C "^up"z "Db/F"[CE]2-'],
    ["K:C", '"Am"[M:3/4]A "F"$F', 2, "K:D", '"Bm"[M:3/4]B "G"$G'],
    ["K:A", '"G"=G "E/G#"E', 3, "K:C", '"Bb"_B "G/B"G'],
    ["K:Gb", '"Cb"C "Abm"A', 4, "K:Bb", '"Eb"E "Cm"c'],
    ["K:Bb", '"Eb"E "Cm"c', -4, "K:Gb", '"Cb"C "Abm"A'],
    ["K:Cm", '"G/B"=B', 1, "K:C#m", '"G#/B#"^B'],
    ["K:none", '"D\\nE"D', -1, "K:none", '"Db\\nEb"_D'],
    ["K: F#m", "(3:2:1f/>g!trill!{a}(f)", 2, "K: G#m", "(3:2:1g/>a!trill!{b}(g)"],
    ["K:A aeolian", "A", 2, "K:B aeolian", "B"],
    ["K:Aaeo", "A", 2, "K:Baeo", "B"],
    ["K:D =c ^g", "c", 2, "K:E =d ^a", "d"],
    ["K:D exp ^f", "c", 2, "K:E exp ^g ^f ^c", "d"],
  ])("%s %s by %i", (key, music, semitones, newKey, newMusic) => {
    // The title, the comment and the lyrics each hold a "K:" that must not be taken for a key
    // field.
    const tune = (k: string, notes: string) => `X:1\nT:FOLK: Dances\n${k}\n${notes} | % K:G\nw: K:A\n`;
    expect(transpose(tune(key, music), semitones)).toBe(tune(newKey, newMusic));
  });

  test("everything but keys, notes and chord symbols stays, line ends included", () => {
    // Positions refer to plain line feeds, so the carriage returns would shift each replacement if
    // they weren't taken out first and put back at the end.
    const abc =
      'X:1\r\nT:A B C\r\nM:C\r\nL:1/8\r\nK:C\r\n|:"G7"c2 !f!d>e- e z2 x|[1 [ceg]3/2 :|\r\nw: a b\r\n';
    expect(transpose(abc, 2)).toBe(
      'X:1\r\nT:A B C\r\nM:C\r\nL:1/8\r\nK:D\r\n|:"A7"d2 !f!e>f- f z2 x|[1 [dfa]3/2 :|\r\nw: a b\r\n',
    );
  });

  test("pipe tunes keep their notes", () => {
    const pipes = "X:1\nK:HP\nA B c |\n";
    expect(transpose(pipes, 2)).toBe(pipes);
  });

  // The C between the two parts is the key's root. It stays too, as does the chord symbol, because
  // the text is returned whole when only drums were found.
  test.each([
    ["K:", " clef=perc\nA ^B c |"],
    ["K:", ' clef=perc\n%%MIDI program 115\n"G"A ^B c |'],
    ["%%MIDI channel 10\nK:", "\nA ^B c |"],
    ["V:1 clef=bass\n%%MIDI program 10 25\nK:", "\nA, ^B, C |\nA, |"],
  ])("a tune for drums alone stays as it is: %j, %j", (before, behind) => {
    const drums = `X:1\n${before}C${behind}\n`;
    expect(transpose(drums, 2)).toBe(drums);
  });

  test("the chord symbols over drums move with the tune", () => {
    const tune = (key: string, [first, last]: string, music: string) =>
      `X:1\nK:${key}\n"${first}"${music}|[K:clef=perc]"${last}"BB|[K:clef=treble]z2|\n`;
    expect(transpose(tune("G", "GC", "GA"), 2)).toBe(tune("A", "AD", "AB"));
  });

  test("the notes around drums move", () => {
    // Moving E up 2 gives F sharp, written as a bare F because D major already sharpens it.
    const voice = (key: string, [first, last]: string) =>
      `X:1\nK:${key}\n${first} [I:MIDI channel 10] F ^F | F | [V:2] ${first} [K:clef=perc] F | [K:clef=treble] ${last} |\n`;
    expect(transpose(voice("C", "CE"), 2)).toBe(voice("D", "DF"));
  });
});
