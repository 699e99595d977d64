/** What the drawings of instruments have in common. */

export interface DiagramNotes {
  /** Distinct sounding pitches, drums left out. */
  readonly pitches: readonly number[];
  /** Semitones that the instrument sounds higher than it is fingered. */
  readonly transposition: number;
  /** They sound; else they are to be played. */
  readonly areHeard: boolean;
}

/** What the drawing can't say by itself. */
export interface DiagramWords {
  readonly notes?: string;
  readonly warning?: string;
}

export interface Diagram {
  readonly picture: SVGSVGElement;
  show(notes: DiagramNotes): DiagramWords;
}
