/*
 * Checks how a text is cut into tunes against written-out places, ids, titles and texts. A table
 * runs small books through the plain functions, which must agree on the number of tunes and on
 * their titles. Two further tests build a `TuneBook` to see which opening lines reach the tunes.
 * Places count characters of the given text, leading white space and two-character line ends
 * included.
 */
import { expect, test } from "vitest";
import { numberOfTunes, splitTuneBook, TuneBook, tuneTitles } from "./tune-book";

const shape = (text: string) =>
  splitTuneBook(text).tunes.map(({ startPos, id, title, pure }) => [startPos, id, title, pure]);

test.each([
  [
    "white space around, empty lines between",
    "  X:1\nT:A\nK:C\nabc\n\n\nX:2\nT:B\nK:C\ndef",
    [
      [2, "1", "A", "X:1\nT:A\nK:C\nabc"],
      [20, "2", "B", "X:2\nT:B\nK:C\ndef"],
    ],
  ],
  [
    "every kind of line end, and text between the tunes",
    "X:1\r\nT:\r\nT:50\\% A % really\r\nabc\r\n\r\nnotes\rX: 2 \rT:B\r\rmore\nX:3\nK:C",
    [
      [0, "1", "50% A", "X:1\r\nT:\r\nT:50\\% A % really\r\nabc"],
      [41, "2", "B", "X: 2 \rT:B"],
      [57, "3", "", "X:3\nK:C"],
    ],
  ],
  ["no line end", "X:7", [[0, "7", "", "X:7"]]],
  ["no tune number", " K:C\nabc\n", [[1, "", "", "K:C\nabc"]]],
  ["no text", "  ", [[2, "", "", ""]]],
])("a book with %s", (_, text, tunes) => {
  expect(shape(text)).toEqual(tunes);
  expect(numberOfTunes(text)).toBe(tunes.length);
  expect(tuneTitles(text)).toEqual(tunes.map(([, , title]) => title));
});

// The greeting ends the run of fields, so the `N:` line behind it is dropped, while the `%%` line
// is still taken.
test("the directives in front of the first tune belong to every tune, and the fields in front of any words", () => {
  const text = "% Mine\nL:1/4\r\n\r\nHello Anna,\nN: it’s for you\n%%scale 0.8\nX:1\nK:C\n\nX:2\nK:G";
  const book = new TuneBook(text);
  expect(book.header).toBe("L:1/4\n%%scale 0.8\n");
  expect(book.headerLines).toEqual([2, 6]);
  expect(book.tunes.map((tune) => tune.abc)).toEqual([`${book.header}X:1\nK:C\n`, `${book.header}X:2\nK:G`]);
  expect(text.slice(book.tunes[1]?.startPos)).toBe("X:2\nK:G");
});

// A `K:` in the opening part holds back its fields; without one `L:` passes, but `T:` is no book
// field.
test("a tune without a number gives its fields to no other one", () => {
  expect(new TuneBook("T:Mine\nC:Me\nK:C\nabc|\n\nX:2\nK:G").header).toBe("");
  expect(new TuneBook("T:Mine\nL:1/4\nX:1\nK:G").header).toBe("L:1/4\n");
});
