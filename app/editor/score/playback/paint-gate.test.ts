/*
 * Runs audioReadyForPaint against a made-up synthesizer placed in the shared transport state, one
 * table row for each situation.
 */
import { expect, onTestFinished, test } from "vitest";
import { transport } from "../../state/transport";
import { audioReadyForPaint } from "./paint-gate";

const queue = [{ t0: 0 }, { t0: 0.3 }, { t0: 0.31 }];

// Clock and start both stand at 10, so an event has to be due after 10.3 to leave room. In cycle 2
// with a span of 0.2 the first event is due at 10 + 0.4, which is past that.
test.each([
  ["an event 0.31 s ahead leaves room", { nextIdx: 2 }, true],
  ["an event exactly 0.30 s ahead doesn't", { nextIdx: 1 }, false],
  ["everything is scheduled", { nextIdx: 3 }, true],
  ["an endless loop begins again at once", { nextIdx: 3, r7Loop: { cycle: 0, count: 0, span: 0.3 } }, false],
  ["an endless loop begins again later", { nextIdx: 3, r7Loop: { cycle: 0, count: 0, span: 0.4 } }, true],
  ["a later cycle is due later", { nextIdx: 0, r7Loop: { cycle: 2, count: 0, span: 0.2 } }, true],
  ["a counted loop is over", { nextIdx: 3, r7Loop: { cycle: 1, count: 2, span: 0.3 } }, true],
  ["the synthesizer has stopped", { nextIdx: 0, playing: false }, true],
])("%s", (_, synth, ready) => {
  // Registered before the state is set, so a failing row can't leave a playing synthesizer to the
  // next one.
  onTestFinished(() => void Object.assign(transport, { isPlaying: false, midiSynth: undefined }));
  const playing = { playing: true, queue, startTime: 10, ctx: { currentTime: 10 }, ...synth };
  Object.assign(transport, { isPlaying: true, midiSynth: playing });
  expect(audioReadyForPaint()).toBe(ready);
});
