/** Which study marks a tune gets, and where. Places in percent of the annotation layer, sizes of marks in pixels. */
import type { AnnotationDraft } from "./record";

/** A drawn note or rest: its centre and its upper edge. */
export interface DrawnPlace {
  x: number;
  y: number;
  top: number;
}

export interface AutomaticScore {
  /** Notes and rests of the whole tune. */
  count: number;
  /** Those that are drawn now, and the place of the first of them in the tune. */
  shown: readonly DrawnPlace[];
  first: number;
  staffHeight: number;
  measures: number;
  /** MIDI pitches of the first voice. */
  pitches: readonly number[];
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

const shownElement = ({ shown, first }: AutomaticScore, index: number) => shown[index - first];

/** The measures are taken to be equally full. `measure` counts from 1. */
function elementOfMeasure({ count, measures }: AutomaticScore, measure: number): number {
  const each = Math.max(1, count / measures);
  return clamp(Math.floor((measure - 1) * each), 0, count - 1);
}

/** The first measure of each stretch of this length. */
const stretches = ({ measures }: AutomaticScore, length: number) =>
  Array.from({ length: Math.max(1, Math.ceil(measures / length)) }, (_, index) => index * length + 1);

function sectionLetters(score: AutomaticScore, length: number): AutomaticDraft[] {
  return stretches(score, length).flatMap((measure, section) => {
    const element = shownElement(score, elementOfMeasure(score, measure));
    if (!element) return [];
    const letter = String.fromCharCode(65 + (section % 26));
    return { ...mark("section", letter, "#8e44ad", 22), x: 2.5, y: clamp(element.top - 4, 2, 96) };
  });
}

/** Every other phrase, so that its neighbours show where it ends. */
function phraseHighlights(score: AutomaticScore, length: number): AutomaticDraft[] {
  const { staffHeight, measures } = score;
  return stretches(score, length).flatMap((measure, phrase) => {
    const start = elementOfMeasure(score, measure);
    const end = elementOfMeasure(score, Math.min(measure + length - 1, measures));
    const from = shownElement(score, start);
    if (phrase % 2 === 1 || !from) return [];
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
function lastOfLine(score: AutomaticScore, start: number, end: number): number {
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
  const { pitches, staffHeight } = score;
  const highest = pitches.reduce((best, pitch) => Math.max(best, pitch), Number.NEGATIVE_INFINITY);
  const element = shownElement(score, pitches.indexOf(highest));
  if (!element) return [];
  const { x, y, top } = element;
  return [
    { ...mark("circle", "", "#e74c3c", 18), x, y },
    { ...mark("text", "↑ climax", "#e74c3c", 10), x, y: Math.max(2, top - 1.2 * staffHeight) },
  ];
}

/** After every second phrase, but not at the end. */
function breathMarks(score: AutomaticScore, phraseLength: number): AutomaticDraft[] {
  const { measures, staffHeight } = score;
  const marks: AutomaticDraft[] = [];
  for (let measure = 2 * phraseLength; measure < measures; measure += 2 * phraseLength) {
    const element = shownElement(score, elementOfMeasure(score, measure));
    if (!element) continue;
    marks.push({
      ...mark("breath", "\u{1d122}", "#27ae60", 15),
      x: Math.min(97, element.x + 1.5),
      y: Math.max(2, element.top - 0.9 * staffHeight),
    });
  }
  return marks;
}

/** A run of four falling notes begins with the fifth finger. */
function fingeringHints(score: AutomaticScore): AutomaticDraft[] {
  const { pitches, count, staffHeight } = score;
  const marks: AutomaticDraft[] = [];
  for (let index = 0; index < pitches.length - 3; index += 1) {
    const run = pitches.slice(index, index + 4);
    if (run.some((pitch, place) => place > 0 && pitch >= (run[place - 1] ?? 0))) continue;
    const element = shownElement(score, Math.min(index, count - 1));
    if (element) {
      const y = Math.max(2, element.top - 1.1 * staffHeight);
      marks.push({ ...mark("fingering", "5", "#e74c3c", 13), x: element.x, y });
    }
    index += 3;
  }
  return marks;
}

const clamp = (value: number, low: number, high: number) => Math.min(high, Math.max(low, value));
