/** Finds the two ends of each slur among the notes of a part. */

/** An end on a grace note has no note: ABC draws that slur by itself. */
export interface SlurEnd<Note> {
  note: Note | undefined;
  /** Slurs stay within one. */
  voice: string;
}

/** An end without a partner in the file stands alone. */
export interface Slur<Note> {
  from?: Note | undefined;
  to?: Note | undefined;
}

export class SlurPairs<Note> {
  readonly slurs: Slur<Note>[] = [];
  /** Some slur leads to another voice, and was left out. */
  crossesVoices = false;
  readonly #open = new Map<string, SlurEnd<Note>[]>();

  /** Notes come in document order; a note closes slurs before it opens others. */
  open(number: string, start: SlurEnd<Note>): void {
    const open = this.#open.get(number);
    if (open) open.push(start);
    else this.#open.set(number, [start]);
  }

  close(number: string, end: SlurEnd<Note>): void {
    const open = this.#open.get(number) ?? [];
    // Some programs count anew in each voice.
    const place = open.findLastIndex(({ voice }) => voice === end.voice);
    const [start] = open.splice(place, 1);
    if (!start) this.#add({ to: end.note });
    else if (!start.note || !end.note) return;
    else if (start.voice === end.voice) this.#add({ from: start.note, to: end.note });
    else this.crossesVoices = true;
  }

  /** Call once, behind the last note. */
  finish(): Slur<Note>[] {
    for (const { note } of [...this.#open.values()].flat()) this.#add({ from: note });
    return this.slurs;
  }

  #add(slur: Slur<Note>): void {
    if (slur.from || slur.to) this.slurs.push(slur);
  }
}
