/** What makes the head of a note, with its flag, dots and accidental. The builder has it, and tempo marks get it. */
import type { PitchRecord } from "../../elements";
import type { GlyphName } from "../glyphs/table";
import type { StemDirection } from "../types";
import type { RelativeElement, ScoreElement } from "./element";

export interface HeadOptions {
  dir?: StemDirection;
  headx?: number;
  /** The accidental ends in front of this offset. */
  extrax?: number;
  flag?: GlyphName;
  dot?: number;
  /** The space that the dots stand in; the head's own, or the one above its line, when absent. */
  dotPitch?: number;
  dotshiftx?: number;
  scale?: number;
  shouldExtendStem?: boolean;
  /** Steps from the head to the flag; 7 when absent. */
  stemSteps?: number;
  printAccidentals?: boolean;
}

export type HeadPitch = Pick<PitchRecord, "verticalPos"> &
  Partial<Pick<PitchRecord, "printer_shift" | "name" | "highestVert" | "accidental">>;

export interface BuiltHead {
  /** Not yet added to the element. */
  notehead: RelativeElement | undefined;
  /** Room taken left by the accidental, and right by dots. */
  accidentalshiftx: number;
  dotshiftx: number;
  /** Half the accidental's width. */
  extraLeft: number;
}

/** Adds flag, dots and accidental of a head to the element. */
export type HeadBuilder = (
  element: ScoreElement,
  /** "" takes a place and draws nothing. */
  glyph: GlyphName | "" | undefined,
  pitch: HeadPitch,
  options?: HeadOptions,
) => BuiltHead;
