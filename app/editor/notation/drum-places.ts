/** Where readers look for the drums of a kit, and for other percussion, on a staff of five lines. */
import { stepOf } from "./keys/note-name-table";

export interface DrumPlace {
  /** Staff position; the bottom line is 2. */
  verticalPos: number;
  /** Style of the note head. */
  head: string;
}

/** From the top of the staff: the treble clef's note at the place, the head, and the MIDI keys of what is struck. */
const PLACES: readonly (readonly [note: string, head: string, keys: readonly number[]])[] = [
  ["b", "x", [52, 55]],
  ["b", "triangle", [54]],
  ["a", "x", [49, 57, 80]],
  ["a", "triangle", [81]],
  ["a", "harmonic", [84]],
  ["g", "x", [42, 83]],
  ["g", "circled", [46]],
  ["g", "triangle", [71, 72]],
  ["f", "note", [50]],
  ["f", "x", [51, 59, 75, 85]],
  ["f", "harmonic", [53]],
  ["e", "note", [48, 60, 63, 65, 79]],
  ["e", "x", [28, 30, 33, 62, 78]],
  ["e", "triangle", [34, 56, 67, 76]],
  ["e", "harmonic", [27, 29]],
  ["d", "note", [47]],
  ["d", "x", [58, 69, 70, 82]],
  ["c", "note", [38, 40]],
  ["c", "x", [31, 32, 37]],
  ["c", "triangle", [39]],
  ["B", "note", [45, 61, 64, 66]],
  ["B", "x", [73, 74]],
  ["B", "triangle", [68, 77]],
  ["A", "note", [43, 86, 87]],
  ["G", "note", [41]],
  ["F", "note", [36]],
  ["E", "note", [35]],
  ["D", "x", [44]],
];

const DRUMS = new Map<number, DrumPlace>(
  PLACES.flatMap(([note, head, keys]) => keys.map((key) => [key, { verticalPos: stepOf(note), head }])),
);

/** Nothing for a sound that has no usual place. */
export const drumPlace = (midi: number): DrumPlace | undefined => DRUMS.get(midi);
