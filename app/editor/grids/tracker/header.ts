/** The line above the tracker's columns: name, mute switch, activity and instrument of each voice. */
import { shownVoiceName, tkOnProgramChange, toggleVoiceMute, voiceStates } from "../../editing";
import { measured } from "../../measured";
import type { Track } from "../../model/model-types";
import { GM_PROGRAMS, instrumentName } from "../../model/vocabulary";
import { appElement, efficiencyStyle, el, localizationState, tr } from "../../platform";

import { efficiencyState } from "../../state/efficiency";
import { tracker, trackerContentWidth } from "../../state/tracker";
import type { Span } from "./geometry";
import { withSpacers } from "./rows";

/** Milliseconds without another header until the instruments are offered. */
const REST_MS = 200;

/** Built anew only when it would show something else. Without an argument it keeps its columns. */
export const renderTrackerHeader = measured("tracker", "renderTrackerHeader", (shownColumns?: Span): void => {
  const header = appElement("tk-header");
  const { tkData } = tracker;
  if (!header || !tkData) return;
  const { tracks, _columnStart = 0, _columnEnd = 0 } = tkData;
  // A call without columns, as after a mute, reuses the span kept in tkData.
  const columns = shownColumns ?? { start: _columnStart, end: _columnEnd };
  const shown = tracks.slice(columns.start, columns.end);
  const key = headerKey(shown, columns, tracks.length);
  const state = efficiencyState;
  // The key alone isn't enough: the page may hold another header element, or one that has been
  // emptied, and both need building. A skip leaves the existing controls, and so the focus,
  // untouched.
  if (state.header === header && state.headerKey === key && header.childElementCount > 0) {
    state.counts.headerSkips += 1;
    return;
  }
  state.header = header;
  state.headerKey = key;
  state.counts.headerBuilds += 1;

  // Replacing the children destroys the focused control, so its position among the controls is
  // remembered instead of the element. Without focus this is -1, which finds nothing later on.
  const focused = controlsOf(header).findIndex((control) => control.matches(":focus"));
  efficiencyStyle(header, "width", `${trackerContentWidth(tracks.length)}px`);
  // Two elements per voice, the head and its velocity column, to match the columns of the rows.
  const heads = shown.flatMap((track) => [
    voiceHead(track),
    el("div", { class: "tk-vel-h", title: tr("Velocity") }, tr("Velocity|column")),
  ]);
  header.replaceChildren(
    el("div", { class: "tk-pos-h" }, tr("Pos")),
    ...withSpacers(heads, columns.start, tracks.length - columns.end),
  );
  // preventScroll keeps the grid where it is; focusing alone could scroll the control into sight.
  controlsOf(header)[focused]?.focus({ preventScroll: true });
  offerProgramsSoon(header);
});

/**
 * In document order, so each voice gives its mute button and then its instrument choice: index 3
 * is the choice of the second voice shown.
 */
const controlsOf = (header: HTMLElement) => [...header.querySelectorAll<HTMLElement>("button, select")];

/**
 * Whatever the heads show must be part of this key, or a change to it leaves the old header
 * standing. The count of all voices belongs here because the width and the spacer at the end
 * depend on it, and the language because the labels are translated.
 */
function headerKey(tracks: readonly Track[], { start, end }: Span, voices: number): string {
  const states = voiceStates();
  const heads = tracks.map(({ index, name, color, program }) => [
    index,
    name,
    color,
    program,
    states[index]?.muted === true,
  ]);
  return JSON.stringify([start, end, voices, localizationState.language, heads]);
}

function voiceHead(track: Track): HTMLElement {
  const { color } = track;
  const name = shownVoiceName(track);
  const swatch = el("span", { class: "tk-swatch" });
  swatch.style.background = color;
  const title = el("div", { class: "tk-th-row" });
  title.append(swatch, el("span", { class: "tk-track-name", title: name }, name));
  const state = el("div", { class: "tk-th-row" });
  state.append(muteButton(track), activityMeter(track));

  const head = el("div", { class: "tk-track-h" });
  head.style.color = color;
  head.append(title, state, programChoice(track));
  return head;
}

function muteButton(track: Track): HTMLElement {
  const { index } = track;
  const muted = voiceStates()[index]?.muted === true;
  const button = el(
    "button",
    {
      type: "button",
      class: muted ? "tk-mute-btn muted" : "tk-mute-btn",
      "aria-label": tr("Mute {0}", shownVoiceName(track)),
      translate: "no",
      "aria-pressed": muted,
      "data-icon": muted ? "muted" : "sound",
    },
    muted ? "🔇" : "🔊",
  );
  button.addEventListener("click", (event) => {
    // Keeps the click from also reaching listeners on the elements around the button.
    event.stopPropagation();
    toggleVoiceMute(index);
    // The muted state is in the key, so this builds new heads and replaces this very button.
    renderTrackerHeader();
  });
  return button;
}

function activityMeter({ index }: Track): HTMLElement {
  const meter = el("div", {
    class: "tk-vu",
    title: tr("Indicative note activity, not a calibrated audio meter"),
  });
  meter.append(el("div", { class: "tk-vu-fill", "data-track": index }), el("div", { class: "tk-vu-peak" }));
  return meter;
}

/**
 * Starts with the current instrument as its only option, which is enough to show it. The others
 * come from offerPrograms, either after a rest or as soon as the user turns to the control.
 */
function programChoice(track: Track): HTMLElement {
  const { index, program } = track;
  const choice = el("select", {
    class: "tk-prog-sel",
    "data-track": index,
    "aria-label": tr("Program {0}", shownVoiceName(track)),
    translate: "no",
  });
  choice.append(programOption(program));
  // Pointer and keyboard users reach the list by different events; both fill it before a choice is
  // made.
  for (const type of ["pointerdown", "focus"]) choice.addEventListener(type, () => offerPrograms(choice));
  choice.addEventListener("change", async () => {
    // A refused change puts back the program that the voice had when this head was built.
    if (!(await tkOnProgramChange(index, choice.value))) choice.value = String(program);
  });
  return choice;
}

const programOption = (program: number) =>
  el("option", { value: program }, `${program}: ${tr(instrumentName(program))}`);

/**
 * One timer for the whole module, so a newer header replaces the wait of the one before.
 */
let offering: ReturnType<typeof setTimeout> | undefined;

/** All instruments of all voices take longer to draw than the rest of the grid, so they come when it rests. */
function offerProgramsSoon(header: HTMLElement): void {
  // While headers follow each other within REST_MS, as during scrolling, the lists are put off
  // again and again.
  clearTimeout(offering);
  offering = setTimeout(() => {
    for (const choice of header.querySelectorAll<HTMLSelectElement>(".tk-prog-sel")) offerPrograms(choice);
  }, REST_MS);
}

function offerPrograms(choice: HTMLSelectElement): void {
  // More than one option means the list has been filled already, so the several callers don't
  // build it twice.
  if (choice.length > 1) return;
  const { value } = choice;
  choice.replaceChildren(...GM_PROGRAMS.map((_, program) => programOption(program)));
  // New options lose the selection, so it is set again. Setting it from code fires no change
  // event.
  choice.value = value;
}
