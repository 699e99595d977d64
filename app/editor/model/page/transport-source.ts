/** How fast and from where the music plays, and the switches around it. Times are source seconds. */
import { isStudioWorkspace, services } from "../../shell/core";
import type { MusicModel } from "../model-types";
import { panels, workspaceState } from "./state/panels";
import { trackerInput } from "./state/tracker-input";
import { transport } from "./state/transport";

/** Playback seconds for one source second, at the chosen tempo. */
export function playbackScale({ tempo }: Pick<MusicModel, "tempo">): number {
  return tempo / (transport.currentTempo || tempo);
}

/** Where playback is, or where it would start. */
export function playbackSourceTime(): number {
  const { isPlaying, midiSynth, playbackCursorSec } = transport;
  const time = isPlaying && midiSynth ? midiSynth.elapsed() / (midiSynth.scale || 1) : playbackCursorSec;
  return Math.max(0, time || 0);
}

/** Starts or stops the music. In the tracker's step mode it plays the row of the cursor. */
export async function togglePlay(): Promise<void> {
  const inTracker =
    panels.viewMode === "tracker" && (!isStudioWorkspace() || workspaceState.focus === "tracker");
  if (inTracker && trackerInput.step) await services.grids.playTrackerRow();
  else if (transport.isPlaying || transport.transportPreparing) services.transport.stopAudio();
  else await services.transport.play();
}

export function clearMeasureLoop(): void {
  services.transport.clearLoop();
}

export function stopMetronomeLoop(): void {
  clearInterval(transport.metronomeTimer);
  transport.metronomeTimer = undefined;
  for (const click of transport.metronomeNodes) {
    try {
      click.stop();
    } catch {
      // It has ended by itself.
    }
  }
  transport.metronomeNodes.clear();
}

/** Whoever prepares playback sees by the number that the views have changed again. */
export function cancelViewRefresh(): void {
  transport.viewRefreshSerial += 1;
  clearTimeout(transport.viewRefreshTimer);
  transport.viewRefreshTimer = undefined;
}
