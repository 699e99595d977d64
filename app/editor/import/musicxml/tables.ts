/** What the words of MusicXML mean, in velocities, quarter notes and ABC. */
import { Refusal } from "../../languages/refusal";
import { type XmlNode, xmlNumber, xmlText } from "../../model/xml";

/** Velocities, of 127. */
export const DYNAMICS: ReadonlyMap<string, number> = new Map([
  ["pppp", 15],
  ["ppp", 25],
  ["pp", 38],
  ["p", 52],
  ["mp", 65],
  ["mf", 80],
  ["f", 96],
  ["ff", 112],
  ["fff", 122],
  ["ffff", 127],
  ["sfz", 112],
]);

/** Quarter notes. */
export const BEAT_UNITS: ReadonlyMap<string, number> = new Map([
  ["whole", 4],
  ["half", 2],
  ["quarter", 1],
  ["eighth", 1 / 2],
  ["16th", 1 / 4],
  ["32nd", 1 / 8],
  ["64th", 1 / 16],
]);

/** Names of ABC decorations, in the order in which a note carries them. */
export const DECORATIONS: ReadonlyMap<string, string> = new Map([
  ["staccato", "staccato"],
  ["tenuto", "tenuto"],
  ["accent", "accent"],
  ["fermata", "fermata"],
  ["trill-mark", "trill"],
  ["mordent", "lowermordent"],
  ["inverted-mordent", "uppermordent"],
  ["up-bow", "upbow"],
  ["down-bow", "downbow"],
]);

/** What the file may hold and the text won't. */
export const NOT_CONVERTED = [
  "pedal",
  "wedge",
  "octave-shift",
  "glissando",
  "slide",
  "tremolo",
  "arpeggiate",
  "harmony",
  "scordatura",
  "measure-style",
  "figured-bass",
  "segno",
  "coda",
  "da capo",
] as const;

/** Of a `<sound>`, by attribute: the jump may be written as words, without a sign of its own. */
export const JUMPS = [
  ["segno", "segno"],
  ["dalsegno", "segno"],
  ["coda", "coda"],
  ["tocoda", "coda"],
  ["dacapo", "da capo"],
] as const;

/** From seven flats to seven sharps. */
const MAJOR_KEYS = ["Cb", "Gb", "Db", "Ab", "Eb", "Bb", "F", "C", "G", "D", "A", "E", "B", "F#", "C#"];
const MINOR_KEYS = ["Ab", "Eb", "Bb", "F", "C", "G", "D", "A", "E", "B", "F#", "C#", "G#", "D#", "A#"];

/** The value of a `K:` field. Modes other than minor are written as the major key with the same signs. */
export function fifthsToKey(fifths: number, mode = "major"): string {
  const isMinor = mode === "minor";
  const key = (isMinor ? MINOR_KEYS : MAJOR_KEYS)[fifths + 7];
  if (!key) throw new Refusal("Key signature outside supported ±7 fifths");
  return isMinor ? `${key}min` : key;
}

/** The value of an ABC `clef=`. */
export function clefName(clef: XmlNode): string {
  const sign = xmlText(clef, "sign", "G");
  const line = xmlText(clef, "line", sign === "F" ? "4" : "2");
  const octave = Math.sign(xmlNumber(clef, "clef-octave-change", 0, { min: -2, max: 2 }));
  return signName(sign, line) + (octave === 0 ? "" : octave > 0 ? "+8" : "-8");
}

function signName(sign: string, line: string): string {
  switch (sign) {
    case "F":
      return "bass";
    case "C":
      return line === "4" ? "tenor" : "alto";
    case "percussion":
      return "perc";
    default:
      return "treble";
  }
}
