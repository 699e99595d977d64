/** Makes the words of a tune smaller where they would drive its notes apart, or off the staff. */

import type { RelativeElement } from "../elements/element";
import type { SystemElement } from "../elements/system";

export function hasWords({ voices }: SystemElement): boolean {
  return voices.some(({ children }) =>
    children.some(({ specialY }) => specialY.lyricHeightAbove || specialY.lyricHeightBelow),
  );
}

/** All at once, so that the words stay alike over the tune. */
export function resizeWords(systems: readonly SystemElement[], factor: number): void {
  for (const system of systems) system.wordSize *= factor;
  for (const { children } of systems.flatMap(({ voices }) => voices)) {
    for (const { children: pieces, specialY } of children) {
      specialY.lyricHeightAbove *= factor;
      specialY.lyricHeightBelow *= factor;
      const words = pieces.filter((piece): piece is RelativeElement => piece.type === "lyric");
      for (const word of words) word.resizeText(factor);
    }
  }
}
