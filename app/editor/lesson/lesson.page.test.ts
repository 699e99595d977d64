import { text as textOf } from "node:stream/consumers";
import type { Page } from "playwright-core";
import { expect, onTestFinished, test } from "vitest";
import { openEditor, saveExport } from "../../../test/page";

const ABC = `X:1
T:A </SCRIPT> <!-- and $& title
M:2/4
L:1/4
Q:1/4=240
%%score 1 2
V:1 name="Right"
V:2 clef=bass name="Left"
K:C
V:1
|: c d :| [Q:1/4=480] Te2 | [CEG] a |]
w: one </script> two
V:2
|: C,2 :| G,2 | C,2 |]
`;
const ADDRESS = "http://lesson.test/";

/** Exports the tune through the menu and opens the file where there is no network. */
async function openLesson(abc: string, query = ""): Promise<Page> {
  const page = await openEditor({ sound: true });
  await page.locator("#export-lesson").waitFor({ state: "attached" });
  await page.evaluate((text) => window.modules.startup.ABCLaunch.run({ "abc-text": text }), abc);
  const file = await saveExport(page, () => page.locator("#export-lesson").dispatchEvent("click"));
  const html = await textOf(await file.createReadStream());
  expect(file.suggestedFilename()).toMatch(/-lesson\.html$/);
  // The clock of the editor's pages was moved for the export.
  const context = await page.context().browser()?.newContext();
  if (!context) throw new Error("The browser has gone");
  const lesson = await context.newPage();
  const asked: string[] = [];
  const errors: string[] = [];
  lesson.on("pageerror", (error) => errors.push(String(error)));
  onTestFinished(async () => {
    await context.close();
    expect({ asked, errors }).toEqual({ asked: [], errors: [] });
  });
  await lesson.route("**/*", (route) => {
    const url = route.request().url();
    if (url.startsWith(ADDRESS)) return route.fulfill({ contentType: "text/html", body: html });
    asked.push(url);
    return route.abort();
  });
  await lesson.goto(ADDRESS + query);
  return lesson;
}

const text = (page: Page, id: string) => page.locator(`#${id}`).textContent();

/** What is written where the followed voice's cursor stands. */
const markedMusic = (page: Page) =>
  page.evaluate((abc) => {
    const key = document.querySelector<SVGElement>(".lesson-cursor")?.dataset.noteKey ?? "";
    const [start, end] = key.split(":").map(Number);
    return abc.slice(start, end).trim();
  }, ABC);

test("an exported lesson plays, pauses, steps, loops and ends without the editor", async () => {
  const page = await openLesson(ABC);
  await expect.poll(() => text(page, "status")).toBe("Ready");
  expect(await text(page, "title")).toBe("A </SCRIPT> <!-- and $& title");
  // Two bars of half a second, one of them twice, then two at double speed.
  expect(await text(page, "clock")).toBe("00:00:00.0 / 00:00:01.5");

  await page.locator("#play").click();
  await expect.poll(() => text(page, "status")).toBe("Finished");
  expect(await text(page, "clock")).toBe("00:00:01.5 / 00:00:01.5");

  await page.locator("#stop").click();
  await page.locator("#mode").selectOption("step");
  for (const written of ["c", "d", "c", "d", "Te2", "[CEG]", "a"]) {
    // The score stays on what sounds, then moves on.
    await expect.poll(() => markedMusic(page)).toBe(written);
    await page.keyboard.press("Space");
  }
  await expect.poll(() => text(page, "status")).toBe("Finished");

  await page.locator("#mode").selectOption("play");
  await page.locator("#help").click();
  await page.locator("#command").fill("set --loop --loop-start 0.5 --loop-end 1");
  await page.keyboard.press("Enter");
  await page.keyboard.press("Escape");
  await page.locator("#play").click();
  await page.waitForTimeout(1000);
  expect(await text(page, "status")).toBe("Playback");
  await page.locator("#pause").click();
  const [position = ""] = ((await text(page, "clock")) ?? "").split(" / ");
  expect(position >= "00:00:00.5" && position <= "00:00:01.0").toBe(true);
});
