/** The mixer: a row with volume, mute and solo for each voice of the music that plays. */
import {
  selectedModel,
  setVoiceVol,
  shownVoiceName,
  toggleVoiceMute,
  toggleVoiceSolo,
  voiceState,
  voiceStates,
} from "../../editing";
import type { Track } from "../../model/model-types";
import { appElement, el, localizationState, tr } from "../../platform";
import { panels } from "../../state/panels";

let shown = "";

/** Stays empty while the music can't be modelled. */
export function renderVoicePanel(): void {
  const panel = appElement("voice-panel");
  if (!panel) return;
  const tracks = selectedTracks();
  const focused = controlsOf(panel).findIndex((control) => control.matches(":focus"));
  panel.replaceChildren();
  if (tracks.length > 0) panel.append(el("h3", {}, "Voice control"), ...tracks.map(voiceRow));
  controlsOf(panel)[focused]?.focus({ preventScroll: true });
  shown = contentOf(tracks);
}

/** After a redraw the music may have other voices, an opened project another mix, and the page another language. */
export function refreshVoicePanel(): void {
  if (panels.voicesPanelVisible && contentOf(selectedTracks()) !== shown) renderVoicePanel();
}

const controlsOf = (panel: HTMLElement) => [...panel.querySelectorAll<HTMLElement>("input, button")];

function selectedTracks(): readonly Track[] {
  try {
    return selectedModel().tracks;
  } catch {
    return [];
  }
}

const contentOf = (tracks: readonly Track[]) =>
  JSON.stringify([localizationState.language, tracks.map(({ name }) => name), voiceStates()]);

function voiceRow(track: Track): HTMLElement {
  const { index } = track;
  const name = shownVoiceName(track);
  const { vol, muted, solo } = voiceState(index);
  const volume = el("input", {
    type: "range",
    min: 0,
    max: 100,
    value: vol,
    "aria-label": tr("Volume {0}", name),
  });
  const value = el("output", {}, `${vol}%`);
  // One movement of the slider is one step of the history.
  volume.addEventListener("input", () => {
    value.textContent = `${volume.value}%`;
    setVoiceVol(index, volume.value, false);
  });
  volume.addEventListener("change", () => setVoiceVol(index, volume.value));

  const mute = el("button", {
    type: "button",
    class: muted ? "muted" : "",
    "aria-pressed": muted,
    "aria-label": tr("Mute {0}", name),
    "data-icon": muted ? "muted" : "sound",
  });
  mute.addEventListener("click", () => toggleVoiceMute(index));
  const alone = el(
    "button",
    { type: "button", class: solo ? "solo" : "", "aria-pressed": solo, "aria-label": tr("Solo {0}", name) },
    solo ? "★" : tr("Solo"),
  );
  alone.addEventListener("click", () => toggleVoiceSolo(index));

  const row = el("div", { class: "voice-row", translate: "no" });
  row.append(el("span", { title: name }, name), volume, value, mute, alone);
  return row;
}
