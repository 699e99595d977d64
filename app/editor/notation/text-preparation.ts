/** Turns the text of one tune into the lines of a parse, of which every character keeps its place. */
import { decorationName } from "./parser/decorations";
import { commentStart, continuationMark } from "./scanner";

/**
 * A line of one letter and ":" is a field; "d:|" and "A::" are music. "+:" goes on with the field before it.
 */
export function isFieldLine(line: string): boolean {
  return /^[A-Za-z+]:/.test(line) && !/^[A-Ga-g]:[|:]/.test(line);
}

// ---------------------------------------------------------------- plain signs

/** What mail programs and word processors write in place of plain signs. */
const PLAIN_SIGNS = new Map(
  [
    [" ", "\u00a0\u2000\u2001\u2002\u2003\u2004\u2005\u2006\u2007\u2008\u2009\u200a\u202f\u205f\u3000"],
    ['"', "“”„‟"],
    ["'", "‘’‚‛′"],
    ["-", "‐‑‒–—−"],
  ].flatMap(([plain = "", others = ""]) => [...others].map((other) => [other, plain])),
);

/**
 * Quoted texts stay as they are; then old chords, what may end a line or begin a decoration, fields between notes, and
 * single signs. No text opens behind a backslash, or the end of an open one would be looked for again and again.
 */
const UNUSUAL =
  /(?<!\\)"(?:\\.|[^"\\])*"|[“”„‟]([^"“”„‟]*)[“”‟]|\+([^+\s]+)\+|!(?=([^!\s|"[\]{}]+)!|)|\[([A-Za-z]:[^[\]]*)\]|[^\0-\x7f]/g;
const SEVERAL_NOTES = /^(?:[\^_=]*[A-Ga-g][,']*[\d/]*){2,}$/;
/** Shorter ones are decorations, unless the text says how its lines end. */
const LINE_OF_NOTES = new RegExp(`^(?=.{4})${SEVERAL_NOTES.source}`);
/** Notes with ties, slurs and the like, but no word. */
const ANY_NOTES = /^[^A-Ga-wz]*[A-Ga-gz][^h-w]*$/;

/** Some that only other programs know have the letters of notes. */
const isDecoration = (name: string) =>
  decorationName(name) !== undefined || /^(?:D\.?[CS]|c?acc\d?|add|fade)$/i.test(name);

/**
 * Music as it was meant: "d’2" is "d'2", and in old texts "+ceg+" is a chord and "!" ends a line. Each sign takes the place
 * of one other. `hasBreaks` tells that the text says so of its line ends.
 */
export function plainMusic(music: string, hasBreaks = false): string {
  if (!/[^\0-\x7f]|[!+]/.test(music)) return music;
  let breaksLines = hasBreaks;
  let isInDecoration = false;
  return music.replace(UNUSUAL, (written, quoted?: string, chord?: string, name?: string, field?: string) => {
    if (quoted !== undefined) return `"${quoted}"`;
    if (chord !== undefined)
      return SEVERAL_NOTES.test(chord) && !isDecoration(chord) ? `[${chord}]` : written;
    if (written === "!") {
      const closes = isInDecoration;
      // Other programs have decorations that are unknown here.
      const notes = breaksLines ? ANY_NOTES : LINE_OF_NOTES;
      isInDecoration = !closes && name !== undefined && (isDecoration(name) || !notes.test(name));
      if (closes || isInDecoration) return written;
      breaksLines ||= name !== undefined;
      return breaksLines ? "$" : written;
    }
    return field === undefined ? (PLAIN_SIGNS.get(written) ?? written) : `[${plainField(field)}]`;
  });
}

/** Fields and directives that hold no text for readers. */
const MUSICAL_FIELD = /^(?:[KLMQUVX]:|(?:%%|I:)(?!\s*(?:text|center|header|footer|abc-)\b))/i;

function plainField(field: string): string {
  // Such a blank may also join a word and the sign beside it.
  if (field.startsWith("w:")) return field.replace(/(?<![«–—])[\u00a0\u202f](?![!?:;»–—])/g, " ");
  if (!MUSICAL_FIELD.test(field)) return field;
  const plain = plainMusic(field);
  return field.startsWith("K:") ? plain.replaceAll("♭", "b").replaceAll("♯", "#") : plain;
}

/** A whole text with plain signs, each in its place. Titles, words and comments keep what is written. */
export function plainText(text: string): string {
  if (!/[^\0-\x7f]|[!+]/.test(text)) return text;
  let isText = false;
  let hasBreaks = false;
  return text.replace(/[^\r\n]+/g, (line) => {
    if (/^(?:%%|I:)\s*linebreak\b/.test(line)) hasBreaks = line.includes("!");
    if (/^%%(?:begin|end)text\b/.test(line)) isText = line.startsWith("%%b");
    if (isText) return line;
    return line.startsWith("%") || isFieldLine(line) ? plainField(line) : plainMusic(line, hasBreaks);
  });
}

// ---------------------------------------------------------------- lines

/** Where the comment of any line begins, or -1. Only fields and directives can write a percent sign as "\%". */
export function lineCommentStart(line: string): number {
  if (line.startsWith("%%")) return commentStart(line, 2);
  return isFieldLine(line) ? commentStart(line) : line.indexOf("%");
}

/** A text may go on behind its field without a sign. Music has bar lines. */
export const isProse = (line: string): boolean => !line.includes("|");

/** Where the first line of music from a place on begins; without any, the end of the text. */
export function firstMusicLine(text: string, from: number): number {
  const lines = /[^\r\n]+/g;
  lines.lastIndex = from;
  const headerEnd = from + text.slice(from).search(/^(?:K:|$)/m);
  let isText = false;
  /** Prose goes on with the history in front of it. */
  let isHistory = false;
  for (const { index, 0: line } of text.matchAll(lines)) {
    if (/^%%(?:begin|end)text\b/.test(line)) isText = line.startsWith("%%b");
    else if (isText || line.trim() === "" || line.startsWith("%")) continue;
    else if (isFieldLine(line)) isHistory = line.startsWith("H:");
    else if (!(isHistory && isProse(line)) || index > headerEnd || !text.startsWith("K:", headerEnd))
      return index;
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
  const folded = plainText(text)
    .replace(/\r\n?/g, "\n")
    .replace(/\n\\[^\n]*/g, (command) => " ".repeat(command.length));
  const lines = folded.split("\n");
  if (lines.at(-1) === "") lines.pop();
  return lines.map(markContinuation);
}
