/** The music lines of each voice while a tune is being read, before the voices are laid side by side. */
import type { BarElement, ClefRecord, KeyRecord, MeterRecord, StaffFonts, Voice } from "../elements";
import type { Playing } from "../played-lengths";

/** What an overlay holds in one measure. */
export interface OverlayMeasure {
  /** 1 is the first overlay of the voice. */
  part: number;
  /** The number of bar lines in front of it in its line. */
  measure: number;
  elements: Voice;
  /** The bar line that is written in the overlay itself. */
  bar?: BarElement;
}

export interface VoiceLine {
  elements: Voice;
  /** The number of bar lines in it. */
  bars: number;
  clef: ClefRecord;
  key: KeyRecord;
  playing: Playing | undefined;
  /** Where the meter is first given or changes. */
  meter?: MeterRecord;
  /** Where they differ from the line before. */
  fonts: StaffFonts;
  overlays: OverlayMeasure[];
}

export interface VoiceLines {
  lines: VoiceLine[];
  latest: VoiceLine;
}
