import { text as textOf } from "node:stream/consumers";
import { type Browser, chromium, type Page } from "playwright-core";
import { expect, inject, onTestFinished, test } from "vitest";
import { openEditor, saveExport } from "../../../test/page";
import { findBrowser } from "../../../tools/places.mjs";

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

let exported: Promise<string> | undefined;
let shared: Promise<Browser> | undefined;

/** The file as it leaves the editor's menu. */
async function exportLesson(): Promise<string> {
  const page = await openEditor({ sound: true });
  await page.locator("#export-lesson").waitFor({ state: "attached" });
  await page.evaluate((text) => window.modules.startup.ABCLaunch.run({ "abc-text": text }), ABC);
  const file = await saveExport(page, () => page.locator("#export-lesson").dispatchEvent("click"));
  expect(file.suggestedFilename()).toMatch(/-lesson\.html$/);
  return textOf(await file.createReadStream());
}

interface Opening {
  /** Behind the address, from "?" on. */
  query?: string;
  /** Runs in the page before its own scripts. */
  before?: () => void;
  change?: (html: string) => string;
  browser?: Browser;
}

/** Opens the file where there is no network. */
async function openLesson({ query = "", before, change = (html) => html, browser }: Opening = {}) {
  exported ??= exportLesson();
  const body = change(await exported);
  shared ??= chromium.connect(inject("browser"));
  const context = await (browser ?? (await shared)).newContext();
  const page = await context.newPage();
  const asked: string[] = [];
  const errors: string[] = [];
  page.on("pageerror", (error) => errors.push(String(error)));
  onTestFinished(async () => {
    await context.close();
    expect({ asked, errors }).toEqual({ asked: [], errors: [] });
  });
  await page.route("**/*", (route) => {
    const url = route.request().url();
    if (url.startsWith(ADDRESS)) return route.fulfill({ contentType: "text/html", body });
    asked.push(url);
    return route.abort();
  });
  if (before) await page.addInitScript(before);
  await page.goto(ADDRESS + query);
  return page;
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
  const page = await openLesson();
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

test("an exercise waits for every note of a chord, from keys and from a MIDI instrument", async () => {
  const page = await openLesson({
    query: "?mode=keyboard&start=1.125#lang=fr",
    before: () => {
      const port = Object.assign(new EventTarget(), { id: "1", name: "Piano", state: "connected" });
      const access = Object.assign(new EventTarget(), { inputs: new Map([["1", port]]) });
      Object.assign(navigator, { requestMIDIAccess: async () => access });
      Object.assign(window, {
        playMidi: (...data: number[]) =>
          port.dispatchEvent(Object.assign(new Event("midimessage"), { data })),
      });
    },
  });
  await expect.poll(() => text(page, "expected")).toBe("Attendu: C4 + E4 + G4");
  await page.keyboard.press("c");
  await page.keyboard.press("z");
  await page.keyboard.press("x");
  expect(await text(page, "errors")).toBe("Erreurs: 1");
  expect(await text(page, "status")).toBe("Fausse note · D4");
  expect(await page.locator("#score .lesson-error").textContent()).toBe("×1");
  await page.keyboard.press("b");
  await expect.poll(() => text(page, "expected")).toBe("Attendu: A5");

  await page.locator("#mode").selectOption("midi");
  await page.locator("#connect").click();
  await expect.poll(() => text(page, "status")).toBe("Prêt · MIDI");
  await page.evaluate("playMidi(0x90, 81, 0)");
  expect(await text(page, "expected")).toBe("Attendu: A5");
  await page.evaluate("playMidi(0x90, 81, 90)");
  await expect.poll(() => text(page, "status")).toBe("Terminé");
});

test("a lesson says what keeps it from starting, and speaks all languages", async () => {
  const damaged = await openLesson({
    query: "?lang=de",
    change: (html) => html.replace('"characters":', '"characters":1'),
  });
  expect(await text(damaged, "status")).toBe("Nicht verfügbar: Invalid lesson payload");
  expect(await damaged.locator("button:enabled").count()).toBe(0);

  const page = await openLesson({ query: "?volume=200" });
  expect(await text(page, "console-output")).toContain("Unavailable: Invalid number: volume");
  const empty = await page.evaluate(() => {
    const { apply } = (window as unknown as { ABCLessonPlayer: { apply(changes: object): void } })
      .ABCLessonPlayer;
    const languages = [...document.querySelectorAll<HTMLOptionElement>("#lang option")].map(
      ({ value }) => value,
    );
    return languages.flatMap((lang) => {
      apply({ lang });
      const labels = document.querySelectorAll(
        "[data-i18n], [data-instrument-label], [data-glyph], #notation option",
      );
      return [...labels].filter(({ textContent }) => !textContent).map(({ id }) => `${lang} ${id}`);
    });
  });
  expect(empty).toEqual([]);
  expect(await page.locator("html").getAttribute("dir")).toBe("rtl");
});

test("a browser that wants a click first gets one, and then plays", async () => {
  const executablePath = findBrowser();
  const browser = await chromium.launch({ ...(executablePath && { executablePath }) });
  onTestFinished(() => browser.close());
  const page = await openLesson({ browser, query: "?autoplay=1" });
  await page.waitForTimeout(2500);
  expect(await text(page, "status")).toBe("Click to enable audio or MIDI");
  await page.locator("#play").click();
  await expect.poll(() => text(page, "status")).toBe("Finished");
});
