/** Finds the two ends of each slur among the notes of a part. */

export interface SlurEnd<Note> {
  /** Absent for a grace note: ABC draws the slur to its main note by itself. */
  note: Note | undefined;
  /** Slurs stay within one. */
  voice: string;
}

/** An end without a partner in the file stands alone. */
export interface Slur<Note> {
  from?: Note | undefined;
  to?: Note | undefined;
}

/** The ends that wait for a partner, those of one number in the file. */
interface Waiting<Note> {
  starts: SlurEnd<Note>[];
  stops: SlurEnd<Note>[];
}

export class SlurPairs<Note> {
  /** Some slur leads to another voice, and is left out. */
  crossesVoices = false;
  readonly #slurs: Slur<Note>[] = [];
  readonly #waiting = new Map<string, Waiting<Note>>();

  /** Notes come in document order; a note closes slurs before it opens others. */
  open(number: string, start: SlurEnd<Note>): void {
    this.#numbered(number).starts.push(start);
  }

  close(number: string, stop: SlurEnd<Note>): void {
    const { starts, stops } = this.#numbered(number);
    // Some programs count anew in each voice.
    const place = starts.findLastIndex(({ voice }) => voice === stop.voice);
    const [start] = place < 0 ? [] : starts.splice(place, 1);
    if (!start) stops.push(stop);
    else if (start.note && stop.note) this.#slurs.push({ from: start.note, to: stop.note });
  }

  /** Call once, behind the last note. */
  finish(): Slur<Note>[] {
    for (const { starts, stops } of this.#waiting.values()) {
      // Two voices stand one after the other in the file, so a slur may end there before it begins.
      const crossing = Math.min(starts.length, stops.length);
      this.crossesVoices ||= crossing > 0;
      this.#slurs.push(
        ...starts.slice(crossing).map(({ note }) => ({ from: note })),
        ...stops.slice(crossing).map(({ note }) => ({ to: note })),
      );
    }
    return this.#slurs;
  }

  #numbered(number: string): Waiting<Note> {
    const waiting = this.#waiting.get(number) ?? { starts: [], stops: [] };
    this.#waiting.set(number, waiting);
    return waiting;
  }
}
