/*
 * Pins down by worked cases how pitches are placed on strings and on the holes of wind
 * instruments, which notes sound at a moment, and what pitch is heard in raw samples. Placements
 * are flattened into short strings, so that one table row states a whole fingering. String 0 is
 * the lowest one here.
 */
import { expect, test } from "vitest";
import { detectPitch } from "../../model/hearing/pitch-detector";
import { active, type Fingering, fingering, strings } from "./instruments";
import { wind } from "./wind";

/** "string:fret" of each placed pitch, then the pitches left out. */
function shape({ positions, unassigned }: Fingering): string {
  const places = positions.map(({ string, fret }) => `${string}:${fret}`);
  return [...places, ...unassigned.map((pitch) => `(${pitch})`)].join(" ");
}

// 41 and 42 both need the string opened at 40, as the next opens at 45, so the second is left out.
// With strings at 28 and 33, 29 and 38 lie on frets 1 and 5 and pass, while 39 would need fret 6.
test.each([
  ["an open E major chord", "guitar6", [40, 47, 52, 56, 59, 64], undefined, "0:0 1:2 2:2 3:1 4:0 5:0"],
  ["doubled pitches once", "guitar6", [64, 64, 40], undefined, "0:0 5:0"],
  ["two pitches for one string", "guitar6", [41, 42], undefined, "0:1 (42)"],
  ["more pitches than strings", "bass4", [28, 33, 38, 43, 48], undefined, "0:0 1:0 2:0 3:0 (48)"],
  ["open strings beside a wide stretch", "guitar6", [40, 54, 64], undefined, "0:0 2:4 5:0"],
  ["frets four apart", "bass4", [29, 38], [28, 33], "0:1 1:5"],
  ["frets five apart", "bass4", [29, 39], [28, 33], "0:1 (39)"],
  ["pitches beyond both ends", "guitar6", [39, 60.5, 89], undefined, "(39) (60.5) (89)"],
  ["the lower of two equal strings", "guitar6", [52], [50, 50], "0:2"],
  ["an instrument without strings", "recorder", [72, 60], undefined, "(60) (72)"],
])("a guitarist plays %s", (_, instrument, pitches, tuning, expected) => {
  expect(shape(fingering(instrument, pitches, [], tuning))).toBe(expected);
});

test("a note that goes on stays where it is", () => {
  const held = [{ pitch: 59, string: 3, fret: 4, partners: [] }];
  expect(shape(fingering("guitar6", [59]))).toBe("4:0");
  // String 3 opens at 55, so its fret 4 sounds the same 59 as open string 4; the held position
  // decides.
  expect(shape(fingering("guitar6", [59], held))).toBe("3:4");
});

test("the pairs of a twelve-string guitar are fretted together", () => {
  expect(strings("guitar12")?.map(({ partners }) => partners)).toEqual([[52], [57], [62], [67], [59], [64]]);
  // Fret 3 raises the partner too, from 52 to 55.
  expect(fingering("guitar12", [43]).positions).toEqual([{ pitch: 43, string: 0, fret: 3, partners: [55] }]);
  expect(strings("lute")).toBeUndefined();
  expect(strings("lute", [50, 57])).toEqual([
    { pitch: 50, partners: [] },
    { pitch: 57, partners: [] },
  ]);
});

test.each([
  ["recorder", 72, 0, "22222222 register 1 bell 0"],
  ["recorder", 77, 0, "22222022 register 1 bell 0"],
  ["recorder", 88, 2, "00200000 register 1 bell 0"],
  ["recorder", 87, 0, undefined],
  ["recorder", 71, 0, undefined],
  ["recorder", 72.5, 0, undefined],
  ["whistle", 85, 0, "000000 register 1 bell 0"],
  ["whistle", 86, 0, "022222 register 2 bell 0"],
  ["whistle", 87, 0, "222221 register 2 bell 0"],
  ["whistle", 98, 0, undefined],
  ["galoubet", 98, 0, "220 register 5 bell 0"],
  ["tabor", 78, 0, "222 register 3 bell 1"],
  ["txistu", 70, 0, undefined],
  ["constructor", 72, 0, undefined],
])("%s at %d, transposed by %d", (instrument, pitch, transposition, expected) => {
  const found = wind(instrument, pitch, transposition);
  // A pitch without a fingering stays undefined instead of failing on its holes.
  expect(found && `${found.holes.join("")} register ${found.register} bell ${found.bell}`).toBe(expected);
});

test("a note sounds from its start up to its end", () => {
  const note = { time: 1, duration: 0.5, track: 0 };
  const notes = [note, { ...note, track: 1 }];
  // A moment just short of the start already counts, and track 1 isn't asked for.
  expect(active(notes, 1 - 1e-7, [0])).toEqual([note]);
  expect(active(notes, 1.5, [0, 1])).toEqual([]);
});

test("the tuner hears the fundamental, though an overtone is louder", () => {
  const tone = (frequency: number, level: number, fundamental = 0.4) =>
    Float32Array.from({ length: 8192 }, (_, index) => {
      const phase = (2 * Math.PI * frequency * index) / 48_000;
      // The constant 0.02 shifts the whole wave, which must not disturb the result.
      return level * (fundamental * Math.sin(phase) + 0.6 * Math.sin(2 * phase + 1)) + 0.02;
    });
  // The second is that of a string which has nearly died away.
  for (const fundamental of [0.4, 0.07]) {
    for (const frequency of [16.35, 41.2, 82.41, 440, 2217.46, 5274.04]) {
      const heard = detectPitch(tone(frequency, 0.2, fundamental), 48_000)?.frequency ?? 0;
      // Less than a hundredth of a semitone off. If nothing is heard, the 0 makes this infinite
      // and the test fails.
      expect(Math.abs(1200 * Math.log2(heard / frequency)), `${frequency} Hz`).toBeLessThan(1);
    }
  }
  expect(detectPitch(tone(440, 0.002), 48_000)).toBeUndefined();
  // The phase grows with the square of the index, which leaves no steady pitch but gives the same
  // samples on each run.
  const noise = Float32Array.from({ length: 8192 }, (_, index) => Math.sin(index * index * 12.9898) / 2);
  expect(detectPitch(noise, 48_000)).toBeUndefined();
});
