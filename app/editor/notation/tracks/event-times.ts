/** Gives the events of a voice their times, and joins tied notes. */
import type { StreamEvent, VoiceStream } from "../sequence/stream";

/** Times are counted in whole numbers, so that voices never drift apart. */
const MILLION = 1_000_000;

export interface TimedEvent<Event extends StreamEvent = StreamEvent> {
  event: Event;
  /** Whole notes at the reference tempo. */
  start: number;
  end: number;
  /** Whole notes from the start of the voice, whatever the tempo. */
  position: number;
  /** How much longer than written the music lasts here. */
  factor: number;
  /** Whole notes of each pitch, tied ones included; 0 for a pitch that goes on from an earlier event. */
  lengths: number[];
}

interface OpenTie {
  lengths: number[];
  index: number;
  /** Where the next note has to begin. */
  end: number;
}

export function isTempo(tempo: number | undefined): tempo is number {
  return tempo !== undefined && tempo > 0 && Number.isFinite(tempo);
}

export function timeEvents(voice: VoiceStream, referenceTempo: number): TimedEvent[] {
  const ties = new Map<number, OpenTie>();
  let time = 0;
  let written = 0;
  let factor = 1;
  return voice.map((event) => {
    if (event.el_type === "tempo") factor = isTempo(event.qpm) ? referenceTempo / event.qpm : 1;
    const start = time;
    const position = written / MILLION;
    const lengths: number[] = [];
    if (event.el_type === "note") {
      time += Math.round(event.duration * factor * MILLION);
      written += Math.round(event.duration * MILLION);
      for (const [index, { pitch, startTie, endTie }] of (event.pitches ?? []).entries()) {
        const tie = ties.get(pitch);
        const goesOn = endTie && tie?.end === start;
        lengths.push(goesOn ? 0 : event.duration);
        if (goesOn) tie.lengths[tie.index] = (tie.lengths[tie.index] ?? 0) + event.duration;
        if (startTie) ties.set(pitch, goesOn ? { ...tie, end: time } : { lengths, index, end: time });
      }
    }
    return { event, start: start / MILLION, end: time / MILLION, position, factor, lengths };
  });
}
