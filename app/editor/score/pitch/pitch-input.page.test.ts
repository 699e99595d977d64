/*
 * Drives the editor in a browser page: ABC text is loaded, note heads are worked with mouse and
 * keys, and the outcome is read back as source text and as the numbers of the lit heads. Each test
 * opens a page of its own. Heads are addressed by their place among the bound heads, counted from
 * 0, so a head that can't be bound shifts the numbers of those after it.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor } from "../../../../test/page";

/** Every selected note sounds, or would with a sound bank. */
const SILENCE = /without the sound bank/;

async function openTune(abc: string, expectedErrors = SILENCE): Promise<Page> {
  const page = await openEditor({ expectedErrors });
  await page.getByText("Ready —").waitFor();
  await load(page, abc);
  return page;
}

/**
 * The callback runs inside the page and can't see variables of this test, so the project is handed
 * over as an argument.
 */
async function load(page: Page, abc: string, tuneIndex = 0): Promise<void> {
  await page.evaluate(
    (project) => {
      window.modules.platform.services.library.loadDocument(project);
    },
    { abc, tuneIndex },
  );
  await page.locator("#score-surface svg").waitFor();
}

const source = (page: Page) => page.evaluate(() => window.modules.editing.documentText());

/**
 * A locator is looked up anew at each use, so it also finds the heads of an engraving that came
 * after an edit.
 */
const heads = (page: Page) => page.locator("[data-score-pitch]");
/**
 * A label reads like "Selected note: C"; the part after the colon is the pitch name.
 */
const names = (page: Page) =>
  heads(page).evaluateAll((all) => all.map((head) => head.getAttribute("aria-label")?.split(": ")[1]));
const lit = (page: Page) =>
  page
    .locator(".score-pitch-selected")
    .evaluateAll((all) => all.map((head) => Number(head.getAttribute("data-score-pitch"))));

const header = "X:1\nL:1/4\nK:C\n";

test("a press on a head selects the written note that it stands for", async () => {
  // In [C^C]D[EG]2 the two Cs share a step and are left out, so D is 0, E is 1 and G is 2.
  // Pressing 1 lights E alone, not its chord. With the tie, heads 3 and 4 belong to one note and
  // light together.
  const cases: [
    name: string,
    abc: string,
    found: string,
    pressed: number,
    selected: number[],
    tune?: number,
  ][] = [
    ["a tie over a bar line lights up whole", `${header}CDEF-|FGAB|`, "C D E F F G A B", 4, [3, 4]],
    ["a repeated note is one head", `${header}|:CD:|E2|`, "C D E", 1, [1]],
    ["two heads on one step can't be told apart", `${header}[C^C]D[EG]2|`, "D E G", 1, [1]],
    ["grace notes can't be chosen", `${header}{g}CDEF|`, "C D E F", 0, [0]],
    ["each voice has its own notes", `${header}V:1\nCDEF|\nV:2\nCDE^F|`, "C D E F C D E ^F", 4, [4]],
    [
      "a book's second tune",
      `%%staffsep 60\n\n${header}GABc|\n\nX:2\n${header.slice(4)}CDE-E|`,
      "C D E E",
      2,
      [2, 3],
      1,
    ],
  ];
  const page = await openTune(header);
  for (const [name, abc, found, pressed, selected, tuneIndex = 0] of cases) {
    await load(page, abc, tuneIndex);
    expect((await names(page)).join(" "), name).toBe(found);
    await heads(page).nth(pressed).click();
    expect(await lit(page), name).toEqual(selected);
  }
});

test("a note is raised and lowered by keys, wheel, button and drag, and stays selected", async () => {
  const page = await openTune(`${header}CDEF|GABc|`);
  // Cutting by the header's length also shows that no edit has changed the header's size.
  const music = async () => (await source(page)).slice(header.length);
  await heads(page).nth(1).focus();
  // D needs two semitones to become E; the pitch between them isn't checked.
  await page.keyboard.press("Alt+ArrowUp");
  await page.keyboard.press("Alt+ArrowUp");
  expect(await music()).toBe("CEEF|GABc|");
  await page.keyboard.press("Alt+Shift+ArrowDown");
  expect(await music()).toBe("CE,EF|GABc|");
  expect(await lit(page)).toEqual([1]);
  // The keyboard stays on the note through an undo.
  await page.keyboard.press("Control+z");
  expect([await music(), await lit(page)]).toEqual(["CEEF|GABc|", [1]]);
  await page.keyboard.press("Alt+Shift+ArrowDown");
  expect(await music()).toBe("CE,EF|GABc|");
  // So does a note that was clicked, with the keyboard on the score.
  await heads(page).nth(1).click();
  for (const key of ["Alt+ArrowUp", "Control+z", "Alt+ArrowDown", "Control+z"])
    await page.keyboard.press(key);
  expect([await music(), await lit(page)]).toEqual(["CE,EF|GABc|", [1]]);

  const raise = page.locator("#score-pitch-up");
  await raise.focus();
  // Enter on a focused button gives a click that carries the Shift key, so E, rises by an octave.
  // The focus has to stay on the button, so that it can be pressed again.
  await page.keyboard.press("Shift+Enter");
  expect(await music()).toBe("CEEF|GABc|");
  expect(await raise.evaluate((button) => document.activeElement === button)).toBe(true);
  await heads(page).nth(4).hover();
  await page.mouse.down();
  // Alt plays no part in the drag. It stays down for the wheel at the end, which edits only with
  // Alt.
  await page.keyboard.down("Alt");
  const box = await heads(page).nth(4).boundingBox();
  if (!box) throw new Error("The head isn't drawn");
  // Five pixels for each semitone, under an interface zoom of nine tenths.
  await page.mouse.move(box.x + 5, box.y + box.height / 2 - 18, { steps: 4 });
  // While the button is held only the head moves; the text changes on release. 18 pixels at a zoom
  // of 0.9 are 20 of the interface, or 4 semitones: G becomes B.
  expect(await music()).toBe("CEEF|GABc|");
  const dragged = await heads(page).nth(4).boundingBox();
  await page.mouse.up();
  expect(await music()).toBe("CEEF|BABc|");
  // The preview has to stand where the edit then draws the note, to within half a pixel.
  expect((await heads(page).nth(4).boundingBox())?.y).toBeCloseTo(dragged?.y ?? 0, 0);
  await page.mouse.wheel(0, 40);
  // Wheel events may arrive after the call returns, hence the polling. The lowered B is written as
  // a flat, which would hold to the bar's end, so the later B gets a natural sign.
  await expect.poll(music).toBe("CEEF|_BA=Bc|");
});

test("a pitch isn't changed in a text that has moved on, nor beyond the instruments", async () => {
  const refusals = /without the sound bank|^Note pitch|^The source changed/;
  const page = await openTune(`${header}CDEF|c'''''`, refusals);
  const told = (text: string) =>
    page.locator("#console > div", { hasText: text }).waitFor({ state: "attached" });
  await heads(page).last().focus();
  await page.keyboard.press("Alt+Shift+ArrowUp");
  await told("Note pitch is outside the MIDI range.");

  await page.locator(".cm-content").first().focus();
  await page.keyboard.press("Control+End");
  // Before the typing pauses: the next engraving lets go of the note.
  await page.evaluate(async () => {
    // Typing and click share one evaluate call so that little time passes between them. The
    // timeout of zero lets pending microtasks finish before the click.
    document.execCommand("insertText", false, " z");
    await new Promise((resolve) => setTimeout(resolve));
    document.querySelector<HTMLElement>("#score-pitch-up")?.click();
  });
  await told("The source changed; select the note again.");
  // The refused edit leaves just the typed rest behind.
  expect(await source(page)).toBe(`${header}CDEF|c''''' z`);
  expect(await page.locator("#score-pitch-up").isDisabled()).toBe(true);
});

test("on the second page of a long score a note is edited in place", async () => {
  const page = await openTune(`${header}${"CDEF GABc|\n".repeat(125)}`);
  const place = () => page.locator("#paper").evaluate((pane) => pane.scrollTop);
  await page.getByRole("button", { name: "Next page" }).click();
  expect(await place()).toBe(0);
  // Each line has eight notes, so head 202 is the third of its line, an E. A semitone makes it F,
  // which gives C D F F for heads 200 to 203. Clicking scrolls the head into view, so the place is
  // read only afterwards.
  await heads(page).nth(202).click();
  const before = await place();
  expect(before).toBeGreaterThan(0);
  await page.keyboard.press("Alt+ArrowUp");
  expect(await page.locator(".page-position").textContent()).toMatch(/^Page 2/);
  expect(await place()).toBe(before);
  expect(await lit(page)).toEqual([202]);
  expect((await names(page)).slice(200, 204)).toEqual(["C", "D", "F", "F"]);
});
