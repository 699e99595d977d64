/** The one tempo of the written text, and how far it takes the notes from where they sounded. */
import type { MusicModel } from "../../model/model-types";
import { beatToTime, tempoMapFromEvents, USUAL_TEMPO } from "../../model/tempo-map";
import { fail, lastAt, near } from "./dialect";
import { beatsOf, type GridNote } from "./grid";
import type { Passage } from "./melody";
import type { ConversionOptions } from "./options";

const ROUNDING = 1e-7;
const FASTEST = 1000;

export interface WrittenTempo {
  readonly bpm: number;
  readonly sourceSeconds: number;
  /** Largest distance in milliseconds between the written and the source time of a note's start or end. */
  errorOf(notes: readonly GridNote[], denominator: number): number;
}

export function chooseTempo(
  model: MusicModel,
  { tempo, bpm }: ConversionOptions,
  { start, end }: Passage,
): WrittenTempo {
  // A tempo of 0 also gives way to the usual one.
  const initial = model.tempo || USUAL_TEMPO;
  const map = model.tempoMap.length > 0 ? model.tempoMap : tempoMapFromEvents([], initial);
  const first = lastAt(map, start)?.bpm ?? initial;
  // Beats are counted from the start of the passage, and so are the seconds.
  const timeOf = (beat: number) => beatToTime(start + beat, map) - beatToTime(start, map);
  const sourceSeconds = timeOf(end - start);
  // Put as a negation so that NaN fails as well.
  if (!(sourceSeconds > 0 && sourceSeconds < Number.POSITIVE_INFINITY)) fail("tempo");
  if (tempo === "strict") {
    // A change at the very start is already in `first`, and one at the end no longer moves a note,
    // so neither counts against a strict tempo.
    const changes = map.filter(({ beat }) => beat > start + ROUNDING && beat < end - ROUNDING);
    if (!Number.isInteger(first) || changes.some((change) => !near(change.bpm, first))) fail("tempo");
  }
  // Eight beats that take 4 seconds give 8 * 60 / 4 = 120.
  const average = Math.round(((end - start) * 60) / sourceSeconds);
  const chosen = {
    strict: first,
    first: Math.round(first),
    average: Math.min(FASTEST, Math.max(1, average)),
    custom: bpm,
  }[tempo];
  // Only the average was brought into the range above; the other choices can still fail here.
  if (chosen < 1 || chosen > FASTEST) fail("tempo");

  return {
    bpm: chosen,
    sourceSeconds,
    errorOf(notes, denominator) {
      // Compares where a grid position falls at the chosen tempo with where its beat sounded. Two
      // beats at 120 are written as 1 second; if they sounded after 1.01, the error is 10
      // milliseconds.
      const errorAt = (units: number, beat: number) =>
        Math.abs((beatsOf(units, denominator) * 60) / chosen - timeOf(beat));
      return notes.reduce(
        (most, { a, b, beat, endBeat }) =>
          Math.max(most, 1000 * errorAt(a, beat), 1000 * errorAt(b, endBeat)),
        0,
      );
    },
  };
}
