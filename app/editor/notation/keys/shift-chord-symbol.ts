/** Chord symbols moved by semitones. */

const SHARP_NAMES = ["C", "C♯", "D", "D♯", "E", "F", "F♯", "G", "G♯", "A", "A♯", "B"];
const FLAT_NAMES = ["C", "D♭", "D", "E♭", "E", "F", "G♭", "G", "A♭", "A", "B♭", "B"];
const PLAIN_SHARP_NAMES = SHARP_NAMES.map((name) => name.replace("♯", "#"));
const PLAIN_FLAT_NAMES = FLAT_NAMES.map((name) => name.replace("♭", "b"));
const ALL_NAMES = [SHARP_NAMES, FLAT_NAMES, PLAIN_SHARP_NAMES, PLAIN_FLAT_NAMES];

/**
 * Root, quality, slash, bass and whatever follows. Folk tunes often have a small letter for the bass, with "#" or "+" for
 * a sharp: "D/f+". "C/add9" has none.
 */
const CHORD = /^([A-G][b#♭♯]?)([^/]*)(\/?)([A-G][b#♭♯]?|[a-g][b#♭♯+]?(?![a-z]))?(.*)$/s;

function rootSemitone(root: string): number | undefined {
  const names = ALL_NAMES.find((table) => table.includes(root));
  return names?.indexOf(root);
}

/** A text that is no chord comes back unchanged, and so do chords on Cb, Fb, E# and B#. */
export function transposeChordName(
  chord: string,
  semitones: number | undefined,
  preferFlats = false,
  plainSigns = false,
): string {
  const steps = (((semitones ?? 0) % 12) + 12) % 12;
  const [, root, quality, slash, bass, rest] = CHORD.exec(chord) ?? [];
  if (steps === 0 || root === undefined) return chord;
  const names = preferFlats
    ? plainSigns
      ? PLAIN_FLAT_NAMES
      : FLAT_NAMES
    : plainSigns
      ? PLAIN_SHARP_NAMES
      : SHARP_NAMES;
  const moved = (name: string) => {
    const letter = name.charAt(0);
    const semitone = rootSemitone(letter.toUpperCase() + name.slice(1).replace("+", "#"));
    const newName = semitone === undefined ? undefined : names[(semitone + steps) % 12];
    return letter === letter.toLowerCase() ? newName?.toLowerCase() : newName;
  };
  const newRoot = moved(root);
  if (newRoot === undefined) return chord;
  return `${newRoot}${quality}${slash}${bass ? (moved(bass) ?? bass) : ""}${rest}`;
}

/** What the parser state says about the display transposition of chord symbols. */
export interface ChordDisplay {
  localTranspose?: number | undefined;
  localTransposePreferFlats?: boolean | undefined;
  /** Keep plain "#" and "b". */
  freegchord: boolean;
}

/** The chord symbol to show under the transposition in force. */
export function chordName(display: ChordDisplay, chord: string): string {
  const { localTranspose, localTransposePreferFlats, freegchord } = display;
  return transposeChordName(chord, localTranspose, localTransposePreferFlats, freegchord);
}
