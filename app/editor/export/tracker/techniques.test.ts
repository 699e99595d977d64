/*
 * Arranges a short waltz for both tracker formats with a small sound bank and checks the reports
 * and the written bytes. The other tests need no music: they read options in both forms, or hand
 * invented planner rows to volumePalettes. Those rows come from one cell builder and one list of
 * 31 equal samples, which is as many as a ProTracker module holds.
 */
import { expect, test } from "vitest";
import { PLAIN, SMALL_SOUND, tune } from "../../../../test/small-sound";
import type { PlanCell } from "./technique-planner";
import { modTechniques, readTechniqueOptions, type TechniqueOptions, xmTechniques } from "./techniques";
import type { ModSample } from "./types";
import { volumePalettes } from "./volume-palettes";

const OPTIONS = { ...PLAIN, tempo: 125 };
/**
 * Nine chords of three notes each, so 27 source notes. Without mixes each chord fits one channel
 * as an arpeggio, which gives the 9 groups and 9 notes expected below.
 */
const WALTZ = tune("[CEG][EGc][EGc]|[CEG][EGc][EGc]|[CEG][EGc][EGc]|");

test("chords share a channel, and what recurs becomes a sample", async () => {
  const arpeggios = await xmTechniques(WALTZ, { ...OPTIONS, composites: false }, SMALL_SOUND);
  expect(arpeggios.report).toMatchObject({
    channels: 4,
    arpeggioGroups: 9,
    notes: 9,
    individualNotesEditable: true,
  });
  const mixes = await xmTechniques(WALTZ, { ...OPTIONS, channels: 8 }, SMALL_SOUND);
  expect(mixes.report).toMatchObject({ channels: 8, notes: 9, individualNotesEditable: false });
  expect(mixes.report.composites.selectedComposites).toBeGreaterThan(0);
});

test("the notes of a ProTracker arrangement start at the volumes of their samples", async () => {
  const { report, bytes } = await modTechniques(WALTZ, { ...OPTIONS, composites: false }, SMALL_SOUND);
  expect(report).toMatchObject({ representedSourceNotes: 27, arpeggioGroups: 9, maxInitialVolumeError: 0 });
  // The first note, behind the setup row: C with E and G as an arpeggio, in the louder variant.
  expect([...bytes.subarray(1084 + 18, 1084 + 20)]).toEqual([0x20, 0x47]);
  const levels = report.sampleVolumeLevels.flatMap((sample) => sample.levels);
  // Sample headers start at byte 20 and take 30 bytes each, with the volume in byte 25. The levels
  // must be listed in slot order for this to match.
  expect(levels.map((_, slot) => bytes[20 + 30 * slot + 25])).toEqual(levels);
});

test.each<[TechniqueOptions, object]>([
  [{}, { composites: true, arpeggio: true, continuations: true, delay: true, channels: 4 }],
  [
    { channels: 16, arpeggio: false },
    { arpeggio: false, delay: true, channels: 16 },
  ],
  [
    { techniques: { delay: false }, techChannels: 8, arpeggio: false },
    { arpeggio: true, delay: false, channels: 8 },
  ],
])("options are read in both forms", (options, expected) => {
  expect(readTechniqueOptions(options)).toMatchObject(expected);
});

const start = (instrument: number, volume: number): PlanCell => ({
  start: true,
  event: undefined,
  assignmentId: 0,
  sourceIds: [],
  volume,
  kind: "primary",
  effect: undefined,
  param: 0,
  startTick: 0,
  endTick: 6,
  pitch: 0,
  instrument,
});
const samples = Array.from(
  { length: 31 },
  (): ModSample => ({
    name: "Sound",
    pcm: new Int8Array(4),
    loopStart: 0,
    loopLength: 2,
    volume: 64,
  }),
);

// Each further sample takes one of the 31 slots. With 30 others one slot is left for the volumes
// 40, 20 and 39, with 28 others there are three and each volume is kept exactly.
test("samples get the volumes that bring most notes close, as far as there are slots", () => {
  const levels = (others: number) => {
    const rows = [40, 20, 39].map((volume) => [start(1, volume)]);
    for (let sample = 2; sample < 2 + others; sample++) rows.push([start(sample, 64)]);
    return volumePalettes(rows, samples).palettes.get(1);
  };
  expect([30, 29, 28].map(levels)).toEqual([[40], [20, 40], [20, 39, 40]]);
  // Silence is a level like the others and gets a variant of its own.
  const { palettes, variants } = volumePalettes([[start(1, 64)], [start(1, 0)]], samples);
  expect([palettes.get(1), variants.map(({ name }) => name)]).toEqual([
    [0, 64],
    ["Sound v0", "Sound v64"],
  ]);
  // Sixteen samples at two volumes each need 32 variants, one more than there are slots.
  const silentAndLoud = samples
    .slice(0, 16)
    .flatMap((_, place) => [[start(place + 1, 0)], [start(place + 1, 9)]]);
  expect(() => volumePalettes(silentAndLoud, samples)).toThrow("modSampleCount: Tracker techniques need 32");
});
