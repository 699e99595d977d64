/** Computes the sound of one note from its recorded sample, and adds it wherever the music has this note. */
import { centsToFactor } from "./audio-context";
import type { NoteGroup } from "./note-map";

/** As much of an audio buffer as is needed here. */
type Sound = Pick<AudioBuffer, "length" | "numberOfChannels" | "sampleRate" | "getChannelData">;

/** Lengths in seconds. */
export interface RenderSettings {
  secondsPerWholeNote: number;
  /** How loud the location's samples have to be made. */
  multiplier: number;
  /** How long the sample takes to speak; the note begins so much earlier. */
  leadIn: number;
  /** Added behind the note. */
  fade: number;
  /** Taken from the note's end. */
  noteEnd: number;
}

/** The velocity at which a sample sounds as it was recorded. */
const RECORDED_VOLUME = 96;
/** Of a note that its settings leave nothing of. */
const SHORTEST_SOUND = 0.005;

/** `rest` stands between two pieces of work, so that the page gets its turn. */
export async function renderNoteSamples(
  output: Sound,
  group: NoteGroup,
  sample: Sound,
  settings: RenderSettings,
  rest: () => Promise<void> | undefined,
): Promise<void> {
  const { sampleRate } = output;
  const channels = pan(playedChannels(sample, group, settings, sampleRate), group.pan);
  for (const start of group.starts) {
    const seconds = Math.max(0, start * settings.secondsPerWholeNote - settings.leadIn);
    const offset = Math.floor(seconds * sampleRate);
    for (const [index, channel] of channels.entries()) add(output.getChannelData(index), channel, offset);
    await rest();
  }
}

function add(target: Float32Array, sound: Float32Array, offset: number): void {
  const place = target.subarray(offset, offset + sound.length);
  for (let frame = 0; frame < place.length; frame++) place[frame] = (place[frame] ?? 0) + (sound[frame] ?? 0);
}

/** The sample's channels at the note's pitch and volume, as long as the note and faded behind it. */
function playedChannels(
  sample: Sound,
  { length, volume, cents }: NoteGroup,
  { secondsPerWholeNote, multiplier, leadIn, fade, noteEnd }: RenderSettings,
  sampleRate: number,
): Float32Array[] {
  const sounding = length * secondsPerWholeNote + leadIn - noteEnd;
  const seconds = sounding < 0 ? SHORTEST_SOUND : sounding;
  const level = (volume / RECORDED_VOLUME) * multiplier;
  const step = (centsToFactor(cents) * sample.sampleRate) / sampleRate;
  const count = Math.min(Math.floor((seconds + fade) * sampleRate), Math.ceil(sample.length / step));
  const fadeStart = seconds * sampleRate;
  const fadeFrames = fade * sampleRate;
  return Array.from({ length: sample.numberOfChannels }, (_, channel) => {
    const recorded = sample.getChannelData(channel);
    const played = new Float32Array(count);
    for (let frame = 0; frame < count; frame++) {
      const place = frame * step;
      const index = Math.floor(place);
      const value = recorded[index] ?? 0;
      const between =
        place === index ? value : value + (place - index) * ((recorded[index + 1] ?? 0) - value);
      const gain = frame <= fadeStart ? 1 : 1 - (frame - fadeStart) / fadeFrames;
      played[frame] = between * gain * level;
    }
    return played;
  });
}

/** As the platform's own panner does: a mono sound moves, of a stereo one the far side moves over. */
function pan([left = new Float32Array(), right]: Float32Array[], position: number): Float32Array[] {
  if (position === 0) return [left, right ?? left];
  const place = Math.max(-1, Math.min(1, position));
  if (!right) {
    const angle = ((place + 1) * Math.PI) / 4;
    return [left.map((value) => value * Math.cos(angle)), left.map((value) => value * Math.sin(angle))];
  }
  const angle = ((place <= 0 ? place + 1 : place) * Math.PI) / 2;
  const [near, far] = place <= 0 ? [left, right] : [right, left];
  const [kept, moved] = place <= 0 ? [Math.sin(angle), Math.cos(angle)] : [Math.cos(angle), Math.sin(angle)];
  const nearSide = near.map((value, frame) => value + (far[frame] ?? 0) * moved);
  const farSide = far.map((value) => value * kept);
  return place <= 0 ? [nearSide, farSide] : [farSide, nearSide];
}
