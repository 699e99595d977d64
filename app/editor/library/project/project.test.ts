// @vitest-environment happy-dom
import { beforeEach, expect, test } from "vitest";
import { connectTestServices } from "../../../../test/services";
import { textPane } from "../../../../test/text-pane";
import { insABC } from "../../editing";
import { documentState } from "../../state/document";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import { installLibrary, libraryServices, loadDocument, projectSnapshot, validateProject } from "../index";
import { changeBetween, identityOf } from "./document";

/**
 * The tunes differ in title and key, so both show which one is active. `PROJECT` has to say "Jig"
 * and "G" because its `tuneIndex` is 1 and both are read from the text when written.
 */
const BOOK = "X:1\nT:Reel\nL:1/4\nK:D\nDEFG|ABcd|\n\nX:2\nT:Jig\nL:1/4\nK:G\nGABc|dcBA|\n";

/** Every field, each with another value than the default. */
const PROJECT = {
  application: "Velmora",
  schemaVersion: 2,
  version: 2,
  abc: BOOK,
  title: "Jig",
  key: "G",
  annos: [
    {
      id: 3,
      type: "text",
      text: "dolce",
      x: 10,
      y: 20,
      size: 14,
      color: "#333333",
      auto: false,
      tuneIndex: 0,
    },
    { id: 7, type: "breath", text: "", x: 1, y: 2, size: 20, color: "#aB0000", auto: true, tuneIndex: 1 },
  ],
  midi: { header: { ppq: 480 }, tracks: [] },
  playbackSource: "abc",
  tuneIndex: 1,
  sourceFormat: "midi",
  follow: { locked: false, enabled: false, voices: { 1: '["1",0]' } },
  cleanupInfo: { removed: [{ id: "2" }], retained: [] },
  abcDetached: true,
  originalMidi: "TVRoZA==",
  originalAsset: { name: "reel.mid", type: "audio/midi", data: "TVRoZA==" },
  voiceStates: { 0: { vol: 40, muted: true, solo: false } },
  renderOptions: {
    scale: 1.5,
    fontScale: 1,
    swing: 60,
    tablature: true,
    tabInstrument: "banjo",
    chordGrid: "none",
    responsive: false,
    staffwidth: 500,
  },
  tempoOverride: 90,
  updatedAt: 0,
  audioAnalysis: { notes: [1, 2] },
  playbackLoop: { startBeat: 1, endBeat: 5, count: 2, enabled: true, tuneIndex: 1 },
};

// The setup runs once, before the first document is loaded, and all tests share its state.
documentState.editor = textPane(BOOK);
connectTestServices({ library: libraryServices });
installLibrary();

// Loading gives every field that is absent its default, so a tempo or mixer of one test doesn't
// reach the next.
beforeEach(() => {
  loadDocument({ abc: BOOK });
});

test("a project is called after its book, else after the shown tune, which is one that the book has", () => {
  for (const [abc, title] of [
    [BOOK, "Jig"],
    [`T:Dances\n\n${BOOK}`, "Dances"],
  ] as const) {
    // 7 is within the range that the check admits, but the book has two tunes, so the last one,
    // index 1, is shown. A title in front of the first "X:" goes before that of the tune.
    loadDocument({ abc, tuneIndex: 7 });
    expect(projectSnapshot()).toMatchObject({ title, tuneIndex: 1 });
  }
});

test("a project with every field comes back from its file as it was, and counts as saved", () => {
  // The way through JSON gives what a file would give, and shares no object with `PROJECT`. 4 is
  // the id of the library record.
  loadDocument(validateProject(JSON.parse(JSON.stringify(PROJECT))), 4);
  const written = JSON.stringify(projectSnapshot());
  // The time is taken at writing, so any number will do.
  expect(JSON.parse(written)).toEqual({ ...PROJECT, updatedAt: expect.any(Number) });
  // `toEqual` ignores the order of keys, so the order in which the fields are written is compared
  // on its own.
  expect(Object.keys(JSON.parse(written))).toEqual(Object.keys(PROJECT));
  // An override is not just kept for the file: it has to reach the player.
  expect(transport.currentTempo).toBe(90);
  expect([Velmora.dirty, documentState.currentTuneId]).toEqual([false, 4]);

  // The next document takes nothing over.
  loadDocument({ abc: BOOK }, undefined, { clean: false });
  // None of these fields was in the input, so the values are defaults and not those of `PROJECT`.
  // A field whose `write` gives undefined is left out altogether.
  expect(projectSnapshot()).toMatchObject({ annos: [], tempoOverride: null, tuneIndex: 0, voiceStates: {} });
  expect(projectSnapshot()).not.toHaveProperty("audioAnalysis");
  expect([Velmora.dirty, documentState.currentTuneId]).toEqual([true, undefined]);
});

// Opening has to put the cursor at the first note of the shown tune. "GABc" occurs only in the
// second tune, so the replacement can't hit the first.
test("what is inserted into a document just opened goes to the music of its shown tune", () => {
  loadDocument({ abc: BOOK, tuneIndex: 1 });
  insABC("d");
  expect(documentState.editor?.getValue()).toBe(BOOK.replace("GABc", "dGABc"));
});

test("a project is the same wherever and whenever it was stored", () => {
  const project = validateProject(PROJECT);
  // Validated a second time, so that equality rests on content and not on shared objects. The
  // record's own fields belong to no part, and `updatedAt` is a "view", so none of them counts.
  const stored = { ...validateProject(PROJECT), id: 4, createdAt: 1, updatedAt: 2, storageRevision: 3 };
  const change = (changes: object) =>
    changeBetween(identityOf(project), identityOf({ ...stored, ...changes }));
  expect(change({})).toBeUndefined();
  expect(change({ abc: "X:1" })).toBe("music");
  // `PROJECT` has 90. The music is compared first, so "setting" also means that the music is
  // equal.
  expect(change({ tempoOverride: 91 })).toBe("setting");
});

/**
 * Has no id. In the case of equal names it follows a mark with id 2 and has to clash with it.
 */
const annotation = { type: "text", x: 1, y: 1 };

// Each row spoils one field of an otherwise empty project. "__proto__" comes from `JSON.parse`,
// because in an object literal it would set the prototype and leave no key to refuse. "A===" loses
// two signs as padding, and the "=" left in "A=" is no digit. "AAAAA" has no padding and five
// digits, one over a group of four, which can't make a byte.
test.each<[what: string, changes: object, message: string]>([
  ["a newer format", { version: 3 }, "Newer project format; not opened to avoid data loss"],
  ["a newer schema", { schemaVersion: 3 }, "Newer project format; not opened to avoid data loss"],
  ["no text", { abc: 5 }, "ABC source must be text"],
  ["a text that isn't valid", { abc: "L:1/0" }, "L: requires a positive note length"],
  ["no list of marks", { annos: null }, "Invalid annotations"],
  ["marks of one name", { annos: [{ ...annotation, id: 2 }, annotation] }, "Duplicate annotation identifier"],
  ["a mixer of something else", { voiceStates: { 12345: {} } }, "Invalid mixer"],
  ["a key that names no voice", JSON.parse('{"voiceStates":{"__proto__":{}}}'), "Invalid mixer"],
  ["too loud a voice", { voiceStates: { 1: { vol: 101 } } }, "Track volume: expected 0–100"],
  ["no tune of a book", { tuneIndex: 1.5 }, "Invalid active tune"],
  ["no tempo", { tempoOverride: 0 }, "Tempo override: expected 1–10000"],
  ["a file without a name", { originalAsset: { name: 1, data: "" } }, "Invalid original asset"],
  [
    "a file of other signs",
    { originalAsset: { name: "", data: "A===" } },
    "Invalid or oversized encoded file",
  ],
  ["half a file", { originalAsset: { name: "", data: "AAAAA" } }, "Invalid or oversized encoded file"],
])("a project with %s is refused", (_, changes, message) => {
  expect(() => validateProject({ abc: "", ...changes })).toThrow(message);
});

// With `text: "stored"` even "L:1/0", refused above, and a null character pass, and unknown fields
// such as `later` stay. The size limit still holds: 4000001 characters are one too many. "midi"
// falls back to "abc", as the project has no MIDI data.
test("what this application has stored is taken back, whatever its text", () => {
  const stored = { abc: "%%beginps\nL:1/0\0", createdAt: 7, later: true, playbackSource: "midi" };
  expect(validateProject(stored, { text: "stored" })).toMatchObject({ ...stored, playbackSource: "abc" });
  expect(() => validateProject({ abc: " ".repeat(4_000_001) }, { text: "stored" })).toThrow("4 million");
  expect(() => validateProject([stored])).toThrow("Project must be an object");
});
