/*
 * Builds models from short ABC tunes and compares their counted beats, written as one line of
 * text, with the expected ones.
 */
import { expect, test } from "vitest";
import { countedBeats } from "./counted-beats";
import { buildABCModel } from "./from-abc/build-abc-model";

// Numbers are quarters from the start, and a star marks the first beat of a bar. Bars of 9/8 last
// 4.5 quarters and begin at 0, 4.5 and 9; the count goes on in whole quarters, so only 0 and 9 get
// one.
test.each([
  ["a march", "M:4/4\nK:C\nCDEF|GABc|", "0* 1 2 3 4* 5 6 7"],
  ["an upbeat of an eighth", "M:3/4\nK:C\nC/|DEF|GAB|", "0.5* 1.5 2.5 3.5* 4.5 5.5"],
  ["an upbeat of a quarter", "M:3/4\nK:C\nC|DEF|", "0 1* 2 3"],
  ["a jig", "M:6/8\nK:C\nC/|D3/E3/|F3/G3/|", "0.5* 1.5 2.5 3.5* 4.5 5.5"],
  ["a bar that a repeat parts", "M:2/4\nK:C\n|:C/|DE|F3/:|", "0.5* 1.5 2.5* 3.5 4.5* 5.5 6.5* 7.5"],
  ["bars that quarters don't fill", "M:9/8\nK:C\nC9/2|D9/2|E|", "0* 1 2 3 4 5 6 7 8 9*"],
  ["an upbeat to such bars", "M:7/8\nK:C\nC/|D7/2|E7/2|F|", "0.5* 1.5 2.5 3.5 4.5 5.5 6.5 7.5*"],
  ["the way to bars of quarters", "M:3/8\nK:C\nC3/2|D3/2|E3/2|[M:2/4]FG|", "0* 1 2 3* 4 4.5* 5.5"],
  ["the beginning of a first bar", "M:4/4\nK:C\nC/D/E/", "0* 1"],
  ["a bar of another length", "M:2/4\nK:C\nCD|E|FG|", "0* 1 2* 3* 4"],
])("%s", (_, music, beats) => {
  const model = buildABCModel(`X:1\nL:1/4\n${music}`);
  expect(
    countedBeats(model)
      .map(({ beat, isFirst }) => `${beat}${isFirst ? "*" : ""}`)
      .join(" "),
  ).toBe(beats);
});
