/*
 * Drives the real editor in a browser to check that views move into windows of their own and come
 * back without loss. Each test records the order of the named elements first, detaches views
 * through their buttons, and compares the order again once they are docked. The checks reach into
 * the page through window.modules, because the music and the bookkeeping stay there while the view
 * is elsewhere. Results that arrive later are polled for, not read once.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor } from "../../../../test/page";

/** An edited note is heard as well, for which these pages have no sounds. */
async function openReadyEditor(compact: boolean): Promise<Page> {
  const page = await openEditor({ expectedErrors: /without the sound bank|Could not open the view/ });
  // Set before any view is detached, since detachView reads it to choose between a compact window
  // and a popup.
  await page.evaluate((on) => {
    window.modules.shell.compactWindows.on = on;
  }, compact);
  await page.locator("#score-surface svg").waitFor();
  return page;
}

/** Clicks the button that moves a view, and gives the new window. */
async function detach(page: Page, button: string): Promise<Page> {
  // The wait begins before the click; a window that opened at once would otherwise be missed.
  const opened = page.context().waitForEvent("page");
  await page.click(button);
  const view = await opened;
  // The window opens empty and is filled afterwards, so its dock button shows that the document
  // has been built.
  await view.locator(".dock-view-button").waitFor();
  return view;
}

/** Every element of the panes that has a name, in its order. */
const order = (page: Page) =>
  page.evaluate(() => [...document.querySelectorAll(".app [id]:not(svg *)")].map(({ id }) => id).join(" "));

/**
 * Sizes of the collections that track windows: views that are away, documents in use, and frames
 * still due. With every view docked, one document remains.
 */
const bookkeeping = (page: Page) =>
  page.evaluate(() => {
    const { entries, documents, frames } = window.modules.platform.viewWindows;
    return [entries.size, documents.size, frames.size];
  });

const noteTimes = (page: Page) =>
  page.evaluate(() => window.modules.pianoRoll.prData?.notes.map(({ time }) => time));

// Both kinds of window go through the same steps, as they differ only in how they are opened.
test.each([
  ["popup", false],
  ["compact window", true],
])(
  "in a %s the score can be edited, speaks the page's language, and comes back whole",
  async (_, compact) => {
    const page = await openReadyEditor(compact);
    const before = await order(page);
    const view = await detach(page, "#detach-score");
    await page.getByText("View open in a separate window.").waitFor();

    // The key is pressed in the detached window, but the changed text is read from the main page,
    // which owns the music.
    await view.locator("[data-score-pitch]").first().focus();
    await view.keyboard.press("Alt+ArrowUp");
    await expect.poll(() => page.evaluate(() => window.modules.editing.documentText())).toContain("^c d e f");

    // The language is chosen in the main page and must reach the other window too, including the
    // right-to-left direction of Arabic.
    await page.selectOption("#ui-language", "ar");
    expect(
      await view.evaluate(() => [
        document.title,
        document.documentElement.dir,
        document.documentElement.lang,
      ]),
    ).toEqual([expect.stringMatching(/ — Velmora$/), "rtl", "ar"]);
    await view.getByText("إرجاع العرض").waitFor();
    await page.getByRole("button", { name: "الانتقال إلى العرض المنفصل", exact: true }).waitFor();
    await page.selectOption("#ui-language", "en");

    // The window may be gone before the click has ended.
    await Promise.allSettled([view.click(".dock-view-button")]);
    await expect.poll(() => view.isClosed()).toBe(true);
    await page.locator("#paper svg").waitFor();
    expect(await order(page)).toBe(before);
    // The count of frames is left out, as one may still be waiting at this moment.
    expect((await bookkeeping(page)).slice(0, 2)).toEqual([0, 1]);
  },
);

test("two views have windows while the page shows the third, until all are brought back", async () => {
  const page = await openReadyEditor(false);
  const before = await order(page);
  await detach(page, "#detach-score");
  await page.click("#view-tk-btn");
  const tracker = await detach(page, "#detach-tracker");
  await page.click("#view-pr-btn");
  const visible = () =>
    page.evaluate(() => [
      document.querySelector("#view-title")?.textContent,
      document.querySelector("#piano-roll-wrap")?.checkVisibility(),
      [...document.querySelectorAll(".detached-placeholder")].filter((place) => place.checkVisibility())
        .length,
    ]);
  // Score and tracker have both left placeholders, but none shows, because the page displays the
  // piano roll.
  expect(await visible()).toEqual(["Piano roll", true, 0]);

  const written = await noteTimes(page);
  const failure = "Add a voice before entering notes";
  await tracker.locator("#tk-scroll").focus();
  // Logged from the main page, the message must appear in the tracker's window, which has just
  // received the focus.
  await page.evaluate((text) => window.modules.platform.logDetails(text, "warn"), failure);
  await tracker.getByText(failure).waitFor();
  await tracker.locator(".tk-note").first().hover();
  await tracker.mouse.down();
  expect(await tracker.getByText(failure).count()).toBe(0);
  // The mouse button is never let go, so the drag is still open when the window closes below.
  await tracker.mouse.move(300, 500, { steps: 3 });
  expect(await noteTimes(page)).not.toEqual(written);

  // A window that the user closes gives its view back as well, and what was being dragged there.
  await tracker.close({ runBeforeUnload: true });
  // A close that runs the unload handlers doesn't wait for the window to go, hence the poll.
  await expect.poll(() => page.evaluate(() => window.modules.platform.isViewDetached("tracker"))).toBe(false);
  // Docking cancels the open drag, which puts the notes back at their former times.
  expect(await noteTimes(page)).toEqual(written);
  await page.click("#view-score-btn");
  // The score is still away, so its placeholder is the one that shows.
  expect(await visible()).toEqual(["Score", false, 1]);
  await page.evaluate(() => window.modules.shell.dockAllViews());
  expect(await order(page)).toBe(before);
  expect(page.context().pages()).toHaveLength(1);
});

test("a window that can't be opened or reached leaves the view in its place", async () => {
  const page = await openReadyEditor(false);
  const before = await order(page);
  await page.evaluate(() => {
    // A popup blocker makes window.open return null. The view is then refused before any element
    // has moved.
    window.open = () => null;
  });
  await page.click("#detach-score");
  await page.getByText("The browser blocked this window. Allow popups for Velmora.").waitFor();

  await page.evaluate(() => {
    const view = document.createElement("iframe");
    document.body.append(view);
    // The frame lends a real window whose document can't be read. Opening thus succeeds and the
    // failure comes while the view is being moved, which takes the error path of moveToWindow.
    const unreachable = new Proxy(view.contentWindow ?? window, {
      get(target, name) {
        if (name === "document") throw new Error("Out of reach");
        const value = Reflect.get(target, name);
        // Native window methods reject a proxy as their receiver, so they are bound to the real
        // window.
        return typeof value === "function" ? value.bind(target) : value;
      },
    });
    window.open = () => unreachable;
  });
  await page.click("#detach-score");
  await page.getByText("Could not open the view; it remains in the main window. Out of reach").waitFor();
  expect(await order(page)).toBe(before);
  // The last frame may still be due.
  await expect.poll(() => bookkeeping(page)).toEqual([0, 1, 0]);
});
