/** Takes the pictures of the guides from the running editor and one of its lessons, and reads the names of its controls. */
import { readFileSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { PICTURE } from "./guides.mjs";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
const guides = join(root, "app/editor/help/guides");
const tune = readFileSync(join(root, "docs/greensleeves.abc"), "utf8").trim();

/** The lesson has a drummer, too. */
const tuneWithDrums = `${tune.replace(/^%%score.*/m, "$& Drums")}
V:Drums clef=perc name="Drums"
%%MIDI channel 10
z | C,3 D,2 ^F, | C,^F,^F, D,3 | C,3 D,2 ^F, | C,^F,^F, D,3 |
`;

const LESSON_ADDRESS = "http://lesson.invalid/";

/** Milliseconds until everything is drawn. */
const SETTLED = 1000;

/** Picture → how the editor starts, and what is clicked then. @type {Record<string, [options: string, click?: string]>} */
const EDITOR = {
  editor: [""],
  studio: ["layout=studio"],
  dark: ["theme=graphite"],
  tablature: ["notation=tab&tab-instrument=guitar6"],
  annotations: ["", "#ann-btn"],
  "piano-roll": ["view=pianoroll", "#pr-help-btn"],
  tracker: ["view=tracker", "#tk-help-btn"],
  voices: ["", "#voices-btn"],
  sound: ["", "#m17-sound-open"],
  library: ["", "[data-hook=hook-17]"],
  "module-export": ["", "#export-xm"],
};

/** Picture → options of the lesson's address, and what is clicked then. @type {Record<string, [options: string, click?: string]>} */
const LESSON = {
  "lesson-focus": [""],
  "lesson-recorder": ["instrument=recorder"],
  "lesson-tab": ["notation=tab"],
  "lesson-drums": ["voice=Drums"],
  "lesson-console": ["console=1"],
  "lesson-status": ["mode=step", "#next"],
};

/** @param {import("playwright-core").Browser} browser @param {string} address of the editor */
export async function takeGuidePictures(browser, address) {
  for (const [name, [options, click]] of Object.entries(EDITOR)) {
    const page = await openEditor(browser, address, tune, options);
    await take(page, name, click);
    await page.close();
  }
  const page = await openEditor(browser, address, tuneWithDrums);
  const lesson = await exportLesson(page);
  await page.close();
  for (const [name, [options, click]] of Object.entries(LESSON)) {
    const page = await browser.newPage({ viewport: PICTURE });
    await page.route(`${LESSON_ADDRESS}**`, (route) =>
      route.fulfill({ contentType: "text/html", body: lesson }),
    );
    await page.goto(`${LESSON_ADDRESS}?${options}`);
    await page.locator("#title", { hasText: "Greensleeves" }).waitFor();
    await take(page, name, click);
    await page.close();
  }
}

/** @param {import("playwright-core").Browser} browser @param {string} address of the editor */
export async function listControls(browser, address) {
  const page = await openEditor(browser, address, tune);
  const names = await controlsInEveryLanguage(page);
  writeFileSync(join(guides, "content/controls.json"), `${JSON.stringify(names, null, 2)}\n`);
  await page.close();
}

/** With nothing stored. @param {import("playwright-core").Browser} browser @param {string} address @param {string} abc */
async function openEditor(browser, address, abc, options = "") {
  const page = await browser.newPage({ viewport: PICTURE });
  await page.goto(`${address}#${options}&abc-text=${encodeURIComponent(abc)}`);
  await page.locator(".cm-content", { hasText: "Greensleeves" }).waitFor();
  return page;
}

/** @param {import("playwright-core").Page} page @param {string} name @param {string} [click] */
async function take(page, name, click) {
  await page.waitForTimeout(SETTLED);
  // Some controls stand in closed menus.
  if (click) await page.locator(click).dispatchEvent("click");
  await page.waitForTimeout(SETTLED);
  const session = await page.context().newCDPSession(page);
  const { data } = await session.send("Page.captureScreenshot", { format: "webp", quality: 80 });
  writeFileSync(join(guides, "pictures", `${name}.webp`), data, "base64");
}

/** The text of the lesson's file. The countdown before the download passes at once. @param {import("playwright-core").Page} page */
async function exportLesson(page) {
  await page.clock.install();
  await page.locator("#export-lesson").dispatchEvent("click");
  await page.locator("#m15-export[aria-busy=false]").waitFor();
  const review = page.locator("#m15-export-review");
  if (await review.isVisible()) await review.check();
  await page.clock.fastForward(5000);
  const [file] = await Promise.all([
    page.waitForEvent("download"),
    page.locator("#m15-export-download").click(),
  ]);
  return readFileSync(await file.path(), "utf8");
}

/** Language → names, in the order of the English ones. @param {import("playwright-core").Page} page */
async function controlsInEveryLanguage(page) {
  const picker = page.locator("#ui-language");
  const codes = await picker
    .locator("option")
    .evaluateAll((options) => options.map((option) => option.getAttribute("value") ?? ""));
  /** @type {Record<string, string[]>} */
  const names = {};
  // English comes last, and stays.
  for (const code of codes.toReversed()) {
    await picker.selectOption(code);
    await page.waitForTimeout(SETTLED);
    names[code] = await page.evaluate(controlNames);
  }
  const english = names.en ?? [];
  const places = english
    .map((_, place) => place)
    .filter(
      (place) => /\p{L}{2}/u.test(english[place] ?? "") && english.indexOf(english[place] ?? "") === place,
    )
    .sort((one, other) => (english[one] ?? "").localeCompare(english[other] ?? "", "en"));
  return Object.fromEntries(codes.map((code) => [code, places.map((place) => names[code]?.[place])]));
}

/** Runs in the page. Icons before a name and numbers behind it aren't part of it; shortcuts are. */
function controlNames() {
  const controls = document.querySelectorAll(
    "button:not(#app-brand), input:not([type=file]), select, textarea",
  );
  return [...controls].map((control) => {
    const label = control.closest("label") ?? document.querySelector(`label[for="${control.id}"]`);
    const words = (label ?? control).cloneNode(true);
    if (words instanceof Element) for (const field of words.querySelectorAll("select, input")) field.remove();
    const text =
      control.getAttribute("aria-label") ?? (label || control.matches("button") ? words.textContent : "");
    const name = /\p{L}{2}|[\p{Script=Han}\p{Script=Hangul}]/u.test(text ?? "")
      ? text
      : control.getAttribute("title");
    return (name ?? "")
      .replace(/^[\p{So}\p{M}\s]+|\s*[(（][\d/]+[)）]|\s*[:：]\s*\d+$/gu, "")
      .trim()
      .replace(/\s+/g, " ");
  });
}
