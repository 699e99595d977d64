/** Guesses a chord for each of the first measures from the notes that sound there. */
import type { MusicModel } from "../model/model-types";
import { SAME_BEAT } from "../model/units";
import { TK_NOTE_NAMES } from "../model/vocabulary";
import { logDetails } from "../platform";
import { musicalError } from "./musical-error";
import { getABCModel } from "./open-music";

const MOST_MEASURES = 16;

/** Semitones above the root. The first that fits is taken, so the seventh comes before its triad. */
const CHORDS = [
  ["7", [0, 4, 7, 10]],
  ["", [0, 4, 7]],
  ["m", [0, 3, 7]],
  ["m7", [0, 3, 7, 10]],
  ["maj7", [0, 4, 7, 11]],
  ["dim", [0, 3, 6]],
] as const;

export function toggleChords(): void {
  try {
    const chords = guessChords(getABCModel());
    logDetails(`🎸 Chords: ${chords.join(" | ") || "none"}`, "ok");
  } catch (error) {
    musicalError(error);
  }
}

/** Measures with a single pitch are passed over. */
export function guessChords({ notes, measures }: Pick<MusicModel, "notes" | "measures">): string[] {
  const melodic = notes.filter(({ isDrums, grace }) => !isDrums && !grace);
  const found: string[] = [];
  const seen = new Set<number | undefined>();
  for (const { beat, endBeat } of measures) {
    const sounding = melodic.filter(
      (note) => note.beat < endBeat - SAME_BEAT && note.endBeat > beat + SAME_BEAT,
    );
    // A repeat plays the same written notes again.
    const place = sounding.at(-1)?.sourceStart;
    if (seen.has(place)) continue;
    if (seen.add(place).size > MOST_MEASURES) break;
    const pitches = [...new Set(sounding.map(({ midi }) => Math.round(midi) % 12))];
    if (pitches.length > 1) found.push(guessChord(pitches));
  }
  return found;
}

/** "?" when no chord fits; one pitch may be foreign to it. */
export function guessChord(pitches: readonly number[]): string {
  for (const [root, name] of TK_NOTE_NAMES.entries()) {
    for (const [suffix, intervals] of CHORDS) {
      const isComplete = intervals.every((interval) => pitches.includes((root + interval) % 12));
      if (isComplete && pitches.length <= intervals.length + 1) return name + suffix;
    }
  }
  return "?";
}
