/*
 * Checks that a new tempo changes nothing but the header of its own tune, and that a model built
 * from the new text has that tempo.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { tuneSource } from "../../model/tune-source";
import { writtenTempo } from "./written-tempo";

/** The second tune of a book gets 90 quarter notes a minute. Its header, and the tempo that its music then has. */
function write(header: string, body = "CDE|") {
  // The neighbours would betray a change in the wrong place: the first tune has a tempo of its
  // own, the third has none.
  const abc = `X:1\nQ:1/4=50\nK:D\nC|\n\nX:2\n${header}${body}\n\nX:3\nK:G\nG|`;
  const { ast } = buildABCModel(abc, 1);
  if (!ast) throw new Error("The tune can't be parsed");
  const text = writtenTempo(abc, ast, 90, tuneSource(abc, 1));
  const [before, after] = abc.split(`X:2\n${header}${body}`);
  expect([text.startsWith(before ?? ""), text.endsWith(after ?? "")]).toEqual([true, true]);
  // What is left is the middle tune. The 4 characters cut below are its "X:2" line.
  const tune = text.slice(before?.length, text.length - (after?.length ?? 0));
  return [tune.slice(4, tune.length - body.length), buildABCModel(text, 1).tempo];
}

// In 6/8 the beat is a dotted quarter, 1.5 quarters, so 90 quarters a minute are written as 90 /
// 1.5 = 60.
test.each([
  ["in the field's own beat", "M:6/8\nQ:3/8=40\nK:C\n", "M:6/8\nQ:3/8=60\nK:C\n"],
  ["a bare number counts the tune's beat", "M:6/8\nL:1/8\nQ:40\nK:C\n", "M:6/8\nL:1/8\nQ:60\nK:C\n"],
  ["numbers in texts stay", 'Q:"q = 72" 1/4=120 "no. 2"\nK:C\n', 'Q:"q = 72" 1/4=90 "no. 2"\nK:C\n'],
  ["a word gets its number", 'Q:"Allegro" % fast\nK:C\n', 'Q:"Allegro" 1/4=90 % fast\nK:C\n'],
  ["a tune without a tempo", "M:4/4\nK:C\n", "M:4/4\nQ:1/4=90\nK:C\n"],
  ["a tune without a key", "T:Scale\n% up\n", "T:Scale\n% up\nQ:1/4=90\n"],
])("%s", (_, header, written) => {
  expect(write(header)).toEqual([written, 90]);
});
