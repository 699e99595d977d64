/*
 * Builds small MIDI files in memory with the writer of midi-file, reads them back with readMidi
 * and compares what comes out. Tracks are mostly compared as short strings of name, channel,
 * program and notes, while controllers, bends and header entries are matched as objects. Several
 * refusal cases cut or change bytes of one valid file, so their offsets depend on its layout.
 */
import { type MidiEvent, writeMidi as writeEvents } from "midi-file";
import { expect, test } from "vitest";
import { readMidi } from "./read";

/** Events as [ticks since the last one, type, what it holds]. */
type Row = [deltaTime: number, type: MidiEvent["type"], data?: object];

/**
 * Ends each track with an end-of-track event in the same tick as its last row, so a trailing row
 * with a delay sets the track's length. Channel 0 is only a default: the row's data is spread
 * after it and wins.
 */
function fileOf(format: 0 | 1, ...tracks: Row[][]): Uint8Array {
  const events = tracks.map((rows) =>
    [...rows, [0, "endOfTrack"] as Row].map(
      ([deltaTime, type, data]) => ({ deltaTime, type, channel: 0, ...data }) as MidiEvent,
    ),
  );
  const header = { format, numTracks: tracks.length, ticksPerBeat: 480 };
  return Uint8Array.from(writeEvents({ header, tracks: events }));
}

const on = (after: number, noteNumber: number, channel = 0): Row => [
  after,
  "noteOn",
  { noteNumber, channel, velocity: 127 },
];
const off = (after: number, noteNumber: number, channel = 0): Row => [
  after,
  "noteOff",
  { noteNumber, channel, velocity: 0 },
];
const program = (after: number, programNumber: number, channel = 0): Row => [
  after,
  "programChange",
  { programNumber, channel },
];
const control = (after: number, controllerType: number, value: number, channel = 0): Row => [
  after,
  "controller",
  { controllerType, value, channel },
];

/** "name: channel program pitch@start+length …" */
const tracksOf = (bytes: Uint8Array) =>
  readMidi(bytes).tracks.map(
    ({ name, channel, instrument, notes }) =>
      `${name}: ${channel} ${instrument.number}${notes.map((note) => ` ${note.midi}@${note.ticks}+${note.durationTicks}`).join("")}`,
  );

// In the last case, 60 starts at ticks 0 and 10, 62 at 10, the ends fall at 20 and 30 and the
// controller at 100. The first end closes the note from 0, the second the one from 10, and 62 runs
// on to the end: 100 - 10 = 90 ticks.
test.each<[string, Uint8Array, string[]]>([
  [
    "one track with all channels falls apart by channel, in the order of their first events",
    fileOf(0, [
      [0, "trackName", { text: "Song" }],
      program(0, 40, 2),
      on(0, 36, 9),
      on(0, 60, 2),
      off(480, 36, 9),
      off(0, 60, 2),
    ]),
    ["Song: 2 40 60@0+480", ": 9 0 36@0+480"],
  ],
  [
    "an instrument that changes half-way gives two tracks, the first from the beginning",
    fileOf(1, [
      control(0, 7, 100),
      on(0, 60),
      off(10, 60),
      program(0, 5),
      program(0, 6),
      on(0, 61),
      off(5, 61),
    ]),
    [": 0 5 60@0+10", ": 0 6 61@10+5"],
  ],
  [
    "the conductor's track is none, an empty one is",
    fileOf(1, [[0, "trackName", { text: "Song" }]], [[0, "trackName", { text: "Silent" }]], [on(0, 60)]),
    ["Silent: 0 0", ": 0 0 60@0+1"],
  ],
  [
    "another track may choose the instrument",
    fileOf(1, [program(0, 73, 3)], [on(0, 60, 3), off(5, 60, 3)]),
    [": 3 73", ": 3 73 60@0+5"],
  ],
  [
    "of notes at one pitch the first ends first; what never ends lasts as long as the track",
    fileOf(1, [on(0, 60), on(10, 60), on(0, 62), off(10, 60), off(10, 60), control(70, 7, 0)]),
    [": 0 0 60@0+20 60@10+20 62@10+90"],
  ],
])("%s", (_, bytes, tracks) => {
  expect(tracksOf(bytes)).toEqual(tracks);
});

test("a later instrument begins with the controllers that are in force", () => {
  const [, later] = readMidi(
    fileOf(1, [
      program(0, 4),
      control(0, 7, 127),
      control(0, 10, 0),
      [0, "pitchBend", { value: -8192 }],
      on(0, 60),
      off(9, 60),
      program(0, 5),
      control(1, 10, 127),
      on(10, 61),
      off(5, 61),
    ]),
  ).tracks;
  // Program 5 gets its track at its first note, tick 20, so the volume and bend in force are
  // stamped there. Controller 10 changed at tick 10, after the program, and keeps that tick;
  // toMatchObject also compares array lengths, so a second entry would fail.
  expect(later).toMatchObject({
    controlChanges: { 7: [{ ticks: 20, value: 1 }], 10: [{ ticks: 10, value: 1 }] },
    pitchBends: [{ ticks: 20, value: -1 }],
    endOfTrackTicks: 25,
  });
});

test("tempos, meters and texts of all tracks are the song's", () => {
  const { header, tracks } = readMidi(
    fileOf(
      1,
      [
        [0, "trackName", { text: "Caf\xe9" }],
        [960, "setTempo", { microsecondsPerBeat: 666_667 }],
      ],
      [
        [0, "trackName", { text: "\xc3\xa9t\xc3\xa9\0" }],
        [0, "setTempo", { microsecondsPerBeat: 1_000_000 }],
        [0, "timeSignature", { numerator: 6, denominator: 8, metronome: 24, thirtyseconds: 8 }],
        [0, "keySignature", { key: -3, scale: 1 }],
        [960, "setTempo", { microsecondsPerBeat: 666_667 }],
        on(480, 60),
        [0, "lyrics", { text: "la" }],
        off(480, 60),
      ],
    ),
  );
  // Both tracks set 666,667 microseconds at tick 960, and one entry remains. The key is named
  // after the major key with the same signature, so three flats give Eb even though the scale is
  // minor.
  expect(JSON.parse(JSON.stringify(header))).toEqual({
    name: "Café",
    ppq: 480,
    tempos: [
      { ticks: 0, bpm: 60 },
      { ticks: 960, bpm: 90 },
    ],
    timeSignatures: [{ ticks: 0, timeSignature: [6, 8] }],
    keySignatures: [{ ticks: 0, key: "Eb", scale: "minor" }],
    meta: [{ ticks: 1440, type: "lyrics", text: "la" }],
  });
  expect(tracks[0]).toMatchObject({ name: "été" });
  // The note stands at tick 1440: 960 ticks are two beats at 60 per minute, 2 s, and the other 480
  // are one beat at 90, 2/3 s.
  expect(tracks[0]?.notes[0]?.time).toBeCloseTo(2 + 2 / 3);
});

test("a first track that plays among others tells the name of its instrument, not the song's", () => {
  const soprano: Row[] = [[0, "trackName", { text: "Soprano" }], on(0, 72), off(480, 72)];
  const nameOf = (...tracks: Row[][]) => readMidi(fileOf(1, ...tracks)).header.name;
  expect([nameOf(soprano), nameOf(soprano, [on(0, 60), off(480, 60)])]).toEqual(["Soprano", ""]);
});

const song = fileOf(1, [on(0, 60), off(480, 60)]);

// The header chunk takes bytes 0 to 13, with the time division at 12 and 13, the track's head 14
// to 21, its first delta 22 and its first status byte 23. Without its last five bytes, the track
// is shorter than the length in its head.
test.each([
  ["no MIDI file", new TextEncoder().encode("X:1\nK:C\n"), "Not a MIDI file"],
  ["nothing", new Uint8Array(), "Not a MIDI file"],
  ["half a track", song.slice(0, -5), "MIDI file is truncated"],
  ["no track", song.slice(0, 14), "MIDI file is truncated"],
  ["film time", song.with(12, 0xe7), "MIDI files with SMPTE time division are not supported"],
  ["a broken event", song.with(23, 0xf5), "Unrecognised MIDI event type byte"],
])("%s is refused", (_, bytes, message) => {
  expect(() => readMidi(bytes)).toThrow(message);
});

test("chunks of other programs are passed over", () => {
  // Four bytes of name, a length of 2 and two bytes of content, put between the header and the
  // track.
  const foreign = [0x58, 0x46, 0x49, 0x48, 0, 0, 0, 2, 1, 2];
  expect(tracksOf(Uint8Array.of(...song.slice(0, 14), ...foreign, ...song.slice(14)))).toEqual(
    tracksOf(song),
  );
});
