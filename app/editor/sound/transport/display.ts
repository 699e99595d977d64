/** What the front panel shows of the transport: the play button, the clock and the progress bar. */
import { knownModel, playbackScale, playbackSourceTime, soundingPosition } from "../../editing";
import { appElement, efficiencyClass, efficiencyStyle, efficiencyText, tr } from "../../platform";
import { transport } from "../../state/transport";
import { LOOP_TEXTS } from "../texts/loop";

const PROGRESS_MS = 60;
/** Keeps 0.3 s from losing a tenth to rounding. */
const ROUNDING = 1e-7;

const PLAY_BUTTON = {
  stopped: { icon: "play", text: "▶", label: "Play" },
  preparing: { icon: "busy", text: "⏳", label: "Cancel playback preparation" },
  playing: { icon: "pause", text: "⏸", label: "Pause" },
} as const;

let shownState: keyof typeof PLAY_BUTTON = "stopped";

/** Every key press in the text stops the music, so most calls have nothing to change. */
export function showPlayState(state: keyof typeof PLAY_BUTTON): void {
  const button = appElement("play-btn");
  if (!button || state === shownState) return;
  shownState = state;
  const { icon, text, label } = PLAY_BUTTON[state];
  button.dataset.icon = icon;
  efficiencyText(button, text);
  button.setAttribute("aria-label", label);
  if (state === "preparing") button.setAttribute("aria-busy", "true");
  else button.removeAttribute("aria-busy");
  efficiencyClass(appElement("progress"), "active", state === "playing");
}

/** Hours, minutes, seconds and tenths. */
export function clock(seconds: number): string {
  const tenths = Number.isFinite(seconds) ? Math.max(0, Math.floor(seconds * 10 + ROUNDING)) : 0;
  const parts = [tenths / 36_000, (tenths / 600) % 60, (tenths / 10) % 60];
  return [...parts.map((part) => String(Math.floor(part)).padStart(2, "0")), tenths % 10].join(":");
}

/** Position and length at the chosen tempo. Builds no model: the length of a text never played may be unknown. */
export function updateClock(): void {
  const model = knownModel();
  const scale = model ? playbackScale(model) : 1;
  showPosition(playbackSourceTime() * scale, (model?.duration ?? 0) * scale);
  const progress = appElement("progress");
  const title = `${tr(LOOP_TEXTS.position)} · hh:mm:ss:⅒`;
  if (progress && progress.title !== title) progress.title = title;
}

/** Runs while music plays. The cursor follows, so that playback can go on from there. */
export function startProgressTimer(): void {
  stopProgressTimer();
  transport.progressTimer = setInterval(() => {
    const { isPlaying, midiSynth, totalDurationMs } = transport;
    if (!isPlaying || !midiSynth) return;
    const position = soundingPosition(midiSynth);
    transport.playbackCursorSec = position / midiSynth.scale;
    showPosition(position, totalDurationMs / 1000);
  }, PROGRESS_MS);
}

export function stopProgressTimer(): void {
  clearInterval(transport.progressTimer);
  transport.progressTimer = undefined;
}

function showPosition(position: number, duration: number): void {
  efficiencyText(appElement("audio-time"), clock(position));
  efficiencyText(appElement("audio-duration"), clock(duration));
  const share = duration > 0 ? Math.min(1, position / duration) : 0;
  efficiencyStyle(appElement("progress-fill"), "width", `${Math.round(10_000 * share) / 100}%`);
}
