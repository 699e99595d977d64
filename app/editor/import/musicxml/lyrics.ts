/** The words under the notes, as ABC lyric lines hold them: one verse for each voice, and others where it is silent. */
import { SAME_BEAT } from "../../model/units";
import { type XmlNode, xmlChildren } from "../../model/xml";
import { type ScoreNote, voiceOf } from "./reading";

/** What a note is sung on in one of the verses. */
export interface Lyric {
  verse: string;
  /** Empty where the verse holds its last syllable. */
  syllable: string;
}

/** What would end, skip or join syllables in a lyric line, or end the line itself. */
const SIGNS = /[\\_*|\-%~]/g;

/** Programs write the verses of a note in any order. */
export const verseOf = (lyric: XmlNode): string => lyric.getAttribute("number") ?? "1";

export const lyricsOf = (note: XmlNode): Lyric[] =>
  xmlChildren(note, "lyric").map((lyric) => ({ verse: verseOf(lyric), syllable: syllableOf(lyric) }));

function syllableOf(lyric: XmlNode): string {
  const words = xmlChildren(lyric, "text").map(({ textContent }) =>
    (textContent ?? "").replace(SIGNS, "\\$&").replace(/\s+/g, "~"),
  );
  // Where syllables of two words share the note, the last one tells.
  const syllabic = xmlChildren(lyric, "syllabic").at(-1)?.textContent?.trim() ?? "";
  const goesOn = ["begin", "middle"].includes(syllabic);
  return words.join("~") + (goesOn ? "-" : "");
}

// ---------------------------------------------------------------- verses

/** A verse may hold a syllable while another one sings so many. Behind more of them it has ended. */
const LONGEST_HELD = 2;

/** The syllables that are written. */
export function wordsOf(notes: readonly ScoreNote[]): ReadonlyMap<ScoreNote, string> {
  const voices = new Map<string, ScoreNote[]>();
  for (const note of notes) {
    const voice = voices.get(voiceOf(note));
    if (voice) voice.push(note);
    else voices.set(voiceOf(note), [note]);
  }
  const words = new Map<ScoreNote, string>();
  for (const voice of voices.values()) sing(voice, words);
  return words;
}

function sing(notes: readonly ScoreNote[], words: Map<ScoreNote, string>): void {
  const first = firstVerse(notes.flatMap(({ lyrics }) => lyrics))?.verse;
  let isSilent = true;
  let end = 0;
  /** Sung in other verses only, since the first one had its last syllable. */
  let others: ScoreNote[] = [];
  const endSyllable = () => {
    if (isSilent || others.length > LONGEST_HELD) {
      for (const note of others) words.set(note, firstVerse(note.lyrics)?.syllable ?? "");
    }
    others = [];
  };
  for (const note of notes) {
    const isBehindRest = note.beat > end + SAME_BEAT;
    end = Math.max(end, note.endBeat);
    const lyric = note.lyrics.find(({ verse }) => verse === first);
    if (lyric || isBehindRest) {
      endSyllable();
      isSilent = !lyric;
    }
    if (lyric) words.set(note, lyric.syllable);
    else if (note.lyrics.length > 0) others.push(note);
  }
  endSyllable();
}

/** Programs call them "1" or "part1verse1". */
const byNumber = new Intl.Collator("en", { numeric: true });

/** The lowest that has words. */
function firstVerse(lyrics: readonly Lyric[]): Lyric | undefined {
  let first: Lyric | undefined;
  for (const lyric of lyrics) {
    if (lyric.syllable && (!first || byNumber.compare(lyric.verse, first.verse) < 0)) first = lyric;
  }
  return first;
}
