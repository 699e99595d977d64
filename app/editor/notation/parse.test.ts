/*
 * Checks how ABC text becomes tunes, both for whole books and for a parser that is used directly.
 * The helpers turn a result into something short to compare: a flat list of elements, the text
 * that each one covers, or the bare warning messages. Places and line numbers are checked against
 * the whole book, although the tunes in it are parsed one at a time. The other tests cover
 * continued lines, lyrics, early stops, the reuse of a parser and measure previews.
 */
import { expect, test } from "vitest";
import { isMusicLine, isNote, type VoiceElement } from "./elements";
import { parseOnly, parseTune } from "./parse";
import { AbcTextParser } from "./parser/text-parser";
import { TuneBook } from "./tune-book";
import type { ParsedTune } from "./tune-record";

/**
 * Lines without music are dropped, and a missing tune gives an empty list, so a failed parse shows
 * up as a wrong result and not as a crash.
 */
const elements = (tune: ParsedTune | undefined): VoiceElement[] =>
  (tune?.lines ?? [])
    .filter(isMusicLine)
    .flatMap((line) => line.staff.flatMap((staff) => staff.voices.flat()));

/** What is written for each element of a tune. */
const written = (abc: string, tune: ParsedTune | undefined) =>
  elements(tune).map((element) => abc.slice(element.startChar, element.endChar));

/**
 * Leaves out the positions, and gives an empty list where the parser reports nothing.
 */
const messages = (abc: string) => {
  const parser = new AbcTextParser();
  parser.parse(abc);
  return (parser.getWarningObjects() ?? []).map(({ message }) => message);
};

test("every element of a book has its place in the whole text", () => {
  const abc = '%%scale 0.8\n\nX:1\nK:C\nab|\n\nrest\n\nX:2\nT:Two\nL:1/4\nK:G\n{g}A>B "Am"[CE]2-|E2 z2|\n';
  const [one, two] = parseOnly(abc);
  expect(written(abc, one)).toEqual(["a", "b", "|"]);
  // Grace notes, chord symbol, tie and the ">" of a broken rhythm lie within their note's range;
  // the space behind a note doesn't.
  expect(written(abc, two)).toEqual(["{g}A>", "B", '"Am"[CE]2-', "|", "E2", "z2", "|"]);
  expect([one?.formatting.scale, two?.formatting.scale]).toEqual([0.8, 0.8]);
  expect(parseTune(new TuneBook(abc), 1)).toEqual(two);
});

// The last column counts the tune's lines: a backslash joins two lines of text into one line of
// music, even with a comment or field in between.
test.each([
  ["a continued line with a comment", "ab \\ % more\ncd|", ["a", "b", "c", "d", "|"], 1],
  ["a field inside a continued line", "ab \\\nK:G\ncd|", ["a", "b", "K:G", "c", "d", "|"], 1],
  ["music that looks like a field", "A::\nd:|", ["A", "::", "d", ":|"], 2],
  ["a typesetting command of old", "ab\n\\vskip\ncd", ["a", "b", "c", "d"], 2],
  ["words between the lines", "ab\nw: la la\ncd", ["a", "b", "c", "d"], 2],
])("%s", (_, music, expected, lines) => {
  const abc = `X:1\nK:C\n${music}\n`;
  const [tune] = parseOnly(abc);
  expect(written(abc, tune)).toEqual(expected);
  expect(tune?.lines).toHaveLength(lines);
  expect(tune?.warnings).toBeUndefined();
});

// In the last row music follows the backslash, so the words end there and the third and fourth
// notes stay without a syllable.
test.each([
  ["w: a b\\\nw: c d", ["a", "b", "c", "d"]],
  ["w: a b\n+: c d", ["a", "b", "c", "d"]],
  ["w: a b\\\nefg", ["a", "b", undefined, undefined]],
])("words that go on in the next line: %s", (words, expected) => {
  const [tune] = parseOnly(`X:1\nK:C\nabcd\n${words}\n`);
  const notes = elements(tune).filter(isNote).slice(0, 4);
  expect(notes.map((note) => note.lyric?.[0]?.syllable)).toEqual(expected);
});

test("problems are told where they are, and reading goes on", () => {
  expect(messages("X:1\nK:C\nw: too soon\nabc\n%%nonsense 1\n")).toEqual([
    "Can't add words before the first line of music",
    expect.stringMatching(/^Unknown directive: nonsense/),
  ]);
  const [tune] = parseOnly("X:1\nK:C\nab?c\n");
  expect(tune?.warnings).toEqual([expect.stringContaining("Music Line:3:3: ")]);
  expect(elements(tune)).toHaveLength(3);
  const [, second] = parseOnly("A book\n%%nonsense 1\n\nX:1\nK:C\nab\n\nrest\n\nX:2\nK:C\nab?c\n");
  expect(second?.warnings).toEqual([
    expect.stringContaining("Music Line:2:3: "),
    expect.stringContaining("Music Line:12:3: "),
  ]);
});

test("a parse can stop early, and sets the page all the same", () => {
  const abc = "X:1\nT:Title\n%%papersize A4\n%%landscape 1\nK:C\nabc?d\nefg\n";
  const [header] = parseOnly(abc, { header_only: true });
  expect(header).toMatchObject({ metaText: { title: "Title" }, lines: [] });
  // A4 lies on its side here, so the longer measure is the width.
  expect(header?.formatting).toMatchObject({ pagewidth: 842.4, pageheight: 597.6 });
  const parser = new AbcTextParser();
  // The text has unreadable signs in two places; one warning proves that reading ended at the
  // first.
  parser.parse(`${abc}??`, { stop_on_warning: true });
  expect(parser.getWarnings()).toHaveLength(1);
});

test("a parser that is used again leaves the tunes that it gave before alone", () => {
  const parser = new AbcTextParser();
  parser.parse("X:1\nT:One\nK:D\nabc?\n");
  const one = parser.getTune();
  parser.parse("X:2\nT:Two\nK:C\nd\n");
  // These values are read after the second parse, so records shared between the two tunes would
  // show "Two" here.
  expect([one.metaText.title, one.getKeySignature().root, elements(one).length]).toEqual(["One", "D", 3]);
  expect([parser.getTune().metaText.title, parser.getWarnings()]).toEqual(["Two", undefined]);
});

test("each line can end with a preview of the next one's first measure", () => {
  const [tune] = parseOnly("X:1\nK:C\nab|\ncd|ef|\n", { hint_measures: true });
  const kinds = elements(tune).map((element) =>
    isNote(element) ? element.pitches?.[0]?.name : element.el_type,
  );
  // The first line ends with "hint" and a copy of "cd|"; the last line has no next one and gets no
  // preview.
  expect(kinds).toEqual(["a", "b", "bar", "hint", "c", "d", "bar", "c", "d", "bar", "e", "f", "bar"]);
});
