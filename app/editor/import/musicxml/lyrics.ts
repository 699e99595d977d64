/** The words under a note, as an ABC lyric line holds them. */
import { type XmlNode, xmlChildren, xmlText } from "../../model/xml";
import type { PartState } from "./reading";

/** What would end, skip or join syllables in a lyric line, or end the line itself. */
const SIGNS = /[\\_*|\-%~]/g;

/** Programs write the verses of a note in any order. */
export const verseOf = (lyric: XmlNode): string => lyric.getAttribute("number") ?? "1";

/** The syllable of the verse with which the part's words begin; empty where that verse has none. */
export function lyricOf(part: PartState, note: XmlNode): string {
  const lyrics = xmlChildren(note, "lyric");
  part.verse ??= lyrics[0] && verseOf(lyrics[0]);
  const lyric = lyrics.find((verse) => verseOf(verse) === part.verse);
  const words = xmlChildren(lyric, "text").map(({ textContent }) =>
    (textContent ?? "").replace(SIGNS, "\\$&").replace(/\s+/g, "~"),
  );
  const goesOn = ["begin", "middle"].includes(xmlText(lyric, "syllabic"));
  return words.join("~") + (goesOn ? "-" : "");
}
