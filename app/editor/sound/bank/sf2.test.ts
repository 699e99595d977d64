/*
 * Builds small sound banks in memory, each departing from one tiny valid plan, and checks what
 * `SF2Bank` makes of them. The first tests follow zones into regions and notes into samples. The
 * refusals then change one thing at a time and expect the message it causes, first in the plan,
 * then in the raw chunks. The last test reads the installed bank from disk and pins its figures,
 * so it depends on that very file.
 */
import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { type BankPlan, chunk, list, TINY_BANK, writeBank, type ZonePlan } from "../../../../test/tiny-bank";
import { findSoundBank } from "../../../../tools/places.mjs";
import { SF2Bank } from "./sf2";

/**
 * Packs a range as `sharedRange` unpacks it, low end in the low byte: 60 to 72 becomes 60 + 256 *
 * 72 = 18492.
 */
const range = (low: number, high: number) => low + 256 * high;
const KEYS = 43;
const VELOCITIES = 44;
const ATTENUATION = 48;

/** Regions of program 0 as a preset zone and its instrument's zones make them. */
function regionsOf(preset: ZonePlan, instrument: readonly ZonePlan[]) {
  // Only the first instrument and the first preset are replaced. The preset points to instrument 0
  // unless the case sets generator 41 itself.
  const changes = {
    instruments: [instrument, ...TINY_BANK.instruments.slice(1)],
    presets: [
      { bank: 0, program: 0, zones: [{ ...preset, g: { 41: 0, ...preset.g } }] },
      ...TINY_BANK.presets.slice(1),
    ],
  };
  return SF2Bank.parse(writeBank(changes)).presets[0]?.regions ?? [];
}

// In the first case the second zone shares nothing with the preset (80 is above 72), so it yields
// no region. In the second, attenuation adds up to 60 + 30 = 90, while the preset's start offset
// of 50 is ignored.
test.each<[string, ZonePlan, ZonePlan[], object[]]>([
  [
    "key ranges of preset and instrument are narrowed to what they share",
    { g: { [KEYS]: range(60, 72) } },
    [{ g: { [KEYS]: range(70, 90), 53: 0 } }, { g: { [KEYS]: range(80, 90), 53: 1 } }],
    [{ keyLo: 70, keyHi: 72, sampleId: 0 }],
  ],
  [
    "a preset adds to its instrument, but can't move the sample",
    { g: { [ATTENUATION]: 30, 0: 50 } },
    [{ g: { [ATTENUATION]: 60, 0: 10, 53: 0 } }],
    [{ start: 10, g: expect.objectContaining({ [ATTENUATION]: 90 }) }],
  ],
  [
    "a zone without a sample holds for those behind it, until the next such zone",
    {},
    [
      { g: { [ATTENUATION]: 60 }, mods: [[0x0102, 8, -2400, 0x0d02, 0]] },
      { g: { 53: 0 }, mods: [[0x0102, 8, 0, 0x0d02, 0]] },
      { g: { 52: 7 } },
      { g: { 53: 1 } },
    ],
    [
      { g: expect.objectContaining({ [ATTENUATION]: 60 }), mods: [expect.objectContaining({ amount: 0 })] },
      { g: expect.not.objectContaining({ [ATTENUATION]: 60 }), mods: [] },
    ],
  ],
])("%s", (_, preset, instrument, regions) => {
  // `toEqual` also compares the number of regions, so one that should have been dropped fails the
  // case.
  expect(regionsOf(preset, instrument)).toEqual(regions.map((region) => expect.objectContaining(region)));
});

test("a note beyond its instrument takes the nearest keys; drums take the standard kit, never a neighbour", () => {
  const zone = (sample: number, low: number, high: number, velocity = range(0, 127)) => ({
    g: { [KEYS]: range(low, high), [VELOCITIES]: velocity, 53: sample },
  });
  const bank = SF2Bank.parse(
    writeBank({
      instruments: [
        [zone(0, 0, 59), zone(0, 60, 96), zone(1, 70, 96), zone(2, 0, 99, range(0, 9))],
        [zone(1, 40, 40)],
        [zone(2, 35, 60)],
      ],
      presets: [
        { bank: 0, program: 0, zones: [{ g: { 41: 0 } }] },
        { bank: 128, program: 0, zones: [{ g: { 41: 2 } }] },
        { bank: 128, program: 8, zones: [{ g: { 41: 1 } }] },
      ],
    }),
  );
  const samples = (...note: [program: number, key: number, velocity: number, drums?: boolean]) =>
    SF2Bank.regions(bank, ...note).map(({ sampleId }) => sampleId);
  // Velocity 0.8 becomes 102, which rules out sample 2 although its keys end only one below 100.
  // Both zones ending at 96 are equally near, so both sound.
  expect(samples(0, 100, 0.8)).toEqual([0, 1]);
  // The key rounds to 59 and velocity 0 is raised to 1, which the zone for 0 to 9 still takes.
  expect(samples(0, 59.4, 0)).toEqual([0, 2]);
  expect(samples(8, 40, 0.8, true)).toEqual([1]);
  expect(samples(8, 35, 0.8, true)).toEqual([2]);
  expect(samples(25, 40, 0.8, true)).toEqual([2]);
  // Key 34 lies just below the standard kit's range, yet drums stay silent instead of borrowing
  // key 35.
  expect(samples(8, 34, 0.8, true)).toEqual([]);
  expect(() => samples(5, 60, 0.8)).toThrow("Missing General MIDI preset 5");
});

const sample = { start: 0, end: 100 };

// The last case pairs 101 preset zones with 1000 instrument zones: 101,000 regions, above the
// limit of 100,000.
test.each<[string, Partial<BankPlan>]>([
  ["Only uncompressed SF2 banks are supported (not SF3)", { version: 3 }],
  ["Compressed or ROM samples are not supported", { samples: [{ ...sample, type: 0x8001 }] }],
  ["Invalid sample bounds: sample", { samples: [{ ...sample, end: 301 }] }],
  ["Invalid sample bounds: sample", { samples: [{ ...sample, rate: 399 }] }],
  ["Invalid SF2 table shdr", { samples: [] }],
  ["Unknown SF2 generator 61", { instruments: [[{ g: { 53: 0, 61: 1 } }]] }],
  ["Unknown SF2 instrument", { instruments: [[{ g: { 53: 0 } }]] }],
  ["Unknown SF2 sample", { instruments: [[{ g: { 53: 3 } }], [], []] }],
  ["Invalid sample offset", { instruments: [[{ g: { 53: 0, 0: 100 } }], [], []] }],
  ["Invalid sample loop", { instruments: [[{ g: { 53: 0, 54: 1, 2: -1 } }], [], []] }],
  ["Duplicate SF2 preset", { presets: [...TINY_BANK.presets, ...TINY_BANK.presets] }],
  [
    "Too many SF2 regions",
    {
      instruments: [Array.from({ length: 1000 }, () => ({ g: { 53: 0 } }))],
      presets: [{ bank: 0, program: 0, zones: Array.from({ length: 101 }, () => ({ g: { 41: 0 } })) }],
    },
  ],
])("a bank is refused: %s", (message, changes) => {
  expect(() => SF2Bank.parse(writeBank(changes))).toThrow(message);
});

/**
 * The zeros bring the file above the minimum size. They would read as nameless empty chunks and
 * fail as duplicates, so a case's own fault has to come before them.
 */
const form = (...data: number[]) =>
  new Uint8Array(
    chunk("RIFF", [..."sfbk"].map((letter) => letter.charCodeAt(0)).concat(data, new Array(128).fill(0))),
  ).buffer;

// Setting byte 5 to 9 makes the little-endian length 9 * 256 = 2304, far more than what follows.
// The two INAM chunks clash although one stands inside a list, because all names share one map.
test.each<[string, ArrayBuffer]>([
  ["Invalid or oversized SF2 bank", new ArrayBuffer(127)],
  [
    "Expected an uncompressed SoundFont 2 RIFF file",
    new Uint8Array([...new Uint8Array(writeBank()), 0]).buffer,
  ],
  ["Invalid nested SF2 list", form(...list("a", list("b", list("c", []))))],
  ["Truncated SF2 chunk late", form(...chunk("late", []).with(5, 9))],
  ["Empty SF2 list", form(...chunk("LIST", [1, 2]))],
  ["Duplicate SF2 chunk INAM", form(...list("INFO", chunk("INAM", [65])), ...chunk("INAM", [66]))],
])("a file is refused: %s", (message, bytes) => {
  expect(() => SF2Bank.parse(bytes)).toThrow(message);
});

test("the built-in bank plays everything that General MIDI asks for", () => {
  const file = findSoundBank();
  if (!file) throw new Error("The sound bank isn't installed");
  // Copying gives the file a buffer of its own, as Node may return a view into a larger one.
  const bank = SF2Bank.parse(new Uint8Array(readFileSync(file)).buffer, "TimGM6mb");
  expect(SF2Bank.coverage(bank)).toEqual({ programs: 128, drumKits: 8, samples: 520, missing: [] });
  expect(bank.name).toBe("TimGM6mb1.sf2");
  const [piano] = SF2Bank.regions(bank, 0, 60, 0.8);
  expect(piano).toMatchObject({ keyLo: 60, keyHi: 62, mode: 1, rate: 22_050, root: 80 });
  // The whistle was recorded at 79, whatever the file says.
  for (const key of [74, 105]) {
    expect(SF2Bank.regions(bank, 78, key, 0.8)).toMatchObject([{ root: 79, loopStart: 5395, loopEnd: 5851 }]);
  }
});
