/*
 * Checks the MIDI writer from the outside: ABC text or a hand-made model is encoded to bytes, and
 * the bytes are read again and compared. The musical cases go through `heard`, which reduces a
 * file to its sounding notes, so they don't depend on how tracks and channels were laid out.
 * Timing and meter cases look at the header that comes back. The last two build a `MidiFile`
 * directly, one for a full round trip, one for the order of events within a tick.
 */
import { parseMidi } from "midi-file";
import { expect, test } from "vitest";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { midiNotesToModel } from "../../model/midi-model";
import type { MusicModel } from "../../model/model-types";
import { MidiFile, restoreMidiJSON } from "./midi-file";
import { encodeModelMidi } from "./model-midi";
import { readMidi } from "./read";
import { writeMidi } from "./write";

/** "pitch@beat+length program", as it sounds: with the bend of its channel. */
function heard(bytes: Uint8Array): string[] {
  const midi = readMidi(bytes);
  // The lines are sorted as text, not by time, and expected lists must follow that order: "36@1+1
  // drum 0" stands before "42@0+1 drum 0" although it sounds later.
  return midiNotesToModel(midi)
    .notes.map(({ midi: pitch, beat, endBeat, track, program, isDrums }) => {
      // The track's first bend counts for all its notes. A full bend is two semitones, the range
      // that `tuning` sets, so a bend of 0.25 turns 62 into 62.5.
      const bend = midi.tracks[track]?.pitchBends[0]?.value ?? 0;
      return `${pitch + 2 * bend}@${round(beat)}+${round(endBeat - beat)} ${isDrums ? "drum " : ""}${program}`;
    })
    .sort();
}

/**
 * Differences of beats carry floating-point dust: 1 - 0.66 is not exactly 0.34 until it is rounded
 * to thousandths.
 */
const round = (value: number) => Math.round(value * 1000) / 1000;

/**
 * With L:1/4 a bare letter lasts one beat. K: has to stay last, since the music is appended
 * directly behind it.
 */
const HEADER = "X:1\nT:Señor 鳥\nM:4/4\nL:1/4\nQ:1/4=100\nK:C\n";

// In the last row the gain equals the track's index, so track 0 gets 0 and falls silent while
// track 1 keeps 1.
test.each<[string, string, object, string[]]>([
  ["quarter tones have a channel of their own", "C ^/D", {}, ["60@0+1 0", "62.5@1+1 0"]],
  [
    "a voice may change its instrument",
    "C [I:MIDI program 40]D [I:MIDI program 0]E",
    {},
    ["60@0+1 0", "62@1+1 40", "64@2+1 0"],
  ],
  ["a repeated note ends before it begins again", "CC", {}, ["60@0+1 0", "60@1+1 0"]],
  ["a staccato note ends early", ".C", {}, ["60@0+0.6 0"]],
  ["swing moves what stands between two beats", "C/D/", { swing: 66 }, ["60@0+0.66 0", "62@0.66+0.34 0"]],
  ["drums", "V:1 clef=perc\n%%MIDI channel 10\n^F,, C,,", {}, ["36@1+1 drum 0", "42@0+1 drum 0"]],
  ["a silent voice is left out", "V:1\nC\nV:2\nD", { gainOf: (track: number) => track }, ["62@0+1 0"]],
])("%s", (_, music, options, notes) => {
  expect(heard(encodeModelMidi(buildABCModel(HEADER + music), options))).toEqual(notes);
});

test("a tempo chosen for playing scales all tempos, and the title is readable everywhere", () => {
  const { header, tracks } = readMidi(
    encodeModelMidi(buildABCModel(`${HEADER}C[Q:1/4=50][M:3/4]D`), { tempo: 200 }),
  );
  expect(header).toMatchObject({ name: "Señor 鳥", ppq: 9600 });
  // The factor is 200 / 100 = 2, so the later 50 becomes 100. It stands at tick 9600, behind one
  // quarter note.
  expect(header.tempos).toEqual([
    { ticks: 0, bpm: 200 },
    { ticks: 9600, bpm: 100 },
  ]);
  expect(header.timeSignatures.map(({ timeSignature }) => timeSignature)).toEqual([
    [4, 4],
    [3, 4],
  ]);
  expect(tracks[0]?.endOfTrackTicks).toBe(2 * 9600);
});

test("the bar lines behind a pickup stay where they are", () => {
  const { header } = readMidi(encodeModelMidi(buildABCModel(`${HEADER}C/|DEFG|A4|`)));
  // The pickup C/ lasts an eighth, 4800 of 9600 ticks, and gets a meter of its own. Counted in 4/4
  // from tick 0, every later bar line would fall in the wrong place.
  expect(header.timeSignatures).toEqual([
    { ticks: 0, timeSignature: [1, 8] },
    { ticks: 4800, timeSignature: [4, 4] },
  ]);
});

const note = { beat: 0, endBeat: 1, time: 0, duration: 1, midi: 60, velocity: 1, track: 0, program: 0 };

// Each change crosses one limit. At 3 bpm a quarter takes 20,000,000 microseconds, above
// 16,777,215; a beat type of 3 is no power of two; 28,000 beats are 268,800,000 ticks, above the
// longest delta of 268,435,455.
test.each<[string, Partial<MusicModel>, string]>([
  [
    "sixteen instruments",
    { notes: Array.from({ length: 16 }, (_, program) => ({ ...note, program })) },
    "No independent melodic MIDI channel remains (15 plus percussion).",
  ],
  [
    "too slow a tempo",
    { tempoMap: [{ beat: 0, time: 0, bpm: 3 }] },
    "Tempo outside MIDI representable range",
  ],
  ["a meter of thirds", { meterMap: [{ beat: 0, tsB: 4, tsT: 3 }] }, "Meter not representable in MIDI"],
  ["too long a piece", { durationBeats: 28_000 }, "MIDI delta time exceeds SMF limit"],
])("%s can't be written", (_, change, message) => {
  expect(() => encodeModelMidi({ ...buildABCModel(`${HEADER}C`), ...change })).toThrow(message);
});

test("a file keeps its names, controllers and bends through project and bytes", () => {
  const midi = new MidiFile();
  midi.header.name = "Песня";
  midi.header.tempos.push({ ticks: 0, bpm: 90 });
  midi.header.keySignatures.push({ ticks: 0, key: "Bb", scale: "minor" });
  midi.header.meta.push({ ticks: 480, type: "lyrics", text: "ля" });
  for (const [index, name] of ["笛", "Δύο"].entries()) {
    const track = midi.addTrack();
    track.name = name;
    track.instrument = { number: 70 + index, name: ["Bassoon", "Clarinet"][index] ?? "" };
    // Both on one channel, taking turns.
    for (const start of [0, 2]) {
      // Track 0 plays at 0 and 960, track 1 at 480 and 1440, so the writer must change the program
      // before every note.
      track.addNote({ midi: 60, velocity: 1, ticks: (start + index) * 480, durationTicks: 240 });
    }
    track.controlChanges = { 7: [{ number: 7, ticks: 0, time: 0, value: 100 / 127 }] };
    track.pitchBends = [{ ticks: 10, time: 0, value: -0.5 }];
    // The last note ends at tick 1680, so this end survives only if the writer pads the track up
    // to it.
    track.endOfTrackTicks = 4000;
  }
  midi.refreshTiming();
  const stored = JSON.parse(JSON.stringify(midi));
  // `later` is a field that the class doesn't know. The stored form has to keep it, while the
  // bytes have no place for it, which is why the last comparison is with `stored` alone.
  const restored = restoreMidiJSON(new MidiFile(), { ...stored, later: [1] });
  expect(JSON.parse(JSON.stringify(restored))).toEqual({ ...stored, later: [1] });
  expect(JSON.parse(JSON.stringify(readMidi(writeMidi(restored))))).toEqual(stored);
});

test("the value of a parameter follows its choice, and a bank its program's change", () => {
  const midi = new MidiFile();
  const track = midi.addTrack();
  const change = (number: number, ...values: number[]) => {
    track.controlChanges[number] = values.map((value) => ({ number, ticks: 0, time: 0, value: value / 127 }));
  };
  change(0, 8);
  change(6, 12);
  change(38, 0);
  change(100, 0, 127);
  change(101, 0, 127);
  // The first chunk holds the song's own events, so the track under test is the second.
  const [, events = []] = parseMidi(writeMidi(midi)).tracks;
  const written = events.flatMap((event) => {
    if (event.type === "programChange") return ["program"];
    return event.type === "controller" ? [`${event.controllerType}=${event.value}`] : [];
  });
  // The first values of 100 and 101 choose the parameter, 6 and 38 set it, and only then does 127
  // close it. Sending 127 earlier would leave the values without a parameter.
  expect(written).toEqual(["0=8", "program", "100=0", "101=0", "6=12", "38=0", "100=127", "101=127"]);
});
