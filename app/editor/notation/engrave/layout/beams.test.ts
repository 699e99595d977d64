/*
 * Checks in steps and pixels where beams, stems, tremolo strokes, ornaments, chord symbols,
 * tuplets and slurs end up. The earlier tests mostly build a beam with beamOf, which places the
 * notes and settles the direction, then run computeBeam and read beam.beams and the stems that it
 * hangs on the notes. The later ones run layOutBeamsAndTriplets on a whole voice, built by
 * systemOf or engraved from music text. In both cases the notes need their x first, because
 * slopes, overlaps and centres are worked out from it.
 */
import { expect, test } from "vitest";
import type { RestRecord } from "../../elements";
import { engrave, notesOf, piecesOf } from "../assemble/fixtures";
import { STEP } from "../constants";
import { BeamElem, type BeamSegment } from "../elements/beam";
import { RelativeElement, type ScoreElement } from "../elements/element";
import { TripletElem } from "../elements/marks";
import { TieElem } from "../elements/tie";
import { GlyphTable } from "../glyphs/table";
import { computeBeam } from "./beams";
import { beamOf, note, round, systemOf } from "./fixtures";
import { layOutBeamsAndTriplets } from "./voice-marks";

const EIGHTH = 1 / 8;
const rest: RestRecord = { type: "rest" };

// The last column holds startY and endY. For 2, 3, 4, 5 the middle of the beam is 5 + 5 = 10; the
// difference 2 - 5 = -3 is held to half the number of notes, so -2, and the ends become 9 and 11.
// Math.floor settles odd slopes: from 5 to 1 the slope is 1, which gives 10 + 0 and 10 - 1. Notes
// at -4 would put the middle at 1, below the middle line at 6, so both ends move there.
test.each<[string, number[], "up" | "down" | undefined, [number, number]]>([
  ["rises by half a step a note at most", [2, 3, 4, 5], undefined, [9, 11]],
  ["falls to the lower of two notes", [5, 1], "up", [10, 9]],
  ["is level between equal notes", [3, 4, 3], undefined, [9, 9]],
  ["hangs under high notes", [8, 9], undefined, [2, 3]],
  ["lies on the middle line for notes far below", [-4, -5], undefined, [6, 6]],
  ["lies on the middle line for notes far above", [15, 16], undefined, [6, 6]],
])("a beam %s", (_, pitches, direction, ends) => {
  const beam = beamOf(
    pitches.map((pitch) => note(pitch, EIGHTH)),
    direction,
  );
  computeBeam(beam);
  expect([beam.beams[0]?.startY, beam.beams[0]?.endY]).toEqual(ends);
});

test("stems run from the outer head to the beam, also in a chord written downwards", () => {
  // Upwards, the stem starts 0.2 above the lowest head, 1 + 0.2, and ends on the beam at 5 + 5 =
  // 10. Downwards, it starts at 5 - 0.2 and the beam lies at 1 - 5 = -4, but the stem stops half a
  // step inside it, at -3.5.
  for (const [direction, start, end] of [
    ["up", 1.2, 10],
    ["down", 4.8, -3.5],
  ] as const) {
    const notes = [note([5, 3, 1], EIGHTH), note([5, 3, 1], EIGHTH)];
    const beam = beamOf(notes, direction);
    computeBeam(beam);
    const stem = notes[1]?.children.find(({ type }) => type === "stem");
    // The second note stands at 20 with a head 10 wide: a rising stem is on its right side, a
    // falling one on its left.
    expect(stem).toMatchObject({ pitch: start, pitch2: end, x: direction === "up" ? 30 : 20 });
  }
});

/**
 * A beam that is broken keeps its ends in split, as a start and an end for each piece; an unbroken
 * one has only startX and endX.
 */
const spans = ({ startX, endX, split }: BeamSegment) => (split ?? [startX, endX]).map(round);

/** Stems stand at 10, 30, 50 … */
test.each<[string, ScoreElement[], number[][]]>([
  ["eighths", [note(3, 1 / 8), note(3, 1 / 8)], []],
  ["sixteenths", [note(3, 1 / 16), note(3, 1 / 16), note(3, 1 / 8)], [[9.4, 30]]],
  ["a first sixteenth", [note(3, 1 / 16), note(3, 3 / 16)], [[9.4, 15]]],
  ["a last sixteenth", [note(3, 3 / 16), note(3, 1 / 16)], [[29.4, 25]]],
  [
    "thirty-seconds among sixteenths",
    [note(3, 1 / 16), note(3, 1 / 32), note(3, 1 / 32)],
    [
      [29.4, 50],
      [9.4, 50],
    ],
  ],
  [
    "a break in the middle",
    [note(3, 1 / 16), note(3, 1 / 16), note(3, 1 / 16, { beambr: 1 }), note(3, 1 / 16)],
    [[9.4, 29.4, 50, 70]],
  ],
  [
    "a break that leaves single notes",
    [note(3, 1 / 16), note(3, 1 / 16, { beambr: 1 })],
    [[9.4, 19.4, 20, 30]],
  ],
  [
    "a break of the finer beams only",
    [note(3, 1 / 32), note(3, 1 / 32), note(3, 1 / 32, { beambr: 2 }), note(3, 1 / 32)],
    [
      [9.4, 29.4, 50, 70],
      [9.4, 70],
    ],
  ],
  ["a short rest inside", [note(3, 1 / 16), note(7, 1 / 16, { rest }), note(3, 1 / 16)], [[9.4, 50]]],
  [
    "a short rest before a longer note",
    [note(3, 1 / 16), note(7, 1 / 16, { rest }), note(3, 1 / 8)],
    [[9.4, 15]],
  ],
  ["a short rest at the end", [note(3, 1 / 16), note(3, 1 / 16), note(7, 1 / 16, { rest })], [[9.4, 30]]],
])("shorter beams of %s", (_, notes, expected) => {
  const beam = beamOf(notes, "up", true);
  computeBeam(beam);
  // The main beam is the first in the list, so slice(1) leaves the shorter ones. The finest comes
  // before the longer beam that it lies beside. Beams begin at a stem's left edge, 10 - 0.6 = 9.4,
  // and a stub for a single note ends 5 pixels from the stem, at 15 or, backwards from 30, at 25.
  // In these cases beambr is the number of beams that stay whole: 1 breaks the sixteenths' beam, 2
  // only the one for thirty-seconds.
  expect(beam.beams.slice(1).map(spans)).toEqual(expected);
});

// With notes at 1 the beam lies at 6 and its inner edge, less the gap, at 6 - 1.5 = 4.5. The
// rest's top at 9 overlaps by 4.5, which is rounded up to whole spaces of two steps: 6 down, from
// 7 to 1. Under notes at 11 the overlap is 2.5, so the rest goes up by 4. Notes at 9 put the beam
// at 14, and nothing moves.
test.each([
  ["goes down to low notes", 1, "up", 1],
  ["goes up to high notes", 11, "down", 11],
  ["stays when the beam is clear of it", 9, "up", 7],
] as const)("a rest in a beamed group %s", (_, pitch, direction, place) => {
  const pause = note(7, EIGHTH, { rest });
  pause.heads[0]?.setX(0);
  // A head without a top and a bottom would be left where it is, so the extent is set by hand, two
  // steps to each side of 7.
  Object.assign(pause.heads[0] ?? {}, { top: 9, bottom: 5 });
  computeBeam(beamOf([note(pitch, EIGHTH), pause, note(pitch, EIGHTH)], direction));
  expect(pause.heads[0]?.pitch).toBe(place);
});

test("grace notes hang on a thin beam, with their stems on the main note", () => {
  const main = note(6, 0.25);
  // This beam is built without beamOf, as its heads belong to the main note and aren't elements of
  // their own.
  const beam = new BeamElem(5, "grace", false);
  beam.mainNote = main;
  for (const [dx, pitch] of [
    [-20, 5],
    [-10, 6],
  ] as const) {
    const head = new RelativeElement("noteheads.quarter", dx, 6, pitch, { scalex: 0.6, scaley: 0.6 });
    main.addExtra(head);
    // A plain object, not a ScoreElement, so addStem has to fall back on beam.mainNote as the
    // owner of the stem.
    beam.add({
      heads: [head],
      abcelem: { averagepitch: pitch, minpitch: pitch, maxpitch: pitch, duration: 1 / 16 },
    });
  }
  // The main note gets its place once the grace heads are attached and before computeBeam, which
  // reads the x of the heads.
  main.setX(100);
  beam.calcDir();
  computeBeam(beam);
  expect(beam.beams.map(({ dy }) => dy)).toEqual([0.4 * STEP, 0.4 * STEP]);
  // Main note, offset and head width add up: 100 - 20 + 6 = 86 and 100 - 10 + 6 = 96.
  expect(main.children.filter(({ type }) => type === "stem").map(({ x }) => x)).toEqual([86, 96]);
});

test("a beam rises over the grace notes between its notes", () => {
  const notes = [note(4, EIGHTH), note(4, EIGHTH)];
  const stem = { type: "stem", pitch2: 10 } as const;
  // The stem goes on the second note because those before the first note aren't between the beam's
  // ends and are passed over. Without it the beam would lie at 4 + 5 = 9. The stem's tip at 10 is
  // 1 above that, and the beam's thickness and gap need 1.5 more, so the beam rises by 2.5 to
  // 11.5.
  notes[1]?.addExtra(new RelativeElement(null, -8, 0, 6, stem));
  const beam = beamOf(notes);
  computeBeam(beam);
  expect(beam.beams[0]).toMatchObject({ startY: 11.5, endY: 11.5 });
});

test.each([
  ["of a single note", "!//!d2|", 2],
  ["of notes under a beam", "!///!A/!///!A/ z|", 3],
  ["of a note with a flag", "!/!A z|", 1],
])("the strokes of a tremolo go through the stem %s", (_, music, count) => {
  const { voice } = engrave(music);
  for (const [index, element] of notesOf(voice).entries()) element.setX(30 * index);
  layOutBeamsAndTriplets(voice);
  const [tremolo] = notesOf(voice);
  const stem = piecesOf(tremolo).find(({ type }) => type === "stem");
  const strokes = piecesOf(tremolo).filter(({ c }) => c === "scripts.stroke");
  const { dx = 0, bottom = 0, top = 0 } = stem ?? {};
  // The offsets of stem and stroke are both relative to the same note, so they compare directly. A
  // stroke without a top or bottom falls back on the stem's own value, fails the strict comparison
  // and isn't counted.
  const through = strokes.filter(
    (stroke) =>
      dx > stroke.dx &&
      dx < stroke.dx + GlyphTable.getSymbolWidth("scripts.stroke") &&
      bottom < (stroke.bottom ?? bottom) &&
      top > (stroke.top ?? top),
  );
  expect([strokes.length, through.length]).toEqual([count, count]);
});

test("ornaments stack above the beam, and the staff reaches over them", () => {
  const notes = [note(3, EIGHTH), note(3, EIGHTH)];
  const ornament = (pitch: number) =>
    new RelativeElement("scripts.trill", 0, 8, pitch, { klass: "ornament", thickness: 2 });
  // Both ornaments start at or below the beam's height. The first is lifted to 1.5 steps above it,
  // and the second to 1.5 above the top of the first: 8 + 1.5 = 9.5, then 11.5 + 1.5 = 13.
  notes[0]?.addFixed(ornament(5));
  notes[0]?.addFixed(ornament(8));
  const system = systemOf([notes]);
  const [voice] = system.voices;
  voice?.addBeam(beamOf(notes));
  if (voice) layOutBeamsAndTriplets(voice);
  // The beam lies at 8.
  const reach = notes[0]?.children.filter(({ type }) => type === "symbol").slice(1);
  expect(reach?.map(({ bottom, top }) => [bottom, top])).toEqual([
    [9.5, 11.5],
    [13, 15],
  ]);
  expect(system.staffs[0]?.top).toBe(15);
});

// Symbols 40 pixels wide fit side by side at distances of 60. At 0 and 20 they overlap, so the
// second opens another lane, and the third finds the first lane free again. With more than one
// lane the numbers are then inverted, which turns 0, 1, 0 into 1, 0, 1.
test.each<[string, number[], number[], number]>([
  ["share a lane when they are apart", [0, 60, 120], [0, 0, 0], 1],
  ["step up when they would touch", [0, 20, 120], [1, 0, 1], 2],
])("chord symbols %s", (_, places, lanes, above) => {
  const notes = places.map((x) => {
    const element = note(6, 0.25);
    element.addCentered(new RelativeElement("Cmaj7", 0, 0, undefined, { type: "chord", realWidth: 40 }));
    element.setX(x + 30);
    return element;
  });
  const system = systemOf([notes]);
  for (const voice of system.voices) layOutBeamsAndTriplets(voice);
  expect(
    notes.map(({ children }) => (children[1] instanceof RelativeElement ? children[1].getLane() : -1)),
  ).toEqual(lanes);
  // No text stands below, which counts as 0 lanes, and the larger value that the staff already had
  // is kept.
  expect(system.staffs[0]?.specialY.chordLines).toEqual({ above, below: 1 });
});

test("chord symbols keep to one lane, and other texts stand above it", () => {
  const { voice } = engrave('"^Solo""G"G2 "C"c2|');
  for (const [index, element] of notesOf(voice).entries()) element.setX(30 * (index + 1));
  layOutBeamsAndTriplets(voice);
  const texts = notesOf(voice)
    .flatMap(piecesOf)
    .filter((piece) => piece.chordHeightAbove);
  // Chord symbols are placed first and take the lane next to the staff; other texts start in the
  // lane after theirs. After the inversion 0 is the lane farthest from the staff.
  expect(texts.map((text) => [text.c, text.getLane()])).toEqual([
    ["Solo", 0],
    ["G", 1],
    ["C", 1],
  ]);
});

test.each([
  ["under their own beam shows the number alone", EIGHTH, true, 0, undefined],
  ["without a beam gets a bracket over the highest note", 0.25, false, 0, [13.7, 15.7]],
  ["in the lower voice has its bracket under the notes", 0.25, false, 1, [-2.5, -0.5]],
])("a tuplet %s", (_, duration, beamed, voiceNumber, bracket) => {
  const notes = [note(5, duration), note(12, duration), note(8, duration)];
  for (const [index, element] of notes.entries()) element.setX(20 * index);
  // An empty voice in front makes the notes the second of two voices on the staff.
  const voice = systemOf(voiceNumber ? [[], notes] : [notes]).voices[voiceNumber];
  const [first, middle, last] = notes.map(({ heads }) => heads[0]);
  if (!voice || !first || !middle || !last) throw new Error("Three notes expected");
  if (beamed) voice.addBeam(beamOf(notes));
  const tuplet = new TripletElem(3, first);
  tuplet.middleNote(middle);
  tuplet.setCloseAnchor(last);
  voice.addOther(tuplet);
  layOutBeamsAndTriplets(voice);
  expect(tuplet.hasBeam).toBe(beamed);
  expect(
    tuplet.startNote === undefined ? undefined : [tuplet.startNote, tuplet.endNote].map((y) => round(y ?? 0)),
  ).toEqual(bracket);
  // The number is centred on what it belongs to. Without a beam that is 0 to 50, from the first
  // head to the right side of the last, so 25. This beam hangs on stems at the left of the heads
  // and ends one stem width after 40, at 40.6, so 20.3.
  expect(tuplet.xTextPos).toBe(beamed ? 20.3 : 25);
});

// The second height is the notes' step 20, plus 1.5, plus a bow measured in pixels and divided by
// STEP to become steps.
test.each([
  ["short", 20, 23],
  ["long", 200, round(20 + 1.5 + (0.75 * 25) / STEP)],
])("the staff reaches over a %s slur, so that texts stand clear of it", (_, length, top) => {
  const notes = [note(20, 0.25), note(20, 0.25), note(20, 0.25)];
  const system = systemOf([notes]);
  const [first, inner, last] = notes.map(({ heads }) => heads[0]);
  const slur = new TieElem({ anchor1: first, anchor2: last, voiceNumber: 0 });
  if (inner) slur.addInternalNote(inner);
  const [voice] = system.voices;
  voice?.addOther(slur);
  for (const [index, element] of notes.entries()) element.setX((index * length) / 2);
  if (voice) layOutBeamsAndTriplets(voice);
  expect(round(voice?.staff?.top ?? 0)).toBe(top);
});
