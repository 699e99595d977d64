/*
 * Drives the import in a browser, from choosing a file to the changed project. One score goes
 * through the same dialog three times, with more questions accepted each time: the first two
 * rounds must leave the project alone, and the third replaces it. Then a cut-off file must give a
 * message in the user's language and change nothing. The steps build on each other, because the
 * questions add up in one list and the project opened in the third round is what the broken file
 * is measured against.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor } from "../../../../test/page";
import { notes, partwise } from "./score-fixtures";

/**
 * Hands the bytes straight to the file input, so no file chooser of the system opens.
 */
async function choose(page: Page, name: string, buffer: Buffer): Promise<void> {
  const file = { name, mimeType: "application/xml", buffer };
  await page.locator("#f-xml").setInputFiles(file);
}

test("a score is opened once the user accepts what it loses, and a broken one says what is wrong", async () => {
  const page = await openEditor({ expectedErrors: /Invalid MusicXML/ });
  await page.getByText("Ready —").waitFor();
  // An edit, so that the project has unsaved changes to ask about.
  await page.evaluate(() => window.modules.editing.insABC("%"));
  // The time of the last change is blanked out, so two snapshots are equal when their content is.
  const project = () =>
    page.evaluate(() => ({ ...window.modules.library.projectSnapshot(), updatedAt: undefined }));
  const before = await project();
  const questions: string[] = [];
  /** How many questions get a yes. */
  let patience = 0;
  page.on("dialog", async (question) => {
    questions.push(question.message().split(" ", 4).join(" "));
    // With a patience of 1, the first question sees 1 and is accepted, and the second sees 0 and
    // is dismissed.
    await (patience-- > 0 ? question.accept() : question.dismiss());
  });

  const pedal = '<direction><direction-type><pedal type="start"/></direction-type></direction>';
  const head = '<?xml version="1.0" encoding="UTF-16"?><!DOCTYPE score-partwise [ ]>';
  const title = "<work><work-title>Scale in C\n“Facile”</work-title></work>";
  // In the replacement "$&" stands for the matched text, so the title lands in front of the part
  // list, which stays.
  const text = head + partwise([pedal + notes("C4 D4 E4 F4")]).replace("<part-list>", `${title}$&`);
  // Byte order mark and encoding agree with the XML declaration; the score also tests UTF-16 on
  // its way through the page.
  const score = Buffer.from(`\ufeff${text}`, "utf16le");
  await choose(page, "scale.musicxml", score);
  const dialog = page.locator("#m-xml");
  await dialog.getByText("MusicXML pedal is preserved in the original file").waitFor();
  expect(await dialog.getByLabel("Title").inputValue()).toBe("Scale in C “Facile”");
  await dialog.getByLabel("Title").fill("A <b>scale</b>");
  const confirm = dialog.getByRole("button", { name: "Import" });
  for (const accepted of [0, 1]) {
    patience = accepted;
    await confirm.click();
    // The first round ends after one question. The second adds two, which makes 3 in all.
    await expect.poll(() => questions.length).toBe(2 * accepted + 1);
  }
  // Turning down either question keeps the project and leaves the dialog open for another try.
  expect([await project(), await dialog.isVisible()]).toEqual([before, true]);

  patience = 2;
  await confirm.click();
  await page.getByText("MusicXML converted; original asset retained.").waitFor();
  expect(questions).toEqual([
    "This project has unsaved",
    "This project has unsaved",
    "The conversion has 1",
    "This project has unsaved",
    "The conversion has 1",
  ]);
  const opened = await project();
  expect(opened).toMatchObject({ title: "A <b>scale</b>", sourceFormat: "musicxml" });
  expect(opened.abc).toContain("\nC D E F |]\n");
  // The file is kept byte for byte, in UTF-16 with its mark, not as the text that was decoded from
  // it.
  expect(opened.originalAsset).toEqual({
    name: "scale.musicxml",
    type: "application/vnd.recordare.musicxml+xml",
    data: score.toString("base64"),
  });
  await page.locator("#diagnostics-panel").getByText("MusicXML pedal").waitFor();

  await page.locator("#ui-language").selectOption("fr");
  // 18 bytes are nine UTF-16 characters, so the document breaks off before its end.
  await choose(page, "broken.musicxml", score.subarray(0, -18));
  await page.getByText("Le fichier MusicXML est endommagé.").waitFor();
  expect([await dialog.isVisible(), await project()]).toEqual([false, opened]);
});
