// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { connectTestServices } from "../../../test/services";
import { textPane } from "../../../test/text-pane";
import { buildPianoRollData, getABCModel } from "../editing";
import { installLibrary, libraryServices, loadDocument, undoProject } from "../library";
import type { EditableModel } from "../model/model-types";
import { beatToTime } from "../model/tempo-map";
import { documentState } from "../state/document";
import { pianoRoll } from "../state/piano-roll";
import { commitNotes, graphicDefaultVelocity, moveNotes } from "./commit-notes";
import { captureGridContext, restoreGridContext } from "./selection";

documentState.editor = textPane("");
const grids = { captureGridContext, restoreGridContext };
connectTestServices({ library: libraryServices, grids });
installLibrary();

/**
 * With `L:1/4` a plain letter lasts one beat, so places can be counted off the string: the E of "C
 * z E z|" is on beat 2.
 */
const open = (music: string) => loadDocument({ abc: `X:1\nL:1/4\nK:C\n${music}\n` });

/** Beat, pitch and volume of each note. */
const heard = () =>
  getABCModel().notes.map((note) => [note.beat, note.midi, Math.round(note.velocity * 127)]);

// Each row gives the beat that the E goes to and what must be heard then. It starts on beat 2 at
// volume 95, so 105 and 85 can only come from the new place.
test.each([
  // A bar's first beat is played louder than its third.
  [
    "onto a stronger beat gets as loud as what it meets",
    0,
    [
      [0, 60, 105],
      [0, 64, 105],
    ],
  ],
  [
    "where nothing rests keeps its volume",
    3,
    [
      [0, 60, 105],
      [3, 64, 95],
    ],
  ],
  [
    "off the beat gets as loud as its new place",
    1.5,
    [
      [0, 60, 105],
      [1.5, 64, 85],
    ],
  ],
])("a note moved %s, and undo selects it where it was", async (_, beat, expected) => {
  open("C z E z|");
  const data = buildPianoRollData();
  const moved = data.notes.filter(({ midi }) => midi === 64);
  // The moved notes are objects of this very copy. It must be the one on view before the commit,
  // or the edit would change notes that aren't written.
  pianoRoll.prData = data;
  pianoRoll.prSelectedNotes = new Set(moved);
  const isWritten = await commitNotes((edited) => {
    const to = { time: beatToTime(beat, edited.tempoMap) };
    return {
      arrived: moveNotes(
        edited,
        moved.map((note) => ({ note, to })),
      ),
      selected: moved,
    };
  });
  expect([isWritten, heard()]).toEqual([true, expected]);
  // Writing makes new note objects, so the selection is compared by pitch and beat, not by
  // identity.
  expect([...pianoRoll.prSelectedNotes]).toMatchObject([{ midi: 64, beat }]);
  undoProject();
  expect([...pianoRoll.prSelectedNotes]).toMatchObject([{ midi: 64, beat: 2 }]);
});

// No note begins at the beat that is asked for in these rows, so there is no neighbour to copy and
// the volume comes from the place. For "G|" that is beat 1, the first of the bar behind the
// pickup.
test.each([
  ["as loud as a bar's first behind a pickup", "G|", 1, 105],
  ["no louder within a bar that is longer than its meter", "CDEF z2|", 4, 95],
  ["no louder behind music without a meter", "M:none\nCDEF", 4, 95],
  ["as loud as the accent that stands there", "!p!C !accent!z|", 1, 75],
  ["as loud as can be where more is asked for", "[I:MIDI beat 200 150 130]C D|", 2, 127],
])("a new note is %s", (_, music, beat, volume) => {
  open(music);
  expect(graphicDefaultVelocity(buildPianoRollData(), beat, 0) * 127).toBeCloseTo(volume);
});

// In the first row the written volume equals the usual one, so only its text in front of the note
// gives it away. In the second a key change stands between them, and the difference from the
// place's volume tells.
test.each([
  ["where it was the usual one", "[I:MIDI vol 105]C z3|", 105],
  ["from farther in front", "[I:MIDI vol 50][K:G]C z3|", 50],
])("a volume that somebody has written goes along, also %s", (_, music, volume) => {
  open(music);
  const data = buildPianoRollData();
  // The new time matters: a note that stays where it began isn't among those given back.
  const moves = data.notes.map((note) => ({ note, to: { time: 1 } }));
  expect(moveNotes(data, moves).map(({ velocity }) => Math.round(velocity * 127))).toEqual([volume]);
});

test("edits wait for one that asks the user, and then change the music of that moment", async () => {
  open("C D|");
  const midi = () => ({ ...buildPianoRollData(), source: "midi" as const });
  const seen: EditableModel[] = [];
  let answer = () => {};
  const commitMidiEdit = async (data: EditableModel) => {
    seen.push(data);
    await new Promise<void>((resolve) => {
      answer = resolve;
    });
    pianoRoll.prData = midi();
    return true;
  };
  connectTestServices({ imports: { commitMidiEdit } });
  pianoRoll.prData = midi();
  // An empty edit still goes on to be written; giving nothing would end it before the question.
  const edits = [commitNotes(() => ({})), commitNotes(() => ({}))];
  // The first edit asks without delay, while the second waits for it to end.
  expect(seen).toHaveLength(1);
  answer();
  await edits[0];
  // The second question comes some turns later. `answer` belongs to it only once it has been
  // asked, so the test must wait before answering again.
  await expect.poll(() => seen.length).toBe(2);
  // The second edit must get the copy put in place after the first answer, not the one that was
  // there when it was called.
  expect(seen[1]).not.toBe(seen[0]);
  answer();
  expect(await edits[1]).toBe(true);
});
