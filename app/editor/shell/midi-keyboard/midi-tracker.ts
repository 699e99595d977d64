/** The tracker as the MIDI keyboard sees it: whether it listens, whose voice sounds, and how a note is written. */
import { isPageCovered, isViewVisible, services } from "../../platform";
import { panels } from "../../state/panels";
import { tracker } from "../../state/tracker";
import { trackerInput } from "../../state/tracker-input";
import type { WrittenNote } from "./midi-input";
import type { MidiVoice } from "./midi-notes";

export function isTrackerInUse(): boolean {
  return panels.viewMode === "tracker" && isViewVisible("tracker") && !isPageCovered();
}

export function trackerVoice(): MidiVoice | undefined {
  const tracks = (tracker.tkData ?? services.grids.buildTrackerData())?.tracks;
  return tracks?.find(({ index }) => index === tracker.tkCursorTrack) ?? tracks?.[0];
}

let lastWrite: Promise<unknown> = Promise.resolve();

/** One note after the other: an edit of a working MIDI may wait for the user's answer. */
export function writeTrackerNote(pitch: number, velocity: number): Promise<WrittenNote | undefined> {
  const written = lastWrite.then(() => enterNote(pitch, velocity));
  lastWrite = written.catch(() => {});
  return written;
}

async function enterNote(pitch: number, velocity: number): Promise<WrittenNote | undefined> {
  const entryVelocity = trackerInput.velocity;
  trackerInput.velocity = velocity;
  try {
    const isWritten = await services.grids.enterTrackerNote(pitch);
    return isWritten && trackerInput.lastEntry ? { ...trackerInput.lastEntry } : undefined;
  } finally {
    trackerInput.velocity = entryVelocity;
  }
}
