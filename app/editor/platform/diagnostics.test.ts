// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { connectTestServices } from "../../../test/services";
import {
  exportDiagnostics,
  renderDiagnosticsPage,
  resetDiagnosticsPanel,
  showDiagnostics,
} from "./diagnostics";
import { appElement, appQuery, appQueryAll } from "./live-documents";
import type { ExportJob } from "./service-types";

const files: { name: string; blob: Blob }[] = [];
/**
 * With a job at hand, `exportDiagnostics` writes the file directly instead of asking the services
 * to start one.
 */
const job: ExportJob = {
  signal: new AbortController().signal,
  ready: false,
  check() {},
  report() {},
  requireReview() {},
  yield: async () => {},
};
connectTestServices({ exports: { downloadBlob: async (blob, name) => files.push({ name, blob }) > 0 } });
document.body.innerHTML = `<div id="diagnostics-panel" hidden><div id="diagnostics-list"></div></div>`;

const buttons = () => appQueryAll<HTMLButtonElement>("#diagnostics-list button");
const press = (text: string) =>
  buttons()
    .find((button) => button.textContent === text)
    ?.click();

test("250 findings fill three pages, and the file holds them all", async () => {
  // 249 objects and one plain string cover both kinds of item. At 100 a page, 250 items need three
  // pages, the last with 50.
  const items = Array.from({ length: 249 }, (_, i) => ({ level: "warning", message: `Tie ${i + 1}` }));
  showDiagnostics([...items, "A plain text"]);
  press("Next →");
  // The first press redrew the bar, so the button has to be looked up again; `press` does so at
  // each call.
  press("Next →");
  expect(appQuery("#diagnostics-list span")?.textContent).toBe("201–250 / 250 · Page 3/3");
  // In order: previous, next, export. On the last page "Next →" is disabled, so the focus goes to
  // "← Previous".
  expect(buttons().map((button) => button.disabled)).toEqual([false, true, false]);
  expect(document.activeElement?.textContent).toBe("← Previous");
  // The index counts through the whole list from 0, so the last line has 249 and not 49.
  const last = appQueryAll(".diagnostic-line").at(-1);
  expect([last?.textContent, last?.dataset.diagnosticIndex]).toEqual(["A plain text", "249"]);

  await exportDiagnostics(job);
  expect(files[0]?.name).toBe("velmora-diagnostics.json");
  const content = JSON.parse((await files[0]?.blob.text()) ?? "");
  expect(Object.keys(content)).toEqual(["application", "title", "count", "diagnostics"]);
  // No model was given, and the title is still written, as null.
  expect(content).toMatchObject({ title: null, count: 250 });
  expect(content.diagnostics.at(-1)).toBe("A plain text");
});

test("a change of the text empties and hides the panel", () => {
  showDiagnostics([{ level: "warning", message: "Unmatched tie" }]);
  expect(appElement("diagnostics-panel")?.hidden).toBe(false);
  resetDiagnosticsPanel();
  expect(appElement("diagnostics-panel")?.hidden).toBe(true);
  // The reset leaves the list without children. Drawing it again shows the empty state, where one
  // empty page is both first and last.
  renderDiagnosticsPage();
  expect(appQuery("#diagnostics-list span")?.textContent).toBe("0 diagnostics");
  expect(buttons().every((button) => button.disabled)).toBe(true);
});
