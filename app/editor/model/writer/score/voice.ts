/** Writes one voice of a score, bar by bar. */
import type { Fraction } from "../../fraction";
import type {
  MeterEntry,
  NotatedModel,
  NotatedNote,
  NotatedTrack,
  NotationChange,
  WrittenTuplet,
} from "../../model-types";
import { type Beats, SAME_BEAT } from "../../units";
import { MOMENT } from "../moments";
import type { Bar } from "./bars";
import type { Chord, Member } from "./chords";
import { lengthText, type WrittenLength, writtenLengths } from "./lengths";
import type { Loudness } from "./loudness";
import { Players } from "./players";
import { WrittenSigns } from "./signs";
import { Words } from "./words";

/** Stands in front of the first chord at or behind its place. */
export type Change =
  | NotationChange
  | ({ type: "meter" } & MeterEntry)
  /** `tempo` is the value of a `Q:` field. */
  | { type: "tempo"; beat: Beats; tempo: string };

/**
 * Chords, changes and the track's tuplets are walked with cursors that only move forward, so each
 * list has to be sorted by beat.
 */
export interface Voice {
  track: NotatedTrack;
  /** Cut at the bar lines. */
  chords: readonly Chord[];
  /** In order; none at the start. */
  changes: readonly Change[];
}

export interface ScoreSettings {
  lines: readonly (readonly Bar[])[];
  /** Unit note length in quarter notes. */
  unit: Fraction;
  playing: NotatedModel["playing"];
}

/**
 * Signs, words, open slurs and cursors carry over from bar to bar, and nothing sets them back. One
 * writer therefore serves one voice and one call of write(), with the bars taken in order of time.
 */
export class VoiceWriter {
  readonly #score: ScoreSettings;
  readonly #voice: Voice;
  readonly #signs = new WrittenSigns();
  readonly #players: Players;
  readonly #words = new Words();
  /** Notes of which readers haven't seen anything yet, and whether a sign stands where they begin. */
  readonly #early = new Map<NotatedNote, boolean>();
  #nextChord = 0;
  #nextTuplet = 0;
  #nextChange = 0;
  /**
   * Slurs that earlier chords opened and none has closed. It changes only after a chord's words
   * are added, so the chord that opens a slur isn't yet held by it.
   */
  #openSlurs = 0;

  /** Without `loudness` nothing tells how loud the notes are. */
  constructor(score: ScoreSettings, voice: Voice, loudness?: Loudness) {
    this.#score = score;
    this.#voice = voice;
    this.#players = new Players(voice.track, loudness);
    const { key = "C", clef = "treble" } = voice.track;
    this.#signs.enterKey(key);
    // Comes after #players is set, since the clef's octave goes to the players as well as to the
    // signs.
    this.#enterClef(clef);
  }

  /** Directives, then lines of music, each with its words. */
  write(): string[] {
    const { chords } = this.#voice;
    const text = this.#players.opening().map((directive) => `%%MIDI ${directive}`);
    // Lines up to the last sung chord get a `w:` line, even one without syllables, so that later
    // words stay below their own music. Lines behind it get none.
    const sung = chords.findLast(({ members }) => members.some(({ note }) => note.lyric));
    for (const line of this.#score.lines) {
      text.push(line.map((bar) => this.#writeBar(bar)).join(" "));
      // Taken after the bars, which fill it, and also where no `w:` line follows, because this
      // empties the buffer for the next line.
      const words = this.#words.endLine();
      if (sung && sung.beat >= (line[0]?.beat ?? 0)) text.push(`w: ${words}`);
    }
    return text;
  }

  #writeBar(bar: Bar): string {
    const chords = this.#chordsBefore(bar.endBeat);
    const lengths = writtenLengths(chords, this.#score.playing, this.#tupletsBefore(bar.endBeat));
    const isSilent = bar.isWhole && chords.length === 1 && chords[0]?.members.length === 0;
    let seen: Chord | undefined;
    const music = chords.map((chord, index) => {
      // Written before the chord: a key or clef that starts here decides the signs of its pitches.
      const changes = this.#writeChanges(chord.beat);
      if (isSilent) return `${changes}${chord.isShown ? "Z" : "X"} `;
      if (!chord.isUnseen) seen = chord;
      const next = chords[index + 1];
      // Beams are judged from the last chord that readers see, so an unseen one in between doesn't
      // break them.
      const space = next?.isUnseen || (seen && isBeamed(seen, next, bar)) ? "" : " ";
      const isPiece = chord.isCut && chord.isUnseen;
      return (isPiece ? changes.trimEnd() : changes) + this.#writeChord(chord, lengths[index]) + space;
    });
    this.#signs.endBar();
    return bar.opening + music.join("") + bar.sign;
  }

  #chordsBefore(end: Beats): Chord[] {
    const start = this.#nextChord;
    const { chords } = this.#voice;
    // A chord within SAME_BEAT of the bar's end is left for the next bar. Behind the last chord,
    // `end` stands in and stops the loop.
    while ((chords[this.#nextChord]?.beat ?? end) < end - SAME_BEAT) this.#nextChord++;
    return chords.slice(start, this.#nextChord);
  }

  #tupletsBefore(end: Beats): readonly WrittenTuplet[] {
    const start = this.#nextTuplet;
    const { tuplets = [] } = this.#voice.track;
    while ((tuplets[this.#nextTuplet]?.beat ?? end) < end - SAME_BEAT) this.#nextTuplet++;
    return tuplets.slice(start, this.#nextTuplet);
  }

  // ---------------------------------------------------------------- chords and rests

  #writeChord(
    { members, isShown, isUnseen }: Chord,
    { tuplet = "", parts = [], breath }: Partial<WrittenLength> = {},
  ): string {
    const textOf = (length: Fraction) => lengthText(length.div(this.#score.unit));
    const lengths = parts.map(textOf);
    if (members.length === 0) {
      return tuplet + lengths.map((length) => (isShown ? "z" : "x") + length).join(" ");
    }
    // A note cut into several chords starts only in its first and ends only in its last, so its
    // decorations, lyric and slur marks are written once.
    const starting = members.flatMap(({ note, isHeld }) => (isHeld ? [] : note));
    const ending = members.flatMap(({ note, isTied }) => (isTied ? [] : note));
    const slurs = sum(starting.map(({ slurStart = 0 }) => slurStart));
    const slurEnds = sum(ending.map(({ slurEnd = 0 }) => slurEnd));
    const decorations = starting.flatMap(({ dynamic, notationDecorations = [] }) => [
      ...(dynamic ? [dynamic] : []),
      ...notationDecorations,
    ]);
    // The grace notes pass through #signs here, before the chord's own pitches, in the order in
    // which readers meet them. Two notes with the same decoration give it once.
    const head = [
      ...this.#players.changes(starting).map(inlineDirective),
      ...new Set(decorations.map((name) => `!${name}!`)),
      "(".repeat(slurs),
      tuplet,
      this.#graceNotes(starting),
    ];
    const lyric = starting.find((note) => note.lyric)?.lyric ?? "";
    const notes = lengths.map((length, index) => {
      const isFirst = index === 0;
      // Each written part takes a place in the lyric line. Later parts, held notes and notes under
      // an open slur prolong the last syllable if there is one; other notes without words get a
      // star.
      this.#words.add(isFirst ? lyric : "", !isFirst || starting.length === 0 || this.#openSlurs > 0);
      const pitches = members.map((member) => this.#writePitch(member, isFirst, isUnseen));
      return joinPitches(pitches, members, length, index === lengths.length - 1);
    });
    this.#openSlurs += slurs - slurEnds;
    // A breath is a hidden rest behind the note: 9/10 and 1/10 of a unit give `C9/10x/10`.
    const silence = breath?.n ? `x${textOf(breath)}` : "";
    return head.join("") + notes.join(isUnseen ? "" : " ") + ")".repeat(slurEnds) + silence;
  }

  /** Those of the one note that has them. */
  #graceNotes(notes: readonly Member["note"][]): string {
    const { gracePitches = [], graceSteps } = notes.find((note) => note.gracePitches?.length) ?? {};
    if (gracePitches.length === 0) return "";
    const written = gracePitches.map((midi, index) => this.#signs.write({ midi, step: graceSteps?.[index] }));
    return `{${written.join("")}}`;
  }

  #writePitch({ note, isHeld, isSigned }: Member, isFirst: boolean, isUnseen: boolean): string {
    const pitch = { midi: note.writtenMidi ?? note.midi, step: note.diatonic };
    const hadSign = this.#early.get(note);
    // A note whose first piece was unseen shows itself here. It is written as a new note, told
    // whether the hidden piece had a sign, and then forgotten, so that later pieces count as held.
    if (isFirst && !isUnseen && hadSign !== undefined) {
      this.#early.delete(note);
      return this.#signs.write(pitch, hadSign);
    }
    if (isHeld || !isFirst) return this.#signs.writeHeld(pitch);
    const written = this.#signs.write(pitch, isSigned);
    if (isUnseen) this.#early.set(note, /^[_^=]/.test(written));
    return written;
  }

  // ---------------------------------------------------------------- changes

  #writeChanges(beat: Beats): string {
    const { changes } = this.#voice;
    const fields: string[] = [];
    for (let change = changes[this.#nextChange]; change; change = changes[this.#nextChange]) {
      if (change.beat > beat + SAME_BEAT) break;
      fields.push(...this.#enter(change));
      this.#nextChange++;
    }
    // Asked for after the loop, since a change of clef or transposition in it has to reach the
    // players first.
    fields.push(...this.#players.transposition().map(inlineDirective));
    return fields.map((field) => `${field} `).join("");
  }

  #enter(change: Change): string[] {
    switch (change.type) {
      case "tempo":
        return [`[Q:${change.tempo}]`];
      case "meter":
        return [`[M:${change.tsB}/${change.tsT}]`];
      case "key":
        this.#signs.enterKey(change.key);
        return [`[K:${change.key}]`];
      case "clef":
        this.#enterClef(change.clef);
        return [`[K:clef=${change.clef}]`];
      case "transpose":
        this.#players.transpose = change.transpose;
        return [];
    }
  }

  #enterClef(clef: string): void {
    const octave = clef.endsWith("-8") ? -1 : clef.endsWith("+8") ? 1 : 0;
    this.#signs.octave = octave;
    this.#players.enterClef(octave);
  }
}

function joinPitches(
  pitches: readonly string[],
  members: readonly Member[],
  length: string,
  isLast: boolean,
): string {
  // Where another part follows, every pitch is tied to it. One tie behind the chord serves when
  // all are tied; otherwise each tied pitch has its own, as in `[F-^F]4`.
  const isTied = members.map((member) => member.isTied || !isLast);
  const tie = isTied.every(Boolean) ? "-" : "";
  if (members.length === 1) return pitches.join("") + length + tie;
  const chord = pitches.map((pitch, index) => (isTied[index] && !tie ? `${pitch}-` : pitch));
  return `[${chord.join("")}]${length}${tie}`;
}

const inlineDirective = (directive: string) => `[I:MIDI ${directive}]`;

const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0);

/** Does a beam lead on to the next chord? Music without beams of its own keeps the notes of each beat together. */
function isBeamed(chord: Chord, next: Chord | undefined, { pulsesEnd, pulse, pulses }: Bar): boolean {
  if (chord.isBeamed !== undefined || !next) return chord.isBeamed ?? false;
  if (chord.members.length === 0 || next.members.length === 0) return false;
  // Counted from the end, as the first one may be longer.
  const first = Math.ceil((pulsesEnd - chord.beat - MOMENT) / pulse);
  // Both numbers count beats back from pulsesEnd, and MOMENT forgives onsets and ends that are a
  // hair off. With pulsesEnd 4, pulse 1 and 4 pulses, a chord at 0 and a next one that ends at 1
  // both give 4 and are joined; 0.5 and 1.5 give 4 and 3, which parts them.
  const last = Math.floor((pulsesEnd - next.endBeat + MOMENT) / pulse) + 1;
  return Math.min(first, pulses) === last;
}
