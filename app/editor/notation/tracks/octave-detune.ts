/** Keeps octaves that sound together apart by a few cents, so that they don't melt into one note. */
import type { NoteTrack, TrackNote } from "./track";

/** In each group of notes that start together the highest is moved when another one lies octaves below it. */
export function detuneOctaves(tracks: readonly NoteTrack[], cents: number): void {
  const groups = new Map<number, TrackNote[]>();
  for (const event of tracks.flat()) {
    if (event.cmd !== "note") continue;
    const group = groups.get(event.start);
    if (group) group.push(event);
    else groups.set(event.start, [event]);
  }
  for (const group of groups.values()) {
    const highest = group.reduce((one, other) => (other.pitch >= one.pitch ? other : one));
    const hasOctave = group.some((note) => note !== highest && (highest.pitch - note.pitch) % 12 === 0);
    if (hasOctave) highest.cents = (highest.cents ?? 0) + cents;
  }
}
