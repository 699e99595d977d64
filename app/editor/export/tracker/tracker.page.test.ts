/*
 * Drives the export dialogs in a browser page, catches the module that each one saves and reads it
 * back with the validator of its format. The report that the page keeps of its last export is
 * compared as well, since it tells which mode was really used. Each test stays on one page
 * throughout, so its later steps depend on the document and language set before.
 */
import { buffer } from "node:stream/consumers";
import type { Locator, Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor, saveExport } from "../../../../test/page";
import { validate } from "./mod-format";
import { validate as validateXm } from "./xm-format";

async function openEntry(page: Page, entry: string): Promise<void> {
  await page.getByRole("button", { name: "Export", exact: true }).click();
  await page.getByRole("menuitem", { name: entry }).click();
}

/**
 * The click is handed over as a function, so saveExport decides when it happens and can be
 * listening for the download by then.
 */
async function create(page: Page, button: Locator) {
  const file = await saveExport(page, () => button.click());
  return { name: file.suggestedFilename(), bytes: await buffer(await file.createReadStream()) };
}

test("a tune becomes a ProTracker module, and one with too many notes at once a mix of its sound", async () => {
  const page = await openEditor({ sound: true });
  // Waits for the entry to exist, not to be visible.
  await page.locator("#export-mod").waitFor({ state: "attached" });
  const dialog = page.getByRole("dialog", { name: "ProTracker MOD export" });
  const button = dialog.getByRole("button", { name: "Create MOD" });
  // Asks the page anew at each call, because every export replaces the report.
  const report = () => page.evaluate(() => window.modules.exporting.ABCMOD.lastReport);

  await openEntry(page, "Export MOD (ProTracker)");
  const patterns = await create(page, button);
  expect(patterns.name).toBe("Trio.mod");
  expect(validate(patterns.bytes)).toMatchObject({ storedNoteTriggers: 24, bytes: patterns.bytes.length });
  expect(await report()).toMatchObject({ mode: "native", noteTriggers: 24, fallbackReason: null });

  // Five notes at once are one more than ProTracker's four voices, so the automatic mode has to
  // fall back to the mix.
  await page.evaluate(() =>
    window.modules.platform.services.library.loadDocument({ abc: "X:1\nT:Chord\nL:1/4\nK:C\nC[CEGBd]|\n" }),
  );
  await openEntry(page, "Export MOD (ProTracker)");
  const mix = await create(page, button);
  expect(mix.name).toBe("Chord-rendered.mod");
  expect(validate(mix.bytes).samples).toBeGreaterThan(1);
  expect(await report()).toMatchObject({ mode: "rendered", fallbackReason: { code: "modPolyphony" } });
});

test("a tune becomes an XM module from a dialog that follows the language", async () => {
  const page = await openEditor({ sound: true });
  await page.locator("#export-xm").waitFor({ state: "attached" });
  await openEntry(page, "Export XM (FastTracker II)");
  await page.getByRole("combobox", { name: "XM export — choose the representation" }).selectOption("auto");
  // The language changes while the dialog is open. The box must then be found by its French label
  // and still hold the earlier choice.
  await page.evaluate(() => window.modules.platform.setInterfaceLanguage("fr"));
  const choice = page.getByRole("combobox", { name: "Export XM — choisir la représentation" });
  expect(await choice.inputValue()).toBe("auto");
  await choice.selectOption("simplified");
  const module = await create(page, page.getByRole("button", { name: "Créer le XM" }));
  expect(module.name).toBe("Trio-simplified.xm");
  expect(validateXm(module.bytes)).toMatchObject({ notes: 24, bytes: module.bytes.length });
  const report = () => page.evaluate(() => window.modules.exporting.ABCXM.lastReport);
  expect(await report()).toMatchObject({ mode: "simplified" });

  // Back to English first, as openEntry looks for English names.
  await page.evaluate(() => window.modules.platform.setInterfaceLanguage("en"));
  await openEntry(page, "Export XM (FastTracker II)");
  await page.locator("#r104-xm-mode").selectOption("techniques");
  await page.getByLabel("XM channel budget").selectOption("8");
  // Only this switch is turned off; the report must show the delay still on.
  await page.getByRole("checkbox", { name: "Chord arpeggios (0xy)" }).uncheck();
  const arrangement = await create(page, page.getByRole("button", { name: "Create XM" }));
  expect(arrangement.name).toBe("Trio-tracker.xm");
  expect(await report()).toMatchObject({ channels: 8, techniqueOptions: { arpeggio: false, delay: true } });
});
