/*
 * Drives the editor in a browser and judges its transport by what reaches the speakers, by the
 * labels of its buttons and by the lines of its console. `listen` is handed to `openEditor` to tap
 * the audio output, and `loudness` reads that tap, so "it plays" means measured samples. Each test
 * opens its own page and waits for "Ready" before it presses Play. Preparation runs in the
 * background, so results are waited for or polled.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor } from "../../../../test/page";

declare global {
  interface Window {
    /** Hears what the page sends to the speakers. */
    ear: AnalyserNode | undefined;
  }
}

/** Puts an ear at the output of every live context. */
function listen(): void {
  // Kept from before the replacement, which would otherwise call itself without end.
  const connect = AudioNode.prototype.connect as (this: AudioNode, target: AudioNode) => AudioNode;
  Object.assign(AudioNode.prototype, {
    connect(this: AudioNode, target: AudioNode) {
      // An `OfflineAudioContext` is no `AudioContext`, so sound that is only rendered isn't heard
      // here.
      if (target === this.context.destination && this.context instanceof AudioContext) {
        // Nodes of different contexts can't be connected, so a new context needs an ear of its
        // own. The ear then follows the newest one.
        if (window.ear?.context !== this.context) window.ear = this.context.createAnalyser();
        connect.call(this, window.ear);
      }
      return connect.call(this, target);
    },
  });
}

const loudness = (page: Page) =>
  page.evaluate(() => {
    // Before anything is connected the array is empty and the result 0, the same as silence. A
    // test for silence therefore has to hear sound first.
    const wave = new Float32Array(window.ear?.fftSize ?? 0);
    window.ear?.getFloatTimeDomainData(wave);
    return Math.max(0, ...wave.map(Math.abs));
  });

test("the first tune sounds until it is stopped", async () => {
  const page = await openEditor({ sound: true, before: listen });
  await page.locator("#console > div", { hasText: "Ready" }).waitFor({ state: "attached" });
  await page.click("#play-btn");
  await page.getByRole("button", { name: "Pause" }).waitFor();
  await expect.poll(() => loudness(page)).toBeGreaterThan(0.01);
  await page.getByRole("button", { name: "Stop", exact: true }).first().click();
  // Stop has to reach exact silence, not merely a low level.
  await expect.poll(() => loudness(page)).toBe(0);
});

test("drums are left out and come back while the music plays", async () => {
  const page = await openEditor({ sound: true, before: listen });
  await page.locator("#console > div", { hasText: "Ready" }).waitFor({ state: "attached" });
  // A bar of 16 sixteenths at 120 quarters a minute lasts 2 s, so 30 bars give 60 s: enough for
  // all the switching below.
  const abc = `X:1\nM:4/4\nL:1/16\nQ:1/4=120\nK:C clef=perc\n${`${"F".repeat(16)}|`.repeat(30)}`;
  await page.evaluate((abc) => window.modules.platform.services.library.loadDocument({ abc }), abc);
  const drums = page.getByRole("checkbox", { name: "Drums", exact: true });
  // Off before Play, so that the first round also shows that drums left out from the start can
  // join in.
  await drums.uncheck();
  await page.click("#play-btn");
  await page.getByRole("button", { name: "Pause" }).waitFor();
  for (const isOn of [true, false, true]) {
    await drums.setChecked(isOn);
    if (isOn) await expect.poll(() => loudness(page)).toBeGreaterThan(0.01);
    else await expect.poll(() => loudness(page)).toBeLessThan(1e-4);
  }
});

test("a sound bank that can't be loaded is told, and the next Play tries again", async () => {
  const page = await openEditor({ sound: true, expectedErrors: /bank could not be loaded|ERR_FAILED/ });
  await page.route("**/bank.js", (route) => route.abort());
  // The route catches only later requests, so the page starts afresh with the bank out of reach.
  await page.reload();
  await page.locator("#console", { hasText: "Ready" }).waitFor({ state: "attached" });
  await page.click("#play-btn");
  await page
    .locator("#console", { hasText: "The sound bank could not be loaded." })
    .waitFor({ state: "attached" });
  // No reload this time: the same page has to ask for the bank again, and a remembered failure
  // would keep "Pause" from appearing.
  await page.unroute("**/bank.js");
  await page.click("#play-btn");
  await page.getByRole("button", { name: "Pause" }).waitFor();
});

/**
 * The first tune has 16 quarters at 60 a minute, 16 s, and its repeat makes 32 s. The second is
 * one quarter at 240, 0.25 s.
 */
const BOOK = `X:1
M:4/4
L:1/4
Q:1/4=60
K:C
|:CDEF|GABc|cBAG|FEDC:|

X:2
L:1/4
Q:1/4=240
K:C
C|`;

test("music is paused, taken up again, moved, hurried and left for another tune", async () => {
  const page = await openEditor({ sound: true });
  const logged = (text: string) =>
    page.locator("#console > div", { hasText: text }).last().waitFor({ state: "attached" });
  // Exact, or "Play" would also find "Play from cursor".
  const button = (name: string) => page.getByRole("button", { name, exact: true }).first();
  const position = () => page.evaluate(() => window.modules.editing.playbackSourceTime());
  const clock = () => page.locator("#audio-time").textContent();
  await logged("Ready");
  await page.evaluate((abc) => window.modules.platform.services.library.loadDocument({ abc }), BOOK);

  // Both calls come in one task. The second raises the transport's generation, so the first gives
  // up at its next check and one synthesizer is left.
  await page.evaluate(() => {
    window.modules.sound.play();
    window.modules.sound.play();
  });
  await button("Pause").waitFor();
  await logged("Playback: ABC, 32.000 s at source tempo");
  expect(await page.evaluate(() => window.modules.sound.ABCGM.inspect().instances)).toBe(1);
  await expect.poll(position).toBeGreaterThan(0.5);

  await button("Pause").click();
  const paused = await position();
  expect(paused).toBeGreaterThan(0.5);
  expect(await clock()).toBe(await page.evaluate((time) => window.modules.sound.clock(time), paused));
  await button("Play from cursor").click();
  await button("Pause").waitFor();
  // The music runs on while the test asks, so only a lower bound can be given.
  expect(await position()).toBeGreaterThanOrEqual(paused);

  await page.evaluate(() => window.modules.sound.seekEditorTransport(8));
  expect(await position()).toBeGreaterThanOrEqual(8);
  // The second click comes while the first one still prepares the music.
  await button("Faster").dblclick();
  await button("Pause").waitFor();
  expect(await position()).toBeGreaterThanOrEqual(8);
  // Two clicks make 70 out of 60, 5 each. The second counts from the tempo already raised by the
  // first, and a start still in preparation counts as running.
  expect(await page.locator("#bpm-display").textContent()).toBe("70");

  await page.click("#view-pr-btn");
  // Tunes are counted from 0, so this is the second one.
  await page.locator("#tune-selector").selectOption("1");
  await button("Play").waitFor();
  expect([await page.locator("#bpm-display").textContent(), await clock()]).toEqual(["240", "00:00:00:0"]);

  await button("Play").click();
  await logged("Playback: ABC, 0.250 s at source tempo");
  await button("Play").waitFor();
  // The cursor stays at the tune's end although the release tail ran on beyond it. The clock cuts
  // 0.25 s to two tenths.
  expect([await position(), await clock()]).toEqual([0.25, "00:00:00:2"]);
  // From the end there is nothing to resume, so the next start is at 0.
  expect(await page.evaluate(() => window.modules.editing.resumePosition())).toBe(0);
});
