/** One pass over a system: all voices move through it together in time, from left to right. */

import type { ElementKind, RelativeElement } from "../elements/element";
import type { SystemElement, VoiceColumn } from "../elements/system";
import { GlyphTable } from "../glyphs/table";
import {
  beginLayout,
  getNextX,
  getSpacingUnits,
  layoutEnded,
  layoutOneItem,
  shiftRight,
  updateIndices,
  updateNextX,
} from "./voice-spacing";

/** Whole notes. Sums of tuplet durations may differ by this much and still mean the same time. */
const SAME_TIME = 0.0000001;
/** Bar lines and signs come this much before the notes that start at the same time. */
const BEFORE_NOTES = 0.0000005;

/** The order of what starts at the same time and lasts nothing. */
const TURNS: Partial<Record<ElementKind, number>> = {
  "staff-extra clef": 0,
  "staff-extra key-signature": 2,
  "staff-extra time-signature": 3,
};

export interface SpacingPass {
  /** Units of space that the pass has given, and the fewest in one time step. */
  spacingUnits: number;
  minSpace: number;
}

export function layOutVoices(
  spacing: number,
  minPadding: number,
  system: SystemElement,
  leftEdge: number,
): SpacingPass {
  const { voices } = system;
  let x = leftEdge;
  let spacingUnits = 0;
  let minSpace = 1000;
  let stepUnits = 0;
  system.startx = x;
  for (const voice of voices) beginLayout(x, voice);

  for (;;) {
    const { due, waiting } = nextStep(voices);
    if (!due.length) break;

    // The voice that needs the most room decides how much time and space the step takes.
    stepUnits = 0;
    let stepDuration = 0;
    for (const voice of due) {
      if (getNextX(voice) <= x) continue;
      x = getNextX(voice);
      stepUnits = getSpacingUnits(voice);
      stepDuration = voice.spacingduration;
    }
    spacingUnits += stepUnits;
    minSpace = Math.min(minSpace, stepUnits);

    x = placeTogether(due, x, spacing, minPadding);

    // A long note is spread over the short notes of the other voices.
    for (const voice of waiting) {
      voice.spacingduration -= stepDuration;
      updateNextX(x, spacing, voice);
    }
    for (const voice of due) updateIndices(voice);
  }

  for (const voice of voices) {
    if (getNextX(voice) <= x) continue;
    x = getNextX(voice);
    stepUnits = getSpacingUnits(voice);
  }
  closeStaves(system, x);
  return { spacingUnits: spacingUnits + stepUnits, minSpace };
}

/** The voices whose next element starts now, and those that are still sounding or wait for signs of the others. */
function nextStep(voices: readonly VoiceColumn[]): { due: VoiceColumn[]; waiting: VoiceColumn[] } {
  const open = voices.filter((voice) => !layoutEnded(voice));
  if (open.length < 2) return { due: open, waiting: [] };
  const now = Math.min(...open.map(startOfNext));
  let due: VoiceColumn[] = [];
  const waiting: VoiceColumn[] = [];
  for (const voice of open) (startOfNext(voice) - now > SAME_TIME ? waiting : due).push(voice);
  if (due.length > 1) {
    const turn = Math.min(...due.map(turnOfNext));
    for (const voice of due) if (turnOfNext(voice) > turn) waiting.push(voice);
    due = due.filter((voice) => turnOfNext(voice) === turn);
  }
  return { due, waiting };
}

function startOfNext(voice: VoiceColumn): number {
  return voice.durationindex - (voice.children[voice.i]?.duration ? 0 : BEFORE_NOTES);
}

/** Keeps bar lines, keys and meters of all staves under one another, though not every staff has each of them. */
function turnOfNext(voice: VoiceColumn): number {
  const child = voice.children[voice.i];
  if (!child || child.duration) return 0;
  // At the start of a line the bar line stands behind the signs.
  if (child.type === "bar") return voice.durationindex > 0 ? 1 : 4;
  return TURNS[child.type] ?? 0;
}

/** Gives the next elements of the voices one x: the first at which all of them have room. */
function placeTogether(
  due: readonly VoiceColumn[],
  from: number,
  spacing: number,
  minPadding: number,
): number {
  let x = from;
  for (const [index, voice] of due.entries()) {
    const place = layoutOneItem(x, spacing, voice, minPadding);
    if (place <= x) continue;
    for (const earlier of due.slice(0, index)) shiftRight(place - x, earlier);
    x = place;
  }
  return x;
}

/**
 * The last bar lines close their staves at `end`, also those that are narrower or come too early. Behind them there
 * may be signs for the next line.
 */
export function closeStaves(system: SystemElement, end: number): void {
  system.setWidth(end);
  if (system.voices.some(({ children }) => children.at(-1)?.type.startsWith("staff-extra"))) return;
  for (const { children } of system.voices) {
    const last = children.at(-1);
    if (last?.type !== "bar") continue;
    // A thin line is drawn narrower than the room it has.
    const widthOf = ({ c, w, linewidth }: RelativeElement) =>
      linewidth ?? (GlyphTable.getSymbolWidth(c ?? "") || w);
    last.setX(end - Math.max(...last.right.map((piece) => piece.dx + widthOf(piece))));
  }
}
