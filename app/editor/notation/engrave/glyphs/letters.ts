/** Sets the letters of a dynamics mark, such as "sfz", next to each other. */
import { GlyphTable } from "./table";

/** Letters that stand closer than their widths, by pair. */
const KERNING: Record<string, number> = { ff: 2 / 3, pp: 5 / 6, fz: 5 / 8 };

/** Pixels from the start of the mark to each letter, and to its end. */
export function placeLetters(mark: string): { places: number[]; width: number } {
  const places: number[] = [];
  let width = 0;
  for (let i = 0; i < mark.length; i++) {
    places.push(width);
    width += GlyphTable.getSymbolWidth(mark.charAt(i)) * (KERNING[mark.slice(i, i + 2)] ?? 1);
  }
  return { places, width };
}
