/*
 * Engraves short pieces of ABC music and checks the elements that come out: glyphs, pitches,
 * offsets and durations. Most cases go through the whole path from text to voices, so they also
 * cover how rests, chords, lyrics, grace notes and played rhythms work together. Pitches are staff
 * steps with C at 0, c at 7 and the middle line at 6. Unless a piece says otherwise, a length of 1
 * is an eighth note.
 */
import { expect, test } from "vitest";
import { accidentalsOf } from "../elements/element";
import { computeBeam } from "../layout/beams";
import { engrave, measurerOf, notesOf, piecesOf } from "./fixtures";

// A rest becomes a whole rest when it fills the measure in force at that place, so z6 does in 3/4
// but not in 4/4. With an overlay the upper whole rest starts at 9, and the high a at 12 pushes it
// on to 15.
test.each([
  ["M:4/4\nz8|", "rests.whole", 7],
  ["M:3/4\nz6|", "rests.whole", 7],
  ["M:4/4\nz6|", "rests.half", 7],
  ["M:3/4\n[M:4/4] z6|", "rests.half", 7],
  ["M:4/4\n[M:3/4] z6|", "rests.whole", 7],
  ["M:4/4\nx8|", "", 7],
  ["M:4/4\nK:C stafflines=1\nz8|", "rests.whole", 5],
  ["M:4/4\nz8&E8|", "rests.whole", 9],
  ["M:4/4\nz8&E4a4|", "rests.whole", 15],
])("the rest of %j", (music, glyph, pitch) => {
  const [rest] = notesOf(engrave(music).voice);
  expect(rest?.heads.map((head) => [head.c ?? "", head.pitch])).toEqual([[glyph, pitch]]);
});

// Rests of two voices start at 11 and 3. The E at 2 sends the lower one down to -3, and the a at
// 12 sends the upper one up to 19.
test.each([
  ["each other", "z2 c2 & z2 E2", [11, 3]],
  ["a low note of the upper voice", "E2 c2 & z2 E2", [2, -3]],
  ["a high note of the lower voice", "z2 c2 & a2 E2", [19, 12]],
])("rests of two voices make way for %s", (_, music, pitches) => {
  const { systems } = engrave(`M:4/4\n${music} G4|`);
  expect(systems[0]?.voices.map((voice) => notesOf(voice)[0]?.heads[0]?.pitch)).toEqual(pitches);
});

// Alone, the sign counts as one whole note however many measures it stands for. Beside another
// voice it takes their real time, 4 × 3/4 = 3, even if that voice is an overlay with nothing on
// this line.
test.each([
  ["alone", "M:3/4\nZ4|", 1],
  ["beside another voice", "M:3/4\nV:1\nc6|c6|c6|c6|\nV:2\nZ4|", 3],
  ["beside an overlay that is silent", "M:3/4\nc6&e6|\nZ4|", 3],
])("a sign for four measures %s", (_, music, duration) => {
  const notes = engrave(music).systems.at(-1)?.voices.flatMap(notesOf);
  const rest = notes?.find(({ heads }) => heads[0]?.c === "rests.multimeasure");
  expect(piecesOf(rest)[1]?.c).toBe("4");
  expect(rest?.duration).toBe(duration);
});

// The sharp holds until the bar line, so the second F,, is a hi-hat as well. The natural in the
// chord ends it, and the plain F,, after the bar is drawn at 4.
test("drums have heads at their usual places, and no accidentals", () => {
  const music = "K:C clef=perc style=drums\n^F,,2F,,2 [C,,=F,,-]4|F,,2 D,,2 ^F,,2 ^A,,2|";
  const notes = notesOf(engrave(music).voice);
  const look = notes.flatMap(({ heads }) => heads.map(({ c, pitch }) => `${c?.split(".")[1]} ${pitch}`));
  const hiHat = "x 11";
  expect(look).toEqual([hiHat, hiHat, "half 3", "half 4", "quarter 4", "quarter 7", hiHat, "circled 11"]);
  expect(notes.flatMap(accidentalsOf)).toEqual([]);
});

test("a rest for one measure looks like any whole rest", () => {
  expect(piecesOf(notesOf(engrave("M:3/4\nZ|").voice)[0]).map(({ c }) => c)).toEqual(["rests.whole"]);
});

// The timeless c0 still gets a head, but no stem.
test("notes and spacers without length don't move the other voices", () => {
  const { voice } = engrave("c2 y c0 c2|");
  expect(notesOf(voice).map(({ duration }) => duration)).toEqual([0.25, 0, 0, 0.25]);
  expect(piecesOf(notesOf(voice)[2]).some(({ type }) => type === "stem")).toBe(false);
});

// The stem starts 0.2 steps inside one outer head and ends 7 steps beyond the other: with [CDE] it
// runs from 0.2 to 2 + 7 = 9, with [cde] from 8.8 to 7 - 7 = 0.
test.each([
  ["up", "[CDE]2", [0, 1, 0], [0.2, 9]],
  ["up, written from the top", "[EDC]2", [0, 1, 0], [0.2, 9]],
  ["down", "[cde]2", [0, -1, 0], [8.8, 0]],
  ["down, in two pairs", "[Bcef]2", [-1, 0, -1, 0], [9.8, -1]],
])("seconds in a chord with its stem %s", (_, chord, sides, stem) => {
  const [note] = notesOf(engrave(chord).voice);
  expect(note?.heads.map(({ dx }) => Math.sign(dx))).toEqual(sides);
  const [line] = piecesOf(note).filter(({ type }) => type === "stem");
  expect([line?.pitch, line?.pitch2]).toEqual(stem);
});

// Two heads may want the same space: in [EGA] the dots would go to 3, 5 and 5, so one has to move
// on to 1. In [DEF] they would go to 1, 3 and 3, and one moves up to 5.
test.each([
  ["[CE]3", [3, 1]],
  ["[CD]3", [1, -1]],
  ["[EGA]3", [5, 3, 1]],
  ["[DEF]3", [5, 3, 1]],
  ["[EFGA]3", [7, 5, 3, 1]],
])("each head of %s has its own dot", (chord, places) => {
  const dots = piecesOf(notesOf(engrave(chord).voice)[0]).filter(({ c }) => c === "dots.dot");
  expect(dots.map(({ pitch }) => pitch).toSorted((a = 0, b = 0) => b - a)).toEqual(places);
});

test.each([
  ["close to one another", "[^C^A^B]4", [0, 1, 0]],
  ["of different widths", "[=B,^E^g]4", [0, 1, 0]],
])("accidentals of a chord, %s, end at one place in each column", (_, chord, columns) => {
  // Compares right edges, since signs of different widths line up there. The first and third share
  // a column, and all end left of the main heads.
  const [note] = notesOf(engrave(chord).voice);
  const ends = note?.extra.map(({ dx, w }) => Math.round(dx + w)) ?? [];
  expect(ends.map((end) => [...new Set(ends)].indexOf(end))).toEqual(columns);
  expect(Math.max(...ends)).toBeLessThan(0);
});

// C, is at -7, in a space, so its last line is at -6. The sets ignore doubles and order.
test.each([
  ["c", []],
  ["C", [0]],
  ["[C,c']", [12, 14, 0, -2, -4, -6]],
  ["z4&E4", []],
  ["z4&e4", [12]],
])("ledger lines of %s", (music, lines) => {
  const ledgers = piecesOf(notesOf(engrave(music).voice)[0]).filter(({ type }) => type === "ledger");
  expect(new Set(ledgers.map(({ pitch }) => pitch))).toEqual(new Set(lines));
});

// The head is far above the staff, so each pass of the loop adds one line until the limit of 40
// stops it.
test("thousands of octave marks make no thousands of lines", () => {
  const [note] = notesOf(engrave(`c${"'".repeat(5000)}`).voice);
  expect(piecesOf(note).filter(({ type }) => type === "ledger")).toHaveLength(40);
});

test("each verse has its own row, also where the first one has ended", () => {
  const { voice } = engrave("c2 d2|\nw:one\nw:a- b\n");
  const rows = notesOf(voice).map((note) => piecesOf(note).find(({ type }) => type === "lyric")?.c);
  expect(rows).toEqual(["one\na\n", "\u00a0\nb\n"]);
});

// The tilde keeps number and word in one syllable. Where every verse has a number, the first text
// moves left by half the width of its three characters "1. "; one verse without a number is enough
// to prevent that.
test.each([
  ["hang to the left of their syllables", "w:1.~one two\nw:2.~a b\n", 3],
  ["stay among the words where other verses have none", "w:1.~one two\nw:a b\n", 0],
])("verse numbers %s", (_, words, characters) => {
  const { voice, tune } = engrave(`c2 d2|\n${words}`);
  const [first, second] = notesOf(voice).map((note) => piecesOf(note).find(({ type }) => type === "lyric"));
  const { width } = measurerOf(tune).calc(" ".repeat(characters), "vocalfont");
  expect((second?.dx ?? 0) - (first?.dx ?? 0)).toBeCloseTo(width / 2);
});

// Counted from the main note, f stands at 10 and e at 20. The sharp of e takes 7 more, so d stands
// at 37.
test("grace notes stand in front of their note, and a slur leads to it", () => {
  const { voice } = engrave("{d^ef}g2|");
  const [note] = notesOf(voice);
  const graces = piecesOf(note).filter(({ c, scalex }) => c?.startsWith("noteheads") && scalex < 1);
  expect(graces.map(({ dx }) => dx)).toEqual([-37, -20, -10]);
  const slur = voice.otherchildren[0];
  if (slur === "bar" || slur?.type !== "TieElem") throw new Error("The slur is missing");
  expect([slur.anchor1, slur.anchor2, slur.isGrace]).toEqual([graces[0], note?.heads[0], true]);
});

// The beam count follows the length shown, 1/32 for pipes and 1/16 otherwise, and not the unit
// length in the header.
test.each([
  ["K:HP", 3],
  ["L:1/16\nK:HP", 3],
  ["L:1/16\nK:C", 2],
])("grace notes under %j have %i beams", (header, count) => {
  const [beam] = engrave(`${header}\n{gcd}c4|`).voice.beams;
  if (!beam || beam === "bar") throw new Error("The beam is missing");
  // The beam lines are worked out by the layout, so this has to run before they can be counted.
  computeBeam(beam);
  expect(beam.beams).toHaveLength(count);
});

// D39/10 looks like a half note. The tenths before the bar line and before F are too short to be
// seen, so "Am" moves to the E behind the bar line, and A/20 becomes the grace note of B.
test("played notes are drawn once, where they were meant, with their signs and without ties", () => {
  const { voice } = engrave(
    'M:4/4\nV:1 rhythm=played\nC4D39/10"Am"^E/10-|^E4-[E^F-]/10^F19/10 G9/10x/10A/20B|',
  );
  const seen = notesOf(voice).filter(({ invisible }) => !invisible);
  const signs = seen.map((note) => note.heads.length + accidentalsOf(note).length);
  expect(seen.map(({ duration }) => Math.round(8 * duration))).toEqual([4, 4, 4, 2, 1, 1]);
  expect(signs).toEqual([1, 1, 2, 2, 1, 1]);
  expect(piecesOf(seen[2]).map(({ c }) => c)).toContain("Am");
  // The last note has a grace note, whose slur is the only curve.
  expect(seen.at(-1)?.extra.map(({ c }) => c)).toContain("noteheads.quarter");
  expect(voice.otherchildren.filter((mark) => mark !== "bar")).toHaveLength(1);
});

// D sounds for a tenth before the bar line and a twentieth after it. Both parts are unseen, so one
// grace note before E stands for them and takes the sharp written in the first measure.
test("a grace note that sounds over the bar line stands behind it, with its sign", () => {
  const { voice } = engrave("M:4/4\nV:1 rhythm=played\nC39/5x/10^D/10-|D/20E159/20|");
  const seen = notesOf(voice).filter(({ invisible }) => !invisible);
  expect(seen.map(({ extra }) => extra.flatMap(({ c }) => c ?? []))).toEqual([
    [],
    expect.arrayContaining(["accidentals.sharp", "noteheads.quarter"]),
  ]);
});
