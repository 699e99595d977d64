/*
 * Runs the score pane in the real editor, from typed text to drawing, paging, options, playback
 * marks and print. Most tests begin with openTune, which loads a text and then starts to count
 * engravings; the expected counts show that changes are gathered into one drawing and that
 * needless ones are left out. Tests on paging rely on the cost of a text line, and tests on
 * playback on tempos that make a quarter note last a known time. Much of the drawing comes after a
 * delay, hence the polling.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { type OpenOptions, openEditor } from "../../../test/page";
import type { RAVIX as Package } from "../notation/page/ravix";

declare const RAVIX: typeof Package;

declare global {
  interface Window {
    engravings: number;
  }
}

const TUNE = "X:1\nT:Two lines\nL:1/4\nQ:1/4=60\nK:C\nCDEF|GABc|\ncBAG|z4|\n";
/** Each line costs 16. */
const LINE = "CDEF|GABc|\n";
/**
 * 112 lines cost 1792 and are still one drawing; 113 cost 1808 and come in pages, with 56 lines
 * (896) on a full one.
 */
const longTune = (lines: number) => `X:1\nL:1/4\nK:C\n${LINE.repeat(lines)}`;

async function openTune(abc: string, options?: OpenOptions): Promise<Page> {
  const page = await openEditor(options);
  await page.getByText("Ready — validation without rewriting").waitFor();
  await page.evaluate((abc) => {
    window.modules.platform.services.library.loadDocument({ abc });
    window.engravings = 0;
    // The counter is hooked in after loadDocument has returned, so that the expected numbers are
    // about what a test does afterwards. It counts on entry, which includes an engraving that
    // fails.
    const count = ({ name }: { name: string }) => {
      if (name === "renderScore") window.engravings += 1;
    };
    window.modules.recordCalls({ enter: count, leave: () => {} });
  }, abc);
  return page;
}

const engravings = (page: Page) => page.evaluate(() => window.engravings);

const notes = (page: Page) => page.locator("#score-surface .ravix-note");

test("what is typed is drawn when the typing pauses, and so is what is wrong with it", async () => {
  const page = await openTune(TUNE, { expectedErrors: /^L: requires a positive note length$/ });
  // The rest in the last measure is not among the notes: three measures of four make 12.
  expect(await notes(page).count()).toBe(12);
  // Lines count from 0, so this is the first line of music, behind five lines of header.
  await page.locator(".cm-line").nth(5).click();
  await page.keyboard.press("End");
  // Within the page, so that no busy machine makes a pause of it.
  await page.evaluate(async () => {
    for (const note of "dd") {
      document.execCommand("insertText", false, note);
      // The short wait lets the editor take each letter as an input of its own, yet is no pause in
      // the typing.
      await new Promise((resolve) => setTimeout(resolve));
    }
  });
  await expect.poll(() => notes(page).count()).toBe(14);
  // Two letters, one engraving: the first must not be drawn by itself.
  expect(await engravings(page)).toBe(1);

  // The line L:1/4 becomes L:1/0, which has no valid length and brings the message. With L:1/8 the
  // tune can be drawn again and has all its 14 notes.
  await page.locator(".cm-line").nth(2).click();
  await page.keyboard.press("End");
  await page.keyboard.press("Backspace");
  await page.keyboard.type("0");
  await page.getByText("Cannot render: L: requires a positive note length").waitFor();
  await page.keyboard.press("Backspace");
  await page.keyboard.type("8");
  await expect.poll(() => notes(page).count()).toBe(14);
});

test("a tune that an empty line cuts off says so in the place of its music", async () => {
  // In ABC an empty line ends a tune, so everything behind X:1 is cut off. The reason has to go
  // away as soon as a tune with music is loaded.
  const page = await openTune("X:1\n\nT:Pasted\n\nK:C\n\nCDEF|\n\nGABc|");
  const reason = page.locator("#paper").getByText("Line 2 is empty and ends the tune.");
  await reason.waitFor();
  await page.evaluate(() =>
    window.modules.platform.services.library.loadDocument({ abc: "X:1\nK:C\nCDEF|" }),
  );
  await reason.waitFor({ state: "detached" });
});

test("the score is drawn again for a new width only, and once", async () => {
  const page = await openTune(TUNE);
  const width = () => page.locator("#score-surface").evaluate((surface) => surface.clientWidth);
  const before = await width();
  // Two changes of the window follow each other closely; the count below allows one engraving for
  // both.
  await page.setViewportSize({ width: 1440, height: 800 });
  await page.setViewportSize({ width: 1600, height: 800 });
  await expect.poll(width).toBeGreaterThan(before + 50);
  expect(await engravings(page)).toBe(1);

  await page.locator("#paper").evaluate((paper) => {
    // Three widths and three resize events come within one script. Only the last width, 70%, is to
    // be drawn, which brings the count from 1 to 2.
    for (const share of [90, 80, 70]) {
      paper.style.maxWidth = `${share}%`;
      window.dispatchEvent(new Event("resize"));
    }
  });
  await expect.poll(width).toBeLessThan(before);
  expect(await engravings(page)).toBe(2);
});

test("music on one text line fills the pane at every scale", async () => {
  const measure = "DEFG ABcd|";
  // Both voices have 16 measures. The second has five notes and then rests for 3 and 8 measures,
  // so together they have 8 * 16 + 5 note heads, and a lost or doubled measure would change that
  // number.
  const page = await openTune(
    `X:1\n%%barnumbers 0\nL:1/8\nV:1\nV:2 clef=bass\nK:D\n` +
      `[V:1]${measure.repeat(8)}|:${measure.repeat(8)}|\n[V:2]${"D,8|".repeat(5)}Z3|Z8|]\n`,
  );
  const dialog = page.getByRole("dialog", { name: "Rendering options" });
  const drawnAt = async (scale: string) => {
    await page.getByRole("button", { name: "Options", exact: true }).click();
    await dialog.getByLabel("Score scale").fill(scale);
    await dialog.getByRole("button", { name: "Apply" }).click();
    return page.locator("#paper").evaluate((paper) => {
      const drawn = (name: string) => [...paper.querySelectorAll(`.ravix-${name}`)];
      // The right ends of the staves' top lines tell two things: how much of the pane stays empty
      // beside the longest, and whether all lines end at the same place.
      const ends = drawn("top-line").map((line) => line.getBoundingClientRect().right);
      const room = paper.getBoundingClientRect().right - Math.max(...ends);
      return {
        heads: drawn("notehead").length,
        firstMeasures: drawn("bar-number").map((number) => Number(number.textContent)),
        fits: paper.scrollWidth === paper.clientWidth && room < 45,
        isEven: Math.max(...ends) - Math.min(...ends) < 4,
      };
    });
  };
  const whole = { heads: 8 * 16 + 5, fits: true, isEven: true };
  // The first line has no number, so [9] means two lines of eight measures and [5, 9, 13] four
  // lines of four. A larger scale leaves less room and gives shorter lines.
  expect(await drawnAt("0.6")).toEqual({ ...whole, firstMeasures: [9] });
  expect(await drawnAt("1")).toEqual({ ...whole, firstMeasures: [5, 9, 13] });
  // At this scale the places of the breaks are left open; the notes and the fit still have to be
  // right.
  expect(await drawnAt("1.5")).toMatchObject(whole);
});

test("a long tune comes in pages", async () => {
  // The lines cost 1920 and make pages of 56, 56 and 8 lines, with 8 notes in each line.
  const page = await openTune(longTune(120));
  const pager = page.getByRole("group", { name: "Score page" });
  const field = pager.getByRole("spinbutton");
  await pager.getByText("Page 1/3").waitFor();
  expect(await pager.getByRole("button", { name: "Previous page" }).isDisabled()).toBe(true);
  expect(await notes(page).count()).toBe(56 * 8);

  await pager.getByRole("button", { name: "Next page" }).click();
  await pager.getByText("Page 2/3").waitFor();
  // A page that isn't a whole number is refused, and the field goes back to the page that is
  // shown.
  await field.fill("2.5");
  await field.press("Enter");
  expect(await field.inputValue()).toBe("2");
  await field.fill("3");
  await field.press("Enter");
  await pager.getByText("Page 3/3").waitFor();
  expect(await notes(page).count()).toBe(8 * 8);

  const type = async (place: "Home" | "End", text: string) => {
    await page.locator(".cm-content").first().focus();
    await page.keyboard.press(`ControlOrMeta+${place}`);
    await page.keyboard.type(text);
  };
  // The text ends with a line break, so these notes begin a line of their own. They belong to the
  // page that is shown, which stays.
  await type("End", "cdef|");
  await expect.poll(() => notes(page).count()).toBe(8 * 8 + 4);
  // This changes the header, above all music, so the pager turns to the first page; typing at the
  // end then has to bring the last one back.
  await type("Home", "%");
  await pager.getByText("Page 1/3").waitFor();
  await type("End", "gabc'|");
  await pager.getByText("Page 3/3").waitFor();
  // Turning the page isn't enough: the top of the note just typed has to be above the lower edge
  // of the pane.
  const [pane, last] = [await page.locator("#paper").boundingBox(), await notes(page).last().boundingBox()];
  expect(last?.y).toBeLessThan((pane?.y ?? 0) + (pane?.height ?? 0));

  const notation = page.locator("#editor-notation");
  // Tablature takes the place of the score, and the pager goes with it. The page has to be kept
  // until the score returns.
  await notation.selectOption("tab");
  expect(await pager.isVisible()).toBe(false);
  await notation.selectOption("score");
  await pager.getByText("Page 3/3").waitFor();
});

/** Elements of the first line, without their place on the page. */
const firstLine = (page: Page) =>
  page
    .locator("#score-surface .ravix-l0")
    .evaluateAll((elements) => elements.map((element) => element.outerHTML));

test("a page looks like the same music in a short tune", async () => {
  // The longest tune that is still one drawing. One more line brings it to 1808 and into pages,
  // while its first line has to keep the very same markup.
  const page = await openTune(longTune(112));
  const whole = await firstLine(page);
  // Two empty lists would be equal too, so the line must really have been found.
  expect(whole.length).toBeGreaterThan(10);
  expect(await page.locator(".score-page-controls").count()).toBe(0);
  await page.evaluate((abc) => window.modules.platform.services.library.loadDocument({ abc }), longTune(113));
  await page.getByText("Page 1/3").waitFor();
  expect(await firstLine(page)).toEqual(whole);
});

/** The lines of music in all that can be seen of them but their height on the page, and the texts around them. */
const drawn = (page: Page, surface: string) =>
  page.locator(surface).evaluate((surface) => ({
    lines: [...surface.querySelectorAll(".ravix-staff-wrapper")].map((line) =>
      [...line.querySelectorAll<SVGGraphicsElement>("path, text")].map((piece) => {
        const name = piece.closest("[data-name]")?.getAttribute("data-name");
        const text = ["x", "font-family", "font-size"].map((attribute) => piece.getAttribute(attribute));
        // The box of a text depends on its height on the page.
        const { x, width } = piece.matches("path") ? piece.getBBox() : { x: 0, width: 0 };
        // Places and widths are rounded to a tenth of a pixel, so that tiny differences in
        // reckoning don't count.
        return [name, piece.textContent, ...text, x.toFixed(1), width.toFixed(1)].join(" ");
      }),
    ),
    texts: [...surface.querySelectorAll(":is([class*=ravix-meta], .ravix-non-music) tspan")].map(
      (text) => text.textContent,
    ),
  }));

test("the pages of a tune look as it does in one drawing", async () => {
  // Much of this opens on one text line and closes on a later one: a slur, a tie, hairpins, a
  // trill, words held over several notes. Together with the changes of meter and the title inside
  // the tune, this gives a cut between two pages something to carry over.
  const phrase = [
    '"Am"cdefga|!<(!c6|(d6|Z|',
    "w:la-la la la la la la_",
    "g6|a6)|!<)!cdefga|!trill(!c6-|",
    "w:_ la- - - -",
    "c6|1 !trill)!d6|!~(!e6:|2 fgabc'd'|",
    "w:la",
    "M:2/4",
    "!~)!a4|Z|cdef|!>(!c4||",
    "M:3/4",
    "!>)!c6|(3cdecdef|\nT:Again",
  ];
  // A measure that is full of words makes them smaller in all lines.
  const words = `%%tripletfont Times 20\n(3cdecdef|\ncdefga|\nw:${"straightforwardness ".repeat(6)}\n`;
  // Sixteen rounds make the tune long enough for several pages. The crowded words come last, so
  // the first page has to know of a line that is drawn only on the last one.
  const music = `${phrase.join("\n")}\n`.repeat(16) + words;
  const abc =
    "X:1\nT:Waltz\nM:3/4\nL:1/8\nQ:1/4=90\nW:Behind\nV:1 stem=up style=x\nV:2 scale=0.6\nK:C\n" +
    `%%gchordfont Times 20\n%%vocalfont Helvetica 9\nV:1\n${music}V:2\n${music}`;
  const page = await openTune(abc);
  const pages = [await drawn(page, "#score-surface")];
  const next = page.getByRole("button", { name: "Next page" });
  // Goes on until the last page, where the button is disabled; the drawings are kept in page
  // order.
  while (await next.isEnabled()) {
    await next.click();
    pages.push(await drawn(page, "#score-surface"));
  }
  expect(pages.length).toBeGreaterThan(2);

  await page.evaluate((abc) => {
    const host = document.createElement("div");
    host.id = "whole";
    document.body.append(host);
    // The model for comparison is the whole text engraved at once, with the same parameters that
    // the pane uses.
    RAVIX.renderAbc(host, abc, window.modules.score.buildRenderParams());
  }, abc);
  const whole = await drawn(page, "#whole");
  // Put end to end, the pages must have each text as often as the whole drawing: no title is
  // repeated on a later page, and the words behind the tune come once.
  expect(pages.flatMap(({ texts }) => texts)).toEqual(whole.texts);
  expect(pages.flatMap(({ lines }) => lines)).toEqual(whole.lines);
});

test("render options are taken over together, or not at all", async () => {
  const page = await openTune(TUNE);
  const dialog = page.getByRole("dialog", { name: "Rendering options" });
  const width = () => page.locator("#score-surface").evaluate((surface) => surface.clientWidth);
  const open = () => page.getByRole("button", { name: "Options", exact: true }).click();
  const apply = () => dialog.getByRole("button", { name: "Apply" }).click();
  const before = await width();

  await open();
  await dialog.getByLabel("Staff width").fill("400");
  await dialog.getByRole("button", { name: "Cancel" }).click();
  await open();
  // What was typed before Cancel must not come back when the dialog opens again.
  expect(await dialog.getByLabel("Staff width").inputValue()).toBe("");
  await apply();
  // Applying options that haven't changed draws nothing.
  expect([await width(), await engravings(page)]).toEqual([before, 0]);

  await open();
  // A staff width of 150 is refused, and the dialog stays open so that it can be put right.
  await dialog.getByLabel("Staff width").fill("150");
  await apply();
  expect(await dialog.isVisible()).toBe(true);
  await dialog.getByLabel("Staff width").fill("400");
  await dialog.getByLabel("Tablature", { exact: true }).check();
  await dialog.getByLabel("Tablature instrument").selectOption("ukulele");
  await apply();
  expect(await dialog.isVisible()).toBe(false);
  // The surface is 30 pixels wider than the staff width that was asked for.
  expect(await width()).toBe(430);
  expect(await page.locator("#score-surface .ravix-tab-number").count()).toBe(12);
  // Staff width, tablature and instrument were changed together and cost one engraving; the
  // refused attempt cost none.
  expect(await engravings(page)).toBe(1);
});

test("each tune of a book is found in the text and in its drawing", async () => {
  // The book opens with a directive that belongs to no tune, and its second tune has no title, so
  // neither the list nor the places in the text can rely on them.
  const book = `%%titleleft true\n\nX:1\nT:First\nL:1/4\nQ:1/4=60\nK:C\nCDEF|GABc|\n\nX:2\nL:1/4\nQ:1/4=60\nK:C\nG A z B|\n`;
  const page = await openTune(book);
  const selector = page.locator("#tune-selector");
  expect(await selector.locator("option").allTextContents()).toEqual(["1 — First", "2 — Untitled"]);
  const measure = page.locator("#measure-display");
  // At 60 quarter notes a minute a measure takes 4 seconds, so second 5 lies in measure 2. The
  // second tune begins at measure 1 again.
  await page.evaluate(() => window.modules.editing.setPlaybackCursorSec(5));
  expect(await measure.textContent()).toBe("Measure 2");
  await selector.selectOption("1");
  expect(await measure.textContent()).toBe("Measure 1");
  expect(await page.locator("#bpm-display").textContent()).toBe("60");

  const shownAt = (seconds: number) =>
    page.evaluate((seconds) => {
      const { editing, score } = window.modules;
      // The selected tune is prepared before anything is painted, so that the marks belong to it
      // and not to the first tune of the book.
      score.prepareFollowForPlayback(editing.selectedModel());
      score.paintFollowAt(seconds);
      return {
        text: document.querySelector(".cm-playback-current")?.textContent ?? "",
        drawn: [...document.querySelectorAll("#paper .playback-current")].map((node) =>
          [...node.classList].find((name) => /^ravix-n\d/.test(name)),
        ),
        status: document.querySelector("#playback-status")?.textContent,
      };
    }, seconds);
  // G sounds from 0 to 1, A until 2, the rest until 3. The rest has a number among the drawn
  // elements and is marked as they are, and at second 9 the tune is long over.
  expect(await shownAt(1.5)).toEqual({ text: "A", drawn: ["ravix-n1"], status: "Playing" });
  expect(await shownAt(2)).toEqual({ text: "z", drawn: ["ravix-n2"], status: "Rest" });
  expect(await shownAt(9)).toEqual({ text: "", drawn: [], status: "End / gap" });
});

test("a note inside of which the tempo changes is marked as long as it sounds", async () => {
  // The tied quarters last 1, 1.2 and 1.5 seconds, so the note sounds until 3.7. It is drawn as
  // one note and has to stay marked at second 3, across both changes of tempo; at second 4 the d
  // sounds.
  const page = await openTune("X:1\nL:1/4\nQ:1/4=60\nK:C\nV:1 rhythm=exact\nc-[Q:1/4=50]c-[Q:1/4=40]c d|\n");
  const marked = await page.evaluate(() => {
    const { editing, score } = window.modules;
    score.prepareFollowForPlayback(editing.selectedModel());
    return [0.5, 1.5, 3, 4].map((seconds) => {
      score.paintFollowAt(seconds);
      return [...document.querySelectorAll("#paper .ravix-note")].map((note) =>
        note.matches(".playback-current"),
      );
    });
  });
  expect(marked).toEqual([
    [true, false],
    [true, false],
    [true, false],
    [false, true],
  ]);
});

test("the text of a chosen tune comes into sight", async () => {
  const page = await openTune(`${longTune(200)}\nX:2\nT:Second\nK:C\nCDEF|\n`);
  const title = page.locator(".cm-line", { hasText: "T:Second" });
  // The code editor keeps only the lines near the visible part in the document, so a count of 0
  // shows that the title is far out of sight.
  expect(await title.count()).toBe(0);
  await page.locator("#tune-selector").selectOption("1");
  await title.waitFor();
  // The cursor goes to the first line of music, not to the header of the tune.
  expect(await page.locator(".cm-activeLine").textContent()).toBe("CDEF|");
});

test("score and text scroll along with the music, and rest while nothing changes", async () => {
  const page = await openTune(longTune(60).replace("L:1/4", "L:1/4\nQ:1/4=60"));
  const paintAt = (seconds: number) =>
    page.evaluate(async (seconds) => {
      const { score } = window.modules;
      const changes: MutationRecord[] = [];
      const observer = new MutationObserver((records) => changes.push(...records));
      observer.observe(document.body, {
        subtree: true,
        childList: true,
        attributes: true,
        characterData: true,
      });
      score.paintFollowAt(seconds);
      // The records are taken at once and the observer is stopped before the next frames, so only
      // what the painting itself changed is counted, not what the scrolling sets off.
      changes.push(...observer.takeRecords());
      observer.disconnect();
      // What the scrolling sets off comes with the next frames.
      await new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done)));
      const cursor = document.querySelector("#playback-cursor")?.getBoundingClientRect();
      const pane = document.querySelector("#paper")?.getBoundingClientRect();
      const mark = document.querySelector(".cm-playback-current")?.getBoundingClientRect();
      const code = document.querySelector(".cm-scroller")?.getBoundingClientRect();
      // Only top and bottom are compared: it is about scrolling up and down.
      const isInside = (part?: DOMRect, whole?: DOMRect) =>
        part !== undefined && whole !== undefined && part.top >= whole.top && part.bottom <= whole.bottom;
      return { cursor: isInside(cursor, pane), mark: isInside(mark, code), changes: changes.length };
    }, seconds);
  await page.evaluate(() =>
    window.modules.score.prepareFollowForPlayback(window.modules.editing.selectedModel()),
  );

  // With a note a second the 60 lines last 480 seconds. The places are the beginning, the middle,
  // nearly the end, and a jump back to the start.
  for (const seconds of [0, 200, 470, 3]) {
    expect(await paintAt(seconds)).toMatchObject({ cursor: true, mark: true });
    await paintAt(seconds + 0.1);
    // All three times fall within the same note, so by now the painting must not touch the
    // document at all.
    expect(await paintAt(seconds + 0.2)).toMatchObject({ cursor: true, mark: true, changes: 0 });
  }
});

test("play right after an edit shows the new text before it sounds", async () => {
  const page = await openTune(TUNE, { sound: true });
  await page.locator(".cm-line").nth(5).click();
  await page.keyboard.press("Home");
  await page.keyboard.type("e");
  // Play is pressed without waiting for the new drawing. The 13 notes, and the mark on the typed e
  // in both text and score, show that the text was drawn before it began to sound.
  await page.click("#play-btn");
  await page.locator("#playback-status", { hasText: "Playing" }).waitFor();
  expect(await notes(page).count()).toBe(13);
  expect(await page.locator(".cm-playback-current").textContent()).toBe("e");
  expect(await page.locator("#paper .playback-current.ravix-n0").count()).toBe(1);

  // Another view comes and goes while the music plays on.
  await page.getByRole("button", { name: "Piano roll", exact: true }).click();
  await page.getByRole("button", { name: "Score", exact: true }).click();
  // The score has to be marked again when its view returns, without a new start of the music.
  await page.locator("#paper .playback-current").waitFor();
  await page.getByRole("button", { name: "Stop", exact: true }).first().click();
  await page.locator("#playback-status", { hasText: "Stopped" }).waitFor();
  // Stopping takes the marks out of the score and the text alike.
  expect(await page.locator(".playback-current, .cm-playback-current").count()).toBe(0);

  // The text follows a long line, and comes back from its end.
  await page.evaluate(() => {
    // All 60 measures stand on a single text line, far wider than the pane, so the text has to
    // scroll sideways to keep up; after Stop it returns to the left edge.
    window.modules.library.loadDocument({ abc: `X:1\nL:1/4\nK:C\n${"CDEF|".repeat(60)}\nG4|` });
    window.modules.editing.setPlaybackCursorSec(100);
    window.modules.platform.runCommand("playFromCursor");
  });
  const left = () => page.locator(".cm-scroller").evaluate(({ scrollLeft }) => scrollLeft);
  await expect.poll(left).toBeGreaterThan(1000);
  await page.getByRole("button", { name: "Stop", exact: true }).first().click();
  await expect.poll(left).toBe(0);
});

test("on paper stands the score alone", async () => {
  const page = await openEditor();
  const score = page.locator("#score-surface svg");
  await score.waitFor();
  await page.emulateMedia({ media: "print" });
  expect(await score.isVisible()).toBe(true);
  // Buttons, code and console are still in the document, but none of them may be visible in print.
  expect(await page.locator("button:visible, .cm-line:visible, #console:visible").count()).toBe(0);
});
