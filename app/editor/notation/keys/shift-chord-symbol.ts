/** Chord symbols moved by semitones. */
import { LETTERS, letterOf, naturalSemitones, rootSemitones } from "../transpose/spelling";

const SHARP_NAMES = ["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"];
const FLAT_NAMES = ["C", "Db", "D", "Eb", "E", "F", "Gb", "G", "Ab", "A", "Bb", "B"];

/** A sign belongs to its letter, whatever follows: "Bb clarinet" has no B. */
const ROOT = "[A-G](?:[b#♭♯]|(?![b#♭♯]))";
const inAnyCase = (words: string) =>
  words.replace(/[a-z]/g, (letter) => `[${letter}${letter.toUpperCase()}]`);
const KIND_WORDS = inAnyCase(
  "m(?:in?|inor|oll?|aj?|ajor)?|dur|dim(?:inished)?|aug(?:mented)?|sus(?:pended)?|dom(?:inant)?|add|alt|no|omit" +
    "|(?:dor|phryg|lyd|mixolyd)(?:ian)?",
);
/** Folk tunes have "Gd" and "Ea" for diminished and augmented chords. */
const KIND_LETTERS = "[øØΔº]|[abdjo](?=\\d)|s(?=[24])|h7|(?<=[A-Gb#♭♯])[ado](?=[/)]| *$)";
/** Alone, these name notes. The chords are written out, so that they can move again. */
const NOTE_NAMES = new Map([
  ["Do", "Ddim"],
  ["Fa", "Faug"],
]);
/** No other letters stand right behind a root: "Fine" is no chord on F, and "D.C." none on D. */
const KIND = `(?:${KIND_WORDS}|${KIND_LETTERS})*(?!\\p{L}|\\. *\\p{L})`;
const DIRECTIONS = inAnyCase(
  "fine|(?:to )?coda|da capo|dc|ds|rit|rall|hold|let ring|strum|stop|break|tacet|drone|pedal|first|last",
);
/**
 * A single letter belongs to the word behind it: "A tempo", "Eb Alto", "B: Chorus". But "C maj7", "G Dm", "G or Em" and
 * "G Fine" begin with a chord.
 */
const WORD = `[ ):–-]+(?!(?:\\p{L}+ )?${ROOT}${KIND}|${KIND}|(?:${DIRECTIONS}|bass)\\b)\\p{L}{2}`;
/**
 * The names in a chord symbol: its root, its bass, and the roots of further chords. Folk tunes often have a small letter for
 * the bass, with "#" or "+" for a sharp: "D/f+". "C/add9" has none. The text of a tune writes line breaks as "\n".
 */
const NAMES = new RegExp(
  `(?<=^|\\\\n|[\\s(/,;|–-])${ROOT}(?=${KIND})(?!${WORD})|(?<=/)[a-g][b#♭♯+]?(?![a-z\\d])`,
  "gu",
);

/** None where one sign doesn't suffice. */
function nameOn(letter: number, semitone: number): string | undefined {
  const sign = ["b", "", "#"][(semitone - naturalSemitones(letter) + 13) % 12];
  return sign === undefined ? undefined : LETTERS.charAt(letter) + sign;
}

/**
 * Other texts stay as they are, also with a chord further on: "Clarinet (Bb)". Given how many letters the notes move, chords
 * go with them: G in A major is B♭ in C, though that key has no flats.
 */
export function transposeChordName(
  chord: string,
  semitones = 0,
  preferFlats = false,
  plainSigns = false,
  letters?: number,
): string {
  if (semitones % 12 === 0 || NOTE_NAMES.has(chord.trim()) || chord.search(NAMES) > 1) return chord;
  const transposed = chord.replace(NAMES, (name) => {
    const letter = name.charAt(0).toUpperCase();
    const root = letter + name.slice(1).replace(/[♯+]/, "#").replace("♭", "b");
    const semitone = ((((rootSemitones(root) ?? 0) + semitones) % 12) + 12) % 12;
    const spelled =
      letters === undefined ? undefined : nameOn(letterOf(LETTERS.indexOf(letter) + letters), semitone);
    const plain = spelled ?? (preferFlats ? FLAT_NAMES : SHARP_NAMES)[semitone] ?? "";
    const moved = plainSigns ? plain : plain.replace("#", "♯").replace("b", "♭");
    return name.startsWith(letter) ? moved : moved.toLowerCase();
  });
  return NOTE_NAMES.get(transposed.trim()) ?? transposed;
}

/** What the parser state says about the display transposition of chord symbols. */
export interface ChordDisplay {
  localTranspose?: number | undefined;
  localTransposePreferFlats?: boolean | undefined;
  localTransposeVerticalMovement?: number | undefined;
  /** Keep plain "#" and "b". */
  freegchord: boolean;
}

/** The chord symbol to show under the transposition in force. */
export function chordName(display: ChordDisplay, chord: string): string {
  const {
    localTranspose,
    localTransposePreferFlats,
    freegchord,
    localTransposeVerticalMovement: letters,
  } = display;
  return transposeChordName(chord, localTranspose, localTransposePreferFlats, freegchord, letters);
}
