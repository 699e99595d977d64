/** Spaces a system in proportion to time, so that equal durations take equal widths. */

import type { ScoreElement } from "../elements/element";
import type { SystemElement, VoiceColumn } from "../elements/system";
import type { PageMetrics, TimeBasedLayout } from "../types";
import { staffLeftEdge } from "./left-edge";

/** Answers the width of the music. */
export function systemWidth(page: PageMetrics, system: SystemElement, options: TimeBasedLayout): number {
  const leftEdge = staffLeftEdge(page, system);
  const minPadding = options.minPadding ?? 0;
  const children = system.voices.flatMap((voice) => voice.children);
  // Voices may differ in length, and the longest one sets the time that the width has to hold.
  const totalDuration = Math.max(0, ...system.voices.map(durationOf));
  // The element with the least room for its time sets the scale. With 12 pixels of width, 4 of
  // padding and a duration of 1/8 it asks for 128 pixels per whole note. The leading 0 answers for
  // a system without durations.
  const pixelsPerWhole = Math.max(
    0,
    ...children.filter(({ duration }) => duration).map(({ w, duration }) => (w + minPadding) / duration),
  );
  const width = Math.max(pixelsPerWhole * totalDuration, options.minWidth ?? 0);

  system.startx = leftEdge;
  for (const voice of system.voices) voice.startx = leftEdge;
  // Takes the right edge, not the width of the music. It must come before `placeVoice`, which
  // reads `system.w`.
  system.setWidth(leftEdge + width);
  for (const voice of system.voices) placeVoice(voice, system, totalDuration, options);
  return width;
}

function durationOf(voice: VoiceColumn): number {
  return voice.children.reduce((sum, child) => sum + child.duration, 0);
}

function placeVoice(
  voice: VoiceColumn,
  system: SystemElement,
  totalDuration: number,
  options: TimeBasedLayout,
): void {
  const offset = options.minPadding ? options.minPadding / 2 : 2;
  let cursor = system.startx;
  let scale: number | undefined;
  for (const child of voice.children) {
    // Signs before the first note take their own width and lie outside the time grid.
    if (scale === undefined && !child.duration) {
      child.setX(cursor);
      cursor += child.w + child.minspacing;
      continue;
    }
    if (scale === undefined) {
      // With `system.w` 500, the cursor at 100 and 2 whole notes, a whole gets 200 pixels and a
      // quarter 50.
      scale = (system.w - cursor) / totalDuration;
      system.gridStart = cursor;
    }
    // A later element without duration has an empty slot, so it leaves the cursor where it is.
    const slot = child.duration * scale;
    child.setX(cursor + placeInSlot(child, slot, offset, options.align));
    cursor += slot;
  }
  system.gridEnd = cursor;
}

/**
 * A negative `extraw` is room needed left of the head, so subtracting it moves the note right.
 */
function placeInSlot(
  child: ScoreElement,
  slot: number,
  offset: number,
  align: TimeBasedLayout["align"],
): number {
  if (align === "center") return (slot - child.w) / 2;
  // Bar lines end just behind the time that they close.
  return child.duration ? offset - child.extraw : 1 - child.w;
}
