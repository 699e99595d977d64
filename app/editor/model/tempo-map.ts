/** From beats to seconds and back. Every view and the player convert through here. */
import { tempoIn } from "../notation/tempo";
import type { ParsedTune } from "../notation/tune-record";
import { checkedNumber } from "./checks";
import type { TempoMap } from "./model-types";
import { type Beats, SAME_BEAT, type SourceSeconds } from "./units";

export const USUAL_TEMPO = 120;

export interface TempoMapEvent {
  beat: Beats;
  bpm: number;
  track?: number;
}

/** The tempo a tune starts with, in quarter notes per minute. */
export function defaultQuarterTempo(tune: ParsedTune): number {
  const { tempo } = tune.metaText;
  return (tempo && tempoIn(1 / 4, tempo, tune.getBeatLength())) ?? USUAL_TEMPO;
}

/** Of several events at one beat the last counts. */
export function tempoMapFromEvents(events: readonly TempoMapEvent[], initial = USUAL_TEMPO): TempoMap {
  const map: TempoMap = [];
  const ordered = [{ beat: 0, bpm: initial }, ...events].sort((one, other) => one.beat - other.beat);
  for (const event of ordered) {
    const bpm = checkedNumber(event.bpm, 1, 10_000, "Tempo");
    const last = map.at(-1);
    if (last && event.beat - last.beat <= SAME_BEAT) map.pop();
    map.push({ ...event, bpm, time: 0 });
  }
  for (const [index, entry] of map.entries()) {
    const previous = map[index - 1];
    if (previous) entry.time = previous.time + ((entry.beat - previous.beat) * 60) / previous.bpm;
  }
  return map;
}

/** The first and the last tempo hold beyond the ends of the map. */
export function beatToTime(beat: Beats, map: TempoMap): SourceSeconds {
  const entry = map[lastAt(map, "beat", beat)];
  return entry ? entry.time + ((beat - entry.beat) * 60) / entry.bpm : 0;
}

export function timeToBeat(time: SourceSeconds, map: TempoMap): Beats {
  const entry = map[lastAt(map, "time", time)];
  return entry ? entry.beat + ((time - entry.time) * entry.bpm) / 60 : 0;
}

/** Place of the last entry at or before `value`. Runs in every frame, so it makes no objects. */
function lastAt(map: TempoMap, key: "beat" | "time", value: number): number {
  let low = 0;
  let high = map.length - 1;
  while (low < high) {
    const middle = (low + high + 1) >> 1;
    if ((map[middle]?.[key] ?? 0) <= value) low = middle;
    else high = middle - 1;
  }
  return low;
}
