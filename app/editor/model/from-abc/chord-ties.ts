/** Completes the ties between chords whose members come and go. */
import { isMusicLine, isNote } from "../../notation/elements";
import type { ParsedTune } from "../../notation/tune-record";

/** Changes the tune in place: a pitch whose step was tied by the voice's last note ends that tie. */
export function normalizeWrittenChordTies(tune: ParsedTune): ParsedTune {
  const openTies = new Map<string, Set<number>>();
  for (const line of tune.lines) {
    if (!isMusicLine(line)) continue;
    for (const [staff, { voices }] of line.staff.entries()) {
      for (const [voice, elements] of voices.entries()) {
        const place = `${staff}:${voice}`;
        let open = openTies.get(place) ?? new Set<number>();
        for (const element of elements) {
          if (!isNote(element) || element.rest?.type === "spacer") continue;
          const pitches = element.pitches ?? [];
          for (const pitch of pitches) if (open.has(pitch.pitch)) pitch.endTie = true;
          open = new Set(pitches.filter((pitch) => pitch.startTie).map((pitch) => pitch.pitch));
        }
        openTies.set(place, open);
      }
    }
  }
  return tune;
}
