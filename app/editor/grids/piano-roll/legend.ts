/** The voices beside the piano roll, and its bar of controls: editing voice, instrument, zoom and following. */
import { prTrackVisibility, shownVoiceName, showTrack } from "../../editing";
import { measured } from "../../measured";
import type { Track } from "../../model/model-types";
import { GM_PROGRAMS, instrumentName } from "../../model/vocabulary";
import {
  appElement,
  drawView,
  efficiencyAttribute,
  efficiencyClass,
  el,
  localizationState,
  logDetails,
  tr,
} from "../../platform";
import { efficiencyState } from "../../state/efficiency";
import { PR_KEYBOARD_WIDTH, pianoRoll } from "../../state/piano-roll";
import { centredOnNotes, zoomAround } from "./coordinates";

/**
 * Pixels for a second and for a semitone.
 */
const UNZOOMED = { x: 80, y: 12 };

export const drawPianoRollLegend = measured("piano", "drawPianoRollLegend", (): void => {
  const legend = appElement("pr-legend");
  const { prData } = pianoRoll;
  if (!legend || !prData) return;
  // Must come first: the two calls after it set states and choices on the elements that this one
  // builds.
  offerVoices(legend, prData.tracks);
  showStates(legend, prData.tracks);
  showChoices(prData.tracks);
});

/** Builds the lists anew when they show something else than the music. */
function offerVoices(legend: HTMLElement, tracks: readonly Track[]): void {
  // Only what the lists show belongs here. Selection and visibility are left out, so a change of
  // either keeps the elements, and the focus with them.
  const voices = tracks.map((track) => [track.index, shownVoiceName(track), track.noteCount, track.color]);
  const key = JSON.stringify([localizationState.language, voices]);
  // The element is compared too, so that a new, empty legend is filled even when the voices are
  // the same.
  if (efficiencyState.legend === legend && efficiencyState.legendKey === key) return;
  Object.assign(efficiencyState, { legend, legendKey: key });
  // The first child is no voice entry and is carried over each time the list is rebuilt.
  const [close] = legend.children;
  // A function, because it is asked twice: for the old elements and, after the replacement, for
  // the new ones.
  const controls = () => [...legend.querySelectorAll<HTMLElement>(".pr-legend-item, input")];
  // The focus is remembered by place. Each entry counts twice, as itself and then as its checkbox.
  // Without focus the place is -1, which finds nothing to focus later.
  const focused = controls().findIndex((control) => control.matches(":focus"));
  legend.replaceChildren(...(close ? [close] : []), ...tracks.map(legendItem));
  controls()[focused]?.focus({ preventScroll: true });
  appElement("pr-voice-select")?.replaceChildren(
    ...tracks.map((track) => el("option", { value: track.index }, shownVoiceName(track))),
  );
  const programs = appElement("pr-program-select", "select");
  // Once the list is full its options stay, however often the voices change.
  if (programs && programs.options.length !== GM_PROGRAMS.length) {
    programs.replaceChildren(
      ...GM_PROGRAMS.map((_, n) => el("option", { value: n }, `${n}: ${instrumentName(n)}`)),
    );
  }
}

/**
 * Builds an entry without its state: `showStates` later sets the checkbox and marks the voice
 * being edited.
 */
function legendItem(track: Track): HTMLElement {
  const { index, noteCount, color } = track;
  const name = shownVoiceName(track);
  const item = el("div", { class: "pr-legend-item", role: "button", tabindex: 0 });
  const shown = el("input", { type: "checkbox", "aria-label": tr("Show {0}", name), translate: "no" });
  shown.addEventListener("click", (event) => {
    // The checkbox lies inside the entry, whose own click handler would otherwise select the voice
    // as well.
    event.stopPropagation();
    prToggleTrack(index);
  });
  item.append(
    shown,
    el("span", { class: "pr-legend-swatch", style: `background: ${color}` }),
    el("span", { "data-user-text": "" }, `${name} (${noteCount})`),
  );
  item.addEventListener("click", (event) => prSelectTrack(index, event));
  item.addEventListener("keydown", (event) => {
    // Keys pressed in the checkbox bubble up to here and are left to it, so Space there only
    // switches the voice's visibility.
    if (event.target !== item || (event.key !== "Enter" && event.key !== " ")) return;
    // Keeps Space from scrolling the page.
    event.preventDefault();
    prSelectTrack(index, event);
  });
  return item;
}

/** On the entries that are there: a reader of the screen tells what became of the one he is at. */
function showStates(legend: HTMLElement, tracks: readonly Track[]): void {
  const visibility = prTrackVisibility();
  const items = legend.querySelectorAll<HTMLElement>(".pr-legend-item");
  // Entries are found by place, since they were built in the order of the tracks; visibility and
  // selection go by the track's index.
  for (const [place, { index }] of tracks.entries()) {
    const item = items[place];
    const shown = item?.querySelector("input");
    if (!item || !shown) continue;
    const isEditing = index === pianoRoll.prSelectedTrack;
    efficiencyClass(item, "selected", isEditing);
    efficiencyAttribute(item, "aria-pressed", String(isEditing));
    // A voice without an entry in the visibility counts as shown; only `false` hides it.
    shown.checked = visibility[index] !== false;
  }
}

/** Also what was chosen and then refused is there again. */
function showChoices(tracks: readonly Track[]): void {
  // If no track has the selected index, the voice list is set to an empty value and the instrument
  // to 0.
  const editing = tracks.find(({ index }) => index === pianoRoll.prSelectedTrack);
  const choices = [
    ["pr-voice-select", editing?.index ?? ""],
    ["pr-program-select", editing?.program ?? 0],
  ] as const;
  for (const [id, chosen] of choices) {
    const choice = appElement(id, "select");
    // A select holds its value as text, so the number is turned into text before comparing.
    if (choice && choice.value !== String(chosen)) choice.value = String(chosen);
  }
}

/** The voice that gets new notes, and whose sound the keys have. */
export function prSelectTrack(track: number, event?: Event): void {
  event?.stopPropagation();
  pianoRoll.prSelectedTrack = track;
  drawView("pianoroll");
  const voice = pianoRoll.prData?.tracks.find(({ index }) => index === track);
  logDetails(`🎼 Voice selected: ${voice ? shownVoiceName(voice) : track}`, "ok");
}

export function prToggleLegend(): void {
  pianoRoll.prLegendVisible = !pianoRoll.prLegendVisible;
  efficiencyClass(appElement("pr-legend"), "hidden", !pianoRoll.prLegendVisible);
  efficiencyClass(appElement("pr-legend-btn"), "active", pianoRoll.prLegendVisible);
}

/** The playhead's next frame takes it into account. */
export function setPianoRollFollowing(scrolls: boolean): void {
  pianoRoll.prAutoScroll = scrolls;
  efficiencyClass(appElement("pr-autoscroll-btn"), "active", scrolls);
}

export function prToggleAutoScroll(): void {
  setPianoRollFollowing(!pianoRoll.prAutoScroll);
  logDetails(`🎯 Auto-scroll: ${pianoRoll.prAutoScroll ? "ON" : "OFF"}`, "ok");
}

/** What lies in the middle of the grid stays there. */
export function prZoomBtn(factor: number): void {
  const { clientWidth = 0, clientHeight = 0 } = appElement("piano-roll-wrap") ?? {};
  // The middle between the keyboard's right edge and that of the view: with a keyboard of 55
  // pixels and a width of 1055 it is 555.
  const x = (PR_KEYBOARD_WIDTH + clientWidth) / 2;
  // The result has the state's own names, so scroll and zoom are replaced together, both worked
  // out from the old view.
  Object.assign(pianoRoll, zoomAround(pianoRoll, factor, x, clientHeight / 2, clientHeight));
  drawView("pianoroll");
}

export function prResetZoom(): void {
  const height = appElement("piano-roll-wrap")?.clientHeight ?? 400;
  // A copy, so that the state never shares the constant's object.
  pianoRoll.prZoom = { ...UNZOOMED };
  pianoRoll.prScroll = {
    x: 0,
    y: centredOnNotes(pianoRoll.prData?.notes ?? [], UNZOOMED.y, height) ?? 0,
  };
  drawView("pianoroll");
  logDetails("🎹 Zoom reset", "ok");
}

function prToggleTrack(track: number): void {
  // Shows the voice only if it was explicitly hidden; one with no entry yet is hidden by the first
  // call.
  showTrack(track, prTrackVisibility()[track] === false);
  drawView("pianoroll");
}

export function prOnVoiceSelectChange(value: string): void {
  const track = Number.parseInt(value, 10);
  // Text that does not begin with a number leaves the selection as it was.
  if (!Number.isNaN(track)) prSelectTrack(track);
}
