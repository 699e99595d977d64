/** The texts under the last staff: words without notes, and what the tune tells about itself. */
import type { RichText, TextPiece } from "../../elements";
import type { MetaText } from "../../tune-record";
import { NO_RANGE } from "../select/selectables";
import { addRichTextRows, addTextRow, TextBlock, type TextRow } from "./rows";
import { addRunningTexts, type TextPage } from "./text-page";

/**
 * A field whose value goes on right behind its label, on the same line. Its key must also be one
 * of `MetaText`, so a name that the record lacks doesn't compile in `INFO_FIELDS`.
 */
interface InfoField {
  field: keyof MetaText & ("book" | "source" | "discography" | "transcription" | `abc-${string}`);
  label: string;
  klass: string;
}

interface LinesField {
  field: "notes" | "history";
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

/**
 * The constructor does all the work: it appends to `rows` from top to bottom, so the order of the
 * pushes is the layout. Unaligned words come first, then the labelled fields, then the footer of a
 * printed page.
 */
export class FooterTextBlock extends TextBlock {
  constructor(meta: MetaText, page: TextPage) {
    super();
    const { rows } = this;
    const { measurer, paddingLeft, width } = page;
    const klass = (own: string) => (page.addClasses ? `ravix-extra-text ${own}` : "");

    const words = meta.unalignedWords;
    if (words?.length) {
      rows.push({ move: page.spacing.words });
      addLines(rows, words, {
        label: "",
        font: "wordsfont",
        klass: klass("ravix-unaligned-words"),
        group: "unalignedWords",
        name: "unalignedWords",
        absElemType: "unalignedWords",
        page,
      });
      rows.push({ move: measurer.calc("i", "wordsfont").height });
    }

    for (const { field, label, klass: own } of INFO_FIELDS) {
      const value = meta[field];
      // Absent values, empty texts and empty lists all end here, so no label stands without a
      // text.
      if (!value?.length) continue;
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
      // A plain text is joined to its label first, so that both are broken to the width together:
      // "Book: " and "Reels" give "Book: Reels". A rich text gets the label as a first piece
      // without a font, which therefore falls back to `historyfont`.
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
      // The running texts are all added with `noMove`, which leaves the position on their line.
      // This single move makes up for the height of that line.
      rows.push({ move: measurer.calc("X", "footerfont").height });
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
 * A single string becomes one text row that carries the class itself. A rich line or a list
 * becomes a group of rows, and there the group carries the class and the selectable kind.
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
    addTextRow(rows, { ...base, text: label ? `${label}\n${text}` : text, klass, name }, measurer);
    return;
  }
  const lineHeight = measurer.calc("A", font).height;
  const lines = isRichLine(text) ? [text] : text;
  rows.push({ startGroup: options.group, klass, name }, { move: page.spacing.info });
  if (label) {
    addTextRow(rows, { ...base, text: label }, measurer);
    // This adds to the move that `addTextRow` has already made: with a line height of 20, the
    // first line follows 22 + 15 = 37 pixels below the label.
    rows.push({ move: (3 * lineHeight) / 4 });
  }
  lines.forEach((line, index) => {
    // The class stays empty because the group has it. An empty line still moves down by the height
    // of an "i", which keeps the blank lines between verses.
    addRichTextRows(rows, line, font, "", name, paddingLeft, measurer, { anchor: "start", width });
    const following = lines[index + 1];
    if (typeof line === "string" && following !== undefined && typeof following !== "string") {
      rows.push({ move: (3 * lineHeight) / 4 });
    }
  });
  rows.push(
    { endGroup: options.group, absElemType: options.absElemType, name, ...NO_RANGE },
    { move: lineHeight },
  );
}

/** One line with font changes, as against a list of lines. */
function isRichLine(text: TextPiece[] | RichText[]): text is TextPiece[] {
  // Pieces are objects, while a list of lines begins with a string or an array: `[{ text: "a" }]`
  // is one line, `["a", "b"]` are two. An empty array counts as a list without lines.
  const [first] = text;
  return typeof first === "object" && !Array.isArray(first);
}
