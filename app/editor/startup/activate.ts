/** Full screen and playback at a start. The browser allows both only after a click of the user's. */
import { runningAudioContext } from "../editing";
import { updateFullscreenButton } from "../shell";
import { play } from "../sound";
import { transport } from "../state/transport";
import { write } from "./console";
import type { Activation } from "./controller";
import { ABCFileActions } from "./file-actions";
import { flagOption, numberOption, type StartupOptions } from "./parse";
import { ABCStartupText } from "./texts";

/** How long sound that is allowed may take to begin. */
const LONGEST_WAKING_MS = 350;

/** Gives what the start has come to; nothing when it was overtaken. */
export async function activate(
  options: StartupOptions,
  { isTrusted, isAlive, starting }: Activation,
): Promise<"ready" | "playing" | "awaiting-gesture" | undefined> {
  const wantsFullScreen = flagOption(options, "fullscreen");
  if (wantsFullScreen === false) await ABCFileActions.exitAll();
  const mayShow = !wantsFullScreen || (await enterFullScreen(isTrusted));
  if (!isAlive()) return undefined;
  if (!flagOption(options, "autoplay")) return mayShow ? "ready" : "awaiting-gesture";

  const maySound = await wakeSound();
  if (!isAlive()) return undefined;
  if (!maySound || !mayShow) return "awaiting-gesture";
  starting();
  await play({ startOffset: numberOption(options, "start") ?? 0 });
  if (!transport.isPlaying) return "ready";
  write(ABCStartupText("Playback started."));
  return "playing";
}

/** False when it takes a click first. What the browser can't or won't do at all holds nobody up. */
async function enterFullScreen(isTrusted: boolean): Promise<boolean> {
  if (document.fullscreenElement || !document.fullscreenEnabled) return true;
  const mayAsk = isTrusted || (navigator.userActivation?.isActive ?? true);
  if (!mayAsk) return false;
  try {
    await document.documentElement.requestFullscreen();
    updateFullscreenButton();
  } catch {
    write(ABCStartupText("Full screen was refused by the browser."));
  }
  return true;
}

/** False when it takes a click first; the sound opens with that click by itself. */
async function wakeSound(): Promise<boolean> {
  const waking = runningAudioContext().catch(() => undefined);
  await Promise.race([waking, new Promise((resolve) => setTimeout(resolve, LONGEST_WAKING_MS))]);
  return transport.audioCtx?.state === "running";
}
