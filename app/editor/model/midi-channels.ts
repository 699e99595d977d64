/** The sixteen channels of MIDI, counted from 0. */
import { Refusal } from "../languages/refusal";

export const DRUM_CHANNEL = 9;
const CHANNELS = 16;

/** Of a track or part: on that channel each program is a kit. */
export const playsDrums = ({ channel }: { readonly channel: number }) => channel === DRUM_CHANNEL;

/** The lowest free channel for a melody. */
export function allocateMidiChannel(used: readonly number[]): number {
  for (let channel = 0; channel < CHANNELS; channel++) {
    if (channel !== DRUM_CHANNEL && !used.includes(channel)) return channel;
  }
  throw new Refusal("No independent melodic MIDI channel remains (15 plus percussion).");
}
