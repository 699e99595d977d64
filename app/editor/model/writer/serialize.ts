/** Writes music that didn't come as ABC: every pitch, onset and length exactly, tied over bar lines and changes. */
import { measured } from "../../measured";
import { barLinesOf, MOST_MEASURES } from "../from-abc/measures";
import { LIMITS } from "../limits";
import { type MidiSource, midiNotesToModel } from "../midi-model";
import type { NotatedModel, NotationChange } from "../model-types";
import { USUAL_TEMPO } from "../tempo-map";
import { type Lane, lanesOf, SAME_PLACE, type TrackConfig, type WrittenEvent } from "./lanes";
import { cleanABCField, notatedDurationTokens, pitchToABC, tempoToABC } from "./values";

export interface WriterOptions {
  title?: string;
  /** By track index. */
  trackConfigs?: readonly (TrackConfig | undefined)[];
  /** Write the volume of every note; true unless switched off. */
  preserveVelocity?: boolean;
  /** Value of the header's `K:` field. */
  key?: string;
  composer?: string;
  /** Where the music comes from. */
  sourceLabel?: string;
  /** Called before each voice with its number from 0. */
  onProgress?: (voice: number, voices: number) => void;
}

const MOST_CELLS = 150_000;
const MOST_TOKENS = 150_000;
const BARS_IN_LINE = 4;

/** A bar line and what stands around it. */
interface BarPoint {
  beat: number;
  /** Ends the bar in front of it. */
  sign: string;
  /** Begins the one behind it. */
  opening: string;
}

interface Change {
  beat: number;
  field: string;
}

/** What the voices share while they are written. */
interface Writing {
  lines: string[];
  bars: readonly BarPoint[];
  changes: readonly Change[];
  total: number;
  preserveVelocity: boolean;
  tokens: number;
  characters: number;
}

/** Fails with a sentence for the user where the music can't be written whole. */
export const serializeModelToABC = measured(
  "model",
  "serializeModelToABC",
  (model: NotatedModel, options: WriterOptions = {}): string => {
    if (model.notes.length > LIMITS.maxNotes) throw new Error("Too many notes for transcription");
    const lanes = lanesOf(model, options.trackConfigs);
    const total = Math.max(model.durationBeats ?? 0, ...lanes.map(({ end }) => end)) || 4;
    const bars = barPoints(model, total);
    if (bars.length * lanes.length > MOST_CELLS) {
      throw new Error("Expanded score exceeds the safe voice/measure budget; no notes were removed.");
    }
    const writing: Writing = {
      lines: header(model, options, lanes.length),
      bars,
      changes: commonChanges(model),
      total,
      preserveVelocity: options.preserveVelocity ?? true,
      tokens: 0,
      characters: 0,
    };
    for (const [voice, lane] of lanes.entries()) {
      options.onProgress?.(voice, lanes.length);
      writeLane(writing, lane, voice + 1);
    }
    return `${writing.lines.join("\n")}\n`;
  },
);

/** Told in the text of what a MIDI file was written as. */
export const MIDI_SOURCE_LABEL =
  "MIDI transcription: original bytes retained in the project. Durations are not quantized.";

/** Writes a MIDI file as ABC. The second argument has no effect. */
export function generateVisualABCAdvanced(
  midi: MidiSource,
  _unused: unknown,
  trackConfigs?: WriterOptions["trackConfigs"],
): string {
  return serializeModelToABC(midiNotesToModel(midi), {
    ...(trackConfigs && { trackConfigs }),
    preserveVelocity: true,
    sourceLabel: MIDI_SOURCE_LABEL,
  });
}

// ---------------------------------------------------------------- what the voices share

const meterMapOf = ({ meterMap = [], tsB = 4, tsT = 4 }: NotatedModel) =>
  meterMap.length > 0 ? meterMap : [{ beat: 0, tsB, tsT }];

const tempoMapOf = ({ tempoMap = [], tempo = USUAL_TEMPO }: NotatedModel) =>
  tempoMap.length > 0 ? tempoMap : [{ beat: 0, bpm: tempo }];

function header(model: NotatedModel, options: WriterOptions, voices: number): string[] {
  const { title = model.title || "Imported", key = "C", composer, sourceLabel } = options;
  const [meter] = meterMapOf(model);
  const [tempo] = tempoMapOf(model);
  return [
    "%abc-2.1",
    "X:1",
    `T:${cleanABCField(title)}`,
    ...(composer ? [`C:${cleanABCField(composer)}`] : []),
    ...(sourceLabel ? [`N:${cleanABCField(sourceLabel)}`] : []),
    `M:${meter?.tsB}/${meter?.tsT}`,
    "L:1/4",
    `Q:${tempoToABC(tempo?.bpm ?? USUAL_TEMPO)}`,
    `K:${key}`,
    ...(voices > 1 ? [`%%score ${Array.from({ length: voices }, (_, index) => index + 1).join(" ")}`] : []),
  ];
}

function barPoints(model: NotatedModel, total: number): BarPoint[] {
  const { notationMeasures } = model;
  const beats = notationMeasures
    ? [0, ...notationMeasures.map(({ endBeat }) => endBeat)]
    : barLinesOf(total, meterMapOf(model));
  if (beats.length > MOST_MEASURES + 1 || (!notationMeasures && (beats.at(-1) ?? 0) < total - SAME_PLACE)) {
    throw new Error("Too many measures");
  }
  return beats.map((beat, index) => {
    const [before, after] = [notationMeasures?.[index - 1], notationMeasures?.[index]];
    const ending = after?.ending ? `[${after.ending}` : "";
    return {
      beat,
      sign: before?.right ?? (beat > total - SAME_PLACE ? "|]" : "|"),
      opening: [after?.left, ending].filter(Boolean).join(" "),
    };
  });
}

/** Tempos and meters, which every voice writes. */
function commonChanges(model: NotatedModel): Change[] {
  const tempos = tempoMapOf(model).map(({ beat, bpm }) => ({ beat, field: `[Q:${tempoToABC(bpm)}]` }));
  const meters = meterMapOf(model).map(({ beat, tsB, tsT }) => ({ beat, field: `[M:${tsB}/${tsT}]` }));
  return inOrder([...tempos, ...meters]);
}

/** The opening values stand in the header. */
function inOrder(changes: readonly Change[]): Change[] {
  return changes.filter(({ beat }) => beat > 0).sort((one, other) => one.beat - other.beat);
}

function changeOf(change: NotationChange): Change {
  const { beat, type } = change;
  if (type === "key") return { beat, field: `[K:${change.key}]` };
  if (type === "clef") return { beat, field: `[K:clef=${change.clef}]` };
  return { beat, field: `[I:MIDI transpose ${change.transpose}]` };
}

// ---------------------------------------------------------------- one voice

/** One voice while it is written. */
interface Voice {
  position: number;
  /** First bar line and first change that lie ahead. */
  nextBar: number;
  nextChange: number;
  changes: readonly Change[];
  program: number;
  hasLyrics: boolean;
  /** Music and syllables of the line under way. */
  line: string[];
  syllables: string[];
}

function writeLane(writing: Writing, lane: Lane, number: number): void {
  const { track, events } = lane;
  writing.lines.push(...voiceHead(lane, number));
  const own = (track.notationChanges ?? []).map(changeOf);
  const voice: Voice = {
    position: 0,
    nextBar: 1,
    nextChange: 0,
    changes: own.length > 0 ? inOrder([...writing.changes, ...own]) : writing.changes,
    program: track.program,
    hasLyrics: events.some(({ lyric }) => lyric !== ""),
    line: [],
    syllables: [],
  };
  for (const event of events) {
    if (event.beat < voice.position - SAME_PLACE) throw new Error("Internal voice overlap");
    writeUntil(writing, voice, event.beat);
    writeUntil(writing, voice, event.endBeat, event);
  }
  writeUntil(writing, voice, writing.total);
  flush(writing, voice);
}

function voiceHead({ track, name, clef }: Lane, number: number): string[] {
  const { key, transpose = 0, program, isDrums } = track;
  return [
    `V:${number} name="${cleanABCField(name).replaceAll('"', "'")}" clef=${isDrums ? "perc" : clef}`,
    ...(key ? [`K:${key}`] : []),
    ...(transpose ? [`%%MIDI transpose ${transpose}`] : []),
    `%%MIDI program ${program}`,
    ...(isDrums ? ["%%MIDI channel 10"] : []),
    "%%MIDI gchordoff",
    "%%MIDI nobeataccents",
  ];
}

/** Writes an event, or silence, piece by piece: each ends at the next bar line or change. */
function writeUntil(writing: Writing, voice: Voice, end: number, event?: WrittenEvent): void {
  while (voice.position < end - SAME_PLACE) {
    const { position } = voice;
    writeOpenings(writing, voice);
    const bar = writing.bars[voice.nextBar]?.beat ?? end;
    const change = voice.changes[voice.nextChange]?.beat ?? end;
    const cut = Math.min(end, bar, change);
    const tokens = event
      ? writeEvent(writing, voice, event, cut)
      : notatedDurationTokens(undefined, cut - position);
    writing.tokens += tokens.length;
    if (writing.tokens > MOST_TOKENS) {
      throw new Error("Expanded notation exceeds the safe import budget; no notes were removed.");
    }
    voice.line.push(tokens.join(" "));
    voice.position = cut;
    endBar(writing, voice);
  }
}

/** What stands at the voice's place in front of the music: the marks of a new bar, then changes. */
function writeOpenings({ bars }: Writing, voice: Voice): void {
  const { position, line, changes } = voice;
  const bar = bars[voice.nextBar - 1];
  if (bar?.opening && Math.abs(bar.beat - position) <= SAME_PLACE) line.push(bar.opening);
  for (let change = changes[voice.nextChange]; change; change = changes[voice.nextChange]) {
    if (change.beat > position + SAME_PLACE) return;
    line.push(change.field);
    voice.nextChange++;
  }
}

function writeEvent(writing: Writing, voice: Voice, event: WrittenEvent, cut: number): string[] {
  const { velocity, program, decorations, slurStart, slurEnd, gracePitches, lyric } = event;
  const explicit = (pitch: number) => pitchToABC(pitch, true);
  const isFirst = Math.abs(voice.position - event.beat) <= SAME_PLACE;
  const isLast = event.endBeat <= cut + SAME_PLACE;
  const tokens = notatedDurationTokens(event.pitches.map(explicit), cut - voice.position, !isLast);
  voice.syllables.push(...tokens.map((_, index) => (isFirst && index === 0 ? lyric || "*" : "_")));

  const head: string[] = [];
  if (program !== voice.program) head.push(`[I:MIDI program ${program}]`);
  voice.program = program;
  if (writing.preserveVelocity) head.push(`[I:MIDI vol ${velocity}]`);
  if (isFirst) {
    head.push(...decorations.map((name) => `!${name}!`), "(".repeat(slurStart));
    if (gracePitches.length > 0) head.push(`{${gracePitches.map(explicit).join("")}}`);
  }
  tokens[0] = head.join("") + tokens[0];
  if (isLast) tokens.push(`${tokens.pop()}${")".repeat(slurEnd)}`);
  return tokens;
}

function endBar(writing: Writing, voice: Voice): void {
  const bar = writing.bars[voice.nextBar];
  if (!bar || bar.beat > voice.position + SAME_PLACE) return;
  voice.position = bar.beat;
  voice.line.push(bar.sign);
  if (voice.nextBar % BARS_IN_LINE === 0) flush(writing, voice);
  voice.nextBar++;
}

function flush(writing: Writing, voice: Voice): void {
  if (voice.line.length === 0) return;
  const music = voice.line.join(" ");
  writing.characters += music.length + 1;
  if (writing.characters > LIMITS.parseLimit) {
    throw new Error("ABC exceeds the 4 million character safety limit; source was not changed.");
  }
  writing.lines.push(music);
  if (voice.hasLyrics && voice.syllables.length > 0) writing.lines.push(`w: ${voice.syllables.join(" ")}`);
  voice.line = [];
  voice.syllables = [];
}
