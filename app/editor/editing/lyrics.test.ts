/*
 * Checks where `versePatch` puts a new lyric line and how many blanks it gets. Each case marks the
 * cursor inside the music; the mark is taken out, the patch is made for that offset and applied,
 * and the whole resulting text is compared.
 */
import { expect, test } from "vitest";
import { applyTextPatches } from "../model/text-patches";
import { versePatch } from "./lyrics";

/** "‸" is the cursor. */
test.each([
  ["at the end of a line", "CD|‸\nEFG|", "CD|\nw: * *\nEFG|"],
  ["in front of its notes", "CD|\n‸EFG|", "CD|\nEFG|\nw: * * *"],
  ["in its words", "CD|\nw: la la\nEFG|\nw: o‸h\nG|", "CD|\nw: la la\nEFG|\nw: oh\nw: * * *\nG|"],
  ["behind the last note", "CD|\n% end\n‸", "CD|\nw: * *\n% end\n"],
  [
    "above a note to the reader",
    "CD|‸\n% slow\nN:x\nw: a\n%\ns: b\nEF|",
    "CD|\n% slow\nN:x\nw: a\n%\ns: b\nw: * *\nEF|",
  ],
  ["in the header", "T:‸\nCD|\nEFG|", "T:\nCD|\nw: * *\nEFG|"],
  ["in the first of two voices", "V:1\nCD|‸\nV:2\nEFG|", "V:1\nCD|\nw: * *\nV:2\nEFG|"],
  [
    "in a line with chords, grace notes and a voice behind &",
    "{a}[CE]D & ‸EFG |",
    "{a}[CE]D & EFG |\nw: * *",
  ],
  ["on tied notes", "CD-|‸DE|", "CD-|DE|\nw: * * * *"],
  ["in a line that goes on", "CD|‸\\\nEFG|\nA|", "CD|\\\nEFG|\nw: * * * * *\nA|"],
  ["in a line of two voices", "[V:1]CD|[V:2]E‸FG|", "[V:1]CD|[V:2]EFG|\nw: * * *"],
  ["in a repeated line", "|:CD‸:|", "|:CD:|\nw: * *"],
  ["in another tune", "CD|\n\nX:2\nK:C\nE‸FG|", "CD|\n\nX:2\nK:C\nEFG|\nw: * * *"],
])("a verse goes under the line of the cursor: %s", (_, music, expected) => {
  const header = "X:1\nK:C\n";
  const abc = header + music.replace("‸", "");
  // The mark is searched in the text that still has it. Nothing in front of it changes when it is
  // removed, so the offset holds for `abc` too: for "CD|‸" it is 8 + 3 = 11.
  const patch = versePatch(abc, header.length + music.indexOf("‸"));
  expect(applyTextPatches(abc, [patch])).toBe(header + expected);
});
