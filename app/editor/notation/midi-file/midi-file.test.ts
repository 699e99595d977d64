/*
 * Builds MIDI files from short ABC texts and decodes them again with a small independent reader,
 * so most tests compare ticks, pitches and programs instead of raw bytes. One test fixes the exact
 * bytes. The reader also checks the structure of each file it decodes, which means a wrong length
 * or a data byte out of range fails whichever test reads it. The first track holds tempo, key,
 * meter and title; the instruments' notes start with the second. The last tests cover links and
 * tune books.
 */
import { expect, test } from "vitest";
import { parseOnly } from "../parse";
import { tuneFrom } from "../tracks/fixtures";
import type { AudioOptions } from "../tracks/options";
import type { ParsedTune } from "../tune-record";
import { getMidiFile, type MidiOutputOptions } from "./output";

interface ReadTrack {
  name?: string;
  /**
   * Written as "program on channel".
   */
  programs: string[];
  /** "tick on pitch velocity" and "tick off pitch". */
  notes: string[];
  /**
   * Data bytes by meta event type; a later event of the same type replaces an earlier one.
   */
  meta: Map<number, number[]>;
}

/** Reads a file by the rules of the format, knowing nothing of how it was written. */
function readFile(bytes: Uint8Array): ReadTrack[] {
  // Shared by all the small readers below: each call moves it on, so the order of calls is the
  // order of the bytes.
  let place = 0;
  const byte = () => {
    const value = bytes[place++];
    if (value === undefined) throw new Error("The file ends too early");
    return value;
  };
  const take = (count: number) => Array.from({ length: count }, byte);
  const number = (count: number) => take(count).reduce((total, value) => total * 256 + value, 0);
  // Seven bits a byte, with the high bit set on all but the last: 83 60 is 3 * 128 + 96 = 480.
  const variable = () => {
    let total = 0;
    for (;;) {
      const value = byte();
      total = total * 128 + (value % 128);
      if (value < 128) return total;
    }
  };
  const letters = (codes: number[]) => String.fromCharCode(...codes);
  expect([letters(take(4)), number(4), number(2)]).toEqual(["MThd", 6, 1]);
  const count = number(2);
  expect(number(2)).toBe(480);
  const tracks = Array.from({ length: count }, () => {
    const track: ReadTrack = { programs: [], notes: [], meta: new Map() };
    expect(letters(take(4))).toBe("MTrk");
    // The length must be read before `place` is added, since reading it moves `place` behind the
    // length field. Swapping the operands would put the end four bytes too early.
    const end = number(4) + place;
    let tick = 0;
    while (place < end) {
      // Events hold the distance from the one before; the sum gives ticks from the start of the
      // track.
      tick += variable();
      const status = byte();
      if (status === 0xff) {
        const type = byte();
        track.meta.set(type, take(variable()));
        continue;
      }
      // The upper four bits tell the kind of event, the lower four its channel. Every event must
      // bring its own status byte, as this reader doesn't carry one over from the event before.
      const [kind, channel] = [status >> 4, status % 16];
      const data = take(kind === 0xc ? 1 : 2);
      // Controllers and pitch bends are not recorded, but this check still covers their values.
      expect(data.every((value) => value < 128)).toBe(true);
      if (kind === 0xc) track.programs.push(`${data[0]} on ${channel}`);
      if (kind === 9) track.notes.push(`${tick} on ${data.join(" ")}`);
      if (kind === 8) track.notes.push(`${tick} off ${data[0]}`);
    }
    // The events must fill the declared length exactly, and an end-of-track event must be among
    // them.
    expect([place, track.meta.has(0x2f)]).toEqual([end, true]);
    const name = track.meta.get(3);
    if (name) track.name = letters(name);
    return track;
  });
  expect(place).toBe(bytes.length);
  return tracks;
}

const bytesOf = (abc: string, options: MidiOutputOptions = {}) =>
  getMidiFile(tuneFrom(abc), { ...options, midiOutputType: "binary" }) as Uint8Array;
const fileOf = (abc: string, options?: AudioOptions) => readFile(bytesOf(abc, options));

test("a file, byte by byte", () => {
  // Tempo 07a120 is 500,000 microseconds a quarter, fe 01 two flats in minor, 04 02 a meter of
  // 4/4. The quarter tone up bends the wheel to 8192 + 2048 = 10240, written low part first as 00
  // 50, and it returns to 00 40 before the note ends. The staccato D sounds for 81 20, or 160
  // ticks, a third of the C's 480. The closing rest leaves no trace.
  const expected = `
    4d546864 00000006 0001 0002 01e0
    4d54726b 00000021
      00 ff5103 07a120
      00 ff5902 fe01
      00 ff5804 04021808
      00 ff0104 54756e65
      00 ff2f00
    4d54726b 00000035
      00 c000
      00 b07900 00 b04000 00 b05b30 00 b00a40 00 b00764
      00 e00050 00 903c69
      8360 e00040 00 803c00
      00 903e5f
      8120 803e00
      00 ff2f00`;
  const hex = Buffer.from(bytesOf("T:Tune\nK:Gm\n^/C.Dz2|")).toString("hex");
  expect(hex).toBe(expected.replace(/\s/g, ""));
});

// The file counts quarters: 3/8=60 makes 90 of them a minute, and 60,000,000 / 90 rounds to
// 666,667. A `qpm` of 0 leaves the tune's own tempo in force.
test.each([
  ["a jig's own tempo", "M:6/8\nQ:3/8=60\nK:C\nC3|", {}, 666_667],
  ["a jig at the caller's tempo", "M:6/8\nQ:3/8=60\nK:C\nC3|", { qpm: "120" }, 333_333],
  ["cut time", "M:2/2\nQ:1/2=60\nK:C\nC4|", {}, 500_000],
  ["a tempo of nothing", "Q:1/4=100\nK:C\nC4|", { qpm: 0 }, 600_000],
])("tempo: %s", (_, abc, options, microseconds) => {
  const bytes = fileOf(abc, options)[0]?.meta.get(0x51) ?? [];
  expect(bytes.reduce((total, byte) => total * 256 + byte, 0)).toBe(microseconds);
});

test("without a tempo a jig is as fast in the file as its timing says", () => {
  const [tune] = parseOnly("X:1\nM:6/8\nL:1/8\nK:C\nC6|\n");
  // 05 16 15 is 333,333 microseconds, two thirds of a dotted quarter's half second.
  const [first] = readFile(getMidiFile(tune as ParsedTune, { midiOutputType: "binary" }) as Uint8Array);
  // Two dotted quarters in a second.
  expect(first?.meta.get(0x51)).toEqual([0x05, 0x16, 0x15]);
  expect(tune?.millisecondsPerMeasure()).toBe(1000);
});

const voices = (count: number) => {
  const names = Array.from({ length: count }, (_, index) => `V:${index + 1}`);
  const music = names.map((name, index) => `${name}\n%%MIDI program ${index + 1}\n"C"C4|`);
  return [...names, "K:C", ...music].join("\n");
};

test.each([10, 20])("%d voices and their chords keep their programs, and none of them drums", (count) => {
  const [, ...tracks] = fileOf(voices(count));
  const programs = tracks.flatMap((track) =>
    track.programs.map((program) => program.split(" on ").map(Number)),
  );
  // The chords of all voices share one last track with program 0.
  expect(programs.map(([program]) => program)).toEqual([
    ...Array.from({ length: count }, (_, index) => index + 1),
    0,
  ]);
  const channels = programs.map(([, channel]) => channel);
  expect(channels).not.toContain(9);
  // Sixteen channels less the one for drums leave 15, so 20 voices and the chords have to share
  // some.
  expect(new Set(channels).size).toBe(Math.min(count + 1, 15));
});

test("each instrument of a voice has a track, and the drums their channel", () => {
  const abc = "V:1 name=Flöte\nV:2 clef=perc\nK:C\nV:1\nC2[I:MIDI program 40]D2|\nV:2\nE4|";
  // The name goes to the first track of its voice only. The second instrument still counts its
  // ticks from the start of the tune, hence 960.
  expect(fileOf(abc).slice(1)).toMatchObject([
    { name: "Flöte", programs: ["0 on 0"], notes: ["0 on 60 105", "960 off 60"] },
    { programs: ["40 on 1"], notes: ["960 on 62 95", "1920 off 62"] },
    { programs: ["0 on 9"], notes: ["0 on 64 105", "1920 off 64"] },
  ]);
});

test("repeated notes under a slur end before they begin again, and muted ones don't sound", () => {
  // At tick 480 the end has to come first; the other way round it would cut off the new note.
  const repeated = ["0 on 60 105", "480 off 60", "480 on 60 95", "1440 off 60"];
  expect(fileOf("K:C\n(CC2)z|")[1]?.notes).toEqual(repeated);
  // Comparing with false also fails if the track is missing altogether.
  expect(fileOf("K:C\nC4|", { voicesOff: true })[1]?.notes.some((note) => note.includes("on"))).toBe(false);
});

test("voices stay together where lengths don't fit the file's ticks", () => {
  // Each note lasts 960 / 7, about 137.14 ticks. Rounding every length by itself would lose a tick
  // in each group, 40 by the last bar; rounding positions keeps both voices at 20 * 1920 = 38400.
  const septuplets = "(7:4:7C/2D/2E/2F/2G/2A/2B/2".repeat(2);
  const abc = `V:1\nV:2\nK:C\nV:1\n${`${septuplets}|`.repeat(20)}c4|\nV:2\n${"C4|".repeat(20)}c4|`;
  const begins = fileOf(abc)
    .slice(1)
    .map(({ notes }) => notes.find((note) => note.includes("on 72")));
  expect(begins).toEqual(["38400 on 72 105", "38400 on 72 105"]);
});

test("values outside of their fields are held within, and impossible notes left out", () => {
  const abc = "K:C\n[I:MIDI program 200][I:MIDI transpose 60]c'[I:MIDI transpose 0]C2[I:MIDI vol 1]C|";
  const [, track] = fileOf(abc, { pan: [7] });
  // The transposed c' would be note 144 and is dropped, yet its 480 ticks still pass before the
  // next note. The pan of 7 is held at 127, which the reader's range check confirms.
  expect(track).toMatchObject({
    programs: ["127 on 0"],
    notes: ["480 on 60 95", "1440 off 60", "1440 on 60 1", "1920 off 60"],
  });
});

const titled = (title: string) => tuneFrom(`T:${title}\nK:C\nC4|`);

test("a link for a page", () => {
  expect(getMidiFile(titled("Tom's Jig"))).toMatch(
    /^<div class="ravix-download-midi ravix-midi-0"><a download="toms_jig.midi" href="data:audio\/midi,MThd[^"]+">Download MIDI for "Tom's Jig"<\/a><\/div>$/,
  );
  // "$&" has a special meaning in a replacement string, so this title shows that it reaches the
  // label literally.
  const link = getMidiFile(titled("$& <b>"), {
    fileName: 'a"b.mid',
    downloadClass: '">',
    downloadLabel: "Save %T",
    preTextDownload: "<i>1</i>",
  });
  expect(String(link).replace(/data:[^"]+/, "")).toBe(
    '<div class="ravix-download-midi ravix-midi-0 &quot;&gt;"><i>1</i>' +
      '<a download="a&quot;b.mid" href="">Save $&amp; &lt;b&gt;</a></div>',
  );
});

test("one output for each tune of a book; long titles are cut", () => {
  // The cut after 124 UTF-16 units falls inside the note sign, which takes two; the remaining half
  // must vanish from the title.
  const long = `${"a".repeat(123)}🎵${"b".repeat(10)}`;
  const book = `X:1\nT:${long}\nK:C\nC|\n\nX:2\nK:G\nF|\n`;
  const files = getMidiFile(book, { midiOutputType: "binary" }).map((bytes) => readFile(bytes as Uint8Array));
  expect(files.map(([, track]) => track?.notes[0])).toEqual(["0 on 60 85", "0 on 66 85"]);
  const title = new Uint8Array(files[0]?.[0]?.meta.get(1) ?? []);
  expect(new TextDecoder().decode(title)).toBe(`${"a".repeat(123)}...`);
  // Counted from 0, so this picks the second tune, still wrapped in an array.
  expect(getMidiFile(book, { startingTune: 1, midiOutputType: "encoded" })).toHaveLength(1);
});
