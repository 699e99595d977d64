/*
 * Compares compiled timelines with short texts: a row is told as its tick, then its cells, with
 * commands in hex and empty cells left out. The table goes from an empty piece to full rows, and
 * the last test covers lengths that are refused.
 */
import { expect, test } from "vitest";
import { compileTimeline } from "./mod-timeline";
import type { ModCell, ModRow } from "./types";

const volume: ModCell = { effect: 12, param: 64 };
const full: ModRow = [volume, volume, volume, volume];
const note: ModCell = { sample: 1, period: 428 };

const hex = (value: number) => value.toString(16).toUpperCase();
const command = ({ effect = 0, param = 0 }: ModCell) =>
  effect || param ? hex(effect) + hex(param).padStart(2, "0") : "";
const written = (cell: ModCell) => (cell.period ? `${cell.sample}/${cell.period}/` : "") + command(cell);

const SETUP = "-1 F01 FFA E01";
const END = (tick: number) => [`${tick} C00 C00 C00 C00`, `${tick + 1} D00`];

// In the third case the full row at 10 has no room for a speed, so the nine ticks before it are
// followed by a row at 9 that sets speed 1.
test.each<[string, [number, ModRow][], number, string[]]>([
  ["nothing", [], 5, [SETUP, "0 F05", "5 F01", ...END(5)]],
  [
    "a long note, told in rows of at most 31 ticks",
    [[0, [note, {}, {}, {}]]],
    100,
    [SETUP, "0 1/428/F1F", "31", "62", "93 F07", "100 F01", ...END(100)],
  ],
  [
    "rows without room for a speed",
    [
      [0, [{ ...note, ...volume }, {}, {}, {}]],
      [10, full],
      [11, full],
    ],
    20,
    [
      SETUP,
      "0 1/428/C40 F09",
      "9 F01",
      "10 C40 C40 C40 C40",
      "11 C40 C40 C40 C40",
      "12 F08",
      "20 F01",
      ...END(20),
    ],
  ],
  ["a full row at the start", [[0, full]], 2, [SETUP, "0 C40 C40 C40 C40", "1", ...END(2)]],
])("%s", (_, events, endTick, expected) => {
  const { rows, rowTicks } = compileTimeline(new Map(events), endTick);
  expect(
    rows.map((row, place) => [rowTicks[place], ...row.map(written)].join(" ").replace(/ +/g, " ").trim()),
  ).toEqual(expected);
});

test("a piece that is longer than a module is refused", () => {
  // This length is within LAST_TICK, so it is the count of rows that stops it: the setup row and
  // 6398 rows of 31 ticks make 6399.
  expect(() => compileTimeline(new Map(), 31 * 6400)).toThrow("modPatternLimit: 6399");
  expect(() => compileTimeline(new Map(), 0)).toThrow("modDurationLimit");
});
