/*
 * Opens an exported lesson in a real browser and checks its instruments: the positions shown for
 * the next notes, an ornament on the piano, the student's choices and the tuner. The tests share
 * one export of the same tune, made when the first of them asks for it, and each opens the lesson
 * anew with its own query or options. Results are read from the page's own elements, so the tests
 * depend on ids, classes and texts of the player.
 */
import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { chromium, type Page } from "playwright-core";
import { expect, onTestFinished, test } from "vitest";
import { exportLesson, openLesson, textIn } from "../../../../test/lesson";
import { findBrowser } from "../../../../tools/places.mjs";

/**
 * At 60 beats a minute each beat lasts a second, so the starts 0 to 3 used below are the chord, E,
 * the trilled D and the very low G. The drum note sounds all the while but never shows up as a
 * key.
 */
const ABC = `X:1
T:Instruments
M:4/4
L:1/4
Q:1/4=60
%%score 1 2
V:1 name="Melody"
V:2 clef=perc name="Drums"
K:C
V:1
[E,,B,,] E Td G,,,, |
V:2
%%MIDI channel 10
^F4 |
`;

let exported: Promise<string> | undefined;

/**
 * Keeps the promise and not the text, so calls that overlap share one export. If it fails, it
 * fails for each test that follows.
 */
const lesson = () => {
  exported ??= exportLesson(ABC);
  return exported;
};

/**
 * The inner function runs in the page and can't use anything from this module.
 */
const shown = (page: Page) =>
  page.evaluate(() => {
    const all = (selector: string) => [...document.querySelectorAll<SVGElement>(selector)];
    return {
      notes: document.querySelector("#instrument-notes")?.textContent,
      warning: document.querySelector("#instrument-warning")?.textContent,
      keys: all(".piano-key.target").map(({ dataset }) => Number(dataset.midi)),
      fingers: all(".finger-position[visibility=visible]").map(({ textContent }) => textContent),
      /** From the mouthpiece up. */
      holes: all(".tone-hole circle:first-child").map((hole) => hole.getAttribute("fill")),
    };
  });

const UNPLAYABLE = "No playable position / out of range";
const [OPEN, CLOSED] = ["white", "#dc243d"];

// In the expected texts the brackets hold string and fret, counted from the lowest string: B2
// [2:2] is two frets above the open A2.
test("the instruments show where the next notes lie", async () => {
  const page = await openLesson(await lesson(), { query: "?mode=step" });
  const cases = [
    {
      options: { instrument: "guitar6", start: 0 },
      notes: "Suggested positions · E2 [1:0] · B2 [2:2]",
      ...{ keys: [40, 47], fingers: ["0", "2"] },
    },
    // It sounds an octave higher than it is fingered.
    {
      options: { "instrument-transpose": 12, start: 1 },
      notes: "Suggested positions · E3 [3:2]",
      ...{ keys: [64], fingers: ["2"] },
    },
    {
      options: { instrument: "recorder", "instrument-transpose": 0, start: 2 },
      notes: "D5 · Register 1 · Closed ● / Half covered ◐ / Open ○",
      ...{ keys: [74], holes: [...Array<string>(7).fill(CLOSED), OPEN] },
    },
    {
      options: { start: 0 },
      notes: "E2 · B2",
      warning: `${UNPLAYABLE} · E2 + B2`,
      ...{ keys: [40, 47], holes: Array<string>(8).fill(OPEN) },
    },
    {
      options: { instrument: "off", start: 3 },
      notes: "G0",
      warning: ` · Piano: ${UNPLAYABLE} G0`,
    },
  ];
  // Options add up from case to case: the second still has the guitar of the first, and the fourth
  // the recorder of the third. The order of the cases therefore matters.
  for (const { options, ...expected } of cases) {
    await page.evaluate(`ABCLessonPlayer.mcpCommand("configure", ${JSON.stringify(options)})`);
    // Whatever a case doesn't mention has to be empty, warnings included.
    expect(await shown(page)).toEqual({ warning: "", keys: [], fingers: [], holes: [], ...expected });
  }
});

test("the piano plays a stepped ornament", async () => {
  const page = await openLesson(await lesson(), { query: "?mode=step&start=2" });
  // With the page's clock paused, the ornament moves on only through runFor, however slow the
  // machine is.
  await page.clock.install({ time: 0 });
  await page.clock.pauseAt(60_000);
  await page.evaluate("ABCLessonPlayer.step()");
  const pressed = new Set<string | null>();
  // It lasts a second.
  for (let tenth = 1; tenth < 10; tenth++) {
    // Nine steps of 100 ms end at 0.9 seconds, still within the note. The locator has to match a
    // single element, so two keys pressed at once would fail the test.
    await page.clock.runFor(100);
    pressed.add(await page.locator(".piano-key.pressed").getAttribute("data-midi"));
  }
  // D5 and the E5 above it, between which the trill changes.
  expect(pressed).toEqual(new Set(["74", "76"]));
});

test("the student chooses instrument, strings and voices", async () => {
  const page = await openLesson(await lesson());
  const tuning = page.locator("#instrument-tuning");
  await page.locator("#instrument-advanced summary").click();
  // The usual six strings, except that the lowest is D2 (38) and not E2 (40).
  await tuning.fill("38,45,50,55,59,64");
  await tuning.press("Enter");
  await expect.poll(() => textIn(page, "instrument-diagram")).toContain("D2A2D3G3B3E4");
  // Two strings don't fit a guitar with six, so the entry is turned down.
  await tuning.fill("38,45");
  await tuning.press("Enter");
  await expect.poll(() => textIn(page, "status")).toBe("Unavailable · Open strings (MIDI, low → high)");
  await page.locator("#instrument").selectOption("bass4");
  await expect.poll(() => textIn(page, "instrument-diagram")).toContain("E1A1D2G2");
  // A tuning typed for one instrument isn't carried over to the next.
  expect(await tuning.inputValue()).toBe("");

  await page.locator("#followed-voices summary").click();
  const melody = page.getByRole("checkbox", { name: "1 · Melody" });
  const drums = page.getByRole("checkbox", { name: "2 · Drums" });
  // Somebody has to be followed.
  await melody.click();
  expect(await melody.isChecked()).toBe(true);
  await drums.check();
  await melody.uncheck();
  await page.locator("#lesson-tab").getByText("Percussion · Drums").waitFor();
  expect(await page.locator("#score").isVisible()).toBe(false);
});

/** Ends where it begins: the browser plays it over and over. */
function writeTone(path: string, hertz: number, seconds: number): void {
  const rate = 48_000;
  // One channel with two bytes a sample. Pitch times seconds should be a whole number for the loop
  // to be seamless: 81.2 * 5 = 406 periods.
  const bytes = 2 * rate * seconds;
  const file = Buffer.alloc(44 + bytes);
  // The underscores only hold the place of the size, which the next line writes over them.
  file.write("RIFF____WAVEfmt ", "latin1");
  file.writeUInt32LE(36 + bytes, 4);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(rate, 24);
  file.writeUInt32LE(2 * rate, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write("data", 36, "latin1");
  file.writeUInt32LE(bytes, 40);
  for (let frame = 0; frame < rate * seconds; frame++) {
    const phase = (2 * Math.PI * hertz * frame) / rate;
    // The tone and its octave add up to less than twice 8000, well within 16 bits.
    file.writeInt16LE(Math.round(8000 * (Math.sin(phase) + Math.sin(2 * phase))), 44 + 2 * frame);
  }
  writeFileSync(path, file);
}

test("the tuner hears a flat string until it is no longer wanted", async () => {
  const folder = mkdtempSync(join(tmpdir(), "velmora-tuner-"));
  // Low E is about 82.4 Hz; 1200 * log2(81.2 / 82.4) is roughly -25 cents, which the tuner should
  // report.
  writeTone(join(folder, "string.wav"), 81.2, 5);
  const browser = await chromium.launch({
    executablePath: findBrowser(),
    args: [
      "--use-fake-ui-for-media-stream",
      "--use-fake-device-for-media-stream",
      `--use-file-for-fake-audio-capture=${join(folder, "string.wav")}`,
    ],
  });
  // Runs even when the test fails. The browser is closed first, as it plays the file in that
  // folder.
  onTestFinished(async () => {
    await browser.close();
    rmSync(folder, { recursive: true });
  });
  const page = await openLesson(await lesson(), {
    browser,
    isEncrypted: true,
    // Keeps the microphone's track on the window, so that the end of the test can ask whether it
    // was stopped.
    before: () => {
      // Bound to its object, because the browser refuses the method when it is called on its own.
      const ask = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices);
      navigator.mediaDevices.getUserMedia = async (wanted) => {
        const stream = await ask(wanted);
        Object.assign(window, { microphone: stream.getTracks()[0] });
        return stream;
      };
    },
  });
  await page.locator("#tuner summary").click();
  await page.getByRole("button", { name: "Start microphone" }).click();
  await expect
    .poll(() => textIn(page, "tuner-output"))
    .toMatch(/^Raise the pitch\n81\.2 Hz \/ 82\.4 Hz · -25\.\d ¢$/);
  expect(await textIn(page, "tuner-indicator")).toBe("↑");

  // An instrument that can't be tuned.
  await page.locator("#instrument").selectOption("recorder");
  expect(await page.locator("#tuner").isVisible()).toBe(false);
  // Hiding the tuner isn't enough: the track itself must have been stopped.
  expect(await page.evaluate("microphone.readyState")).toBe("ended");
});
