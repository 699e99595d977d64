/*
 * Checks where a drag puts notes across a change of tempo. The places are computed from the stored
 * origins, and nothing is written to the model.
 */
import { expect, test } from "vitest";
import { cloneModelForEdit } from "../../model/editable-copy";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { fileByRow } from "./data";
import { draggedPlaces } from "./drag";

const HEAD = "X:1\nL:1/4\nQ:1/4=120\nK:C\n";
const data = fileByRow(cloneModelForEdit(buildABCModel(`${HEAD}V:1\nzzCE|[Q:1/4=60]G4|\nV:2\nz4|z4|`)), 8);
const origData = data.base.notes.map((note) => ({
  note,
  origTime: note.time,
  origDuration: note.duration,
  origTrack: note.track,
  origBeat: note.beat,
  origEndBeat: note.endBeat,
}));

// A row is half a beat. Three rows later C spans beats 3.5 to 4.5: a quarter of a second at the
// old tempo and half a second at the new one, hence 0.75. Six rows earlier C and E both stop at 0,
// while G still moves the full three beats.
test.each([
  [
    "back at their places, exactly what they were",
    0,
    0,
    [
      [0, 1, 0.5],
      [0, 1.5, 0.5],
      [0, 2, 4],
    ],
  ],
  [
    "later, as many beats long in the slower tempo",
    3,
    0,
    [
      [0, 1.75, 0.75],
      [0, 2.5, 1],
      [0, 3.5, 4],
    ],
  ],
  [
    "earlier, each stopped by the start of the tune",
    -6,
    0,
    [
      [0, 0, 0.5],
      [0, 0, 0.5],
      [0, 0.5, 2.5],
    ],
  ],
  [
    "further than the last voice",
    0,
    5,
    [
      [1, 1, 0.5],
      [1, 1.5, 0.5],
      [1, 2, 4],
    ],
  ],
])("dragged notes are %s", (_, rows, columns, expected) => {
  const places = draggedPlaces({ origData }, rows, columns, data);
  expect(places.map(({ track, time, duration }) => [track, time, duration])).toEqual(expected);
});
