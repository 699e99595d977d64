/**
 * Places the line of a long trill, and raises it and the sign in front clear of the notes that it goes on over, and of
 * their slurs.
 */
import { BOTTOM_LINE, TOP_LINE } from "../constants";
import type { TrillElem } from "../elements/marks";
import type { VoiceColumn } from "../elements/system";
import type { TieElem } from "../elements/tie";
import { GlyphTable } from "../glyphs/table";

/** Steps of the wavy line's height, and between it and the notes. */
const HEIGHT = 1.6;
const GAP = 1;
/** Pixels between the sign of the trill and the line. */
const SIGN_GAP = 2;

/** To be called when the beams and curves of the voice have their places. */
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
  trill.endX = anchor2 ? anchor2.x + anchor2.w : voice.markEnd;
  const edges = [
    ...notes.map(({ top, bottom }) => (isBelow ? bottom : top) ?? 0),
    ...voice.otherchildren.flatMap((mark) =>
      mark !== "bar" && mark.type === "TieElem" && mark.above !== isBelow ? stepsBeside(mark, trill) : [],
    ),
  ];
  const reach =
    side * Math.max(side * (isBelow ? BOTTOM_LINE : TOP_LINE), ...edges.map((edge) => side * edge));
  const nearest = (isBelow ? sign?.top : sign?.bottom) ?? reach + side * GAP;
  const inner = side * Math.max(side * nearest, side * (reach + side * GAP));
  trill.pitch = isBelow ? inner - HEIGHT : inner;
  trill.top = trill.pitch + HEIGHT;
  voice.adjustRange({ top: trill.top, bottom: trill.pitch });

  if (!sign?.parent || inner === nearest) return;
  const shift = inner - nearest;
  sign.pitch = (sign.pitch ?? 0) + shift;
  sign.top = (sign.top ?? 0) + shift;
  sign.bottom = (sign.bottom ?? 0) + shift;
  voice.adjustRange(sign);
}

/** Where the curve passes the trill's line. */
function stepsBeside(curve: TieElem, trill: TrillElem): number[] {
  const from = Math.max(curve.startX, trill.startX);
  const to = Math.min(curve.endX, trill.endX);
  if (from >= to) return [];
  return [from, (from + to) / 2, to].map((x) => curve.stepAt(x));
}
