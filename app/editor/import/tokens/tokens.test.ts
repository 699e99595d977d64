/*
 * Checks the ABC token helpers on small literal inputs whose exact output can be worked out by
 * hand. The first half goes through single lengths: read from text, cut into powers of two, padded
 * and rescaled. The second half follows played notes on their way to text: grouped into events,
 * dealt to voices, written as tokens, cut into measures and folded into repeats. Tables of rows go
 * through `cases`, which compares the outputs as one array.
 */
import { expect, test } from "vitest";
import {
  abcToMidi,
  buildPaddingTokens,
  decomposeDuration,
  makeNoteTokens,
  padVoicesToEqualLength,
  parseDur,
  parseTokenDur,
  parseTripletToken,
  pickRDesignator,
  rewriteDurationsInLine,
  scaleDurationToken,
  voiceDurationInUnits,
} from "./durations";
import {
  assignEventsToVoices,
  buildVoiceBody,
  chooseAutoL,
  compressRepeats,
  detectPolyphonyCount,
  detectSplitPoint,
  extractTripletEvents,
  groupIntoEvents,
  type TimedNote,
  tokensFromVoiceStream,
} from "./voices";

/** One row for each operation: what it takes, and what comes out. */
const cases = <Input, Output>(rows: readonly (readonly [Input, Output])[], run: (input: Input) => Output) =>
  expect(rows.map(([input]) => run(input))).toEqual(rows.map(([, output]) => output));

// Without a slash, `parseInt` ignores trailing text, and a zero or unreadable number falls back to
// one.
test("lengths are read", () => {
  cases(
    [
      ["", 1],
      ["/", 0.5],
      ["//", 0.25],
      ["/3", 1 / 3],
      ["3/2", 1.5],
      ["3/", 1.5],
      ["3x", 3],
      ["0", 1],
      ["abc", 1],
    ],
    parseDur,
  );
  cases(
    [
      ["C4-", 4],
      ["_b,,2", 2],
      ["Z4", 4],
      ["x", 1],
      ["[CEG]4", 0],
      ["(3CDE", 0],
      ["C0", 0],
    ],
    parseTokenDur,
  );
  // The lengths add up to 4, and two thirds of that, 2.67, rounds to 3 units.
  expect(parseTripletToken("(3:2:3C^D2E")).toMatchObject({
    notes: [
      { pitch: "C", dur: 1 },
      { pitch: "^D", dur: 2 },
      { pitch: "E", dur: 1 },
    ],
    totalPlayed: 3,
  });
  cases(
    [
      ["(3CD", undefined],
      ["(3CDEF", undefined],
      ["(5CDEFG", undefined],
    ],
    parseTripletToken,
  );
  // C2, the triplet, z and A- give 2 + 2 + 1 + 1; the other tokens count as 0.
  expect(voiceDurationInUnits(["!p!", "C2", "(3DEF", "z", "[CEG]4", "|", "A-", "|]"])).toBe(6);
});

test("lengths are cut into notes, and voices padded to whole measures", () => {
  cases(
    [
      [7, [4, 2, 1]],
      [2.5, [2, 1]],
      [0, [1]],
      [Number.NaN, []],
      [Number.POSITIVE_INFINITY, []],
    ],
    decomposeDuration,
  );
  expect(makeNoteTokens("C", 7)).toEqual(["C4-", "C2-", "C"]);
  // Three units fill the measure begun at 5, then 8 remain for two whole ones.
  expect(buildPaddingTokens(5, 16, 4)).toEqual(["z2", "z", "|", "z4", "|", "z4", "|"]);
  expect(buildPaddingTokens(0, 8, 0)).toEqual([]);
  // Padding changes these arrays in place, so the check below reads the same objects.
  const voices = [{ tokens: ["C4", "D2", "|]"] }, { tokens: ["E8", "|", "F8", "|]"] }];
  padVoicesToEqualLength(voices, 8);
  expect(voices.map(({ tokens }) => tokens.join(" "))).toEqual(["C4 D2 z2 | z8 |]", "E8 | F8 |]"]);
});

test("a line's lengths are rescaled, and nothing else", () => {
  const line = 'A2 B/ [CE]2 "Am"c z|1 (3DEF !p!g {ag}a [K:D] %c4';
  // A lone slash is not part of the matched suffix: B becomes B2 and the slash stays behind it, so
  // B/ turns into B2/, one unit.
  expect(rewriteDurationsInLine(line, 2, 1)).toBe('A4 B2/ [CE]4 "Am"c2 z2|1 (3D2E2F2 !p!g2 {ag}a2 [K:D] %c4');
  expect(rewriteDurationsInLine(line, 1, 2)).toBe('A1 B// [CE]1 "Am"c/ z/|1 (3D/E/F/ !p!g/ {ag}a/ [K:D] %c4');
  expect(rewriteDurationsInLine("|[K:D]D|[DF]2:|[2 D|]", 2, 1)).toBe("|[K:D]D2|[DF]4:|[2 D2|]");
  // An unclosed bracket, quote or decoration is not copied as a whole, so the notes behind it are
  // scaled.
  expect(rewriteDurationsInLine('[CE "C !D', 2, 1)).toBe('[C2E2 "C2 !D2');
  expect(scaleDurationToken("3/", 1, 1, true)).toBe("3/2");
  expect([pickRDesignator(6, 8), pickRDesignator(5, 4)]).toEqual(["Jig", "Reel"]);
  expect([abcToMidi("", "C", ""), abcToMidi("", "C", ",,"), abcToMidi("^", "c", "'")]).toEqual([60, 36, 85]);
});

const note = (time: number, duration: number, midi = 60, velocity = 0.8): TimedNote => ({
  time,
  duration,
  midi,
  velocity,
});

test("played notes become events and voices", () => {
  // Eighths and sixteenths both fit exactly here; the small charge for finer units, 0.006 against
  // 0.008, decides for 8.
  expect(chooseAutoL([note(0, 0.25), note(0.25, 0.25), note(0.5, 0.5)], 120)).toBe(8);
  expect([chooseAutoL([note(0, 0.5)], 120), chooseAutoL([], 120)]).toEqual([4, 16]);
  const played = [note(0, 0.5), note(0.01, 0.45, 64.2), note(0.5, 0.5), note(0.5, 1, 67)];
  expect(
    groupIntoEvents(played, 0.025).map(({ time, duration, pitches }) => [time, duration, pitches]),
  ).toEqual([
    [0, 0.475, [60, 64]],
    [0.5, 0.5, [60]],
    [0.5, 1, [67]],
  ]);
  expect(detectPolyphonyCount(played, 4, 120)).toBe(2);
  // With both voices busy at 1, the second ends first, at 1.5, so its event is cut from 1 to 0.5.
  const events = groupIntoEvents([note(0, 2), note(0.5, 1), note(1, 1)], 0);
  expect(assignEventsToVoices(events, 2).map((voice) => voice.map(({ duration }) => duration))).toEqual([
    [2],
    [0.5, 1],
  ]);
  const hands = [40, 72].flatMap((midi) => Array.from({ length: 5 }, () => note(0, 1, midi)));
  // Every gap from 45 to 71 leaves five notes on each side, and the first one wins ties. With one
  // hand alone nothing balances, so middle C stays.
  expect([detectSplitPoint(hands), detectSplitPoint(hands.slice(0, 5))]).toEqual([45, 60]);
  // The span is both gaps plus one more, 0.5 s or a whole beat at 120; the notes' own lengths
  // don't count.
  const triplet = [note(0, 0.1), note(1 / 6, 0.1), note(1 / 3, 0.1)];
  expect(extractTripletEvents(triplet, 120, false)).toMatchObject([{ isTriplet: true, duration: 0.5 }]);
  expect(extractTripletEvents(triplet, 120, true)).toEqual([]);
});

test("events are written, barred and folded", () => {
  const event = (time: number, duration: number, pitches: number[], velocity: number) => ({
    time,
    duration,
    pitches,
    velocities: [velocity],
  });
  // A unit lasts 0.25 s. Chord notes get sorted, while triplet notes keep their order and move by
  // octaves into range: 36 to 48, 98 to 74.
  const stream = [
    event(0, 0.25, [60], 0.8),
    event(0.5, 0.75, [64, 67, 60], 0.5),
    { ...event(1.5, 0.5, [36, 98, 72], 0.9), isTriplet: true as const },
  ];
  expect(tokensFromVoiceStream(stream, 120, 8, false)).toEqual([
    "!f!",
    "C",
    "z",
    "!mp!",
    "[CEG]3",
    "z",
    "!ff!",
    "(3C,dc",
  ]);
  const voice = ["!mf!", "C6", "D4", "E", "(3FGA", "z3", "B-", "B"];
  // D4 has room for 2 units before the bar line, so it splits there untied, while C6 is tied
  // within its measure.
  expect(buildVoiceBody(voice, 8).join(" ")).toBe("!mf! C4- C2 D2 | D2 E (3FGA z2 z | B- B |]");
  expect(buildVoiceBody(["C4", "D4-", "D2", "E2"], 4).join(" ")).toBe("C4 | D4 | D2 E2 |]");
  // Timeless tokens must go first, since a length of 0 would otherwise be raised to one unit.
  expect(buildVoiceBody(["C2", "D0", "z0", "E2"], 4).join(" ")).toBe("C2 E2 |]");
  expect(buildVoiceBody(["C10-"], 4).join(" ")).toBe("C4 | C4 | C2 |]");
  // Each letter is a measure. The longest repeated run wins, and copies beyond the second are
  // written out after the repeat.
  cases(
    [
      ["ABABAB", "|:AB:|AB"],
      ["AAAA", "|:AA:|"],
      ["ABABABAB", "|:ABAB:|"],
      ["ABCABCD", "|:ABC:|D"],
      ["AAB", "AAB"],
    ],
    (measures) => compressRepeats([...measures]).join(""),
  );
});
