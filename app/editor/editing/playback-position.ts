/** How fast and from where the music plays, and the switches around it. */
import type { MusicModel } from "../model/model-types";
import type { PlaybackSeconds, SourceSeconds } from "../model/units";
import { events, isStudioWorkspace, services } from "../platform";
import { panels, workspaceState } from "../state/panels";
import { trackerInput } from "../state/tracker-input";
import { type PlayingSynth, transport } from "../state/transport";
import { knownModel, selectedModel } from "./open-music";

/** Playback seconds for one source second, at the chosen tempo. */
export function playbackScale({ tempo }: Pick<MusicModel, "tempo">): number {
  return tempo / (transport.currentTempo || tempo);
}

/** While the last notes fade it rests at the end of the piece. */
export function soundingPosition(synth: Pick<PlayingSynth, "elapsed" | "duration">): PlaybackSeconds {
  return Math.max(0, Math.min(synth.elapsed(), synth.duration));
}

/** Where playback is, or where it would start. */
export function playbackSourceTime(): SourceSeconds {
  const { isPlaying, midiSynth, playbackCursorSec } = transport;
  if (isPlaying && midiSynth) return soundingPosition(midiSynth) / (midiSynth.scale || 1);
  return Math.max(0, Math.min(playbackCursorSec || 0, knownModel()?.duration ?? Number.POSITIVE_INFINITY));
}

/** Where playback starts. */
export function setPlaybackCursorSec(seconds: SourceSeconds | undefined): void {
  transport.playbackCursorSec = seconds !== undefined && seconds > 0 ? seconds : 0;
  events.cursor.fire();
}

export function resetPlaybackCursor(): void {
  setPlaybackCursorSec(0);
}

const AT_THE_END = 0.001;

/** Where "play from cursor" starts: at the end of the piece it begins again. */
export function resumePosition(): SourceSeconds {
  try {
    const position = playbackSourceTime();
    return position >= selectedModel().duration - AT_THE_END ? 0 : position;
  } catch {
    // Text without a model has no position; starting tells what is wrong with it.
    return 0;
  }
}

/** In the tracker's step mode playing means to sound the row of the cursor. */
export function playsTrackerRow(): boolean {
  const inTracker =
    panels.viewMode === "tracker" && (!isStudioWorkspace() || workspaceState.focus === "tracker");
  return inTracker && trackerInput.step;
}

export async function togglePlay(): Promise<void> {
  if (playsTrackerRow()) await services.grids.playTrackerRow();
  else if (transport.isPlaying || transport.transportPreparing) services.transport.stopAudio();
  else await services.transport.play();
}

export function clearMeasureLoop(): void {
  services.transport.clearLoop();
}

/** Of the music that plays; 1 for a text without a model. */
export function getMeasureCount(): number {
  try {
    return selectedModel().measures.length || 1;
  } catch {
    return 1;
  }
}

/** Whoever prepares playback sees by the number that the views have changed again. */
export function cancelViewRefresh(): void {
  transport.viewRefreshSerial += 1;
  clearTimeout(transport.viewRefreshTimer);
  transport.viewRefreshTimer = undefined;
}
