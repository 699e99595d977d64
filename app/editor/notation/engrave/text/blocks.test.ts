/*
 * Checks the rows that the header, footer and free text blocks build, without drawing anything.
 * The blocks measure their texts through a stub with fixed sizes, on a page 700 px wide that
 * starts at 15, so each expected place can be worked out by hand. `layOut` then flattens the rows
 * to plain numbers and strings, which the tests compare with lists. Spacing comes from the real
 * constants, and the header cases name them instead of repeating their values.
 */
import { expect, test } from "vitest";
import type { FontRecord, ParsedLine } from "../../elements";
import type { FontName, MetaText } from "../../tune-record";
import { SPACING } from "../constants";
import type { Measurer } from "../types";
import { InlineTextBlock } from "./between";
import { FooterTextBlock } from "./footer";
import { HeaderTextBlock } from "./header";
import type { TextRow } from "./rows";
import type { TextPage } from "./text-page";

/** Every text is 10 px high for each of its lines. */
const measurer: Measurer = {
  // Each character is 5 px wide, so a line of the 700 px page holds 140 of them.
  calc: (text) => ({ width: 5 * String(text).length, height: 10 * String(text).split("\n").length }),
  attr: (font: FontName | FontRecord) => ({
    font: { face: "", size: 10, decoration: "", style: "", weight: "", padding: 1 },
    attr: {
      "font-size": 10,
      "font-style": "",
      "font-family": typeof font === "string" ? font : font.face,
      "font-weight": "",
      "text-decoration": "",
      class: "",
    },
  }),
  baselineToCenter: () => 0,
  updateFonts: () => {},
};

const page: TextPage = {
  width: 700,
  paddingLeft: 15,
  isPrint: false,
  spacing: SPACING,
  measurer,
  addClasses: true,
};

/** Moves as numbers, texts with their place. */
function layOut(rows: readonly TextRow[]): (number | string)[] {
  return rows.map((row) => {
    if ("move" in row) return row.move;
    if ("phrases" in row) return `${row.left} ${row.phrases.map(({ content }) => content).join("|")}`;
    // Rows without text, such as group marks, are shown by the name of their first key.
    return "text" in row ? `${row.left} ${row.text}` : (Object.keys(row)[0] ?? "");
  });
}

const range = { startChar: 0, endChar: 9 };

// Centred text stands at 15 + 700 / 2 = 365 and the right edge is 715. Thirty-five times "Air "
// without its last space is 139 characters or 695 px, and one more would not fit. The long rhythm
// is 495 px wide, so the composer is left with half the page, 350 px, which holds 14 times "Bach"
// (345 px).
test.each<[string, MetaText, ParsedLine[], (number | string)[]]>([
  ["a title alone", { title: "Air" }, [], [SPACING.title, "365 Air", 11]],
  [
    "rhythm and composer on one line",
    { rhythm: "reel", composer: "Bach", origin: "Leipzig" },
    [],
    [SPACING.composer, "15 reel", "715 Bach (Leipzig)", 11],
  ],
  [
    "subtitles in front of the music, not those behind it",
    { title: "Air" },
    [{ subtitle: { text: "One", ...range } }, { staff: [] }, { subtitle: { text: "Two", ...range } }],
    [SPACING.title, "365 Air", 11, SPACING.subtitle, "365 One", 11],
  ],
  [
    "a long title and composer in several lines",
    {
      title: "Air ".repeat(50).trim(),
      rhythm: "reel ".repeat(20).trim(),
      composer: "Bach ".repeat(20).trim(),
    },
    [],
    [
      SPACING.title,
      `365 ${"Air ".repeat(35).trim()}\n${"Air ".repeat(15).trim()}`,
      22,
      SPACING.composer,
      `15 ${"reel ".repeat(20).trim()}`,
      `715 ${"Bach ".repeat(14).trim()}\n${"Bach ".repeat(6).trim()}`,
      22,
    ],
  ],
  [
    "a title with a change of font",
    { title: [{ text: "Air " }, { text: "vif" }] },
    [],
    [SPACING.title, 5, "365 Air |vif", 5],
  ],
])("the header shows %s", (_, meta, lines, rows) => {
  expect(layOut(new HeaderTextBlock(meta, {}, {}, lines, page).rows)).toEqual(rows);
});

test("the footer shows words, then the fields with their labels, in the order of the page", () => {
  const meta: MetaText = { history: ["Old.", "Lost."], notes: "Slow.", book: "Ryan", unalignedWords: "La" };
  // Moves are filtered out, so only texts and group marks count here. The notes are a single
  // string and share one row with their label, while the list of history lines gets a group.
  expect(layOut(new FooterTextBlock(meta, page).rows).filter((row) => typeof row === "string")).toEqual([
    "15 La",
    "15 Book: Ryan",
    "15 Notes:\nSlow.",
    "startGroup",
    "15 History:",
    "15 Old.",
    "15 Lost.",
    "endGroup",
  ]);
});

test("free text stands side by side where its font changes, and in the middle where it is centred", () => {
  const pieces = [{ text: "see " }, { text: "below", font: "infofont" }];
  // Half the font size comes first. "see " is 20 px wide and adds a gap of 5, which puts the
  // second piece at 40; the line ends with its height of 10.
  expect(layOut(new InlineTextBlock({ text: pieces, ...range }, 0, page).rows)).toEqual([
    5,
    "15 see ",
    "40 below",
    10,
  ]);
  expect(layOut(new InlineTextBlock([{ text: "Fine", center: true }], 4, page).rows)).toEqual([
    4,
    "365 Fine",
    10,
  ]);
  // An empty text keeps a height of twice the font size.
  expect(layOut(new InlineTextBlock({ text: "", ...range }, 0, page).rows)).toEqual([20]);
});
