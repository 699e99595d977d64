/*
 * Drives the editing commands in a browser page, by clicks and keys or through `window.modules`. A
 * test opens its tune with `openTune`, acts, and then compares the ABC text, the console lines or
 * the questions asked. Where a change may come later than the action, the test polls or waits for
 * a log line instead of reading once.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { type OpenOptions, openEditor } from "../../../test/page";

/**
 * Both are set by `listenToTone`: the function answers the request that is waiting, and the stream
 * is the one handed out last.
 */
declare global {
  interface Window {
    allowMicrophone(): void;
    microphone: MediaStream;
  }
}

const TUNE = "X:1\nM:4/4\nL:1/4\nK:C\nCDEF|GABc|";

/**
 * The tune is loaded after "Ready" has been logged, so that it doesn't meet an editor that is
 * still starting.
 */
async function openTune(abc: string, options: OpenOptions = {}): Promise<Page> {
  const page = await openEditor(options);
  await logged(page, "Ready");
  await page.evaluate((abc) => {
    window.modules.platform.services.library.loadDocument({ abc });
  }, abc);
  return page;
}

const source = (page: Page) => page.evaluate(() => window.modules.editing.documentText());

/**
 * "attached" is enough, so the console needn't be visible. A matching line that is already there
 * satisfies it at once.
 */
const logged = (page: Page, text: string) =>
  page.locator("#console > div", { hasText: text }).last().waitFor({ state: "attached" });

test("a typed tempo shows at once, and typing builds no model", async () => {
  const page = await openTune(`X:1\nQ:1/4=6\nK:C\nCDEF|`);
  await page.locator(".cm-line").nth(1).click();
  await page.keyboard.press("End");
  // Inserting and reading happen in one evaluate without a pause. Work that the editor puts off
  // until later is therefore neither recorded nor able to help the display: 6 and the typed 5 must
  // show as 65 at once.
  const { names, shown } = await page.evaluate(() => {
    const names: string[] = [];
    window.modules.recordCalls({ enter: ({ name }) => names.push(name), leave: () => {} });
    window.modules.editing.insABC("5");
    window.modules.recordCalls();
    return { names, shown: document.getElementById("bpm-display")?.textContent };
  });
  expect(shown).toBe("65");
  expect(names).not.toContain("buildABCModel");
});

test("a tune is transposed, gets a voice and loses one, and each step can be undone", async () => {
  // Puts the tempo between the key and the notes. The text after the blank line belongs to no tune
  // and has to survive each step.
  const tune = TUNE.replace("C\nC", "C\nQ:1/4=80\nC");
  const page = await openTune(`${tune}\n\nWritten in May`);
  page.on("dialog", (dialog) => dialog.accept());
  const texts = [await source(page)];
  // Waits until the text differs from the last one recorded, so a step that changes nothing fails
  // here. `texts` begins with the untouched source, which the undo loop needs as its last goal.
  const step = async (run: () => Promise<void>) => {
    await run();
    await expect.poll(() => source(page)).not.toBe(texts.at(-1));
    texts.push(await source(page));
  };

  await step(async () => {
    await page.getByRole("button", { name: "Transpose", exact: true }).click();
    await page.locator("#tr-range").fill("2");
    await page.keyboard.press("Enter");
  });
  await step(() => page.evaluate(() => window.modules.platform.runCommand("prAddVoice")));
  await step(async () => {
    await page.evaluate(() => window.modules.editing.tkOnProgramChange(0, 40));
  });
  await step(() => page.evaluate(() => window.modules.platform.runCommand("tkDeleteVoice")));
  // Two semitones up, K:C becomes K:D and CDEF becomes DEFG, with the F sharp left to the key. The
  // new voice gets a rest for each of the two measures. The name V:original stays after the other
  // voice is gone.
  expect(texts.slice(1)).toEqual([
    "X:1\nM:4/4\nL:1/4\nK:D\nQ:1/4=80\nDEFG|ABcd|\n\nWritten in May",
    'X:1\nM:4/4\nL:1/4\nK:D\nV:original\nQ:1/4=80\nDEFG|ABcd|\nV:1 name="Voice 1"\nL:1/4\nz4 | z4 |\n\nWritten in May',
    'X:1\nM:4/4\nL:1/4\nK:D\nV:original\nQ:1/4=80\n[I:MIDI program 40]DEFG|ABcd|\nV:1 name="Voice 1"\nL:1/4\nz4 | z4 |\n\nWritten in May',
    "X:1\nM:4/4\nL:1/4\nK:D\nV:original\nQ:1/4=80\n[I:MIDI program 40]DEFG|ABcd|\n\nWritten in May",
  ]);

  // The keys go to whatever has the focus, so the editor must have it before undoing.
  await page.locator(".cm-content").first().focus();
  // `reverse` turns the array itself around, and `slice(1)` drops the text that stands there now.
  // Of five texts four remain, so four presses lead back to the source, one for each step.
  for (const text of texts.reverse().slice(1)) {
    await page.keyboard.press("Control+z");
    expect(await source(page)).toBe(text);
  }
});

// The first text is a book of two tunes. In the second, the voice to be deleted holds a tempo
// change in mid-measure that the other voice depends on.
test.each([
  [
    "X:1\nK:C\nV:1\nC4|\nV:2\nE4|\n\n".repeat(2),
    "Delete voices from multi-tune books explicitly in ABC text",
  ],
  [
    "X:1\nK:C\nV:1\nC4[Q:60]C4|\nV:2\n{g}E8|\n",
    "The other voices would sound different without this one. Write its tempo changes into one of them first.",
  ],
])("nobody is asked about a voice that can't be deleted: %j", async (abc, refusal) => {
  const page = await openTune(abc, { expectedErrors: new RegExp(refusal) });
  const questions: string[] = [];
  // With a listener in place Playwright no longer dismisses dialogs itself. An unwanted question
  // is answered here, so that it shows up in the list instead of blocking the page.
  page.on("dialog", (dialog) => {
    questions.push(dialog.message());
    return dialog.accept();
  });
  await page.evaluate(() => window.modules.platform.runCommand("prDeleteVoice"));
  await logged(page, refusal);
  expect(questions).toEqual([]);
});

// Parentheses put voices 1 and 2 on one staff, braces on two. `gone` holds the places in `voices`
// that must vanish, and `names` is what the question has to call them.
test.each([
  ["without a nameless one beside it", 0, "(1 2) 3", "", "Soprano", [0]],
  ["with its overlay", 1, "(1 2) 3", " rhythm=played", "Soprano 2", [1]],
  ["with what was played together with it", 0, "(1 2) 3", " rhythm=played", "Soprano, Soprano 2", [0, 1]],
  ["without the other hand", 0, "{1 2}", " rhythm=played", "Soprano", [0]],
])("a voice is deleted %s", async (_, track, layout, playing, names, gone) => {
  // The horn stays behind where both other voices go. The `&` gives the second voice an overlay,
  // which has to disappear with it.
  const voices = [
    `V:1 name="Soprano"${playing}\nc4|\n`,
    `V:2${playing}\nE4&C4|\n`,
    ...(layout.includes("3") ? ['V:3 name="Horn"\nG4|\n'] : []),
  ];
  const header = "X:1\nL:1/4\nK:C\n";
  const page = await openTune(`%%score ${layout}\n${header}${voices.join("")}`);
  const questions: string[] = [];
  page.on("dialog", (dialog) => {
    questions.push(dialog.message());
    return dialog.accept();
  });
  await page.evaluate((track) => window.modules.editing.prDeleteVoice(track), track);
  // What remains is put together from the very strings of the input, so the surviving voices must
  // not change by a single character.
  const rest = voices.filter((_, voice) => !gone.includes(voice));
  expect((await source(page)).split(header)[1]).toBe(rest.join(""));
  expect(questions).toEqual([`Delete voice ${names} and its notes?`]);
});

// `numberTracks` sets aside the chosen voice when another tune is shown. Air hasn't been seen
// before and starts at track 0; back in Duet the second voice, track 1, is chosen again.
test("whoever looks at another tune comes back to the same voice", async () => {
  const page = await openTune("X:1\nT:Duet\nK:C\nV:1\nc|\nV:2\nC|\n\nX:2\nT:Air\nK:C\nc|");
  await page.click("#view-pr-btn");
  const voice = page.locator("#pr-voice-select");
  await voice.selectOption("1");
  for (const [tune, edited] of [
    ["1", "0"],
    ["0", "1"],
  ] as const) {
    await page.locator("#tune-selector").selectOption(tune);
    await expect.poll(() => voice.inputValue()).toBe(edited);
  }
});

// Between Delete and the insertion the text has no voices at all, so the level has to outlive the
// voice that it belongs to.
test("a voice keeps its level when the whole text goes and comes back", async () => {
  const abc = "X:1\nK:C\nV:1\nc|\nV:2\nC|";
  const page = await openTune(abc);
  await page.evaluate(() => window.modules.editing.setVoiceVol(1, 15));
  await page.locator(".cm-content").first().focus();
  await page.keyboard.press("ControlOrMeta+a");
  await page.keyboard.press("Delete");
  await page.keyboard.insertText(abc);
  const levels = () => page.evaluate(() => window.modules.library.projectSnapshot().voiceStates);
  await expect.poll(levels).toMatchObject({ 1: { vol: 15 } });
});

// Tab writes the first line into the text and must still reach the second field, whose words the
// typing replaces. The leading space of the input doesn't double the one after `w:`.
test("words are edited line by line, and a change keeps the way to the next field", async () => {
  const page = await openTune(`${TUNE}\nw: one\u00a0two\nw: three four`);
  await page.click("#lyrics-btn");
  await page.getByLabel("Lyrics 1").fill(" eins zwei");
  await page.keyboard.press("Tab");
  await page.keyboard.type(" drei");
  await page.keyboard.press("Enter");
  expect(await source(page)).toBe(`${TUNE}\nw: eins zwei\nw: drei`);
  // A new voice changes the text around the words. The field must still write to the same line
  // afterwards.
  await page.evaluate(() => window.modules.platform.runCommand("prAddVoice"));
  await page.getByLabel("Lyrics 1").fill(" un deux");
  await page.keyboard.press("Enter");
  expect(await source(page)).toContain("w: un deux\nw: drei");
});

// The second measure keeps its own "D", so three of four get a chord. The verse has three blanks:
// one for [CE], none for the grace note, and two for GG.
test("chords are added where none stand, and a verse has a blank for each written note", async () => {
  const page = await openTune('X:1\nM:4/4\nL:1/4\nK:G\n|:CDEF|"D"GABc:|cBAG|\n[CE]2 {d}GG|');
  page.on("dialog", (dialog) => dialog.accept());
  await page.getByRole("button", { name: "Harmonize" }).click();
  await page.getByRole("button", { name: "Add chords" }).click();
  await logged(page, "Added 3 chord suggestions");
  // The verse goes below the line with the cursor, so the cursor is put on the last line of music
  // first.
  await page.locator(".cm-line").last().click();
  await page.keyboard.press("End");
  await page.evaluate(() => window.modules.platform.runCommand("addVerse"));
  expect(await source(page)).toBe(
    'X:1\nM:4/4\nL:1/4\nK:G\n|:"G"CDEF|"D"GABc:|"C"cBAG|\n"D"[CE]2 {d}GG|\nw: * * *',
  );

  // The list lacks this key.
  await page.evaluate(() => window.modules.editing.replaceText("X:1\nK:A\nABc|", "edit"));
  await page.getByRole("button", { name: "Harmonize" }).click();
  expect(await page.locator("#harm-key").inputValue()).toBe("C");
  await page.keyboard.press("Escape");
  // As a remote client does it, without the dialog.
  await page.evaluate(() => window.modules.editing.replaceText("X:1\nK:G\nGBd|", "edit"));
  await page.evaluate(() => window.modules.platform.runCommand("applyHarmonize"));
  await expect.poll(() => source(page)).toBe('X:1\nK:G\n"G"GBd|');
});

// Both clipboard routes are replaced in the page: `writeText` always rejects, and `execCommand`
// returns what the row says. The text has to end up selected in both cases.
test.each([
  ["the old way", true, "📋 ABC selected and copied to clipboard"],
  ["nothing", false, "Copy failed. The ABC text is selected; press Ctrl+C to copy it."],
])("where the browser refuses its clipboard, %s helps", async (_, helps, message) => {
  const page = await openTune(TUNE, { expectedErrors: /^Copy failed/ });
  await page.evaluate((helps) => {
    navigator.clipboard.writeText = () => Promise.reject(new Error("refused"));
    document.execCommand = () => helps;
  }, helps);
  await page.getByRole("button", { name: "Copy all" }).click();
  await logged(page, message);
  expect(await page.evaluate(() => String(getSelection()))).toContain("GABc");
});

/** A microphone that hears a soft, steady A, once the user allows it. */
function listenToTone(): void {
  // The request hangs until the test calls `allowMicrophone`, so the test decides when permission
  // comes. A later request replaces that function with its own.
  navigator.mediaDevices.getUserMedia = async () => {
    await new Promise<void>((allow) => {
      window.allowMicrophone = allow;
    });
    const context = new AudioContext();
    const tone = new OscillatorNode(context, { frequency: 440 });
    const output = context.createMediaStreamDestination();
    tone.connect(new GainNode(context, { gain: 0.03 })).connect(output);
    tone.start();
    window.microphone = output.stream;
    return output.stream;
  };
}

test("dictation writes the note it hears, until the microphone is gone, and leaves none open that came too late", async () => {
  const page = await openTune(TUNE, { before: listenToTone });
  const button = page.locator("#dict-btn");
  // A track that was stopped is "ended", so this tells whether the page still holds the microphone
  // open.
  const isLive = () =>
    page.evaluate(() => window.microphone.getTracks().some((track) => track.readyState === "live"));

  await button.click();
  await page.evaluate(() => window.allowMicrophone());
  await logged(page, "🎤 A4");
  expect(await isLive()).toBe(true);
  await button.click();
  expect(await isLive()).toBe(false);

  await button.click();
  await page.evaluate(() => window.allowMicrophone());
  // Until the new stream is made, `microphone` is still the stopped one of the first round, hence
  // the polling.
  await expect.poll(isLive).toBe(true);
  // So a browser tells that it was unplugged.
  await page.evaluate(() => window.microphone.getTracks()[0]?.dispatchEvent(new Event("ended")));
  await logged(page, "The microphone was disconnected. Dictation is off.");
  // Dispatching the event by hand doesn't end the track. It can be over only because dictation
  // stopped it.
  expect(await isLive()).toBe(false);
  expect(await button.getAttribute("class")).not.toContain("active");
  // One line for the whole test so far: a held tone is written once, not again and again.
  expect(
    await page
      .locator("#console")
      .getByText(/🎤 [A-G]#?\d/)
      .allTextContents(),
  ).toEqual([expect.stringContaining("🎤 A4")]);

  // The second click comes while the request is still waiting. Permission then yields a stream
  // that nobody wants any more, and it has to be stopped on arrival.
  await button.click();
  await button.click();
  await page.evaluate(() => window.allowMicrophone());
  await expect.poll(isLive).toBe(false);
  expect(await button.getAttribute("class")).not.toContain("active");
});
