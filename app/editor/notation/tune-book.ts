/** Cuts a text into its tunes; each one knows its place in the whole text. */
import { stripComment } from "./scanner";
import { translateString } from "./text-escapes";
import { isFieldLine } from "./text-preparation";

export interface TuneEntry {
  /** The book's header and the tune. */
  abc: string;
  /** The tune alone. */
  pure: string;
  /** Where `pure` begins in the text that was split. */
  startPos: number;
  /** Number of its first line there, from 1. */
  line: number;
  title: string;
  /** What stands behind "X:". */
  id: string;
}

export interface TuneBookRecord {
  /** What stands in front of the first tune and holds for all of them, each line with a line feed. */
  header: string;
  /** The numbers of their lines. */
  headerLines: number[];
  /** Where these begin in the text that was split. */
  headerPlaces: number[];
  tunes: TuneEntry[];
}

const tuneBoundary = /(?:\r\n|\r|\n)(?=X:)/g;
const emptyLine = /(?:\r\n|\n|\r(?!\n)){2}/;
const lineEnd = /\r\n|\r|\n/;

/** The text of the first `T:` line that has any. */
function titleOf(tune: string): string {
  for (const [, written = ""] of tune.matchAll(/^T:(.*)/gm)) {
    const title = translateString(stripComment(written));
    if (title) return title;
  }
  return "";
}

interface Piece {
  text: string;
  startPos: number;
}

function piecesOf(text: string): Piece[] {
  const pieces: Piece[] = [];
  let start = text.length - text.trimStart().length;
  const book = text.trimEnd();
  for (const boundary of book.matchAll(tuneBoundary)) {
    if (boundary.index < start) continue;
    pieces.push({ text: book.slice(start, boundary.index), startPos: start });
    start = boundary.index + boundary[0].length;
  }
  pieces.push({ text: book.slice(start), startPos: start });
  return pieces;
}

/** What stands behind a tune's first empty line belongs to no tune. */
function withoutRest({ text, startPos }: Piece): Piece {
  const rest = text.search(emptyLine);
  return { text: rest < 0 ? text : text.slice(0, rest), startPos };
}

/** What stands in front of the first tune, and the place of each tune, without reading the tunes. */
function cutBook(text: string): { opening: Piece | undefined; pieces: Piece[] } {
  const pieces = piecesOf(text);
  const opening = pieces.length > 1 && !pieces[0]?.text.startsWith("X:") ? pieces.shift() : undefined;
  return { opening, pieces: pieces.map(withoutRest) };
}

/** Gives the line of a place, from 1. Places are asked for in their order, so that each line is counted once. */
function lineCounter(text: string): (place: number) => number {
  let line = 1;
  let counted = 0;
  return (place) => {
    line += text.slice(counted, place).split(lineEnd).length - 1;
    counted = place;
    return line;
  };
}

/** Fields about the music and its origin. */
const BOOK_FIELD = /^[ABCDFHILMNORSUZm]:/;

/**
 * Directives, and the fields in front of any words: a letter may go on with "N: …", too. With a key they are those of a
 * tune that lacks its number.
 */
function sharedLines({ text, startPos }: Piece): Piece[] {
  let hasFields = !/^K:/m.test(text);
  return [...text.matchAll(/[^\r\n]+/g)]
    .map(({ 0: line, index }) => ({ text: line, startPos: startPos + index }))
    .filter(({ text: line }) => {
      if (line.startsWith("%")) return line.startsWith("%%");
      hasFields &&= line.trim() === "" || isFieldLine(line);
      return hasFields && BOOK_FIELD.test(line);
    });
}

export function splitTuneBook(text: string): TuneBookRecord {
  const { opening, pieces } = cutBook(text);
  const lineAt = lineCounter(text);
  const shared = opening ? sharedLines(opening) : [];
  const headerLines = shared.map(({ startPos }) => lineAt(startPos));
  const header = shared.map(({ text }) => `${text}\n`).join("");
  const tunes = pieces.map(({ text: pure, startPos }) => {
    const [firstLine = ""] = pure.split(lineEnd, 1);
    const id = firstLine.startsWith("X:") ? firstLine.slice(2).trim() : "";
    return { abc: header + pure, pure, startPos, line: lineAt(startPos), title: titleOf(pure), id };
  });
  return { header, headerLines, headerPlaces: shared.map(({ startPos }) => startPos), tunes };
}

/** The places of a book's tunes, or of the only one that is asked for. */
export function chosenTunes({ tunes }: TuneBookRecord, startingTune?: number): number[] {
  const places = [...tunes.keys()];
  return startingTune === undefined ? places : places.filter((place) => place === Number(startingTune));
}

export class TuneBook implements TuneBookRecord {
  readonly header: string;
  readonly headerLines: number[];
  readonly headerPlaces: number[];
  readonly tunes: TuneEntry[];

  constructor(text: string) {
    const book = splitTuneBook(text);
    this.header = book.header;
    this.headerLines = book.headerLines;
    this.headerPlaces = book.headerPlaces;
    this.tunes = book.tunes;
  }
}

export function numberOfTunes(text: string): number {
  return cutBook(text).pieces.length;
}

let lastTitles: { text: string; titles: readonly string[] } | undefined;

/** The titles of a book's tunes. Views ask for them with every redraw, mostly for the same text. */
export function tuneTitles(text: string): readonly string[] {
  if (lastTitles?.text !== text) {
    lastTitles = { text, titles: cutBook(text).pieces.map((piece) => titleOf(piece.text)) };
  }
  return lastTitles.titles;
}
