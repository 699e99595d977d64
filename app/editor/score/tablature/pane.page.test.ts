/*
 * Drives the editor in a browser page to check when tablature replaces the score, what it shows
 * and what is remembered. The tests load a short song through the page's own library, then act
 * through the controls, the text or `window.modules`, and read the result from the DOM. What the
 * notation control changes is drawn at once and read directly; changes of the text are awaited or
 * polled.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { type OpenOptions, openEditor } from "../../../../test/page";

/**
 * At one quarter note a second, the melody begins notes at 0, 2 and 4 s. The part after & is an
 * overlay that sounds along with C,4.
 */
const SONG = `X:1
L:1/4
Q:1/4=60
K:C
V:1 name="Melody"
E,2[E,B,E]2|c4|
V:2 name="Drums" clef=perc
%%MIDI channel 10
C,D,C,D,|C,4 & z2F,2|
`;

async function openSong(options: OpenOptions = {}, song = SONG): Promise<Page> {
  const page = await openEditor({ expectedErrors: /positive note length/, ...options });
  await page.getByText("Ready — validation without rewriting").waitFor();
  // The function runs in the browser and can't reach variables here, so the text goes along as an
  // argument.
  await page.evaluate((abc) => window.modules.platform.services.library.loadDocument({ abc }), song);
  return page;
}

const tablature = (page: Page) => page.locator("#editor-tablature");
const numbers = (page: Page) => tablature(page).locator(".tab-note").allTextContents();

test("tablature stands in the place of the score, and gives way to what is wrong with the text", async () => {
  const page = await openSong();
  const notation = page.locator("#editor-notation");
  const score = page.locator("#paper");
  await notation.selectOption("tab");
  // E, is 52 and cheapest at fret 2 of string 2: 2 × 0.15 = 0.3, against 1.05 at fret 7 of string
  // 1. In the chord, B, and E are open strings; c is 72, fret 8 of the highest string.
  expect(await numbers(page)).toEqual(["2", "2", "0", "0", "8"]);
  expect([await tablature(page).isVisible(), await score.isVisible()]).toEqual([true, false]);

  await page.getByText("L:1/4").click();
  await page.keyboard.press("End");
  await page.keyboard.press("Backspace");
  await page.keyboard.type("0");
  await page.getByText("Cannot render: L: requires a positive note length").waitFor();
  expect(await tablature(page).isVisible()).toBe(false);
  // The pane that came back for it has had time to draw again.
  await page.waitForTimeout(400);
  expect(await page.locator("#console > div", { hasText: "positive note length" }).count()).toBe(1);
  await page.keyboard.press("Backspace");
  await page.keyboard.type("4");
  await tablature(page).waitFor();

  await page.getByText("E,2[E,B,E]2|c4|").click();
  await page.keyboard.press("End");
  await page.keyboard.type("F,|");
  // F, is 53, three frets above the open string at 50. The new text is read and drawn later, hence
  // the poll.
  await expect.poll(() => numbers(page)).toContain("3");
  await notation.selectOption("score");
  expect([await tablature(page).isVisible(), await score.isVisible()]).toEqual([false, true]);
  expect(await score.locator(".ravix-v0.ravix-note").count()).toBe(4);
});

test("drums have a grid of their own, and the score comes back with the melody", async () => {
  const page = await openSong();
  const voice = page.locator("#follow-score-voice");
  await voice.selectOption({ label: "V:2 — Drums" });
  await tablature(page).getByText("Percussion · Drums").waitFor();
  // Five notes before the & and F, from the overlay behind it.
  expect(await numbers(page)).toEqual(Array(6).fill("×"));
  expect(await page.locator("#editor-tab-instrument").isVisible()).toBe(false);
  await page.getByRole("button", { name: "Annotate", exact: true }).click();
  await page.locator("#console").getByText("Only the score can be annotated.").waitFor();
  await voice.selectOption({ label: "V:1 — Melody" });
  await page.locator("#paper").waitFor();
  expect(await tablature(page).isVisible()).toBe(false);
});

test("drums at the top of the score leave it in sight", async () => {
  // Puts the drums first in the layout. The followed voice is still the melody, which "auto"
  // leaves as score.
  const page = await openSong({}, SONG.replace("K:C", "%%score 2 1\nK:C"));
  await page.locator("#paper").getByText("Drums").waitFor();
  expect(await tablature(page).isVisible()).toBe(false);
  expect(await page.locator("#follow-score-voice option:checked").textContent()).toBe("V:1 — Melody");
});

test("the playhead goes to the position and along with the music, and what sounds there is lit", async () => {
  const page = await openSong({ sound: true });
  await page.locator("#editor-notation").selectOption("tab");
  const shownAt = (seconds: number) =>
    page.evaluate((seconds) => {
      window.modules.editing.setPlaybackCursorSec(seconds);
      const lit = [...document.querySelectorAll(".tab-note")].filter(
        (note) => note.querySelector("rect")?.getAttribute("fill") !== "white",
      );
      return {
        x: Number(document.querySelector(".tab-playhead")?.getAttribute("x1")),
        lit: lit.map((note) => note.textContent).join(" "),
      };
    }, seconds);
  const step = (1040 - 75 - 30) / 16;
  // Columns stand 58.4375 apart, beginning at x 75. Second 1 is halfway between the notes at 0 and
  // 2 s: 75 + 29.21875 = 104.21875.
  expect(await shownAt(1)).toEqual({ x: 75 + step / 2, lit: "2" });
  // The first E, ends at exactly 2 s and is no longer lit; the 2 here belongs to the chord.
  expect(await shownAt(2)).toEqual({ x: 75 + step, lit: "2 0 0" });
  expect(await shownAt(5)).toEqual({ x: expect.closeTo(75 + 2.2 * step, 5), lit: "8" });

  // Back to the start, so that it takes playing to move the playhead beyond 75.
  await shownAt(0);
  await page.click("#play-btn");
  const playhead = tablature(page).locator(".tab-playhead").first();
  const position = async () => Number(await playhead.getAttribute("x1"));
  await expect.poll(position).toBeGreaterThan(75);
});

test("instrument and strings are checked, kept, and left alone by the reset of the workspace", async () => {
  const page = await openSong();
  // Returns the error, if there was one, and the state after it in one line; with an empty object
  // it merely reads the state.
  const set = (next: Record<string, string>) =>
    page.evaluate((next) => {
      const { ABCTablature } = window.modules.score;
      let message = "";
      try {
        ABCTablature.set(next);
      } catch (error) {
        message = String(error);
      }
      const { mode, instrument, tuning, visible } = ABCTablature.inspect();
      return [message, mode, instrument, tuning, visible].join(" ").trim();
    }, next);
  expect(await set({ mode: "tab", tuning: "38,45,50,55,59,64" })).toBe("tab guitar6 38,45,50,55,59,64 true");
  // Each of these is refused as a whole. The comma at the end adds a sixth string of Number("") =
  // 0, below the lowest allowed 12, and bass4 isn't kept when its tuning fails at 11.
  for (const [next, field] of [
    [{ mode: "piano" }, "notation"],
    [{ instrument: "lute" }, "instrument"],
    [{ tuning: "40,45,50" }, "tuning"],
    [{ tuning: "38,45,50,55,59," }, "tuning"],
    [{ instrument: "bass4", tuning: "11,33,38,43" }, "tuning"],
  ] as const) {
    expect(await set(next)).toBe(`Error: ${field} tab guitar6 38,45,50,55,59,64 true`);
  }
  // A new instrument drops the old tuning, whose empty text leaves two spaces in a row.
  expect(await set({ instrument: "bass4" })).toBe("tab bass4  true");
  // 12 and 100 are the outermost pitches allowed. Number ignores the spaces, and the text is kept
  // as typed.
  expect(await set({ instrument: "bass4", tuning: "12, 33, 38, 100" })).toBe(
    "tab bass4 12, 33, 38, 100 true",
  );
  await page.reload();
  await expect.poll(() => set({})).toBe("tab bass4 12, 33, 38, 100 true");

  await page.getByLabel("Workspace layout").evaluate((selector) => {
    if (!(selector instanceof HTMLSelectElement)) throw new Error("No selector");
    selector.value = "studio";
    selector.dispatchEvent(new Event("change"));
  });
  await page.getByTitle("Interface settings").click();
  await page.getByRole("button", { name: "Reset default layout" }).click();
  // The mode is "auto" again, which shows a melody as score, while instrument and tuning stay.
  expect(await set({})).toBe("auto bass4 12, 33, 38, 100 false");
  expect(await page.locator("#interface-zoom-value").textContent()).toBe("90%");
  expect(await page.locator("body").getAttribute("class")).not.toContain("workspace-studio");
});
