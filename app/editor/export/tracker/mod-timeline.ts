/** Lays sparse events out as pattern rows that keep their time: rows differ in length, told by speed commands. */
import { EFFECT, emptyRow, fail, MAX_PATTERNS, PATTERN_ROWS } from "./mod-format";
import type { ModRow } from "./types";

/** What happens at which tick. */
export type Timeline = ReadonlyMap<number, ModRow>;

export interface CompiledTimeline {
  readonly rows: readonly ModRow[];
  /** When each row starts. */
  readonly rowTicks: readonly number[];
  /** How much later than written the music sounds. */
  readonly preRollSeconds: number;
}

const LONGEST_ROW = 31;
export const LAST_TICK = 2_000_000;
/** Two rows end the song. */
const MAX_ROWS = MAX_PATTERNS * PATTERN_ROWS - 2;
/** The first row still runs at the usual tempo, where a tick takes twice as long. */
const PRE_ROLL = 0.02;

const speed = (ticks: number) => ({ effect: EFFECT.speed, param: ticks });

/** Speed 1, tempo 250 and the filter off. */
export const setupRow = (ticks = 1): ModRow => [
  speed(ticks),
  { effect: EFFECT.speed, param: 250 },
  { effect: EFFECT.extended, param: 0x01 },
  {},
];

const SILENCE = { effect: EFFECT.volume, param: 0 };
/** Silences everything, then ends the song, which would otherwise run to the end of its last pattern. */
export const endRows = (): ModRow[] => [
  [SILENCE, SILENCE, SILENCE, SILENCE],
  [{ effect: EFFECT.break, param: 0 }, {}, {}, {}],
];

/** `initial`: begin with the setup row. Otherwise the caller has written a first row that sets speed 1. */
export function compileTimeline(
  timeline: Timeline,
  endTick: number,
  { initial = true, startTick = 0 }: { initial?: boolean; startTick?: number } = {},
): CompiledTimeline {
  if (!Number.isInteger(endTick) || endTick < 1 || endTick > LAST_TICK) fail("modDurationLimit");
  const rows: ModRow[] = initial ? [setupRow()] : [];
  const rowTicks: number[] = initial ? [-1] : [];
  const add = (row: ModRow, tick: number) => {
    rows.push(row);
    rowTicks.push(tick);
  };

  let current = 1;
  let tick = startTick;
  for (const next of anchors(timeline, endTick)) {
    while (tick < next) {
      const row = timeline.get(tick) ?? emptyRow();
      const free = freeCell(row);
      const length = free < 0 ? 1 : Math.min(LONGEST_ROW, next - tick);
      if (free < 0 && current !== 1) fail("modTimingConflict", tick);
      add(length === current ? row : withSpeed(row, free, length), tick);
      current = length;
      tick += length;
      if (rows.length > MAX_ROWS) fail("modPatternLimit", rows.length);
    }
  }
  if (current !== 1) add([speed(1), {}, {}, {}], endTick);
  for (const [place, row] of endRows().entries()) add(row, endTick + place);
  return { rows, rowTicks, preRollSeconds: initial ? PRE_ROLL : 0 };
}

/**
 * Where rows have to begin, in order. A full row has no room for a speed command: the row before it sets the speed, and
 * so has to be there.
 */
function anchors(timeline: Timeline, endTick: number): number[] {
  const ticks = new Set([endTick]);
  for (const [tick, row] of timeline) {
    if (tick > endTick) continue;
    ticks.add(tick);
    if (freeCell(row) < 0 && tick > 0) ticks.add(tick - 1);
  }
  return [...ticks].sort((one, other) => one - other);
}

/** The first place for a command, whatever note stands there; -1 when there is none. */
const freeCell = (row: ModRow): number => row.findIndex(({ effect = 0, param = 0 }) => !effect && !param);

function withSpeed([one, two, three, four]: ModRow, place: number, ticks: number): ModRow {
  const set = (cell: ModRow[number], at: number) => (at === place ? { ...cell, ...speed(ticks) } : cell);
  return [set(one, 0), set(two, 1), set(three, 2), set(four, 3)];
}
