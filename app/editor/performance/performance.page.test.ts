/*
 * Drives the editor in a browser through its own controls. The first test follows one capture from
 * the panel to the saved file, and its steps build on each other: the table rows read after the
 * stop are compared first with the same table in another language, then with the names in the
 * saved report. The second compares the names in MEASURED with the scopes that the page registers,
 * so that list has to change along with the functions that are measured.
 */
import { json } from "node:stream/consumers";
import { expect, test } from "vitest";
import { openEditor, saveExport } from "../../../test/page";
import type { PerformanceReport } from "./report";

/** All that a capture can name. */
const MEASURED = `
  buildABCModel getABCModel midiToModel getMidiPlaybackModel buildPianoRollData buildTrackerData serializeModelToABC
  renderScore prepareScorePages rebuildFollowScoreIndex renderAnnos
  renderPianoRoll drawPianoRollNotes drawPianoRollBackground paintPianoRollFrame updatePianoRollPlayhead
  drawPianoRollLegend
  renderTracker renderTrackerRows renderTrackerHeader paintTrackerPlayhead syncTrackerChrome readTrackerGeometry
  paintFollowAt revealFollowScore revealFollowABC buildPlaybackMap
  layoutInterface refreshInterfaceCapacity sizeViewWindow
  flushLocalization localizeSubtree flushConsoleLog refreshTranslatedLog
  commitPREdit applyTextPatches validateGraphicPerformance
  encodeModelMidi audioBufferToWav
  MidiSynth.sampleNote MidiSynth.updateMix MidiSynth.runScheduler
`;

test("a user records, edits, plays, reads what took the time and saves it", async () => {
  const page = await openEditor({ sound: true });
  await page.locator("#r7-loop-play").waitFor();
  const focused = () => page.evaluate(() => document.activeElement?.id);

  await page.locator("#app-brand").click();
  await page.locator("#perf-open").click();
  await page.locator("#perf-start").press("Enter");
  // A second press of the same key closes the panel, and leaves the capture alone.
  await page.keyboard.press("Enter");
  expect(await focused()).toBe("app-brand");
  const gauge = page.getByRole("button", { name: "Performance profile" });
  // The pressed gauge shows that the capture outlived the closing of its panel.
  expect(await gauge.getAttribute("aria-pressed")).toBe("true");

  await page.locator(".cm-content").press("ControlOrMeta+Home");
  // The typed word serves twice: it makes the editor work during the capture, and the last check
  // looks for it in the report, where no text of the music may appear.
  await page.keyboard.type("% louder\n");
  await page.getByRole("button", { name: "Play", exact: true }).click();
  await page.getByText("Playback: ABC").waitFor();
  // Gives the scheduler time to book notes; `scheduledNotes` has to be above zero later.
  await page.waitForTimeout(3000);

  await gauge.click();
  await page.locator("#perf-stop").press("Enter");
  expect(await focused()).toBe("perf-export");
  const rows = await page.locator("#perf-functions tr").allInnerTexts();
  // `innerText` puts a tab between the cells of a row, so the first piece is the function's name.
  const names = rows.map((row) => row.split("\t")[0]);
  expect(names).toEqual(expect.arrayContaining(["renderScore", "buildABCModel", "MidiSynth.sampleNote"]));
  expect(await page.locator("#perf-operations").textContent()).toMatch(/^Playback preparation: [\d,.]+ ms$/);

  await page.selectOption("#ui-language", "ar");
  expect(await page.locator("#perf-start").textContent()).toBe("تسجيل");
  expect(await page.locator("#perf-functions tr").allInnerTexts()).toEqual(rows);

  const file = await saveExport(page, () => page.locator("#perf-export").click());
  const report = (await json(await file.createReadStream())) as PerformanceReport;
  expect(file.suggestedFilename()).toBe("Velmora-performance.json");
  // A stopped capture must yield the same report when asked again, so the file can be compared
  // with a fresh snapshot.
  expect(report).toEqual(await page.evaluate(() => window.modules.performance.ABCPerformance.snapshot()));
  // The reason is "user" only if the stop comes before the time limit does.
  expect(report).toMatchObject({ running: false, stoppedReason: "user" });
  expect(report.audio.scheduledNotes).toBeGreaterThan(0);
  expect(report.functions.map(({ name }) => name)).toEqual(names);
  const sum = report.functions.reduce((total, { selfMs }) => total + selfMs, 0);
  // Adding fractions leaves small remainders, so a difference below 0.0005 ms is accepted.
  expect(report.instrumentedSelfMs).toBeCloseTo(sum, 3);
  expect(JSON.stringify(report)).not.toMatch(/Trio|Flute|louder/);
});

test("every function that a capture can name is measured, once", async () => {
  const page = await openEditor();
  const scopes = await page.evaluate(() => window.modules.measuredScopes().map(({ name }) => name));
  // Both lists are sorted because the order of registration doesn't matter; a name that is absent,
  // new or registered twice still makes them differ.
  expect(scopes.sort()).toEqual(MEASURED.trim().split(/\s+/).sort());
});
