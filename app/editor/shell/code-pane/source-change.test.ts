// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from "vitest";
import { connectTestServices } from "../../../../test/services";
import { defineView } from "../../platform";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import type { WorkingMidi } from "../../state/working-midi";
import { cancelPendingRedraw, handleSourceChange, settleSource } from "./source-change";

/**
 * What happened, in order. The stubs read this variable only when called, so a test may put a new
 * array in its place halfway through.
 */
let done: string[] = [];
connectTestServices({
  transport: { stopAudio: () => done.push("stop") },
});
defineView("score", { draw: () => done.push("redraw") });

beforeEach(() => {
  vi.useFakeTimers();
  // The timer handle belongs to the module and outlives a test. Left set, it would make
  // `settleSource` redraw for an edit of an earlier test.
  cancelPendingRedraw();
  Object.assign(Velmora, { revision: 0, dirty: false, abcDetached: false });
  done = [];
});

test("while the user types only cheap things happen; one redraw follows the last key", () => {
  Velmora.tempoOverride = 90;
  for (let key = 0; key < 10; key += 1) {
    handleSourceChange([], "user");
    vi.advanceTimersByTime(100);
  }
  expect([Velmora.revision, Velmora.dirty, done]).toEqual([10, true, Array(10).fill("stop")]);
  expect(Velmora.tempoOverride).toBe(90);
  done = [];
  // The last key came at 900 ms and the loop ran on to 1000, so 200 ms more reach the delay of
  // 300.
  vi.advanceTimersByTime(200);
  expect(done).toEqual(["redraw"]);
  vi.advanceTimersByTime(1000);
  expect(done).toEqual(["redraw"]);
});

test("a text that the page writes itself is no edit", () => {
  handleSourceChange([], "load");
  vi.runAllTimers();
  // The revision counts for every writer, but only a user's edit marks the tune dirty, stops the
  // sound and starts the timer.
  expect([Velmora.revision, Velmora.dirty, done]).toEqual([1, false, []]);
});

test("playing right after typing takes the text over at once, and once", () => {
  handleSourceChange([], "user");
  settleSource();
  // The first call clears the handle before it draws, so this one finds nothing pending, and the
  // cancelled timer stays silent too.
  settleSource();
  vi.advanceTimersByTime(400);
  expect(done).toEqual(["stop", "redraw"]);
});

test("an edit of the text parts it from the working MIDI", () => {
  const midi: Partial<WorkingMidi> = { name: "Imported" };
  Object.assign(transport, { midiSource: midi, playbackSource: "midi" });
  handleSourceChange([], "user");
  expect([transport.playbackSource, Velmora.abcDetached]).toEqual(["abc", true]);
});
