/*
 * Parses short tunes, connects their lines and looks at what the later lines know of the earlier
 * ones. One table checks single things that a second line takes over; the last test cuts lines out
 * and connects them again.
 */
import { expect, test } from "vitest";
import { isMusicLine } from "../elements";
import { parseOnly } from "../parse";
import { connectLines } from "./connect-lines";

const linesOf = (music: string) => connectLines(parseOnly(`X:1\nL:1/8\nK:C\n${music}`)[0]?.lines ?? []);
const startsOf = (music: string) =>
  linesOf(music).flatMap((line) => (isMusicLine(line) ? [line.staff[0]?.start?.[0]] : []));

// Only the fields named in a case are compared, except that an empty list of marks must really be
// empty.
test.each([
  ["a meter that changes inside a line", "c8|[M:3/4]c6|\nc6|", { measureLength: 3 / 4 }],
  [
    "settings of the voice",
    "V:1 stem=up style=x scale=0.6\nc8|\nc8|",
    { stems: "up", style: "x", scale: 0.6 },
  ],
  ["the dividers of its words", "c4 c4|\nw:la la-\nc8|", { words: ["-"] }],
  ["marks that end later", "!<(!(c8|\nc8|\n!<)!c8)|", { marks: [{ type: "slur" }, { type: "hairpin" }] }],
  ["no marks that never end", "!<(!(c8-|\nd8|", { marks: [] }],
])("a line takes over %s", (_, music, start) => {
  expect(startsOf(music)[1]).toMatchObject(start);
});

test("lines that are cut out know the music around them, however often they are connected", () => {
  const music = "V:1 style=x\n!<(!^c4 (d4|1[M:3/4]e6-|\ne6|g6|\n[K:D]!<)!a6)&c6|2 ^c6\nc6|]\n";
  const connected = linesOf(`%%score (1 2)\n${music}${music.replace("V:1", "V:2")}`);
  const [, second, third] = connected;
  // The second line has to draw on its own old start, and the third on its old "next", since their
  // neighbours are gone.
  expect(connectLines(connected.slice(1, 3))).toEqual([second, third]);
  expect(second).toMatchObject({ staff: [{ next: { key: { root: "D" } } }] });
});
