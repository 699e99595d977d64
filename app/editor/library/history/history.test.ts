// @vitest-environment happy-dom
import { beforeEach, expect, test } from "vitest";
import { connectTestServices } from "../../../../test/services";
import { textPane } from "../../../../test/text-pane";
import {
  chooseTempo,
  getABCModel,
  markProjectDirty,
  prTrackVisibility,
  setVoiceVol,
  showTrack,
  toggleVoiceMute,
  voiceState,
  voiceStates,
} from "../../editing";
import { events } from "../../platform";
import { handleSourceChange } from "../../shell";
import { ABCLoop, setPlaybackSource } from "../../sound";
import { annotations } from "../../state/annotations";
import { documentState } from "../../state/document";
import { followState } from "../../state/follow";
import { Velmora } from "../../state/velmora";
import {
  defineDocumentPart,
  historyState,
  installLibrary,
  libraryServices,
  loadDocument,
  projectSnapshot,
  recordProjectHistory,
  redoProject,
  undoProject,
} from "../index";
import { storageRevisions } from "../store/records";

const BOOK = "X:1\nT:Reel\nL:1/4\nK:D\nDEFG|ABcd|\n\nX:2\nT:Jig\nL:1/4\nK:G\nGABc|dcBA|\n";

const pane = textPane(BOOK);
// Whatever is inserted into this pane goes through the shell's own change handler, so the tests
// type as a user would instead of setting the text of the project.
pane.onChange(handleSourceChange);
documentState.editor = pane;
connectTestServices({ library: libraryServices });
installLibrary();

const steps = () => [historyState().undo, historyState().redo];

/**
 * Letters go in one at a time, so that joining them into one step is left to the history. `place`
 * must occur in the text, and its first occurrence counts: an indexOf of -1 would put the cursor
 * near the start without an error.
 */
function typeBehind(place: string, text: string): void {
  const cursor = pane.position(pane.getValue().indexOf(place) + place.length);
  pane.select([{ anchor: cursor, head: cursor }]);
  for (const letter of text) pane.insert(letter);
}

beforeEach(() => {
  // Each test starts from the same book, stored under id 4 at revision 3; later checks look for
  // both numbers.
  loadDocument({ abc: BOOK, storageRevision: 3 }, 4);
});

test("typed text is undone and made again at once, and the document is as clean as it was", () => {
  const { openDocument } = documentState;
  typeBehind("DEFG", " A");
  // Two letters were inserted, yet they count as one step, which is still open.
  expect(historyState()).toEqual({ undo: 1, redo: 0, pendingText: true });
  // These two choices come after the typing and belong to the view. The checks below expect them
  // to outlast both the undo and the redo.
  showTrack(0, false);
  followState.prefs.voices[1] = "voice";

  expect(undoProject()).toBe(true);
  expect([pane.getValue(), Velmora.dirty, steps()]).toEqual([BOOK, false, [0, 1]]);
  // As before the first letter.
  expect(pane.selections()[0]?.head).toEqual({ line: 4, ch: 4 });
  expect(undoProject()).toBe(false);

  expect(redoProject()).toBe(true);
  // replace changes only the first "G|", which is the one in the first tune where the text was
  // typed.
  expect([pane.getValue(), Velmora.dirty, steps()]).toEqual([BOOK.replace("G|", "G A|"), true, [1, 0]]);
  expect([documentState.openDocument, storageRevisions.get(4)]).toEqual([openDocument, 3]);
  expect(prTrackVisibility()).toEqual({ 0: false });
  expect(projectSnapshot().follow?.voices).toEqual({ 1: "voice" });

  undoProject();
  // Typing after an undo drops the step that could have been made again, so the counts go from 0
  // and 1 to 1 and 0.
  typeBehind("ABcd", "z");
  expect(steps()).toEqual([1, 0]);
});

test.each<[what: string, steps: number, edit: () => void]>([
  ["the mixer shows a voice", 0, () => voiceState(0)],
  [
    "three voices are muted at a stroke",
    1,
    () => {
      // The three changes come without a pause between them, and together they may make only one
      // step.
      for (const voice of [0, 1, 2]) toggleVoiceMute(voice);
    },
  ],
  ["a mark is drawn elsewhere with its note", 0, () => changeMark({ x: 50 })],
  [
    "a mark says something else",
    1,
    () => {
      changeMark({ text: "forte" });
      markProjectDirty();
    },
  ],
  [
    "a highlight is drawn in a narrower pane, and another voice is followed",
    0,
    () => {
      changeMark({ width: 20 });
      events.scoreIndex.fire();
      followState.prefs.voices[0] = "voice";
      markProjectDirty();
    },
  ],
  [
    "another voice is followed",
    0,
    () => {
      followState.prefs.voices[0] = "voice";
      markProjectDirty();
    },
  ],
  ["the loop has one end", 0, () => ABCLoop.setPoint("a", 2)],
  ["the loop has both ends", 1, () => ABCLoop.setBeats(2, 4)],
])("%s: steps to undo %i", async (_, count, edit) => {
  // Character 26 of the book is the A that opens the second bar: 21 characters of header, then the
  // five of "DEFG|".
  const mark = { id: 1, type: "text", text: "dolce", x: 1, y: 1, size: 14, color: "#333333" } as const;
  const anchor = { start: 26, dx: 0, dy: 0 };
  loadDocument({ abc: BOOK, annos: [{ ...mark, auto: false, tuneIndex: 0, anchor }] });
  edit();
  // Lets work that the edit put off to a microtask run before the history is asked to record.
  await Promise.resolve();
  recordProjectHistory();
  expect(steps()).toEqual([count, 0]);
});

/**
 * Puts changed copies in a new list, so the earlier marks stay as they were for any comparison. It
 * doesn't mark the project as changed; the cases that need this do it themselves.
 */
function changeMark(changes: object): void {
  annotations.annos = annotations.annos.map((mark) => ({ ...mark, ...changes }));
}

test("what went with the choice of another tune doesn't come back with an undo, nor is it unsaved", () => {
  const playbackLoop = { startBeat: 1, endBeat: 3, count: 0, enabled: true, tuneIndex: 0 };
  loadDocument({ abc: BOOK, playbackLoop, tempoOverride: 90 });
  // These three lines stand for the choice of the second tune: the index moves, the tempo of 90 is
  // dropped, and the loop is told to follow. The typing after them is the only step to undo, and
  // "GABc" occurs only in the second tune.
  Velmora.tuneIndex = 1;
  Velmora.tempoOverride = undefined;
  ABCLoop.followMusic();
  typeBehind("GABc", "d");
  undoProject();
  expect(projectSnapshot()).toMatchObject({
    tuneIndex: 1,
    tempoOverride: null,
    playbackLoop: { endBeat: null },
  });
  expect([steps(), Velmora.dirty]).toEqual([[0, 1], false]);
});

test("an undo leaves the levels of the tunes that aren't shown", async () => {
  // Each piece ends in a line break, and the join adds another, which gives the empty line that
  // parts two tunes in ABC.
  const [duet, solo] = ["V:1\nC|\nV:2\nE|\n", "V:3\nG|\n"].map((music) => `X:1\nL:1/4\nK:C\n${music}`);
  const showTune = (tune: number) => {
    Velmora.tuneIndex = tune;
    // The model is asked for at once, so that the voice numbers used next count within the tune
    // just chosen: voice 0 is then the solo's only voice.
    getABCModel();
  };
  loadDocument({ abc: `${duet}\n${solo}` });
  setVoiceVol(1, 30);
  await Promise.resolve();
  showTune(1);
  setVoiceVol(0, 70);
  await Promise.resolve();
  // The first G in the text is the solo's note, so the edit is in the tune that is shown. Its undo
  // must leave both the 70 set just before and the 30 of the duet's second voice.
  typeBehind("G", "A");
  undoProject();
  expect(voiceStates()[0]?.vol).toBe(70);
  showTune(0);
  expect(voiceStates()[1]?.vol).toBe(30);
});

test("a tempo that went with the playback source is no step: an undo takes back the edit before", async () => {
  chooseTempo(90);
  markProjectDirty();
  await Promise.resolve();
  typeBehind("DEFG", " A");
  // Closes the step of the typing before the source changes. If that change made a step of its
  // own, the single undo below would take it back instead, and " A" would still be in the text.
  recordProjectHistory();
  setPlaybackSource("abc");
  markProjectDirty();
  await Promise.resolve();
  undoProject();
  expect(pane.getValue()).toBe(BOOK);
});

test("a project that can't be taken over whole leaves the open one as it is", () => {
  typeBehind("DEFG", " A");
  // The time of the snapshot is set to 0 on both sides, as it may differ between two snapshots of
  // the same project.
  const before = { ...projectSnapshot(), updatedAt: 0 };
  defineDocumentPart({
    field: "audioAnalysis",
    kind: "music",
    write: () => undefined,
    // Fails only when a project brings something for this part, so the open project, which has
    // nothing there, can still be applied.
    apply(stored) {
      if (stored) throw new Error("Damaged");
    },
  });
  // The text and the tempo differ from those of the open project as well, so if either were taken
  // over before the failure, the comparison below would show it.
  expect(() => loadDocument({ ...before, abc: "X:1", tempoOverride: 50, audioAnalysis: {} })).toThrow(
    "Damaged",
  );
  expect({ ...projectSnapshot(), updatedAt: 0 }).toEqual(before);
  // The step typed at the start, the unsaved state and the id 4 are all still there.
  expect([steps(), Velmora.dirty, documentState.currentTuneId]).toEqual([[1, 0], true, 4]);
});
