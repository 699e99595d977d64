/*
 * Drives the editor in a browser through the import of a recording, from the menu to the opened
 * project. The first test synthesises a WAV and has the editor analyse it by itself, after two
 * analyses that are ended at once. The second routes the page's requests to a small HTTP server in
 * place of the transcription service: `answers` decides what it replies, and `sent` keeps what it
 * was asked. Server and test share these two, so they are set anew before each analysis whose
 * requests are examined.
 */
import { createServer } from "node:http";
import type { Page } from "playwright-core";
import { expect, onTestFinished, test } from "vitest";
import { openEditor } from "../../../../test/page";
import { listenLocally } from "../../../../test/page-server";
import { audioBufferToWav } from "../../sound/wav";

/** Where the page looks for the transcription service. */
const SERVICE = "http://127.0.0.1:8765";
const RATE = 16_000;

/** Quarter notes of half a second, each of which fades, behind some silence. */
async function recording(silence: number, ...pitches: number[]): Promise<Buffer> {
  // For 0.47 s of silence and four notes this is 2.47 s, or 39520 samples; the last note starts at
  // 31520 and fills the remaining 8000.
  const samples = new Float32Array((silence + pitches.length / 2) * RATE);
  for (const [note, pitch] of pitches.entries()) {
    const turn = (2 * Math.PI * 440 * 2 ** ((pitch - 69) / 12)) / RATE;
    const start = Math.round((silence + note / 2) * RATE);
    for (let at = 0; at < RATE / 2; at++) {
      const wave = Math.sin(turn * at) + Math.sin(2 * turn * at) / 2;
      // Within its half second a note falls to about 0.14 of its first strength (e to the power of
      // -2), so the next one stands out as an attack even at the same pitch.
      samples[start + at] = 0.4 * wave * Math.exp((-4 * at) / RATE);
    }
  }
  const sound = {
    length: samples.length,
    numberOfChannels: 1,
    sampleRate: RATE,
    getChannelData: () => samples,
  };
  return Buffer.from(await audioBufferToWav(sound).arrayBuffer());
}

/**
 * The file name matters to both tests: it gives the first project its title, and the service gets
 * it in a header.
 */
async function openWith(page: Page, bytes: Buffer): Promise<void> {
  await page.getByText("Ready —").waitFor();
  await page.getByRole("button", { name: "Import", exact: true }).click();
  await page.getByRole("menuitem", { name: "Import audio" }).click();
  await page
    .locator("#m15-audio-file")
    .setInputFiles({ name: "My tune.wav", mimeType: "audio/wav", buffer: bytes });
}

const analyze = (page: Page) => page.getByRole("button", { name: "Analyze" }).click();
const music = (page: Page) =>
  page.evaluate(() => {
    const { notes, title } = window.modules.editing.getABCModel();
    return [title, ...notes.map(({ midi, beat }) => [midi, beat])];
  });

test("a recording that begins off the beat becomes the open project", async () => {
  const page = await openEditor();
  // Playwright dismisses browser dialogs that nobody listens to, and a "no" to discarding the old
  // project would keep the draft from being opened.
  page.on("dialog", (question) => question.accept());
  await openWith(page, await recording(0.47, 67, 67, 71, 74));
  const before = await music(page);

  /** An analysis that something ends at once: whether there is a draft, and what the dialog says. */
  const analyzeUntil = (end: "stop" | "change") =>
    page.evaluate(async (end) => {
      const { editing, exporting, sound } = window.modules;
      // Not awaited here: the call runs up to its first wait, by which time the analysis counts as
      // running, and the next line ends it before any stage is reported. That is why the status
      // can still say "Ready" after a stop.
      const analysis = exporting.ABCMaintenance.analyzeAudio();
      if (end === "stop") sound.stopAudio();
      else editing.insABC("%");
      return [await analysis, document.getElementById("m15-audio-status")?.textContent];
    }, end);
  expect(await analyzeUntil("stop")).toEqual([false, "Ready"]);
  expect(await analyzeUntil("change")).toEqual([
    false,
    "Operation failed. The project changed; the result was not applied.",
  ]);
  expect(await music(page)).toEqual(before);

  const tempo = page.locator("#m15-audio-bpm");
  // The first draft exists only to be replaced. Typing leaves the focus in the field, so the press
  // on "Analyze" also brings its "change" event, and the button must survive that. Typing empties
  // the summary too, so the second wait can't be met by the first draft.
  for (const bpm of ["60", "120"]) {
    await tempo.press("ControlOrMeta+a");
    await tempo.pressSequentially(bpm);
    await analyze(page);
    await page.getByText("4 notes · Draft result").waitFor();
  }
  await page.getByRole("button", { name: "Open this draft" }).click();
  await page.locator("#m15-audio").waitFor({ state: "detached" });
  // At 120 a quarter note lasts 0.5 s, which puts the notes one beat apart. The silence in front
  // isn't part of the tune, though the analysis below still has the first note at 0.5 s.
  expect(await music(page)).toEqual(["My tune", [67, 0], [67, 1], [71, 2], [74, 3]]);
  const copy = () => page.evaluate(() => localStorage.getItem("velmora-recovery-v2"));
  await expect.poll(copy).toContain("My tune");
  const project = await page.evaluate(() => window.modules.library.projectSnapshot());
  // The empty objects stand for notes whose values don't matter; the list must still have exactly
  // four.
  expect(project).toMatchObject({
    sourceFormat: "audio",
    originalAsset: { name: "My tune.wav", type: "audio/wav" },
    audioAnalysis: { engine: "SHS", bpm: 120, notes: [{ midi: 67, time: 0.5, duration: 0.5 }, {}, {}, {}] },
  });
});

type Answer = (id: string) => object | string | undefined;
/** What the service says to each request. Nothing: it never answers. */
type Answers = Record<"health" | "create" | "poll", Answer>;

const ABC = "X:1\nL:1/4\nK:C\nC D E|\n";
const WELL: Answers = {
  health: () => ({}),
  create: (id) => ({ id }),
  poll: () => ({ status: "done", result: { abc: ABC, events: [{ chord: "C" }] } }),
};
const ends = (answer: object): Partial<Answers> => ({ poll: () => answer });

/**
 * Each case replaces one good answer. The last value tells whether the page must cancel the job
 * with a DELETE: a failed health check comes before there is a job. Neighbouring messages must
 * differ, or a case could pass on the text of the one before.
 */
const REFUSALS: [answers: Partial<Answers>, message: string, cancelled: boolean][] = [
  [{ health: () => "<html>" }, "Invalid service response", false],
  [{ create: () => ({ id: "0".repeat(32) }) }, "Service job identifier mismatch", true],
  [ends({ status: "error", error: "Out of memory" }), "Out of memory", true],
  [ends({ status: "done", result: { abc: " " } }), "SheetSage2 did not produce ABC", true],
  [ends({ status: "done", result: { abc: "X:1\nK:C\nz|\n" } }), "No notes in the draft", true],
  [{ poll: () => undefined }, "Service request timed out", true],
];

test("the transcription service may answer well, badly and not at all", async () => {
  let answers = WELL;
  const sent: (string | undefined)[] = [];
  const server = createServer(async ({ method, url, headers }, reply) => {
    // A path with a second part carries the identifier there; otherwise it comes from the header.
    const id = url?.split("/")[2] ?? String(headers["x-job-id"]);
    reply.setHeader("Access-Control-Allow-Origin", "*");
    // Noted before the answer, so that a request left hanging counts too. Without a file name the
    // entry ends in a space, as in "DELETE Bearer secret ".
    sent.push(`${method} ${headers.authorization} ${headers["x-audio-name"] ?? ""}`);
    const part = url === "/health" ? "health" : method === "POST" ? "create" : "poll";
    const answer = method === "DELETE" ? {} : answers[part](id);
    if (answer) reply.end(typeof answer === "string" ? answer : JSON.stringify(answer));
  });
  const address = await listenLocally(server);
  onTestFinished(() => void server.close());

  const page = await openEditor();
  // The real service may be running here.
  await page.route(`${SERVICE}/**`, (route) =>
    route.continue({ url: route.request().url().replace(`${SERVICE}/`, address) }),
  );
  await openWith(page, Buffer.from("a recording"));
  await page.getByLabel("Analysis engine").selectOption("sheetsage2");
  await page.getByLabel("Local service token").fill(" secret ");
  // Without consent the analysis is refused before it starts, so nothing may have reached the
  // server.
  await analyze(page);
  await page.getByText("Allow sending this audio to the local service · Local service token").waitFor();
  expect(sent).toEqual([]);
  await page.getByRole("checkbox", { name: "Allow sending this audio" }).check();

  await page.clock.install();
  for (const [faults, message, isCancelled] of REFUSALS) {
    answers = { ...WELL, ...faults };
    sent.length = 0;
    await analyze(page);
    if (message.includes("timed out")) {
      // Health, create and the poll that hangs: only when all three have arrived is the time moved
      // on, past the page's own time limit.
      await expect.poll(() => sent.length).toBe(3);
      await page.clock.fastForward(30_000);
    }
    await page.getByText(`Operation failed. ${message}`).waitFor();
    await expect.poll(() => sent.includes("DELETE Bearer secret ")).toBe(isCancelled);
  }

  answers = WELL;
  sent.length = 0;
  await analyze(page);
  await page.getByText("3 notes · Draft result").waitFor();
  expect(sent).toEqual(["GET Bearer secret ", "POST Bearer secret My%20tune.wav", "GET Bearer secret "]);
  await page.getByRole("button", { name: "Open this draft" }).click();
  await expect
    .poll(() => page.evaluate(() => window.modules.exporting.ABCMaintenance.getAnalysis()))
    .toMatchObject({ engine: "SheetSage2", events: [{ chord: "C" }] });
});
