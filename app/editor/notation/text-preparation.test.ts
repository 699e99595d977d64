import { expect, test } from "vitest";
import { prepareLines } from "./text-preparation";

/** The continuation mark is shown as "~". */
const lines = (text: string) => prepareLines(text).map((line) => line.replaceAll("\x12", "~"));

test.each([
  ["every kind of line end", "a\r\nb\rc\n\nd\n", ["a", "b", "c", "", "d"]],
  ["old typesetting commands", "abc\n\\vskip\n\\bar\nd", [`abc${" ".repeat(12)}`, "d"]],
  ["a continued line with a comment", "abc \\  % go on\ndef", ["abc   ~       ", "def"]],
  ["music that ends with a backslash and a comment", "abc\\% go on\ndef", ["abc~       ", "def"]],
  ["a percent sign in a field", "T:50\\% off\nabc", ["T:50\\% off", "abc"]],
  ["a percent sign in a directive", "%%text 50\\% off\\\nabc", ["%%text 50\\% off~", "abc"]],
  ["music that looks like a field", "A:|\\%x\nd", ["A:|~  ", "d"]],
  ["a backslash inside a comment", "abc % \\\nd", ["abc % \\", "d"]],
])("%s", (_, text, expected) => {
  expect(lines(text)).toEqual(expected);
});
