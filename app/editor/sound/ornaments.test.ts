/*
 * Checks, from ABC text through the model built from it, which neighbouring pitches an ornament
 * receives and when within its note it sounds. A quarter note lasts one second here, so lengths
 * read directly as times.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "../model/build/build-abc-model";

const inG = (music: string, rule = "") =>
  buildABCModel(`${rule}X:1\nM:4/4\nL:1/4\nQ:1/4=60\nK:G\n${music}`).notes.map((note) => note.ornaments);

test.each([
  ["the key's accidentals", "!roll!E|", "", [62, 66]],
  ["an accidental earlier in the bar", "=f!roll!E|", "", [62, 65]],
  ["that accidental where it holds for its note alone", "=F!roll!E|", "not", [62, 66]],
  ["the same in another octave where octaves are apart", "=f!roll!E|", "octave", [62, 66]],
  ["an accidental of its own changes neither", "!roll!^E|", "", [62, 66]],
])("a roll's neighbours: %s", (_, music, rule, [lower, upper]) => {
  // The last note carries the roll. In G its neighbours are D, 62, and F sharp, 66; a natural that
  // reaches it lowers the upper one to 65.
  const ornaments = inG(music, rule && `%%propagate-accidentals ${rule}\n`).at(-1);
  expect(ornaments).toEqual([{ offset: 0, duration: 1, lower, upper, kinds: ["roll"] }]);
});

test("on a tied note an ornament sounds where it is written, and an extended trill on every note inside", () => {
  // The tie makes one note of three seconds, and the turn belongs to its second part, from 1 to 3.
  expect(inG("E-!turn!E2|")).toEqual([
    [expect.objectContaining({ offset: 1, duration: 2, kinds: ["turn"] })],
  ]);
  const trills = inG("!trill(!EF!trill)!GA|").map((spans) => spans?.[0]?.kinds);
  expect(trills).toEqual([["trill(", "trill"], ["trill"], ["trill)", "trill"], undefined]);
});
