/*
 * Parses two voices and compares what one of them plays when its repeat signs are missing or
 * differ from those of the other. `played` gives one string for each stream that `sequence`
 * returns, so its index is that of the voice.
 */
import { expect, test } from "vitest";
import { parseOnly } from "./parse";
import { sequence } from "./sequence/sequence";

/** What the voices play, each note as its name, with its length unless that is one bar. */
function played(...voices: string[]): string[] {
  const music = voices.map((voice, index) => `V:${index + 1}\n${voice}\n`).join("");
  // Meter and unit length make a letter without a number last one bar, so `D3/4` falls short of
  // it.
  const [tune] = parseOnly(`X:1\nM:4/4\nL:1/1\nK:C\n${music}`);
  if (!tune) throw new Error("No tune");
  return sequence(tune).map((stream) =>
    stream
      .flatMap((event) => {
        if (event.el_type !== "note") return [];
        // Rests are events of the type "note", too, but have no pitches.
        const name = event.pitches?.[0]?.name ?? "z";
        return event.duration === 1 ? name : name + event.duration;
      })
      .join(" "),
  );
}

// Beside `C|:D|E:|F|`, which plays C D E D E F, the rest in `c|Z3|` is broken at the jump back: z2
// for D and E, then z3 for D, E and F.
test.each([
  ["has no signs", "|:C|1D:|2E|F|", "c|d|e|f|", "c d c e f"],
  ["has no endings", "|:C|1D:|2E|F|", "|:c|d:|e|f|", "c d c e f"],
  ["lacks the start of the repeat", "C|:D|E:|F|", "c|d|e:|f|", "c d e d e f"],
  ["rests over the repeat", "C|:D|E:|F|", "c|Z3|", "c z2 z3"],
  ["rests into the repeat", "C|:D|E:|F|", "Z2|e|f|", "z2 e z e f"],
  ["ends inside the repeat", "|:C|D:|E|F|", "c|", "c z c"],
  ["goes on behind the other one", "|:C|D|E:|", "c|d|e|f|", "c d e c d e f"],
  ["goes on long behind the other one", "|:C|D:|", "c|d|e|f|g|", "c d c d e f g"],
  ["has an overlay", "|:C|D:|E|", "c|d&a|e|", "c d c d e"],
  ["stands beside a bar that is too short", "|:C|D3/4:|E|", "c|d|e|", "c d c d e"],
  // What the voices say themselves holds.
  ["writes the repeat out", "|:C|D:|E|", "c|d|c|d|e|", "c d c d e"],
  ["writes the repeat out and lacks the last bar", "|:C|D:|E|", "c|d|c|d|", "c d c d"],
  ["repeats something else", "|:C|D:|E|F|G|", "c|:d:|e|f|g|", "c d d e f g"],
  ["sounds over the repeat sign", "|:C|D:|E|", "c|d2|", "c d2"],
  ["has a bar that is too long", "|:C|D:|E|1F:|2G|", "|:c|d2:|e|1f:|2g|", "c d2 c d2 e f e g"],
])("a voice that %s", (_, first, second, expected) => {
  // The result must not depend on which of the two voices is written first.
  expect(played(first, second)[1]).toBe(expected);
  expect(played(second, first)[0]).toBe(expected);
});
