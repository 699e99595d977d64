/*
 * Drives the real editor page in a browser and checks the layouts, the interface zoom and the
 * display by measured boxes and by the places of elements. Functions given to evaluate run inside
 * the page and reach the program through window.modules, while clicks and keys go through
 * Playwright from outside. Each test opens its own editor, and some reload it to see what was
 * stored. The collision search returns texts instead of failing itself, so a failed comparison
 * shows what collided.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor, openReadyEditor } from "../../../../test/page";

/** Panes that overlap, controls that reach out of a bar that doesn't scroll, and a page wider than its window. */
function findCollisions(): string[] {
  // This runs inside the page, so it can use nothing declared outside its own body.
  const boxes = [...document.querySelectorAll(".toolbar, .app > .panel, #status-panel")]
    .filter((part) => part.checkVisibility())
    .map((part) => ({ name: part.id || part.className, box: part.getBoundingClientRect() }));
  // Each pair is compared once. The overlap must exceed one pixel in both directions: panes that
  // end at 500 and begin at 499.5 share only half a pixel and pass as rounding.
  const found = boxes.flatMap((one, index) =>
    boxes
      .slice(index + 1)
      .filter(
        ({ box }) =>
          Math.min(one.box.right, box.right) - Math.max(one.box.left, box.left) > 1 &&
          Math.min(one.box.bottom, box.bottom) - Math.max(one.box.top, box.top) > 1,
      )
      .map(({ name }) => `${one.name} over ${name}`),
  );
  for (const control of document.querySelectorAll(
    ".toolbar, .display, .panel > :not(.score-wrap), .tk-toolbar",
  )) {
    // A bar that scrolls sideways may hold more than it shows, so its width proves nothing.
    if (getComputedStyle(control).overflowX === "auto") continue;
    if (control.scrollWidth > control.clientWidth + 1) found.push(`too wide: ${control.className}`);
  }
  const { scrollWidth, clientWidth } = document.documentElement;
  if (scrollWidth > clientWidth) found.push(`the page by ${scrollWidth - clientWidth}`);
  return found;
}

const arrange = (page: Page, layout: string, zoom: number) =>
  page.evaluate(
    async ([layout, zoom]) => {
      window.modules.shell.setWorkspaceLayout(layout);
      window.modules.shell.setInterfaceZoom(zoom);
      // Size observers ask for a further frame before they lay out again, so one frame would
      // measure a page that is still moving.
      const frame = () => new Promise(requestAnimationFrame);
      for (let frames = 0; frames < 6; frames += 1) await frame();
    },
    [layout, zoom] as const,
  );

test("both layouts fit into wide and narrow windows at every zoom", async () => {
  const page = await openEditor();
  for (const width of [1440, 1000, 700]) {
    await page.setViewportSize({ width, height: 1000 });
    for (const layout of ["classic", "studio"]) {
      for (const zoom of [50, 90, 120]) {
        await arrange(page, layout, zoom);
        // Width, layout and zoom stand on both sides only so that a failure names the combination
        // it happened in.
        expect([width, layout, zoom, await page.evaluate(findCollisions)]).toEqual([width, layout, zoom, []]);
      }
    }
  }
});

test("the studio shows all views, gives the touched one the focus, and hands them back", async () => {
  const page = await openEditor();
  const panes = () =>
    page.evaluate(() =>
      [...document.querySelectorAll(".app > .panel")].map((pane) => {
        const views = pane.querySelectorAll(
          "#editor-raw, #paper, #tracker-wrap, #piano-roll-wrap, #pr-controls",
        );
        return [...views].map(({ id }) => id).join(" ");
      }),
    );
  const classic = await panes();
  // In the classic layout the second panel holds the score, the tracker and the piano roll with
  // its controls, whichever of them is visible.
  expect(classic).toEqual(["editor-raw", "pr-controls paper piano-roll-wrap tracker-wrap"]);

  await page.click("#app-brand");
  await page.selectOption("#workspace-layout", "studio");
  await page.keyboard.press("Escape");
  expect(await panes()).toEqual(["editor-raw", "paper", "tracker-wrap", "pr-controls piano-roll-wrap"]);
  await page.getByText("Layout changed; playback stopped.").waitFor();

  await page.click("#studio-tracker-panel .pt-title");
  const inUse = () =>
    page.evaluate(() => [
      document.querySelector(".workspace-focused")?.id,
      document.querySelector(".views .active")?.id,
    ]);
  // A click on the title bar alone is enough: the panel gets the focus mark and the view's own
  // button becomes the active one.
  expect(await inUse()).toEqual(["studio-tracker-panel", "view-tk-btn"]);

  await page.reload();
  expect(await panes()).toEqual(["editor-raw", "paper", "tracker-wrap", "pr-controls piano-roll-wrap"]);
  await page.evaluate(() => window.modules.shell.setWorkspaceLayout("classic"));
  // Going back must restore the order of the views within the panel too, since the ids are
  // compared as one text in document order.
  expect(await panes()).toEqual(classic);
});

test("the zoom keeps to its limits, and is stored when the slider rests", async () => {
  const page = await openEditor();
  const zoomed = await page.evaluate(() =>
    [49.6, 130, Number.NaN, 77.4].map((percent) => window.modules.shell.setInterfaceZoom(percent)),
  );
  // Fractions are rounded and limits applied: 49.6 becomes 50, 130 becomes 120 and 77.4 becomes
  // 77. A value that is no number gives 100.
  expect(zoomed).toEqual([50, 120, 100, 77]);
  // The value is written some time after the call, so the reload has to wait for it.
  await page.waitForFunction(() => localStorage.getItem("velmora-interface-zoom") === "77");
  await page.reload();
  // The page's left margin is 10 pixels at full size and grows with the zoom, so at 77 % the app
  // begins at 7.7 and the result is 0.77.
  const scale = () =>
    page.evaluate(() => (document.querySelector(".app")?.getBoundingClientRect().left ?? 0) / 10);
  expect(await scale()).toBeCloseTo(0.77);
  await page.evaluate(() => localStorage.setItem("velmora-interface-zoom", "130"));
  await page.reload();
  // A stored value beyond the limits isn't cut to 120 as in a direct call; the page comes up at 90
  // %.
  expect(await scale()).toBeCloseTo(0.9);
});

test("a browser that doesn't report the zoom gets none", async () => {
  const page = await openReadyEditor({
    // Without this property the browser looks like one that can't report its zoom.
    before: () => Reflect.deleteProperty(Element.prototype, "currentCSSZoom"),
  });
  // Exactly 10 means a scale of one. The popup must still open and close, only without its slider.
  expect(await page.evaluate(() => document.querySelector(".app")?.getBoundingClientRect().left)).toBe(10);
  await page.click("#app-brand");
  expect(await page.locator("#interface-zoom-popup").getByRole("slider").count()).toBe(0);
  await page.keyboard.press("Escape");
  expect(await page.locator("#interface-zoom-popup").isVisible()).toBe(false);
});

test("however much the display says, its keys stay in place", async () => {
  const page = await openReadyEditor();
  const keys = page.locator(".display button:visible");
  const places = () => keys.evaluateAll((keys) => keys.map((key) => key.getBoundingClientRect().x));
  const before = await places();
  // The long text is put straight into the status, so only its width is at work and no edit of the
  // score is needed.
  await page.locator("#playback-status").evaluate((status) => {
    status.textContent = "ABC changed — use ABC audio";
  });
  expect(await places()).toEqual(before);
});

test("at a zoom of 400 % the display and the settings cut nothing off", async () => {
  // A window of 1280 by 1024 at 400 % leaves 320 by 256 CSS pixels, so the small viewport stands
  // for the browser's zoom.
  const page = await openReadyEditor({ width: 320, height: 256 });
  await page.evaluate(() => window.modules.platform.setInterfaceLanguage("ru"));
  await page.click("#app-brand");
  const keys = page.locator(":is(.display, #interface-zoom-popup) button:visible");
  const cutOff = await keys.evaluateAll((keys) =>
    keys.flatMap((key) => {
      const place = key.closest(".display, #interface-zoom-popup")?.getBoundingClientRect() ?? new DOMRect();
      const { left, right } = key.getBoundingClientRect();
      // The empty array vanishes in flatMap, so only the texts of keys that reach out sideways are
      // left.
      return left < place.left || right > place.right ? key.textContent : [];
    }),
  );
  expect(cutOff).toEqual([]);
  const settings = page.locator("#interface-zoom-popup");
  expect(await settings.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0);
});
