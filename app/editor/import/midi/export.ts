/** Saves the music that plays, or the imported file itself, as a MIDI file. */
import { getABCModel, musicalError, selectedTitle, voiceStates } from "../../editing";
import { downloadBlob, exportJob } from "../../export";
import { midiNotesToModel } from "../../model/midi-model";
import type { MusicModel } from "../../model/model-types";
import { swingTime } from "../../model/swing";
import { timeToBeat } from "../../model/tempo-map";
import { safeFilename } from "../../model/text";
import { type ExportJob, logDetails, type MidiFileOptions, Refusal, services } from "../../platform";
import { settleSource } from "../../shell";
import { drumsAreOn, mixFor, mixGain } from "../../sound";
import { scoreLayoutState } from "../../state/score-layout";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import type { WorkingMidi } from "../../state/working-midi";
import { MidiFile, restoreMidiJSON } from "./midi-file";
import { encodeModelMidi } from "./model-midi";
import { writeMidi } from "./write";

type Written = Uint8Array<ArrayBuffer>;

/** How the page plays the music. */
interface Playing {
  /** Quarter notes per minute at the start. */
  tempo: number;
  /** Percent; 50 is straight. */
  swing: number;
  /** The mixer's level of a track, from 0 to 1. */
  gainOf(track: number): number;
  /** False leaves out percussion. */
  drums: boolean;
}

function presentPlaying(model: MusicModel): Playing {
  const mix = mixFor(model, voiceStates());
  return {
    tempo: transport.currentTempo,
    swing: scoreLayoutState.renderOptions.swing ?? 50,
    gainOf: (track) => mixGain(track, mix),
    drums: drumsAreOn(),
  };
}

/** With the mixer, the swing and the drum switch of the page. */
export function pageModelMidi(model: MusicModel, options: MidiFileOptions = {}): Written {
  const { swing, gainOf, drums } = presentPlaying(model);
  const { mix, ...others } = options;
  return encodeModelMidi(model, { swing, drums, ...others, ...(mix && { gainOf }) });
}

/** Without a job it opens one, and answers false when that fails or is cancelled. */
export async function exportMID(job?: ExportJob): Promise<Written | false> {
  if (!job) return services.files.run(() => exportJob("score.mid", exportMID));
  settleSource();
  job.report("midiWrite");
  await job.yield();
  const bytes = playedBytes();
  save(bytes, safeFilename(selectedTitle(), ".mid"), job);
  return bytes;
}

function playedBytes(): Written {
  const { midiSource: midi, playbackSource, currentTempo: tempo } = transport;
  if (playbackSource !== "midi" || !midi) return pageModelMidi(getABCModel(), { tempo, mix: true });
  const bytes = writeMidi(playedMidi(midi, presentPlaying(midiNotesToModel(midi))));
  logDetails(
    "Working MIDI exported. Use Export original MIDI for byte-identical original including unsupported metadata.",
  );
  return bytes;
}

/** A copy that sounds elsewhere as the original does here. Controllers and bends are as they were. */
export function playedMidi(original: WorkingMidi, { tempo, swing, gainOf, drums }: Playing): MidiFile {
  const midi = restoreMidiJSON(new MidiFile(), original.toJSON());
  const model = midiNotesToModel(original);
  const { header } = midi;
  const tickAt = (time: number) =>
    Math.round(timeToBeat(swingTime(time, model, swing), model.tempoMap) * header.ppq);
  for (const [index, track] of midi.tracks.entries()) {
    const gain = gainOf(index);
    if (gain <= 0 || (model.tracks[index]?.isDrums && !drums)) track.notes = [];
    for (const note of track.notes) {
      note.ticks = tickAt(note.time);
      note.durationTicks = Math.max(1, tickAt(note.time + note.duration) - note.ticks);
      note.velocity *= gain;
    }
  }
  header.tempos = model.tempoMap.map(({ beat, bpm }) => ({
    ticks: Math.round(beat * header.ppq),
    bpm: (bpm * tempo) / model.tempo,
  }));
  midi.refreshTiming();
  return midi;
}

/** The imported file, byte for byte. */
export async function exportOriginalMidi(job?: ExportJob): Promise<Written | false> {
  if (!job) return services.files.run(() => exportJob("original.mid", exportOriginalMidi));
  job.report("originalWrite");
  await job.yield();
  const { originalMidiBytes, originalAsset } = Velmora;
  if (!originalMidiBytes) return musicalError(new Refusal("No original MIDI in this project"));
  const bytes = new Uint8Array(originalMidiBytes);
  save(bytes, safeFilename(originalAsset?.name || "original.mid"), job);
  return bytes;
}

function save(bytes: Written, name: string, job: ExportJob): void {
  void downloadBlob(new Blob([bytes], { type: "audio/midi" }), name, job);
}
