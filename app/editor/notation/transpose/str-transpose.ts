/** Transposes the text of a tune: only keys, notes and chord symbols change, all else stays as written. */
import {
  type BarElement,
  type ChordRecord,
  isChordSymbol,
  isMusicLine,
  isNote,
  isTabStaff,
  type KeyRecord,
  type NoteElement,
  type PitchRecord,
} from "../elements";
import { keyAccidentals } from "../keys/key-accidental-table";
import { moveKey } from "../keys/move-key";
import { stepName, stepOf } from "../keys/note-name-table";
import { transposeChordName } from "../keys/shift-chord-symbol";
import { parseConstants } from "../lexicon";
import { type MusicSpan, musicSpans, type NoteSpan } from "../music-text";
import { behind, firstInstrument, type Instrument, isUnpitched, underClef } from "../sequence/instrument";
import { playbackSettings } from "../sequence/midi-settings";
import { plainText } from "../text-preparation";
import { accidentalAt } from "../tokens";
import type { ParsedTune } from "../tune-record";
import { changeKeyFields } from "./key-fields";
import {
  type AccidentalReach,
  type MovedNote,
  type MovingVoice,
  moveNote,
  moveSignature,
  sameSignature,
  soundingSignature,
} from "./spelling";
import { applyChanges, type TextChange } from "./text-change";

/** One rewriting of a text. */
interface Rewriting {
  /** Lines end with a line feed. */
  text: string;
  semitones: number;
  /** Where the text says how far accidentals reach within their bar. */
  reaches: { position: number; reach: AccidentalReach }[];
  /** By place, since the notes of a macro share one. */
  changes: Map<number, TextChange>;
  /** What the notes of the text are. */
  found: Set<"pitches" | "drums">;
}

/** One voice through all lines of the tune. */
interface VoiceWalk extends MovingVoice {
  instrument: Instrument;
  preferFlats: boolean;
  /** Where tied steps went: the note behind the tie is written on the same one, without a sign of its own. */
  ties: Map<number, number>;
  /** Behind the last note or bar, and behind the last note. */
  reached: number;
  noteEnd: number;
}

const isPipeKey = (key: Partial<KeyRecord>) => key.root === "HP" || key.root === "Hp";

/**
 * `tunes` are the parsed tunes of this very text, drawn or not. Pipe tunes, whose instrument has but one key, stay as
 * they are, and so does a text for nothing but drums.
 */
export function strTranspose(text: string, tunes: readonly ParsedTune[], semitones: number | string): string {
  const steps = Number.parseInt(String(semitones), 10);
  const movable = tunes.filter((tune) => !isPipeKey(tune.getKeySignature()));
  if (!steps || movable.length === 0) return text;
  // Elements have their places in a text with plain line feeds; the written line ends are put back afterwards.
  const lineEnds = text.match(/\r\n?|\n/g) ?? [];
  const source = text.replace(/\r\n?/g, "\n");
  const rewriting: Rewriting = {
    text: plainText(source),
    semitones: steps,
    reaches: readReaches(source),
    changes: new Map(),
    found: new Set(),
  };
  for (const tune of movable) changeMusic(rewriting, tune);
  if (rewriting.found.has("drums") && !rewriting.found.has("pitches")) return text;
  return applyChanges(source, [...changeKeyFields(rewriting.text, steps), ...rewriting.changes.values()])
    .split("\n")
    .map((line, index) => line + (lineEnds[index] ?? ""))
    .join("");
}

function readReaches(text: string): Rewriting["reaches"] {
  const directives = text.matchAll(/^%%propagate-accidentals[ \t]+(not|octave|pitch)\b/gm);
  return [...directives].map(({ index, 1: word }) => ({
    position: index,
    reach: word === "not" || word === "octave" ? word : "pitch",
  }));
}

function changeMusic(rewriting: Rewriting, tune: ParsedTune): void {
  const settings = playbackSettings(tune, {});
  const walks: VoiceWalk[] = [];
  for (const line of tune.lines.filter(isMusicLine)) {
    const voices = line.staff
      .filter((staff) => !isTabStaff(staff))
      .flatMap((staff) => staff.voices.map((voice) => ({ staff, voice })));
    for (const [track, { staff, voice }] of voices.entries()) {
      const walk = walks[track] ?? newWalk(rewriting.semitones, firstInstrument(settings, staff.clef));
      walks[track] = walk;
      walk.instrument = underClef(walk.instrument, staff.clef);
      enterKey(walk, staff.key);
      for (const element of voice) {
        walk.instrument = behind(walk.instrument, element);
        if (element.el_type === "key" || element.el_type === "keySignature") enterKey(walk, element);
        else if (element.el_type === "bar" || isNote(element)) changeElement(rewriting, walk, element);
      }
    }
  }
}

const newWalk = (semitones: number, instrument: Instrument): VoiceWalk => ({
  instrument,
  move: { semitones },
  from: [],
  to: [],
  oldBar: new Map(),
  newBar: new Map(),
  preferFlats: false,
  ties: new Map(),
  reached: 0,
  noteEnd: 0,
});

/** A new signature ends the accidentals of the bar, in the old text and in the new one. */
function enterKey(walk: VoiceWalk, key: KeyRecord): void {
  const { semitones } = walk.move;
  const moved = /^[A-G]$/.test(key.root) ? moveKey(key.root + key.acc, key.mode, semitones) : undefined;
  const from = soundingSignature(key);
  const to = moved ? moveSignature(from, moved.move) : from;
  if (!sameSignature(from, walk.from)) walk.oldBar.clear();
  if (!sameSignature(to, walk.to)) walk.newBar.clear();
  walk.from = from;
  walk.to = to;
  walk.move = moved?.move ?? { semitones };
  walk.preferFlats = moved ? keyAccidentals(moved.root + key.mode)?.[0]?.acc === "flat" : semitones < 0;
}

function changeElement(rewriting: Rewriting, walk: VoiceWalk, element: NoteElement | BarElement): void {
  const { startChar, endChar, chord } = element;
  if (element.el_type === "bar") {
    walk.oldBar.clear();
    walk.newBar.clear();
  }
  // Rests that only fill a voice up are written nowhere.
  if (startChar === undefined || endChar === undefined) return;
  if (chord) changeChordSymbols(rewriting, walk, chord, startChar, endChar);
  walk.reached = endChar;
  if (element.el_type === "bar") return;
  const isDrum = isUnpitched(walk.instrument);
  if (element.pitches) rewriting.found.add(isDrum ? "drums" : "pitches");
  if (isDrum) {
    walk.noteEnd = endChar;
    return;
  }
  walk.reach = rewriting.reaches.findLast(({ position }) => position <= startChar)?.reach ?? "pitch";
  const notesFrom = (start: number) =>
    musicSpans(rewriting.text, start, endChar).filter((span): span is NoteSpan => span.kind === "note");
  const notes = notesFrom(startChar);
  const graceCount = element.gracenotes?.length ?? 0;
  let graceNotes = notes.filter(({ grace }) => grace);
  // A bar line may part them from their note: {g}|A.
  if (graceNotes.length < graceCount) {
    graceNotes = notesFrom(walk.noteEnd)
      .filter(({ grace }) => grace)
      .slice(-graceCount);
  }
  walk.noteEnd = endChar;
  // Grace notes sound first, so their signs hold for the note itself.
  const inLastBar = { ...walk, oldBar: new Map(), newBar: new Map() };
  const firstHere = element.gracesBeforeBar ?? 0;
  for (const [index, note] of graceNotes.entries())
    changeNote(rewriting, index < firstHere ? inLastBar : walk, note);
  for (const [index, note] of notes.filter(({ grace }) => !grace).entries()) {
    changeNote(rewriting, walk, note, element.pitches?.[index]);
  }
}

function changeChordSymbols(
  rewriting: Rewriting,
  walk: VoiceWalk,
  chord: readonly ChordRecord[],
  startChar: number,
  endChar: number,
): void {
  const quotesFrom = (start: number) =>
    musicSpans(rewriting.text, start, endChar).filter(({ kind }) => kind === "quote");
  let quotes = quotesFrom(startChar);
  // A field behind a chord symbol parts it from its note: "Am"[M:3/4]A.
  if (quotes.length < chord.length) quotes = quotesFrom(walk.reached);
  for (const [index, symbol] of chord.entries()) {
    const quote = quotes[index];
    if (quote && isChordSymbol(symbol)) changeChordSymbol(rewriting, walk, quote);
  }
}

function changeChordSymbol({ text, semitones, changes }: Rewriting, walk: VoiceWalk, quote: MusicSpan): void {
  const [start, end] = [quote.start + 1, quote.end - 1];
  const name = text.slice(start, end);
  const moved = transposeChordName(name, semitones, walk.preferFlats, true, walk.move.letters)
    .replaceAll("♭", "b")
    .replaceAll("♯", "#");
  if (moved !== name) changes.set(start, { start, end, text: moved });
}

function changeNote(
  { text, changes }: Rewriting,
  walk: VoiceWalk,
  note: NoteSpan,
  pitch?: PitchRecord,
): void {
  const { start, pitchEnd: end } = note;
  if (changes.has(start)) return;
  const written = text.slice(start, end);
  const step = stepOf(written);
  const accidental = accidentalAt(written.charAt(0), written.charAt(1))?.acc;
  const tiedTo = pitch?.endTie && !accidental ? walk.ties.get(step) : undefined;
  const moved: MovedNote = tiedTo === undefined ? moveNote(walk, step, accidental) : { step: tiedTo };
  if (pitch?.startTie) walk.ties.set(step, moved.step);
  const sign = moved.accidental ? parseConstants.accMap[moved.accidental] : "";
  changes.set(start, { start, end, text: sign + stepName(moved.step) });
}
