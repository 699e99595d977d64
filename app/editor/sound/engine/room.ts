/** The room around the instruments, and the last guard against clipping. Both are the same at every run. */

const LENGTH = 1.65;
const SILENT_START = 0.012;
const EARLY_REFLECTIONS = [
  { time: 0.018, level: 0.16 },
  { time: 0.033, level: 0.1 },
  { time: 0.057, level: 0.07 },
  { time: 0.086, level: 0.045 },
];

/** Milliseconds in which a synthesizer that ends goes silent without a click. */
const LEAVE_DELAY = 50;
/** Each takes some memory. */
const MOST_SPARES = 3;

const impulses = new Map<number, AudioBuffer>();

/** Seconds that the room rings after the last sound. */
export const ROOM_TAIL = LENGTH;

/** For the next synthesizers of each context. */
const spareRooms = new WeakMap<BaseAudioContext, ConvolverNode[]>();

/** A room of one's own: it rings on with what has sounded in it. */
export function takeRoom(context: BaseAudioContext): ConvolverNode {
  return spareRooms.get(context)?.pop() ?? buildRoom(context);
}

/** Keeps a room for the next synthesizer: a key on a MIDI keyboard can't wait for one to be built. */
export function leaveRoom(room: ConvolverNode): void {
  const { context } = room;
  setTimeout(() => {
    if (context.state === "closed") return;
    ringOut(room, () => {
      const spares = spareRooms.get(context) ?? [];
      if (spares.length < MOST_SPARES) spareRooms.set(context, [...spares, room]);
    });
  }, LEAVE_DELAY);
}

/** Plays silence in a room, unheard, until nothing is left of what has sounded there. */
function ringOut(room: ConvolverNode, finish: () => void): void {
  const { context } = room;
  const silence = context.createConstantSource();
  silence.offset.value = 0;
  const mute = context.createGain();
  mute.gain.value = 0;
  silence.connect(room).connect(mute).connect(context.destination);
  silence.onended = () => {
    for (const node of [silence, room, mute]) node.disconnect();
    finish();
  };
  silence.start();
  silence.stop(context.currentTime + 2 * LENGTH);
}

function buildRoom(context: BaseAudioContext): ConvolverNode {
  const room = context.createConvolver();
  // Before the buffer: the room has its own level.
  room.normalize = false;
  room.buffer = impulse(context);
  return room;
}

/** The impulse of the reverb; one buffer serves every context of its sample rate. */
function impulse(context: BaseAudioContext): AudioBuffer {
  const { sampleRate } = context;
  const known = impulses.get(sampleRate);
  if (known) return known;
  const buffer = context.createBuffer(2, Math.ceil(sampleRate * LENGTH), sampleRate);
  for (const channel of [0, 1]) buffer.copyToChannel(decayingNoise(sampleRate, channel), channel);
  impulses.set(sampleRate, buffer);
  return buffer;
}

function decayingNoise(rate: number, channel: number): Float32Array<ArrayBuffer> {
  const frames = new Float32Array(Math.ceil(rate * LENGTH));
  let seed = 0x125689af + 17011 * channel;
  let smooth = 0;
  for (let frame = Math.floor(rate * SILENT_START); frame < frames.length; frame++) {
    seed = (Math.imul(seed, 1664525) + 1013904223) >>> 0;
    smooth = 0.32 * (seed / 2 ** 31 - 1) + 0.68 * smooth;
    frames[frame] = smooth * Math.exp((-6.9 * frame) / frames.length) * 0.018;
  }
  for (const { time, level } of EARLY_REFLECTIONS) {
    const frame = Math.round((time + 0.004 * channel) * rate);
    frames[frame] = (frames[frame] ?? 0) + level;
  }
  return frames;
}

const CURVE_POINTS = 4097;
const LINEAR_TO = 0.95;
const HEADROOM = 0.03;

/** Leaves the sound alone up to 95 %, and lets nothing out above 98 %. */
export function softClipCurve(): Float32Array<ArrayBuffer> {
  return Float32Array.from({ length: CURVE_POINTS }, (_, point) => {
    const input = (2 * point) / (CURVE_POINTS - 1) - 1;
    const over = Math.abs(input) - LINEAR_TO;
    if (over < 0) return input;
    return Math.sign(input) * (LINEAR_TO + HEADROOM * (1 - Math.exp(-over / HEADROOM)));
  });
}
