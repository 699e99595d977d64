/*
 * Drives the editor in a browser through its menus, keys and dialogs, and checks both the screen
 * and what is stored. Most steps go on after the click that starts them, so the tests wait for a
 * line in the page's console or poll until a value is right. `window.modules` gives them the state
 * that no element shows, and lets them fill the database directly. Exported files are held as
 * buffers, which is how they get from one page to another.
 */
import { buffer } from "node:stream/consumers";
import type { Download, Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor, openReadyEditor, saveExport } from "../../../test/page";

/**
 * In Latin-1 "ü" and "ß" are one byte each, which is not valid UTF-8, so the import must find the
 * right encoding. Voice 2 holds only a rest, and that makes it the one empty voice that the import
 * reports as removed.
 */
const latin1 = Buffer.from("X:1\r\nT:Grüße\r\nK:D\r\nV:1\r\nDEFG|\r\nV:2\r\nz4|\r\n", "latin1");

const bytes = async (file: Download) => buffer(await file.createReadStream());
/**
 * The same words can stand in the console more than once. `last()` takes the newest line, but a
 * line from an earlier step also satisfies the wait.
 */
const log = (page: Page, words: string) => page.locator("#console").getByText(words).last().waitFor();

/**
 * The wait for the file chooser starts before `open` clicks, otherwise the event could pass
 * unheard. That is why callers hand over a function and not a click already under way.
 */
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
  // Compared byte for byte: the exported file still has its encoding, its line ends and the voice
  // that was removed from the music.
  expect(await bytes(original)).toEqual(latin1);
  const project = await bytes(await saveExport(page, entry("Export", "Project")));
  await page.getByRole("button", { name: "Library", exact: true }).click();
  const panel = page.locator("#lib-panel");
  const library = await bytes(
    await saveExport(page, () => panel.getByRole("button", { name: "Export" }).click()),
  );
  // One save gives revision 1, and the readable title shows that the Latin-1 bytes were decoded
  // correctly.
  expect(JSON.parse(String(library)).projects).toMatchObject([
    { storageRevision: 1, abc: expect.stringContaining("T:Grüße") },
  ]);

  const other = await openEditor();
  // Without a listener Playwright dismisses dialogs, which would answer every confirmation with
  // no.
  other.on("dialog", (dialog) => void dialog.accept());
  await log(other, "Ready");
  await importFile(other, () => other.locator("#project-import-btn").click(), "p.velmora.json", project);
  const music = (from: Page) => from.evaluate(() => window.modules.editing.documentText());
  // Setting the file returns before the project is loaded, so the text is polled until it equals
  // that of the first page.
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
  // The first Escape has closed the menu but must leave the panel open.
  expect([await menu.isVisible(), await otherPanel.isVisible()]).toEqual([false, true]);

  // The menu takes the keyboard, and the project gets it back with its new name.
  for (const key of ["Shift+F10", "ArrowDown", "Enter"]) await other.keyboard.press(key);
  // With `:focus` in the selector, `fill` waits until the dialog has given its field the keyboard.
  // It replaces the old title as a whole.
  await other.locator("#rename-input:focus").fill("Zum Abschied");
  await other.keyboard.press("Enter");
  await expect.poll(() => otherPanel.locator(".lib-item:focus").textContent()).toContain("Zum Abschied");
  // Once the only project is deleted, no row is left to take the focus, so `showRows` gives it to
  // the search field.
  for (const key of ["Shift+F10", "End", "Enter"]) await other.keyboard.press(key);
  await expect.poll(() => other.locator("#lib-search:focus").count()).toBe(1);
});

test("what is typed after New goes into the new tune, and words are saved that stand in their field only", async () => {
  const page = await openEditor();
  await log(page, "Ready");
  await page.getByRole("button", { name: "New", exact: true }).first().click();
  // Moves the cursor behind the new tune's header, so that the notes are added at its end.
  await page.keyboard.press("Control+End");
  await page.keyboard.type("A B c d|");
  await page.keyboard.type("\nw: one");
  await page.evaluate(() => window.modules.platform.runCommand("toggleLyrics"));
  await page.getByLabel("Lyrics 1").click();
  await page.keyboard.press("End");
  await page.keyboard.type(" two");
  // As it happens whenever the score is drawn.
  await page.evaluate(() => window.modules.editing.syncLyricsFromABC());
  // " two" was typed in the lyrics field only. The save has to fetch it from there, and the sync
  // before it must not have put the old words back.
  await page.keyboard.press("Control+s");
  await log(page, "Saved and committed");
  await page.keyboard.type(" three");
  const texts = await page.evaluate(async () =>
    (await window.modules.library.dbAll()).map((record) => record.abc),
  );
  // The pattern ends at the end of the whole text, so " three", typed after the save, must not be
  // in the record. The field below still shows it.
  expect(texts).toEqual([expect.stringMatching(/A B c d\|\nw: one two$/)]);
  expect(await page.getByLabel("Lyrics 1").inputValue()).toMatch(/one two three$/);
});

test("the list stays under the pointer while projects are opened, saved and deleted, also in another tab", async () => {
  const page = await openReadyEditor();
  await page.evaluate(async () => {
    const { library, platform } = window.modules;
    await library.buildLibraryDB();
    // All hundred records are added through one store, and the request for the count is what gets
    // returned and waited for.
    await library.dbRequest("readwrite", (store) => {
      for (let number = 100; number < 200; number++) {
        // The remainder gives zero, one or two repeats: 102 has none, 100 one, 101 two. Rows thus
        // differ in height, while three-digit numbers keep the order by title the same as by
        // number.
        const title = `Reel ${number}${" with a long name".repeat(number % 3)}`;
        store.add({ abc: `X:1\nT:${title}\nK:C\nC|\n\nX:2\nT:Jig ${number}\nK:C\nD|`, title });
      }
      return store.count();
    });
    platform.runCommand("toggleLibrary");
  });
  const rows = page.locator(".lib-item");
  // A wheel would let it glide on.
  await rows.first().waitFor();
  await page.locator("#lib-list").evaluate((list) => list.scrollBy(0, 3000));
  const shown = () =>
    page.evaluate(async () => {
      // Rows get their own heights when they are first drawn, which moves those below.
      for (let frame = 0; frame < 4; frame++) await new Promise(requestAnimationFrame);
      const list = document.getElementById("lib-list")?.getBoundingClientRect() ?? new DOMRect();
      const row = document.elementFromPoint(list.x + 50, list.y + 200)?.closest(".lib-item");
      return { x: list.x + 50, y: list.y + 200, title: row?.querySelector(".lib-item-title")?.textContent };
    });
  // Accepts 130 to 199, which proves that the list has really scrolled away from its top.
  await expect.poll(async () => (await shown()).title).toMatch(/Reel 1[3-9]/);
  const { x, y, title = "" } = await shown();
  await page.mouse.dblclick(x, y);
  await expect.poll(() => page.locator("#tune-info").textContent()).toContain(title);
  // A double click normally selects a word, and here it must not.
  expect(await page.evaluate(() => String(getSelection()))).toBe("");
  await page.keyboard.press("Control+s");
  await log(page, "Saved and committed");
  // Opening and saving have both updated the list, yet the same project is still at the same
  // point.
  expect((await shown()).title).toBe(title);

  const questions: string[] = [];
  page.on("dialog", (dialog) => {
    questions.push(dialog.message());
    void dialog.accept();
  });
  const row = rows.filter({ hasText: title });
  await row.getByRole("button").click();
  await row.waitFor({ state: "detached" });
  const next = (await shown()).title ?? "";
  expect(questions).toEqual([`${title}\n\nDelete this saved project? This cannot be undone.`]);
  // Characters 5 to 7 of the title are its number. When "Reel 150" is deleted, "Reel 151" must
  // move up to the pointer.
  expect(next).toMatch(`Reel ${Number(title.slice(5, 8)) + 1}`);

  // A page of the same context shares its database, as a second tab does.
  const other = await page.context().newPage();
  await other.goto(page.url());
  await log(other, "Ready");
  await other.evaluate(async () => {
    const records = await window.modules.library.dbAll();
    await window.modules.library.deleteRecord(records[0]?.id ?? 0);
  });
  // One project was deleted here and one in the other tab, which leaves 98 of 100. This list
  // learns of the second without any action of its own.
  await expect.poll(() => rows.count()).toBe(98);
  // By the title of a tune that isn't the book's.
  await page.locator("#lib-search").fill("jig 17");
  // "Jig 170" to "Jig 179" make ten, found in lower case by the second tune of each book.
  await expect.poll(() => rows.count()).toBe(10);
});
