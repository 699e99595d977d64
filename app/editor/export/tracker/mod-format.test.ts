/*
 * Writes small modules and compares their bytes at fixed places, then gives unfit input to the
 * writer and damaged bytes to the reader. Small builders make samples and rows, and a single valid
 * module serves as the source of the damaged ones, each spoiled at one place. Failures are told
 * apart by their code, so a case also shows which check catches it.
 */
import { expect, test } from "vitest";
import { emptyRow, PERIODS, validate, write } from "./mod-format";
import type { ModCell, ModRow, ModSample } from "./types";

/**
 * The frames climb from -125 to 124 and start over, which stays within signed bytes. The name has
 * accents, symbols and too many letters for its field. A loop length of 2 stands for no loop.
 */
const sample = (length: number, changes: Partial<ModSample> = {}): ModSample => ({
  name: "Étude № 5 ♪ — a name that is too long",
  pcm: Int8Array.from({ length }, (_, frame) => (frame % 250) - 125),
  loopStart: 0,
  loopLength: 2,
  volume: 64,
  ...changes,
});
/**
 * The cell goes to the second channel, so its bytes begin 4 behind the start of the row.
 */
const row = (cell: ModCell): ModRow => [{}, cell, {}, {}];
const rows = (count: number, cell: (place: number) => ModCell = () => ({})) =>
  Array.from({ length: count }, (_, place) => row(cell(place)));
/** As many patterns as asked for, none like another. */
const differing = (patterns: number) =>
  rows(patterns * 64, (place) => ({ period: PERIODS[(place >> 6) % 36] ?? 0, param: place >> 6 }));

/**
 * Short texts are padded with zeros, which are cut off here.
 */
const text = (bytes: Uint8Array, at: number, length: number) =>
  String.fromCharCode(...bytes.subarray(at, at + length)).replace(/\0+$/, "");

test("a module holds what was written into it", () => {
  const samples = [sample(4), sample(300, { loopStart: 100, loopLength: 200, volume: 40 })];
  const cells: ModCell[] = [
    { sample: 2, period: 214, effect: 12, param: 33 },
    { effect: 15, param: 250 },
    { sample: 1, period: 856, effect: 14, param: 0xd5 },
  ];
  // Three rows and 62 empty ones make 65, one more than a pattern holds, so a second, empty
  // pattern follows.
  const { bytes, structure } = write("Étude № 5 ♪ for two hands", samples, [...cells.map(row), ...rows(62)]);
  expect(text(bytes, 0, 20)).toBe("Etude No 5 ? for two");
  expect(text(bytes, 20, 22)).toBe("Etude No 5 ? ? a name ");
  const view = new DataView(bytes.buffer);
  // The second sample's header starts at 20 + 30 = 50. Lengths are stored halved: 300, 100 and 200
  // bytes become 150, 50 and 100.
  expect([22, 26, 28].map((at) => view.getUint16(50 + at))).toEqual([150, 50, 100]);
  // Two orders, the fixed restart value, then patterns 0 and 1.
  expect([...bytes.subarray(950, 954)]).toEqual([2, 127, 0, 1]);
  const cell = (place: number) => [...bytes.subarray(1084 + place * 16 + 4, 1084 + place * 16 + 8)];
  // Period 856 is 3 × 256 + 88, so it needs both bytes; 0x2c joins sample 2 with effect 12.
  expect([0, 1, 2].map(cell)).toEqual([
    [0, 214, 0x2c, 33],
    [0, 0, 0x0f, 250],
    [3, 88, 0x1e, 0xd5],
  ]);
  // The sound follows two patterns of 1024 bytes, in the order of the samples.
  expect([...new Int8Array(bytes.buffer).subarray(1084 + 2048)]).toEqual(
    samples.flatMap(({ pcm }) => [...pcm]),
  );
  expect(structure).toEqual({
    signature: "M.K.",
    channels: 4,
    samples: 2,
    sampleBytes: 304,
    patterns: 2,
    orders: 2,
    bytes: bytes.length,
    storedNoteTriggers: 2,
    maxSampleBytes: 300,
  });
});

test("patterns of the same content are stored once, and more than 64 change the signature", () => {
  const structure = (list: ModRow[]) => write("", [sample(4)], list).structure;
  // 6400 empty rows are 100 blocks, all alike.
  expect(structure(rows(6400))).toMatchObject({ orders: 100, patterns: 1, signature: "M.K." });
  expect(structure(differing(64))).toMatchObject({ patterns: 64, signature: "M.K." });
  expect(structure(differing(65))).toMatchObject({ patterns: 65, signature: "M!K!" });
});

// Blocks are counted before equal ones are joined, so 6401 rows fail as 101. The last case passes
// the check of its cell and fails when the written bytes are read back: at the first speed of 6
// ticks, a cut at tick 6 lies outside the row.
test.each<[string, ModSample[], ModRow[], string]>([
  ["no samples", [], rows(1), "modSampleCount: 0"],
  ["too many samples", Array(32).fill(sample(4)), rows(1), "modSampleCount: 32"],
  ["too many blocks, even if they are alike", [sample(4)], rows(6401), "modPatternLimit: 101"],
  ["an odd sample", [sample(5)], rows(1), "modInvalidPCM"],
  ["a sample that is too long", [sample(65_536)], rows(1), "modInvalidPCM"],
  ["a loop behind the end", [sample(8, { loopStart: 4, loopLength: 6 })], rows(1), "modInvalidLoop"],
  ["a sample that isn't there", [sample(4)], [row({ sample: 2 })], "modInvalidPattern"],
  ["a period between two notes", [sample(4)], [row({ period: 215 })], "modInvalidPattern"],
  ["a volume above the highest", [sample(4)], [row({ effect: 12, param: 65 })], "modInvalidEffect"],
  ["an effect that players read differently", [sample(4)], [row({ effect: 8 })], "modInvalidEffect"],
  ["a note cut behind its row", [sample(4)], [row({ effect: 14, param: 0xc6 })], "modInvalidDelay"],
])("%s can't be written", (_, samples, list, message) => {
  expect(() => write("", samples, list)).toThrow(message);
});

const good = write("", [sample(4)], [row({ sample: 1, period: 214 }), emptyRow()]).bytes;
/**
 * Works on a copy, so each case starts from the same valid bytes.
 */
const changed = (at: number, ...values: number[]) => {
  const bytes = good.slice();
  bytes.set(values, at);
  return bytes;
};

// Byte 1084 + 2 is the effect of the first cell, which has no note; 1084 + 6 is that of the
// second, which has one. At 72 stands the length of the second sample, and 0xffff words are too
// many. Naming pattern 5 makes the reader expect six patterns, so the file is too short.
test.each<[string, Uint8Array, string]>([
  ["nothing", new Uint8Array(), "modInvalidFile"],
  ["half a file", good.subarray(0, 1500), "modInvalidFile"],
  ["another signature", changed(1080, 0x38), "modInvalidHeader"],
  ["another restart", changed(951, 0), "modInvalidHeader"],
  ["a pattern behind the song", changed(953, 1), "modInvalidOrder"],
  ["a pattern that isn't there", changed(952, 5), "modInvalidFileLength"],
  ["a sample that isn't there", changed(72, 0xff, 0xff), "modInvalidSampleHeader"],
  ["another byte at the end", Uint8Array.of(...good, 0), "modInvalidFileLength"],
  ["a row number above 63", changed(1084 + 2, 0x0d, 0x64), "modInvalidPattern"],
  ["a delay without a note", changed(1084 + 2, 0x0e, 0xd1), "modInvalidDelay"],
  ["a delay by nothing", changed(1084 + 6, 0x1e, 0xd0), "modInvalidDelay"],
])("%s is no module", (_, bytes, code) => {
  expect(() => validate(bytes)).toThrow(code);
});

// The reader has to count from the start of the view, not of the buffer behind it.
test("a module is read from its own place in a larger buffer", () => {
  const large = new Uint8Array(good.length + 20);
  large.set(good, 7);
  expect(validate(large.subarray(7, 7 + good.length)).bytes).toBe(good.length);
  // With dots in place of the exclamation marks, 65 patterns stand under the signature that allows
  // 64.
  const long = write("", [sample(4)], differing(65)).bytes;
  long[1081] = ".".charCodeAt(0);
  long[1083] = ".".charCodeAt(0);
  expect(() => validate(long)).toThrow("modInvalidMagic");
});
