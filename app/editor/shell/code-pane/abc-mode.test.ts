/*
 * Cuts sample lines into tokens and compares the coloured ones, in order, with what is expected.
 */
import { expect, test } from "vitest";
import { abcTokenAt } from "./abc-mode";

/**
 * Plain stretches are left out of the list, so an expected list also shows what must stay
 * uncoloured.
 */
function tokens(line: string): string[] {
  const found: string[] = [];
  for (let at = 0; at < line.length; ) {
    const { to, type } = abcTokenAt(line, at);
    // `slice(4)` drops the prefix "abc-" of the colour class.
    if (type) found.push(`${type.slice(4)} ${line.slice(at, to)}`);
    at = to;
  }
  return found;
}

test.each([
  ["%%MIDI program 73", ["midi %%MIDI program 73"]],
  ["%%midi program 73", ["comment %%midi program 73"]],
  ["w: Are you slee-ping", ["lyrics w: Are you slee-ping"]],
  ["T:Trio", ["header T:"]],
  ["K:G", ["key K:", "note G"]],
  ["^^C A//", ["note ^C", "note A/"]],
  ['"Am"^c\'3/2 % end', ['chord "Am"', "note ^c'3/2", "comment % end"]],
  ["|: z2 :| B:|", ["bar |:", "bar |", "note B", "bar |"]],
  ["[K:D]gf:|", ["key K:", "note D", "note g", "note f", "bar |"]],
  ["S:https:", ["header S:"]],
  ['"zoom C', ["note C"]],
])("%s", (line, expected) => {
  expect(tokens(line)).toEqual(expected);
});
