/** Opens and closes the panels and dialogs that the toolbar offers. */
import { appElement, openModal, services } from "../platform";
import { documentState } from "../state/document";
import { panels } from "../state/panels";
import { transport } from "../state/transport";
import { getKeyNameSafe } from "./document-commands";
import { syncLyricsFromABC } from "./lyrics";
import { getMeasureCount } from "./playback-position";

/** Milliseconds until an opening panel has its height, and the code pane below it its own. */
const PANEL_MOTION = 220;

export function toggleLyrics(): void {
  panels.lyricsVisible = !appElement("lyrics-panel")?.classList.contains("active");
  showPanel("lyrics-panel", "lyrics-btn", panels.lyricsVisible);
  if (panels.lyricsVisible) syncLyricsFromABC();
  measureCodePane();
}

export function toggleLyricsDisplay(): void {
  panels.lyricsDisplayVisible = !panels.lyricsDisplayVisible;
  showPanel("lyrics-display", "lyr-disp-btn", panels.lyricsDisplayVisible);
  const button = appElement("lyr-disp-btn");
  if (button) button.textContent = panels.lyricsDisplayVisible ? "Hide" : "Show";
  syncLyricsFromABC();
}

export function togglePalette(): void {
  showPanel("note-palette", "pal-btn", !appElement("note-palette")?.classList.contains("active"));
  measureCodePane();
}

export function toggleKaraoke(): void {
  panels.karaokeEnabled = !panels.karaokeEnabled;
  showPanel("karaoke-banner", "karaoke-btn", panels.karaokeEnabled);
}

export function toggleAnalysis(): void {
  panels.analysisVisible = !panels.analysisVisible;
  showPanel("analysis-panel", "ana-btn", panels.analysisVisible);
  if (panels.analysisVisible) services.shell.runAnalysis();
}

export function toggleVoices(): void {
  panels.voicesPanelVisible = !panels.voicesPanelVisible;
  showPanel("voice-panel", "voices-btn", panels.voicesPanelVisible);
  if (panels.voicesPanelVisible) services.transport.renderVoicePanel();
}

function showPanel(panel: string, button: string, open: boolean): void {
  appElement(panel)?.classList.toggle("active", open);
  appElement(button)?.classList.toggle("active", open);
}

function measureCodePane(): void {
  setTimeout(() => documentState.editor?.refresh(), PANEL_MOTION);
}

export const openHelp = (): void => openModal("m-help");
export const openTemplates = (): void => openModal("m-templates");

/** Proposes the tune's own key, or the first one where the list lacks it. */
export function openHarmonize(): void {
  const keys = appElement("harm-key", "select");
  if (keys) {
    keys.value = getKeyNameSafe();
    keys.selectedIndex = Math.max(1, keys.selectedIndex);
  }
  openModal("m-harmonize");
}

/** Measures of the loop that is proposed, as far as the music has them. */
export const USUAL_LOOP = 4;

/** The last of them in the music for which the dialog was opened last. */
let usualEnd = USUAL_LOOP;

/** Without a loop, the measures of the last one are proposed again, if somebody chose them. */
export function openLoopModal(): void {
  const { active, start, end, count } = transport.measureLoop;
  const measures = getMeasureCount();
  const [first, last = 0] = ["loop-start", "loop-end"].map((id) => Number(appElement(id, "input")?.value));
  const isChosen = first !== 1 || last !== usualEnd;
  usualEnd = Math.min(USUAL_LOOP, measures);
  if (active) {
    setInput("loop-start", start);
    setInput("loop-end", end);
    setInput("loop-count", count);
  } else if (!isChosen || last > measures) {
    setInput("loop-start", 1);
    setInput("loop-end", usualEnd);
  }
  services.transport.renderLoopGrid();
  openModal("m-loop");
}

/** Measures count from 1. */
export function setLoopStart(measure: number): void {
  setInput("loop-start", measure);
  services.transport.renderLoopGrid();
}

export function setLoopEnd(measure: number): void {
  setInput("loop-end", measure);
  services.transport.renderLoopGrid();
}

function setInput(id: string, value: number): void {
  const input = appElement(id, "input");
  if (input) input.value = String(value);
}
