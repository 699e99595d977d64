/** How the score is engraved, and the drawing that stands now. */
import type { ParsedTune } from "../../../notation/elements";

export type TabInstrument =
  "guitar" | "violin" | "viola" | "cello" | "bass" | "mandolin" | "banjo" | "ukulele";

export interface RenderOptions {
  /** 0.1 to 5. */
  scale: number;
  /** 0.5 to 3. */
  fontScale: number;
  /** Percent; 50 is straight, 80 the most. Heard as well as drawn. */
  swing: number;
  tablature: boolean;
  tabInstrument: TabInstrument;
  chordGrid: "none" | "withMusic" | "noMusic";
  /** "resize" follows the width of the score pane. */
  responsive: "resize" | false;
  /** Pixels; null for automatic. */
  staffwidth: number | null;
}

export const SCORE_LAYOUT_DEFAULTS: Readonly<RenderOptions> = Object.freeze<RenderOptions>({
  scale: 1,
  fontScale: 1,
  swing: 50,
  tablature: false,
  tabInstrument: "guitar",
  chordGrid: "none",
  responsive: "resize",
  staffwidth: null,
});

/** Open strings in the order of the instrument, not of pitch: banjo and ukulele are re-entrant. */
export const SCORE_TAB_TUNINGS: Readonly<Record<TabInstrument, readonly string[]>> = {
  guitar: ["E,", "A,", "D", "G", "B", "e"],
  violin: ["G,", "D", "A", "e"],
  viola: ["C,", "G,", "D", "A"],
  cello: ["C,,", "G,,", "D,", "A,"],
  bass: ["E,,", "A,,", "D,", "G,"],
  mandolin: ["G,", "D", "A", "e"],
  banjo: ["G", "D,", "G,", "B,", "D"],
  ukulele: ["G", "C", "E", "A"],
};

export interface ScoreLayoutState {
  renderOptions: RenderOptions;
  /** The tunes of the last engraving. */
  visualObj: ParsedTune[] | undefined;
  /** Pane width of the last engraving; 0 before the first. */
  width: number;
  resizeTimer: ReturnType<typeof setTimeout> | undefined;
  observer: ResizeObserver | undefined;
  installed: boolean;
}

export const scoreLayoutState: ScoreLayoutState = {
  renderOptions: { ...SCORE_LAYOUT_DEFAULTS },
  visualObj: undefined,
  width: 0,
  resizeTimer: undefined,
  observer: undefined,
  installed: false,
};
