/** Does a lesson of a long piece open as fast as one of a short piece, and stay out of the way while it plays? */
import type { Page } from "playwright-core";
import { withBuiltEditor } from "./built-editor";

const PLAYING_MS = 5000;
/** Turned forward and back, so that each is drawn anew. */
const LINES = 200;

await withBuiltEditor({ bank: true }, async (open) => {
  const { page } = await open();
  const measure = async (notes: number) => {
    const { html, seconds } = await exportLesson(page, notes);
    const lesson = await page.context().newPage();
    // Every request gets the exported page as its answer, so the lesson opens under an ordinary
    // web address without a server.
    await lesson.route("**/*", (route) => route.fulfill({ contentType: "text/html", body: html }));
    await lesson.goto("http://lesson.test/");
    // The page's clock starts with its navigation and goto waits for the load event, so the
    // present time is roughly what opening took.
    const opened = await lesson.evaluate(() => performance.now());
    // This has to come before the click on play, since only frames requested through the replaced
    // function are counted.
    await countFrames(lesson);
    await lesson.click("#play");
    await lesson.waitForTimeout(PLAYING_MS);
    // The expression runs in the page, where frames is a global. It picks the time that 95% of the
    // frames stay within: of 300 sorted frames, the one at index 285.
    const frame = await lesson.evaluate<number>(
      "frames.sort((a, b) => a - b)[Math.floor(frames.length * 0.95)]",
    );
    await lesson.click("#pause");
    const heap = await heapAfterTurning(lesson);
    await lesson.close();
    return {
      notes,
      "exported s": seconds.toFixed(2),
      "file KB": Math.round(html.length / 1024),
      "opened ms": Math.round(opened),
      "slow frame ms": frame.toFixed(1),
      "heap MB": Math.round(heap / 2 ** 20),
    };
  };
  await measure(100);
  console.table([await measure(100), await measure(1000), await measure(10_000)]);
});

function exportLesson(page: Page, notes: number) {
  return page.evaluate(async (notes) => {
    const { lesson, platform } = window.modules;
    // A line holds 32 notes and the count is rounded up to whole lines, so 100 notes become 4
    // lines with 128.
    const line = "DEFG ABcd|dcBA GFED|DEFG ABcd|dcBA GFED|\n".repeat(Math.ceil(notes / 32));
    platform.services.library.loadDocument({ abc: `X:1\nL:1/8\nQ:1/4=100\nK:D\n${line}` });
    const start = performance.now();
    const { html } = await lesson.ABCLesson.build();
    return { html, seconds: (performance.now() - start) / 1000 };
  }, notes);
}

/** Milliseconds that the page's own work takes in each frame. */
function countFrames(page: Page) {
  return page.evaluate(() => {
    const frames: number[] = [];
    // The original is kept before it is replaced, and bound because browsers refuse to run it
    // without its window.
    const request = window.requestAnimationFrame.bind(window);
    window.requestAnimationFrame = (run) =>
      request((now) => {
        const start = performance.now();
        run(now);
        frames.push(performance.now() - start);
      });
    Object.assign(window, { frames });
  });
}

async function heapAfterTurning(page: Page): Promise<number> {
  await page.evaluate((lines) => {
    const turn = (id: string) => document.getElementById(id)?.click();
    // Twenty clicks forward, then twenty back, five times over in 200 lines. A button that is not
    // there is passed over.
    for (let line = 0; line < lines; line += 1) turn(line % 40 < 20 ? "score-next" : "score-previous");
  }, LINES);
  const session = await page.context().newCDPSession(page);
  await session.send("HeapProfiler.collectGarbage");
  return (await session.send("Runtime.getHeapUsage")).usedSize;
}
