/** Small readers and writers of texts: rich text, markup, titles and file names. */
import type { RichText } from "../notation/elements";

/** Plain text of a header value, which may be a list of pieces. */
export function textValue(value: RichText | readonly unknown[] | null | undefined): string {
  if (typeof value === "string") return value;
  return Array.isArray(value) ? value.map(pieceText).join("") : "";
}

function pieceText(piece: unknown): string {
  if (typeof piece === "string") return piece;
  const isPiece = typeof piece === "object" && piece !== null && "text" in piece;
  return isPiece && typeof piece.text === "string" ? piece.text : "";
}

const ENTITIES: Readonly<Record<string, string>> = {
  "&": "&amp;",
  "<": "&lt;",
  ">": "&gt;",
  '"': "&quot;",
  "'": "&#39;",
};

export function escHtml(text: unknown): string {
  return String(text ?? "").replace(/[&<>"']/g, (character) => ENTITIES[character] ?? character);
}

const LONGEST_FILE_NAME = 120;
/** File systems hold 255. A browser adds ".crdownload" while it saves, and " (1)" to a name that is taken. */
const MOST_FILE_NAME_BYTES = 240;

/**
 * A file name that every system accepts. Only the stem is shortened: `ending` ("-lesson.html"), or the extension
 * that the text brings along, stays whole.
 */
export function safeFilename(text: string | null | undefined, ending?: string): string {
  // biome-ignore lint/suspicious/noControlCharactersInRegex: control characters are what must go.
  const name = trimEnd((text || "score").replace(/[\u0000-\u001f"<>:/\\|?*]/g, "_"));
  const kept = ending ?? extensionOf(name);
  const stem = ending === undefined ? name.slice(0, name.length - kept.length) : name;
  return (trimEnd(cutWhole(stem, kept)) || "score") + kept;
}

/**
 * The name that the user gave a file, with the extension of the proposed one where he gave none. The ends of "Sonata No.5"
 * and "J.S.Bach" are none.
 */
export function typedFilename(typed: string, proposed: string): string {
  const extension = extensionOf(proposed);
  const hasOne = /\.[a-z][a-z0-9]{1,3}$/.test(typed) || typed.toLowerCase().endsWith(extension.toLowerCase());
  return safeFilename(typed, hasOne ? undefined : extension);
}

const extensionOf = (name: string) => /\.[a-z0-9]{1,10}$/i.exec(name)?.[0] ?? "";

const trimEnd = (name: string) => name.replace(/[. ]+$/, "");

/** As many whole characters as there is room for beside the ending. */
function cutWhole(stem: string, ending: string): string {
  let end = 0;
  let bytes = ending.length;
  for (const { segment } of new Intl.Segmenter().segment(stem)) {
    bytes += bytesOf(segment);
    if (end + segment.length + ending.length > LONGEST_FILE_NAME || bytes > MOST_FILE_NAME_BYTES) break;
    end += segment.length;
  }
  return stem.slice(0, end);
}

/** In UTF-8. */
function bytesOf(text: string): number {
  let bytes = 0;
  for (const sign of text) {
    const code = sign.codePointAt(0) ?? 0;
    bytes += code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 4;
  }
  return bytes;
}
