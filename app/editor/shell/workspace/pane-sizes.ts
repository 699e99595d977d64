/**
 * How the panes of the workspace share its space, and where the boundaries between them lie. All lengths are
 * pixels of the page, without the interface zoom.
 */
import { clamp } from "../../model/units";

/** Between two panes, and the thickness of the handle that stands there. */
export const PANE_SPLIT_GAP = 10;
/** The left column of both studio rows. */
export const PANE_STUDIO_SHARE = 1.65 / 2.65;

export type PaneKind = "score" | "abc" | "tracker" | "piano";
/** Layout, and whether its panes stand side by side or in one column. */
export type PaneArrangement = "classic-wide" | "classic-stack" | "studio-wide" | "studio-stack";
export type PaneHandle = "classic" | "top" | "rows" | "bottom";
type ShareKey = "classicX" | "classicY" | "studioTopX" | "studioBottomX" | "studioY";

/** Shares of the first pane, from 0.02 to 0.98. */
export interface PanePreferences extends Readonly<Record<ShareKey, number>> {
  /** The stacked studio panes in the order of `STACK`, with a sum of 1; absent while they have their defaults. */
  readonly stack: readonly number[] | undefined;
}

export const DEFAULT_PANE_PREFERENCES: PanePreferences = {
  classicX: 0.5,
  classicY: 0.5,
  studioTopX: PANE_STUDIO_SHARE,
  studioBottomX: PANE_STUDIO_SHARE,
  studioY: 0.5,
  stack: undefined,
};

/** The first pane's size, what it may be, and what it shares with the second one. */
export interface PaneSpan {
  readonly size: number;
  readonly low: number;
  readonly high: number;
  readonly total: number;
}

/** A boundary as it was placed last. */
export interface PaneMetric extends PaneSpan {
  readonly id: PaneHandle;
  /** The direction in which it moves. */
  readonly axis: "x" | "y";
  /** The preference that it changes. */
  readonly key: keyof PanePreferences;
  /** Place of the first pane in the stack; only with the key "stack". */
  readonly pair: number;
  readonly primary: PaneKind;
  readonly rect: Readonly<Record<"left" | "top" | "width" | "height", number>>;
}

export interface PaneSituation {
  readonly arrangement: PaneArrangement;
  readonly width: number;
  readonly height: number;
  readonly minimums: Readonly<Record<PaneKind, number>>;
  readonly preferences: PanePreferences;
  /** Heights while the page scrolls: both classic panes together, and each studio pane. */
  readonly stacked: { readonly classic: number; readonly studio: Readonly<Record<PaneKind, number>> };
}

export interface PanePlan {
  /** Custom properties of the panes, in pixels; each takes those that its place asks for. */
  readonly properties: Readonly<Record<string, number>>;
  readonly boundaries: readonly PaneMetric[];
  /** Heights of the stacked studio panes. */
  readonly stack?: readonly number[];
}

/** The studio's panes from top to bottom when they stand in one column. */
const STACK = ["score", "abc", "tracker", "piano"] as const satisfies readonly PaneKind[];
const STACK_HANDLES = ["top", "rows", "bottom"] as const;

export function planPanes(situation: PaneSituation): PanePlan {
  switch (situation.arrangement) {
    case "classic-wide":
      return planClassicWide(situation);
    case "classic-stack":
      return planClassicStack(situation);
    case "studio-wide":
      return planStudioWide(situation);
    case "studio-stack":
      return planStudioStack(situation);
  }
}

function planClassicWide({ width, height, preferences }: PaneSituation): PanePlan {
  const abc = boundedPaneShare(width - PANE_SPLIT_GAP, preferences.classicX, 220, 260);
  return {
    properties: { "--pane-classic-width": abc.size },
    boundaries: [column("classic", "classicX", "abc", abc, 0, height)],
  };
}

function planClassicStack({ width, minimums, preferences, stacked }: PaneSituation): PanePlan {
  const abc = boundedPaneShare(stacked.classic, preferences.classicY, minimums.abc, minimums.score);
  return {
    properties: { "--pane-abc-height": abc.size, "--pane-score-height": abc.total - abc.size },
    boundaries: [row("classic", "classicY", "abc", abc, abc.size, width)],
  };
}

function planStudioWide({ width, height, minimums, preferences }: PaneSituation): PanePlan {
  const columns = width - PANE_SPLIT_GAP;
  const top = boundedPaneShare(columns, preferences.studioTopX, 260, 220);
  const bottom = boundedPaneShare(columns, preferences.studioBottomX, 280, 240);
  const rows = boundedPaneShare(
    height - PANE_SPLIT_GAP,
    preferences.studioY,
    Math.max(minimums.score, minimums.abc),
    Math.max(minimums.tracker, minimums.piano),
  );
  const lower = rows.total - rows.size;
  return {
    properties: {
      "--pane-top-left-width": top.size,
      "--pane-top-right-width": top.total - top.size,
      "--pane-bottom-left-width": bottom.size,
      "--pane-bottom-right-width": bottom.total - bottom.size,
      "--pane-top-height": rows.size,
      "--pane-bottom-height": lower,
    },
    boundaries: [
      column("top", "studioTopX", "score", top, 0, rows.size),
      row("rows", "studioY", "score", rows, rows.size, width),
      column("bottom", "studioBottomX", "tracker", bottom, rows.size + PANE_SPLIT_GAP, lower),
    ],
  };
}

function planStudioStack({ width, minimums, preferences, stacked }: PaneSituation): PanePlan {
  const defaults = STACK.map((pane) => stacked.studio[pane]);
  const stack = distributePaneHeights(
    sum(defaults),
    preferences.stack ?? defaults,
    STACK.map((pane) => minimums[pane]),
  );
  const boundaries = STACK_HANDLES.map((id, pair) => {
    const [first = 0, second = 0] = stack.slice(pair);
    const [primary = "score", below = "score"] = STACK.slice(pair);
    const total = first + second;
    const span = boundedPaneShare(total, first / total, minimums[primary], minimums[below]);
    const above = sum(stack.slice(0, pair + 1)) + pair * PANE_SPLIT_GAP;
    return row(id, "stack", primary, span, above, width, pair);
  });
  const properties = Object.fromEntries(
    STACK.map((pane, index) => [`--pane-${pane}-height`, stack[index] ?? 0]),
  );
  return { properties, boundaries, stack };
}

/** A boundary between two panes side by side. */
function column(
  id: PaneHandle,
  key: ShareKey,
  primary: PaneKind,
  span: PaneSpan,
  top: number,
  height: number,
): PaneMetric {
  const rect = { left: span.size, top, width: PANE_SPLIT_GAP, height };
  return { ...span, id, axis: "x", key, pair: 0, primary, rect };
}

/** A boundary between two panes one above the other. */
function row(
  id: PaneHandle,
  key: PaneMetric["key"],
  primary: PaneKind,
  span: PaneSpan,
  top: number,
  width: number,
  pair = 0,
): PaneMetric {
  const rect = { left: 0, top, width, height: PANE_SPLIT_GAP };
  return { ...span, id, axis: "y", key, pair, primary, rect };
}

/** Both panes keep their minimum; where there is no room for that, both give way in proportion. */
export function boundedPaneShare(
  space: number,
  share: number,
  firstMinimum: number,
  secondMinimum: number,
): PaneSpan {
  const total = Math.max(1, space);
  const scale = Math.min(1, total / Math.max(1, firstMinimum + secondMinimum));
  const low = Math.max(1, firstMinimum * scale);
  const high = Math.max(low, total - secondMinimum * scale);
  return { size: clamp(total * share, low, high), low, high, total };
}

/** Shares out by weight. Who would fall below the minimum gets it, and the others share the rest. */
export function distributePaneHeights(
  total: number,
  weights: readonly number[],
  minimums: readonly number[],
): number[] {
  const heights = weights.map(() => 0);
  let remaining = Math.max(total, sum(minimums));
  let pending = weights.map((weight, index) => ({ index, weight, minimum: minimums[index] ?? 0 }));
  while (pending.length > 0) {
    const unit = remaining / sum(pending.map(({ weight }) => weight));
    const short = pending.filter(({ weight, minimum }) => weight * unit < minimum);
    const served = short.length > 0 ? short : pending;
    for (const { index, weight, minimum } of served) {
      const height = short.length > 0 ? minimum : weight * unit;
      heights[index] = height;
      remaining -= height;
    }
    pending = pending.filter((pane) => !served.includes(pane));
  }
  return heights;
}

/** The preferences after a boundary was moved; `stack` are the heights that the move starts from. */
export function withPaneSize(
  preferences: PanePreferences,
  { key, low, high, total, pair }: PaneMetric,
  wanted: number,
  stack: readonly number[],
): PanePreferences {
  const size = clamp(wanted, low, high);
  if (key !== "stack") return { ...preferences, [key]: size / total };
  const heights = [...stack];
  heights.splice(pair, 2, size, total - size);
  return { ...preferences, stack: shares(heights) };
}

/** Reads a stored record. What is missing or damaged in it has its default. */
export function checkedPanePreferences(value: unknown): PanePreferences {
  if (typeof value !== "object" || value === null) return DEFAULT_PANE_PREFERENCES;
  const stored = new Map<string, unknown>(Object.entries(value));
  const share = (key: ShareKey) => {
    const wanted = stored.get(key);
    return isNumber(wanted) ? clamp(wanted, 0.02, 0.98) : DEFAULT_PANE_PREFERENCES[key];
  };
  return {
    classicX: share("classicX"),
    classicY: share("classicY"),
    studioTopX: share("studioTopX"),
    studioBottomX: share("studioBottomX"),
    studioY: share("studioY"),
    stack: checkedStack(stored.get("stack")),
  };
}

function checkedStack(value: unknown): number[] | undefined {
  if (!Array.isArray(value) || value.length !== STACK.length) return undefined;
  const weights = value.filter((weight) => isNumber(weight) && weight > 0);
  return weights.length === STACK.length && isNumber(sum(weights)) ? shares(weights) : undefined;
}

function shares(values: readonly number[]): number[] {
  const total = sum(values);
  return values.map((value) => value / total);
}

function isNumber(value: unknown): value is number {
  return Number.isFinite(value);
}

function sum(values: readonly number[]): number {
  return values.reduce((total, value) => total + value, 0);
}
