/*
 * Converts short tunes with a small sound bank and looks at the report, and once at the bytes
 * themselves. One table holds music that fits, or is made to fit by the simplifying options;
 * another holds music that must be refused, with the message. Both start from plain options, and
 * each case changes just what it is about.
 */
import { expect, test } from "vitest";
import { PLAIN, SMALL_SOUND, tune } from "../../../../test/small-sound";
import type { MusicModel } from "../../model/model-types";
import { type ModOptions, modNative } from "./mod-native";

/**
 * A text is read as a tune first; a finished model goes in unchanged.
 */
const convert = (music: string | MusicModel, options: Partial<ModOptions> = {}) =>
  modNative(typeof music === "string" ? tune(music) : music, { ...PLAIN, ...options }, SMALL_SOUND);

const SIMPLE = { simplified: true };
const REDUCED = { simplified: true, reducePolyphony: true };
const DRUMS = "%%MIDI channel 10\n";

test("notes become patterns at their time and pitch, and sound fully from their first tick", async () => {
  const { report, bytes } = await convert("CEGc|");
  // Ticks last 10 ms, so the notes start half a second apart. Each sounds into the next, which
  // therefore needs another channel.
  expect(report.eventMap.map(({ tick, endTick, period }) => [tick, endTick, period])).toEqual([
    // Each fades for 0.1 s.
    [0, 61, 428],
    [50, 111, 339],
    [100, 161, 285],
    [150, 211, 214],
  ]);
  expect(report).toMatchObject({ audibleNotes: 4, samples: 1, noteTriggers: 4, maxTimingErrorMs: 0 });
  // Behind the setup row: sample 1 at the level of the note, although its envelope has only begun to rise.
  const velocity = tune("C").notes[0]?.velocity ?? 0;
  const level = (0.95 * velocity ** 2 * 0.85 * 1.2 * 0.488) / 0.96;
  // One row is 16 bytes, hence the offset. Period 428 is 256 + 172, and 0x1c joins sample 1 with
  // the volume effect.
  expect([...bytes.subarray(1084 + 16, 1084 + 20)]).toEqual([1, 428 - 256, 0x1c, Math.round(64 * level)]);
});

// Fields that a case doesn't list aren't compared. In the squeezed chords, the fifth note waits
// one tick and cuts one of the first four; the sixth finds others that began before that tick and
// starts there too, so the shift stays at 10 ms. With 36 periods, a sample based on pitch 36
// reaches 71, so pitch 72 needs a second source.
test.each<[string, string, Partial<ModOptions>, object]>([
  ["four notes at once", "[CEGB]", {}, { peakChannels: 4, releaseCuts: 0 }],
  ["a note that needs the channel of one that fades", "[CEGB]c", {}, { peakChannels: 4, releaseCuts: 1 }],
  ["two drums of one class", `${DRUMS}^F,/8^A,/8`, {}, { percussionChokes: 1, audibleNotes: 2 }],
  ["drums that last as written", `${DRUMS}^F,/8^A,/8`, SIMPLE, { percussionChokes: 0 }],
  ["layers, of which one is enough", "%%MIDI program 1\nCD", SIMPLE, { layers: 2, discardedLayerCount: 2 }],
  [
    "five notes, squeezed into four channels",
    "[CEGBd]",
    REDUCED,
    { staggeredNoteCount: 1, truncatedNoteCount: 1, maxOnsetShiftMs: 10, maxTimingErrorMs: 10 },
  ],
  [
    "six notes, squeezed into four channels",
    "[CEGBdf]",
    REDUCED,
    { staggeredNoteCount: 2, truncatedNoteCount: 2, maxOnsetShiftMs: 10 },
  ],
  [
    "more pitches than one sample can play",
    "E,,D,B,^A^Bg'",
    {},
    { sampleSources: [{ midiLow: 40, midiHigh: 70, baseMidi: 36 }, { midiLow: 72 }] },
  ],
  [
    "a voice that is muted",
    "V:1\nC\nV:2\nE",
    { mix: { 1: { vol: 100, muted: true, solo: false } } },
    { mutedNotes: 1 },
  ],
])("%s", async (_, music, options, expected) => {
  expect((await convert(music, options)).report).toMatchObject(expected);
});

/**
 * The other controls are empty, so the bend alone decides the outcome.
 */
const bent = (music: string): MusicModel => {
  const none = { 7: [], 10: [], 11: [], 64: [], level: [] };
  return { ...tune(music), gmControls: new Map([[0, { ...none, bend: [{ time: 9, value: 0.5 }] }]]) };
};

// In the first case the short note only fades when the chord starts at 0.25 s and gives up its
// channel, yet the fifth held note finds none.
test.each<[string, string | MusicModel, Partial<ModOptions>, string]>([
  ["five notes that are held", "C/[CEGBd]", {}, "modPolyphony: 0.250 s"],
  ["a pitch bend", bent("C"), {}, "modPitchBend"],
  ["a pitch beyond all hearing", `C${"'".repeat(999)}`, {}, "MIDI pitch: expected 0–127"],
  ["a note of many days", "C9999999", {}, "modDurationLimit"],
  ["no notes that can be heard", "C", { mix: { 0: { vol: 0, muted: false, solo: false } } }, "modNoNotes"],
  ["an instrument that the bank lacks", "%%MIDI program 7\nC", {}, "Missing General MIDI preset 7"],
])("%s are refused", async (_, music, options, message) => {
  await expect(convert(music, options)).rejects.toThrow(message);
});

test("simplified, bends are left out and counted", async () => {
  // The music refused above is converted here, and both of its notes are counted.
  expect((await convert(bent("CD"), SIMPLE)).report.ignoredPitchBendNotes).toBe(2);
});
