/** Small engraved parts for the tests of the layout: note heads 10 pixels wide, texts 8 pixels a character. */

import type { BarElement, NoteElement } from "../../elements";
import { SPACING } from "../constants";
import { BeamElem } from "../elements/beam";
import { RelativeElement, ScoreElement } from "../elements/element";
import { SystemElement, VoiceColumn } from "../elements/system";
import type { Measurer, PageMetrics, StemDirection } from "../types";

/**
 * With no minimum padding, heads may touch: 40 quarter notes need just 400 pixels. The left
 * padding of 15 is part of the x values and system widths that tests compare.
 */
export const page: PageMetrics = {
  padding: { left: 15, right: 15, top: 0, bottom: 0 },
  minPadding: 0,
  spacing: SPACING,
};

/**
 * Widths depend on the number of characters alone, so expected places can be worked out by hand:
 * "Piano" is 40 pixels wide. Asking for attributes throws, which makes a test fail if the layout
 * does more than measure.
 */
export const measurer: Measurer = {
  calc: (text) => ({ width: 8 * String(text).length, height: 16 }),
  attr: () => {
    throw new Error("The layout only measures");
  },
  baselineToCenter: () => 0,
  updateFonts: () => {},
};

export interface NoteOptions extends Partial<NoteElement> {
  head?: string;
  headWidth?: number;
}

/**
 * A single pitch and a chord both become a list. The options are spread last and so override the
 * derived values. A rest gets a head as well, which code that moves rests relies on.
 */
export function note(pitch: number | number[], duration: number, options: NoteOptions = {}): ScoreElement {
  const { head = "noteheads.quarter", headWidth = 10, ...source } = options;
  const steps = [pitch].flat();
  const element = new ScoreElement(
    {
      el_type: "note",
      duration,
      averagepitch: steps.reduce((sum, step) => sum + step, 0) / steps.length,
      minpitch: Math.min(...steps),
      maxpitch: Math.max(...steps),
      ...source,
    },
    duration,
    0,
    source.rest ? "rest" : "note",
    0,
  );
  for (const step of steps) element.addHead(new RelativeElement(head, 0, headWidth, step));
  return element;
}

export function bar(type: BarElement["type"] = "bar_thin"): ScoreElement {
  const element = new ScoreElement({ el_type: "bar", type }, 0, 10, "bar", 0);
  element.addRight(new RelativeElement(null, 0, 1, 2, { type: "bar", pitch2: 10, linewidth: 0.6 }));
  return element;
}

/** A system from the voices of each of its staves. */
export function systemOf(...staffs: ScoreElement[][][]): SystemElement {
  const system = new SystemElement(measurer);
  for (const voices of staffs) {
    const staff = system.addStaff();
    for (const [index, children] of voices.entries()) {
      // The index and the number of voices tell a voice its place on the staff, so an empty list
      // still counts as a voice.
      const voice = new VoiceColumn(index, voices.length);
      for (const child of children) voice.addChild(child);
      system.addVoice(voice, staff);
    }
  }
  return system;
}

/** Beams notes that stand 20 pixels apart. */
export function beamOf(notes: readonly ScoreElement[], direction?: StemDirection, flat = false): BeamElem {
  // Stems of 7 steps put an eighth's beam 7 - 2 = 5 steps beyond the outermost head.
  const beam = new BeamElem(7, direction, flat);
  for (const [index, element] of notes.entries()) {
    element.setX(20 * index);
    beam.add(element);
  }
  // The direction is settled once the beam has all its notes, and before computeBeam reads it.
  beam.calcDir();
  return beam;
}

export function round(value: number): number {
  return Math.round(value * 10) / 10;
}
