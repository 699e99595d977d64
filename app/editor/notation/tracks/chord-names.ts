/** Reads chord symbols such as "Bbm7/F" as the notes of an accompaniment. */

/** Semitones above the root, by what stands behind the root in the symbol. */
const INTERVALS = {
  "0 3 6": "dim ° ˚",
  "0 3 6 9": "dim7 °7 ˚7",
  "0 3 6 10": "ø7 m7(b5) m7b5 m7♭5 -7(b5) -7b5",
  "0 4 6 10": "7b5 7(b5) 7♭5",
  "0 4 6 10 13": "7(b9,b5) 7b9,b5",
  "0 4 6 10 15": "7(#9,b5) 7#9b5",
  "0 4 6 11": "maj7(b5) maj7b5",
  "0 4 6 10 14 21": "13(b5) 13b5",
  "0 3 7": "m -",
  "0 3 7 9": "m6 -6",
  "0 3 7 10": "m7 -7",
  "0 3 7 8": "-(b6) -b6",
  "0 3 7 9 14": "-6/9",
  "0 3 7 10 13": "-7(b9) -7b9",
  "0 3 7 11": "-maj7",
  "0 3 7 11 13": "-9+7",
  "0 3 7 11 14 17": "-11 m11",
  "0 3 7 11 14": "-maj9 -∆9 mM9",
  "0 4 7": "M",
  "0 4 7 9": "6",
  "0 4 7 9 14": "6/9 6add9 69",
  "0 4 7 10": "7",
  "0 4 7 10 14": "9",
  "0 7 10 14 17": "11",
  "0 4 7 10 14 21": "13 (13) 7(9,13)",
  "0 4 7 10 13": "7b9 7♭9 7(b9)",
  "0 4 7 10 15": "7(#9) 7#9",
  "0 4 7 10 15 20": "7(#9,b13)",
  "0 4 7 10 14 18": "7(#11) 7#11 9(#11) 9#11",
  "0 4 7 10 20": "7(b13) 7b13",
  "0 4 7 10 18 21": "13(#11) 13#11",
  "0 4 7 11": "maj7 ∆7 Δ7",
  "0 4 7 11 14": "maj9 maj7(9)",
  "0 4 7 11 17": "maj7(11)",
  "0 4 7 11 18": "maj7(#11)",
  "0 4 7 14 21": "maj7(13)",
  "0 4 7 11 14 21": "maj7(9,13)",
  "0 5 7 10": "7sus4",
  "0 3 7 10 17": "m7sus4",
  "0 5 7": "sus4",
  "0 2 7": "sus2",
  "0 2 7 10": "7sus2",
  "0 5 7 10 14": "9sus4",
  "0 5 7 10 14 21": "13sus4",
  "0 4 8 10": "aug7 +7 7#5 7♯5 7+5 7(#5)",
  "0 4 8": "+",
  "0 4 8 10 14": "9#5 9♯5 9+5 9(#5)",
  "0 3 8 10": "-7(#5) -7#5",
  "0 4 8 10 13": "7(b9,#5) 7b9#5",
  "0 4 8 11": "maj7(#5) maj7#5",
  "0 4 8 11 18": "maj7(#5,#11) maj7#5#11",
  "0 4 8 10 14 21": "13(#5) 13#5",
  "0 7": "5",
  "0 7 12": "5(8) 5add8",
};

/**
 * Splits both sides at spaces, so one row serves several spellings: "m7" and "-7" both lead to [0,
 * 3, 7, 10]. A Map finds nothing under inherited names such as "constructor", which an object
 * lookup would.
 */
export const chordIntervals: ReadonlyMap<string, readonly number[]> = new Map(
  Object.entries(INTERVALS).flatMap(([intervals, qualities]) =>
    qualities.split(" ").map((quality) => [quality, intervals.split(" ").map(Number)]),
  ),
);
const MAJOR = [0, 4, 7];
const MINOR = [0, 3, 7];

/** The bass note of each root. */
export const basses: ReadonlyMap<string, number> = new Map([
  ["A", 33],
  ["B", 35],
  ["C", 36],
  ["D", 38],
  ["E", 40],
  ["F", 41],
  ["G", 43],
]);
/**
 * This and the highest bass span exactly twelve semitones, so a folded pitch has one place only.
 */
const LOWEST_BASS = 33;
const HIGHEST_BASS = 44;

/** Symbols that silence the accompaniment, in lower case. */
export const breakSynonyms: readonly string[] = ["break", "(break)", "no chord", "n.c.", "tacet"];

/** MIDI pitches. A silenced measure has a chord without any. */
export interface Chord {
  /** The main and the alternate bass. */
  boom?: number;
  boom2?: number;
  /** Lowest first. */
  chick: readonly number[];
}

export interface ChordPlacement {
  transpose?: number;
  bassOctaveShift?: number;
  chordOctaveShift?: number;
}

/** Nothing for a text that names no chord. */
export function interpretChord(name: string, placement: ChordPlacement = {}): Chord | undefined {
  const { bassOctaveShift = 0, chordOctaveShift = 0 } = placement;
  // Without a match the defaults leave the root empty, which the lookup below refuses. One pair of
  // parentheses around the whole symbol is dropped first.
  const [, root = "", sign = "", rest = ""] =
    /^([A-G])([b♭#♯]?)(.*)$/s.exec(name.replace(/^\((.*)\)$/s, "$1")) ?? [];
  const written = basses.get(root);
  if (written === undefined) return undefined;
  const transpose = withinOctave(placement.transpose ?? 0);
  // The sign is added after folding, so A♭ without a transposition gives 32, one below the lowest
  // bass.
  const base = foldBass(written + transpose) + alteration(sign);
  // In "6/9" the stroke belongs to the quality.
  const [quality = "", slashBass = ""] = rest.split(/\/(?!9)/);
  const chick = chordNotes(base, quality, chordOctaveShift);
  const shift = 12 * bassOctaveShift;

  // What follows the stroke counts only when it begins with a capital root letter; otherwise the
  // chord keeps its own two basses.
  const other = basses.get(slashBass.charAt(0));
  if (other !== undefined) {
    // Not folded like the root, so the pitch may leave the usual bass range.
    const boom = other + alteration(slashBass.slice(1)) + transpose + shift;
    return { boom, boom2: boom, chick };
  }
  // The third chord tone is usually the fifth. The bare "5" has only two tones, hence the default
  // of seven semitones.
  const [first = 0, , third = first + 7] = chick;
  // Puts the alternate bass an octave below that tone. For B♭dim it is 34 - 5 + (6 - 7) = 28. Only
  // a difference within the chord is used, so chordOctaveShift cancels out.
  return { boom: base + shift, boom2: base + shift - 5 + (third - first - 7), chick };
}

export function chordNotes(base: number, quality: string, octaveShift = 0): number[] {
  // An unknown quality still sounds: minor behind "-" or an "m" that doesn't begin "ma", major
  // otherwise. "m-something" is minor, "Maj" and an empty quality are major.
  const intervals = chordIntervals.get(quality) ?? (/^(-|m(?!a))/.test(quality) ? MINOR : MAJOR);
  return intervals.map((interval) => base + 12 + 12 * octaveShift + interval);
}

function alteration(sign: string): number {
  if (sign === "#" || sign === "♯") return 1;
  return sign === "b" || sign === "♭" ? -1 : 0;
}

/** The same transposition without its octaves, at most 8 semitones either way. */
function withinOctave(transpose: number): number {
  const distance = Math.abs(transpose);
  // 14 becomes 2, and 10 becomes -2, as two semitones down are nearer than ten up.
  return distance <= 8 ? transpose : Math.sign(transpose) * (((distance + 3) % 12) - 3);
}

/**
 * One octave is enough: the roots lie between 33 and 43 and move by 8 at most, which gives 25 to
 * 51.
 */
function foldBass(bass: number): number {
  return bass < LOWEST_BASS ? bass + 12 : bass > HIGHEST_BASS ? bass - 12 : bass;
}
