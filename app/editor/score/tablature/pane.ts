/**
 * The followed voice as tablature in the place of the score: when the musician wants it, and for drums unless the
 * score is wanted.
 */

import { playbackSourceTime } from "../../editing";
import {
  appCancelFrame,
  appElement,
  type EnglishText,
  el,
  events,
  interfaceLanguage,
  isViewVisible,
  tr,
} from "../../platform";
import { InstrumentI18n } from "../../platform/localization/instrument-texts";
import { followState } from "../../state/follow";
import { transport } from "../../state/transport";
import { startPaintLoop } from "../playback/paint-gate";
import { ensureStudioScore } from "../render-score";
import { appendScorePager } from "../score-pager";
import { isTablatureShown, setTablatureShown } from "../score-surface";
import { guitars } from "./instruments";
import {
  changeTabPreferences,
  isTuning,
  loadTabPreferences,
  MODES,
  type Mode,
  pitchesOf,
  tabPreferences,
} from "./preferences";
import { LessonTab, type TabView } from "./tab-view";
import { TUNING } from "./texts";

/** What stands in the pane now, and what it was made from. */
let shown: { view: TabView; source: readonly unknown[]; position: number | undefined } | undefined;

/**
 * Invalid values throw in changeTabPreferences before the refresh, so the pane stays as it was.
 */
function set(next: Parameters<typeof changeTabPreferences>[0]): void {
  changeTabPreferences(next);
  refresh();
}

function inspect() {
  // `visible` tells whether a view stands in the pane; it is also false when tablature is wanted
  // but the score view isn't shown.
  return { ...tabPreferences(), visible: shown !== undefined };
}

/** Reads the voices that score follow knows; never the text itself. */
function refresh(): void {
  const { model, voice } = followState;
  const { mode, instrument, tuning } = tabPreferences();
  const pane = appElement("editor-tablature");
  const isDrum = voice?.track.isDrums === true;
  const isWanted = voice !== undefined && (mode === "tab" || (mode === "auto" && isDrum));
  // Read before setTablatureShown replaces it: the pager and the return to the score depend on the
  // change.
  const wasWanted = isTablatureShown();
  setTablatureShown(isWanted);
  if (isWanted !== wasWanted) appendScorePager();
  const isShown = isWanted && isViewVisible("score");
  showControls(isShown && !isDrum);
  // Past this point there is a followed voice, since isShown requires one. Forgetting the view
  // here makes the next showing build a new one.
  if (!pane || !model || !isShown) {
    pane?.replaceChildren();
    shown = undefined;
    // While the text can't be read, the pane tells why.
    if (model && wasWanted && !isWanted) ensureStudioScore();
    return;
  }

  const { track } = voice;
  // If one of these parts is no longer identical, the view is built anew; otherwise it stays and
  // just moves. The tuning is compared as text because pitchesOf makes a new array on each call,
  // which would never be equal to the last.
  const source = [model, track.index, instrument, tuning, interfaceLanguage.code];
  if (!shown || source.some((part, index) => part !== shown?.source[index])) {
    const view = LessonTab.create(pane, {
      notes: model.notes,
      tracks: [track],
      // Overlays are tracks of their own.
      selected: model.tracks.flatMap(({ voiceId, index }) => (voiceId === track.voiceId ? index : [])),
      duration: model.duration,
      instrument,
      tuning: tuning ? pitchesOf(tuning) : undefined,
      drum: isDrum,
      lang: interfaceLanguage.code,
    });
    // No position yet, so showPosition draws the new view even if the cursor hasn't moved.
    shown = { view, source, position: undefined };
    pane.setAttribute("aria-label", tr("Tablature"));
  }
  showPosition();
  followTablature();
}

/**
 * The frame that refreshSoon has asked for; undefined when none is pending.
 */
let waiting: number | undefined;

/** Once for all that happens until the next frame, and never just before a sound. */
function refreshSoon(): void {
  if (waiting !== undefined) return;
  const paint = () => {
    // Cleared before the refresh, so that a change reported during it can ask for another frame.
    waiting = undefined;
    refresh();
    return false;
  };
  startPaintLoop(paint, (frame) => {
    waiting = frame;
  });
}

function showPosition(): void {
  const position = playbackSourceTime();
  // Cursor events and the paint loop both come here; a position that is already drawn is skipped.
  if (!shown || position === shown.position) return;
  shown.position = position;
  shown.view.update(position, followState.prefs.locked);
}

let playing: number | undefined;

/** Moves the playhead along with the music that plays. */
export function followTablature(): void {
  // Ends the earlier loop first, so that repeated refreshes don't leave several running.
  appCancelFrame(playing);
  playing = undefined;
  if (!shown || !transport.isPlaying) return;
  const paint = () => {
    showPosition();
    // The loop ends when the music stops or refresh has emptied the pane; the next refresh that
    // shows tablature starts it again.
    return shown !== undefined && transport.isPlaying;
  };
  startPaintLoop(paint, (frame) => {
    playing = frame;
  });
}

/** Instrument and strings matter only while tablature of strings is shown. */
function showControls(hasStrings: boolean): void {
  const { mode, instrument, tuning } = tabPreferences();
  const notation = appElement("editor-notation", "select");
  const instruments = appElement("editor-tab-instrument", "select");
  const strings = appElement("editor-tab-tuning", "input");
  if (!notation || !instruments || !strings) return;
  // Written back from the preferences, as these also change through ABCTablature.set.
  notation.value = mode;
  instruments.value = instrument;
  instruments.hidden = !hasStrings;
  strings.value = tuning;
  // An empty field shows the instrument's own strings, such as 28,33,38,43 for bass4.
  strings.placeholder = guitars[instrument].join();
  strings.hidden = !hasStrings;
}

function buildControls(): HTMLElement {
  const notation = el("select", { id: "editor-notation" });
  const modes: Readonly<Record<Mode, EnglishText>> = { auto: "Automatic", score: "Score", tab: "Tablature" };
  for (const mode of MODES) notation.append(el("option", { value: mode }, modes[mode]));
  notation.addEventListener("change", () => set({ mode: notation.value }));
  const label = el("label", { id: "editor-notation-label" });
  label.append(el("span", { class: "tab-label" }, "Notation"), notation);

  const instruments = el("select", { id: "editor-tab-instrument", "aria-label": "Instrument" });
  // The options have no text until nameInstruments gives them one in the current language.
  for (const id of Object.keys(guitars)) instruments.append(el("option", { value: id, translate: "no" }));
  // No tuning goes along, so changeTabPreferences clears the one of the instrument before.
  instruments.addEventListener("change", () => set({ instrument: instruments.value }));

  const strings = el("input", { id: "editor-tab-tuning", "aria-label": TUNING, title: TUNING });
  strings.addEventListener("change", () => {
    // Checked here because set would throw. A wrong text stays in the field with a message while
    // the last valid tuning remains in use; an empty one is valid and brings back the instrument's
    // own strings.
    const isValid = isTuning(strings.value, tabPreferences().instrument);
    strings.setCustomValidity(isValid ? "" : InstrumentI18n[interfaceLanguage.code].tuning);
    if (isValid) set({ tuning: strings.value });
    else strings.reportValidity();
  });

  const controls = el("div", { class: "tools" });
  controls.append(label, instruments, strings);
  return controls;
}

/** "Guitar 6", "Bass 4" and so on. */
function nameInstruments(): void {
  for (const option of appElement("editor-tab-instrument", "select")?.options ?? []) {
    const family = option.value.startsWith("bass") ? "Bass" : "Guitar";
    option.textContent = `${tr(family)} ${option.value.replace(/\D/g, "")}`;
  }
}

/** Once, with the page in place. */
export function installTablature(): void {
  // Comes first because showControls fills the controls from the preferences. The controls in turn
  // must be in the page before nameInstruments and showControls look them up by id.
  loadTabPreferences();
  appElement("paper")?.before(
    el("div", { id: "editor-tablature", tabindex: 0, translate: "no", hidden: "" }),
  );
  appElement("follow-score")?.append(buildControls());
  nameInstruments();
  showControls(false);
  // Several of these can follow from one change; refreshSoon merges them into one refresh.
  for (const event of [events.viewShown, events.workspaceChanged, events.followChanged]) {
    event.on({ name: "tablature", run: refreshSoon });
  }
  events.viewMode.on({ name: "tablature", run: refreshSoon });
  // The playhead can move without a look at voices or preferences, so this goes past refresh.
  for (const event of [events.cursor, events.stopped]) event.on({ name: "tablature", run: showPosition });
  // The language code is part of what a view is made from, so the refresh builds a new one with
  // translated texts.
  document.addEventListener("velmora-language-change", () => {
    nameInstruments();
    refreshSoon();
  });
}

export const ABCTablature = Object.freeze({ refresh, inspect, set });
