/** The words under the notes, as ABC lyric lines hold them: one verse for each voice, and others where it is silent. */
import { SAME_BEAT } from "../../model/units";
import { type XmlNode, xmlChild, xmlChildren } from "../../model/xml";
import { type BarMarks, type ScoreNote, voiceOf } from "./reading";

/** What a note is sung on in one of the verses. */
export interface Lyric {
  verse: string;
  /** Empty where the verse holds its last syllable. */
  syllable: string;
  /** Its word isn't complete, or an extender begins. */
  goesOn: boolean;
}

/** What would end, skip or join syllables in a lyric line, or end the line itself. */
const SIGNS = /[\\_*|\-%~]/g;

/** Programs write the verses of a note in any order. */
export const verseOf = (lyric: XmlNode): string => lyric.getAttribute("number") ?? "1";

export const lyricsOf = (note: XmlNode): Lyric[] => xmlChildren(note, "lyric").map(readLyric);

function readLyric(lyric: XmlNode): Lyric {
  const words = xmlChildren(lyric, "text").map(({ textContent }) =>
    (textContent ?? "").replace(SIGNS, "\\$&").replace(/\s+/g, "~"),
  );
  // Where syllables of two words share the note, the last one tells.
  const syllabic = xmlChildren(lyric, "syllabic").at(-1)?.textContent?.trim() ?? "";
  const isInWord = ["begin", "middle"].includes(syllabic);
  const extender = xmlChild(lyric, "extend");
  return {
    verse: verseOf(lyric),
    syllable: words.join("~") + (isInWord ? "-" : ""),
    goesOn: isInWord || (extender !== undefined && extender.getAttribute("type") !== "stop"),
  };
}

// ---------------------------------------------------------------- verses

/** The syllables that are written. */
export function wordsOf(
  notes: readonly ScoreNote[],
  bars: readonly BarMarks[],
): ReadonlyMap<ScoreNote, string> {
  const words = new Map<ScoreNote, string>();
  /** By voice. Nothing is held over a rest or into a new section. */
  const phrases = new Map<string, ScoreNote[]>();
  for (const note of notes) {
    const phrase = phrases.get(voiceOf(note)) ?? [];
    const last = phrase.at(-1);
    const isNew = note.measure !== last?.measure && beginsSection(bars, note.measure);
    if (last && !isNew && note.beat <= last.endBeat + SAME_BEAT) phrase.push(note);
    else {
      sing(phrase, words);
      phrases.set(voiceOf(note), [note]);
    }
  }
  for (const phrase of phrases.values()) sing(phrase, words);
  return words;
}

/** A first ending goes on from the bars in front of it. */
const beginsSection = (bars: readonly BarMarks[], measure: number) =>
  Boolean(bars[measure]?.left || bars[measure - 1]?.right || bars[measure - 1]?.endsEnding);

function sing(phrase: readonly ScoreNote[], words: Map<ScoreNote, string>): void {
  const first = firstVerse(phrase.flatMap(({ lyrics }) => lyrics));
  if (!first) return;
  let last: (Lyric & Pick<ScoreNote, "measure">) | undefined;
  /** Sung in other verses only, since the first one had its last syllable. */
  let others: ScoreNote[] = [];
  const endSyllable = (next?: ScoreNote) => {
    const sungBars = [last?.measure, next?.measure];
    // Many programs write no extenders, but a silent verse leaves out a whole bar and three notes, or an Amen at the end.
    const fewest = next || others[0]?.measure === last?.measure ? 3 : 2;
    const isShort = others.length < fewest || others.every(({ measure }) => sungBars.includes(measure));
    const isHeld = last && (last.goesOn || isShort);
    if (!isHeld) sing(others, words);
    others = [];
  };
  for (const note of phrase) {
    const lyric = note.lyrics.find(({ verse }) => verse === first.verse);
    if (lyric) {
      endSyllable(note);
      words.set(note, lyric.syllable);
      last = { ...lyric, measure: note.measure };
    } else if (note.lyrics.length > 0) others.push(note);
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
