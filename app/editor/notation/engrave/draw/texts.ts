/** Every text of the score, alone or in the blocks around the staves. */
import type { FontRecord } from "../../elements";
import type { FontName } from "../../tune-record";
import type { PaperRenderer } from "../renderer";
import type { SelectableList } from "../select/selectables";
import { round2 } from "../svg/path";
import type { Attributes, Phrase } from "../svg/surface";
import type { TextBlock } from "../text/rows";
import type { FontAttributes } from "../types";

export interface TextRequest {
  x: number;
  y: number;
  text?: string | number;
  /** Differently styled pieces of one line, in place of `text`. */
  phrases?: Phrase[];
  /**
   * Looked up only when `dim` is missing.
   */
  type: FontName | FontRecord;
  /** Kind for the class namer. */
  klass?: string;
  /**
   * Takes the class off the text node itself; the group that `paintText` opens for a framed text
   * keeps it.
   */
  noClass?: boolean;
  anchor?: "start" | "middle" | "end";
  "dominant-baseline"?: string;
  /** The text stands on `y` rather than under it. */
  centerVertically?: boolean;
  name?: string;
  /** Rows of chord symbols that this one is moved down by. */
  lane?: number;
  /** The font that the text was measured in. */
  dim?: FontAttributes;
  cursor?: string;
  /** Hides the lines behind the digits, as on paper. */
  opaque?: boolean;
}

/** Height of a digit as a part of the font size. */
const DIGIT_HEIGHT = 0.73;

/** The text's node, or the group of a framed text. `noGroup` leaves the frame in the caller's group. */
export function paintText(
  renderer: PaperRenderer,
  request: TextRequest,
  noGroup = false,
): SVGGraphicsElement {
  const { paper, controller } = renderer;
  const klass = controller.classes.generate(request.klass ?? "");
  // Phrases bring their own styles, so fonts, frames, `lane` and the other options below have no
  // effect on them.
  if (request.phrases) {
    return paper.richTextLine(request.phrases, request.x, request.y, klass, request.anchor ?? "start");
  }

  const { font, attr } = request.dim ?? controller.getFontAndAttr.calc(request.type, "");
  // A lane is 1.25 times the font size: at size 16, lane 2 lies 40 units lower.
  const lineY = request.y + 1.25 * font.size * (request.lane ?? 0);
  let x = request.x;
  // SVG places text by its baseline, so the font size is added to bring the text under `y`.
  let y = request.centerVertically ? lineY : lineY + font.size;
  const text = String(request.text ?? "");

  const attributes: Attributes = { ...attr, class: klass };
  if (request.anchor) attributes["text-anchor"] = request.anchor;
  if (request["dominant-baseline"]) attributes["dominant-baseline"] = request["dominant-baseline"];
  if (request.cursor) attributes.cursor = request.cursor;
  if (request.name !== undefined) attributes["data-name"] = request.name;
  if (request.type === "debugfont") {
    console.log(`Debug msg: ${text}`);
    attributes.stroke = "#ff0000";
  }
  if (request.noClass) delete attributes.class;

  // With `noGroup` the frame and the text are still drawn, but land in whatever group the caller
  // has open.
  const ownGroup = font.box && !noGroup;
  if (font.box) {
    if (ownGroup) {
      paper.openGroup({ klass, fill: renderer.foregroundColor, "data-name": request.name });
    }
    // Moves the text inwards so that the frame, not the text, touches the requested x. A middle
    // anchor needs no move, as the padding is equal on both sides.
    if (request.anchor === "end") x -= font.padding;
    else if (request.anchor === "start") x += font.padding;
    y += font.padding;
    delete attributes.class;
  }
  // Must come before the text, or it would cover the digits. The patch is centred on `x`, so it
  // suits middle-anchored text, and rises from the baseline: 14.6 units at font size 20.
  if (request.opaque) {
    const { width } = paper.getTextSize(text, attr);
    const height = DIGIT_HEIGHT * font.size;
    const path = `M ${round2(x - width / 2)} ${round2(y)} h ${round2(width)} v ${round2(-height)} h ${round2(-width)} z`;
    paper.path({ path, fill: "white", stroke: "none" });
  }
  const node = paper.text(text, { ...attributes, x: round2(x), y: round2(y) });
  if (!font.box) return node;

  const size = paper.getTextSize(text, attr);
  const { padding } = font;
  // Distance from the requested x to the frame's left edge. For an end anchor, text 30 wide with
  // padding 2 gives 34, which puts the right edge of the frame exactly on the requested x.
  const shift =
    request.anchor === "middle"
      ? size.width / 2 + padding
      : request.anchor === "end"
        ? size.width + 2 * padding
        : 0;
  const lift = request.centerVertically ? size.height - padding : 0;
  paper.rect({
    x: Math.round(request.x - shift),
    y: Math.round(lineY - lift),
    width: Math.round(size.width + 2 * padding),
    height: Math.round(size.height + 2 * padding),
    "data-name": "box",
  });
  // Gives the frame's group if one was opened here and the text node otherwise, so the caller can
  // register either.
  return (ownGroup && paper.closeGroup()) || node;
}

/** A block of texts, from the cursor down. */
export function paintInlineText(
  renderer: PaperRenderer,
  block: TextBlock,
  selectables?: SelectableList,
): void {
  const { paper } = renderer;
  // Rows are instructions and their order counts. Text is drawn at the current `renderer.y`, and
  // only the move rows shift that cursor, so two text rows without a move between them share one
  // height.
  for (const row of block.rows) {
    if ("absmove" in row) renderer.absolutemoveY(row.absmove);
    else if ("move" in row) renderer.moveY(row.move);
    else if ("phrases" in row) {
      const { left: x, phrases, klass, anchor } = row;
      paintText(renderer, { x, y: renderer.y, phrases, type: "textfont", klass, anchor });
    } else if ("text" in row) {
      const { left: x, text, font: type, klass, name, anchor } = row;
      const node = paintText(renderer, {
        x,
        y: renderer.y,
        text,
        type,
        klass,
        name,
        anchor,
        "dominant-baseline": row["dominant-baseline"],
      });
      // Rows without this type are drawn but can't be selected.
      if (row.absElemType) {
        const { absElemType: el_type, startChar, endChar } = row;
        selectables?.wrapSvgEl({ el_type, name, startChar, endChar, text }, node);
      }
    } else if ("separator" in row) paintSeparator(renderer, row.separator);
    else if ("startGroup" in row) {
      // Stays open over the following rows until a row that fits none of the cases above closes
      // it, so both kinds must come in pairs.
      paper.openGroup({
        klass: renderer.controller.classes.generate(row.klass) || undefined,
        "data-name": row.name,
      });
    } else {
      const group = paper.closeGroup();
      if (group && row.absElemType) {
        const { absElemType: el_type, name, startChar, endChar } = row;
        selectables?.wrapSvgEl({ el_type, name, startChar, endChar, text: "" }, group);
      }
    }
  }
}

/**
 * A rule one unit high, centred in the controller's width: a length of 100 in a width of 500 runs
 * from 200 to 300. It doesn't move the cursor.
 */
export function paintSeparator(renderer: PaperRenderer, length: number): void {
  const y = Math.round(renderer.y);
  const x1 = (renderer.controller.width - length) / 2;
  const x2 = x1 + length;
  renderer.paper.pathToBack({
    path: `M ${x1} ${y} L ${x2} ${y} L ${x2} ${y + 1} L ${x1} ${y + 1} L ${x1} ${y} z`,
    stroke: "rgba(0,0,0,0)",
    fill: "rgba(0,0,0,255)",
    klass: renderer.controller.classes.generate("defined-text"),
  });
}
