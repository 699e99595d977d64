/** Chord symbols and annotations around a note or bar line. */
import type { BarElement, ChordRecord, NoteElement } from "../../elements";
import { MIDDLE_LINE, STEP } from "../constants";
import { RelativeElement, type ScoreElement } from "../elements/element";
import type { Measurer } from "../types";

/** Parts root, quality and bass of a jazz chord; the text drawing raises and lowers what follows it. */
const CHORD_SEPARATOR = "\u0003";

/** Pixels taken on each side of a note. */
export interface SideRoom {
  roomTaken: number;
  roomTakenRight: number;
}

/** How chord letters are shown. */
export interface ChordSpelling {
  jazzchords: boolean;
  germanAlphabet: boolean;
}

/** Returns the room on both sides once the texts are placed. */
export function buildChordSymbols(
  measurer: Measurer,
  element: ScoreElement,
  source: NoteElement | BarElement,
  { roomTaken, roomTakenRight }: SideRoom,
  headWidth: number,
  { jazzchords, germanAlphabet }: ChordSpelling,
): SideRoom {
  const room = { roomTaken, roomTakenRight };
  const heads = source.el_type === "note" ? source : undefined;
  // A bar line has no heads: its texts stand on the middle line.
  const middle = heads?.averagepitch ?? MIDDLE_LINE;
  const lowest = heads?.minpitch ?? MIDDLE_LINE;
  const chordPosition = source.positioning?.chordPosition;

  for (const chord of source.chord ?? []) {
    const isSymbol = !isAnnotation(chord);
    if (isSymbol && chordPosition === "hidden") continue;
    const font = isSymbol ? "gchordfont" : "annotationfont";
    const klass = isSymbol ? "ravix-chord" : "ravix-annotation";
    const dim = measurer.attr(font, klass);

    for (const written of textLines(chord)) {
      const text = isSymbol ? germanChordLetters(written, jazzchords, germanAlphabet) : written;
      const size = measurer.calc(text, font);
      const { width } = size;
      const height = size.height / STEP;
      switch (isSymbol ? "symbol" : (chord.position ?? "relative")) {
        case "left":
          room.roomTaken += width + 7;
          element.addExtra(
            new RelativeElement(text, -room.roomTaken, width + 4, middle, {
              type: "text",
              position: "left",
              height,
              dim,
            }),
          );
          break;
        case "right":
          room.roomTakenRight += 4;
          element.addRight(
            new RelativeElement(text, room.roomTakenRight, width + 4, middle, {
              type: "text",
              position: "right",
              height,
              dim,
            }),
          );
          break;
        case "above":
        case "below":
          element.addRight(
            new RelativeElement(text, 0, 0, undefined, {
              type: "text",
              position: chord.position === "below" ? "below" : "above",
              height,
              dim,
              realWidth: width,
            }),
          );
          break;
        case "symbol":
          element.addCentered(
            new RelativeElement(text, headWidth / 2, width, undefined, {
              type: "chord",
              position: chordPosition === "below" ? "below" : "above",
              height,
              dim,
              realWidth: width,
            }),
          );
          break;
        default: {
          const { x, y } = chord.rel_position ?? { x: 0, y: 0 };
          element.addRight(
            new RelativeElement(text, x, 0, lowest + 3 + y / STEP, {
              type: "text",
              position: "relative",
              height,
              dim,
            }),
          );
        }
      }
    }
  }
  return room;
}

function isAnnotation(chord: ChordRecord): boolean {
  return (chord.position !== undefined && chord.position !== "default") || chord.rel_position !== undefined;
}

/** The last line first: lanes are filled outward from the staff. */
function textLines({ name }: ChordRecord): string[] {
  const pieces = typeof name === "string" ? [name] : name.map((piece) => piece.text);
  return pieces.flatMap((piece) => piece.split("\n").reverse());
}

/** Root, quality and bass. A "/" without a bass letter, as in C6/9, belongs to the quality. */
const CHORD = /^([A-G][♯♭]?)?((?:(?!\/[A-G]).)*)(?:\/([A-G][#b♯♭]?))?/;

const GERMAN_NOTES: Record<string, string> = { B: "H", "B#": "H#", "B♯": "H♯", Bb: "B", "B♭": "B" };

/** Spells each line of a chord symbol for the reader, and parts it for the jazz form. */
export function germanChordLetters(text: string, jazzchords: boolean, germanAlphabet: boolean): string {
  const spell = (note: string) => (germanAlphabet ? (GERMAN_NOTES[note] ?? note) : note);
  return text
    .split("\n")
    .map((line) => {
      const [, root = "", quality = "", bass] = CHORD.exec(line) ?? [];
      const parts = [spell(root), quality, bass ? `/${spell(bass)}` : ""];
      return parts.join(jazzchords ? CHORD_SEPARATOR : "");
    })
    .join("\n");
}
