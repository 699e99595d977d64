/** Short lines for heads above and below the staff. */
import { RelativeElement, type ScoreElement } from "../elements/element";

const FIRST_ABOVE = 12;
const FIRST_BELOW = 0;
/** Twice what the whole MIDI range needs; a note with thousands of octave marks must not fill the page. */
const MOST_LINES = 40;

export interface LedgerColumn {
  headWidth: number;
  dx: number;
  scale: number;
}

/** Adds the lines that heads from `minPitch` to `maxPitch` need in one column. */
export function ledgerLines(
  element: ScoreElement,
  minPitch: number,
  maxPitch: number,
  { headWidth, dx, scale }: LedgerColumn,
): void {
  const width = (headWidth + 4) * scale;
  const addLine = (pitch: number) =>
    element.addFixed(new RelativeElement(null, dx, width, pitch, { type: "ledger" }));
  for (let line = 0; line < MOST_LINES; line++) {
    const above = FIRST_ABOVE + 2 * line;
    const below = FIRST_BELOW - 2 * line;
    if (above > maxPitch && below < minPitch) return;
    if (above <= maxPitch) addLine(above);
    if (below >= minPitch) addLine(below);
  }
}
