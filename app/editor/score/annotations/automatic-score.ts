/** Measures the drawn score for the automatic marks, and finds its measures and its melody in it. */
import { documentText, getABCModel } from "../../editing";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { collectAstElements } from "../../model/tune-source";
import { pitchToABC } from "../../model/writer/values";
import { isMusicLine, isNote, type NoteElement } from "../../notation/elements";
import type { ParsedTune } from "../../notation/tune-record";
import { isSvgElement, uiRect } from "../../platform";
import { Velmora } from "../../state/velmora";
import { type ChordMeasure, writtenMeasures } from "../chord-measures";
import type { ScorePage } from "../score-pages";
import { drawnScore } from "../score-surface";
import { scorePagingState } from "../shown-pages";
import type { AutomaticScore } from "./automatic-rules";
import { annotationLayer } from "./layer";
import { headArea, noteArea } from "./note-area";
import { clamp } from "./record";

export class NothingToMark extends Error {}

/** Throws when nothing is drawn that could be marked. */
export function measureScore(): AutomaticScore {
  const { tunes = [], surface } = drawnScore() ?? {};
  const svg = surface?.querySelector("svg");
  if (!svg) throw new NothingToMark("❌ No rendered score");
  const layer = annotationLayer();
  if (!layer) throw new NothingToMark("❌ No annotation layer");
  const { left, top, width, height } = uiRect(layer);
  if (!width || !height) throw new NothingToMark("❌ Annotation layer has zero size");
  const elements = [...svg.querySelectorAll(".ravix-note, .ravix-rest")];
  const shown = elements.map((element) => {
    const heads = headArea(element);
    return {
      x: (((heads.left + heads.right) / 2 - left) / width) * 100,
      y: (((heads.top + heads.bottom) / 2 - top) / height) * 100,
      top: ((noteArea(element).top - top) / height) * 100,
    };
  });
  if (shown.length === 0) throw new NothingToMark("❌ No notes found in the score");

  const { pages, index } = scorePagingState;
  const first = drawnElements(pages.slice(0, index));
  const staff = svg.querySelector(".ravix-staff");
  const starts = startsOfDrawings(tunes);
  const numbers = new Map(elements.map((element, place) => [starts.get(element), first + place]));
  const { ast } = getABCModel();
  return {
    shown,
    first,
    count: first + shown.length + drawnElements(pages.slice(index + 1)),
    staffHeight: staff ? clamp((uiRect(staff).height / height) * 100, 2, 12) : 5,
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

/** What is drawn of each note and rest → its first character. */
function startsOfDrawings(tunes: readonly ParsedTune[]): Map<Element, number> {
  const starts = new Map<Element, number>();
  for (const { el } of tunes.flatMap(collectAstElements)) {
    if (!isNote(el) || el.startChar === undefined) continue;
    for (const node of el.abselem?.elemset ?? []) if (isSvgElement(node)) starts.set(node, el.startChar);
  }
  return starts;
}

/** An upbeat belongs to the measure behind it, and only the first of several endings counts. */
function countedMeasures(tune: ParsedTune): Pick<ChordMeasure, "startChar" | "lastChar">[] {
  const measures = writtenMeasures(tune).filter(({ ending }) => !ending || ending.startsWith("1"));
  let upbeat: number | undefined;
  return measures.flatMap(({ startChar, lastChar, beats }, index) => {
    const start = upbeat ?? startChar;
    const isUpbeat = beats <= (measures[index + 1]?.beats ?? 0) / 2;
    upbeat = isUpbeat ? start : undefined;
    return isUpbeat ? [] : { startChar: start, lastChar };
  });
}

/** Notes and rests that the engraver shows on these pages. */
function drawnElements(pages: readonly ScorePage[]): number {
  const staves = pages.flatMap(({ lines }) => lines.filter(isMusicLine).flatMap(({ staff }) => staff));
  return staves
    .flatMap(({ voices }) => voices.flat())
    .filter((element) => isNote(element) && isDrawn(element)).length;
}

/** Whatever stands over an invisible rest is drawn with it. */
const isDrawn = ({ rest, chord }: NoteElement) =>
  !rest || chord !== undefined || !/^(invisible|invisible-multimeasure|spacer)$/.test(rest.type);

/** Grace notes are among them. */
const firstVoice = (abc: string) =>
  buildABCModel(abc, Velmora.tuneIndex).notes.filter(({ track }) => track === 0);

export function getFirstVoiceNotes(abc: string): string[] {
  return firstVoice(abc).map(({ midi }) => pitchToABC(midi));
}
