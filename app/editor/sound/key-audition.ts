/** The sound of the tracker's keys: it lasts while a key is held down. */
import { ensureTrackerAudio, musicalError } from "../editing";
import type { Track } from "../model/model-types";
import { errorMessage } from "../platform";
import { panels } from "../state/panels";
import { type HeldKey, TRACKER_MAX_HELD_KEYS, trackerInput } from "../state/tracker-input";
import { createSynth, SampledGMSynth } from "./engine/sampled-synth";

/** Longer than anybody holds a key, in seconds. */
const HELD = 60;
const AHEAD = 0.005;

/** `code` names the physical key. A key that is held already, or one too many, makes no sound. */
export async function auditionTrackerKey(
  code: string,
  pitch: number,
  track?: Pick<Track, "index" | "program" | "isDrums">,
): Promise<void> {
  const { held, generation, velocity } = trackerInput;
  if (held.has(code) || held.size >= TRACKER_MAX_HELD_KEYS) return;
  const entry: HeldKey = { sources: [] };
  held.set(code, entry);
  const isHeld = () => held.get(code) === entry;
  try {
    const context = await ensureTrackerAudio();
    if (trackerInput.generation !== generation || !isHeld() || panels.viewMode !== "tracker") return;
    const { synth: known } = trackerInput;
    const synth = known instanceof SampledGMSynth && !known.disposed ? known : createSynth(context);
    trackerInput.synth = synth;
    entry.sources = synth.sampleNote({
      t0: context.currentTime + AHEAD,
      dur: HELD,
      midi: pitch,
      vel: velocity / 127,
      program: track?.program ?? 0,
      track: track?.index ?? 0,
      isDrums: track?.isDrums === true,
    }).sources;
  } catch (error) {
    if (isHeld()) held.delete(code);
    musicalError(`General MIDI: ${errorMessage(error)}`);
  }
}

/** The note fades as its instrument does. */
export function releaseTrackerKey(code: string): void {
  const entry = trackerInput.held.get(code);
  trackerInput.held.delete(code);
  for (const source of entry?.sources ?? []) source.gmRelease();
}
