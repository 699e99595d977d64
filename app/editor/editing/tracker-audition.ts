/** Sounding single keys and rows of the tracker: focus, the audio context and the end of it all. */
import { appElement, services } from "../platform";
import { trackerInput } from "../state/tracker-input";
import { transport } from "../state/transport";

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

/** Browsers keep a page silent until somebody clicks or types in it; this waits for that. */
export async function runningAudioContext(): Promise<AudioContext> {
  if (!transport.audioCtx || transport.audioCtx.state === "closed") transport.audioCtx = new AudioContext();
  const context = transport.audioCtx;
  if (context.state === "running") return context;
  // An earlier request isn't granted by the click: it has to be made again.
  const again = () => void context.resume().catch(() => {});
  const gestures = ["pointerdown", "keydown"] as const;
  for (const gesture of gestures) window.addEventListener(gesture, again, true);
  try {
    await context.resume();
  } finally {
    for (const gesture of gestures) window.removeEventListener(gesture, again, true);
  }
  return context;
}

/** The same, once samples can play. */
export async function ensureTrackerAudio(): Promise<AudioContext> {
  const context = await runningAudioContext();
  await services.transport.soundBankReady();
  return context;
}
