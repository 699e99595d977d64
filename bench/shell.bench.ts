/** How long the page keeps musicians waiting: when it starts, at each key, for another language and for the log. */
import type { Page } from "playwright-core";
import { withBuiltEditor } from "./built-editor";

/**
 * An even number, so the last press is a Backspace: 20 letters go in, 20 come out, and the next
 * round starts from the same text.
 */
const KEYS = 40;
const ROUNDS = 5;

/** The least of some rounds: what else the computer does only adds to a time. */
async function least(measure: () => Promise<number>, rounds = ROUNDS): Promise<number> {
  const times: number[] = [];
  for (let round = 0; round < rounds; round += 1) times.push(await measure());
  return Number(Math.min(...times).toFixed(1));
}

/** Milliseconds of the page's own thread for one typed letter, from the key to the painted line. */
async function keyPress(page: Page, notes: number): Promise<number> {
  await page.evaluate((notes) => {
    const line = "CDEF GABc|cBAG FEDC|CDEF GABc|cBAG FEDC|\n";
    // A line has 32 notes, and a part of a line counts as a whole one: 100 notes become 4 lines
    // with 128 notes, 10,000 become 313 lines with 10,016.
    const abc = `X:1\nT:Long\nL:1/8\nK:C\n${line.repeat(Math.ceil(notes / 32))}`;
    window.modules.platform.services.library.loadDocument({ abc });
  }, notes);
  await page.locator(".cm-content").getByText("K:C").click();
  const debuggee = await page.context().newCDPSession(page);
  await debuggee.send("Performance.enable", { timeDomain: "threadTicks" });
  const threadTime = async () => {
    const { metrics } = await debuggee.send("Performance.getMetrics");
    // The protocol gives seconds, hence the 1000. Without the metric the result is NaN, which
    // shows in the table, where 0 would pass for a very quick key.
    return 1000 * (metrics.find(({ name }) => name === "ThreadTime")?.value ?? Number.NaN);
  };
  // The caret goes behind K:C, so the typed letter makes it K:Cm. That is C minor in ABC, so a
  // press changes the key of the whole tune, not a single note.
  await page.keyboard.press("End");
  const time = await least(async () => {
    // No redraw of the round before falls into this one.
    await page.waitForTimeout(700);
    const start = await threadTime();
    for (let key = 0; key < KEYS; key += 1) await page.keyboard.press(key % 2 ? "Backspace" : "m");
    // The mean of all presses, Backspace included: 200 ms of thread time for 40 presses are 5 ms a
    // key.
    return ((await threadTime()) - start) / KEYS;
  });
  await debuggee.detach();
  return time;
}

/** With a full library panel open. */
function switchLanguage(page: Page): Promise<number> {
  return page.evaluate(() => {
    const { el, setInterfaceLanguage } = window.modules.platform;
    const rows = Array.from({ length: 500 }, (_, number) => {
      const row = el("div", { class: "lib-item" });
      row.append(
        el("div", { class: "lib-item-title" }, `Tune ${number}`),
        el("div", { class: "lib-item-meta" }, `12/31/2026 · ${number} annotation(s)`),
        el("button", { type: "button", title: "Delete" }, "×"),
      );
      return row;
    });
    document.getElementById("lib-list")?.replaceChildren(...rows);
    document.getElementById("lib-panel")?.classList.add("active");
    // The rows are built and in place by now, so making them doesn't count.
    const start = performance.now();
    setInterfaceLanguage("de", false);
    // Asking for a box makes the browser lay out the page at once, so that work is done before the
    // clock is read again.
    document.body.getBoundingClientRect();
    const time = performance.now() - start;
    // Back to English after the clock is read, so that the next round has a language to change
    // again.
    setInterfaceLanguage("en", false);
    return time;
  });
}

function logMany(page: Page): Promise<number> {
  return page.evaluate(() => {
    const start = performance.now();
    for (let entry = 0; entry < 10_000; entry += 1) window.modules.platform.logDetails(`Entry ${entry}`);
    return performance.now() - start;
  });
}

await withBuiltEditor({ bank: true }, async (open) => {
  const start = await least(async () => {
    const { page, readyAfter } = await open();
    await page.context().close();
    return readyAfter;
  });
  const { page } = await open();
  // Each await ends before the next begins, so the three measurements share one page without
  // overlapping.
  const [short, middle, long] = [
    await keyPress(page, 100),
    await keyPress(page, 1000),
    await keyPress(page, 10_000),
  ];
  const language = await least(() => switchLanguage(page));
  const log = await least(() => logMany(page));
  await page.getByText("Entry 9999").last().waitFor();
  const rows = await page.locator("#console > *").count();
  console.table({
    "start to Ready": { ms: start, aim: 1500 },
    "a key in 100 notes": { ms: short, aim: 8 },
    "a key in 1,000 notes": { ms: middle, aim: 8 },
    "a key in 10,000 notes": { ms: long, aim: 8 },
    "another language, 500 projects listed": { ms: language, aim: 300 },
    [`10,000 entries for the log, ${rows} left`]: { ms: log, aim: 50 },
  });
  console.log(`A key in 10,000 notes costs ${(long / short).toFixed(1)} times one in 100.`);
});
