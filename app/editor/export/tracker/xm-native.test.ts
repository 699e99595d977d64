/*
 * Turns short tunes into XM modules and checks both the report and single bytes of the result.
 * Most cases go through `convert`, which runs `xmNative` with the small test sound bank and plain
 * options. The last test calls `encode` directly with tiny stereo buffers. Refused music shows up
 * as a rejected promise whose message starts with "XM: ".
 */
import { expect, test } from "vitest";
import { PLAIN, SMALL_SOUND, tune } from "../../../../test/small-sound";
import type { MusicModel } from "../../model/model-types";
import { type XmOptions, xmNative } from "./xm-native";
import { encode, RATE } from "./xm-rendered";

const convert = (music: MusicModel, options: Partial<XmOptions> = {}) =>
  xmNative(music, { ...PLAIN, ...options }, SMALL_SOUND);

const DRUMS = "%%MIDI channel 10\n";

test("notes become patterns at their time and pitch, and sound fully from their first tick", async () => {
  const { report, bytes } = await convert(tune("Cc'G|"));
  // MIDI pitch 60 becomes key 49, since keys count from pitch 12 as 1. Notes start 50 ticks apart
  // but ring for 62, so the second needs channel 1, while the third, at tick 100, finds channel 0
  // free again. The last end, 162, plus two closing rows gives 164 rows.
  expect(report.eventMap.map(({ tick, endTick, note, channel }) => [tick, endTick, note, channel])).toEqual([
    [0, 62, 49, 0],
    [50, 112, 73, 1],
    [100, 162, 56, 0],
  ]);
  expect(report).toMatchObject({
    channels: 2,
    notes: 3,
    // The first note of a bar is stronger, so its release takes another way.
    instruments: 2,
    envelopeMode: "instrument",
    rows: 164,
  });
  // The first point of the envelope.
  const instrument = 336 + 9 + 164 * 10;
  // A time of 0 and a level of 64, each as a 16-bit little-endian number. Each of the 164 rows
  // before it takes 10 bytes: two channels of five-byte cells.
  expect([...bytes.subarray(instrument + 129, instrument + 133)]).toEqual([0, 0, 64, 0]);
});

test("a pitch beyond the keys is reached by the tuning of its sample", async () => {
  const { report } = await convert({
    ...tune("CD"),
    notes: tune("CD").notes.map((note, place) => ({ ...note, midi: place ? 127 : 107 })),
  });
  expect(report.eventMap.map(({ note }) => note)).toEqual([96, 96]);
  const [high, highest] = report.sampleSources;
  // Both pitches stop at key 96, so the 20 semitones between 107 and 127 must come from the sample
  // tuning.
  expect((highest?.relative ?? 0) - (high?.relative ?? 0)).toBe(20);
});

test.each<[string, string, Partial<XmOptions>, object]>([
  ["a chord of five", "[CEGBd]", {}, { channels: 6, notes: 5 }],
  ["two drums of one class", `${DRUMS}^F,/8^A,/8`, {}, { percussionChokes: 1 }],
  ["drums that last as written", `${DRUMS}^F,/8^A,/8`, { simplified: true }, { percussionChokes: 0 }],
  ["layers", "%%MIDI program 1\nCD", {}, { layers: 4, channels: 4 }],
  [
    "layers, of which one is enough",
    "%%MIDI program 1\nCD",
    { simplified: true },
    { layers: 2, discardedLayerCount: 2 },
  ],
  ["notes of two lengths", "CC2", {}, { instruments: 2 }],
  ["notes of two lengths that share a sample", "CC2", { envelopeMode: "pattern-volume" }, { instruments: 1 }],
])("%s", async (_, music, options, expected) => {
  expect((await convert(tune(music), options)).report).toMatchObject(expected);
});

test("volume and place follow the controllers of a MIDI file", async () => {
  const none = { 7: [], 11: [], 64: [], bend: [] };
  // The pan goes fully left from the start, and the level falls to a quarter at 0.25 seconds,
  // which is tick 25.
  const controls = { ...none, 10: [{ time: 0, value: 0 }], level: [{ time: 0.25, value: 0.25 }] };
  const music = { ...tune("C"), gmControls: new Map([[0, controls]]) };
  const { bytes } = await convert(music, { simplified: true });
  const cell = (row: number) => [...bytes.subarray(336 + 9 + row * 10, 336 + 9 + row * 10 + 5)];
  const [, , volume = 0, ...left] = cell(0);
  expect(left).toEqual([8, 0]);
  // Nothing changes on this tick, so its cell stays empty.
  expect(cell(24)).toEqual([0, 0, 0, 0, 0]);
  expect(cell(25)[2]).toBe(0x10 + Math.round((volume - 0x10) / 4));
});

test("where the instruments don't suffice, notes share them and keep their shape in the patterns", async () => {
  // The lengths all differ, so 130 envelopes would be needed where 128 instruments fit. Without
  // envelopes, the one pitch needs one sample and tuning.
  const lengths = Array.from({ length: 130 }, (_, place) => `C${place + 20}/20`).join("");
  const { report } = await convert(tune(lengths));
  expect(report).toMatchObject({
    instruments: 1,
    notes: 130,
    envelopeMode: "pattern-volume",
    instrumentFallbackReason: "128-instrument-limit",
    maxEnvelopeError: null,
  });
});

test.each<[string, MusicModel, string]>([
  [
    "more than 32 notes at once",
    tune(`[${"CDEFGABcdefgabc'd'e'f'g'a'b'".repeat(2)}]`),
    "More than 32 simultaneous",
  ],
  ["a piece that is too long", tune("C500C500C500"), "Piece exceeds 655.35 seconds"],
  [
    "a note without a time",
    { ...tune("C"), notes: tune("C").notes.map((note) => ({ ...note, time: Number.NaN })) },
    "Invalid note.",
  ],
])("%s is refused", async (_, music, message) => {
  await expect(convert(music)).rejects.toThrow(`XM: ${message}`);
});

test("a mix is stored as it is, unless it would clip", async () => {
  const sound = (peak: number) => [Float32Array.of(0, peak, 0), new Float32Array(3)];
  // Three frames last less than one tick, so the sound takes one row and the closing row is the
  // second.
  expect((await encode(sound(0.98), RATE, "")).report).toMatchObject({ pcmGain: 1, rows: 2, instruments: 2 });
  expect((await encode(sound(1.96), RATE, "")).report.pcmGain).toBe(0.5);
  await expect(encode(sound(Number.NaN), RATE, "")).rejects.toThrow("Non-finite");
  await expect(encode(sound(1), 44_100, "")).rejects.toThrow("Invalid rendered stereo");
});
