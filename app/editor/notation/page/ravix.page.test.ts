/*
 * Runs the global `RAVIX` inside the editor's page and checks what appears in the document. Each
 * test gets a page of its own from `openPaper`, with a text area, a place for warnings and one for
 * the score. Functions given to `page.evaluate` run in the browser and can't reach the variables
 * around them, so the music is passed in or written inside, and plain data comes back to be
 * compared. Where drawing or the cursor takes time, the tests wait for its result in the document.
 */
import { expect, test } from "vitest";
import { openReadyEditor } from "../../../../test/page";
import type { RAVIX as Package } from "./ravix";

/**
 * Only a type for the compiler: the import above is erased, and the value is the global of the
 * page.
 */
declare const RAVIX: typeof Package;

/** The editor's page with an empty place to draw into. */
async function openPaper() {
  const page = await openReadyEditor({ expectedErrors: /RAVIX error/ });
  await page.evaluate(() => {
    document.body.innerHTML = '<textarea id="text"></textarea><p id="warnings"></p><div id="score"></div>';
  });
  return page;
}

/**
 * Blank lines part the tunes. The first has two lines of music with four notes each, the first
 * line repeated; the expected times and note counts rest on that.
 */
const book = "X:1\nT:One\nL:1/4\nK:C\n|:CDEF:|\nGABc|\n\nX:2\nT:Two\nK:G\nG2|\n\nX:3\nT:Three\nK:C\nc|\n";

test("a book is drawn tune below tune, or one tune of it", async () => {
  const page = await openPaper();
  const drawn = await page.evaluate((abc) => {
    const all = RAVIX.renderAbc("score", abc, { add_classes: true });
    // Measured now, because the next `renderAbc` replaces these pictures.
    const pictures = [...document.querySelectorAll("#score svg")].map(
      (svg) => svg.getBoundingClientRect().top,
    );
    // A beat lasts 60,000 / 240 = 250 ms. Twelve beats are played, and the end counts as an event
    // too, so 13 times run from 0 to 3,000.
    const times = all[0]?.setTiming(240).map((event) => event.milliseconds);
    // `startingTune` counts from 0, so 1 picks "Two", and 3 lies behind the last tune.
    const [second, ...others] = RAVIX.renderAbc("score", abc, { startingTune: 1 });
    // The properties are worked out in this order, so the pictures for `second` are counted before
    // `beyond` draws again.
    return {
      titles: all.map((tune) => tune.metaText.title),
      isInOrder: pictures.length === 3 && pictures.every((top, index) => top > (pictures[index - 1] ?? -1)),
      times,
      second: [second?.metaText.title, others.length, document.querySelectorAll("#score svg").length],
      beyond: RAVIX.renderAbc("score", abc, { startingTune: 3 }),
    };
  }, book);
  expect(drawn).toEqual({
    titles: ["One", "Two", "Three"],
    isInOrder: true,
    // A bar played twice at 240 beats a minute, then another one.
    times: Array.from({ length: 13 }, (_, beat) => beat * 250),
    second: ["Two", 0, 1],
    beyond: [],
  });
});

test("a parsed tune is drawn as it is, after the caller has seen it", async () => {
  const page = await openPaper();
  const drawn = await page.evaluate((abc) => {
    const [tune] = RAVIX.parseOnly(abc);
    const element = document.getElementById("score");
    if (!tune || !element) throw new Error("Nothing to draw");
    const calls: unknown[] = [];
    // Without its first line the tune keeps just "GABc", hence the 4 noteheads expected. A second
    // parse of the text would bring back 8.
    const pageCopy = { ...tune, lines: tune.lines.slice(1) };
    const [result] = RAVIX.renderParsedForVelmora(
      element,
      pageCopy,
      {
        add_classes: true,
        tablature: [{ instrument: "guitar" }],
        // The length 1 shows that the tablature is already on the tune when the caller sees it;
        // the tune's index and the text follow.
        afterParsing: ({ tablatures }, ...others) => calls.push([tablatures?.length, ...others]),
      },
      abc,
    );
    // Compared in the browser, since objects lose their identity on the way out.
    return {
      calls,
      isSame: result === pageCopy && pageCopy.engraver !== undefined && tune.engraver === undefined,
      notes: element.querySelectorAll(".ravix-note .ravix-notehead").length,
    };
  }, book);
  expect(drawn).toEqual({ calls: [[1, 0, book]], isSame: true, notes: 4 });
});

test("measures are shared among lines by their width", async () => {
  const page = await openPaper();
  const lines = await page.evaluate(() => {
    const abc = `X:1\nL:1/8\nK:C\n${"CDEF GABc|".repeat(12)}\n`;
    const options = {
      staffwidth: 500,
      wrap: { preferredMeasuresPerLine: 3 },
    };
    const [tune] = RAVIX.renderAbc("score", abc, options);
    const [metrics] = RAVIX.tuneMetrics(abc);
    return [
      tune?.lines.length,
      metrics?.sections[0]?.measureWidths.length,
      document.querySelectorAll("#score svg").length,
    ];
  });
  // Twelve measures at three to a line make four lines, all in one picture.
  expect(lines).toEqual([4, 12, 1]);
});

test("a text area is drawn, its warnings are texts, and a click selects what is written", async () => {
  const page = await openPaper();
  await page.evaluate(() => {
    new RAVIX.Editor("text", { paper_id: "score", warnings_id: "warnings", indicate_changed: true });
  });
  expect(await page.textContent("#warnings")).toBe("No errors");

  // The markup in the unknown directive has to turn up in the warning as letters, without creating
  // an image.
  await page.fill("#text", "X:1\nK:C\n%%show <img src=x>\nabc|\n");
  await page.press("#text", "End");
  // Drawing follows the typing with a delay, so the note is waited for before anything is checked.
  await page.waitForSelector('#score [data-name="b"]');
  expect(await page.textContent("#warnings")).toContain("<img src=x>");
  expect(await page.locator("#warnings img").count()).toBe(0);
  expect(await page.getAttribute("#text", "class")).toBe("abc_textarea_dirty");

  // `force` skips Playwright's checks of whether the element can be clicked, such as another one
  // lying over it.
  await page.locator('#score [data-name="b"]').first().click({ force: true });
  const selected = await page.evaluate(() => {
    const area = document.querySelector("textarea");
    return area?.value.slice(area.selectionStart, area.selectionEnd);
  });
  expect(selected).toBe("b");
});

test("a cursor follows the music, and finished measures disappear", async () => {
  const page = await openPaper();
  await page.evaluate(() => {
    // One note to a measure and 100 ms to a beat keep the wait short.
    const [tune] = RAVIX.renderAbc("score", "X:1\nM:1/4\nL:1/4\nQ:600\nK:C\nC|D|\nE|F|\n", {
      add_classes: true,
    });
    const score = document.getElementById("score");
    if (tune && score) RAVIX.startAnimation(score, tune, { showCursor: true, hideFinishedMeasures: true });
  });
  // Waits for E, the first measure of the second line, to vanish; F after it must still be there.
  await page.waitForFunction(
    () => document.querySelector<SVGElement>(".ravix-l1.ravix-m0.ravix-note")?.style.display === "none",
  );
  const left = await page.evaluate(() => ({
    cursor: Number.parseFloat(document.querySelector<HTMLElement>(".ravix-cursor")?.style.left ?? ""),
    bars: [...document.querySelectorAll<SVGElement>(".ravix-bar")].map((bar) => bar.style.display),
    last: document.querySelector<SVGElement>(".ravix-l1.ravix-m1.ravix-note")?.style.display,
  }));
  expect(left).toEqual({ cursor: expect.any(Number), bars: ["", "", "", ""], last: "" });
  // A missing cursor gives NaN, which passes as a number above but fails here.
  expect(left.cursor).toBeGreaterThan(100);
});
