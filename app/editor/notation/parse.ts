/** From text to parsed tunes, without a document: what the model and workers use. */

import { AbcTextParser, type ParseOptions } from "./parser/text-parser";
import { splitTuneBook, type TuneBookRecord } from "./tune-book";
import type { ParsedTune } from "./tune-record";

/** Parses one tune of a book; its elements have their places in the whole text. */
export function parseTune(book: TuneBookRecord, index: number, params?: ParseOptions): ParsedTune {
  const entry = book.tunes[index];
  if (!entry) throw new Error("Tune does not exist");
  const { header, headerLines } = book;
  const lineNumber = (line: number) => headerLines[line - 1] ?? entry.line + line - 1 - headerLines.length;
  const parser = new AbcTextParser();
  parser.parse(entry.abc, params, { offset: entry.startPos - header.length, lineNumber });
  const tune = parser.getTune();
  const warnings = parser.getWarnings();
  if (warnings) tune.warnings = warnings;
  return tune;
}

export function parseOnly(abc: string, params?: ParseOptions): ParsedTune[] {
  const book = splitTuneBook(abc);
  return book.tunes.map((_, index) => parseTune(book, index, params));
}
