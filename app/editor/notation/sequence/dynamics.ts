/** Loudness along a voice: dynamic marks and hairpins, as volumes for the beats of a bar. */
import { isNote, type Voice } from "../elements";
import { decorationsOf, markedVolumes } from "../volumes";
import type { BeatVolumes, StreamEvent } from "./stream";

const OPENINGS = ["crescendo(", "diminuendo("];
const CLOSINGS = ["crescendo)", "diminuendo)"];

/** How far a hairpin without a dynamic mark behind it goes, and where it stops. */
const HAIRPIN_RANGE = 50;
const LOUDEST = 127;
const SOFTEST = 15;

/** What each note of a hairpin adds, and how many notes are left. */
interface Hairpin {
  step: number;
  notes: number;
}

export interface Dynamics {
  volumes: BeatVolumes;
  hairpin: Hairpin;
}

const NO_HAIRPIN: Readonly<Hairpin> = { step: 0, notes: 0 };

export function startingDynamics(volumes: Readonly<BeatVolumes> = [105, 95, 85, 1]): Dynamics {
  return { volumes: [...volumes], hairpin: NO_HAIRPIN };
}

/** One note further inside a hairpin. */
export function followHairpin(dynamics: Dynamics): StreamEvent | undefined {
  const { step, notes } = dynamics.hairpin;
  if (step === 0 || notes === 0) return undefined;
  dynamics.hairpin = { step, notes: notes - 1 };
  const [first, strong, other, fourth] = dynamics.volumes;
  dynamics.volumes = [first + step, strong + step, other + step, fourth];
  return beatEvent(dynamics);
}

/** Takes in the marks of the voice's element at `index`. Its line ends in front of `lineEnd`. */
export function readDynamics(
  dynamics: Dynamics,
  voice: Voice,
  index: number,
  lineEnd: number,
): StreamEvent | undefined {
  const decorations = decorationsOf(voice[index]);
  if (decorations.length === 0) return undefined;
  const volumes = markedVolumes(voice[index]);
  if (volumes) dynamics.volumes = [...volumes];
  if (volumes || holdsOne(decorations, CLOSINGS)) dynamics.hairpin = NO_HAIRPIN;
  if (holdsOne(decorations, OPENINGS)) {
    const isRising = decorations.includes("crescendo(");
    dynamics.hairpin = hairpinFrom(dynamics.volumes[0], isRising, voice, index, lineEnd);
  }
  return volumes && beatEvent(dynamics);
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
  volume: number,
  isRising: boolean,
  voice: Voice,
  start: number,
  lineEnd: number,
): Hairpin {
  let notes = 0;
  let notesInLine = 0;
  let end = start + 1;
  let isClosed = false;
  for (; end < voice.length; end++) {
    const element = voice[end];
    if (element && isNote(element)) notes++;
    if (end < lineEnd) notesInLine = notes;
    const decorations = decorationsOf(element);
    isClosed = holdsOne(decorations, CLOSINGS);
    if (isClosed || holdsOne(decorations, OPENINGS)) break;
  }
  if (!isClosed) notes = notesInLine;
  if (notes === 0) return NO_HAIRPIN;
  const goal = voice
    .slice(end, end + 4)
    .flatMap((element) => (isNote(element) ? (markedVolumes(element)?.[0] ?? []) : []))
    .find((marked) => (isRising ? marked > volume : marked < volume));
  const furthest = isRising
    ? Math.min(volume + HAIRPIN_RANGE, LOUDEST)
    : Math.max(volume - HAIRPIN_RANGE, SOFTEST);
  return { step: Math.floor(((goal ?? furthest) - volume) / notes), notes };
}
