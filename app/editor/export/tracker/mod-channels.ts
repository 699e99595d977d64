/** Gives the notes of a ProTracker module their channels. Events come by start and then by id, and are changed. */
import { GENERATOR } from "../../sound/bank/index";
import { fail, TICK } from "./mod-format";
import type { ModEvent } from "./types";

const CHANNELS = [0, 1, 2, 3];

/** The event that sounds in each channel, or was the last to sound. */
type Channels = (ModEvent | undefined)[];

/**
 * The lowest channel whose last note has ended by this tick, or -1 when four notes still sound. A
 * channel that has held nothing counts as ended at tick 0. A note ending exactly at the tick
 * leaves its channel free.
 */
const firstFree = (channels: Channels, tick: number): number =>
  CHANNELS.findIndex((channel) => (channels[channel]?.endTick ?? 0) <= tick);

/**
 * Counts notes that end after the tick, so one that was just cut at it no longer counts.
 */
const soundingAt = (channels: Channels, tick: number): number =>
  channels.filter((event) => event && event.endTick > tick).length;

/** A new note may cut one that only fades. Fails where five notes are held. */
export function allocateChannels(events: readonly ModEvent[], hasClasses: boolean) {
  const channels: Channels = [];
  const classes = new Map<string, ModEvent[]>();
  const counts = { releaseCuts: 0, percussionChokes: 0, peakChannels: 0 };
  for (const event of events) {
    const { startTick, isDrums, track, noteId, r } = event;
    // Class 0, or a missing entry, means that the note chokes nothing.
    const exclusive = hasClasses ? (r.g[GENERATOR.exclusiveClass] ?? 0) : 0;
    // Drums share a key across tracks; other notes choke within their own track.
    const key = `${isDrums ? "drums" : track}:${exclusive}`;
    const layers: ModEvent[] = [];
    for (const member of exclusive ? (classes.get(key) ?? []) : []) {
      // Events of the same note are its layers and must sound together, so they don't choke each
      // other.
      if (member.noteId === noteId) layers.push(member);
      else if (member.endTick > startTick) {
        // A choked note keeps at least one tick, even if the next of its class starts together
        // with it.
        member.endTick = Math.max(member.startTick + 1, startTick);
        counts.percussionChokes += 1;
      }
    }
    // Choked members leave the list here, since they have ended; the layers of this note stay, so
    // that the next note of the class meets them all.
    if (exclusive) classes.set(key, [...layers, event]);

    let channel = firstFree(channels, startTick);
    if (channel < 0) {
      // From its gate tick on a note is released and may be cut. Of those, the one that would end
      // first goes. If none is released, five notes are held and the export fails with the time in
      // seconds.
      const fading = channels.filter((held) => held && held.gateTick <= startTick);
      const [first] = fading.sort((one, other) => (one?.endTick ?? 0) - (other?.endTick ?? 0));
      if (!first) fail("modPolyphony", `${(startTick * TICK).toFixed(3)} s`);
      first.endTick = startTick;
      channel = first.channel;
      counts.releaseCuts += 1;
    }
    event.channel = channel;
    channels[channel] = event;
    counts.peakChannels = Math.max(counts.peakChannels, soundingAt(channels, startTick));
  }
  return counts;
}

/** Makes every note fit, by cutting notes short and by starting some a few ticks later. None is left out. */
export function squeezeChannels(events: readonly ModEvent[]) {
  const channels: Channels = [];
  const shortened = new Set<ModEvent>();
  const counts = { staggeredNoteCount: 0, maxOnsetShiftMs: 0, peakChannels: 0 };
  // Never moves back: once a note was delayed, the following ones start no earlier than it did.
  let tick = 0;
  for (const event of events) {
    tick = Math.max(tick, event.startTick);
    let channel = firstFree(channels, tick);
    if (channel < 0) {
      const started = channels.filter((held) => held && held.startTick < tick);
      // Where all four began at this very tick, cutting one would leave it no length, so the new
      // note waits a tick. With five notes at tick 0, the fifth starts at tick 1, 10 ms late, and
      // cuts the one that ends first.
      if (started.length === 0) tick += 1;
      const candidates = started.length > 0 ? started : [...channels];
      const [first] = candidates.sort(
        (one, other) =>
          (one?.endTick ?? 0) - (other?.endTick ?? 0) || (one?.startTick ?? 0) - (other?.startTick ?? 0),
      );
      if (!first) throw new Error("No channel holds a note");
      // After the wait the chosen note may have ended by itself, and then it isn't counted as
      // shortened.
      if (first.endTick > tick) {
        first.endTick = tick;
        shortened.add(first);
      }
      channel = first.channel;
    }
    const shift = tick - event.startTick;
    if (shift > 0) {
      event.startTick = tick;
      counts.staggeredNoteCount += 1;
      counts.maxOnsetShiftMs = Math.max(counts.maxOnsetShiftMs, shift * TICK * 1000);
    }
    // A delayed note may start behind its own written end; it still gets one tick.
    event.endTick = Math.max(tick + 1, event.endTick);
    event.gateTick = Math.max(tick + 1, event.gateTick);
    event.channel = channel;
    channels[channel] = event;
    counts.peakChannels = Math.max(counts.peakChannels, soundingAt(channels, tick));
  }
  return { ...counts, truncatedNoteCount: shortened.size };
}
