/*
 * Drives the toolbar in a real page with keys and clicks, and reads the outcome from roles, ARIA
 * states and the focused element. The first test goes through a palette, a menu with its dialog, a
 * pair of toggle keys and a view change in one page, so each step starts from what the step before
 * left. The second runs once for each panel beside the workspace.
 */
import { expect, test } from "vitest";
import { openEditor, openReadyEditor } from "../../../test/page";

test("buttons say what is on and what is open, and get the focus back from what closes", async () => {
  const page = await openEditor();
  const open = (name: string) => page.getByRole("button", { name, exact: true, expanded: true });

  await page.getByRole("button", { name: "Palette" }).press("Enter");
  // The state follows from a MutationObserver after the key press, hence the wait.
  await open("Palette").waitFor();
  await page.locator("#note-palette [title=Close]").press("Enter");
  expect(await open("Palette").count()).toBe(0);
  expect(await page.evaluate(() => document.activeElement?.textContent)).toBe("Palette");

  await page.getByRole("button", { name: "Export" }).press("Enter");
  await open("Export").waitFor();
  await page.getByRole("menuitem", { name: "ABC text" }).press("Enter");
  await page.getByRole("dialog", { name: "Your export" }).press("Escape");
  expect(await open("Export").count()).toBe(0);
  expect(await page.evaluate(() => document.activeElement?.textContent)).toBe("Export");

  await page.getByRole("button", { name: "Annotate", exact: true }).press("Enter");
  await page.getByRole("button", { name: "Staccato" }).press("Enter");
  await page.getByRole("button", { name: "Staccato", pressed: true }).waitFor();
  // `count` reads at once and does not wait, so it must come after the wait for Staccato.
  expect(await page.getByRole("button", { name: "Selection", pressed: true }).count()).toBe(0);

  await page.getByRole("button", { name: "Piano roll" }).click();
  await page.locator(".pr-legend-item").first().waitFor();
  expect(await open("Legend").count()).toBe(1);
});

test.each([
  ["Library", "lib-panel"],
  ["Voices", "voice-panel"],
])("the keyboard goes into the panel of %s, and Escape takes it back", async (name, panel) => {
  const page = await openReadyEditor({ height: 700 });
  await page.evaluate(() => window.modules.shell.setWorkspaceLayout("studio"));
  const button = page.getByRole("button", { name, exact: true });
  await button.press("Enter");
  // Matches only while an input inside the panel has the focus, so waiting for it is itself the
  // check.
  const input = page.locator(`#${panel} input:focus`);
  await input.waitFor();
  // Menu and transport are still in sight.
  expect(await page.evaluate(() => scrollY)).toBe(0);
  // The key bubbles from the input to the panel, whose listener clicks the button.
  await input.press("Escape");
  await page.getByRole("button", { name, exact: true, expanded: false }).waitFor();
  expect(await button.evaluate((button) => button === document.activeElement)).toBe(true);
});
