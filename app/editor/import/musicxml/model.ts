/** Puts the measures of all parts together to one musical model that can be written as ABC. */
import { Refusal } from "../../languages/refusal";
import { diag } from "../../model/checks";
import { MOST_MEASURES } from "../../model/from-abc/measures";
import type {
  Diagnostic,
  MeterEntry,
  NotatedMeasure,
  NotatedModel,
  NotatedNote,
  NotatedTrack,
  TempoMap,
  WrittenNote,
} from "../../model/model-types";
import { beatToTime, tempoMapFromEvents, USUAL_TEMPO } from "../../model/tempo-map";
import type { Beats, SourceSeconds } from "../../model/units";
import { visitXML, type XmlDocument, type XmlNode } from "../../model/xml";
import { verseOf } from "./lyrics";
import { measureLengths } from "./measure-lengths";
import { readParts } from "./measures";
import { partsOf } from "./parts";
import type { ReadPart, ScoreNote, ScoreReading, TempoMark } from "./reading";
import { JUMPS, NOT_CONVERTED } from "./tables";
import { addTracks } from "./tracks";

/** Tied notes are one. */
export interface ScoreModelNote extends ScoreNote, Pick<NotatedNote, "track" | "velocity" | "dynamic"> {
  lyric: string;
  written: WrittenNote[];
  slurStart: number;
  slurEnd: number;
  /**
   * Seconds are filled in by assemble once the tempo map of the whole score is known.
   */
  time: SourceSeconds;
  duration: SourceSeconds;
}

export interface ScoreTrack extends NotatedTrack {
  channel: number;
}

export interface ScoreModel extends NotatedModel {
  source: "musicxml";
  notes: ScoreModelNote[];
  tracks: ScoreTrack[];
  /**
   * The first entry of the tempo map, for those who need a single number; tsB and tsT do the same
   * for the meter map.
   */
  tempo: number;
  tempoMap: TempoMap;
  meterMap: MeterEntry[];
  tsB: number;
  tsT: number;
  /**
   * The end of the last measure, which may lie behind the last note.
   */
  durationBeats: Beats;
  duration: SourceSeconds;
  notationMeasures: NotatedMeasure[];
  title: string;
  composer: string;
  /** What the conversion leaves out. */
  diagnostics: Diagnostic[];
}

/** Reading is the long part; only the title differs from one call to the next. */
const known = new WeakMap<XmlDocument, ScoreModel>();

/** Fails with a sentence for the user at the first thing that can't be converted. */
export function musicXMLToModel(document: XmlDocument, title: string): ScoreModel {
  // If assembling fails, nothing is stored, and the next call for the document reads it again.
  const model = known.get(document) ?? assemble(document.documentElement);
  known.set(document, model);
  // The copy is shallow: models of one document share their notes, tracks and maps, so a change to
  // these would show in the result of every later call.
  return { ...model, title };
}

/**
 * Goes from beats within measures to beats within the score, and then to seconds. The measure grid
 * needs the spans of all parts, and the tempo map needs all their tempos, so neither can be made
 * while a single part is read.
 */
function assemble(root: XmlNode): ScoreModel {
  const score = readParts(partsOf(root));
  const measures = measureGrid(score);
  const notes: ScoreModelNote[] = [];
  const tracks: ScoreTrack[] = [];
  for (const part of score.parts) {
    // Has to come first, and just once for each part: it shifts the beats in place, and addTracks
    // takes them from there.
    placeInScore(part, measures);
    addTracks({ notes, tracks }, part, score);
  }
  if (notes.length === 0) throw new Refusal("MusicXML contains no notes");
  const tempoMap = tempoMapFromEvents(temposOf(score.parts));
  for (const note of notes) {
    note.time = beatToTime(note.beat, tempoMap);
    // The difference of two times, not beats multiplied by one tempo, so a tempo change during the
    // note counts. One beat at 120 and one at 60 last 0.5 + 1 = 1.5 seconds.
    note.duration = beatToTime(note.endBeat, tempoMap) - note.time;
  }
  const meterMap = metersOf(score.parts[0]);
  const durationBeats = measures.at(-1)?.endBeat ?? 0;
  // Adds warnings as well, so it has to run before the diagnostics are made from them.
  const composer = lookThrough(root, score.warnings);
  return {
    source: "musicxml",
    notes,
    tracks,
    tempo: tempoMap[0]?.bpm ?? USUAL_TEMPO,
    tempoMap,
    meterMap,
    tsB: meterMap[0]?.tsB ?? 4,
    tsT: meterMap[0]?.tsT ?? 4,
    durationBeats,
    duration: beatToTime(durationBeats, tempoMap),
    notationMeasures: measures,
    title: "",
    composer,
    diagnostics: [...score.warnings].map((message) => diag(message)),
  };
}

/** The most measures of common time. One note can ask for more than memory holds. */
const LONGEST: Beats = 4 * MOST_MEASURES;

/**
 * Lays the measures end to end, each beginning where the one before it ended: lengths of 1 and 5
 * give 0 to 1 and 1 to 6.
 */
function measureGrid({ spans, bars }: ScoreReading): NotatedMeasure[] {
  let endBeat = 0;
  return measureLengths(spans, bars).map((length, index) => {
    // Written as a negation so that NaN is refused along with 0.
    if (!(length > 0)) throw new Refusal("Zero-length measure");
    const beat = endBeat;
    endBeat += length;
    if (endBeat > LONGEST) throw new Refusal("Too many measures");
    // endsEnding has done its work in reading and in the measure lengths; the remaining marks go
    // on to the grid.
    const { endsEnding: _, ...marks } = bars[index] ?? {};
    return { beat, endBeat, ...marks };
  });
}

/** From here on all beats count from the start of the score. */
function placeInScore(part: ReadPart, measures: readonly NotatedMeasure[]): void {
  const startOf = (measure: number) => measures[measure]?.beat ?? 0;
  const { notes, rests, tuplets, changes, tempos, dynamics } = part;
  // Both ends of a span move by the start of the measure it begins in, so its length stays the
  // same even where it reaches past the bar line.
  for (const span of [...notes, ...rests, ...tuplets]) span.endBeat += startOf(span.measure);
  for (const list of [notes, rests, tuplets, changes, tempos, dynamics]) {
    for (const placed of list) placed.beat += startOf(placed.measure);
  }
}

/** A later part adds only where the earlier ones say nothing. */
function temposOf([first, ...others]: readonly ReadPart[]): TempoMark[] {
  // A copy, so that the tempos of later parts don't end up in the first part's own list.
  const tempos = [...(first?.tempos ?? [])];
  // Beats are compared to seven decimals, since sums of fractions may differ in the last digits: 4
  // and 4.00000001 are the same place.
  const placeOf = ({ beat }: TempoMark) => Math.round(beat * 1e7);
  const taken = new Set(tempos.map(placeOf));
  for (const tempo of others.flatMap((part) => part.tempos)) {
    if (taken.has(placeOf(tempo))) continue;
    tempos.push(tempo);
    taken.add(placeOf(tempo));
  }
  return tempos;
}

/** As the first part has them. */
function metersOf(part: ReadPart | undefined): MeterEntry[] {
  // Without any meter the score counts as 4/4 from beat 0, so the map has at least one entry.
  const meters = (part?.changes ?? []).filter((change) => change.type === "meter");
  return meters.length > 0 ? meters : [{ beat: 0, tsB: 4, tsT: 4 }];
}

/** Adds to the warnings what is left out. Gives the composer. */
function lookThrough(root: XmlNode, warnings: Set<string>): string {
  // A set of names, so an element that occurs a hundred times gives one warning.
  const names = new Set<string>();
  let composer: string | undefined;
  let hasVerses = false;
  visitXML(root, (element) => {
    const { localName: name } = element;
    names.add(name);
    if (name === "sound") {
      // A jump in a sound's attribute is noted under the name of its sign, so both ways of writing
      // it fall together.
      for (const [attribute, jump] of JUMPS) if (element.getAttribute(attribute)) names.add(jump);
    }
    if (name === "lyric") hasVerses ||= verseOf(element) !== "1";
    if (name === "creator" && element.getAttribute("type") === "composer") {
      // The first composer in document order is kept, even if the element is empty.
      composer ??= element.textContent ?? "";
    }
  });
  // Warnings follow the order of this table, not the order in the document.
  for (const name of NOT_CONVERTED) {
    if (!names.has(name)) continue;
    warnings.add(`MusicXML ${name} is preserved in the original file, but not converted in this release.`);
  }
  if (hasVerses) {
    warnings.add("Only the first lyric verse per note is transcribed; other verses remain in the original.");
  }
  return composer ?? "";
}
