/*
 * Follows ornaments from ABC text to sound. The first tests look at the spans that the model puts
 * on its notes, with their neighbour pitches and times; the later ones pass those notes to
 * `realize` and check the short notes that come out.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "./from-abc/build-abc-model";
import { realize } from "./ornaments";

const inG = (music: string, rule = "") =>
  buildABCModel(`${rule}X:1\nM:4/4\nL:1/4\nQ:1/4=60\nK:G\n${music}`).notes.map((note) => note.ornaments);

// E is 64, so its neighbours are D, 62, and the key's F sharp, 66. The natural on the high f makes
// that 65 only where accidentals reach every octave.
test.each([
  ["the key's accidentals", "!roll!E|", "", [62, 66]],
  ["an accidental earlier in the bar", "=f!roll!E|", "", [62, 65]],
  ["that accidental where it holds for its note alone", "=F!roll!E|", "not", [62, 66]],
  ["the same in another octave where octaves are apart", "=f!roll!E|", "octave", [62, 66]],
  ["an accidental of its own changes neither", "!roll!^E|", "", [62, 66]],
])("a roll's neighbours: %s", (_, music, rule, [lower, upper]) => {
  const ornaments = inG(music, rule && `%%propagate-accidentals ${rule}\n`).at(-1);
  expect(ornaments).toEqual([{ offset: 0, duration: 1, lower, upper, kinds: ["roll"] }]);
});

// The tied note lasts three seconds from the first E, so a turn on the second E has offset 1 and
// duration 2.
test("on a tied note an ornament sounds where it is written, and an extended trill on every note inside", () => {
  expect(inG("E-!turn!E2|")).toEqual([
    [expect.objectContaining({ offset: 1, duration: 2, kinds: ["turn"] })],
  ]);
  const trills = inG("!trill(!EF!trill)!GA|").map((spans) => spans?.[0]?.kinds);
  expect(trills).toEqual([["trill(", "trill"], ["trill"], ["trill)", "trill"], undefined]);
});

/** Start in milliseconds and pitch of each note that sounds; `tempo` is that of a quarter note. */
function heard(music: string, tempo: number) {
  const { notes } = buildABCModel(`X:1\nM:4/4\nL:1/4\nQ:1/4=${tempo}\nK:C\n${music}`);
  return realize(notes).map(({ time, midi }) => [Math.round(time * 1000), midi]);
}

// The roll's quarter lasts 0.3 s: each cut takes 8 percent of it, 24 ms, which leaves three held
// parts of 84 ms. The trill's 0.5 s has room for three pairs and a closing main note, seven pieces
// of about 71 ms. The long broken chord steps by the full 35 ms, the short one by a tenth of its
// 100 ms.
test.each<[string, string, number, number[][]]>([
  [
    "roll",
    "!roll!E|",
    200,
    [
      [0, 64],
      [84, 65],
      [108, 64],
      [192, 62],
      [216, 64],
    ],
  ],
  [
    "trill",
    "TE|",
    120,
    [
      [0, 64],
      [71, 65],
      [143, 64],
      [214, 65],
      [286, 64],
      [357, 65],
      [429, 64],
    ],
  ],
  [
    "turn of a short note",
    "!turn!E|",
    300,
    [
      [0, 65],
      [50, 64],
      [100, 62],
      [150, 64],
    ],
  ],
  [
    "inverted turn",
    "!invertedturn!E|",
    60,
    [
      [0, 62],
      [75, 64],
      [150, 65],
      [225, 64],
    ],
  ],
  [
    "mordent",
    "!mordent!E|",
    60,
    [
      [0, 64],
      [60, 62],
      [120, 64],
    ],
  ],
  [
    "mordent in the share that a staccato leaves",
    ".!uppermordent!E|",
    600,
    [
      [0, 64],
      [15, 65],
      [30, 64],
    ],
  ],
  ["no neighbour above the highest note", "!uppermordent!g''''|", 60, [[0, 127]]],
  [
    "broken chord",
    "!arpeggio![ceg]|",
    120,
    [
      [0, 72],
      [35, 76],
      [70, 79],
    ],
  ],
  [
    "short broken chord",
    "!arpeggio![ceg]|",
    600,
    [
      [0, 72],
      [10, 76],
      [20, 79],
    ],
  ],
  ["note too short for its ornament", "!turn!E/32|", 200, [[0, 64]]],
])("%s", (_, music, tempo, notes) => {
  expect(heard(music, tempo)).toEqual(notes);
});

test("the pieces fill just the time of their note, and make way for each other", () => {
  const { notes } = buildABCModel("X:1\nL:1/4\nQ:1/4=60\nK:C\n.TE F|");
  const played = realize(notes);
  const trill = played.slice(0, -1);
  const last = trill.at(-1);
  expect((last?.time ?? 0) + (last?.duration ?? 0)).toBeCloseTo(0.6);
  // The last piece has no successor to make way for, so it gets no quick release.
  expect(trill.map(({ ornamentRelease }) => ornamentRelease)).toEqual([
    ...new Array(trill.length - 1).fill(0.004),
    undefined,
  ]);
  // A note without ornaments is passed on as the same object, hence `toBe`.
  expect(played.at(-1)).toBe(notes[1]);
});
