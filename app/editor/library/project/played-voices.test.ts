/*
 * Checks which tunes get " rhythm=exact" at their voices when a project is opened. Texts are built
 * with and without it, so the expected result is simply the other text; where nothing is to be
 * done, the very same object has to come back.
 */
import { expect, test } from "vitest";
import { withPlayedVoices } from "./played-voices";

const LOUDNESS = "%%MIDI beat 80 80 80 1\n";
const textOf = (music: string, rhythm = "", loudness = LOUDNESS) =>
  `X:1\n${loudness}L:1/8\nK:C\nV:1${rhythm} name="Flute"\n${music}|\nV:2${rhythm}\nC,8|\n`;

const mark = {
  id: 1,
  type: "fingering",
  text: "2",
  x: 0,
  y: 0,
  color: "#000000",
  size: 9,
  auto: false,
  tuneIndex: 0,
} as const;

// The second tune has no beat line but a "MIDI vol", and its "x/2x/2" is the other form of a
// breath. The mark's note stands behind two insertions of 13 characters, so its anchor moves by
// 26.
test("all stored transcriptions of a book say that they were played, and marks stay with their notes", () => {
  const projectOf = (rhythm?: string) => {
    const abc = `${textOf("C15/8x/8D7/4x/4 E9/5x/5 F2", rhythm)}\n${textOf("[I:MIDI vol 82]Cx/2x/2 D2 E4", rhythm, "")}`;
    return { abc, annos: [{ ...mark, anchor: { start: abc.indexOf("C,8"), dx: 0, dy: 0 } }] };
  };
  const played = projectOf(" rhythm=exact");
  expect(withPlayedVoices(projectOf())).toEqual(played);
  expect(withPlayedVoices(played)).toBe(played);
});

// Each case meets only one of the two conditions: the first has loudness but no breath, the second
// a breath "x/8" but no loudness.
test.each([
  ["with hidden rests", textOf("C2x2x2x2|C3x/2x4")],
  ["with lengths as in a transcription", textOf("C15/8x/8 D2 E4", "", "")],
])("typed music %s stays as it is", (_, abc) => {
  const project = { abc: `%abc-2.1\n${abc}`, midi: {} };
  expect(withPlayedVoices(project)).toBe(project);
});
