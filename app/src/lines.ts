/** Text lines from a byte stream. */
import type { Readable } from "node:stream";

const LF = 10;
const CR = 13;

/**
 * Gives each line without its end (LF, CR LF or CR). Nothing stands for a line of more than `limit` bytes, which is
 * dropped as soon as it has grown past them.
 */
export function readLines(stream: Readable, limit: number, take: (line: string | undefined) => void): void {
  let pieces: Buffer[] = [];
  let length = 0;
  let afterCR = false;

  const add = (piece: Buffer) => {
    const wasWithin = length <= limit;
    length += piece.length;
    if (length <= limit) {
      pieces.push(piece);
    } else if (wasWithin) {
      pieces = [];
      take(undefined);
    }
  };
  const end = () => {
    const line = length <= limit ? Buffer.concat(pieces).toString("utf8") : undefined;
    pieces = [];
    length = 0;
    if (line !== undefined) take(line);
  };

  stream.on("data", (chunk: Buffer) => {
    let start = afterCR && chunk[0] === LF ? 1 : 0;
    if (chunk.length > 0) afterCR = false;
    for (const at of lineEnds(chunk, start)) {
      add(chunk.subarray(start, at));
      end();
      start = at + 1;
      if (chunk[at] !== CR) continue;
      if (chunk[start] === LF) start += 1;
      else afterCR = start === chunk.length;
    }
    if (start < chunk.length) add(chunk.subarray(start));
  });
  stream.on("end", () => {
    if (length > 0) end();
  });
}

/** Places of all line ends; CR LF counts by its CR. */
function* lineEnds(chunk: Buffer, from: number): Generator<number> {
  let lf = chunk.indexOf(LF, from);
  let cr = chunk.indexOf(CR, from);
  while (lf >= 0 || cr >= 0) {
    const isCR = cr >= 0 && (lf < 0 || cr < lf);
    yield isCR ? cr : lf;
    if (isCR && lf === cr + 1) lf = chunk.indexOf(LF, lf + 1);
    if (isCR) cr = chunk.indexOf(CR, cr + 1);
    else lf = chunk.indexOf(LF, lf + 1);
  }
}
