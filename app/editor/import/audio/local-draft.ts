/** Writes down a single melody without any network: heard in one worker, written as ABC in another. */
import { Refusal } from "../../languages/refusal";
import { MidiFile } from "../midi/midi-file";
import type { Transcription } from "../midi/transcribe";
import { writeMidi } from "../midi/write";
import { musicWorkerSource } from "../worker/source";
import { decodeMono, MONO_RATE } from "./decode";
import { type AudioDraft, type AudioJob, runForJob, validateAudioABC } from "./draft";
import type { Melody, MelodyOptions } from "./estimate-melody";
import type { PitchRequest } from "./pitch-worker";

/**
 * Takes the place of the one-line note in the transcribed text, so it must stay a single N: line
 * without a break.
 */
const PROVENANCE =
  "N:Local monophonic audio draft; estimated pitches and timing; 1/16 quantization. Review against the retained original recording.";

/** Throws a sentence for the user. */
export async function localDraft(
  file: File,
  bytes: Uint8Array<ArrayBuffer>,
  job: AudioJob,
  options: MelodyOptions,
): Promise<AudioDraft> {
  job.report("decoding", 3);
  const pcm = await decodeMono(file, bytes, job);

  job.report("analyzing", 10);
  const request: PitchRequest = { pcm, sampleRate: MONO_RATE, options };
  // Transferring the buffer empties `pcm` on this side, so nothing after this call may read the
  // samples; all later steps work from `melody`.
  const { result: melody } = await runForJob<{ result: Melody }>(job, {
    script: document.getElementById("m15-pitch-worker")?.textContent ?? "",
    message: request,
    transfer: [pcm.buffer],
    // Maps the worker's 0 to 100 onto 10 to 70 of the whole job: its 50 shows as 40.
    onProgress: (percent) => job.report("analyzing", 10 + 0.6 * percent),
  });
  job.check();
  // Ends here with a sentence for the user, before a MIDI file without notes is written.
  if (melody.notes.length === 0) throw new Refusal("No stable melody detected.");

  job.report("checking", 75);
  const title = file.name.replace(/\.[^.]+$/, "");
  const midi = writeMidi(midiOf(melody, title));
  // This buffer is given away too, which is why the draft carries the `midiJSON` that comes back
  // and not `midi`.
  const { abc: transcribed, midiJSON } = await runForJob<Transcription>(job, {
    script: musicWorkerSource(),
    message: { id: job.id, bytes: midi.buffer, configs: [], title },
    transfer: [midi.buffer],
    onProgress: (percent) => job.report("checking", 75 + 0.2 * percent),
  });
  job.check();

  // The `m` flag lets `^` and `$` match at a single line. Only the first such line is replaced,
  // and a text without one stays unchanged.
  const abc = transcribed.replace(/^N:MIDI transcription:.*$/m, PROVENANCE);
  const { notes, method, bpm, quantization, duration } = melody;
  return {
    abc,
    midi: midiJSON,
    // Behind the other line every note stands elsewhere in the text.
    abcModel: await validateAudioABC(abc, job),
    analysis: { engine: method, bpm, quantization, estimated: true, duration, notes, lyrics: null },
    notes: notes.length,
  };
}

/** The silence of the recording in front of its first note is left out. */
function midiOf({ bpm, notes }: Melody, name: string): MidiFile {
  const midi = new MidiFile();
  Object.assign(midi.header, {
    name,
    tempos: [{ ticks: 0, bpm }],
    timeSignatures: [{ ticks: 0, timeSignature: [4, 4] }],
  });
  const track = midi.addTrack();
  track.name = "Melody draft";
  // Relies on the notes being in order of time, or earlier ones would get negative times. With
  // notes at 1.5 and 2 seconds, the file has them at 0 and 0.5. The spread copies each note, so
  // `melody.notes`, which goes into the analysis, keeps the times of the recording.
  const silence = notes[0]?.time ?? 0;
  for (const note of notes) track.addNote({ ...note, time: note.time - silence });
  return midi;
}
