import { expect, test } from "vitest";
import { engrave, notesOf } from "./fixtures";

const SIGNS: Record<string, string> = { sharp: "^", nat: "=", flat: "_" };

/** The notes of each voice as a reader sees them, its lines in one. */
function drawn(music: string): string[] {
  const voices: string[] = [];
  for (const system of engrave(`L:1/4\nK:C\n%%score (1 2)\n${music}`).systems)
    for (const [number, voice] of system.voices.entries())
      for (const { heads, extra } of notesOf(voice)) {
        const signs = extra.map(({ c }) => SIGNS[c?.split(".")[1] ?? ""] ?? "");
        voices[number] =
          (voices[number] ?? "") + signs.join("") + heads.map(({ name }) => name.at(-1)).join("");
      }
  return voices;
}

test.each([
  ["a sign of another voice", ["^cdef", "ABcd"], ["^cdef", "AB=cd"]],
  ["a sign taken back for its own voice", ["^cdcd", "AcAc"], ["^cd^cd", "A=cA=c"]],
  ["a bar line", ["^cdef|c4", "ABAB|c4"], ["^cdefc", "ABABc"]],
  ["a unison of two sounds, and what follows", ["^c2 e2", "c2 c2"], ["^ce", "=c=c"]],
  ["a unison with one sound", ["^ccc2", "A ^cc2"], ["^c^cc", "A^cc"]],
  ["a grace note", ["{^g}aaa2", "eg e2"], ["^aaa", "e=ge"]],
  ["a key that both voices change", ["f2[K:D]f2", "A2[K:D]f2"], ["ff", "Af"]],
  ["a key that one voice changes", ["c4|[K:D]d4", "A4|f4"], ["cd", "A=f"]],
  ["a tie over the bar line", ["^c4-|c2 c2", "A4|A2 c2"], ["^ccc", "AAc"]],
  ["a unison with a tied note", ["^c4-|c4", "A4|c4"], ["^c^c", "A=c"]],
  ["a measure that goes on behind the line end", ["^c2\ne2", "A2\nc2"], ["^ce", "A=c"]],
])("%s", (_, [upper, lower], expected) => {
  expect(drawn(`V:1\n${upper}|\nV:2\n${lower}|`)).toEqual(expected);
});
