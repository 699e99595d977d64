/*
 * Checks the times and cursor places that `setTiming` gives, without engraving anything. Short
 * tunes are really parsed, then given made-up drawing places, and the resulting events are written
 * as one string to compare. At the header's tempo a quarter note lasts 500 ms, so the expected
 * times can be counted by hand.
 */
import { expect, test, vi } from "vitest";
import type { DrawnElement } from "./drawn-tune";
import { isMusicLine, isNote, type VoiceElement } from "./elements";
import { parseOnly } from "./parse";
import type { ParsedTune } from "./tune-record";

/** Gives a tune the places that an engraver would leave: ten pixels for each element, a line every hundred. */
function drawn(abc: string, header = ""): ParsedTune {
  const [tune] = parseOnly(`X:1\nM:4/4\nL:1/4\nQ:1/4=120\n${header}K:C\n${abc}`);
  if (!tune) throw new Error("No tune");
  const staffgroups = tune.lines.filter(isMusicLine).map(({ staff }, line) => ({
    line,
    w: 500,
    staffs: staff.map(() => ({ absoluteY: line * 100, top: 10, bottom: 0 })),
    voices: staff.flatMap(({ voices }) => voices).map((voice) => ({ children: voice.map(drawnElement) })),
  }));
  tune.engraver = { staffgroups };
  return tune;
}

/**
 * Bars get an empty name and no duration, so they add no text to an event, but they still take up
 * ten pixels: in `C|D` the D stands at 20.
 */
function drawnElement(abcelem: VoiceElement, index: number): DrawnElement {
  const isTied = isNote(abcelem) && abcelem.pitches?.some((pitch) => pitch.startTie);
  return {
    type: abcelem.el_type,
    abcelem,
    elemset: [isNote(abcelem) ? abcelem.pitches?.[0]?.name : ""],
    x: index * 10,
    w: 8,
    duration: isNote(abcelem) ? abcelem.duration : 0,
    ...(isTied && { startTie: true }),
  };
}

/** "C0-10": the notes, where the cursor starts and ends. A measure's first event has a bar in front. */
function events(tune: ParsedTune, bpm?: number, delay?: number): string {
  return tune
    .setTiming(bpm, delay)
    .map((event) => {
      // An event without `left` only marks a measure that begins under a held note, and shows as
      // `500:|`.
      if (event.type === "end") return `${event.milliseconds}:end`;
      const place = event.left === undefined ? "" : `${event.left}-${event.endX}`;
      const names = event.elements.flat().join("");
      return `${event.milliseconds}:${event.measureStart ? "|" : ""}${names}${place}`;
    })
    .join(" ");
}

// In the case with two endings the second C stops at 20, the bar in front of the first ending, and
// not at the E on 50. A cursor that ends at 500 has run to the end of its system.
test.each([
  ["notes of two voices at one moment", "V:1\nCD|\nV:2\nE2|", "0:|CE0-10 500:D10-500 1000:end"],
  ["a repeat with two endings", "|:C|1D:|2E|]", "0:|C10-30 500:|D30-40 1000:|C10-20 1500:|E50-500 2000:end"],
  [
    "a repeat that one voice writes and another rests over",
    "V:1\nC|D:|E|\nV:2\nc|z2|",
    "0:|Cc0-20 500:|D20-30 1000:|Cc0-20 1500:|D20-40 2000:|E40-500 2500:end",
  ],
  ["a tie over a bar line", "C-|CD|", "0:|CC0-30 500:| 1000:D30-500 1500:end"],
  ["a tie to another pitch", "B-c|", "0:|B0-10 500:c10-500 1000:end"],
  ["a new note among held ones", "[CE]-[CF]|", "0:|C0-10 500:C10-500 1000:end"],
  [
    "a tempo mark, taken back by the repeat",
    "C|[Q:1/4=60]D:|",
    "0:|C0-30 500:|D30-40 1500:|C0-30 2000:|D30-500 3000:end",
  ],
])("%s", (_, abc, expected) => {
  expect(events(drawn(abc))).toBe(expected);
});

// Going back to the very start would give C, D, C, D. Only names and times matter here, so the
// pattern skips the cursor places.
test("a repeat goes back to its part where the header orders the parts", () => {
  expect(events(drawn("P:A\nC||\nP:B\nD:|", "P:AB\n"))).toMatch(/^0:\|C\S* 500:\|D\S* 1000:\|D\S* 1500:end$/);
});

// 240 against the written 120 doubles the mark of 60 to 120, so D lasts 500 ms. In the second tune
// a measure counted in takes 2000 ms, less 500 for the pickup.
test("a given tempo bends the marks inside the tune, and a bar counted in holds the pickup", () => {
  expect(events(drawn("C|[Q:1/4=60]D|"), 240)).toBe("0:|C0-30 250:|D30-500 750:end");
  expect(events(drawn("C|DEFG|"), undefined, 1)).toMatch(/^1500:\|C0-20 2000:/);
});

test("an undrawn tune has no timings and says so", () => {
  // The spy keeps the message out of the test output; this tune never went through `drawn`, so it
  // has no engraver.
  const log = vi.spyOn(console, "log").mockImplementation(() => {});
  const [tune] = parseOnly("X:1\nK:C\nC");
  expect(tune?.setTiming()).toEqual([]);
  expect(log).toHaveBeenCalledWith("setTiming cannot be called before the tune is drawn.");
  log.mockRestore();
});
