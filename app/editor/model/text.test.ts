import { expect, test } from "vitest";
import { checkedNumber } from "./checks";
import { safeFilename } from "./text";

test.each([
  ["My: Tune?. ", undefined, "My_ Tune_"],
  ["...", undefined, "score"],
  [null, ".abc", "score.abc"],
  [`${"x".repeat(200)}.abc`, undefined, `${"x".repeat(116)}.abc`],
  [`${"x".repeat(107)}🎻🎻`, "-lesson.html", `${"x".repeat(107)}-lesson.html`],
])("%j with %j becomes %j", (text, ending, name) => {
  expect(safeFilename(text, ending)).toBe(name);
});

test.each([
  [" 7 ", 0, 10, 7],
  ["", 0, 10, 0],
  [true, 0, 1, 1],
  [5, 5, 5, 5],
])("%j between %d and %d is %d", (value, min, max, number) => {
  expect(checkedNumber(value, min, max, "X")).toBe(number);
});

test.each([
  [undefined, 0, 10, "X: expected 0–10"],
  ["", 1, 10, "X: expected 1–10"],
  ["7a", 0, 10, "X: expected 0–10"],
  [0, 0.0000001, 86400, "X: expected 1e-7–86400"],
])("%j between %d and %d fails", (value, min, max, message) => {
  expect(() => checkedNumber(value, min, max, "X")).toThrow(message);
});
