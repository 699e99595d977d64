/** Walks the event stream of one voice and places its notes, rests and bars on exact beats. */
import { Refusal } from "../../languages/refusal";
import type { GraceRecord, NoteElement, PitchRecord, Voice } from "../../notation/elements";
import type { MeterNumbers } from "../../notation/meter";
import { PERCUSSION } from "../../notation/sequence/midi-settings";
import type { BeatVolumes, NoteEvent, StreamEvent, VoiceStream } from "../../notation/sequence/stream";
import {
  type AccidentalState,
  accidentalsOfGrace,
  endBar,
  soundingPitch,
  startingAccidentals,
} from "../../notation/sounding-pitch";
import { signatureOf } from "../../notation/transpose/spelling";
import { accented, volumeAt } from "../beat-accents";
import { diag } from "../checks";
import { Fraction } from "../fraction";
import { DRUM_CHANNEL } from "../midi-channels";
import type { Diagnostic, MeterEntry, ModelNote, Slot, Track } from "../model-types";
import { auxiliary, relevant } from "../ornaments";
import type { TempoMapEvent } from "../tempo-map";
import type { TuneSource } from "../tune-source";
import { SAME_BEAT } from "../units";
import { trackColor } from "../vocabulary";
import { unnamedVoice } from "../voice-match";
import { addBound, MOST_MEASURES } from "./measures";
import { tempoConflict } from "./tempos";

const STACCATO_GATE = 0.6;
const LOUDEST = 127;
const USUAL_VOLUMES: BeatVolumes = [105, 95, 85, 1];
/** Tells apart the ticks of any MIDI file, which a played note may be written in. */
const FINEST_LENGTH = 1e-12;

/** What all voices of a tune add to. */
export interface Score {
  source: TuneSource;
  /** As they are written, by track. */
  voices: readonly Voice[];
  /** Whole notes. */
  beatLength: number;
  meter: MeterNumbers;
  /** Quarter notes per minute. */
  tempo: number;
  /** Volume and increment that the header gives to the first note of each voice. */
  volume: number | undefined;
  increment: number;
  notes: ModelNote[];
  rests: Slot[];
  tracks: Track[];
  /** Beats of the first voice's bar lines. */
  bounds: number[];
  meterMap: MeterEntry[];
  tempos: TempoMapEvent[];
  diagnostics: Diagnostic[];
  durationBeats: number;
}

/** One voice while it is read. */
interface Walk {
  score: Score;
  track: number;
  beat: Fraction;
  accidentals: AccidentalState;
  /** Counts the bars and keys so far. */
  bar: number;
  transpose: number;
  program: number;
  beats: BeatVolumes;
  accents: boolean;
  /** Those of the beats, accents applied. */
  volumes: readonly number[];
  /** Both act on the next note only. */
  volume: number | undefined;
  increment: number;
  barStart: number;
  meter: MeterNumbers;
  tuplet: Fraction;
  /** The notes that the chord ties to the next one, and those that the last one has tied to it. */
  ties: ModelNote[];
  held: ModelNote[];
  /** Inside an extended trill. */
  trill: boolean;
  lastStart: number;
  voiceId?: string;
  name: string;
  channel?: number;
  tempoGiven: boolean;
  slots: Slot[];
  notes: ModelNote[];
}

/** Names a written note, so that views and annotations find it again. */
export function annotationSourceId(start: number, end: number, ordinal: number | string = 0): string {
  return `${start}:${end}:${ordinal}`;
}

export function walkStream(score: Score, stream: VoiceStream): void {
  const walk: Walk = {
    score,
    track: score.tracks.length,
    beat: new Fraction(0),
    accidentals: startingAccidentals(),
    bar: 0,
    transpose: 0,
    program: 0,
    beats: USUAL_VOLUMES,
    volumes: USUAL_VOLUMES,
    accents: true,
    volume: score.volume,
    increment: score.increment,
    barStart: 0,
    meter: score.meter,
    tuplet: new Fraction(1),
    ties: [],
    held: [],
    trill: false,
    lastStart: 0,
    name: "",
    tempoGiven: false,
    slots: [],
    notes: [],
  };
  for (const event of stream) readEvent(walk, event);
  score.durationBeats = Math.max(score.durationBeats, Number(walk.beat));
  if (walk.track === 0) addBound(score.bounds, Number(walk.beat));
  for (const note of walk.notes) score.notes.push(note);
  score.tracks.push(trackOf(walk));
}

function readEvent(walk: Walk, event: StreamEvent): void {
  const { score, track } = walk;
  const beat = Number(walk.beat);
  switch (event.el_type) {
    case "name":
      walk.name = event.trackName;
      break;
    case "instrument":
      walk.program = event.program;
      break;
    case "channel":
      walk.channel = event.channel - 1;
      break;
    case "transpose":
      walk.transpose = event.transpose;
      break;
    case "key":
      walk.accidentals.key = signatureOf(event.accidentals);
      walk.accidentals.bar = new Map();
      walk.bar++;
      break;
    case "meter":
      walk.meter = { num: event.num ?? 4, den: event.den ?? 4 };
      if (track === 0) score.meterMap.push({ beat, tsB: walk.meter.num, tsT: walk.meter.den });
      break;
    case "tempo":
      // Every voice begins with the opening tempo, which must not undo a mark at the start of another one.
      if (!walk.tempoGiven) {
        if (track === 0) score.tempos.push({ beat, bpm: score.tempo, track });
      }
      // A mark of another voice comes with that voice.
      else if (event.track === track) {
        score.tempos.push({ beat, bpm: quartersPerMinute(event.qpm, score.beatLength), track });
      }
      if (event.conflict) score.diagnostics.push(tempoConflict(beat));
      walk.tempoGiven = true;
      break;
    case "beat":
      walk.beats = event.beats;
      walk.volumes = volumesOf(walk);
      break;
    case "beataccents":
      walk.accents = event.value;
      walk.volumes = volumesOf(walk);
      break;
    case "vol":
      walk.volume = event.volume;
      break;
    case "volinc":
      walk.increment = event.volume;
      break;
    case "bar":
      endBar(walk.accidentals);
      walk.bar++;
      walk.barStart = beat;
      if (track === 0) addBound(score.bounds, beat);
      break;
    case "note":
      readNote(walk, event);
      break;
    case "drum":
      score.diagnostics.push(
        diag("%%MIDI drum accompaniment is not synthesized. Explicit percussion voices are supported."),
      );
      break;
    case "bagpipes":
    case "gchordOn":
    case "gchord":
    case "bassprog":
    case "chordprog":
    case "bassvol":
    case "chordvol":
    case "gchordbars":
      break;
    default:
      score.diagnostics.push(diag(`Unsupported playback instruction: ${event.el_type}`));
  }
}

/** Takes out the rounding that the way over the tune's beat brings in. */
function quartersPerMinute(beatsPerMinute: number, beatLength: number): number {
  return Math.round(beatsPerMinute * beatLength * 4 * 1e9) / 1e9;
}

function readNote(walk: Walk, event: NoteEvent): void {
  const element = event.elem;
  if (element.startChar !== undefined) walk.voiceId ??= walk.score.source.voiceAt(element.startChar);
  const start = walk.beat;
  walk.beat = start.add(lengthOf(walk, element));
  const slot = slotOf(walk, event, Number(start), Number(walk.beat));
  walk.slots.push(slot);
  if (slot.rest) {
    walk.score.rests.push({ ...slot });
    if (walk.track === 0 && event.rest?.type.includes("multimeasure")) addRestBars(walk, slot);
    return;
  }
  const velocity = takeVelocity(walk, slot.beat, event.decoration ?? []);
  const graceEnd = readGraceNotes(walk, event.gracenotes ?? [], slot, velocity);
  walk.held = walk.ties;
  walk.ties = [];
  for (const [ordinal, pitch] of (event.pitches ?? []).entries()) {
    readPitch(walk, event, pitch, ordinal, slot, graceEnd, velocity);
  }
}

/** In quarter notes, tuplets applied. */
function lengthOf(walk: Walk, element: NoteElement): Fraction {
  if (element.startTriplet) walk.tuplet = Fraction.fromNumber(element.tripletMultiplier ?? 1);
  const { duration } = element;
  if (!(duration >= 0 && Number.isFinite(duration))) throw new Refusal("Invalid duration returned by RAVIX");
  const length = Fraction.fromNumber(duration, FINEST_LENGTH).mul(4).mul(walk.tuplet);
  if (element.endTriplet) walk.tuplet = new Fraction(1);
  return length;
}

function slotOf(walk: Walk, event: NoteEvent, beat: number, endBeat: number): Slot {
  const element = event.elem;
  const ornamentDecorations = ornamentsOn(walk, element);
  const slot: Slot = {
    beat,
    endBeat,
    track: walk.track,
    start: element.startChar,
    end: element.endChar,
    element,
    rest: event.rest !== undefined,
    program: walk.program,
    unpitched: event.unpitched === true,
    transpose: walk.transpose,
    octave: element.octave,
    key: walk.accidentals.key,
    mode: event.mode,
    bar: walk.bar,
    inBar: beat - walk.barStart,
    volumes: walk.volumes,
    ornamentDecorations,
  };
  if (relevant(ornamentDecorations)) slot.ornamentAux = {};
  return slot;
}

/** The element's decorations; inside an extended trill every one of them trills. */
function ornamentsOn(walk: Walk, element: NoteElement): string[] {
  const decorations = [...(element.decoration ?? [])];
  const start = element.startChar ?? walk.lastStart;
  if (start < walk.lastStart) walk.trill = false;
  walk.lastStart = start;
  if (decorations.includes("trill(")) walk.trill = true;
  const isLast = decorations.includes("trill)");
  if (walk.trill && !decorations.includes("trill")) decorations.push("trill");
  if (isLast) walk.trill = false;
  return decorations;
}

function addRestBars({ score, meter }: Walk, rest: Slot): void {
  const barLength = (4 * meter.num) / meter.den;
  const bars = Math.floor((rest.endBeat - rest.beat) / barLength + SAME_BEAT);
  if (bars > MOST_MEASURES) throw new Refusal("Too many measures");
  for (let bar = 1; bar <= bars; bar++) addBound(score.bounds, rest.beat + bar * barLength);
}

/** From 0 to 1, by the note's place in its bar unless a volume is given for it. */
function takeVelocity(walk: Walk, beat: number, decorations: readonly string[]): number {
  const usual = volumeAt(walk.volumes, beat - walk.barStart, walk.meter.den);
  const volume = (walk.volume ?? usual) + walk.increment;
  walk.volume = undefined;
  walk.increment = 0;
  const midi = Math.min(LOUDEST, Math.max(0, volume));
  return (decorations.includes("accent") ? accented(midi) : midi) / LOUDEST;
}

function volumesOf({ beats, accents }: Walk): readonly number[] {
  return accents ? beats : beats.map(() => beats[1]);
}

/** Grace notes share the first half of their main note. Gives the beat where the main note begins. */
function readGraceNotes(walk: Walk, graces: readonly GraceRecord[], slot: Slot, velocity: number): number {
  if (graces.length === 0) return slot.beat;
  const written = graces.reduce((total, grace) => total + grace.duration, 0) || 1;
  const share = (slot.endBeat - slot.beat) / 2;
  let beat = slot.beat;
  for (const [ordinal, grace] of graces.entries()) {
    const endBeat = beat + (share * grace.duration) / written;
    const accidentals = accidentalsOfGrace(walk.accidentals, slot.element ?? {}, ordinal);
    const note = newNote({ ...walk, accidentals }, grace, slot, beat, endBeat, `g${ordinal}`);
    walk.notes.push({ ...note, velocity: (velocity * 2) / 3, grace: true });
    beat = endBeat;
  }
  return slot.beat + share;
}

function readPitch(
  walk: Walk,
  { pitches = [], decoration = [] }: NoteEvent,
  written: PitchRecord,
  ordinal: number,
  slot: Slot,
  beat: number,
  velocity: number,
): void {
  const { score, ties, held } = walk;
  const step = written.pitch;
  const note = newNote(walk, written, slot, beat, slot.endBeat, ordinal);
  if (slot.ornamentAux) {
    const { key, bar } = walk.accidentals;
    const reach = score.source.accidentalReachAt(slot.start);
    slot.ornamentAux[step] = auxiliary(step, walk.transpose, key, bar, reach);
  }
  const onStep = held.filter(({ diatonic }) => diatonic === step);
  // A held note sounds as it began. Only where F and F sharp meet in a chord, the sound tells which one is held.
  const isAlone = !pitches.some((other) => other !== written && other.pitch === step);
  const tied = onStep.find(({ midi }) => midi === note.midi) ?? (isAlone ? onStep[0] : undefined);
  if (written.endTie && tied && Math.abs(tied.endBeat - slot.beat) <= 1e-6) {
    tied.endBeat = slot.endBeat;
    tied.segments?.push(slot);
    if (written.startTie) ties.push(tied);
    return;
  }
  if (written.endTie && onStep.length === 0)
    score.diagnostics.push(diag(`Unmatched tie at character ${slot.start}`));
  note.velocity = velocity;
  note.pitchOrdinal = ordinal;
  note.diatonic = step;
  note.articulations = [...decoration];
  if (decoration.includes("staccato")) note.gate = STACCATO_GATE;
  walk.notes.push(note);
  if (written.startTie) ties.push(note);
}

function newNote(
  walk: Walk,
  written: PitchRecord | GraceRecord,
  slot: Slot,
  beat: number,
  endBeat: number,
  ordinal: number | string,
): ModelNote {
  const { score, track, program } = walk;
  const { start = 0, end = 0 } = slot;
  const reach = score.source.accidentalReachAt(slot.start);
  return {
    beat,
    endBeat,
    time: 0,
    duration: 0,
    midi: soundingPitch(written, walk.accidentals, reach, walk.transpose),
    velocity: 0,
    track,
    program,
    isDrums: program === PERCUSSION,
    sourceStart: start,
    sourceEnd: end,
    sourceId: annotationSourceId(start, end, ordinal),
    segments: [slot],
  };
}

function trackOf(walk: Walk): Track {
  const { score, track: index, notes, slots } = walk;
  const voiceId = walk.voiceId ?? silentVoiceId(score, index) ?? String(index + 1);
  const program = notes[0]?.program ?? walk.program;
  const isDrums = program === PERCUSSION;
  const color = trackColor(index);
  for (const note of notes) note.color = color;
  return {
    index,
    voiceId,
    name: walk.name || unnamedVoice(voiceId),
    program: isDrums ? 0 : program,
    channel: isDrums
      ? DRUM_CHANNEL
      : (writtenChannel(score.source, voiceId, notes[0]?.sourceStart) ?? walk.channel),
    isDrums,
    noteCount: notes.length,
    color,
    slots,
  };
}

/** The name of a voice that has only bar lines yet. */
function silentVoiceId({ source, voices }: Score, track: number): string | undefined {
  const barLine = voices[track]?.find(({ el_type }) => el_type === "bar");
  return barLine?.startChar === undefined ? undefined : source.voiceAt(barLine.startChar);
}

/** The last channel that the voice names in front of its first note. */
function writtenChannel(source: TuneSource, voiceId: string, firstNote = -1): number | undefined {
  let channel: number | undefined;
  for (const { start, tag, value, voice } of source.fields) {
    if (start > firstNote) break;
    const written = tag === "I" && voice === voiceId && /^\s*MIDI\s+channel\s+(\d+)/.exec(value)?.[1];
    if (written) channel = Number(written) - 1;
  }
  return channel;
}
