/*
 * Drives the loop controls in a real editor page and checks what comes out of them: scheduled
 * metronome clicks, the A and B beats of the loop's snapshot, marks in the score, the measures the
 * dialog proposes and the exported text. Each test opens its own page, acts through clicks, keys
 * or `window.modules`, and waits for a button or polls before it reads a result. Only the first
 * test records clicks, through a hook it hands over as `before`.
 */
import { text } from "node:stream/consumers";
import { expect, test } from "vitest";
import { openEditor, openReadyEditor, saveExport } from "../../../../test/page";

declare global {
  interface Window {
    /** The metronome's clicks, and whether they are accented. */
    clicks: [time: number, isAccented: boolean][];
  }
}

/** Only the metronome's oscillators have these pitches. */
function recordClicks(): void {
  window.clicks = [];
  // Taken before the replacement below; read afterwards, it would be the replacement itself, which
  // would then call itself without end.
  const set = AudioParam.prototype.setValueAtTime as (this: AudioParam, ...args: number[]) => AudioParam;
  Object.assign(AudioParam.prototype, {
    setValueAtTime(this: AudioParam, value: number, time: number) {
      if (value === 1200 || value === 1800) window.clicks.push([time, value === 1800]);
      // The value is still scheduled on the parameter it was meant for, so recording leaves the
      // sound as it is.
      return set.call(this, value, time);
    },
  });
}

test("a passage plays as often as asked, with its clicks, and the cursor rests at its end", async () => {
  const page = await openEditor({ sound: true, before: recordClicks });
  await page.locator("#r7-loop-play").waitFor();
  await page.click("#metro-btn");
  await page.evaluate(() => {
    const { ABCLoop, stopAudio } = window.modules.sound;
    stopAudio();
    // Drops whatever was recorded so far, so that only the loop's own clicks are judged.
    window.clicks = [];
    // The first tune has measures of four quarter notes, 100 a minute.
    ABCLoop.setBeats(2.5, 5.5, { count: 3 });
  });
  const audioTime = () =>
    page.evaluate(async () => (await window.modules.editing.runningAudioContext()).currentTime);
  const before = await audioTime();
  await page.click("#r7-loop-play");
  await page.getByRole("button", { name: "Pause" }).waitFor();
  // `exact` keeps out longer names that contain the word. The button comes back when the third
  // cycle has ended.
  await page.getByRole("button", { name: "Play", exact: true }).waitFor();
  // The passage lasts 5.5 - 2.5 = 3 beats, so three cycles have 9; at 100 a minute a beat takes
  // 0.6 s, 5.4 s in all.
  expect(await audioTime()).toBeGreaterThanOrEqual(before + 9 * 0.6);

  // A busy machine may lose clicks, but never moves one.
  const clicks = await page.evaluate(() => window.clicks);
  const accent = clicks.find(([, isAccented]) => isAccented)?.[0] ?? 0;
  // Counts beats from the first accent, so clicks before it get negative numbers and lost ones
  // leave gaps.
  const beats = clicks.map(([time]) => Math.round((time - accent) / 0.6));
  expect(clicks).not.toEqual([]);
  // The passage holds beats 3, 4 and 5, and of these only 4 begins a measure. Clicks therefore
  // count -1, 0, 1, 2, 3 and so on across the cycles, with an accent on each multiple of 3.
  expect(clicks).toEqual(beats.map((beat) => [expect.closeTo(accent + beat * 0.6, 6), beat % 3 === 0]));
  expect(await page.evaluate(() => window.modules.editing.playbackSourceTime())).toBeCloseTo(5.5 * 0.6, 6);
});

test("Alt sets the passage in the score, plays it and leaves the text alone", async () => {
  const page = await openEditor({ sound: true });
  await page.locator("#r7-loop-play").waitFor();
  const points = () =>
    page.evaluate(() => {
      const { startBeat, endBeat } = window.modules.sound.ABCLoop.snapshot();
      return [startBeat, endBeat];
    });
  const heads = page.locator("[data-score-pitch]");
  // Heads count from 0: Alt puts A where the second note begins, beat 1, and Alt with Shift puts B
  // where the fourth ends, beat 4.
  await heads.nth(1).click({ modifiers: ["Alt"] });
  await heads.nth(3).click({ modifiers: ["Alt", "Shift"] });
  expect(await points()).toEqual([1, 4]);
  expect(await page.locator(".score-pitch-selected").count()).toBe(0);
  // One group for the shaded range and one each for A and B. Polled, because the marks are drawn
  // in a later frame.
  await expect.poll(() => page.locator("[data-r7-loop]").count()).toBe(3);

  await page.keyboard.press("Alt+l");
  await page.getByRole("button", { name: "Pause" }).waitFor();
  await page.keyboard.press("Alt+l");
  await page.getByRole("button", { name: "Play", exact: true }).waitFor();

  await page.getByText("T:Trio").click();
  await page.keyboard.press("Alt+b");
  expect(await points()).toEqual([1, 4]);
  await page.getByTitle("Clear loop").click();
  await expect.poll(() => page.locator("[data-r7-loop]").count()).toBe(0);
});

test("the loop that is proposed can be taken as it is: the tune's measures, later those of the last loop", async () => {
  const page = await openReadyEditor();
  await page.evaluate(() => window.modules.editing.replaceText("X:1\nL:1/4\nK:C\nC4|D4|\n", "edit"));
  await page.getByRole("button", { name: "Loop…" }).click();
  await page.getByRole("button", { name: "Apply" }).click();
  // The dialog closes only after the passage has been set, so the snapshot can be read from here
  // on.
  await page.locator("#m-loop").waitFor({ state: "hidden" });
  const passage = await page.evaluate(() => window.modules.sound.ABCLoop.snapshot());
  // Two measures of four quarter notes make 8 beats.
  expect(passage).toMatchObject({ startBeat: 0, endBeat: 8 });
  await page.getByTitle("Clear loop").click();
  await page.evaluate(() => window.modules.editing.replaceText("X:1\nL:1/4\nK:C\nC4|D4|E4|\n", "edit"));
  await page.getByRole("button", { name: "Loop…" }).click();
  expect(await page.getByLabel("Last measure").inputValue()).toBe("3");

  const first = page.getByLabel("First measure");
  await first.fill("2");
  await page.getByRole("button", { name: "Apply" }).click();
  await page.getByTitle("Clear loop").click();
  await page.getByRole("button", { name: "Loop…" }).click();
  expect(await first.inputValue()).toBe("2");
});

test("the passage leaves as a text that says whether its lengths were played", async () => {
  const page = await openReadyEditor({ sound: true });
  // Both measures fill 8 eighths, which are the 4 beats of the passage: in the second, 15/8 + 1/8
  // and 7/4 + 1/4 each make 2.
  for (const [rhythm, music] of [
    ["", "C2D2E2F2|"],
    [" rhythm=exact", "C15/8x/8D7/4x/4E15/8x/8F2|"],
  ]) {
    await page.evaluate((abc) => {
      window.modules.library.loadDocument({ abc });
      window.modules.sound.ABCLoop.setBeats(0, 4);
    }, `X:1\nM:4/4\nL:1/8\nK:C\nV:1${rhythm}\n${music}\n`);
    // `void` makes the callback return nothing, so `evaluate` doesn't wait for the export; the
    // file is awaited by `saveExport`.
    const file = await saveExport(page, () =>
      page.evaluate(() => void window.modules.sound.ABCLoop.export("abc")),
    );
    // The `|$` lets the pattern match at the end of a text without the word, so `exec` doesn't
    // give null.
    expect(/ rhythm=\w+|$/.exec(await text(await file.createReadStream()))?.[0]).toBe(rhythm);
  }
});
