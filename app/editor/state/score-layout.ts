/** How the score is engraved, and the drawing that stands now. */
import type { ParsedTune } from "../notation/tune-record";
import { type RenderOptions, SCORE_LAYOUT_DEFAULTS } from "./render-options";

export type { RenderOptions };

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
