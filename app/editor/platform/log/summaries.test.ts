/*
 * Checks which short summary a raw log message gets, from exact sentences down to the general
 * answer for its kind. The first tests call resolveStatusMessage with sample texts and compare
 * whole strings. The last one reads the editor's own source files, collects the sentences that are
 * logged or thrown there, and fails when one of them gets nothing better than the general answer.
 */
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { expect, test } from "vitest";
import { resolveStatusMessage } from "./summaries";

// In English the summaries show rule and values.
test("a known sentence is enough, with the place before it or the cause behind it", () => {
  const sentence = "Another MIDI import is running.";
  // The three texts take different ways through knownSentence. The first two lose what stands
  // before the colon, in whatever script it is written. In the third the part behind the colon is
  // "tune", which isn't known, so the part up to the full stop is tried next and fits.
  for (const text of [`Audio: ${sentence}`, `Банк: ${sentence}`, `${sentence} NotFoundError: tune`]) {
    expect(resolveStatusMessage(text, "err")).toBe(sentence);
  }
});

test("a start that failed names its cause, which may be the browser's own", () => {
  // "Unknown follow voice" is a known sentence and is translated with ": 7" behind it; "Unexpected
  // token" isn't known and is passed on as it came. In English both look unchanged.
  for (const text of ["Startup error: Unknown follow voice: 7", "Startup error: Unexpected token: x"]) {
    expect(resolveStatusMessage(text, "warn")).toBe(text);
  }
});

// Kind, raw text and expected summary. Signs before the first letter or digit don't count. Rows
// and tracks count from 0 in the log but from 1 in the summary, so "row 15, track 0" becomes "Row
// 16 · Voice 1". The "Something …" cases fit no rule and get the answer for their kind; "debug"
// has none of its own and takes the default.
test.each([
  ["ok", "Ready — validation without rewriting; network-free audio.", "Ready — offline audio."],
  ["ok", "▶ Playback: ABC, 12.5 s (32 notes)", "Playback started: ABC · 12.5 s"],
  ["ok", "MIDI imported: 3 tracks", "Imported: MIDI. Original retained."],
  ["ok", "ABC imported", "Imported: ABC. Original retained."],
  ["ok", "MusicXML converted; original asset retained.", "Imported: MusicXML. Original retained."],
  ["ok", "Saved and committed: Morning Dew", "Saved: Morning Dew"],
  ["ok", "Empty voices removed: 2 (V:3, V:4)", "Empty voices removed: 2"],
  [
    "warn",
    "Validation only: no source text was changed. 4 diagnostic(s).",
    "Validated: 4 diagnostics. Source unchanged.",
  ],
  [
    "warn",
    "7 diagnostic(s) for the selected MIDI source. Open Diagnostics for the complete, paginated report.",
    "7 diagnostics for MIDI. Open Diagnostics for details.",
  ],
  ["err", "View: Tempo: expected 1–10000", "Tempo: expected 1–10000"],
  ["ok", "PDF exported: 3 pages", "Exported: PDF · Page 3/3"],
  ["ok", "WAV exported: 61.5 s", "Exported: WAV · 61.5 s"],
  ["ok", "Working MIDI exported", "Exported: MIDI"],
  ["ok", "✓ Project exported: ABC, working MIDI, originals", "Exported: Project"],
  ["ok", "Library imported: 4 projects", "Imported: Library. Original retained."],
  ["ok", "📋 ABC selected and copied to clipboard", "Copied to clipboard."],
  [
    "warn",
    "Local Library Unavailable in this context. Export project remains available.",
    "Storage unavailable. Export your project before closing.",
  ],
  ["ok", "Tracker follow: OFF", "Follow lock: Off"],
  ["ok", "🎯 Auto-scroll: ON", "Auto-scroll: On"],
  ["ok", "🎼 Voice selected: Harp", "Voice: Harp"],
  ["ok", "🎹 Zoom reset", "Reset zoom ✓"],
  ["info", "Rendering the selected ABC source to WAV", "Export WAV · ABC…"],
  ["ok", "Transposition validated: -3 semitones", "Transpose: -3"],
  ["warn", "No notes selected", "Selection: None"],
  ["ok", "Selected notes deleted", "Delete selection (Del) ✓"],
  ["ok", "Duplicated 5 notes", "Duplicate: 5 notes"],
  ["ok", "Note C#4 added — row 15, track 0", "Insert C#4 · Row 16 · Voice 1"],
  ["warn", "⚠ No note in row 15, track 0 — nothing to change", "Row 16 · Voice 1: 0 notes"],
  ["ok", "🎚️ Vel = 100 (!f!) · row 15 · track 0 (2 notes)", "Velocity: 100 (f) · Row 16 · Voice 1"],
  ["ok", "▣ Selected 12 notes", "Selection: 12 notes"],
  ["ok", "🎤 F#4", "F#4"],
  ["ok", "🎸 Chords: Am | G", "Chords: Am | G"],
  ["ok", "🎚️ Tracker step: 1/12 (triplet)", "Grid step: 1/12"],
  ["ok", "🤖 7 auto annotation(s) added", "Automatic annotation: 7"],
  ["info", "Added 3 chord suggestions; musical taste is not validated automatically.", "Add chords: 3"],
  [
    "err",
    "Cannot read properties of undefined (reading 'parent')",
    "The score could not be drawn. See technical details.",
  ],
  ["err", "Loop: Choose 0 ≤ A < B within the current tune.", "Choose 0 ≤ A < B within the current tune."],
  ["err", "Unknown follow voice: Alto", "Unknown follow voice: Alto"],
  ["err", "Something broke", "Operation failed; see technical details."],
  ["warn", "Something odd", "Notice; see technical details."],
  ["ok", "Something done", "Operation completed."],
  ["debug", "Something else", "Activity update; see technical details."],
])("%s: %s", (kind, text, summary) => {
  expect(resolveStatusMessage(text, kind)).toBe(summary);
});

/** Where an error's own words are what the user is told. */
const TELLING =
  /\/(library|grids|import\/(audio|musicxml)|editing|from-abc|midi|pdf|planner)\/|startup\/(sources|read-url|check)/;

test("whole sentences of the log have a summary of their own", () => {
  const editor = join(import.meta.dirname, "../..");
  // The question mark is stripped as a leading sign, so nothing is left to recognize and the
  // answer is the general one for "info". It serves below as the mark of an unknown sentence.
  const unknown = resolveStatusMessage("?", "info");
  const told = readdirSync(editor, { recursive: true, encoding: "utf8" })
    .filter((file) => /(?<!\.test)\.ts$/.test(file) && !file.startsWith("notation"))
    .flatMap((file) => {
      // The slash put before the relative path lets a folder at the top match as well:
      // "library/x.ts" is tried as "/library/x.ts".
      const teller = TELLING.test(`/${file}`) ? "logDetails|musicalError|Error" : "logDetails|musicalError";
      // Finds calls whose first argument starts with a plain string in double quotes, also on the
      // next line. Template strings aren't collected; messages with values in them are tried by
      // the table above.
      const sentences = new RegExp(`\\b(?:${teller})\\(\\s*"([^"]+)"`, "g");
      return [...readFileSync(join(editor, file), "utf8").matchAll(sentences)].map(([, text = ""]) => text);
    });
  // Without this, a wrong folder or a pattern that finds nothing would let the next check pass on
  // an empty list.
  expect(told.length).toBeGreaterThan(0);
  // Comparing with an empty list makes a failure print the very sentences that still need a
  // summary.
  expect(told.filter((text) => resolveStatusMessage(text, "info") === unknown)).toEqual([]);
});
