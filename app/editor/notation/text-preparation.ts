/** Turns the text of one tune into the lines of a parse, of which every character keeps its place. */
import { commentStart, continuationMark } from "./scanner";

/**
 * A line of one letter and ":" is a field; "d:|" and "A::" are music. "+:" goes on with the field before it.
 */
export function isFieldLine(line: string): boolean {
  return /^[A-Za-z+]:/.test(line) && !/^[A-Ga-g]:[|:]/.test(line);
}

/** Where the comment of any line begins, or -1. Only fields and directives can write a percent sign as "\%". */
export function lineCommentStart(line: string): number {
  if (line.startsWith("%%")) return commentStart(line, 2);
  return isFieldLine(line) ? commentStart(line) : line.indexOf("%");
}

/** Where the first line of music from a place on begins; without any, the end of the text. */
export function firstMusicLine(text: string, from: number): number {
  const lines = /[^\r\n]+/g;
  lines.lastIndex = from;
  let isText = false;
  for (const { index, 0: line } of text.matchAll(lines)) {
    if (/^%%(?:begin|end)text\b/.test(line)) isText = line.startsWith("%%b");
    else if (!isText && line.trim() !== "" && !line.startsWith("%") && !isFieldLine(line)) return index;
  }
  return text.length;
}

/** Puts the continuation mark where a backslash ends the line, and blanks the comment behind it. */
function markContinuation(line: string): string {
  if (!line.includes("\\")) return line;
  const comment = lineCommentStart(line);
  const content = comment < 0 ? line : line.slice(0, comment);
  const written = content.trimEnd();
  if (!written.endsWith("\\")) return line;
  const spaces = content.slice(written.length);
  return `${written.slice(0, -1)}${spaces}${continuationMark}${" ".repeat(line.length - content.length)}`;
}

export function prepareLines(text: string): string[] {
  // A line that begins with a backslash is an old typesetting command: it becomes blank space of the line before it.
  const folded = text.replace(/\r\n?/g, "\n").replace(/\n\\[^\n]*/g, (command) => " ".repeat(command.length));
  const lines = folded.split("\n");
  if (lines.at(-1) === "") lines.pop();
  return lines.map(markContinuation);
}
