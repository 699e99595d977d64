/*
 * Checks the tempo and title that are read from a tune's opening lines alone. The tempo has to
 * agree with the one that the full model arrives at, while titles are compared with fixed text.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "./from-abc/build-abc-model";
import { openingTempo, openingTitle } from "./opening";

test.each([
  ["none written", "X:1\nK:C\nCDEF|", 0],
  ["in the header, counted in dotted quarters", "X:1\nM:6/8\nQ:3/8=80\nK:C\nCDE FGA|", 0],
  ["without a beat of its own", "X:1\nM:6/8\nQ:80\nK:C\nCDE FGA|", 0],
  ["words alone", 'X:1\nQ:"Lento"\nK:C\nC4|', 0],
  ["in front of the first note", "X:1\nQ:1/4=60\nK:C\n%%staffsep 60\nV:1\n[Q:1/4=90]C4|\n[Q:1/4=200]C4|", 0],
  ["behind the first note", "X:1\nQ:1/4=60\nK:C\nC4[Q:1/4=90]C4|", 0],
  ["of the second tune", "%%staffsep 60\n\nX:1\nQ:1/4=60\nK:C\nC4|\n\nX:2\nQ:1/2=70\nK:C\nC4|", 1],
  ["in the beat of its book", "M:6/8\nL:1/8\n\nX:1\nQ:60\nK:C\nCDE FGA|", 0],
  ["of a tune behind the last one", "X:1\nQ:1/4=60\nK:C\nC4|\n\nX:2\nQ:1/2=70\nK:C\nC4|", 5],
])("the opening tempo is the model's: %s", (_, abc, index) => {
  expect(openingTempo(abc, index)).toBe(buildABCModel(abc, index).tempo);
});

// Either line would end the header in front of Q: if it stayed in, and the 60 would be lost; it is
// filtered out before parsing.
test.each([
  ["an empty line", ""],
  ["its first letter", "C"],
])("a field that is being typed leaves the tempo alone: %s", (_, line) => {
  expect(openingTempo(`X:1\n${line}\nQ:1/4=60\nK:C\nC4|`)).toBe(60);
});

// An empty T: gives way to the next one that has text, and a title in front of the first X: does
// not replace the tune's own.
test.each([
  ["X:1\nT: My Reel \nK:G", 0, "My Reel"],
  ["X:1\nT:\nK:G", 0, ""],
  ["X:1\nT:\nT:50\\% off % now\nT:Or not\nK:G", 0, "50% off"],
  ["X:1\nT:Frost Is All Over, The\nK:G", 0, "The Frost Is All Over"],
  ["T:A book\n\nX:1\nT:Reel\nK:G\n\nX:2\nT:Caf\\'e\nK:G", 1, "Café"],
])("the title of %j, tune %d, is %j", (abc, index, title) => {
  expect(openingTitle(abc, index)).toBe(title);
});
