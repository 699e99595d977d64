/** Title and tempo that a tune opens with, read without its music: cheap enough for every key press. */
import { parseOnly } from "../notation/parse";
import { tempoIn } from "../notation/tempo";
import { firstMusicLine, isFieldLine } from "../notation/text-preparation";
import type { ParsedTune } from "../notation/tune-record";
import { defaultQuarterTempo, USUAL_TEMPO } from "./tempo-map";
import { textValue } from "./text";
import { collectAstElements } from "./tune-source";

let last:
  | { readonly abc: string; readonly tuneIndex: number; readonly tune: ParsedTune | undefined }
  | undefined;

/** An index beyond the book means its last tune. */
function openingOf(abc: string, tuneIndex: number): ParsedTune | undefined {
  if (last?.abc !== abc || last.tuneIndex !== tuneIndex) {
    last = { abc, tuneIndex, tune: parseOnly(openingLines(abc, tuneIndex))[0] };
  }
  return last.tune;
}

/** As the score shows it; empty without one. */
export const openingTitle = (abc: string, tuneIndex = 0): string =>
  textValue(openingOf(abc, tuneIndex)?.metaText.title);

/** In quarter notes a minute. */
export function openingTempo(abc: string, tuneIndex = 0): number {
  const tune = openingOf(abc, tuneIndex);
  if (!tune) return USUAL_TEMPO;
  let tempo = defaultQuarterTempo(tune);
  for (const { el } of collectAstElements(tune)) {
    if (el.el_type === "note") break;
    if (el.el_type === "tempo") tempo = tempoIn(1 / 4, el, tune.getBeatLength()) ?? tempo;
  }
  return tempo;
}

/**
 * What the book has in front, the tune's fields up to the first line of music, and that line. A line of the header that
 * is still empty, or holds the first letter of a field, would end it, and is left out.
 */
function openingLines(abc: string, tuneIndex: number): string {
  const headings = /^X:/gm;
  let start = 0;
  let heading = headings.exec(abc);
  const preface = abc.slice(0, heading?.index ?? 0);
  for (let tune = 0; heading && tune <= tuneIndex; tune++) {
    start = heading.index;
    heading = headings.exec(abc);
  }
  const tune = abc.slice(start, heading?.index);
  const music = firstMusicLine(tune, Math.max(0, tune.search(/^K:/m)));
  const fields = tune.slice(0, music).split("\n").filter(isFieldOrDirective);
  return preface + [...fields, tune.slice(music).split("\n", 1)[0]].join("\n");
}

const isFieldOrDirective = (line: string) => line.startsWith("%") || isFieldLine(line);
