/** Measures the drawn score for the automatic marks, and finds its measures and its melody in it. */
import { documentText, getABCModel } from "../../editing";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { collectAstElements } from "../../model/tune-source";
import { pitchToABC } from "../../model/writer/values";
import { isMusicLine, isNote, isTabStaff, type NoteElement } from "../../notation/elements";
import type { ParsedTune } from "../../notation/tune-record";
import { isSvgElement, uiRect } from "../../platform";
import { followState } from "../../state/follow";
import { Velmora } from "../../state/velmora";
import { type ChordMeasure, writtenMeasures } from "../chord-measures";
import type { ScorePage } from "../score-pages";
import { drawnScore, isTablatureShown } from "../score-surface";
import { scorePagingState } from "../shown-pages";
import type { AutomaticScore, DrawnPlace } from "./automatic-rules";
import { ONLY_IN_SCORE } from "./editing";
import type { Area } from "./free-place";
import { annotationLayer } from "./layer";
import { headArea, noteArea } from "./note-area";

export class NothingToMark extends Error {}

/**
 * The size turns pixels into percent when marks are placed, so it has to come from the same
 * measurement as the positions.
 */
export interface MeasuredScore extends AutomaticScore {
  /** Of the annotation layer. */
  width: number;
  height: number;
  /** What the marks must not cover. */
  taken: readonly Area[];
}

/** Throws when nothing is drawn that could be marked. */
export function measureScore(): MeasuredScore {
  if (isTablatureShown()) throw new NothingToMark(ONLY_IN_SCORE);
  const { tunes = [], surface } = drawnScore() ?? {};
  const svg = surface?.querySelector("svg");
  if (!svg) throw new NothingToMark("❌ No rendered score");
  const layer = annotationLayer();
  if (!layer) throw new NothingToMark("❌ No annotation layer");
  // Every rectangle below is shifted by this corner, so scrolling or moving the layer doesn't
  // change the results.
  const origin = uiRect(layer);
  const { width, height } = origin;
  // Positions are later divided by these two numbers, which must not be zero.
  if (!width || !height) throw new NothingToMark("❌ Annotation layer has zero size");
  // The order of this list numbers the elements. Numbers of tablature are left out here just as
  // `drawnElements` skips tab staves.
  const elements = [...svg.querySelectorAll(".ravix-note:not(.ravix-tabNumber), .ravix-rest")];
  if (elements.length === 0) throw new NothingToMark("❌ No notes found in the score");

  const notes = notesOfDrawings(tunes);
  // The first character in the source is the key that joins a drawn element to measures and
  // melody.
  const starts = new Map([...notes].map(([element, { startChar }]) => [element, startChar]));
  const staffOf = measureStaves(notes, origin);
  const shown = elements.map((element) => {
    const heads = inside(headArea(element), origin);
    const { top, bottom } = inside(noteArea(element), origin);
    const [x, y] = [(heads.left + heads.right) / 2, (heads.top + heads.bottom) / 2];
    // An element without a known staff uses the box of its own heads instead, so the rules still
    // have edges and a height to work with.
    return {
      start: starts.get(element),
      x,
      y,
      top,
      bottom,
      staff: staffOf(element) ?? { ...heads, hasWords: false },
    };
  });

  // Elements are numbered over all pages. With 40 on earlier pages, 25 here and 10 on later ones,
  // `first` is 40, the shown ones are 40 to 64 and `count` is 75.
  const { pages, index } = scorePagingState;
  const first = drawnElements(pages.slice(0, index));
  // Holds this page alone, so a measure or melody note from elsewhere gets an undefined number and
  // no mark. If a phrase starts here but its end has no number, `elementsOfLine` goes on to the
  // end of what is shown.
  const numbers = new Map(elements.map((element, place) => [starts.get(element), first + place]));
  const { ast } = getABCModel();
  return {
    width,
    height,
    taken: drawnAreas(svg).map((area) => inside(area, origin)),
    shown,
    first,
    count: first + shown.length + drawnElements(pages.slice(index + 1)),
    measures: (ast ? countedMeasures(ast) : []).map(({ startChar, lastChar }) => ({
      start: numbers.get(startChar),
      end: numbers.get(lastChar),
    })),
    melody: firstVoice(documentText()).map(({ midi, sourceStart }) => ({
      pitch: midi,
      element: numbers.get(sourceStart),
    })),
  };
}

const inside = ({ left, right, top, bottom }: Area, origin: Pick<Area, "left" | "top">): Area => ({
  left: left - origin.left,
  right: right - origin.left,
  top: top - origin.top,
  bottom: bottom - origin.top,
});

/** Texts and signs; the lines of a staff together. */
function drawnAreas(svg: SVGSVGElement): Area[] {
  // Shapes in `defs` are templates that aren't painted where they are declared. Staff parts are
  // left out because the next line adds each staff as one box, which also covers the gaps between
  // its lines.
  const signs = [...svg.querySelectorAll("text, path")].filter((node) => !node.closest("defs, .ravix-staff"));
  return [...signs, ...svg.querySelectorAll(".ravix-staff")].map(uiRect);
}

/** What is drawn of each note and rest → the note. */
function notesOfDrawings(tunes: readonly ParsedTune[]): Map<Element, NoteElement> {
  const notes = new Map<Element, NoteElement>();
  for (const { el } of tunes.flatMap(collectAstElements)) {
    // Without a first character there is nothing to join the note to the source by.
    if (!isNote(el) || el.startChar === undefined) continue;
    for (const node of el.abselem?.elemset ?? []) if (isSvgElement(node)) notes.set(node, el);
  }
  return notes;
}

/** Looks up the staff that a drawn note stands on. */
function measureStaves(notes: ReadonlyMap<Element, NoteElement>, origin: Area) {
  const staves = new Map<Element, DrawnPlace["staff"]>();
  const byElement = new Map<Element, DrawnPlace["staff"]>();
  // Nodes are matched by identity, so the index must describe the drawing that is being measured.
  for (const { nodes, staffNode } of followState.scoreIndex.values()) {
    if (!staffNode) continue;
    // All notes of a staff share one record. Words found under a later note therefore count for
    // the earlier ones too, whose dynamics then go above.
    const staff = staves.get(staffNode) ?? { ...inside(uiRect(staffNode), origin), hasWords: false };
    staves.set(staffNode, staff);
    staff.hasWords ||= nodes.some((node) => notes.get(node)?.lyric !== undefined);
    for (const node of nodes) byElement.set(node, staff);
  }
  return (element: Element) => byElement.get(element);
}

/** An upbeat belongs to the measure behind it, and only the first of several endings counts. */
function countedMeasures(tune: ParsedTune): Pick<ChordMeasure, "startChar" | "lastChar">[] {
  // An ending "1" or "1,3" stays and "2" goes, so alternative endings don't shift the phrases that
  // follow.
  const measures = writtenMeasures(tune).filter(({ ending }) => !ending || ending.startsWith("1"));
  let upbeat: number | undefined;
  return measures.flatMap(({ startChar, lastChar, beats }, index) => {
    const start = upbeat ?? startChar;
    // One beat before a measure of four is an upbeat (1 <= 2), three beats are not. This holds
    // anywhere in the tune. The last measure is compared with 0 and so stays if it has any beats.
    const isUpbeat = beats <= (measures[index + 1]?.beats ?? 0) / 2;
    // The start is carried on until a full measure takes it: an upbeat from character 10 and a
    // measure ending at 30 give one entry, 10 to 30. Several short measures in a row keep the
    // earliest start.
    upbeat = isUpbeat ? start : undefined;
    return isUpbeat ? [] : { startChar: start, lastChar };
  });
}

/** Notes and rests that the engraver shows on these pages. */
function drawnElements(pages: readonly ScorePage[]): number {
  const staves = pages.flatMap(({ lines }) => lines.filter(isMusicLine).flatMap(({ staff }) => staff));
  // These filters must agree with the selector in `measureScore`. Measures and melody are numbered
  // from the same `first` and would still fit, but the dynamics look for the middle and last
  // element by count and would land on other notes.
  return staves
    .filter((staff) => !isTabStaff(staff))
    .flatMap(({ voices }) => voices.flat())
    .filter((element) => isNote(element) && isDrawn(element)).length;
}

/** Whatever stands over an invisible rest is drawn with it. */
const isDrawn = ({ rest, chord }: NoteElement) =>
  !rest || chord !== undefined || !/^(invisible|invisible-multimeasure|spacer)$/.test(rest.type);

/** Grace notes are among them. */
const firstVoice = (abc: string) =>
  buildABCModel(abc, Velmora.tuneIndex).notes.filter(({ track }) => track === 0);

/**
 * The names are made from MIDI numbers alone, so a sharp and the flat that sounds the same come
 * out alike, however the source spells them.
 */
export function getFirstVoiceNotes(abc: string): string[] {
  return firstVoice(abc).map(({ midi }) => pitchToABC(midi));
}
