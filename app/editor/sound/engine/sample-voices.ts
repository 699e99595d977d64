/**
 * Notes from a sound bank on any synthesizer graph. Each region that the bank has for a note becomes one voice:
 * source → filter → envelope → controllers → pan → the track's bus, with sends to chorus and room.
 */
import { measured } from "../../performance/measured";
import { GENERATOR, type SampleRegion, SF2Bank, type SoundBank } from "../bank/sf2";
import { controllers } from "./controllers";
import { type Envelope, envelope, releaseEnvelope, scheduleEnvelope } from "./envelope";
import type { PlaybackEvent } from "./events";
import { impulse, softClipCurve } from "./room";
import { GLIDE, MASTER_GAIN, type SynthGraph } from "./synth-graph";

const { clamp, centsHz, timecents } = SF2Bank;

/** Each from 0 to 1. */
export interface SoundSettings {
  volume: number;
  reverb: number;
  chorus: number;
}

export const DEFAULT_SOUND: Readonly<SoundSettings> = { volume: 0.85, reverb: 0.18, chorus: 0.12 };

export interface VoiceCounts {
  /** Sources that sound now. */
  voices: number;
  /** Notes that the bank could play, and those it couldn't. */
  notes: number;
  missing: number;
  /** Voices released early to make room. */
  steals: number;
}

export interface SampleMeta {
  readonly program: number;
  readonly drums: boolean;
  readonly midi: number;
  readonly sample: number;
  /** Speed at which the recording plays; 1 is its own pitch. */
  readonly rate: number;
  /** Audio-clock time of the start, then seconds until the release and of the release. */
  readonly at: number;
  readonly gate: number;
  readonly release: number;
}

export interface SampleSource extends AudioBufferSourceNode {
  /** `immediate` fades in 8 ms. `time` is on the audio clock; absent: now. */
  gmRelease(immediate?: boolean, time?: number): void;
  readonly gmMeta: SampleMeta;
  /** Released to make room for a newer voice. */
  gmStolen: boolean;
}

export interface NoteHandle {
  readonly sources: SampleSource[];
  /** Absent on a note that makes no sound. */
  release?(immediate?: boolean): void;
}

/** What a voice asks of its synthesizer. */
export interface SampleGraph extends SynthGraph {
  bank: SoundBank | undefined;
  readonly soundSettings: SoundSettings;
  readonly counts: VoiceCounts;
  /** In the order of their starts. */
  readonly sampleVoices: Set<SampleSource>;
  /** Sources that a new note of their class cuts, by group and class. */
  readonly exclusive: Map<string, Set<SampleSource>>;
  readonly wetBuses: Map<number, GainNode>;
  /** How much chorus each sounding voice wants, by the gain that gives it. */
  readonly chorusMixes: Map<GainNode, number>;
  wetBus(track: number): GainNode;
}

const MAX_VOICES = 384;
const LONGEST = 12;
const QUICK_FADE = 0.008;
const COMPRESSOR = { threshold: -6, knee: 4, ratio: 16, attack: 0.003, release: 0.08 };
const ROOM_LEVEL = 1.8;
/** Browsers make no buffers below this rate. */
const LOWEST_BUFFER_RATE = 3000;

/** The region's sound, made once for all contexts. */
export function sampleBuffer(
  bank: SoundBank,
  region: Pick<SampleRegion, "start" | "end" | "rate" | "cacheKey">,
  context: BaseAudioContext,
): AudioBuffer {
  const { start, end, rate, cacheKey } = region;
  const known = bank.buffers.get(cacheKey);
  if (known) return known;
  const buffer = context.createBuffer(1, end - start, Math.max(LOWEST_BUFFER_RATE, rate));
  buffer.copyToChannel(bank.floats.subarray(start, end), 0);
  bank.buffers.set(cacheKey, buffer);
  return buffer;
}

// ---------------------------------------------------------------- notes

type SoundingEvent = Pick<PlaybackEvent, "t0" | "dur" | "midi" | "vel" | "track" | "isDrums"> &
  Partial<PlaybackEvent>;

const startNote = measured(
  "audio",
  "MidiSynth.sampleNote",
  function (this: SampleGraph, event: SoundingEvent): NoteHandle {
    if (this.disposed || !Number.isFinite(event.midi) || !(event.vel > 0)) return { sources: [] };
    const { bank } = this;
    if (!bank) throw new Error("General MIDI bank is not ready");
    const program = event.program ?? event.v?.program ?? 0;
    const regions = SF2Bank.regions(bank, program, event.midi, event.vel, event.isDrums);
    if (regions.length === 0) {
      this.counts.missing += 1;
      return { sources: [] };
    }
    this.counts.notes += 1;

    const at = Math.max(this.ctx.currentTime, event.t0);
    // Split drum voices still are one drum kit.
    const group = event.isDrums ? "percussion" : String(event.track || 0);
    const classes = new Set(regions.map(exclusiveClassOf).filter((number) => number !== 0));
    for (const number of classes) cutClass(this, `${group}:${number}`, at);
    const sources = regions.map((region) => {
      if (!this.offline && this.sampleVoices.size >= MAX_VOICES) stealOldest(this, at);
      return new SampleVoice(this, bank, region, { ...event, program }, at, group).source;
    });
    return {
      sources,
      release(immediate) {
        for (const source of sources) source.gmRelease(immediate);
      },
    };
  },
);

const exclusiveClassOf = ({ g }: SampleRegion) => g[GENERATOR.exclusiveClass] ?? 0;

function cutClass({ exclusive }: SampleGraph, key: string, at: number): void {
  const sounding = exclusive.get(key) ?? [];
  exclusive.delete(key);
  for (const source of sounding) source.gmRelease(true, at);
}

function stealOldest(graph: SampleGraph, at: number): void {
  for (const source of graph.sampleVoices) {
    if (source.gmStolen) continue;
    source.gmStolen = true;
    source.gmRelease(true, at);
    graph.counts.steals += 1;
    return;
  }
}

// ---------------------------------------------------------------- one voice

class SampleVoice {
  readonly source: SampleSource;
  private readonly graph: SampleGraph;
  private readonly region: SampleRegion;
  private readonly volume: Envelope;
  private readonly amplitude: GainNode;
  private readonly peak: number;
  private readonly filter: BiquadFilterNode;
  private readonly chain: AudioNode[] = [];
  private readonly modulators: AudioScheduledSourceNode[] = [];
  private readonly chorusMix: GainNode | undefined;
  private readonly exclusiveKey: string;
  private readonly cleanup: () => void;
  private readonly at: number;
  /** Seconds from the start to the release, planned or already made. */
  private gate: number;
  private fade: number;
  private released = false;
  /** When the voice falls silent for another's sake. */
  private cutAt = Number.POSITIVE_INFINITY;
  private ended = false;
  /** Plays the rest of a sample that looped while its note was held. */
  private tail: AudioBufferSourceNode | undefined;

  constructor(
    graph: SampleGraph,
    bank: SoundBank,
    region: SampleRegion,
    event: SoundingEvent & { program: number },
    at: number,
    group: string,
  ) {
    const { ctx } = graph;
    const { g } = region;
    const fixedKey = g[GENERATOR.fixedKey] ?? -1;
    const fixedVelocity = g[GENERATOR.fixedVelocity] ?? -1;
    const key = fixedKey >= 0 ? fixedKey : event.midi;
    const velocity = fixedVelocity >= 0 ? fixedVelocity / 127 : event.vel;
    this.graph = graph;
    this.region = region;
    this.at = at;

    const buffer = sampleBuffer(bank, region, ctx);
    const rate = playbackRate(region, key);
    const source = ctx.createBufferSource();
    source.buffer = buffer;
    source.playbackRate.value = (rate * region.rate) / buffer.sampleRate;
    source.loop = region.mode === 1 || region.mode === 3;
    source.loopStart = region.loopStart / buffer.sampleRate;
    source.loopEnd = region.loopEnd / buffer.sampleRate;

    const volume = shapeFor(event, envelope(g, key));
    const length = buffer.duration / source.playbackRate.value;
    this.volume = volume;
    this.gate = event.isDrums ? clamp(length, 0.03, LONGEST) : Math.max(0.001, event.dur);
    this.fade = volume.release;
    const end = at + this.gate + volume.release;

    this.peak = peakLevel(region, velocity);
    this.amplitude = this.gain(0);
    scheduleEnvelope(this.amplitude.gain, volume, at, this.gate, this.peak);
    this.filter = this.lowPass(velocity);
    const control = this.gain(1);
    const panner = this.own(ctx.createStereoPanner());
    panner.pan.value = clamp((g[GENERATOR.pan] ?? 0) / 500, -1, 1);
    source.connect(this.filter).connect(this.amplitude);
    control.connect(panner).connect(graph.bus(event.track));
    const room = this.gain(clamp((g[GENERATOR.reverb] ?? 150) / 200, 0, 2));
    panner.connect(room).connect(graph.wetBus(event.track));
    this.chorusMix = this.chorus(panner, graph.bus(event.track), end);

    const played = graph.controlsOf(event.track);
    if (played) {
      controllers(played, { gain: control.gain, pan: panner.pan, detune: source.detune }, at, end);
    }
    this.modulationEnvelope(source, shapeFor(event, envelope(g, key, true)));
    this.lowFrequencyOscillators(source, control, end);

    this.source = Object.assign(source, {
      gmStolen: false,
      gmRelease: (immediate = false, time = 0) => this.release(immediate, time),
      gmMeta: {
        program: event.program,
        drums: event.isDrums,
        midi: event.midi,
        sample: region.sampleId,
        rate,
        at,
        gate: this.gate,
        release: volume.release,
      },
    });
    this.cleanup = graph.trackNode(source, ...this.chain);
    graph.nodeCleanup.set(source, () => this.end());
    source.onended = () => {
      if (!this.tail) this.end();
    };
    graph.sampleVoices.add(this.source);
    graph.counts.voices += 1;
    this.exclusiveKey = `${group}:${exclusiveClassOf(region)}`;
    if (exclusiveClassOf(region) !== 0) {
      const members = graph.exclusive.get(this.exclusiveKey) ?? new Set();
      graph.exclusive.set(this.exclusiveKey, members.add(this.source));
    }
    source.start(at);
    source.stop(end + 0.005);
    if (region.mode === 3) this.leaveLoop(at + this.gate);
  }

  private own<Node extends AudioNode>(node: Node): Node {
    this.chain.push(node);
    return node;
  }

  private gain(value: number): GainNode {
    const node = this.own(this.graph.ctx.createGain());
    node.gain.value = value;
    return node;
  }

  /** Softer notes are darker, unless the bank says otherwise. */
  private lowPass(velocity: number): BiquadFilterNode {
    const { ctx } = this.graph;
    const { g, mods } = this.region;
    const ownRule = mods.some(
      ({ source, dest, amountSource }) =>
        source === 0x0102 && dest === GENERATOR.cutoff && amountSource === 0x0d02,
    );
    const cents = (g[GENERATOR.cutoff] ?? 13500) - (ownRule ? 0 : 2400 * (1 - velocity));
    const filter = this.own(ctx.createBiquadFilter());
    filter.type = "lowpass";
    filter.frequency.value = clamp(centsHz(cents), 20, 0.45 * ctx.sampleRate);
    filter.Q.value = clamp((g[GENERATOR.resonance] ?? 0) / 10, 0, 30);
    return filter;
  }

  private chorus(from: AudioNode, to: AudioNode, end: number): GainNode | undefined {
    const { ctx, soundSettings, chorusMixes } = this.graph;
    const share = clamp((this.region.g[GENERATOR.chorus] ?? 0) / 200, 0, 1);
    if (share === 0) return undefined;
    const delay = this.own(ctx.createDelay(0.05));
    delay.delayTime.value = 0.014;
    const mix = this.gain(soundSettings.chorus * share);
    from.connect(delay).connect(mix).connect(to);
    this.oscillate(0.7, this.at, end + 0.03, [[0.002, delay.delayTime]]);
    chorusMixes.set(mix, share);
    return mix;
  }

  private modulationEnvelope(source: AudioBufferSourceNode, shape: Envelope): void {
    const { g } = this.region;
    const toPitch = g[GENERATOR.modEnvelopeToPitch] ?? 0;
    const toFilter = g[GENERATOR.modEnvelopeToCutoff] ?? 0;
    if (toPitch === 0 && toFilter === 0) return;
    const signal = this.graph.ctx.createConstantSource();
    scheduleEnvelope(signal.offset, shape, this.at, this.gate, 1);
    const end = this.at + this.gate + Math.max(shape.release, this.volume.release) + 0.02;
    this.modulate(signal, this.at, end, [
      [toPitch, source.detune],
      [toFilter, this.filter.detune],
    ]);
  }

  private lowFrequencyOscillators(source: AudioBufferSourceNode, control: GainNode, end: number): void {
    const { g } = this.region;
    const toVolume = clamp((g[GENERATOR.modLfoToVolume] ?? 0) / 200, -0.6, 0.6);
    let last: AudioNode = this.amplitude;
    const depths: Depth[] = [
      [g[GENERATOR.modLfoToPitch] ?? 0, source.detune],
      [g[GENERATOR.modLfoToCutoff] ?? 0, this.filter.detune],
    ];
    if (toVolume !== 0) {
      const tremolo = this.gain(1);
      last = last.connect(tremolo);
      depths.push([toVolume, tremolo.gain]);
    }
    last.connect(control);
    const from = (delay: number) => this.at + timecents(g[delay] ?? -12000);
    const pace = (frequency: number) => clamp(centsHz(g[frequency] ?? 0), 0.05, 30);
    this.oscillate(pace(GENERATOR.modLfoFrequency), from(GENERATOR.modLfoDelay), end + 0.02, depths);
    this.oscillate(pace(GENERATOR.vibratoFrequency), from(GENERATOR.vibratoDelay), end + 0.02, [
      [g[GENERATOR.vibratoToPitch] ?? 0, source.detune],
    ]);
  }

  private oscillate(frequency: number, from: number, to: number, depths: readonly Depth[]): void {
    if (depths.every(([depth]) => depth === 0)) return;
    const oscillator = this.graph.ctx.createOscillator();
    oscillator.frequency.value = frequency;
    this.modulate(oscillator, from, to, depths);
  }

  private modulate(
    signal: AudioScheduledSourceNode,
    from: number,
    to: number,
    depths: readonly Depth[],
  ): void {
    for (const [depth, param] of depths) if (depth !== 0) signal.connect(this.gain(depth)).connect(param);
    this.own(signal);
    this.modulators.push(signal);
    signal.start(from);
    signal.stop(Math.max(from, to));
  }

  /** A voice is released once; only making room for others may hurry it further. */
  private release(immediate: boolean, time: number): void {
    const at = Math.max(this.graph.ctx.currentTime, time);
    const isFading = at >= this.at + this.gate;
    if (this.ended || (immediate ? at >= this.cutAt : this.released || isFading)) return;
    this.released = true;
    if (immediate) this.cutAt = at;
    const fade = immediate ? QUICK_FADE : this.volume.release;
    const shape = { ...this.volume, release: this.fade };
    releaseEnvelope(this.amplitude.gain, shape, this.at, this.gate, this.peak, at, fade);
    if (!isFading) {
      this.gate = at - this.at;
      this.fade = fade;
    }
    if (this.tail && isFading) this.tail.stop(at + fade + 0.003);
    else if (this.region.mode === 3 && !immediate && at > this.at) this.leaveLoop(at);
    else {
      this.dropTail();
      this.source.stop(at + fade + 0.003);
    }
  }

  /** From `time` on the sample plays to its end, beginning where the loop is then. */
  private leaveLoop(time: number): void {
    if (time <= this.at) return;
    this.dropTail();
    const { source } = this;
    const { loopStart, loopEnd } = source;
    let position = (time - this.at) * source.playbackRate.value;
    if (position >= loopEnd) position = loopStart + ((position - loopStart) % (loopEnd - loopStart));
    const tail = this.graph.ctx.createBufferSource();
    tail.buffer = source.buffer;
    tail.playbackRate.value = source.playbackRate.value;
    tail.detune.value = source.detune.value;
    tail.connect(this.filter);
    tail.onended = () => this.end();
    tail.start(time, position);
    tail.stop(time + this.volume.release + 0.006);
    source.stop(time);
    this.tail = tail;
  }

  private dropTail(): void {
    if (!this.tail) return;
    this.tail.onended = null;
    this.tail.stop();
    this.tail.disconnect();
    this.tail = undefined;
  }

  private end(): void {
    if (this.ended) return;
    this.ended = true;
    const { graph, source } = this;
    for (const modulator of this.modulators) modulator.stop();
    this.dropTail();
    graph.sampleVoices.delete(source);
    const members = graph.exclusive.get(this.exclusiveKey);
    members?.delete(source);
    if (members?.size === 0) graph.exclusive.delete(this.exclusiveKey);
    graph.counts.voices = Math.max(0, graph.counts.voices - 1);
    if (this.chorusMix) graph.chorusMixes.delete(this.chorusMix);
    this.cleanup();
  }
}

/** How far a signal moves a parameter. */
type Depth = readonly [depth: number, param: AudioParam];

function playbackRate({ g, root, correction }: SampleRegion, key: number): number {
  const distance = (key - (root <= 127 ? root : 60)) * (g[GENERATOR.scaleTuning] ?? 100);
  const tuning = (g[GENERATOR.semitones] ?? 0) * 100 + (g[GENERATOR.cents] ?? 0) + correction;
  return 2 ** ((distance + tuning) / 1200);
}

/** A resonant filter is loud by itself, so the note gives way. */
function peakLevel({ g }: SampleRegion, velocity: number): number {
  const attenuation = clamp(g[GENERATOR.attenuation] ?? 0, 0, 1440) / 200;
  const resonance = clamp(g[GENERATOR.resonance] ?? 0, 0, 960) / 400;
  return 0.95 * clamp(velocity, 0, 1) ** 2 * 10 ** -(attenuation + resonance);
}

/** The short notes of an ornament speak at once and make way for the next. */
function shapeFor({ ornament, ornamentRelease }: SoundingEvent, shape: Envelope): Envelope {
  const limit = Math.min(LONGEST, ornamentRelease ?? LONGEST);
  const release = Math.min(limit, shape.release);
  if (!ornament) return { ...shape, release };
  return { ...shape, release, delay: 0, hold: 0, attack: Math.min(0.006, shape.attack) };
}

// ---------------------------------------------------------------- the synthesizer

const mixAll = measured("audio", "MidiSynth.updateMix", function (this: SampleGraph): void {
  this.glideBuses(this.trackGains);
  this.glideBuses(this.wetBuses);
});

// biome-ignore lint/suspicious/noExplicitAny: the compiler accepts no other constructor for a mixin
type GraphConstructor = new (...args: any[]) => SynthGraph;

/** Gives a synthesizer graph the voices of a sound bank, a room and a last guard against clipping. */
export function withSampleVoices<Base extends GraphConstructor>(Base: Base) {
  return class extends Base implements SampleGraph {
    bank: SoundBank | undefined;
    soundSettings: SoundSettings = { ...DEFAULT_SOUND };
    counts: VoiceCounts = { voices: 0, notes: 0, missing: 0, steals: 0 };
    readonly sampleVoices = new Set<SampleSource>();
    readonly exclusive = new Map<string, Set<SampleSource>>();
    readonly wetBuses = new Map<number, GainNode>();
    readonly chorusMixes = new Map<GainNode, number>();
    readonly level = this.ctx.createGain();
    readonly safety = this.ctx.createWaveShaper();
    readonly room = this.ctx.createConvolver();
    readonly roomGain = this.ctx.createGain();

    // biome-ignore lint/suspicious/noExplicitAny: as above
    constructor(...args: any[]) {
      super(...args);
      this.compress(COMPRESSOR);
      this.safety.curve = softClipCurve();
      this.compressor.disconnect();
      this.compressor.connect(this.level).connect(this.safety).connect(this.output);
      // Before the buffer: the room has its own level.
      this.room.normalize = false;
      this.room.buffer = impulse(this.ctx);
      this.room.connect(this.roomGain).connect(this.master);
      this.level.gain.value = DEFAULT_SOUND.volume;
      this.roomGain.gain.value = DEFAULT_SOUND.reverb * ROOM_LEVEL;
    }

    /** Glides to the settings, or takes them at once before anything sounds. */
    setSound(settings: SoundSettings, glide = true): void {
      this.soundSettings = { ...settings };
      const set = ({ gain }: GainNode, value: number) => {
        if (glide) gain.setTargetAtTime(value, this.ctx.currentTime, GLIDE);
        else gain.value = value;
      };
      set(this.level, settings.volume);
      set(this.roomGain, settings.reverb * ROOM_LEVEL);
      for (const [mix, share] of this.chorusMixes) set(mix, settings.chorus * share);
    }

    wetBus(track: number): GainNode {
      return this.mixedBus(this.wetBuses, track, this.room);
    }

    override updateMix(): void {
      mixAll.call(this);
    }

    /** Starts the voices of one note. Without a bank that fails; a note that the bank lacks is silent. */
    sampleNote(event: SoundingEvent): NoteHandle {
      return startNote.call(this, event);
    }

    note(event: SoundingEvent): NoteHandle {
      return this.sampleNote(event);
    }

    drum(event: SoundingEvent): NoteHandle {
      return this.sampleNote({ ...event, isDrums: true });
    }

    /** Also the room falls silent, until `openMaster`. */
    override stop(): void {
      super.stop();
      this.sampleVoices.clear();
      this.exclusive.clear();
      this.master.gain.setValueAtTime(0, this.ctx.currentTime);
    }

    openMaster(): void {
      this.master.gain.setValueAtTime(MASTER_GAIN, this.ctx.currentTime);
    }

    override dispose(): void {
      if (this.disposed) return;
      super.dispose();
      for (const node of [this.level, this.safety, this.room, this.roomGain, ...this.wetBuses.values()]) {
        node.disconnect();
      }
      this.wetBuses.clear();
      this.chorusMixes.clear();
      this.bank = undefined;
    }
  };
}
