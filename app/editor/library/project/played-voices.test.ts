import { expect, test } from "vitest";
import { MIDI_SOURCE_LABEL } from "../../model/writer/serialize";
import { withPlayedVoices } from "./played-voices";

const textOf = (opening: string, rhythm = "") =>
  `${opening}L:1/8\nK:C\nV:1${rhythm} name="Flute"\nC15/8x/8D7/4x/4 E9/5x/5 F2|\nV:2${rhythm}\nC,8|\n\nX:2\nK:C\nV:1\nC15/8x/8|\n`;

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

const NAMED = `X:1\nN:${MIDI_SOURCE_LABEL}\n`;

test.each([
  ["that names its source", NAMED, {}],
  ["that has a working MIDI", "%abc-2.1\nX:1\n", { midi: {} }],
] as const)(
  "a stored transcription %s says that it was played, and marks stay with their notes",
  (_, opening, origin) => {
    const projectOf = (abc: string) => ({
      ...origin,
      abc,
      annos: [{ ...mark, anchor: { start: abc.indexOf("C,8"), dx: 0, dy: 0 } }],
    });
    const played = projectOf(textOf(opening, " rhythm=exact"));
    expect(withPlayedVoices(projectOf(textOf(opening)))).toEqual(played);
    expect(withPlayedVoices(played)).toBe(played);
  },
);

test.each([
  ["typed", { abc: textOf("%abc-2.1\nX:1\n") }],
  ["typed in place of a transcription", { abc: textOf("X:1\n"), midi: {} }],
  ["that only quotes one", { abc: textOf(`X:1\nT:${MIDI_SOURCE_LABEL}\n`) }],
] as const)("text %s stays as it is", (_, project) => {
  expect(withPlayedVoices(project)).toBe(project);
});
