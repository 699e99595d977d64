/** The A/B passage as music of its own, and its way into a file. The document isn't touched. */
import { selectedModel, selectedTitle, voiceStates } from "../../editing";
import { controlValue } from "../../model/midi-controllers";
import type {
  ChannelControls,
  ControlPoint,
  ModelNote,
  MusicModel,
  NotatedNote,
  NotatedTrack,
  Track,
} from "../../model/model-types";
import { swingTime } from "../../model/swing";
import { beatToTime, tempoMapFromEvents, timeToBeat } from "../../model/tempo-map";
import { safeFilename } from "../../model/text";
import { SAME_BEAT } from "../../model/units";
import { serializeModelToABC } from "../../model/writer/serialize";
import { majorKeyOf } from "../../notation/keys/key-accidental-table";
import { type ExportJob, Refusal, services } from "../../platform";
import { settleSource } from "../../shell";
import { scoreLayoutState } from "../../state/score-layout";
import { type LoopRange, transport } from "../../state/transport";
import { mixFor, mixGain } from "../engine/mix";
import { ABCGM } from "../gm";
import { exportWAV, type WrittenWav } from "../render/export-wav";
import { LOOP_TEXTS } from "../texts/loop";
import { drumsAreOn } from "../transport/drums";

/** Written by nobody: what notation adds to notes and tracks is empty. */
export interface LoopExcerpt extends MusicModel {
  notes: (ModelNote & NotatedNote)[];
  tracks: (Track & NotatedTrack)[];
  durationBeats: number;
  /** The tempo at its start as it is played now. */
  r7ExportTempo: number;
}

/**
 * In beats. A note that merely touches A or B may keep a sliver from rounding on its way through
 * seconds, and this drops it.
 */
const SHORTEST = 1e-9;
/** Softer notes would be rests in a MIDI file. */
const SOFTEST = 1 / 127;

/** `audioControls` brings the controllers of a working MIDI along. Fails when the passage isn't one of this music. */
export function clipModelForLoop(
  model: MusicModel,
  range: LoopRange,
  { audioControls = false }: { audioControls?: boolean } = {},
): LoopExcerpt {
  // Positions are counted from A in the result, and whatever held at A is restated at beat 0. The
  // seconds of the range serve the controllers alone.
  const { startBeat, endBeat } = range;
  // The end may exceed the music by a rounding error. Without `durationBeats` the music counts as
  // empty, and a NaN fails the comparisons, so both are refused.
  const isPassage =
    startBeat >= 0 && endBeat > startBeat && endBeat <= (model.durationBeats ?? 0) + SAME_BEAT;
  if (!isPassage) throw new Refusal(LOOP_TEXTS.invalidLoop);

  // Open at both ends: an entry exactly at A is found by `inForce` and would otherwise appear
  // twice at beat 0, and one at B no longer affects the passage.
  const isInside = ({ beat }: { beat: number }) => beat > startBeat && beat < endBeat;
  const moved = <Entry extends { beat: number }>(entry: Entry) => ({
    ...entry,
    beat: entry.beat - startBeat,
  });
  // Takes the last entry at or before A, which relies on the entries being in order of beats.
  const inForce = <Entry extends { beat: number }>(entries: readonly Entry[]) =>
    entries.findLast(({ beat }) => beat <= startBeat);

  // For a passage from 10 to 17 with tempo changes at 8 and 14, the one at 8 gives the starting
  // tempo and the one at 14 moves to 4.
  const tempo = inForce(model.tempoMap)?.bpm ?? model.tempo;
  const tempoMap = tempoMapFromEvents(model.tempoMap.filter(isInside).map(moved), tempo);
  const meters = model.meterMap ?? [];
  const { tsB, tsT } = inForce(meters) ?? model;
  const keys = model.keyMap ?? [];
  // The written key is asked only where no entry of the key map holds at A.
  const key = inForce(keys)?.key ?? writtenKey(model, startBeat);
  // The spread keeps what isn't named here. Text, tree, slots and measures belong to the whole
  // piece and would not fit the moved beats, so they are emptied. `r7ExportTempo` scales the tempo
  // at A as playback scales the piece: 90 at A, with 60 played for a written 120, gives 45.
  return {
    ...model,
    source: "abc",
    abc: "",
    notes: clipNotes(model, range, tempoMap),
    rests: [],
    tracks: model.tracks.map((track) => ({
      ...track,
      slots: [],
      transpose: 0,
      key: "C",
      notationChanges: [],
    })),
    tempo,
    tempoMap,
    meterMap: [{ beat: 0, tsB, tsT }, ...meters.filter(isInside).map(moved)],
    keyMap: [{ beat: 0, key }, ...keys.filter(isInside).map(moved)],
    tsB,
    tsT,
    durationBeats: endBeat - startBeat,
    duration: beatToTime(endBeat - startBeat, tempoMap),
    measures: [],
    ast: undefined,
    tunes: [],
    diagnostics: [],
    gmControls: audioControls && model.gmControls ? clipControls(model.gmControls, range) : undefined,
    r7ExportTempo: (tempo * transport.currentTempo) / model.tempo,
  };
}

/** Of ABC, as its first voice has it where the passage begins. */
function writtenKey({ tracks }: MusicModel, startBeat: number): string {
  // Looks at the first track that isn't drums. A transposed slot, a missing key or no slot before
  // A leads to C.
  const slots = tracks.find(({ isDrums }) => !isDrums)?.slots ?? [];
  const { key, transpose } = slots.findLast(({ beat }) => beat <= startBeat) ?? {};
  return (transpose === 0 && key && majorKeyOf(key)) || "C";
}

/** The notes as they sound: with mixer, swing, ornaments and pedal, cut at both ends. */
function clipNotes(
  model: MusicModel,
  { startBeat, endBeat }: LoopRange,
  tempoMap: MusicModel["tempoMap"],
): LoopExcerpt["notes"] {
  // Times run from the seconds of the piece, where swing and gate apply, to its beats, where the
  // cut is made, and on to the seconds of the passage's own tempo map.
  const mix = mixFor(model, voiceStates());
  const { swing = 50 } = scoreLayoutState.renderOptions;
  const withDrums = drumsAreOn();
  const notes: LoopExcerpt["notes"] = [];
  for (const note of ABCGM.soundModel(model).notes) {
    // Muted voices, silent notes and switched-off drums are left out here, before the velocity is
    // raised to SOFTEST below, which would make them audible.
    const gain = mixGain(note.track, mix);
    if (gain <= 0 || note.velocity <= 0 || (note.isDrums && !withDrums)) continue;
    // Swing belongs to the beats of the piece: moving A must not shift it.
    const onset = swingTime(note.time, model, swing);
    // Both ends are swung before the gate shortens what lies between. At 120 bpm, a note from 0.5
    // to 1.5 s with a gate of 0.6 ends at 1.1 s, which is beat 2.2.
    const offset = onset + (swingTime(note.time + note.duration, model, swing) - onset) * (note.gate ?? 1);
    // With A at beat 2, a note from 1 to 2.2 becomes 0 to 0.2.
    const from = Math.max(startBeat, timeToBeat(onset, model.tempoMap)) - startBeat;
    const to = Math.min(endBeat, timeToBeat(offset, model.tempoMap)) - startBeat;
    // Notes wholly before A or after B come out with a negative length and go here too.
    if (to - from <= SHORTEST) continue;
    const time = beatToTime(from, tempoMap);
    // The gate is 1 because the length has it already; keeping the old one would shorten the note
    // twice. Negative source positions mark that no text belongs to the note.
    notes.push({
      ...note,
      beat: from,
      endBeat: to,
      time,
      duration: beatToTime(to, tempoMap) - time,
      velocity: Math.max(SOFTEST, Math.min(1, note.velocity * gain)),
      gate: 1,
      sourceStart: -1,
      sourceEnd: -1,
      writtenMidi: note.midi,
      notationDecorations: [],
      gracePitches: [],
      slurStart: 0,
      slurEnd: 0,
    });
  }
  return notes;
}

/** Every controller begins with the value that it has at A. Tracks of one channel still share theirs. */
function clipControls(
  controls: NonNullable<MusicModel["gmControls"]>,
  { start, end }: LoopRange,
): Map<number, ChannelControls> {
  // Points are in seconds. The value at A opens the list even when no point lies there, and
  // `fallback` serves a controller without an earlier one. Points exactly at A are left out of the
  // rest, as the opening value covers them.
  const clip = (points: readonly ControlPoint[], fallback: number): ControlPoint[] => [
    { time: 0, value: controlValue(points, start, fallback) },
    ...points
      .filter(({ time }) => time > start && time < end)
      .map(({ time, value }) => ({ time: time - start, value })),
  ];
  // Maps each old channel object to its clipped one. The set visits a shared object once, so
  // tracks that pointed to the same object do so again afterwards.
  const clipped = new Map<ChannelControls, ChannelControls>();
  for (const channel of new Set(controls.values())) {
    clipped.set(channel, {
      7: clip(channel[7], 1),
      10: clip(channel[10], 0.5),
      11: clip(channel[11], 1),
      64: clip(channel[64], 0),
      bend: clip(channel.bend, 0),
      level: clip(channel.level, 1),
    });
  }
  return new Map([...controls].map(([track, channel]) => [track, clipped.get(channel) ?? channel]));
}

// ---------------------------------------------------------------- files

export type LoopFormat = "wav" | "midi" | "abc";

export interface WrittenExcerpt {
  /** Size of the file. */
  bytes: number;
  /**
   * Both beats are places in the whole piece, while `notes` counts what was left after the cut.
   */
  startBeat: number;
  endBeat: number;
  notes: number;
}

/**
 * The keys are also the list of accepted formats. `name` goes to the export job, `ending` to the
 * name of the downloaded file.
 */
const FILES = {
  wav: { name: "loop.wav", type: "audio/wav", ending: "-loop.wav" },
  midi: { name: "loop.mid", type: "audio/midi", ending: "-loop.mid" },
  abc: { name: "loop.abc", type: "text/vnd.abc;charset=utf-8", ending: "-loop.abc" },
} as const;

/** Finds the passage in the music, also while looping is switched off. */
export type FindPassage = (model: MusicModel) => LoopRange | undefined;

/** False when the export failed or was cancelled; the export's own dialog has told why. */
export async function exportLoop(
  format: string,
  find: FindPassage,
): Promise<WrittenWav | WrittenExcerpt | false> {
  // An unknown format is rejected before a job has started.
  const { exports, files } = services;
  if (!isLoopFormat(format)) throw new Error("Unsupported loop export");
  return files.run(() => exports.exportJob(FILES[format].name, (job) => writeExcerpt(format, find, job)));
}

/**
 * Own keys only: with `in`, an inherited name such as "toString" would pass as a format.
 */
const isLoopFormat = (format: string): format is LoopFormat => Object.hasOwn(FILES, format);

async function writeExcerpt(
  format: LoopFormat,
  find: FindPassage,
  job: ExportJob,
): Promise<WrittenWav | WrittenExcerpt> {
  settleSource();
  job.report("analysis");
  await job.yield();
  // Read after the pause, and the passage is looked up in this very model, so that range and music
  // belong together.
  const model = selectedModel();
  const range = find(model);
  if (!range) throw new Refusal(LOOP_TEXTS.invalidLoop);
  // Audio is given the range in the whole music and takes no clipped model.
  if (format === "wav") return exportWAV(job, range);

  const clipped = clipModelForLoop(model, range, { audioControls: format === "midi" });
  const excerpt = { ...clipped, title: `${selectedTitle() || "Score"} — A–B` };
  job.report(format === "midi" ? "midiWrite" : "abcWrite");
  await job.yield();
  // Asked of the whole model, because the excerpt has lost its slots and names its source "abc" in
  // any case.
  const source = isPlayed(model) ? "midi" : "abc";
  const content = format === "midi" ? midiOf(excerpt) : abcOf({ ...excerpt, source }, job);
  job.check();
  const { type, ending } = FILES[format];
  const file = new Blob([content], { type });
  // The download isn't awaited; the result reports the file as it was put together.
  void services.exports.downloadBlob(file, safeFilename(selectedTitle(), ending), job);
  const { startBeat, endBeat } = range;
  return { bytes: file.size, startBeat, endBeat, notes: excerpt.notes.length };
}

/** Mixer and swing are in the notes already. */
function midiOf(excerpt: LoopExcerpt): Uint8Array<ArrayBuffer> {
  // The excerpt keeps its written tempo map here and the played tempo goes beside it, whereas
  // atPlayedTempo rewrites the map for ABC.
  return services.imports.encodeModelMidi(excerpt, {
    tempo: excerpt.r7ExportTempo,
    mix: false,
    swing: 50,
    controllers: true,
  });
}

/** Nobody writes notes where players and swing have them. */
const isPlayed = ({ source, tracks }: MusicModel): boolean =>
  source === "midi" ||
  (scoreLayoutState.renderOptions.swing ?? 50) !== 50 ||
  tracks.some(({ slots = [] }) => slots.some(({ element }) => element?.heldDuration !== undefined));

function abcOf(excerpt: LoopExcerpt, job: ExportJob): string {
  return serializeModelToABC(atPlayedTempo(excerpt), {
    title: excerpt.title,
    sourceLabel: "A/B excerpt",
    onProgress: (done, total) => job.report("abcWrite", done, total),
  });
}

/** ABC has no tempo beside the written one. */
function atPlayedTempo(excerpt: LoopExcerpt): LoopExcerpt {
  const { r7ExportTempo: tempo, durationBeats } = excerpt;
  // With 45 played for 90, the factor is 0.5 and a later 60 becomes 30, so tempo changes keep
  // their proportion.
  const factor = tempo / excerpt.tempo;
  const tempoMap = tempoMapFromEvents(
    excerpt.tempoMap.map(({ beat, bpm }) => ({ beat, bpm: bpm * factor })),
    tempo,
  );
  // Beats stay as they are. Seconds have to be worked out again from the new map, or notes and
  // duration would still follow the old tempo.
  return {
    ...excerpt,
    tempo,
    tempoMap,
    duration: beatToTime(durationBeats, tempoMap),
    notes: excerpt.notes.map((note) => {
      const time = beatToTime(note.beat, tempoMap);
      return { ...note, time, duration: beatToTime(note.endBeat, tempoMap) - time };
    }),
  };
}
