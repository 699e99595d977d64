/*
 * Runs tune texts through the preparation steps and compares whole results, so a shifted place
 * shows up as well as a wrong sign. Line cases go through `prepareLines`, with the invisible
 * continuation mark made visible first. Sign cases call `plainText` alone, once for what must
 * change and once for what must stay. The last test looks for the start of the music by index.
 */
import { expect, test } from "vitest";
import { firstMusicLine, plainText, prepareLines } from "./text-preparation";

/** The continuation mark is shown as "~". */
const lines = (text: string) => prepareLines(text).map((line) => line.replaceAll("\x12", "~"));

// Folded commands leave as many blanks as they had characters, line feed included: 7 for `\vskip`
// and 5 for `\bar` make the 12 behind "abc".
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

// Four notes in a row, as in "!defg!", make the sign before them a line end, written "$"; "!ff!"
// stays because it names a decoration.
test.each([
  [
    "blanks of word processors",
    "M:\u202f3/4\nK:\u00a0D\n%%MIDI\u00a0program 1",
    "M: 3/4\nK: D\n%%MIDI program 1",
  ],
  ["signs of keys", "K:B♭ treble–8\nc[K:F♯m]d", "K:Bb treble-8\nc[K:F#m]d"],
  [
    "blanks between words",
    "w:Viens,\u00a0mon\u00a0a-mour\u00a0— viens\u00a0!",
    "w:Viens, mon a-mour\u00a0— viens\u00a0!",
  ],
  ["fields between notes", "[Q:“l’istesso” 1/4=90]c’[M:\u00a03/4]d", '[Q:"l’istesso" 1/4=90]c\'[M: 3/4]d'],
  ["quotes, octaves and ties", "“G”GA d’2–d′2 „^don’t”e", '"G"GA d\'2-d\'2 "^don’t"e'],
  ["old chords and line ends", "+ceg+2 +ff+c!defg!abc!trill!d !ff!e", "[ceg]2 +ff+c$defg$abc!trill!d !ff!e"],
  [
    "lines that all end by a sign",
    "I:linebreak !\nab|!cd!trill!e!d>e!",
    "I:linebreak !\nab|$cd!trill!e$d>e$",
  ],
])("%s become plain signs, each in its place", (_, written, plain) => {
  expect(plainText(written)).toBe(plain);
});

test.each([
  ["titles and words", "T:“Ah”\u00a0– d’or\nw:l’a–mour"],
  ["texts", '%%Text “B♭”\nI:center d’or +ceg+\n%%begintext\n“G”\n%%endtext\nc"^d’or, B♭"d'],
  ["names of parts", "P:D’or – 1\nc[P:D’or – 2]d"],
  ["decorations that are spelled like notes", "!DC!c!Ab!d!fade!e +DC+c+acc+d"],
  ["very long lines", `I:linebreak !\n!${"c".repeat(1_000_000)}h!`],
  ["decorations that only other programs know", "!8va(!cd!8va)!ef!dot!GA!f!Bc\nI:linebreak !\n!dot!GA"],
])("%s keep what is written", (_, text) => {
  expect(plainText(text)).toBe(text);
});

test("prose behind a history isn't music", () => {
  const tune = "X:1\nH:Long ago\nthere was a deed\nK:C\nabc";
  expect(firstMusicLine(tune, 0)).toBe(tune.indexOf("abc"));
  // No "K:" follows here, so nothing proves the line to be prose: 4 characters of "X:1" and 11 of
  // the history, line feeds included, give 15.
  expect(firstMusicLine("X:1\nH:Long ago\nabc", 0)).toBe(15);
  expect(firstMusicLine("X:1\nH:Long ago\nabc|\nK:D\ndef|", 0)).toBe(15);
});
