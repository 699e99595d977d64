/*
 * Checks that settings kept by track number follow their voices when tracks are renumbered.
 */
import { expect, test } from "vitest";
import { remapTrackState } from "./track-state";

const voices = (...ids: string[]) => ids.map((voiceId, index) => ({ voiceId, index }));
const state = {
  voiceStates: { 0: { vol: 10 }, 1: { vol: 20 }, 2: { vol: 30 } },
  prTrackVisibility: { 0: true, 2: false },
  prSelectedTrack: 2,
  tkCursorTrack: 0,
};

// Voice A is gone, so its entries drop out and the cursor on it falls to the first track, while B
// and C move down by one.
test("mixer, visibility and cursors stay with their voices", () => {
  expect(remapTrackState(state, voices("A", "B", "C"), voices("B", "C"))).toEqual({
    voiceStates: { 0: { vol: 20 }, 1: { vol: 30 } },
    prTrackVisibility: { 1: false },
    prSelectedTrack: 1,
    tkCursorTrack: 0,
  });
});

// Tracks match by voice and by count within it: the second A moves from 1 to 2.
test("an overlay is told from the voice it lies over", () => {
  expect(remapTrackState(state, voices("A", "A", "B"), voices("A", "B", "A")).voiceStates).toEqual({
    0: { vol: 10 },
    1: { vol: 30 },
    2: { vol: 20 },
  });
});
