/** The canonical musical model: one record for music from ABC, MIDI and MusicXML. */
import type { NoteElement } from "../notation/elements";
import type { Playing } from "../notation/played-lengths";
import type { Signature } from "../notation/transpose/spelling";
import type { ParsedTune } from "../notation/tune-record";
import type { Beats, MidiPitch, SourceSeconds } from "./units";

export interface TempoEntry {
  beat: Beats;
  /** Quarter notes per minute. */
  bpm: number;
  time: SourceSeconds;
  /** Track whose tempo mark made the entry. */
  track?: number;
}

/** Ordered by beat; the first entry stands at beat 0 and time 0. */
export type TempoMap = TempoEntry[];

export interface MeterEntry {
  beat: Beats;
  /** Numerator and denominator. */
  tsB: number;
  tsT: number;
}

/** A key signature that a MIDI file names; `key` is the value of a `K:` field. */
export interface KeyEntry {
  beat: Beats;
  key: string;
}

export interface Diagnostic {
  level: string;
  message: string;
}

/** One written note, chord or rest of a voice. */
export interface Slot {
  beat: Beats;
  endBeat: Beats;
  track: number;
  /** Characters of the written element; absent on music that was not written as ABC. */
  start?: number;
  end?: number;
  element?: NoteElement;
  rest: boolean;
  program: number;
  transpose: number;
  /** Octaves that the voice stands above its written letters; absent for 0. */
  octave?: number | undefined;
  /** Its place on the staff names a drum or the like, which has no key. */
  unpitched?: boolean;
  key?: Signature;
  /** "" for major, "m" for minor, else "Dor" and the like. */
  mode?: string | undefined;
  /** Counts the bars and keys of the voice up to here: an accidental reaches no further. */
  bar?: number;
  /** From the voice's last bar line to here. */
  inBar?: Beats;
  /** How loud its bar is: for the first note, notes on beats and all others. */
  volumes?: readonly number[];
  ornamentDecorations?: string[];
  /** Diatonic step to its lower and upper neighbour. */
  ornamentAux?: Record<number, [lower: MidiPitch, upper: MidiPitch]>;
}

/** Where a written ornament sounds on a note. */
export interface OrnamentSpan {
  /** From the note's start. */
  offset: SourceSeconds;
  duration: SourceSeconds;
  /** The neighbours. */
  lower: MidiPitch;
  upper: MidiPitch;
  /** Names of the decorations. */
  kinds: string[];
}

export interface ModelNote {
  beat: Beats;
  endBeat: Beats;
  time: SourceSeconds;
  duration: SourceSeconds;
  midi: MidiPitch;
  /** 0 to 1. */
  velocity: number;
  track: number;
  program: number;
  sourceStart?: number;
  sourceEnd?: number;
  sourceId?: string;
  /** Position in its written chord. */
  pitchOrdinal?: number;
  /** Written diatonic step; middle C is 0. */
  diatonic?: number | undefined;
  /** The slots this note sounds through: its own, then one for each tied continuation. */
  segments?: Slot[];
  articulations?: string[];
  /** Share of the length that sounds; absent means all of it. */
  gate?: number;
  grace?: boolean;
  color?: string;
  isDrums?: boolean;
  ornaments?: OrnamentSpan[];
  /** MIDI channel of a note from a working MIDI file, from 0. */
  channel?: number;
  /** Place in its track of the MIDI file. */
  midiIndex?: number;
  /** A short note of a played ornament, not a written one. */
  ornament?: boolean;
  /** Longest fade of such a note. */
  ornamentRelease?: SourceSeconds;
  /** Stretches the fixed times of the note's ornaments. */
  ornamentScale?: number;
}

/** `value` holds from `time` on. */
export interface ControlPoint {
  time: SourceSeconds;
  value: number;
}

/** What a MIDI channel's controllers do over time, each list by time. Values run from 0 to 1. */
export interface ChannelControls {
  /** Volume, pan, expression and sustain pedal, by controller number. */
  7: ControlPoint[];
  10: ControlPoint[];
  11: ControlPoint[];
  64: ControlPoint[];
  /** From -1 to 1. */
  bend: ControlPoint[];
  /** Loudness that volume and expression give together. */
  level: ControlPoint[];
}

export interface Track {
  index: number;
  voiceId: string;
  name: string;
  /** Index of the voice that names its instrument; absent when it does so itself. */
  leader?: number;
  program: number;
  /** MIDI channel from 0; 9 for drums; absent when not written. */
  channel?: number | undefined;
  isDrums: boolean;
  noteCount: number;
  color: string;
  slots?: Slot[];
}

export interface Measure {
  number: number;
  beat: Beats;
  endBeat: Beats;
  start: number;
  end: number;
  /** Part letter in a part-order expansion. */
  part?: string;
}

export interface MusicModel {
  source: "abc" | "midi" | "musicxml";
  abc?: string;
  /** Sorted by time, track and pitch. */
  notes: ModelNote[];
  rests?: Slot[];
  tracks: Track[];
  duration: SourceSeconds;
  durationBeats?: Beats;
  tempo: number;
  tempoMap: TempoMap;
  meterMap?: MeterEntry[];
  keyMap?: KeyEntry[];
  tsB: number;
  tsT: number;
  title: string;
  rType?: string;
  measures: Measure[];
  diagnostics: Diagnostic[];
  /** The parsed tune the model was built from; the same object as `tunes[index]`. */
  ast?: ParsedTune | undefined;
  tunes?: ParsedTune[];
  index?: number;
  partOrder?: string[];
  /** Controllers of a working MIDI file by track index. Tracks of one channel share them. */
  gmControls?: ReadonlyMap<number, ChannelControls>;
  /** The notes are those that sound, with the ornaments played out. */
  ornamentsRealized?: boolean;
}

/** A copy whose notes may be changed, with text, notes and tracks as they were. */
export interface EditableModel extends MusicModel {
  _baseline: { abc: string; notes: ModelNote[]; tracks: Track[] };
  /** How many of the black keys edited notes write as flats, B flat first; absent for those of the key. */
  flats?: number | undefined;
}

// ---------------------------------------------------------------- music to be written

/** A note with what only notation tells of it. Every `ModelNote` is one. */
export interface NotatedNote
  extends Pick<ModelNote, "track" | "beat" | "endBeat" | "midi" | "velocity" | "diatonic"> {
  program?: number;
  /** Where it differs from the sounding pitch. */
  writtenMidi?: MidiPitch;
  /** The notes that are tied to this one, in order; absent when it is written as one. */
  written?: readonly WrittenNote[];
  /** One syllable, as a lyric line holds it. */
  lyric?: string;
  /** Names of the decorations. */
  notationDecorations?: readonly string[];
  /** The dynamic mark that stands here. */
  dynamic?: string | undefined;
  slurStart?: number;
  slurEnd?: number;
  /** Of the grace notes before the note, and their written steps. */
  gracePitches?: readonly MidiPitch[];
  graceSteps?: readonly (number | undefined)[];
}

export interface WrittenNote {
  beat: Beats;
  endBeat: Beats;
  /** A beam leads on to the next note. */
  beamed?: boolean;
  /** Its accidental is shown, even where the bar gives it already. */
  signed?: boolean;
  /** Played as a grace note of the next one. */
  isGrace?: boolean;
}

/** `key` is the value of a `K:` field, `transpose` counts semitones from the written to the sounding pitch. */
export type NotationChange = { beat: Beats } & (
  | { type: "key"; key: string }
  | { type: "clef"; clef: string }
  | { type: "transpose"; transpose: number }
);

export interface NotatedTrack extends Pick<Track, "index" | "name" | "program" | "isDrums"> {
  clef?: string;
  /** The written note on the middle line, where it isn't the usual one of the clef. */
  middle?: string | undefined;
  key?: string;
  transpose?: number;
  notationChanges?: readonly NotationChange[];
  /** Staves of one part stand in a brace, behind its name or their own; absent when the track is a part of its own. */
  part?: { readonly name?: string };
  /** Number of the staff in its part, from the top. Tracks may share one. */
  staff?: number;
  /** Its notes belong to the chords of the voices in front, where these have the same rhythm. */
  sharesStems?: boolean;
  /** Index of the track whose notes it holds, where one was spread over several voices. */
  origin?: number;
  /** The rests that are shown; absent when all of them are. */
  rests?: readonly WrittenRest[];
  /** In order. Elsewhere the lengths of the notes tell what is a tuplet. */
  tuplets?: readonly WrittenTuplet[];
}

/** All under one bracket: as many `notes` as its number, in the time of so many others. */
export interface WrittenTuplet {
  beat: Beats;
  endBeat: Beats;
  notes: number;
  times: number;
}

export interface WrittenRest {
  beat: Beats;
  endBeat: Beats;
  /** Only written, and not seen. */
  isHidden?: boolean;
}

export interface NotatedMeasure {
  beat: Beats;
  endBeat: Beats;
  /** Bar lines in place of the plain ones: "|:" at the start, ":|" at the end. */
  left?: string;
  right?: string;
  /** Label of the ending that opens here. */
  ending?: string;
}

/** Music that can be written as ABC. Every `MusicModel` can; a score from MusicXML brings its notation along. */
export interface NotatedModel
  extends Partial<
    Pick<
      MusicModel,
      "source" | "durationBeats" | "tempo" | "tempoMap" | "tsB" | "tsT" | "meterMap" | "keyMap" | "title"
    >
  > {
  /** How somebody played it; nothing for what was written. */
  playing?: Playing | undefined;
  notes: readonly NotatedNote[];
  tracks: readonly NotatedTrack[];
  /** Present when the music brings its own notation. */
  notationMeasures?: readonly NotatedMeasure[];
}
