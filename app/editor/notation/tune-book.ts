/** Cuts a text into its tunes; each one knows its place in the whole text. */
import { stripComment } from "./scanner";
import { translateString } from "./text-escapes";

export interface TuneEntry {
  /** The book's header and the tune. */
  abc: string;
  /** The tune alone. */
  pure: string;
  /** Where `pure` begins in the text that was split. */
  startPos: number;
  title: string;
  /** What stands behind "X:". */
  id: string;
}

export interface TuneBookRecord {
  /** The directives in front of the first tune, each with a line feed. */
  header: string;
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

/** The book's header and the place of each tune, without reading the tunes. */
function cutBook(text: string): { header: string; pieces: Piece[] } {
  const pieces = piecesOf(text);
  let header = "";
  if (pieces.length > 1 && !pieces[0]?.text.startsWith("X:")) {
    const directives = pieces.shift()?.text.split(lineEnd) ?? [];
    header = directives
      .filter((line) => line.startsWith("%%"))
      .map((line) => `${line}\n`)
      .join("");
  }
  return { header, pieces: pieces.map(withoutRest) };
}

export function splitTuneBook(text: string): TuneBookRecord {
  const { header, pieces } = cutBook(text);
  const tunes = pieces.map(({ text: pure, startPos }) => {
    const [firstLine = ""] = pure.split(lineEnd, 1);
    const id = firstLine.startsWith("X:") ? firstLine.slice(2).trim() : "";
    return { abc: header + pure, pure, startPos, title: titleOf(pure), id };
  });
  return { header, tunes };
}

/** The places of a book's tunes, or of the only one that is asked for. */
export function chosenTunes({ tunes }: TuneBookRecord, startingTune?: number): number[] {
  const places = [...tunes.keys()];
  return startingTune === undefined ? places : places.filter((place) => place === Number(startingTune));
}

export class TuneBook implements TuneBookRecord {
  readonly header: string;
  readonly tunes: TuneEntry[];

  constructor(text: string) {
    const book = splitTuneBook(text);
    this.header = book.header;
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
