/**
 * Draws voices as guitar or bass tablature, or as a percussion grid, on a time axis, and moves a playhead through them.
 * Needs no style sheet: lessons show it too.
 */
import { type LanguageCode, languageOf, UI_LANGUAGES } from "../../shell/localization/languages";
import { UI_DICTIONARIES } from "../../shell/localization/messages";
import { fingering, type Position, SAME_TIME, strings, type TimedNote } from "./instruments";

export interface TabNote extends TimedNote {
  midi: number;
  /** Of the note in a lesson. */
  key?: string;
}

export interface TabOptions {
  notes: readonly TabNote[];
  tracks: readonly { index: number; name: string }[];
  /** Tracks to draw. */
  selected: readonly number[];
  /** Seconds of the whole piece. */
  duration: number;
  instrument: string;
  /** Open strings in place of the instrument's own. */
  tuning?: readonly number[] | undefined;
  /** Percussion: a line for each sound. */
  drum?: boolean;
  lang: string;
  /** Semitones that the instrument sounds higher than it is fingered. */
  transpose?: number;
  /** The notes are buttons. */
  audition?: boolean;
}

export interface TabView {
  /** Shows a moment in seconds; with `follow` the container scrolls along. */
  update(time: number, follow?: boolean): void;
  /** Notes without a playable position. */
  readonly unassigned: number;
  readonly systems: number;
}

// ---------------------------------------------------------------- texts

/** The selector of the notation, then its choices. */
const LABELS = ["Notation", "Automatic", "Score", "Tablature", "Percussion"] as const;
export const UNPLAYABLE = "No playable position / out of range";

const textIn = (code: LanguageCode, text: string) => UI_DICTIONARIES[code].get(text) ?? text;

const DRUMS: Readonly<Record<number, string>> = {
  35: "Acoustic bass drum",
  36: "Bass drum",
  37: "Side stick",
  38: "Snare",
  39: "Clap",
  40: "Electric snare",
  41: "Low floor tom",
  42: "Closed hi-hat",
  43: "High floor tom",
  44: "Pedal hi-hat",
  45: "Low tom",
  46: "Open hi-hat",
  47: "Low-mid tom",
  48: "High-mid tom",
  49: "Crash",
  50: "High tom",
  51: "Ride",
  52: "China",
  53: "Ride bell",
  54: "Tambourine",
  55: "Splash",
  56: "Cowbell",
  57: "Crash 2",
  59: "Ride 2",
};

const PITCH_CLASSES = ["C", "C♯", "D", "E♭", "E", "F", "F♯", "G", "A♭", "A", "B♭", "B"];

const noteName = (midi: number) => `${PITCH_CLASSES[midi % 12] ?? ""}${Math.floor(midi / 12) - 1}`;

// ---------------------------------------------------------------- what is drawn where

/** Lines from top to bottom. */
interface Rows {
  labels: string[];
  /** Where a note stands among those that sound with it; nothing when it can't be played. */
  place(note: TabNote, positions: readonly Position[]): { row: number; text: string } | undefined;
}

interface Column {
  time: number;
  notes: TabNote[];
}

function percussionRows(notes: readonly TabNote[]): Rows {
  const sounds = [...new Set(notes.map(({ midi }) => midi))].sort((one, other) => other - one);
  return {
    labels: sounds.map((midi) => `${midi} · ${DRUMS[midi] ?? "GM"}`),
    place: ({ midi }) => ({ row: sounds.indexOf(midi), text: "×" }),
  };
}

function stringRows({ instrument, tuning, transpose = 0 }: TabOptions): Rows {
  const courses = strings(instrument, tuning) ?? strings("guitar6") ?? [];
  return {
    labels: courses.map(({ pitch }) => noteName(pitch)).reverse(),
    place({ midi }, positions) {
      const position = positions.find(({ pitch }) => pitch === midi - transpose);
      return position && { row: courses.length - 1 - position.string, text: String(position.fret) };
    },
  };
}

/** One for each moment at which notes begin. */
function columnsOf(notes: readonly TabNote[]): Column[] {
  const columns = new Map<number, TabNote[]>();
  for (const note of notes) {
    const begun = columns.get(note.time);
    if (begun) begun.push(note);
    else columns.set(note.time, [note]);
  }
  return [...columns].map(([time, notes]) => ({ time, notes })).sort((one, other) => one.time - other.time);
}

/** The positions of all notes that sound at each column, those held from before included. */
function fingerColumns(
  columns: readonly Column[],
  { instrument, tuning, transpose = 0 }: TabOptions,
): Position[][] {
  const known = new Map<string, Position[]>();
  let sounding: TabNote[] = [];
  let previous: Position[] = [];
  return columns.map(({ time, notes }) => {
    sounding = sounding.filter((note) => note.time + note.duration > time + SAME_TIME).concat(notes);
    const pitches = [...new Set(sounding.map(({ midi }) => midi - transpose))].sort();
    // Music repeats itself, and the search is the costly part.
    const key = `${pitches}|${previous.map(({ string, fret }) => `${string}:${fret}`)}`;
    const positions = known.get(key) ?? fingering(instrument, pitches, previous, tuning).positions;
    known.set(key, positions);
    previous = positions;
    return positions;
  });
}

// ---------------------------------------------------------------- drawing

/** Units of the drawing. */
const WIDTH = 1040;
const RIGHT_MARGIN = 30;
const STRING_MARGIN = 75;
const PERCUSSION_MARGIN = 190;
const FIRST_ROW = 55;
const ROW_HEIGHT = 26;
const TOP = 18;
const COLUMNS = 16;
/** Pixels below which a system isn't shrunk. */
const NARROWEST = 760;

const PLAYHEAD = "#d51b38";
const SOUNDING = "#ffbd9c";
const SILENT = "white";
const LINE = "#999";
const GUIDE = "#ddd";
const LABEL = "#444";

interface System {
  svg: SVGSVGElement;
  playhead: SVGLineElement;
  times: number[];
  start: number;
  end: number;
  margin: number;
  step: number;
}

interface Cell {
  note: TabNote;
  background: SVGRectElement;
}

export function create(container: HTMLElement, options: TabOptions): TabView {
  const { tracks, selected, duration, drum, audition } = options;
  const document = container.ownerDocument;
  const language = languageOf(options.lang).code;
  const notes = options.notes.filter(({ track }) => selected.includes(track));
  const columns = columnsOf(notes);
  const rows = drum ? percussionRows(notes) : stringRows(options);
  const positions = drum ? [] : fingerColumns(columns, options);

  const names = tracks.filter(({ index }) => selected.includes(index)).map(({ name }) => name);
  const title = `${textIn(language, drum ? "Percussion" : "Tablature")} · ${names.join(" / ")}`;
  const systems: System[] = [];
  const cells: Cell[] = [];
  let unassigned = 0;
  for (let first = 0; first < columns.length; first += COLUMNS) {
    const shown = columns.slice(first, first + COLUMNS);
    const end = columns[first + COLUMNS]?.time ?? duration + 1;
    const system = drawSystem(document, { shown, end, rows, drum, title });
    system.svg.dataset.tabSystem = String(systems.length);
    systems.push(system);
    for (const [index, column] of shown.entries()) {
      for (const note of column.notes) {
        const place = rows.place(note, positions[first + index] ?? []);
        if (place) cells.push(drawNote(system, index, note, place, audition));
        else unassigned += 1;
      }
    }
  }

  const heading = document.createElement("p");
  heading.textContent = title;
  container.dir = "ltr";
  container.replaceChildren(heading, ...systems.map(({ svg }) => svg));
  if (unassigned > 0) {
    const warning = document.createElement("p");
    warning.textContent = `${textIn(language, UNPLAYABLE)} · ${unassigned}`;
    warning.style.cssText = "color: #b00020; font-weight: bold";
    container.prepend(warning);
  }
  const update = follower(container, systems, cells);
  update(0, false);
  return { update, unassigned, systems: systems.length };
}

interface SystemContent {
  shown: readonly Column[];
  end: number;
  rows: Rows;
  drum: boolean | undefined;
  title: string;
}

function drawSystem(document: Document, { shown, end, rows, drum, title }: SystemContent): System {
  const margin = drum ? PERCUSSION_MARGIN : STRING_MARGIN;
  const step = (WIDTH - margin - RIGHT_MARGIN) / COLUMNS;
  const height = 80 + ROW_HEIGHT * rows.labels.length;
  const foot = height - TOP;
  const svg = document.createElementNS(SVG_NS, "svg");
  setAttributes(svg, { viewBox: `0 0 ${WIDTH} ${height}`, role: "img", "aria-label": title });
  Object.assign(svg.style, {
    display: "block",
    width: "100%",
    minWidth: `${NARROWEST}px`,
    marginBottom: "12px",
    background: "white",
    // Systems out of sight aren't laid out, which takes seconds in a long piece. They need their height all the same.
    contentVisibility: "auto",
    aspectRatio: `${WIDTH} / ${height}`,
  });
  for (const [index, { time }] of shown.entries()) {
    const x = margin + index * step;
    write(svg, `${time.toFixed(2)}s`, { x, y: TOP, "text-anchor": "middle", "font-size": 10, fill: LABEL });
    add(svg, "line", { x1: x, x2: x, y1: 25, y2: foot, stroke: GUIDE, "stroke-dasharray": "2 4" });
  }
  const playhead = add(svg, "line", {
    ...{ x1: margin, x2: margin, y1: TOP, y2: foot },
    ...{ class: "tab-playhead", stroke: PLAYHEAD, "stroke-width": 2 },
  });
  for (const [row, label] of rows.labels.entries()) {
    const y = FIRST_ROW + ROW_HEIGHT * row;
    add(svg, "line", { x1: margin - 8, x2: 1025, y1: y, y2: y, stroke: LINE });
    const size = drum ? 11 : 13;
    write(svg, label, { x: margin - 13, y: y + 4, "text-anchor": "end", "font-size": size, fill: LABEL });
  }
  const times = shown.map(({ time }) => time);
  return { svg, playhead, times, start: times[0] ?? 0, end, margin, step };
}

function drawNote(
  { svg, margin, step }: System,
  column: number,
  note: TabNote,
  { row, text }: { row: number; text: string },
  audition = false,
): Cell {
  const x = margin + column * step;
  const y = FIRST_ROW + ROW_HEIGHT * row;
  const group = add(svg, "g", {
    class: "tab-note",
    "data-tab-time": note.time,
    "data-note-key": note.key ?? "",
    "data-midi": note.midi,
    "data-track": note.track,
    ...(audition ? { tabindex: 0, role: "button", "aria-label": noteName(note.midi) } : {}),
  });
  const box = { x: x - 8, y: y - 9.5, width: 16, height: 19, rx: 3 };
  const background = add(group, "rect", { ...box, fill: SILENT });
  write(group, text, { x, y: y + 5, "text-anchor": "middle", "font-size": 15, "font-weight": "bold" });
  return { note, background };
}

const SVG_NS = "http://www.w3.org/2000/svg";
type Attributes = Readonly<Record<string, string | number>>;

function add<Name extends keyof SVGElementTagNameMap>(
  parent: SVGElement,
  name: Name,
  attributes: Attributes,
): SVGElementTagNameMap[Name] {
  const node = parent.ownerDocument.createElementNS(SVG_NS, name);
  setAttributes(node, attributes);
  parent.append(node);
  return node;
}

function write(parent: SVGElement, text: string, attributes: Attributes): void {
  add(parent, "text", attributes).textContent = text;
}

function setAttributes(node: SVGElement, attributes: Attributes): void {
  for (const [name, value] of Object.entries(attributes)) node.setAttribute(name, String(value));
}

// ---------------------------------------------------------------- following

/** `cells` by rising start. */
function follower(
  container: HTMLElement,
  systems: readonly System[],
  cells: readonly Cell[],
): TabView["update"] {
  const soundingAt = soundingCells(cells);
  let current: System | undefined;
  let lit = new Set<Cell>();

  return (time, follow = true) => {
    const system = systems.find(({ start, end }) => start <= time + SAME_TIME && end > time);
    const isNew = system !== current;
    current = system;
    if (isNew) for (const { playhead } of systems) playhead.style.display = "none";
    if (system) {
      const x = playheadPosition(system, time);
      if (follow) reveal(container, system, x, isNew);
      if (isNew) system.playhead.style.display = "";
      setAttributes(system.playhead, { x1: x, x2: x });
    }
    const sounding = new Set(soundingAt(time));
    for (const cell of lit) if (!sounding.has(cell)) cell.background.setAttribute("fill", SILENT);
    for (const cell of sounding) if (!lit.has(cell)) cell.background.setAttribute("fill", SOUNDING);
    lit = sounding;
  };
}

function playheadPosition({ times, end, margin, step }: System, time: number): number {
  const column = times.findLastIndex((start) => start <= time + SAME_TIME);
  const start = times[column] ?? 0;
  const length = Math.max(0.001, (times[column + 1] ?? end) - start);
  return margin + (column + Math.min(Math.max(0, (time - start) / length), 1)) * step;
}

/** A new system goes to the top; a playhead out of sight to the middle. */
function reveal(container: HTMLElement, { svg }: System, x: number, isNew: boolean): void {
  const pane = container.getBoundingClientRect();
  const image = svg.getBoundingClientRect();
  // Rectangles count the zoom of the page, scroll positions don't.
  const zoom = pane.width / container.offsetWidth || 1;
  const place = image.left + (x * image.width) / WIDTH;
  if (isNew) container.scrollTop += (image.top - pane.top) / zoom;
  if (place < pane.left || place > pane.right - 20) {
    container.scrollLeft += (place - pane.left - pane.width / 2) / zoom;
  }
}

function soundingCells(cells: readonly Cell[]): (time: number) => Cell[] {
  // The latest end up to each cell tells how far back a sounding one can stand.
  const latestEnds: number[] = [];
  for (const { note } of cells) {
    latestEnds.push(Math.max(latestEnds.at(-1) ?? 0, note.time + note.duration));
  }
  return (time) => {
    const moment = time + SAME_TIME;
    let low = 0;
    let high = cells.length;
    while (low < high) {
      const middle = (low + high) >> 1;
      if ((cells[middle]?.note.time ?? 0) <= moment) low = middle + 1;
      else high = middle;
    }
    const sounding: Cell[] = [];
    for (let index = low - 1; index >= 0 && (latestEnds[index] ?? 0) > moment; index--) {
      const cell = cells[index];
      if (cell && cell.note.time + cell.note.duration > moment) sounding.push(cell);
    }
    return sounding;
  };
}

/** Shared by the score view and the lessons. */
export const LessonTab = Object.freeze({
  create,
  /** In each language: the selector of the notation, then its choices. */
  get labels(): Readonly<Record<string, readonly string[]>> {
    return Object.fromEntries(
      UI_LANGUAGES.map(({ code }) => [code, LABELS.map((label) => textIn(code, label))]),
    );
  },
});
