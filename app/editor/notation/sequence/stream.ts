/** The event stream of one voice: what sounds, and between the notes what changes. */
import type { ChordRecord, GraceRecord, KeyRecord, NoteElement, PitchRecord, RestRecord } from "../elements";
import type { KeySign } from "../keys/key-accidental-table";

/** Volume of a bar's first note, of other strong ones, of the rest, and a fourth value that readers carry along. */
export type BeatVolumes = [first: number, strong: number, other: number, fourth: number];

export interface NoteEvent {
  el_type: "note";
  /** The parsed element itself. */
  elem: NoteElement;
  /** Written position in whole notes from the start of the voice; copies made for repeats keep it. */
  timing: number;
  /** Whole notes, tuplets applied. */
  duration: number;
  /** Of the key that it stands in; absent on rests that only fill up a voice. */
  mode?: KeyRecord["mode"];
  style?: string;
  rest?: RestRecord;
  decoration?: string[];
  pitches?: PitchRecord[];
  gracenotes?: GraceRecord[];
  chord?: ChordRecord[];
  noChordVoice?: boolean;
  /** Its place on the staff names a drum or the like, not a pitch that could be transposed. */
  unpitched?: boolean;
}

export interface TempoEvent {
  el_type: "tempo";
  /** Beats per minute; a beat is the tune's beat length. */
  qpm: number;
  timing?: number;
  /** Track whose tempo mark begins or ends here; absent on the header's entry. */
  track?: number;
  /** The voice writes another tempo at this place; an earlier voice's counts. */
  conflict?: true;
}

export interface DrumEvent {
  el_type: "drum";
  params: { pattern: (string | number)[]; bars: number; on: boolean; intro: number };
}

export type StreamEvent = (
  | { el_type: "name"; trackName: string }
  | { el_type: "bagpipes" }
  | { el_type: "instrument"; program: number }
  | { el_type: "channel"; channel: number }
  | { el_type: "transpose"; transpose: number }
  | TempoEvent
  | { el_type: "beat"; beats: BeatVolumes }
  | { el_type: "beataccents"; value: boolean }
  | { el_type: "key"; accidentals: KeySign[] }
  | { el_type: "meter"; num?: number; den?: number }
  | { el_type: "bar" }
  | NoteEvent
  | DrumEvent
  | { el_type: "gchordOn"; tacet: boolean }
  | { el_type: "vol" | "volinc"; volume: number }
  | { el_type: "swing" | "gchord" | "bassvol" | "chordvol" | "gchordbars"; param: number | string }
  | { el_type: "bassprog" | "chordprog"; value: number; octaveShift?: number }
) & { pickupLength?: number };

export type VoiceStream = StreamEvent[];

/** Callers may give numbers as texts, as from a field of a page. */
export type Numeric = number | string;

export interface SequenceOptions {
  program?: Numeric;
  midiTranspose?: Numeric;
  channel?: Numeric;
  drum?: string;
  drumBars?: Numeric;
  drumIntro?: Numeric;
  drumOff?: boolean;
  qpm?: Numeric | undefined;
  defaultQpm?: Numeric;
}
