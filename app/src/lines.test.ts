/*
 * Sends chunks through a stream into `readLines` with a limit of 8 bytes and compares the lines it
 * gives.
 */
import { PassThrough } from "node:stream";
import { expect, test } from "vitest";
import { readLines } from "./lines";

test.each([
  ["all kinds of line ends", ["a\nb\r\nc\rd"], ["a", "b", "c", "d"]],
  ["a line end and a letter cut in two", ["a\r", "\n\n\xc3", "\xa9\n"], ["a", "", "é"]],
  ["a line that grows too long, and what follows", ["12345", "6789", "0\nok\n"], [undefined, "ok"]],
])("reads %s", async (_, chunks, lines) => {
  const stream = new PassThrough();
  const read: (string | undefined)[] = [];
  readLines(stream, 8, (line) => read.push(line));
  // "latin1" makes one byte of each character, so `\xc3` and `\xa9` arrive as two halves of a
  // UTF-8 "é".
  for (const chunk of chunks) stream.write(chunk, "latin1");
  stream.end();
  await new Promise((end) => stream.on("close", end));
  expect(read).toEqual(lines);
});
