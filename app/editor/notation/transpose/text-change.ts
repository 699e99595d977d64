/** Characters of a text to be replaced. */
export interface TextChange {
  start: number;
  /** Exclusive. */
  end: number;
  text: string;
}

/** The changes may come in any order but must not overlap. */
export function applyChanges(text: string, changes: readonly TextChange[]): string {
  const pieces: string[] = [];
  let done = 0;
  for (const change of [...changes].sort((a, b) => a.start - b.start)) {
    pieces.push(text.slice(done, change.start), change.text);
    done = change.end;
  }
  return pieces.join("") + text.slice(done);
}
