/*
 * Checks how music is filed into equal rows. ABC text is built into a model, copied as for an edit
 * and handed to the pure functions of `data`, so no state of the tracker takes part.
 */
import { expect, test } from "vitest";
import { cloneModelForEdit } from "../../model/editable-copy";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { tkNoteName } from "../../model/vocabulary";
import { fileByRow, middlePitches, nearestVelCategoryIndex } from "./data";

const copyOf = (abc: string) => cloneModelForEdit(buildABCModel(abc));

/** A pickup, a triplet, a chord, notes shorter than some rows, and a bar line between two rows. */
const TUNE = "X:1\nM:5/8\nL:1/4\nK:C\nG|(3C/D/E/ [CE] D/4D/4|C5/2|]";

// The last C begins at beat 3.5. At 1/4 that is row 3.5: the note goes to row 4, but the bar line
// lies between rows and is left out of `measures`.
test.each([
  [4, 7, 3, [0, 1], "0:G4 1:C4,D4 2:E4,C4,E4 3:D4,D4 4:C4"],
  [8, 13, 5, [0, 2, 7], "0:G4 2:C4 3:D4,E4 4:C4,E4 6:D4 7:D4,C4"],
  [12, 19, 8, [0, 3], "0:G4 3:C4 4:D4 5:E4 6:C4,E4 9:D4 10:D4 11:C4"],
  [16, 25, 10, [0, 4, 14], "0:G4 4:C4 5:D4 7:E4 8:C4,E4 12:D4 13:D4 14:C4"],
  [32, 49, 20, [0, 8, 28], "0:G4 8:C4 11:D4 13:E4 16:C4,E4 24:D4 26:D4 28:C4"],
])("at 1/%i notes lie on the nearest row", (step, rows, rowsPerMeasure, measures, cells) => {
  const data = fileByRow(copyOf(TUNE), step);
  expect(data).toMatchObject({ rows, rowsPerMeasure, measureRows: new Set(measures) });
  const filed = Array.from(data.notesByRow, ([key, notes]) => {
    return `${key.replace("_0", "")}:${notes.map(({ midi }) => tkNoteName(midi))}`;
  });
  expect(filed.join(" ")).toBe(cells);
});

// Ends are rounded up, so a quotient a trace above 2 would land on row 3 without the tolerance.
test("a note ends on the row that it reaches, also through rounding", () => {
  const { noteOffsByRow, rows } = fileByRow(copyOf("X:1\nL:1/4\nK:C\n(3C/D/E/ [CE]|]"), 12);
  expect(Object.fromEntries(noteOffsByRow)).toEqual({ "1_0": 1, "2_0": 1, "3_0": 1, "6_0": 2 });
  expect(rows).toBe(7);
});

test("a text without a tune has one empty row", () => {
  expect(fileByRow(copyOf(""), 16)).toMatchObject({ rows: 1, notesByRow: new Map(), tracks: [] });
});

test("new notes get the middle pitch of their voice", () => {
  // Sorted, the first voice is 60, 64, 67, 72, and index 4 >> 1 picks 67. The second has no notes
  // and falls back to 60.
  const copy = copyOf("X:1\nL:1/4\nK:C\nV:1\ncGEC|\nV:2\nz4|\n");
  expect([...middlePitches(copy).values()]).toEqual([67, 60]);
});

test.each([
  [0.5, "mp"],
  [36 / 127, "pp"],
  [undefined, "f"],
])("velocity %s is nearest to %s", (velocity, name) => {
  expect(["pp", "p", "mp", "mf", "f", "ff"][nearestVelCategoryIndex(velocity)]).toBe(name);
});
