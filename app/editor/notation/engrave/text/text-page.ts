/** The page as the texts around the staves see it, and what they place on it alike. */
import type { SourceRange } from "../../elements";
import type { Formatting, RunningTexts } from "../../tune-record";
import type { Spacing } from "../constants";
import type { Measurer } from "../types";
import { addTextRow, type TextRow } from "./rows";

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

/** Where titles and subtitles stand. */
export function titlePlace(
  formatting: Formatting,
  left: number,
  width: number,
): { x: number; anchor: "start" | "middle" } {
  return formatting.titleleft ? { x: left, anchor: "start" } : { x: left + width / 2, anchor: "middle" };
}

/** The left, middle and right text at the head or foot of a printed page, all on one line. */
export function addRunningTexts(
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
  for (const place of places) {
    addTextRow(rows, { ...place, font, klass, name, info, noMove: true }, measurer);
  }
}
