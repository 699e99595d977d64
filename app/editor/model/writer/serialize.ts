/** Writes music that didn't come as ABC: every pitch, onset and length exactly, tied over bar lines and changes. */
import { measured } from "../../measured";
import { barLinesOf, MOST_MEASURES } from "../from-abc/measures";
import { LIMITS } from "../limits";
import { type MidiSource, midiNotesToModel } from "../midi-model";
import type { NotatedModel } from "../model-types";
import { USUAL_TEMPO } from "../tempo-map";
import { headerOf, metersOf, TextBudget, temposOf, type WriterOptions } from "./header";
import { type Lane, lanesOf, SAME_PLACE, type WrittenEvent } from "./lanes";
import { writeScore } from "./score/score";
import { cleanABCField, notatedDurationTokens, pitchToABC, tempoToABC } from "./values";

const BARS_IN_LINE = 4;

interface Change {
  beat: number;
  field: string;
}

/** What the voices share while they are written. */
interface Writing {
  lines: string[];
  /** Beats of the bar lines. */
  bars: readonly number[];
  /** Tempos and meters, which every voice writes. */
  changes: readonly Change[];
  total: number;
  preserveVelocity: boolean;
  budget: TextBudget;
}

/** Fails with a sentence for the user where the music can't be written whole. */
export const serializeModelToABC = measured(
  "model",
  "serializeModelToABC",
  (model: NotatedModel, options: WriterOptions = {}): string => {
    if (model.notes.length > LIMITS.maxNotes) throw new Error("Too many notes for transcription");
    const lines = model.notationMeasures ? writeScore(model, options) : writePerformance(model, options);
    return `${lines.join("\n")}\n`;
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

function writePerformance(model: NotatedModel, options: WriterOptions): string[] {
  const lanes = lanesOf(model, options.trackConfigs);
  const total = Math.max(model.durationBeats ?? 0, ...lanes.map(({ end }) => end)) || 4;
  const bars = barLinesOf(total, metersOf(model));
  if (bars.length > MOST_MEASURES + 1 || (bars.at(-1) ?? 0) < total - SAME_PLACE) {
    throw new Error("Too many measures");
  }
  const budget = new TextBudget(bars.length, lanes.length);
  const lines = headerOf(model, options, {
    unit: "1/4",
    tempo: tempoToABC(temposOf(model)[0]?.bpm ?? USUAL_TEMPO),
    layout: lanes.length > 1 ? lanes.map((_, index) => index + 1).join(" ") : "",
  });
  const preserveVelocity = options.preserveVelocity ?? true;
  const writing = { lines, bars, changes: changesOf(model), total, preserveVelocity, budget };
  for (const [voice, lane] of lanes.entries()) {
    options.onProgress?.(voice, lanes.length);
    writeLane(writing, lane, voice + 1);
  }
  return lines;
}

/** The opening values stand in the header. */
function changesOf(model: NotatedModel): Change[] {
  const tempos = temposOf(model).map(({ beat, bpm }) => ({ beat, field: `[Q:${tempoToABC(bpm)}]` }));
  const meters = metersOf(model).map(({ beat, tsB, tsT }) => ({ beat, field: `[M:${tsB}/${tsT}]` }));
  return [...tempos, ...meters].filter(({ beat }) => beat > 0).sort((one, other) => one.beat - other.beat);
}

// ---------------------------------------------------------------- one voice

/** One voice while it is written. */
interface Voice {
  position: number;
  /** First bar line and first change that lie ahead. */
  nextBar: number;
  nextChange: number;
  program: number;
  /** Music of the line under way. */
  line: string[];
}

function writeLane(writing: Writing, lane: Lane, number: number): void {
  const { track, events } = lane;
  writing.lines.push(...voiceHead(lane, number));
  const voice: Voice = { position: 0, nextBar: 1, nextChange: 0, program: track.program, line: [] };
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
    writeChanges(writing, voice);
    const bar = writing.bars[voice.nextBar] ?? end;
    const change = writing.changes[voice.nextChange]?.beat ?? end;
    const cut = Math.min(end, bar, change);
    const tokens = event
      ? writeEvent(writing, voice, event, cut)
      : notatedDurationTokens(undefined, cut - position);
    writing.budget.countTokens(tokens.length);
    voice.line.push(tokens.join(" "));
    voice.position = cut;
    endBar(writing, voice);
  }
}

function writeChanges({ changes }: Writing, voice: Voice): void {
  for (let change = changes[voice.nextChange]; change; change = changes[voice.nextChange]) {
    if (change.beat > voice.position + SAME_PLACE) return;
    voice.line.push(change.field);
    voice.nextChange++;
  }
}

function writeEvent(writing: Writing, voice: Voice, event: WrittenEvent, cut: number): string[] {
  const { velocity, program, pitches, endBeat } = event;
  const isTied = endBeat > cut + SAME_PLACE;
  const notes = pitches.map((pitch) => pitchToABC(pitch, true));
  const [first = "", ...others] = notatedDurationTokens(notes, cut - voice.position, isTied);
  const instrument = program === voice.program ? "" : `[I:MIDI program ${program}]`;
  voice.program = program;
  const volume = writing.preserveVelocity ? `[I:MIDI vol ${velocity}]` : "";
  return [instrument + volume + first, ...others];
}

function endBar({ bars, total, lines, budget }: Writing, voice: Voice): void {
  const bar = bars[voice.nextBar];
  if (bar === undefined || bar > voice.position + SAME_PLACE) return;
  voice.position = bar;
  voice.line.push(bar > total - SAME_PLACE ? "|]" : "|");
  if (voice.nextBar % BARS_IN_LINE === 0) flush({ lines, budget }, voice);
  voice.nextBar++;
}

function flush({ lines, budget }: Pick<Writing, "lines" | "budget">, voice: Voice): void {
  if (voice.line.length === 0) return;
  const music = voice.line.join(" ");
  budget.countLine(music);
  lines.push(music);
  voice.line = [];
}
