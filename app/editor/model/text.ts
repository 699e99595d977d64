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

/**
 * A file name that every system accepts. Only the stem is shortened: `ending` ("-lesson.html"), or the extension
 * that the text brings along, stays whole.
 */
export function safeFilename(text: string | null | undefined, ending?: string): string {
  // biome-ignore lint/suspicious/noControlCharactersInRegex: control characters are what must go.
  const name = trimEnd((text || "score").replace(/[\u0000-\u001f"<>:/\\|?*]/g, "_"));
  const kept = ending ?? /\.[a-z0-9]{1,10}$/i.exec(name)?.[0] ?? "";
  const stem = ending === undefined ? name.slice(0, name.length - kept.length) : name;
  return (trimEnd(cutWhole(stem, LONGEST_FILE_NAME - kept.length)) || "score") + kept;
}

const trimEnd = (name: string) => name.replace(/[. ]+$/, "");

/** Cuts without leaving half of a character pair. */
function cutWhole(text: string, length: number): string {
  return text.slice(0, length).replace(/[\ud800-\udbff]$/, "");
}
