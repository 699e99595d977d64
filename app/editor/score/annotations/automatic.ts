/** Runs the automatic annotation over the score that is drawn. */
import { buildABCModel, documentText, getABCModel, pushIfFree, saveAnnosToTune } from "../../model";
import { annotations } from "../../model/page/state/annotations";
import { panels } from "../../model/page/state/panels";
import { Velmora } from "../../model/page/state/velmora";
import { collectAstElements } from "../../model/tune-source";
import { pitchToABC } from "../../model/writer/values";
import { isMusicLine, isNote, type NoteElement, type ParsedTune } from "../../notation/elements";
import {
  appElement,
  appRequestFrame,
  closeModal,
  drawView,
  errorMessage,
  isSvgElement,
  log,
  services,
  uiRect,
} from "../../shell/core";
import { type ChordMeasure, writtenMeasures } from "../chord-measures";
import { type ScorePage, scorePagingState } from "../score-pages";
import { drawnScore } from "../score-surface";
import { shownTune } from "../tune-selector";
import { anchorFinder, shownMarks } from "./anchors";
import { type AutomaticOptions, type AutomaticScore, automaticAnnotations } from "./automatic-rules";
import { toggleAnnotate } from "./editing";
import { annotationLayer, renderAnnos } from "./layer";
import { replaceAnnotations } from "./list";
import { MOST_ANNOTATIONS, storableAnnotation } from "./record";

/** Replaces the automatic marks of the last run; the user's own marks stay. */
export async function runAutoAnnotate(): Promise<void> {
  closeModal("m-auto");
  if (!documentText().trim()) {
    log("⚠ Empty score", "warn");
    return;
  }
  try {
    if (panels.viewMode !== "score") services.score.setViewMode("score");
    if (!annotations.annotateMode) toggleAnnotate();
    drawView("score");
    // The first frame lays the new drawing out.
    await nextFrame();
    await nextFrame();
    const added = annotate(measureScore(), chosenOptions());
    log(`🤖 ${added} auto annotation(s) added`, "ok");
  } catch (error) {
    log(
      error instanceof NothingToMark ? error.message : `❌ Auto-annotate error: ${errorMessage(error)}`,
      "err",
    );
  }
}

const nextFrame = () => new Promise((resolve) => appRequestFrame(resolve));

class NothingToMark extends Error {}

/** The list changes only here, as a whole. Answers how many marks were added. */
function annotate(score: AutomaticScore, options: AutomaticOptions): number {
  const tuneIndex = shownTune();
  const anchorAt = anchorFinder();
  const isShown = shownMarks();
  const isElsewhere = (annotation: (typeof annotations.annos)[number]) =>
    annotation.tuneIndex === tuneIndex && !isShown(annotation);
  const kept = annotations.annos.filter((annotation) => !annotation.auto || isElsewhere(annotation));
  const near = kept.filter((annotation) => !isElsewhere(annotation));
  const added: typeof kept = [];
  let id = annotations.annoIdCounter;
  for (const draft of automaticAnnotations(score, options)) {
    const candidate = storableAnnotation({ ...draft, id, ...anchorAt(draft) }, tuneIndex);
    id += 1;
    if (!pushIfFree([...near, ...added], candidate)) continue;
    if (kept.length + added.length >= MOST_ANNOTATIONS) {
      log("Invalid annotations", "err");
      break;
    }
    added.push(candidate);
  }
  replaceAnnotations([...kept, ...added]);
  renderAnnos();
  saveAnnosToTune();
  return added.length;
}

// ---------------------------------------------------------------- what the rules work with

function measureScore(): AutomaticScore {
  const { tunes = [], surface } = drawnScore() ?? {};
  const svg = surface?.querySelector("svg");
  if (!svg) throw new NothingToMark("❌ No rendered score");
  const layer = annotationLayer();
  if (!layer) throw new NothingToMark("❌ No annotation layer");
  const { left, top, width, height } = uiRect(layer);
  if (!width || !height) throw new NothingToMark("❌ Annotation layer has zero size");
  const elements = [...svg.querySelectorAll(".ravix-note, .ravix-rest")];
  const shown = elements.map((element) => {
    // Chord symbols and words are part of a note's drawing, but a circle around them all would miss the note.
    const note = areaOf(element.querySelectorAll("path")) ?? uiRect(element);
    const heads = areaOf(element.querySelectorAll(".ravix-notehead")) ?? note;
    return {
      x: (((heads.left + heads.right) / 2 - left) / width) * 100,
      y: (((heads.top + heads.bottom) / 2 - top) / height) * 100,
      top: ((note.top - top) / height) * 100,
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

function areaOf(glyphs: Iterable<Element>): Record<"left" | "right" | "top" | "bottom", number> | undefined {
  const rects = Array.from(glyphs, uiRect);
  if (rects.length === 0) return undefined;
  return {
    left: Math.min(...rects.map(({ left }) => left)),
    right: Math.max(...rects.map(({ right }) => right)),
    top: Math.min(...rects.map(({ top }) => top)),
    bottom: Math.max(...rects.map(({ bottom }) => bottom)),
  };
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

// ---------------------------------------------------------------- the dialog

function chosenOptions(): AutomaticOptions {
  const isOn = (id: string) => appElement(id, "input")?.checked ?? false;
  const length = (id: string, usual: number, least: number) =>
    Math.max(least, Number.parseInt(appElement(id, "input")?.value ?? "", 10) || usual);
  return {
    sections: isOn("auto-sections"),
    phrases: isOn("auto-phrases"),
    dynamics: isOn("auto-dynamics"),
    peak: isOn("auto-peak"),
    breaths: isOn("auto-breaths"),
    fingering: isOn("auto-fingering"),
    phraseLength: length("auto-phrase-len", 4, 1),
    sectionLength: length("auto-section-len", 8, 4),
  };
}

const clamp = (value: number, low: number, high: number) => Math.min(high, Math.max(low, value));
