/** Adds and deletes voices and chooses their instruments, in the text or in the working MIDI that plays. */

import { allocateMidiChannel } from "../model/midi-channels";
import type { EditableModel, MusicModel, Track } from "../model/model-types";
import { withoutVoices } from "../model/planner/leaving-voices";
import type { EditedText } from "../model/planner/repair";
import { samePerformance } from "../model/played-music";
import { silentVoice } from "../model/silent-voice";
import { applyTextPatches, type TextPatch } from "../model/text-patches";
import { sourceFields, tuneSource } from "../model/tune-source";
import { voiceText } from "../model/voice-text";
import { type EnglishText, Refusal, services, tr } from "../platform";
import { pianoRoll } from "../state/piano-roll";
import { tracker } from "../state/tracker";
import { transport } from "../state/transport";
import type { WorkingMidi } from "../state/working-midi";
import { numberTracks } from "./cursors";
import { confirmForDocument, markProjectDirty, renderCurrentView } from "./document-commands";
import { musicalError } from "./musical-error";
import { keepTracks } from "./musicians";
import {
  buildPianoRollData,
  documentText,
  editedCopy,
  getABCModel,
  invalidateMusic,
  isMidiSelected,
  selectedModel,
} from "./open-music";
import { commitPREdit, commitSourceTransaction } from "./source-gate";
import { shownVoiceName } from "./voice-names";

/** An empty voice behind the others. Both grids go on with it. */
export function prAddVoice(): boolean {
  try {
    if (isMidiSelected() && transport.midiSource) addMidiTrack(transport.midiSource);
    else addWrittenVoice();
    return true;
  } catch (error) {
    return musicalError(error);
  }
}

function addMidiTrack(before: WorkingMidi): void {
  const channel = allocateMidiChannel(before.tracks.map((track) => track.channel));
  const midi = before.copy();
  Object.assign(midi.addTrack(), { name: "New voice", channel });
  keepTracks(before, midi, [...before.tracks.keys()]);
  transport.midiSource = midi;
  markProjectDirty();
  invalidateMusic();
  numberTracks(selectedModel());
  pianoRoll.prSelectedTrack = before.tracks.length;
  tracker.tkCursorTrack = before.tracks.length;
  renderCurrentView();
}

function addWrittenVoice(): void {
  const abc = documentText();
  requireSingleTune(abc, "Add a voice in the ABC editor for a multi-tune book");
  const model = getABCModel();
  const voices = new Set(sourceFields(abc).flatMap(({ tag, voice }) => (tag === "V" ? [voice] : [])));
  let id = 1;
  while (voices.has(String(id))) id++;
  const patches = [...layoutPatches(abc, id), newVoicePatch(abc, id, model)];
  const key = tuneSource(abc).fields.find(({ tag }) => tag === "K");
  if (voices.size === 0 && key && model.tracks[0]?.slots?.length) {
    // The music so far becomes a voice of its own, with the tempo, meter and instrument that stand in front of it.
    patches.push({ start: key.end, end: key.end, text: "\nV:original" });
  }
  commitSourceTransaction(
    applyTextPatches(abc, patches),
    "Add voice",
    (before, after) =>
      after.tracks.length === before.tracks.length + 1 &&
      samePerformance({ notes: before.notes, tracks: after.tracks }, after, { velocity: true }),
    ({ tracks: { length: added } }) => ({ prSelectedTrack: added, tkCursorTrack: added, keepsPlaces: true }),
  );
}

/** The lines that arrange the staves name every voice. */
function layoutPatches(abc: string, id: number): TextPatch[] {
  return [...abc.matchAll(/^%%score[ \t][^%\r\n]*/gm)].map(({ index, 0: line }) => {
    const end = index + line.trimEnd().length;
    return { start: end, end, text: ` ${id}` };
  });
}

/** At the end of the tune's own text: what stands behind an empty line is no music. */
function newVoicePatch(abc: string, id: number, { ast }: MusicModel): TextPatch {
  const source = tuneSource(abc);
  const { end } = source;
  const bars = ast ? silentVoice(source, ast).join("\n") : "";
  const lines = `\nV:${id} name="Voice ${id}"\nL:1/4\n${bars || "z4 |]"}`;
  return abc.slice(end).trim()
    ? { start: end, end, text: lines }
    : { start: end, end: abc.length, text: `${lines}\n` };
}

/** Without an index, the voice that the piano roll edits. */
export const prDeleteVoice = (trackIndex?: number): Promise<boolean> =>
  deleteVoice(() => trackIndex ?? pianoRoll.prSelectedTrack);

/** That of the tracker's cursor. */
export const tkDeleteVoice = (): Promise<boolean> => deleteVoice(() => tracker.tkCursorTrack);

/** The cursors stand in the present music as soon as that is read. */
async function deleteVoice(chosen: () => number): Promise<boolean> {
  try {
    const data = buildPianoRollData();
    const { tracks } = data;
    const trackIndex = chosen();
    const target = tracks.find(({ index }) => index === trackIndex);
    if (!target) throw new Refusal("Voice does not exist");
    const gone = voicesWith(target, tracks);
    const kept = tracks.filter((track) => !gone.includes(track));
    if (kept.length === 0) throw new Refusal("Keep at least one voice");
    const rest = { ...data, tracks: kept, notes: data.notes.filter(playedBy(kept)) };
    // What can't be done isn't asked.
    const edited = data.source === "midi" ? undefined : textWithout(gone, rest);
    if (!(await confirmForDocument(tr("Delete voice {0} and its notes?", namesOf(gone))))) return false;
    if (!edited) return await services.imports.commitMidiEdit(rest);
    if (documentText() !== data.abc) {
      throw new Refusal("The source changed; the graphical view was refreshed. Repeat the edit.");
    }
    return commitSourceTransaction(edited.candidate, "Delete voice", undefined, {}, edited.after);
  } catch (error) {
    return musicalError(error);
  }
}

/**
 * The voice with its overlays, which are tracks of their own. What somebody has played goes with all the voices that it
 * had to be written in, as long as others stay.
 */
function voicesWith({ voiceId }: Track, tracks: readonly Track[]): Track[] {
  const own = tracks.filter((track) => track.voiceId === voiceId);
  const numbers = new Set(own.map(({ index }) => index));
  const written = sourceFields(documentText()).filter(({ tag }) => tag === "V");
  const played = new Set(written.flatMap(({ voice, value }) => (/\srhythm=/.test(value) ? voice : [])));
  const isPartOf = ({ leader = -1, voiceId }: Track) => numbers.has(leader) && played.has(voiceId);
  const all = tracks.filter((track) => own.includes(track) || isPartOf(track));
  return all.length < tracks.length ? all : own;
}

/** An overlay has no name of its own. */
const namesOf = (tracks: readonly Track[]) =>
  tracks
    .filter(({ voiceId }, index) => voiceId !== tracks[index - 1]?.voiceId)
    .map(shownVoiceName)
    .join(", ");

const playedBy = (tracks: readonly Track[]) => {
  const indexes = new Set(tracks.map(({ index }) => index));
  return ({ track }: { track: number }) => indexes.has(track);
};

function textWithout(tracks: readonly Track[], rest: EditableModel): EditedText {
  const abc = documentText();
  requireSingleTune(abc, "Delete voices from multi-tune books explicitly in ABC text");
  if (sourceFields(abc).some(({ tag, inline }) => tag === "V" && inline)) {
    throw new Refusal("Interleaved inline voices require explicit ABC editing; no source was changed");
  }
  const voiceIds = new Set(tracks.map(({ voiceId }) => voiceId));
  if ([...voiceIds].some((voiceId) => voiceText(abc, voiceId).length === 0)) {
    throw new Refusal("No independent voice block could be mapped");
  }
  const expected = closeUp(rest);
  const edited = withoutVoices(getABCModel(), voiceIds, expected.notes);
  // A meter that goes on in another voice moves the accents there.
  if (!samePerformance(expected, edited.after)) {
    throw new Refusal(
      "The other voices would sound different without this one. Write its tempo changes into one of them first.",
    );
  }
  return edited;
}

/** The tracks as they are numbered once the gap has gone. */
function closeUp({ tracks, notes }: EditableModel): Pick<MusicModel, "tracks" | "notes"> {
  const numbers = new Map(tracks.map(({ index }, number) => [index, number]));
  return { tracks, notes: notes.map((note) => ({ ...note, track: numbers.get(note.track) ?? note.track })) };
}

function requireSingleTune(abc: string, message: EnglishText): void {
  if (tuneSource(abc).book.tunes.length !== 1) throw new Refusal(message);
}

/** Chooses the instrument of the piano roll's selected voice. */
export async function prOnProgramChange(program: string | number): Promise<boolean> {
  const { prData, prSelectedTrack } = pianoRoll;
  return prData ? changeProgram(prData, prSelectedTrack, program) : false;
}

export async function tkOnProgramChange(
  trackIndex: string | number,
  program: string | number,
): Promise<boolean> {
  try {
    return await changeProgram(editedCopy(), Number(trackIndex), program);
  } catch (error) {
    return musicalError(error);
  }
}

async function changeProgram(
  { tracks }: EditableModel,
  index: number,
  program: string | number,
): Promise<boolean> {
  const track = tracks.find((voice) => voice.index === index);
  if (!track) return false;
  track.program = Number(program);
  return commitPREdit();
}

export const tkAddVoice = prAddVoice;
