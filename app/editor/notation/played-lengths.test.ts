/*
 * Parses short pieces of music and compares how long their notes look on paper. `seen` leaves out
 * what got a `heldDuration` of 0, such as breaths, and writes the rest as names with lengths, so
 * that a row of a table can be read like music.
 */
import { expect, test } from "vitest";
import { parseMusic } from "./parser/music-fixtures";
import { isUnseen, lookOf } from "./played-lengths";

/** What is seen, each with its length in eighths. */
const seen = (music: string, rhythm = "played") =>
  parseMusic(`V:1 rhythm=${rhythm}\n${music}`)
    .elements.flatMap((element) => (element.el_type === "note" && !isUnseen(element) ? element : []))
    .map((note) => {
      const names =
        note.pitches?.map(({ name }) => name).join("") ?? (note.rest?.type === "rest" ? "z" : "x");
      // The names of a chord run together in front of one length, as in `CE2`.
      return names + 8 * lookOf(note);
    })
    .join(" ");

// In the first row D begins at 15/8 + 1/8 = 2, so C looks 2 long and the breath between them is
// gone.
test.each([
  ["notes that are let go early", "C15/8x/8D7/4x/4 E9/5x/5 F2|", "C2 D2 E2 F2"],
  ["breaths in two pieces", "C5/4x3/8x3/8Dxx z2 E|", "C2 D3 z2 E1"],
  ["a note that begins early, over the bar line", "C5D47/16x/16 E3/50-|E4F4|", "C5 D3 E4 F4"],
  ["one that begins late, and one that is held too long", "C4|x/25 D99/25-[DE-]/25E24/25E3|", "C4 D4 E1 E3"],
  ["one that begins earlier still, far from other places", "C43/48D53/48E6|", "C1 D1 E6"],
  ["a chord that isn't struck at once", "C/25-[C-E-]93/50[CE-]/50E2/25 F2 G4|", "CE2 F2 G4"],
  ["triplets where a third of a beat isn't whole", "(3C65/64D127/128E127/128 F2 G4|", "C1 D1 E1 F2 G4"],
  ["what is left behind a bar line of a short note", "C7D19/20E/20-|E/5x4/5 F7|", "C7 D1 E1 F7"],
  [
    "a note inside of which the tempo changes",
    "C2-[Q:1/4=90]C/2-[Q:1/4=80]C3/2 D- [Q:1/4=70] D3|",
    "C4 D1 D3",
  ],
  ["a triplet that begins late, and goes on early", "x/16(3D13/16E35/32F G2 A4|", "D1 E1 F1 G2 A4"],
])("on paper: %s", (_, music, notes) => {
  // Places are worked out in floating point, so a length may miss 2 by a hair and spoil the
  // comparison of texts.
  const rounded = seen(music).replace(/\d+\.\d+/g, (length) => String(Number(Number(length).toFixed(4))));
  expect(rounded).toBe(notes);
});

test("music without a beat looks as it was played", () => {
  // In free rhythm no place is moved: D begins at 2 and E at 3.25, so D keeps its 1.25.
  expect(seen("C7/4x/4D5/4E3x/4F7/4|", "free")).toBe("C2 D1.25 E3.25 F1.75");
});

test.each(["Cx2x D/16x/16 E15/8x/8|", "V:1 rhythm=written\nCx2x C15/16-C/16|"])(
  "written lengths stay: %s",
  (music) => {
    // `in` also finds a `heldDuration` that equals the duration; the field has to be absent.
    expect(parseMusic(music).elements.filter((element) => "heldDuration" in element)).toEqual([]);
  },
);
