/** The written measures of a tune and their chord symbols. Repeated music stands in them once. */
import { textValue } from "../model/text";
import { isChordSymbol, isNote, type NoteElement, type Voice } from "../notation/elements";
import { meterLength } from "../notation/meter";
import type { ParsedTune } from "../notation/tune-record";
import { wholeVoices } from "../notation/whole-voices";

/** Beats are quarter notes. */
export interface ChordMeasure {
  /** From 1; an upbeat counts. */
  number: number;
  chords: { beat: number; name: string }[];
  beats: number;
  /** First characters of its first and last note or rest. */
  startChar: number | undefined;
  lastChar: number | undefined;
  /** Label of the ending that begins with it, else empty. */
  ending: string;
  /** Type of the bar line behind it; empty at an open end. */
  bar: string;
}

/** Rounding noise of summed note lengths. */
const NO_LENGTH = 1e-9;

/** For a chord grid: read from the first voice that has any chord symbols; empty without one. */
export function writtenChordMeasures(tune: ParsedTune): ChordMeasure[] {
  const voice = wholeVoices(tune).find((elements) => elements.some((element) => chordName(element) !== ""));
  return voice ? measuresOf(voice, tune) : [];
}

/** Those of the first voice, whether it has chord symbols or not. */
export function writtenMeasures(tune: ParsedTune): ChordMeasure[] {
  return measuresOf(wholeVoices(tune)[0] ?? [], tune);
}

function measuresOf(voice: Voice, tune: ParsedTune): ChordMeasure[] {
  const measures: ChordMeasure[] = [];
  let barLength = 4 * tune.getBarLength();
  let tripletRatio = 1;
  let harmony = "";
  let measure = emptyMeasure();

  const closeMeasure = (nextEnding = "") => {
    const { beats, chords } = measure;
    if (beats > NO_LENGTH || chords.length > 0) {
      // The harmony goes on until another chord is written.
      if (harmony && chords[0]?.beat !== 0) chords.unshift({ beat: 0, name: harmony });
      harmony = chords.at(-1)?.name ?? "";
      measures.push({ ...measure, number: measures.length + 1, beats: beats || barLength });
    }
    measure = emptyMeasure(nextEnding);
  };

  for (const element of voice) {
    if (element.el_type === "bar") {
      measure.bar = element.type;
      closeMeasure(element.startEnding);
    } else if (element.el_type === "meter" || element.el_type === "timeSignature") {
      barLength = 4 * meterLength(element);
    } else if (isNote(element) && element.rest?.type !== "spacer") {
      measure.startChar ??= element.startChar;
      measure.lastChar = element.startChar;
      const name = chordName(element);
      if (name) measure.chords.push({ beat: measure.beats, name });
      if (element.startTriplet) tripletRatio = element.tripletMultiplier ?? 1;
      measure.beats += 4 * element.duration * tripletRatio;
      if (element.endTriplet) tripletRatio = 1;
    }
  }
  closeMeasure();
  return measures;
}

function emptyMeasure(ending = ""): ChordMeasure {
  return { number: 0, chords: [], beats: 0, startChar: undefined, lastChar: undefined, ending, bar: "" };
}

function chordName(element: Voice[number]): string {
  const { chord = [] }: Pick<NoteElement, "chord"> = isNote(element) ? element : {};
  const names = chord.filter(isChordSymbol).map(({ name }) => textValue(name));
  return names.filter(Boolean).join(" / ");
}
