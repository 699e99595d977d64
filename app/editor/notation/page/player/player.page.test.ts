/*
 * Drives the real control bar in a browser, from clicks to sound, with each sample request
 * answered by a generated tone or a 404. The helper opens a page, puts a score and a bar on it,
 * and leaves a tune set but not started. Tests then act through the bar's elements or through
 * `window.player`, and follow progress by the calls that the cursor object records in
 * `window.told`. Playback takes real time, so they wait for a condition before they compare.
 */
import { buffer } from "node:stream/consumers";
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openReadyEditor } from "../../../../../test/page";
import type { RAVIX as Package } from "../ravix";
import type { SynthController } from "./synth-controller";
import { encodeWav } from "./wav";

/**
 * The global exists in the page, not in the test process, so it may be used just inside functions
 * handed to `evaluate` or `waitForFunction`.
 */
declare const RAVIX: typeof Package;
declare global {
  interface Window {
    player: SynthController;
    /** What the cursor was told. */
    told: string[];
  }
}

/** A tenth of a second; the browser's decoder looks at the bytes, not at the name. */
const sample = Buffer.from(
  encodeWav({
    length: 4410,
    numberOfChannels: 1,
    sampleRate: 44_100,
    // A sine at a quarter of full level, 4410 frames at 44,100 a second.
    getChannelData: () => new Float32Array(4410).map((_, frame) => Math.sin(frame / 10) / 4),
  }),
);

/** A drawn tune of two seconds above its player. Nothing can be had below "/missing/". */
async function openPlayer(): Promise<Page> {
  // The pattern covers what a load below "/missing/" leaves behind: the loader's console message,
  // the failed request and the error thrown when no sample arrives.
  const page = await openReadyEditor({ expectedErrors: /Didn't load note|404|No sample could be loaded/ });
  await page.route("**/*-mp3/*.mp3", (route) =>
    route.request().url().includes("/missing/")
      ? route.fulfill({ status: 404 })
      : route.fulfill({ body: sample, contentType: "audio/mpeg" }),
  );
  // Runs in the page. The cursor is given to `load` before the tune is set, and `told` is emptied
  // first, so that the record holds this player's calls alone. `setTune` is not awaited; its
  // `false` leaves the loading to the first click.
  await page.evaluate(() => {
    document.body.innerHTML = '<div id="score"></div><div id="bar"></div>';
    window.told = [];
    window.player = new RAVIX.synth.SynthController();
    const cursor = {
      onStart: () => window.told.push("start"),
      onEvent: () => window.told.push("event"),
      onFinished: () => window.told.push("finished"),
    };
    window.player.load("#bar", cursor, { displayLoop: true, displayRestart: true, displayWarp: true });
    const [tune] = RAVIX.renderAbc("score", "X:1\nM:4/4\nL:1/4\nQ:1/4=120\nK:C\nCDEF|\n");
    if (tune) void window.player.setTune(tune, false);
  });
  return page;
}

const signs = (page: Page) =>
  page
    .locator(".ravix-midi-start svg:visible")
    .evaluateAll((all) => all.map((sign) => sign.getAttribute("class")));
/**
 * Reads all three in one call, so that they belong to the same moment of a player that may be
 * running.
 */
const state = (page: Page) =>
  page.evaluate(() => ({
    clock: document.querySelector(".ravix-midi-clock")?.textContent,
    tempo: document.querySelector(".ravix-tempo-wrapper")?.textContent,
    isStarted: window.player.isStarted,
  }));

test("the control bar loads and plays a tune, and shows where it is", async () => {
  const page = await openPlayer();
  expect(await signs(page)).toEqual(["ravix-play-svg"]);
  expect(await page.locator(".ravix-css-warning").isVisible()).toBe(false);

  await page.click(".ravix-midi-start");
  await page.waitForFunction(() => window.told.includes("event"));
  expect(await signs(page)).toEqual(["ravix-pause-svg"]);
  // The last call has to be "finished"; after it the button, the clock and `isStarted` are back
  // where they were before the click.
  await page.waitForFunction(() => window.told.at(-1) === "finished");
  expect(await signs(page)).toEqual(["ravix-play-svg"]);
  expect(await state(page)).toEqual({ clock: "0:00", tempo: "%\u00a0(120 BPM)", isStarted: false });

  await page.fill(".ravix-midi-tempo", "50");
  await page.press(".ravix-midi-tempo", "Enter");
  // A new speed needs a new buffer, so the tempo alone is not enough to wait for: 50 percent of
  // 120 is 60, and the player must be loaded again.
  await page.waitForFunction(() => window.player.isLoaded && window.player.currentTempo === 60);
  const bar = await page.locator(".ravix-midi-progress-background").boundingBox();
  if (!bar) throw new Error("No progress bar");
  // At 60 beats a minute the four beats last four seconds, so 0.63 of the bar is 2.52 seconds,
  // which the clock shows as 0:02.
  await page.mouse.click(bar.x + 0.63 * bar.width, bar.y + bar.height / 2);
  expect(await state(page)).toEqual({ clock: "0:02", tempo: "%\u00a0(60 BPM)", isStarted: false });
  const mark = await page.locator(".ravix-midi-progress-indicator").boundingBox();
  // One digit of precision allows a difference of just under 0.05, room for the mark's own width
  // and rounding.
  expect(((mark?.x ?? 0) - bar.x) / bar.width).toBeCloseTo(0.62, 1);

  // The wait for the download has to begin before the call that causes it, or the event could pass
  // unheard.
  const [file] = await Promise.all([
    page.waitForEvent("download"),
    page.evaluate(() => window.player.download("tune.wav")),
  ]);
  expect(file.suggestedFilename()).toBe("tune.wav");
  // Four seconds and the last fade, in stereo.
  const rate = await page.evaluate(() => RAVIX.synth.activeAudioContext()?.sampleRate ?? 0);
  // 44 bytes of WAV header, then two channels of two bytes for each frame. At 44,100 frames a
  // second that is 44 + 4 * 185,220 = 740,924.
  expect(await buffer(await file.createReadStream())).toHaveLength(44 + 4 * Math.floor(4.2 * rate));
});

test("a tune that takes another one's place is the one that plays, and begins again when the loop is on", async () => {
  const page = await openPlayer();
  const loads = await page.evaluate(() => {
    const [first, second] = RAVIX.renderAbc("score", "X:1\nK:C\nC8|\n\nX:2\nL:1/4\nQ:1/4=240\nK:C\nCDEF|\n");
    if (!first || !second) throw new Error("Nothing to play");
    // Both are set without waiting between them, so the second call arrives while the first still
    // loads. The first then ends as "no-audio-context" although nothing is wrong with the audio.
    return Promise.all([window.player.setTune(first, true), window.player.setTune(second, true)]);
  });
  expect(loads.map(({ status }) => status)).toEqual(["no-audio-context", "created"]);
  await page.click(".ravix-midi-loop");
  await page.click(".ravix-midi-start");
  // The tune has four notes in one second, so more than five events need a second round.
  await page.waitForFunction(() => window.told.filter((call) => call === "event").length > 5);
  expect(await page.evaluate(() => window.told.includes("finished"))).toBe(false);
  // The same button stops what it started; with the loop on, the music would not end by itself.
  await page.click(".ravix-midi-start");
  expect((await state(page)).isStarted).toBe(false);
});

test("a location without samples is reported, and the button is ready for the next try", async () => {
  const page = await openPlayer();
  // Listens before the click and is awaited after it. The failed load reaches the page as an
  // uncaught error, not as a result of the click.
  const failure = page.waitForEvent("pageerror");
  await page.evaluate(() => {
    window.player.options = { soundFontUrl: "/missing/" };
  });
  await page.click(".ravix-midi-start");
  expect(String(await failure)).toContain("No sample could be loaded from /missing/");
  expect(await signs(page)).toEqual(["ravix-play-svg"]);
  // Back to the usual location. Samples are remembered by folder, so the failures below
  // "/missing/" do not stand in the way of this load.
  await page.evaluate(() => {
    window.player.options = {};
  });
  await page.click(".ravix-midi-start");
  await page.waitForFunction(() => window.player.isStarted);
});
