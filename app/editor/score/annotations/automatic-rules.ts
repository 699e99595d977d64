/** Which study marks a tune gets, and where. Places in percent of the annotation layer, sizes of marks in pixels. */
import { type AnnotationDraft, clamp } from "./record";

/** A drawn note or rest: its centre and its upper edge. */
export interface DrawnPlace {
  x: number;
  y: number;
  top: number;
}

/** Place of a note or rest among all of the tune; absent while it isn't drawn. */
type ElementNumber = number | undefined;

export interface AutomaticScore {
  /** Notes and rests of the whole tune. */
  count: number;
  /** Those that are drawn now, and the number of the first of them. */
  shown: readonly DrawnPlace[];
  first: number;
  staffHeight: number;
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

export type AutomaticDraft = Omit<AnnotationDraft, "id">;

/** An earlier mark has the better right to its place. Marks of notes that aren't drawn now are left out. */
export function automaticAnnotations(score: AutomaticScore, options: AutomaticOptions): AutomaticDraft[] {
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

const mark = (type: AutomaticDraft["type"], text: string, color: string, size: number) => ({
  type,
  text,
  color,
  size,
  auto: true,
});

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

function sectionLetters(score: AutomaticScore, length: number): AutomaticDraft[] {
  return stretches(score, length).flatMap(({ start }, section) => {
    const element = shownElement(score, start);
    if (!element) return [];
    const letter = String.fromCharCode(65 + (section % 26));
    return { ...mark("section", letter, "#8e44ad", 22), x: 2.5, y: clamp(element.top - 4, 2, 96) };
  });
}

/** Every other phrase, so that its neighbours show where it ends. */
function phraseHighlights(score: AutomaticScore, length: number): AutomaticDraft[] {
  const { staffHeight } = score;
  return stretches(score, length).flatMap(({ start, end }, phrase) => {
    const from = shownElement(score, start);
    if (phrase % 2 === 1 || start === undefined || !from) return [];
    const x = Math.max(0, from.x - 1.5);
    return {
      ...mark("highlight", "", "#3498db", 12),
      x,
      y: Math.max(0, from.top - 0.6 * staffHeight),
      width: Math.min(100, lastOfLine(score, start, end) + 1.5) - x,
      height: 1.6 * staffHeight,
    };
  });
}

/** Wide texts shift the centre of a note; only a new line lies so far to the left of the note before it. */
const LINE_BREAK = 10;

/** Where the stretch ends, or the line of its first element. */
function lastOfLine(score: AutomaticScore, start: number, end = score.count - 1): number {
  let x = shownElement(score, start)?.x ?? 0;
  for (let index = start + 1; index <= end; index += 1) {
    const next = shownElement(score, index);
    if (!next || next.x < x - LINE_BREAK) break;
    x = next.x;
  }
  return x;
}

function dynamicOutline(score: AutomaticScore): AutomaticDraft[] {
  const { count, staffHeight } = score;
  if (count < 3) return [];
  const outline = [
    { index: 0, ...mark("dynamic", "p", "#27ae60", 20) },
    { index: Math.floor(count / 2), ...mark("dynamic", "mf", "#2980b9", 20) },
    { index: count - 1, ...mark("dynamic", "f", "#c0392b", 22) },
  ];
  return outline.flatMap(({ index, ...dynamic }) => {
    const element = shownElement(score, index);
    return element ? { ...dynamic, x: element.x, y: Math.min(96, element.top + 1.8 * staffHeight) } : [];
  });
}

function climax(score: AutomaticScore): AutomaticDraft[] {
  const { melody, staffHeight } = score;
  const highest = melody.reduce((best, { pitch }) => Math.max(best, pitch), Number.NEGATIVE_INFINITY);
  const element = shownElement(score, melody.find(({ pitch }) => pitch === highest)?.element);
  if (!element) return [];
  const { x, y, top } = element;
  return [
    { ...mark("circle", "", "#e74c3c", 18), x, y },
    { ...mark("text", "↑ climax", "#e74c3c", 10), x, y: Math.max(2, top - 1.2 * staffHeight) },
  ];
}

/** After every second phrase, but not at the end. */
function breathMarks(score: AutomaticScore, phraseLength: number): AutomaticDraft[] {
  const pairs = stretches(score, 2 * phraseLength).slice(0, -1);
  return pairs.flatMap(({ end }) => {
    const element = shownElement(score, end);
    if (!element) return [];
    const x = Math.min(97, element.x + 1.5);
    return {
      ...mark("breath", "\u{1d122}", "#27ae60", 15),
      x,
      y: Math.max(2, element.top - 0.9 * score.staffHeight),
    };
  });
}

/** A run of four falling notes begins with the fifth finger. */
function fingeringHints(score: AutomaticScore): AutomaticDraft[] {
  const { melody, staffHeight } = score;
  const marks: AutomaticDraft[] = [];
  for (let index = 0; index < melody.length - 3; index += 1) {
    const run = melody.slice(index, index + 4);
    if (run.some(({ pitch }, place) => place > 0 && pitch >= (run[place - 1]?.pitch ?? 0))) continue;
    const element = shownElement(score, run[0]?.element);
    if (element) {
      const y = Math.max(2, element.top - 1.1 * staffHeight);
      marks.push({ ...mark("fingering", "5", "#e74c3c", 13), x: element.x, y });
    }
    index += 3;
  }
  return marks;
}
