/** The notes that a tracker starts together: each alone, or as a chord that one channel plays as an arpeggio. */
import type { ExportJob } from "../../platform/service-types";
import { pace } from "./pace";
import type { Id, SourceGate, TechniqueEvent } from "./types";

/**
 * What the planner starts as one unit: a single note, or two or three notes folded into an
 * arpeggio. Lists and flags are gathered from all members; start, end, pitch, instrument, volume
 * and track are those of the first member, which is the lowest.
 */
export interface TechniqueGroup {
  /** In the order of its making. */
  readonly id: number;
  readonly events: readonly TechniqueEvent[];
  /**
   * Of all members, in member order. The planner counts notes by these, so an event that stands
   * for several originals counts as several.
   */
  readonly sourceIds: readonly Id[];
  readonly sourceGates: readonly SourceGate[];
  /** Ticks. */
  readonly sourceStart: number;
  readonly sourceEnd: number;
  readonly pitch: number;
  readonly midi: number;
  readonly instrument: number;
  readonly volume: number;
  readonly track: Id;
  readonly drums: boolean;
  readonly controlKey: unknown;
  /** Semitones from the first note to the second and third, in a half byte each. */
  readonly arpParam: number;
  /**
   * Such a group holds a single event, because isCompatible refuses composites as either part of a
   * chord.
   */
  readonly composite: boolean;
  readonly attackPriority: boolean;
  readonly delayEligible: boolean;
  readonly continuationEligible: boolean;
  /** First place of its events in the input. */
  readonly firstIndex: number;
  /**
   * The row whose start is nearest to sourceStart, so a note can begin up to half a row early or
   * late: tick 8 gives row 1, at tick 6, and tick 9 gives row 2, at tick 12.
   */
  readonly desiredRow: number;
}

/** Ticks in each row. */
export const SPEED = 6;
const FULL_VOLUME = 64;
/**
 * One for each half byte of arpParam.
 */
const MOST_ABOVE = 2;
/** Semitones that an arpeggio can tell. */
const WIDEST = 15;

/**
 * Throws when the condition fails, and narrows types for the code after it when it holds.
 */
export function requireValue(holds: boolean, text: string): asserts holds {
  if (!holds) throw new Error(`Tracker techniques: ${text}`);
}

// ---------------------------------------------------------------- checks

/** For one event after the other. */
export function eventChecks(maxPitch: number): (event: TechniqueEvent) => void {
  // Both sets live as long as the returned function, so one checker must see all events of an
  // input, and another input needs a checker of its own.
  const ids = new Set<Id>();
  const sources = new Set<Id>();
  return (event) => {
    const { id, sourceIds = [id] } = event;
    requireValue(typeof id === "string" || typeof id === "number", "every source note needs an ID.");
    const isList = Array.isArray(sourceIds) && sourceIds.length > 0;
    requireValue(isList, "sourceIds must be a nonempty array.");
    for (const source of sourceIds) {
      // Number.isFinite refuses NaN and the infinities as well as values of other types.
      const isId = typeof source === "string" || Number.isFinite(source);
      requireValue(isId, "invalid original source ID.");
      // The set compares strictly, so 7 and "7" are two sources. After an event 7 without a list,
      // an event 8 with sourceIds [7] fails here.
      requireValue(!sources.has(source), `duplicate source ID ${source}`);
      sources.add(source);
    }
    requireValue(!ids.has(id), `duplicate event ID ${id}`);
    ids.add(id);
    checkNumbers(event, maxPitch);
    // Comes after the loop above, because checkGates relies on source IDs without duplicates.
    checkGates(event, sourceIds);
  };
}

function checkNumbers(
  { start, end, pitch, midi, volume, instrument }: TechniqueEvent,
  maxPitch: number,
): void {
  const isWhole = (value: number, least: number, most = Number.POSITIVE_INFINITY) =>
    Number.isInteger(value) && value >= least && value <= most;
  // Number.isFinite converts nothing, so a missing field or a number given as text fails here,
  // before the ranges are tested.
  const isNote = [start, end, pitch, midi, volume, instrument].every(Number.isFinite);
  requireValue(isNote, "invalid note data.");
  // A note lasts at least one tick, so start 4 with end 4 is refused.
  requireValue(isWhole(start, 0) && isWhole(end, start + 1), "invalid note times.");
  requireValue(isWhole(pitch, 0, maxPitch), "pitch exceeds the format range.");
  requireValue(isWhole(volume, 0, FULL_VOLUME), "invalid note volume.");
  requireValue(isWhole(instrument, 1), "invalid sample/instrument ID.");
}

function checkGates({ start, end, sourceGates }: TechniqueEvent, sourceIds: readonly Id[]): void {
  if (!sourceGates) return;
  const isComplete = Array.isArray(sourceGates) && sourceGates.length === sourceIds.length;
  requireValue(isComplete, "sourceGates must cover every original ID.");
  const gated = new Set(sourceGates.map(({ id }) => id));
  // One direction is enough: the lengths are equal and the source IDs distinct, so a repeated or
  // foreign gate ID leaves some source without a gate.
  const areSame = sourceIds.every((id) => gated.has(id));
  requireValue(areSame, "sourceGates IDs must match sourceIds exactly once.");
  // A source may end before its event does, but not after it.
  const isGate = ({ gateTicks }: SourceGate) =>
    Number.isInteger(gateTicks) && gateTicks >= 1 && gateTicks <= end - start;
  requireValue(sourceGates.every(isGate), "invalid source gate.");
}

// ---------------------------------------------------------------- groups

type Placed = TechniqueEvent & { readonly place: number };

/** In the order in which they are due. */
export async function groupEvents(
  events: readonly TechniqueEvent[],
  { arpeggio, maxPitch }: { arpeggio: boolean; maxPitch: number },
  job?: ExportJob,
): Promise<TechniqueGroup[]> {
  const placed = events.map((event, place): Placed => ({ ...event, place }));
  // Rising pitch lets chordAbove stop at the first note that is too high, and makes the first note
  // of a chord its lowest. The place settles ties.
  placed.sort((one, other) => one.start - other.start || one.pitch - other.pitch || one.place - other.place);
  const buckets = new Map<string, Placed[]>();
  for (const event of placed) {
    const { start, end, instrument, volume, track } = event;
    // Joined as text, track 0 and track "0" get the same key; isCompatible tells them apart later.
    const key = [start, end, instrument, volume, track].join(":");
    const bucket = buckets.get(key) ?? [];
    buckets.set(key, bucket);
    bucket.push(event);
  }
  const groups: TechniqueGroup[] = [];
  for (const bucket of buckets.values()) {
    const used = new Set<Placed>();
    for (const [place, first] of bucket.entries()) {
      // Already taken into the chord of a lower note.
      if (used.has(first)) continue;
      const members = [first, ...(arpeggio ? chordAbove(bucket, place, used, maxPitch) : [])];
      for (const event of members) used.add(event);
      // The ID is given before the sort below, so it need not match the group's position in the
      // result.
      groups.push(groupOf(groups.length, members));
    }
    await pace(job);
  }
  // The planner looks only at the head of each queue, so a later row must not stand before an
  // earlier one.
  return groups.sort(
    (one, other) =>
      one.desiredRow - other.desiredRow ||
      one.sourceStart - other.sourceStart ||
      one.firstIndex - other.firstIndex,
  );
}

/** Up to two notes that can share the channel of the one at `place`. */
function chordAbove(
  bucket: readonly Placed[],
  place: number,
  used: ReadonlySet<Placed>,
  maxPitch: number,
): Placed[] {
  const chord: Placed[] = [];
  const first = bucket[place];
  for (let next = place + 1; first && next < bucket.length && chord.length < MOST_ABOVE; next++) {
    const event = bucket[next];
    // The bucket rises in pitch, so what follows is too high as well. Above pitch 49, the last
    // that fits is 64.
    if (!event || event.pitch > first.pitch + WIDEST) break;
    // A second note of the same pitch is passed over and later heads a group of its own.
    const isNew = !used.has(event) && chord.every(({ pitch }) => pitch !== event.pitch);
    if (isNew && isCompatible(first, event, maxPitch)) chord.push(event);
  }
  return chord;
}

/** Of one bucket: all that differs by now is the pitch and what a note stands for. */
function isCompatible(first: Placed, other: Placed, maxPitch: number): boolean {
  // Must be above zero, so a doubled first note stays out, and must equal the distance in midi, so
  // that one shift is right for both.
  const distance = other.pitch - first.pitch;
  return (
    ![first, other].some(({ composite, drums }) => composite || drums) &&
    first.track === other.track &&
    first.controlKey === other.controlKey &&
    Number.isInteger(first.midi) &&
    distance > 0 &&
    other.midi - first.midi === distance &&
    other.pitch <= maxPitch
  );
}

/**
 * Expects the lowest note first. Pitches 49, 53 and 56 lie 4 and 7 above it, which gives 16 * 4 +
 * 7 = 71, or 0x47. A single note gives 0, and a chord never does, since its second note lies
 * higher.
 */
function groupOf(id: number, members: readonly Placed[]): TechniqueGroup {
  const [first, second, third] = members;
  if (!first) throw new Error("A group without notes");
  const above = (other: Placed | undefined) => (other ? other.pitch - first.pitch : 0);
  const composite = members.some((event) => event.composite);
  const attackPriority = members.some((event) => event.attackPriority);
  // Without gates of its own, each source is taken to last as long as the event.
  const gatesOf = ({
    id,
    start,
    end,
    sourceIds = [id],
    sourceGates,
  }: TechniqueEvent): readonly SourceGate[] =>
    sourceGates ?? sourceIds.map((source) => ({ id: source, gateTicks: end - start }));
  return {
    id,
    events: members,
    sourceIds: members.flatMap((event) => event.sourceIds ?? [event.id]),
    sourceGates: members.flatMap(gatesOf),
    sourceStart: first.start,
    sourceEnd: first.end,
    pitch: first.pitch,
    midi: first.midi,
    instrument: first.instrument,
    volume: first.volume,
    track: first.track,
    drums: first.drums === true,
    controlKey: first.controlKey,
    arpParam: 16 * above(second) + above(third),
    composite,
    attackPriority,
    delayEligible: !composite && !attackPriority && members.every((event) => event.delayEligible !== false),
    continuationEligible: !composite && members.every((event) => event.continuationEligible !== false),
    firstIndex: Math.min(...members.map(({ place }) => place)),
    desiredRow: Math.max(0, Math.round(first.start / SPEED)),
  };
}
