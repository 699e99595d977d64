/*
 * Checks how `setStaffHeights` stacks texts and marks in bands around a staff and then sets the
 * staves under one another. Heights are counted in steps, upwards. Most tests call `gatherHeights`
 * first, so that the staff knows what its voices need, and then read the pitches given to the
 * pieces and the edges of the staff. The table goes through `layOut`, which builds a staff with a
 * single note.
 */
import { expect, test } from "vitest";
import { SPACING, STEP } from "../constants";
import { type PieceOptions, RelativeElement, ScoreElement } from "../elements/element";
import {
  CrescendoElem,
  DynamicDecoration,
  EndingElem,
  type SpanningMark,
  TempoElement,
} from "../elements/marks";
import { note, page, round, systemOf } from "./fixtures";
import { setStaffHeights } from "./vertical";

/**
 * The spacings are in pixels; dividing by `STEP` turns them into the steps in which the staff's
 * edges are counted.
 */
const MARGIN = SPACING.staffTopMargin / STEP;
const VOCAL = SPACING.vocal / STEP;

/**
 * The pitch is left undefined, since the layout has to fill it in.
 */
const text = (type: PieceOptions["type"], position: "above" | "below", height = 4) =>
  new RelativeElement("text", 0, 0, undefined, { type, position, height });

/**
 * Answers the edges of the staff without its upper margin, so that the numbers in the table count
 * straight from the note at 11.
 */
function layOut(pieces: RelativeElement[], marks: SpanningMark[], chordLanes = 1) {
  const element = note(11, 0.25);
  for (const piece of pieces) element.addCentered(piece);
  const system = systemOf([[element]]);
  const [voice] = system.voices;
  const [staff] = system.staffs;
  if (!voice || !staff) throw new Error("One staff expected");
  for (const mark of marks) voice.addOther(mark);
  // Must be set before the heights are stacked, as the bands above start from it.
  staff.top = 11;
  staff.specialY.chordLines.above = chordLanes;
  system.gatherHeights();
  setStaffHeights(page, system);
  return { top: round(staff.top - MARGIN), bottom: round(staff.bottom) };
}

const anchor = () => note(6, 0.25);
const ending = () => new EndingElem("1", undefined, undefined);
/**
 * Only this ending has an anchor at its end. It must clear the chord symbol there, while the one
 * without anchors may share its height.
 */
const endingAtNote = () => new EndingElem("1", undefined, new RelativeElement(null, 0, 1, 2));
const hairpin = (position: string) => new CrescendoElem(anchor(), anchor(), "<", position);
const dynamic = (position: string) => new DynamicDecoration(anchor(), "mf", position);

// The last column lists the pitches in the order of the items, not from bottom to top. A pitch is
// the upper edge of a band: a lyric of height 4 over the top of 11 reaches 16 with one step of
// distance, and the chord symbol over it 21. Below the staff a text starts at 2 and takes 5 steps,
// so the dynamic starts at -3.
test.each<
  [string, (RelativeElement | SpanningMark)[], { top?: number; bottom?: number }, (number | undefined)[]]
>([
  ["nothing", [], {}, []],
  ["lyrics, then chord symbols", [text("chord", "above"), text("lyric", "above")], { top: 21 }, [21, 16]],
  ["dynamics, then chord symbols", [text("chord", "above"), dynamic("above")], { top: 23 }, [23, 18]],
  ["an ending", [ending()], { top: 17 }, [15]],
  ["an ending clear of dynamics", [ending(), dynamic("above")], { top: 26 }, [24, 18]],
  ["an ending over chord symbols", [ending(), text("chord", "above")], { top: 18 }, [16, 16]],
  [
    "an ending clear of a chord symbol at its end",
    [endingAtNote(), text("chord", "above")],
    { top: 24 },
    [22, 16],
  ],
  ["a hairpin beside a dynamic", [hairpin("above"), dynamic("above")], { top: 18 }, [18, 18]],
  ["a part", [text("part", "above", 5), dynamic("above")], { top: 24 }, [24, 18]],
  ["lyrics below", [text("lyric", "below")], { bottom: round(-3 - VOCAL) }, [round(2 - VOCAL)]],
  ["chord symbols over dynamics below", [dynamic("below"), text("text", "below")], { bottom: -10 }, [-3, 2]],
])("around a staff: %s", (_, items, reach, places) => {
  const pieces = items.filter((item) => item instanceof RelativeElement);
  const marks = items.filter((item) => !(item instanceof RelativeElement));
  // An edge that the row does not name must stay where it is without any marks.
  expect(layOut(pieces, marks)).toEqual({ top: 11, bottom: 2, ...reach });
  // An item that got no pitch yields false, which matches no expected number.
  expect(items.map((item) => "pitch" in item && item.pitch !== undefined && round(item.pitch))).toEqual(
    places,
  );
});

test("the words of two voices stand under one another", () => {
  const voices = [3, 5].map((height) => {
    const element = note(6, 0.25);
    element.addCentered(text("lyric", "below", height));
    return [element];
  });
  const system = systemOf(voices);
  system.gatherHeights();
  setStaffHeights(page, system);
  // The head is the first child of the note, the syllable the second.
  const places = voices.map(([element]) => element?.children[1]?.pitch ?? 0);
  // The first words are 3 steps high, so the second start at 2 - 3 = -1, with no distance between
  // the lines.
  expect(places.map((place) => round(place + VOCAL))).toEqual([2, -1]);
  expect(system.staffs[0]?.bottom).toBeCloseTo(2 - 8 - 1 - VOCAL);
});

test("each lane of chord symbols has its own room", () => {
  // Two lanes of 4 steps and one step of distance: 11 + 8 + 1 = 20.
  expect(layOut([text("chord", "above")], [], 2).top).toBe(20);
});

test("the note of a tempo mark is lifted into the outermost band", () => {
  // `as const` makes the duration a read-only tuple, so the call below passes a fresh array in its
  // place.
  const source = { el_type: "tempo", duration: [0.25], bpm: 120 } as const;
  const tempo = new TempoElement({ ...source, duration: [0.25] }, 0, (_, glyph, { verticalPos }) => ({
    notehead: new RelativeElement(glyph ?? null, 0, 8, verticalPos),
    accidentalshiftx: 0,
    dotshiftx: 0,
    extraLeft: 0,
  }));
  const holder = new ScoreElement(tempo.tempo, 0, 0, "tempo", 0);
  holder.addFixed(tempo);
  const system = systemOf([[holder]]);
  system.gatherHeights();
  setStaffHeights(page, system);
  expect(tempo.pitch).toBe(17);
  expect(tempo.note?.children.map(({ pitch }) => pitch)).toEqual([12, 12.25]);
  // Both ends of this piece must move by the same amount, or it would change its length.
  expect(tempo.note?.children[1]).toMatchObject({ pitch2: 15.75 });
});

test("staves of a system keep their distance, the first one only its margin", () => {
  const system = systemOf([[note(6, 0.25)]], [[note(6, 0.25)]]);
  setStaffHeights(page, system);
  const [upper, lower] = system.staffs;
  expect(upper?.top).toBeCloseTo(10 + MARGIN);
  expect(lower?.top).toBeCloseTo(10 + SPACING.systemStaffSeparation / STEP + MARGIN);
  system.setHeight();
  // Each staff reaches from 2 to 10, which makes 16 steps for both. The separation counts once,
  // the margin for each staff.
  expect(system.height).toBeCloseTo(16 + SPACING.systemStaffSeparation / STEP + 2 * MARGIN);
});
