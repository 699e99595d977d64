/** Writes on where a voice shall sound longer than it is written. */
import { Refusal } from "../../languages/refusal";
import { signatureOf } from "../../notation/transpose/spelling";
import { barLength, meterAt, metersOf } from "../meters";
import type { MusicModel, Slot } from "../model-types";
import type { TextPatch } from "../text-patches";
import type { Beats } from "../units";
import { shareBeat } from "../writer/beat-pieces";
import { isInTuplet } from "../writer/score/lengths";
import { renderEditedInterval } from "./interval";
import { endsPickup } from "./pickup";
import type { VoiceEdit } from "./retime";
import type { SignsInForce } from "./signs";
import { EDIT_EPSILON } from "./timeline";

interface Place {
  start: number;
  beat: Beats;
  /** Where the bar begins that the new music goes on with, or its own first bar. */
  bar: Beats;
  /** Stands in front of the new music. */
  opening: string;
}

/** Where the new music begins and ends, and which bar lines it gets. */
export interface Continuation extends Place {
  /** Behind it there may be silence that fills up an overlay. */
  last: Slot | undefined;
  endBeat: Beats;
  bars: readonly Beats[];
}

export function continuationOf(edit: VoiceEdit): Continuation | undefined {
  const { baseline, track, desired } = edit;
  const slots = track.slots ?? [];
  const latest = desired.reduce((end, note) => Math.max(end, note.endBeat), 0);
  if (latest <= (slots.at(-1)?.endBeat ?? 0) + EDIT_EPSILON) return undefined;
  const last = slots.findLast(({ end }) => end !== undefined);
  const place: Place = last
    ? placeBehind(edit, last)
    : { start: endOfDefinition(edit), beat: 0, bar: 0, opening: "\n" };
  const { start, beat, bar } = place;
  // A tuplet fills its beat.
  const endBeat = isInTuplet(latest - bar) ? bar + Math.ceil(latest - bar) : latest;
  const bars = barsBetween(bar, endBeat, baseline, barLengthAt(edit, start));
  return { ...place, last, endBeat, bars: bars.filter((line) => line > beat + EDIT_EPSILON) };
}

export function writtenOn(
  { source, baseline, track, desired }: VoiceEdit,
  { start, beat, endBeat, bar, bars, opening, last }: Continuation,
  signs: SignsInForce,
): TextPatch {
  if (bar === beat) signs.endBar();
  const { transpose = 0, octave } = last ?? {};
  const key = last?.key ?? signatureOf(baseline.ast?.getKeySignature().accidentals ?? []);
  const place = { track: track.index, start, transpose, octave, key, bar: last?.bar, inBar: beat - bar };
  const music = renderEditedInterval(source, { ...place, beat, endBeat }, desired, baseline, {
    bars,
    signs,
    marks: [],
  });
  const first = desired.find((note) => Math.abs(note.beat - beat) <= EDIT_EPSILON);
  const meter = meterAt(metersOf(baseline), beat);
  const isBeamed = opening === " " && first && last && !last.rest && shareBeat(last, first, bar, meter);
  return { start, end: start, text: (isBeamed ? "" : opening) + music + blankBefore(source.abc, start) };
}

/** Keeps new music apart from what follows, without one more blank for every edit. */
export const blankBefore = (abc: string, position: number) => (/^\s?$/.test(abc.charAt(position)) ? "" : " ");

/** Goes on with a bar that isn't full, or opens one. An overlay can't: its notes would come into the voice itself. */
function placeBehind(edit: VoiceEdit, last: Slot): Place {
  const { source, baseline, track } = edit;
  const { end: start = 0, endBeat: beat } = last;
  const next = source.fields.find((field) => field.tag === "V" && field.start >= start);
  const behind = source.abc.slice(start, next?.start ?? source.end);
  if (/:\||\|:|\[\d/.test(behind)) {
    throw new Refusal("Extend a repeated ending explicitly in ABC before adding notes past it.");
  }
  const bar = last.beat - (last.inBar ?? 0);
  const end = track.slots?.at(-1)?.endBeat ?? beat;
  const overlays = /^[^|&%\n]*&[^|%\n]*/.exec(behind)?.[0].trimEnd() ?? "";
  const isFull = endsPickup(baseline, last) || end - bar >= barLengthAt(edit, start)(bar) - EDIT_EPSILON;
  return isFull
    ? { start: start + overlays.length, beat: end, bar: end, opening: " | " }
    : { start, beat, bar, opening: " " };
}

/** By the beat where a bar begins. Without a meter bar lines stand only where somebody sets them. */
function barLengthAt({ source, baseline }: VoiceEdit, position: number): (beat: Beats) => Beats {
  const field = source.fields.findLast(({ tag, start }) => tag === "M" && start <= position);
  if (/^\s*none\b/.test(field?.value ?? "")) return () => Number.POSITIVE_INFINITY;
  return (beat) => barLength(meterAt(metersOf(baseline), beat)) || Number.POSITIVE_INFINITY;
}

/** Bar lines: those of the first voice, and behind them as many as the meter gives. */
function barsBetween(
  start: Beats,
  end: Beats,
  { tracks: [first], measures }: MusicModel,
  lengthAt: (beat: Beats) => Beats,
): Beats[] {
  const latest = first?.slots?.at(-1);
  const lastBar = Math.max(start, latest ? latest.beat - (latest.inBar ?? 0) : 0);
  const written = measures.map(({ endBeat }) => endBeat).filter((beat) => beat <= lastBar + EDIT_EPSILON);
  const length = lengthAt(lastBar);
  const count = Math.max(0, Math.ceil((end - lastBar) / length));
  const further = Array.from({ length: count }, (_, index) => lastBar + (index + 1) * length);
  return [...written, ...further];
}

/** Where the music of a voice begins that has nothing but its `V:` line and further fields. */
function endOfDefinition({ source: { fields, end }, track }: VoiceEdit): number {
  const voices = fields.filter(({ tag, inline }) => tag === "V" && !inline);
  const definition = voices.find(({ voice }) => voice === track.voiceId) ?? voices[track.index];
  const next = voices.find(({ start }) => start > (definition?.start ?? end));
  const own = fields.filter(
    ({ start }) => start >= (definition?.start ?? 0) && start < (next?.start ?? Number.POSITIVE_INFINITY),
  );
  return own.at(-1)?.end ?? end;
}
