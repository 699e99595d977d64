/** Drawn note heads that sound when they are pressed. */
import type { MusicNote } from "./music";
import { noteName } from "./page";

/**
 * Holds the heads weakly: when a page of the score is dropped, its heads and their entries can go
 * without being unbound.
 */
const notes = new WeakMap<Element, MusicNote>();

export function bindAuditionTarget(head: SVGElement, note: MusicNote): void {
  notes.set(head, note);
  head.classList.add("audition-note");
  head.setAttribute("tabindex", "0");
  head.setAttribute("role", "button");
  head.setAttribute("aria-label", noteName(note.midi));
}

export const targetNote = (head: Element): MusicNote | undefined => notes.get(head);
