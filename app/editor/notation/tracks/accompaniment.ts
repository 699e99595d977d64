/** Turns the chord symbols of a voice into a track of bass notes and chords. */
import { type ChordRecord, isChordSymbol, plainText } from "../elements";
import { log } from "../log";
import type { MeterNumbers } from "../meter";
import { whole } from "../sequence/midi-settings";
import type { NoteEvent, StreamEvent } from "../sequence/stream";
import type { MidiSettings } from "../tune-record";
import { breakSynonyms, type Chord, interpretChord } from "./chord-names";
import type { TimedEvent } from "./event-times";
import { type NoteTrack, toMillionths } from "./track";

/** What sounds on an eighth of the measure: bass, chord, both, or a single tone of the chord. */
type SlotKind = "" | "boom" | "chick" | "boom&chick" | Tone | Lowercase<Tone>;
/** In lower case an octave higher. */
type Tone = "DO" | "MI" | "SOL" | "TI" | "TOP";

const SLOT_LETTERS: ReadonlyMap<string, SlotKind> = new Map([
  ["z", ""],
  ["2", ""],
  ["f", "boom"],
  ["c", "chick"],
  ["b", "boom&chick"],
  ["G", "DO"],
  ["H", "MI"],
  ["I", "SOL"],
  ["J", "TI"],
  ["K", "TOP"],
  ["g", "do"],
  ["h", "mi"],
  ["i", "sol"],
  ["j", "ti"],
  ["k", "top"],
]);
const TONES: readonly string[] = ["DO", "MI", "SOL", "TI", "TOP"] satisfies Tone[];

/** Letters that stand for nothing are skipped. */
const readPattern = (letters: string): SlotKind[] =>
  [...letters].flatMap((letter) => SLOT_LETTERS.get(letter) ?? []);

/** By meter, in the letters of `%%MIDI gchord`. */
const METER_PATTERNS = {
  "2/2": "fzzzczzz",
  "3/2": "fzzzczzzczzz",
  "4/2": "fzzzczzzfzzzczzz",
  "2/4": "fzcz",
  "3/4": "fzczcz",
  "4/4": "fzczfzcz",
  "5/4": "fzczczfzcz",
  "6/4": "fzczfzczfzcz",
  "3/8": "fzc",
  "5/8": "fccfc",
  "6/8": "fzcfzc",
  "7/8": "fccfcfc",
  "9/8": "fzcfzcfzc",
  "10/8": "fccfccfcfc",
  "11/8": "fccfccfcfcc",
  "12/8": "fzcfzcfzcfzc",
};

export const rhythmPatterns: ReadonlyMap<string, readonly SlotKind[]> = new Map(
  Object.entries(METER_PATTERNS).map(([meter, letters]) => [meter, readPattern(letters)]),
);

/** Chords alone, a quarter apart: for pickups and for meters without a pattern. */
const chordsOnly = (quarters: number): SlotKind[] => readPattern("cz".repeat(quarters));

const NO_CHORD: Chord = { chick: [] };
/** In eighths. Times that a tempo bends are rounded. */
const ROUNDING = 0.01;
const USUAL_BASS_VOLUME = 64;
const USUAL_CHORD_VOLUME = 48;

/** Accompanies the first voice whose chord symbols sound. Times are those of the tracks. */
export class AccompanimentTrack {
  readonly chordTrack: NoteTrack = [];
  chordTrackFinished = false;
  /** Of the current measure, with their places in eighths. */
  currentChords: { chord: Chord | undefined; beat: number }[] = [];
  lastChord: Chord | undefined;
  chordLastBar: Chord | undefined;
  gChordTacet: boolean;
  hasRhythmHead = false;
  transpose = 0;
  lastBarTime = 0;
  tempoChangeFactor = 1;
  bassInstrument: number;
  bassOctaveShift: number;
  boomVolume: number;
  chordInstrument: number;
  chordOctaveShift: number;
  chickVolume: number;
  overridePattern: readonly SlotKind[] | undefined;

  constructor(
    readonly chordChannel: number,
    readonly chordsOff: boolean,
    { bassprog = [], chordprog = [], bassvol = [], chordvol = [], gchord = [], gchordoff }: MidiSettings,
    public meter: MeterNumbers,
  ) {
    this.gChordTacet = chordsOff || gchordoff !== undefined;
    this.bassInstrument = whole(bassprog[0], 0);
    this.bassOctaveShift = whole(bassprog[1], 0);
    this.boomVolume = whole(bassvol[0], USUAL_BASS_VOLUME);
    this.chordInstrument = whole(chordprog[0], 0);
    this.chordOctaveShift = whole(chordprog[1], 0);
    this.chickVolume = whole(chordvol[0], USUAL_CHORD_VOLUME);
    if (gchord.length > 0) this.overridePattern = readPattern(String(gchord[0]));
  }

  /** Takes the chord symbol of a note or rest. */
  processChord({ event, start }: TimedEvent<NoteEvent>): void {
    const chord = this.findChord(event.chord);
    if (!chord) return;
    this.lastChord = chord;
    if (this.chordTrackFinished) return;
    if (this.chordTrack.length === 0) {
      const { chordChannel: channel, chordInstrument: instrument } = this;
      this.chordTrack.push({ cmd: "program", channel, instrument });
    }
    this.currentChords.push({ chord, beat: this.#eighths(start - this.lastBarTime) });
  }

  findChord(symbols: readonly ChordRecord[] = []): Chord | undefined {
    if (this.gChordTacet) return NO_CHORD;
    for (const symbol of symbols) {
      const name = plainText(symbol.name);
      if (breakSynonyms.includes(name.toLowerCase())) return NO_CHORD;
      if (isChordSymbol(symbol)) return interpretChord(name, this);
    }
    return undefined;
  }

  /** A slash head sounds the chord in force, and the measure needs no pattern then. */
  setRhythmHead(): readonly number[] {
    this.hasRhythmHead = true;
    return this.lastChord?.chick ?? [];
  }

  /** Writes the measure that a bar line closes. */
  barEnd(time: number): void {
    if (this.chordTrack.length > 0 && !this.chordTrackFinished && !this.hasRhythmHead) {
      this.resolveChords(this.#eighths(time - this.lastBarTime));
    }
    this.currentChords = [];
    this.chordLastBar = this.lastChord;
    this.hasRhythmHead = false;
    this.lastBarTime = time;
  }

  resolveChords(length: number): void {
    const pattern = this.#patternFor(length);
    const chords = this.#chordsBySlot(pattern.length);
    let previous: Chord | undefined;
    let isFirstBass = true;
    for (const [slot, kind] of pattern.entries()) {
      const chord = chords[slot];
      const isNewBass = chord?.boom !== previous?.boom;
      if (isNewBass) isFirstBass = true;
      let bass: number | undefined;
      if (kind.includes("boom")) {
        bass = isFirstBass ? chord?.boom : chord?.boom2;
        isFirstBass = false;
      } else if (slot > 0 && isNewBass && pattern[0]?.includes("boom")) {
        // A chord that changes between the basses brings its own, and the next bass is again its main one.
        bass = chord?.boom;
      }
      if (bass !== undefined) this.writeNote(slot, bass, this.boomVolume, this.bassInstrument);
      for (const tone of tonesOf(kind, chord)) {
        this.writeNote(slot, tone, this.chickVolume, this.chordInstrument);
      }
      previous = chord;
    }
  }

  #eighths(time: number): number {
    return (time / this.tempoChangeFactor) * 8;
  }

  #patternFor(length: number): readonly SlotKind[] {
    const { num, den } = this.meter;
    const slots = (8 * num) / den;
    const isPartial = Math.abs(length - slots) > ROUNDING;
    const pattern = isPartial
      ? chordsOnly(Math.ceil(length / 4 - ROUNDING))
      : (this.overridePattern ?? rhythmPatterns.get(`${num}/${den}`) ?? chordsOnly(Math.ceil(slots / 2)));
    return pattern.slice(0, Math.ceil(slots));
  }

  /** The chord in force on each slot. */
  #chordsBySlot(slots: number): (Chord | undefined)[] {
    const entries = [{ chord: this.chordLastBar, beat: 0 }, ...this.currentChords];
    let place = 0;
    return Array.from({ length: slots }, (_, slot) => {
      while ((entries[place + 1]?.beat ?? slots) <= slot + ROUNDING) place++;
      return entries[place]?.chord;
    });
  }

  writeNote(slot: number, pitch: number, volume: number, instrument: number): void {
    const slotLength = toMillionths(this.tempoChangeFactor / 8);
    this.chordTrack.push({
      cmd: "note",
      pitch,
      volume,
      start: this.lastBarTime + slot * slotLength,
      duration: toMillionths(this.tempoChangeFactor / this.meter.den / 2),
      gap: 0,
      instrument,
    });
  }

  gChordOn(tacet: boolean): void {
    this.gChordTacet = this.chordsOff || tacet;
  }

  paramChange(event: StreamEvent): void {
    switch (event.el_type) {
      case "gchord":
        // Without a pattern the directive goes back to the meter's own.
        this.overridePattern = event.param ? readPattern(String(event.param)) : undefined;
        break;
      case "bassprog":
        this.bassInstrument = event.value;
        this.bassOctaveShift = event.octaveShift ?? 0;
        break;
      case "chordprog":
        this.chordInstrument = event.value;
        this.chordOctaveShift = event.octaveShift ?? 0;
        break;
      case "bassvol":
        this.boomVolume = whole(event.param, USUAL_BASS_VOLUME);
        break;
      case "chordvol":
        this.chickVolume = whole(event.param, USUAL_CHORD_VOLUME);
        break;
      default:
        log("unhandled midi param", event);
    }
  }

  /** The end of a voice. The next one begins without a chord. */
  finish(): void {
    this.chordTrackFinished ||= !this.chordTrackEmpty();
    this.currentChords = [];
    this.lastChord = undefined;
    this.chordLastBar = undefined;
    this.hasRhythmHead = false;
    this.lastBarTime = 0;
  }

  chordTrackEmpty(): boolean {
    return !this.chordTrack.some((event) => event.cmd === "note");
  }

  addTrack(tracks: NoteTrack[]): void {
    if (!this.chordTrackEmpty()) tracks.push(this.chordTrack);
  }
}

function tonesOf(kind: SlotKind, chord: Chord | undefined): readonly number[] {
  const { chick } = chord ?? NO_CHORD;
  if (kind.includes("chick")) return chick;
  const index = TONES.indexOf(kind.toUpperCase());
  const tone = chick[index % chick.length];
  if (tone === undefined) return [];
  // Chords of few tones go on an octave higher.
  const octaves = Math.floor(index / chick.length) + (kind === kind.toLowerCase() ? 1 : 0);
  return [tone + 12 * octaves];
}
