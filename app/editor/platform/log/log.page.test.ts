/*
 * Tries the activity log in an opened editor page and compares the rows it has built. Messages are
 * queued with logDetails and then shown at once by flushConsoleLog, or batch by batch by the log's
 * own timer. The first and the last test flush and empty the view beforehand, so that rows from
 * the page's start don't mix with theirs.
 */
import { expect, test } from "vitest";
import { openEditor } from "../../../../test/page";

test("a flood of messages is shown in batches, and lost ones are told", async () => {
  const page = await openEditor();
  const rows = await page.evaluate(() => {
    const { flushConsoleLog, logDetails } = window.modules.platform;
    const view = document.getElementById("console");
    if (!view) throw new Error("The page has no log");
    flushConsoleLog();
    view.replaceChildren();
    // One message more than the 300 that may wait, so number 1 is lost. Number 2 becomes the
    // oldest one left, and its 5000 characters also try the cut after 4096.
    for (let number = 1; number <= 301; number += 1)
      logDetails(number === 2 ? "x".repeat(5000) : number, "fatal");
    flushConsoleLog();
    return [...view.children].map((row) => [row.className, row.textContent ?? ""] as const);
  });
  // One flush shows 60 rows: the notice and 59 entries, numbers 2 to 60.
  expect(rows).toHaveLength(60);
  expect(rows[0]).toEqual([
    "warn",
    "Activity log limited to 300 lines; 1 pending entries omitted. Full musical diagnostics remain available via Diagnostics.",
  ]);
  // The kind "fatal" was passed, but the row gets the class "info".
  expect(rows[1]?.[0]).toBe("info");
  expect(rows[1]?.[1]).toMatch(/\] x{4096}… \[console preview truncated\]$/);
  expect(rows[59]?.[1]).toMatch(/\] 60$/);
});

test("the log follows its end until the reader scrolls up, also when old rows leave", async () => {
  const page = await openEditor();
  const places = await page.evaluate(async () => {
    const { consoleLogState, logDetails } = window.modules.platform;
    const view = document.getElementById("console");
    if (!view) throw new Error("The page has no log");
    const frame = () => new Promise(requestAnimationFrame);
    view.style.cssText = "position:fixed;inset:0;height:200px;overflow:auto;z-index:99";
    const fill = async () => {
      for (let number = 0; number < 200; number += 1) logDetails(`Line ${number}`);
      while (consoleLogState.count > 0) await frame();
      // The scroll to the end comes two frames after a batch, so an empty queue alone is too early
      // to measure.
      for (let settling = 0; settling < 5; settling += 1) await frame();
    };
    const toEnd = () => Math.round(view.scrollHeight - view.clientHeight - view.scrollTop);
    await fill();
    await fill();
    const following = toEnd();
    // No message comes with the lower height, so here the resize observer of installLog has to
    // bring back the end.
    view.style.height = "100px";
    await frame();
    await frame();
    const lower = toEnd();
    view.scrollTop -= 500;
    await fill();
    return [view.childElementCount, following, lower, toEnd() > 400];
  });
  expect(places).toEqual([300, 0, 0, true]);
});

test("in another language a row shows its summary, with the English text behind it", async () => {
  const page = await openEditor();
  const rows = await page.evaluate(() => {
    const { flushConsoleLog, logDetails, refreshTranslatedLog, setInterfaceLanguage } =
      window.modules.platform;
    const view = document.getElementById("console");
    if (!view) throw new Error("The page has no log");
    flushConsoleLog();
    view.replaceChildren();
    logDetails("✓ Project exported: <b>all</b>", "ok");
    flushConsoleLog();
    const state = () => {
      const [summary, original] = ["span", "pre"].map((tag) => view.querySelector(tag)?.textContent);
      return [summary?.replace(/^\[.*?\] /, ""), original, view.querySelector("details")?.open];
    };
    const english = state();
    setInterfaceLanguage("fr", false);
    refreshTranslatedLog();
    // Opened by hand, to see that building the row anew keeps it open.
    view.querySelector("details")?.setAttribute("open", "");
    refreshTranslatedLog();
    return [english, state()];
  });
  expect(rows).toEqual([
    ["✓ Project exported: <b>all</b>", undefined, undefined],
    ["Exporté : Projet", "✓ Project exported: <b>all</b>", true],
  ]);
});
