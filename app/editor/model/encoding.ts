/** Bytes as text, checksums and copies of plain data. */

// Known to pages, workers and Node alike.
declare function btoa(binary: string): string;
declare function atob(base64: string): string;
declare function structuredClone<Value>(value: Value): Value;

/** More arguments than this make a call fail. */
const CHUNK = 16_384;

/** Base64 in one line; nothing for no bytes at all. */
export function bytesToBase64(bytes: Uint8Array): string;
export function bytesToBase64(bytes: Uint8Array | undefined): string | undefined;
export function bytesToBase64(bytes: Uint8Array | undefined): string | undefined {
  if (!bytes) return undefined;
  let binary = "";
  for (let start = 0; start < bytes.length; start += CHUNK) {
    binary += String.fromCharCode(...bytes.subarray(start, start + CHUNK));
  }
  return btoa(binary);
}

/** Throws for a text that isn't base64. */
export function base64ToBytes(text: string): Uint8Array<ArrayBuffer> {
  const binary = atob(text);
  const bytes = new Uint8Array(binary.length);
  for (let place = 0; place < binary.length; place += 1) bytes[place] = binary.charCodeAt(place);
  return bytes;
}

/** Plain data only: records, lists, texts, numbers and the like. */
export function deepCopy<Value>(value: Value): Value {
  return structuredClone(value);
}

/** Compares plain data by what it holds. What both sides share is passed over at once. */
export function isSameData(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true;
  if (!isObject(one) || !isObject(other) || Array.isArray(one) !== Array.isArray(other)) return false;
  const keys = definedKeys(one);
  return (
    keys.length === definedKeys(other).length &&
    keys.every((key) => Object.hasOwn(other, key) && isSameData(one[key], other[key]))
  );
}

const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null;

/** Files keep no fields without a value. */
const definedKeys = (value: Record<string, unknown>) =>
  Object.keys(value).filter((key) => value[key] !== undefined);

const CRC_TABLE = Uint32Array.from({ length: 256 }, (_, byte) => {
  let crc = byte;
  for (let bit = 0; bit < 8; bit++) crc = crc & 1 ? (crc >>> 1) ^ 0xedb88320 : crc >>> 1;
  return crc;
});

/** The checksum of ZIP archives. */
export function crc32(bytes: Uint8Array): number {
  let crc = 0xffffffff;
  for (const byte of bytes) crc = (CRC_TABLE[(crc ^ byte) & 0xff] ?? 0) ^ (crc >>> 8);
  return (crc ^ 0xffffffff) >>> 0;
}
