/**
 * Accidentals as readers take them: they hold for one line of the staff, and for all voices on it. Players take those of
 * their own voice, most often for the letter in every octave.
 */
import { timeElements } from "../../element-times";
import {
  type AccidentalName,
  type GraceRecord,
  gracesAt,
  isNote,
  type KeyRecord,
  type PitchRecord,
  type StaffRecord,
  type Voice,
  withoutHint,
} from "../../elements";
import { type AccidentalState, soundingAlteration, startingAccidentals } from "../../sounding-pitch";
import {
  type AccidentalReach,
  accidentalFor,
  letterOf,
  type Signature,
  sameSignature,
  soundingSignature,
} from "../../transpose/spelling";

export type WrittenPitch = PitchRecord | GraceRecord;

/** Signs that are drawn though none is written. */
export type AddedSigns = ReadonlyMap<WrittenPitch, AccidentalName>;

/** The pitch with the sign that it is drawn with. */
export function asDrawn<Pitch extends WrittenPitch>(
  written: Pitch,
  added: AddedSigns,
): Omit<Pitch, "accidental"> & { accidental?: AccidentalName | undefined } {
  if (written.drumHead) return { ...written, accidental: undefined };
  const sign = added.get(written);
  return sign ? { ...written, accidental: sign } : written;
}

/** Times that are equal in music may differ in their last digits. */
const TICKS = 1e6;

interface SoundingNote {
  written: WrittenPitch;
  /** Semitones that it sounds above its letter. */
  alteration: number;
  /** Its tie, or the tune's drum map, tells how it sounds. */
  isKnown: boolean;
}

/** What the voices begin together, in reading order. */
interface Moment {
  tick: number;
  endsMeasure: boolean;
  /** In front of the bar line. */
  lastGraces: SoundingNote[];
  key?: Signature;
  graceNotes: SoundingNote[];
  notes: SoundingNote[];
}

/** A tie from a chord that has the step twice, such as F and F sharp, doesn't tell which one is held. */
type HeldNote = Pick<SoundingNote, "alteration" | "isKnown">;

interface VoiceState extends AccidentalState {
  /** The notes that are tied to the next one, by step. */
  tied: Map<number, HeldNote>;
}

/** Finds the notes of a staff that would be misread as they are written. `key` is the one that its line begins with. */
export function findAddedSigns(
  key: KeyRecord,
  { voices, start = [] }: Pick<StaffRecord, "voices" | "start">,
): AddedSigns {
  const reader = new StaffReader();
  const before = start.map(({ measure }) => measure);
  reader.read(key, before);
  return reader.read(key, voices);
}

class StaffReader {
  private readonly voices: VoiceState[] = [];
  /** What readers go by: the key, and the last sign at each step in the measure. NaN where two stand side by side. */
  private key: Signature = [];
  private readonly signs = new Map<number, number>();

  read(key: KeyRecord, voices: readonly Voice[]): AddedSigns {
    const added = new Map<WrittenPitch, AccidentalName>();
    this.key = soundingSignature(key);
    const moments = new Map<number, Moment>();
    for (const [number, voice] of voices.entries()) {
      this.voices[number] ??= { ...startingAccidentals(), tied: new Map() };
      this.voices[number].key = this.key;
      addMoments(moments, withoutHint(voice), this.voices[number]);
    }
    for (const moment of [...moments.values()].sort((a, b) => a.tick - b.tick)) {
      for (const note of moment.lastGraces) this.readUnison([note], added);
      if (moment.endsMeasure) this.signs.clear();
      this.key = moment.key ?? this.key;
      for (const note of moment.graceNotes) this.readUnison([note], added);
      for (const unison of unisonsOf(moment.notes)) this.readUnison(unison, added);
    }
    return added;
  }

  /** In unison either all notes have a sign or none, so that voices with the same sound can share one head. */
  private readUnison(notes: readonly SoundingNote[], added: Map<WrittenPitch, AccidentalName>): void {
    const [first] = notes;
    if (!first) return;
    const soundAlike = notes.every(({ alteration }) => alteration === first.alteration);
    const isSigned = notes.some(({ written }) => written.accidental);
    if (soundAlike && !isSigned && !notes.some((note) => this.isMisread(note))) return;
    for (const { written, alteration } of notes) {
      const sign = written.accidental ? undefined : accidentalFor(alteration);
      if (sign) added.set(written, sign);
    }
    this.signs.set(first.written.pitch, soundAlike ? first.alteration : Number.NaN);
  }

  private isMisread({ written: { pitch }, alteration, isKnown }: SoundingNote): boolean {
    return !isKnown && (this.signs.get(pitch) ?? this.key[letterOf(pitch)]) !== alteration;
  }
}

function addMoments(moments: Map<number, Moment>, voice: Voice, state: VoiceState): void {
  for (const { element, time } of timeElements(voice).timed) {
    const tick = Math.round(time * TICKS);
    const none = { endsMeasure: false, lastGraces: [], graceNotes: [], notes: [] };
    const moment = moments.get(tick) ?? { tick, ...none };
    moments.set(tick, moment);
    if (element.el_type === "bar") {
      moment.endsMeasure = true;
      for (const grace of element.gracenotes ?? []) moment.lastGraces.push(soundingNote(grace, state));
      state.bar.clear();
    } else if (element.el_type === "key" || element.el_type === "keySignature") {
      const key = soundingSignature(element);
      if (!sameSignature(key, state.key)) state.bar.clear();
      state.key = key;
      moment.key = key;
    } else if (isNote(element)) {
      const { accidentalReach, pitches = [] } = element;
      for (const grace of gracesAt(element))
        moment.graceNotes.push(soundingNote(grace, state, accidentalReach));
      moment.notes.push(...soundingChord(pitches, state, accidentalReach));
    }
  }
}

function soundingNote(
  written: WrittenPitch,
  state: VoiceState,
  reach: AccidentalReach = "pitch",
): SoundingNote {
  const alteration = soundingAlteration(written, state, reach);
  return { written, alteration, isKnown: written.midipitch !== undefined };
}

/** Two heads on one line that sound alike need one sign, so only the first of them counts. */
function soundingChord(
  pitches: readonly PitchRecord[],
  state: VoiceState,
  reach: AccidentalReach | undefined,
): Iterable<SoundingNote> {
  const steps = pitches.map(({ pitch }) => pitch);
  const isTwice = (step: number) => steps.indexOf(step) !== steps.lastIndexOf(step);
  const notes = pitches.map((written) => {
    const note = soundingNote(written, state, reach);
    if (!written.endTie || isTwice(written.pitch)) return note;
    const { alteration = note.alteration, isKnown = true } = state.tied.get(written.pitch) ?? {};
    return { written, alteration: written.accidental ? note.alteration : alteration, isKnown };
  });
  state.tied.clear();
  for (const { written, alteration } of notes)
    if (written.startTie) state.tied.set(written.pitch, { alteration, isKnown: !isTwice(written.pitch) });
  return new Map(
    notes.toReversed().map((note) => [`${note.written.pitch} ${note.alteration}`, note]),
  ).values();
}

function unisonsOf(notes: readonly SoundingNote[]): Iterable<SoundingNote[]> {
  const unisons = new Map<number, SoundingNote[]>();
  for (const note of notes) {
    const { pitch } = note.written;
    const unison = unisons.get(pitch);
    if (unison) unison.push(note);
    else unisons.set(pitch, [note]);
  }
  return unisons.values();
}
