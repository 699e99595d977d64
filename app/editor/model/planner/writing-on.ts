/** Writes on where a voice shall sound longer than it is written. */
import { Refusal } from "../../languages/refusal";
import { signatureOf } from "../../notation/transpose/spelling";
import { barLinesOf } from "../from-abc/measures";
import { barLength, meterAt, metersOf } from "../meters";
import type { MusicModel, Track } from "../model-types";
import type { TextPatch } from "../text-patches";
import type { TuneSource } from "../tune-source";
import type { Beats } from "../units";
import { renderEditedInterval } from "./interval";
import type { VoiceEdit } from "./retime";
import type { SignsInForce } from "./signs";
import { EDIT_EPSILON } from "./timeline";

export function writtenOn(
  { source, baseline, track, desired }: VoiceEdit,
  signs: SignsInForce,
): TextPatch | undefined {
  const { abc, fields } = source;
  const last = track.slots?.at(-1);
  const beat = last?.endBeat ?? 0;
  const endBeat = desired.reduce((end, note) => Math.max(end, note.endBeat), 0);
  if (endBeat <= beat + EDIT_EPSILON) return undefined;
  const start = last ? (last.end ?? 0) : endOfDefinition(source, track);
  const key = last?.key ?? signatureOf(baseline.ast?.getKeySignature().accidentals ?? []);
  const { transpose = 0, octave, bar } = last ?? {};
  const stretch = { beat, endBeat, track: track.index, start, transpose, octave, key, bar };
  const write = (lastBar: Beats) => {
    const inBar = beat - lastBar;
    const bars = isFree(source, start) ? [] : barsBehind(lastBar, endBeat, baseline);
    const music = renderEditedInterval(source, { ...stretch, inBar }, desired, baseline, { bars, signs });
    return music + blankBefore(abc, start);
  };
  if (!last) return { start, end: start, text: `\n${write(0)}` };

  const next = fields.find((field) => field.tag === "V" && field.start >= start);
  const behind = abc.slice(start, next?.start ?? source.end);
  if (/:\||\|:|\[\d/.test(behind)) {
    throw new Refusal("Extend a repeated ending explicitly in ABC before adding notes past it.");
  }
  const lastBar = last.beat - (last.inBar ?? 0);
  // What is short in front of the first bar line is a pickup.
  const isPickup = lastBar <= EDIT_EPSILON && /^\s*\|/.test(behind);
  const length = barLength(meterAt(metersOf(baseline), lastBar));
  const isFull = isPickup || (!isFree(source, start) && beat - lastBar >= length - EDIT_EPSILON);
  if (isFull) signs.endBar();
  return { start, end: start, text: isFull ? ` | ${write(beat)}` : ` ${write(lastBar)}` };
}

/** Keeps new music apart from what follows, without one more blank for every edit. */
export const blankBefore = (abc: string, position: number) => (/^\s?$/.test(abc.charAt(position)) ? "" : " ");

/** Has the music there no meter, and bar lines only where somebody sets them? */
const isFree = ({ fields }: TuneSource, position: number) =>
  /^\s*none\b/.test(fields.findLast(({ tag, start }) => tag === "M" && start <= position)?.value ?? "");

/** Up to `end`: those of the first voice, and behind them as many as the meter gives. */
function barsBehind(lastBar: Beats, end: Beats, model: MusicModel): Beats[] {
  const first = model.tracks[0]?.slots?.at(-1);
  const start = Math.max(lastBar, first ? first.beat - (first.inBar ?? 0) : 0);
  const written = model.measures.map(({ endBeat }) => endBeat).filter((beat) => beat <= start + EDIT_EPSILON);
  const meter = { ...meterAt(metersOf(model), start), beat: 0 };
  const further = barLinesOf(end - start, [meter]).map((beat) => start + beat);
  return [...written, ...further].filter(
    (beat) => beat > lastBar + EDIT_EPSILON && beat < end - EDIT_EPSILON,
  );
}

/** Where the music of a voice begins that has nothing but its `V:` line and further fields. */
function endOfDefinition({ fields, end }: TuneSource, track: Track): number {
  const voices = fields.filter(({ tag, inline }) => tag === "V" && !inline);
  const definition = voices.find(({ voice }) => voice === track.voiceId) ?? voices[track.index];
  const next = voices.find(({ start }) => start > (definition?.start ?? end));
  const own = fields.filter(
    ({ start }) => start >= (definition?.start ?? 0) && start < (next?.start ?? Number.POSITIVE_INFINITY),
  );
  return own.at(-1)?.end ?? end;
}
