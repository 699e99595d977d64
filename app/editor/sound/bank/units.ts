/** The units of a sound bank's file. */
import { clamp } from "../../model/units";

/** Seconds. */
export function timecents(value: number): number {
  return value <= -32768 ? 0 : 2 ** (clamp(value, -16000, 10000) / 1200);
}

/** Hz; 0 cents is MIDI key 0. */
export function centsHz(cents: number): number {
  return 8.175798915643707 * 2 ** (cents / 1200);
}
