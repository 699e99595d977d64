/** Reads a recording with the browser's own decoders, as one channel at the rate that is enough for a melody. */

import { Refusal } from "../../languages/refusal";
import type { EnglishText } from "../../languages/translations";
import type { AudioJob } from "./draft";

/** Samples a second. */
export const MONO_RATE = 8000;

/** Seconds. */
export const LONGEST_RECORDING = 180;
const MOST_CHANNELS = 8;
/** In all channels together. */
const MOST_SAMPLES = 35_000_000;
const METADATA_MS = 10_000;

const TOO_LONG = "Local mode: 3 minutes maximum.";

let decoding = false;

/** The browser can't be stopped while it decodes, so this may outlast the analysis that asked for it. */
export const isDecoding = (): boolean => decoding;

/** `bytes` stay whole. Throws a sentence for the user. */
export async function decodeMono(
  file: Blob,
  bytes: Uint8Array<ArrayBuffer>,
  job: AudioJob,
): Promise<Float32Array<ArrayBuffer>> {
  if (decoding) throw new Refusal("An operation is already running.");
  decoding = true;
  try {
    // A long recording is refused before it fills the memory.
    await audioDuration(file, job.signal);
    job.check();
    const sound = await decode(bytes);
    job.check();
    const { duration, numberOfChannels, length } = sound;
    const isSmall = numberOfChannels <= MOST_CHANNELS && numberOfChannels * length <= MOST_SAMPLES;
    if (duration > LONGEST_RECORDING || !isSmall) throw new Refusal(TOO_LONG);
    const mono = await mixDown(sound);
    job.check();
    return mono;
  } finally {
    decoding = false;
  }
}

async function decode(bytes: Uint8Array<ArrayBuffer>): Promise<AudioBuffer> {
  const context = new AudioContext();
  try {
    // It takes the bytes away from who hands them in.
    return await context.decodeAudioData(bytes.slice().buffer);
  } finally {
    context.close().catch(() => {});
  }
}

async function mixDown(sound: AudioBuffer): Promise<Float32Array<ArrayBuffer>> {
  const context = new OfflineAudioContext(1, Math.ceil(sound.duration * MONO_RATE), MONO_RATE);
  const source = context.createBufferSource();
  source.buffer = sound;
  source.connect(context.destination);
  source.start();
  const mono = await context.startRendering();
  source.disconnect();
  return mono.getChannelData(0).slice();
}

/** In seconds, as the file itself tells it. */
export async function audioDuration(file: Blob, signal: AbortSignal): Promise<number> {
  const player = document.createElement("audio");
  const address = URL.createObjectURL(file);
  let timer: ReturnType<typeof setTimeout> | undefined;
  const settled = new AbortController();
  try {
    return await new Promise<number>((resolve, reject) => {
      const fail = (text: EnglishText) => reject(new Refusal(text));
      signal.addEventListener("abort", () => reject(signal.reason), { signal: settled.signal });
      timer = setTimeout(() => fail("Audio metadata timeout"), METADATA_MS);
      player.onerror = () => fail("Unsupported or invalid audio encoding");
      player.onloadedmetadata = () => {
        const { duration } = player;
        if (duration > 0 && duration <= LONGEST_RECORDING) resolve(duration);
        else fail(TOO_LONG);
      };
      player.preload = "metadata";
      player.src = address;
    });
  } finally {
    clearTimeout(timer);
    settled.abort();
    player.onerror = null;
    // Only then does it let go of the file.
    player.removeAttribute("src");
    player.load();
    URL.revokeObjectURL(address);
  }
}
