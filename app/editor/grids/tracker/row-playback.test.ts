/*
 * Checks which notes rowEvents cuts out for single rows of a small piece with two melodic voices
 * and one of drums, and how options change them.
 */
import { expect, test } from "vitest";
import { cloneModelForEdit } from "../../model/editable-copy";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { fileByRow } from "./data";
import { rowEvents } from "./row-playback";

/**
 * At 60 quarter notes a minute a row lasts one second. The staccato C of two beats sounds for 1.2
 * seconds, hence 0.2 in row 1.
 */
const data = fileByRow(
  cloneModelForEdit(
    buildABCModel("X:1\nL:1/4\nQ:1/4=60\nK:C\nV:1\n.C2 E2|\nV:2\nG/ z/ z2 z|\nV:3\n%%MIDI channel 10\nB,4|"),
  ),
  4,
);

test.each<[string, number, { scale?: number; drums?: boolean }, number[][]]>([
  [
    "everything that begins there, cut where the row ends",
    0,
    {},
    [
      [60, 0, 1],
      [67, 0, 0.5],
      [59, 0, 1],
    ],
  ],
  ["what still sounds, and no more of a short note", 1, { drums: false }, [[60, 0, 0.2]]],
  [
    "at the tempo of the playback",
    2,
    { scale: 0.5 },
    [
      [64, 0, 0.5],
      [59, 0, 0.5],
    ],
  ],
])("a row sounds %s", (_, row, options, expected) => {
  const { events, duration } = rowEvents(data, row, options);
  expect(duration).toBeCloseTo(options.scale ?? 1);
  expect(events.map(({ midi, t0, dur }) => [midi, t0, Number(dur.toFixed(6))])).toEqual(expected);
});
