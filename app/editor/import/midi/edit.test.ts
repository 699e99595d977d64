// @vitest-environment happy-dom

import { beforeEach, expect, test } from "vitest";
import { FakeAudioContext } from "../../../../test/fake-audio";
import { connectTestServices } from "../../../../test/services";
import { textPane } from "../../../../test/text-pane";
import {
  buildPianoRollData,
  documentText,
  getABCModel,
  midiToModel,
  selectedModel,
  setVoiceVol,
  voiceStates,
} from "../../editing";
import { installLibrary, libraryServices, loadDocument, undoProject } from "../../library";
import { cloneModelForEdit } from "../../model/editable-copy";
import type { EditableModel, ModelNote } from "../../model/model-types";
import { serializeModelToABC, writeModel } from "../../model/writer/serialize";
import { answerWith } from "../../platform";
import { followVoice, refreshFollowDocument, replaceAnnotations } from "../../score";
import { handleSourceChange } from "../../shell";
import { createSynth, setPlaybackSource } from "../../sound";
import { annotations } from "../../state/annotations";
import { documentState } from "../../state/document";
import { followState } from "../../state/follow";
import { pianoRoll } from "../../state/piano-roll";
import { tracker } from "../../state/tracker";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import "../document-parts";
import { applyMidiEdit, commitMidiEdit } from "./edit";
import { MidiFile } from "./midi-file";

/** Two quarter notes in each track, at 60 and then at 120 a minute. */
function song(): MidiFile {
  const midi = new MidiFile();
  midi.header.name = "File";
  // The first quarter lasts 1 s and those after it 0.5 s, so the notes of a track start at 0 s and
  // 1 s.
  midi.header.tempos = [
    { ticks: 0, bpm: 60 },
    { ticks: 480, bpm: 120 },
  ];
  for (const [channel, name] of ["Flute", "Oboe", "Bassoon"].entries()) {
    const track = midi.addTrack();
    Object.assign(track, { name, channel });
    // The values 0, 0.1 and 0.2 tell the tracks apart once one of them is deleted.
    track.controlChanges = { 7: [{ number: 7, ticks: 0, time: 0, value: channel / 10 }] };
    for (const ticks of [0, 480])
      track.addNote({ midi: 60 + channel, ticks, durationTicks: 480, velocity: 1 });
  }
  return midi;
}

/**
 * The change is made to an editable copy of the model and then applied to the file that model came
 * from.
 */
const edited = (change: (data: EditableModel) => void) => {
  const midi = song();
  const data = cloneModelForEdit(midiToModel(midi));
  change(data);
  return applyMidiEdit(midi, data);
};
const firstNote = (change: object) => (data: EditableModel) => Object.assign(data.notes[0] ?? {}, change);

// In the first row, 1 s is 480 ticks and the other 0.25 s at 120 is half a quarter, 240 more,
// which makes 720. In the second, 0.0001 s is about 0.05 ticks, rounds to 0 and is raised to 1.
test.each<[string, object, object]>([
  ["a place behind a change of tempo", { time: 1.25, duration: 0.5 }, { ticks: 720, durationTicks: 480 }],
  ["next to no length", { duration: 0.0001 }, { ticks: 0, durationTicks: 1 }],
  ["another pitch", { midi: 72 }, { midi: 72, ticks: 0, durationTicks: 480 }],
])("a note gets %s", (_, change, note) => {
  expect(edited(firstNote(change)).tracks[0]?.notes[0]).toMatchObject(note);
});

// The song has tracks 0 to 2, so 3 is the first number without a track.
test.each<[string, object, string]>([
  ["a quarter tone", { midi: 60.5 }, "Direct MIDI edits use integer notes; edit quarter tones in ABC"],
  ["a track that isn't there", { track: 3 }, "Invalid MIDI track"],
  ["a pitch beyond the keyboard", { midi: 128 }, "Pitch: expected 0–127"],
  ["too loud a note", { velocity: 1.1 }, "Velocity: expected 0–1"],
])("%s is refused", (_, change, message) => {
  expect(() => edited(firstNote(change))).toThrow(message);
});

const pane = textPane("");
// Text put into the pane has to reach handleSourceChange, as the tests of levels rely on it.
pane.onChange(handleSourceChange);
documentState.editor = pane;
connectTestServices({ library: libraryServices, score: { replaceAnnotations } });
installLibrary();

const mute = { vol: 50, muted: true, solo: false };

beforeEach(() => {
  // The text is a stub with one voice and a title of its own, unlike the three tracks and the name
  // "File" of the MIDI.
  const project = { abc: "X:1\nT:My title\nK:C\nC|", midi: song().toJSON(), playbackSource: "midi" } as const;
  // State 2 belongs to the bassoon, the track behind the oboe, so it has to move when the oboe
  // goes.
  loadDocument({ ...project, voiceStates: { 2: mute } });
});

/** As it is deleted in the piano roll. */
function withoutOboe(): EditableModel {
  const data = buildPianoRollData();
  // The indexes 0 and 2 keep their gap here; applyMidiEdit is what closes it.
  return {
    ...data,
    tracks: data.tracks.filter(({ index }) => index !== 1),
    notes: data.notes.filter(({ track }) => track !== 1),
  };
}

test("a deleted voice takes its controllers along, and the mixer stays with the others", async () => {
  expect(await commitMidiEdit(withoutOboe())).toBe(true);
  expect(
    transport.midiSource?.tracks.map(({ name, controlChanges }) => [name, controlChanges[7]?.[0]?.value]),
  ).toEqual([
    ["Flute", 0],
    ["Bassoon", 0.2],
  ]);
  // The bassoon is now track 1, and its mute came along.
  expect(voiceStates()).toEqual({ 1: mute });
  // The title comes from the old text, not from the name in the MIDI header.
  expect(documentText().match(/^[TV]:.*/gm)).toEqual([
    "T:My title",
    'V:1 name="Flute" clef=treble rhythm=exact',
    'V:2 name="Bassoon" clef=treble rhythm=exact',
  ]);
  // Undo must bring back the track and the former number of the mute together.
  undoProject();
  expect([transport.midiSource?.tracks.length, voiceStates()]).toEqual([3, { 2: mute }]);
});

test("a muted track that the text lacks is silent when a single note of it sounds", () => {
  // The model of the text has one voice and so no track 2, yet the bus of that track must take its
  // gain of 0 from the mixer.
  getABCModel();
  const synth = createSynth(new FakeAudioContext().live);
  expect([0, 2].map((track) => synth.bus(track).gain.value)).toEqual([1, 0]);
});

test("hands that stand on two staves stay there", async () => {
  const midi = song();
  const [piano] = midi.tracks;
  Object.assign(piano ?? {}, { name: "Piano RH", handsSplit: "60" });
  // 48 lies below the split at 60, so the left hand has something to play.
  piano?.addNote({ midi: 48, ticks: 0, durationTicks: 480, velocity: 1 });
  loadDocument({ abc: "X:1\nK:C\nC|", midi: midi.toJSON(), playbackSource: "midi" });
  const data = buildPianoRollData();
  // One semitone up, 60 becomes 61 and 48 becomes 49: each stays on its side of the split.
  for (const note of data.notes) note.midi += 1;
  expect(await commitMidiEdit(data)).toBe(true);
  expect(documentText().match(/^V:.*/gm)?.slice(0, 2)).toEqual([
    'V:1 name="Piano RH" clef=treble rhythm=exact',
    'V:2 name="Piano LH" clef=bass rhythm=exact',
  ]);
  // Even without a note, the first staff keeps its name and clef.
  expect(await commitMidiEdit({ ...buildPianoRollData(), notes: [] })).toBe(true);
  expect(documentText()).toContain('V:1 name="Piano RH" clef=treble');
});

/** The flute needs two voices in the text, and both oboes have one name. */
function orchestra(): MidiFile {
  const midi = song();
  // It sounds from tick 240 to 720, across the end of the first note and the start of the second,
  // so one voice can't hold all three.
  midi.tracks[0]?.addNote({ midi: 72, ticks: 240, durationTicks: 480, velocity: 1 });
  for (const track of midi.tracks.slice(1)) track.name = "Oboe";
  return midi;
}

/**
 * In the order of the tracks of whichever source is selected; a track without a state counts as
 * 100.
 */
const levels = () => {
  const { tracks } = selectedModel();
  const states = voiceStates();
  return tracks.map(({ index }) => states[index]?.vol ?? 100);
};

test("a track's level holds for its voices in the text, in both directions and after an undo", () => {
  const midi = orchestra();
  const abc = serializeModelToABC(midiToModel(midi));
  loadDocument({ abc, midi: midi.toJSON(), playbackSource: "midi", voiceStates: { 1: mute } });
  expect(levels()).toEqual([100, 50, 100]);

  // After typing, the levels are those of the text. The flute takes two voices there, so the first
  // oboe with its 50 moves from place 1 to 2.
  pane.insert("% My own\n");
  expect(levels()).toEqual([100, 100, 50, 100]);
  // Voice 3 of the text is the second oboe, which is track 2 in the MIDI.
  setVoiceVol(3, 70);
  setPlaybackSource("midi");
  expect(levels()).toEqual([100, 50, 70]);

  setPlaybackSource("abc");
  undoProject();
  undoProject();
  // The 70 is taken back, while the 50 stays with the first oboe.
  expect([transport.playbackSource, levels(), Velmora.dirty]).toEqual(["abc", [100, 100, 50, 100], false]);
});

test("levels, cursors and the followed voice stay with their voices, whatever is written anew", async () => {
  const midi = orchestra();
  const { abc, voiceTracks } = writeModel(midiToModel(midi));
  // The tracks of the voices are handed over because names can't tell the two oboes apart.
  loadDocument({ abc, midi: midi.toJSON(), playbackSource: "midi" }, undefined, { voiceTracks });
  // Both calls bring the positions up to date with the present source before they are read.
  const places = () => {
    buildPianoRollData();
    refreshFollowDocument();
    return [pianoRoll.prSelectedTrack, tracker.tkCursorTrack, followState.voice?.key];
  };
  places();
  setVoiceVol(0, 60);
  // The piano roll stands on the second oboe and the tracker on the first; the followed voice is
  // the fourth of the text, again the second oboe.
  Object.assign(pianoRoll, { prSelectedTrack: 2 });
  Object.assign(tracker, { tkCursorTrack: 1 });
  followVoice('["4",3]');

  setPlaybackSource("abc");
  // Both voices of the flute take the 60 of their track, and the positions behind them move up by
  // one.
  expect([levels(), places()]).toEqual([
    [60, 60, 100, 100],
    [3, 2, '["4",3]'],
  ]);
  // This is the flute's second voice. The track goes on showing the 60 of the first, but the 35
  // must not be lost, as the next switch to the text shows.
  setVoiceVol(1, 35);
  setPlaybackSource("midi");
  expect([levels(), places()]).toEqual([
    [60, 100, 100],
    [2, 1, '["4",3]'],
  ]);

  // The flute needs a third voice.
  const data = buildPianoRollData();
  // From 0.75 s to 1 s the flute now sounds 60, 72 and 80 at once.
  data.notes.push({ ...data.notes[0], time: 0.75, duration: 0.5, midi: 80 } as ModelNote);
  await commitMidiEdit(data);
  expect([levels(), places()]).toEqual([
    [60, 100, 100],
    [2, 1, '["5",4]'],
  ]);
  setPlaybackSource("abc");
  // The new third voice starts with the track's 60, and the second still has its 35.
  expect([levels(), places()]).toEqual([
    [60, 35, 60, 100, 100],
    [4, 3, '["5",4]'],
  ]);
  undoProject();
  expect([levels(), places()]).toEqual([
    [60, 35, 100, 100],
    [3, 2, '["4",3]'],
  ]);

  setPlaybackSource("midi");
  // Set on the track, this holds for both flute voices and replaces the 35 as well.
  setVoiceVol(0, 20);
  await commitMidiEdit(withoutOboe());
  // The piano roll moves from track 2 to 1 with its oboe. The tracker stood on the deleted track
  // and falls back to 0.
  expect([levels(), places()]).toEqual([
    [20, 100],
    [1, 0, '["3",2]'],
  ]);
  setPlaybackSource("abc");
  expect([levels(), places()]).toEqual([
    [20, 20, 100],
    [2, 0, '["3",2]'],
  ]);
});

test("handwritten text and marks go only with the user's word", async () => {
  // A single annotation is enough for commitMidiEdit to ask.
  replaceAnnotations([
    { id: 1, type: "text", text: "dolce", x: 1, y: 1, size: 14, color: "#333333", auto: false, tuneIndex: 0 },
  ]);
  const { midiSource } = transport;
  let answer = false;
  // The answer is read when the question comes, so the test can change it between the two edits.
  const end = answerWith({ confirm: async () => answer, prompt: async () => undefined });
  expect(await commitMidiEdit(withoutOboe())).toBe(false);
  // After a no, the MIDI is the same object, the annotation is there and the history hasn't moved.
  expect([transport.midiSource, annotations.annos.length, Velmora.historyIndex]).toEqual([midiSource, 1, 0]);
  answer = true;
  expect(await commitMidiEdit(withoutOboe())).toBe(true);
  expect(annotations.annos).toEqual([]);
  end();
});
