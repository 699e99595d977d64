// @vitest-environment happy-dom
import { describe, expect, test } from "vitest";
import { textPane } from "../../../../test/text-pane";
import { buildPianoRollData, showTrack } from "../../editing";
import { cloneModelForEdit } from "../../model/editable-copy";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import type { ModelNote } from "../../model/model-types";
import { tempoMapFromEvents } from "../../model/tempo-map";
import { documentState } from "../../state/document";
import { type PianoRollEdit, pianoRoll } from "../../state/piano-roll";
import { timeToX } from "./coordinates";
import { hitTestNote, movedNotes, notesInRect, resizedNote } from "./drag";

/** 120 quarter notes a minute up to beat 4, then 60: a quarter lasts half a second, then a whole one. */
const TEMPO = tempoMapFromEvents([{ beat: 4, bpm: 60 }], 120);
const note: ModelNote = {
  ...{ beat: 0, endBeat: 1, time: 0, duration: 0.5, midi: 60, velocity: 0.8, track: 0, program: 0 },
};

/** Seconds and pitch; the first one is grabbed. */
function grab(...places: [time: number, duration: number, midi: number][]): PianoRollEdit {
  // All originals share one note object. That does no harm, since the drag functions calculate
  // from the `orig` values alone.
  const selectedOriginals = places.map(([origTime, origDuration, origMidi]) => ({
    ...{ note, origTime, origDuration, origMidi },
  }));
  const [grabbed] = selectedOriginals;
  if (!grabbed) throw new Error("Nothing to grab");
  // The first place is also spread over the edit itself, because the shift and the interval are
  // worked out from the grabbed note and then applied to all the selected ones.
  return { ...pianoRoll.prEditState, mode: "move", ...grabbed, selectedOriginals };
}

/** 80 pixels a second, 12 a semitone. */
const ZOOM = pianoRoll.prZoom;
const px = (seconds: number) => seconds * ZOOM.x;
/**
 * Upwards is negative in pixels: two semitones up are -24, which `movedNotes` turns back into 2
 * steps.
 */
const rows = (semitones: number) => -semitones * ZOOM.y;

describe("a drag", () => {
  // In the first case the note covers beats 2 to 3 and moves by 1.5. It then ends at beat 4.5,
  // half a beat into the slower tempo, and so lasts 0.75 s. In the block case the second note
  // starts at beat 1, so neither may move left by more than one beat, though the pointer asks for
  // two. The pitch below the grid survives because an interval of 0 skips the clamping.
  test.each([
    ["over a tempo change keeps its beats", grab([1, 0.5, 60]), px(0.75), 0, [[1.75, 0.75, 60]]],
    ["off the grid keeps its distance to it", grab([1.03, 0.5, 60]), px(0.11), 0, [[1.155, 0.5, 60]]],
    ["that is almost upright leaves the time alone", grab([1.03, 0.5, 60]), 3, rows(2), [[1.03, 0.5, 62]]],
    [
      "to the left stops as a block",
      grab([1, 0.5, 60], [0.5, 0.5, 64]),
      px(-1),
      0,
      [
        [0.5, 0.5, 60],
        [0, 0.5, 64],
      ],
    ],
    [
      "beyond the top stops each note by itself",
      grab([1, 0.5, 100], [1, 0.5, 107]),
      0,
      rows(5),
      [
        [1, 0.5, 105],
        [1, 0.5, 108],
      ],
    ],
    ["in time alone keeps a pitch below the grid", grab([1, 0.5, 12]), px(0.5), 0, [[1.5, 0.5, 12]]],
  ])("%s", (_, edit, dx, dy, expected) => {
    const moved = movedNotes(edit, { dx, dy, isFree: false }, ZOOM, TEMPO);
    expect(moved.map(({ time, duration, midi }) => [time, duration, midi])).toEqual(
      expected.map(([time = 0, duration = 0, midi]) => [
        expect.closeTo(time, 9),
        expect.closeTo(duration, 9),
        midi,
      ]),
    );
  });

  test("with Alt leaves the grid, and back at its start gives the very same numbers", () => {
    const edit = grab([0.1 + 0.2, 0.7 / 3, 60]);
    const at = (dx: number, isFree: boolean) => movedNotes(edit, { dx, dy: 0, isFree }, ZOOM, TEMPO)[0]?.time;
    expect(at(10, true)).toBeCloseTo(0.425);
    // 4 pixels are more than the 3 that count as upright, but only 0.1 beat, which rounds to no
    // step. The original number is then returned without a way through beats and back, so `toBe`
    // can ask for exact equality.
    expect(at(4, false)).toBe(0.1 + 0.2);
  });

  // The note starts at beat 2. Dragged past the start, its end stops at beat 2.25, the last step
  // that leaves a readable note: 0.125 s. One that is already a sixteenth has no whole step to
  // give up and keeps its length.
  test.each([
    ["over a tempo change", 1, px(0.5), 1.5],
    ["to the next step of the grid", 1, px(0.15), 1.25],
    ["past the start", 1, px(-3), 0.125],
    ["of a sixteenth", 0.125, px(-0.125), 0.125],
    ["by a hair", 1, 3, 1],
  ])("of a note's end %s", (_, duration, dx, expected) => {
    const length = resizedNote(grab([1, duration, 60]), { dx, dy: 0, isFree: false }, ZOOM, TEMPO);
    expect(length).toBeCloseTo(expected);
  });
});

test("the pointer meets the upper one of two notes, and a rectangle what it touches, in visible voices", () => {
  const abc = "X:1\nL:1/4\nV:1\nV:2\nK:C\n[V:1] C E G2|\n[V:2] C4|\n";
  documentState.editor = textPane(abc);
  const prData = buildPianoRollData();
  const roll = { ...pianoRoll, prData, prScroll: { x: 0, y: 500 } };
  const names = (...notes: (typeof note | undefined)[]) =>
    notes.map((found) => found && [found.track, found.midi]);
  // The row of C4 begins at (108 - 60) × 12 - 500.
  const [x, y] = [60, 80];
  // Both voices have a C4 here, and the one later in the list wins. Once its voice is hidden, the
  // other is met.
  expect(names(hitTestNote(roll, x, y))).toEqual([[1, 60]]);
  showTrack(1, false);
  expect(names(hitTestNote(roll, x, y))).toEqual([[0, 60]]);
  // Visibility is shared state, so the voice must be shown again before the rectangle is tried.
  showTrack(1, true);
  expect(hitTestNote(roll, x, y + 12)).toBeUndefined();
  const drawnBackwards = { startX: 130, startY: 90, endX: 100, endY: 10 };
  // The rectangle covers 0.5625 to 0.9375 s and pitches 58.8 to 65.5. That leaves out the first
  // voice's G at 67, and its C, which has ended by then. The long C4 counts although it began
  // earlier.
  expect(names(...notesInRect(roll, drawnBackwards))).toEqual([
    [1, 60],
    [0, 64],
  ]);
});

test("where a note follows another of its pitch, the pointer meets the one that lies there", () => {
  const prData = cloneModelForEdit(buildABCModel("X:1\nK:C\nCC|", 0));
  const roll = { ...pianoRoll, prData, prScroll: { x: 0, y: 500 } };
  const [first, second] = prData.notes;
  const [border, end] = [timeToX(second?.time ?? 0, roll), timeToX(prData.duration, roll)];
  // The tolerance of 0.02 s is 1.6 pixels at this zoom. Just before the border both notes are
  // near, yet the first wins because the time lies within it. One pixel after the end still meets
  // the second note, three pixels do not.
  const found = [border - 1, border + 1, end + 1, end + 3].map((x) => hitTestNote(roll, x, 80));
  expect(found).toEqual([first, second, second, undefined]);
});
