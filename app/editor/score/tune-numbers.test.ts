/*
 * Compares two texts of a book and checks which number each former tune has in the new one.
 * Numbers count from 0 by place in the book, whatever stands behind "X:", and undefined means that
 * the tune is gone.
 */
import { expect, test } from "vitest";
import { numbersBetween } from "./tune-numbers";

const [REEL, JIG, AIR] = ["X:1\nK:D\nDEFG|", "X:2\nK:G\nGABc|", "X:3\nK:A\nABcd|"];
const BOOK = [REEL, JIG, AIR].join("\n\n");

// Each row has the new text, then the new numbers of the reel, the jig and the air.
test.each([
  ["a tune in front", `X:4\nK:C\nCDEF|\n\n${BOOK}`, [1, 2, 3]],
  ["one between", BOOK.replace("X:2", "X:4\nK:C\nCDEF|\n\nX:2"), [0, 2, 3]],
  ["one deleted", `${REEL}\n\n${AIR}`, [0, undefined, 1]],
  ["all deleted", "", [undefined, undefined, undefined]],
  ["the last one deleted", `${REEL}\n\n${JIG}\n`, [0, 1, undefined]],
  ["the first one deleted", `${JIG}\n\n${AIR}`, [undefined, 0, 1]],
  [
    "one in front, and all with new numbers",
    "X:1\nK:C\nCDEF|\n\nX:2\nK:D\nDEFG|\n\nX:3\nK:G\nGABc|\n\nX:4\nK:A\nABcd|",
    [1, 2, 3],
  ],
  [
    "the first one deleted, and the others with new numbers",
    "X:1\nK:G\nGABc|\n\nX:2\nK:A\nABcd|",
    [undefined, 0, 1],
  ],
  ["another title and key", BOOK.replace("X:1\nK:D", "X:9\nT:Reel\nK:Dm"), [0, 1, 2]],
  ["another length of all notes", BOOK.replaceAll("K:", "L:1/16\nK:"), [0, 1, 2]],
  ["a header", `%%gchordfont 9\n\n${BOOK}`, [0, 1, 2]],
  ["a word in the first line, which makes a header of that tune", `X${BOOK}`, [2, 0, 1]],
  ["a first line without its number, which makes a rest of that tune", BOOK.replace("X:2", ""), [0, 2, 1]],
])("tunes keep their identity with %s", (_, text, numbers) => {
  expect([0, 1, 2].map(numbersBetween(BOOK, text))).toEqual(numbers);
});

test("tunes with titles keep their identity while all notes change", () => {
  // The length added before each bar line changes the notes of all three tunes, so only their
  // titles still tell them apart.
  const titled = BOOK.replaceAll(/K:(.)/g, "T:In $1\nK:$1");
  expect([0, 1, 2].map(numbersBetween(titled, titled.replaceAll("|", "2|")))).toEqual([0, 1, 2]);
});

test("a tune gets its place back from a number that is taken back in front of it", () => {
  // The bare "X:9" line counts as a tune of its own, which makes four. Joined to the next line it
  // is gone, and those behind it move up by one.
  const [begun, joined] = [BOOK.replace("X:2", "X:9\nX:2"), BOOK.replace("X:2", "X:9X:2")];
  expect([0, 1, 2, 3].map(numbersBetween(begun, joined))).toEqual([0, undefined, 1, 2]);
});

test("a book in the place of one tune opens at its first one", () => {
  // Both texts end in "|]", so the change stops short of the end of the draft.
  expect(numbersBetween("T:Draft\nK:C\nCDEF|]", `${BOOK}]`)(0)).toBe(0);
});
