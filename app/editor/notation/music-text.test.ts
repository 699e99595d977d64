/*
 * Checks how raw music text is cut into spans, by kind and by the exact characters each one
 * covers. The table reads whole texts, while the last test reads a stretch from the middle of one
 * and checks positions and the grace and chord marks.
 */
import { expect, test } from "vitest";
import { musicSpans } from "./music-text";

/** What is written in each span, with its kind; white space left out. */
const read = (text: string) =>
  musicSpans(text)
    .filter((span) => span.kind !== "space")
    .map(({ kind, start, end }) => `${kind} ${text.slice(start, end)}`);

// Several rows turn on what follows a bracket. In `["last"A|` a bar line comes before any "]", so
// the quote labels an ending; in `["Am"C]` the bracket closes first, which makes it a chord. An
// opening sign whose partner doesn't come in time covers one character only, and reading goes on
// right behind it.
test.each([
  ['"G"A2 !trill!B', ['quote "G"', "note A2", "decoration !trill!", "note B"]],
  [
    "{/g}[CE]3/2-",
    ["graceStart {/", "note g", "graceEnd }", "chordStart [", "note C", "note E", "chordEnd ]3/2", "tie -"],
  ],
  ["(3:2:3=a_/b'//(^^C,", ["tuplet (3:2:3", "note =a", "note _/b'//", "slurStart (", "note ^^C,"]],
  ["z4 x/ Z2y", ["rest z4", "rest x/", "rest Z2", "rest y"]],
  [
    "A|1 B:|[2 C||[3,4 D[|]",
    ["note A", "bar |1", "note B", "bar :|[2", "note C", "bar ||[3,4", "note D", "bar [|]"],
  ],
  [
    "|[CE] [|:A::B:|]",
    [
      "bar |",
      "chordStart [",
      "note C",
      "note E",
      "chordEnd ]",
      "bar [|:",
      "note A",
      "bar ::",
      "note B",
      "bar :|]",
    ],
  ],
  [
    '["last"A|["Am"C]',
    ['bar ["last"', "note A", "bar |", "chordStart [", 'quote "Am"', "note C", "chordEnd ]"],
  ],
  [
    '["last""G"A|["1"C"3"E]',
    [
      'bar ["last"',
      'quote "G"',
      "note A",
      "bar |",
      "chordStart [",
      'quote "1"',
      "note C",
      'quote "3"',
      "note E",
      "chordEnd ]",
    ],
  ],
  [
    "[K:G]A>>B.-.(c)&d",
    [
      "field [K:G]",
      "note A",
      "broken >>",
      "note B",
      "tie .-",
      "slurStart .(",
      "note c",
      "slurEnd )",
      "overlay &",
      "note d",
    ],
  ],
  ['"a\\"b"c % d "e"\nf', ['quote "a\\"b"', "note c", 'comment % d "e"', "note f"]],
  [
    '{a|[C|"d!e+f',
    [
      "unclosed {",
      "note a",
      "bar |",
      "unclosed [",
      "note C",
      "bar |",
      'unclosed "',
      "note d",
      "unclosed !",
      "note e",
      "unclosed +",
      "note f",
    ],
  ],
])("%s", (text, spans) => {
  expect(read(text)).toEqual(spans);
});

test("a stretch of a text is read on its own, with places in the whole text", () => {
  const text = "[K:G]{_g}[C^e'2]|";
  // Leaves out the field in front and the bar line behind. Only notes and rests have a `grace`
  // property, so this also drops the other spans.
  const notes = musicSpans(text, 5, 16).flatMap((span) => ("grace" in span ? [span] : []));
  // Joining the two slices at `pitchEnd` tests that position too: had it not been shifted by 5
  // like the others, the pieces would no longer make up the note.
  expect(
    notes.map(({ start, pitchEnd, end }) => text.slice(start, pitchEnd) + text.slice(pitchEnd, end)),
  ).toEqual(["_g", "C", "^e'2"]);
  expect(notes.map(({ grace, chord }) => [grace, chord])).toEqual([
    [true, false],
    [false, true],
    [false, true],
  ]);
});
