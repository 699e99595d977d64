/** The words under a note, as an ABC lyric line holds them. */
import { type XmlNode, xmlChild, xmlChildren, xmlText } from "../../model/xml";

/** What would end, skip or join syllables in a lyric line, or end the line itself. */
const SIGNS = /[\\_*|\-%~]/g;

/** The syllable of the first verse; empty for a note without words. */
export function lyricOf(note: XmlNode): string {
  const lyric = xmlChild(note, "lyric");
  const words = xmlChildren(lyric, "text").map(({ textContent }) =>
    (textContent ?? "").replace(SIGNS, "\\$&").replace(/\s+/g, "~"),
  );
  const goesOn = ["begin", "middle"].includes(xmlText(lyric, "syllabic"));
  return words.join("~") + (goesOn ? "-" : "");
}
