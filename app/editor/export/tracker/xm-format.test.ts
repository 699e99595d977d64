/*
 * Writes small modules with write, then compares single bytes at computed places and the summary
 * that validate returns. Further tables give write input beyond its limits, and patch bytes of a
 * good module so that validate must refuse it with a certain message. The places are sums of
 * header sizes, so a change of layout in the writer moves them all. The last test checks the
 * envelopes that instruments carry.
 */
import { expect, test } from "vitest";
import { envelope } from "../../sound/engine/index";
import { fitEnvelope } from "./envelope";
import type { XmCell, XmGrid, XmInstrument } from "./types";
import { FLAT_ENVELOPE, validate, write } from "./xm-format";

/**
 * The last frame, 2, lies outside the range of -1 to 1 on purpose, to show that the writer clamps
 * it.
 */
const instrument = (changes: Partial<XmInstrument> = {}): XmInstrument => ({
  name: "Flûte № 1",
  pcm: Float32Array.of(0, 1, -1, 0.25, 2),
  relative: -12,
  fine: 64,
  loopStart: 0,
  loopLength: 0,
  envelope: FLAT_ENVELOPE,
  ...changes,
});
/**
 * Middle C on instrument 1 at full volume, 0x10 + 64, with the panning effect at 255.
 */
const NOTE: XmCell = [49, 1, 0x50, 8, 255];
/**
 * Fills up with undefined rows, which the writer must turn into empty cells.
 */
const rows = (count: number, ...first: XmGrid) => [
  ...first,
  ...new Array(count - first.length).fill(undefined),
];

const text = (bytes: Uint8Array, at: number, length: number) =>
  String.fromCharCode(...bytes.subarray(at, at + length)).replace(/\0+$/, "");

// 257 rows are one more than a pattern holds, so the module gets a second pattern of a single row.
test("a module holds what was written into it", async () => {
  const looped = instrument({ loopStart: 1, loopLength: 4 });
  const bytes = await write("Étude № 5 ♪", [instrument(), looped], rows(257, [NOTE], [undefined, NOTE]), 2);
  const view = new DataView(bytes.buffer);
  // The accent falls away, "№" becomes "No", and the note sign vanishes but leaves the space
  // before it.
  expect([text(bytes, 17, 20), text(bytes, 38, 20)]).toEqual(["Etude No 5 ", "Velmora 1.11 Final"]);
  // Two rows of two channels: the note stands in the first channel, then in the second, with two
  // empty cells between.
  expect([...bytes.subarray(336 + 9, 336 + 9 + 20)]).toEqual([
    ...NOTE,
    0,
    0,
    0,
    0,
    0,
    0,
    0,
    0,
    0,
    0,
    ...NOTE,
  ]);

  // Two pattern headers of 9 bytes, 257 rows of 10 bytes and the first instrument's header lie
  // before its sample header.
  const sample = 336 + 2 * 9 + 257 * 10 + 263;
  expect([view.getUint32(sample, true), view.getInt8(sample + 13), view.getInt8(sample + 16)]).toEqual([
    10, 64, -12,
  ]);
  let value = 0;
  const frames = [0, 1, 2, 3, 4].map((frame) => {
    // Steps go round within 16 bits.
    value = ((value + view.getInt16(sample + 40 + 2 * frame, true)) << 16) >> 16;
    return value;
  });
  // From 32,767 to -32,767 the step is -65,534, which is stored as 2; adding 2 goes round to
  // -32,767 again.
  expect(frames).toEqual([0, 32_767, -32_767, 8192, 32_767]);
  // The first sample takes 40 bytes of header and 10 of sound. Loop places are bytes, so frames 1
  // and 4 become 2 and 8; type 17 is 16 bits with a loop.
  const second = sample + 50 + 263;
  expect([view.getUint32(second + 4, true), view.getUint32(second + 8, true), bytes[second + 14]]).toEqual([
    2, 8, 17,
  ]);
  expect(validate(bytes)).toEqual({
    channels: 2,
    patterns: 2,
    instruments: 2,
    notes: 2,
    rows: 257,
    bytes: bytes.length,
  });
});

// The last case has 2 ** 26 frames of two bytes, which fill the 128 MiB before any header is
// counted.
test.each<[string, Parameters<typeof write>, string]>([
  ["too many rows", ["", [instrument()], rows(65_537), 2], "limit exceeded"],
  ["an odd number of channels", ["", [instrument()], rows(1), 3], "limit exceeded"],
  ["too many instruments", ["", new Array(129).fill(instrument()), rows(1), 2], "limit exceeded"],
  ["another speed", ["", [instrument()], rows(1), 2, undefined, { speed: 3 }], "speed profile"],
  ["too large a file", ["", [instrument({ pcm: new Float32Array(2 ** 26) })], rows(1), 2], "128 MiB"],
])("%s can't be written", async (_, module, message) => {
  await expect(write(...module)).rejects.toThrow(message);
});

const CELLS = 336 + 9;
const INSTRUMENT = CELLS + 10;
const SAMPLE = INSTRUMENT + 263;
const good = (speed: number) => write("", [instrument()], [[NOTE]], 2, undefined, { speed });

// The speed comes first, then a place in the file and the values put there. A sample length of
// 0xfffffffe is even, so it passes the sample's own check and fails for want of bytes.
test.each<[string, number, [at: number, ...values: number[]], string]>([
  ["another header", 1, [37, 0], "Invalid XM header."],
  ["another tempo", 1, [78, 125], "Invalid profile limits."],
  ["a packed cell", 1, [CELLS, 0x83], "Invalid event."],
  ["an instrument that isn't there", 1, [CELLS + 1, 2], "Invalid event."],
  ["a delayed note in a row of one tick", 1, [CELLS + 3, 14, 0xd1], "Invalid note delay/cut for row speed."],
  ["a delay without a note", 6, [CELLS + 8, 14, 0xd5], "Invalid note delay/cut for row speed."],
  ["more rows than told", 1, [336 + 5, 2], "Invalid pattern."],
  ["a key with another sample", 1, [INSTRUMENT + 40, 1], "Invalid sample map."],
  ["an envelope that goes back", 1, [INSTRUMENT + 133, 0], "Invalid envelope."],
  ["a loop without frames", 1, [SAMPLE + 14, 17], "Invalid sample."],
  ["more sound than there is", 1, [SAMPLE, 0xfe, 0xff, 0xff, 0xff], "Truncated file."],
])("%s is refused", async (_, speed, [at, ...values], message) => {
  const bytes = await good(speed);
  bytes.set(values, at);
  expect(() => validate(bytes)).toThrow(`XM: ${message}`);
});

test("a note may be delayed within a longer row, and nothing may be missing or left over", async () => {
  const bytes = await good(6);
  // 0xd5 delays by 5 ticks, the longest delay that a row of 6 ticks allows.
  bytes.set([14, 0xd5], CELLS + 3);
  expect(validate(bytes).notes).toBe(1);
  expect(() => validate(bytes.subarray(0, 335))).toThrow("Truncated file.");
  expect(() => validate(bytes.subarray(0, bytes.length - 1))).toThrow("Truncated file.");
  expect(() => validate(Uint8Array.of(...bytes, 0))).toThrow("Unexpected trailing data.");
});

test("an envelope becomes a few lines that stay close to it", () => {
  const { points, end } = fitEnvelope(envelope({}, 60), 0.5);
  expect([end, points]).toEqual([
    52,
    [
      [0, 0],
      [1, 64],
      [50, 64],
      [51, 0],
      [52, 0],
    ],
  ]);
  const slow = envelope({ 34: 0, 36: 1200, 37: 200, 38: 600 }, 60);
  const fitted = fitEnvelope(slow, 3, 0.5);
  expect(fitted.points.length).toBe(12);
  expect(fitted.maxError).toBeLessThan(0.05);
  // 330 seconds would be 33,000 ticks, beyond the last possible one, 32,767.
  expect(() => fitEnvelope(slow, 330)).toThrow("327.67 seconds");
});
