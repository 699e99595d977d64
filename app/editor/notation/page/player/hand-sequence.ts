/** A sequence of notes built by hand, for the synthesizer to play in place of a tune. */
import type { NoteTrack } from "../../tracks/track";

export class SynthSequence {
  readonly tracks: NoteTrack[] = [];
  /** Whole notes of the longest track. */
  totalDuration = 0;
  /** By track: the instrument and the start of its next note. */
  readonly currentInstrument: number[] = [];
  readonly starts: number[] = [];

  /** Answers with the number of the new track. */
  addTrack(): number {
    this.currentInstrument.push(0);
    this.starts.push(0);
    return this.tracks.push([]) - 1;
  }

  setInstrument(track: number, instrument: number): void {
    this.#track(track).push({ cmd: "program", channel: 0, instrument });
    this.currentInstrument[track] = instrument;
  }

  /** Behind the track's last note; `duration` in whole notes. */
  appendNote(track: number, pitch: number, duration: number, volume: number, cents = 0): void {
    const start = this.starts[track] ?? 0;
    const instrument = this.currentInstrument[track] ?? 0;
    this.#track(track).push({
      cmd: "note",
      pitch,
      volume,
      start,
      duration,
      gap: 0,
      instrument,
      ...(cents && { cents }),
    });
    this.starts[track] = start + duration;
    this.totalDuration = Math.max(this.totalDuration, start + duration);
  }

  #track(index: number): NoteTrack {
    const track = this.tracks[index];
    if (!track) throw new Error(`The sequence has no track ${index}`);
    return track;
  }
}
