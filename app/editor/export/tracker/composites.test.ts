/*
 * Feeds short note lists to `build` and checks the notes, samples and report that come back.
 * `strike` makes groups of notes that share a start, and `mix` adds the four sine instruments and
 * the XM format, so those cases differ only in their notes and options. The 8-bit case calls
 * `build` itself, with samples of its own in the MOD format. Since the waves are plain sines, the
 * expected mix can be worked out by formula.
 */
import { expect, test } from "vitest";
import { MOD_COMPOSITES, XM_COMPOSITES } from "./composite-formats";
import { build, type CompositeOptions } from "./composites";
import type { ModSample, TechniqueEvent, XmInstrument } from "./types";
import { FLAT_ENVELOPE } from "./xm-format";

const wave = (level: number, period: number) =>
  Float32Array.from({ length: 40_000 }, (_, frame) => level * Math.sin((2 * Math.PI * frame) / period));
/** Played at note 49, each frame of these is one of the mix. */
const INSTRUMENTS: XmInstrument[] = [wave(0.5, 200), wave(0.3, 90), wave(0.7, 50), wave(0.1, 70)].map(
  (pcm, place) => ({
    name: `Sound ${place + 1}`,
    pcm,
    relative: 24,
    fine: 0,
    loopStart: 0,
    loopLength: 0,
    envelope: FLAT_ENVELOPE,
  }),
);

/** Instruments that start together, for half a second. */
const strike = (start: number, ...instruments: number[]): TechniqueEvent[] =>
  instruments.map((instrument) => ({
    id: `${start}/${instrument}`,
    start,
    end: start + 50,
    pitch: 49,
    midi: 60,
    volume: 64,
    instrument,
    track: 0,
  }));
const mix = (events: readonly TechniqueEvent[], options: CompositeOptions = {}) =>
  build(events, INSTRUMENTS, XM_COMPOSITES, options);

test("sounds that recur together become one sample, and those that nobody plays any more are left out", async () => {
  const events = [...[0, 100, 200].flatMap((start) => strike(start, 1, 2)), ...strike(300, 3)];
  const { events: mixed, samples, report } = await mix(events);
  // Only Sound 3 is still played on its own, so it moves from number 3 to 1 and the mix follows as
  // 2. A note that wasn't replaced has no `sourceIds`.
  expect(mixed.map(({ start, end, instrument, sourceIds }) => [start, end, instrument, sourceIds])).toEqual([
    [0, 50, 2, ["0/1", "0/2"]],
    [100, 150, 2, ["100/1", "100/2"]],
    [200, 250, 2, ["200/1", "200/2"]],
    [300, 350, 1, undefined],
  ]);
  expect(samples.map(({ name }) => name)).toEqual(["Sound 3", "Mix 01 Sound 1+Sound 2"]);
  // The silent stand-by has 40,000 frames, so a missing second sample fails at the length check.
  const { pcm } = samples[1] ?? { pcm: wave(0, 1) };
  expect(pcm.length).toBe(Math.ceil(0.5 * 33_452));
  for (let frame = 50; frame < 2000; frame += 7) {
    const sum = 0.5 * Math.sin((2 * Math.PI * frame) / 200) + 0.3 * Math.sin((2 * Math.PI * frame) / 90);
    expect(pcm[frame]).toBeCloseTo(sum, 3);
  }
  expect(report).toMatchObject({
    replacedSourceNotes: 6,
    compositeTriggers: 3,
    savedVoiceAttacks: 3,
    finalSamples: 2,
  });
});

/**
 * Moves each later note of a group by `seconds` in `sourceTime` alone. The starts in ticks stay
 * equal, which shows that the exact time decides what sounds together.
 */
const late = (events: readonly TechniqueEvent[], seconds: number) =>
  events.map((event, place) => ({ ...event, sourceTime: event.start * 0.01 + place * seconds }));

// Three sounds at three starts score 3 × 2 = 6, each pair in them only 3. The three are taken
// first and leave the pairs no free notes. In the slot case, sounds 1 and 2 are played again at
// 400 and 500, so all four samples stay and a mix would be the fifth of four.
test.each<[string, TechniqueEvent[], CompositeOptions, string[]]>([
  ["only twice", [0, 100].flatMap((start) => strike(start, 1, 2)), {}, ["not_repeated_enough"]],
  ["not quite together", [0, 100, 200].flatMap((start) => late(strike(start, 1, 2), 1e-5)), {}, []],
  [
    "all three rather than two of them",
    [0, 100, 200].flatMap((start) => strike(start, 1, 2, 3)),
    {},
    ["selected", "overlapping_candidates", "overlapping_candidates", "overlapping_candidates"],
  ],
  [
    "where no slot is free",
    [0, 100, 200, 300]
      .flatMap((start) => strike(start, ...(start ? [1, 2] : [1, 2, 3, 4])))
      .concat(strike(400, 1), strike(500, 2)),
    { maxSamples: 4 },
    ["sample_budget"],
  ],
  ["switched off", [0, 100, 200].flatMap((start) => strike(start, 1, 2)), { enabled: false }, []],
])("%s", async (_, events, options, expected) => {
  const { report } = await mix(events, options);
  // Combinations that occur once are left out here, such as those with sounds 3 and 4 in the slot
  // case.
  expect(report.candidates.filter(({ count }) => count > 1).map(({ reason }) => reason)).toEqual(expected);
});

test("a soft mix of 8 bits fills its sample, and its volume takes it back", async () => {
  const samples: ModSample[] = [12, 30].map((level) => ({
    name: "",
    pcm: Int8Array.from({ length: 20_000 }, (_, frame) => level * Math.sin(frame / 20)),
    loopStart: 0,
    loopLength: 2,
    volume: 64,
  }));
  const events = [0, 100, 200]
    .flatMap((start) => strike(start, 1, 2))
    .map((event) => ({ ...event, pitch: 34 }));
  const { report, events: mixed } = await build(events, samples, MOD_COMPOSITES);
  const [composite] = report.composites;
  // Both sines run in step, so their peaks add up: 12 + 30 = 42 of 128, about 0.33.
  expect(composite?.peakBeforeGain).toBeCloseTo(42 / 128, 1);
  expect(composite?.peakStored).toBeGreaterThan(0.9);
  expect(composite?.peakAfterGain).toBeCloseTo(composite?.peakBeforeGain ?? 0, 2);
  // All six notes are replaced, so the first event is a start of the mix.
  expect(mixed[0]?.volume).toBe(composite?.noteVolume);
});
