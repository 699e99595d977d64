/** The words under the notes, as ABC lyric lines hold them: one verse for each voice, and others where it is silent. */
import { SAME_BEAT } from "../../model/units";
import { type XmlNode, xmlChild, xmlChildren } from "../../model/xml";
import { type BarMarks, type ScoreNote, voiceOf } from "./reading";

/** What a note is sung on in one of the verses. */
export interface Lyric {
  verse: string;
  /** Empty where the verse holds its last syllable. */
  syllable: string;
  /** Its word isn't complete. */
  goesOn: boolean;
  /** An extender begins. */
  isExtended: boolean;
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
  const goesOn = ["begin", "middle"].includes(syllabic);
  const extender = xmlChild(lyric, "extend");
  return {
    verse: verseOf(lyric),
    syllable: words.join("~") + (goesOn ? "-" : ""),
    goesOn,
    isExtended: extender !== undefined && extender.getAttribute("type") !== "stop",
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

type SungLyric = Lyric & Pick<ScoreNote, "measure">;

const versesOf = ({ lyrics }: ScoreNote) => lyrics.map(({ verse }) => verse);

function sing(phrase: readonly ScoreNote[], words: Map<ScoreNote, string>): void {
  const first = firstVerse(phrase.flatMap(({ lyrics }) => lyrics));
  if (!first) return;
  const together = phrase.map(versesOf).filter((verses) => verses.includes(first.verse));
  /** Those that are sung together with the first one. A refrain is written as yet another. */
  const otherVerses = new Set(together.flat().filter((verse) => verse !== first.verse));
  const isOfVerses = (note: ScoreNote) => versesOf(note).some((verse) => otherVerses.has(verse));
  let last: SungLyric | undefined;
  /** Sung without the first verse, since it had its last syllable. */
  let others: ScoreNote[] = [];
  const endSyllable = (next?: SungLyric) => {
    const sung = new Set(others.flatMap(versesOf));
    const versesGoOn = others.every(isOfVerses) && [...otherVerses].every((verse) => sung.has(verse));
    if (!last || !isHeld(last, others, next, versesGoOn)) sing(others, words);
    others = [];
  };
  for (const note of phrase) {
    const lyric = note.lyrics.find(({ verse }) => verse === first.verse);
    if (lyric) {
      const sung = { ...lyric, measure: note.measure };
      endSyllable(sung);
      words.set(note, lyric.syllable);
      last = sung;
    } else if (note.lyrics[0]) {
      // A refrain begins or ends, maybe while another verse sings its last syllables.
      const isOther = last && others[0] && isOfVerses(note) !== isOfVerses(others[0]);
      if (isOther) endSyllable({ ...note.lyrics[0], measure: note.measure });
      others.push(note);
    }
  }
  endSyllable();
}

/** Bar lines that a syllable is held over while other verses go on. Behind them its extender only lacks an end. */
const LONGEST_EXTENDER = 2;

/** Does the first verse hold its last syllable over these notes? Else they are a refrain, or an Amen. */
function isHeld(
  last: SungLyric,
  notes: readonly ScoreNote[],
  next: SungLyric | undefined,
  versesGoOn: boolean,
): boolean {
  // Many programs write no extenders. But a refrain has three notes and leaves the bar, and an Amen begins behind it.
  const fewest = next || notes[0]?.measure === last.measure ? 3 : 2;
  const sungBars = [last.measure, versesGoOn ? next?.measure : undefined];
  if (notes.length < fewest || notes.every(({ measure }) => sungBars.includes(measure))) return true;
  const bars = (notes.at(-1)?.measure ?? 0) - last.measure;
  if (versesGoOn) return last.goesOn || (last.isExtended && bars <= LONGEST_EXTENDER);
  return next !== undefined && (last.goesOn || !next.syllable);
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
