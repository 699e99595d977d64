/*
 * Checks how a line of music is spread over its width: filling the staff, making room for texts
 * and syllables, centring whole rests, placing names and braces at the left, and spacing by time
 * alone. Systems come from the fixtures and are laid out in place, so each test reads the x and w
 * of the same objects that it passed in. The layout calls therefore come before any reading, and
 * each case builds new notes. Positions include the page's left padding of 15, which is why some
 * tests subtract it from w.
 */
import { expect, test } from "vitest";
import type { ParsedLine } from "../../elements";
import { RelativeElement, ScoreElement } from "../elements/element";
import { BraceMark } from "../elements/marks";
import type { SystemElement } from "../elements/system";
import type { TimeBasedLayout } from "../types";
import { bar, note, page, round, systemOf } from "./fixtures";
import { justifySystem, layOutSystem } from "./horizontal";
import { staffLeftEdge } from "./left-edge";
import { systemWidth } from "./time-based";

const quarters = (count: number) => Array.from({ length: count }, () => note(6, 0.25));

// Four quarters take 169.7 of the 300 pixels by themselves, which is too little for a last line to
// be stretched by default, while six are enough. For the line of four, the stretchlast value at
// which it begins to fill the width lies between 0.3 and 0.4.
test.each([
  ["fills the width", 4, false, undefined, 300],
  ["keeps its spacing when it is the last and nearly empty", 4, true, undefined, 169.7],
  ["fills the width when it is the last and mostly full", 6, true, undefined, 300],
  ["fills the width when told to stretch", 4, true, 0.4, 300],
  ["stays when told to stretch less", 4, true, 0.3, 169.7],
])("a line %s", (_, count, isLast, stretchlast, width) => {
  const system = systemOf([quarters(count)]);
  const formatting = stretchlast === undefined ? {} : { stretchlast };
  const filled = justifySystem(page, 300, 30, system, formatting, isLast);
  expect(Math.abs(filled - width)).toBeLessThan(2);
});

test("a full line keeps its notes apart, and the others can grow with it", () => {
  const linesOf = (...systems: SystemElement[]): ParsedLine[] =>
    systems.map((staffGroup) => ({ staff: [], staffGroup }));
  const lay = (expandToWidest: boolean) => {
    const systems = [systemOf([quarters(4)]), systemOf([quarters(40)]), systemOf([quarters(4)])] as const;
    const widest = layOutSystem(
      page,
      { lines: linesOf(...systems), formatting: {} },
      300,
      30,
      expandToWidest,
    );
    return [widest, ...systems.map(({ w }) => w - page.padding.left)].map(Math.round);
  };
  // Forty heads of 10 pixels can't be pressed below 400, so the middle line runs over the 300 and
  // sets the widest width. Only with expandToWidest does the first line follow it; the last one,
  // nearly empty, stays at its own 170 either way.
  expect(lay(false)).toEqual([400, 300, 400, 170]);
  expect(lay(true)).toEqual([400, 400, 400, 170]);
});

const withText = (type: "lyric" | "chord", width: number) => {
  const element = note(6, 0.25);
  // An offset of 5 is the middle of a head 10 pixels wide.
  element.addCentered(new RelativeElement("text", 5, width, undefined, { type }));
  return element;
};

// Texts of 60 pixels keep their notes 65 apart. On a line of 80 pixels chord symbols give way, and
// at 26.3 they overlap.
test.each([
  ["syllables push the notes apart", "lyric", 400, 65],
  ["chord symbols do so where the line has room", "chord", 400, 65],
  ["chord symbols stand over each other on a full line", "chord", 80, 26.3],
] as const)("wide texts: %s", (_, type, staffWidth, distance) => {
  const system = systemOf([[withText(type, 60), withText(type, 60), note(6, 0.25), bar()]]);
  justifySystem(page, staffWidth, 30, system, {}, true);
  const [first, second] = system.voices[0]?.children ?? [];
  expect((second?.x ?? 0) - (first?.x ?? 0)).toBeCloseTo(distance, 0);
});

// Eight words at about 65 pixels each need some 520: they fit in 600, but not in 400. There the
// words shrink from a height of 4 to 2.9. They get no smaller than that at 300, so the line ends
// up 385 wide instead.
test.each([
  ["keep their size where they have room", 8, 600, 600, 4],
  ["keep it where the notes between them can stand closer", 4, 270, 270, 4],
  ["shrink until the line fits", 8, 400, 400, 2.9],
  ["set its width once they are small", 8, 300, 385, 2.9],
])("the words of a line %s", (_, count, staffWidth, width, height) => {
  const notes = Array.from({ length: count }, () => withText("lyric", 60));
  // Four words alternate with bare notes, which can move closer together to make room.
  const music = count === 8 ? notes : notes.flatMap((sung) => [sung, note(6, 0.25)]);
  const system = systemOf([[...music, bar()]]);
  // The separator has no staffGroup, so the layout has to pass over lines without music.
  const lines: ParsedLine[] = [
    { staff: [], staffGroup: system },
    { separator: { spaceAbove: 0, lineLength: 0, spaceBelow: 0 } },
  ];
  layOutSystem(page, { lines, formatting: {} }, staffWidth, 30);
  expect(Math.round(system.w - page.padding.left)).toBe(width);
  expect(notes.map(({ specialY }) => round(specialY.lyricHeightAbove))).toEqual(notes.map(() => height));
});

test("whole rests stand in the middle of their measure, whatever is written above", () => {
  const rest = note(7, 1, { rest: { type: "whole" } });
  const tempo = new ScoreElement({ el_type: "tempo" }, 0, 0, "tempo", 0);
  const system = systemOf([[note(6, 1), bar(), tempo, rest, bar()]]);
  justifySystem(page, 300, 30, system, {}, false);
  // Skips the tempo mark between bar line and rest: the measure is bounded by the bar lines, the
  // second and the fifth child.
  const [, before, , , after] = system.voices[0]?.children ?? [];
  expect(rest.x + rest.w / 2).toBeCloseTo(((before?.x ?? 0) + (after?.x ?? 0)) / 2);
});

test("a text at the last bar line ends at the margin, and the staff keeps its width", () => {
  const last = bar();
  // A width of 0 with a realWidth of 90 means that the text takes no room among the notes, though
  // it's drawn 90 wide. It is pulled left until it ends at 315, the staff width plus the left
  // padding.
  const text = new RelativeElement("D.C. al Fine", 0, 0, undefined, { type: "text", realWidth: 90 });
  last.addRight(text);
  const system = systemOf([[...quarters(8), last]]);
  const width = layOutSystem(page, { lines: [{ staff: [], staffGroup: system }], formatting: {} }, 300, 30);
  expect([width, text.x + 90]).toEqual([300, 300 + page.padding.left]);
});

test("voice names and braces stand left of the staves", () => {
  const system = systemOf([quarters(1)], [quarters(1)]);
  const [upper, lower] = system.voices;
  if (!upper || !lower) throw new Error("Two voices expected");
  upper.header = "Piano";
  const brace = new BraceMark(upper, "brace");
  brace.setBottomStaff(lower);
  system.brace.push(brace);
  // The name, a gap as wide as a letter, and the brace.
  expect(staffLeftEdge(page, system)).toBe(15 + 40 + 8 + 10);
  expect(brace).toMatchObject({ header: "Piano", x: 63 });
  // Measuring the left edge also hands the name over from the voice to the brace, so it isn't
  // there twice.
  expect(upper.header).toBeUndefined();
});

test("a brace inside a bracket stands left of it, and each has its names", () => {
  const system = systemOf([quarters(1)], [quarters(1)], [quarters(1)]);
  const [flute, right, left] = system.voices;
  if (!flute || !right || !left) throw new Error("Three voices expected");
  flute.header = "Flute";
  right.header = "Piano";
  const bracket = new BraceMark(flute, "bracket");
  const brace = new BraceMark(right, "brace");
  bracket.continuing(right);
  brace.setBottomStaff(left);
  bracket.setBottomStaff(left);
  system.brace.push(brace);
  system.bracket.push(bracket);
  // Both names are 40 wide, so the brace stands at 15 + 40 + 8 = 63, the bracket 10 further at 73,
  // and the staves begin at 83.
  expect(staffLeftEdge(page, system)).toBe(83);
  expect([brace, bracket]).toMatchObject([{ header: "Piano", x: 63 }, { x: 73 }]);
  expect(flute.header).toBe("Flute");
});

// A quarter gets 10 pixels, the width of its head, and the half note twice that, 40 in all from x
// = 15. At the start of its slot a head stands 2 pixels in: 17, 37, 47. Centred, the half note's
// head is 5 into its 20 pixels. A padding of 10 doubles the slots, and a minimum width of 120
// triples them.
test.each<[string, TimeBasedLayout, number[], number]>([
  ["at the start of their time", {}, [17, 37, 47], 40],
  ["in the middle of it", { align: "center" }, [20, 35, 45], 40],
  ["with room around them", { minPadding: 10 }, [20, 60, 80], 80],
  ["over a given width", { minWidth: 120 }, [17, 77, 107], 120],
])("notes spaced by time stand %s", (_, options, places, width) => {
  const system = systemOf([[note(6, 0.5), note(6, 0.25), note(6, 0.25)]]);
  // This call also sets the x of the notes, so it has to come before they are read.
  expect(systemWidth(page, system, options)).toBe(width);
  expect(system.voices[0]?.children.map(({ x }) => x)).toEqual(places);
});
