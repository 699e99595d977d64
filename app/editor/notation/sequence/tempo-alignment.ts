/** Brings a tempo mark of one voice to all voices, on every pass of a repeat. */
import type { VoiceStream } from "./stream";

export interface TempoMark {
  /** Whole notes from the start, as written. */
  at: number;
  qpm: number;
}

/** Written positions of two voices may differ by the rounding of their sums. */
const TOLERANCE = 1e-6;

/** Gives every note the tempo that the marks have in force where it is written. `marks` begin at 0. */
export function alignTempos(stream: VoiceStream, marks: readonly TempoMark[]): VoiceStream {
  if (marks.length < 2) return stream;
  const sorted = [...marks].sort((one, other) => one.at - other.at);
  const aligned: VoiceStream = [];
  let place = 0;
  let current = sorted[0]?.qpm;
  for (const event of stream) {
    if (event.el_type === "note") {
      const reached = event.timing + TOLERANCE;
      while (place + 1 < sorted.length && (sorted[place + 1]?.at ?? 0) <= reached) place++;
      while (place > 0 && (sorted[place]?.at ?? 0) > reached) place--;
      const qpm = sorted[place]?.qpm;
      if (qpm !== undefined && qpm !== current) aligned.push({ el_type: "tempo", qpm, timing: event.timing });
      current = qpm;
    }
    aligned.push(event);
  }
  return aligned;
}
