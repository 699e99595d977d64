/** Puts the measures of all parts together to one musical model that can be written as ABC. */
import { diag } from "../../model/checks";
import type {
  Diagnostic,
  MeterEntry,
  NotatedMeasure,
  NotatedModel,
  NotatedTrack,
  NotationChange,
  TempoMap,
} from "../../model/model-types";
import { beatToTime, type TempoMapEvent, tempoMapFromEvents, USUAL_TEMPO } from "../../model/tempo-map";
import { lastAtOrBefore } from "../../model/tune-source";
import type { Beats, SourceSeconds } from "../../model/units";
import { visitXML, type XmlDocument, type XmlNode } from "../../model/xml";
import {
  type Direction,
  type ReadPart,
  readParts,
  type ScoreNote,
  type ScoreReading,
  voiceOf,
} from "./measures";
import { partsOf } from "./parts";
import { NOT_CONVERTED } from "./tables";

/** Beats count from the start of the score. Tied notes are one. */
export interface ScoreModelNote extends ScoreNote {
  track: number;
  /** 0 to 1. */
  velocity: number;
  time: SourceSeconds;
  duration: SourceSeconds;
  slurStart: number;
  slurEnd: number;
}

export interface ScoreTrack extends NotatedTrack {
  channel: number;
  staff: string;
  notationChanges: NotationChange[];
}

export interface ScoreModel extends NotatedModel {
  source: "musicxml";
  notes: ScoreModelNote[];
  tracks: ScoreTrack[];
  tempo: number;
  tempoMap: TempoMap;
  meterMap: MeterEntry[];
  tsB: number;
  tsT: number;
  durationBeats: Beats;
  duration: SourceSeconds;
  notationMeasures: NotatedMeasure[];
  title: string;
  composer: string;
  /** What the conversion leaves out. */
  diagnostics: Diagnostic[];
}

/** Reading is the long part; only the title differs from one call to the next. */
const read = new WeakMap<XmlDocument, ScoreModel>();

/** Fails with a sentence for the user at the first thing that can't be converted. */
export function musicXMLToModel(document: XmlDocument, title: string): ScoreModel {
  const model = read.get(document) ?? assemble(document.documentElement);
  read.set(document, model);
  return { ...model, title };
}

/** What the parts add to. */
interface Assembly {
  measures: readonly NotatedMeasure[];
  notes: ScoreModelNote[];
  tracks: ScoreTrack[];
  tempos: TempoMapEvent[];
  /** Positions that have a tempo. */
  tempoPlaces: Set<number>;
  warnings: Set<string>;
}

function assemble(root: XmlNode): ScoreModel {
  const score = readParts(partsOf(root));
  const { warnings } = score;
  const measures = measureGrid(score);
  const assembly: Assembly = {
    measures,
    notes: [],
    tracks: [],
    tempos: [],
    tempoPlaces: new Set(),
    warnings,
  };
  for (const [index, part] of score.parts.entries()) addPart(assembly, part, index);
  const { notes, tracks, tempos } = assembly;

  const tempoMap = tempoMapFromEvents(tempos);
  for (const note of notes) {
    note.time = beatToTime(note.beat, tempoMap);
    note.duration = beatToTime(note.endBeat, tempoMap) - note.time;
  }
  const meterMap = metersOf(assembly, score);
  const durationBeats = measures.at(-1)?.endBeat ?? 0;
  const composer = lookThrough(root, warnings);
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
    diagnostics: [...warnings].map((message) => diag(message)),
  };
}

/** Each measure is as long as its longest part. */
function measureGrid({ lengths, bars }: ScoreReading): NotatedMeasure[] {
  let endBeat = 0;
  return lengths.map((length, index) => {
    if (!(length > 0)) throw new Error("Zero-length measure");
    const beat = endBeat;
    endBeat += length;
    return { beat, endBeat, ...bars[index] };
  });
}

/** As the first part has them. */
function metersOf(assembly: Assembly, { parts }: ScoreReading): MeterEntry[] {
  const meters = (parts[0]?.measures ?? []).flatMap(({ changes }, index) =>
    changes.flatMap((change) =>
      change.type === "meter" ? { ...change, beat: change.beat + startOf(assembly, index) } : [],
    ),
  );
  return meters.length > 0 ? meters : [{ beat: 0, tsB: 4, tsT: 4 }];
}

const startOf = ({ measures }: Assembly, number: number) => measures[number]?.beat ?? 0;

// ---------------------------------------------------------------- parts

const SAME_PLACE = 1e-7;

interface PartAssembly extends ReadPart {
  /** By voice, in the order in which they begin. */
  tracks: Map<string, ScoreTrack>;
  velocityAt: (note: ScoreNote, beat: Beats) => number;
  /** Notes that go on in the next one of their pitch, by voice and pitch. */
  ties: Map<string, ScoreModelNote>;
  /** Where each note of the file went. */
  assembled: Map<ScoreNote, ScoreModelNote>;
}

function addPart(score: Assembly, read: ReadPart, index: number): void {
  const directions = read.measures.flatMap((measure, number) =>
    measure.directions.map((direction) => ({ ...direction, beat: direction.beat + startOf(score, number) })),
  );
  addTempos(score, directions, index === 0);
  const part: PartAssembly = {
    ...read,
    tracks: new Map(),
    velocityAt: velocitiesOf(directions),
    ties: new Map(),
    assembled: new Map(),
  };
  for (const [number, { notes, changes }] of part.measures.entries()) {
    for (const note of notes) addNote(score, part, note, number);
    const start = startOf(score, number);
    for (const { staff, notationChanges } of part.tracks.values()) {
      for (const change of changes) {
        const isOther = change.type === "meter" || (change.type === "clef" && change.staff !== staff);
        if (!isOther) notationChanges.push({ ...change, beat: change.beat + start });
      }
    }
  }
  for (const { from, to } of part.slurs) {
    const [first, last] = [from && part.assembled.get(from), to && part.assembled.get(to)];
    // Both ends may stand on notes tied to one.
    if (first === last) continue;
    if (first) first.slurStart += 1;
    if (last) last.slurEnd += 1;
  }
}

/** A later part adds only where the earlier ones say nothing. */
function addTempos(score: Assembly, directions: readonly Direction[], isFirst: boolean): void {
  for (const direction of directions) {
    const place = Math.round(direction.beat / SAME_PLACE);
    if (direction.type !== "tempo" || (!isFirst && score.tempoPlaces.has(place))) continue;
    score.tempos.push(direction);
    score.tempoPlaces.add(place);
  }
}

function addNote(score: Assembly, part: PartAssembly, read: ScoreNote, measure: number): void {
  const start = startOf(score, measure);
  const beat = read.beat + start;
  const endBeat = read.endBeat + start;
  const track = trackOf(score, part, read);
  const tie = `${voiceOf(read)}:${read.midi}`;
  const tied = read.tieStop ? part.ties.get(tie) : undefined;
  if (tied && Math.abs(tied.endBeat - beat) <= SAME_PLACE) {
    tied.endBeat = endBeat;
    if (!read.tieStart) part.ties.delete(tie);
    part.assembled.set(read, tied);
    return;
  }
  if (read.tieStop) score.warnings.add(`Unmatched tie in ${part.name}, measure ${measure + 1}`);
  const note: ScoreModelNote = {
    ...read,
    beat,
    endBeat,
    track: track.index,
    velocity: Math.min(1, Math.max(0, part.velocityAt(read, beat) / 127)),
    time: 0,
    duration: 0,
    slurStart: 0,
    slurEnd: 0,
  };
  score.notes.push(note);
  part.assembled.set(read, note);
  if (read.tieStart) part.ties.set(tie, note);
}

/** The first note of a voice says what its track is like. */
function trackOf({ tracks }: Assembly, part: PartAssembly, note: ScoreNote): ScoreTrack {
  const voice = voiceOf(note);
  let track = part.tracks.get(voice);
  if (!track) {
    const { staff, program, channel, isDrums, clef, key, transpose } = note;
    const name = voice === "1:1" ? part.name : `${part.name} (${voice})`;
    track = {
      index: tracks.length,
      name,
      staff,
      program,
      channel,
      isDrums,
      clef,
      key,
      transpose,
      notationChanges: [],
    };
    tracks.push(track);
    part.tracks.set(voice, track);
  }
  return track;
}

/** Where nothing says how loud the music is. */
const USUAL_VELOCITY = 85;

/** Tells how loud a note is at a place. Marks that don't name its voice or staff count for it, too. */
function velocitiesOf(directions: readonly Direction[]): PartAssembly["velocityAt"] {
  const marks = directions
    .filter((direction) => direction.type === "dynamic")
    .sort((one, other) => one.beat - other.beat)
    .map(({ beat, ...mark }) => ({ ...mark, start: beat }));
  const byVoice = new Map<string, typeof marks>();
  return (note, beat) => {
    const voice = voiceOf(note);
    const heard =
      byVoice.get(voice) ??
      marks.filter(
        (mark) => (!mark.voice || mark.voice === note.voice) && (!mark.staff || mark.staff === note.staff),
      );
    byVoice.set(voice, heard);
    return lastAtOrBefore(heard, beat + SAME_PLACE)?.velocity ?? USUAL_VELOCITY;
  };
}

// ---------------------------------------------------------------- what is left out

/** Adds to the warnings. Gives the composer. */
function lookThrough(root: XmlNode, warnings: Set<string>): string {
  const names = new Set<string>();
  let composer: string | undefined;
  let hasVerses = false;
  visitXML(root, (element) => {
    const { localName: name } = element;
    names.add(name);
    if (name === "lyric") hasVerses ||= (element.getAttribute("number") ?? "1") !== "1";
    if (name === "creator" && element.getAttribute("type") === "composer") {
      composer ??= element.textContent ?? "";
    }
  });
  for (const name of NOT_CONVERTED) {
    if (!names.has(name)) continue;
    warnings.add(`MusicXML ${name} is preserved in the original file, but not converted in this release.`);
  }
  if (hasVerses) {
    warnings.add("Only the first lyric verse per note is transcribed; other verses remain in the original.");
  }
  return composer ?? "";
}
