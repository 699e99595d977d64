// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { playedMidi } from "./export";
import { MidiFile } from "./midi-file";
import { readMidi } from "./read";
import { writeMidi } from "./write";

// One beat at 120 and then 60 goes through `playedMidi`, `writeMidi` and `readMidi`. The asked
// tempo of 240 is twice the 120 of the start, so both tempos double: 240, and 120 from tick 480.
test("a working MIDI is written as it is played: tempo, swing, mixer and drums", () => {
  const midi = new MidiFile();
  midi.header.tempos = [{ ticks: 480, bpm: 60 }];
  for (const channel of [0, 1, 9]) {
    const track = midi.addTrack();
    track.channel = channel;
    track.pitchBends = [{ ticks: 0, time: 0, value: 0.5 }];
    for (const ticks of [0, 240]) track.addNote({ midi: 60, ticks, durationTicks: 240, velocity: 0.5 });
  }
  midi.refreshTiming();
  const played = playedMidi(midi, {
    tempo: 240,
    swing: 75,
    // Track 0 gets 0.5 × 0.001, which still has to come out as the lowest audible velocity, 1/127.
    // Track 1 is mute. Track 2 falls back to 1, so that only the drum switch can empty it.
    gainOf: (track) => [0.001, 0][track] ?? 1,
    drums: false,
  });
  const { header, tracks } = readMidi(writeMidi(played));
  // Without a tempo of its own the first beat has 120.
  expect(header.tempos).toEqual([
    { ticks: 0, bpm: 240 },
    { ticks: 480, bpm: 120 },
  ]);
  // Swing of 75 moves the off-beat from tick 240 to 0.75 × 480 = 360.
  expect(
    tracks.map(({ notes }) => notes.map((note) => [note.ticks, note.durationTicks, note.velocity])),
  ).toEqual([
    [
      [0, 360, 1 / 127],
      [360, 120, 1 / 127],
    ],
    [],
    [],
  ]);
  expect(tracks[1]?.pitchBends).toMatchObject([{ value: 0.5 }]);
});
