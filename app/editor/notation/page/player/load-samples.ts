/** Finds out which samples a piece needs, loads them, and tells what came of it. */
import type { MappedNote, NoteMap } from "./note-map";
import { fetchNoteSample, type LoadedSample, sampleCache, sampleFolder } from "./sample-cache";
import { pitchToNoteName } from "./sample-names";

const SAMPLES_AT_ONCE = 256;

/** Samples as "violin:C4". */
export interface SynthReport {
  loaded: string[];
  /** Asked for before, by this player or another one. */
  cached: string[];
  /** For each instrument the pitches that there are no samples of. */
  error: string[];
}

/** Told in short texts what is done. */
type Tell = (text: string) => void;

interface NeededSample {
  instrument: string;
  note: string;
}

/** Fails when nothing can be had at the location. A note that misses its sample stays silent. */
export async function loadSamples(
  noteMap: NoteMap,
  location: string,
  context: BaseAudioContext,
  tell: Tell,
): Promise<SynthReport> {
  const report: SynthReport = { loaded: [], cached: [], error: [] };
  const began = performance.now();
  const needed = neededSamples(noteMap, report);
  tell(`note gathering time = ${Math.floor(performance.now() - began)}ms`);
  const isCached = ({ instrument, note }: NeededSample) =>
    sampleCache.get(sampleFolder(location, instrument))?.has(note) === true;
  report.cached = needed.filter(isCached).map(sampleText);
  const missing = needed.filter((sample) => !isCached(sample));
  tell(`notes ${JSON.stringify(missing)}`);

  const fetchSample = ({ instrument, note }: NeededSample) =>
    fetchNoteSample(location, instrument, note, context);
  const batches = Math.ceil(missing.length / SAMPLES_AT_ONCE);
  for (let batch = 0; batch < batches; batch++) {
    tell(`loadBatch idx=${batch} len=${batches}`);
    const samples = missing.slice(batch * SAMPLES_AT_ONCE, (batch + 1) * SAMPLES_AT_ONCE);
    report.loaded.push(...(await loadBatch(samples, fetchSample, tell)));
    tell("loadBatch then");
  }
  tell(`loadBatch idx=${batches} len=${batches}`);

  // The cached ones may still be on their way, or may have failed for another player.
  const outcomes = await Promise.allSettled(needed.map(fetchSample));
  if (outcomes.length > 0 && outcomes.every(({ status }) => status === "rejected")) {
    throw new Error(`No sample could be loaded from ${location}`);
  }
  return report;
}

/** Instrument by instrument. */
function neededSamples(noteMap: NoteMap, report: SynthReport): NeededSample[] {
  const instruments = new Map<string, Set<number>>();
  for (const { instrument, pitch } of noteMap.flat()) {
    if (!instrument) continue;
    const pitches = instruments.get(instrument) ?? new Set();
    instruments.set(instrument, pitches.add(pitch));
  }
  return [...instruments].flatMap(([instrument, pitches]) => {
    const unnamed = [...pitches].filter((pitch) => !pitchToNoteName[pitch]);
    for (const pitch of unnamed) console.log("Can't find note: ", pitch, instrument);
    if (unnamed.length > 0) report.error.push(`${instrument}: no sample for ${unnamed.join(", ")}`);
    return [...pitches].flatMap((pitch) => {
      const note = pitchToNoteName[pitch];
      return note ? { instrument, note } : [];
    });
  });
}

/** Answers with what was loaded. A batch in which anything fails isn't told of, though its samples are used. */
async function loadBatch(
  samples: readonly NeededSample[],
  fetchSample: (sample: NeededSample) => Promise<LoadedSample>,
  tell: Tell,
): Promise<string[]> {
  const began = performance.now();
  for (const sample of samples) tell(`getNote ${sampleText(sample)}`);
  const outcomes = await Promise.allSettled(samples.map(fetchSample));
  tell(`mp3 load time = ${Math.floor(performance.now() - began)}ms`);
  const failed = outcomes.find((outcome) => outcome.status === "rejected");
  tell(failed ? `loadBatch catch ${messageOf(failed.reason)}` : "loadBatch resolve");
  return failed ? [] : samples.map(sampleText);
}

/** The loaded sample of a note; nothing when there is none, and the note stays silent. */
export async function findSample(
  location: string,
  { instrument = "", pitch }: Pick<MappedNote, "instrument" | "pitch">,
  tell: Tell,
): Promise<LoadedSample | undefined> {
  const note = pitchToNoteName[pitch] ?? "";
  const samples = sampleCache.get(sampleFolder(location, instrument));
  const sample = samples?.get(note);
  if (!sample) {
    tell(`placeNote skipped${samples ? "" : " (instrument empty)"}: ${sampleText({ instrument, note })}`);
    return undefined;
  }
  try {
    return await sample;
  } catch (error) {
    tell(`placeNote catch: ${messageOf(error)}`);
    return undefined;
  }
}

const sampleText = ({ instrument, note }: NeededSample) => `${instrument}:${note}`;
const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));
