/**
 * An audio context whose clock the test moves. Nodes remember what they are connected to and when they start and stop,
 * parameters what was planned for them. Nothing sounds, and nothing happens by itself.
 */

export class FakeParam {
  value = 0;
  /**
   * Steps stand in the order of the calls, not of their times. Planning one leaves the value above
   * as it is.
   */
  readonly planned: { how: "set" | "linear" | "exponential" | "target"; value: number; time: number }[] = [];

  setValueAtTime(value: number, time: number): this {
    return this.plan("set", value, time);
  }
  linearRampToValueAtTime(value: number, time: number): this {
    return this.plan("linear", value, time);
  }
  exponentialRampToValueAtTime(value: number, time: number): this {
    return this.plan("exponential", value, time);
  }
  /**
   * Real parameters take a time constant as a third argument; it isn't recorded here.
   */
  setTargetAtTime(value: number, time: number): this {
    return this.plan("target", value, time);
  }
  cancelScheduledValues(time: number): this {
    // As in Web Audio, a step at the very time goes too: of steps at 1, 2 and 3, cancelling from 2
    // keeps the first alone.
    const kept = this.planned.filter((step) => step.time < time);
    this.planned.splice(0, this.planned.length, ...kept);
    return this;
  }

  private plan(how: FakeParam["planned"][number]["how"], value: number, time: number): this {
    this.planned.push({ how, value, time });
    return this;
  }
}

export class FakeNode {
  readonly targets = new Set<FakeNode | FakeParam>();
  started: number | undefined;
  stopped: number | undefined;
  onended: (() => void) | null = null;

  constructor(
    readonly kind: string,
    readonly context: FakeAudioContext,
  ) {}

  connect(target: FakeNode | FakeParam): FakeNode | FakeParam {
    this.targets.add(target);
    return target;
  }
  disconnect(): void {
    this.targets.clear();
  }
  start(time = 0): void {
    // Without an argument 0 is remembered, not the clock's time. Undefined means that the node was
    // not started.
    this.started = time;
  }
  stop(time = 0): void {
    this.stopped = time;
  }
}

const PARAMS = {
  BiquadFilter: ["frequency", "detune", "Q", "gain"],
  BufferSource: ["playbackRate", "detune"],
  ConstantSource: ["offset"],
  Convolver: [],
  Delay: ["delayTime"],
  DynamicsCompressor: ["threshold", "knee", "ratio", "attack", "release"],
  Gain: ["gain"],
  Oscillator: ["frequency", "detune"],
  StereoPanner: ["pan"],
  WaveShaper: [],
} as const;

export class FakeAudioContext {
  currentTime = 0;
  sampleRate = 44_100;
  state = "running";
  readonly nodes: FakeNode[] = [];
  /**
   * Not in the list of nodes, which holds only what the create methods make.
   */
  readonly destination = new FakeNode("Destination", this);

  constructor() {
    for (const [kind, params] of Object.entries(PARAMS)) {
      const create = () => {
        const node = new FakeNode(kind, this);
        // Made anew for each node, so two gains don't share a plan.
        for (const name of params) Object.assign(node, { [name]: new FakeParam() });
        this.nodes.push(node);
        return node;
      };
      // Gain in the table becomes createGain. A kind that the table lacks gets no such method, and
      // code that calls it fails.
      Object.assign(this, { [`create${kind}`]: create });
    }
  }

  createBuffer(numberOfChannels: number, length: number, sampleRate: number) {
    const channels = Array.from({ length: numberOfChannels }, () => new Float32Array(length));
    return {
      numberOfChannels,
      length,
      sampleRate,
      duration: length / sampleRate,
      // Gives the stored array itself, so what code writes into it stays in the buffer. A channel
      // that doesn't exist gives undefined.
      getChannelData: (channel: number) => channels[channel],
      copyToChannel: (points: Float32Array, channel: number) => channels[channel]?.set(points),
    };
  }

  /** The data's bytes as one channel. */
  async decodeAudioData(data: ArrayBuffer) {
    const sound = this.createBuffer(1, data.byteLength, this.sampleRate);
    // Byte values stay as they are, not scaled to the range from -1 to 1: the bytes 0, 128 and 255
    // become three samples with those values.
    sound.copyToChannel(Float32Array.from(new Uint8Array(data)), 0);
    return sound;
  }

  async resume(): Promise<void> {
    this.state = "running";
  }
  async close(): Promise<void> {
    this.state = "closed";
  }

  /** For code that asks for a real one. */
  get live(): AudioContext {
    // Only the type changes: what the fake lacks is still lacking at run time.
    return this as unknown as AudioContext;
  }
}
