/*
 * Drives the editor in a real browser and checks what a start makes of its address, of console
 * commands and of a file the user chooses. Most tests open a page with a query or fragment, wait
 * for the tune's title as the sign that the document is there, and only then read the rest of the
 * interface. Loading is asynchronous, so values that may arrive late are polled. The sound test
 * replaces AudioContext before the page runs, to imitate a browser that blocks audio.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor } from "../../../test/page";
import { MidiFile } from "../import/midi/midi-file";
import { writeMidi } from "../import/midi/write";

/**
 * Two named voices let a test select `low`, and Q: at 100 differs from the tempos 66 and 50 that
 * the options set, so an override shows.
 */
const TUNE = "X:1\nT:From afar\nL:1/4\nQ:1/4=100\nK:C\nV:high\nCDEF|\nV:low\nC,4|";

/**
 * URLSearchParams escapes the line breaks, `#` and `=` of an ABC text, so a whole tune fits into
 * one option.
 */
const fragment = (options: Record<string, string | number>) =>
  `#${new URLSearchParams(Object.entries(options).map(([name, value]) => [name, String(value)]))}`;

const title = (page: Page, text: string) =>
  expect.poll(() => page.locator("#tune-info").textContent()).toBe(text);
/**
 * dispatchEvent returns false once a listener has called preventDefault, which is how a page
 * objects to being left. That works only for a cancelable event.
 */
const mayLeave = (page: Page) =>
  page.evaluate(() => window.dispatchEvent(new Event("beforeunload", { cancelable: true })));
const phase = (page: Page) => page.evaluate(() => window.modules.startup.ABCLaunch.inspect().phase);

test("an address opens its tune as it says, and the next start is as ever", async () => {
  const options = { "abc-text": TUNE, lang: "fr", view: "tracker", step: 8, zoom: 80, tempo: 66, start: 1.8 };
  const page = await openEditor({ query: fragment(options) });
  await title(page, "From afar");
  await page.locator("#tk-scroll").getByText("C4").waitFor();
  await expect.poll(() => page.getByLabel("Pas de la grille").inputValue()).toBe("8");
  const shown = () =>
    page.evaluate(() => [
      document.documentElement.lang,
      document.querySelector("#bpm-display")?.textContent,
      document.querySelector("#interface-zoom-value")?.textContent,
      document.querySelector("#audio-time")?.textContent,
    ]);
  // The clock shows playing time, while `start` counts seconds of the source: 1.8 s at the tune's
  // tempo of 100 last 1.8 × 100 / 66 ≈ 2.73 s at tempo 66, shown as 2:7.
  expect(await shown()).toEqual(["fr", "66", "80%", "00:00:02:7"]);

  // The changed query forces a real page load, which a change of the fragment alone wouldn't. None
  // of the earlier options may survive it, so tempo and zoom are back at 100 and 90%.
  await page.goto(page.url().replace(/#.*/, "?lang=de"));
  await title(page, "Trio");
  expect(await shown()).toEqual(["de", "100", "90%", "00:00:00:0"]);
});

test("a shared link opens in a new tab, and in the tab of an open editor", async () => {
  const page = await openEditor({ query: "?template=scale" });
  await title(page, "Scale");
  await page.context().grantPermissions(["clipboard-read", "clipboard-write"]);
  await page.getByRole("button", { name: "Share" }).click();
  await page.getByText("Link copied").waitFor();
  const link = new URL(await page.evaluate(() => navigator.clipboard.readText())).hash;

  const other = await openEditor({ query: link });
  await title(other, "Scale");
  // Has to be registered before the hash changes: without a listener Playwright dismisses dialogs,
  // and the answer to a question would be no.
  other.on("dialog", (dialog) => dialog.accept());
  await other.evaluate(
    (next) => {
      // Setting the hash loads no new page, so the running editor itself has to notice the new
      // options.
      location.hash = next;
    },
    fragment({ "abc-text": TUNE }),
  );
  await title(other, "From afar");
});

test("a wrong option opens the console, which then takes commands", async () => {
  const page = await openEditor({ query: "#template=scale&bogus=1" });
  const output = page.locator("#launch-output");
  await output.getByText("Startup error: Unknown option: --bogus").waitFor();
  // One unknown option stops the whole start: the valid `template=scale` isn't applied either.
  await title(page, "Trio");

  // Typed without a click into the field first, so this also checks that the opened console has
  // the focus.
  await page.keyboard.type("run --template scale --layout studio");
  await page.keyboard.press("Enter");
  await output.getByText("Document loaded.").waitFor();
  await title(page, "Scale");
  await page.keyboard.type("url --lang fr --autoplay");
  await page.keyboard.press("Enter");
  await output.getByText("#lang=fr&autoplay=true").waitFor();
});

test("a project of the library opens with a voice and a tempo, and counts as saved", async () => {
  const page = await openEditor({ query: fragment({ "abc-text": TUNE }) });
  await title(page, "From afar");
  await page.getByRole("button", { name: "Save" }).click();
  await title(page, "From afar (1)");
  await page.goto(page.url().replace(/#.*/, "?library=1&voice=low&tempo=50&metronome=1"));
  await title(page, "From afar (1)");
  await expect.poll(() => page.locator("#follow-abc-voice option:checked").textContent()).toContain("V:low");
  // Choosing a voice and a tempo by option must not count as a change to the saved project.
  expect(await mayLeave(page)).toBe(true);
});

/** As in a browser that nobody has clicked in yet. */
function keepSilentUntilPressed(): void {
  // Listening in the capture phase settles this before the handlers of the pressed button run.
  const pressed = new Promise((resolve) => {
    window.addEventListener("pointerdown", resolve, { once: true, capture: true });
  });
  // The `state` getter has to answer at once and can't await the promise, hence a flag beside it.
  let isPressed = false;
  void pressed.then(() => {
    isPressed = true;
  });
  // The right side is evaluated first, so `extends` still means the browser's own AudioContext and
  // the class doesn't extend itself.
  window.AudioContext = class extends AudioContext {
    override get state() {
      return isPressed ? super.state : "suspended";
    }
    override async resume() {
      await pressed;
      return super.resume();
    }
  };
}

test("music that shall play at once waits for the user's click", async () => {
  const page = await openEditor({
    query: "#template=scale&autoplay=1&start=2",
    sound: true,
    before: keepSilentUntilPressed,
  });
  const start = page.getByRole("dialog", { name: "Startup options" }).getByRole("button", { name: "Start" });
  await start.waitFor();
  expect(await phase(page)).toBe("awaiting-gesture");
  await start.click();
  await expect.poll(() => phase(page)).toBe("playing");
  // Playback moves on while the test looks, so the position is at least the requested 2 s, not
  // exactly that.
  expect(await page.evaluate(() => window.modules.editing.playbackSourceTime())).toBeGreaterThanOrEqual(2);
});

test("a local file is asked for by its name, and opens when the user has chosen one", async () => {
  const page = await openEditor({ query: fragment({ file: "C:\\Musik\\afar.abc", tempo: 66 }) });
  const prompt = page.getByRole("dialog", { name: "Startup options" });
  await prompt.getByText("C:\\Musik\\afar.abc").waitFor();
  // Waiting starts before the click, or the event could be missed. The promise is awaited only
  // after the click, since nothing would open the chooser otherwise.
  const chooser = page.waitForEvent("filechooser");
  await prompt.getByRole("button", { name: "Choose file" }).click();
  await (await chooser).setFiles({ name: "afar.abc", mimeType: "text/plain", buffer: Buffer.from(TUNE) });
  await title(page, "From afar");
  await expect.poll(() => page.locator("#bpm-display").textContent()).toBe("66");
});

test("a MIDI file is fetched, and plays as it is", async () => {
  const midi = new MidiFile();
  midi.addTrack().addNote({ midi: 60, velocity: 1, ticks: 0, durationTicks: 960 });
  const page = await openEditor({ query: "?console=1" });
  // The route has to stand before the command runs, because `run` fetches the file at once. The
  // relative path is resolved against the page, which the leading ** allows for.
  await page.route("**/songs/C.mid", (route) => route.fulfill({ body: Buffer.from(writeMidi(midi)) }));
  await page.locator("#launch-command").fill("run --file songs/C.mid --start 0.9");
  await page.keyboard.press("Enter");
  await page.getByText("Document loaded. songs/C.mid").waitFor();
  await title(page, "C");
  expect(await page.locator("#src-badge").textContent()).toContain("MIDI");
});
