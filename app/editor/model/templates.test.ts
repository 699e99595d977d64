/*
 * Builds each template and adds up the note lengths of every track in every measure, which must
 * come to four quarters.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "./from-abc/build-abc-model";
import { TEMPLATES } from "./templates";

test.each(Object.values(TEMPLATES))("all measures of $name are full", ({ abc }) => {
  const { notes, tracks, measures } = buildABCModel(abc);
  const lengths = tracks.flatMap(({ index }) =>
    measures.map(({ beat, endBeat }) =>
      notes
        .filter((note) => note.track === index && note.beat >= beat && note.beat < endBeat)
        .reduce((length, note) => length + note.endBeat - note.beat, 0),
    ),
  );
  // One short bar would add a second number to the set.
  expect(new Set(lengths)).toEqual(new Set([4]));
});
