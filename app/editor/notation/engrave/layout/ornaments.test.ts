/*
 * Checks the places of ornaments, words and dynamics on engraved music without a browser. Each
 * test spaces its systems first, because curves and marks take their ends from the places of the
 * notes, then lays out the marks and compares numbers. Heights are in steps that grow upwards,
 * sideways places in pixels.
 */
import { expect, test } from "vitest";
import { engrave, notesOf, piecesOf } from "../assemble/fixtures";
import { placeLetters } from "../glyphs/letters";
import { layOutVoices } from "./time-steps";
import { layOutBeamsAndTriplets } from "./voice-marks";

test.each([
  ["a fermata over a tie", "!fermata!d4-d4|", "scripts.fermata", 1],
  ["a fermata over a slur", "(!fermata!d4 e4)|", "scripts.fermata", 1],
  ["a dot under a slur", "(.d4 e4)|", "scripts.staccato", -1],
  ["a dot under the slur of beamed notes", "(.d.e)|", "scripts.staccato", -1],
])("%s", (_, music, glyph, side) => {
  const { systems, voice } = engrave(music);
  for (const system of systems) layOutVoices(30, 0, system, 0);
  layOutBeamsAndTriplets(voice);
  const sign = piecesOf(notesOf(voice)[0]).find(({ c }) => c === glyph);
  // The list also holds plain "bar" entries, which have no type to look at.
  const [curve] = voice.otherchildren.filter((mark) => mark !== "bar" && mark.type === "TieElem");
  if (!sign || !curve) throw new Error("A sign and a curve expected");
  const edge = side > 0 ? sign.bottom : sign.top;
  // The side turns the comparison round. Above, a bottom of 12 over a curve at 10 gives 2; below,
  // a top of -2 under a curve at 0 gives 2 as well.
  expect(side * ((edge ?? 0) - curve.stepAt(sign.x))).toBeGreaterThan(0);
});

test("marks over a line break leave out the signs at the ends of the lines", () => {
  const { systems } = engrave("K:D\n!<(!(c8|\nM:3/4\nK:E\nd2 !<)!d4)|");
  const ranges = systems.map((system) => {
    layOutVoices(30, 0, system, 0);
    // Needs the places that the spacing has just set.
    system.setMarkRange();
    const [voice] = system.voices;
    const isFree = ({ x, w }: { x: number; w: number }) =>
      x + w < (voice?.markStart ?? 0) || x > 1 + (voice?.markEnd ?? 0);
    return voice?.children.map((child) => `${child.type.replace("staff-extra ", "")} ${isFree(child)}`);
  });
  const outside = ranges.map((places) => places?.filter((place) => place.endsWith("true")).join(", "));
  // The first line ends with the key and time signatures of the next, which lie behind its range.
  expect(outside).toEqual([
    "clef true, key-signature true, key-signature true, time-signature true",
    "clef true, key-signature true, time-signature true",
  ]);
});

test("the words at a bar line stand over the notes that they reach back to", () => {
  const { systems, voice } = engrave("c2 !trill!a2!D.C.alfine!|");
  for (const system of systems) layOutVoices(30, 0, system, 0);
  layOutBeamsAndTriplets(voice);
  // The words belong to the bar line, the last child, but reach back over the second note.
  const words = piecesOf(voice.children.at(-1)).find(({ type }) => type === "decoration");
  expect(words?.bottom).toBeGreaterThan(notesOf(voice)[1]?.top ?? Number.POSITIVE_INFINITY);
});

test("letters and hairpins stand one behind the other, however close the notes", () => {
  const { systems, voice } = engrave("!sfz!!>(!c!>)!!<(!B!<)!!f!c !>(!c !p!c|!>)!c !mf!!<(!d|\n!<)!c|");
  for (const system of systems) {
    // At a spacing of 0 everything stands at its least distance, the tightest case.
    layOutVoices(0, 0, system, 0);
    system.setMarkRange();
  }
  layOutBeamsAndTriplets(voice);
  const places = voice.otherchildren.flatMap((mark) => {
    if (mark !== "bar" && mark.type === "CrescendoElem") return [mark.startX, mark.endX];
    if (mark === "bar" || mark.type !== "DynamicDecoration") return [];
    return [mark.anchor.x, mark.anchor.x + placeLetters(mark.dec).width];
  });
  // Four letter marks and four hairpins give two places each. Without this count an empty list
  // would pass as sorted.
  expect(places).toHaveLength(16);
  expect(places).toEqual(places.toSorted((one, other) => one - other));
});
