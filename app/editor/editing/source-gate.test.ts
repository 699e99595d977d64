// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from "vitest";
import { connectTestServices } from "../../../test/services";
import { textPane } from "../../../test/text-pane";
import type { ModelNote } from "../model/model-types";
import { samePerformance } from "../model/played-music";
import { documentState } from "../state/document";
import { pianoRoll } from "../state/piano-roll";
import { transport } from "../state/transport";
import { Velmora } from "../state/velmora";
import {
  documentText,
  editedCopy,
  getABCModel,
  invalidateMusic,
  knownABCModel,
  textChanged,
} from "./open-music";
import { commitPREdit, commitSourceTransaction } from "./source-gate";
import { syncTempoFromABC } from "./tempo";

/**
 * The header takes 14 characters (4 + 6 + 4), so the slice from 14 to 19 that the history stub
 * records is just the bar, CDEF|.
 */
const TUNE = "X:1\nL:1/4\nK:C\nCDEF|\n";
/**
 * Only the first note differs, an octave up. The length is the same, so the history slice still
 * fits.
 */
const HIGHER = TUNE.replace("CDEF", "cDEF");

/**
 * Shared by the stubs and the editor's listener; the order of its entries is what the tests
 * compare.
 */
let steps: string[] = [];

const step =
  (name: string) =>
  (...states: unknown[]) => {
    steps.push([name, ...states].join(" "));
  };

connectTestServices({
  transport: { stopAudio: step("stop") },
  score: {
    remapAnnotationAnchors: (before, after) => step("anchors")(before.notes.length, after.notes.length),
    replaceAnnotations: (list) => step("annotations")(list.length),
  },
  library: {
    // Written at the moment of the call, so an entry tells which text and which selected track the
    // history would have kept.
    recordProjectHistory: () =>
      step("history")(JSON.stringify(documentText().slice(14, 19)), pianoRoll.prSelectedTrack),
    updateTuneInfo: () => step("tune info")(Velmora.dirty),
  },
});

/**
 * The listener passes changes on to textChanged, so the music follows what the gate writes. The
 * log is emptied last, and opening itself leaves no steps.
 */
function open(text: string): void {
  const pane = textPane(text);
  pane.onChange((changes, writer) => {
    step("text")(writer);
    textChanged(changes, writer);
  });
  documentState.editor = pane;
  invalidateMusic();
  steps = [];
}

// These objects are module state and outlive a test. Playback starts on "midi" so that a switch to
// "abc" can be seen.
beforeEach(() => {
  Object.assign(Velmora, { revision: 0, tuneIndex: 0, dirty: false, tempoOverride: 90 });
  Object.assign(transport, { playbackSource: "midi" });
  pianoRoll.prSelectedTrack = 0;
  open(TUNE);
});

test("an accepted edit runs its steps once and in order, and its model serves the new text", () => {
  // The candidate has CRLF line ends, yet the result equals HIGHER, because the gate turns them
  // into plain line feeds before anything else. The metadata function selects track 4, the number
  // of notes.
  const isHigher = commitSourceTransaction(
    HIGHER.replaceAll("\n", "\r\n"),
    "Edit",
    (before, after) => after.notes.at(0)?.midi === (before.notes.at(0)?.midi ?? 0) + 12,
    (_, after) => ({ prSelectedTrack: after.notes.length }),
  );
  expect([isHigher, documentText()]).toEqual([true, HIGHER]);
  // History is recorded twice: before the text changes, with track 0, and after the settings are
  // applied, with track 4. Moving either call would store a mixed state.
  expect(steps).toEqual([
    "stop",
    'history "CDEF|" 0',
    "anchors 4 4",
    "text edit",
    "tune info true",
    'history "cDEF|" 4',
    "tune info true",
  ]);
  expect(knownABCModel()?.abc).toBe(HIGHER);
  expect([Velmora.revision, transport.playbackSource]).toEqual([1, "abc"]);
});

// The first candidate is valid but plays C an octave higher, so samePerformance says no. The
// second fails for its zero note length, before any comparison.
test.each([
  ["a check that says no", HIGHER, "Edit: musical postcondition failed. No source data was changed."],
  ["a text that isn't valid", `${TUNE}L:0/4\n`, "L: requires a positive note length"],
])("a refused edit changes nothing: %s", (_, candidate, message) => {
  // Both objects are changed in place, so a reference would always equal itself; the serialised
  // text keeps the earlier values.
  const before = JSON.stringify([Velmora, transport]);
  expect(() =>
    commitSourceTransaction(candidate, "Edit", (one, other) => samePerformance(one, other)),
  ).toThrow(message);
  expect([documentText(), steps]).toEqual([TUNE, []]);
  expect(JSON.stringify([Velmora, transport])).toBe(before);
});

test("the text as it was needs no edit", () => {
  // The check would refuse, but equal text returns before it is called.
  expect(commitSourceTransaction(TUNE, "Edit", () => false)).toBe(true);
  expect(steps).toEqual([]);
});

// The key "annos" alone stops the remapping of anchors, and an empty array is truthy, so the old
// annotations are replaced by none.
test("settings of the edit replace those of the page, an empty list of annotations as well", () => {
  pianoRoll.prSelectedTrack = 3;
  commitSourceTransaction(HIGHER, "Edit", undefined, {
    annos: [],
    prSelectedTrack: 2,
    tempoOverride: 70,
  });
  expect(steps).toContain("annotations 0");
  expect(steps).not.toContain("anchors 4 4");
  expect([pianoRoll.prSelectedTrack, Velmora.tempoOverride]).toEqual([2, 70]);
});

// TUNE and HIGHER have no Q: field, so the written tempo stays the same and 90 lasts. With
// Q:1/4=80 it differs, the override is cleared and 80 plays.
test.each([
  ["lasts through other edits", HIGHER, 90],
  ["gives way to a new written one", HIGHER.replace("K:", "Q:1/4=80\nK:"), undefined],
])("a practice tempo %s", (_, candidate, tempo) => {
  transport.playbackSource = "abc";
  // The last written tempo is kept in a module variable, so it is read from TUNE first; otherwise
  // the edit could be measured against the text of an earlier test.
  syncTempoFromABC();
  commitSourceTransaction(candidate, "Edit");
  expect([Velmora.tempoOverride, transport.currentTempo]).toEqual([tempo, tempo ?? 80]);
});

test("a text without a model can be replaced, but not compared", () => {
  open("X:1\nL:0/4\nK:C\nC|\n");
  // With a check, the failure to model the old text is passed on; without one the gate goes on
  // with no music before the edit.
  expect(() => commitSourceTransaction(TUNE, "Edit", () => true)).toThrow("L: requires");
  commitSourceTransaction(TUNE, "Edit");
  expect(documentText()).toBe(TUNE);
});

test("a model that the caller brings is taken only for this text and tune", () => {
  // The model brought here is that of the old text, so the gate must build its own for HIGHER.
  commitSourceTransaction(HIGHER, "Edit", undefined, {}, getABCModel());
  expect(knownABCModel()?.abc).toBe(HIGHER);
});

test("what a grid has changed in its copy is written; a copy that can't be written is dropped", async () => {
  // commitPREdit takes no argument: it reads the copy in pianoRoll.prData, so the note has to be
  // changed in place.
  const edit = (change: (note: ModelNote) => void) => {
    const [note] = editedCopy().notes;
    if (note) change(note);
    return commitPREdit();
  };
  const raised = edit((note) => {
    note.midi += 1;
  });
  // Checked before the await, because an edit of ABC is done when the call returns. C raised by
  // one semitone is written ^C.
  expect(documentText()).toBe(TUNE.replace("CDEF", "^CDEF"));
  expect(await raised).toBe(true);

  steps = [];
  vi.spyOn(console, "error").mockImplementation(() => {});
  const lost = edit((note) => {
    // The tune has a single voice, so track 7 can't be written.
    note.track = 7;
  });
  expect(await lost).toBe(false);
  expect(Velmora.lastError).toBe("Invalid note position or destination voice.");
  // The copy is gone and the views are refreshed, but nothing was stopped or recorded. "true" is
  // left from the first edit, which made the project dirty.
  expect([pianoRoll.prData, steps]).toEqual([undefined, ["tune info true"]]);
});
