/*
 * Clicks the second pitch of the score in a real browser and reads from the audition's diagnostics
 * which note sounds, and that Stop silences it.
 */
import { expect, test } from "vitest";
import { openEditor } from "../../../test/page";

test("a clicked note is heard with its own voice, and Stop ends it", async () => {
  const page = await openEditor({ sound: true });
  await page.locator("#r7-loop-play").waitFor();
  const inspect = () => page.evaluate(() => window.modules.sound.ABCGraphicAudition.inspect());
  await page.locator("[data-score-pitch]").nth(1).click();
  // The voice begins some time after the click, so the count is polled; after Stop it must be 0 at
  // once.
  await expect.poll(async () => (await inspect()).voices).toBeGreaterThan(0);
  expect(await inspect()).toMatchObject({
    installed: true,
    notes: [{ midi: 74, program: 73, isDrums: false, track: 0 }],
  });
  await page.getByRole("button", { name: "Stop", exact: true }).first().click();
  expect((await inspect()).voices).toBe(0);
});
