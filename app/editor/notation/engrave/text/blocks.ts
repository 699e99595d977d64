/** The texts of a tune around and between its staves: header, footer, subtitles, free texts, separators. */
import type {
  Formatting,
  MetaText,
  MetaTextInfo,
  ParsedLine,
  RichText,
  RunningTexts,
  SourceRange,
  SubtitleLine,
  TextLine,
  TextPiece,
} from "../../elements";
import type { Spacing } from "../constants";
import { NO_RANGE } from "../select/selectables";
import type { Measurer } from "../types";
import { addRichTextRows, addTextRow, fitLines, pieceFont, plainText, TextBlock, type TextRow } from "./rows";

/** The page as the text blocks see it. */
export interface TextPage {
  /** Staff width and left padding in pixels. */
  width: number;
  paddingLeft: number;
  isPrint: boolean;
  spacing: Spacing;
  measurer: Measurer;
  /** Class words are written. */
  addClasses: boolean;
}

// ---------------------------------------------------------------- header

export class HeaderTextBlock extends TextBlock {
  /**
   * Rows are pushed in the order of the page, since each move shifts all that follows: running
   * header, title, leading subtitles, rhythm with composer, author, part order.
   */
  constructor(
    meta: MetaText,
    info: MetaTextInfo,
    formatting: Formatting,
    lines: readonly ParsedLine[],
    page: TextPage,
  ) {
    super();
    const { rows } = this;
    const { measurer, spacing, paddingLeft, width } = page;
    const klass = (words: string) => (page.addClasses ? words : "");
    const titleSide = titlePlace(formatting, paddingLeft, width);
    const right = { x: paddingLeft + width, anchor: "end" } as const;

    if (page.isPrint) {
      if (meta.header) {
        // It stands in the top margin.
        const { height } = measurer.calc("X", "headerfont", "header meta-top");
        // The move up is undone after the texts, which do not move themselves, so a running header
        // takes no height from the page.
        rows.push({ move: -height });
        addRunningTexts(rows, meta.header, "header", page, info.header);
        rows.push({ move: height });
      }
      rows.push({ move: spacing.top });
    }
    if (meta.title?.length) {
      addRichTextRows(rows, meta.title, "titlefont", klass("ravix-title"), "title", titleSide.x, measurer, {
        marginTop: spacing.title,
        anchor: titleSide.anchor,
        width,
        absElemType: "title",
        info: info.title,
      });
    }
    // Only subtitles ahead of the first other line belong to the header, so the loop ends there
    // instead of skipping on.
    for (const line of lines) {
      if (!("subtitle" in line)) break;
      const { subtitle } = line;
      // An empty subtitle leaves no gap either, because its margin is passed with the text.
      if (!subtitle.text.length) continue;
      addRichTextRows(
        rows,
        subtitle.text,
        "subtitlefont",
        klass("ravix-text ravix-subtitle"),
        "subtitle",
        titleSide.x,
        measurer,
        {
          marginTop: spacing.subtitle,
          anchor: titleSide.anchor,
          width,
          absElemType: "subtitle",
          info: subtitle,
        },
      );
    }

    const composer = composerAndOrigin(meta.composer, meta.origin);
    // Pushed once for the line that rhythm and composer share, and also when just one of them is
    // there.
    if (meta.rhythm?.length || composer) rows.push({ move: spacing.composer });
    if (meta.rhythm?.length) {
      const request = {
        marginLeft: paddingLeft,
        text: plainText(meta.rhythm),
        font: "infofont",
        klass: klass("ravix-rhythm"),
        name: "rhythm",
        absElemType: "rhythm",
        info: info.rhythm,
        // The composer stands on the same line, at the other side.
        noMove: composer !== undefined,
      } as const;
      addTextRow(rows, request, measurer);
    }
    // Measured with the same font as the rhythm's row, as the composer has to fit beside it.
    const beside = meta.rhythm?.length ? measurer.calc(plainText(meta.rhythm), "infofont", "").width : 0;
    // The composer must be added first: when both are present the rhythm has not moved down, and
    // the composer's row does so for the two.
    const addCredit = (text: RichText | undefined, name: "composer" | "author") => {
      if (!text?.length) return;
      // The composer gives up the rhythm's width and a fifth more as a gap, but keeps at least
      // half the line. On 700 px a rhythm of 100 leaves 580; one of 495 would leave 106, so 350 is
      // used. The author has a line to itself and the full width.
      const free = name === "composer" ? Math.max(width - 1.2 * beside, width / 2) : width;
      const options = { anchor: right.anchor, width: free, absElemType: name, info: info[name] };
      addRichTextRows(rows, text, "composerfont", klass(`ravix-${name}`), name, right.x, measurer, options);
    };
    addCredit(composer, "composer");
    addCredit(meta.author, "author");
    if (meta.partOrder?.length) {
      addRichTextRows(
        rows,
        meta.partOrder,
        "partsfont",
        klass("ravix-part-order"),
        "part-order",
        paddingLeft,
        measurer,
        { anchor: "start", width, absElemType: "partOrder", info: info.partOrder },
      );
    }
  }
}

function titlePlace(
  formatting: Formatting,
  left: number,
  width: number,
): { x: number; anchor: "start" | "middle" } {
  // With a left edge of 15 and a width of 700, a centred title is anchored at 365 and a left one
  // at 15.
  return formatting.titleleft ? { x: left, anchor: "start" } : { x: left + width / 2, anchor: "middle" };
}

function composerAndOrigin(
  composer: RichText | undefined,
  origin: RichText | undefined,
): RichText | undefined {
  // An empty composer becomes `undefined`, because the header compares with `undefined` to decide
  // whether the rhythm shares its line.
  if (!origin?.length) return composer?.length ? composer : undefined;
  if (typeof (composer ?? "") === "string" && typeof origin === "string") {
    // Gives "Bach (Leipzig)", or "(Leipzig)" without a composer, where trimming removes the space
    // in front of the bracket.
    return `${composer ?? ""} (${origin})`.trimStart();
  }
  // If either text has font changes, both are joined as pieces, so that each piece keeps its font.
  // The brackets name none of their own.
  return [...pieces(composer ?? ""), { text: " (" }, ...pieces(origin), { text: ")" }];
}

function pieces(text: RichText): TextPiece[] {
  if (typeof text !== "string") return text;
  // An empty string gives no piece at all, so loops over the result have nothing to set.
  return text ? [{ text }] : [];
}

/** The left, middle and right text at the head or foot of a printed page, all on one line. */
function addRunningTexts(
  rows: TextRow[],
  texts: RunningTexts,
  name: "header" | "footer",
  page: TextPage,
  info?: SourceRange,
): void {
  const { paddingLeft, width, measurer } = page;
  const klass = name === "header" ? "header meta-top" : "header meta-bottom";
  const font = `${name}font` as const;
  const places = [
    { text: texts.left, marginLeft: paddingLeft, anchor: "start" },
    { text: texts.center, marginLeft: paddingLeft + width / 2, anchor: "middle" },
    { text: texts.right, marginLeft: paddingLeft + width, anchor: "end" },
  ] as const;
  // None of the three moves down, so they stay on one line; the caller has to add the height
  // afterwards.
  for (const place of places) {
    addTextRow(rows, { ...place, font, klass, name, info, noMove: true }, measurer);
  }
}

// ---------------------------------------------------------------- footer

interface InfoField {
  field: keyof MetaText & ("book" | "source" | "discography" | "transcription" | `abc-${string}`);
  /**
   * Put straight in front of the text, so it ends with a space where one is wanted.
   */
  label: string;
  klass: string;
}

interface LinesField {
  field: "notes" | "history";
  /**
   * Stands on its own line, so it needs no space at its end.
   */
  label: string;
  klass: string;
}

/** In the order of the page. Fields of several lines have their label on a line of its own. */
const INFO_FIELDS: readonly (InfoField | LinesField)[] = [
  { field: "book", label: "Book: ", klass: "ravix-book" },
  { field: "source", label: "Source: ", klass: "ravix-source" },
  { field: "discography", label: "Discography: ", klass: "ravix-discography" },
  { field: "notes", label: "Notes:", klass: "ravix-notes" },
  { field: "transcription", label: "Transcription: ", klass: "ravix-transcription" },
  { field: "history", label: "History:", klass: "ravix-history" },
  { field: "abc-copyright", label: "Copyright: ", klass: "ravix-copyright" },
  { field: "abc-creator", label: "Creator: ", klass: "ravix-creator" },
  { field: "abc-edited-by", label: "Edited By: ", klass: "ravix-edited-by" },
];

export class FooterTextBlock extends TextBlock {
  /**
   * Words come first, then the fields in the order of the table, then the running footer when
   * printing. Fields that are missing or empty add no rows.
   */
  constructor(meta: MetaText, page: TextPage) {
    super();
    const { rows } = this;
    const { measurer, paddingLeft, width } = page;
    const klass = (own: string) => (page.addClasses ? `ravix-extra-text ${own}` : "");

    const words = meta.unalignedWords;
    if (words?.length) {
      const wordsClass = klass("ravix-unaligned-words");
      rows.push({ move: page.spacing.words });
      addLines(rows, words, {
        label: "",
        font: "wordsfont",
        klass: wordsClass,
        group: "unalignedWords",
        name: "unalignedWords",
        absElemType: "unalignedWords",
        page,
      });
      // Leaves one more line of the words' font free before the fields.
      rows.push({ move: measurer.calc("i", "wordsfont", wordsClass).height });
    }

    for (const { field, label, klass: own } of INFO_FIELDS) {
      const value = meta[field];
      if (!value?.length) continue;
      // These two may hold a list of lines, which `addLines` can take. The check also narrows the
      // type of `meta[field]` in both branches, which is why the value is read again through
      // `field`.
      if (field === "notes" || field === "history") {
        addLines(rows, meta[field] ?? "", {
          label,
          font: "historyfont",
          klass: klass(own),
          group: field,
          name: "description",
          absElemType: "extraText",
          page,
        });
        continue;
      }
      const text = meta[field] ?? "";
      // With font changes the label becomes a piece of its own at the front, without a font, and
      // the other pieces keep theirs.
      const labelled = typeof text === "string" ? label + text : [{ text: label }, ...text];
      addRichTextRows(rows, labelled, "historyfont", klass(own), "description", paddingLeft, measurer, {
        anchor: "start",
        width,
        absElemType: "extraText",
      });
    }

    if (page.isPrint && meta.footer) {
      rows.push({ startGroup: "footer", klass: "header meta-bottom", name: "footer" });
      addRunningTexts(rows, meta.footer, "footer", page);
      // Comes after all three texts, as they leave the position unchanged, and before the end of
      // the group, so the height counts within it.
      rows.push({ move: measurer.calc("X", "footerfont", "header meta-bottom").height });
      rows.push({ endGroup: "footer", name: "footer", ...NO_RANGE });
    }
  }
}

interface LinesOptions {
  /** Empty for none. */
  label: string;
  font: "wordsfont" | "historyfont";
  klass: string;
  group: string;
  name: string;
  absElemType: string;
  page: TextPage;
}

/**
 * A plain string becomes a single row without a group. A list is put in a group, one text after
 * the other, with a free line behind it.
 */
function addLines(rows: TextRow[], text: RichText | RichText[], options: LinesOptions): void {
  const { label, font, klass, name, page } = options;
  const { measurer, paddingLeft, width } = page;
  const base = {
    marginLeft: paddingLeft,
    width,
    font,
    absElemType: "extraText",
    "dominant-baseline": "middle",
  } as const;
  if (typeof text === "string") {
    // The label is joined by a line break, so "Notes:" and "Slow." are measured and set as one
    // text of two lines.
    addTextRow(rows, { ...base, text: label ? `${label}\n${text}` : text, klass, name }, measurer);
    return;
  }
  const lineHeight = measurer.calc("A", font, klass).height;
  // A single line with font changes is also an array. It is wrapped in a list, or each of its
  // pieces would be set as a line of its own.
  const lines = isRichLine(text) ? [text] : text;
  rows.push({ startGroup: options.group, klass, name }, { move: page.spacing.info });
  if (label) {
    // The group has the class and name, so the label is given neither, and the lines below get an
    // empty class.
    addTextRow(rows, { ...base, text: label }, measurer);
    rows.push({ move: (3 * lineHeight) / 4 });
  }
  lines.forEach((line, index) => {
    addRichTextRows(rows, line, font, "", name, paddingLeft, measurer, { anchor: "start", width });
    const following = lines[index + 1];
    // The extra space goes only between a plain line and a formatted one after it. In a list of
    // plain, plain, formatted it follows the second line alone.
    if (typeof line === "string" && following !== undefined && typeof following !== "string") {
      rows.push({ move: (3 * lineHeight) / 4 });
    }
  });
  // The group is closed before the last move, so the free line lies outside it.
  rows.push(
    { endGroup: options.group, absElemType: options.absElemType, name, ...NO_RANGE },
    { move: lineHeight },
  );
}

/** One line with font changes, as against a list of lines. */
function isRichLine(text: TextPiece[] | RichText[]): text is TextPiece[] {
  // The first entry decides: a piece is an object, while a line in a list is a string or an array.
  // An empty list counts as a list of lines.
  const [first] = text;
  return typeof first === "object" && !Array.isArray(first);
}

// ---------------------------------------------------------------- between the staves

export class SubtitleBlock extends TextBlock {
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
    // Formatted text takes the shared path, which adds its own rows; no width or source range is
    // passed to it here.
    if (typeof subtitle.text !== "string") {
      addRichTextRows(this.rows, subtitle.text, "subtitlefont", klass, "subtitle", x, measurer, { anchor });
      return;
    }
    // Wrapped before it is measured, so that the move below counts every line the subtitle was
    // broken into.
    const text = fitLines(subtitle.text, "subtitlefont", width, measurer);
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
      { move: measurer.calc(text, "subtitlefont", klass).height },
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

    // An array stands for centred text, the other shape for text from the left edge. Centred text
    // knows no place in the source and gets `NO_RANGE`.
    if (Array.isArray(line)) {
      const [piece, ...others] = line;
      // With no piece or more than one, nothing but the space above remains in the block.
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
        { move: measurer.calc(text, "textfont", klass).height },
      );
      return;
    }

    const { startChar, endChar } = line;
    const text = typeof line.text === "string" ? fitLines(line.text, "textfont", width, measurer) : line.text;
    const fontSize = measurer.attr("textfont", klass).font.size;
    // The length test serves strings and lists of pieces alike. An empty text keeps its place with
    // twice the font size, 20 px for size 10.
    if (text.length === 0) {
      rows.push({ move: 2 * fontSize });
      return;
    }
    rows.push({ move: fontSize / 2 });
    let left = paddingLeft;
    let tallest = 0;
    for (const piece of pieces(text)) {
      const font = pieceFont(piece, "textfont");
      // Measured with the class that the row is drawn with; both the next piece's place and the
      // line's height depend on this size.
      const size = measurer.calc(piece.text, font, klass);
      rows.push({ ...common, left, text: piece.text, font, anchor: "start", startChar, endChar });
      // Half the height serves as the gap between pieces: 15 + 20 + 10 / 2 = 40 for the second
      // piece after one of 20 by 10 px.
      left += size.width + size.height / 2;
      tallest = Math.max(tallest, size.height);
    }
    // Moves once, after the last piece, since all of them stand side by side.
    rows.push({ move: tallest });
  }
}

export class SeparatorBlock extends TextBlock {
  /**
   * Spaces of 0 are left out, so no empty moves get into the rows.
   */
  constructor(spaceAbove: number, lineLength: number, spaceBelow: number) {
    super();
    if (spaceAbove) this.rows.push({ move: spaceAbove });
    this.rows.push({ separator: lineLength, absElemType: "separator" });
    if (spaceBelow) this.rows.push({ move: spaceBelow });
  }
}
