/*
 * Checks the two ways in which a mark gets its stored form. A loaded list that breaks a rule is
 * refused as a whole, while a mark made on the page is bent until it fits. The last test joins
 * both: what storableAnnotation returns must pass validateAnnotations unchanged.
 */
import { expect, test } from "vitest";
import { storableAnnotation, validateAnnotations } from "./record";

const mark = { type: "text", text: "dolce", x: 10, y: 20 };
/**
 * What the bare mark becomes: the identifier is its index plus one, the rest are defaults.
 */
const loaded = { ...mark, id: 1, color: "#333333", size: 14, auto: false, tuneIndex: 0 };

test.each([
  ["nothing", undefined, []],
  ["a bare mark", [mark], [loaded]],
  ["unknown fields and an anchor without a place", [{ ...mark, new: 1, anchor: { start: 3 } }], [loaded]],
  [
    "an anchor and an extent",
    [{ ...mark, id: 7, width: 0, anchor: { start: 3, dx: -1, dy: 0.5, way: 1 } }],
    [{ ...loaded, id: 7, width: 0, anchor: { start: 3, dx: -1, dy: 0.5 } }],
  ],
  ["a long text", [{ ...mark, text: "x".repeat(5000) }], [{ ...loaded, text: "x".repeat(4000) }]],
])("%s is loaded", (_, input, list) => {
  // Strict, so that a width, height or anchor that is present but undefined fails too.
  expect(validateAnnotations(input)).toStrictEqual(list);
});

test.each([
  [{}, "Invalid annotations"],
  [Array(10_001).fill(mark), "Invalid annotations"],
  [[null], "Unknown annotation type"],
  [[{ ...mark, type: "sticker" }], "Unknown annotation type"],
  [
    [
      { ...mark, id: 4 },
      { ...mark, id: 4 },
    ],
    "Duplicate annotation identifier",
  ],
  [[{ ...mark, x: 100.1 }], "Annotation x: expected 0–100"],
  [[{ ...mark, y: undefined }], "Annotation y: expected 0–100"],
  [[{ ...mark, size: 3 }], "Font size: expected 4–200"],
  [[{ ...mark, color: "red" }], "Invalid annotation color"],
  [[{ ...mark, width: -1 }], "Annotation width: expected 0–100"],
  [[{ ...mark, height: "tall" }], "Annotation height: expected 0–100"],
])("a list that breaks a rule is refused (case %#): %s", (input, message) => {
  // A string given to toThrow need only be a part of the message, so the list of known types that
  // follows "Unknown annotation type" doesn't matter.
  expect(() => validateAnnotations(input)).toThrow(message);
});

test.each([
  ["beside the score", { x: 120, y: -3 }, { x: 100, y: 0 }],
  ["without a place", { x: Number.NaN, y: Number.POSITIVE_INFINITY }, { x: 0, y: 0 }],
  ["too large", { size: 900, width: 130, height: -2 }, { size: 200, width: 100, height: 0 }],
  ["without a size", { size: Number.NaN }, { size: 14 }],
  ["with a colour by name", { color: "red" }, { color: "#333333" }],
  ["with a book for a text", { text: "x".repeat(5000) }, { text: "x".repeat(4000) }],
])("a mark made %s can be saved and opened again", (_, made, held) => {
  const draft = {
    id: 3,
    type: "highlight",
    text: "",
    x: 1,
    y: 2,
    color: "#aabbcc",
    size: 20,
    auto: true,
  } as const;
  const stored = storableAnnotation({ ...draft, ...made }, 2);
  // Later spreads win: a size of 900 in the draft is expected as 200, a height of -2 as 0, and all
  // that the row leaves out stays as drafted.
  expect(stored).toEqual({ ...draft, ...held, tuneIndex: 2 });
  expect(validateAnnotations([stored])).toEqual([stored]);
});
