/** The drums that `%%percmap` names for the notes of drum voices, whatever plays them. */
import { isMusicLine } from "../elements";
import type { ParsedTune } from "../tune-record";
import { behind, firstInstrument, type Instrument, underClef } from "./instrument";
import { PERCUSSION, playbackSettings } from "./midi-settings";
import { voicesOf } from "./sequence";

/** Changes the tune in place. */
export function nameDrums(tune: ParsedTune): void {
  const { percmap = {} } = tune.formatting;
  const drums = new Map(Object.entries(percmap));
  if (drums.size === 0) return;
  const settings = playbackSettings(tune, {});
  const instruments: Instrument[] = [];
  for (const { staff: staves } of tune.lines.filter(isMusicLine)) {
    for (const [number, { staff, music }] of voicesOf(staves).entries()) {
      // A voice goes on with the instrument that its previous line ended with. Voices are matched
      // across lines by their number; where a number is new, the settings and the clef decide.
      let instrument = underClef(instruments[number] ?? firstInstrument(settings, staff.clef), staff.clef);
      for (const element of music) {
        // Applied before the check, so that a change standing among the notes counts for those
        // behind it.
        instrument = behind(instrument, element);
        if (element.el_type !== "note" || instrument.program !== PERCUSSION) continue;
        for (const note of [...(element.pitches ?? []), ...(element.gracenotes ?? [])]) {
          const drum = drums.get(note.name);
          // Overwrites the pitch in the parsed note itself. `sequence` copies the notes into its
          // events, so a later call wouldn't reach streams already built.
          if (drum) note.midipitch = drum.sound;
        }
      }
      instruments[number] = instrument;
    }
  }
}
