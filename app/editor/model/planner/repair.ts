/** Mends what a patched text changed beside the edit: accidentals that reach on through a bar, shared volumes. */
import { Refusal } from "../../languages/refusal";
import { buildABCModel } from "../from-abc/build-abc-model";
import type { ModelNote, MusicModel } from "../model-types";
import { orderedEditNotes, samePlace } from "../played-music";
import { applyTextPatches, type TextPatch } from "../text-patches";
import { tuneSource } from "../tune-source";
import { pitchPatches } from "./signs";
import { EDIT_EPSILON } from "./timeline";
import { SAME_VELOCITY, volumePatch } from "./volume";

/**
 * Bounds the loop below: differences left after the third pass stay in the text, and the caller's
 * own comparison decides on them.
 */
const MOST_PASSES = 3;

/** An edited text and its model. */
export interface EditedText {
  candidate: string;
  after: MusicModel;
}

export function patchText({ candidate, after }: EditedText, patches: readonly TextPatch[]): EditedText {
  // Without patches the model still fits the text, so it isn't built again.
  if (patches.length === 0) return { candidate, after };
  const patched = applyTextPatches(candidate, patches);
  return { candidate: patched, after: buildABCModel(patched, after.index) };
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
    // Positions and notes come from the latest text and model, as each pass moves the text and a
    // new sign can change later notes of its bar.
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
  // Notes are paired by their order alone, so a differing count would pair the wrong ones. An
  // empty answer also ends the passes.
  if (played.length !== wanted.length || after.tracks.length !== trackCount) return [];
  const patches: TextPatch[] = [];
  const offPitch = new Map<ModelNote, ModelNote>();
  for (const [index, note] of played.entries()) {
    const expected = wanted[index];
    // Drops the patches gathered so far too: one misplaced note makes the other pairs doubtful.
    if (!expected || !samePlace(expected, note)) return [];
    const isOffPitch = Math.abs(expected.midi - note.midi) > EDIT_EPSILON;
    const isOffVolume = Math.abs(expected.velocity - note.velocity) > SAME_VELOCITY;
    if (note.grace && (isOffPitch || isOffVolume)) {
      throw new Refusal("This edit would change an attached grace-note group. Source unchanged.");
    }
    // If a sharp written earlier makes an F play 66 where 65 is wanted, this pair has pitchPatches
    // write that F anew with the sign it needs.
    if (isOffPitch) offPitch.set(note, expected);
    // A tied note has several segments; its volume is set at the first, where it begins.
    const [slot] = note.segments ?? [];
    if (slot && isOffVolume) patches.push(volumePatch(after, slot, expected.velocity));
  }
  return [...patches, ...pitchPatches(tuneSource(candidate, after.index), after, offPitch)];
}
