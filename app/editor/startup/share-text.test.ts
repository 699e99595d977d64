import lzString from "lz-string";
import { expect, test } from "vitest";
import { expandShareText } from "./share-text";

const pack = lzString.compressToEncodedURIComponent;

test("a share link gives back its text, whatever signs it holds", () => {
  const tune = `X:1\nT:Für Élise · 春\nK:Am\n${"e^de^deB=dcA| ".repeat(500)}`;
  for (const text of [tune, "a", "aaaaaaa", "\u0000\uffff😀", tune.slice(0, 77)]) {
    expect(expandShareText(pack(text), 1e6)).toBe(text);
    expect(expandShareText(pack(text).replaceAll("+", " "), 1e6)).toBe(text);
  }
});

test.each(["", pack(""), "plain ABC", "D", pack("X:1").slice(0, -2), pack("X:1").replace(/^./, "é")])(
  "%j is no share link",
  (text) => {
    expect(() => expandShareText(text, 1e6)).toThrow("Invalid compressed ABC.");
  },
);

test("a text that grows too long is given up early", () => {
  const text = expandShareText(pack("a".repeat(1e5)), 1000);
  expect(text.length).toBeGreaterThan(1000);
  expect(text.length).toBeLessThan(3000);
});
