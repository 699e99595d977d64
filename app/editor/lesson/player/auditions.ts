/** Ends notes that the student asked to hear, and shows which of them sound. */
import { keys, pitch } from "../core/rows";
import { forgetPainting, updateInstruments } from "../instruments/panel";
import { auditionNotes } from "../instruments/shown-notes";
import { targetNote } from "./audition-targets";
import type { MusicNote } from "./music";
import { audioTime } from "./output";
import { part } from "./page";
import { player } from "./state";

/** Seconds that a click sounds at least. */
const SHORTEST = 0.18;
const SOUNDING = "audition-active";

/**
 * Ends one audition. A plain release under a `pointer-` id may be put off until the note has
 * lasted SHORTEST; any other id, and any immediate release, ends at once. An id that is no longer
 * in the map is ignored, so releasing twice does nothing.
 */
export function releaseAudition(id: string, immediate = false): void {
  const voice = player.auditions.get(id);
  if (!voice) return;
  clearTimeout(voice.releaseTimer);
  if (!immediate && id.startsWith("pointer-")) {
    // The note has no start time yet, so the wish is only recorded on its entry, which stays in
    // the map.
    if (voice.startedAt === undefined) {
      voice.releaseRequested = true;
      return;
    }
    // Started at 10.00 and released at 10.05, a note has 0.13 s left, so the timer runs about 132
    // ms and then asks again.
    const rest = voice.startedAt + SHORTEST - audioTime();
    if (rest > 0) {
      voice.releaseTimer = setTimeout(() => releaseAudition(id), rest * 1000 + 2);
      return;
    }
  }
  player.auditions.delete(id);
  clearTimeout(voice.endTimer);
  voice.release?.(immediate);
  refreshAudition();
}

export function clearAuditions(): void {
  // The ids are copied first because each release deletes its entry from the map.
  for (const id of [...player.auditions.keys()]) releaseAudition(id, true);
}

/**
 * Score heads and tablature cells match by pitch, key and track together, the keyboard by pitch
 * alone.
 */
export function refreshAudition(): void {
  const notes = auditionNotes();
  forgetPainting();
  updateInstruments();
  const isSounding = (note: Pick<MusicNote, "midi" | "key" | "track"> | undefined) =>
    notes.some(({ midi, key, track }) => midi === note?.midi && key === note.key && track === note.track);
  for (const head of part("score").querySelectorAll(".audition-note")) {
    head.classList.toggle(SOUNDING, isSounding(targetNote(head)));
  }
  for (const cell of part("lesson-tab").querySelectorAll<SVGElement>(".tab-note")) {
    cell.classList.toggle(SOUNDING, isSounding(cellNote(cell)));
  }
  const sounding = new Set(notes.map(({ midi }) => midi));
  for (const [place, key] of [...part("keyboard").children].entries()) {
    key.classList.toggle(SOUNDING, sounding.has(pitch(keys[place] ?? "", player.options.octave) ?? -1));
  }
}

/** What a cell of the tablature stands for. */
export const cellNote = ({ dataset }: SVGElement): Pick<MusicNote, "midi" | "key" | "track"> => ({
  midi: Number(dataset.midi),
  key: dataset.noteKey ?? "",
  track: Number(dataset.track),
});
