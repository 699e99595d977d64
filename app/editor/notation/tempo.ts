/** The one place that turns a tempo record into a beat and a tempo. Lengths are whole notes. */
import type { TempoRecord } from "./elements";

/** The length that a tempo mark counts: all its written lengths together, or the tune's own beat. */
function tempoBeat(tempo: TempoRecord, tuneBeat: number): number {
  const written = (tempo.duration ?? []).reduce((total, length) => total + length, 0);
  return written > 0 ? written : tuneBeat;
}

/** Notes of length `unit` per minute; none for a mark that gives no number, such as "rit.". */
export function tempoIn(unit: number, tempo: TempoRecord, tuneBeat: number): number | undefined {
  const count = (tempo.bpm ?? 0) * (tempoBeat(tempo, tuneBeat) / unit);
  return count > 0 && Number.isFinite(count) ? count : undefined;
}
