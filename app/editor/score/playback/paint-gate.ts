/** When views may draw while music plays: never so that a sound comes late. */
import { appRequestFrame } from "../../platform";
import { transport } from "../../state/transport";

/** Seconds ahead of its sound by which the next event must be handed over at the latest. */
const RESERVE = 0.3;
/** Milliseconds from paint to paint. */
const SHORTEST_PAUSE = 30;

/** False while the next sound that isn't scheduled yet is so near that drawing could delay it. */
export function audioReadyForPaint(): boolean {
  const { isPlaying, midiSynth } = transport;
  if (!isPlaying || !midiSynth?.playing) return true;
  const { queue, nextIdx, startTime, ctx, r7Loop: loop } = midiSynth;
  let cycle = loop?.cycle ?? 0;
  let next = queue[nextIdx];
  if (loop && !next) {
    next = queue[0];
    cycle += 1;
  }
  if (!next || (loop && loop.count > 0 && cycle >= loop.count)) return true;
  const due = startTime + cycle * (loop?.span ?? 0) + next.t0;
  return due > ctx.currentTime + RESERVE;
}

/**
 * Paints in animation frames until `paint` answers false. `keep` gets the token of each pending frame, so that its
 * owner can cancel the loop.
 */
export function startPaintLoop(paint: () => boolean, keep: (frame: number | undefined) => void): void {
  let last = Number.NEGATIVE_INFINITY;
  const step = (time: number) => {
    if (time - last >= SHORTEST_PAUSE && audioReadyForPaint()) {
      last = time;
      if (!paint()) return keep(undefined);
    }
    keep(appRequestFrame(step));
  };
  keep(appRequestFrame(step));
}
