/*
 * Tunes are written as strings of one-letter elements, wrapped, and turned back into strings, so
 * that an expected layout can be read at a glance. voiceOf and staffOf build the input, wrapped
 * runs wrapLines on a fresh tune, and shape renders the lines left in that tune. The later tests
 * do without the letters and check the breaks that calcLineWraps chooses from measure widths.
 */
import { expect, test } from "vitest";
import type { KeyRecord, ParsedLine, StaffRecord, Voice } from "../elements";
import { createParsedTune } from "../parsed-tune";
import { calcLineWraps } from "./calc-line-wraps";
import { wrapLines } from "./wrap-lines";

const key = (root: string): KeyRecord => ({ root, acc: "", mode: "", accidentals: [] });

/** A letter is a note, "|" a bar, "K" a change to the key of D, "S" stems up. */
const voiceOf = (text: string): Voice =>
  [...text].map((character): Voice[number] => {
    if (character === "|") return { el_type: "bar", type: "bar_thin" };
    if (character === "K") return { ...key("D"), el_type: "key" };
    if (character === "S") return { el_type: "stem", direction: "up" };
    return { el_type: "note", duration: 1, pitches: [{ pitch: 0, name: character, verticalPos: 0 }] };
  });

const staffOf = (root: string, ...voices: string[]): StaffRecord => ({
  clef: { type: "treble", verticalPos: 0 },
  key: key(root),
  voices: voices.map(voiceOf),
});

const written = (voice: Voice): string =>
  voice
    .map((element) => {
      if (element.el_type === "bar") return `|${element.barNumber ?? ""}`;
      if (element.el_type === "key") return "K";
      return element.el_type === "note" ? element.pitches?.[0]?.name : "S";
    })
    .join("");

/**
 * The key's root and the bar number stand in front of the colon: "C3: Kc|4d| & Sy|u|" is a staff
 * in C that begins with measure 3 and has two voices. A line without staves gives its first
 * property name.
 */
const shape = (lines: readonly ParsedLine[]) =>
  lines.map((line) =>
    "staff" in line
      ? line.staff.map(
          (staff) => `${staff.key.root}${staff.barNumber ?? ""}: ${staff.voices.map(written).join(" & ")}`,
        )
      : Object.keys(line)[0],
  );

function wrapped(lines: ParsedLine[], breaks: number[][], barNumbers?: number) {
  const tune = createParsedTune();
  tune.lines = lines;
  wrapLines(tune, breaks, barNumbers);
  return tune;
}

test("every staff and voice breaks at the same bar lines, and takes its key and stems along", () => {
  const first = [staffOf("C", "a|b|Kc|", "S|x|y|"), staffOf("C", "m|n|o|")];
  const second = [staffOf("D", "d|e|f", "u|v|w"), staffOf("C", "p|q|r")];
  // Bar lines count from 0 through the joined lines. The first voice becomes a|b|Kc|d|e|f, so 1 is
  // the bar behind b and 3 the one behind d.
  const tune = wrapped([{ staff: first }, { staff: second }], [[1, 3]], 1);
  expect(shape(tune.lines)).toEqual([
    ["C: a|2b| & S|x|", "C: m|n|"],
    ["C3: Kc|4d| & Sy|u|", "C: o|p|"],
    ["D5: e|6f & Sv|w", "C: q|r"],
  ]);
});

test("a new clef holds on the following lines", () => {
  const staff = staffOf("C", "a|b|c|");
  // The staff record still says treble, so the first line begins with that and the bass clef in
  // its music takes effect from the second.
  staff.voices[0]?.unshift({ el_type: "clef", type: "bass", verticalPos: 12 });
  const { lines } = wrapped([{ staff: [staff] }], [[0]]);
  expect(lines.map((line) => "staff" in line && line.staff[0]?.clef.type)).toEqual(["treble", "bass"]);
});

test("a text keeps its place between the lines, and a break beyond the last bar makes none", () => {
  const separator = { separator: { spaceAbove: 1, lineLength: 0, spaceBelow: 1 } };
  // The separator ends a run of music, so each side has its own list of breaks, counted from 0
  // again.
  const tune = wrapped(
    [{ staff: [staffOf("C", "a|b|")] }, separator, { staff: [staffOf("C", "c|d|")] }],
    [[7], [0]],
  );
  expect(shape(tune.lines)).toEqual([["C: a|b|"], "separator", ["C: c|"], ["C: d|"]]);
});

const widths = [100, 100, 250, 50, 100, 100];

// With three measures a line, the first would be 100 + 100 + 250 = 450 wide, over 400. Filling
// lines then breaks after measures 1 and 4 (200, 400, 100), and evening out moves this to 1 and 3
// (200, 300, 200).
test.each([
  ["as many as fit", {}, [100, 300, 100, 100], 400, [1], ["Free Form", "Optimize"]],
  ["evenly", {}, [100, 100, 100, 100, 100], 400, [2], ["Free Form", "Optimize"]],
  ["a wanted number", { preferredMeasuresPerLine: "2" }, widths, 400, [1, 3], ["Fixed Measures Per Line"]],
  [
    "as many as fit where the wanted number is too wide",
    { preferredMeasuresPerLine: 3 },
    widths,
    400,
    [1, 3],
    ["Fixed Measures Per Line", "Free Form", "Optimize"],
  ],
  ["a long section", {}, Array(25).fill(100), 2000, [19], ["Free Form"]],
])("measures in lines: %s", (_, wrap, measureWidths, width, breaks, attempts) => {
  const sections = [{ left: 50, measureWidths, total: 0 }];
  // The left margin of 50 is added here, which leaves the music the width given in the table.
  const result = calcLineWraps(createParsedTune(), sections, {
    staffwidth: width + 50,
    wrap,
    add_classes: true,
  });
  expect(result.revisedParams).toEqual({ staffwidth: width + 50, add_classes: true, lineBreaks: [breaks] });
  const [explanation] = result.explanation;
  expect(typeof explanation === "object" && explanation.attempts.map(({ type }) => type)).toEqual(attempts);
});

test("a staff narrower than its margin isn't wrapped", () => {
  const options = { staffwidth: 40, wrap: {} };
  const section = { left: 50, measureWidths: [10], total: 10 };
  expect(calcLineWraps(createParsedTune(), [section], options)).toEqual({
    reParse: false,
    explanation: "Staff width is narrower than the margin",
    revisedParams: options,
  });
});
