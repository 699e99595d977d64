// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { installKeyHelp } from "./key-help";

// Covers how commands are grouped into lines and how their keys are joined.
test("the help tells related commands in one line, with each key that they have", () => {
  document.body.innerHTML = `<div id="tk-help-body"></div><div id="m-help"><div class="help-body"></div></div>`;
  installKeyHelp();
  // The parent of each kbd is its whole line, so keys and texts are compared together.
  const lines = [...document.querySelectorAll("#tk-help-body kbd")].map(
    (keys) => keys.parentElement?.textContent,
  );
  // "Ctrl+Z / Ctrl+Y" has 15 signs, within the 16 allowed, and stays in full. The last line is
  // longer, but Delete doesn't begin with Ctrl+, so nothing is shortened.
  expect(lines).toEqual([
    "Ctrl+↓ / Ctrl+↑ Lower selection by one semitone / Raise selection by one semitone",
    "Ctrl+Shift+↓ / ↑ Lower selection by one octave / Raise selection by one octave",
    "Alt+F1 / Alt+F2 Lower selection by one semitone / Raise selection by one semitone",
    "Alt+Shift+F1 / F2 Lower selection by one octave / Raise selection by one octave",
    "Ctrl+X / C / V Cut selection / Copy selection / Paste at cursor",
    "Shift+F3 / F4 / F5 Whole current voice — Cut selection / Copy selection / Paste at cursor",
    "Ctrl+Z / Ctrl+Y Undo last change / Redo last undone change",
    "Ctrl+Shift+Z Redo last undone change",
    "Ctrl+A / Ctrl+D / Delete Select all / Duplicate / Delete",
  ]);
});
