/*
 * Checks how clipModelForLoop makes a piece of its own out of a range of beats: where notes are
 * cut, how mixer levels become velocities, which tempo, key, meter and controller values the
 * passage begins with, and that a range beyond the tune is refused. The tunes are written in ABC
 * and read by buildABCModel, then `clip` supplies the range in beats and seconds, and `places`
 * reduces notes to comparable numbers.
 */
import { afterEach, expect, test } from "vitest";
import { restoreMixer } from "../../editing";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import type { ModelNote, MusicModel } from "../../model/model-types";
import { beatToTime } from "../../model/tempo-map";
import { transport } from "../../state/transport";
import { clipModelForLoop } from "./excerpt";

// clipModelForLoop reads mixer and played tempo from shared state; values left behind would change
// the velocities and `r7ExportTempo` of later tests.
afterEach(() => {
  restoreMixer({});
  transport.currentTempo = 120;
});

/**
 * The seconds follow from the beats by the model's own tempo map, as both must name the same
 * places: notes are cut by beats, controllers by seconds.
 */
const clip = (model: MusicModel, startBeat: number, endBeat: number, options = {}) => {
  const [start, end] = [startBeat, endBeat].map((beat) => beatToTime(beat, model.tempoMap));
  return clipModelForLoop(model, { startBeat, endBeat, start: start ?? 0, end: end ?? 0 }, options);
};

/**
 * Beats have been to seconds and back by then, and six decimals hide the rounding.
 */
const places = (notes: readonly ModelNote[]) =>
  notes.map(({ midi, beat, endBeat }) => [midi, Number(beat.toFixed(6)), Number(endBeat.toFixed(6))]);

// In the first case D lasts from beat 1 to 3 and A is at 2, so its second half remains as 0 to 1.
// In the staccato case D sounds until 2.2 and leaves 0.2; shortening after the cut would give
// another length.
test.each([
  [
    "cut at both ends",
    "C D2 E2|",
    [2, 4],
    [
      [62, 0, 1],
      [64, 1, 2],
    ],
  ],
  [
    "left out where they only touch",
    "C D E F|",
    [1, 3],
    [
      [62, 0, 1],
      [64, 1, 2],
    ],
  ],
  [
    "staccato before they are cut",
    "C .D2 E|",
    [2, 4],
    [
      [62, 0, 0.2],
      [64, 1, 2],
    ],
  ],
])("notes are %s", (_, abc, [from = 0, to = 0], expected) => {
  const model = buildABCModel(`X:1\nM:4/4\nL:1/4\nQ:1/4=120\nK:C\n${abc}`);
  expect(places(clip(model, from, to).notes)).toEqual(expected);
});

// Half volume halves the C, the muted second voice loses its E, and the third, which the mixer
// doesn't name, keeps its velocity.
test("the mixer goes into the velocities, and silent voices stay away", () => {
  const model = buildABCModel("X:1\nL:1/4\nK:C\nV:1\nCD|\nV:2\nEF|\nV:3\nGA|");
  restoreMixer({
    0: { vol: 50, muted: false, solo: false },
    1: { vol: 100, muted: true, solo: false },
  });
  const [first] = model.notes;
  const heard = clip(model, 0, 1).notes.map(({ midi, velocity }) => [midi, velocity]);
  expect(heard).toEqual([
    [60, (first?.velocity ?? 0) / 2],
    [67, first?.velocity],
  ]);
});

test("the passage keeps its own key, meter and tempo, this one in proportion to the one that is played", () => {
  const model = buildABCModel(
    "X:1\nM:4/4\nL:1/4\nQ:1/4=120\nK:C\nCDEF|GABc|[Q:1/4=90][M:3/4][K:Em]CDE|FGA|[Q:1/4=60]Bcd|",
  );
  transport.currentTempo = 60;
  // Beat 10 lies in the 3/4 bars at 90, and the change to 60 at beat 14 moves to 4. Playing at 60
  // instead of 120 halves 90 to 45. E minor is given as its major key, G.
  expect(clip(model, 10, 17)).toMatchObject({
    tempo: 90,
    r7ExportTempo: 45,
    tempoMap: [
      { beat: 0, bpm: 90 },
      { beat: 4, bpm: 60 },
    ],
    meterMap: [{ beat: 0, tsB: 3, tsT: 4 }],
    keyMap: [{ beat: 0, key: "G" }],
    durationBeats: 7,
    duration: expect.closeTo(4 * (60 / 90) + 3, 9),
  });
});

test("controllers begin with what they were at the passage's start", () => {
  const model = buildABCModel("X:1\nL:1/4\nQ:1/4=60\nK:C\nCDEF|");
  const points = [
    { time: 0.5, value: 0.2 },
    { time: 2, value: 0.6 },
    { time: 3, value: 1 },
  ];
  // At 60 bpm a beat is a second. The value from 0.5 s holds at A, the point at 2 s moves to 1,
  // and the one at 3 s lies on B and drops out. Empty lists yield their resting values.
  const channel = { 7: points, 10: [], 11: [], 64: [], bend: [], level: [] };
  const music = { ...model, gmControls: new Map([[0, channel]]) };
  expect(clip(music, 1, 3, { audioControls: true }).gmControls?.get(0)).toMatchObject({
    7: [
      { time: 0, value: 0.2 },
      { time: 1, value: 0.6 },
    ],
    10: [{ time: 0, value: 0.5 }],
    bend: [{ time: 0, value: 0 }],
  });
  expect(clip(music, 1, 3).gmControls).toBeUndefined();
});

test("what is no part of the music is no passage", () => {
  expect(() => clip(buildABCModel("X:1\nL:1/4\nK:C\nCD|"), 1, 3)).toThrow("within the current tune");
});
