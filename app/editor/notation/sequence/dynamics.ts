/** Loudness along a voice: dynamic marks and hairpins, as volumes for the beats of a bar. */
import { timeElements } from "../element-times";
import { isNote, type Voice } from "../elements";
import { decorationsOf, markedVolumes } from "../volumes";
import type { BeatVolumes, StreamEvent } from "./stream";

const OPENINGS = ["crescendo(", "diminuendo("];
const CLOSINGS = ["crescendo)", "diminuendo)"];

/** How far a hairpin without a dynamic mark behind it goes, and where it stops. */
const HAIRPIN_RANGE = 50;
const LOUDEST = 127;
const SOFTEST = 15;

/** It grows with time, so that a note may be split, shortened or left out and all others stay as loud. */
interface Hairpin {
  /** Whole notes. */
  start: number;
  end: number;
  /** The growth at its start, and what it adds until its end. */
  growth: number;
  change: number;
}

export interface Dynamics {
  /** By the last mark. */
  volumes: Readonly<BeatVolumes>;
  /** What hairpins have added since. */
  growth: number;
  hairpin?: Hairpin | undefined;
}

export function startingDynamics(volumes: Readonly<BeatVolumes> = [105, 95, 85, 1]): Dynamics {
  return { volumes, growth: 0 };
}

/** The voice has reached a note. */
export function followHairpin(dynamics: Dynamics, time: number): StreamEvent | undefined {
  if (!dynamics.hairpin) return undefined;
  const { start, end, growth, change } = dynamics.hairpin;
  const grown = growth + Math.round(time < end ? (change * (time - start)) / (end - start) : change);
  if (dynamics.growth === grown) return undefined;
  dynamics.growth = grown;
  return beatEvent(dynamics);
}

/** Takes in the marks of the voice's element at `index`, which begins at `time`; its line ends at `lineEnd`. */
export function readDynamics(
  dynamics: Dynamics,
  voice: Voice,
  index: number,
  lineEnd: number,
  time: number,
): StreamEvent | undefined {
  const decorations = decorationsOf(voice[index]);
  if (decorations.length === 0) return undefined;
  const volumes = markedVolumes(voice[index]);
  const isClosed = holdsOne(decorations, CLOSINGS);
  const lastStep = isClosed ? followHairpin(dynamics, Number.POSITIVE_INFINITY) : undefined;
  if (volumes) {
    dynamics.volumes = volumes;
    dynamics.growth = 0;
  }
  if (volumes || isClosed) dynamics.hairpin = undefined;
  if (holdsOne(decorations, OPENINGS)) {
    const isRising = decorations.includes("crescendo(");
    dynamics.hairpin = hairpinFrom(dynamics, isRising, voice, index, lineEnd, time);
  }
  return volumes ? beatEvent(dynamics) : lastStep;
}

function beatEvent({ volumes: [first, strong, other, fourth], growth }: Dynamics): StreamEvent {
  // No note of the bar falls silent.
  const grown = (volume: number) => Math.max(Math.min(volume, SOFTEST), volume + growth);
  return { el_type: "beat", beats: [grown(first), grown(strong), grown(other), fourth] };
}

const holdsOne = (decorations: readonly string[], names: readonly string[]) =>
  names.some((name) => decorations.includes(name));

/**
 * A hairpin leads to the dynamic mark at its end or shortly behind it. One that nothing closes goes on to the next
 * hairpin or to the end of its line.
 */
function hairpinFrom(
  { volumes, growth }: Dynamics,
  isRising: boolean,
  voice: Voice,
  index: number,
  lineEnd: number,
  time: number,
): Hairpin | undefined {
  let end = index + 1;
  while (end < voice.length && !holdsOne(decorationsOf(voice[end]), [...CLOSINGS, ...OPENINGS])) end++;
  const limit = holdsOne(decorationsOf(voice[end]), CLOSINGS) ? voice.length : lineEnd;
  // Under a single note it changes nothing.
  if (!voice.slice(index + 1, Math.min(end + 1, limit)).some(isNote)) return undefined;
  const { length } = timeElements(voice.slice(index, Math.min(end, limit)));
  const volume = volumes[0] + growth;
  const goal = voice
    .slice(end, end + 4)
    .flatMap((element) => (isNote(element) ? (markedVolumes(element)?.[0] ?? []) : []))
    .find((marked) => (isRising ? marked > volume : marked < volume));
  const furthest = isRising
    ? Math.min(volume + HAIRPIN_RANGE, LOUDEST)
    : Math.max(volume - HAIRPIN_RANGE, SOFTEST);
  return { start: time, end: time + length, growth, change: (goal ?? furthest) - volume };
}
