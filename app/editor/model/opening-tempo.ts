/** The tempo a tune opens with, read without its music: cheap enough for every key press. */
import { parseOnly } from "../notation/parse";
import { tempoIn } from "../notation/tempo";
import { firstMusicLine } from "../notation/text-preparation";
import { defaultQuarterTempo, USUAL_TEMPO } from "./tempo-map";
import { collectAstElements } from "./tune-source";

/** In quarter notes a minute. An index beyond the book means its last tune. */
export function openingTempo(abc: string, tuneIndex = 0): number {
  const [tune] = parseOnly(openingLines(abc, tuneIndex));
  if (!tune) return USUAL_TEMPO;
  let tempo = defaultQuarterTempo(tune);
  for (const { el } of collectAstElements(tune)) {
    if (el.el_type === "note") break;
    if (el.el_type === "tempo") tempo = tempoIn(1 / 4, el, tune.getBeatLength()) ?? tempo;
  }
  return tempo;
}

/** The header and everything up to the end of the first music line. */
function openingLines(abc: string, tuneIndex: number): string {
  const headings = /^X:/gm;
  let start = 0;
  for (let tune = 0; tune <= tuneIndex; tune++) {
    const heading = headings.exec(abc);
    if (!heading) break;
    start = heading.index;
  }
  const feed = abc.indexOf("\n", firstMusicLine(abc, start));
  return abc.slice(start, feed < 0 ? abc.length : feed);
}
