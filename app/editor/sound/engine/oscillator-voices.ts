/** Simple voices from oscillators and noise, for a synthesizer without a sound bank. */
import type { PlaybackEvent, VoiceProfile } from "./events";
import type { SynthGraph } from "./synth-graph";

type Profile = Required<Omit<VoiceProfile, "program">>;

const PIANO: Profile = { w: "triangle", a: 0.005, r: 0.2, d: 4, g: 1 };

/** By General MIDI family, eight programs each. */
const PROFILES: readonly Profile[] = [
  PIANO,
  { w: "sine", a: 0.001, r: 0.8, d: 0, g: 0.9 }, // chromatic percussion
  { w: "sawtooth", a: 0.03, r: 0.15, d: 3, g: 0.7 }, // organ
  { w: "triangle", a: 0.002, r: 0.1, d: 6, g: 0.9 }, // guitar
  { w: "sine", a: 0.005, r: 0.15, d: 0, g: 1.1 }, // bass
  { w: "sawtooth", a: 0.08, r: 0.25, d: 8, g: 0.55 }, // strings
  { w: "sawtooth", a: 0.05, r: 0.2, d: 5, g: 0.6 }, // ensemble
  { w: "sawtooth", a: 0.03, r: 0.15, d: 6, g: 0.7 }, // brass
  { w: "sawtooth", a: 0.02, r: 0.15, d: 5, g: 0.65 }, // reed
  { w: "triangle", a: 0.02, r: 0.15, d: 3, g: 0.75 }, // pipe
  { w: "sawtooth", a: 0.01, r: 0.2, d: 4, g: 0.6 }, // synth lead
  { w: "sine", a: 0.15, r: 0.4, d: 2, g: 0.55 }, // synth pad
  { w: "triangle", a: 0.005, r: 0.15, d: 3, g: 0.8 }, // synth effects
  { w: "triangle", a: 0.005, r: 0.15, d: 4, g: 0.8 }, // ethnic
  { w: "triangle", a: 0.02, r: 0.2, d: 5, g: 0.7 }, // percussive
  { w: "triangle", a: 0.005, r: 0.1, d: 4, g: 0.8 }, // sound effects
];

/**
 * Program 40 gives index 5, the strings. An index outside the table, such as 16 for program 128,
 * falls back to the piano.
 */
export function getVoiceProfile(program = 0): Profile {
  return PROFILES[Math.floor(program / 8)] ?? PIANO;
}

/**
 * Plays one oscillator through a gain that rises, holds until the written end and then fades, so
 * the sound outlasts the event by its release. The start must already be on the audio clock.
 */
export function playOscillator(graph: SynthGraph, event: PlaybackEvent): void {
  // An audio parameter throws on a frequency that isn't finite.
  if (!Number.isFinite(event.midi) || event.vel <= 0) return;
  // The defaults matter for a profile that holds nothing but a program.
  const { w = "triangle", a = 0.01, r = 0.05, d = 0, g = 1 } = event.v ?? getVoiceProfile();
  const { t0: start, vel } = event;
  const length = Math.max(0.001, event.dur);
  const end = start + length;
  // At most a fifth of the note, so that even the shortest one reaches its peak before it ends: 50
  // ms leave 10 ms for the attack.
  const attack = Math.min(0.025, a, length * 0.2);
  const release = Math.min(0.15, r);
  // A piano note at velocity 0.5 peaks at 0.12 * 1 * 0.5 = 0.06.
  const peak = 0.12 * Math.max(0.2, Math.min(2, g)) * vel;

  const oscillator = graph.ctx.createOscillator();
  oscillator.type = w;
  // Equal temperament around key 69 at 440 Hz; key 81, twelve semitones up, gives 880.
  oscillator.frequency.value = 440 * 2 ** ((event.midi - 69) / 12);
  if (d !== 0) oscillator.detune.value = d;
  const envelope = graph.ctx.createGain();
  envelope.gain.setValueAtTime(0, start);
  envelope.gain.linearRampToValueAtTime(peak, start + attack);
  // Holds the level until the end. A ramp starts from the event before it, so without this line
  // the fade would begin right after the attack.
  envelope.gain.setValueAtTime(peak, end);
  envelope.gain.linearRampToValueAtTime(0, end + release);
  oscillator.connect(envelope).connect(graph.bus(event.track));
  oscillator.start(start);
  // The oscillator runs slightly past the end of the fade, so that stopping it cuts off nothing
  // audible.
  oscillator.stop(end + release + 0.005);
  graph.trackNode(oscillator, envelope);
}

/** Sounds by General MIDI key; whatever isn't named is a short noise. */
export function playDrum(graph: SynthGraph, { midi, t0, vel, track }: PlaybackEvent): void {
  const key = Math.round(midi);
  if (!Number.isFinite(key) || vel <= 0) return;
  if (key === 35 || key === 36) kick(graph, t0, vel, track);
  else {
    const isHiHat = key >= 42 && key <= 46;
    const isCymbal = [49, 51, 52, 55, 57, 59].includes(key);
    // Key 42 gets 0.08 s of noise above 6500 Hz, key 46 the same colour for 0.15 s, and key 49
    // 0.18 s above 1800 Hz.
    const length = key === 46 ? 0.15 : isCymbal ? 0.18 : 0.08;
    noise(graph, t0, length, vel * 0.28, isHiHat ? 6500 : 1800, "highpass", track, key);
  }
}

/**
 * A tone that drops from 140 to 45 Hz in 0.13 s while it dies away over 0.22 s.
 */
function kick(graph: SynthGraph, start: number, velocity: number, track: number): void {
  const oscillator = graph.ctx.createOscillator();
  oscillator.frequency.setValueAtTime(140, start);
  oscillator.frequency.exponentialRampToValueAtTime(45, start + 0.13);
  const envelope = graph.ctx.createGain();
  envelope.gain.setValueAtTime(0.6 * velocity, start);
  // An exponential ramp can't reach 0, so it ends at a level too low to hear and the oscillator
  // stops just after.
  envelope.gain.exponentialRampToValueAtTime(0.0001, start + 0.22);
  oscillator.connect(envelope).connect(graph.bus(track));
  oscillator.start(start);
  oscillator.stop(start + 0.23);
  graph.trackNode(oscillator, envelope);
}

/** The same start and seed always give the same noise, live and in a file. */
export function noise(
  graph: SynthGraph,
  start: number,
  length: number,
  level: number,
  cutoff: number,
  type: BiquadFilterType,
  track = 0,
  seed = 1,
): void {
  const { ctx } = graph;
  const buffer = ctx.createBuffer(1, Math.ceil(ctx.sampleRate * length), ctx.sampleRate);
  const samples = buffer.getChannelData(0);
  // The start counts in steps of 10 microseconds, and the seed is spread by a large factor so that
  // two keys at the same time differ. The result is folded into a signed 32-bit integer for the
  // shifts below.
  let state = ((Math.round(start * 100_000) + seed * 2_654_435_761) % 2 ** 32) | 0;
  for (let frame = 0; frame < samples.length; frame++) {
    state ^= state << 13;
    // This shift must be unsigned, or the sign bit would be copied into the upper bits and change
    // the sequence.
    state ^= state >>> 17;
    state ^= state << 5;
    // Read as unsigned, the state maps to the range from -1 to just below 1.
    samples[frame] = (state >>> 0) / 2 ** 31 - 1;
  }
  const source = ctx.createBufferSource();
  source.buffer = buffer;
  const filter = ctx.createBiquadFilter();
  filter.type = type;
  // Keeps the filter below half the sample rate: at 8000 Hz a cutoff of 6500 becomes 3600.
  filter.frequency.value = Math.min(cutoff, 0.45 * ctx.sampleRate);
  const envelope = ctx.createGain();
  // The floor is needed because an exponential ramp can't start from 0 either.
  envelope.gain.setValueAtTime(Math.max(0.0001, level), start);
  envelope.gain.exponentialRampToValueAtTime(0.0001, start + length);
  source.connect(filter).connect(envelope).connect(graph.bus(track));
  source.start(start);
  source.stop(start + length + 0.005);
  graph.trackNode(source, filter, envelope);
}
