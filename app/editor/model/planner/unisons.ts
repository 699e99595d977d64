/** Two notes of one pitch over each other in a voice: one hides the other, in every view. */
import { Refusal } from "../../languages/refusal";
import type { ModelNote } from "../model-types";
import { LONGEST_OVERLAP } from "../writer/moments";
import type { DesiredEdit } from "./desired-notes";
import { isSame, noteFinder } from "./timeline";

/** No note gets the pitch of another that sounds with it. Those that had one pitch before may go on together. */
export function refuseUnisons({ changes, desired }: DesiredEdit): void {
  const former = new Map<ModelNote, number>();
  for (const { old, desired: note } of changes) if (old && note) former.set(note, old.midi);
  const pitchOf = ({ track, midi }: ModelNote) => `${track}:${midi}`;
  const moved = [...former].filter(([note, midi]) => note.midi !== midi);
  const joined = new Map<string, ModelNote[]>(moved.map(([note]) => [pitchOf(note), []]));
  for (const note of desired) if (!note.grace) joined.get(pitchOf(note))?.push(note);
  const finders = new Map(Array.from(joined, ([pitch, notes]) => [pitch, noteFinder(notes)]));
  for (const [note, midi] of moved) {
    const sounding = finders.get(pitchOf(note))?.(note) ?? [];
    const isNew = (other: ModelNote) => other !== note && (former.get(other) ?? other.midi) !== midi;
    if (!sounding.some((other) => isNew(other) && isHidden(note, other))) continue;
    throw new Refusal(
      "Overlapping notes of the same pitch require separate voices; no note was overwritten.",
    );
  }
}

/** Players may hold a note a moment into the next one. */
function isHidden(one: ModelNote, other: ModelNote): boolean {
  const overlap = Math.min(one.endBeat, other.endBeat) - Math.max(one.beat, other.beat);
  return isSame(one.beat, other.beat) || overlap > LONGEST_OVERLAP;
}
