/** The followed voices as tablature or percussion grid, in the place of the score. */
import type { TabView } from "../../score/tablature/tab-view";
import { LessonInstruments, LessonTab } from "../page/globals";
import { part } from "../player/page";
import { followedTrack, lesson, player, selectedTracks } from "../player/state";
import { score } from "../score/score-state";

let view: TabView | undefined;

export const isTabShown = (): boolean => view !== undefined;

/** Answers with the playhead. */
export const moveTab = (time: number): SVGLineElement | undefined =>
  view?.update(time, player.options.follow);

/** Open strings, when the student's instrument has other ones than usual. */
export function currentTuning(text = player.options["instrument-tuning"]): number[] | undefined {
  return text ? text.split(",").map(Number) : undefined;
}

/** Shows what the options ask for. A tablature is drawn only when it is seen: it takes ten elements for each note. */
export function renderLessonTab(): void {
  const { notation, instrument, lang } = player.options;
  const track = followedTrack();
  const drum = track?.isDrums ?? false;
  const isShown = notation === "tab" || (notation === "auto" && drum);
  const pane = part("lesson-tab");
  pane.hidden = !isShown;
  part("score").hidden = isShown;
  score.cursorSignature = undefined;
  view = undefined;
  if (!isShown) {
    pane.replaceChildren();
    return;
  }

  const { notes, tracks, duration } = lesson.data;
  const ofOneKind = tracks.filter(({ isDrums }) => isDrums === drum).map(({ index }) => index);
  view = LessonTab.create(pane, {
    notes,
    tracks,
    selected: selectedTracks().filter((index) => ofOneKind.includes(index)),
    duration,
    instrument: LessonInstruments.strings(instrument) ? instrument : "guitar6",
    tuning: currentTuning(),
    transpose: player.options["instrument-transpose"],
    drum,
    lang,
    audition: true,
  });
}
