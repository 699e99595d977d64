/**
 * Strings of guitars and basses, and where a chord is played on them. Pitches are MIDI numbers; strings count from the
 * lowest, 0. With what else tablatures and lessons know of instruments.
 */
import { detectPitch } from "../../model/hearing/pitch-detector";
import { wind } from "./wind";

/** Open strings, lowest first. */
export const guitars = {
  guitar6: [40, 45, 50, 55, 59, 64],
  /** Pairs of strings. */
  guitar12: [40, 45, 50, 55, 59, 64],
  guitar7: [35, 40, 45, 50, 55, 59, 64],
  guitar8: [30, 35, 40, 45, 50, 55, 59, 64],
  guitar9: [25, 30, 35, 40, 45, 50, 55, 59, 64],
  bass4: [28, 33, 38, 43],
  bass5: [23, 28, 33, 38, 43],
  bass6: [23, 28, 33, 38, 43, 48],
  bass7: [23, 28, 33, 38, 43, 48, 53],
} as const satisfies Record<string, readonly number[]>;

export type GuitarId = keyof typeof guitars;

export function isGuitar(id: string): id is GuitarId {
  return Object.hasOwn(guitars, id);
}

/** One string, or a pair that is fretted together. */
export interface Course {
  pitch: number;
  /** Pitches of the second string. */
  partners: number[];
}

/** Pairs of a twelve-string guitar whose second string is an octave higher; the others are in unison. */
const OCTAVE_PAIRS = 4;

/** A tuning of one's own replaces that of the instrument. Nothing for an unknown instrument without one. */
export function strings(instrument: string, tuning?: readonly number[]): Course[] | undefined {
  const pitches = tuning ?? (isGuitar(instrument) ? guitars[instrument] : undefined);
  const isPaired = instrument === "guitar12";
  return pitches?.map((pitch, course) => ({
    pitch,
    partners: isPaired ? [course < OCTAVE_PAIRS ? pitch + 12 : pitch] : [],
  }));
}

/** Where a pitch is played. */
export interface Position {
  pitch: number;
  string: number;
  fret: number;
  /** What the course's second string sounds there. */
  partners: number[];
}

export interface Fingering {
  /** By rising pitch. */
  positions: Position[];
  unassigned: number[];
  /** Absent when the instrument has no strings. */
  cost?: number;
}

const MOST_FRETS = 24;
/** Between the lowest and the highest fretted note of a chord. */
const WIDEST_SPAN = 4;
/** Arrangements that are followed up from pitch to pitch. */
const BEAM = 96;

/** Leaving a note out costs more than any way to play it. */
const OMISSION_COST = 10_000;
const FRET_COST = 0.15;
const STRING_CHANGE_COST = 3;

/** A part of a chord on the strings, and the fretted span that it takes. */
interface Arrangement extends Required<Fingering> {
  low: number;
  high: number;
}

/** An arrangement with the next pitch added, or left out where there is no position. */
interface Extension {
  from: Arrangement;
  position?: Position;
  cost: number;
}

/**
 * The easiest way to play pitches together: as many as possible, low on the neck, and near `previous`, the positions of
 * the chord before.
 */
export function fingering(
  instrument: string,
  pitches: readonly number[],
  previous: readonly Position[] = [],
  tuning?: readonly number[],
): Fingering {
  const courses = strings(instrument, tuning);
  const chord = [...new Set(pitches)].sort((one, other) => one - other);
  if (!courses) return { positions: [], unassigned: chord };

  const start: Arrangement = {
    positions: [],
    unassigned: [],
    cost: 0,
    low: Number.POSITIVE_INFINITY,
    high: Number.NEGATIVE_INFINITY,
  };
  let beam = [start];
  for (const pitch of chord) {
    const choices = positionsOf(pitch, courses);
    const before = previous.find((position) => position.pitch === pitch);
    beam = beam
      .flatMap((from): Extension[] => [
        { from, cost: from.cost + OMISSION_COST },
        ...choices
          .filter((position) => canAdd(from, position))
          .map((position) => ({
            from,
            position,
            cost: from.cost + FRET_COST * position.fret + movementTo(position, before),
          })),
      ])
      .sort((one, other) => one.cost - other.cost)
      .slice(0, BEAM)
      .map((extension) => extend(extension, pitch));
  }
  const { positions, unassigned, cost } = beam[0] ?? start;
  return { positions, unassigned, cost };
}

function positionsOf(pitch: number, courses: readonly Course[]): Position[] {
  return courses.flatMap((course, string) => {
    const fret = pitch - course.pitch;
    if (!Number.isInteger(fret) || fret < 0 || fret > MOST_FRETS) return [];
    return { pitch, string, fret, partners: course.partners.map((partner) => partner + fret) };
  });
}

/** One note for each string, and no further apart than the hand can stretch. Open strings are free of that. */
function canAdd({ positions, low, high }: Arrangement, { string, fret }: Position): boolean {
  const isInReach = fret === 0 || Math.max(high, fret) - Math.min(low, fret) <= WIDEST_SPAN;
  return isInReach && positions.every((taken) => taken.string !== string);
}

/** `before`: where the same pitch was played in the chord before. */
function movementTo({ string, fret }: Position, before: Position | undefined): number {
  if (!before) return 0;
  return Math.abs(fret - before.fret) + STRING_CHANGE_COST * Math.abs(string - before.string);
}

function extend({ from, position, cost }: Extension, pitch: number): Arrangement {
  if (!position) return { ...from, unassigned: [...from.unassigned, pitch], cost };
  const { fret } = position;
  return {
    positions: [...from.positions, position],
    unassigned: from.unassigned,
    cost,
    low: fret > 0 ? Math.min(from.low, fret) : from.low,
    high: fret > 0 ? Math.max(from.high, fret) : from.high,
  };
}

/** Seconds; note times are computed on different ways. */
export const SAME_TIME = 1e-7;

export interface TimedNote {
  /** Seconds. */
  time: number;
  duration: number;
  track: number;
}

/** The notes of some tracks that sound at a moment. */
export function active<Note extends TimedNote>(
  notes: readonly Note[],
  time: number,
  tracks: readonly number[],
): Note[] {
  const moment = time + SAME_TIME;
  return notes.filter(
    (note) => tracks.includes(note.track) && note.time <= moment && note.time + note.duration > moment,
  );
}

/** Shared by the score view and the lessons. */
export const LessonInstruments = Object.freeze({ guitars, strings, fingering, wind, active, detectPitch });
