/** Mends what a patched text changed beside the edit: accidentals that reach on through a bar, shared volumes. */
import { annotationSourceId, buildABCModel } from "../from-abc/build-abc-model";
import type { ModelNote, MusicModel, Slot } from "../model-types";
import { tokenForSegment } from "../note-tokens";
import { orderedEditNotes, samePlace } from "../played-music";
import { applyTextPatches, type TextPatch } from "../text-patches";
import { type TuneSource, tuneSource } from "../tune-source";
import { editedWrittenPitch, SignsInForce } from "./signs";
import { EDIT_EPSILON, isSame } from "./timeline";
import { SAME_VELOCITY, volumePatch } from "./volume";

const MOST_PASSES = 3;

/** An edited text and its model. */
export interface EditedText {
  candidate: string;
  after: MusicModel;
}

export function patchText({ candidate, after }: EditedText, patches: readonly TextPatch[]): EditedText {
  if (patches.length === 0) return { candidate, after };
  const patched = applyTextPatches(candidate, patches);
  return { candidate: patched, after: buildABCModel(patched, after.index) };
}

/**
 * Gives notes the pitches that `wanted` has for them. All others in their bars go on sounding as they do, though a sign
 * may come or go in front of them.
 */
export function pitchPatches(
  source: TuneSource,
  { notes, tracks }: MusicModel,
  wanted: ReadonlyMap<ModelNote, ModelNote>,
): TextPatch[] {
  const barOf = ({ track, bar }: Slot) => `${track}:${bar}`;
  const bars = new Set([...wanted.keys()].flatMap(({ segments = [] }) => segments.map(barOf)));
  const written = writtenPitches(
    notes.filter(({ segments }) => segments?.some((slot) => bars.has(barOf(slot)))),
  );
  const patches: TextPatch[] = [];
  /** What plays again is written once. */
  const read = new Set<number | undefined>();
  for (const { slots = [] } of tracks) {
    const signs = new SignsInForce(source);
    for (const slot of slots) {
      if (!bars.has(barOf(slot)) || read.has(slot.start)) continue;
      read.add(slot.start);
      signs.enter(slot);
      for (const grace of slot.element?.gracenotes ?? []) signs.read(grace, slot);
      for (const [ordinal, pitch] of (slot.element?.pitches ?? []).entries()) {
        const own = written.get(ownPlace(slot, ordinal));
        const note = own ?? written.get(heldPlace(slot, pitch.pitch));
        let change = note && wanted.get(note);
        if (!change) {
          const sounding = signs.read(pitch, slot);
          // A held note sounds as it began.
          if (own && !isSame(sounding, own.midi)) change = own;
        }
        if (!change) continue;
        const { start, pitchEnd } = tokenForSegment(source.abc, slot, ordinal);
        const text = editedWrittenPitch(change, slot, signs, !own);
        patches.push({ start, end: pitchEnd, text });
      }
    }
  }
  return patches;
}

const ownPlace = ({ start = 0, end = 0 }: Slot, ordinal: number) => annotationSourceId(start, end, ordinal);
const heldPlace = ({ start, end }: Slot, step: number | undefined) => `${start}:${end}:held ${step}`;

/** The notes by the written pitches that they sound through: their own, and those that are tied to them. */
function writtenPitches(notes: readonly ModelNote[]): ReadonlyMap<string, ModelNote> {
  const written = new Map<string, ModelNote>();
  for (const note of notes) {
    const [first, ...held] = note.segments ?? [];
    if (first && !note.grace) written.set(ownPlace(first, note.pitchOrdinal ?? 0), note);
    for (const slot of held) written.set(heldPlace(slot, note.diatonic), note);
  }
  return written;
}

/** Gives up where notes are missing or out of place: the final comparison refuses such a text. */
export function repairEditedContext(
  edited: EditedText,
  expected: readonly ModelNote[],
  trackCount: number,
): EditedText {
  const wanted = orderedEditNotes(expected);
  let repaired = edited;
  for (let pass = 0; pass < MOST_PASSES; pass++) {
    const patches = contextPatches(repaired, wanted, trackCount);
    if (patches.length === 0) break;
    repaired = patchText(repaired, patches);
  }
  return repaired;
}

function contextPatches(
  { candidate, after }: EditedText,
  wanted: readonly ModelNote[],
  trackCount: number,
): TextPatch[] {
  const played = orderedEditNotes(after.notes);
  if (played.length !== wanted.length || after.tracks.length !== trackCount) return [];
  const patches: TextPatch[] = [];
  const offPitch = new Map<ModelNote, ModelNote>();
  for (const [index, note] of played.entries()) {
    const expected = wanted[index];
    if (!expected || !samePlace(expected, note)) return [];
    const isOffPitch = Math.abs(expected.midi - note.midi) > EDIT_EPSILON;
    const isOffVolume = Math.abs(expected.velocity - note.velocity) > SAME_VELOCITY;
    if (note.grace && (isOffPitch || isOffVolume)) {
      throw new Error("This edit would change an attached grace-note group. Source unchanged.");
    }
    if (isOffPitch) offPitch.set(note, expected);
    const [slot] = note.segments ?? [];
    if (slot && isOffVolume) patches.push(volumePatch(candidate, slot, expected.velocity));
  }
  return [...patches, ...pitchPatches(tuneSource(candidate, after.index), after, offPitch)];
}
