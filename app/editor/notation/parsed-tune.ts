/** The record of one parsed tune and its queries. Queries work on `this`, so that copies of a tune keep them. */
import {
  isMusicLine,
  isNote,
  type KeyRecord,
  type MeterRecord,
  type StaffRecord,
  type TempoRecord,
  type VoiceElement,
} from "./elements";
import { joinTuneLines } from "./join-lines";
import { beatLength, isCompoundMeter, leadingMeterNumbers, meterLength } from "./meter";
import { sequence } from "./sequence/sequence";
import { tempoIn } from "./tempo";
import { isTempo } from "./tracks/event-times";
import { sequenceFlattener } from "./tracks/flatten";
import type { AudioOptions } from "./tracks/options";
import type { ParsedTune, TuneOperations } from "./tune-record";
import {
  addElementToEvents,
  addUsefulCallbackInfo,
  makeVoicesArray,
  setTiming,
  setupEvents,
} from "./tune-timing";

/** Rounding noise of summed note lengths. */
const EPSILON = 1e-8;

/** Beats per minute where a tune gives none. */
const USUAL_TEMPO = 180;
/**
 * A beat of 6/8 holds three eighths, so 120 beats run as fast as 180 quarters: 360 eighths a
 * minute.
 */
const USUAL_COMPOUND_TEMPO = 120;

const tuneOperations: Readonly<TuneOperations> = {
  // The first meter found on the staves counts, not later changes.
  getMeter(this: ParsedTune): MeterRecord {
    return firstOnStaves(this, (staff) => staff.meter) ?? { type: "common_time" };
  },

  // Also stores the result on the tune, so getBeatLength and getBpm, which call this, write to
  // `meter` as well.
  getMeterFraction(this: ParsedTune) {
    this.meter = leadingMeterNumbers(this.getMeter());
    return this.meter;
  },

  getBarLength(this: ParsedTune) {
    return meterLength(this.getMeter());
  },

  getBeatLength(this: ParsedTune) {
    return beatLength(this.getMeterFraction());
  },

  // In 6/8 this is (3/4) / (3/8) = 2.
  getBeatsPerMeasure(this: ParsedTune) {
    return this.getBarLength() / this.getBeatLength();
  },

  getPickupLength(this: ParsedTune) {
    const barLength = this.getBarLength();
    const length = openingLength(this, barLength);
    // Triplets can leave a full bar a hair short of its length, so that openingLength doesn't take
    // it away; a sum this close to a bar counts as no pickup.
    return length < EPSILON || Math.abs(length - barLength) < EPSILON ? 0 : length;
  },

  // Without an argument the tune's own tempo counts. The result is in beats of the meter, whatever
  // note length the tempo was written for.
  getBpm(this: ParsedTune, tempo: TempoRecord | undefined = this.metaText.tempo) {
    const beat = this.getBeatLength();
    const written = tempo && tempoIn(beat, tempo, beat);
    return written ?? (isCompoundMeter(this.getMeterFraction()) ? USUAL_COMPOUND_TEMPO : USUAL_TEMPO);
  },

  millisecondsPerMeasure(this: ParsedTune, bpm = this.getBpm()) {
    // A tempo of zero or less, or NaN, counts as 1, which keeps the division finite. Four beats at
    // 180 last about 1333 milliseconds.
    return (this.getBeatsPerMeasure() / (bpm > 0 ? bpm : 1)) * 60_000;
  },

  getKeySignature(this: ParsedTune): Partial<KeyRecord> {
    return firstOnStaves(this, (staff) => staff.key) ?? {};
  },

  // The end is exclusive: in "C2 |" the position of the space belongs to no element. Where ranges
  // overlap, the first element in the order of allElements wins.
  getElementFromChar(this: ParsedTune, position: number) {
    for (const element of allElements(this)) {
      if (!("startChar" in element) || element.startChar === undefined) continue;
      if (element.startChar <= position && position < (element.endChar ?? 0)) return element;
    }
    return undefined;
  },

  // A new tune has no total yet, so this is undefined until one has been stored.
  getTotalTime(this: ParsedTune) {
    return this.totalTime;
  },

  getTotalBeats(this: ParsedTune) {
    return this.totalBeats;
  },

  deline(this: ParsedTune, options = {}) {
    return joinTuneLines(this.lines, options.lineBreaks);
  },

  findSelectableElement(this: ParsedTune, target: unknown) {
    // Without an engraver on the tune, or without its selectables, nothing can be found.
    return this.engraver?.selectables ? this.engraver.findSelectableElement?.(target) : undefined;
  },

  getSelectableArray(this: ParsedTune) {
    return this.engraver?.selectables ?? [];
  },

  setUpAudio(this: ParsedTune, options: AudioOptions = {}) {
    // A missing qpm becomes NaN here; what isTempo turns down is passed on as undefined, beside a
    // default that falls back to the tune's own tempo.
    const qpm = Number(options.qpm);
    const settings = {
      ...options,
      qpm: isTempo(qpm) ? qpm : undefined,
      defaultQpm: options.defaultQpm ?? this.getBpm(),
    };
    const { percmap, midi } = this.formatting;
    return sequenceFlattener(sequence(this, settings), settings, percmap, midi, this.getBeatLength());
  },

  makeVoicesArray,
  addElementToEvents,
  setupEvents,
  addUsefulCallbackInfo,
  setTiming,
};

/**
 * The operations become properties of the tune itself, so a spread copy takes them along, which
 * methods on a prototype would not allow.
 */
export function createParsedTune(): ParsedTune {
  return {
    version: "1.1.0",
    media: "screen",
    metaText: {},
    metaTextInfo: {},
    formatting: {},
    lines: [],
    ...tuneOperations,
  };
}

/**
 * Searches line by line and, within a line, staff by staff; staves without a value are passed
 * over.
 */
function firstOnStaves<Value>(tune: ParsedTune, read: (staff: StaffRecord) => Value | undefined) {
  for (const line of tune.lines) {
    if (!isMusicLine(line)) continue;
    for (const staff of line.staff) {
      const value = read(staff);
      if (value) return value;
    }
  }
  return undefined;
}

/**
 * Yields a whole voice of a line before the next voice, so this is not the order in which
 * simultaneous notes sound.
 */
function* allElements(tune: ParsedTune): Generator<VoiceElement> {
  for (const line of tune.lines) {
    if (!isMusicLine(line)) continue;
    for (const staff of line.staff) for (const voice of staff.voices) yield* voice;
  }
}

/** Length of the music in front of the first bar line, whole bars taken away. Bars before any note don't count. */
function openingLength(tune: ParsedTune, barLength: number): number {
  let total = 0;
  let started = false;
  let factor = 1;
  for (const element of allElements(tune)) {
    // A bar line before the first note, such as the opening "|:", doesn't end the count.
    if (element.el_type === "bar" && started) break;
    if (!isNote(element) || element.rest?.type === "spacer") continue;
    started = true;
    // The factor is set before its first note is added and taken back after the last, so both are
    // shortened too.
    if (element.startTriplet) factor = element.tripletMultiplier ?? 1;
    total += element.duration * factor;
    if (element.endTriplet) factor = 1;
    // Music without bar lines wraps here: six quarters in 4/4 leave 1/2.
    if (total >= barLength) total -= barLength;
  }
  return total;
}
