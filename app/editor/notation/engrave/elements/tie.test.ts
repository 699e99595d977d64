/*
 * Checks on which side of the notes a curve lies, where its ends go and how far it bows. The heads
 * come from `note`, with stem, height or x overwritten where a case depends on them. Some tests
 * call one step of the layout alone, others call `layOut`, which first tells a tie from a slur.
 * Heights count in staff steps, x in pixels. The last test asks the same of a group's stems.
 */
import { expect, test } from "vitest";
import { note } from "../layout/fixtures";
import type { StemDirection } from "../types";
import { BeamElem } from "./beam";
import { RelativeElement } from "./element";
import { START_OFFSET, TieElem, type TieOptions } from "./tie";

type Stem = StemDirection | undefined;

/**
 * `highestVert` defaults to the pitch, so half the height of an upward stem falls on the head
 * itself.
 */
function head(pitch: number, stemDir: Stem, highestVert = pitch): RelativeElement {
  const [made] = note(pitch, 0.25).heads;
  if (!made) throw new Error("A head expected");
  return Object.assign(made, { stemDir, highestVert });
}

// Voice and grace note decide first, then the stems, then the pitch. The stem rows use heights
// that alone would give the other side: 2 lies below the middle line, yet stems down put the tie
// above.
test.each<[string, boolean, number, [Stem, Stem], TieOptions]>([
  ["a tie of low notes", false, 5, [undefined, undefined], {}],
  ["a tie on the middle line", true, 6, [undefined, undefined], {}],
  ["a tie between stems that go down", true, 2, ["down", "down"], {}],
  ["a tie between stems that go up", false, 9, ["up", "up"], {}],
  ["a tie in the first of two voices", true, 2, ["up", "up"], { voiceNumber: 0 }],
  ["a tie in the second of two voices", false, 9, ["down", "down"], { voiceNumber: 1 }],
  ["a grace note's slur", false, 9, ["down", "down"], { isGrace: true }],
])("%s lies above: %s", (_, above, pitch, [start, end], options) => {
  const tie = new TieElem({
    anchor1: head(pitch, start),
    anchor2: head(pitch, end),
    voiceNumber: -1,
    ...options,
  });
  tie.calcTieDirection();
  expect(tie.above).toBe(above);
});

// The side depends on how many heads lie higher or lower. In 0, 2, 4 the middle head has one of
// each, so its upward stem sends the tie below, where the head two steps away crowds it. In 0, 5,
// 10 the neighbour is five steps off, more than the four that count as in the way.
test.each<[string, number[], StemDirection, string]>([
  ["a third", [2, 4], "up", "below, above"],
  ["three notes, stems up", [0, 2, 4], "up", "below, below beside, above"],
  ["three notes, stems down", [5, 7, 9], "down", "below, above beside, above"],
  ["a wide chord", [0, 5, 10], "up", "below, below, above"],
])("the ties of a chord lie around it: %s", (_, pitches, stem, sides) => {
  const [from, to] = [note(pitches, 0.5), note(pitches, 0.5)];
  to.setX(60);
  for (const each of [...from.heads, ...to.heads]) each.stemDir = stem;
  const ties = from.heads.map((anchor1, index) => {
    const tie = new TieElem({ anchor1, anchor2: to.heads[index], voiceNumber: -1 });
    tie.layOut(0, 100);
    return (tie.above ? "above" : "below") + (tie.isInner ? " beside" : "");
  });
  expect(ties.join(", ")).toBe(sides);
});

test.each([
  ["right at its head", 14, true],
  ["with room for it", 17, false],
])("a tie stands beside an accent %s", (_, pitch, isBeside) => {
  const [from, to] = [note([12], 0.5), note([12], 0.5)];
  to.setX(60);
  from.addFixed(new RelativeElement("scripts.accent", 0, 0, pitch));
  const tie = new TieElem({ anchor1: from.heads[0], anchor2: to.heads[0] });
  tie.layOut(0, 100);
  // Beside the accent the drawn start lies 1.5 pixels behind the head's right edge; otherwise it
  // is 6 pixels from the left edge, still over the head.
  expect(tie.startX + START_OFFSET > (from.heads[0]?.w ?? 0)).toBe(isBeside);
});

// Both rows join equal pitches, so the second is a slur only because its first chord has more than
// one head.
test.each([
  ["single notes look tied", [5], [5], true],
  ["chords with a common note don't", [5, 7], [5, 8], false],
])("a slur between two %s", (_, first, second, isTie) => {
  const [from, to] = [note(first, 0.25), note(second, 0.25)];
  const slur = new TieElem({ anchor1: from.heads[0], anchor2: to.heads[0], isSlur: true });
  slur.layOut(0, 100);
  expect(slur.isTie).toBe(isTie);
});

test("a slur lies above when any of its stems goes down", () => {
  const slur = new TieElem({ anchor1: head(7, undefined), anchor2: head(8, undefined) });
  slur.addInternalNote(head(5, "down"));
  slur.calcSlurDirection();
  expect(slur.above).toBe(true);
});

test.each<[string, number[], StemDirection, boolean]>([
  ["a high note", [5, 12, 6], "down", true],
  ["a high note at its start", [5, 14, 15, 15, 15], "down", true],
  ["a low note", [5, 0, 5], "up", false],
])("a slur goes around %s", (_, pitches, stem, above) => {
  // Each head belongs to a note of its own, so only its x places it along the slur.
  const heads = pitches.map((pitch, index) => Object.assign(head(pitch, stem), { x: 40 * index }));
  const slur = new TieElem({ anchor1: heads[0], anchor2: heads.at(-1) });
  const inner = heads.slice(1, -1);
  for (const each of inner) slur.addInternalNote(each);
  slur.layOut(0, 200);
  // The distance is taken at the middle of each inner head, where the curve must pass more than
  // one step away.
  const distances = inner.map(({ x, w, pitch = 0 }) => Math.abs(slur.stepAt(x + w / 2) - pitch));
  expect([slur.above, Math.min(...distances) > 1]).toEqual([above, true]);
  // The ends stay with their notes.
  expect(Math.abs(slur.startY - (pitches[0] ?? 0))).toBeLessThan(5);
});

test("the slur of a grace note passes under lower grace notes", () => {
  const at = (x: number, pitch: number) => Object.assign(head(pitch, "up"), { x });
  const slur = new TieElem({ anchor1: at(0, 11), anchor2: at(36, 7), isGrace: true });
  slur.addInternalNote(at(12, 5));
  // The end at 7 gives a lower bound of 7 - 3 = 4 by itself, so less than 4 proves that the curve
  // bows under the head at 5.
  expect(slur.getYBounds()[1]).toBeLessThan(4);
});

test.each<[StemDirection, number[]]>([
  ["down", [9, 10]],
  ["up", [1, 3]],
])("a slur goes around chords with stems %s, written at any of their heads", (stem, ends) => {
  const chords = [note([5, 1, 9], 0.25), note([10, 3], 0.25)];
  const heads = chords.flatMap((chord) => chord.heads);
  for (const head of heads) head.stemDir = stem;
  // Index 3 is the first head of the second chord, after the three of the first.
  const slur = new TieElem({ anchor1: heads[0], anchor2: heads[3] });
  slur.calcSlurDirection();
  slur.calcSlurY();
  expect([slur.startY, slur.endY]).toEqual(ends);
});

test.each<[string, TieOptions, [number, number]]>([
  ["goes on over the line's end", { anchor1: head(6, "up") }, [0, 696]],
  ["comes from the line before", { anchor2: Object.assign(head(6, "up"), { x: 90 }) }, [70, 90]],
  ["crosses the whole line", {}, [25, 696]],
])("an open curve that %s", (_, options, ends) => {
  const tie = new TieElem(options);
  // An open end stops 4 pixels before the line's end, 700 - 4 = 696. An open start lies 20 pixels
  // before the last head, 90 - 20 = 70, or at the line's start if there is no head.
  tie.calcX(25, 700);
  expect([tie.startX, tie.endX]).toEqual(ends);
});

test.each<[string, number[], StemDirection | "grace" | undefined, boolean]>([
  ["around the middle line", [5, 7], undefined, false],
  ["lower on average", [5, 6], undefined, true],
  ["with a forced direction", [9, 9], "up", true],
  ["of grace notes", [9, 9], "grace", true],
])("stems of a group %s go up: %s", (_, pitches, direction, stemsUp) => {
  const beam = new BeamElem(7, direction, false);
  for (const pitch of pitches) beam.runningDirection({ averagepitch: pitch });
  beam.setStemDirection();
  expect(beam.stemsUp).toBe(stemsUp);
  // Rests get their height while they are made, and must not turn the stems.
  for (const pitch of pitches) beam.add(note(pitch, 0.125));
  // Counted as notes, four rests at 11 would raise the mean of 5 and 6 from 5.5 to about 9.2.
  for (let count = 0; count < 4; count++) beam.add(note(11, 0.125, { rest: { type: "rest" } }));
  beam.calcDir();
  expect(beam.stemsUp).toBe(stemsUp);
});
