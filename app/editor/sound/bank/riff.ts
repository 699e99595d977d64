/** The parts of a sound bank's file: named chunks, some of them tables of equal records. */

export interface Chunk {
  readonly at: number;
  readonly length: number;
}

export interface Table {
  readonly count: number;
  /** Place in the file of a record's first byte. */
  at(record: number): number;
}

/** All chunks from a place on by their names, whatever list they stand in. */
export function chunksOf(view: DataView, from: number): ReadonlyMap<string, Chunk> {
  const chunks = new Map<string, Chunk>();
  scan(view, from, view.byteLength, 0, chunks);
  return chunks;
}

function scan(view: DataView, from: number, end: number, depth: number, chunks: Map<string, Chunk>): void {
  if (depth > 2) throw new Error("Invalid nested SF2 list");
  let position = from;
  while (position + 8 <= end) {
    const id = textAt(view, position, 4);
    const length = view.getUint32(position + 4, true);
    const at = position + 8;
    if (at + length > end) throw new Error(`Truncated SF2 chunk ${id}`);
    if (id === "LIST") {
      if (length < 4) throw new Error("Empty SF2 list");
      scan(view, at + 4, at + length, depth + 1, chunks);
    } else {
      if (chunks.has(id)) throw new Error(`Duplicate SF2 chunk ${id}`);
      chunks.set(id, { at, length });
    }
    position = at + length + (length % 2);
  }
  // The last chunk may lack the byte that fills it up to an even length.
  if (position !== end && position !== end + 1) throw new Error("Invalid SF2 chunk alignment");
}

/** Latin-1, up to the first zero byte. */
export function textAt(view: DataView, at: number, length: number): string {
  let text = "";
  for (let place = at; place < at + length; place++) {
    const code = view.getUint8(place);
    if (code === 0) break;
    text += String.fromCharCode(code);
  }
  return text;
}

/** Fails when the table is missing, too short, or ends within a record. */
export function tableOf(
  chunks: ReadonlyMap<string, Chunk>,
  id: string,
  recordSize: number,
  minimum = 1,
): Table {
  const { at, length } = chunks.get(id) ?? { at: 0, length: 0 };
  const count = length / recordSize;
  if (!Number.isInteger(count) || count < minimum) throw new Error(`Invalid SF2 table ${id}`);
  return { count, at: (record) => at + record * recordSize };
}

/** The last record of a table only marks its end. */
export function records<Result>({ count, at }: Table, read: (at: number, index: number) => Result): Result[] {
  return Array.from({ length: count - 1 }, (_, index) => read(at(index), index));
}
