/** Places the elements of one voice, one after another, as the time steps of its system ask for them. */

import type { ScoreElement } from "../elements/element";
import type { VoiceColumn } from "../elements/system";
import { measureDynamics } from "./hairpins";
import { clearOfTexts, endOfTexts, rememberTexts } from "./text-room";

/** Pixels between a note and the accidentals or grace notes of the next one. */
const GAP_BEFORE_SIGNS = 2.5;
/** Pixels from a new key or clef to the end of the staff. */
const GAP_BEHIND_SIGNS = 5;

export function beginLayout(x: number, voice: VoiceColumn): void {
  voice.i = 0;
  voice.durationindex = 0;
  voice.startx = x;
  voice.minx = x;
  voice.nextx = x;
  voice.spacingduration = 0;
  voice.lastTexts = {};
  voice.dynamics = measureDynamics(voice);
  voice.dynamicsEnd = x;
}

export function layoutEnded(voice: VoiceColumn): boolean {
  return voice.i >= voice.children.length;
}

/** The least x at which the voice can go on. */
export function getNextX(voice: VoiceColumn): number {
  return Math.max(voice.minx, voice.nextx);
}

/** Units of space that the duration still pending is worth: 1 for an eighth, 2 for a half. */
export function getSpacingUnits(voice: VoiceColumn): number {
  // Differences of rounded sums can fall just below 0.
  return Math.sqrt(8 * Math.max(0, voice.spacingduration));
}

export function updateNextX(x: number, spacing: number, voice: VoiceColumn): void {
  voice.nextx = x + spacing * getSpacingUnits(voice);
}

/** Moves the element just placed. */
export function shiftRight(dx: number, voice: VoiceColumn): void {
  const child = voice.children[voice.i];
  if (!child) return;
  child.setX(child.x + dx);
  voice.minx += dx;
  voice.nextx += dx;
}

export function updateIndices(voice: VoiceColumn): void {
  voice.durationindex += voice.children[voice.i]?.duration ?? 0;
  voice.i++;
}

/** Places the voice's next element at `x`, or further right when it needs more room, and answers where it stands. */
export function layoutOneItem(x: number, spacing: number, voice: VoiceColumn, minPadding: number): number {
  const child = voice.children[voice.i];
  if (!child) return 0;
  const padded = (child.type === "note" || child.type === "bar") && !opensLine(child, voice);
  const needed = (padded ? minPadding : 0) - child.extraw + (child.extra.length > 0 ? GAP_BEFORE_SIGNS : 0);
  const missing = needed - (x - voice.minx);
  const place = Math.max(missing > 0 && !isUnderMark(voice) ? x + missing : x, clearOfTexts(voice, child));

  child.setX(place);
  rememberTexts(voice, child);
  voice.spacingduration = child.duration;
  voice.minx = place + child.w;
  if (voice.i < voice.children.length - 1) voice.minx += child.minspacing;
  else voice.minx = Math.max(voice.minx + (isSign(child) ? GAP_BEHIND_SIGNS : 0), endOfTexts(voice));
  updateNextX(place, spacing, voice);
  return place;
}

function isSign({ type }: ScoreElement): boolean {
  return type.startsWith("staff-extra");
}

function opensLine(child: ScoreElement, voice: VoiceColumn): boolean {
  return !child.duration && voice.durationindex === 0;
}

/** A bar line behind a part label or tempo mark stands below it, not beside it. */
function isUnderMark(voice: VoiceColumn): boolean {
  const before = voice.children[voice.i - 1];
  return voice.children[voice.i]?.type === "bar" && (before?.type === "part" || before?.type === "tempo");
}
