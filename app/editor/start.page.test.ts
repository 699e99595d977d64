/*
 * Opens the whole editor and checks what its parts rely on together: the names in the markup, a
 * tune that is drawn and can be edited, dialogs that give the focus back, and a start that
 * survives a slow or missing database or a part that throws. Most tests begin with
 * `openReadyEditor`, which waits for the last word of the start. Those that interfere with the
 * start pass a function as `before`, which replaces browser features the page then meets.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { type OpenOptions, openEditor } from "../../test/page";
import { BAR_CONTROLS, DIALOG_CONTROLS } from "./shell/controls";

/** Names by which the subsystems find the places of their views, controls and texts. */
const NAMES = `
  app-brand interface-zoom-popup interface-zoom interface-zoom-value interface-zoom-reset interface-zoom-close
  ui-language play-btn metro-btn voices-btn karaoke-btn playback-source src-midi-btn src-abc-btn src-badge
  bpm-display measure-display playback-status midi-drums progress progress-fill audio-time audio-duration
  view-score-btn view-pr-btn view-tk-btn loop-badge loop-badge-txt dd-import dd-export f-abc f-midi f-xml
  validation-btn cleanup-empty-btn project-import-btn project-export-btn original-export-btn
  tune-selector save-status
  tune-info sync-play-btn pal-btn ana-btn lyrics-btn follow-abc-voice follow-abc-lock note-palette pal-low
  pal-high analysis-panel analysis-grid lyrics-panel lyrics-editor lyr-disp-btn editor-raw
  view-title ann-btn auto-anno-btn render-btn score-pitch-controls score-pitch-down score-pitch-up
  pr-controls pr-voice-select pr-program-select pr-autoscroll-btn pr-legend-btn pr-help-btn
  follow-score follow-score-voice follow-score-lock annotation-toolbar anno-color anno-size lyrics-display paper
  piano-roll-wrap piano-roll-bg piano-roll-overlay pr-legend pr-help pr-help-body
  tracker-wrap tk-keyboard-mode tk-step-playback tk-entry-octave tk-entry-velocity tk-entry-advance tk-row-prev
  tk-row-play tk-row-next tk-key-panic tk-input-status tk-keyboard-layout tk-layout-status tk-follow-btn
  tk-autoscroll-btn tk-help-btn tk-scroll tk-header tk-inner tk-playline tk-footer tk-info tk-help tk-help-body
  karaoke-banner k-note k-measure k-tempo voice-panel lib-panel lib-search lib-list dict-btn chord-btn
  ctx-anno ctx-lib status-panel status-resizer status-content console diagnostics-panel diagnostics-list
  diagnostics-close
  m-harmonize harm-key m-auto auto-sections auto-phrases auto-dynamics auto-peak auto-breaths auto-fingering
  auto-phrase-len auto-section-len m-loop loop-grid loop-start loop-end loop-count m-midi midi-title midi-tempo
  midi-info midi-tracks-list m-xml xml-title xml-info m-transpose tr-range tr-val m-templates tpl-list
  m-render opt-scale opt-scale-val opt-fontscale opt-fontscale-val opt-swing opt-swing-val opt-tab opt-tab-instr
  opt-grid opt-responsive opt-staffwidth m-rename rename-input
  m-help h-toolbar h-playback h-pianoroll h-tracker h-shortcuts h-io h-credits h-disclaimer
`;

/**
 * Looked up as classes, but held to the same rule as the names above: exactly one element each.
 */
const CLASSES = `brand-version toolbar abc-body score-wrap tk-toolbar bottom-sidebar help-body help-nav`;

const READY = "Ready — validation without rewriting; network-free audio.";

/**
 * Of no use while the database is held back, since the awaited line then doesn't come.
 */
async function openReadyEditor(options?: OpenOptions): Promise<Page> {
  const page = await openEditor(options);
  await page.getByText(READY).waitFor();
  return page;
}

test("the page has every name and every control once, and no control that does nothing", async () => {
  const page = await openReadyEditor();
  const words = (text: string) => text.trim().split(/\s+/);
  const selectors = [...words(NAMES).map((id) => `#${id}`), ...words(CLASSES).map((name) => `.${name}`)];
  const counts = await page.evaluate(
    (selectors) => selectors.map((selector) => [selector, document.querySelectorAll(selector).length]),
    selectors,
  );
  // Comparing the offenders with an empty list makes a failure show each missing or doubled name
  // with its count.
  expect(counts.filter(([, count]) => count !== 1)).toEqual([]);

  // The tracker makes its own buttons from what they do.
  const hooks = await page.evaluate(() =>
    [...document.querySelectorAll("[data-hook]:not(#tk-selection-tools *)")].map((control) =>
      control.getAttribute("data-hook"),
    ),
  );
  const bound = Object.keys({ ...BAR_CONTROLS, ...DIALOG_CONTROLS }).map((hook) => `hook-${hook}`);
  // Sorted lists with duplicates kept: this fails for a control without a binding, for a binding
  // without a control, and for a control that stands there twice.
  expect(hooks.sort()).toEqual(bound.sort());
});

test("a tune stands ready, typing redraws it, and undo leaves the tune", async () => {
  const page = await openReadyEditor();
  const drawn = (title: string) => page.locator("#paper").getByText(title, { exact: true }).waitFor();
  // `dispatchEvent` returns false when a listener prevents the default. True therefore means that
  // the page can be left without a question.
  const mayLeave = () =>
    page.evaluate(() => window.dispatchEvent(new Event("beforeunload", { cancelable: true })));
  await drawn("Trio");
  expect(await mayLeave()).toBe(true);

  await page.getByText("T:Trio").click();
  await page.keyboard.press("End");
  // In one piece: slow typing would take more steps to undo.
  await page.keyboard.insertText(" for three");
  await drawn("Trio for three");
  expect(await mayLeave()).toBe(false);
  // More steps than the one insertion needs. The surplus must not take the opening tune away as
  // well.
  for (let step = 0; step < 5; step += 1) await page.keyboard.press("Control+z");
  // The title is matched exactly, so "Trio for three" wouldn't pass for it.
  await drawn("Trio");
});

declare global {
  interface Window {
    /** Lets the database open, or fail to. */
    endOpening(how: "open" | "fail"): void;
  }
}

/** The library's database waits for the test, and there is work of a former page. */
function holdDatabase(): void {
  const project = { abc: "X:1\nT:The last session\nK:C\nC|" };
  localStorage.setItem("velmora-recovery-v2", JSON.stringify({ savedAt: 1, project }));
  // However slowly the test types, the page doesn't give up waiting.
  const { setTimeout } = window;
  // Timers of 5 s or more are dropped and shorter ones run as usual. The real function was taken
  // out first, as the replacement calls it.
  Object.assign(window, { setTimeout: (run: () => void, ms = 0) => (ms < 5000 ? setTimeout(run, ms) : 0) });
  // Bound, because the browser's method refuses to work without its factory as `this`.
  const open = indexedDB.open.bind(indexedDB);
  indexedDB.open = (name, version) => {
    if (name !== "velmora-db") return open(name, version);
    // Stands in until the test decides.
    const request = new EventTarget() as IDBOpenDBRequest;
    window.endOpening = (how) => {
      if (how === "fail") request.onerror?.(new Event("error"));
      const opening = open(name, version);
      opening.onupgradeneeded = () => {
        // The real result can't be read before that request is done, hence a getter. It is set up
        // in the upgrade, so this relies on a database that doesn't exist yet; an existing one of
        // the same version would bring no upgrade and leave the page without a result.
        Object.defineProperty(request, "result", { get: () => opening.result });
        request.onupgradeneeded?.(new IDBVersionChangeEvent("upgradeneeded"));
      };
      if (how === "open") opening.onsuccess = () => request.onsuccess?.(new Event("success"));
    };
    return request;
  };
}

test.each(["open", "fail"] as const)(
  "what is typed while the library takes its time to %s stays, and so does the last session's copy",
  async (end) => {
    const page = await openEditor({ before: holdDatabase });
    const questions: string[] = [];
    // An open browser dialog blocks the page until it is answered. Dismissing it means "no", so
    // the typed text is kept.
    page.on("dialog", (dialog) => {
      questions.push(dialog.message());
      void dialog.dismiss();
    });
    await page.getByText("T:Trio").click();
    await page.keyboard.press("End");
    await page.keyboard.type(" at once");
    const copies = () => page.evaluate(() => Object.values(localStorage).join());
    // Typed work has to reach the local storage even though the library hasn't answered yet.
    await expect.poll(copies).toContain("T:Trio at once");
    expect(await page.getByText(READY).count()).toBe(0);

    await page.evaluate((end) => window.endOpening(end), end);
    // The copy is wanted, but what was just typed isn't given up for it.
    const offer = page.getByRole("dialog", { name: "Restore the unsaved recovery snapshot" });
    await offer.getByRole("button", { name: "Yes" }).click();
    await page.getByText(READY).waitFor();
    const warnings = page.getByText("Local library unavailable in this context.");
    // Only the failed opening warns. In both cases the start comes to its end.
    expect(await warnings.count()).toBe(end === "fail" ? 1 : 0);
    // Exactly one question: taking the copy would have replaced unsaved work.
    expect(questions).toEqual([expect.stringContaining("This project has unsaved changes.")]);
    await page.locator("#paper").getByText("Trio at once", { exact: true }).waitFor();
    // Declined is not deleted: the former session's copy is still stored next to the new work.
    expect(await copies()).toContain("T:The last session");
  },
);

test("the first tune has its own tempo, also in a view without a score", async () => {
  // Starts in the tracker, so the tempo can't depend on the score being the view that is shown.
  const page = await openReadyEditor({ query: "#view=tracker" });
  expect(await page.locator("#bpm-display").textContent()).toBe("100");
});

test("each dialog closes by its button, by Escape and beside it, and gives the focus back", async () => {
  const page = await openReadyEditor();
  // Those of the page's own markup. Others are added by their owners, some of them later.
  const own = page.locator(".modal:not([translate])");
  const dialogs = await own.evaluateAll((all) => all.map(({ id }) => id));
  // Guards the loop below, which would pass without checking anything if the selector found no
  // dialog.
  expect(dialogs).toHaveLength(10);
  for (const id of dialogs) {
    const dialog = page.locator(`#${id}`);
    const ways = [
      () => dialog.locator(".modal-f button").first().click(),
      () => page.keyboard.press("Escape"),
      () => page.mouse.click(5, 5),
    ];
    for (const close of ways) {
      // Gives the focus a known place before opening, to which each way of closing has to return
      // it.
      await page.focus("#ana-btn");
      await page.evaluate((id) => window.modules.platform.openModal(id), id);
      expect(await dialog.evaluate((element) => element.contains(document.activeElement))).toBe(true);
      await close();
      // The id is compared along with the state so that a failure tells which dialog stayed open.
      expect([id, await dialog.isVisible()]).toEqual([id, false]);
      expect(await page.evaluate(() => document.activeElement?.id)).toBe("ana-btn");
    }
  }
});

test("a part that can't start is told, and the rest works", async () => {
  // Breaks one browser function that a part calls while it starts. The error has to show up as a
  // message, and the score must be drawn all the same.
  const page = await openReadyEditor({
    before: () => {
      document.createTreeWalker = () => {
        throw new Error("No texts to walk");
      };
    },
    expectedErrors: /Startup/,
  });
  await page.getByText("Startup: No texts to walk").waitFor();
  await page.locator("#paper").getByText("Trio", { exact: true }).waitFor();
});
