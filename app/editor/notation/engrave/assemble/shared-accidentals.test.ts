/*
 * Engraves short ABC tunes and compares the signs and letters drawn with what a reader should see.
 * The first table sets two voices on one staff, where a sign in one changes how the other is read;
 * the second has a single voice, where readers and players differ over octaves, ties and keys.
 * Both go through drawn, which turns each voice into one string.
 */
import { expect, test } from "vitest";
import { engrave, notesOf } from "./fixtures";

const SIGNS: Record<string, string> = { sharp: "^", nat: "=", flat: "_" };

/** The notes of each voice as a reader sees them, its lines in one. A chord has its signs in front. */
function drawn(music: string): string[] {
  const voices: string[] = [];
  for (const system of engrave(`L:1/4\nK:C\n${music}`).systems)
    for (const [number, voice] of system.voices.entries())
      for (const { heads, extra } of notesOf(voice)) {
        // Glyph names such as accidentals.sharp have the sign behind the dot; other names add
        // nothing. Signs of grace notes count too, so {^g}aaa2 reads ^aaa.
        const signs = extra.map(({ c }) => SIGNS[c?.split(".")[1] ?? ""] ?? "");
        voices[number] =
          (voices[number] ?? "") + signs.join("") + heads.map(({ name }) => name.at(-1)).join("");
      }
  return voices;
}

// In the unison of two sounds, ^c and c lie 1 and 0 semitones above their letter, so the lower c
// gets a natural. Readers then have no single sign to go by, and the next c needs one as well.
test.each([
  ["a sign of another voice", ["^cdef", "ABcd"], ["^cdef", "AB=cd"]],
  ["a sign taken back for its own voice", ["^cdcd", "AcAc"], ["^cd^cd", "A=cA=c"]],
  ["a bar line", ["^cdef|c4", "ABAB|c4"], ["^cdefc", "ABABc"]],
  ["a unison of two sounds, and what follows", ["^c2 e2", "c2 c2"], ["^ce", "=c=c"]],
  ["a unison with one sound", ["^ccc2", "A ^cc2"], ["^c^cc", "A^cc"]],
  ["a grace note", ["{^g}aaa2", "eg e2"], ["^aaa", "e=ge"]],
  ["a key that both voices change", ["f2[K:D]f2", "A2[K:D]f2"], ["ff", "Af"]],
  ["a key that one voice changes", ["c4|[K:D]d4", "A4|f4"], ["cd", "A=f"]],
  ["a tie over the bar line", ["^c4-|c2 c2", "A4|A2 c2"], ["^ccc", "AAc"]],
  ["a unison with a tied note", ["^c4-|c4", "A4|c4"], ["^c^c", "A=c"]],
  ["a measure that goes on behind the line end", ["^c2\ne2", "A2\nc2"], ["^ce", "A=c"]],
])("%s", (_, [upper, lower], expected) => {
  expect(drawn(`%%score (1 2)\nV:1\n${upper}|\nV:2\n${lower}|`)).toEqual(expected);
});

/** Players take a sign for the letter in every octave, readers for one line of the staff. */
test.each([
  ["a sign in another octave", "^F f =f F|f4|", "^F^f=f=Ff"],
  ["a chord", "[^Ff]4|", "^^Ff"],
  ["a chord with a note twice", "^F2 [=FF]2|", "^F=FF"],
  ["a tie into the other octave's bar", "^f2 F2-|F2 F2|", "^f^FFF"],
  ["a measure that goes on behind the line end", "^F2\nf2|", "^F^f"],
  ["a key with the same signs, and one with others", "^F [K:Am] f [K:D] f [K:C] F|", "^F^ff=F"],
  ["a tie from one of two notes on a line", "[F-^F]2 F F|[F^F-]4|F4|", "=^FF=F^F=^FF^F"],
  ["grace notes in front of a bar line", "^c4{c^d}|c4|d4|", "^c^cd"],
  ["accidentals for one octave", "%%propagate-accidentals octave\n^F f F f|", "^FfFf"],
  ["accidentals for one note", "%%propagate-accidentals not\n^F f F f|", "^Ff=Ff"],
])("one voice with %s", (_, music, expected) => {
  expect(drawn(music)).toEqual([expected]);
});
