// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { connectTestServices } from "../../../test/services";
import { textPane } from "../../../test/text-pane";
import { installLibrary, libraryServices, loadDocument, projectSnapshot, validateProject } from "../library";
import { documentState } from "../state/document";
import { transport } from "../state/transport";
import "./document-parts";

// Checks how the import fields of a project are validated, loaded, written and shared between
// loads. The editor pane, the library services and the library are set up once, before either
// test, and the bare import of "./document-parts" is what defines the fields. The first test
// follows a MIDI from a loaded project through a snapshot and back. The table hands bad values to
// validateProject alone, so nothing is loaded there.
documentState.editor = textPane("X:1\nK:C\nC|\n");
connectTestServices({ library: libraryServices });
installLibrary();

/**
 * At 480 ticks a quarter and 60 quarters a minute, these 480 ticks last one second, hence the
 * duration of 1 below.
 */
const note = { midi: 60, ticks: 0, durationTicks: 480, velocity: 1 };
const midi = (change: object, bends: unknown = []) => ({
  header: { ppq: 480, tempos: [{ ticks: 0, bpm: 60 }] },
  tracks: [{ channel: 2, notes: [{ ...note, ...change }], pitchBends: bends }],
});

test("a project keeps its working MIDI, and undo shares it", () => {
  const project = validateProject({
    abc: "X:1\nK:C\nC|\n",
    playbackSource: "midi",
    midi: midi({}, undefined),
  });
  loadDocument(project);
  expect(transport.midiSource?.tracks[0]?.notes).toMatchObject([{ midi: 60, time: 0, duration: 1 }]);
  expect(transport.playbackSource).toBe("midi");
  const { midi: stored } = projectSnapshot();
  const { midiSource } = transport;
  // Two snapshots of an unchanged MIDI must give the very same object, not just an equal one.
  expect(projectSnapshot().midi).toBe(stored);
  loadDocument({ abc: "X:1\nK:C\nD|\n" });
  expect([transport.midiSource, transport.playbackSource]).toEqual([undefined, "abc"]);
  // The stored form leads back to the same MIDI object as before, though another document was
  // loaded in between.
  loadDocument({ ...project, midi: stored });
  expect(transport.midiSource).toBe(midiSource);
});

test.each<[string, object, string]>([
  ["no tracks", { midi: { header: {} } }, "Invalid working MIDI"],
  ["too many tracks", { midi: { header: {}, tracks: Array(1025).fill({}) } }, "Invalid working MIDI"],
  ["a note beyond the keyboard", { midi: midi({ midi: 128 }) }, "MIDI pitch: expected 0–127"],
  ["a note without a place", { midi: midi({ ticks: "x" }) }, "MIDI time: expected 0–86400"],
  ["a note without length", { midi: midi({ durationTicks: 0 }) }, "MIDI duration: expected 1e-7–86400"],
  ["bends that are no list", { midi: midi({}, "x") }, "Invalid MIDI pitch bends"],
  ["too high a bend", { midi: midi({}, [{ ticks: 0, value: 1.0001 }]) }, "Pitch-bend value: expected -1–1"],
  ["a broken file", { originalMidi: "A===" }, "Invalid or oversized encoded file"],
  ["a list of what was heard", { audioAnalysis: [1] }, "Invalid audio annotations"],
  ["too much of it", { audioAnalysis: { text: "x".repeat(2_000_000) } }, "Audio annotations exceed 2 MB"],
])("a project with %s is refused", (_, change, message) => {
  expect(() => validateProject({ abc: "", ...change })).toThrow(message);
});
