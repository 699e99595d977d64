/** The bank's samples in the form that the browser plays. */
import type { SampleRegion, SoundBank } from "./sound-bank";

/** Browsers make no buffers below this rate. */
const LOWEST_RATE = 3000;

/** The region's sound, made once for all contexts. */
export function sampleBuffer(
  bank: SoundBank,
  { start, end, rate, cacheKey }: Pick<SampleRegion, "start" | "end" | "rate" | "cacheKey">,
  context: BaseAudioContext,
): AudioBuffer {
  const known = bank.buffers.get(cacheKey);
  if (known) return known;
  const buffer = context.createBuffer(1, end - start, Math.max(LOWEST_RATE, rate));
  buffer.copyToChannel(bank.floats.subarray(start, end), 0);
  bank.buffers.set(cacheKey, buffer);
  return buffer;
}
