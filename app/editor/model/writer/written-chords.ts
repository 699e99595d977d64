/** Cuts the chords of a voice into the notes that are tied on paper, and fills the silence between them with rests. */
import { Fraction } from "../fraction";
import { barLength, meterAt } from "../meters";
import type { MeterEntry, WrittenNote, WrittenRest } from "../model-types";
import { firstIndex } from "../planner/timeline";
import { type Beats, SAME_BEAT } from "../units";
import { piecesInBar, type Span } from "./beat-pieces";
import { SHORTEST_REST } from "./breaths";
import type { LaneChord } from "./lanes";
import { MOMENT } from "./moments";
import { isRhythm } from "./score/lengths";
import { oddPart } from "./values";

export interface Layout {
  /** Beats of the bar lines. */
  bars: readonly Beats[];
  meters: readonly MeterEntry[];
}

/**
 * Gives the notes their `written` pieces. `spans` tell from where to where each chord was meant; the answer leaves out
 * what would be tied on in silence.
 */
export function writeChords(chords: readonly LaneChord[], spans: readonly Span[], layout: Layout): Span[] {
  return chords.map((chord, index) => {
    const heard = Math.max(...chord.map((note) => note.endBeat));
    const span = spans[index] ?? chord[0];
    const isGrace = span.endBeat <= span.beat;
    const pieces = piecesOf(span, layout).filter(({ beat }, place) => place === 0 || beat < heard - MOMENT);
    const { endBeat } = pieces.at(-1) ?? span;
    const [next] = chords[index + 1] ?? [];
    const isFollowed = (spans[index + 1]?.beat ?? 0) <= endBeat + SAME_BEAT;
    // The breath lasts until the next note is heard, but not over a bar line.
    const limit = isFollowed ? (layout.bars[barAt(endBeat, layout)] ?? endBeat) : endBeat;
    const silence = Math.max(heard, Math.min(next?.beat ?? endBeat, limit));
    for (const note of chord) {
      // Of notes that end one after another, only the last one has a breath behind it.
      const end = note.endBeat < heard - SAME_BEAT ? note.endBeat : silence;
      note.written = isGrace
        ? [{ beat: note.beat, endBeat: end, isGrace }]
        : heardPieces(pieces, note.beat, end);
    }
    return { beat: span.beat, endBeat };
  });
}

/** The first bar line that isn't in front of the beat. */
const barAt = (beat: Beats, { bars }: Layout): number =>
  firstIndex(bars.length, (index) => (bars[index] ?? 0) > beat - SAME_BEAT);

/** The first piece begins when the note is heard, and the last one lasts until `end`. */
function heardPieces(pieces: readonly Span[], start: Beats, end: Beats): WrittenNote[] {
  const cuts = pieces.slice(1).flatMap(({ beat }) => (beat > start && beat < end ? beat : []));
  return [start, ...cuts].map((beat, index) => ({ beat, endBeat: cuts[index] ?? end }));
}

function piecesOf({ beat, endBeat }: Span, { bars, meters }: Layout, isRest = false): Span[] {
  const pieces: Span[] = [];
  let bar = firstIndex(bars.length, (index) => (bars[index] ?? 0) > beat + SAME_BEAT) - 1;
  for (let start = beat; start < endBeat - SAME_BEAT; bar++) {
    const barStart = bars[bar] ?? 0;
    const end = Math.min(endBeat, bars[bar + 1] ?? endBeat);
    const isWholeBar = isRest && start - barStart <= SAME_BEAT && end === bars[bar + 1];
    const span = { beat: start, endBeat: end };
    const meter = meterAt(meters, barStart);
    // A pickup lacks its first beats.
    const beatOne = bar === 0 && bars.length > 2 ? (bars[1] ?? 0) - barLength(meter) : barStart;
    pieces.push(...(isWholeBar ? [span] : piecesInBar(span, beatOne, meter, isRest)));
    start = end;
  }
  return pieces;
}

/** In a bar beside another voice. */
const MOST_RESTS = 2;

/**
 * For each voice of a staff the rests that it shows. Where all voices are silent one tells it for them: the first one that
 * has notes in the bar. Two voices that are never silent together have rests of their own, unless these would crowd the
 * bar. `voices` hold what each of them has written.
 */
export function restsOf(voices: readonly (readonly Span[])[], layout: Layout): WrittenRest[][] {
  const silent = restsInBars(voices.flat(), layout);
  const own = voices.map((spans) => restsInBars(spans, layout));
  const rests = voices.map((): WrittenRest[] => []);
  for (const [bar, end] of layout.bars.entries()) {
    const heard = voices.map((spans) => spansBetween(spans, layout.bars[bar - 1] ?? 0, end));
    const lines: (readonly Span[])[] = [];
    for (const spans of heard) if (spans.length > 0 && !isPartOf(spans, lines.flat())) lines.push(spans);
    const first = Math.max(
      0,
      heard.findIndex((spans) => spans.length > 0),
    );
    const common = silent.get(bar) ?? [];
    for (const [voice, spans] of heard.entries()) {
      const between = own[voice]?.get(bar) ?? [];
      const isLine = lines.length === 2 && common.length === 0 && lines.includes(spans);
      const hasOwn = isLine && between.length <= Math.min(MOST_RESTS, spans.length);
      const shown = hasOwn ? between : voice === first ? common : [];
      // Hidden ones are only cut where they would else belong to a tuplet of several beats.
      const hidden = hasOwn
        ? []
        : between.filter(({ beat, endBeat }) => isInTuplet(beat) || isInTuplet(endBeat));
      rests[voice]?.push(...hidden.map((rest) => ({ ...rest, isHidden: true })), ...shown);
    }
  }
  return rests;
}

/** Has all of it the rhythm of the others, as the notes of chords do? */
const isPartOf = (spans: readonly Span[], others: readonly Span[]) =>
  spans.every(({ beat, endBeat }) =>
    others.some(
      (other) => Math.abs(other.beat - beat) <= SAME_BEAT && Math.abs(other.endBeat - endBeat) <= SAME_BEAT,
    ),
  );

/** By the number of the bar line at their end. */
function restsInBars(spans: readonly Span[], layout: Layout): Map<number, Span[]> {
  const bars = new Map<number, Span[]>();
  for (const rest of restsBetween(spans, layout)) {
    const bar = barAt(rest.endBeat, layout);
    const rests = bars.get(bar);
    if (rests) rests.push(rest);
    else bars.set(bar, [rest]);
  }
  return bars;
}

const isInTuplet = (beat: Beats) => oddPart(Fraction.of(beat).d) > 1;

function spansBetween(spans: readonly Span[], start: Beats, end: Beats): readonly Span[] {
  return spans.slice(
    firstIndex(spans.length, (index) => (spans[index]?.endBeat ?? 0) > start + SAME_BEAT),
    firstIndex(spans.length, (index) => (spans[index]?.beat ?? 0) > end - SAME_BEAT),
  );
}

function restsBetween(spans: readonly Span[], layout: Layout): Span[] {
  const rests: Span[] = [];
  let position = 0;
  for (const { beat, endBeat } of [
    ...spans.toSorted((one, other) => one.beat - other.beat),
    { beat: layout.bars.at(-1) ?? 0, endBeat: 0 },
  ]) {
    if (beat > position + SAME_BEAT) rests.push(...piecesOf({ beat: position, endBeat: beat }, layout, true));
    position = Math.max(position, endBeat);
  }
  return rests.filter(
    ({ beat, endBeat }) => endBeat - beat >= SHORTEST_REST || isRhythm(Fraction.of(endBeat - beat)),
  );
}
