/** What is written into the score: the teacher's marks, and the student's wrong notes. */
import type { ParsedTune } from "../../notation/tune-record";
import { LessonScoreSupport } from "../page/globals";
import { noteName } from "../player/page";
import { lesson, player } from "../player/state";
import type { ScoreKey } from "../types";
import { type DrawnPage, score, shownPage } from "./score-state";

/** `tune`: the one line of the page, as it is drawn. `keys`: its notes. */
export function drawTeacherAnnotations(page: DrawnPage, tune: ParsedTune, keys: readonly ScoreKey[]): void {
  const { annotations } = lesson.data;
  if (!annotations?.length) return;
  const keyAt = new Map(keys.toReversed().map((key) => [Number.parseInt(key, 10), key]));
  const group = LessonScoreSupport.addSvg(page.svg, "g", { "data-velmora": "annotations" });
  const sheet = LessonScoreSupport.usualSheet(tune);
  for (const annotation of annotations) {
    const { lessonAnchor, anchor = lessonAnchor, x, y } = annotation;
    const note = anchor && score.places.get(keyAt.get(anchor.start) ?? "");
    // A mark without a note stands on the first page.
    if (!note && (anchor || page.number > 0)) continue;
    const place = {
      x: note ? note.marks.x + anchor.dx : (x * page.width) / 100,
      y: note ? note.marks.y + anchor.dy : (y * page.height) / 100,
      end: page.width,
    };
    LessonScoreSupport.drawMark(group, { ...annotation, ...(anchor && { anchor }) }, place, sheet);
  }
}

// ---------------------------------------------------------------- wrong notes

const ERROR_MARK = "lesson-error";
const ERROR = "#c21722";
const SIZE = 14;

/** One mark for each wrong note whose place is shown; those of one place stand above each other. */
export function drawVisibleErrors(): void {
  clearErrorMarks();
  const counts = new Map<ScoreKey, number>();
  for (const { key, pitch } of player.errors) {
    const below = counts.get(key) ?? 0;
    counts.set(key, below + 1);
    addErrorMark(key, `× ${noteName(pitch)}`, below);
  }
}

/** In place of the earlier count at that note, above the marks that were drawn with the page. */
export function countErrorAt(key: ScoreKey): void {
  const svg = shownPage(score.places.get(key)?.page ?? -1)?.svg;
  svg?.querySelector(`[data-error-key="${key}"]`)?.remove();
  const below = svg?.querySelectorAll(`.${ERROR_MARK}[data-note-key="${key}"]`).length;
  const count = player.errors.filter((error) => error.key === key).length;
  const mark = addErrorMark(key, `×${count}`, below);
  if (mark) mark.dataset.errorKey = key;
}

export function clearErrorMarks(): void {
  for (const { svg } of score.drawn.values()) {
    for (const mark of svg.querySelectorAll(`.${ERROR_MARK}`)) mark.remove();
  }
}

/** `below`: how many marks stand there already. */
function addErrorMark(key: ScoreKey, text: string, below = 0): SVGTextElement | undefined {
  const place = score.places.get(key);
  const page = place && shownPage(place.page);
  if (!page) return undefined;
  const y = place.top - 8 - SIZE * below;
  const attributes = { class: ERROR_MARK, "data-note-key": key, x: place.x, y, fill: ERROR, stroke: "none" };
  return LessonScoreSupport.addSvg(
    page.svg,
    "text",
    { ...attributes, "font-size": SIZE, "font-weight": "bold", "text-anchor": "middle" },
    text,
  );
}
