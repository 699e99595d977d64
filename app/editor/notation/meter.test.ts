/*
 * Pins how a meter record becomes a fraction, a beat and a default unit length, and how a tempo is
 * converted to a given beat. Table rows feed both tests, and the results are compared exactly.
 */
import { expect, test } from "vitest";
import type { MeterRecord } from "./elements";
import { beatLength, defaultUnitLength, leadingMeterNumbers, meterLength, meterNumbers } from "./meter";
import { tempoIn } from "./tempo";

const meter = (text: string): MeterRecord => ({
  type: "specified",
  value: text.split(" ").map((part) => {
    // Only the slash splits a part, so "2+3/8" keeps the sum "2+3" as its upper number.
    const [num = "", den] = part.split("/");
    return den ? { num, den } : { num };
  }),
});

test.each([
  ["4/4", meter("4/4"), [4, 4], [4, 4], 1 / 4, 1 / 8],
  ["6/8", meter("6/8"), [6, 8], [6, 8], 3 / 8, 1 / 8],
  ["3/8", meter("3/8"), [3, 8], [3, 8], 3 / 8, 1 / 16],
  ["a sum in one part", meter("2+3/8"), [5, 8], [2, 8], 1 / 8, 1 / 16],
  ["a sum in brackets", meter("(2+2+3)/8"), [7, 8], [2, 8], 1 / 8, 1 / 8],
  ["two parts", meter("2/4 3/8"), [7, 8], [2, 4], 1 / 4, 1 / 8],
  ["cut time", { type: "cut_time" } as const, [2, 2], [2, 2], 1 / 2, 1 / 8],
  ["no meter", undefined, [4, 4], [4, 4], 1 / 4, 1 / 8],
])("%s", (_, record, whole, leading, beat, unit) => {
  // The order of the values counts here: `num` comes before `den`.
  expect(Object.values(meterNumbers(record))).toEqual(whole);
  expect(Object.values(leadingMeterNumbers(record))).toEqual(leading);
  expect(beatLength(leadingMeterNumbers(record))).toBe(beat);
  // The limit is 0.75: 6/8 just reaches it and gets 1/8, while 3/8 stays below and gets 1/16.
  expect(defaultUnitLength(meterLength(record))).toBe(unit);
});

test.each([
  ["a quarter in 6/8", { duration: [1 / 4], bpm: 120 }, 3 / 8, 80],
  ["lengths that add up", { duration: [1 / 4, 1 / 8], bpm: 60 }, 1 / 4, 90],
  ["a bare number", { bpm: 120 }, 3 / 8, 120],
  ["words alone", { preString: "rit.", suppressBpm: true }, 1 / 4, undefined],
])("beats per minute of %s", (_, tempo, beat, bpm) => {
  // A quarter at 120 is 120 * 1/4 / (3/8) = 80 dotted quarters.
  expect(tempoIn(beat, tempo, beat)).toBe(bpm);
});
