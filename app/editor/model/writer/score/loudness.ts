/** Tells players how loud the notes of a voice are, in as few `%%MIDI` directives as it takes. */
import type { BeatVolumes } from "../../../notation/sequence/stream";
import type { AccentPlace } from "../../beat-accents";

/** How loud players take notes of which they are told nothing. */
export const UNTOLD: BeatVolumes = [105, 95, 85, 1];
/** Notes that are asked for the volumes which most of them have. */
const NOTES_AHEAD = 8;
/** Further notes that a change on the way must get right: a field for a single one is shorter. */
const WORTH_A_FIELD = 2;

/** A note or chord. */
export interface HeardVolume {
  /** From 0 to 127. */
  volume: number;
  place: AccentPlace;
  /** A dynamic mark on it speaks for itself. */
  isMarked: boolean;
}

export class Loudness {
  readonly #heard: readonly HeardVolume[];
  /** Of notes in front of which nothing stands. */
  #volumes: BeatVolumes;
  #next = 0;

  /** `volumes` are those that the header gives to all voices. */
  constructor(heard: readonly HeardVolume[], volumes: BeatVolumes) {
    this.#heard = heard;
    this.#volumes = volumes;
  }

  /** What the head of the voice must say. */
  opening(): string[] {
    const isMarked = this.#heard[0]?.isMarked;
    return isMarked ? [] : this.#change(betterVolumes(this.#heard, this.#volumes));
  }

  /** What must stand in front of the next note. */
  next(): string[] {
    const note = this.#heard[this.#next++];
    if (!note || this.#volumes[note.place] === note.volume) return [];
    if (note.isMarked) {
      this.#volumes = [note.volume, note.volume, note.volume, 1];
      return [];
    }
    const ahead = this.#heard.slice(this.#next - 1, this.#next - 1 + NOTES_AHEAD);
    const volumes = betterVolumes(ahead, this.#volumes, WORTH_A_FIELD);
    return volumes?.[note.place] === note.volume ? this.#change(volumes) : [`vol ${note.volume}`];
  }

  #change(volumes: BeatVolumes | undefined): string[] {
    if (!volumes) return [];
    this.#volumes = volumes;
    return [beatCommand(volumes)];
  }
}

export const beatCommand = (volumes: BeatVolumes) => `beat ${volumes.join(" ")}`;

/** The volumes that most of the next notes have, if at least `worth` more of them than now need no field of their own. */
export function betterVolumes(
  heard: readonly HeardVolume[],
  now: BeatVolumes,
  worth = 1,
): BeatVolumes | undefined {
  const mark = heard.findIndex(({ isMarked }, index) => index > 0 && isMarked);
  const notes = heard.slice(0, mark < 0 ? NOTES_AHEAD : Math.min(mark, NOTES_AHEAD));
  const usual = mostCommon(notes) ?? 0;
  const at = (place: AccentPlace) => mostCommon(notes.filter((note) => note.place === place)) ?? usual;
  const better: BeatVolumes = [at(0), at(1), at(2), 1];
  const countRight = (volumes: BeatVolumes) =>
    notes.filter(({ volume, place }) => volumes[place] === volume).length;
  return countRight(better) - countRight(now) >= worth ? better : undefined;
}

function mostCommon(notes: readonly HeardVolume[]): number | undefined {
  const counts = new Map<number, number>();
  for (const { volume } of notes) counts.set(volume, (counts.get(volume) ?? 0) + 1);
  return [...counts].reduce<[number?, number?]>(
    (best, entry) => (entry[1] > (best[1] ?? 0) ? entry : best),
    [],
  )[0];
}
