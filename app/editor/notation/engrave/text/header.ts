/** The texts over the first staff: title, subtitles, rhythm, composer, author and the order of the parts. */
import { type ParsedLine, plainText, type RichText } from "../../elements";
import type { Formatting, MetaText, MetaTextInfo } from "../../tune-record";
import { addRichTextRows, addTextRow, TextBlock, textPieces } from "./rows";
import { addRunningTexts, type TextPage, titlePlace } from "./text-page";

/**
 * Fills `rows` from top to bottom while it is constructed. Rhythm and composer share one line, so
 * the code for the rhythm must know beforehand whether a composer follows, and the composer's
 * width depends on the rhythm's.
 */
export class HeaderTextBlock extends TextBlock {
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
        const { height } = measurer.calc("X", "headerfont");
        // Goes up by one line and comes back by the same amount afterwards. The running texts make
        // no move of their own, so the header takes no room from what follows.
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
    // Only the subtitles in front of the first other line belong here; the loop stops there and
    // leaves later ones alone.
    for (const line of lines) {
      if (!("subtitle" in line)) break;
      const { subtitle } = line;
      // Without this check, `addRichTextRows` would leave a blank line for an empty subtitle.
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
    // One gap serves both texts, since they stand on the same line.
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
    const beside = meta.rhythm?.length ? measurer.calc(plainText(meta.rhythm), "infofont").width : 0;
    const addCredit = (text: RichText | undefined, name: "composer" | "author") => {
      if (!text?.length) return;
      // The composer keeps clear of the rhythm but gets at least half the width. With a width of
      // 700, a rhythm of 100 pixels leaves 580; one of 400 would leave 220, so 350 is taken. The
      // author has a line alone and may use all of it.
      const free = name === "composer" ? Math.max(width - 1.2 * beside, width / 2) : width;
      const options = { anchor: right.anchor, width: free, absElemType: name, info: info[name] };
      addRichTextRows(rows, text, "composerfont", klass(`ravix-${name}`), name, right.x, measurer, options);
    };
    // The composer must come before the author: after a rhythm with `noMove` the position is still
    // on the rhythm's line, and the next row lands there.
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

/**
 * Puts the origin in brackets behind the composer. When both are absent or empty the result is
 * `undefined`, never an empty text, because the caller takes any other value as a composer beside
 * the rhythm and then holds back the move to the next line.
 */
function composerAndOrigin(
  composer: RichText | undefined,
  origin: RichText | undefined,
): RichText | undefined {
  if (!origin?.length) return composer?.length ? composer : undefined;
  if (typeof (composer ?? "") === "string" && typeof origin === "string") {
    // "Trad." and "Ireland" give "Trad. (Ireland)". Without a composer, trimming removes the
    // leading space and leaves "(Ireland)".
    return `${composer ?? ""} (${origin})`.trimStart();
  }
  // One rich text is enough to get here; a plain one beside it becomes a single piece. The
  // brackets name no font, so they are drawn in `composerfont`.
  return [...textPieces(composer ?? ""), { text: " (" }, ...textPieces(origin), { text: ")" }];
}
