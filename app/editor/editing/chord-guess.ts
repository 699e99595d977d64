/** Guesses a chord for each of the first measures from the letters written there. */
import { TK_NOTE_NAMES } from "../model/vocabulary";
import { appElement, log } from "../platform";
import { documentText } from "./model-cache";

const MOST_MEASURES = 16;
const SEMITONES: Readonly<Record<string, number>> = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };
const SIGNS: Readonly<Record<string, number>> = { "^": 1, _: -1 };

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
  appElement("chord-btn")?.classList.toggle("active");
  const chords = guessChords(documentText());
  log(`🎸 Chords: ${chords.join(" | ") || "none"}`, "ok");
}

/** The key signature isn't applied, and measures with a single pitch are passed over. */
export function guessChords(abc: string): string[] {
  return abc
    .split("\n")
    .filter((line) => line.trim() && !/^[A-Za-z]:/.test(line))
    .join(" ")
    .split("|")
    .filter((measure) => measure.trim())
    .slice(0, MOST_MEASURES)
    .map(pitchClasses)
    .filter((pitches) => pitches.length > 1)
    .map(guessChord);
}

function pitchClasses(measure: string): number[] {
  const notes = measure.matchAll(/([_^=]?)([A-Ga-g])/g);
  const pitches = Array.from(notes, ([, sign = "", letter = ""]) => {
    const natural = SEMITONES[letter.toUpperCase()] ?? 0;
    return (natural + (SIGNS[sign] ?? 0) + 12) % 12;
  });
  return [...new Set(pitches)];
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
