/** The heads of a note or chord, with the stem and flag they share. */

import type { NoteElement, PitchRecord } from "../../elements";
import { MIDDLE_LINE } from "../constants";
import { RelativeElement, type ScoreElement } from "../elements/element";
import { countStrokes, roomForStrokes } from "../elements/strokes";
import { chartGlyph, type HeadStyle, headStyle } from "../glyphs/chart";
import { GlyphTable } from "../glyphs/table";
import type { StemDirection } from "../types";
import type { PitchHead } from "./curves";
import { buildNoteHead, roomForAccidental, spaceAt } from "./note-head";
import { type AddedSigns, asDrawn } from "./shared-accidentals";
import type { VoiceBuild } from "./voice-build";

const STEM_STEPS = 7;
/** Steps that two accidentals of one column keep between them. */
const ACCIDENTAL_CLEARANCE = 6;
/** Three and four flags need a longer stem. Shorter values have flags that grow outward. */
const LONG_STEMS: Record<number, number> = { 5: 8.5, 6: 10.5 };

/** What a written length looks like. */
export interface NoteValue {
  exponent: number;
  dots: number;
  /** Written with length 0: a quarter head without stem. */
  isTimeless: boolean;
}

export interface BuiltNote {
  /** The lowest head of a chord. */
  noteHead: RelativeElement | undefined;
  /** In written order. */
  heads: PitchHead[];
  dir?: StemDirection;
  headWidth: number;
  /** Pixels taken left of the note, and from its left edge to the right. */
  roomTaken: number;
  roomTakenRight: number;
  /** Pitches of the heads on the other side of the stem. */
  displaced?: { min: number; max: number };
}

export function addNoteToAbcElement(
  { tune, voice, carry, stemdir, addedSigns, sharedStems }: VoiceBuild,
  element: ScoreElement,
  source: NoteElement,
  { exponent, dots, isTimeless }: NoteValue,
  isStemless: boolean,
): BuiltNote {
  const pitches = source.pitches ?? [];
  const ascending = pitches.toSorted((a, b) => a.verticalPos - b.verticalPos);
  // Notes of other voices may share the stem.
  const { minpitch: lowest = MIDDLE_LINE, maxpitch: highest = MIDDLE_LINE } = source;
  const dir = stemdir ?? ((source.averagepitch ?? MIDDLE_LINE) < MIDDLE_LINE ? "up" : "down");
  const isUp = dir === "up";
  const { scale } = carry;

  const hasStem = exponent > 0 && !isTimeless;
  const flag = hasStem && !isStemless ? chartGlyph(isUp ? "uflags" : "dflags", exponent) : undefined;
  const strokes = roomForStrokes(countStrokes(source));
  const stemSteps = Math.max(
    (!isStemless && LONG_STEMS[exponent]) || STEM_STEPS,
    strokes && strokes + GlyphTable.symbolHeightInPitches(flag ?? ""),
  );
  const stemEnd = isUp
    ? Math.max(highest + stemSteps * scale, MIDDLE_LINE)
    : Math.min(lowest - stemSteps * scale, MIDDLE_LINE);
  const flagged = isUp ? ascending.at(-1) : ascending[0];

  const onStem = sharedStems.get(source)?.pitches ?? ascending;
  displaceSeconds(
    onStem.toSorted((a, b) => a.verticalPos - b.verticalPos),
    isUp,
  );
  const displaced = ascending.filter((pitch) => pitch.printer_shift).map((pitch) => pitch.verticalPos);
  const styleOf = (pitch: PitchRecord): HeadStyle =>
    headStyle(source.style) ??
    headStyle(pitch.drumHead) ??
    headStyle(voice.isPercussion ? tune.percmap?.[pitch.name]?.noteHead : undefined) ??
    headStyle(carry.style) ??
    "note";
  const glyphOf = (pitch: PitchRecord) => chartGlyph(styleOf(pitch), exponent);
  const headWidth = Math.max(
    0,
    ...pitches.map((pitch) => GlyphTable.getSymbolWidth(glyphOf(pitch) ?? "") * scale),
  );

  const roomOfHeads = displaced.length > 0 && !isUp ? headWidth : 0;
  let roomTaken = roomOfHeads;
  let roomTakenRight = 0;
  const dotPitches = dots > 0 ? spreadDots(ascending) : undefined;
  const signColumns = spreadAccidentals(ascending, addedSigns, scale);
  const built = new Map<PitchRecord, RelativeElement>();
  for (const pitch of ascending) {
    pitch.highestVert = isUp && hasStem ? stemEnd : pitch.verticalPos;
    const drawn = asDrawn(pitch, addedSigns);
    const roomInFront = roomOfHeads + (signColumns.get(pitch) ?? 0);
    const { notehead, accidentalshiftx, dotshiftx } = buildNoteHead(element, glyphOf(pitch), drawn, {
      dir,
      extrax: -roomInFront,
      flag: pitch === flagged ? flag : undefined,
      dot: dots,
      dotPitch: dotPitches?.get(pitch),
      dotshiftx: displaced.length > 0 && isUp ? headWidth : 0,
      scale,
      shouldExtendStem: !isStemless,
      stemSteps: stemSteps + (isUp ? highest - pitch.verticalPos : pitch.verticalPos - lowest),
    });
    roomTaken = Math.max(roomTaken, roomInFront + accidentalshiftx);
    roomTakenRight = Math.max(roomTakenRight, dotshiftx);
    if (!notehead) continue;
    notehead.lowestVert = !isUp && hasStem ? stemEnd : pitch.verticalPos;
    built.set(pitch, notehead);
  }

  const heads: PitchHead[] = [];
  for (const pitch of pitches) {
    const head = built.get(pitch);
    if (!head) continue;
    element.addHead(head);
    heads.push([pitch, head]);
  }
  if (hasStem && !isStemless) {
    const [base, side] = isUp ? [lowest, 1] : [highest, -1];
    // A slash is as high as a space and a half; the stem begins at its corner.
    const start = base + side * (flagged && styleOf(flagged) === "rhythm" ? 1 : 0.2);
    const options = { type: "stem", pitch2: stemEnd, linewidth: -0.6 * side } as const;
    element.addRight(new RelativeElement(null, isUp ? headWidth : 0, 0, start, options));
  }
  return {
    noteHead: ascending[0] && built.get(ascending[0]),
    heads,
    dir,
    headWidth,
    roomTaken,
    roomTakenRight,
    displaced:
      displaced.length > 0 ? { min: Math.min(...displaced), max: Math.max(...displaced) } : undefined,
  };
}

/** Two heads a step apart can't share one side of the stem. */
function displaceSeconds(ascending: readonly PitchRecord[], isUp: boolean): void {
  const fromStemBase = isUp ? ascending : ascending.toReversed();
  let neighbour: PitchRecord | undefined;
  for (const pitch of fromStemBase) {
    const distance = Math.abs(pitch.verticalPos - (neighbour?.verticalPos ?? Number.NaN));
    delete pitch.printer_shift;
    if (distance <= 1 && !neighbour?.printer_shift)
      pitch.printer_shift = distance === 0 ? "same" : "different";
    neighbour = pitch;
  }
}

/** Puts the accidentals of a chord into columns, and tells how far each column stands from the heads. */
function spreadAccidentals(
  ascending: readonly PitchRecord[],
  addedSigns: AddedSigns,
  scale: number,
): Map<PitchRecord, number> {
  const roomOf = (pitch: PitchRecord) => roomForAccidental(asDrawn(pitch, addedSigns), scale);
  const columns: PitchRecord[][] = [];
  for (const pitch of ascending) {
    if (roomOf(pitch) === 0) continue;
    const isFree = (column: readonly PitchRecord[]) =>
      column.every(({ verticalPos }) => pitch.verticalPos - verticalPos >= ACCIDENTAL_CLEARANCE);
    const column = columns.find(isFree);
    if (column) column.push(pitch);
    else columns.push([pitch]);
  }
  const places = new Map<PitchRecord, number>();
  let room = 0;
  for (const column of columns) {
    for (const pitch of column) places.set(pitch, room);
    room += Math.max(...column.map(roomOf));
  }
  return places;
}

/** Each head of a chord has a dot of its own: in its space, or for one on a line in the nearest that is free. */
function spreadDots(ascending: readonly PitchRecord[]): Map<PitchRecord, number> {
  const places = new Map<PitchRecord, number>();
  const isOnLine = ({ verticalPos }: PitchRecord) => spaceAt(verticalPos) !== verticalPos;
  for (const pitch of ascending) if (!isOnLine(pitch)) places.set(pitch, pitch.verticalPos);
  const taken = new Set(places.values());
  for (const pitch of ascending.toReversed().filter(isOnLine)) {
    let steps = 1;
    while (taken.has(pitch.verticalPos + steps)) steps = steps > 0 ? -steps : 2 - steps;
    taken.add(pitch.verticalPos + steps);
    places.set(pitch, pitch.verticalPos + steps);
  }
  return places;
}
