/** Lyric lines (`w:`) and symbol lines (`s:`): what is written for each note of the music above them. */
import { isNote, type LyricEntry, type NoteElement, type Voice } from "../elements";
import { continuationMark } from "../scanner";
import { translateString } from "../text-escapes";

/** A syllable, or a place where the words wait for the next note or bar. */
type Entry = (LyricEntry & { skip?: undefined }) | { skip: "note" | "bar" };

/** How the text of a syllable is read, and what the notes passed over get. */
interface LineKind {
  /** Does a backslash protect the character behind it? */
  escapes: boolean;
  syllable(written: string): string;
  fillSkipped: boolean;
}

const words: LineKind = {
  escapes: true,
  syllable: (written) =>
    translateString(written.replace(/\\([-_*|~])|~/g, (_, escaped) => escaped ?? " ")).replace(
      / +/g,
      "\u00A0",
    ),
  fillSkipped: true,
};

const symbols: LineKind = {
  escapes: false,
  syllable: (written) => translateString(written.replaceAll("~", " ")),
  fillSkipped: false,
};

function readEntries(text: string, kind: LineKind): Entry[] {
  const entries: Entry[] = [];
  let start = 0;
  const endSyllable = (end: number): boolean => {
    const written = text.slice(start, end).trim();
    start = end + 1;
    if (!written) return false;
    const ending = text.charAt(end);
    entries.push({
      syllable: kind.syllable(written),
      divider: ending === "_" || ending === "-" ? ending : " ",
    });
    return true;
  };
  for (let index = 0; index < text.length; index += 1) {
    const character = text.charAt(index);
    if (character === " " || character === continuationMark) endSyllable(index);
    else if (kind.escapes && text.charAt(index - 1) === "\\") continue;
    else if (character === "-") {
      const last = entries.at(-1);
      // A hyphen on its own holds the syllable before it for one more note.
      if (endSyllable(index) || !last) continue;
      if (!last.skip) last.divider = "-";
      entries.push({ skip: "note" });
    } else if (character === "_" || character === "*" || character === "|") {
      const last = entries.at(-1);
      // A line on its own begins at the syllable before it, too.
      const isAlone = !endSyllable(index) && character === "_";
      if (isAlone && last && !last.skip && last.divider === " ") last.divider = "_";
      entries.push({ skip: character === "|" ? "bar" : "note" });
    }
  }
  endSyllable(text.length);
  return entries;
}

/** Entry n of a note belongs to the n-th line of words, also where earlier lines were shorter. */
function setVerse(note: NoteElement, verse: number, entry: LyricEntry): void {
  note.lyric ??= [];
  while (note.lyric.length < verse) note.lyric.push({ syllable: "", divider: " " });
  note.lyric[verse] = entry;
}

/** The music of a voice that the next line of words belongs to. */
interface WordedMusic {
  start: number;
  /** Behind the last element that was there when the words came. */
  end: number;
  verse: number;
}

export type WordedVoices = WeakMap<Voice, WordedMusic>;

/** Words that follow new music begin a first verse under that music. */
function nextVerse(voice: Voice, worded: WordedVoices): WordedMusic {
  const last = worded.get(voice);
  const goesOn = last && !voice.slice(last.end).some(isNote);
  const next = goesOn
    ? { ...last, verse: last.verse + 1 }
    : { start: last?.end ?? 0, end: voice.length, verse: 0 };
  worded.set(voice, next);
  return next;
}

function addLine(voice: Voice, text: string, kind: LineKind, worded: WordedVoices): void {
  const { start, verse } = nextVerse(voice, worded);
  const entries = readEntries(text, kind);
  let next = 0;
  for (let index = start; index < voice.length; index += 1) {
    const entry = entries[next];
    const element = voice[index];
    if (!entry || !element) return;
    if (entry.skip) {
      if (kind.fillSkipped && isNote(element)) setVerse(element, verse, { syllable: "", divider: " " });
      const reached = entry.skip === "bar" ? element.el_type === "bar" : isNote(element) && element.pitches;
      if (reached) next += 1;
    } else if (isNote(element) && !element.rest) {
      setVerse(element, verse, entry);
      next += 1;
    }
  }
}

export function addWords(voice: Voice, text: string, worded: WordedVoices): void {
  addLine(voice, text, words, worded);
}

export function addSymbols(voice: Voice, text: string, worded: WordedVoices): void {
  addLine(voice, text, symbols, worded);
}
