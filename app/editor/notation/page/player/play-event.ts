/** Sounds one written note or chord, with its grace notes. */
import type { TrackNote } from "../../tracks/track";
import { wakeAudio } from "./audio-context";
import { CreateSynth, type SynthParams } from "./buffer-synth";
import { SynthSequence } from "./hand-sequence";

type Pitch = Pick<TrackNote, "pitch" | "instrument" | "duration" | "volume" | "cents">;
type GracePitch = Pick<TrackNote, "pitch" | "volume" | "cents">;

const GRACE_LENGTH = 1 / 64;

/** Takes what flattening leaves on an element. Ends when the sound begins, which then plays to its end. */
export async function playEvent(
  pitches: readonly Pitch[],
  gracePitches: readonly GracePitch[] = [],
  millisecondsPerMeasure?: number,
  soundFontUrl?: string,
  debugCallback?: SynthParams["debugCallback"],
): Promise<void> {
  const sequence = new SynthSequence();
  for (const [index, { pitch, instrument, duration, volume, cents }] of pitches.entries()) {
    const track = sequence.addTrack();
    sequence.setInstrument(track, instrument);
    if (index === 0) {
      for (const grace of gracePitches) {
        sequence.appendNote(track, grace.pitch, GRACE_LENGTH, grace.volume, grace.cents);
      }
    }
    sequence.appendNote(track, pitch, duration, volume, cents);
  }
  await wakeAudio();
  const synth = new CreateSynth();
  await synth.init({ sequence, millisecondsPerMeasure, options: { soundFontUrl }, debugCallback });
  await synth.prime();
  synth.start();
}
