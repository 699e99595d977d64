/** The audio graph of a synthesizer: a bus for each track, the master and its compressor, and every started source. */
import type { PlayedControls } from "./controllers";
import { mixGain, type VoiceStates } from "./mix";

export interface SynthOptions {
  /** Renders to a buffer instead of playing. */
  offline?: boolean;
  /** Mixer entries by track index as text; absent: the page's live mixer, limited to the model's tracks. */
  mix?: VoiceStates | null;
  /** Kept for callers that pass it; it never changes the sound. */
  visibility?: Record<string, boolean> | null;
  /** Where the sound goes; absent: the context's own output. */
  output?: AudioNode;
}

export const MASTER_GAIN = 0.6;
/** Seconds in which a level glides most of its way, so that a change doesn't click. */
export const GLIDE = 0.01;
/** Seconds in which everything falls silent at a stop: a wave that breaks off is a click. */
export const HUSH = 0.008;
const LEAVE_MS = 25;

/** A browser's compressor begins closed: seconds that it takes to open, also in a graph that plays already. */
const OPENING = 0.04;
/** Keeps it from closing further meanwhile. */
const SLOWEST_ATTACK = 1;

const COMPRESSOR = { threshold: -8, knee: 4, ratio: 12, attack: 0.003, release: 0.08 };

export class SynthGraph {
  readonly offline: boolean;
  readonly mix: VoiceStates | null;
  readonly output: AudioNode;
  readonly master: GainNode;
  readonly compressor: DynamicsCompressorNode;
  readonly trackGains = new Map<number, GainNode>();
  /** Started sources, each with what takes it down. */
  readonly activeNodes = new Set<AudioScheduledSourceNode>();
  readonly nodeCleanup = new Map<AudioScheduledSourceNode, () => void>();
  private readonly leaving: AudioNode[] = [];
  private leaveTimer: ReturnType<typeof setTimeout> | undefined;
  disposed = false;

  constructor(
    readonly ctx: BaseAudioContext,
    { offline = false, mix = null, output = ctx.destination }: SynthOptions = {},
  ) {
    this.offline = offline;
    this.mix = mix;
    this.output = output;
    this.master = ctx.createGain();
    this.master.gain.value = MASTER_GAIN;
    this.compressor = ctx.createDynamicsCompressor();
    this.compress(COMPRESSOR);
    this.master.connect(this.compressor).connect(output);
  }

  compress(settings: typeof COMPRESSOR): void {
    const { threshold, knee, ratio, attack, release } = this.compressor;
    threshold.value = settings.threshold;
    knee.value = settings.knee;
    ratio.value = settings.ratio;
    const now = this.ctx.currentTime;
    attack.setValueAtTime(SLOWEST_ATTACK, now);
    attack.setValueAtTime(settings.attack, now + OPENING);
    release.value = settings.release;
  }

  /** The mixer as it stands now. */
  mixerStates(): VoiceStates {
    return this.mix ?? {};
  }

  /** Controllers of the music being played; a single note has none. */
  controlsOf(_track: number): PlayedControls | undefined {
    return undefined;
  }

  /** A track's own level, made when its first note sounds. */
  bus(track: number): GainNode {
    return this.mixedBus(this.trackGains, track, this.master);
  }

  mixedBus(buses: Map<number, GainNode>, track: number, target: AudioNode): GainNode {
    const known = buses.get(track);
    if (known) return known;
    const bus = this.ctx.createGain();
    bus.gain.value = mixGain(track, this.mixerStates());
    bus.connect(target);
    buses.set(track, bus);
    return bus;
  }

  /** Takes over the mixer's levels. */
  updateMix(): void {
    this.glideBuses(this.trackGains);
  }

  glideBuses(buses: ReadonlyMap<number, GainNode>): void {
    const states = this.mixerStates();
    for (const [track, bus] of buses) {
      bus.gain.setTargetAtTime(mixGain(track, states), this.ctx.currentTime, GLIDE);
    }
  }

  /** Takes a started source and its chain out of the graph when it ends. Returns how to do so earlier. */
  trackNode(source: AudioScheduledSourceNode, ...chain: readonly AudioNode[]): () => void {
    const cleanup = () => {
      if (!this.activeNodes.delete(source)) return;
      source.onended = null;
      this.nodeCleanup.delete(source);
      this.remove(source, ...chain);
    };
    this.activeNodes.add(source);
    this.nodeCleanup.set(source, cleanup);
    source.onended = cleanup;
    return cleanup;
  }

  /**
   * Nodes leave the graph a moment after they have ended: taken out at once, they lose their last milliseconds. While a
   * file is rendered they wait for `tidy`.
   */
  remove(...nodes: readonly AudioNode[]): void {
    this.leaving.push(...nodes);
    if (!this.offline) this.leaveTimer ??= setTimeout(() => this.tidy(), LEAVE_MS);
  }

  /** For an offline graph whose rendering pauses. */
  tidy(): void {
    this.leaveTimer = undefined;
    for (const node of this.leaving.splice(0)) node.disconnect();
  }

  /** Silences what sounds and what is planned, without waiting for any source to end. */
  stop(): void {
    const end = this.ctx.currentTime + HUSH;
    for (const source of [...this.activeNodes]) {
      try {
        source.stop(end);
      } catch {
        // It was never started.
      }
      this.nodeCleanup.get(source)?.();
    }
  }

  dispose(): void {
    this.stop();
    if (this.disposed) return;
    this.disposed = true;
    this.remove(...this.trackGains.values(), this.master, this.compressor);
    this.trackGains.clear();
  }
}
