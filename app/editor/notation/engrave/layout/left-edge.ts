/** Where the staves of a system start: behind the names of its voices and the marks that join its staves. */

import type { BraceMark } from "../elements/marks";
import type { SystemElement } from "../elements/system";
import type { PageMetrics } from "../types";

/** Also places the braces and brackets. */
export function staffLeftEdge(page: PageMetrics, system: SystemElement): number {
  const { getTextSize, voices, brace, bracket } = system;
  const marks = [...brace, ...bracket];
  const nameWidth = Math.max(
    0,
    ...[...voices, ...marks].map(({ header }) => (header ? getTextSize.calc(header, "voicefont").width : 0)),
  );
  let x = page.padding.left + nameWidth;
  if (nameWidth) x += getTextSize.calc("A", "voicefont").width;
  for (const mark of marks) mark.x = x;
  // Where a brace joins a part of a bracket's staves, it stands outside.
  const inner = bracket.filter((outer) => brace.some((mark) => overlap(system, mark, outer)));
  for (const mark of inner) mark.x += mark.getWidth();
  return Math.max(x, ...marks.map((mark) => mark.x + mark.getWidth()));
}

function overlap({ voices }: SystemElement, one: BraceMark, other: BraceMark): boolean {
  const [a, b] = [one, other].map(({ startVoice, endVoice, lastContinuedVoice }) => ({
    first: voices.indexOf(startVoice),
    last: voices.indexOf(endVoice ?? lastContinuedVoice ?? startVoice),
  }));
  return a !== undefined && b !== undefined && a.first <= b.last && b.first <= a.last;
}
