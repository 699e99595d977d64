/** Hands out rendered sound as a WAV file. */
import { WAV_HEADER_BYTES, WAV_SAMPLE_BYTES, wavHeader } from "../../wav-header";

type Sound = Pick<AudioBuffer, "length" | "numberOfChannels" | "sampleRate" | "getChannelData">;

export function encodeWav(sound: Sound): ArrayBuffer {
  const { length, numberOfChannels, sampleRate } = sound;
  const dataBytes = length * numberOfChannels * WAV_SAMPLE_BYTES;
  const file = new Uint8Array(WAV_HEADER_BYTES + dataBytes);
  file.set(new Uint8Array(wavHeader(numberOfChannels, sampleRate, dataBytes)));
  const view = new DataView(file.buffer);
  for (let channel = 0; channel < numberOfChannels; channel++) {
    const values = sound.getChannelData(channel);
    // Each channel starts one sample after the previous one and then steps over the others: in
    // stereo the left samples lie at 44, 48, 52, the right ones at 46, 50, 54.
    let place = WAV_HEADER_BYTES + channel * WAV_SAMPLE_BYTES;
    for (let frame = 0; frame < length; frame++) {
      // Without the limits, loud values would wrap around to the opposite sign. NaN passes through
      // and is written as 0.
      const value = Math.max(-1, Math.min(1, values[frame] ?? 0));
      // Two factors because 16 bits reach from -32,768 to 32,767: -1 and 1 both fit exactly.
      view.setInt16(place, value * (value < -0.5 ? 32_768 : 32_767), true);
      place += numberOfChannels * WAV_SAMPLE_BYTES;
    }
  }
  return file.buffer;
}

/** The caller revokes the address when it is no longer needed. */
export function wavObjectUrl({ audioBuffers: [sound] }: { audioBuffers: readonly Sound[] }): string {
  if (!sound) throw new Error("No rendered audio");
  return URL.createObjectURL(new Blob([encodeWav(sound)], { type: "audio/wav" }));
}
