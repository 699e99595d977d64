/** Edits of the working MIDI by the piano roll and the tracker. Its transcription is written anew each time. */
import {
  confirmForDocument,
  invalidateMusic,
  keepMidiModel,
  keepModel,
  keepTracks,
  keepTranscription,
  markProjectDirty,
  midiToModel,
  renderCurrentView,
  replaceText,
  selectedTitle,
  syncTempoFromABC,
} from "../../editing";
import { recordProjectHistory } from "../../library";
import { checkedNumber } from "../../model/checks";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import type { EditableModel } from "../../model/model-types";
import { timeToBeat } from "../../model/tempo-map";
import { writeModel } from "../../model/writer/serialize";
import { log, Refusal, tr } from "../../platform";
import { replaceAnnotations } from "../../score";
import { stopAudio, updateSrcBadge } from "../../sound";
import { annotations } from "../../state/annotations";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import type { WorkingMidi } from "../../state/working-midi";
import { gmInstrument, MidiFile, restoreMidiJSON } from "./midi-file";

/**
 * Turns an edited model back into a MIDI file and makes that file the project's music, together
 * with a text written from it. applyMidiEdit works on a copy and gives back the new file;
 * commitMidiEdit asks the user where needed, prepares the file, the text and both models, and only
 * then touches the shared state. Deleted tracks shift the numbers of those behind them, so the
 * sorted list of former numbers serves both to drop tracks and to carry their settings over.
 */
export type MidiEdit = Pick<EditableModel, "tracks" | "notes" | "tempoMap">;

/**
 * The file with the notes, names and instruments of the edit. Controllers and bends stay; a track that the edit lacks
 * goes, and the others close up. Throws a sentence for the user.
 */
export function applyMidiEdit(original: WorkingMidi, { tracks, notes, tempoMap }: MidiEdit): MidiFile {
  // A copy made through JSON, so a refusal halfway leaves the original as it was.
  const midi = restoreMidiJSON(new MidiFile(), original.toJSON());
  const { ppq } = midi.header;
  for (const track of midi.tracks) track.notes = [];
  for (const { index, name, program = 0 } of tracks) {
    // An edit may name a track beyond the end: index 4 in a file of three tracks adds two.
    while (midi.tracks.length <= index) midi.addTrack();
    const track = midi.tracks[index];
    if (!track) continue;
    track.name = name;
    const number = checkedNumber(program, 0, 127, "Program");
    // An unchanged number keeps the instrument object that is there.
    if (number !== track.instrument.number) track.instrument = gmInstrument(number);
  }
  for (const { track, time, duration, midi: pitch, velocity } of notes) {
    const start = timeToBeat(time, tempoMap);
    // Measured between two beats, since the tempo may change within the note. With 60 a minute and
    // 120 from 1 s on, a note from 0.5 s to 1.5 s runs from beat 0.5 to 2, which is 1.5 beats or
    // 720 ticks at 480.
    const length = timeToBeat(time + duration, tempoMap) - start;
    if (!Number.isInteger(pitch)) {
      throw new Refusal("Direct MIDI edits use integer notes; edit quarter tones in ABC");
    }
    const target = midi.tracks[track];
    if (!target) throw new Refusal("Invalid MIDI track");
    // Places are rounded to whole ticks, and a note that would round to nothing gets one tick.
    target.addNote({
      midi: checkedNumber(pitch, 0, 127, "Pitch"),
      ticks: Math.round(start * ppq),
      durationTicks: Math.max(1, Math.round(length * ppq)),
      velocity: checkedNumber(velocity, 0, 1, "Velocity"),
    });
  }
  // Must come last, because the loops above address the tracks by their former numbers.
  midi.tracks = keptTracks({ tracks }).flatMap((index) => midi.tracks[index] ?? []);
  return midi;
}

/** Their former numbers, in order. */
const keptTracks = ({ tracks }: Pick<MidiEdit, "tracks">): number[] =>
  tracks.map(({ index }) => index).sort((one, other) => one - other);

/** False when the user declined. Throws a sentence for the user, and changes nothing then. */
export async function commitMidiEdit(data: EditableModel): Promise<boolean> {
  const { midiSource } = transport;
  if (!midiSource) return false;
  if ((Velmora.abcDetached || annotations.annos.length > 0) && !(await confirmRebuild())) {
    // The view is drawn again from the music as it stands, without the declined edit.
    invalidateMusic();
    renderCurrentView();
    return false;
  }
  // From here to the ABC model nothing of the project is changed, so an edit that is refused
  // leaves no trace. A step that may throw belongs above the first history entry.
  const midi = applyMidiEdit(midiSource, data);
  const midiModel = midiToModel(midi);
  const options = { title: selectedTitle(), trackConfigs: midi.tracks };
  const { abc, voiceTracks } = writeModel(midiModel, options);
  const abcModel = buildABCModel(abc, 0);

  // Recorded before the change, as the state that undo returns to, and once more after it.
  recordProjectHistory();
  stopAudio();
  keepModel(abcModel);
  keepMidiModel(midi, midiModel);
  replaceText(abc, "edit");
  // The former numbers tell which old track each new one was: 0 and 2 stand for the new tracks 0
  // and 1.
  keepTracks(midiSource, midi, keptTracks(data));
  keepTranscription(midi, voiceTracks);
  takeOver(midi);
  markProjectDirty();
  recordProjectHistory();
  renderCurrentView();
  log("MIDI edited; ABC transcription refreshed. Original MIDI retained separately.", "ok");
  return true;
}

async function confirmRebuild(): Promise<boolean> {
  // Noted before the question, as the project may change while it is open; a yes then counts as a
  // no.
  const { revision } = Velmora;
  const answer = await confirmForDocument(
    tr(
      "Editing MIDI rebuilds its ABC transcription and clears its annotations. The original import is retained, but export the current project first to keep handwritten ABC changes. Continue?",
    ),
  );
  // Nobody was asked about what has been written since.
  return answer && revision === Velmora.revision;
}

function takeOver(midi: MidiFile): void {
  transport.midiSource = midi;
  Velmora.abcDetached = false;
  Velmora.sourceFormat = "midi";
  // The text written anew is read as its first tune, so a former choice of another must not
  // remain.
  Velmora.tuneIndex = 0;
  if (annotations.annos.length > 0) replaceAnnotations([]);
  invalidateMusic();
  updateSrcBadge("midi");
  syncTempoFromABC({ edited: true });
}
