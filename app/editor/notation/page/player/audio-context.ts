/** The page's one audio context that everything of the package sounds through. */

declare global {
  /** The page may put its own context here, or read this one. */
  var ravixAudioContext: AudioContext | undefined;
}

/** Takes the page's context, or makes one where there is none yet. False while it has to be resumed first. */
export function registerAudioContext(context?: AudioContext): boolean {
  if (context) globalThis.ravixAudioContext = context;
  else if (!globalThis.ravixAudioContext) {
    if (typeof AudioContext !== "function") return false;
    globalThis.ravixAudioContext = new AudioContext();
  }
  return globalThis.ravixAudioContext.state !== "suspended";
}

/** None where the platform can't play. */
export function activeAudioContext(): AudioContext | undefined {
  if (!globalThis.ravixAudioContext) registerAudioContext();
  return globalThis.ravixAudioContext;
}

export function supportsAudio(): boolean {
  return typeof activeAudioContext()?.resume === "function";
}

/** The playback rate that raises a sound by so many cents. */
export const centsToFactor = (cents: number) => 2 ** (cents / 1200);

/** Ends when the shared context runs. A page that nobody has clicked on may not sound, and this waits for the click. */
export async function wakeAudio(): Promise<void> {
  const context = activeAudioContext();
  if (context?.state === "interrupted") await context.suspend();
  if (context && context.state !== "running") await context.resume();
}
