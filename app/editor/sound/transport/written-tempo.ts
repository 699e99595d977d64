/** Writes a tempo into the text of a tune. */
import { defaultQuarterTempo } from "../../model/tempo-map";
import type { TuneSource } from "../../model/tune-source";
import { isFieldLine, lineCommentStart } from "../../notation/text-preparation";
import type { ParsedTune } from "../../notation/tune-record";

/** The text with a new tempo in the tune's header. A field that is there keeps its texts and its own beat. */
export function writtenTempo(
  abc: string,
  tune: ParsedTune,
  bpm: number,
  place: Pick<TuneSource, "start" | "end">,
): string {
  const { startChar, endChar } = tune.metaText.tempo ?? {};
  const { start, end } =
    startChar === undefined || endChar === undefined
      ? { start: tune.metaTextInfo.tempo?.startChar, end: tune.metaTextInfo.tempo?.endChar }
      : { start: startChar, end: endChar };
  if (start === undefined || end === undefined) {
    const line = tempoLinePlace(abc, place);
    return `${abc.slice(0, line)}Q:1/4=${bpm}\n${abc.slice(line)}`;
  }
  const unit = defaultQuarterTempo(tune) / (tune.metaText.tempo?.bpm || defaultQuarterTempo(tune));
  return abc.slice(0, start) + changedField(abc.slice(start, end), bpm, unit) + abc.slice(end);
}

/** `unit` is the field's own beat in quarter notes. */
function changedField(field: string, bpm: number, unit: number): string {
  // Numbers in quoted texts are none of the tempo's.
  const plain = field.replace(/"[^"]*"/g, (text) => " ".repeat(text.length));
  const number = /(?<==\s*)\d+(?:\.\d+)?/.exec(plain) ?? /(?<![\d./])\d+(?:\.\d+)?(?![\d./])/.exec(plain);
  if (number) {
    const behind = number.index + number[0].length;
    return field.slice(0, number.index) + Math.round(bpm / unit) + field.slice(behind);
  }
  const comment = lineCommentStart(field);
  const written = comment < 0 ? field : field.slice(0, comment);
  return `${written.trimEnd()} 1/4=${bpm}${field.slice(written.trimEnd().length)}`;
}

/** Above the key, which ends a header; without one, below the tune's fields and directives. */
function tempoLinePlace(abc: string, { start, end }: Pick<TuneSource, "start" | "end">): number {
  const tune = abc.slice(start, end);
  const key = /^K:/m.exec(tune);
  if (key) return start + key.index;
  let place = start;
  for (const [line] of tune.matchAll(/.*(?:\n|$)/g)) {
    if (!line.startsWith("%") && !isFieldLine(line)) break;
    place += line.length;
  }
  return place;
}
