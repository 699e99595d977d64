/*
 * Checks the rules of the A/B passage without a page: `createLoop` gets surroundings made of a
 * plain object and a log, while the music models are really built from ABC text. A test changes
 * the `page` object to switch tune, text or playback, calls the loop, and then compares its
 * snapshot, its bounds or the log. Since the loop learns of a new text or tune only when it is
 * called, tests call `followMusic` or `restore` after such a change.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { createLoop, type LoopSurroundings } from "./loop";

/**
 * The first tune has 8 beats of half a second each, the second only 4 beats.
 */
const BOOK = "X:1\nL:1/4\nQ:1/4=120\nK:C\nCDEF|GABc|\n\nX:2\nL:1/4\nK:C\nCDEF|\n";

/** A loop on the tunes of a book; `done` tells what it asked of the page. */
function openLoop() {
  const done: string[] = [];
  // The functions below read these fields at each call, so a test can change them after the loop
  // was made.
  const page = { tune: 0, abc: BOOK, isRunning: false, position: 1.25, measures: [0, 0] };
  const surroundings: LoopSurroundings = {
    selectedModel: () => buildABCModel(page.abc, page.tune),
    tuneIndex: () => page.tune,
    isRunning: () => page.isRunning,
    position: () => page.position,
    play: async (from) => void done.push(`play ${from}`),
    markDirty: () => done.push("dirty"),
    refuse: (error) => done.push(String(error)),
    // Keeps just the measures of the mirror, which is how a test sees what `refresh` worked out.
    show: (_, { start, end }) => {
      page.measures = [start, end];
    },
    openDialog: () => done.push("dialog"),
  };
  return { loop: createLoop(surroundings), page, done };
}

const REFUSED = "Error: Choose 0 ≤ A < B within the current tune.";

// Each row lists the points set in turn, the A and B that remain, and the last entry of the log.
// In the third, B = 2 isn't behind the new A = 3 and is dropped; in the last, 8.5 exceeds the 8
// beats, and the A set before stays.
test.each([
  ["A alone", ["a2"], [2, null], "dirty"],
  ["B alone begins at the start", ["b2"], [0, 2], "dirty"],
  ["A behind B gives B up", ["b2", "a3"], [3, null], "dirty"],
  ["B at A", ["a2", "b2"], [2, null], REFUSED],
  ["A at the end", ["a8"], [null, null], REFUSED],
  ["B at the start", ["b0"], [null, null], REFUSED],
  ["B behind the end", ["a2", "b8.5"], [2, null], REFUSED],
] as const)("%s", (_, points, places, last) => {
  const { loop, done } = openLoop();
  for (const point of points) loop.setPoint(point[0] === "a" ? "a" : "b", Number(point.slice(1)));
  const { startBeat, endBeat } = loop.snapshot();
  expect([startBeat, endBeat]).toEqual(places);
  expect(done.at(-1)).toBe(last);
});

// The end may exceed 8 beats by up to 1e-7: 5e-8 passes and is cut to 8, 0.1 doesn't. Counts must
// be whole numbers up to 10,000.
test.each([
  ["up to the last rounding", [4, 8 + 5e-8], 2, 8],
  ["behind the end", [4, 8.1], 2, undefined],
  ["backwards", [4, 2], 2, undefined],
  ["half a time", [4, 8], 2.5, undefined],
  ["too often", [4, 8], 10_001, undefined],
] as const)("a passage %s", (_, [start, end], count, endBeat) => {
  const { loop } = openLoop();
  // Wrapped in a function because `setBeats` throws, where `setPoint` hands its error to `refuse`.
  const set = () => loop.setBeats(start, end, { count });
  if (endBeat === undefined) expect(set).toThrow("Choose 0 ≤ A < B within the current tune.");
  else expect(set()).toEqual({ startBeat: start, endBeat, count, enabled: true, tuneIndex: 0 });
});

test("a passage that ends with a measure doesn't reach into the next one", () => {
  const { loop, page } = openLoop();
  loop.setBeats(0, 4);
  // B = 4 is also where measure 2 begins; the lookup goes just before B and so finds measure 1.
  expect(page.measures).toEqual([1, 1]);
});

test("music that plays goes on in a changed passage, unless it is told otherwise", () => {
  const { loop, page, done } = openLoop();
  page.isRunning = true;
  loop.setBeats(0, 4);
  loop.setBeats(0, 5, { restart: false, dirty: false });
  loop.setEnabled(false);
  // The middle call leaves no entry, as both of its options are off. The other two mark the
  // project first and then play on from the old position.
  expect(done).toEqual(["dirty", "play 1.25", "dirty", "play 1.25"]);
});

test("without a passage the dialog opens, and nothing is switched on", () => {
  const { loop, done } = openLoop();
  loop.setEnabled(true);
  // Needs no `await`: `play` opens the dialog before it waits for anything.
  loop.play();
  expect(done).toEqual(["dialog", "dialog"]);
  expect(loop.snapshot().enabled).toBe(false);
});

test("a passage comes back with its project, but not in another tune", () => {
  const { loop, page } = openLoop();
  const saved = loop.setBeats(2, 6, { count: 3 });
  loop.clear();
  loop.restore(JSON.parse(JSON.stringify(saved)));
  expect(loop.snapshot()).toEqual(saved);
  // At half a second a beat, beats 2 and 6 lie at 1 and 3 seconds.
  expect(loop.bounds()).toEqual({ startBeat: 2, endBeat: 6, start: 1, end: 3 });

  page.abc = "L:0/4";
  // Without a model the length counts as endless, so a passage is kept; one that starts at 7 and
  // ends at 6 is still turned down.
  loop.restore(saved);
  expect(loop.snapshot()).toEqual(saved);
  loop.restore({ ...saved, startBeat: 7 });
  expect(loop.snapshot().startBeat).toBeNull();
  page.abc = BOOK;

  page.tune = 1;
  loop.followMusic();
  expect(loop.snapshot()).toMatchObject({ startBeat: null, endBeat: null, enabled: false, tuneIndex: 1 });
  loop.restore(saved);
  expect(loop.snapshot().startBeat).toBeNull();
  // Now the tune is the right one, but B = 6 lies behind its 4 beats.
  loop.restore({ ...saved, tuneIndex: 1 });
  expect(loop.snapshot().startBeat).toBeNull();
});

test("a passage outlives an order of parts that is being written", () => {
  const { loop, page } = openLoop();
  const write = (order: string) => {
    page.abc = `X:1\nL:1/4\nP:${order}\nK:C\nP:A\nCDEF|\nP:B\nGABc|\n`;
    loop.followMusic();
  };
  write("ABA");
  // Each part has 4 beats, so ABA lasts 12 and this is its last A.
  const saved = loop.setBeats(8, 12);
  write("ABA(");
  // An order that can't be used leaves the length open: the selection stays, but has no bounds to
  // play. With ABAB it fits again; with AB the tune ends at 8, where A stands, and the passage
  // goes.
  expect([loop.snapshot(), loop.bounds()]).toEqual([saved, undefined]);
  loop.restore(saved);
  write("ABAB");
  expect([loop.snapshot(), loop.bounds()]).toMatchObject([saved, { startBeat: 8 }]);
  write("AB");
  expect(loop.snapshot().startBeat).toBeNull();
});

test("a cycle must last ten milliseconds as it plays", () => {
  const { loop } = openLoop();
  loop.setBeats(0, 0.015);
  // 0.015 beats are 0.0075 s of music. Scale 2 makes that 0.015 s, which is long enough; scale 1
  // leaves 7.5 ms, which is refused.
  const synth = { scale: 2, stats: {} };
  const model = buildABCModel(BOOK, 0);
  loop.prepareSynth(synth, model);
  expect(synth).toMatchObject({
    r7Loop: { span: expect.closeTo(0.015, 9), cycle: 0 },
    stats: { loopCyclesCompleted: 0 },
  });
  expect(() => loop.prepareSynth({ scale: 1, stats: {} }, model)).toThrow("a loop of at least 10 ms");
});
