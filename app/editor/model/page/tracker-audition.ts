/** Sounding single keys and rows of the tracker: focus, the audio context and the end of it all. */
import { appElement, services } from "../../shell/core";
import { trackerInput } from "./state/tracker-input";
import { transport } from "./state/transport";

/** Called after every control of the tracker, so that keys keep reaching the grid. */
export function focusTrackerInput(): void {
  appElement("tk-scroll")?.focus({ preventScroll: true });
}

/** Ends whatever sounds or is about to. */
export function stopTrackerAudition(): void {
  services.transport.cancelGraphicalAudition();
  trackerInput.generation += 1;
  clearTimeout(trackerInput.endTimer);
  trackerInput.endTimer = undefined;
  trackerInput.held.clear();
  trackerInput.synth?.dispose();
  trackerInput.synth = undefined;
}

/** Only for actions of the user: browsers keep a context silent until then, and this waits for it. */
export async function runningAudioContext(): Promise<AudioContext> {
  if (!transport.audioCtx || transport.audioCtx.state === "closed") transport.audioCtx = new AudioContext();
  const context = transport.audioCtx;
  if (context.state !== "running") await context.resume();
  return context;
}

/** The same, once samples can play. */
export async function ensureTrackerAudio(): Promise<AudioContext> {
  const context = await runningAudioContext();
  await services.transport.soundBankReady();
  return context;
}
