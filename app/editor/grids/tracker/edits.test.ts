// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from "vitest";
import { connectTestServices } from "../../../../test/services";
import { textPane } from "../../../../test/text-pane";
import { documentText } from "../../editing";
import { installLibrary, libraryServices, loadDocument, undoProject } from "../../library";
import { documentState } from "../../state/document";
import { panels } from "../../state/panels";
import { tracker } from "../../state/tracker";
import { trackerInput } from "../../state/tracker-input";
import { Velmora } from "../../state/velmora";
import { captureGridContext, restoreGridContext } from "../selection";
import { buildTrackerData, openTrackerData } from "./data";
import { tkDeleteSelected, tkDuplicateSelected, tkEditVelocity } from "./edits";
import { enterTrackerNote, handleTrackerInputKey } from "./note-input";
import { ABCTrackerTools } from "./tools";
import { setTrackerStep } from "./tracker";

documentState.editor = textPane("");
// Connected once for all tests. Through the grid functions an undo can bring back the cursor and
// the selection, which tests below rely on.
connectTestServices({
  library: libraryServices,
  grids: { captureGridContext, restoreGridContext, buildTrackerData },
});
installLibrary();

const { transpose, copy, paste } = ABCTrackerTools;

/** Rows are eighths. */
function open(music: string): void {
  loadDocument({ abc: `X:1\nL:1/8\nK:C\n${music}\n` });
  // `openTrackerData` files the music by `tkStep` and keeps the result, so the step has to be set
  // before the first read.
  Object.assign(tracker, { tkStep: 8, tkCursorRow: 0, tkCursorTrack: 0 });
}

/**
 * Drops the three header lines that `open` writes and the empty string behind the final line
 * break.
 */
const music = () => documentText().split("\n").slice(3, -1).join(" ");

/** Selects the notes of a row. */
function select(row: number, track = 0): void {
  // Takes the notes from the current data, because an edit makes new objects. An empty cell
  // selects nothing.
  tracker.tkSelectedNotes = new Set(openTrackerData().notesByRow.get(`${row}_${track}`));
}

function cursor(row: number, track = 0): void {
  Object.assign(tracker, { tkCursorRow: row, tkCursorTrack: track });
}

beforeEach(() => {
  // Tests change both values, and the advance decides where the next typed note lands.
  Object.assign(trackerInput, { velocity: 105, advance: 1 });
});

// Name, music before, edit, music after. The same loop also undoes each edit and expects the first
// text again.
test.each<[string, string, () => Promise<boolean>, string]>([
  [
    "deletes a selection",
    "CDEF G4|",
    async () => {
      select(1);
      return tkDeleteSelected();
    },
    "Cz EF G4|",
  ],
  [
    "doubles a selection behind itself, as loud as what is there",
    "C2 E2 G4|",
    async () => {
      // C2 ends on row 2, so its double begins there and forms a chord with E.
      select(0);
      return tkDuplicateSelected();
    },
    "C2 [CE]2 G4|",
  ],
  [
    "doubles a note off the strong beat, as loud as its new place",
    "C z z2 z4|",
    async () => {
      select(0);
      return tkDuplicateSelected();
    },
    "CC z2 z4|",
  ],
  [
    "copies a note with the volume that it has of its own, and another without one",
    "C z z2 [I:MIDI vol 50]D z3|",
    async () => {
      // "all" needs no selection. Pasted at row 1, C moves from row 0 to 1 and D from row 4 to 5,
      // with D taking its volume along.
      await copy("all");
      cursor(1);
      return paste();
    },
    "CC z2 [I:MIDI vol 50]D[I:MIDI vol 50]D z2 |",
  ],
  ["sets the volume of a cell", "CDEF [GB]4|", () => tkEditVelocity(4, 0, 48), "CDEF [I:MIDI vol 48][GB]4|"],
  [
    "transposes a repeated note everywhere",
    "|:C2 E2 G4:|",
    async () => {
      // The repeat is written once, so the E chosen here changes in both passes.
      select(2);
      return transpose(1);
    },
    "|:C2 F2 G4:|",
  ],
  [
    "transposes everything but drums",
    "[V:1]C8|[V:2 clef=perc]D8|",
    () => transpose(1, "all"),
    "[V:1]^C8|[V:2 clef=perc]D8|",
  ],
  ["writes a typed note into an empty cell, a row long", "z8|", () => enterTrackerNote(62), "D z z2 z4 |"],
  ["gives a typed pitch to the note that is there", "C4 E4|", () => enterTrackerNote(62), "D4 E4|"],
  [
    "keeps a note that ends where the row begins that shows it",
    "C3/2D/ z6|",
    () => {
      // D begins at row 1.5, is shown on row 2 and ends exactly there. It no longer sounds at the
      // cursor, so a new note is written and D keeps its pitch.
      cursor(2);
      trackerInput.velocity = 100;
      return enterTrackerNote(64);
    },
    "C3/2D/ E z z4 |",
  ],
])("an edit %s, and can be undone", async (_, before, edit, after) => {
  open(before);
  expect(await edit()).toBe(true);
  expect(music()).toBe(after);
  undoProject();
  expect(music()).toBe(before);
});

test("typed notes follow each other, however fast, and undo brings the cursor back", async () => {
  open("z8|");
  trackerInput.advance = 2;
  // All three start before the first has finished. They have to take turns: otherwise they would
  // find the cursor on the same row.
  await Promise.all([60, 62, 64].map(enterTrackerNote));
  // Reads the data afresh on each call, since edits and undo replace it.
  const written = () => openTrackerData().base.notes.map(({ beat, midi }) => [beat, midi]);
  expect(written()).toEqual([
    [0, 60],
    [1, 62],
    [2, 64],
  ]);
  // Three notes, two rows each. Undo then returns to row 4, where the removed note was typed.
  expect(tracker.tkCursorRow).toBe(6);
  undoProject();
  expect([tracker.tkCursorRow, written()]).toEqual([
    4,
    [
      [0, 60],
      [1, 62],
    ],
  ]);
});

test("behind the music notes stand as far apart as the cursor advances, after an undo, too", async () => {
  open("C4|");
  // C4 fills rows 0 to 3, so row 4 is the first behind the music. With an advance of 3 the next
  // note stands on row 7, beat 3.5.
  cursor(4);
  trackerInput.advance = 3;
  for (const pitch of [60, 62]) await enterTrackerNote(pitch);
  undoProject();
  await enterTrackerNote(64);
  expect(openTrackerData().base.notes.map(({ beat, midi }) => [beat, midi])).toEqual([
    [0, 60],
    [2, 60],
    [3.5, 64],
  ]);
  // The cursor went on from row 7 to 10, and the grid grows to hold its row.
  expect([tracker.tkCursorRow, openTrackerData().rows]).toEqual([10, 11]);
  // Keys lead back there, and on through the bar that it opens.
  panels.viewMode = "tracker";
  trackerInput.mode = "write";
  // Typed on rows 10, 13 and 16, the last advance leading to row 20.
  for (const advance of [3, 3, 4]) {
    trackerInput.advance = advance;
    await enterTrackerNote(65);
  }
  const press = (code: string) => handleTrackerInputKey(new KeyboardEvent("keydown", { code }));
  for (const key of ["Home", "End"]) press(key);
  expect(tracker.tkCursorRow).toBe(20);
  for (let step = 0; step < 20; step++) press("ArrowDown");
  // Bars of eight rows follow the short first one, from rows 4, 12 and 20. Row 20 opens the last
  // of them, which ends at 28, and further presses stop there.
  expect(tracker.tkCursorRow).toBe(28);
  loadDocument({ abc: documentText().replace(/C4.*/, "C4|") });
  // Row 28 is out of reach of the shorter music and must not stretch its grid: four rows and the
  // one where C ends.
  expect(openTrackerData().rows).toBe(5);
});

test("behind the music rests are written by moving on, and undo comes back behind them", async () => {
  open("C8|C4|");
  cursor(12);
  panels.viewMode = "tracker";
  Object.assign(trackerInput, { mode: "write", velocity: 100 });
  const moveDown = () => handleTrackerInputKey(new KeyboardEvent("keydown", { code: "ArrowDown" }));
  moveDown();
  moveDown();
  await enterTrackerNote(60);
  // The cursor has to come back to row 14, two rows behind the music. From row 12 the next note
  // would follow C without the rest.
  undoProject();
  await enterTrackerNote(62);
  expect(music()).toBe("C8|C4 z2 D |");
  // No farther than the bar, however long the key is held.
  for (let press = 0; press < 20; press++) moveDown();
  // D on row 14 lies in the bar from row 8 to 16.
  expect(tracker.tkCursorRow).toBe(16);
});

// The numbers are the row behind the music and the end of the bar open there. After the pickup and
// one full bar, the third starts at row 10 and ends at 18; in 3/4 a bar has six rows, from 8 to
// 14.
test.each([
  ["behind a pickup", "G2|C8|C4|", 14, 18],
  ["in another meter", "C8|[M:3/4]C2|", 10, 14],
  ["behind a pickup alone", "G2|", 2, 10],
])("the cursor goes on to the end of a bar %s, and End leads back to the music", (_, music, last, end) => {
  open(music);
  panels.viewMode = "tracker";
  trackerInput.mode = "write";
  const press = (code: string) => handleTrackerInputKey(new KeyboardEvent("keydown", { code }));
  press("End");
  for (let step = 0; step < 20; step++) press("ArrowDown");
  // A jump of 16 rows from the end of the bar must not get past it either.
  press("PageDown");
  expect(tracker.tkCursorRow).toBe(end);
  press("End");
  expect(tracker.tkCursorRow).toBe(last);
});

test("the cursor keeps its place on a grid of other rows", () => {
  open("CDEFGABc|");
  cursor(5);
  // Each step starts from the row before it. Row 10 of sixteenths is beat 2.5, which rounds to row
  // 3 of quarters; from there beat 3 is row 24, so the half beat isn't recovered.
  for (const [step, row] of [
    [16, 10],
    [4, 3],
    [32, 24],
  ] as const) {
    setTrackerStep(step);
    expect(tracker.tkCursorRow).toBe(row);
  }
});

test("a melody is copied to another voice and tempo, an octave higher", async () => {
  open("Q:1/4=120\nV:1\nCDE2 z4|z8|\nV:2\nz8|[Q:1/4=60]z8|");
  tracker.tkSelectedNotes = new Set(openTrackerData().base.notes);
  await copy();
  // Row 8 is beat 4, where the slower tempo begins. Beats are kept, so the notes last twice as
  // many seconds.
  cursor(8, 1);
  expect(await paste()).toBe(true);
  // Works on the pasted notes because the paste has selected them.
  expect(await transpose(12)).toBe(true);
  const pasted = openTrackerData().base.notes.filter(({ track }) => track === 1);
  expect(pasted.map(({ beat, endBeat, midi }) => [beat, endBeat, midi])).toEqual([
    [4, 4.5, 72],
    [4.5, 5, 74],
    [5, 6, 76],
  ]);
  expect([...tracker.tkSelectedNotes]).toEqual(pasted);
});

test.each<[string, string, () => Promise<boolean>]>([
  ["No notes selected and the current cell is empty.", "z8|", () => transpose(1)],
  ["No notes selected and the current cell is empty.", "z8|", () => copy("track")],
  [
    "The transposed notes would exceed MIDI pitches 0–127. Nothing changed.",
    "[CEg''''']8|",
    () => transpose(12),
  ],
  ["Drums can't be transposed.", "V:1 clef=perc\nC8|", () => transpose(1)],
  [
    "Not enough destination voices. Add voices before pasting.",
    "V:1\nC8|\nV:2\nE8|",
    async () => {
      // The copy spans two voices. Pasted from the second, E would need a third.
      tracker.tkSelectedNotes = new Set(openTrackerData().base.notes);
      await copy();
      cursor(0, 1);
      return paste();
    },
  ],
  [
    "A note of the same pitch already overlaps this destination. Nothing pasted.",
    "C4 z4|",
    async () => {
      await copy();
      // C would sound from row 2 to 6, over the C that lasts until row 4.
      cursor(2);
      return paste();
    },
  ],
  [
    "This cell contains a chord; edit it in ABC or select notes explicitly",
    "[CE]8|",
    () => enterTrackerNote(60),
  ],
])("refused: %s", async (message, before, edit) => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  open(before);
  const written = documentText();
  expect(await edit()).toBe(false);
  // A refusal resolves to false instead of throwing, leaves its message in `lastError` and the
  // text exactly as it was.
  expect([Velmora.lastError, documentText()]).toEqual([message, written]);
});
