import { beforeEach, expect, test } from "vitest";
import { buildPianoRollData, modelOfText } from "../editing/model-cache";
import { type GatePage, openSourceGate } from "../editing/source-gate";
import type { EditableModel, ModelNote } from "../model/model-types";
import { beatToTime } from "../model/tempo-map";
import { documentState } from "../state/document";
import { pianoRoll } from "../state/piano-roll";
import { transport } from "../state/transport";
import { Velmora } from "../state/velmora";
import { commitNotes } from "./commit-notes";

let text: string;
const nothing = () => {};
const page: GatePage = {
  text: () => text,
  replaceText(next) {
    text = next;
  },
  stopAudio: nothing,
  recordProjectHistory: nothing,
  remapAnnotationAnchors: nothing,
  replaceAnnotations: nothing,
  renderCurrentView: nothing,
  commitMidiEdit: async () => false,
};

function open(music: string): void {
  text = `X:1\nL:1/4\nK:C\n${music}\n`;
  Velmora.cache = undefined;
  pianoRoll.prData = undefined;
}

beforeEach(() => {
  openSourceGate(page);
  transport.playbackSource = "abc";
  documentState.editor = { getValue: () => text } as typeof documentState.editor;
});

const noteAt = ({ notes }: EditableModel, index: number): ModelNote => {
  const note = notes[index];
  if (!note) throw new Error(`No note ${index}`);
  return note;
};

/** Beat, pitch and volume of each note. */
const heard = () =>
  modelOfText(text).notes.map((note) => [note.beat, note.midi, Math.round(note.velocity * 127)]);

test.each([
  // A bar's first beat is played louder than its third.
  [
    "a note moved onto a stronger beat",
    "C z E z|",
    1,
    0,
    [
      [0, 60, 105],
      [0, 64, 105],
    ],
  ],
  [
    "a note moved where nothing rests",
    "C z E z|",
    1,
    3,
    [
      [0, 60, 105],
      [3, 64, 95],
    ],
  ],
])("%s is written", async (_, music, index, beat, expected) => {
  open(music);
  const isWritten = await commitNotes((data) => {
    const note = noteAt(data, index);
    note.time = beatToTime(beat, data.tempoMap);
    return { arrived: [note], selected: [note] };
  });
  expect(isWritten).toBe(true);
  expect(heard()).toEqual(expected);
  expect([...pianoRoll.prSelectedNotes]).toMatchObject([{ midi: 64, beat }]);
});

test("edits wait for one that asks the user, and then change the music of that moment", async () => {
  open("C D|");
  const midi = () => ({ ...buildPianoRollData(), source: "midi" as const });
  const seen: EditableModel[] = [];
  let answer = nothing;
  openSourceGate({
    ...page,
    async commitMidiEdit(data) {
      seen.push(data);
      await new Promise<void>((resolve) => {
        answer = resolve;
      });
      pianoRoll.prData = midi();
      return true;
    },
  });
  pianoRoll.prData = midi();
  const change = () => ({});
  const edits = [commitNotes(change), commitNotes(change)];
  expect(seen).toHaveLength(1);
  answer();
  await edits[0];
  await Promise.resolve();
  answer();
  await edits[1];
  expect(seen).toHaveLength(2);
  expect(seen[1]).not.toBe(seen[0]);
});
