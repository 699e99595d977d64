/** Engraves the score whole or one page of it, and turns the pages: by hand, or after the music. */
import type { MusicModel } from "../model/model-types";
import { RAVIX } from "../notation/page/ravix";
import type { ParsedTune, TunePage } from "../notation/tune-record";
import { appElement, appQuery, drawView, el, isViewVisible, tr } from "../platform";
import { followState } from "../state/follow";
import { transport } from "../state/transport";
import type { ScoreRenderParams } from "./engraving";
import { audioReadyForPaint } from "./playback/paint-gate";
import { copyScorePage, measureWordSize, SCORE_SINGLE_STAFF_LIMIT, type ScorePage } from "./score-pages";
import { isTablatureShown } from "./score-surface";
import { prepareScorePages, scorePagingState } from "./shown-pages";

/** The drawn tune in a list; an empty list when the page is too dense to be drawn. */
export function renderScoreContent(
  surface: HTMLElement,
  abc: string,
  params: ScoreRenderParams,
  model: MusicModel,
): ParsedTune[] {
  const { pages, index } = prepareScorePages(model);
  appendScorePager();
  return engravePage(surface, abc, params, { ast: model.ast, pages, index });
}

interface PageToDraw {
  readonly ast: ParsedTune | undefined;
  /** Without any the tune is drawn whole. */
  readonly pages: readonly ScorePage[];
  readonly index: number;
}

export function engravePage(
  surface: HTMLElement,
  abc: string,
  params: ScoreRenderParams,
  { ast, pages, index }: PageToDraw,
): ParsedTune[] {
  const page = pages[index];
  if (!ast) return [];
  if (page && page.cost > SCORE_SINGLE_STAFF_LIMIT) {
    const text = "This staff is too dense for automatic engraving. ABC and playback remain available.";
    surface.append(el("p", {}, tr(text)));
    return [];
  }
  const engrave = (lines: ScorePage["lines"], options: ScoreRenderParams, place?: TunePage) =>
    RAVIX.renderParsedForVelmora(surface, { ...copyScorePage(ast, { lines }), page: place }, options, abc);
  if (!page) return engrave(ast.lines, params);
  const wordSize = measureWordSize(
    pages.flatMap(({ lines }) => lines),
    (line) => engrave([line], params, { isFirst: false, isLast: false })[0],
  );
  const place = { isFirst: index === 0, isLast: index === pages.length - 1, wordSize };
  return engrave(page.lines, { ...params, ...tablatureOfPage(params, page) }, place);
}

/** A page of single staves needs the entries of just these. */
function tablatureOfPage(
  { tablature }: ScoreRenderParams,
  { staffIndices }: ScorePage,
): Pick<ScoreRenderParams, "tablature"> {
  if (!tablature || !staffIndices) return {};
  return { tablature: staffIndices.map((staff) => tablature[staff] ?? { instrument: "" }) };
}

/** Counted from 0; beyond the ends it means the first or the last page. Playback goes on. */
export function setScorePage(index: number): void {
  const { pages } = scorePagingState;
  const wanted = Math.min(Math.max(0, Math.trunc(index)), pages.length - 1);
  if (Number.isNaN(wanted) || pages.length === 0 || wanted === scorePagingState.index) return;
  scorePagingState.index = wanted;
  drawView("score");
}

/** Turns to the page of the note that sounds, given as "start:end". Asked again with every paint. */
export function requestFollowScorePage(rangeKey: string): void {
  const { pages, byRange, index, timer } = scorePagingState;
  if (!followState.prefs.locked || pages.length === 0 || timer !== undefined) return;
  const page = byRange.get(rangeKey);
  if (page === undefined || page === index) return;
  // Engraving takes long: it must neither lie inside a paint nor in front of a sound.
  scorePagingState.timer = setTimeout(() => {
    scorePagingState.timer = undefined;
    const isWanted = transport.isPlaying && isViewVisible("score") && followState.prefs.locked;
    if (isWanted && audioReadyForPaint()) setScorePage(page);
  });
}

/** The same at once, for when nothing sounds yet. */
export function showFollowedPage(rangeKey: string): void {
  const page = scorePagingState.byRange.get(rangeKey);
  if (followState.prefs.locked && page !== undefined) setScorePage(page);
}

/** Stands in the bar over the score, away from all that an engraving replaces. Tablature has no pages. */
export function appendScorePager(): void {
  const old = appQuery(".score-page-controls");
  // Whoever turns pages with the keys goes on with the same control.
  const focused = old ? [...old.children].indexOf(old.ownerDocument.activeElement ?? old) : -1;
  old?.remove();
  const { pages, index } = scorePagingState;
  const bar = appElement("follow-score");
  if (pages.length === 0 || !bar || isTablatureShown()) return;

  const pager = el("div", {
    class: "tools score-page-controls",
    translate: "no",
    role: "group",
    "aria-label": tr("Score page"),
    title: tr("Large score: paged display; all notes are retained."),
  });
  pager.append(
    turnButton("‹", tr("Previous page"), index - 1),
    pageField(index, pages.length),
    turnButton("›", tr("Next page"), index + 1),
    el("span", { class: "page-position" }, tr("Page {0}/{1}", index + 1, pages.length)),
  );
  bar.append(pager);
  const control = pager.children.item(focused);
  if (focused >= 0 && control && "focus" in control) (control as HTMLElement).focus({ preventScroll: true });
}

function turnButton(sign: string, name: string, target: number): HTMLElement {
  const button = el("button", { type: "button", title: name, "aria-label": name }, sign);
  button.disabled = target < 0 || target >= scorePagingState.pages.length;
  button.addEventListener("click", () => setScorePage(target));
  return button;
}

function pageField(index: number, count: number): HTMLElement {
  const field = el("input", {
    type: "number",
    min: 1,
    max: count,
    value: index + 1,
    "aria-label": tr("Score page"),
  });
  field.addEventListener("change", () => {
    const page = Number(field.value);
    if (Number.isInteger(page) && page >= 1 && page <= count) setScorePage(page - 1);
    else field.value = String(scorePagingState.index + 1);
  });
  return field;
}

/** Once, with the page in place. */
export function installScorePager(): void {
  document.addEventListener("velmora-language-change", appendScorePager);
}
