/** Problems in the text of a tune: as marked-up lines for a page and as records for other readers. */
import { continuationMark } from "../scanner";

export interface WarningRecord {
  message: string;
  line: string;
  /** Position in the caller's text. */
  startChar: number;
  column: number;
}

/** Tells of a problem at a column of a line; the reading goes on. */
export type Warn = (message: string, line: string | undefined, column: number) => void;

/** Where the warnings of a parse are collected. */
export interface WarningStore {
  iChar: number;
  warnings?: string[];
  warningObjects?: WarningRecord[];
}

const mostWarnings = 10_000;
const contextLength = 64;

/** Makes a text safe to stand in markup. */
export function markupText(text: string): string {
  return text
    .replaceAll(continuationMark, " ")
    .replaceAll("&", "&amp;")
    .replaceAll("<", "&lt;")
    .replaceAll(">", "&gt;");
}

function contextOf(line: string, column: number): string {
  const character = line.charAt(column);
  const marked = character === "" || character === " " ? "SPACE" : character;
  const before = line.slice(Math.max(0, column - contextLength), column);
  const after = line.slice(column + 1, column + 1 + contextLength);
  const mark = `<span style="text-decoration:underline;font-size:1.3em;font-weight:bold;">${markupText(marked)}</span>`;
  return markupText(before) + mark + markupText(after);
}

/** `lineNumber` gives the number, from 1, of the line being parsed. */
export function createWarn(store: WarningStore, lineNumber: () => number): Warn {
  return (message, line = " ", column) => {
    store.warnings ??= [];
    store.warningObjects ??= [];
    if (store.warnings.length > mostWarnings) return;
    const told =
      store.warnings.length < mostWarnings ? message : "Further problems in this tune are not listed";
    const place = `Music Line:${lineNumber()}:${column + 1}`;
    store.warnings.push(`${place}: ${markupText(told)}:  ${contextOf(line, column)}`);
    store.warningObjects.push({ message: told, line, startChar: store.iChar + column, column });
  };
}
