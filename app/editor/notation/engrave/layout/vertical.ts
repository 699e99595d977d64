/**
 * Stacks the bands of marks around each staff, outward from its notes: lyrics, dynamics, chord symbols, endings,
 * parts and tempo above; lyrics, chord symbols and dynamics below. Heights are steps.
 */

import {
  BOTTOM_LINE,
  NAMED_HEIGHTS,
  type NamedHeight,
  noHeights,
  type Spacing,
  STEP,
  TOP_LINE,
} from "../constants";
import type { RelativeElement, ScoreElement } from "../elements/element";
import type { SpanningMark, TempoElement } from "../elements/marks";
import type { SystemElement, VoiceColumn } from "../elements/system";
import type { BandPositions, DrawnStaff, PageMetrics } from "../types";
import { extentOf } from "./ornaments";

/** Room between two bands. */
const GAP = 1;

/** By how much the hooks and numbers of endings reach below their band. */
const HOOKS = 2;
/** Pixels between an end of a bracket and what stands beside it. */
const SIDE_GAP = 1;

/** Runs once for each system: the bands would be stacked again on those of the first run. */
export function setStaffHeights(page: PageMetrics, system: SystemElement): void {
  // Steps count upwards, so `top` grows as bands are added above a staff and `bottom` falls as
  // they are added below. Each staff goes through the same order: stack the bands, place the marks
  // of its voices in them, then widen the distance to the staff before it.
  const { spacing } = page;
  const showBoxes = page.showDebug?.includes("box");
  // Stays undefined until the first staff is done, so that the minimum separation applies only
  // between two staffs.
  let spaceAbove: number | undefined;
  for (const staff of system.staffs) {
    if (showBoxes) {
      staff.originalTop = staff.top;
      staff.originalBottom = staff.bottom;
    }
    const positions = noHeights();
    // Indices without a voice are dropped.
    const voices = staff.voices.flatMap((index) => system.voices[index] ?? []);
    // `staff.top` is read here before `stackAbove` raises it, so the search compares signs with
    // the top of the music and not with that of the bands.
    stackAbove(staff, positions, findUnderEndings(voices, staff.top));
    stackBelow(staff, positions, spacing);
    if (showBoxes) staff.positionY = positions;

    // A copy, because the lyric bands move down from voice to voice, while `positions` may be kept
    // as `positionY` for the debug boxes.
    const places = { ...positions };
    for (const voice of voices) {
      routeStaffHeights(places, voice, spacing);
      const { lyricHeightAbove, lyricHeightBelow } = voice.markHeights();
      // The next voice starts its lyrics below those of this one. With a band at 20 and a voice
      // whose lyrics take 4 steps, the next voice's lyrics go to 16.
      places.lyricHeightAbove -= lyricHeightAbove;
      places.lyricHeightBelow -= lyricHeightBelow;
    }

    if (spaceAbove !== undefined) {
      // Steps from the bottom line of the previous staff to the top line of this one. If the staff
      // before reaches 6 below its line and this one 5 above, the gap is 11, and a separation
      // worth 15 steps raises `top` by 4. The marks already have their places, so the added room
      // lies above them.
      const gap = spaceAbove + staff.top - TOP_LINE;
      staff.top += Math.max(0, spacing.systemStaffSeparation / STEP - gap);
    }
    // Added after the gap was measured, so the margin comes on top of the separation. The first
    // staff gets it too.
    staff.top += spacing.staffTopMargin / STEP;
    spaceAbove = BOTTOM_LINE - staff.bottom;
  }
}

/** What would run into the hooks and numbers of the endings. */
interface UnderEndings {
  /**
   * Chord symbols above the staff that overlap an end of a bracket sideways.
   */
  readonly symbols: boolean;
  /** Signs and notes that reach the top of the staff's music. */
  readonly signs: boolean;
}

/**
 * Only the two ends of a bracket matter, not the line between them. On a staff without endings
 * `ends` is empty, so both answers are false.
 */
function findUnderEndings(voices: readonly VoiceColumn[], top: number): UnderEndings {
  const marks = voices.flatMap(({ otherchildren }) => otherchildren.filter((mark) => mark !== "bar"));
  const ends = marks.flatMap(endsOfBracket);
  // Overlap sideways, with the gap added on both sides. For an end from 100 to 120, a piece that
  // stops at 99.5 meets it, while one that stops at 99 does not.
  const meets = (left: number, right: number) =>
    ends.some((end) => left < end.right + SIDE_GAP && right > end.left - SIDE_GAP);
  // A band directly on the music starts `GAP` above it, and its hooks reach `HOOKS` down again.
  // With a top of 12 they come down to 11, so whatever is higher than 11 is in their way.
  const isHigh = (step = 0) => step > top + GAP - HOOKS;
  // Tempo marks are left out: their band is stacked outside that of the endings.
  const pieces = voices
    .flatMap(({ children }) => children.flatMap((element) => element.children))
    .filter((piece) => piece.type !== "TempoElement");
  // Trills are marks of the voice and not pieces of an element, so they are tested on their own,
  // by their start and end.
  return {
    symbols: pieces.some((piece) => {
      const symbol = piece.chordHeightAbove ? piece.getChordDim() : null;
      return symbol !== null && meets(symbol.left, symbol.right);
    }),
    signs:
      pieces.some((piece) => isHigh(piece.top) && meets(...extentOf(piece))) ||
      marks.some((mark) => mark.type === "TrillElem" && isHigh(mark.top) && meets(mark.startX, mark.endX)),
  };
}

function endsOfBracket(mark: SpanningMark): { left: number; right: number }[] {
  if (mark.type !== "EndingElem") return [];
  const { anchor1, anchor2 } = mark;
  // The bracket starts at the right edge of its first anchor. With x 50, width 4 and a label 20
  // wide, its first end covers 54 to 74.
  const start = anchor1 && anchor1.x + anchor1.w;
  // A missing anchor gives no entry. The right end has no width of its own, so only `SIDE_GAP`
  // keeps other things off it.
  return [
    ...(start === undefined
      ? []
      : [{ left: start, right: start + (anchor1?.parent?.endingLabelWidth ?? 0) }]),
    ...(anchor2 ? [{ left: anchor2.x, right: anchor2.x }] : []),
  ];
}

/** Ending brackets share the room of the chord symbols, unless these would run into them. */
function stackAbove(staff: DrawnStaff, positions: BandPositions, { symbols, signs }: UnderEndings): void {
  const heights = staff.specialY;
  // Raises `top` first and then records it, so a position is the upper edge of its band. From a
  // top of 10, a height of 3 gives 14: one step of gap and three of band. A height of 0 adds
  // nothing, not even the gap.
  const add = (height: number, ...names: NamedHeight[]) => {
    if (!height) return;
    staff.top += height + GAP;
    for (const name of names) positions[name] = staff.top;
  };
  add(heights.lyricHeightAbove, "lyricHeightAbove");
  // When both kinds are present they share one band, as high as the higher of the two.
  if (heights.dynamicHeightAbove && heights.volumeHeightAbove) {
    const height = Math.max(heights.dynamicHeightAbove, heights.volumeHeightAbove);
    add(height, "dynamicHeightAbove", "volumeHeightAbove");
  } else {
    add(heights.dynamicHeightAbove, "dynamicHeightAbove");
    add(heights.volumeHeightAbove, "volumeHeightAbove");
  }
  add(heights.chordHeightAbove * heights.chordLines.above, "chordHeightAbove");
  if (heights.endingHeightAbove) {
    const isOverMarks = heights.dynamicHeightAbove || heights.volumeHeightAbove || symbols || signs;
    const height = heights.endingHeightAbove + (isOverMarks ? HOOKS : 0);
    // If chord symbols are there and clear of the bracket ends, the bracket needs just one step
    // more than their band, plus the gap. Otherwise it gets its full height, with room for the
    // hooks when something lies under them.
    add(heights.chordHeightAbove && !symbols ? 1 : height, "endingHeightAbove");
  }
  add(heights.partHeightAbove, "partHeightAbove");
  add(heights.tempoHeightAbove, "tempoHeightAbove");
}

function stackBelow(staff: DrawnStaff, positions: BandPositions, spacing: Spacing): void {
  const heights = staff.specialY;
  // Records the position before lowering `bottom`, so here too it is the upper edge of the band.
  // From a bottom of -2, a height of 3 records -2 and leaves -6, with the gap under the band.
  const add = (height: number, ...names: NamedHeight[]) => {
    if (!height) return;
    for (const name of names) positions[name] = staff.bottom;
    staff.bottom -= height + GAP;
  };
  // Writes into the staff's own `specialY`, so another run would add the margin again.
  // `relativeHeight` uses this room to set the words lower.
  if (heights.lyricHeightBelow) heights.lyricHeightBelow += spacing.vocal / STEP;
  add(heights.lyricHeightBelow, "lyricHeightBelow");
  // A lane count of 0 still gives the symbols one line.
  add(heights.chordHeightBelow * (heights.chordLines.below || 1), "chordHeightBelow");
  const dynamics = (["volumeHeightBelow", "dynamicHeightBelow"] as const).filter((name) => heights[name]);
  // Both kinds share a band of the greater height: 4 and 6 take 6 steps. With neither, the height
  // is 0 and `add` does nothing.
  add(Math.max(0, ...dynamics.map((name) => heights[name])), ...dynamics);
}

/** Places the marks of a voice. */
export function routeStaffHeights(positions: BandPositions, voice: VoiceColumn, spacing: Spacing): void {
  for (const child of voice.children) otherHeights(positions, child, spacing);
  for (const mark of voice.otherchildren) {
    if (mark === "bar") continue;
    switch (mark.type) {
      case "CrescendoElem":
        mark.pitch = mark.dynamicHeightAbove ? positions.dynamicHeightAbove : positions.dynamicHeightBelow;
        break;
      case "DynamicDecoration":
        mark.pitch = mark.volumeHeightAbove ? positions.volumeHeightAbove : positions.volumeHeightBelow;
        break;
      case "EndingElem":
        // The bracket is set two steps under the recorded upper edge: a band at 20 puts it at 18.
        mark.pitch = positions.endingHeightAbove - 2;
        break;
    }
  }
}

/** Places the pieces of an element that lie in a band. */
export function otherHeights(positions: BandPositions, element: ScoreElement, spacing: Spacing): void {
  for (const piece of element.children) {
    const heights: Partial<BandPositions> = piece;
    for (const name of NAMED_HEIGHTS) {
      if (!heights[name]) continue;
      // Must come before the extent is set, since `relativeHeight` gives lyrics below the staff a
      // different pitch afterwards.
      piece.pitch = positions[name];
      // A piece that has its extent keeps it and only takes the new pitch. This also keeps
      // `tempoHeight` from shifting the same note twice.
      if (piece.top !== undefined) continue;
      if (piece.type === "TempoElement") tempoHeight(positions, piece);
      else relativeHeight(positions, piece, spacing);
      // The element grows to cover the piece, now that its extent is known.
      element.pushTop(piece.top);
      element.pushBottom(piece.bottom);
    }
  }
}

export function tempoHeight(positions: BandPositions, tempo: TempoElement): void {
  // Rows go downwards from the top of the band. With a band at 30 and a height of 6, row 1 stands
  // at 24, and its note is moved by 24 - 6 + 1 = 19.
  const top = positions.tempoHeightAbove - tempo.row * tempo.totalHeightInPitches;
  tempo.pitch = top;
  tempo.top = top;
  tempo.bottom = top;
  if (!tempo.note) return;
  const rise = top - tempo.totalHeightInPitches + 1;
  tempo.note.top = rise;
  tempo.note.bottom = rise;
  // The note's pieces hold places relative to the mark, so the rise is added to them, not
  // assigned. Running this again would move them further.
  for (const piece of tempo.note.children) {
    piece.top = (piece.top ?? 0) + rise;
    piece.bottom = (piece.bottom ?? 0) + rise;
    piece.pitch = (piece.pitch ?? 0) + rise;
    if (piece.type !== "TempoElement" && piece.pitch2 !== undefined) piece.pitch2 += rise;
  }
}

export function relativeHeight(positions: BandPositions, piece: RelativeElement, spacing: Spacing): void {
  switch (piece.type) {
    case "part":
      piece.top = positions.partHeightAbove + piece.height;
      piece.bottom = positions.partHeightAbove;
      break;
    case "text":
    case "chord":
      setExtent(piece, piece.chordHeightAbove ? positions.chordHeightAbove : positions.chordHeightBelow);
      break;
    case "lyric":
      if (piece.lyricHeightAbove) setExtent(piece, positions.lyricHeightAbove);
      else {
        // The words go a margin below the upper edge of their band, and their extent is noted a
        // margin above it. With the band at -6 and a margin of 2, the pitch is -8 and the extent
        // -4.
        const margin = spacing.vocal / STEP;
        setExtent(piece, positions.lyricHeightBelow + margin);
        piece.pitch = positions.lyricHeightBelow - margin;
      }
      break;
    case "debug":
      setExtent(piece, positions.chordHeightAbove);
      break;
  }
  // Types that the switch doesn't handle also end up here if they have no extent. The problem is
  // only logged, and the layout goes on.
  if (piece.pitch === undefined || piece.top === undefined) {
    console.error("RelativeElement position not set.", piece.type, piece.pitch, piece.top, positions);
  }
}

/**
 * The extent has no height of its own: top and bottom are the same step.
 */
function setExtent(piece: RelativeElement, step: number): void {
  piece.top = step;
  piece.bottom = step;
}
