/*
 * Packs a tiny bank for a few notes, loads the result again and compares what the notes play,
 * point by point, with the whole bank. Then it goes through what packing and loading refuse.
 */
import { expect, test } from "vitest";
import { TINY_BANK, writeBank } from "../../../test/tiny-bank";
import { SF2Bank } from "../sound/bank";
import { loadLessonBank, packLessonBank } from "./bank-subset";

const bank = SF2Bank.parse(
  writeBank({
    ...TINY_BANK,
    // Programs 1 and 2 share the second sample.
    presets: [...TINY_BANK.presets, { bank: 0, program: 2, zones: [{ g: { 41: 1 } }] }],
  }),
);

/** The points that a note plays. */
const soundOf = (from: typeof bank, program: number, isDrums: boolean) =>
  SF2Bank.regions(from, program, 60, 0.8, isDrums).map(({ start, end }) => [
    ...from.floats.slice(start, end),
  ]);

test("a lesson carries what its notes play, each sample once", async () => {
  const notes = [
    { program: 1, isDrums: false },
    { program: 2, isDrums: false },
    // The bank has no such kit.
    { program: 25, isDrums: true },
  ];
  const subset = await packLessonBank(bank, notes);
  // The trip through JSON shows that the subset survives being carried as text.
  const loaded = loadLessonBank(JSON.parse(JSON.stringify(subset)));
  // The kit 128:25 is missing, so 128:0 comes in its place, under its own key.
  expect([...loaded.presetMap.keys()]).toEqual(["0:1", "0:2", "128:0"]);
  expect(loaded.floats).toHaveLength(200);
  for (const { program, isDrums } of notes) {
    expect(soundOf(loaded, program, isDrums)).toEqual(soundOf(bank, program, isDrums));
  }
});

test("what can't sound is refused", async () => {
  await expect(packLessonBank(bank, [{ program: 7, isDrums: false }])).rejects.toThrow(
    "Missing lesson preset 0:7",
  );
  // One frame more than the limit. The size is checked before any sample is read, so the region
  // needs no real points behind it.
  const huge = {
    ...bank,
    presetMap: new Map([["0:0", { ...bank.presets[0], regions: [{ start: 0, end: 2 ** 25 + 1 }] }]]),
  };
  await expect(packLessonBank(huge as never, [{ program: 0, isDrums: false }])).rejects.toThrow(
    "exceed 128 MiB",
  );
  const subset = await packLessonBank(bank, [{ program: 0, isDrums: false }]);
  expect(() => loadLessonBank({ ...subset, frames: 0 })).toThrow("Invalid lesson sample bank");
  // 99 is a whole number within the limits, so it gets past the first check; a block that no
  // longer fits is what fails.
  expect(() => loadLessonBank({ ...subset, frames: 99 })).toThrow("Invalid lesson sample data");
});
