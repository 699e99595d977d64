/*
 * Removes a voice from small tunes and compares the text that is left, character by character. The
 * table looks at fields that hold for the whole tune but stood in the leaving voice, and also
 * checks that the staying voice plays as before. The other two tests cover a tempo without effect
 * and the labels of parts.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "../from-abc/build-abc-model";
import type { MusicModel } from "../model-types";
import { withoutVoices } from "./leaving-voices";

const HEADER = "X:1\nM:4/4\nL:1/8\nQ:1/4=120\nK:C\n";

/** By voice, so that a voice that has gone changes no numbers. */
const played = ({ notes, tracks }: MusicModel, voice: string) =>
  notes
    .filter(({ track }) => tracks[track]?.voiceId === voice)
    .map(({ midi, time, duration, segments = [] }) => {
      // Gathers the syllables of all segments, so a note cut into tied pieces still counts as one
      // note with its word.
      const words = segments.flatMap(({ element }) => element?.lyric?.map(({ syllable }) => syllable) ?? []);
      return [midi, time.toFixed(4), duration.toFixed(4), words.join("")];
    });

// Each row has a name, the leaving music, the staying music and what the latter becomes. In the
// fourth, the tempos fall 4 and 6 eighths into the bar; F7 begins after 1, so it is cut into 3, 2
// and 2.
test.each([
  ["a tempo", "CDEF[Q:1/4=60]CDEF|", "G4A4|", "G4[Q:1/4=60]A4|"],
  ["a tempo that another voice has, too", "C4[Q:1/4=60]C4|", "G4[Q:1/4=60]A4|", "G4[Q:1/4=60]A4|"],
  ["a tempo that overrules another one", "C4[Q:1/4=60]C4|", "G4[Q:1/4=90]A4|", "G4[Q:1/4=90][Q:1/4=60]A4|"],
  ["tempos inside a note", "C4[Q:1/4=60]C2[Q:1/4=40]C2|", "^F=F7|", "^F=F3- [Q:1/4=60] F2- [Q:1/4=40] F2|"],
  [
    "a tempo inside a sung chord",
    "C4[Q:1/4=60]C4|",
    "[EG]8|A8|\nw:la lo",
    "[E-G-]4 [Q:1/4=60] [EG]4|A8|\nw: la * lo",
  ],
  ["a tempo inside a long silence", "C8|C8|[Q:1/4=60]C8|", "Z3|G8|", "z8 | z8 | [Q:1/4=60] z8|G8|"],
  ["a tempo behind the end", "C8|[Q:1/4=60]C8|", "G8|", "G8|"],
  ["a meter", "C8|\nM:6/8\nC6|", "G8|G6|", "G8|[M:6/8]G6|"],
  ["a meter where each voice has its own", "C8|[M:3/4]C6|", "G8|[M:6/8]G6|", "G8|[M:6/8]G6|"],
  ["a key, which is its own", "C8|[K:D]F8|", "G8|F8|", "G8|F8|"],
])("%s of a voice that leaves", (_, leaving, staying, expected) => {
  const before = buildABCModel(`${HEADER}V:1\n${leaving}\nV:2\n${staying}\n`);
  // The second voice becomes the first track once the other has gone.
  const rest = before.notes.filter(({ track }) => track > 0).map((note) => ({ ...note, track: 0 }));
  const { candidate, after } = withoutVoices(before, new Set(["1"]), rest);
  expect(candidate).toBe(`${HEADER}V:2\n${expected}\n`);
  expect(played(after, "2")).toEqual(played(before, "2"));
});

// At one time the first voice counts, so the 90 never held and isn't carried over.
test("a tempo that another voice overrules goes with its voice", () => {
  const before = buildABCModel(`${HEADER}V:1\nC4[Q:1/4=60]C4|\nV:2\nG4[Q:1/4=90]A4|\n`);
  expect(withoutVoices(before, new Set(["2"]), []).candidate).toBe(`${HEADER}V:1\nC4[Q:1/4=60]C4|\n`);
});

test("the parts go on in their order, whoever bears their labels", () => {
  const header = "X:1\nL:1/4\nP:ABA\nK:C\n";
  const before = buildABCModel(`${header}P:A\nV:1\nC4|\nV:2\nE4|\nP:B\nV:1\nD4|\nV:2\nF4|\n`);
  // `P:B` stands in the text of voice 2. It stays when voice 1 leaves, and moves in front of D4
  // when voice 2 does.
  for (const [leaving, rest] of [
    ["1", "P:A\nV:2\nE4|\nP:B\nV:2\nF4|\n"],
    ["2", "P:A\nV:1\nC4|\nV:1\n[P:B]D4|\n"],
  ] as const) {
    const { candidate, after } = withoutVoices(before, new Set([leaving]), []);
    expect(candidate).toBe(header + rest);
    expect(after.partOrder).toEqual(["A", "B", "A"]);
  }
});
