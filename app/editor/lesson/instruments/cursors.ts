/** Shows in the score where each followed voice is, and which notes sound. */
import { LessonScoreSupport } from "../page/globals";
import { activeNotes, activeSlot } from "../player/music";
import { followedTrack, lesson, player, selectedTracks } from "../player/state";
import { score, shownPage } from "../score/score-state";
import { followVisibleScore } from "../score/view";
import type { ScoreKey } from "../types";
import { isTabShown, moveTab } from "./tab-pane";

/**
 * Also the class by which markNotes finds the old markers again.
 */
const MARKER = "active-note-marker";
/** Units of the drawing. */
const MARKER_WIDTH = 18;

export function instrumentCursor(position: number): void {
  // While there is a pulse, its origin counts instead of the given position, even when that origin
  // is 0.
  const time = player.pulse?.origin ?? position;
  // The tab has a playhead of its own, so the cursors of the score aren't touched while it is
  // shown.
  if (isTabShown()) {
    const playhead = moveTab(time);
    followInWindow(playhead, playhead?.ownerSVGElement?.dataset.tabSystem);
    return;
  }
  const tracks = selectedTracks();
  const notes = activeNotes(lesson.written.notesOf, tracks, time);
  const slots = tracks.map((track) => activeSlot(lesson.written, track, time));
  // Sums up all that the drawing depends on, such as "0|12:14|12:14" for track 0 with one sounding
  // note. While it stays the same, nothing is drawn again, however often the position changes.
  const signature = [tracks, notes.map(({ key }) => key), slots.map((slot) => slot?.key)].join("|");
  if (signature !== score.cursorSignature) {
    score.cursorSignature = signature;
    // Taken off the page but kept in the map, so that placeCursor can use them again. A track
    // without a place now shows no cursor.
    for (const cursor of score.cursors.values()) cursor.remove();
    for (const [place, track] of tracks.entries()) placeCursor(track, slots[place]?.key ?? "");
    markNotes(new Set(notes.map(({ key }) => key)));
  }
  followVisibleScore();
  const cursor = score.cursors.get(followedTrack()?.index ?? -1);
  const place = score.places.get(cursor?.dataset.noteKey ?? "");
  // Notes on one staff share page and top, so the two together tell one staff from the next.
  followInWindow(cursor, place && `${place.page} ${place.top}`);
}

/**
 * Music higher than the window, as on a phone, needs the page to scroll, too. Once for each staff: in between the student may
 * look for the controls.
 */
function followInWindow(cursor: SVGLineElement | undefined, staff: string | undefined): void {
  // Forgotten while paused, so that the next start scrolls to the staff even if it is the same
  // one.
  if (!player.playing || !player.options.follow) score.followedStaff = undefined;
  else if (staff && staff !== score.followedStaff) {
    score.followedStaff = staff;
    cursor?.scrollIntoView({ block: "nearest", inline: "nearest" });
  }
}

function placeCursor(track: number, key: ScoreKey): void {
  const place = score.places.get(key);
  const page = place && shownPage(place.page);
  // The key has no place, or its page isn't shown.
  if (!page) return;
  const cursor =
    score.cursors.get(track) ??
    LessonScoreSupport.makeSvg(document, "line", {
      class: "lesson-cursor instrument-cursor",
      "aria-hidden": "true",
      "data-track": track,
    });
  score.cursors.set(track, cursor);
  cursor.dataset.noteKey = key;
  for (const [name, value] of Object.entries({ x1: place.x, x2: place.x, y1: place.top, y2: place.bottom })) {
    cursor.setAttribute(name, String(value));
  }
  // Appending also moves a reused line over from another page, and puts it on top of what is drawn
  // there.
  page.svg.append(cursor);
}

function markNotes(keys: ReadonlySet<ScoreKey>): void {
  // Clears every drawn page, since the old markers may stand on a page that has none of the new
  // notes.
  for (const { svg } of score.drawn.values()) {
    for (const marker of svg.querySelectorAll(`.${MARKER}`)) marker.remove();
  }
  for (const key of keys) {
    const place = score.places.get(key);
    const page = place && shownPage(place.page);
    if (!page) continue;
    LessonScoreSupport.addSvg(page.svg, "rect", {
      class: MARKER,
      x: place.x - MARKER_WIDTH / 2,
      y: place.top,
      width: MARKER_WIDTH,
      height: place.bottom - place.top,
      fill: "#dc243d",
      "fill-opacity": 0.17,
      stroke: "none",
      "pointer-events": "none",
    });
  }
}
