/*
 * Drives the status panel's grip in a real browser with mouse and keys, and measures the panel's
 * height on the page, also after a reload.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor } from "../../../../test/page";

const height = (page: Page) =>
  page.evaluate(() => Math.round(document.getElementById("status-panel")?.offsetHeight ?? 0));

test("the status panel is dragged and moved by keys, and keeps its height", async () => {
  const page = await openEditor();
  const grip = page.locator("#status-resizer");
  const drag = async (distance: number) => {
    const box = await grip.boundingBox();
    if (!box) throw new Error("The panel has no grip");
    await page.mouse.move(box.x + 100, box.y + 5);
    await page.mouse.down();
    await page.mouse.move(box.x + 100, box.y + 5 - distance);
  };
  // The editor opens at a zoom of 90 percent, so 90 pixels of the mouse are 90 / 0.9 = 100 of the
  // panel: 126 + 100 = 226.
  await drag(90);
  expect(await height(page)).toBe(226);
  await page.keyboard.press("Escape");
  await page.mouse.up();
  expect(await height(page)).toBe(126);

  // 45 / 0.9 = 50 makes 176; the keys then add 10 and take 40, which leaves 146.
  await drag(45);
  await page.mouse.up();
  await page.keyboard.press("ArrowUp");
  await page.keyboard.press("Shift+ArrowDown");
  expect(await height(page)).toBe(146);
  await page.reload();
  expect(await height(page)).toBe(146);

  await page.focus("#status-resizer");
  await page.keyboard.press("Home");
  // The panel is at its minimum of 84 already, so this step down changes nothing.
  await page.keyboard.press("ArrowDown");
  expect(await height(page)).toBe(84);
  await grip.dblclick();
  expect(await height(page)).toBe(126);
});
