/** Notes that start together, and the keys of the computer that play them. */

/** Seconds within which notes count as simultaneous. */
export const SAME_TIME = 1e-6;

interface TimedNote {
  readonly time: number;
  readonly midi: number;
  readonly track: number;
}

/** Notes that start at one moment. */
export interface Row<Note> {
  readonly time: number;
  readonly notes: Note[];
}

/** By time; of all tracks, when none is given. */
export function groups<Note extends TimedNote>(notes: readonly Note[], track?: number): Row<Note>[] {
  const rows: Row<Note>[] = [];
  const chosen = track === undefined ? notes : notes.filter((note) => note.track === track);
  for (const note of chosen.toSorted((one, other) => one.time - other.time)) {
    const last = rows.at(-1);
    if (last && note.time - last.time <= SAME_TIME) last.notes.push(note);
    else rows.push({ time: note.time, notes: [note] });
  }
  return rows;
}

/** The pitches of a row, each once. */
export const required = ({ notes }: Row<Pick<TimedNote, "midi">>): number[] => [
  ...new Set(notes.map(({ midi }) => midi)),
];

/** Physical keys, whatever they type: two octaves from C up. */
export const keys: readonly string[] = [
  ...["KeyZ", "KeyS", "KeyX", "KeyD", "KeyC", "KeyV", "KeyG", "KeyB", "KeyH", "KeyN", "KeyJ", "KeyM"],
  ...["KeyQ", "Digit2", "KeyW", "Digit3", "KeyE", "KeyR"],
  ...["Digit5", "KeyT", "Digit6", "KeyY", "Digit7", "KeyU"],
];

/** The MIDI pitch of a physical key; nothing for a key that plays none. */
export function pitch(code: string, octave: number): number | undefined {
  const place = keys.indexOf(code);
  return place < 0 ? undefined : 12 * (octave + 1) + place;
}
