import { beforeEach, expect, test, vi } from "vitest";
import { cloneModelForEdit } from "../model/editable-copy";
import type { ModelNote } from "../model/model-types";
import { samePerformance } from "../model/played-music";
import { provide } from "../platform";
import { pianoRoll } from "../state/piano-roll";
import { transport } from "../state/transport";
import { Velmora } from "../state/velmora";
import { getABCModel, modelOfText, syncTempoFromABC } from "./model-cache";
import { commitPREdit, commitSourceTransaction, type GatePage, openSourceGate } from "./source-gate";

const TUNE = "X:1\nL:1/4\nK:C\nCDEF|\n";
const HIGHER = TUNE.replace("CDEF", "cDEF");

let text: string;
let steps: string[];

const step =
  (name: string) =>
  (...states: unknown[]) => {
    steps.push([name, ...states].join(" "));
  };

const page: GatePage = {
  text: () => text,
  replaceText(next) {
    step("text")(Velmora.loading ? "(loading)" : "");
    text = next;
    Velmora.revision += 1;
    Velmora.cache = undefined;
  },
  stopAudio: step("stop"),
  recordProjectHistory: () =>
    step("history")(JSON.stringify(text.slice(14, 19)), transport.voiceStates[0]?.vol),
  remapAnnotationAnchors: (before, after) => step("anchors")(before.notes.length, after.notes.length),
  replaceAnnotations: (list) => step("annotations")(list.length),
  renderCurrentView: step("draw"),
  commitMidiEdit: async () => false,
};
provide("library", { updateTuneInfo: () => step("dirty")(Velmora.dirty) });

beforeEach(() => {
  text = TUNE;
  steps = [];
  openSourceGate(page);
  Object.assign(Velmora, { cache: undefined, revision: 0, tuneIndex: 0, dirty: false, tempoOverride: 90 });
  Object.assign(transport, { voiceStates: {}, playbackSource: "midi" });
});

test("an accepted edit runs its steps once and in order, and its model serves the new text", () => {
  const isHigher = commitSourceTransaction(
    HIGHER.replaceAll("\n", "\r\n"),
    "Edit",
    (before, after) => after.notes.at(0)?.midi === (before.notes.at(0)?.midi ?? 0) + 12,
    (_, after) => ({ voiceStates: { 0: { vol: after.notes.length, muted: false, solo: false } } }),
  );
  expect([isHigher, text]).toEqual([true, HIGHER]);
  expect(steps).toEqual([
    "stop",
    'history "CDEF|" ',
    "anchors 4 4",
    "text (loading)",
    "dirty true",
    'history "cDEF|" 4',
    "draw",
  ]);
  expect(Velmora.cache?.abc).toBe(HIGHER);
  expect([Velmora.revision, Velmora.loading]).toEqual([2, false]);
  expect(transport.playbackSource).toBe("abc");
});

test.each([
  ["a check that says no", HIGHER, "Edit: musical postcondition failed. No source data was changed."],
  ["a text that isn't valid", `${TUNE}L:0/4\n`, "L: requires a positive note length"],
])("a refused edit changes nothing: %s", (_, candidate, message) => {
  const before = JSON.stringify([Velmora.revision, Velmora.dirty, Velmora.tempoOverride, transport]);
  expect(() =>
    commitSourceTransaction(candidate, "Edit", (one, other) => samePerformance(one, other)),
  ).toThrow(message);
  expect([text, steps]).toEqual([TUNE, []]);
  expect(JSON.stringify([Velmora.revision, Velmora.dirty, Velmora.tempoOverride, transport])).toBe(before);
});

test("the text as it was needs no edit", () => {
  expect(commitSourceTransaction(TUNE, "Edit", () => false)).toBe(true);
  expect(steps).toEqual([]);
});

test("settings of the edit replace those of the page, an empty list of annotations as well", () => {
  pianoRoll.prSelectedTrack = 3;
  commitSourceTransaction(HIGHER, "Edit", undefined, {
    annos: [],
    prSelectedTrack: undefined,
    tempoOverride: 70,
  });
  expect(steps).toContain("annotations 0");
  expect(steps).not.toContain("anchors 4 4");
  expect([pianoRoll.prSelectedTrack, Velmora.tempoOverride]).toEqual([undefined, 70]);
});

test.each([
  ["lasts through other edits", HIGHER, 90],
  ["gives way to a new written one", HIGHER.replace("K:", "Q:1/4=80\nK:"), undefined],
])("a practice tempo %s", (_, candidate, tempo) => {
  transport.playbackSource = "abc";
  syncTempoFromABC();
  commitSourceTransaction(candidate, "Edit");
  expect([Velmora.tempoOverride, transport.currentTempo]).toEqual([tempo, tempo ?? 80]);
});

test("a text without a model can be replaced, but not compared", () => {
  text = "X:1\nL:0/4\nK:C\nC|\n";
  expect(() => commitSourceTransaction(TUNE, "Edit", () => true)).toThrow("L: requires");
  commitSourceTransaction(TUNE, "Edit");
  expect(text).toBe(TUNE);
});

test("models that the caller brings are taken only for this text and tune", () => {
  const stale = getABCModel();
  commitSourceTransaction(
    HIGHER,
    "Edit",
    (before) => before.notes.length === 4,
    {},
    { before: stale, after: stale },
  );
  expect(Velmora.cache?.abc).toBe(HIGHER);
});

test("what a grid has changed in its copy is written; a copy that can't be written is dropped", async () => {
  const edit = (change: (note: ModelNote) => void) => {
    pianoRoll.prData = cloneModelForEdit(modelOfText(text));
    const [note] = pianoRoll.prData.notes;
    if (note) change(note);
    return commitPREdit();
  };
  const raised = edit((note) => {
    note.midi += 1;
  });
  expect(text).toBe(TUNE.replace("CDEF", "^CDEF"));
  expect(await raised).toBe(true);

  steps = [];
  vi.spyOn(console, "error").mockImplementation(() => {});
  const lost = edit((note) => {
    note.track = 7;
  });
  expect(await lost).toBe(false);
  expect(Velmora.lastError).toBe("Invalid note position or destination voice.");
  expect([pianoRoll.prData, steps]).toEqual([undefined, ["draw"]]);
});
