/** Runs the automatic annotation over the score that is drawn. */
import { documentText, pushIfFree, saveAnnosToTune } from "../../editing";
import {
  appElement,
  appRequestFrame,
  closeModal,
  drawView,
  errorMessage,
  log,
  services,
} from "../../platform";
import { annotations } from "../../state/annotations";
import { panels } from "../../state/panels";
import { shownTune } from "../tune-selector";
import { anchorFinder, shownMarks } from "./anchors";
import { type AutomaticOptions, type AutomaticScore, automaticAnnotations } from "./automatic-rules";
import { measureScore, NothingToMark } from "./automatic-score";
import { toggleAnnotate } from "./editing";
import { renderAnnos } from "./layer";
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
