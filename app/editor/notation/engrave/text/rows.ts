/** Rows of text outside the staves: what to draw, and how far to move down between. */
import type { FontRecord, RichText, SourceRange, TextPiece } from "../../elements";
import type { FontName } from "../../tune-record";
import type { Attributes, Phrase } from "../svg/surface";
import type { Measurer } from "../types";

export type TextAnchor = "start" | "middle" | "end";

export interface TextEntry extends SourceRange {
  left: number;
  text: string;
  font: FontName | FontRecord;
  anchor: TextAnchor;
  klass?: string;
  name?: string;
  "dominant-baseline"?: string;
  /** Kind of the selectable element that the drawn text becomes. */
  absElemType?: string;
}

export interface RichEntry {
  left: number;
  phrases: Phrase[];
  anchor: TextAnchor;
  klass?: string;
}

export interface GroupEnd extends SourceRange {
  endGroup: string;
  name?: string;
  absElemType?: string;
}

export type TextRow =
  | { move: number }
  | { absmove: number }
  | TextEntry
  | RichEntry
  | { separator: number; absElemType: "separator" }
  | { startGroup: string; klass: string; name: string }
  | GroupEnd;

/** A block of text of a tune, drawn row by row. */
export class TextBlock {
  readonly rows: TextRow[] = [];
}

/** The range of texts whose place in the source isn't known. */
const UNKNOWN_RANGE: SourceRange = { startChar: -2, endChar: -2 };

export interface TextRequest {
  marginLeft?: number;
  text?: string;
  font: FontName | FontRecord;
  klass?: string;
  anchor?: TextAnchor;
  /** Pixels that a line may take; what is longer goes on in the next. */
  width?: number;
  marginTop?: number;
  marginBottom?: number;
  /** The next row stands on the same line. */
  noMove?: boolean;
  /** The group around the text carries the class. */
  inGroup?: boolean;
  absElemType?: string;
  info?: SourceRange;
  name?: string;
  "dominant-baseline"?: string;
}

export function addTextRow(rows: TextRow[], request: TextRequest, measurer: Measurer): void {
  const { font, klass = "" } = request;
  const text = request.text && fitLines(request.text, font, request.width, measurer);
  if (!text) return;
  if (request.marginTop) rows.push({ move: request.marginTop });
  const { startChar, endChar } = request.info ?? UNKNOWN_RANGE;
  const entry: TextEntry = {
    left: request.marginLeft ?? 0,
    text,
    font,
    anchor: request.anchor ?? "start",
    startChar,
    endChar,
    "dominant-baseline": request["dominant-baseline"],
  };
  if (request.absElemType) entry.absElemType = request.absElemType;
  if (request.name) entry.name = request.name;
  if (klass && !request.inGroup) entry.klass = klass;
  rows.push(entry);
  if (request.noMove) return;
  const lines = text.replace(/\n$/, "").split("\n").length;
  rows.push({ move: Math.round(1.1 * measurer.calc("A", font).height * lines) });
  if (request.marginBottom) rows.push({ move: request.marginBottom });
}

/** Breaks the lines of a text between words so that they keep to a width. */
export function fitLines(
  text: string,
  font: FontName | FontRecord,
  width: number | undefined,
  measurer: Measurer,
): string {
  const widthOf = (part: string) => measurer.calc(part, font).width;
  if (width === undefined || widthOf(text) <= width) return text;
  const space = widthOf("x x") - widthOf("xx");
  return text
    .split("\n")
    .map((line) => {
      const [first = "", ...words] = line.split(" ");
      let used = widthOf(first);
      return words.reduce((broken, word) => {
        const wordWidth = widthOf(word);
        const isFull = used + space + wordWidth > width;
        used = isFull ? wordWidth : used + space + wordWidth;
        return `${broken}${isFull ? "\n" : " "}${word}`;
      }, first);
    })
    .join("\n");
}

export type RichTextOptions = Pick<TextRequest, "marginTop" | "anchor" | "width" | "absElemType" | "info">;

export function addRichTextRows(
  rows: TextRow[],
  text: RichText,
  font: FontName,
  klass: string,
  name: string,
  x: number,
  measurer: Measurer,
  options: RichTextOptions = {},
): void {
  if (text.length === 0) {
    rows.push({ move: measurer.calc("i", font).height });
    return;
  }
  if (typeof text === "string") {
    addTextRow(rows, { ...options, marginLeft: x, text, font, klass, name }, measurer);
    return;
  }
  if (options.marginTop) rows.push({ move: options.marginTop });
  const height = Math.max(...text.map((piece) => measurer.calc(piece.text, pieceFont(piece, font)).height));
  const entry: RichEntry = {
    left: x,
    anchor: options.anchor ?? "start",
    phrases: text.map((piece) => ({
      content: piece.text,
      attrs: phraseAttributes(measurer, pieceFont(piece, font)),
    })),
  };
  if (klass) entry.klass = klass;
  // Phrases are drawn centred on their line.
  rows.push({ move: height / 2 }, entry, { move: height / 2 });
}

export function pieceFont(piece: TextPiece, otherwise: FontName): FontName | FontRecord {
  // A piece names its font by key only in free texts, where the keys are those of the tune.
  return (piece.font as FontName | FontRecord | undefined) ?? otherwise;
}

function phraseAttributes(measurer: Measurer, font: FontName | FontRecord): Attributes {
  const { class: _class, ...attributes } = measurer.attr(font, "").attr;
  return attributes;
}

export function textPieces(text: RichText): TextPiece[] {
  if (typeof text !== "string") return text;
  return text ? [{ text }] : [];
}
