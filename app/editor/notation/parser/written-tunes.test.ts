/*
 * Parses whole tunes and compares, element by element, what becomes of their text. Each expected
 * string stands for one voice in one line of music, line after line, so the piano part gives RH,
 * LH, RH, LH; an overlay counts as a voice of its own. Lengths are parts of a whole note as
 * written, without the factor of a tuplet. The number behind a pitch counts staff steps from C =
 * 0, so `F` and `^F` are both 3. Words and grace notes get no entry of their own.
 */
import { expect, test } from "vitest";
import { parseMusic } from "./music-fixtures";

/** Each tune with its voices, line after line: what is written for an element, its length and pitches, or its kind. */
const tunes: [name: string, abc: string, voices: string[]][] = [
  [
    "two voices with words and a repeat",
    `X:1
T:Two friends
M:3/4
L:1/8
K:F
V:1 name="Soprano"
V:2 name="Alto"
[V:1] |: F2 A2 c2 | (d>c) B4 |1 A6- | A4 z2 :|2 F6 |]
w: Come a-long_ with me now
[V:2] |: C2 F2 A2 | B2 G4 |1 F6- | F4 z2 :|2 C6 |]
w: Come a-long with me
`,
    [
      "|: = bar_left_repeat; F2 = 1/4 F3; A2 = 1/4 A5; c2 = 1/4 c7; | = bar_thin; (d> = 3/16 d8; c) = 1/16 c7; B4 = 1/2 B6; |1 = bar_thin; A6- = 3/4 A5; | = bar_thin; A4 = 1/2 A5; z2 = 1/4 rest; :|2 = bar_right_repeat; F6 = 3/4 F3; |] = bar_thin_thick",
      "|: = bar_left_repeat; C2 = 1/4 C0; F2 = 1/4 F3; A2 = 1/4 A5; | = bar_thin; B2 = 1/4 B6; G4 = 1/2 G4; |1 = bar_thin; F6- = 3/4 F3; | = bar_thin; F4 = 1/2 F3; z2 = 1/4 rest; :|2 = bar_right_repeat; C6 = 3/4 C0; |] = bar_thin_thick",
    ],
  ],
  [
    "a piano part with a hairpin over a line end",
    `X:1
T:Evening
M:4/4
L:1/4
Q:1/4=80
K:Eb
%%score {RH LH}
V:RH clef=treble
V:LH clef=bass
V:RH
!p!!<(!G B e2 | [GBe]2 .[Ace].[Ace] |
V:LH
E,2 [B,,G,]2 | E,,4 |
V:RH
(3=a/b/c'/ b !<)!g2- | !f!g4 |]
V:LH
z B,, E, G,, | [E,,E,]4 |]
`,
    [
      "!p!!<(!G = 1/4 G4; B = 1/4 B6; e2 = 1/2 e9; | = bar_thin; [GBe]2 = 1/2 G4 B6 e9; .[Ace] = 1/4 A5 c7 e9; .[Ace] = 1/4 A5 c7 e9; | = bar_thin",
      "E,2 = 1/2 E,-5; [B,,G,]2 = 1/2 B,,-8 G,-3; | = bar_thin; E,,4 = 1 E,,-12; | = bar_thin",
      "(3=a/ = 1/8 =a12; b/ = 1/8 b13; c'/ = 1/8 c'14; b = 1/4 b13; !<)!g2- = 1/2 g11; | = bar_thin; !f!g4 = 1 g11; |] = bar_thin_thick",
      "z = 1/4 rest; B,, = 1/4 B,,-8; E, = 1/4 E,-5; G,, = 1/4 G,,-10; | = bar_thin; [E,,E,]4 = 1 E,,-12 E,-5; |] = bar_thin_thick",
    ],
  ],
  [
    "a pipe tune",
    `X:1
T:March for the pipes
R:March
M:2/4
L:1/8
K:Hp
{g}A>d {gde}d2 | {gAGAG}A/B/ {Gdc}d/e/ f>g ||
{a}f2 {gef}e{A}e | {gcd}c{e}A {GdGe}A2 |]
`,
    [
      "{g}A> = 3/16 A5; d = 1/16 d8; {gde}d2 = 1/4 d8; | = bar_thin; {gAGAG}A/ = 1/16 A5; B/ = 1/16 B6; {Gdc}d/ = 1/16 d8; e/ = 1/16 e9; f> = 3/16 f10; g = 1/16 g11; || = bar_thin_thin",
      "{a}f2 = 1/4 f10; {gef}e = 1/8 e9; {A}e = 1/8 e9; | = bar_thin; {gcd}c = 1/8 c7; {e}A = 1/8 A5; {GdGe}A2 = 1/4 A5; |] = bar_thin_thick",
    ],
  ],
  [
    "a drum voice",
    `X:1
T:Beat
M:C
L:1/8
K:C clef=perc
%%MIDI channel 10
%%MIDI drummap ^F 42
[C,^F]^F [D,^F]^F !>![C,^F]^F D,/D,/^F | Z2 | x8 |]
`,
    [
      "%%MIDI channel 10 = midi; %%MIDI drummap ^F 42 = midi; [C,^F] = 1/8 C,-7 ^F3; ^F = 1/8 ^F3; [D,^F] = 1/8 D,-6 ^F3; ^F = 1/8 ^F3; !>![C,^F] = 1/8 C,-7 ^F3; ^F = 1/8 ^F3; D,/ = 1/16 D,-6; D,/ = 1/16 D,-6; ^F = 1/8 ^F3; | = bar_thin; Z2 = 2 multimeasure; | = bar_thin; x8 = 1 invisible; |] = bar_thin_thick",
    ],
  ],
  [
    "an overlay, a macro and fields inside the lines",
    `X:1
T:Study
M:6/8
L:1/8
m:~n2 = n/o/n
U:W = !wedge!
K:D
"D"f3 ~a2 f & d3 A3 | "A7"e(5:3:5g/f/e/d/c/ A3 & [M:6/8]c3 E3 | \
[K:G][L:1/16] "G"Wb4 (ag) "^rit."g6- | [Q:1/4=60] g12 |]
`,
    [
      '"D"f3 = 3/8 f10; ~a2 = 1/16 a12; ~a2 = 1/16 b13; ~a2 = 1/8 a12; f = 1/8 f10; | = bar_thin; "A7"e = 1/8 e9; (5:3:5g/ = 1/16 g11; f/ = 1/16 f10; e/ = 1/16 e9; d/ = 1/16 d8; c/ = 1/16 c7; A3 = 3/8 A5; 1/16 invisible; | = bar_thin; [K:G] = key; "G"Wb4 = 1/4 b13; (a = 1/16 a12; g) = 1/16 g11; "^rit."g6- = 3/8 g11; | = bar_thin; [Q:1/4=60] = tempo; g12 = 3/4 g11; |] = bar_thin_thick',
      "d3 = 3/8 d8; A3 = 3/8 A5; bar_thin; [M:6/8] = meter; c3 = 3/8 c7; E3 = 3/8 E2; bar_thin; key; 3/4 invisible; bar_thin; 3/4 invisible; bar_thin_thick",
    ],
  ],
];

// `%s` takes the title from the first column, so the callback has no use for the name.
test.each(tunes)("%s", (_, abc, voices) => {
  // A macro is unfolded before its notes are listed: with `L:1/8`, `~a2` lasts 1/4, and `n/o/n`
  // makes it a 1/16, b 1/16 and a 1/8, which is 1/4 again.
  const { listing, warnings } = parseMusic(abc, "");
  // `flat` removes only the level of the lines, so the voices stay apart. Voices are also evened
  // out here: in the second bar of the study the main voice has 1/8 + 5 × 1/16 × 3/5 + 3/8 = 11/16
  // against 12/16 in the overlay, and an invisible 1/16 fills the gap.
  expect(listing.flat().map((elements) => elements.join("; "))).toEqual(voices);
  // The elements can be right although the reader complained about the text, so the warnings have
  // to be empty, too.
  expect(warnings).toEqual([]);
});
