/*
 * Runs the playback generator over one small tune under different options and compares pitch,
 * start and length of the events it returns.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { type PreparationOptions, playbackEvents } from "./events";

/** A second for each quarter note: a long note, two eighths of which one is staccato, and a drum beat. */
const model = buildABCModel(`X:1
M:4/4
L:1/8
Q:1/4=60
K:C
V:1
C4 D.E F2|
V:2
%%MIDI channel 10
z6 B,,,2|`);

function eventsOf(options: PreparationOptions, notes = model.notes) {
  const preparation = playbackEvents({ ...model, notes }, options);
  // The events are the generator's return value, which a for-of loop would drop, so it is stepped
  // by hand until done.
  let step = preparation.next();
  while (!step.done) step = preparation.next();
  return step.value.map(({ t0, dur, midi }) => [midi, round(t0), round(dur)]);
}

const round = (seconds: number) => Math.round(seconds * 1e6) / 1e6;

/**
 * Pitch, start and length in seconds. The staccato E keeps 0.3 of its written 0.5.
 */
const C = [60, 0, 2];
const D = [62, 2, 0.5];
const E = [64, 2.5, 0.3];
const F = [65, 3, 1];
const DRUM = [35, 3, 1];

// Starts count from the passage's start, and offsets are in played seconds: at double tempo C ends
// at 1, so an offset of 1 leaves it out. Swing 66 gives D 0.66 of the two eighths' second; E gets
// 0.6 of the remaining 0.34, or 0.204.
test.each<[string, PreparationOptions, number[][]]>([
  ["as written", {}, [C, D, E, F, DRUM]],
  ["without drums", { includeDrums: false }, [C, D, E, F]],
  ["an end of 0 is none, nor is a tempo of 0", { endOffset: 0, tempoOverride: 0 }, [C, D, E, F, DRUM]],
  [
    "a passage cuts what sounds across its edges",
    { startOffset: 1, endOffset: 2.25 },
    [
      [60, 0, 1],
      [62, 1, 0.25],
    ],
  ],
  ["what only touches the edges is left out", { startOffset: 2, endOffset: 2.5 }, [[62, 0, 0.5]]],
  ["from behind the end", { startOffset: 9 }, []],
  [
    "twice as fast",
    { tempoOverride: 120, startOffset: 1, includeDrums: false },
    [
      [62, 0, 0.25],
      [64, 0.25, 0.15],
      [65, 0.5, 0.5],
    ],
  ],
  ["swung", { swing: 66, includeDrums: false }, [C, [62, 2, 0.66], [64, 2.66, 0.204], F]],
  ["swung beyond reason", { swing: 95, startOffset: 2, endOffset: 2.8 }, [[62, 0, 0.8]]],
])("%s", (_, options, events) => {
  expect(eventsOf(options)).toEqual(events);
});

test("silent notes are left out, and long pieces report on their way", () => {
  const [note] = model.notes;
  if (!note) throw new Error("The tune has notes");
  expect(eventsOf({}, [{ ...note, velocity: 0 }, note])).toEqual([C]);
  const long = playbackEvents({ ...model, notes: new Array(600).fill(note) });
  // Spreading keeps only the yielded reports, one per 256 notes; the last 88 bring none.
  expect([...long]).toEqual([
    { processed: 256, total: 600 },
    { processed: 512, total: 600 },
  ]);
});
