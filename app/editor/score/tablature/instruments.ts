/**
 * Facts of instruments for tablatures and lessons: open strings, playable positions of a chord, tone holes, what sounds
 * at a moment, and the pitch that a microphone hears. Pitches are MIDI numbers; strings count from the lowest, 0.
 */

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

// ---------------------------------------------------------------- wind instruments

export interface WindFingering {
  /** From the mouthpiece down: 0 open, 1 half covered, 2 closed. */
  holes: number[];
  /** 1 is the fundamental one. */
  register: number;
  /** 0 when the end of the pipe is open, else it is partly covered. */
  bell: number;
}

/** The thumb hole first; each row is a semitone higher. */
const RECORDER = {
  lowest: 72,
  rows:
    "22222222 22222221 22222220 22222210 22222200 22220220 22202220 22220000 22202210 22200000 " +
    "22022010 22000000 20200000 02200000 00200000",
};

/** The same holes sound an octave higher when blown harder. */
const WHISTLE = {
  lowest: 74,
  rows: "222222 222221 222220 222210 222200 222000 221000 220000 210000 200000 022000 000000",
  highest: 97,
};
/** The octave speaks better with the top hole open. */
const WHISTLE_OCTAVE = { pitch: 86, holes: "022222" };

/** Three holes, then the end of the pipe, then the register above the second one. */
const PIPES: Readonly<Record<string, { lowest: number; rows: string }>> = {
  galoubet: {
    lowest: 76,
    rows:
      "22210 22200 22100 22000 21000 20000 10000 00000 22201 22101 22001 21001 20001 22202 00002 22002 " +
      "21002 20002 10202 00202 22203 22103 22003",
  },
  tabor: {
    lowest: 71,
    rows:
      "22210 22200 22100 22000 20200 20000 00000 22211 22201 22101 22001 21001 20001 22202 22102 22002 " +
      "21002 20202 00202 22002 22203 22103 00203",
  },
  txistu: {
    lowest: 71,
    rows:
      "22210 22200 22100 22000 20000 02200 00200 22210 22201 22101 22001 20001 02001 22202 22102 22002 " +
      "20002 22203 00203 22213 22203 22103 22003",
  },
};

const row = (rows: string, index: number) => rows.split(" ")[index];
const digits = (text: string) => [...text].map(Number);

/** Nothing for a pitch out of range, or an unknown instrument. */
export function wind(instrument: string, pitch: number, transposition = 0): WindFingering | undefined {
  const sounding = pitch - transposition;
  if (!Number.isInteger(sounding)) return undefined;
  if (instrument === "recorder") {
    const holes = row(RECORDER.rows, sounding - RECORDER.lowest);
    return holes ? { holes: digits(holes), register: 1, bell: 0 } : undefined;
  }
  if (instrument === "whistle") return whistle(sounding);
  const pipe = Object.hasOwn(PIPES, instrument) ? PIPES[instrument] : undefined;
  const found = pipe && row(pipe.rows, sounding - pipe.lowest);
  if (!found) return undefined;
  const [bell = 0, register = 0] = digits(found.slice(3));
  return { holes: digits(found.slice(0, 3)), register: register + 2, bell };
}

function whistle(pitch: number): WindFingering | undefined {
  if (pitch < WHISTLE.lowest || pitch > WHISTLE.highest) return undefined;
  const step = pitch - WHISTLE.lowest;
  const holes = pitch === WHISTLE_OCTAVE.pitch ? WHISTLE_OCTAVE.holes : (row(WHISTLE.rows, step % 12) ?? "");
  return { holes: digits(holes), register: 1 + Math.floor(step / 12), bell: 0 };
}

// ---------------------------------------------------------------- sound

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

const LOWEST_FREQUENCY = 25;
const HIGHEST_FREQUENCY = 2500;
/** Root mean square below which a block counts as silence. */
const SILENCE = 0.01;
/** How alike the wave must be one period later; 1 is the same. */
const CLEAR = 0.9;
/** Whole multiples of the period are about as good, so the first peak this near to the clearest one counts. */
const AS_GOOD = 0.95;

/** The fundamental frequency in Hz of a block of samples from -1 to 1; nothing when none is clear. */
export function detectPitch(
  samples: ArrayLike<number>,
  sampleRate: number,
): { frequency: number } | undefined {
  const wave = withoutOffset(samples);
  const power = wave.reduce((sum, sample) => sum + sample * sample, 0) / wave.length;
  if (!(Math.sqrt(power) >= SILENCE)) return undefined;

  const longest = Math.min(Math.ceil(sampleRate / LOWEST_FREQUENCY), wave.length >> 1);
  const shortest = Math.floor(sampleRate / HIGHEST_FREQUENCY);
  const likeness = likenessByLag(wave, longest + 1);
  const peaks = peaksBehindFall(likeness).filter((lag) => lag >= shortest && lag <= longest);
  const clearest = Math.max(...peaks.map((lag) => likeness[lag] ?? 0));
  const period = peaks.find((lag) => (likeness[lag] ?? 0) >= Math.max(CLEAR, AS_GOOD * clearest));
  return period === undefined ? undefined : { frequency: sampleRate / topBetween(likeness, period) };
}

/** Cheap microphones don't rest at 0. */
function withoutOffset(samples: ArrayLike<number>): Float64Array {
  const wave = Float64Array.from(samples);
  const mean = wave.reduce((sum, sample) => sum + sample, 0) / wave.length;
  return wave.map((sample) => sample - mean);
}

/** 1 where the wave repeats after so many samples, 0 where it has nothing in common with itself. */
function likenessByLag(wave: Float64Array, longest: number): number[] {
  let energy = 2 * wave.reduce((sum, sample) => sum + sample * sample, 0);
  return Array.from({ length: longest + 1 }, (_, lag) => {
    if (lag > 0) energy -= (wave[lag - 1] ?? 0) ** 2 + (wave[wave.length - lag] ?? 0) ** 2;
    let product = 0;
    for (let index = lag; index < wave.length; index++) {
      product += (wave[index] ?? 0) * (wave[index - lag] ?? 0);
    }
    return energy > 0 ? (2 * product) / energy : 0;
  });
}

/** Lags at which the wave is like itself again, after it has first become unlike. */
function peaksBehindFall(likeness: readonly number[]): number[] {
  const fall = likeness.findIndex((value) => value < 0);
  if (fall < 0) return [];
  return likeness.flatMap((value, lag) => {
    const isPeak = lag > fall && value > (likeness[lag - 1] ?? 0) && value >= (likeness[lag + 1] ?? 0);
    return isPeak ? [lag] : [];
  });
}

/** The true top of a peak lies between samples: that of the parabola through the three highest. */
function topBetween(values: readonly number[], peak: number): number {
  const [before = 0, top = 0, after = 0] = values.slice(peak - 1, peak + 2);
  const curve = before - 2 * top + after;
  return curve === 0 ? peak : peak + (before - after) / (2 * curve);
}

/** Shared by the score view and the lessons. */
export const LessonInstruments = Object.freeze({ guitars, strings, fingering, wind, active, detectPitch });
