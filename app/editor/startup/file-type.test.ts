/*
 * Checks how the requested type, the name's ending and the first bytes outrank one another.
 */
import { expect, test } from "vitest";
import { detectType } from "./file-type";

// The last row has no dot: splitting leaves the whole name, so "mid" itself counts as the ending.
test.each([
  ["tune.txt", "X:1\nK:C", "abc"],
  ["TUNE.MID", "", "midi"],
  ["download", "MThd\0", "midi"],
  ["tune.json", "X:1\nK:C", "project"],
  ["download", '\uFEFF \n{"abc": ""}', "project"],
  ["score.xml", "{", "musicxml"],
  ["download", "PK\u0003", "musicxml"],
  ["download", "\n<?xml", "musicxml"],
  ["mid", "X:1", "midi"],
])("%s that begins with %j is %s", (name, text, type) => {
  const bytes = new TextEncoder().encode(text);
  expect(detectType(bytes, name)).toBe(type);
  expect(detectType(bytes, name, "auto")).toBe(type);
  expect(detectType(bytes, name, "abc")).toBe("abc");
});
