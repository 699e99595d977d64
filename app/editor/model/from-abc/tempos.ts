/** The tempo changes of all voices on their way to one tempo map. */

import { diag } from "../checks";
import type { Diagnostic, TempoMap } from "../model-types";
import { type TempoMapEvent, tempoMapFromEvents } from "../tempo-map";

/** Tempos that differ by less come from the conversion between beats. */
const SAME_TEMPO = 1e-6;

/** At one beat the first voice's tempo counts; another one there is reported. */
export function joinTempos(
  events: readonly TempoMapEvent[],
  initial: number,
  diagnostics: Diagnostic[],
): TempoMap {
  const byBeat = new Map<string, TempoMapEvent>();
  for (const event of events) {
    const place = event.beat.toFixed(7);
    const earlier = byBeat.get(place);
    const differs = !earlier || Math.abs(earlier.bpm - event.bpm) > SAME_TEMPO;
    // A mark at the very start takes the place of the opening tempo.
    if (!earlier || (event.beat === 0 && differs)) byBeat.set(place, event);
    else if (differs) diagnostics.push(tempoConflict(event.beat));
  }
  return tempoMapFromEvents([...byBeat.values()], initial);
}

export function tempoConflict(beat: number): Diagnostic {
  return diag(`Conflicting tempos at quarter ${beat.toFixed(7)}`);
}
