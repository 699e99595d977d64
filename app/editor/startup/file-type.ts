/** What kind of document a file holds. */
const FILE_TYPES = ["abc", "midi", "musicxml", "project"] as const;
export type FileType = (typeof FILE_TYPES)[number];

/** What the option says counts most, then the file's ending and its first bytes. */
export function detectType(bytes: Uint8Array, name: string, requested = "auto"): FileType {
  const forced = FILE_TYPES.find((type) => type === requested);
  if (forced) return forced;
  const ending = name.split(".").at(-1)?.toLowerCase() ?? "";
  const start = new TextDecoder().decode(bytes.subarray(0, 256));
  if (/^midi?$/.test(ending) || start.startsWith("MThd")) return "midi";
  if (/^(json|velmora)$/.test(ending)) return "project";
  if (/^(xml|musicxml|mxl)$/.test(ending) || start.startsWith("PK")) return "musicxml";
  if (/^\s*\{/.test(start)) return "project";
  return /^\s*<(\?xml|score-)/.test(start) ? "musicxml" : "abc";
}
