// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { xmlChildren, xmlDesc, xmlNumber, xmlText } from "./xml";

/**
 * One note is nested in the measure and one is a direct child, so searches by descendant and by
 * child give different answers.
 */
const { documentElement: part } = new DOMParser().parseFromString(
  `<m:part xmlns:m="urn:m"><m:measure><m:note>a</m:note></m:measure><m:note> 3 </m:note><m:empty/><m:word>x</m:word></m:part>`,
  "application/xml",
);

test("elements are found by their name without a prefix, in document order", () => {
  expect(xmlDesc(part, "note").map((note) => note.textContent)).toEqual(["a", " 3 "]);
  expect(xmlChildren(part)).toHaveLength(4);
  // The nested "a" comes first in the document, but only direct children count, so the trimmed "3"
  // is found.
  expect([xmlText(part, "note"), xmlText(part, "none"), xmlText(part, "none", 7)]).toEqual(["3", "", 7]);
  expect(xmlChildren(undefined, "note")).toEqual([]);
});

test("numbers are checked", () => {
  // The empty element gives 0, not the fallback 1, which is only for a missing child such as
  // tempo.
  expect([xmlNumber(part, "note", 1), xmlNumber(part, "empty", 1), xmlNumber(part, "tempo", 120)]).toEqual([
    3, 0, 120,
  ]);
  expect(() => xmlNumber(part, "word", 1, { min: 1, max: 10 })).toThrow("MusicXML word: expected 1–10");
});
