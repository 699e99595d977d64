/*
 * Drives the boundaries in a real page with mouse and keyboard and compares pane sizes in pixels
 * of the page, without the zoom. One test takes each case through a cancelled drag, a finished
 * one, arrow keys, a reload and a double click, every step starting from the size that the last
 * one left. The other narrows the window in the middle of a drag and expects the old size back
 * with nothing stored.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor } from "../../../../test/page";

interface Boundary {
  layout: string;
  zoom: number;
  width: number;
  handle: string;
  /** The pane before the boundary. */
  pane: string;
  axis: "x" | "y";
  /** After a double click, where that isn't the size at the start. */
  reset?: number;
}

/** Size of the pane in pixels of the page, when the frame that lays the panes out has passed. */
const paneSize = (page: Page, { pane, axis }: Boundary) =>
  page.evaluate(
    async ([id, side]) => {
      // Moves only ask for a layout at the next frame, so a size read at once would still be the
      // old one.
      const frame = () => new Promise(requestAnimationFrame);
      for (let frames = 0; frames < 4; frames += 1) await frame();
      const element = document.getElementById(id);
      return element ? Math.round(window.modules.platform.uiRect(element)[side]) : 0;
    },
    [pane, axis === "x" ? "width" : "height"] as const,
  );

/** Presses the handle and moves it by so many pixels of the screen; the button stays down. */
async function drag(page: Page, { handle, axis }: Boundary, distance: number): Promise<void> {
  const grip = page.locator(`#pane-split-${handle}`);
  await grip.scrollIntoViewIfNeeded();
  // Read after scrolling, because the mouse works with coordinates of the viewport.
  const box = await grip.boundingBox();
  if (!box) throw new Error("The boundary has no place");
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  await page.mouse.move(x, y);
  await page.mouse.down();
  // Both lengths count from the point of the press, so the half move on the way adds nothing to
  // the final distance.
  const move = (length: number) => page.mouse.move(...along(axis, [x, y], length));
  await move(distance / 2);
  await move(distance);
}

/** Sizes of the workspace that reach the score: each change of one would restyle every note. */
const inheritedSizes = (page: Page) =>
  page.evaluate(() => {
    const [pane, paper] = ["workspace-score-panel", "paper"].map((id) => document.getElementById(id));
    if (!pane || !paper) throw new Error("The page has no workspace");
    const sizes = [...pane.style].filter((name) => name.startsWith("--"));
    // The first value shows that the pane has such properties at all; without it, an empty list
    // could pass for the wrong reason.
    return [sizes.length > 0, sizes.filter((name) => getComputedStyle(paper).getPropertyValue(name))];
  });

const along = (axis: "x" | "y", [x, y]: [number, number], length: number): [number, number] =>
  axis === "x" ? [x + length, y] : [x, y + length];

// Only the stacked studio case names a reset size. A double click there halves what the two
// neighbours have together, so 390 and 360 become 375 each, while the other boundaries return to
// their default share and so to the start.
test.each<Boundary>([
  { layout: "classic", zoom: 50, width: 1440, handle: "classic", pane: "workspace-abc-panel", axis: "x" },
  { layout: "classic", zoom: 120, width: 700, handle: "classic", pane: "workspace-abc-panel", axis: "y" },
  { layout: "studio", zoom: 50, width: 1440, handle: "rows", pane: "workspace-score-panel", axis: "y" },
  {
    layout: "studio",
    zoom: 120,
    width: 1000,
    handle: "bottom",
    pane: "studio-tracker-panel",
    axis: "y",
    reset: 375,
  },
])(
  "the boundary $handle moves by pointer and keys: $layout at $zoom % in $width pixels",
  async (boundary) => {
    const { layout, zoom, handle, axis } = boundary;
    const page = await openEditor({ width: boundary.width });
    await page.evaluate(
      ([layout, zoom]) => {
        window.modules.shell.setWorkspaceLayout(layout);
        window.modules.shell.setInterfaceZoom(zoom);
      },
      [layout, zoom] as const,
    );
    const start = await paneSize(page, boundary);
    await drag(page, boundary, 30);
    // Escape reaches the handle because the press has focused it. The release that follows finds
    // no drag and changes nothing.
    await page.keyboard.press("Escape");
    await page.mouse.up();
    expect(await paneSize(page, boundary)).toBe(start);

    await drag(page, boundary, 30);
    await page.mouse.up();
    // The mouse moves in pixels of the screen: 30 of them are 60 of the page at 50 %, and 25 at
    // 120 %.
    const dragged = start + (30 * 100) / zoom;
    expect(await paneSize(page, boundary)).toBe(dragged);
    expect(await inheritedSizes(page)).toEqual([true, []]);

    await page.keyboard.press(axis === "x" ? "ArrowRight" : "ArrowDown");
    await page.keyboard.press(axis === "x" ? "Shift+ArrowLeft" : "Shift+ArrowUp");
    expect(await paneSize(page, boundary)).toBe(dragged + 8 - 32);

    // A reload before the zoom is stored could bring the page back at another one, and the sizes
    // would no longer compare.
    await page.waitForFunction(
      (zoom) => localStorage.getItem("velmora-interface-zoom") === String(zoom),
      zoom,
    );
    await page.reload();
    expect(await paneSize(page, boundary)).toBe(dragged + 8 - 32);

    await page.locator(`#pane-split-${handle}`).dblclick();
    expect(await paneSize(page, boundary)).toBe(boundary.reset ?? start);
  },
);

// Sets neither layout nor zoom and relies on those the editor opens with: at 90 %, 90 pixels of
// the screen are 100 of the page.
test("a drag ends without effect when the window becomes too narrow for two columns", async () => {
  const boundary: Boundary = {
    layout: "classic",
    zoom: 90,
    width: 1000,
    handle: "classic",
    pane: "workspace-abc-panel",
    axis: "x",
  };
  const page = await openEditor({ width: 1000 });
  const start = await paneSize(page, boundary);
  await drag(page, boundary, 90);
  expect(await paneSize(page, boundary)).toBe(start + 100);
  await page.setViewportSize({ width: 700, height: 1000 });
  // The button is still down here, but the drag is over, so neither this move nor the release may
  // bring it back.
  await page.mouse.move(100, 400);
  await page.mouse.up();
  await page.setViewportSize({ width: 1000, height: 1000 });
  await expect.poll(() => paneSize(page, boundary)).toBe(start);
  // A cancelled drag settles the panes without writing, so the key must not even exist.
  expect(await page.evaluate(() => localStorage.getItem("velmora-pane-sizes-v1"))).toBe(null);
});
