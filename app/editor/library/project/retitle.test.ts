/*
 * Checks where a new title goes in the text of a tune or a book, and that marks keep their notes
 * when the text before them grows. Each case is compared with the whole expected project.
 */
import { expect, test } from "vitest";
import type { Annotation } from "../../state/annotations";
import { retitled } from "./retitle";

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

// The title holds "$&", which a plain string replacement would expand, and "%", which the text
// needs as "\\%" while the `title` field keeps it bare.
test.each([
  ["in its first title field", "X:1\nT:Reel\nT:Air\nK:C\nCD|", "X:1\nT:$& 50\\%\nT:Air\nK:C\nCD|"],
  ["below its number without one", "%abc\nX:1\nK:C\nCD|", "%abc\nX:1\nT:$& 50\\%\nK:C\nCD|"],
  ["above a text without either", "K:C\nCD|", "T:$& 50\\%\nK:C\nCD|"],
  [
    "in front of a book's tunes",
    "%%gchordfont 9\nX:1\nT:Reel\nK:C\nCD|\n\nX:2\nT:Air",
    "%%gchordfont 9\nT:$& 50\\%\n\nX:1\nT:Reel\nK:C\nCD|\n\nX:2\nT:Air",
  ],
  [
    "again where a book has it",
    "T:Reels\n\nX:1\nT:Reel\nK:C\nCD|\n\nX:2\nT:Air",
    "T:$& 50\\%\n\nX:1\nT:Reel\nK:C\nCD|\n\nX:2\nT:Air",
  ],
])("a project takes its title %s, and its marks stay with their notes", (_, abc, renamed) => {
  // The anchor is looked up in each text by itself. In the first case the title line grows from 6
  // to 9 characters, so the mark has to move by 3.
  const markOn = (note: string, text: string): Annotation => ({
    ...mark,
    anchor: { start: text.indexOf(note), dx: 0, dy: 0 },
  });
  expect(retitled({ abc, annos: [markOn("D|", abc)] }, "$& 50%")).toEqual({
    title: "$& 50%",
    abc: renamed,
    annos: [markOn("D|", renamed)],
  });
});
