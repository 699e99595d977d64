/*
 * Checks which notes swing makes late and by how much. Short tunes become models, and swingTime at
 * 66 percent moves their start times. Some cases only mark the late notes, one group sends the
 * tune through MIDI bytes and back and expects the same marks, and the last group compares exact
 * seconds.
 */
import { expect, test } from "vitest";
import { encodeModelMidi } from "../import/midi/model-midi";
import { readMidi } from "../import/midi/read";
import { buildABCModel } from "./from-abc/build-abc-model";
import { midiNotesToModel } from "./midi-model";
import type { MusicModel } from "./model-types";
import { swingTime } from "./swing";

/**
 * At 60 quarters a minute a beat lasts one second, so the seconds from swingTime read as beats. An
 * unmarked letter is an eighth, half a beat.
 */
const modelOf = (music: string) => buildABCModel(`X:1\nM:4/4\nL:1/8\nQ:1/4=60\nK:C\n${music}`, 0);

/** The beats of the notes, marked where they begin late. */
const swung = (model: MusicModel) =>
  model.notes.map(({ beat, time }) => `${beat}${swingTime(time, model, 66) > time ? "*" : ""}`).join(" ");

// A star depends on the place within the quarter, not on the beat number: behind a pickup of one
// eighth, beat 0 is already the second half of a quarter and comes late.
test.each([
  ["behind a pickup", "G|cdef g4|", "0* 0.5 1* 1.5 2* 2.5"],
  ["each time that a pickup plays", "|:G|cdef g4:|", "0* 0.5 1* 1.5 2* 2.5 4.5 5 5.5* 6 6.5* 7"],
  ["in a first bar that somebody still writes", "CDE", "0 0.5* 1"],
  ["but not in a jig", "cd|[M:6/8]edc|", "0 0.5* 1 1.5 2"],
  ["nor in bars that quarters don't fill", "[M:3/8]cde|fga|", "0 0.5 1 1.5 2 2.5"],
])("the first of two notes is the long one %s", (_, music, beats) => {
  expect(swung(modelOf(music))).toBe(beats);
});

test.each(["G|cdef g4|", "GAB|cdef g4|", "[M:6/8]cd|edc def|"])(
  "a MIDI file of %s swings as the tune does",
  (music) => {
    const tune = modelOf(music);
    expect(swung(midiNotesToModel(readMidi(encodeModelMidi(tune))))).toBe(swung(tune));
  },
);

test.each([
  ["short notes make room", "GA/B/ G/A/B/c/|", "0 0.66 0.83 1 1.33 1.66 1.83"],
  ["a short triplet makes room", "G(3A/B/c/|", "0 0.66 0.77 0.89"],
  ["a grace note makes room", "G{B}A|", "0 0.66 0.83"],
  ["voices stay together", "[V:1]GA/B/|[V:2]E>F|", "0 0 0.66 0.83 0.83"],
  ["so do voices beside a trill", "[V:1]G!trill!A|[V:2]E>F|", "0 0 0.66 0.83"],
  ["short drums change nothing", "[V:1]E>F|[V:2][I:MIDI channel 10]CC/z/|", "0 0 0.66 0.75"],
  ["other rhythms stay", "(3GABG>A G3/A/|", "0 0.33 0.67 1 1.75 2 2.75"],
])("where a beat swings, %s", (_, music, beats) => {
  const model = modelOf(music);
  const starts = model.notes.map(({ time }) => swingTime(time, model, 66));
  expect(starts.map((start) => Number(start.toFixed(2))).join(" ")).toBe(beats);
});
