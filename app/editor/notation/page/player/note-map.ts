/** What the player's buffer is made of: notes with their samples' names, gathered into groups that sound alike. */
import type { MeterNumbers } from "../../meter";
import type { Numeric } from "../../sequence/stream";
import type { PanOptions } from "../../tracks/options";
import type { NoteTrack, TrackNote } from "../../tracks/track";
import { instrumentIndexToName } from "./sample-names";

/** Times are whole notes. */
export interface MappedNote {
  pitch: number;
  /** None for a program without samples. */
  instrument: string | undefined;
  start: number;
  /** Where the note begins to fade. */
  end: number;
  volume: number;
  startChar?: number;
  endChar?: number;
  style?: TrackNote["style"];
  cents?: number;
}

/** One list of notes for each track. */
export type NoteMap = MappedNote[][];

const roundTo = (value: number, parts: number) => Math.floor(value * parts + 0.5) / parts;
const toMillionths = (value: number) => roundTo(value, 1_000_000);

export function buildNoteMap(tracks: readonly NoteTrack[]): NoteMap {
  return tracks.map((track) => {
    const notes: MappedNote[] = [];
    let program = 0;
    for (const event of track) {
      if (event.cmd === "program") program = event.instrument;
      // Notes of a sequence made by hand may leave the instrument to their track.
      else if (event.cmd === "note" && event.duration > 0)
        notes.push(mappedNote(event, event.instrument ?? program));
    }
    return notes;
  });
}

function mappedNote(note: TrackNote, instrument: number): MappedNote {
  const { pitch, volume, start, duration, startChar, endChar, style, cents } = note;
  const gap = Math.min(note.gap, (2 / 3) * duration);
  return {
    pitch,
    instrument: instrumentIndexToName[instrument],
    start: toMillionths(start),
    end: toMillionths(start + duration - gap),
    volume,
    ...(startChar && { startChar }),
    ...(endChar && { endChar }),
    ...(style && { style }),
    ...(cents && { cents }),
  };
}

/** Lets single notes between two beats begin late. At 50 percent they stand in the middle, further than 75 they never go. */
export function applySwing(
  noteMap: NoteMap,
  swing: Numeric,
  { den }: MeterNumbers,
  pickupLength: number,
): void {
  const percent = Math.min(Number(swing), 75);
  if (!(percent > 50) || (den !== 4 && den !== 8)) return;
  const beat = 1 / den;
  const half = beat / 2;
  const shift = half * (percent / 50 - 1);
  for (const notes of noteMap) {
    for (const [index, note] of notes.entries()) {
      const { start } = note;
      const position = start - pickupLength;
      const [previous, next] = [notes[index - 1], notes[index + 1]];
      const isBetweenBeats = position % half === 0 && position % beat !== 0;
      const isAlone = (previous?.start ?? -1) <= start - half && (next?.start ?? Infinity) >= start + half;
      if (!isBetweenBeats || !isAlone) continue;
      note.start = start + shift;
      if (previous?.end === start) previous.end = note.start;
    }
  }
}

/** From -1 on the left to 1, one for each track: as listed, or alternately further out by the given spacing. */
export function trackPanPositions(count: number, pan: PanOptions["pan"]): number[] {
  if (pan === undefined) return [];
  if (Array.isArray(pan)) {
    return Array.from({ length: count }, (_, track) => Math.max(-1, Math.min(1, Number(pan[track]) || 0)));
  }
  const spacing = Number(pan);
  if (!(spacing * (count - 1) <= 2)) return [];
  // An even number of tracks leaves the middle free.
  const inner = count % 2 === 0 ? 1 / 2 : 0;
  return Array.from({ length: count }, (_, track) => {
    const steps = Math.floor((track + (inner ? 0 : 1)) / 2) + inner;
    return (track % 2 === 0 ? -steps : steps) * spacing || 0;
  });
}

/** Notes that sound alike, so that they need to be rendered once. */
export interface NoteGroup {
  instrument: string | undefined;
  pitch: number;
  volume: number;
  /** Whole notes. */
  length: number;
  pan: number;
  cents: number;
  /** Whole notes. */
  starts: number[];
}

/** Groups by a key that tells all that counts for the sound. */
export function groupNotes(
  noteMap: NoteMap,
  panPositions: readonly number[],
  secondsPerWholeNote: number,
): Map<string, NoteGroup> {
  const groups = new Map<string, NoteGroup>();
  for (const [track, notes] of noteMap.entries()) {
    const pan = panPositions[track] ?? 0;
    for (const { instrument, pitch, volume, start, end, cents = 0 } of notes) {
      const length = roundTo(end - start, 1000);
      const key = [instrument, pitch, volume, length, pan, secondsPerWholeNote, cents].join(":");
      const group = groups.get(key);
      if (group) group.starts.push(start);
      else {
        const whole = Math.trunc(volume);
        groups.set(key, { instrument, pitch, volume: whole, length, pan, cents, starts: [start] });
      }
    }
  }
  return groups;
}
