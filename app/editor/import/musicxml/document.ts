/** From the bytes of a file to its text, and on to a score document that is safe to read. */
import { Refusal } from "../../languages/refusal";
import { LIMITS } from "../../model/limits";
import type { XmlDocument } from "../../model/xml";

const ROOTS: readonly string[] = ["score-partwise", "score-timewise"];
/** Entities could read other files or grow beyond any bound. A document type that declares nothing of its own is harmless. */
const ENTITIES = /<!ENTITY\b|<!DOCTYPE(?:(?!<!DOCTYPE)[^>[])*\[(?!\s*\])/i;

/** Fails with a sentence for the user. */
export function parseMusicXML(text: unknown): XmlDocument {
  if (typeof text !== "string" || text.length > LIMITS.importLimit) {
    throw new Refusal("MusicXML exceeds size limit");
  }
  if (ENTITIES.test(text)) throw new Refusal("XML entity declarations are not allowed");
  const document = parseXML(text);
  if (!document) throw new Refusal("Invalid MusicXML");
  if (!ROOTS.includes(document.documentElement.localName)) {
    throw new Refusal("Expected score-partwise or score-timewise");
  }
  return document;
}

/** Nothing when the text is no XML. */
export function parseXML(text: string): Document | undefined {
  const document = new DOMParser().parseFromString(text, "application/xml");
  return document.getElementsByTagName("parsererror").length > 0 ? undefined : document;
}

// ---------------------------------------------------------------- encodings

/** Some programs declare another encoding than they write, so the bytes are asked first. */
export function decodeXML(bytes: Uint8Array): string {
  const [first, second] = bytes;
  // A byte order mark, or "<" in two bytes.
  if ((first === 0xfe && second === 0xff) || (first === 0 && second === 0x3c)) {
    return new TextDecoder("utf-16be").decode(bytes);
  }
  if ((first === 0xff && second === 0xfe) || (first === 0x3c && second === 0)) {
    return new TextDecoder("utf-16le").decode(bytes);
  }
  try {
    return new TextDecoder("utf-8", { fatal: true }).decode(bytes);
  } catch {
    const declaration = String.fromCharCode(...bytes.subarray(0, 200));
    return letterDecoder(/^<\?xml[^>]*encoding\s*=\s*["']([\w.:-]+)/.exec(declaration)?.[1]).decode(bytes);
  }
}

/** The letters of Western Europe can be read from any bytes. */
function letterDecoder(encoding = ""): TextDecoder {
  try {
    const decoder = new TextDecoder(encoding);
    if (!decoder.encoding.startsWith("utf-")) return decoder;
  } catch {
    // Nobody knows the name.
  }
  return new TextDecoder("windows-1252");
}
