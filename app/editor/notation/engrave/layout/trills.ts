/** Places the line of a long trill, and raises it and the sign in front clear of the notes that it goes on over. */
import { BOTTOM_LINE, TOP_LINE } from "../constants";
import type { TrillElem } from "../elements/marks";
import type { VoiceColumn } from "../elements/system";
import { GlyphTable } from "../glyphs/table";

/** Steps of the wavy line's height, and between it and the notes. */
const HEIGHT = 1.6;
const GAP = 1;
/** Pixels between the sign of the trill and the line. */
const SIGN_GAP = 2;

/** To be called when the stems and beams of the voice have their places. */
export function placeTrill(trill: TrillElem, voice: VoiceColumn): void {
  const { anchor1: sign, anchor2, isBelow } = trill;
  const side = isBelow ? -1 : 1;
  const first = sign?.parent ? voice.children.indexOf(sign.parent) + 1 : 0;
  const last = anchor2 ? voice.children.indexOf(anchor2) : voice.children.length - 1;
  const notes = voice.children
    .slice(first, last + 1)
    .filter(({ type }) => type === "note" || type === "rest");
  // On a further line it starts behind the clef and key.
  trill.startX = sign
    ? sign.x + GlyphTable.getSymbolWidth(sign.c ?? "") + SIGN_GAP
    : (notes[0]?.x ?? voice.startx);
  const edges = notes.map(({ top, bottom }) => (isBelow ? bottom : top) ?? 0);
  const reach =
    side * Math.max(side * (isBelow ? BOTTOM_LINE : TOP_LINE), ...edges.map((edge) => side * edge));
  const nearest = (isBelow ? sign?.top : sign?.bottom) ?? reach + side * GAP;
  const inner = side * Math.max(side * nearest, side * (reach + side * GAP));
  trill.pitch = isBelow ? inner - HEIGHT : inner;
  voice.adjustRange({ top: trill.pitch + HEIGHT, bottom: trill.pitch });

  if (!sign?.parent || inner === nearest) return;
  const shift = inner - nearest;
  sign.pitch = (sign.pitch ?? 0) + shift;
  sign.top = (sign.top ?? 0) + shift;
  sign.bottom = (sign.bottom ?? 0) + shift;
  voice.adjustRange(sign);
}
