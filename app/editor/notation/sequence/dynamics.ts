/** Loudness along a voice: dynamic marks and hairpins, as volumes for the beats of a bar. */
import { isNote, type Voice, type VoiceElement } from "../elements";
import type { BeatVolumes, StreamEvent } from "./stream";

const MARKS: readonly (readonly [name: string, volumes: Readonly<BeatVolumes>])[] = [
  ["pppp", [15, 10, 5, 1]],
  ["ppp", [30, 20, 10, 1]],
  ["pp", [45, 35, 20, 1]],
  ["p", [60, 50, 35, 1]],
  ["mp", [75, 65, 50, 1]],
  ["mf", [90, 80, 65, 1]],
  ["f", [105, 95, 80, 1]],
  ["ff", [120, 110, 95, 1]],
  ["fff", [127, 125, 110, 1]],
  ["ffff", [127, 125, 110, 1]],
];

const OPENINGS = ["crescendo(", "diminuendo("];
const CLOSINGS = ["crescendo)", "diminuendo)"];

/** How far a hairpin without a dynamic mark behind it goes, and where it stops. */
const HAIRPIN_RANGE = 50;
const LOUDEST = 127;
const SOFTEST = 15;

export interface Dynamics {
  volumes: BeatVolumes;
  /** What each further note of an open hairpin adds. */
  step: number;
}

export function startingDynamics(volumes: Readonly<BeatVolumes> = [105, 95, 85, 1]): Dynamics {
  return { volumes: [...volumes], step: 0 };
}

/** One note further inside a hairpin. */
export function followHairpin(dynamics: Dynamics): StreamEvent | undefined {
  if (dynamics.step === 0) return undefined;
  const [first, strong, other, fourth] = dynamics.volumes;
  const { step } = dynamics;
  dynamics.volumes = [first + step, strong + step, other + step, fourth];
  return beatEvent(dynamics);
}

/** Takes in the marks of the voice's element at `index`. */
export function readDynamics(dynamics: Dynamics, voice: Voice, index: number): StreamEvent | undefined {
  const decorations = decorationsOf(voice[index]);
  if (decorations.length === 0) return undefined;
  const volumes = markedVolumes(voice[index]);
  if (volumes) dynamics.volumes = [...volumes];
  if (volumes || holdsOne(decorations, CLOSINGS)) dynamics.step = 0;
  if (holdsOne(decorations, OPENINGS)) {
    dynamics.step = hairpinStep(dynamics.volumes[0], decorations.includes("crescendo("), voice, index);
  }
  return volumes && beatEvent(dynamics);
}

function beatEvent({ volumes }: Dynamics): StreamEvent {
  return { el_type: "beat", beats: [...volumes] };
}

function decorationsOf(element: VoiceElement | undefined): readonly string[] {
  const takesMarks = element?.el_type === "note" || element?.el_type === "bar";
  return (takesMarks && element.decoration) || [];
}

const holdsOne = (decorations: readonly string[], names: readonly string[]) =>
  names.some((name) => decorations.includes(name));

function markedVolumes(element: VoiceElement | undefined): Readonly<BeatVolumes> | undefined {
  const decorations = decorationsOf(element);
  return MARKS.find(([name]) => decorations.includes(name))?.[1];
}

/** A hairpin leads to the dynamic mark at its end or shortly behind it. The next hairpin ends an open one. */
function hairpinStep(volume: number, rising: boolean, voice: Voice, start: number): number {
  let notes = 0;
  let end = start + 1;
  for (; end < voice.length; end++) {
    const element = voice[end];
    if (element && isNote(element)) notes++;
    if (holdsOne(decorationsOf(element), [...CLOSINGS, ...OPENINGS])) break;
  }
  if (notes === 0) return 0;
  const goal = voice.slice(end, end + 4).find((element) => isNote(element) && markedVolumes(element));
  const furthest = rising
    ? Math.min(volume + HAIRPIN_RANGE, LOUDEST)
    : Math.max(volume - HAIRPIN_RANGE, SOFTEST);
  return Math.floor(((markedVolumes(goal)?.[0] ?? furthest) - volume) / notes);
}
