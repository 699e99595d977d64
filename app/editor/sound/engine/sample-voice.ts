/**
 * One sample of the bank as it sounds in a note: source → filter → envelope → channel strip, with what moves its pitch,
 * filter and loudness.
 */
import { clamp } from "../../model/units";
import { GENERATOR } from "../bank/generators";
import { sampleBuffer } from "../bank/sample-buffer";
import type { SampleRegion, SoundBank } from "../bank/sound-bank";
import { centsHz, timecents } from "../bank/units";
import { openStrip, sharedStrip } from "./channel-strip";
import { controllers } from "./controllers";
import { releaseEnvelope, scheduleEnvelope } from "./envelope";
import { type NoteSound, noteSound } from "./note-sound";
import type { ChannelStrip, SampleGraph, SampleSource, SoundingEvent } from "./sample-graph";
import { HUSH } from "./synth-graph";

/** Seconds in which a voice makes way for another. */
const QUICK_FADE = 0.008;

/** How far a signal moves a parameter. */
type Depth = readonly [depth: number, param: AudioParam];

export const exclusiveClassOf = ({ g }: SampleRegion): number => g[GENERATOR.exclusiveClass] ?? 0;

/** `rate` is the speed at which the recording plays. */
function recording(
  context: BaseAudioContext,
  buffer: AudioBuffer,
  region: SampleRegion,
  rate: number,
): AudioBufferSourceNode {
  const source = context.createBufferSource();
  source.buffer = buffer;
  source.playbackRate.value = (rate * region.rate) / buffer.sampleRate;
  // Chromium ends a recording too early whose rate is above the context's, unless it has ever been one that loops.
  source.loop = true;
  source.loop = region.mode === 1 || region.mode === 3;
  source.loopStart = region.loopStart / buffer.sampleRate;
  source.loopEnd = region.loopEnd / buffer.sampleRate;
  return source;
}

export class SampleVoice {
  readonly source: SampleSource;
  private readonly sound: NoteSound;
  private readonly filter: BiquadFilterNode;
  private readonly amplitude: GainNode;
  private readonly chain: AudioNode[] = [];
  private readonly modulators: AudioScheduledSourceNode[] = [];
  /** Absent where the voice shares one. */
  private readonly ownStrip: ChannelStrip | undefined;
  private readonly exclusiveKey: string;
  private readonly cleanup: () => void;
  /** Seconds from the start to the release, planned or already made. */
  private gate: number;
  private fade: number;
  private released = false;
  /** When the voice falls silent for another's sake. */
  private cutAt = Number.POSITIVE_INFINITY;
  private ended = false;
  /** Plays the rest of a sample that looped while its note was held. */
  private tail: AudioBufferSourceNode | undefined;

  /** `at` is its start on the audio clock; a new voice of the same `group` and exclusive class ends it. */
  constructor(
    private readonly graph: SampleGraph,
    bank: SoundBank,
    private readonly region: SampleRegion,
    event: SoundingEvent & { program: number },
    private readonly at: number,
    group: string,
  ) {
    const { ctx } = graph;
    const { g } = region;
    const sound = noteSound(region, event);
    this.sound = sound;
    this.gate = sound.gate;
    this.fade = sound.volume.release;

    const source = recording(ctx, sampleBuffer(bank, region, ctx), region, sound.rate);
    this.filter = this.own(ctx.createBiquadFilter());
    this.filter.type = "lowpass";
    this.filter.frequency.value = clamp(sound.cutoff, 20, 0.45 * ctx.sampleRate);
    this.filter.Q.value = sound.resonance;
    this.amplitude = this.gain(0);
    source.connect(this.filter).connect(this.amplitude);
    const release = scheduleEnvelope(this.amplitude.gain, sound.volume, at, this.gate, sound.peak);
    const end = at + this.gate + release;

    const tremolo = this.lowFrequencyOscillators(source, end);
    this.modulationEnvelope(source, end);
    const played = graph.controlsOf(event.track);
    if (played) {
      const level = this.gain(1);
      this.ownStrip = openStrip(graph, event, g, at);
      const { panner } = this.ownStrip;
      tremolo.connect(level).connect(panner);
      controllers(played, { gain: level.gain, pan: panner.pan, detune: source.detune }, at, end);
    } else {
      tremolo.connect(sharedStrip(graph, event, g, at).panner);
    }

    this.source = Object.assign(source, {
      gmStolen: false,
      gmRelease: (immediate = false, time = 0) => this.release(immediate, time),
      gmMeta: {
        program: event.program,
        drums: event.isDrums,
        midi: event.midi,
        sample: region.sampleId,
        rate: sound.rate,
        at,
        gate: this.gate,
        release: sound.volume.release,
      },
    });
    this.cleanup = graph.trackNode(source, ...this.chain);
    graph.nodeCleanup.set(source, () => this.end());
    source.onended = () => {
      if (!this.tail) this.end();
    };
    this.exclusiveKey = `${group}:${exclusiveClassOf(region)}`;
    this.join();
    source.start(at);
    source.stop(end + 0.005);
    if (region.mode === 3) this.leaveLoop(at + this.gate, release);
  }

  /** Lets the synthesizer count the voice and cut it. */
  private join(): void {
    const { sampleVoices, counts, exclusive } = this.graph;
    sampleVoices.add(this.source);
    counts.voices += 1;
    if (exclusiveClassOf(this.region) === 0) return;
    const members = exclusive.get(this.exclusiveKey) ?? new Set();
    exclusive.set(this.exclusiveKey, members.add(this.source));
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

  // ---------------------------------------------------------------- movement

  private modulationEnvelope(source: AudioBufferSourceNode, end: number): void {
    const { g } = this.region;
    const depths: readonly Depth[] = [
      [g[GENERATOR.modEnvelopeToPitch] ?? 0, source.detune],
      [g[GENERATOR.modEnvelopeToCutoff] ?? 0, this.filter.detune],
    ];
    for (const [depth, param] of depths) {
      if (depth === 0) continue;
      const signal = this.graph.ctx.createConstantSource();
      scheduleEnvelope(signal.offset, this.sound.modulation, this.at, this.gate, depth);
      signal.connect(param);
      this.run(signal, this.at, end);
    }
  }

  /** Returns where the sound comes out: behind the tremolo, if there is one. */
  private lowFrequencyOscillators(source: AudioBufferSourceNode, end: number): AudioNode {
    const { g } = this.region;
    const depths: Depth[] = [
      [g[GENERATOR.modLfoToPitch] ?? 0, source.detune],
      [g[GENERATOR.modLfoToCutoff] ?? 0, this.filter.detune],
    ];
    const toVolume = clamp((g[GENERATOR.modLfoToVolume] ?? 0) / 200, -0.6, 0.6);
    let output: AudioNode = this.amplitude;
    if (toVolume !== 0) {
      const tremolo = this.gain(1);
      output = output.connect(tremolo);
      depths.push([toVolume, tremolo.gain]);
    }
    this.oscillate(GENERATOR.modLfoDelay, GENERATOR.modLfoFrequency, end, depths);
    this.oscillate(GENERATOR.vibratoDelay, GENERATOR.vibratoFrequency, end, [
      [g[GENERATOR.vibratoToPitch] ?? 0, source.detune],
    ]);
    return output;
  }

  /** `delay` and `frequency` are the generators that tell them. */
  private oscillate(delay: number, frequency: number, end: number, depths: readonly Depth[]): void {
    if (depths.every(([depth]) => depth === 0)) return;
    const { g } = this.region;
    const oscillator = this.graph.ctx.createOscillator();
    oscillator.frequency.value = clamp(centsHz(g[frequency] ?? 0), 0.05, 30);
    for (const [depth, param] of depths) {
      if (depth !== 0) oscillator.connect(this.gain(depth)).connect(param);
    }
    this.run(oscillator, this.at + timecents(g[delay] ?? -12000), end);
  }

  private run(modulator: AudioScheduledSourceNode, from: number, end: number): void {
    this.modulators.push(this.own(modulator));
    modulator.start(from);
    modulator.stop(Math.max(from, end + 0.02));
  }

  // ---------------------------------------------------------------- the end

  /** A voice is released once; only making room for others may hurry it further. */
  private release(immediate: boolean, time: number): void {
    const at = Math.max(this.graph.ctx.currentTime, time);
    const isFading = at >= this.at + this.gate;
    if (this.ended || (immediate ? at >= this.cutAt : this.released || isFading)) return;
    this.released = true;
    if (immediate) this.cutAt = at;
    const { volume, peak } = this.sound;
    const fade = immediate ? QUICK_FADE : volume.release;
    const shape = { ...volume, release: this.fade };
    const rest = releaseEnvelope(this.amplitude.gain, shape, this.at, this.gate, peak, at, fade);
    if (!isFading) {
      this.gate = at - this.at;
      this.fade = fade;
    }
    if (this.tail && isFading) this.tail.stop(at + rest + 0.003);
    else if (this.region.mode === 3 && !immediate && at > this.at) this.leaveLoop(at, rest);
    else {
      this.dropTail();
      this.source.stop(at + rest + 0.003);
    }
  }

  /** For `rest` seconds from `time` on the sample plays to its end, beginning where the loop is then. */
  private leaveLoop(time: number, rest: number): void {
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
    tail.stop(time + rest + 0.006);
    source.stop(time);
    this.tail = tail;
  }

  private dropTail(time = 0): void {
    if (!this.tail) return;
    this.tail.onended = null;
    this.tail.stop(time);
    this.graph.remove(this.tail);
    this.tail = undefined;
  }

  private end(): void {
    if (this.ended) return;
    this.ended = true;
    const { graph, source } = this;
    const silent = graph.ctx.currentTime + HUSH;
    for (const modulator of this.modulators) modulator.stop(silent);
    this.dropTail(silent);
    graph.sampleVoices.delete(source);
    const members = graph.exclusive.get(this.exclusiveKey);
    members?.delete(source);
    if (members?.size === 0) graph.exclusive.delete(this.exclusiveKey);
    graph.counts.voices = Math.max(0, graph.counts.voices - 1);
    this.ownStrip?.close();
    this.cleanup();
  }
}
