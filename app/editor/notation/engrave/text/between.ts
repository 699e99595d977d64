/** What stands between the staves: subtitles, free texts and separators. */
import type { SubtitleLine, TextLine } from "../../elements";
import type { Formatting } from "../../tune-record";
import { NO_RANGE } from "../select/selectables";
import { addRichTextRows, fitLines, pieceFont, TextBlock, textPieces } from "./rows";
import { type TextPage, titlePlace } from "./text-page";

export class SubtitleBlock extends TextBlock {
  /**
   * Formatted text is handed on without a width or source range. Plain text is wrapped to the
   * staff width and keeps its range in the source.
   */
  constructor(
    spaceAbove: number,
    formatting: Formatting,
    subtitle: SubtitleLine["subtitle"],
    page: TextPage,
  ) {
    super();
    const { measurer, paddingLeft, width } = page;
    const { x, anchor } = titlePlace(formatting, paddingLeft, width);
    const klass = "text subtitle";
    if (spaceAbove) this.rows.push({ move: spaceAbove });
    if (typeof subtitle.text !== "string") {
      addRichTextRows(this.rows, subtitle.text, "subtitlefont", klass, "subtitle", x, measurer, { anchor });
      return;
    }
    const text = fitLines(subtitle.text, "subtitlefont", width, measurer);
    // The move comes after the text and is measured on the wrapped string, so a subtitle of two
    // lines pushes the following rows down by both.
    this.rows.push(
      {
        left: x,
        text,
        font: "subtitlefont",
        klass,
        anchor,
        startChar: subtitle.startChar,
        endChar: subtitle.endChar,
        absElemType: "subtitle",
        name: "subtitle",
      },
      { move: measurer.calc(text, "subtitlefont").height },
    );
  }
}

/** A line of free text, possibly in several fonts, or one centred line. */
export class InlineTextBlock extends TextBlock {
  constructor(line: TextLine["text"], spaceAbove: number, page: TextPage) {
    super();
    const { rows } = this;
    const { measurer, paddingLeft, width } = page;
    const klass = "defined-text";
    const common = { klass, absElemType: "freeText", name: "free-text" };
    if (spaceAbove) rows.push({ move: spaceAbove });

    // An array means centred text. It has no place in the source, hence `NO_RANGE` below.
    if (Array.isArray(line)) {
      const [piece, ...others] = line;
      // Only an array of exactly one piece is set; for others the block holds no more than the
      // space above.
      if (!piece || others.length > 0) return;
      const text = fitLines(piece.text, "textfont", width, measurer);
      rows.push(
        {
          ...common,
          ...NO_RANGE,
          left: paddingLeft + width / 2,
          text,
          font: "textfont",
          anchor: "middle",
        },
        { move: measurer.calc(text, "textfont").height },
      );
      return;
    }

    const { startChar, endChar } = line;
    const text = typeof line.text === "string" ? fitLines(line.text, "textfont", width, measurer) : line.text;
    const fontSize = measurer.attr("textfont", klass).font.size;
    // Holds for an empty string and an empty list alike. The line still takes room: 20 px at a
    // font size of 10.
    if (text.length === 0) {
      rows.push({ move: 2 * fontSize });
      return;
    }
    rows.push({ move: fontSize / 2 });
    let left = paddingLeft;
    let tallest = 0;
    // Pieces share one line, so only `left` advances, by the width and a gap of half the height. A
    // piece 20 px wide and 10 high at 15 puts the next at 15 + 20 + 5 = 40.
    for (const piece of textPieces(text)) {
      const font = pieceFont(piece, "textfont");
      const size = measurer.calc(piece.text, font);
      rows.push({ ...common, left, text: piece.text, font, anchor: "start", startChar, endChar });
      left += size.width + size.height / 2;
      tallest = Math.max(tallest, size.height);
    }
    // One move for the whole line, by its tallest piece, so that larger fonts do not run into the
    // next row.
    rows.push({ move: tallest });
  }
}

export class SeparatorBlock extends TextBlock {
  /**
   * A space of 0 adds no row, so the separator may be the block's only one.
   */
  constructor(spaceAbove: number, lineLength: number, spaceBelow: number) {
    super();
    if (spaceAbove) this.rows.push({ move: spaceAbove });
    this.rows.push({ separator: lineLength, absElemType: "separator" });
    if (spaceBelow) this.rows.push({ move: spaceBelow });
  }
}
