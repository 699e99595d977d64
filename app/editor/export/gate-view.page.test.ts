/*
 * Drives the export dialog in a browser page, with key presses and one click instead of calls into
 * the view. Each test opens its own editor, waits for the ready message, starts a job through the
 * page's modules and then looks at what has the focus or what was saved.
 */
import { expect, test } from "vitest";
import { openEditor, saveExport } from "../../../test/page";

test("an export is named, translated and saved with the keyboard alone", async () => {
  const page = await openEditor();
  await page.getByText("Ready — validation without rewriting").waitFor();
  const dialog = page.getByRole("dialog", { name: "Your export" });
  const file = await saveExport(page, async () => {
    await page.evaluate(async () => {
      const { ABCMaintenance, exportService } = window.modules.exporting;
      await new Promise<void>((resolve) => {
        void ABCMaintenance.runExportJob("score.abc", async (job) => {
          // The listener is in place before resolve lets evaluate return; otherwise the language
          // change below could pass unheard and the job would wait forever.
          const changed = new Promise((resolve) =>
            document.addEventListener("velmora-language-change", resolve),
          );
          resolve();
          await changed;
          void exportService.requestExport(new Blob(["X:1"]), "Reel.abc", job);
        });
      });
    });
    await dialog.waitFor();
    await page.keyboard.press("Tab");
    // The name field already holds a proposal, so typing has to replace it rather than add to it.
    await page.keyboard.press("ControlOrMeta+a");
    await page.keyboard.type("My tune.abc");
    await page.evaluate(() => window.modules.platform.setInterfaceLanguage("ar"));
  });
  expect(file.suggestedFilename()).toBe("My tune.abc");
  expect(await page.evaluate(() => [document.body.inert, document.querySelector(".m15-overlay")])).toEqual([
    false,
    null,
  ]);
});

test("the dialog keeps the focus, and Escape gives the export up", async () => {
  const page = await openEditor();
  await page.getByText("Ready — validation without rewriting").waitFor();
  // A job whose promise never settles keeps the export unfinished for the whole test.
  await page.evaluate(
    () => void window.modules.exporting.ABCMaintenance.runExportJob("score.abc", () => new Promise(() => {})),
  );
  const focused = () =>
    page.evaluate(() => document.activeElement?.id || document.activeElement?.textContent);
  await expect.poll(focused).toBe("×");
  const visited: unknown[] = [];
  for (let press = 0; press < 4; press += 1) {
    await page.keyboard.press("Tab");
    visited.push(await focused());
  }
  // The disabled download button is no stop, so the fourth Tab wraps round to the cross.
  expect(visited).toEqual(["m15-export-name", "m15-promotion", "m15-export-cancel", "×"]);
  await page.locator("#m15-export-stage").click();
  await page.keyboard.press("Escape");
  expect(await page.evaluate(() => window.modules.exporting.ABCMaintenance.inspectExport())).toMatchObject({
    cancelled: true,
  });
});
