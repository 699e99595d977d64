import { buffer } from "node:stream/consumers";
import type { Download, Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor, saveExport } from "../../../test/page";

const latin1 = Buffer.from("X:1\r\nT:Grüße\r\nK:D\r\nV:1\r\nDEFG|\r\nV:2\r\nz4|\r\n", "latin1");

const bytes = async (file: Download) => buffer(await file.createReadStream());
const log = (page: Page, words: string) => page.locator("#console").getByText(words).last().waitFor();

async function importFile(page: Page, open: () => Promise<void>, name: string, data: Buffer) {
  const [chooser] = await Promise.all([page.waitForEvent("filechooser"), open()]);
  await chooser.setFiles({ name, mimeType: "", buffer: data });
}

test("a project, the library and an imported file leave the page whole and come back into another", async () => {
  const page = await openEditor();
  await log(page, "Ready");
  const entry = (menu: string, name: string) => async () => {
    await page.getByRole("button", { name: menu, exact: true }).first().click();
    await page.getByRole("menuitem", { name, exact: true }).click();
  };
  await importFile(page, entry("Import", "ABC file"), "gruss.abc", latin1);
  await log(page, "Empty voices removed: 1");
  await page.keyboard.press("Control+s");
  await log(page, "Saved and committed");

  const original = await saveExport(page, entry("Export", "Imported file"));
  expect(await bytes(original)).toEqual(latin1);
  const project = await bytes(await saveExport(page, entry("Export", "Project")));
  await page.getByRole("button", { name: "Library", exact: true }).click();
  const panel = page.locator("#lib-panel");
  const library = await bytes(
    await saveExport(page, () => panel.getByRole("button", { name: "Export" }).click()),
  );
  expect(JSON.parse(String(library)).projects).toMatchObject([
    { storageRevision: 1, abc: expect.stringContaining("T:Grüße") },
  ]);

  const other = await openEditor();
  other.on("dialog", (dialog) => void dialog.accept());
  await log(other, "Ready");
  await importFile(other, () => other.locator("#project-import-btn").click(), "p.velmora.json", project);
  const music = (from: Page) => from.evaluate(() => window.modules.editing.documentText());
  await expect.poll(() => music(other)).toBe(await music(page));
  await other.getByRole("button", { name: "Library", exact: true }).click();
  const otherPanel = other.locator("#lib-panel");
  await importFile(
    other,
    () => otherPanel.getByRole("button", { name: "Import" }).click(),
    "l.json",
    library,
  );
  await log(other, "Library imported");
  await otherPanel.getByText("Gr").click();
  await expect
    .poll(() => other.evaluate(() => window.modules.library.projectSnapshot().originalAsset?.name))
    .toBe("gruss.abc");
  // The list is drawn anew, and the keyboard goes on from the same place.
  await expect.poll(() => otherPanel.locator(".lib-item.active:focus").count()).toBe(1);

  // Escape closes one thing at a time.
  await otherPanel.locator(".lib-item.active").click({ button: "right" });
  const menu = other.locator("#ctx-lib");
  await menu.waitFor();
  await other.keyboard.press("Escape");
  expect([await menu.isVisible(), await otherPanel.isVisible()]).toEqual([false, true]);
});

test("what is typed after New goes into the new tune", async () => {
  const page = await openEditor();
  await log(page, "Ready");
  await page.getByRole("button", { name: "New", exact: true }).first().click();
  await page.keyboard.press("Control+End");
  await page.keyboard.type("A B c d|");
  expect(await page.evaluate(() => window.modules.editing.documentText())).toMatch(/A B c d\|$/);
});
