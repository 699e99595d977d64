/*
 * Checks what is read from the ABC text itself: its fields with their voices and positions, the
 * part that belongs to one tune, the place for a first note and the note unit in force. Positions
 * always count from the start of the whole text, so they can be used directly for slices and
 * patches.
 */
import { expect, test } from "vitest";
import { applyTextPatches } from "./text-patches";
import { fieldPatch, musicStart, sourceFields, tuneSource } from "./tune-source";
import { literalUnitAt } from "./unit-length";

test("fields know their place, their voice and whether they stand in the music", () => {
  // Holds look-alikes that must not become fields: a bracket inside quotes, one behind a comment,
  // one that is never closed, and "d::e", which is music. The two-character line ends would reveal
  // positions that count only one.
  const abc = [
    "X:1",
    "%%MIDI program 10",
    "K:C",
    "V:T1 clef=bass",
    '"[K:G]"C [V:2] D [L:1/16]E % [M:3/4]',
    "d::e",
    "C [K:G D",
    "X:2",
    "%%propagate-accidentals not",
  ].join("\r\n");
  const fields = sourceFields(abc);
  expect(
    fields.map(
      ({ tag, value, voice, inline }) => `${tag} ${value.trim()} ${voice}${inline ? " inline" : ""}`,
    ),
  ).toEqual([
    "X 1 1",
    "I MIDI program 10 1",
    "K C 1",
    "V T1 clef=bass T1",
    "V 2 2 inline",
    "L 1/16 2 inline",
    "X 2 1",
    "propagate not 1",
  ]);
  // An inline field includes its brackets, a line field its whole line.
  expect(fields.map(({ start, end }) => abc.slice(start, end))).toEqual([
    "X:1",
    "%%MIDI program 10",
    "K:C",
    "V:T1 clef=bass",
    "[V:2]",
    "[L:1/16]",
    "X:2",
    "%%propagate-accidentals not",
  ]);
});

test.each([
  ["a comment", "K:C\nw: la la % sung", " la la", "K:C\nw:50\\% off % sung"],
  ["a percent sign", "w:100\\%", "100\\%", "w:50\\% off"],
  ["no value", "w:", "", "w:50\\% off"],
  ["a directive", "%%MIDI  program 5 % flute", "MIDI  program 5", "%%50\\% off % flute"],
])("a field with %s takes another value", (_, abc, value, written) => {
  const field = sourceFields(abc).at(-1);
  expect(field?.value).toBe(value);
  // A bare percent sign would begin a comment, so it is written with a backslash; one that already
  // has it gets no second.
  for (const text of ["50% off", "50\\% off"]) {
    expect(applyTextPatches(abc, field ? [fieldPatch(field, text)] : [])).toBe(written);
  }
});

test("a tune of a book has the directives and fields of the book and its own", () => {
  // V:9 belongs to the first tune and M:3/4 stands between the two, so neither may reach the
  // second tune. Its voice is therefore still "1", while the accidental rule comes from the book's
  // header.
  const abc = "%%propagate-accidentals octave\nL:1/2\n\nX:1\nV:9\nK:C\nC\n\nM:3/4\n\nX:2\nK:D\nD";
  const source = tuneSource(abc, 1);
  expect(source.fields.map(({ tag }) => tag)).toEqual(["propagate", "L", "X", "K"]);
  expect([source.voiceAt(abc.length), source.accidentalReachAt(abc.length)]).toEqual(["1", "octave"]);
});

// The caret marks the expected place and is taken out before the text is read. Index 1 asks for
// the second tune; a text with a single tune gives that one.
test.each([
  ["a tune behind its texts", "X:1\nK:C\n%%begintext\nSlowly\n%%endtext\n% A\n^CDEF|"],
  ["a later tune", "X:1\nK:C\nCDEF|\n\nX:2\nK:C\n^CDEF|"],
  ["a line of one voice", "X:1\nK:C\nV:1\nV:2\n[V:1] ^CDEF|\n[V:2] CDEF|"],
  ["a tune without music", "X:1\nK:C\n^\nW:Words"],
  ["one in front of another", "X:1\nK:C\nC|\n\nX:2\nK:C\n^\nX:3\nK:C\nC|"],
  ["one without a line for it", "X:1\nK:C\nC|\n\nX:2\nK:C^\nX:3\nK:C\nC|"],
  ["one at the end", "X:1\nK:C\nC|\n\nX:2\nK:C\n^"],
])("the first note of %s is written where its music begins", (_, marked) => {
  const abc = marked.replace("^", "");
  expect(musicStart(tuneSource(abc, 1))).toBe(marked.indexOf("^"));
});

// Without L: the meter decides: below 3/4 the unit is a sixteenth, a quarter of a beat, otherwise
// an eighth. An L: in voice 2 leaves voice 1 as it was.
test.each([
  ["M:2/4\nK:C\n", "", "1", "1/4"],
  ["M:6/8\nK:C\n", "", "1", "1/2"],
  ["L:1/4 % quarters\nM:2/4\nK:C\n", "", "1", "1"],
  ["K:C\nV:1\n", "", "1", "1/2"],
  ["M:4/4\nK:C\nV:1\nC\nV:2\n[L:1/16]", "C", "2", "1/4"],
  ["M:4/4\nK:C\nV:1\nC\nV:2\n[L:1/16]", "C", "1", "1/2"],
  ["M:4/4\nK:C\n[M:3/8]", "", "1", "1/4"],
])("the unit behind %j, then %j in voice %s, is %s quarters", (before, after, voice, unit) => {
  const abc = `X:1\n${before}${after}`;
  expect(String(literalUnitAt(tuneSource(abc), abc.length, voice))).toBe(unit);
});
