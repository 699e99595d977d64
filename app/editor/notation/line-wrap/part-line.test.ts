/*
 * Music is parsed from two spellings, one with the line end in the wanted place and one that
 * partLine or shareBars has to bring into that form. Both results must then agree in everything
 * but their positions in the text.
 */
import { expect, test } from "vitest";
import { isMusicLine } from "../elements";
import { parseOnly } from "../parse";
import { partLine } from "./part-line";
import { shareBars } from "./share-bars";

const linesOf = (music: string) =>
  parseOnly(`X:1\nL:1/4\nK:C\n${music}`).flatMap(({ lines }) => lines.filter(isMusicLine));

/** What the lines say, wherever it is written. */
const content = (lines: unknown) =>
  JSON.parse(JSON.stringify(lines, (key, value) => (/^(startChar|endChar)$/.test(key) ? undefined : value)));

// The break list [[0]] ends the line after the first bar line of its only voice. A "::" there must
// become ":|" in front and "|:" behind.
test.each([
  ["at a bar line", "CDEF|GABc|", "CDEF|\nGABc|"],
  ["between two repeats", "CDEF::GABc:|", "CDEF:|\n|:GABc:|"],
  ["in front of a repeat", "CDEF|:GABc:|", "CDEF|\n|:GABc:|"],
  ["in front of an ending", "CDEF|1GABc:|2c4|]", "CDEF|\n[1GABc:|2c4|]"],
  ["behind an ending", "CDEF:|2c4|]", "CDEF:|\n[2c4|]"],
  [
    "where key, clef and meter change",
    "CD|[K:D][M:3/4][K:clef=bass]D,F,A,|",
    "CD|\n[K:D][M:3/4][K:clef=bass]D,F,A,|",
  ],
])("a line parted %s reads as if written so", (_, one, two) => {
  const [line] = linesOf(one);
  if (!line) throw new Error("A line expected");
  expect(content(partLine(line, [[0]]))).toEqual(content(linesOf(two)));
});

// In the last row nothing moves: the first line ends with a plain bar, and the closing "::" has no
// line after it to take its opening half.
test.each([
  ["two repeats", "CDEF::\nGABc:|", "CDEF:|\n|:GABc:|"],
  ["two repeats, the second one written twice", "CDEF::\n|:GABc:|", "CDEF:|\n|:GABc:|"],
  ["a repeat", "CDEF| |:\nGABc:|", "CDEF|\n|:GABc:|"],
  ["an ending", "CDEF:| [2\nc4|]", "CDEF:|\n[2c4|]"],
  ["a new meter", "CDEF::\nM:3/4\nGAB:|", "CDEF:|\nM:3/4\n|:GAB:|"],
  ["nothing", "CDEF|\nGABc::", "CDEF|\nGABc::"],
])("a bar line at the end of a line leaves to the next one what opens %s", (_, written, read) => {
  expect(content(shareBars(linesOf(written)))).toEqual(content(linesOf(read)));
});

test("an ending that stops where the next line begins stops at the end of its own", () => {
  const lines = shareBars(linesOf("CDEF|2GABc|\n|:c4:|")).filter(isMusicLine);
  // The mark for the ending's stop comes from the "|:" that begins the second line.
  expect(lines[0]?.staff[0]?.voices[0]?.at(-1)).toMatchObject({ type: "bar_thin", endEnding: true });
});
