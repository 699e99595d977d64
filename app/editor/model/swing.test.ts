import { expect, test } from "vitest";
import { encodeModelMidi } from "../import/midi/model-midi";
import { readMidi } from "../import/midi/read";
import { buildABCModel } from "./from-abc/build-abc-model";
import { midiNotesToModel } from "./midi-model";
import type { MusicModel } from "./model-types";
import { swingTime } from "./swing";

const modelOf = (music: string) => buildABCModel(`X:1\nM:4/4\nL:1/8\nQ:1/4=60\nK:C\n${music}`, 0);

/** The beats of the notes, marked where they begin late. */
const swung = (model: MusicModel) =>
  model.notes.map(({ beat, time }) => `${beat}${swingTime(time, model, 66) > time ? "*" : ""}`).join(" ");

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
