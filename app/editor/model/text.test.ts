/*
 * Checks the names that files are saved under, and the reading of numbers within limits.
 */
import { expect, test } from "vitest";
import { checkedNumber } from "./checks";
import { safeFilename, typedFilename } from "./text";

// Ending and stem share 120 UTF-16 units and 240 bytes. With a 13-byte ending, 75 signs of three
// bytes make 238, and one more would make 241. An emoji or an accented letter that doesn't fit
// goes as a whole.
test.each([
  ["My: Tune?. ", undefined, "My_ Tune_"],
  ["...", undefined, "score"],
  [null, ".abc", "score.abc"],
  [`${"x".repeat(200)}.abc`, undefined, `${"x".repeat(116)}.abc`],
  [`${"x".repeat(107)}🎻🎻`, "-lesson.html", `${"x".repeat(107)}-lesson.html`],
  ["歌".repeat(90), ".velmora.json", `${"歌".repeat(75)}.velmora.json`],
  [`${"歌".repeat(90)}.abc`, undefined, `${"歌".repeat(78)}.abc`],
  [`${"x".repeat(115)}e\u0301`, ".abc", `${"x".repeat(115)}.abc`],
])("%j with %j becomes %j", (text, ending, name) => {
  expect(safeFilename(text, ending)).toBe(name);
});

// ".5" and ".Bach" don't count as extensions: one must start with a small letter, unless it equals
// the proposed one in any case.
test.each([
  ["Reel", "Reel.abc"],
  ["Reel.", "Reel.abc"],
  ["Reel.txt", "Reel.txt"],
  ["REEL.ABC", "REEL.ABC"],
  ["Sonata No.5", "Sonata No.5.abc"],
  ["J.S.Bach", "J.S.Bach.abc"],
])("who types %j as the name of an ABC file gets %j", (typed, name) => {
  expect(typedFilename(typed, "score.abc")).toBe(name);
});

test.each([
  [" 7 ", 0, 10, 7],
  ["", 0, 10, 0],
  [true, 0, 1, 1],
  [5, 5, 5, 5],
])("%j between %d and %d is %d", (value, min, max, number) => {
  expect(checkedNumber(value, min, max, "X")).toBe(number);
});

// Empty text counts as 0, so it fails only where the range starts above 0.
test.each([
  [undefined, 0, 10, "X: expected 0–10"],
  ["", 1, 10, "X: expected 1–10"],
  ["7a", 0, 10, "X: expected 0–10"],
  [0, 0.0000001, 86400, "X: expected 1e-7–86400"],
])("%j between %d and %d fails", (value, min, max, message) => {
  expect(() => checkedNumber(value, min, max, "X")).toThrow(message);
});
