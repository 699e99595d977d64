/** What stands where in a tablature: a line for each string or drum sound, a column for each moment, and who plays what. */
import { midiName } from "../../model/vocabulary";
import { fingering, type Position, SAME_TIME, strings, type TimedNote } from "./instruments";

export interface TabNote extends TimedNote {
  midi: number;
  /** Of the note in a lesson. */
  key?: string;
}

/** What the notes are played on. */
export interface TabStrings {
  instrument: string;
  /** Open strings in place of the instrument's own. */
  tuning?: readonly number[] | undefined;
  /** Semitones that the instrument sounds higher than it is fingered. */
  transpose?: number;
}

const DRUMS: Readonly<Record<number, string>> = {
  35: "Acoustic bass drum",
  36: "Bass drum",
  37: "Side stick",
  38: "Snare",
  39: "Clap",
  40: "Electric snare",
  41: "Low floor tom",
  42: "Closed hi-hat",
  43: "High floor tom",
  44: "Pedal hi-hat",
  45: "Low tom",
  46: "Open hi-hat",
  47: "Low-mid tom",
  48: "High-mid tom",
  49: "Crash",
  50: "High tom",
  51: "Ride",
  52: "China",
  53: "Ride bell",
  54: "Tambourine",
  55: "Splash",
  56: "Cowbell",
  57: "Crash 2",
  59: "Ride 2",
};

const PITCH_CLASSES = ["C", "C♯", "D", "E♭", "E", "F", "F♯", "G", "A♭", "A", "B♭", "B"];

export const noteName = (midi: number) => midiName(midi, PITCH_CLASSES);

/** Lines from top to bottom. */
export interface Rows {
  labels: string[];
  /** Where a note stands among those that sound with it; nothing when it can't be played. */
  place(note: TabNote, positions: readonly Position[]): { row: number; text: string } | undefined;
}

export interface Column {
  time: number;
  notes: TabNote[];
}

export function percussionRows(notes: readonly TabNote[]): Rows {
  const sounds = [...new Set(notes.map(({ midi }) => midi))].sort((one, other) => other - one);
  return {
    labels: sounds.map((midi) => `${midi} · ${DRUMS[midi] ?? "GM"}`),
    place: ({ midi }) => ({ row: sounds.indexOf(midi), text: "×" }),
  };
}

export function stringRows({ instrument, tuning, transpose = 0 }: TabStrings): Rows {
  const courses = strings(instrument, tuning) ?? strings("guitar6") ?? [];
  return {
    labels: courses.map(({ pitch }) => noteName(pitch)).reverse(),
    place({ midi }, positions) {
      const position = positions.find(({ pitch }) => pitch === midi - transpose);
      return position && { row: courses.length - 1 - position.string, text: String(position.fret) };
    },
  };
}

/** One for each moment at which notes begin. */
export function columnsOf(notes: readonly TabNote[]): Column[] {
  const columns = new Map<number, TabNote[]>();
  for (const note of notes) {
    const begun = columns.get(note.time);
    if (begun) begun.push(note);
    else columns.set(note.time, [note]);
  }
  return [...columns].map(([time, notes]) => ({ time, notes })).sort((one, other) => one.time - other.time);
}

/** The positions of all notes that sound at each column, those held from before included. */
export function fingerColumns(
  columns: readonly Column[],
  { instrument, tuning, transpose = 0 }: TabStrings,
): Position[][] {
  const known = new Map<string, Position[]>();
  let sounding: TabNote[] = [];
  let previous: Position[] = [];
  return columns.map(({ time, notes }) => {
    sounding = sounding.filter((note) => note.time + note.duration > time + SAME_TIME).concat(notes);
    const pitches = [...new Set(sounding.map(({ midi }) => midi - transpose))].sort();
    // Music repeats itself, and the search is the costly part.
    const key = `${pitches}|${previous.map(({ string, fret }) => `${string}:${fret}`)}`;
    const positions = known.get(key) ?? fingering(instrument, pitches, previous, tuning).positions;
    known.set(key, positions);
    previous = positions;
    return positions;
  });
}
