// @vitest-environment happy-dom
import { beforeEach, expect, test } from "vitest";
import { connectTestServices } from "../../../../test/services";
import { editingServices } from "../../editing";
import { executeCommand } from "./commands";
import { clearLines, consoleLines, write } from "./lines";

connectTestServices({ editing: editingServices });
// The lines are shared by all tests of this module, and the blank command below expects to find
// none.
beforeEach(clearLines);

// Each answer is the last entry of the console. Two errors at once make one entry with a line
// break in it, and `cls` leaves one empty entry.
test.each([
  ["help Zoom", "Unknown option: Zoom"],
  ["run --lang xx --zoom 1", "Startup error: Unknown language: xx\n--zoom must be in 50:120 (integer)"],
  ["VELMORA zoom 80", "Startup error: Expected --option, received: zoom"],
  ['url "', "Startup error: Unclosed quoted argument."],
  ["dance", "Startup error: Unknown command: dance. Use help."],
  ["languages", "he    עברית"],
  ["cls", ""],
  ["  ", undefined],
])("%j is answered by %j", async (command, answer) => {
  await executeCommand(command);
  expect(consoleLines().at(-1)).toBe(answer);
});

// Descriptions are indented by two spaces, so the filter keeps the usage lines alone.
test("the help shows one option when it is named", async () => {
  await executeCommand("help --step");
  const options = consoleLines().filter((line) => line.startsWith("--"));
  expect(options).toEqual(["--step <4|8|12|16|32>"]);
  expect(consoleLines()).toContain("  Tracker row resolution: 4=quarter, 16=sixteenth, 12=triplet grid.");
});

test("the oldest lines go", () => {
  // Writes "0" to "300", one more than the 300 that are kept, so "0" is dropped and "1" comes
  // first.
  for (let line = 0; line < 301; line += 1) write(String(line));
  expect([consoleLines().length, consoleLines()[0]]).toEqual([300, "1"]);
});
