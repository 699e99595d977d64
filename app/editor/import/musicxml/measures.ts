/** Reads the measures of all parts: notes, changes, marks and bar lines, and how long each measure lasts. */

import { Refusal } from "../../languages/refusal";
import { checkedNumber } from "../../model/checks";
import { Fraction } from "../../model/fraction";
import { barLength } from "../../model/meters";
import { type XmlNode, xmlChild, xmlChildren, xmlDesc, xmlNumber, xmlText } from "../../model/xml";
import { readNote } from "./notes";
import type { ScoreMeasure, ScorePart } from "./parts";
import {
  type BarMarks,
  lengthOf,
  type MeasureState,
  offsetOf,
  type PartState,
  type ReadPart,
  reach,
  type ScoreReading,
} from "./reading";
import { SlurPairs } from "./slurs";
import { BEAT_UNITS, clefName, DYNAMICS, fifthsToKey } from "./tables";

/** Fails with a sentence for the user at the first thing that can't be read. */
export function readParts(parts: readonly ScorePart[]): ScoreReading {
  // One reading gathers what all parts share: spans, bar lines, warnings and counts fill up while
  // the parts are read one after the other.
  const score: ScoreReading = {
    parts: [],
    spans: [],
    bars: [],
    warnings: new Set(),
    noteCount: 0,
    hasBeams: false,
  };
  // A part is pushed only once readPart has returned, so score.parts is still empty while the
  // first part is read. readElement relies on that to recognise the first part.
  for (const part of parts) score.parts.push(readPart(score, part));
  // Runs after the last part, because it takes the number of measures from spans, and a later part
  // may have more of them than the first.
  closeEndings(score);
  return score;
}

/**
 * Reads one part from its first measure to its last. Divisions, meter and transposition live on
 * the part rather than on the measure, so they carry over until an attributes element changes
 * them; the values below hold until then.
 */
function readPart(score: ScoreReading, { name, measures, instruments }: ScorePart): ReadPart {
  const part: PartState = {
    name,
    notes: [],
    rests: [],
    tuplets: [],
    changes: [],
    tempos: [],
    dynamics: [],
    slurs: [],
    pairs: new SlurPairs(),
    score,
    instruments,
    divisions: 1,
    meter: { tsB: 4, tsT: 4 },
    transpose: 0,
  };
  // The index counts from 0 and is the place in spans and bars for every part, which is how the
  // same measure of different parts meets.
  for (const [number, measure] of measures.entries()) readMeasure(part, measure, number);
  // Slurs may cross bar lines, so the pairs are finished only after the last measure.
  part.slurs = part.pairs.finish();
  if (part.pairs.crossesVoices) {
    score.warnings.add("Slurs between voices are not converted; they remain in the original.");
  }
  return part;
}

/**
 * Walks through the elements of a measure in document order with a position that starts at 0, then
 * merges the length of this part's measure into the spans of the score.
 */
function readMeasure(part: PartState, { isImplicit, content }: ScoreMeasure, number: number): void {
  const start = new Fraction(0);
  const measure: MeasureState = {
    number,
    position: start,
    extent: start,
    graces: new Map(),
    tuplets: new Map(),
  };
  for (const element of content) readElement(part, measure, element);
  // The meter is taken after the content, so a time signature written in this measure already
  // counts for its length.
  const { tsB, tsT } = part.meter;
  const { spans } = part.score;
  const { reached = 0, whole = 0 } = spans[number] ?? {};
  // Each part can only lengthen a span. If one part reaches beat 3 and another beat 4, reached is
  // 4. An implicit measure asks for 0, so whole stays 0 only if it is implicit in all parts that
  // have it.
  spans[number] = {
    reached: Math.max(reached, Number(measure.extent)),
    whole: Math.max(whole, isImplicit ? 0 : barLength({ tsB, tsT })),
  };
}

/**
 * The order of elements matters: each one is placed at the position that the ones in front of it
 * left behind. Elements with other names are passed over.
 */
function readElement(part: PartState, measure: MeasureState, element: XmlNode): void {
  switch (element.localName) {
    case "attributes":
      readAttributes(part, measure, element);
      break;
    case "backup":
      move(measure, lengthOf(part, element).mul(-1));
      break;
    case "forward":
      move(measure, lengthOf(part, element));
      break;
    case "direction":
    case "sound":
      readDirection(part, measure, element);
      break;
    case "note":
      readNote(part, measure, element);
      break;
    case "barline":
      // Repeats and endings are taken from the first part alone, so the bar lines of later parts
      // neither add to them nor replace them.
      if (part.score.parts.length === 0) readBarLine(part.score, measure.number, element);
  }
}

/**
 * Moves the position for a backup (negative) or a forward. After one quarter note, a backup of two
 * quarters would lead to beat -1 and is refused, as nothing can be placed in front of its measure.
 */
function move(measure: MeasureState, by: Fraction): void {
  measure.position = measure.position.add(by);
  if (Number(measure.position) < 0) throw new Refusal("MusicXML backup moves before measure start");
  reach(measure, measure.position);
}

// ---------------------------------------------------------------- attributes

function readAttributes(part: PartState, { number, position }: MeasureState, attributes: XmlNode): void {
  // Beats count from the start of the measure here; placeInScore adds where the measure itself
  // starts.
  const place = { measure: number, beat: Number(position) };
  if (xmlChild(attributes, "divisions")) {
    part.divisions = xmlNumber(attributes, "divisions", 1, { min: 1, max: 1e7 });
    if (!Number.isInteger(part.divisions)) throw new Refusal("MusicXML divisions must be integer");
  }
  const time = xmlChild(attributes, "time");
  // A time element without beats leaves the former meter in force.
  if (xmlChild(time, "beats")) {
    // 3+2 beats count as five.
    const beats = xmlText(time, "beats").split("+").map(Number);
    // "3+2" becomes 3 and 2, then 5. A text that is no number gives NaN and an empty one gives 0;
    // the check below refuses both.
    const tsB = beats.reduce((sum, count) => sum + count, 0);
    const tsT = xmlNumber(time, "beat-type", 4, { min: 1, max: 1024 });
    if (!(Number.isFinite(tsB) && tsB > 0)) throw new Refusal("Invalid MusicXML meter");
    part.meter = { tsB, tsT };
    part.changes.push({ ...place, type: "meter", tsB, tsT });
  }
  const key = xmlChild(attributes, "key");
  // A key that isn't given in fifths adds no change, so the former key goes on.
  if (xmlChild(key, "fifths")) {
    const fifths = xmlNumber(key, "fifths", 0);
    part.changes.push({ ...place, type: "key", key: fifthsToKey(fifths, xmlText(key, "mode", "major")) });
  }
  // There may be one clef for each staff; one without a number belongs to staff 1.
  for (const clef of xmlChildren(attributes, "clef")) {
    const staff = clef.getAttribute("number") ?? "1";
    part.changes.push({ ...place, type: "clef", clef: clefName(clef), staff });
  }
  const transpose = xmlChild(attributes, "transpose");
  if (transpose) {
    // In semitones: a chromatic of -2 with an octave-change of -1 gives -14.
    part.transpose = xmlNumber(transpose, "chromatic", 0) + 12 * xmlNumber(transpose, "octave-change", 0);
    part.changes.push({ ...place, type: "transpose", transpose: part.transpose });
  }
}

// ---------------------------------------------------------------- directions

const SLOWEST = 1;
/**
 * A metronome mark meets these bounds twice, as written and again in quarter notes. A half note at
 * 6,000 passes the first check, but comes to 12,000 in the second.
 */
const FASTEST = 10_000;
/** A sound counts its loudness in percent of this velocity. */
const FULL_SOUND = 90;

/**
 * Takes a direction as well as a sound that stands alone, and records up to one tempo and two
 * dynamics: one for the printed sign and one for the loudness of the sound.
 */
function readDirection(part: PartState, measure: MeasureState, direction: XmlNode): void {
  // A function, so that the offset is worked out only when there is something to record.
  const place = () => ({
    measure: measure.number,
    beat: Number(measure.position.add(offsetOf(part, direction))),
  });
  const sound = direction.localName === "sound" ? direction : xmlChild(direction, "sound");
  // The tempo of the sound goes before the printed metronome mark, so a direction with both gives
  // one tempo.
  const tempo = sound?.getAttribute("tempo") ?? metronomeTempo(direction);
  if (tempo !== undefined) {
    part.tempos.push({ ...place(), bpm: checkedNumber(tempo, SLOWEST, FASTEST, "MusicXML tempo") });
  }
  const sign = xmlChildren(xmlDesc(direction, "dynamics")[0])[0]?.localName ?? "";
  const velocity = DYNAMICS.get(sign);
  if (velocity !== undefined) {
    const [voice, staff] = [xmlText(direction, "voice"), xmlText(direction, "staff")];
    part.dynamics.push({ ...place(), velocity, voice, staff, sign });
  }
  // A missing attribute has to become NaN: Number(null) would be 0 and pass as a written dynamic.
  const percent = Number(sound?.getAttribute("dynamics") ?? Number.NaN);
  if (Number.isFinite(percent)) {
    // 100 percent gives 90, and 150 percent would give 135 and is held at 127, the highest MIDI
    // velocity.
    const heard = Math.min(127, (percent * FULL_SOUND) / 100);
    part.dynamics.push({ ...place(), velocity: heard, voice: "", staff: "" });
  }
}

/** Quarter notes per minute. */
function metronomeTempo(direction: XmlNode): number | undefined {
  const [metronome] = xmlDesc(direction, "metronome");
  const [unit, ...others] = xmlChildren(metronome, "beat-unit");
  const quarters = BEAT_UNITS.get(unit?.textContent?.trim() ?? "");
  // Two units say how the new beat relates to the old one.
  if (quarters === undefined || others.length > 0) return undefined;
  // It may say "c. 108".
  const text = xmlText(metronome, "per-minute", "120");
  // Takes the first number in the text. Without any digits the text goes on as it is, for
  // checkedNumber to judge.
  const number = /\d+(?:\.\d+)?/.exec(text)?.[0] ?? text;
  const perMinute = checkedNumber(number, SLOWEST, FASTEST, "MusicXML per-minute");
  const dots = xmlChildren(metronome, "beat-unit-dot").length;
  // No dot gives the factor 1, one dot 1.5 and two dots 1.75, so a dotted quarter at 60 is 90
  // quarters per minute.
  return perMinute * quarters * (2 - 0.5 ** dots);
}

// ---------------------------------------------------------------- bar lines

function readBarLine({ bars, warnings }: ScoreReading, number: number, barLine: XmlNode): void {
  // Starts from the marks already there, since a measure may have a bar line at its left and
  // another at its right. Measures without any bar line element leave a gap in bars.
  const marks: BarMarks = { ...bars[number] };
  const repeat = xmlChild(barLine, "repeat");
  if (repeat?.getAttribute("direction") === "forward") marks.left = "|:";
  else if (repeat) marks.right = ":|";
  const times = repeat?.getAttribute("times") ?? "2";
  if (times !== "2") {
    warnings.add(`Repeat count ${times} is not represented; ordinary ABC repeat is twice.`);
  }
  const ending = xmlChild(barLine, "ending");
  if (ending?.getAttribute("type") === "start") {
    // Keeps digits and commas: "1, 2" becomes "1,2". If nothing is left, it counts as ending 1.
    marks.ending = ending.getAttribute("number")?.replace(/[^\d,]/g, "") || "1";
  } else if (ending) marks.endsEnding = true;
  bars[number] = marks;
}

/** The brackets of endings go on over plain bar lines. */
function closeEndings({ bars, spans }: ScoreReading): void {
  // Gaps in bars come up as undefined here, hence the optional access to marks.
  for (const [index, marks] of bars.entries()) {
    const next = bars[index + 1];
    // In the last measure, or in front of a new repeat or ending, the bracket needs no help.
    // Elsewhere a double bar closes it, unless the measure already has a repeat sign at its right.
    const goesOn = index + 1 < spans.length && !next?.left && !next?.ending;
    if (marks?.endsEnding && goesOn) marks.right ??= "||";
  }
}
