/*
 * Takes one export through two saves, with `answer` playing the desktop program by sending the
 * event that `installDesktopPage` waits for.
 */
import { expect, test } from "vitest";
import { openEditor, saveExport } from "../../../test/page";

test("an export stays open when its save is cancelled in the desktop program, and ends when it is saved", async () => {
  const page = await openEditor({ before: () => Object.assign(window, { VEZErivoro: {} }) });
  const answer = (outcome: string) =>
    page.evaluate(
      (detail) => document.dispatchEvent(new CustomEvent("velmora-save-outcome", { detail })),
      outcome,
    );
  await saveExport(page, async () => {
    await page.getByRole("button", { name: "Export", exact: true }).first().click();
    await page.getByText("ABC text", { exact: true }).click();
  });
  const save = page.locator("#m15-export-download");
  await answer("cancelled");
  await expect.poll(() => save.isEnabled()).toBe(true);

  // A listener for the outcome takes one event and is gone, so this second save needs an answer of
  // its own.
  await save.click();
  await answer("saved");
  await expect.poll(() => save.isVisible()).toBe(false);
});
