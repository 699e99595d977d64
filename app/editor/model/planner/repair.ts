/** Mends what a patched text changed beside the edit: accidentals that reach on through a bar, shared volumes. */
import { buildABCModel } from "../from-abc/build-abc-model";
import type { ModelNote, MusicModel, Slot } from "../model-types";
import { type NoteToken, tokenForSegment } from "../note-tokens";
import { orderedEditNotes, samePlace } from "../played-music";
import { applyTextPatches, type TextPatch } from "../text-patches";
import { editedWrittenPitch } from "./interval";
import { EDIT_EPSILON } from "./timeline";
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

/** The written pitch of a note in one of its slots. Tied chords may differ in shape, so the step finds it. */
export function editedSegmentToken(source: string, note: ModelNote, slot: Slot): NoteToken {
  const pitches = slot.element?.pitches ?? [];
  const own = note.pitchOrdinal ?? 0;
  const isStep = (ordinal: number) => pitches[ordinal]?.pitch === note.diatonic;
  const ordinal = isStep(own) ? own : pitches.findIndex((_, index) => isStep(index));
  return tokenForSegment(source, slot, ordinal < 0 ? own : ordinal);
}

/** Writes the pitch in every slot that the note sounds through. `written` is the note as the text has it now. */
export function pitchPatches(source: string, written: ModelNote, wanted: ModelNote): TextPatch[] {
  return (written.segments ?? []).map((slot) => {
    const { start, pitchEnd } = editedSegmentToken(source, written, slot);
    return { start, end: pitchEnd, text: editedWrittenPitch(wanted, slot) };
  });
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
  for (const [index, note] of played.entries()) {
    const expected = wanted[index];
    if (!expected || !samePlace(expected, note)) return [];
    const isOffPitch = Math.abs(expected.midi - note.midi) > EDIT_EPSILON;
    const isOffVolume = Math.abs(expected.velocity - note.velocity) > SAME_VELOCITY;
    if (note.grace && (isOffPitch || isOffVolume)) {
      throw new Error("This edit would change an attached grace-note group. Source unchanged.");
    }
    if (isOffPitch) patches.push(...pitchPatches(candidate, note, expected));
    const [slot] = note.segments ?? [];
    if (slot && isOffVolume) patches.push(volumePatch(candidate, slot, expected.velocity));
  }
  return patches;
}
