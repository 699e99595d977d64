/*
 * Takes a two-bar tune through the export dialog in a real page, up to the saved file. The chord
 * first blocks the export until a way to settle polyphony is chosen. The tune is then replaced
 * while the dialog is open, and both the preview and the file must hold the new music.
 */
import { text } from "node:stream/consumers";
import { expect, test } from "vitest";
import { openEditor, saveExport } from "../../../../test/page";

test("a tune is fitted in the dialog, and leaves once its report was accepted", async () => {
  const page = await openEditor();
  await page.getByText("Ready — validation without rewriting").waitFor();
  const abc = "X:1\nT:A/B: test\nM:4/4\nL:1/4\nQ:1/4=100\nK:C\n[ce]2 d2|z4|]\n";
  const load = (abc: string) =>
    page.evaluate((abc) => window.modules.platform.services.library.loadDocument({ abc }), abc);
  await load(abc);
  await page.getByRole("button", { name: "Export", exact: true }).click();
  await page.getByRole("menuitem", { name: "Export ABC-YuE2" }).click();
  const dialog = page.getByRole("dialog", { name: "ABC-YuE2 export" });
  const create = dialog.getByRole("button", { name: "Export ABC-YuE2" });
  const status = dialog.getByRole("status");
  await expect.poll(() => status.textContent()).toMatch(/^Choose a monophonic source.* · Quarter beat 0$/);
  expect(await create.isDisabled()).toBe(true);

  await dialog.getByLabel("Polyphony").selectOption("Highest note at each attack");
  await expect.poll(() => status.textContent()).toBe("Validated; review the report");
  // Only the second note changes, so a "g" in the preview shows that the text was made from the
  // later tune.
  await load(abc.replace("d2", "g2"));
  await create.click();
  await expect.poll(() => dialog.locator("#yue2-abc").textContent()).toContain("=e16=g16|Z|");

  const file = await saveExport(page, async () => {
    await create.click();
    await page.getByLabel("I have reviewed the selected melodies and adaptations.").check();
  });
  // The slash and the colon of the title each become an underscore.
  expect(file.suggestedFilename()).toBe("A_B_ test-yue2.abc");
  expect(await text(await file.createReadStream())).toContain("V: Vocal\n=e16=g16|Z|\nV: Ins\nZ2|\n");
});
