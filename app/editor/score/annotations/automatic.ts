/** Runs the automatic annotation over the score that is drawn. */
import { documentText, musicalError, saveAnnosToTune } from "../../editing";
import {
  appElement,
  appRequestFrame,
  closeModal,
  drawView,
  errorMessage,
  log,
  logDetails,
} from "../../platform";
import { type Annotation, annotations } from "../../state/annotations";
import { panels } from "../../state/panels";
import { shownTune } from "../tune-selector";
import { setViewMode } from "../view-mode";
import { type AutomaticMark, type AutomaticOptions, automaticMarks } from "./automatic-rules";
import { type MeasuredScore, measureScore, NothingToMark } from "./automatic-score";
import { measureAnchors, measureHighlights, shownMarks } from "./drawn-anchors";
import { toggleAnnotate } from "./editing";
import { areaOf, freePlace } from "./free-place";
import { renderAnnos } from "./layer";
import { replaceAnnotations } from "./list";
import { MOST_ANNOTATIONS, storableAnnotation } from "./record";

/** Replaces the automatic marks of what is shown; the user's own marks stay, and so do those of other pages and tunes. */
export async function runAutoAnnotate(): Promise<void> {
  closeModal("m-auto");
  if (!documentText().trim()) {
    musicalError("⚠ Empty score");
    return;
  }
  try {
    if (panels.viewMode !== "score") setViewMode("score");
    if (!annotations.annotateMode) toggleAnnotate();
    drawView("score");
    // The first frame lays the new drawing out.
    await nextFrame();
    await nextFrame();
    const added = annotate(measureScore(), chosenOptions());
    logDetails(`🤖 ${added} auto annotation(s) added`, "ok");
  } catch (error) {
    const message = errorMessage(error);
    musicalError(error instanceof NothingToMark ? message : `❌ Auto-annotate error: ${message}`);
  }
}

const nextFrame = () => new Promise((resolve) => appRequestFrame(resolve));

/** The list changes only here, as a whole. Answers how many marks were added. */
function annotate(score: MeasuredScore, options: AutomaticOptions): number {
  const tuneIndex = shownTune();
  const anchors = measureAnchors();
  const highlights = measureHighlights();
  const isShown = shownMarks();
  const kept = annotations.annos.filter((annotation) => !annotation.auto || !isShown(annotation));
  const near = kept.filter(isShown);
  const added: typeof kept = [];
  let id = annotations.annoIdCounter;
  for (const { note, ...draft } of placeMarks(automaticMarks(score, options), score)) {
    const anchored = { ...draft, ...anchors.toNote(note.start, draft) };
    const { width, height } = draft;
    const extent = width && height ? highlights.percentOf({ width, height }, anchored) : {};
    const candidate = storableAnnotation({ ...anchored, ...extent, id }, tuneIndex);
    id += 1;
    // A highlight lies under other marks.
    const isHighlight = ({ type }: Pick<typeof candidate, "type">) => type === "highlight";
    const alike = [...near, ...added].filter((other) => isHighlight(other) === isHighlight(candidate));
    if (!pushIfFree(alike, candidate)) continue;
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

/** Of a letter, for each pixel of the mark's size. */
const LETTER_WIDTH = 0.6;
/** Heights of a staff that a mark may stand away from its note. */
const REACH = 2;

/** Each mark goes where it covers neither the music nor an earlier mark. Places go from pixels to percent of the layer. */
function placeMarks(marks: readonly AutomaticMark[], { taken, width, height }: MeasuredScore) {
  const covered = [...taken];
  return marks.map(({ towards, ...mark }) => {
    const { text, size, note } = mark;
    const extent = { width: Math.max(1, [...text].length * LETTER_WIDTH) * size, height: size };
    const reach = REACH * (note.staff.bottom - note.staff.top);
    const place = towards ? freePlace(mark, extent, towards, reach, covered) : mark;
    if (towards) covered.push(areaOf(place, extent));
    return {
      ...mark,
      auto: true,
      x: (100 * place.x) / width,
      y: (100 * place.y) / height,
    };
  });
}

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

/** Percent of the annotation layer. */
const NEAREST = 2.5;

/** Keeps automatic marks from lying on each other. */
function pushIfFree(
  list: readonly Pick<Annotation, "x" | "y">[],
  { x, y }: Pick<Annotation, "x" | "y">,
): boolean {
  return !list.some((other) => Math.abs(other.x - x) < NEAREST && Math.abs(other.y - y) < NEAREST);
}
