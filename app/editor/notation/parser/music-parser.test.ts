import { expect, test } from "vitest";
import type { NoteElement } from "../elements";
import { parseMusic } from "./music-fixtures";

test("a line becomes elements with exact places, lengths and pitches", () => {
  const { elements } = parseMusic('{g}A>B "Am"[CE]2-|E2 z2|', "X:1\nL:1/8\nK:C\n");
  expect(elements).toMatchObject([
    {
      startChar: 14,
      endChar: 19,
      duration: 3 / 16,
      gracenotes: [{ pitch: 11, duration: 1 / 8 }],
      startBeam: true,
    },
    { startChar: 19, endChar: 20, duration: 1 / 16, pitches: [{ pitch: 6, name: "B" }], endBeam: true },
    {
      startChar: 21,
      endChar: 31,
      duration: 1 / 4,
      pitches: [
        { pitch: 0, startTie: {} },
        { pitch: 2, startTie: {} },
      ],
      chord: [{ name: "Am", position: "default" }],
    },
    { startChar: 31, endChar: 32, type: "bar_thin" },
    { startChar: 32, endChar: 34, pitches: [{ pitch: 2, endTie: true }] },
    { startChar: 35, endChar: 37, duration: 1 / 4, rest: { type: "rest" } },
    { startChar: 37, endChar: 38, type: "bar_thin" },
  ]);
});

test.each([
  ["C,,2 ^c'/ _/B//", ["C,,2 = 1/4 C,,-14", "^c'/ = 1/16 ^c'14", "_/B// = 1/32 _/B6"]],
  ["[CEG]2 [E3c]/", ["[CEG]2 = 1/4 C0 E2 G4", "[E3c]/ = 3/16 E2 c7"]],
  [
    "z3 x Z2 X y3",
    [
      "z3 = 3/8 rest",
      "x = 1/8 invisible",
      "Z2 = 2 multimeasure",
      "X = 1 invisible-multimeasure",
      "y3 = 0 spacer",
    ],
  ],
  ["a >> b c<d", ["a >> = 7/32 a12", "b = 1/32 b13", "c< = 1/16 c7", "d = 3/16 d8"]],
  ['!trill!({=G}(3:2:1=C1/2 "^x"(.d)', ["!trill!({=G}(3:2:1=C1/2 = 1/16 =C0", '"^x"(.d) = 1/8 d8']],
  ["a !f!$b", ["a = 1/8 a12", "$ = break", "b = 1/8 b13"]],
  ["[M:3/4]Z [L:1/4]c [K:C clef=bass]C", ["Z = 3/4 multimeasure", "c = 1/4 c7", "C = 1/4 C0"]],
])("notes and rests: %s", (music, expected) => {
  const { listing, warnings } = parseMusic(music);
  expect(listing.flat(2).filter((written) => !/= (meter|key|clef)$/.test(written))).toEqual(expected);
  expect(warnings).toEqual([]);
});

test.each([
  ["| .| [|] [] |", "bar_thin bar_thin bar_invisible bar_invisible bar_thin"],
  [
    "|| |] [| |: :| :: :|: :||:",
    "bar_thin_thin bar_thin_thick bar_thick_thin bar_left_repeat bar_right_repeat bar_dbl_repeat bar_dbl_repeat bar_dbl_repeat",
  ],
  ["[|: :|] |||: ||]", "bar_left_repeat bar_right_repeat bar_left_repeat bar_thin_thick"],
])("bar lines: %s", (music, types) => {
  expect(
    parseMusic(music.replaceAll(" ", "a"))
      .bars.map((bar) => bar.type)
      .join(" "),
  ).toBe(types);
});

test("endings open and close on bar lines", () => {
  const { bars } = parseMusic("a|1b|c:|[2d||e [3,4 f|]\n[1-3 g|");
  expect(bars.map(({ startEnding, endEnding }) => [startEnding ?? "", endEnding ?? false])).toEqual([
    ["1", false],
    ["", false],
    ["2", true],
    ["", true],
    ["3,4", false],
    ["", true],
    ["1-3", false],
    ["", false],
  ]);
});

/** "a-" holds on, "-a" is held. */
const ties = (notes: readonly NoteElement[]) =>
  notes
    .flatMap((note) => note.pitches ?? [])
    .map((pitch) => (pitch.endTie ? "-" : "") + pitch.name + (pitch.startTie ? "-" : ""))
    .join(" ");

test.each([
  ["a-|a", "a- -a"],
  ["a - a-\na", "a- -a- -a"],
  ["[CE]-[EG] [C-E][CE]", "C- E- -E G C- E -C E"],
  ["a-za a-ya", "a- a a- -a"],
  ["a-b a", "a- b a"],
  ["a-|1a:|2a", "a- -a -a"],
  ["a2-a&c2-c|", "a- -a c- -c"],
])("ties: %s", (music, expected) => {
  expect(ties(parseMusic(music).notes)).toBe(expected);
});

/** "(1 a" begins the slur 1, "a 1)" ends it; "." stands in front of a dotted one. */
const slurs = (notes: readonly NoteElement[]) =>
  notes
    .flatMap((note) => [...(note.gracenotes ?? []), ...(note.pitches ?? [])])
    .map(({ startSlur = [], name, endSlur = [] }) => {
      const starts = startSlur.map(({ label, style }) => `${style ? "." : ""}(${label} `);
      return [...starts, name, ...endSlur.map((label) => ` ${label})`)].join("");
    })
    .join(" ");

test.each([
  ["(a(bc)\n.(zd)e)", "(1 a (2 b c 2) .(3 d 3) e 1)"],
  ["(c d (e) f g)", "(1 c d (2 e 1) f g 2)"],
  ["(c ((d) e) f)", "(1 c (2 (3 d 1) e 3) f 2)"],
  ["(c) d", "(1 c 1) d"],
  ["([ce] [(df]) [eg])", "(1 c e (2 d 1) f e 2) g"],
  ["{(a(b)c)}d", "(1 a (2 b 1) c 2) d"],
  ["V:1\n(c (d)\nV:2\n(e f)\nV:1\ne)", "(1 c (2 d 1) (3 e f 3) e 2)"],
])("slurs: %s", (music, expected) => {
  expect(slurs(parseMusic(music).notes)).toBe(expected);
});

test.each([
  ["(3abc", "4/4", [3, 2 / 3, 3], 3],
  ["(3:2:4abcd", "4/4", [3, 2 / 3, 4], 4],
  ["(5abcde", "4/4", [5, 2 / 5, 5], 5],
  ["(5abcde", "6/8", [5, 3 / 5, 5], 5],
  ["(2ab", "6/8", [2, 3 / 2, 2], 2],
  ["(3::2ab", "4/4", [3, 2 / 3, 2], 2],
  ["(3:2:1a", "4/4", [3, 2 / 3, 1], 1],
  ["(3zyab", "4/4", [3, 2 / 3, 3], 4],
])("the tuplet %s in %s", (music, meter, start, end) => {
  const { notes } = parseMusic(`${music} g|`, `X:1\nM:${meter}\nL:1/8\nK:C\n`);
  const [first] = notes;
  expect([first?.startTriplet, first?.tripletMultiplier, first?.tripletR]).toEqual(start);
  expect(notes.findIndex((note) => note.endTriplet)).toBe(end - 1);
});

test.each([
  ["ab cd`ef", "(ab) (cdef)"],
  ["abc/2d/2|ef", "(abcd) (ef)"],
  ["a2b c2de", "a b c (de)"],
  ["zabzcz", "z(abzc)z"],
  ["a b>c d", "a (bc) d"],
  ["ab[I:MIDI vol 3]c[K:D]de", "(abc) (de)"],
  ["a<b", "(ab)"],
  ["a23/12b", "ab"],
])("beams: %s", (music, expected) => {
  const { notes } = parseMusic(music);
  const drawn = notes.map(({ startBeam, endBeam, pitches }) => {
    return (startBeam ? "(" : "") + (pitches?.[0]?.name ?? "z") + (endBeam ? ")" : "");
  });
  expect(drawn.join("")).toBe(expected.replaceAll(" ", ""));
});

test.each([
  [
    "!<(!.~H+tr+!^!a",
    { decoration: ["crescendo(", "staccato", "irishroll", "fermata", "trill", "umarcato"] },
  ],
  ["!beambr1!a", { beambr: 1 }],
  [
    '"^up""_a\\nb""<l"">r""@1.5,-2 x"a',
    {
      chord: [
        { name: "up", position: "above" },
        { name: "a\nb", position: "below" },
        { name: "l", position: "left" },
        { name: "r", position: "right" },
        { name: "x", rel_position: { x: 1.5, y: -2 } },
      ],
    },
  ],
  ['"@-1000000,1 far"a', { chord: [{ name: "far", rel_position: { x: -10_000, y: 1 } }] }],
  ['[U:T=!segno!][U:h="^hey"]Tha', { decoration: ["segno"], chord: [{ name: "hey", position: "above" }] }],
  ["[U:T=!nil!]T!accent!a", { decoration: ["accent"] }],
  ["{/gf}a", { gracenotes: [{ name: "g", acciaccatura: true }, { name: "f" }] }],
])("in front of a note: %s", (music, expected) => {
  const { notes, warnings } = parseMusic(music);
  expect(notes[0]).toMatchObject(expected);
  expect(warnings).toEqual([]);
});

test("a bar line takes decorations and texts", () => {
  const { bars, notes } = parseMusic('a !fermata!"fine"(|b)');
  expect(bars[0]).toMatchObject({ decoration: ["fermata"], chord: [{ name: "fine" }] });
  expect(notes[1]?.pitches?.[0]).toMatchObject({ startSlur: [{ label: 1 }], endSlur: [1] });
});

test.each([
  ["a>|b", ["A broken rhythm needs a note behind it"], "aabar b"],
  ["(3ab", ["The tuplet has 2 of its 3 notes"], ""],
  ['a "Am"', ["Nothing follows that could take these marks"], ""],
  ["!nonsense!a", ["Unknown decoration: nonsense"], ""],
  ["a?b", ["Unknown sign: ?"], ""],
  ["a)b", ["There is no slur to end"], ""],
  [
    '{ab|[cd|!e+f"g',
    [
      "The grace notes aren't closed",
      "The bracket isn't closed",
      "The decoration isn't closed",
      "The decoration isn't closed",
      "The quote isn't closed",
    ],
    "",
  ],
])("a problem in %s is told, and reading goes on", (music, problems) => {
  const { warnings, notes } = parseMusic(music);
  expect(warnings).toEqual(problems);
  expect(notes.map((note) => note.pitches?.[0]?.name).join("")).toBe(music.replace(/!\w+!|"Am"|[^a-g]/g, ""));
});

test("an unfinished broken rhythm leaves the length as written", () => {
  expect(parseMusic("a>|b").notes.map((note) => note.duration)).toEqual([1 / 8, 1 / 8]);
});

test("a macro's notes have the place of its call", () => {
  const { listing, warnings } = parseMusic(
    "a~G2 ~c'2-|c'\n~G3",
    "X:1\nL:1/8\nm:~G2=G{A}G\nm:~n2=(3o/n/m/ n\nK:C\n",
  );
  expect(listing.flat(2)).toEqual([
    "a = 1/8 a12",
    "~G2 = 1/8 G4",
    "~G2 = 1/8 G4",
    "~c'2 = 1/16 d'15",
    "~c'2 = 1/16 c'14",
    "~c'2 = 1/16 b13",
    "~c'2- = 1/8 c'14",
    "| = bar_thin",
    "c' = 1/8 c'14",
    "~G3 = 3/8 G4",
  ]);
  expect(warnings).toEqual([]);
});

test("macro texts have a limit", () => {
  const { warnings, notes } = parseMusic("h a", `X:1\nm:h=${"a".repeat(4001)}\nK:C\n`);
  expect([warnings, notes.length]).toEqual([["The macro's text is too long", "Unknown sign: h"], 1]);
});

test("a drum map gives pitches to the notes of its voice", () => {
  const music = "V:1\nD\nV:2 clef=perc\nD\nV:3\n%%MIDI drummap D 40\nD";
  const { notes } = parseMusic(music, "X:1\n%%MIDI drummap D 38\nV:1\nV:2\nV:3\nK:C\n");
  expect(notes.map((note) => note.pitches?.[0]?.midipitch)).toEqual([undefined, 38, 40]);
});
