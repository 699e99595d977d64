/** The class words of drawn elements: what each is, and its line, measure, voice and note. */
import type { NoteCounters } from "../elements/element";

/**
 * Words that already begin with this are left as they are by `withPrefix`.
 */
const PREFIX = "ravix-";

export class ClassNamer {
  /** Null outside a line, voice or measure. */
  lineNumber: number | null = null;
  voiceNumber: number | null = null;
  measureNumber: number | null = null;
  noteNumber: number | null = null;
  /** Measures counted on each line. */
  measureTotalPerLine: (number | undefined)[] = [];

  /** The same kinds come again for thousands of elements. */
  private readonly prefixed = new Map<string, string>();

  /**
   * When false, `generate` gives an empty text, while the counters still run.
   */
  constructor(readonly shouldAddClasses: boolean) {}

  reset(): void {
    this.lineNumber = null;
    this.voiceNumber = null;
    this.measureNumber = null;
    this.noteNumber = null;
    this.measureTotalPerLine = [];
  }

  /**
   * Voice, measure and note belong to a line, so they start over; the measure totals stay, since
   * later lines add them up.
   */
  incrLine(): void {
    this.lineNumber = next(this.lineNumber);
    this.voiceNumber = null;
    this.measureNumber = null;
    this.noteNumber = null;
  }

  incrVoice(): void {
    this.voiceNumber = next(this.voiceNumber);
    this.measureNumber = null;
    this.noteNumber = null;
  }

  isInMeasure(): boolean {
    return this.measureNumber !== null;
  }

  /**
   * Ends the measure count of a voice and keeps it for the line. A count of 0 or null stores
   * nothing, so an earlier voice's total stays; a later voice with measures writes over it.
   */
  newMeasure(): void {
    if (this.measureNumber && this.lineNumber !== null) {
      this.measureTotalPerLine[this.lineNumber] = this.measureNumber;
    }
    this.measureNumber = null;
    this.noteNumber = null;
  }

  /**
   * Sets 0 rather than null, so `isInMeasure` holds from here and the next `incrMeasure` gives 1.
   */
  startMeasure(): void {
    this.measureNumber = 0;
    this.noteNumber = 0;
  }

  incrMeasure(): void {
    this.measureNumber = next(this.measureNumber);
    this.noteNumber = 0;
  }

  incrNote(): void {
    this.noteNumber = next(this.noteNumber);
  }

  /** Measures since the start of the tune. */
  measureTotal(): number {
    let total = this.measureNumber ?? 0;
    for (let line = 0; line < (this.lineNumber ?? 0); line++) total += this.measureTotalPerLine[line] ?? 0;
    return total;
  }

  getCurrent(): NoteCounters {
    return {
      line: this.lineNumber,
      measure: this.measureNumber,
      measureTotal: this.measureTotal(),
      voice: this.voiceNumber,
      note: this.noteNumber,
    };
  }

  /** The class text for a kind of one or more words, with the counters of the moment. */
  generate(kind: string): string {
    if (!this.shouldAddClasses) return "";
    if (kind === "ravix-tab-number") return kind;
    if (kind === "text instrument-name") return "ravix-text ravix-instrument-name";

    let text = this.withPrefix(kind);
    const append = (word: string) => {
      // An empty kind leaves `text` empty, so the first counter must not begin with a space.
      text += text === "" ? PREFIX + word : ` ${PREFIX}${word}`;
    };
    if (this.lineNumber !== null) append(`l${this.lineNumber}`);
    if (this.measureNumber !== null) {
      append(`m${this.measureNumber}`);
      append(`mm${this.measureTotal()}`);
    }
    if (this.voiceNumber !== null) append(`v${this.voiceNumber}`);
    // The pattern may match anywhere in the kind, so "note d0-25 p0" gets a note number and
    // "beam-elem" gets none.
    if (this.noteNumber !== null && /note|annotation|rest|lyric/.test(kind)) append(`n${this.noteNumber}`);
    return text;
  }

  /**
   * Only the prefixed kind is cached, as the counters change between calls. "beam-elem
   * ravix-d0-125" becomes "ravix-beam-elem ravix-d0-125".
   */
  private withPrefix(kind: string): string {
    let text = this.prefixed.get(kind);
    if (text === undefined) {
      text = kind
        .split(" ")
        .map((word) => (word === "" || word.startsWith(PREFIX) ? word : PREFIX + word))
        .join(" ");
      this.prefixed.set(kind, text);
    }
    return text;
  }
}

/**
 * Null turns into 0, so the first line, and the first voice on it, are numbered 0.
 */
function next(counter: number | null): number {
  return counter === null ? 0 : counter + 1;
}
