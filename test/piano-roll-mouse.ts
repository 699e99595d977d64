/** Works the piano roll in page tests. */
import type { Page } from "playwright-core";

/** A view is filled a moment after it is shown. */
export const rollIsFilled = (page: Page) =>
  page.waitForFunction(() => window.modules.pianoRoll.prData !== undefined);

/** The mouse on the piano roll of `view`, by beat and pitch, for music at 120 quarter notes a minute. */
export function mouseOn(page: Page, view = page) {
  async function spot(beat: number, midi: number): Promise<[x: number, y: number]> {
    await rollIsFilled(page);
    const box = await view.locator("#piano-roll-bg").boundingBox();
    const { prScroll, prZoom, scale } = await page.evaluate(() => {
      const { pianoRoll, platform } = window.modules;
      return { ...pianoRoll, prData: undefined, scale: platform.uiScale() };
    });
    const x = 55 + (beat / 2) * prZoom.x - prScroll.x;
    const y = (108.5 - midi) * prZoom.y - prScroll.y;
    return [(box?.x ?? 0) + x * scale, (box?.y ?? 0) + y * scale];
  }
  return {
    /** Answers where that is on the page. */
    async press(beat: number, midi: number) {
      const [x, y] = await spot(beat, midi);
      await view.mouse.move(x, y);
      await view.mouse.down();
      return { x, y };
    },
    async drag(beat: number, midi: number) {
      await view.mouse.move(...(await spot(beat, midi)), { steps: 3 });
    },
    release: () => view.mouse.up(),
    doubleClick: async (beat: number, midi: number) => view.mouse.dblclick(...(await spot(beat, midi))),
    rightClick: async (beat: number, midi: number) =>
      view.mouse.click(...(await spot(beat, midi)), { button: "right" }),
  };
}
