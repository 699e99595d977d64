/**
 * The rows that exist: those in sight and some around them. A row is filled again only when what it shows has changed;
 * selection, cursor and playback move classes.
 */
import { measured } from "../../measured";
import type { ModelNote, Track } from "../../model/model-types";
import { measureAtPosition } from "../../model/note-index";
import { tkNoteName } from "../../model/vocabulary";
import { efficiencyClass, efficiencyStyle, el, events, localizationState } from "../../platform";
import { localizeTrackerSummary, trackerNoteTooltip } from "../../shell";
import { efficiencyState, type TrackerRow } from "../../state/efficiency";
import { type TrackerData, tracker, trackerContentWidth } from "../../state/tracker";
import { cellKey } from "./data";
import {
  ROW_HEIGHT,
  readTrackerGeometry,
  type Span,
  type TrackerGeometry,
  visibleTrackerColumns,
} from "./geometry";

/** Names and signs that a cell has room for. */
const MOST_NAMES = 4;
/**
 * Further endings are dropped without a count, unlike notes, whose surplus is shown as a number.
 */
const MOST_ENDINGS = 6;

/**
 * One voice in one row, as efficiencyRowContent gathers it for both the note cell and the velocity
 * cell.
 */
interface Cell {
  track: Track;
  /** From the lowest. */
  notes: ModelNote[];
  /** Notes that end here. */
  off: number;
}

/** Makes these rows current and drops all others. */
export const renderTrackerRows = measured(
  "tracker",
  "renderTrackerRows",
  (first: number, last: number, geometry: TrackerGeometry | undefined = readTrackerGeometry()): void => {
    const { tkData: data } = tracker;
    if (!geometry || !data) return;
    const { inner } = geometry;
    // Limited to the piece, so a caller may ask for more than there is: -5 to 20 in a piece of 12
    // rows becomes 0 to 11.
    const rows = { start: Math.max(0, first), end: Math.min(data.rows - 1, last) };
    const columns = visibleTrackerColumns(geometry, data.tracks.length);
    const width = trackerContentWidth(data.tracks.length);

    // Comes first: after a change of container or data the known rows are worthless, and the steps
    // below would reuse them.
    efficiencyResetRows(inner, data);
    efficiencyStyle(inner, "width", `${width}px`);
    data._columnStart = columns.start;
    data._columnEnd = columns.end;
    // Must precede showRows, which takes the first row left in the container as the border between
    // new rows in front and new rows behind.
    dropRowsOutside(rows);
    showRows(data, rows, columns, width, inner);
    tracker.tkRenderedRange = rows;
    // After the rows, because a refilled row has new cells and the one that was marked may be
    // gone.
    paintTrackerInputCursor();
    localizeTrackerSummary();
    events.trackerShown.fire();
  },
);

/** The grid keeps its size, so that the music comes back at the same place. */
export function clearTracker(): void {
  // Without data the reset empties container and map, and the next rendering finds other data and
  // starts afresh. The range of -1 to -1 stands for no rows.
  const { inner } = efficiencyState;
  if (inner) efficiencyResetRows(inner, undefined);
  tracker.tkRenderedRange = { start: -1, end: -1 };
  localizeTrackerSummary();
}

/** Rows belong to one container and one state of the music. */
function efficiencyResetRows(inner: HTMLElement, data: TrackerData | undefined): void {
  // One row speaks for all: if the oldest no longer hangs in this container, somebody else has
  // emptied it, and everything is built again although data and container are the same.
  const state = efficiencyState;
  const [oldest] = state.rows.values();
  const isIntact = !oldest || oldest.node.parentElement === inner;
  if (state.inner === inner && state.data === data && isIntact) return;
  state.counts.rowsRemoved += state.rows.size;
  state.rows.clear();
  state.inner = inner;
  state.data = data;
  // These two point to nodes that are about to be removed; paintTrackerInputCursor sets them
  // again.
  state.inputNode = undefined;
  state.inputRow = undefined;
  inner.replaceChildren();
}

/**
 * A Map may lose entries while it is walked through; those not yet visited still come.
 */
function dropRowsOutside({ start, end }: Span): void {
  const { rows, counts } = efficiencyState;
  for (const [number, { node }] of rows) {
    if (number >= start && number <= end) continue;
    node.remove();
    rows.delete(number);
    counts.rowsRemoved += 1;
  }
}

/** What the rows on the page were last compared with. A drag files the notes anew. */
let checked: { notes: TrackerData["notesByRow"]; view: string } | undefined;

function showRows(data: TrackerData, shown: Span, columns: Span, width: number, inner: HTMLElement): void {
  const { rows, counts } = efficiencyState;
  const view = [columns.start, columns.end, localizationState.language].join();
  // The same map of notes, columns and language as last time: kept rows then need no comparison
  // and only get their position and classes. Any difference sends every row through refreshRow.
  const areCurrent = checked?.notes === data.notesByRow && checked.view === view;
  checked = { notes: data.notesByRow, view };
  // In an empty container this is infinite, so all new rows go in front, in ascending order.
  const firstKept = Number(inner.firstElementChild?.getAttribute("data-row") ?? Number.POSITIVE_INFINITY);
  const [before, after]: [Element[], Element[]] = [[], []];
  for (let number = shown.start; number <= shown.end; number++) {
    let row = rows.get(number);
    const isKept = row !== undefined;
    if (row) counts.rowsReused += 1;
    else {
      row = { node: el("div", { class: "tk-row", "data-row": number }), key: "", notes: [] };
      rows.set(number, row);
      counts.rowsCreated += 1;
      // Kept rows are one unbroken run. If 10 to 20 stay and 5 to 25 are wanted, 5 to 9 go before
      // them and 21 to 25 after, and the page keeps the order of the music.
      (number < firstKept ? before : after).push(row.node);
    }
    efficiencyStyle(row.node, "top", `${number * ROW_HEIGHT}px`);
    efficiencyStyle(row.node, "width", `${width}px`);
    if (!isKept || !areCurrent) refreshRow(row, number, data, columns);
    // Runs for reused rows too, since selection, cursor and playback aren't part of the key.
    efficiencyRowState(row, number, data);
  }
  inner.prepend(...before);
  inner.append(...after);
}

// ---------------------------------------------------------------- what a row shows

function refreshRow(row: TrackerRow, number: number, data: TrackerData, columns: Span): void {
  // A new row has an empty key, which no real key equals, so it is filled for certain.
  const { key, cells } = efficiencyRowContent(data, number, columns);
  if (key === row.key) keepNotes(row, cells);
  else efficiencyFillRow(row, number, cells, data, columns);
  row.key = key;
}

/** Equal keys mean equal content. */
function efficiencyRowContent(
  { tracks, notesByRow, noteOffsByRow, stepBeats }: TrackerData,
  row: number,
  { start, end }: Span,
): { key: string; cells: Cell[] } {
  // Holds whatever the cells are drawn from: anything new that a cell shows must be added here, or
  // old rows keep their former look. The step length is in it for the position text, the language
  // for the tooltips. The count of notes stands before their values, so that neighbouring cells
  // can't be mistaken for each other.
  const key: unknown[] = [start, end, stepBeats, localizationState.language];
  const cells = tracks.slice(start, end).map((track) => {
    const place = cellKey(row, track.index);
    // Sorts a copy; the filed list keeps its own order.
    const notes = (notesByRow.get(place) ?? []).toSorted((one, other) => one.midi - other.midi);
    const off = noteOffsByRow.get(place) ?? 0;
    key.push(track.index, track.color, off, notes.length);
    for (const { midi, velocity } of notes) key.push(midi, velocity);
    return { track, notes, off };
  });
  return { key: key.join(), cells };
}

/** While notes are dragged, a cell may hold others that look the same. */
function keepNotes(row: TrackerRow, cells: readonly Cell[]): void {
  // Walks the cells in the order and with the limit that noteCell used, so equal places mean the
  // same sign. After a cell of six notes, of which four are shown, the next cell begins at place
  // 4. Without this step the selection, which goes by note object, would mark by notes that have
  // gone.
  const notes = cells.flatMap((cell) => cell.notes.slice(0, MOST_NAMES));
  for (const [index, shown] of row.notes.entries()) shown.note = notes[index] ?? shown.note;
}

function efficiencyFillRow(
  row: TrackerRow,
  number: number,
  cells: readonly Cell[],
  data: TrackerData,
  { start, end }: Span,
): void {
  // Emptied before the cells are built, because noteCell adds its names to this list.
  row.notes = [];
  const columns = cells.flatMap((cell) => [noteCell(row, number, cell), velocityCell(number, cell)]);
  // The end is exclusive: of ten voices with columns 3 to 6 built, three are left out before and
  // four after.
  row.node.replaceChildren(
    el("div", { class: "tk-pos" }, positionText(number, data)),
    ...withSpacers(columns, start, data.tracks.length - end),
  );
  efficiencyState.counts.rowContents += 1;
}

/** Columns that aren't built leave their room. */
export function withSpacers(columns: readonly HTMLElement[], before: number, after: number): HTMLElement[] {
  // Where nothing is left out there is no spacer at all, not one of zero width.
  return [
    ...(before > 0 ? [trackerColumnSpacer(before)] : []),
    ...columns,
    ...(after > 0 ? [trackerColumnSpacer(after)] : []),
  ];
}

/** "2:01": one row after the second bar line. */
function positionText(row: number, { base, stepBeats }: TrackerData): string {
  // With steps of 0.25 and a measure that begins at beat 4, row 18 is beat 4.5, two rows after the
  // bar line, and ends in ":02". Rounding removes what the division leaves over. Without a measure
  // it counts from beat 0 in measure 1.
  const beat = row * stepBeats;
  const measure = measureAtPosition(base.measures, beat, "beat");
  const rest = Math.round((beat - (measure?.beat ?? 0)) / stepBeats);
  return `${measure?.number ?? 1}:${String(rest).padStart(2, "0")}`;
}

/**
 * Besides building the cell it records each name with its note in the row, where
 * efficiencyRowState finds them for the selection.
 */
function noteCell(row: TrackerRow, number: number, { track, notes, off }: Cell): HTMLElement {
  const cell = el("div", { class: "tk-cell", "data-row": number, "data-track": track.index });
  for (const [index, note] of notes.slice(0, MOST_NAMES).entries()) {
    if (index > 0) cell.append(separator());
    const node = noteName(number, note, track);
    cell.append(node);
    row.notes.push({ node, note });
  }
  // Six notes show the four lowest and "+2".
  if (notes.length > MOST_NAMES) {
    cell.append(separator(), el("span", { class: "tk-more" }, `+${notes.length - MOST_NAMES}`));
  }
  if (off > 0)
    cell.append(el("span", { class: "tk-noteoff" }, ` ${"▼".repeat(Math.min(off, MOST_ENDINGS))}`));
  // Dots stand only where nothing begins and nothing ends.
  if (notes.length === 0 && off === 0) cell.append(el("span", { class: "tk-empty" }, "···"));
  return cell;
}

const separator = () => el("span", { class: "tk-sep" }, "·");

function noteName(row: number, { midi, velocity }: ModelNote, { index, color }: Track): HTMLElement {
  // From the model's 0 to 1 to the MIDI scale: 0.5 gives 63.5 and shows as 64.
  const loudness = Math.round(velocity * 127);
  const name = el(
    "span",
    {
      class: "tk-note",
      "data-midi": midi,
      "data-track": index,
      "data-row": row,
      "data-velocity": loudness,
      title: trackerNoteTooltip(midi, loudness),
    },
    tkNoteName(midi),
  );
  name.style.color = color;
  return name;
}

/** Shows the loudest note. */
function velocityCell(row: number, { track, notes }: Cell): HTMLElement {
  // The 0 serves empty cells, for which the maximum of nothing would be minus infinity. A velocity
  // of 0.003 rounds to 0 as well and leaves the cell blank.
  const loudness = Math.round(Math.max(0, ...notes.map(({ velocity }) => velocity)) * 127);
  const isHeard = loudness > 0;
  return el(
    "div",
    {
      class: isHeard ? "tk-vel has-notes" : "tk-vel",
      "data-row": row,
      "data-track": track.index,
      "data-vel": loudness,
    },
    isHeard ? loudness : "",
  );
}

// ---------------------------------------------------------------- what lies on it

function efficiencyRowState({ node, notes }: TrackerRow, row: number, data: TrackerData): void {
  const { tkCurrentRow, tkCursorRow, tkSelectedNotes, tkDragNote } = tracker;
  // Sixteen rows in a measure and a tsB of 4 mark every fourth row. It is at least 1, since a
  // remainder by 0 would mark nothing.
  const beatRows = Math.max(1, Math.round(data.rowsPerMeasure / (data.tsB || 4)));
  const isMeasure = data.measureRows.has(row);
  efficiencyClass(node, "tk-measure", isMeasure);
  efficiencyClass(node, "tk-beat", !isMeasure && row % beatRows === 0);
  efficiencyClass(node, "tk-current", row === tkCurrentRow);
  efficiencyClass(node, "tk-cursor-row", row === tkCursorRow);
  for (const shown of notes) {
    efficiencyClass(shown.node, "selected", tkSelectedNotes.has(shown.note));
    // That a note is being dragged concerns the whole selection, not just the note under the
    // pointer.
    efficiencyClass(shown.node, "dragging", tkDragNote !== undefined && tkSelectedNotes.has(shown.note));
  }
}

/** Marks the cell in which the next note is written. */
export function paintTrackerInputCursor(): void {
  // The marked nodes are remembered, so moving the cursor touches the old and the new place only.
  // Row or cell may be undefined when the cursor stands outside what is built; the old marks go
  // all the same.
  const { tkCursorRow, tkCursorTrack } = tracker;
  const state = efficiencyState;
  const row = state.rows.get(tkCursorRow)?.node;
  const cell = row?.querySelector<HTMLElement>(`.tk-cell[data-track="${tkCursorTrack}"]`) ?? undefined;
  if (state.inputRow !== row) efficiencyClass(state.inputRow, "tk-cursor-row", false);
  if (state.inputNode !== cell) efficiencyClass(state.inputNode, "tk-entry-cell", false);
  efficiencyClass(row, "tk-cursor-row", true);
  efficiencyClass(cell, "tk-entry-cell", true);
  state.inputRow = row;
  state.inputNode = cell;
}

/** Stands for so many voice columns beside the visible ones. */
function trackerColumnSpacer(count: number): HTMLElement {
  // Each voice takes a note column and a velocity column: three voices of 80 and 30 pixels leave
  // 330. The flex value keeps it from growing or shrinking.
  const width = count * (tracker.tkTrackWidth + tracker.tkVelWidth);
  return el("div", { class: "tk-column-spacer", "aria-hidden": "true", style: `flex: 0 0 ${width}px` });
}
