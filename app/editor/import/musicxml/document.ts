/** From text to a score document that is safe to read. */
import { Refusal } from "../../languages/refusal";
import { LIMITS } from "../../model/limits";
import type { XmlDocument } from "../../model/xml";

const ROOTS: readonly string[] = ["score-partwise", "score-timewise"];
/** Entities could read other files or grow beyond any bound. A document type that only names its DTD is harmless. */
const ENTITIES = /<!ENTITY\b|<!DOCTYPE(?:(?!<!DOCTYPE)[^>[])*\[/i;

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
