/*
 * Table-driven checks of the scanner's reading operations and of `translateString`, which turns
 * written escapes into characters. Most rows call an operation directly on a text and compare the
 * whole result, so a wrong length fails as surely as a wrong token. Measurements and key
 * accidentals start from the output of `tokenize` instead, and go through an `AbcScanner` that
 * holds no lines. The last test alone moves through lines, where the scanner and its caller share
 * one `iChar` object.
 */
import { expect, test } from "vitest";
import * as scanner from "./scanner";
import { translateString } from "./text-escapes";

const tokens = (text: string, start = 0, whole = false) =>
  scanner.tokenize(text, start, text.length, whole).map(({ type, token }) => `${type} ${token}`);

// A backslash keeps "%" from opening a comment: "50\% % x" gives up only its "% x", and the
// backslash stays as a token of its own.
test.each([
  ["K:G % comment", 2, ["alpha G"]],
  ["name=50\\% % x", 0, ["alpha name", "punct =", "number 50", "punct \\", "punct %"]],
  ["12pt -3.5 .5", 0, ["number 12", "alpha pt", "number -3.5", "number .5"]],
  ['"a b" c2-', 0, ["quote a b", "alpha c", "number 2", "punct -"]],
])("the tokens of %s", (text, start, expected) => {
  expect(tokens(text, start)).toEqual(expected);
});

test("a token tells its value, its place and what touches it", () => {
  expect(scanner.tokenize(" 12pt", 0, 5)).toEqual([
    { type: "number", token: "12", intt: 12, floatt: 12, continueId: true, start: 1, end: 3 },
    { type: "alpha", token: "pt", continueId: false, start: 3, end: 5 },
  ]);
  // `toEqual` passes over keys that are undefined, so the absence of `intt` on a fraction needs
  // its own check.
  expect(scanner.tokenize("-3.5", 0, 4)[0]).not.toHaveProperty("intt");
  expect(tokens("Times-Roman* 12", 0, true)).toEqual(["alpha Times-Roman*", "number 12"]);
});

test.each([
  ["1.5cm", 42.52, 2, 0],
  ["10in", 720, 2, 0],
  ["1.5", 1.5, 1, 0],
  ["7 em", 7, 1, 1],
  ["- 5", -5, 2, 0],
  ["- x", 0, 0, 2],
  ["", 0, 0, 0],
])("the measurement %s", (text, value, used, left) => {
  const list = scanner.tokenize(text, 0, text.length);
  const found = new scanner.AbcScanner([], { iChar: 0 }).getMeasurement(list);
  expect(found.value).toBeCloseTo(value, 2);
  // The call removes what it used from `list` itself, so the length must be read after it.
  expect([found.used, list.length]).toEqual([used, left]);
});

// Each slash of a longer run halves the value, so "3//" is 3 / 4. A single slash without a number,
// or with 0, divides by 2.
test.each([
  ["3", 3, 1],
  ["/", 0.5, 1],
  ["3/", 1.5, 2],
  ["//", 0.25, 2],
  ["3//", 0.75, 3],
  ["3/4", 0.75, 3],
  ["/0", 0.5, 2],
])("the length %s", (text, value, index) => {
  expect(scanner.getFraction(text, 0)).toEqual({ value, index });
});

// `len` counts from the given start, including white space skipped in front; for an unquoted voice
// name it takes in the one delimiter behind it as well.
test.each([
  [scanner.getMode(" Minor"), { len: 6, token: "m" }],
  [scanner.getMode("m ^f"), { len: 1, token: "m" }],
  [scanner.getMode("Ionian"), { len: 6, token: "" }],
  [scanner.getMode("mi"), { len: 0 }],
  [scanner.getSharpFlat("bass"), { len: 0 }],
  [scanner.getKeyAccidental("^/c"), { len: 3, token: { acc: "quartersharp", note: "c" } }],
  [scanner.getKeyAccidental("=^c"), { len: 1, warn: "Expected note name after accidental" }],
  [scanner.getClef(" bass-8 x"), { len: 7, token: "bass-8" }],
  [scanner.getClef("clef=tenor3", true), { len: 11, token: "alto" }],
  [scanner.getClef("bass", true), { len: 0 }],
  [scanner.getClef("trebled"), { len: 0 }],
  [scanner.getVoiceToken('V: "Tenor 1" clef=bass', 2, 22), { len: 10, token: "Tenor 1" }],
  [scanner.getVoiceToken("V:1 clef=bass", 2, 13), { len: 2, token: "1" }],
  [scanner.getVoiceToken('V:"x', 2, 4), { len: 1, err: "Missing close quote" }],
])("a reading %#", (found, expected) => {
  expect(found).toEqual(expected);
});

test.each([
  [
    "_B _e",
    {
      accs: [
        { acc: "flat", note: "B" },
        { acc: "flat", note: "e" },
      ],
    },
  ],
  ["^^fg", { accs: [{ acc: "dblsharp", note: "f" }] }],
  ["^", { warn: "Expected note name after sharp" }],
  ["^h", { warn: "Expected note name after sharp Found: h" }],
])("the key accidentals %s", (text, expected) => {
  const list = scanner.tokenize(text, 0, text.length);
  expect(new scanner.AbcScanner([], { iChar: 0 }).getKeyAccidentals2(list)).toEqual(expected);
});

test("quoted text ends at its quote, or after the longest length allowed", () => {
  expect(scanner.getBrackettedSubstring('x"a\\"b\\nc"d', 1, 20)).toEqual({
    len: 9,
    token: 'a"b\nc',
    closed: true,
  });
  // The limit of 4 includes the opening bracket, which leaves three characters of text.
  expect(scanner.getBrackettedSubstring("{abcdef", 0, 4, "}")).toEqual({
    len: 4,
    token: "abc",
    closed: false,
  });
});

test.each([
  ["Kesh, The", "The Kesh"],
  ["12. Kesh, The", "12. The Kesh"],
  ["Rover, a", "A Rover"],
  ["The Kesh", "The Kesh"],
])("the title %s", (written, shown) => {
  expect(scanner.theReverser(written)).toBe(shown);
});

// Escapes that aren't known, such as "\cC" and "&nothing;", stay as written.
test.each([
  ['Fr\\`ere \\"Ubung \\cC', "Frère Übung \\cC"],
  ["\\u00e9 &eacute; \\AA \\/o \\ss \\vC \\HO", "é é Å ø ß Č Ő"],
  ["50\\% &amp; &nothing; \\'q", "50% & &nothing; \\'q"],
])("the escapes in %s", (written, shown) => {
  expect(translateString(written)).toBe(shown);
});

test("the cursor keeps the place of the current line in the caller's text", () => {
  const place = { iChar: 100 };
  const lines = new scanner.AbcScanner(["X:1", "K:C", "abc"], place);
  const places = ["X:1", "K:C", "abc", undefined].map((expected) => {
    expect(lines.nextLine()).toBe(expected);
    return place.iChar;
  });
  // Each step adds the line before and its line break, 3 + 1 characters; running out of lines
  // moves nothing.
  expect(places).toEqual([100, 104, 108, 108]);
});
