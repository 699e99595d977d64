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
  const connect = AudioNode.prototype.connect as (this: AudioNode, target: AudioNode) => AudioNode;
  Object.assign(AudioNode.prototype, {
    connect(this: AudioNode, target: AudioNode) {
      if (target === this.context.destination && this.context instanceof AudioContext) {
        if (window.ear?.context !== this.context) window.ear = this.context.createAnalyser();
        connect.call(this, window.ear);
      }
      return connect.call(this, target);
    },
  });
}

const loudness = (page: Page) =>
  page.evaluate(() => {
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
  await expect.poll(() => loudness(page)).toBe(0);
});
