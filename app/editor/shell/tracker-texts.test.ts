// @vitest-environment happy-dom
import { afterEach, expect, test } from "vitest";
import { cloneModelForEdit } from "../model/editable-copy";
import { buildABCModel } from "../model/from-abc/build-abc-model";
import { interfaceLanguage } from "../platform";
import { tracker } from "../state/tracker";
import { localizeTrackerNoteTooltips, localizeTrackerSummary } from "./tracker-texts";

// The language is state shared by the whole module, so French would otherwise leak into a test
// that runs later.
afterEach(() => {
  interfaceLanguage.code = "en";
});

test("the tracker counts its music, and names its notes, in the interface language", () => {
  document.body.innerHTML = `<span id="tk-info"></span>
    <div id="tk-inner"><span class="tk-note" data-midi="61" data-velocity="64"></span></div>`;
  // Voice 1 holds ^C and D, voice 2 holds E: that makes the 2 tracks and 3 notes of the expected
  // summary.
  const base = cloneModelForEdit(buildABCModel("X:1\nL:1/4\nQ:1/4=96\nK:C\nV:1\n^CD|\nV:2\nE2|"));
  tracker.tkData = {
    tempo: 96.4,
    tsB: 4,
    tsT: 4,
    stepBeats: 0.25,
    stepSec: 0.15,
    rows: 64,
    rowsPerMeasure: 16,
    notesByRow: new Map(),
    noteOffsByRow: new Map(),
    tracks: base.tracks,
    base,
    measureRows: new Set(),
  };
  tracker.tkSelectedNotes = new Set(base.notes.slice(0, 1));
  // Both functions rewrite the same elements, so calling this again after a change of language
  // shows that no text of the former language remains.
  const texts = () => {
    localizeTrackerSummary();
    localizeTrackerNoteTooltips();
    return [
      document.getElementById("tk-info")?.textContent,
      document.querySelector<HTMLElement>(".tk-note")?.title,
    ];
  };
  // The tempo of 96.4 is rounded to 96, and pitch 61 is named C#4.
  expect(texts()).toEqual(["2 tracks • 64 rows • 3 notes • 1 selected • 96 BPM", "C#4 · Velocity 64 (mp)"]);
  interfaceLanguage.code = "fr";
  expect(texts().join()).toMatch(/lignes : 64 .*Vélocité 64/);
});
