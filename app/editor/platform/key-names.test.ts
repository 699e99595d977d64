/*
 * Checks that a key press gets one name whatever alphabet the keyboard writes. Each row spreads a
 * shared set of modifiers, adds the character and the physical place that a browser reports, and
 * goes to `keyName` as a plain object, so the test needs neither a page nor a real event. The rows
 * differ in whether the character or the place must decide.
 */
import { expect, test } from "vitest";
import { keyName } from "./key-names";

/**
 * `keyName` reads these four flags besides `key` and `code`, so a row has to carry all of them.
 * The other sets spread this one and switch on a single flag.
 */
const none = { ctrlKey: false, metaKey: false, altKey: false, shiftKey: false };
const ctrl = { ...none, ctrlKey: true };
const alt = { ...none, altKey: true };

// With `z` on `KeyY` the character wins, because it is already a Latin letter. `Я` on `KeyZ` is of
// another script, so the place gives `Z`. `ö` is no a-z letter but is of Latin script, so without
// Alt it stays and is only upper-cased. `¬` belongs to no single script, so it becomes `L` only
// because Alt is held.
test.each([
  ["an English keyboard", { ...ctrl, key: "z", code: "KeyZ" }, "Ctrl+Z"],
  ["a German one, whose Z stands elsewhere", { ...ctrl, key: "z", code: "KeyY" }, "Ctrl+Z"],
  ["a Russian one", { ...ctrl, shiftKey: true, key: "Я", code: "KeyZ" }, "Ctrl+Shift+Z"],
  ["an Arabic one with two letters on a key", { ...ctrl, key: "لا", code: "KeyB" }, "Ctrl+B"],
  ["a Thai one with a sign that joins others", { ...ctrl, key: "ั", code: "KeyY" }, "Ctrl+Y"],
  ["a Turkish one with a Latin letter of its own", { ...ctrl, key: "ö", code: "KeyX" }, "Ctrl+Ö"],
  ["Cmd on a Mac", { ...none, metaKey: true, key: "s", code: "KeyS" }, "Ctrl+S"],
  ["Alt on a Mac, which writes signs", { ...alt, key: "¬", code: "KeyL" }, "Alt+L"],
  ["an arrow", { ...alt, key: "ArrowDown", code: "ArrowDown" }, "Alt+↓"],
  ["a key on a screen without places", { ...ctrl, key: "a", code: "" }, "Ctrl+A"],
])("%s", (_, event, name) => {
  expect(keyName(event)).toBe(name);
});
