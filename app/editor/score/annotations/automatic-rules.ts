/** Which study marks a tune gets, and where they stand best. All in pixels of the drawing. */
import type { AnnotationDraft } from "./record";

/** The lines of a staff. */
interface StaffPlace {
  left: number;
  top: number;
  bottom: number;
  hasWords: boolean;
}

/** A drawn note or rest: the centre of its heads, and its edges. */
export interface DrawnPlace {
  /** First character. */
  start?: number | undefined;
  x: number;
  y: number;
  top: number;
  bottom: number;
  staff: StaffPlace;
}

/** Place of a note or rest among all of the tune; absent while it isn't drawn. */
type ElementNumber = number | undefined;

export interface AutomaticScore {
  /** Notes and rests of the whole tune. */
  count: number;
  /** Those that are drawn now, and the number of the first of them. */
  shown: readonly DrawnPlace[];
  first: number;
  /** As musicians count them, with their first and last element. */
  measures: readonly { start: ElementNumber; end: ElementNumber }[];
  /** The first voice as it sounds, in MIDI pitches. */
  melody: readonly { pitch: number; element: ElementNumber }[];
}

export interface AutomaticOptions {
  sections: boolean;
  phrases: boolean;
  dynamics: boolean;
  peak: boolean;
  breaths: boolean;
  fingering: boolean;
  /** Measures. */
  phraseLength: number;
  sectionLength: number;
}

export interface AutomaticMark
  extends Pick<AnnotationDraft, "type" | "text" | "color" | "size" | "width" | "height"> {
  /** The mark belongs to it. */
  note: DrawnPlace;
  x: number;
  y: number;
  /** Where it makes way for what is drawn. Other marks lie on the music. */
  towards?: "up" | "down";
}

/** An earlier mark has the better right to its place. Marks of notes that aren't drawn now are left out. */
export function automaticMarks(score: AutomaticScore, options: AutomaticOptions): AutomaticMark[] {
  const { phraseLength, sectionLength } = options;
  return [
    ...(options.sections ? sectionLetters(score, sectionLength) : []),
    ...(options.phrases ? phraseHighlights(score, phraseLength) : []),
    ...(options.dynamics ? dynamicOutline(score) : []),
    ...(options.peak ? climax(score) : []),
    ...(options.breaths ? breathMarks(score, phraseLength) : []),
    ...(options.fingering ? fingeringHints(score) : []),
  ];
}

type Look = Pick<AutomaticMark, "type" | "text" | "color" | "size">;

const look = (type: Look["type"], text: string, color: string, size: number): Look => ({
  type,
  text,
  color,
  size,
});

const above = (mark: Look, note: DrawnPlace, x = note.x, edge = note.top): AutomaticMark => ({
  ...mark,
  note,
  x,
  y: edge - mark.size / 2,
  towards: "up",
});

const below = (mark: Look, note: DrawnPlace): AutomaticMark => ({
  ...mark,
  note,
  x: note.x,
  y: Math.max(note.bottom, note.staff.bottom) + mark.size / 2,
  towards: "down",
});

const heightOf = ({ top, bottom }: StaffPlace) => bottom - top;

const shownElement = ({ shown, first }: AutomaticScore, element: ElementNumber) =>
  element === undefined ? undefined : shown[element - first];

/** Stretches of so many measures; the last one may be shorter. */
function stretches(
  { measures }: AutomaticScore,
  length: number,
): { start: ElementNumber; end: ElementNumber }[] {
  return Array.from({ length: Math.ceil(measures.length / length) }, (_, index) => {
    const stretch = measures.slice(index * length, (index + 1) * length);
    return { start: stretch[0]?.start, end: stretch.at(-1)?.end };
  });
}

/** Heights of a staff from its left end to the middle of its clef. */
const CLEF_PLACE = 0.5;

function sectionLetters(score: AutomaticScore, length: number): AutomaticMark[] {
  return stretches(score, length).flatMap(({ start }, section) => {
    const element = shownElement(score, start);
    if (!element) return [];
    const { staff } = element;
    const letter = look("section", String.fromCharCode(65 + (section % 26)), "#8e44ad", 22);
    return above(letter, element, staff.left + CLEF_PLACE * heightOf(staff), staff.top);
  });
}

/** Heights of a staff that a highlight reaches beyond the music. */
const HIGHLIGHT_MARGIN = 0.2;

/** Every other phrase, so that its neighbours show where it ends. */
function phraseHighlights(score: AutomaticScore, length: number): AutomaticMark[] {
  return stretches(score, length).flatMap(({ start, end }, phrase) => {
    const line = phrase % 2 === 0 && start !== undefined ? elementsOfLine(score, start, end) : [];
    const [first] = line;
    if (!first) return [];
    const margin = HIGHLIGHT_MARGIN * heightOf(first.staff);
    const x = Math.min(...line.map((element) => element.x)) - 2 * margin;
    const y = Math.min(first.staff.top, ...line.map(({ top }) => top)) - margin;
    return {
      ...look("highlight", "", "#3498db", 12),
      note: first,
      x,
      y,
      width: Math.max(...line.map((element) => element.x)) + 2 * margin - x,
      height: Math.max(first.staff.bottom, ...line.map(({ bottom }) => bottom)) + margin - y,
    };
  });
}

/** Those of the stretch that stand on the staff of its first element. */
function elementsOfLine(score: AutomaticScore, start: number, end = score.count - 1): DrawnPlace[] {
  const first = shownElement(score, start);
  if (!first) return [];
  const elements = score.shown.slice(start - score.first, end - score.first + 1);
  return elements.filter(({ staff }) => staff.top === first.staff.top);
}

function dynamicOutline(score: AutomaticScore): AutomaticMark[] {
  const { count } = score;
  if (count < 3) return [];
  const outline = [
    { index: 0, dynamic: look("dynamic", "p", "#27ae60", 20) },
    { index: Math.floor(count / 2), dynamic: look("dynamic", "mf", "#2980b9", 20) },
    { index: count - 1, dynamic: look("dynamic", "f", "#c0392b", 22) },
  ];
  return outline.flatMap(({ index, dynamic }) => {
    const element = shownElement(score, index);
    if (!element) return [];
    return element.staff.hasWords ? above(dynamic, element) : below(dynamic, element);
  });
}

/** Pixels from the centre of the circle around the highest note. */
const CIRCLE_RADIUS = 15;

function climax(score: AutomaticScore): AutomaticMark[] {
  const { melody } = score;
  const highest = melody.reduce((best, { pitch }) => Math.max(best, pitch), Number.NEGATIVE_INFINITY);
  const element = shownElement(score, melody.find(({ pitch }) => pitch === highest)?.element);
  if (!element) return [];
  const { x, y, top } = element;
  return [
    { ...look("circle", "", "#e74c3c", 18), note: element, x, y },
    above(look("text", "↑ climax", "#e74c3c", 10), element, x, Math.min(top, y - CIRCLE_RADIUS)),
  ];
}

/** After every second phrase, but not at the end. */
function breathMarks(score: AutomaticScore, phraseLength: number): AutomaticMark[] {
  const pairs = stretches(score, 2 * phraseLength).slice(0, -1);
  return pairs.flatMap(({ end }) => {
    const element = shownElement(score, end);
    if (!element) return [];
    const { staff, x } = element;
    return above(look("breath", "\u{1d122}", "#27ae60", 15), element, x + heightOf(staff) / 2, staff.top);
  });
}

/** A run of four falling notes begins with the fifth finger. Music that is repeated gets its marks once. */
function fingeringHints(score: AutomaticScore): AutomaticMark[] {
  const { melody } = score;
  const elements = new Set<DrawnPlace>();
  for (let index = 0; index < melody.length - 3; index += 1) {
    const run = melody.slice(index, index + 4);
    if (run.some(({ pitch }, place) => place > 0 && pitch >= (run[place - 1]?.pitch ?? 0))) continue;
    const element = shownElement(score, run[0]?.element);
    if (element) elements.add(element);
    index += 3;
  }
  return [...elements].map((element) => above(look("fingering", "5", "#e74c3c", 13), element));
}
