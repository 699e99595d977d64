/** The road from the ABC text to a finished drawing in the score pane. The text and its model stay as they are. */

import { documentText, getABCModel, musicalError, syncTempoFromABC } from "../editing";
import { measured } from "../measured";
import type { MusicModel } from "../model/model-types";
import { cuttingLine, tuneSource } from "../model/tune-source";
import { isMusicLine } from "../notation/elements";
import { appElement, el, errorMessage, isViewVisible, tr } from "../platform";
import { runAnalysis } from "../shell";
import { documentState } from "../state/document";
import { followState } from "../state/follow";
import { panels, workspaceState } from "../state/panels";
import { scoreLayoutState } from "../state/score-layout";
import { transport } from "../state/transport";
import { Velmora } from "../state/velmora";
import { resolveAnnotationAnchors, visualNoteAnchors } from "./annotations/drawn-anchors";
import { attachAnnotationLayer, handleAnnoMouseUp } from "./annotations/gestures";
import { renderAnnos } from "./annotations/layer";
import { annotationReplacements } from "./annotations/list";
import { type ChordMeasure, writtenChordMeasures } from "./chord-measures";
import { buildRenderParams, scoreViewportWidth } from "./engraving";
import { createPlaybackCursor } from "./follow/cursor";
import { refreshFollowDocument } from "./follow/model";
import { followPlayback } from "./follow/playback";
import { rebuildFollowScoreIndex } from "./follow/score-index";
import { attachNoteClick } from "./pitch/note-heads";
import { cancelScorePitchDrag } from "./pitch/pitch-input";
import { holdFocusedHead } from "./pitch/selected-note";
import { appendScorePager, renderScoreContent } from "./score-pager";
import { decorateScoreScene } from "./score-scene";
import {
  type DrawnScore,
  drawnScore,
  isTablatureShown,
  publishDrawing,
  setTablatureShown,
} from "./score-surface";
import { dropScorePages, scorePagingState, type TunePages } from "./shown-pages";
import { shownTune, updateTuneSelector } from "./tune-selector";

/** Draws the current tune, or the shown page of it. What is wrong with the text stands in the pane instead. */
export const renderScore = measured("score", "renderScore", (): void => {
  const paper = appElement("paper");
  if (!paper || !documentState.editor || !isViewVisible("score")) return;
  // Marks and heads are about to be replaced: a gesture on a mark ends as if it was let go, one on a head is lost.
  handleAnnoMouseUp();
  cancelScorePitchDrag();
  clearTimeout(scoreLayoutState.resizeTimer);
  scoreLayoutState.resizeTimer = undefined;
  scoreLayoutState.width = scoreViewportWidth();
  try {
    const model = getABCModel();
    // In a hidden pane every drawing measures 0: it is made when the score comes back.
    const isDrawn = !isTablatureShown();
    if (isDrawn) drawTune(paper, model);
    showTuneFacts(model);
    rebuildFollowScoreIndex();
    workspaceState.scoreSignature = isDrawn ? workspaceScoreSignature() : undefined;
    if (transport.isPlaying && followState.playbackSyncEnabled) followPlayback();
  } catch (error) {
    showFailure(paper, errorMessage(error));
  }
});

function drawTune(paper: HTMLElement, model: MusicModel): void {
  const text = documentText();
  const before = drawnScore();
  const { scrollLeft, scrollTop } = paper;
  const surface = el("div", { id: "score-surface" });
  const focusHeadAgain = holdFocusedHead();
  paper.replaceChildren(surface);
  const tunes = renderScoreContent(surface, text, buildRenderParams(), model);
  const svg = surface.querySelector("svg");
  const { index: page } = scorePagingState;
  const chords = chordsOfPage(model, scorePagingState, page);
  decorateScoreScene(tunes[0], svg, scoreLayoutState.renderOptions, chords);
  const { openDocument } = documentState;
  const drawing: DrawnScore = { tunes, text, openDocument, tuneIndex: shownTune(), page, surface };
  publishDrawing(drawing);
  attachNoteClick();
  if (!model.ast?.lines.some(isMusicLine)) paper.append(...reasonsForNoMusic(text));
  if (!svg) return;
  // The pane scrolls over the drawing, whatever lies on it.
  surface.style.width = `${svg.getAttribute("width")}px`;
  surface.style.height = `${svg.getAttribute("height")}px`;
  surface.style.overflow = "visible";
  // An edit leaves the musician where they were reading; other music begins at its top.
  if (before && isSamePage(before, drawing)) {
    paper.scrollTo(scrollLeft, scrollTop);
    focusHeadAgain();
  } else paper.scrollTo(0, placeOfEdit(paper));
  scorePagingState.edited = undefined;
  attachAnnotationLayer(surface);
  resolveAnnotationAnchors();
  renderAnnos();
  createPlaybackCursor();
}

/** In place of the music. */
function reasonsForNoMusic(text: string): HTMLElement[] {
  const line = cuttingLine(tuneSource(text, Velmora.tuneIndex));
  if (line === undefined) return [];
  const reason = tr("Line {0} is empty and ends the tune. Delete it to read the music below it.", line);
  return [el("p", { class: "score-reason" }, reason)];
}

/** Where to scroll on a page that has opened for an edit. */
function placeOfEdit({ clientHeight }: HTMLElement): number {
  const { edited } = scorePagingState;
  const note = edited === undefined ? undefined : visualNoteAnchors().find(({ start }) => start === edited);
  return note ? note.y - clientHeight / 2 : 0;
}

const isSamePage = (one: DrawnScore, other: DrawnScore) =>
  one.openDocument === other.openDocument && one.tuneIndex === other.tuneIndex && one.page === other.page;

/** For a chord grid. From the tune as it is written, since numbers and harmony go on from page to page. */
export function chordsOfPage(
  { ast }: MusicModel,
  { pages, byStart }: TunePages,
  index: number,
): ChordMeasure[] | undefined {
  if (!ast || scoreLayoutState.renderOptions.chordGrid === "none") return undefined;
  const chords = writtenChordMeasures(ast);
  if (pages.length === 0) return chords;
  return chords.filter(({ startChar }) => startChar !== undefined && byStart.get(startChar) === index);
}

let analysedModel: WeakRef<MusicModel> | undefined;

/** What the page tells of the tune beside its drawing. */
function showTuneFacts(model: MusicModel): void {
  updateTuneSelector();
  syncTempoFromABC();
  refreshFollowDocument();
  if (analysedModel?.deref() === model) return;
  analysedModel = new WeakRef(model);
  Velmora.diagnostics = model.diagnostics;
  if (panels.analysisVisible) runAnalysis();
}

function showFailure(paper: HTMLElement, message: string): void {
  // It is read in the pane of the score, whose width is known as soon as it shows.
  setTablatureShown(false);
  scoreLayoutState.width = scoreViewportWidth();
  paper.replaceChildren(el("pre", { class: "diagnostic-line" }, `Cannot render: ${message}`));
  publishDrawing(undefined);
  dropScorePages();
  appendScorePager();
  attachNoteClick();
  rebuildFollowScoreIndex();
  workspaceState.scoreSignature = workspaceScoreSignature();
  musicalError(message);
}

/** Draws only what isn't drawn yet: called whenever a view may have changed. */
export function ensureStudioScore(): void {
  const { visualObj } = scoreLayoutState;
  if (!visualObj || workspaceState.scoreSignature !== workspaceScoreSignature()) renderScore();
}

/** Milliseconds without a further edit. */
const EDIT_PAUSE = 300;

let refreshTimer: ReturnType<typeof setTimeout> | undefined;

/** While notes are edited in a grid, the score follows when that pauses: a new note must be heard at once. */
export function refreshScore(): void {
  clearTimeout(refreshTimer);
  const drawn = drawnScore();
  const isSameTune = drawn?.openDocument === documentState.openDocument && drawn.tuneIndex === shownTune();
  const isGridInUse = workspaceState.focus === "pianoroll" || workspaceState.focus === "tracker";
  if (isGridInUse && isSameTune && drawn.text !== documentText())
    refreshTimer = setTimeout(ensureStudioScore, EDIT_PAUSE);
  else ensureStudioScore();
}

/** Equal for two drawings that would look the same. */
export function workspaceScoreSignature(): string {
  const options = JSON.stringify(scoreLayoutState.renderOptions);
  const { revision, tuneIndex } = Velmora;
  return [revision, tuneIndex, annotationReplacements(), scoreViewportWidth(), options].join("|");
}
