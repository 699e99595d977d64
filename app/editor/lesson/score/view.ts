/** Shows the line that is played and the one after it, and keeps the music in sight. */
import { el } from "../../platform/elements";
import { errorMessage } from "../../platform/errors";
import { isTabShown } from "../instruments/tab-pane";
import { renderErrors } from "../player/error-list";
import { activeSlot } from "../player/music";
import { lessonTr, part, write } from "../player/page";
import { followedTrack, lesson, player, selectedTracks } from "../player/state";
import { cutPages } from "./cut-pages";
import { isTooDense, renderScorePage } from "./draw-page";
import { drawVisibleErrors } from "./marks";
import { type LessonPage, score, shownPage } from "./score-state";

/** Milliseconds before the next line is drawn ahead while the music plays. */
const PREFETCH_DELAY = 80;

let prefetch: ReturnType<typeof setTimeout> | undefined;

/** Cuts the pages anew when other voices are wanted. True when that was so. */
export function buildScorePages(): boolean {
  const view = player.options["score-view"];
  const tracks = view === "full" ? lesson.data.tracks.map(({ index }) => index) : selectedTracks();
  const selection = `${tracks.join()}|${view}`;
  if (!score.tune || selection === score.selection) return false;
  clearTimeout(prefetch);
  const { trackAt } = lesson.written;
  const pages = cutPages(score.tune, (key) => tracks.includes(trackAt.get(key) ?? -1));
  Object.assign(score, {
    selection,
    pages,
    pageAt: new Map(pages.flatMap(({ number, keys }) => keys.map((key) => [key, number] as const))),
    current: -1,
    cursorSignature: undefined,
    wordSize: undefined,
  });
  for (const known of [score.drawn, score.places, score.cursors]) known.clear();
  part("score").replaceChildren();
  return true;
}

/** Nothing can be measured under the tablature, or in a frame that its page hides. */
const hasSize = () => part("score").offsetWidth > 0;

export function mountScorePages(wanted: number): void {
  const number = Math.max(0, Math.min(wanted, score.pages.length - 1));
  if (number === score.current || score.pages.length === 0 || !hasSize()) return;
  score.current = number;
  score.cursorSignature = undefined;
  part("score").replaceChildren(...score.pages.slice(number, number + 2).map(lineOrReason));
  forgetFarPages();
  applyScoreZoom();
  renderErrors();
  drawVisibleErrors();
  part("score-previous", "button").disabled = number === 0;
  part("score-next", "button").disabled = number + 1 >= score.pages.length;
  write("score-page-position", `${number + 1} / ${score.pages.length}`);
  clearTimeout(prefetch);
  prefetch = setTimeout(() => drawAhead(number), player.playing ? PREFETCH_DELAY : 0);
}

/** Says in place of a line why it isn't drawn. */
function lineOrReason(page: LessonPage): HTMLElement {
  if (isTooDense(page)) return el("p", { class: "score-line", "data-i18n": "dense" }, lessonTr("dense"));
  try {
    return renderScorePage(page.number).host;
  } catch (error) {
    return el("p", { class: "score-line" }, errorMessage(error));
  }
}

function forgetFarPages(): void {
  const isNear = (page: number) => page >= score.current - 1 && page <= score.current + 2;
  for (const number of [...score.drawn.keys()]) {
    if (isNear(number)) continue;
    score.drawn.delete(number);
    for (const key of score.pages[number]?.keys ?? []) {
      if (score.places.get(key)?.page === number) score.places.delete(key);
    }
  }
}

function drawAhead(current: number): void {
  const next = score.pages[current + 2];
  if (next && current === score.current && hasSize()) lineOrReason(next);
}

/** Brings the line of the position to the top, when the student follows the music or `force` asks for it. */
export function refreshScorePresentation(position: number, force = false): void {
  if (!score.tune) return;
  if (isTabShown()) {
    applyScoreZoom();
    return;
  }
  buildScorePages();
  const slot = activeSlot(lesson.written, followedTrack()?.index, player.pulse?.origin ?? position);
  const page = score.pageAt.get(slot?.key ?? "");
  const isElsewhere = player.options.follow && page !== undefined && page !== score.current;
  if (score.current < 0 || force || isElsewhere) mountScorePages(page ?? score.current);
}

export function applyScoreZoom(): void {
  const zoom = player.options["score-zoom"];
  part("score-zoom", "input").value = String(zoom);
  write("score-zoom-value", `${zoom}%`);
  part("lesson-tab").style.zoom = String(zoom / 100);
  for (const { svg, width, height } of score.drawn.values()) {
    svg.style.width = `${(width * zoom) / 100}px`;
    svg.style.height = `${(height * zoom) / 100}px`;
  }
  followVisibleScore();
}

/** The zoom at which the shown line is as wide as its area. */
export function fittingZoom(): number {
  const width = score.drawn.get(score.current)?.width;
  return width ? (100 * (part("score").clientWidth - 20)) / width : 100;
}

/** On a phone the music stands below the controls. */
export function revealMusic(): void {
  part(isTabShown() ? "lesson-tab" : "score").scrollIntoView({ block: "nearest" });
}

/** Pixels that stay free around the music. */
const MARGIN = { left: 50, right: 80, edge: 20, top: 30 };

/** Scrolls to the note of the followed voice when it is out of sight. */
export function followVisibleScore(): void {
  if (!player.options.follow || isTabShown()) return;
  const moment = player.pulse?.origin ?? player.position;
  const slot = activeSlot(lesson.written, followedTrack()?.index, moment);
  const place = score.places.get(slot?.key ?? "");
  const page = place && shownPage(place.page);
  if (!page) return;
  const area = part("score");
  const { clientWidth, clientHeight } = area;
  const [frame, picture] = [area.getBoundingClientRect(), page.svg.getBoundingClientRect()];
  // Rectangles count the zoom of the interface, scroll positions don't.
  const scale = frame.width / area.offsetWidth || 1;
  const zoom = player.options["score-zoom"] / 100;
  const x = (picture.left - frame.left) / scale + place.x * zoom;
  const top = (picture.top - frame.top) / scale + (place.top - page.top) * zoom;
  const bottom = top + (place.bottom - place.top) * zoom;
  if (x < MARGIN.left || x > clientWidth - MARGIN.right) area.scrollLeft += x - 0.3 * clientWidth;
  if (top < MARGIN.edge || bottom > clientHeight - MARGIN.edge) area.scrollTop += top - MARGIN.top;
}
