/** The notes that the diagrams show now. */
import { activeNotes, type MusicNote } from "../player/music";
import { currentRow, lesson, player, selectedTracks } from "../player/state";

export const auditionNotes = (): MusicNote[] =>
  Array.from(player.auditions.values()).flatMap(({ note, startedAt }) =>
    startedAt === undefined ? [] : note,
  );

/** A note that the student asked for comes before what plays, and that before what is to be played next. */
export function displayNotes(): readonly MusicNote[] {
  const { playing, pulse, position, options } = player;
  const auditioned = auditionNotes();
  if (auditioned.length > 0) return auditioned;
  const tracks = selectedTracks();
  if (pulse) {
    const time = pulse.origin + (performance.now() - pulse.started) / 1000;
    return pulse.notes.filter(
      (note) => tracks.includes(note.track) && note.time <= time && note.time + note.duration > time,
    );
  }
  if (playing) return activeNotes(lesson.sounding.notesOf, tracks, position);
  if (options.mode === "play") return [];
  return currentRow()?.notes.filter(({ track }) => tracks.includes(track)) ?? [];
}
