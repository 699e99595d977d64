/** Plays a passage over and over: every cycle hands over the same queue, one cycle's length later. */
import { type PlayedLoop, transport } from "../../state/transport";
import type { MidiSynth } from "./midi-synth";

const MAX_EVENTS = 256;
const BUDGET_MS = 6;

/** Milliseconds until the next pass. It goes on after the last cycle, until the transport stops it. */
export function loopPass(synth: MidiSynth, loop: PlayedLoop): number {
  const { queue } = synth;
  const { now } = synth.beginPass();
  const horizon = now + synth.lookahead;
  const deadline = performance.now() + BUDGET_MS;
  const limit = loop.count || Number.POSITIVE_INFINITY;
  const next = () => {
    const wraps = synth.nextIdx >= queue.length;
    const event = queue[wraps ? 0 : synth.nextIdx];
    const cycle = loop.cycle + (wraps ? 1 : 0);
    return event && cycle < limit
      ? { event, cycle, at: synth.startTime + cycle * loop.span + event.t0 }
      : undefined;
  };

  for (let handled = 0; handled < MAX_EVENTS && performance.now() < deadline; handled++) {
    skipMissedCycles(synth, loop, now, limit);
    const due = next();
    if (!due || due.at > horizon) break;
    if (due.cycle > loop.cycle) synth.nextIdx = 0;
    loop.cycle = due.cycle;
    synth.nextIdx += 1;
    // Controllers find their place in the music by the start of this cycle.
    const shift = due.cycle * loop.span;
    synth.startTime += shift;
    try {
      synth.handOver(due.event, due.at);
    } finally {
      synth.startTime -= shift;
    }
  }
  const due = next();
  return due && due.at <= horizon ? 0 : synth.tick;
}

/** After a stall the music goes on where it would be by now. */
function skipMissedCycles(synth: MidiSynth, loop: PlayedLoop, now: number, limit: number): void {
  const audible = Math.floor((now - synth.startTime) / loop.span);
  const target = Math.min(audible - 1, limit);
  if (target <= loop.cycle) return;
  synth.stats.discardedLateNotes += synth.queue.length * (target - loop.cycle);
  loop.cycle = target;
}

/** Playback seconds inside the passage; at its end once all cycles have been played. */
export function loopPosition(synth: MidiSynth, loop: PlayedLoop): number {
  const played = Math.max(0, synth.ctx.currentTime - synth.startTime);
  const cycles = Math.floor(played / loop.span);
  const isOver = loop.count > 0 && cycles >= loop.count;
  synth.stats.loopCyclesCompleted = isOver ? loop.count : cycles;
  transport.measureLoop.current = synth.stats.loopCyclesCompleted;
  return isOver ? loop.end * synth.scale : synth.startOffset + (played % loop.span);
}
