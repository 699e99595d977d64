/*
 * Drives the editor in a real browser to show that file dialogs and exports wait until full screen
 * has ended. Most tests put the page in full screen, choose a menu entry and then look at what the
 * gate let through. The others take away what the gate relies on: the full screen properties, a
 * click that still counts, or an exit that succeeds. Helpers enter full screen and choose the
 * import, so that each test differs only in its obstacle.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor } from "../../../test/page";

async function openInFullScreen(): Promise<Page> {
  const page = await openEditor();
  await page.getByText("Ready — validation without rewriting").waitFor();
  await enterFullScreen(page);
  return page;
}

const enterFullScreen = (page: Page) => page.evaluate(() => document.documentElement.requestFullscreen());
const isFullScreen = (page: Page) => page.evaluate(() => document.fullscreenElement !== null);

async function chooseImport(page: Page): Promise<void> {
  await page.getByRole("button", { name: "Import" }).click();
  await page.getByRole("menuitem", { name: "MIDI file" }).click();
}

test("a file dialog and an export wait until the page and a view's window have left full screen", async () => {
  const page = await openEditor();
  await page.locator("#score-surface svg").waitFor();
  await page.evaluate(() => {
    // A compact window has no full screen.
    window.modules.shell.compactWindows.on = false;
  });
  const opened = page.context().waitForEvent("page");
  await page.click("#detach-score");
  const view = await opened;
  await view.locator(".dock-view-button").waitFor();
  const both = () => Promise.all([page, view].map(isFullScreen));

  await enterFullScreen(view);
  await enterFullScreen(page);
  expect(await both()).toEqual([true, true]);
  // Listening starts before the click, or the chooser could open unnoticed.
  const chooser = page.waitForEvent("filechooser");
  await chooseImport(page);
  await chooser;
  // The gate opens the dialog only after leaving full screen in every document, so both must be
  // out by the time the chooser appears.
  expect(await both()).toEqual([false, false]);

  await enterFullScreen(view);
  await enterFullScreen(page);
  await page.getByRole("button", { name: "Export" }).click();
  await page.getByRole("menuitem", { name: "ABC" }).first().click();
  await page.locator("#m15-export").waitFor();
  expect(await both()).toEqual([false, false]);
});

test("a browser without full screen and without storage for the page opens files, too", async () => {
  const page = await openEditor({
    before: () => {
      for (const name of ["fullscreenElement", "fullscreenEnabled"]) {
        // Without the property each document reads as undefined, which the gate takes as not being
        // in full screen, and the action runs at once.
        Reflect.deleteProperty(Document.prototype, name);
      }
      Object.defineProperty(window, "sessionStorage", {
        get() {
          throw new DOMException("Access is denied", "SecurityError");
        },
      });
    },
  });
  await page.getByText("Ready — validation without rewriting").waitFor();
  const chooser = page.waitForEvent("filechooser");
  await chooseImport(page);
  await chooser;
});

test("when leaving has used up the click, a prompt asks for another", async () => {
  const page = await openInFullScreen();
  // Makes the click look used up, which sends a file dialog to the prompt instead of opening it
  // directly.
  await page.evaluate(() =>
    Object.defineProperty(navigator, "userActivation", { value: { isActive: false }, configurable: true }),
  );
  await chooseImport(page);
  const prompt = page.getByRole("dialog", { name: "Local file" });
  await prompt.waitFor();
  await page.keyboard.press("Escape");
  await expect.poll(() => prompt.count()).toBe(0);

  await enterFullScreen(page);
  await chooseImport(page);
  const chooser = page.waitForEvent("filechooser");
  await prompt.getByRole("button", { name: "Continue" }).click();
  await chooser;
  await expect.poll(() => prompt.count()).toBe(0);
  // Full screen was left twice, once for each import, but only the second prompt was confirmed, so
  // one action was resumed. Declining with Escape isn't a refusal: that counts failed exits.
  expect(await page.evaluate(() => Reflect.get(globalThis, "ABCFileActions").inspect())).toEqual({
    exits: 2,
    resumed: 1,
    refused: 0,
    pending: false,
  });
});

test("an export that can't leave full screen saves nothing and says why", async () => {
  const page = await openInFullScreen();
  await page.evaluate(() => {
    document.exitFullscreen = () => Promise.reject(new Error("no"));
  });
  const saved = await page.evaluate(() =>
    Reflect.get(globalThis, "ABCFileActions").run(() => {
      // If the gate let this through, the error would reject the call and fail the test, instead
      // of giving false.
      throw new Error("The action must not run");
    }),
  );
  expect(saved).toBe(false);
  await page.getByText("Exit full screen before accessing a local file.").waitFor();
});
