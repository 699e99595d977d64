/** Texts of a tune that stand outside the music, with the fonts they switch to. */
import type { FontRecord, RichText, SourceRange, TextPiece } from "../elements";
import { continuationMark } from "../scanner";
import { translateString } from "../text-escapes";
import type { Formatting, ParsedTune } from "../tune-record";

type JoinedKey =
  "author" | "book" | "composer" | "discography" | "origin" | "rhythm" | "source" | "transcription";
type ListedKey = "history" | "notes" | "unalignedWords";

/** Fields whose texts are joined by line breaks when they come again. */
const JOINED_FIELDS = new Map<string, JoinedKey>([
  ["A", "author"],
  ["B", "book"],
  ["C", "composer"],
  ["D", "discography"],
  ["O", "origin"],
  ["R", "rhythm"],
  ["S", "source"],
  ["Z", "transcription"],
]);

/** Fields that become a list when they come again. */
const LISTED_FIELDS = new Map<string, ListedKey>([
  ["H", "history"],
  ["N", "notes"],
  ["W", "unalignedWords"],
]);

/** Under which a tune keeps the text of a field; nothing for other fields. */
export const fieldTextKey = (letter: string): JoinedKey | ListedKey | undefined =>
  JOINED_FIELDS.get(letter) ?? LISTED_FIELDS.get(letter);

const isFont = (value: unknown): value is FontRecord =>
  typeof value === "object" && value !== null && "face" in value && "size" in value;

/** The font that "$1" to "$9" switch to, when `%%setfont-n` has set it. */
export function numberedFont(formatting: Formatting, digit: string): FontRecord | undefined {
  const font = formatting[`setfont-${digit}`];
  return isFont(font) ? font : undefined;
}

export function plainText(written: string): string {
  return translateString(written.replaceAll(continuationMark, " ").trim());
}

/** "$0" goes back to the usual font. A dollar sign in front of a number without a font is only that. */
export function readText(
  written: string,
  fontOf: (digit: string) => FontRecord | string | undefined,
): RichText {
  const text = plainText(written);
  const [first = "", ...switches] = text.split(/\$(\d)/);
  const pieces: TextPiece[] = [{ text: first }];
  for (let index = 0; index < switches.length; index += 2) {
    const [digit = "", behind = ""] = switches.slice(index, index + 2);
    const font = fontOf(digit);
    const last = pieces.at(-1);
    if (font) pieces.push({ text: behind, font });
    else if (digit === "0" && last?.font) pieces.push({ text: behind });
    else if (last) last.text += `$${digit}${behind}`;
  }
  return pieces.length > 1 ? pieces.filter((piece) => piece.text !== "") : text;
}

const piecesOf = (text: RichText): TextPiece[] => (typeof text === "string" ? [{ text }] : text);

export function joinTexts(first: RichText | undefined, second: RichText, between: string): RichText {
  if (first === undefined) return second;
  if (typeof first === "string" && typeof second === "string") return first + between + second;
  return [...piecesOf(first), { text: between }, ...piecesOf(second)];
}

/** The first entry tells a list of texts from the pieces of one. */
const isList = (value: RichText | RichText[]): value is RichText[] =>
  Array.isArray(value) && (typeof value[0] === "string" || Array.isArray(value[0]));

/** Adds the text of a field such as `C:` or `W:`; false when the letter is no text field. */
export function addFieldText(
  { metaText, metaTextInfo }: Pick<ParsedTune, "metaText" | "metaTextInfo">,
  letter: string,
  text: RichText,
  range: SourceRange,
  /** The text goes on with the one before it. */
  continued: boolean,
): boolean {
  const joined = JOINED_FIELDS.get(letter);
  const listed = LISTED_FIELDS.get(letter);
  const key = joined ?? listed;
  if (!key) return false;
  // An empty line of words parts two verses; elsewhere there is nothing to show.
  if (text === "" && letter !== "W") return true;
  if (joined) metaText[joined] = joinTexts(metaText[joined], text, continued ? " " : "\n");
  if (listed) {
    const earlier = metaText[listed];
    const entries = earlier === undefined ? [] : isList(earlier) ? earlier : [earlier];
    const last = continued ? entries.pop() : undefined;
    entries.push(joinTexts(last, text, " "));
    metaText[listed] = entries.length === 1 && entries[0] !== undefined ? entries[0] : entries;
  }
  metaTextInfo[key] = {
    startChar: metaTextInfo[key]?.startChar ?? range.startChar,
    endChar: range.endChar,
  };
  return true;
}
