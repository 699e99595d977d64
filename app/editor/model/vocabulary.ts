/** The words and colours that all views share: instruments, note names, dynamics, tracks. */
import type { EnglishText } from "../languages/translations";
import { clamp, type MidiPitch } from "./units";

/** General MIDI instruments by program number. */
export const GM_PROGRAMS = [
  "Acoustic Grand Piano",
  "Bright Acoustic Piano",
  "Electric Grand Piano",
  "Honky-tonk Piano",
  "Electric Piano 1",
  "Electric Piano 2",
  "Harpsichord",
  "Clavinet",
  "Celesta",
  "Glockenspiel",
  "Music Box",
  "Vibraphone",
  "Marimba",
  "Xylophone",
  "Tubular Bells",
  "Dulcimer",
  "Drawbar Organ",
  "Percussive Organ",
  "Rock Organ",
  "Church Organ",
  "Reed Organ",
  "Accordion",
  "Harmonica",
  "Tango Accordion",
  "Acoustic Guitar (nylon)",
  "Acoustic Guitar (steel)",
  "Electric Guitar (jazz)",
  "Electric Guitar (clean)",
  "Electric Guitar (muted)",
  "Overdriven Guitar",
  "Distortion Guitar",
  "Guitar Harmonics",
  "Acoustic Bass",
  "Electric Bass (finger)",
  "Electric Bass (pick)",
  "Fretless Bass",
  "Slap Bass 1",
  "Slap Bass 2",
  "Synth Bass 1",
  "Synth Bass 2",
  "Violin",
  "Viola",
  "Cello",
  "Contrabass",
  "Tremolo Strings",
  "Pizzicato Strings",
  "Orchestral Harp",
  "Timpani",
  "String Ensemble 1",
  "String Ensemble 2",
  "SynthStrings 1",
  "SynthStrings 2",
  "Choir Aahs",
  "Voice Oohs",
  "Synth Voice",
  "Orchestra Hit",
  "Trumpet",
  "Trombone",
  "Tuba",
  "Muted Trumpet",
  "French Horn",
  "Brass Section",
  "SynthBrass 1",
  "SynthBrass 2",
  "Soprano Sax",
  "Alto Sax",
  "Tenor Sax",
  "Baritone Sax",
  "Oboe",
  "English Horn",
  "Bassoon",
  "Clarinet",
  "Piccolo",
  "Flute",
  "Recorder",
  "Pan Flute",
  "Blown Bottle",
  "Shakuhachi",
  "Whistle",
  "Ocarina",
  "Lead 1 (square)",
  "Lead 2 (sawtooth)",
  "Lead 3 (calliope)",
  "Lead 4 (chiff)",
  "Lead 5 (charang)",
  "Lead 6 (voice)",
  "Lead 7 (fifths)",
  "Lead 8 (bass+lead)",
  "Pad 1 (new age)",
  "Pad 2 (warm)",
  "Pad 3 (polysynth)",
  "Pad 4 (choir)",
  "Pad 5 (bowed)",
  "Pad 6 (metallic)",
  "Pad 7 (halo)",
  "Pad 8 (sweep)",
  "FX 1 (rain)",
  "FX 2 (soundtrack)",
  "FX 3 (crystal)",
  "FX 4 (atmosphere)",
  "FX 5 (brightness)",
  "FX 6 (goblins)",
  "FX 7 (echoes)",
  "FX 8 (sci-fi)",
  "Sitar",
  "Banjo",
  "Shamisen",
  "Koto",
  "Kalimba",
  "Bag pipe",
  "Fiddle",
  "Shanai",
  "Tinkle Bell",
  "Agogo",
  "Steel Drums",
  "Woodblock",
  "Taiko Drum",
  "Melodic Tom",
  "Synth Drum",
  "Reverse Cymbal",
  "Guitar Fret Noise",
  "Breath Noise",
  "Seashore",
  "Bird Tweet",
  "Telephone Ring",
  "Helicopter",
  "Applause",
  "Gunshot",
] as const;

/** These are shown without General MIDI's capitals. */
const SHOWN_NAMES = {
  "Music Box": "Music box",
  "Tubular Bells": "Tubular bells",
  "Tango Accordion": "Tango accordion",
  "Orchestral Harp": "Orchestral harp",
  "Orchestra Hit": "Orchestra hit",
  "French Horn": "French horn",
  "Soprano Sax": "Soprano sax",
  "Alto Sax": "Alto sax",
  "Tenor Sax": "Tenor sax",
  "Baritone Sax": "Baritone sax",
  "English Horn": "English horn",
  "Pan Flute": "Pan flute",
  "Blown Bottle": "Blown bottle",
  "Tinkle Bell": "Tinkle bell",
  "Steel Drums": "Steel drums",
  "Taiko Drum": "Taiko drum",
  "Melodic Tom": "Melodic tom",
  "Synth Drum": "Synth drum",
  "Reverse Cymbal": "Reverse cymbal",
  "Guitar Fret Noise": "Guitar fret noise",
  "Breath Noise": "Breath noise",
  "Bird Tweet": "Bird tweet",
  "Telephone Ring": "Telephone ring",
} as const satisfies Partial<Record<ProgramName, EnglishText>>;

/**
 * Union of the literal names above, which `as const` keeps from widening to string. Through it the
 * `satisfies` on SHOWN_NAMES rejects a key that is not exactly a General MIDI name.
 */
type ProgramName = (typeof GM_PROGRAMS)[number];

/**
 * As a type guard it narrows both ways: a renamed program may index SHOWN_NAMES, and for the
 * others the compiler knows that the name itself has to be an EnglishText.
 */
const isRenamed = (name: ProgramName): name is keyof typeof SHOWN_NAMES => name in SHOWN_NAMES;

/** What the editor calls a program. */
export function instrumentName(program: number): EnglishText {
  // A number outside 0 to 127, such as -1 or 128, finds no entry and falls back to the first
  // piano, so callers get a name in any case.
  const name = GM_PROGRAMS[program] ?? GM_PROGRAMS[0];
  // Program 10 is "Music Box" in the table and comes out as "Music box"; program 40, "Violin", has
  // no entry in SHOWN_NAMES and passes unchanged.
  return isRenamed(name) ? SHOWN_NAMES[name] : name;
}

/**
 * The index is the number of semitones above C, which midiName takes from the pitch modulo 12, so
 * the order must stay. Black keys have sharps only: 61 is "C#", never a flat.
 */
export const TK_NOTE_NAMES = ["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"] as const;

/** Dynamics from soft to loud, with the MIDI velocity that each stands for. */
export const VEL_CATEGORIES = [
  { name: "pp", val: 24 },
  { name: "p", val: 48 },
  { name: "mp", val: 64 },
  { name: "mf", val: 83 },
  { name: "f", val: 100 },
  { name: "ff", val: 118 },
] as const;

/**
 * Taken from the table, so that a dynamic added there joins the type, and DYNAMIC_FLOORS can name
 * no dynamic that the table lacks.
 */
export type DynamicName = (typeof VEL_CATEGORIES)[number]["name"];

/** Tracks take these in turn. */
export const PR_TRACK_COLORS = [
  "#3498db",
  "#e67e22",
  "#27ae60",
  "#8e44ad",
  "#c0392b",
  "#16a085",
  "#d81b60",
  "#f39c12",
  "#34495e",
  "#00897b",
  "#7f8c8d",
  "#2c3e50",
] as const;

/**
 * Counts from 0 and starts over when the twelve colours are used up: track 12 looks like track 0,
 * and track 13 like track 1.
 */
export function trackColor(index: number): string {
  // The remainder of a negative index is not positive, so -1 finds nothing and gets the first
  // colour.
  return PR_TRACK_COLORS[index % PR_TRACK_COLORS.length] ?? PR_TRACK_COLORS[0];
}

/** "C4" for 60. `names` are those of the twelve keys of an octave. */
export function midiName(midi: MidiPitch, names: readonly string[] = TK_NOTE_NAMES): string {
  // The remainder in JavaScript keeps the sign, hence the second one: for -1 it makes -1 + 12 =
  // 11, "B", and the octave is floor(-1 / 12) - 1 = -2. The pitch must be whole, since 60.5 would
  // look up place 0.5 and find no name; tkNoteName rounds before it calls this.
  return `${names[((midi % 12) + 12) % 12]}${Math.floor(midi / 12) - 1}`;
}

/** Of the nearest key on the keyboard. */
export const tkNoteName = (pitch: MidiPitch) => midiName(clamp(Math.round(pitch), 0, 127));

/** Of a note that names none. */
export const DEFAULT_VELOCITY = 0.8;

/** Lowest MIDI velocity of each dynamic above "pp". */
const DYNAMIC_FLOORS: readonly (readonly [number, DynamicName])[] = [
  [109, "ff"],
  [92, "f"],
  [74, "mf"],
  [56, "mp"],
  [36, "p"],
];

/** `velocity` runs from 0 to 1; an explicit 0 is silence, not a missing value. */
export function velocityToDynamic(velocity = DEFAULT_VELOCITY): DynamicName {
  // Brings the velocity to the MIDI scale of the floors: the default 0.8 gives 101.6, rounded to
  // 102. The default steps in for undefined only, so 0 stays 0 and ends as "pp".
  const midi = Math.round(velocity * 127);
  // The first floor that is low enough wins, so the list must run from loud to soft. 102 misses
  // 109 but reaches 92 and is "f"; below 36 nothing matches. Each floor lies halfway between two
  // neighbours in VEL_CATEGORIES, rounded up, as 92 does between 83 and 100; a change to one table
  // calls for the other.
  return DYNAMIC_FLOORS.find(([floor]) => midi >= floor)?.[1] ?? "pp";
}

/**
 * The same function under a second name, so the default and the floors hold for both.
 */
export const velocityToDynamicName = velocityToDynamic;
