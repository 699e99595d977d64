/*
 * Writes MIDI tracks as text, reads the text back and checks that each voice finds the track it
 * came from. The names are chosen to collide: quotes, a shared word, a hand in the name.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "./from-abc/build-abc-model";
import { midiNotesToModel } from "./midi-model";
import { guessTracks } from "./voice-match";
import { writeModel } from "./writer/serialize";

const note = (midi: number, ticks: number, durationTicks: number) => ({
  ...{ midi, ticks, durationTicks, velocity: 0.8 },
  ...{ time: ticks / 960, duration: durationTicks / 960 },
});
/** Of four notes; the first two overlap, so that they need two voices. */
const part = (name: string, channel: number) => ({
  ...{ name, channel },
  notes: [note(72, 0, 960), note(76, 480, 960), note(40, 1440, 480), note(48, 1920, 480)],
});

// One track is left out and another is split into hands, so places of voices and tracks drift
// apart.
test("the voices of a transcription find their MIDI tracks, later by their names", () => {
  const parts = [part('Piano "1%"', 0), part("Piano", 1), part("", 2), part("Piano LH", 3), part("Drums", 9)];
  const midi = midiNotesToModel({ header: { ppq: 480, tempos: [], timeSignatures: [] }, tracks: parts });
  const hands = { handsSplit: "auto" };
  const { abc, voiceTracks } = writeModel(midi, { trackConfigs: [{}, hands, { include: false }, {}, {}] });
  // Adds a voice that no MIDI track stands behind, both to the layout line and at the end.
  const text = buildABCModel(`${abc.replace(/%%score.*/, "$& 11")}V:11 name="Descant"\nc4|\n`, 0);
  expect(text.tracks.map(({ name }) => name)).toEqual([
    ...["Piano '1%'", "Piano '1%' 2", "Piano (RH)", "Piano (RH) 2", "Piano (LH)"],
    ...["Piano LH", "Piano LH 2", "Drums", "Drums 2", "Descant"],
  ]);
  expect(voiceTracks).toEqual([0, 0, 1, 1, 1, 3, 3, 4, 4]);
  // The added voice must stay without a track instead of taking a near one.
  expect(guessTracks(midi.tracks, text.tracks)).toEqual([...voiceTracks, undefined]);
});
