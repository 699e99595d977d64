import { expect, test } from "vitest";
import type { Annotation } from "../../state/annotations";
import { changeOfText, lineByLine } from "../text-changes";
import { markFollower } from "./typed-changes";

const withoutStar = (text: string) => text.replace("*", "");

/** Each text is written over the one before it. A star stands at the place of the mark in the first and the last one. */
test.each([
  ["while a sign is typed in front", ['C*DE "G"F', 'C"DE "G"F', 'C"ADE "G"F', 'C"A"*DE "G"F']],
  ["while its sign is taken away", ['C*"Am"DE "G"F', 'C"AmDE "G"F', 'C"DE "G"F', 'C*DE "G"F']],
  ["that keeps one of its signs", ["C*!trill!^DE", "C!trill!*DE"]],
  ["that is typed anew", ["C*DE", "CE", "C*FE"]],
  ["that comes back with a chord symbol", ["C*DE", "CE", 'C"E', 'C"AE', 'C"A"E', 'C"A"*FE']],
  ["whose bar is selected and typed anew", ["CD|EF*GA|B", "CD|a|B", "CD|a_|B", "CD|a_b|B", "CD|a_b*c|B"]],
  ["whose bar is taken away note by note", ["CD|E*FG|", "CD|EF|", "CD|E|", "CD||", "CD|a|", "CD|a*b|"]],
  ["that has gone, not with notes elsewhere", ["C*DEFG", "CEFG", "CEFAG"]],
  ["whose chord loses another one", ["C*[DFA]E", "C[*FA]E"]],
  ["between lines that are pasted with changes", ["CDE\nFG*A\nBcd", "CDEF\nFG*A\ncd"]],
  ["below a line that is pasted in", ["CDE\nFG*A\nBcd", "CDF\nGGG\nFG*A\nBcc"]],
  ["that goes with the words above it", ["CD\nw:a b\n*EF", "CD\nF", "CD\n*GF"]],
])("a mark stays with a note %s", (_, texts) => {
  let before = withoutStar(texts[0] ?? "");
  const place = (text = "") => (text.includes("*") ? { start: text.indexOf("*"), dx: 0, dy: 0 } : undefined);
  const look = { type: "text", text: "", x: 0, y: 0, color: "#000000", size: 14 } as const;
  const anchor = place(texts[0]);
  let mark: Annotation = { id: 1, ...look, auto: false, tuneIndex: 0, ...(anchor && { anchor }) };
  for (const after of texts.slice(1).map(withoutStar)) {
    mark = markFollower(before, after, lineByLine(changeOfText(before, after)))(mark);
    before = after;
  }
  expect(mark.anchor).toEqual(place(texts.at(-1)));
});
