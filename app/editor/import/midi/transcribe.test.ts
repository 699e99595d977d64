/*
 * Checks that music survives the way from MIDI to ABC. Files are built from ticks, turned into
 * bytes by writeMidi and given to transcribeMidi; the notes of the ABC's model must then sound
 * like those that midiNotesToModel finds in the same file. Further tests look at the last bar, the
 * choice of tracks, the reported stages and, straight through cleanupImportedMidi, at what becomes
 * of silent tracks.
 */
import { expect, test } from "vitest";
import { midiNotesToModel } from "../../model/midi-model";
import type { MusicModel } from "../../model/model-types";
import { MidiFile } from "./midi-file";
import { cleanupImportedMidi } from "./prune-tracks";
import { transcribeMidi } from "./transcribe";
import { writeMidi } from "./write";

/** Notes of a track as [pitch, first tick, length]. */
type Notes = readonly [midi: number, ticks: number, durationTicks: number][];

/**
 * Notes all get velocity 100/127, and tracks without a channel share channel 0. The name "File" is
 * expected as the title wherever a test gives none.
 */
function fileOf(
  tracks: readonly { name?: string; channel?: number; program?: number; notes: Notes }[],
  ppq = 480,
): MidiFile {
  const midi = new MidiFile();
  midi.header.ppq = ppq;
  midi.header.name = "File";
  for (const { name = "", channel = 0, program = 0, notes } of tracks) {
    const track = midi.addTrack();
    Object.assign(track, { name, channel, instrument: { number: program, name: "" } });
    for (const [pitch, ticks, durationTicks] of notes) {
      track.addNote({ midi: pitch, ticks, durationTicks, velocity: 100 / 127 });
    }
  }
  return midi;
}

/**
 * Replaces the key signatures of the given file and returns that same file. A key is named after
 * its signature's major key, so "C" with "minor" means A minor, without signs.
 */
function withKeys(midi: MidiFile, ...keys: readonly [ticks: number, key: string, scale: string][]): MidiFile {
  midi.header.keySignatures = keys.map(([ticks, key, scale]) => ({ ticks, key, scale }));
  return midi;
}

/** Tracks and voices don't count: overlapping notes are written in voices of their own. */
const heard = ({ notes }: Pick<MusicModel, "notes">) =>
  notes
    .map(({ midi, time, duration, program, isDrums = false, velocity }) =>
      [midi, time.toFixed(5), duration.toFixed(5), isDrums || program, velocity.toFixed(3)].join(" "),
    )
    .sort();

/**
 * Four quarter notes from tick 0 to 1920, one full bar of 4/4.
 */
const scale: Notes = [60, 62, 64, 65].map((midi, place) => [midi, place * 480, 480]);

// The triplets last 160 ticks, a third of 480, and start at 1600, 1760, 1920 and 2080, so the
// third falls on the bar line. In the finest ticks, each note starts 9607 after the one before, 7
// further off the beat each time, while the lengths shrink from 9001 to 8962.
test.each<[string, MidiFile]>([
  ["a scale", fileOf([{ notes: scale }])],
  [
    "triplets over a bar line",
    fileOf([{ notes: [0, 1, 2, 3].map((place) => [60, 1600 + place * 160, 160]) }]),
  ],
  ["notes held while others move", fileOf([{ notes: [[48, 0, 1920], ...scale, [60, 240, 960]] }])],
  [
    "what somebody has played",
    fileOf([
      {
        notes: [
          [60, 7, 471],
          [62, 483, 466],
          [67, 490, 1003],
        ],
      },
    ]),
  ],
  [
    "what was recorded in the finest ticks",
    fileOf(
      [{ notes: Array.from({ length: 40 }, (_, place) => [60, place * 9600 + place * 7, 9001 - place]) }],
      9600,
    ),
  ],
  [
    "drums beside a bass",
    fileOf([
      {
        channel: 9,
        notes: [
          [36, 0, 120],
          [42, 0, 120],
          [38, 480, 120],
        ],
      },
      { channel: 1, program: 32, notes: [[36, 0, 960]] },
    ]),
  ],
  [
    "drums in a key with signs",
    withKeys(
      fileOf([
        {
          channel: 9,
          notes: [
            [42, 0, 480],
            [41, 480, 480],
            [42, 960, 480],
          ],
        },
      ]),
      [0, "D", "major"],
      [960, "F", "major"],
    ),
  ],
  [
    "a change to the relative key inside a bar",
    withKeys(
      fileOf([
        {
          notes: [
            [66, 0, 480],
            [67, 480, 480],
            [65, 960, 960],
          ],
        },
      ]),
      [0, "C", "major"],
      [960, "C", "minor"],
    ),
  ],
])("%s is written note by note", (_, midi) => {
  const { abcModel, metrics, cleanupInfo } = transcribeMidi({
    bytes: writeMidi(midi),
    configs: [],
    title: "",
  });
  // Both sides are sorted lines with seconds rounded to five places and velocity to three, so the
  // order of notes doesn't matter. A drum note is compared without its program.
  expect(heard(abcModel)).toEqual(heard(midiNotesToModel(midi)));
  expect(abcModel).toMatchObject({ title: "File", index: 0 });
  expect(metrics.notes).toBe(abcModel.notes.length);
  expect(cleanupInfo.removed).toEqual([]);
});

test("a file that ends a little behind its last note gets no further bar", () => {
  const midi = fileOf([{ notes: scale }]);
  // The notes end at 1920 and the file half a bar later; that rest must not show up as a second
  // bar.
  for (const track of midi.tracks) track.endOfTrackTicks = 2880;
  const { abc } = transcribeMidi({ bytes: writeMidi(midi), configs: [], title: "" });
  expect(abc).toMatch(/\nC D E F \|]\n$/);
});

test("tracks that are empty or unwanted are left out, and the stages are told in order", () => {
  const midi = fileOf([
    { name: "Silent", notes: [] },
    { name: "Left out", channel: 1, notes: scale },
    { name: "Piano", channel: 2, notes: scale },
  ]);
  const stages: [string, number][] = [];
  const { abc, midiJSON, cleanupInfo } = transcribeMidi(
    { bytes: writeMidi(midi), configs: [{}, { include: false }, { handsSplit: "60" }], title: "100 %" },
    (stage, percent) => stages.push([stage, percent]),
  );
  // A percent sign begins a comment in ABC, hence the backslash. The split at 60 gives only a
  // right hand, as 60, the lowest note, belongs to it.
  expect(abc.match(/^[TV]:.*/gm)).toEqual(["T:100 \\%", 'V:1 name="Piano (RH)" clef=treble rhythm=exact']);
  expect(JSON.parse(JSON.stringify(midiJSON))).toMatchObject({
    tracks: [{ name: "Piano", handsSplit: "60" }],
  });
  // Places in the file as it came in, not among the tracks that are left.
  expect(cleanupInfo.removed).toEqual([
    { index: 0, name: "Silent", empty: true },
    { index: 1, name: "Left out", empty: false },
  ]);
  expect(stages).toEqual([
    ["Preparing tracks", 10],
    ["Transcribing MIDI", 20],
    ["Checking ABC", 75],
  ]);
  expect(() =>
    transcribeMidi({
      bytes: writeMidi(midi),
      configs: midi.tracks.map(() => ({ include: false })),
      title: "",
    }),
  ).toThrow("No selected tracks");
});

test("a silent track leaves its controllers to its channel, and its length to the file", () => {
  const midi = fileOf([{ notes: [] }, { channel: 3, notes: scale }, { notes: scale }, { notes: [] }]);
  // Both lack notes and sit on channel 0, but only the last is excluded by its config, so only the
  // first may pass anything on.
  const [silent, , , unwanted] = midi.tracks;
  for (const track of [silent, unwanted]) {
    if (track) {
      track.controlChanges = { 7: [{ number: 7, ticks: 5, time: 0, value: 1 }] };
      track.pitchBends = [{ ticks: 9, time: 0, value: 1 }];
      track.endOfTrackTicks = track === silent ? 9000 : 10_000;
    }
  }
  const { midi: pruned, configs, trackMap } = cleanupImportedMidi(midi, [{}, {}, {}, { include: false }]);
  expect(trackMap).toEqual([1, 2]);
  expect(configs).toEqual([{ include: true }, { include: true }]);
  // Track 2 is alone on channel 3 and inherits no controllers, but as the first one left it takes
  // the length: 9000, since the unwanted track's 10,000 doesn't count. Track 3 shares channel 0
  // with the silent track and gets its controllers. The numbers in the names are those of the old
  // places.
  expect(pruned.tracks).toMatchObject([
    { name: "Track 2", channel: 3, controlChanges: {}, pitchBends: [], endOfTrackTicks: 9000 },
    { name: "Track 3", controlChanges: { 7: [{ ticks: 5 }] }, pitchBends: [{ ticks: 9 }] },
  ]);
  // Pruning works on a copy, so the input still has its four tracks.
  expect(midi.tracks).toHaveLength(4);
});
