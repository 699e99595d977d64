/** Shows what sounds now: marks in the ABC text and the score, a cursor bar, texts, and panes that scroll along. */

import { knownModel, playbackSourceTime } from "../../editing";
import { measured } from "../../measured";
import { measureAtPosition } from "../../model/note-index";
import { appElement, efficiencyText, isViewVisible, tr } from "../../platform";
import { documentState } from "../../state/document";
import { efficiencyState } from "../../state/efficiency";
import { followState, type PlaybackMapEntry } from "../../state/follow";
import { panels } from "../../state/panels";
import { transport } from "../../state/transport";
import { requestFollowScorePage } from "../score-pager";
import { setFollowStatus } from "./controls";
import { hidePlaybackCursor, paintFollowCursor, revealFollowABC, SMALLEST_SCROLL } from "./cursor";
import { readABCFollowFrame, readScoreFollowFrame } from "./frames";
import { followAxis, type ScoreFollowFrame, type ScoreFollowGeometry, scoreFollowGeometry } from "./geometry";
import { writtenNote } from "./timeline";

/** Seconds; the map's times and the clock's are computed on different ways. */
const SAME_TIME = 1e-7;

/** What a paint is about to show. */
interface Moment {
  /** Place in the playback map; -1 before the first event. */
  index: number;
  /**
   * Undefined exactly when `index` is -1.
   */
  event: PlaybackMapEntry | undefined;
  /** It sounds now; otherwise it has ended. */
  active: boolean;
}

/** `elapsed` in playback seconds. Reads all geometry first, and writes only what has changed. */
export const paintFollowAt = measured("follow", "paintFollowAt", (elapsed: number): void => {
  const { playbackSyncEnabled, playbackMap, painting } = followState;
  // The map is empty while sync is off or no voice can be followed, so the paint loop may go on
  // calling without any effect.
  if (!playbackSyncEnabled || playbackMap.length === 0 || painting) return;
  followState.painting = true;
  try {
    const moment = momentAt(playbackMap, elapsed);
    // The last values are compared one by one. A `lastIndex` of -2 equals no real index, not even
    // -1, and so forces a full paint.
    const changed =
      moment.index !== followState.lastIndex ||
      moment.active !== followState.lastActive ||
      panels.viewMode !== followState.lastMode;
    // The same note is painted again after a resize, a scroll or a new engraving, but then without
    // touching marks and texts.
    if (changed || followState.geometryDirty || followState.revealNeeded) paint(moment, changed);
    else efficiencyState.counts.followNoops += 1;
  } finally {
    // Reset even when a paint throws; otherwise each later call would return at once.
    followState.painting = false;
  }
});

/**
 * Binary search for the last entry that has begun; the map must be sorted by `timeSec`. With
 * starts at 0, 1 and 2 and `elapsed` 1, `low` ends at 2 and the entry at 1 is found. Of entries
 * that start together the last one counts.
 */
function momentAt(map: readonly PlaybackMapEntry[], elapsed: number): Moment {
  let low = 0;
  let high = map.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((map[middle]?.timeSec ?? 0) <= elapsed + SAME_TIME) low = middle + 1;
    else high = middle;
  }
  const event = map[low - 1];
  // Before the first start `low` stays 0, which gives index -1 and no event. The tolerance is
  // taken off the end, so a note is over at its very end, just as the next one begins.
  return { index: low - 1, event, active: event !== undefined && elapsed < event.endSec - SAME_TIME };
}

/**
 * Frames are read before the first mark is set, because reading layout after a write makes the
 * browser compute it again. Marks and texts follow only a change, while page, scrolling and cursor
 * are looked after in each paint.
 */
function paint(moment: Moment, changed: boolean): void {
  const { event, active } = moment;
  // In a gap after a note the text pane is left alone, unless something has asked for it to be
  // placed anew.
  const reveal = active || followState.geometryDirty || followState.revealNeeded;
  const scoreVisible = isViewVisible("score");
  // With the score hidden there is no drawing, hence no geometry, and the cursor is hidden below.
  const drawn = event && scoreVisible ? followState.scoreIndex.get(event.rangeKey) : undefined;
  const scoreFrame = drawn && readScoreFollowFrame(drawn);
  const geometry = scoreFollowGeometry(scoreFrame);
  const abcFrame = event && reveal ? readABCFollowFrame(event.range) : undefined;

  if (changed) {
    markSource(active ? event : undefined);
    // When a note has ended its marks go, though the cursor stays at it until the next one begins.
    markScore(active ? drawn?.nodes : undefined);
    showTexts(moment);
    followState.lastIndex = moment.index;
    followState.lastActive = active;
    followState.lastMode = panels.viewMode;
    followState.currentPlaybackIdx = moment.index;
  }
  // Also asked for when the note has no drawing in the index.
  if (event && scoreVisible) requestFollowScorePage(event.rangeKey);
  if (event && reveal) revealFollowABC(event.range, abcFrame);
  if (geometry) {
    paintFollowCursor(geometry);
    revealFollowScore(geometry, scoreFrame);
  } else {
    hidePlaybackCursor();
  }
  // Cleared last, so a paint that throws leaves the request standing for the next one.
  followState.geometryDirty = false;
  followState.revealNeeded = false;
}

/** Without an event, nothing stays marked. */
function markSource(event: PlaybackMapEntry | undefined): void {
  const { karaokeEnabled } = panels;
  const key = event ? `${event.range.start}:${event.range.end}:${karaokeEnabled}` : "";
  // The key alone isn't enough: `clearCurrentMarkers` removes the marks but leaves the key, and
  // the number of marks then shows that the same note must be marked again.
  if (key === efficiencyState.markerKey && followState.activeCmMarkers.length === (event ? 1 : 0)) return;
  efficiencyState.markerKey = key;
  const { editor } = documentState;
  // One operation, so that the editor updates its display once for clearing and marking together.
  editor?.operation(() => {
    clearSourceMarks();
    if (!event) return;
    const className = karaokeEnabled ? "cm-karaoke-current" : "cm-playback-current";
    followState.activeCmMarkers = [editor.mark(event.range.start, event.range.end, className)];
  });
}

function clearSourceMarks(): void {
  for (const mark of followState.activeCmMarkers) mark.clear();
  followState.activeCmMarkers = [];
}

function markScore(nodes: readonly SVGElement[] = []): void {
  clearScoreMarks();
  const className = panels.karaokeEnabled ? "karaoke-current" : "playback-current";
  for (const node of nodes) {
    // A node that has been taken out of the page since it was indexed can't be seen, so it isn't
    // kept either.
    if (!node.isConnected) continue;
    node.classList.add(className);
    followState.activeSvg.add(node);
  }
}

function clearScoreMarks(): void {
  // Both names are removed, because karaoke may have been switched since the mark was set.
  for (const node of followState.activeSvg) node.classList.remove("playback-current", "karaoke-current");
  followState.activeSvg.clear();
}

function showTexts({ event, active }: Moment): void {
  setFollowStatus(
    statusOf(event, active) + (followState.timeModel?.source === "midi" ? " · MIDI → ABC" : ""),
  );
  // Before the first event the measure shown last stays.
  if (!event) return;
  showMeasure(event.measureNum);
  if (!panels.karaokeEnabled) return;
  efficiencyText(appElement("k-note"), active ? writtenNote(event.text) : "—");
  // At most two decimals: 93.456 becomes 93.46.
  efficiencyText(appElement("k-tempo"), `${Math.round(transport.currentTempo * 100) / 100} BPM`);
}

/** That of the cursor, while nothing plays. */
export function showCursorMeasure(): void {
  const model = knownModel();
  if (transport.isPlaying || !model) return;
  // Where no measure covers the position, 1 is shown.
  showMeasure(measureAtPosition(model.measures, playbackSourceTime())?.number ?? 1);
}

let shownMeasure = 1;

/** Without a number, the same one in a new language. */
export function showMeasure(measure = shownMeasure): void {
  // Kept for calls without a number, which repeat it in the current language.
  shownMeasure = measure;
  for (const id of ["measure-display", "k-measure"]) {
    efficiencyText(appElement(id), tr("Measure {0}", measure));
  }
}

function statusOf(event: PlaybackMapEntry | undefined, active: boolean): string {
  if (!event) return "Waiting";
  if (!active) return "End / gap";
  return event.rest ? "Rest" : "Playing";
}

/** Scrolls the score pane as far as the note needs it, while follow is locked. */
export const revealFollowScore = measured(
  "follow",
  "revealFollowScore",
  (
    geometry: ScoreFollowGeometry,
    frame: ScoreFollowFrame | undefined = readScoreFollowFrame(undefined),
  ): void => {
    // An omitted or undefined frame is read afresh by the default above; if that finds none,
    // nothing scrolls.
    if (!followState.prefs.locked || !frame) return;
    const { paper, left, top, width, height, scrollWidth, scrollHeight } = frame;
    const { x, revealTop, revealBottom } = geometry;
    // Across, the stretch to show is the 10 pixels around the centre of the note head; down, it
    // includes the staff and the note.
    const nextLeft = followAxis(left, x - 5, x + 5, width, scrollWidth);
    const nextTop = followAxis(top, revealTop, revealBottom, height, scrollHeight);
    // Tiny differences aren't written, which spares the pane needless scroll events.
    if (Math.abs(nextLeft - left) > SMALLEST_SCROLL) paper.scrollLeft = nextLeft;
    if (Math.abs(nextTop - top) > SMALLEST_SCROLL) paper.scrollTop = nextTop;
  },
);

/**
 * Leaves `lastIndex` alone, so whoever wants the same note marked again must reset that too, as
 * `repaintFollow` does.
 */
export function clearCurrentMarkers(): void {
  documentState.editor?.operation(clearSourceMarks);
  clearScoreMarks();
  followState.currentPlaybackIdx = -1;
}
