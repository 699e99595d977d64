// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { isMusicLine, isTabStaff } from "../notation/elements";
import { RAVIX } from "../notation/page/ravix";
import { SCORE_TAB_TUNINGS, type TabInstrument } from "../state/render-options";
import { configureScoreTablatures, tablaturePitch } from "./tablature-tunings";

// "_B," is 12 * (4 - 1) + 11 - 1 = 46, and "g'" is 12 * (5 + 1) + 7 = 79. "F#" fails because signs
// go before the letter.
test("open strings are named as in ABC", () => {
  expect(["E,", "e", "^F", "_B,", "C,,", "g'"].map(tablaturePitch)).toEqual([40, 64, 54, 46, 24, 79]);
  for (const wrong of ["H", "F#", "", "C D"]) {
    expect(() => tablaturePitch(wrong), wrong).toThrow("Invalid open-string pitch");
  }
});

/** "string:fret" of each drawn number, the highest line being 0, and one word for each note. */
function tablatureOf(instrument: TabInstrument, music: string): string {
  const params = { instrument: "guitar", tuning: [...SCORE_TAB_TUNINGS[instrument]] };
  const [tune] = RAVIX.renderAbc(document.createElement("div"), `X:1\nL:1/4\nK:C\n${music}`, {
    tablature: [params],
    // Has to run before engraving, since it swaps the descriptor's class and tab type. The tested
    // instrument arrives only here and through the tuning; `params` says "guitar" for every row.
    afterParsing: (parsed) => configureScoreTablatures(parsed, instrument),
  });
  const voices = (tune?.lines ?? []).filter(isMusicLine).flatMap(({ staff }) => staff.filter(isTabStaff));
  const notes = voices.flatMap((staff) => staff.voices.flat());
  return notes
    .flatMap((element) => ("notes" in element ? [element.notes ?? []] : []))
    .map((numbers) => numbers.map(({ num, str }) => `${str}:${num}`).join("+"))
    .join(" ");
}

test.each<[string, TabInstrument, string, string]>([
  ["an open string", "ukulele", "C", "2:0"],
  ["the high fourth string", "ukulele", "G", "3:0"],
  ["a chord with the lowest frets", "ukulele", "[CEGc]", "2:0+1:0+3:0+0:3"],
  ["a chord within reach", "banjo", "[DFA]", "2:7+1:6+0:7"],
  ["two notes that only one string has", "ukulele", "[C^C]", "0:?+0:?"],
  ["more notes than strings", "ukulele", "[CEGce]", "0:?+0:?+0:?+0:?+0:?"],
  ["a tie, a key sign and a grace note", "ukulele", "[K:G]F-F {^c}d =F", "1:2 0:4 0:5 1:1"],
  ["the short string, open", "banjo", "G", "4:0"],
  ["nothing fretted on the short string", "banjo", "A g", "0:7 0:17"],
  ["the guitar's own clef", "guitar", "[K:clef=treble-8]E,G,CE", "5:0 5:3 4:3 3:2"],
  ["a lowered clef", "cello", "[K:clef=treble-8]CG", "2:5 1:5"],
  ["strings in rising order", "mandolin", "[G,Dd]", "3:0+2:0+1:5"],
])("tablature of %s on a %s", (_, instrument, music, expected) => {
  expect(tablatureOf(instrument, music)).toBe(expected);
});
