/** The head of every WAV file that the program writes: 16-bit integer samples, channels side by side. */

export const WAV_HEADER_BYTES = 44;
export const WAV_SAMPLE_BYTES = 2;

export function wavHeader(numberOfChannels: number, sampleRate: number, dataBytes: number): ArrayBuffer {
  const view = new DataView(new ArrayBuffer(WAV_HEADER_BYTES));
  // One sample of every channel: stereo takes 2 × 2 = 4 bytes, so 44100 Hz makes 176400 bytes a
  // second.
  const frameBytes = numberOfChannels * WAV_SAMPLE_BYTES;
  const text = (place: number, letters: string) => {
    for (const [index, letter] of [...letters].entries()) view.setUint8(place + index, letter.charCodeAt(0));
  };
  text(0, "RIFF");
  // The RIFF size leaves out its own four bytes and the four letters before it: 1000 bytes of data
  // give 36 + 1000 = 1036.
  view.setUint32(4, WAV_HEADER_BYTES - 8 + dataBytes, true);
  text(8, "WAVEfmt ");
  // Length of the format fields, from byte 20 through 35.
  view.setUint32(16, 16, true);
  view.setUint16(20, 1, true); // integer samples
  view.setUint16(22, numberOfChannels, true);
  view.setUint32(24, sampleRate, true);
  view.setUint32(28, sampleRate * frameBytes, true);
  view.setUint16(32, frameBytes, true);
  view.setUint16(34, WAV_SAMPLE_BYTES * 8, true);
  text(36, "data");
  view.setUint32(40, dataBytes, true);
  return view.buffer;
}
