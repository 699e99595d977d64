/** Reads the arguments of `%%MIDI`. */

export interface MidiCommand {
  cmd: string;
  /** Numbers where numeric; patterns of drums and chords stay texts. */
  params: (number | string)[];
}

export function midiCommand(text: string): MidiCommand | undefined {
  const [cmd, ...written] = text.trim().split(/\s+/);
  if (!cmd) return undefined;
  const params = written.map((argument) => {
    // "octave=-1" behind an accompaniment's program is the shift alone.
    const value = argument.replace(/^octave=/, "");
    return /^[-+]?\d+(\.\d+)?$/.test(value) ? Number(value) : argument;
  });
  return { cmd, params };
}

/** The drum map with one more note; none when the arguments aren't a note name and a pitch. */
export function addDrumNote(
  drummap: ReadonlyMap<string, number> | undefined,
  [note, pitch]: MidiCommand["params"],
): ReadonlyMap<string, number> | undefined {
  const isNote = typeof note === "string" && /^[_^=]*[A-Ga-g][,']*$/.test(note);
  if (!isNote || typeof pitch !== "number" || !(pitch >= 0 && pitch <= 127)) return undefined;
  return new Map([...(drummap ?? []), [note, pitch]]);
}
