/*
 * Engraves short tunes and checks which elements the range lookup gives back for a selection or a
 * cursor.
 */
import { expect, test } from "vitest";
import { engrave } from "../assemble/fixtures";
import { elementsInRange, indexByRange } from "./range-highlight";

test.each([
  ["a selection", "c2 d2", ["c2", "d2"]],
  ["part of a note", "2 d", ["c2", "d2"]],
  ["both voices", "d2|\nV:2\nE", ["d2", "|", "E4"]],
])("%s means all elements that it touches", (_, selected, elements) => {
  const text = "X:1\nL:1/8\nV:1\nV:2\nK:C\nV:1\nc2 d2|\nV:2\nE4|";
  // Two header lines are cut off here, yet the offsets searched for count from the start of the
  // full `text`, so the engraved positions have to count those ten characters too.
  const { systems } = engrave(text.slice("X:1\nL:1/8\n".length));
  const start = text.indexOf(selected);
  const found = elementsInRange(indexByRange(systems), start, start + selected.length);
  expect(found.map(({ abcelem }) => text.slice(abcelem.startChar, abcelem.endChar))).toEqual(elements);
});

test("a cursor means the note around it or in front of it", () => {
  const { systems } = engrave("c2 d2|");
  const entries = indexByRange(systems);
  const [first] = entries;
  if (!first) throw new Error("Nothing was engraved");
  const { startChar, endChar, element } = first;
  const at = (place: number) => elementsInRange(entries, place, place);
  // At `startChar` an empty range neither overlaps nor stands behind the element; at `endChar`
  // only the rule for cursors finds it.
  expect([at(startChar), at(startChar + 1), at(endChar)]).toEqual([[], [element], [element]]);
});
