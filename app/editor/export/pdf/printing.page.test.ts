/*
 * Runs printing in a real browser page, where the print events are dispatched by hand and the
 * print medium is emulated. The event before printing puts a copy of the score into the page, the
 * medium decides whether the copy or the screen's own content is visible, and the event after
 * printing takes the copy away. The tests therefore keep to that order, and check both what is
 * printed and that the window gets back what it had.
 */
import { expect, test } from "vitest";
import { openReadyEditor } from "../../../../test/page";
import type { Annotation } from "../../state/annotations";

const FRAME = `%%textfont Times 16 box\n%%begintext\n${"%%la\n".repeat(14)}%%endtext\n`;
const TUNE = `X:1\nT:Song\nK:C\nCDEF|\n${FRAME}T:Refrain\n%%center slowly\nGABc|\ncBAG|]\n%%center Fine\n`;

test("the browser prints a picture for each line, with its marks and headings, and the screen stays as it is", async () => {
  const page = await openReadyEditor();
  const look = { type: "text", color: "#c00000", size: 14, auto: false, tuneIndex: 0, x: 0, y: 0 } as const;
  // The mark hangs on the first note of the second line of music, so it must be printed in that
  // line's picture.
  const anchor = { start: TUNE.indexOf("GABc"), dx: 0, dy: 35 };
  const annos: Annotation[] = [{ ...look, id: 1, text: "sing!", anchor }];
  await page.evaluate((project) => window.modules.platform.services.library.loadDocument(project), {
    abc: TUNE,
    annos,
  });
  const screen = () => page.locator("#paper").innerHTML();
  // Taken before any print event, to be compared with the markup after printing.
  const before = await screen();

  // The copy is in the page from here on, but must stay unseen until the medium changes.
  await page.evaluate(() => window.dispatchEvent(new Event("beforeprint")));
  expect(await page.locator("#printed-score").isVisible()).toBe(false);
  await page.emulateMedia({ media: "print" });
  const pictures = await page.locator(".score-wrap svg:visible").evaluateAll((all) =>
    all.map((picture) => ({
      staves: picture.querySelectorAll(".ravix-staff").length,
      texts: [...picture.querySelectorAll("text")].map(({ textContent }) => textContent),
    })),
  );
  // One entry for each strip from top to bottom. A text listed twice would mean that a
  // neighbouring strip had copied it, too.
  expect(pictures).toEqual([
    { staves: 0, texts: ["Song"] },
    { staves: 1, texts: [] },
    // Too high to stay with the music below it.
    { staves: 0, texts: ["la".repeat(14)] },
    { staves: 1, texts: ["Refrain", "slowly", "sing!"] },
    { staves: 1, texts: [] },
    { staves: 0, texts: ["Fine"] },
  ]);

  await page.emulateMedia({ media: "screen" });
  await page.evaluate(() => window.dispatchEvent(new Event("afterprint")));
  // A browser that only looks as if it printed makes the score as wide as the page meanwhile.
  await expect.poll(screen).toBe(before);

  // What follows the music stays on the screen, too.
  await page.evaluate(() => {
    const { editing, score } = window.modules;
    score.prepareFollowForPlayback(editing.selectedModel());
    score.paintFollowAt(1);
  });
  const cursor = page.locator("#playback-cursor");
  expect(await cursor.isVisible()).toBe(true);
  await page.emulateMedia({ media: "print" });
  expect(await cursor.isVisible()).toBe(false);
});

test("each window prints the score under the tune's title, whatever it shows", async () => {
  const page = await openReadyEditor();
  await page.evaluate((abc) => window.modules.platform.services.library.loadDocument({ abc }), TUNE);
  await page.click("#view-tk-btn");
  const detach = async (view: "pianoroll" | "score", content: string) => {
    // Waiting for the new window starts together with the call that opens it, so its event can't
    // be missed.
    const [opened] = await Promise.all([
      page.context().waitForEvent("page"),
      page.evaluate((view) => void window.modules.shell.detachView(view), view),
    ]);
    await opened.locator(content).waitFor();
    return opened;
  };
  const roll = await detach("pianoroll", "#piano-roll-wrap");
  const score = await detach("score", "#paper");
  // One window after the other: each must have its own title back before the next one prints.
  for (const view of [page, roll, score]) {
    const title = await view.title();
    await view.evaluate(() => window.dispatchEvent(new Event("beforeprint")));
    await view.emulateMedia({ media: "print" });
    // The tune has three lines of music, and a copy shown along with the screen's own score would
    // give more.
    expect(await view.locator(".ravix-staff:visible").count()).toBe(3);
    expect(await view.locator(":is(button, canvas, .tk-row):visible").count()).toBe(0);
    expect(await view.title()).toBe("Song");
    await view.evaluate(() => window.dispatchEvent(new Event("afterprint")));
    expect(await view.title()).toBe(title);
  }
});

test("a tune without notes prints nothing", async () => {
  const page = await openReadyEditor();
  await page.evaluate(() => window.modules.platform.services.library.loadDocument({ abc: "X:1\nK:C\n" }));
  await page.evaluate(() => window.dispatchEvent(new Event("beforeprint")));
  // Counts elements instead of asking for visibility: not even an empty copy may be put into the
  // page.
  expect(await page.locator("#printed-score").count()).toBe(0);
});
