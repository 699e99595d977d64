/*
 * Checks `playedSpans` with tunes written as text. `played` turns each token into a stretch of
 * music or into a sign that points at the next stretch, then cuts the music by the spans that come
 * back, so whatever is repeated shows up again in the result.
 */
import { expect, test } from "vitest";
import { type PlayedSign, playedSpans } from "./played-order";

const SIGNS: Record<string, PlayedSign["type"]> = {
  "P:": "part",
  "|": "bar_thin",
  "||": "bar_thin_thin",
  "|:": "bar_left_repeat",
  ":|": "bar_right_repeat",
  "::": "bar_dbl_repeat",
};

/** Reads "A |1 B :|2 C": letters are stretches of music, the rest bar lines with their endings. */
function played(text: string): string {
  const music: string[] = [];
  const signs: PlayedSign[] = [];
  let afterNote = false;
  for (const token of text.split(" ")) {
    // A sign is split from its label, so `:|2` gives `:|` and `2`; a letter doesn't match and
    // leaves `sign` empty.
    const [, sign = "", startEnding] = /^(P:|[|:[]+)(.*)$/.exec(token) ?? [];
    if (sign) {
      const type = SIGNS[sign] ?? "bar_invisible";
      // An empty label has to become undefined, or a plain bar line would open an ending.
      signs.push({ type, startEnding: startEnding || undefined, at: music.length, afterNote });
    } else {
      music.push(token);
    }
    // The start of a part isn't a bar line, so a note in front of it still counts for the next
    // sign.
    afterNote = !sign || (afterNote && sign === "P:");
  }
  return playedSpans(signs, music.length)
    .flatMap(({ start, end }) => music.slice(start, end))
    .join(" ");
}

// `|1-99` stops at pass 32 and 40 lies beyond that, so C gets pass 33, which is played without A
// in front.
test.each([
  ["A | B", "A B"],
  ["A :| B", "A A B"],
  ["A |: B :| C", "A B B C"],
  ["|: A :: B :|", "A A B B"],
  ["A |1 B :|2 C", "A B A C"],
  ["A |1 B :|2 C :|3 D", "A B A C A D"],
  ["A |1,2 B :|3 C", "A B A B A C"],
  ["A |1-3 B :|4 C | D", "A B A B A B A C D"],
  ["A |1,3 B :|2 C :| D", "A B A C A B D"],
  ["A |1,1-2,2 B :|3 C", "A B A B A C"],
  ["A |1 B :|2 C :| D", "A B A C D"],
  ["A |1 B :| [2 C", "A B A C"],
  ["A |1 B :| C", "A B A C"],
  ["A |1 B |2 C | D", "A B C D"],
  ["A |x B :|x C", "A B A C"],
  ["A |1-99 B :|40 C", `${"A B ".repeat(32)}C`],
  ["|: A |1 B :|2 C |: D |1 E :|2 F", "A B A C D E D F"],
  // Tunes whose second part has no "|:" of its own.
  ["A |1 B :|2 C || D :| E", "A B A C D D E"],
  ["A |1 B :|2 C || D |1 E :|2 F", "A B A C D E D F"],
  // The parts of an ordered tune.
  ["P: A || P: B :|", "A B B"],
  ["P: A P: B :| C", "A B B C"],
  ["P: A |1 B :|2 C | P: D :|", "A B A C D D"],
])("%s plays %s", (written, order) => {
  expect(played(written)).toBe(order);
});
