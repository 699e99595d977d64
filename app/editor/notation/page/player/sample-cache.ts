/** Loads recorded notes. Each file is asked for once in the life of the page, whoever needs it. */

export interface LoadedSample {
  instrument: string;
  /** "C4", "Bb3" */
  name: string;
  status: "loaded";
  audioBuffer: AudioBuffer;
}

/** By the address of the instrument's folder, then by note name. A failed load stays failed. */
export const sampleCache = new Map<string, Map<string, Promise<LoadedSample>>>();

/** `location` ends with a stroke. */
export const sampleFolder = (location: string, instrument: string) => `${location}${instrument}-mp3/`;

export function fetchNoteSample(
  location: string,
  instrument: string,
  name: string,
  context: BaseAudioContext,
): Promise<LoadedSample> {
  const folder = sampleFolder(location, instrument);
  const samples = sampleCache.get(folder) ?? new Map<string, Promise<LoadedSample>>();
  sampleCache.set(folder, samples);
  const sample = samples.get(name) ?? loadSample(`${folder}${name}.mp3`, instrument, name, context);
  samples.set(name, sample);
  return sample;
}

async function loadSample(
  address: string,
  instrument: string,
  name: string,
  context: BaseAudioContext,
): Promise<LoadedSample> {
  try {
    const response = await fetch(address).catch(() => {
      throw new Error(`Can't load sound at ${address}`);
    });
    if (response.status !== 200) {
      throw new Error(`Can't load sound at ${address} status=${response.status}`);
    }
    const audioBuffer = await context.decodeAudioData(await response.arrayBuffer());
    if (!audioBuffer) throw new Error(`Can't decode sound at ${address}`);
    return { instrument, name, status: "loaded", audioBuffer };
  } catch (error) {
    console.error("Didn't load note", instrument, name, ":", messageOf(error));
    throw error;
  }
}

const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));
