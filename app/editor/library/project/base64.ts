/** Imported files as projects carry them: Base64 texts, each made once. */
import { Refusal } from "../../languages/refusal";
import { bytesToBase64, base64ToBytes as decoded } from "../../model/encoding";
import { LIMITS } from "../../model/limits";

const LONGEST = Math.ceil((LIMITS.importLimit * 4) / 3) + 8;

const known = new WeakMap<Uint8Array, string>();

/** The same text for the same bytes, which nobody may change. */
export function storedBase64(bytes: Uint8Array): string {
  const text = known.get(bytes) ?? bytesToBase64(bytes);
  known.set(bytes, text);
  return text;
}

/** Throws for what can't be read as a file of a size that is imported. */
export function checkedBase64(text: unknown): string {
  if (typeof text === "string" && text.length <= LONGEST) {
    const end = text.search(/={1,2}$/);
    const digits = end < 0 ? text : text.slice(0, end);
    const isWhole = end < 0 ? digits.length % 4 !== 1 : text.length % 4 === 0;
    if (isWhole && !/[^A-Za-z\d+/]/.test(digits)) return text;
  }
  throw new Refusal("Invalid or oversized encoded file");
}

export function base64ToBytes(text: unknown): Uint8Array<ArrayBuffer> | undefined {
  if (text === undefined || text === null) return undefined;
  const checked = checkedBase64(text);
  const bytes = decoded(checked);
  known.set(bytes, checked);
  return bytes;
}
