/**
 * Draws voices as guitar or bass tablature, or as a percussion grid, on a time axis, and moves a playhead through them.
 * Needs no style sheet: lessons show it too.
 */

import { languageOf } from "../../languages/languages";
import { InstrumentI18n } from "../../platform/localization/instrument-texts";
import { type Attributes, addSvg, makeSvg } from "../svg";
import {
  type Column,
  columnsOf,
  fingerColumns,
  noteName,
  percussionRows,
  type Rows,
  stringRows,
  type TabNote,
  type TabStrings,
} from "./tab-grid";
import { type Cell, follower, SILENT, SYSTEM_WIDTH, type System } from "./tab-playhead";
import { notationLabels } from "./texts";

export interface TabOptions extends TabStrings {
  notes: readonly TabNote[];
  tracks: readonly { index: number; name: string }[];
  /** Tracks to draw. */
  selected: readonly number[];
  /** Seconds of the whole piece. */
  duration: number;
  /** Percussion: a line for each sound. */
  drum?: boolean;
  lang: string;
  /** The notes are buttons. */
  audition?: boolean;
}

/**
 * What `create` hands back. The drawing itself isn't redrawn by it: `update` changes playheads,
 * note backgrounds and scroll positions.
 */
export interface TabView {
  /** Shows a moment in seconds, and answers with its playhead; with `follow` the container scrolls along. */
  update(time: number, follow?: boolean): SVGLineElement | undefined;
  /** Notes without a playable position. */
  readonly unassigned: number;
  /**
   * How many rows of columns were drawn; 0 when no selected track has notes.
   */
  readonly systems: number;
}

/** Units of the drawing. */
const RIGHT_MARGIN = 30;
const STRING_MARGIN = 75;
const PERCUSSION_MARGIN = 190;
const FIRST_ROW = 55;
const ROW_HEIGHT = 26;
const TOP = 18;
/**
 * Columns in a system, whatever time they span: the axis gives each column the same width, not
 * each second. The step in `drawSystem` follows from it.
 */
const COLUMNS = 16;
/** Pixels below which a system isn't shrunk. */
const NARROWEST = 760;

const PLAYHEAD = "#d51b38";
const LINE = "#999";
const GUIDE = "#ddd";
const LABEL = "#444";

/**
 * Filters the notes by track, groups them into columns, cuts these into systems and draws each
 * note in its row. The content of the container is replaced, so calling it again for the same
 * container leaves one drawing. The cells are gathered column by column, because `follower`
 * searches them by rising start.
 */
export function create(container: HTMLElement, options: TabOptions): TabView {
  const { tracks, selected, duration, drum, audition } = options;
  const document = container.ownerDocument;
  const language = languageOf(options.lang).code;
  const notes = options.notes.filter(({ track }) => selected.includes(track));
  const columns = columnsOf(notes);
  // Percussion rows come from the notes that are drawn, string rows from the options alone.
  const rows = drum ? percussionRows(notes) : stringRows(options);
  // One entry for each column of the whole piece, not of a system. Percussion has none, and its
  // rows get an empty list below.
  const positions = drum ? [] : fingerColumns(columns, options);

  const names = tracks.filter(({ index }) => selected.includes(index)).map(({ name }) => name);
  // By position: the first three texts are the selector, the automatic choice and the score, so
  // the order in texts.ts matters here.
  const [, , , tablature, percussion] = notationLabels[language];
  const title = `${drum ? percussion : tablature} · ${names.join(" / ")}`;
  const systems: System[] = [];
  const cells: Cell[] = [];
  let unassigned = 0;
  // 40 columns give systems of 16, 16 and 8. Without columns nothing but the heading is drawn.
  for (let first = 0; first < columns.length; first += COLUMNS) {
    const shown = columns.slice(first, first + COLUMNS);
    // A system lasts until the first column of the next one, so no time falls between them. The
    // last one lasts a second longer than the piece, which keeps its playhead in place at the very
    // end.
    const end = columns[first + COLUMNS]?.time ?? duration + 1;
    const system = drawSystem(document, { shown, end, rows, drum, title });
    system.svg.dataset.tabSystem = String(systems.length);
    systems.push(system);
    for (const [index, column] of shown.entries()) {
      for (const note of column.notes) {
        // `index` counts within the system: column 3 of the second system takes position 19.
        const place = rows.place(note, positions[first + index] ?? []);
        if (place) cells.push(drawNote(system, index, note, place, audition));
        else unassigned += 1;
      }
    }
  }

  const heading = document.createElement("p");
  heading.textContent = title;
  // Time runs from left to right in languages written the other way too, and `reveal` counts its
  // scrolling from the left.
  container.dir = "ltr";
  container.replaceChildren(heading, ...systems.map(({ svg }) => svg));
  if (unassigned > 0) {
    const warning = document.createElement("p");
    warning.textContent = `${InstrumentI18n[language].unplayable} · ${unassigned}`;
    warning.style.cssText = "color: #b00020; font-weight: bold";
    container.prepend(warning);
  }
  const update = follower(container, systems, cells);
  // Every system is drawn with its playhead showing. Where a system covers time 0, this hides
  // those of the others, and `false` leaves the scroll position alone.
  update(0, false);
  return { update, unassigned, systems: systems.length };
}

/**
 * What `drawSystem` needs to know of the piece. `end` has to be handed in, as it comes from the
 * column behind those in `shown`.
 */
interface SystemContent {
  shown: readonly Column[];
  end: number;
  rows: Rows;
  drum: boolean | undefined;
  title: string;
}

function drawSystem(document: Document, { shown, end, rows, drum, title }: SystemContent): System {
  const margin = drum ? PERCUSSION_MARGIN : STRING_MARGIN;
  // Divided by the full number of columns even if fewer are shown, so a short last system keeps
  // the spacing of the others: 935 / 16 = 58.4375 for strings, 820 / 16 = 51.25 for percussion.
  const step = (SYSTEM_WIDTH - margin - RIGHT_MARGIN) / COLUMNS;
  // Six rows make 80 + 156 = 236. The last of them lies at 55 + 5 * 26 = 185, and the guides end
  // at 218.
  const height = 80 + ROW_HEIGHT * rows.labels.length;
  const foot = height - TOP;
  const viewBox = `0 0 ${SYSTEM_WIDTH} ${height}`;
  const svg = makeSvg(document, "svg", { viewBox, role: "img", "aria-label": title });
  Object.assign(svg.style, {
    display: "block",
    width: "100%",
    minWidth: `${NARROWEST}px`,
    marginBottom: "12px",
    background: "white",
    // Systems out of sight aren't laid out, which takes seconds in a long piece. They need their height all the same.
    contentVisibility: "auto",
    aspectRatio: `${SYSTEM_WIDTH} / ${height}`,
  });
  for (const [index, { time }] of shown.entries()) {
    const x = margin + index * step;
    write(svg, `${time.toFixed(2)}s`, { x, y: TOP, "text-anchor": "middle", "font-size": 10, fill: LABEL });
    addSvg(svg, "line", { x1: x, x2: x, y1: 25, y2: foot, stroke: GUIDE, "stroke-dasharray": "2 4" });
  }
  const playhead = addSvg(svg, "line", {
    ...{ x1: margin, x2: margin, y1: TOP, y2: foot },
    ...{ class: "tab-playhead", stroke: PLAYHEAD, "stroke-width": 2 },
  });
  for (const [row, label] of rows.labels.entries()) {
    const y = FIRST_ROW + ROW_HEIGHT * row;
    // Begins 8 units before the first column, which is half the width of a note's box.
    addSvg(svg, "line", { x1: margin - 8, x2: 1025, y1: y, y2: y, stroke: LINE });
    const size = drum ? 11 : 13;
    write(svg, label, { x: margin - 13, y: y + 4, "text-anchor": "end", "font-size": size, fill: LABEL });
  }
  const times = shown.map(({ time }) => time);
  return { svg, playhead, times, start: times[0] ?? 0, end, margin, step };
}

/**
 * Draws a note as a group of a box and its text. The data attributes let other code find the note
 * from its element, and with `audition` the group can take the keyboard focus and has a name to be
 * read out.
 */
function drawNote(
  { svg, margin, step }: System,
  column: number,
  note: TabNote,
  { row, text }: { row: number; text: string },
  audition = false,
): Cell {
  const x = margin + column * step;
  const y = FIRST_ROW + ROW_HEIGHT * row;
  const group = addSvg(svg, "g", {
    class: "tab-note",
    "data-tab-time": note.time,
    "data-note-key": note.key ?? "",
    "data-midi": note.midi,
    "data-track": note.track,
    ...(audition ? { tabindex: 0, role: "button", "aria-label": noteName(note.midi) } : {}),
  });
  // Centred on the crossing of column and row: 8 units to either side, 9.5 up and down. Its fill
  // hides the row line behind the text.
  const box = { x: x - 8, y: y - 9.5, width: 16, height: 19, rx: 3 };
  const background = addSvg(group, "rect", { ...box, fill: SILENT });
  write(group, text, { x, y: y + 5, "text-anchor": "middle", "font-size": 15, "font-weight": "bold" });
  // The follower reads time and duration from this same note and recolours this rectangle.
  return { note, background };
}

/**
 * Sets the text as plain content, so characters such as "<" in a label aren't read as markup.
 */
function write(parent: SVGElement, text: string, attributes: Attributes): void {
  addSvg(parent, "text", attributes).textContent = text;
}

/**
 * The same object under a wider type, so that any string can be the key. A language it doesn't
 * have gives undefined.
 */
const labels: Readonly<Record<string, readonly string[]>> = notationLabels;

/** Shared by the score view and the lessons. */
export const LessonTab = Object.freeze({
  create,
  /** In each language: the selector of the notation, then its choices. */
  labels,
});
