/** Takes from the tune what can sound in one role: a line of single notes, and the chords above it. */
import type { MusicModel, Slot, Track } from "../../model/model-types";
import { isChordSymbol, plainText } from "../../notation/elements";
import { chordTranspose, fail, near, type Role } from "./dialect";
import type { PlannedChord, PlannedNote } from "./native-reader";

/** Quarter notes of the tune. What comes out of it counts from its start. */
export interface Passage {
  readonly start: number;
  readonly end: number;
}

/** What was left out or cut. */
export interface MelodyLosses {
  selectedNotes: number;
  discardedNotes: number;
  shortenedNotes: number;
  clippedNotes: number;
  expandedSlots: number;
}

/**
 * What happens to notes that sound together: refused, or thinned to one by pitch.
 */
type Reduction = "strict" | "highest" | "lowest";

/** Beats that sums of many lengths may be off. */
const TOUCHING = 1e-8;
/**
 * Wider than `TOUCHING`: overlaps and cuts up to this size count as rounding, and are neither
 * refused nor reported.
 */
const ROUNDING = 1e-7;
const NOTES_PER_TURN = 256;

/**
 * Merely touching the passage isn't enough: what ends at its start or begins at its end stays
 * outside. Measures are chosen by the same test as notes.
 */
export const reachesInto = ({ beat, endBeat }: { beat: number; endBeat: number }, { start, end }: Passage) =>
  beat < end - TOUCHING && endBeat > start + TOUCHING;

/** `rest` gives the page its turn. */
export async function chooseMelody(
  model: MusicModel,
  { role, track: index, reduction }: { role: Role; track: number | null; reduction: Reduction },
  passage: Passage,
  losses: MelodyLosses,
  rest: (done: number, total: number) => Promise<void>,
): Promise<PlannedNote[]> {
  // A role without a track is silent, which is no failure.
  if (index === null) return [];
  const track = model.tracks.find((track) => track.index === index) ?? fail("voice", { index });
  if (track.isDrums) fail("drums", { index });
  const notes = selectNotes(model, track, passage, losses);
  const kept: PlannedNote[] = [];
  for (let next = 0; next < notes.length; ) {
    const { beat = 0 } = notes[next] ?? {};
    const first = next;
    // Gathers one attack: all notes that start with the one at `first`. They are sorted by start,
    // so they lie side by side.
    while (notes[next] && near(notes[next]?.beat ?? 0, beat)) next += 1;
    if (reduction === "strict" && next - first > 1) fail("polyphony", { role, beat });
    const attack = notes.slice(first, next).sort((one, other) => one.midi - other.midi);
    // After the sort by pitch the last is the highest. Under "strict" there is just one to take.
    const chosen = attack.at(reduction === "highest" ? -1 : 0);
    const previous = kept.at(-1);
    // A new attack ends the note still sounding, whatever their pitches. With notes from 0 to 4
    // and from 2 to 3, the first is cut to end at 2.
    if (previous && previous.endBeat > beat + ROUNDING) {
      if (reduction === "strict") fail("polyphony", { role, beat });
      kept[kept.length - 1] = { ...previous, endBeat: beat };
      losses.shortenedNotes += 1;
    }
    if (chosen) kept.push(chosen);
    // All of the attack but the chosen one: a chord of three adds 2.
    losses.discardedNotes += next - first - 1;
    // True when this attack crossed a multiple of 256. Comparing quotients works even if a chord
    // jumps over it, as from 255 to 257.
    if (Math.floor(first / NOTES_PER_TURN) !== Math.floor(next / NOTES_PER_TURN)) {
      await rest(next, notes.length);
    }
  }
  losses.expandedSlots += repeatedSlots(track, passage);
  return kept;
}

/** By start and pitch. */
function selectNotes(
  { notes }: MusicModel,
  { index: track }: Track,
  passage: Passage,
  losses: MelodyLosses,
): PlannedNote[] {
  const { start, end } = passage;
  const selected = notes.filter((note) => note.track === track && reachesInto(note, passage));
  losses.selectedNotes += selected.length;
  return selected
    .map(({ beat, endBeat, midi }, index) => {
      const isSound = Number.isInteger(midi) && midi >= 0 && midi <= 127 && endBeat > beat;
      // The difference also catches an infinite end, which passes the comparison before it.
      if (!isSound || !Number.isFinite(endBeat - beat)) fail("pitch", { index });
      // A note cut at both ends counts once.
      if (beat < start - ROUNDING || endBeat > end + ROUNDING) losses.clippedNotes += 1;
      return { beat: Math.max(beat, start) - start, endBeat: Math.min(endBeat, end) - start, midi };
    })
    .sort((one, other) => one.beat - other.beat || one.midi - other.midi);
}

/** Soundings of written notes and rests beyond their first. */
function repeatedSlots({ slots = [] }: Track, { start, end }: Passage): number {
  // Slots with the same `start` and `end` are one written element sounding again. Four elements
  // played twice give 8 - 4 = 4.
  const sounding = slots.filter(({ beat, endBeat }) => beat < end && endBeat > start);
  return sounding.length - new Set(sounding.map((slot) => `${slot.start}:${slot.end}`)).size;
}

/** The chord symbols of a track, beginning with the one in force at the start. */
export function chooseChords(
  model: MusicModel,
  index: number | null,
  { start, end }: Passage,
): PlannedChord[] {
  const track = model.tracks.find((track) => track.index === index);
  if (!track || track.isDrums) return fail("voice", { index: index ?? undefined });
  const changes: PlannedChord[] = [];
  // The whole track is searched, not just the passage, since the chord in force at the start may
  // be written long before it.
  const written = (track.slots ?? []).flatMap(chordsOf).sort((one, other) => one.beat - other.beat);
  for (const change of written) {
    const last = changes.at(-1);
    if (!last || !near(last.beat, change.beat)) changes.push(change);
    else if (last.name !== change.name) fail("chordConflict", { beat: change.beat - start });
  }
  // The last change up to the start moves to 0, and later ones are counted from there. With the
  // start at 8, changes at 4, 8 and 10 become 0, with the chord of 8, and 2.
  const inForce = changes.findLast(({ beat }) => beat < start + ROUNDING);
  const kept = changes
    .filter(({ beat }) => beat > start + ROUNDING && beat < end - ROUNDING)
    .map(({ beat, name }) => ({ beat: beat - start, name }));
  return inForce ? [{ beat: 0, name: inForce.name }, ...kept] : kept;
}

/**
 * A slot without an element or chords gives nothing. Each name is transposed by the amount of its
 * own slot.
 */
const chordsOf = ({ beat, transpose, element }: Slot): PlannedChord[] =>
  (element?.chord ?? [])
    .filter(isChordSymbol)
    .map(({ name }) => ({ beat, name: chordTranspose(plainText(name), transpose) }));
