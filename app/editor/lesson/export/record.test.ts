/*
 * Builds a model from a small tune with a repeat, a tie, a resting voice and an overlay, then
 * checks the notes and the record that a lesson gets from it at half the duration. Source keys are
 * turned back into the text they cover, so the expectations read as notation.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { lessonNotes, lessonRecord } from "./record";

const abc = `X:1
T:Test
L:1/4
Q:1/4=60
%%score 1 2 3
K:C
V:1
|: C2- C z :|
V:2
z4 |
V:3
Td4 & F4 |
`;

test("a lesson holds the music at the chosen tempo, with every place on the score", () => {
  const model = buildABCModel(abc);
  const written = (key: string) => abc.slice(...(key.split(":").map(Number) as [number, number])).trim();
  // Played twice as fast as written.
  const notes = lessonNotes(model, 0.5);
  const lesson = lessonRecord(model, notes, {
    scale: 0.5,
    annotations: [],
    soundbank: { format: "abc-sf2-subset-1", name: "", frames: 0, bytes: 0, presets: [], samples: [] },
    soundSettings: {},
    credits: "",
    notation: { tuneIndex: 0 },
    defaults: { ornaments: true, lang: "en", theme: "navy" },
  });
  // The one left out is the F of the overlay; the fourth is the C of the repeat.
  const [first, trill, , second] = notes;
  // C2- and C last three beats, three seconds at this tempo, halved to 1.5.
  expect(first).toMatchObject({ time: 0, duration: 1.5, midi: 60, gate: 1, isDrums: false });
  expect(first?.scoreKeys.map(written)).toEqual(["C2-", "C"]);
  expect(second).toMatchObject({ time: 2, midi: 60, key: first?.key });
  expect(trill?.ornaments).toMatchObject([{ offset: 0, duration: 2, kinds: ["trill"] }]);
  // The second voice only rests. What "&" adds to the third belongs to it.
  expect(lesson.tracks.map(({ voiceId }) => voiceId)).toEqual(["1", "3"]);
  expect(new Set(notes.map(({ track }) => track))).toEqual(new Set(lesson.tracks.map(({ index }) => index)));
  expect(lesson.defaults).toMatchObject({ voice: "1", theme: "navy", "loop-end": lesson.duration });
  const track = lesson.tracks[0]?.index;
  // A note and its first segment both have a slot at the note's start; the Map keeps one for each
  // time.
  const places = new Map(
    lesson.slots.filter((slot) => slot.track === track).map(({ time, key }) => [time, written(key)]),
  );
  expect([...places]).toEqual([
    [0, "C2-"],
    [1, "C"],
    [1.5, "z"],
    [2, "C2-"],
    [3, "C"],
    [3.5, "z"],
  ]);
});
