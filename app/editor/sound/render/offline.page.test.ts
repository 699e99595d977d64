/*
 * Drives the editor in a real browser page and holds its offline renderings against each other and
 * against exported files. The first test renders the same tune in pieces, as a passage and under
 * cancellation, then once in a single stretch as the reference, and passes only plain numbers back
 * out of the page. The second sets a loop, saves it through the Export menu and examines the bytes
 * and lines of the downloads.
 */
import { buffer } from "node:stream/consumers";
import { expect, test } from "vitest";
import { openEditor, saveExport } from "../../../../test/page";

test("music rendered in pieces is what it is in one go, and a cancelled rendering leaves nothing", async () => {
  const page = await openEditor({ sound: true });
  await page.locator("#r7-loop-play").waitFor();
  const result = await page.evaluate(async () => {
    const { ABCGM, renderModelAudio } = window.modules.sound;
    const model = window.modules.editing.getABCModel();
    // The own property shadows the browser's read-only getter. It has to be configurable, or the
    // later call with another value would throw.
    const cores = (value: number) =>
      Object.defineProperty(navigator, "hardwareConcurrency", { value, configurable: true });
    cores(2);
    // Two pieces, and a passage that begins and ends within notes.
    const slowly = { tempo: 30, sampleRate: 8000 };
    const range = { start: 2.5, end: 4.4, startBeat: 4.1, endBeat: 7.3 };
    // With two cores the plan cuts every 10 seconds at least, so 16 seconds and their tail fall
    // into two overlapping pieces.
    const pieces = await renderModelAudio(model, slowly);
    const passage = await renderModelAudio(model, { ...slowly, range });

    const controller = new AbortController();
    const cancelled = renderModelAudio(model, {
      ...slowly,
      job: {
        signal: controller.signal,
        check: () => controller.signal.throwIfAborted(),
        // Rendering first reports 0 frames, so waiting for more than 0 makes the abort arrive
        // while a stretch is truly under way.
        report: (stage, done = 0) => stage === "rendering" && done > 0 && controller.abort(),
        yield: async () => {},
        requireReview: () => {},
        ready: false,
      },
    });
    const end = await cancelled.then(
      () => "rendered",
      (error) => error.name,
    );

    // Without `suspend` all notes are scheduled at once, and with one core nothing is cut. This
    // reference must therefore come last, after the renderings that need both.
    Reflect.deleteProperty(OfflineAudioContext.prototype, "suspend");
    cores(1);
    const whole = await renderModelAudio(model, slowly);
    /** Largest difference from the whole, whose frame `offset` is the first of `sound`. */
    const difference = (sound: AudioBuffer, offset: number, first: number) => {
      const expected = whole.getChannelData(0).subarray(offset);
      // Samples before `first` are lead-in and may differ. A frame that the whole lacks counts as
      // 9, far above any tolerance, so surplus length fails as well.
      const from = (most: number, sample: number, at: number) =>
        at < first ? most : Math.max(most, Math.abs(sample - (expected[at] ?? 9)));
      return sound.getChannelData(0).reduce(from, 0);
    };
    const { first = 0, endSeconds = 0 } = passage.r7ExportRange ?? {};
    const { activeVoices, instances } = ABCGM.inspect();
    return {
      end,
      left: [activeVoices, instances],
      seconds: pieces.length / pieces.sampleRate - pieces.gmTailSeconds,
      loudest: whole.getChannelData(0).reduce((most, sample) => Math.max(most, Math.abs(sample)), 0),
      pieces: difference(pieces, 0, 0),
      passage: difference(passage, endSeconds * 8000 - passage.length, first),
    };
  });
  // At 30 quarter notes a minute, 16 seconds are 8 quarter notes.
  expect(result).toMatchObject({ end: "AbortError", left: [0, 0], seconds: expect.closeTo(16, 3) });
  // Two silent buffers would agree perfectly, so the comparison counts only if something sounds.
  expect(result.loudest).toBeGreaterThan(0.05);
  expect(result.pieces).toBeLessThan(1e-5);
  expect(result.passage).toBeLessThan(1e-5);
});

test("the passage comes out as sound and as text, and not at all when there is none", async () => {
  const page = await openEditor({ sound: true, expectedErrors: /within the current tune/ });
  await page.locator("#r7-loop-play").waitFor();
  await page.getByRole("button", { name: "Export", exact: true }).click();
  const entry = (name: string) => page.getByRole("menuitem", { name });
  expect(await entry("Export loop — WAV").isDisabled()).toBe(true);
  await page.keyboard.press("Escape");

  await page.evaluate(() => window.modules.sound.ABCLoop.setBeats(0.5, 2.25));
  const save = async (name: string) => {
    await page.getByRole("button", { name: "Export", exact: true }).click();
    const file = await saveExport(page, () => entry(name).click());
    return { name: file.suggestedFilename(), data: await buffer(await file.createReadStream()) };
  };
  // The passage gets no tail: 1.05 seconds are 46,305 frames of 4 bytes, and with the 44 bytes of
  // header 185,264 in all.
  const wav = await save("Export loop — WAV");
  expect(wav.name).toBe("Trio-loop.wav");
  // 1.75 quarter notes at 100 a minute
  expect(wav.data.length).toBe(44 + 1.05 * 44_100 * 4);

  const abc = await save("Export loop — ABC");
  expect(abc.name).toBe("Trio-loop.abc");
  const lines = String(abc.data).split("\n");
  expect(lines).toEqual(
    expect.arrayContaining(["T:Trio — A–B", "Q:1/4=100", 'V:1 name="Flute" clef=treble']),
  );
});
