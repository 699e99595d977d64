/**
 * Keeps the syllables of a voice apart, its chord symbols and its dynamics. They may reach over the notes and bar
 * lines beside them, but not into each other nor over the ends of the staff.
 */

import type { RelativeElement, ScoreElement } from "../elements/element";
import type { VoiceColumn } from "../elements/system";

/** Pixels between two texts. */
const GAP = 5;

/** The least x at which the texts of the voice's next element are clear of those before. */
export function clearOfTexts(voice: VoiceColumn, child: ScoreElement): number {
  let x = Number.NEGATIVE_INFINITY;
  for (const text of textsOf(voice, child)) {
    const before = voice.lastTexts[text.type];
    const free = before ? endOf(before) + GAP : voice.startx;
    x = Math.max(x, free - text.dx + text.w / 2);
  }
  x = Math.max(x, clearOfEnding(voice, child));
  if (voice.dynamics.has(child)) x = Math.max(x, voice.dynamicsEnd + GAP);
  // The last bar line ends the staff.
  if (child.type === "bar" && child === voice.children.at(-1)) x = Math.max(x, endOfTexts(voice) - child.w);
  return x;
}

/** The label of an ending stands behind its bar line, among the texts above. */
function clearOfEnding(voice: VoiceColumn, child: ScoreElement): number {
  let place = voice.i - 1;
  while (voice.children[place]?.type === "bar" && !voice.children[place]?.endingLabelWidth) place--;
  const bar = voice.children[place];
  if (!bar?.endingLabelWidth) return Number.NEGATIVE_INFINITY;
  const lefts = child.children.map((piece) =>
    piece.type !== "TempoElement" && piece.chordHeightAbove ? piece.dx - piece.w / 2 : Infinity,
  );
  return bar.x + bar.w + bar.endingLabelWidth + GAP - Math.min(...lefts);
}

/** To be called when the element has its place. */
export function rememberTexts(voice: VoiceColumn, child: ScoreElement): void {
  for (const text of textsOf(voice, child)) voice.lastTexts[text.type] = text;
  const dynamics = voice.dynamics.get(child);
  if (dynamics) voice.dynamicsEnd = child.x + dynamics;
}

export function endOfTexts({ lastTexts }: VoiceColumn): number {
  return Math.max(...Object.values(lastTexts).map(endOf));
}

type CentredText = RelativeElement & { type: "lyric" | "chord" };

function textsOf(voice: VoiceColumn, child: ScoreElement): CentredText[] {
  return child.children.filter(
    (piece): piece is CentredText =>
      piece.type === "lyric" || (piece.type === "chord" && !voice.stacksChords),
  );
}

function endOf(text: RelativeElement): number {
  return text.x + text.w / 2;
}
