/*
 * Compares the encoders with Node's own Base64 and with a known checksum.
 */
import { expect, test } from "vitest";
import { bytesToBase64, crc32 } from "./encoding";

test("long files are encoded in one piece", () => {
  // With 40,000 bytes the text is joined from three chunks of at most 16,384.
  const bytes = Uint8Array.from({ length: 40_000 }, (_, index) => index * 7);
  expect(bytesToBase64(bytes)).toBe(Buffer.from(bytes).toString("base64"));
  expect([bytesToBase64(new Uint8Array()), bytesToBase64(undefined)]).toEqual(["", undefined]);
});

test("the checksum is that of ZIP archives", () => {
  expect(crc32(new TextEncoder().encode("123456789"))).toBe(0xcbf43926);
  expect(crc32(new Uint8Array())).toBe(0);
});
