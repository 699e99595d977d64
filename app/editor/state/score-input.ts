/** Note heads that can be selected and dragged in the score. */
import type { ModelNote } from "../model/model-types";

export interface ScoreHead {
  node: SVGElement;
  note: ModelNote;
}

export interface ScoreInputState {
  /** Of the current drawing; a head carries its position in this list. */
  records: ScoreHead[];
  /** `abc` is the whole text at the moment of selection: a later text makes the selection void. */
  selected:
    | { sourceId: string | undefined; beat: number; track: number; midi: number; abc: string }
    | undefined;
  /** `delta` in semitones, `unit` in pixels of travel for each. */
  drag: { id: number; y: number; node: SVGElement; note: ModelNote; delta: number; unit: number } | undefined;
  installed: boolean;
}

export const scoreInputState: ScoreInputState = {
  records: [],
  selected: undefined,
  drag: undefined,
  installed: false,
};
