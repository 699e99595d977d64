/*
 * Fills a store through `createWarn` and compares its two lists: escaped lines for a page and
 * plain records.
 */
import { expect, test } from "vitest";
import { createWarn, type WarningStore } from "./warnings";

test("a warning shows its place, and nothing of the text as markup", () => {
  const store: WarningStore = { iChar: 50 };
  const warn = createWarn(store, () => 3);
  // Column 70 is the space, which is shown as SPACE; of the 64 characters kept behind it, `&` is
  // the first and the rest are 63 times `y`.
  const line = `${"<".repeat(70)} &${"y".repeat(100)}`;
  warn("Unknown <b>", line, 70);
  warn("Nothing here", undefined, 0);
  const mark = '<span style="text-decoration:underline;font-size:1.3em;font-weight:bold;">SPACE</span>';
  expect(store.warnings).toEqual([
    `Music Line:3:71: Unknown &lt;b&gt;:  ${"&lt;".repeat(64)}${mark}&amp;${"y".repeat(63)}`,
    `Music Line:3:1: Nothing here:  ${mark}`,
  ]);
  // `startChar` is `iChar` plus the column: 50 + 70 = 120.
  expect(store.warningObjects).toEqual([
    { message: "Unknown <b>", line, startChar: 120, column: 70 },
    { message: "Nothing here", line: " ", startChar: 50, column: 0 },
  ]);
});

test("the list of warnings has an end", () => {
  const store: WarningStore = { iChar: 0 };
  const warn = createWarn(store, () => 1);
  // The first 10,000 calls are kept, the next one stores the closing message, and the last nine
  // store nothing.
  for (let count = 0; count < 10_010; count += 1) warn("Wrong", "x", 0);
  expect(store.warnings).toHaveLength(10_001);
  expect(store.warningObjects?.slice(-2).map((warning) => warning.message)).toEqual([
    "Wrong",
    "Further problems in this tune are not listed",
  ]);
});
