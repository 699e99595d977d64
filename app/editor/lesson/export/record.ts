/** Makes the lesson of a tune: everything that its player knows, as plain data. */
import { Refusal } from "../../languages/refusal";
import { leadingVoice } from "../../model/leading-voice";
import type { ModelNote, MusicModel, Slot } from "../../model/model-types";
import { beatToTime } from "../../model/tempo-map";
import { collectAstElements } from "../../model/tune-source";
import { isNote } from "../../notation/elements";
import type { LessonData, LessonDefaults, LessonNote, LessonSlot, ScoreKey } from "../types";

interface LessonSettings
  extends Pick<LessonData, "annotations" | "soundbank" | "soundSettings" | "credits" | "notation"> {
  /** Lesson seconds for one second of the model. */
  scale: number;
  /**
   * Both are left out because lessonRecord derives them from the model.
   */
  defaults: Omit<LessonDefaults, "voice" | "loop-end">;
}

/**
 * Offsets in the source, such as "12:15". The score drawing builds its geometry keys in the same
 * form, so the two must change together. A missing start gives a key that writtenKeys never holds.
 */
const keyOf = (start: number | undefined, end: number | undefined): ScoreKey => `${start}:${end}`;

/** Music behind "&" has a track of its own in the model. In a lesson it belongs to its voice, under the first one. */
function voiceTracks({ tracks }: MusicModel): (track: number) => number {
  // Of several tracks with one voiceId, the last entry put into the Map wins. Reversing the list
  // makes that the first track.
  const firstOf = new Map(tracks.toReversed().map(({ voiceId, index }) => [voiceId, index]));
  const voiceOf = new Map(tracks.map(({ voiceId, index }) => [index, firstOf.get(voiceId)]));
  // A number that belongs to no track comes back unchanged.
  return (track) => voiceOf.get(track) ?? track;
}

/** Throws when a note stands nowhere on the score: the student couldn't be shown it. */
export function lessonNotes(model: MusicModel, scale: number): LessonNote[] {
  const written = writtenKeys(model);
  const voiceTrack = voiceTracks(model);
  return model.notes.map((note) => {
    // This replaces the model's track, so the notes of an overlay count as their voice's from here
    // on.
    const lessonNote = { ...toLessonNote(note, scale), track: voiceTrack(note.track) };
    if (!written.has(lessonNote.key)) {
      throw new Refusal(
        "Some notes cannot be located on the score. Please simplify unsupported notation before exporting a lesson.",
      );
    }
    return lessonNote;
  });
}

/**
 * Multiplies every time and length by the scale, those of ornaments included: at 0.5, a trill of
 * four seconds lasts two. The gate stays as it is, and is 1 when the note has none.
 */
function toLessonNote(note: ModelNote, scale: number): LessonNote {
  const { time, duration, midi, track, program, velocity, gate = 1, isDrums = false, ornaments } = note;
  return {
    time: time * scale,
    duration: duration * scale,
    midi,
    track,
    key: keyOf(note.sourceStart, note.sourceEnd),
    scoreKeys: (note.segments ?? []).map(({ start, end }) => keyOf(start, end)),
    program,
    velocity,
    gate,
    isDrums,
    ornamentScale: scale,
    ...(ornaments && {
      ornaments: ornaments.map((span) => ({
        ...span,
        offset: span.offset * scale,
        duration: span.duration * scale,
      })),
    }),
  };
}

export function lessonRecord(
  model: MusicModel,
  notes: readonly LessonNote[],
  { scale, defaults, ...settings }: LessonSettings,
): LessonData {
  // Relies on lessonNotes having moved overlay notes to their voice. The overlay's own track then
  // has no notes and drops out here, as does a voice that only rests.
  const playing = new Set(notes.map(({ track }) => track));
  const tracks = model.tracks
    .filter(({ index }) => playing.has(index))
    .map(({ index, voiceId, name, isDrums, program }) => ({ index, voiceId, name, isDrums, program }));
  const duration = model.duration * scale;
  return {
    annotations: settings.annotations,
    title: model.title,
    abc: model.abc ?? "",
    duration,
    tracks,
    notes,
    slots: slotsOf(model, notes, scale),
    notation: settings.notation,
    geometry: {},
    soundbank: settings.soundbank,
    soundSettings: settings.soundSettings,
    credits: settings.credits,
    defaults: { ...defaults, voice: leadingVoice(model.tracks)?.voiceId ?? "", "loop-end": duration },
  };
}

/**
 * Rests are among the keys, too, which lets slotsOf keep them. Without a syntax tree the set is
 * empty, and lessonNotes refuses the first note.
 */
function writtenKeys({ ast }: MusicModel): ReadonlySet<ScoreKey> {
  const keys = new Set<ScoreKey>();
  for (const { el } of ast ? collectAstElements(ast) : []) {
    if (isNote(el) && el.startChar !== undefined) keys.add(keyOf(el.startChar, el.endChar));
  }
  return keys;
}

/** Rests are followed, too. */
function slotsOf(model: MusicModel, notes: readonly LessonNote[], scale: number): LessonSlot[] {
  const written = writtenKeys(model);
  const timeOf = (beat: number) => beatToTime(beat, model.tempoMap) * scale;
  const slots: LessonSlot[] = [];
  const add = (track: number, { start, end, beat, endBeat }: Slot) => {
    const key = keyOf(start, end);
    // A slot that the score can't show, or one without a finite beat, is left out silently; for
    // notes, lessonNotes throws instead.
    if (!written.has(key) || !Number.isFinite(beat)) return;
    slots.push({ track, time: timeOf(beat), end: timeOf(endBeat), key });
  };
  const voiceTrack = voiceTracks(model);
  for (const { index, slots: own = [] } of model.tracks) for (const slot of own) add(voiceTrack(index), slot);
  // Notes are matched with the model's by position, so the list must keep the order of
  // model.notes. Each adds a slot for its whole length and one for each segment: a tied C2- C at
  // scale 0.5 gives 0 to 1.5, then 0 to 1 and 1 to 1.5.
  for (const [place, { track, time, duration, key }] of notes.entries()) {
    slots.push({ track, time, end: time + duration, key });
    for (const slot of model.notes[place]?.segments ?? []) add(track, slot);
  }
  // The sort is stable: at equal times the slots of tracks stay ahead of those of notes, and a
  // note's own slot ahead of its segments.
  return slots.sort((one, other) => one.time - other.time);
}
