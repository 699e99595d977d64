/*
 * Checks the horizontal places that `layOutVoices` gives to voices running side by side. Each test
 * builds a small system from fixtures, lays it out once from a left edge of 0, and reads the x of
 * the elements afterwards. The table covers spacing by duration; the tests behind it cover room
 * left of a head, the order of signs at one moment, and the closing bar lines.
 */
import { expect, test } from "vitest";
import { type ElementKind, RelativeElement, ScoreElement } from "../elements/element";
import { bar, note, round, systemOf } from "./fixtures";
import { layOutVoices } from "./time-steps";

/**
 * Heads without width keep the expected places a matter of duration alone.
 */
const thin = { headWidth: 0 };
const whole = () => note(6, 1, thin);
const half = () => note(6, 1 / 2, thin);
const quarter = () => note(6, 1 / 4, thin);
/**
 * A twelfth of a whole note, so that six of them fill a half. Each takes 24.5 pixels, which puts
 * the end of that half at 147 instead of 60.
 */
const third = () => note(6, 1 / 12, thin);

/** An eighth takes 30 pixels, a quarter 42.4, a half 60. */
test.each([
  ["four quarters", [[quarter(), quarter(), quarter(), quarter()]], [[0, 42.4, 84.9, 127.3]], 169.7],
  [
    "a half against two quarters",
    [
      [half(), quarter()],
      [quarter(), quarter(), quarter()],
    ],
    [
      [0, 84.9],
      [0, 42.4, 84.9],
    ],
    127.3,
  ],
  [
    "three voices: a whole, two halves, and triplets under the first half",
    [
      [whole(), quarter()],
      [half(), half(), quarter()],
      [third(), third(), third(), third(), third(), third(), half(), quarter()],
    ],
    [
      [0, 207],
      [0, 147, 207],
      [0, 24.5, 49, 73.5, 98, 122.5, 147, 207],
    ],
    249.4,
  ],
  [
    "a bar line comes before a note that starts with it",
    [
      [half(), quarter()],
      [quarter(), quarter(), bar(), quarter()],
    ],
    [
      [0, 95.9],
      [0, 42.4, 84.9, 95.9],
    ],
    138.3,
  ],
])("places %s", (_, voices, places, end) => {
  // Every voice gets a staff of its own.
  const system = systemOf(...voices.map((voice) => [voice]));
  layOutVoices(30, 0, system, 0);
  // Places grow with the square root of the duration, so both sides are compared as rounded
  // numbers.
  expect(system.voices.map(({ children }) => children.map(({ x }) => round(x)))).toEqual(places);
  expect(round(system.w)).toBe(end);
});

// The wide note is in the second voice, so the first voice's note already has its place and must
// be shifted after it. The 55 pixels needed exceed the 42.4 that a quarter takes.
test("what stands left of a head moves the notes of all voices that sound with it", () => {
  const sharp = quarter();
  sharp.extraw = -50;
  const system = systemOf([[quarter(), quarter()]], [[quarter(), sharp]]);
  layOutVoices(30, 5, system, 0);
  // Both start 5 pixels in; the second note needs 50 and 5 from there.
  expect(system.voices.map(({ children }) => children.map(({ x }) => x))).toEqual([
    [5, 60],
    [5, 60],
  ]);
});

// The clef, bar line, key and meter all start when the first quarter ends, and take their turns in
// that order. The lower voice has to wait while the upper one places its clef and its key.
test("signs of one staff push no bar line or meter of the others out of line", () => {
  const sign = (type: ElementKind) => {
    const element = new ScoreElement({ el_type: "clef", type: "", verticalPos: 0 }, 0, 10, type, 0);
    element.addRight(new RelativeElement(null, 0, 20, 6));
    return element;
  };
  const meter = () => sign("staff-extra time-signature");
  const system = systemOf(
    [[quarter(), sign("staff-extra clef"), bar(), sign("staff-extra key-signature"), meter(), quarter()]],
    [[quarter(), bar(), meter(), quarter()]],
  );
  layOutVoices(30, 0, system, 0);
  // The last four of the upper voice are bar line, key, meter and note; those of the lower are
  // note, bar line, meter and note. Leaving out the key above and the first note below pairs the
  // same kinds.
  const [upper, lower] = system.voices.map(({ children }) => children.slice(-4).map(({ x }) => x));
  expect([upper?.[0], upper?.[2], upper?.[3]]).toEqual(lower?.slice(1));
});

test("the last bar lines close their staves, though a voice is too short or a bar line wider", () => {
  const final = bar("bar_thin_thick");
  // The thick line ends 8 pixels behind the element's x, so this bar line has to start further
  // left than the plain ones to end with them.
  final.addRight(new RelativeElement(null, 4, 4, 2, { type: "bar", pitch2: 10, linewidth: 4 }));
  const system = systemOf([[quarter(), bar()]], [[quarter(), quarter(), bar()]], [[half(), final]]);
  layOutVoices(30, 0, system, 0);
  const ends = system.voices
    .map(({ children }) => children.at(-1)?.right.at(-1))
    .map((line) => round((line?.x ?? 0) + (line?.linewidth ?? 0)));
  // A set with one value shows both that the ends agree and that they lie at the system's right
  // edge.
  expect(new Set(ends)).toEqual(new Set([round(system.w)]));
});
