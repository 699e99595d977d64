/*
 * Plays edits of a tune through markFollower and compares the place where a mark's anchor ends up.
 * Most cases are written as texts with a star in front of the marked note, which the helper at the
 * end turns into a mark and back into a star. Moves of whole lines are given as explicit changes
 * with plain offsets instead.
 */
import { expect, test } from "vitest";
import type { Annotation } from "../../state/annotations";
import { changeOfText } from "../text-changes";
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
  ["whose bar gets neighbours in front and behind", ["CD|E*F|GA|", "cde|CD|E*F|GA|b|"]],
  ["whose line changes places", ["CDE\nFGA\nB*cd\n", "B*cd\nCDE\nFGG\n"]],
  ["below a line that changes places", ["w:a\nCD*E\nFGA\nw:b\nBcd\n", "w:b\nBcd\nw:a\nCD*F\nFGA\n"]],
  ["below two lines that change places", ["CDEF|\nGABc|\nd*efg|", "GABc|\nCDEF|\nd*efg|"]],
  ["whose line changes places with the last one", ["CDEF|\nG*ABc|", "G*ABc|\nCDEF|"]],
  ["that goes with the words above it", ["CD\nw:a b\n*EF", "CD\nF", "CD\n*GF"]],
])("a mark stays with a note %s", (_, texts) => {
  // In C*DE, CE, C*FE the D at 1 goes, so the mark loses its anchor and waits at place 1 with
  // order 0. The F is the first letter written there, and the mark takes it.
  expect(marked(texts)).toBe(texts.at(-1));
});

test.each([
  ["that has gone, at the one before it", ["CD|EF*GA|", "CD|E*FA|"]],
  ["that has gone, wherever somebody writes then", ["CDE*FG", "CD*EG", "ABCD*EG"]],
  ["that comes back after all", ["CDE*FG", "CDEG", "ABCDEG", "ABCDE*fG"]],
  ["that was the first of its line", ["CD\nw:a b\n*EF", "CD\nw:a b\n*F"]],
  ["whose line has gone", ["CD\nw:a b\n*E\nw:c\n", "C*D\nw:a b\n\nw:c\n"]],
  ["that was the only one", ["X:1\nA\nX:2\n*E", "X:1\nA\nX:2\n"]],
])("where it must not get lost, a mark stays near a note %s", (_, texts) => {
  // From CDE*FG to CDEG the gap lies at 3, and the last letter in front of it is the E at 2. With
  // AB put in front, the gap moves to 5 and the mark to 4. The search upwards ends at an X: line,
  // so the last case expects no star.
  expect(marked(texts, true)).toBe(texts.at(-1));
});

test.each([
  ["the line", 3, "CD|\nEF|\nGA|", "EF|\nCD|\nGA|", [5, 1, 9]],
  ["two equal lines", 7, "CD|\nCD|\nEF|", "EF|\nCD|\nCD|", [5, 9, 1]],
])("marks stay with their notes when a key moves %s above them", (_, end, before, after, places) => {
  // The moved line is cut out at the back and put in at the front, the last change first.
  const changes = [
    { from: end, to: end + 4, removed: "\nEF|", text: "" },
    { from: 0, to: 0, removed: "", text: "EF|\n" },
  ];
  const follow = markFollower(before, after, changes);
  // Each line takes four characters with its break, so 1, 5 and 9 are the second notes of the
  // three lines.
  expect([1, 5, 9].map((start) => follow(markAt(start)).anchor?.start)).toEqual(places);
});

test("marks stay with their notes when several carets move equal lines", () => {
  const changes = [
    { from: 15, to: 15, removed: "", text: "\nCD|" },
    { from: 8, to: 12, removed: "CD|\n", text: "" },
    { from: 7, to: 7, removed: "", text: "\nCD|" },
    { from: 0, to: 4, removed: "CD|\n", text: "" },
  ];
  // Both pairs of lines swap, so the D at 1 goes to 5 and the equal one at 9 goes to 13.
  const follow = markFollower("CD|\nEF|\nCD|\nGA|", "EF|\nCD|\nGA|\nCD|", changes);
  expect([1, 5, 9, 13].map((start) => follow(markAt(start)).anchor?.start)).toEqual([5, 1, 13, 9]);
});

function markAt(start: number): Annotation {
  const look = { type: "text", text: "", x: 0, y: 0, color: "#000000", size: 14 } as const;
  return { id: 1, ...look, auto: false, tuneIndex: 0, anchor: { start, dx: 0, dy: 0 } };
}

/** The last text with a star at its mark. */
function marked(texts: readonly string[], keepsNear = false): string {
  let before = withoutStar(texts[0] ?? "");
  // The star's index is that of the note behind it once the star is taken out.
  let mark = markAt((texts[0] ?? "").indexOf("*"));
  for (const after of texts.slice(1).map(withoutStar)) {
    // The returned mark itself must go into the next step, because its gap is kept under that very
    // object and counts only for the text it was made for.
    mark = markFollower(before, after, [changeOfText(before, after)], keepsNear)(mark);
    before = after;
  }
  const { start } = mark.anchor ?? {};
  // A mark that still waits without an anchor leaves the text without a star.
  return start === undefined ? before : `${before.slice(0, start)}*${before.slice(start)}`;
}
