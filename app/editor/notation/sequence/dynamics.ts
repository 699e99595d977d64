/** Loudness along a voice: dynamic marks and hairpins, as volumes for the beats of a bar. */
import { type TimedElement, timeElements } from "../element-times";
import { isNote, type Voice } from "../elements";
import { decorationsOf, markedVolumes } from "../volumes";
import type { BeatVolumes, StreamEvent } from "./stream";

const OPENINGS = ["crescendo(", "diminuendo("];
const CLOSINGS = ["crescendo)", "diminuendo)"];

/** How far a hairpin without a dynamic mark behind it goes, and where it stops. */
const HAIRPIN_RANGE = 50;
const LOUDEST = 127;
const SOFTEST = 15;

/**
 * It takes a step for each usual note's time, so that a note may be split, shortened or left out and all others stay as
 * loud. Times are whole notes.
 */
interface Hairpin {
  /** Those at its start. */
  volumes: Readonly<BeatVolumes>;
  start: number;
  steps: number;
  /** How long a step is, and what it adds. */
  length: number;
  change: number;
}

export interface Dynamics {
  volumes: BeatVolumes;
  hairpin?: Hairpin | undefined;
}

export function startingDynamics(volumes: Readonly<BeatVolumes> = [105, 95, 85, 1]): Dynamics {
  return { volumes: [...volumes] };
}

/** The voice has reached a note. */
export function followHairpin(dynamics: Dynamics, time: number): StreamEvent | undefined {
  const { start = 0, length = 1 } = dynamics.hairpin ?? {};
  return takeSteps(dynamics, (time - start) / length);
}

function takeSteps(dynamics: Dynamics, steps: number): StreamEvent | undefined {
  if (!dynamics.hairpin) return undefined;
  const { volumes, change } = dynamics.hairpin;
  const sum = Math.round(change * Math.min(dynamics.hairpin.steps, steps));
  const [first, strong, other, fourth] = volumes;
  if (dynamics.volumes[0] === first + sum) return undefined;
  dynamics.volumes = [first + sum, strong + sum, other + sum, fourth];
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
  const lastStep = isClosed ? takeSteps(dynamics, Number.POSITIVE_INFINITY) : undefined;
  if (volumes) dynamics.volumes = [...volumes];
  if (volumes || isClosed) dynamics.hairpin = undefined;
  if (holdsOne(decorations, OPENINGS)) {
    const isRising = decorations.includes("crescendo(");
    dynamics.hairpin = hairpinFrom(dynamics.volumes, isRising, voice, index, lineEnd, time);
  }
  return volumes ? beatEvent(dynamics) : lastStep;
}

function beatEvent({ volumes }: Dynamics): StreamEvent {
  return { el_type: "beat", beats: [...volumes] };
}

const holdsOne = (decorations: readonly string[], names: readonly string[]) =>
  names.some((name) => decorations.includes(name));

/**
 * A hairpin leads to the dynamic mark at its end or shortly behind it. One that nothing closes goes on to the next
 * hairpin or to the end of its line.
 */
function hairpinFrom(
  volumes: Readonly<BeatVolumes>,
  isRising: boolean,
  voice: Voice,
  index: number,
  lineEnd: number,
  time: number,
): Hairpin | undefined {
  let end = index + 1;
  while (end < voice.length && !holdsOne(decorationsOf(voice[end]), [...CLOSINGS, ...OPENINGS])) end++;
  const isClosed = holdsOne(decorationsOf(voice[end]), CLOSINGS);
  const behind = isClosed ? end : Math.min(end, lineEnd);
  const { timed, length: whole } = timeElements(voice.slice(index, behind));
  const length = usualLength(timed, whole);
  // The first step comes with the note behind the one that it begins on, the last one with the last note.
  const start = isNoteAt(voice, index) ? time : time - length;
  const last = time + whole - (behind === end && isNoteAt(voice, end) ? 0 : length);
  const steps = Math.round(((last - start) / length) * PRECISION) / PRECISION;
  if (!(steps > 0)) return undefined;
  const [volume] = volumes;
  const goal = voice
    .slice(end, end + 4)
    .flatMap((element) => (isNote(element) ? (markedVolumes(element)?.[0] ?? []) : []))
    .find((marked) => (isRising ? marked > volume : marked < volume));
  const furthest = isRising
    ? Math.min(volume + HAIRPIN_RANGE, LOUDEST)
    : Math.max(volume - HAIRPIN_RANGE, SOFTEST);
  const change = Math.floor(((goal ?? furthest) - volume) / steps);
  return { volumes: [...volumes], start, steps, length, change };
}

function isNoteAt(voice: Voice, index: number): boolean {
  const element = voice[index];
  return element !== undefined && isNote(element);
}

/** Sums of lengths are rounded to its parts. */
const PRECISION = 1e6;

/** The length of notes that takes up most of the time; of two, the longer one. */
function usualLength(timed: readonly TimedElement[], end: number): number {
  const shares = new Map<number, number>();
  for (const [index, { element, time }] of timed.entries()) {
    const length = Math.round(((timed[index + 1]?.time ?? end) - time) * PRECISION);
    if (isNote(element)) shares.set(length, (shares.get(length) ?? 0) + length);
  }
  const [usual] = [...shares].sort(([one, share], [other, otherShare]) => otherShare - share || other - one);
  return (usual?.[0] ?? 0) / PRECISION;
}
