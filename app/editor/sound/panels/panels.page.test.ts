/*
 * Runs the sound controls in a real page: the voice mixer, the export menu, the bank dialog and
 * the ornament switch. Each test opens its own editor, acts mainly through buttons and keys, and
 * reads the result from the DOM or from the state behind it through `window.modules`. The tests of
 * the bank and of playback open the page with `sound`.
 */
import { expect, test } from "vitest";
import { openEditor } from "../../../../test/page";

test("the mixer changes what is heard, keeps the focus and takes a whole drag as one change", async () => {
  const page = await openEditor();
  await page.getByRole("button", { name: "Voices", exact: true }).click();
  const flute = page.locator(".voice-row", { hasText: "Flute" });
  await flute.getByRole("button", { name: "Mute Flute" }).press("Enter");
  // A redraw of the panel replaces its buttons, so the focus has to land on the new one in the
  // same place, already marked as pressed.
  expect(await page.evaluate(() => document.activeElement?.getAttribute("aria-label"))).toBe("Mute Flute");
  expect(await page.evaluate(() => document.activeElement?.getAttribute("aria-pressed"))).toBe("true");

  const solo = flute.getByRole("button", { name: "Solo Flute" });
  await solo.click();
  expect(await solo.textContent()).toBe("★");
  await solo.click();

  const levels = await page.evaluate(() => {
    const { events } = window.modules.platform;
    let changes = 0;
    // Replaces the event's `fire` with a counter that skips gestures, so only a completed change
    // counts.
    Object.assign(events.projectDirty, {
      fire: ({ isGesture }: { isGesture: boolean }) => !isGesture && changes++,
    });
    const slider = document.querySelector<HTMLInputElement>(".voice-row input");
    // These input events stand for the drag, and the panel passes `false` to `setVoiceVol` for
    // them. The single change event afterwards ends it, hence the last value, 40, and a count of
    // 1.
    for (const value of ["80", "60", "40"]) {
      if (slider) slider.value = value;
      slider?.dispatchEvent(new Event("input"));
    }
    slider?.dispatchEvent(new Event("change"));
    return [slider?.nextElementSibling?.textContent, window.modules.editing.voiceState(0).vol, changes];
  });
  expect(levels).toEqual(["40%", 40, 1]);
});

test("a menu is walked with the arrow keys and stays inside a narrow window", async () => {
  const page = await openEditor({ width: 640, height: 300 });
  await page.locator("#r7-loop-play").waitFor();
  const button = page.getByRole("button", { name: "Export", exact: true });
  await button.click();
  const { x, y, width, height } = (await page.locator("#dd-export").boundingBox()) ?? {
    x: 0,
    y: 0,
    width: 0,
    height: 0,
  };
  // The smallest of the gaps to the four edges. The menu keeps 8 pixels, and 7.9 leaves room for
  // fractions.
  expect(Math.min(x, y, 640 - x - width, 300 - y - height)).toBeGreaterThanOrEqual(7.9);
  expect(height).toBeGreaterThan(200);

  const focused = () => page.evaluate(() => document.activeElement?.textContent);
  await page.keyboard.press("ArrowUp");
  // The entries for a passage can't be chosen while there is none.
  expect(await focused()).toBe("WAV audio");
  await page.keyboard.press("ArrowDown");
  expect(await focused()).toBe("Project");
  await page.keyboard.press("Escape");
  expect(await page.locator("#dd-export").isVisible()).toBe(false);
  expect(await focused()).toBe("Export");
});

test("a bank that can't be used is told, and the old one stays", async () => {
  const page = await openEditor({ sound: true, expectedErrors: /Bank error/ });
  await page.locator("#r7-loop-play").waitFor();
  await page.locator("#app-brand").click();
  await page.getByRole("button", { name: "Sound settings" }).click();
  // The bank buttons are disabled while it loads, which leaves the volume slider to take the
  // focus.
  expect(await page.evaluate(() => document.activeElement?.id)).toBe("gm-volume");
  const details = page.getByText("128 programs GM · 8 kits · 520 samples");
  await details.waitFor();
  // The content is four bytes that begin like a RIFF file but hold no bank, so loading fails.
  await page
    .locator("#gm-bank-file")
    .setInputFiles({ name: "my.sf2", mimeType: "", buffer: Buffer.from("RIFF") });
  await page.locator("#console", { hasText: "Bank error" }).waitFor({ state: "attached" });
  // This waits until the failed load has ended and the button is enabled again. Pressing it starts
  // another load, after which `changeBank` returns the focus, hence the poll.
  const builtIn = page.getByRole("button", { name: "Built-in bank", disabled: false });
  await builtIn.press("Enter");
  await expect.poll(() => page.evaluate(() => document.activeElement?.id)).toBe("gm-bank-default");
  await details.waitFor();

  await page.locator("#gm-reverb").fill("40");
  expect(await page.evaluate(() => window.modules.sound.ABCGM.settings.reverb)).toBe(0.4);
});

test("ornaments can be switched while music plays, and it goes on from its place", async () => {
  const page = await openEditor({ sound: true });
  await page.locator("#r7-loop-play").waitFor();
  const position = () => page.evaluate(() => window.modules.editing.playbackSourceTime());
  // At a slower tempo the music is still running when the switch is pressed.
  await page.evaluate(() => window.modules.sound.changeTempo(-85));
  await page.getByRole("button", { name: "Play", exact: true }).click();
  await expect.poll(position).toBeGreaterThan(0.1);
  await page.getByText("Play ornaments", { exact: true }).first().click();
  await page.getByRole("button", { name: "Pause" }).waitFor();
  // Starting over would put the position back to 0 first, while resuming keeps it beyond the point
  // already reached.
  expect(await position()).toBeGreaterThan(0.1);
  expect(await page.evaluate(() => window.modules.sound.ABCOrnaments.enabled)).toBe(false);
});
