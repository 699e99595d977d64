/** Ornaments: which neighbours a written one plays with, when, and the short notes that it is played as. */

import {
  type AccidentalReach,
  letterOf,
  naturalSemitones,
  type Signature,
} from "../notation/transpose/spelling";
import type { ModelNote, MusicModel, OrnamentSpan } from "./model-types";
import { beatToTime } from "./tempo-map";

type Pattern = "roll" | "trill" | "turn" | "invertedturn" | "mordent" | "uppermordent";

/** The decorations that change what is played, and how. Of several patterns on a note the first one here counts. */
const PLAYED: ReadonlyMap<string, Pattern | undefined> = new Map([
  ["roll", "roll"],
  ["irishroll", "roll"],
  ["invertedturnx", "invertedturn"],
  ["invertedturn", "invertedturn"],
  ["turnx", "invertedturn"],
  ["turn", "turn"],
  ["lowermordent", "mordent"],
  ["mordent", "mordent"],
  ["uppermordent", "uppermordent"],
  ["pralltriller", "uppermordent"],
  ["trill", "trill"],
  ["trill(", "trill"],
  // Every note up to the end of a long trill has "trill" as well.
  ["trill)", undefined],
  // The notes of the chord come one after the other, each with its own pattern.
  ["arpeggio", undefined],
]);

/** Spans shorter than this come from rounding. */
const SHORTEST_SPAN = 1e-9;
const MIDDLE_C = 60;

/** Does any of these decorations change what is played? */
export function relevant(decorations: readonly string[]): boolean {
  return decorations.some((name) => PLAYED.has(name));
}

/**
 * MIDI pitches of the diatonic neighbours below and above, as the key and the bar's accidentals give them. `bar`
 * holds semitones by letter, or by step where accidentals reach one octave only.
 */
export function auxiliary(
  step: number,
  transpose: number,
  key: Signature,
  bar: ReadonlyMap<number, number>,
  reach: AccidentalReach = "pitch",
): [lower: number, upper: number] {
  const pitchOf = (neighbour: number) => {
    const letter = letterOf(neighbour);
    const inBar = reach === "not" ? undefined : bar.get(reach === "octave" ? neighbour : letter);
    return MIDDLE_C + naturalSemitones(neighbour) + (inBar ?? key[letter] ?? 0) + transpose;
  };
  return [pitchOf(step - 1), pitchOf(step + 1)];
}

/** Tells each note where its written ornaments sound. On a tied note that is only the part which carries them. */
export function annotate(model: MusicModel): MusicModel {
  for (const note of model.notes) {
    if (note.grace || note.isDrums) continue;
    const spans = spansOf(note, model);
    if (spans.length > 0) note.ornaments = spans;
  }
  return model;
}

function spansOf(note: ModelNote, { tempoMap }: MusicModel): OrnamentSpan[] {
  const spans: OrnamentSpan[] = [];
  for (const slot of note.segments ?? []) {
    const neighbours = slot.ornamentAux?.[note.diatonic ?? 0];
    const decorations = slot.ornamentDecorations ?? slot.element?.decoration ?? [];
    if (!neighbours || !relevant(decorations)) continue;
    const [lower, upper] = neighbours;
    const start = Math.max(note.time, beatToTime(slot.beat, tempoMap));
    const end = Math.min(note.time + note.duration, beatToTime(slot.endBeat, tempoMap));
    if (end - start <= SHORTEST_SPAN) continue;
    const kinds = decorations.filter((name) => PLAYED.has(name));
    spans.push({ offset: start - note.time, duration: end - start, lower, upper, kinds });
  }
  return spans;
}

// ---------------------------------------------------------------- played out

/** Seconds; a note's `ornamentScale` stretches them. */
const SHORTEST_PATTERN = 0.012;
const LONGEST_CUT = 0.035;
const ARPEGGIO_STEP = 0.035;
const TURN_STEP = 0.075;
const MORDENT_STEP = 0.06;
const TRILLS_PER_SECOND = 6;
const MOST_TRILLS = 2048;
/** A piece makes way for the next one so fast. */
const PIECE_RELEASE = 0.004;
const MOST_NOTES = 1_000_000;
const SAME_TIME = 1e-8;

function patternOf({ kinds }: OrnamentSpan): Pattern | undefined {
  for (const [decoration, pattern] of PLAYED) if (pattern && kinds.includes(decoration)) return pattern;
  return undefined;
}

/** A note as far as its ornaments go. Every `ModelNote` is one. */
export type OrnamentedNote = Pick<ModelNote, "time" | "duration" | "midi" | "track"> &
  Partial<
    Pick<
      ModelNote,
      | "sourceStart"
      | "sourceEnd"
      | "gate"
      | "grace"
      | "isDrums"
      | "ornaments"
      | "ornament"
      | "ornamentRelease"
      | "ornamentScale"
    >
  >;

/**
 * The notes as they sound: each ornamented one as short notes that fill just its own time. Without any ornament it is
 * the same list.
 */
export function realize<Note extends OrnamentedNote>(notes: readonly Note[]): readonly Note[] {
  if (!notes.some(({ ornaments }) => ornaments)) return notes;
  const delays = arpeggioDelays(notes);
  const played: Note[] = [];
  for (const note of notes) {
    for (const piece of piecesOf(note, delays.get(note))) played.push(piece);
    if (played.length > MOST_NOTES) throw new Error("Ornament playback exceeds one million events.");
  }
  return played.sort(
    (one, other) => one.time - other.time || one.track - other.track || one.midi - other.midi,
  );
}

/** Seconds by which the notes of a broken chord come late, from the lowest up. */
function arpeggioDelays(notes: readonly OrnamentedNote[]): ReadonlyMap<OrnamentedNote, number> {
  const chords = new Map<string, OrnamentedNote[]>();
  for (const note of notes) {
    if (note.grace || note.isDrums || !note.ornaments?.some(({ kinds }) => kinds.includes("arpeggio")))
      continue;
    const key = [note.track, note.time, note.sourceStart, note.sourceEnd].join();
    const chord = chords.get(key);
    if (chord) chord.push(note);
    else chords.set(key, [note]);
  }
  const delays = new Map<OrnamentedNote, number>();
  for (const chord of chords.values()) {
    if (chord.length < 2) continue;
    chord.sort((one, other) => one.midi - other.midi);
    for (const [place, note] of chord.entries()) {
      const longest = (note.duration * 0.2) / (chord.length - 1);
      delays.set(note, place * Math.min(ARPEGGIO_STEP * (note.ornamentScale ?? 1), longest));
    }
  }
  return delays;
}

function piecesOf<Note extends OrnamentedNote>(note: Note, delay: number | undefined): readonly Note[] {
  const { midi, ornaments = [], ornamentScale: scale = 1 } = note;
  if (note.ornament || note.grace || note.isDrums) return [note];
  if (delay === undefined && !ornaments.some(patternOf)) return [note];

  const pieces: Note[] = [];
  const append = (from: number, to: number, pitch: number) => {
    const last = pieces.at(-1);
    if (to <= from + SHORTEST_SPAN) return;
    if (last?.midi === pitch && Math.abs(last.time + last.duration - from) < SAME_TIME) {
      last.duration = to - last.time;
    } else {
      pieces.push({ ...note, time: from, duration: to - from, midi: pitch, gate: 1, ornament: true });
    }
  };
  const audibleEnd = note.time + note.duration * (note.gate ?? 1);
  let cursor = note.time + (delay ?? 0);
  for (const span of ornaments) {
    const start = Math.max(cursor, note.time + span.offset);
    const end = Math.min(audibleEnd, note.time + span.offset + span.duration);
    const pattern = patternOf(span);
    if (end <= start || !pattern) continue;
    append(cursor, start, midi);
    cursor = start;
    if (end - start >= SHORTEST_PATTERN * scale && isPitch(span.lower) && isPitch(span.upper)) {
      for (const [pitch, length] of played(pattern, midi, span, end - start, scale)) {
        const pieceEnd = Math.min(end, cursor + length);
        append(cursor, pieceEnd, pitch);
        cursor = pieceEnd;
      }
    }
    append(cursor, end, midi);
    cursor = end;
  }
  append(cursor, audibleEnd, midi);
  for (const piece of pieces.slice(0, -1)) piece.ornamentRelease = PIECE_RELEASE;
  return pieces;
}

const isPitch = (midi: number) => midi >= 0 && midi <= 127;

/** Pitches and their seconds, end to end. */
function played(
  pattern: Pattern,
  main: number,
  { lower, upper }: Pick<OrnamentSpan, "lower" | "upper">,
  length: number,
  scale: number,
): (readonly [pitch: number, seconds: number])[] {
  switch (pattern) {
    case "roll": {
      const cut = Math.min(LONGEST_CUT * scale, 0.08 * length);
      const held = (length - 2 * cut) / 3;
      return [
        [main, held],
        [upper, cut],
        [main, held],
        [lower, cut],
        [main, held],
      ];
    }
    case "trill": {
      const pairs = Math.floor((length * TRILLS_PER_SECOND) / scale + SAME_TIME);
      const count = 2 * Math.max(1, Math.min(MOST_TRILLS, pairs)) + 1;
      return Array.from({ length: count }, (_, place) => [place % 2 === 0 ? main : upper, length / count]);
    }
    case "turn":
    case "invertedturn": {
      const step = Math.min(TURN_STEP * scale, length / 4);
      const [first, third] = pattern === "turn" ? [upper, lower] : [lower, upper];
      return [
        [first, step],
        [main, step],
        [third, step],
        [main, length - 3 * step],
      ];
    }
    case "mordent":
    case "uppermordent": {
      const step = Math.min(MORDENT_STEP * scale, length / 4);
      return [
        [main, step],
        [pattern === "mordent" ? lower : upper, step],
        [main, length - 2 * step],
      ];
    }
  }
}
