/*
 * Feeds short tunes to parseOnly and checks what their information fields leave behind: texts with
 * their places, clef, key and meter of a staff, elements inside a voice, and warnings. The whole
 * path from text to tune record runs, so a failure may come from the field readers or from the
 * music parser behind them. Small helpers take the first tune, flatten its music lines into staves
 * and reduce a voice to a string of element types, which shows order and presence at once. The
 * tests share no state.
 */
import { describe, expect, test } from "vitest";
import { isMusicLine, isNote, type StaffRecord, type VoiceElement } from "../elements";
import { parseOnly } from "../parse";
import type { ParsedTune } from "../tune-record";

const parse = (abc: string): ParsedTune => {
  const [tune] = parseOnly(abc);
  if (!tune) throw new Error("no tune");
  return tune;
};
/**
 * Lines of text such as subtitles drop out, and the staves of a system follow one another, so
 * index 1 is the next line in a tune for one voice and the second voice in a tune for two.
 */
const staves = (tune: ParsedTune): StaffRecord[] =>
  tune.lines.filter(isMusicLine).flatMap(({ staff }) => staff);
const kinds = (elements: VoiceElement[] = []) => elements.map(({ el_type }) => el_type).join(" ");

describe("texts", () => {
  test("come again, go on, change their font and keep their places", () => {
    // The empty T: neither counts as a title nor makes a line, the empty W: keeps its place as "",
    // and the escaped percent sign survives while the remark behind the bare one goes.
    const abc =
      "X:1\n%%setfont-1 * 30\nT:Kesh, The\nT:\nT:Second\nC:A\nC:B\n+:and C\nN:one\nW:first\nW:\nW:$1big$0 small\nR:50\\% jig % x\nK:C\nC|\nT:Trio\nD|\n";
    const tune = parse(abc);
    expect(tune.metaText).toMatchObject({
      title: "The Kesh",
      composer: "A\nB and C",
      notes: "one",
      unalignedWords: ["first", "", [{ text: "big", font: { size: 30 } }, { text: " small" }]],
      rhythm: "50% jig",
    });
    const { startChar, endChar } = tune.metaTextInfo.title ?? { startChar: 0, endChar: 0 };
    expect(abc.slice(startChar, endChar)).toBe("T:Kesh, The");
    // "Second" is a subtitle although it stands in the header, because the main title is already
    // taken.
    expect(tune.lines.map((line) => ("subtitle" in line ? line.subtitle.text : "music"))).toEqual([
      "Second",
      "music",
      "Trio",
      "music",
    ]);
  });

  test("a history goes on in lines of prose, and a tune's own texts replace those of its book", () => {
    // C: and L: stand in front of the first X: and so belong to both tunes; the second tune
    // replaces the composer but keeps the unit length of 1/4.
    const abc = "C:Anon.\nL:1/4\n\nX:1\nK:C\nC|\n\nX:2\nH:Long ago\nthere was a deed\nC:Me\nK:C\nC|";
    const tunes = parseOnly(abc);
    const history = ["Long ago", "there was a deed"];
    expect(tunes.map(({ metaText }) => metaText)).toEqual([
      { composer: "Anon." },
      { composer: "Me", history },
    ]);
    expect(tunes.map((tune) => staves(tune)[0]?.voices[0]?.find(isNote)?.duration)).toEqual([1 / 4, 1 / 4]);
    // Places count from the start of the whole text, not from the start of the second tune.
    const { startChar, endChar } = tunes[1]?.metaTextInfo.composer ?? { startChar: 0, endChar: 0 };
    expect(abc.slice(startChar, endChar)).toBe("C:Me");
  });

  test("music behind a history is music, also in front of a key", () => {
    const tune = parse("X:1\nH:Long ago\nC|\nK:D\nD|\n");
    expect(tune.metaText.history).toBe("Long ago");
    expect(staves(tune).map(({ voices: [voice] }) => voice?.filter(isNote).length)).toEqual([1, 1]);
  });

  test("a dollar sign without a font is a dollar sign", () => {
    expect(parse("X:1\nT:For $5\nK:C\n").metaText.title).toBe("For $5");
  });
});

describe("in the body", () => {
  test("fields between lines change the staff and announce a new key", () => {
    const tune = parse("X:1\nM:4/4\nL:1/8\nK:D\nC|\nK:F\nM:3/4\nQ:1/4=90\nP:B\nD|\n");
    const [first, second] = staves(tune);
    // The key written between the lines is announced at the end of the first line: naturals for
    // the f and c of D, then the flat of F. The new meter is not announced there.
    expect(kinds(first?.voices[0])).toBe("note bar key");
    expect(first?.voices[0]?.[2]).toMatchObject({
      accidentals: [
        { acc: "natural", note: "f" },
        { acc: "natural", note: "c" },
        { acc: "flat", note: "B" },
      ],
    });
    expect(second?.key.accidentals).toEqual([{ acc: "flat", note: "B", verticalPos: 6 }]);
    expect(second?.meter).toMatchObject({ value: [{ num: "3", den: "4" }] });
    // The part label comes before the tempo although Q: is written before P:.
    expect(kinds(second?.voices[0])).toBe("part tempo note bar");
  });

  test("fields inside a line stand where they are written", () => {
    const abc = "X:1\nK:C\nC [M:2/4][L:1/4]D [K:G clef=bass]E [Q:120]F|[K:clef=treble]G|\n";
    const [staff] = staves(parse(abc));
    const voice = staff?.voices[0] ?? [];
    // L: leaves no element, only longer notes; a K: field with both a clef and a key gives the
    // clef first, and one with a clef alone gives no key.
    expect(kinds(voice)).toBe("note meter note clef key note tempo note bar clef note bar");
    expect(voice.flatMap((element) => (element.el_type === "note" ? [element.duration] : []))).toEqual([
      0.125, 0.25, 0.25, 0.25, 0.25,
    ]);
    const meter = voice[1];
    expect(abc.slice(meter?.startChar, meter?.endChar)).toBe("[M:2/4]");
  });

  // Without L: a meter below 3/4 gives 1/16 and others 1/8. In the last row the faulty 4/0 leaves
  // the length from 6/8 in force.
  test.each([
    ["M:2/4", 1 / 16],
    ["M:3/4", 1 / 8],
    ["M:none", 1 / 8],
    ["M:2/4\nL:1/4", 1 / 4],
    ["M:6/8\nM:4/0", 1 / 8],
  ])("the unit length under %j", (header, duration) => {
    const [staff] = staves(parse(`X:1\n${header}\nK:C\nC|\n`));
    expect(staff?.voices[0]?.[0]).toMatchObject({ duration });
  });
});

test("each voice has its own clef, key, unit length and names", () => {
  const tune = parse(
    'X:1\nL:1/8\nV:T clef=treble-8 name="Tenor" snm="T."\nV:B bass name=Bass stem=down\nK:A\n' +
      "V:T\nc|\nV:B\nc[K:C][L:1/4]c|\nV:T\nc|\nV:B\nc|\n",
  );
  const [tenor, bass, tenor2, bass2] = staves(tune);
  // The full name stands at a voice's first staff and the short one at later staves; the bass has
  // no short name, so its second staff has no title.
  expect([tenor?.title, bass?.title, tenor2?.title, bass2?.title]).toEqual([
    ["Tenor"],
    ["Bass"],
    ["T."],
    undefined,
  ]);
  expect(tenor?.clef.type).toBe("treble-8");
  expect(bass?.key.accidentals.map(({ verticalPos }) => verticalPos)).toEqual([8, 5, 9]);
  expect(tenor2?.key.root).toBe("A");
  // K: and L: inside the bass line change that voice alone and still hold on its next line, while
  // the tenor keeps A and 1/8.
  expect(bass2?.key.root).toBe("C");
  expect(kinds(bass?.voices[0])).toBe("stem note key note bar");
  expect(tenor2?.voices[0]?.[0]).toMatchObject({ duration: 0.125 });
  expect(bass2?.voices[0]?.[0]).toMatchObject({ duration: 0.25 });
});

// "middle" names the note on the middle line. In the first row d takes the place that D, has under
// a plain bass clef, so "df" must look like "D,F,".
test.each([
  ["bass middle=d", "df", "bass", "D,F,"],
  ["treble-8 middle=b", "bd'", "treble-8", "Bd"],
  ["alto middle=A,", "A,C", "tenor", "A,C"],
])("%s: %s look like %s: %s", (clef, music, plainClef, plainMusic) => {
  const shown = (field: string, notes: string) => {
    const [staff] = staves(parse(`X:1\nV:1 ${field}\nK:A\n${notes}|\n`));
    const pitches = staff?.voices[0]?.flatMap((element) => (isNote(element) ? (element.pitches ?? []) : []));
    // The signs of A major are compared together with the notes, since both must move with the
    // clef.
    const places = [...(staff?.key.accidentals ?? []), ...(pitches ?? [])].map(
      ({ verticalPos }) => verticalPos,
    );
    return { places, clef: staff?.clef.clefPos };
  };
  expect(shown(clef, music)).toEqual(shown(plainClef, plainMusic));
});

test("what can't be read is a warning, and the tune goes on", () => {
  const tune = parse("X:1\nM:4/0\nL:0\nQ:fast\nY:what\nV:\nU:?\nK:Dbm\nC|\n");
  // One warning for each of the seven lines between X:1 and the music; the unknown key still ends
  // the header, so the note and its bar are read.
  expect(tune.warnings).toHaveLength(7);
  expect(staves(tune)[0]?.voices[0]).toHaveLength(2);
});

test("a tune shown transposed moves key, notes and chord symbols, and sounds as written", () => {
  const [tune] = parseOnly('X:1\nL:1/4\nK:C\n"F"C ^F F =F|[K:Bb]B "Bb"=B|\n', { visualTranspose: 2 });
  const voice = staves(tune ?? parse(""))[0]?.voices[0] ?? [];
  const names = voice.flatMap((element) => (element.el_type === "note" ? [element.pitches?.[0]?.name] : []));
  // The second F has no sign of its own because the sharp before it still holds in the bar. After
  // the change to B flat the shown key is C, where the written natural B becomes c sharp.
  expect(names).toEqual(["D", "^G", "G", "=G", "c", "^c"]);
  expect(staves(tune ?? parse(""))[0]?.key.root).toBe("D");
  expect(tune?.visualTranspose).toBe(2);
});

// In the first row the flat B sounds a tone higher as c natural, which needs a sign in D major.
// The bar runs on over the line end, so the next note needs its sharp written out.
test.each([
  ["an accidental over a line end", "K:C\n_B\n=B|", "=c ^c"],
  ["each voice's own accidentals", "K:C\n[V:1]_B[V:2]_B[V:1]=B|", "=c ^c =c"],
  ["a key change inside a bar", "K:B\n=E[K:Gm]E|", "_G F"],
  ["a tied note beside its usual letter", "K:C#\n__C-|C|", "__D D"],
  ["no key at all", "^F|F|", "^G G"],
])("shown two semitones higher: %s", (_, music, expected) => {
  const [tune] = parseOnly(`X:1\n${music}\n`, { visualTranspose: 2 });
  const notes = staves(tune ?? parse("")).flatMap(({ voices }) => voices.flat().filter(isNote));
  expect(notes.map((note) => note.pitches?.[0]?.name).join(" ")).toBe(expected);
});
