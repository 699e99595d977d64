/** Where the staves of a system start: behind the names of its voices and the marks that join its staves. */

import type { SystemElement } from "../elements/system";
import type { PageMetrics } from "../types";

/** Also places the braces and brackets. */
export function staffLeftEdge(page: PageMetrics, system: SystemElement): number {
  const { getTextSize, voices, brace, bracket } = system;
  const marks = [...brace, ...bracket];
  const nameWidth = Math.max(
    0,
    ...[...voices, ...marks].map(({ header }) =>
      header ? getTextSize.calc(header, "voicefont", "").width : 0,
    ),
  );
  let x = page.padding.left + nameWidth;
  if (nameWidth) x += getTextSize.calc("A", "voicefont", "").width;
  for (const mark of marks) mark.x = x;
  return x + Math.max(0, ...marks.map((mark) => mark.getWidth()));
}
