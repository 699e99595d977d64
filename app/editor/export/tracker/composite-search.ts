/** Finds sounds that start together again and again, each time with the same pitches, volumes and lengths. */
import type { ExportJob } from "../../platform/service-types";
import { pace } from "./pace";
import type { TechniqueEvent } from "./types";

/** One of the sounds of a combination. */
export interface Constituent {
  /** As numbered before the composites. */
  readonly originalInstrument: number;
  readonly pitch: number;
  readonly midi: number;
  readonly program: number | undefined;
  readonly drums: boolean;
  readonly volume: number;
  readonly gateTicks: number;
  readonly gateSeconds: number;
  /** Frames a second at which the sample is read. */
  readonly sourceRate: number;
  readonly name: string;
}

export interface Candidate {
  readonly key: string;
  readonly id: string;
  readonly constituents: readonly Constituent[];
  /** Places of the events, each time in the order of the constituents. */
  readonly occurrences: (readonly number[])[];
  readonly preferredCount: number;
  /** Also those that were too many to be kept. */
  count: number;
}

/** A candidate that becomes a sample, and the occurrences that it replaces. */
export interface Chosen {
  readonly candidate: Candidate;
  /**
   * Each use lists places in the order of the candidate's constituents, as `occurrences` does.
   */
  readonly uses: readonly (readonly number[])[];
}

/** An event that may take part, with its place in the list. */
export interface Member {
  readonly event: TechniqueEvent;
  readonly place: number;
  /** Seconds. */
  readonly onset: number;
  /** Drums and basses. */
  readonly preferred: boolean;
}

/**
 * Sixteen members make 120 pairs and 560 triples, so 680 enumerations for a full onset; the limit
 * of 300,000 is met in the 442nd such onset.
 */
export const LIMITS = {
  maximumMembersPerOnset: 16,
  maximumCandidates: 4096,
  maximumEnumerations: 300_000,
  maximumStoredOccurrences: 100_000,
  exactOnsetToleranceSeconds: 1e-7,
} as const;

const BUCKETS_PER_REPORT = 32;
const lengthOf = ({ start, end }: TechniqueEvent) => end - start;

export function requireValue(holds: boolean, text: string): asserts holds {
  if (!holds) throw new Error(`Tracker sample mix: ${text}`);
}

/**
 * Splits the members into onsets and counts every pair and triple under a key made of its sounds.
 * When a limit is met, what was found so far is returned, and `counts` tells which limit it was.
 */
export async function findCombinations(
  members: readonly Member[],
  describe: (event: TechniqueEvent) => Constituent,
  job: ExportJob | undefined,
) {
  const candidates = new Map<string, Candidate>();
  const counts = {
    denseOnsets: 0,
    denseSourceNotesSkipped: 0,
    enumerations: 0,
    occurrencesStored: 0,
    candidateLimitReached: false,
    enumerationLimitReached: false,
    occurrenceLimitReached: false,
  };
  // The limit of candidates is left out on purpose: once it is met, known candidates can still
  // gain occurrences.
  const isOver = () => counts.enumerationLimitReached || counts.occurrenceLimitReached;

  function consider(subset: readonly Member[], seen: Set<string>): void {
    if (counts.enumerations === LIMITS.maximumEnumerations) {
      counts.enumerationLimitReached = true;
      return;
    }
    counts.enumerations += 1;
    if (hasDouble(subset)) return;
    // Sorted, so that the same sounds give the same key in whatever order the group holds them.
    // After `hasDouble` no two agree in both instrument and pitch, so the order has no ties.
    const ordered = subset.toSorted(byKey);
    const key = ordered.map(({ event }) => keyOf(event)).join("|");
    // A group may hold the same note twice, and each copy forms the same key with a third sound.
    // Only the first counts, so an onset adds at most one occurrence to a candidate.
    if (seen.has(key)) return;
    seen.add(key);
    const candidate = candidates.get(key) ?? create(key, ordered);
    if (!candidate) return;
    // Raised before the limit is checked, so the occurrence that finds no room is still counted.
    candidate.count += 1;
    if (counts.occurrencesStored === LIMITS.maximumStoredOccurrences) {
      counts.occurrenceLimitReached = true;
      return;
    }
    counts.occurrencesStored += 1;
    candidate.occurrences.push(ordered.map(({ place }) => place));
  }

  // `describe` sees only the events of the first occurrence; its result stands for all later ones
  // with this key.
  function create(key: string, ordered: readonly Member[]): Candidate | undefined {
    if (candidates.size === LIMITS.maximumCandidates) {
      counts.candidateLimitReached = true;
      return undefined;
    }
    const candidate: Candidate = {
      key,
      id: `mix-candidate-${candidates.size + 1}`,
      constituents: ordered.map(({ event }) => describe(event)),
      occurrences: [],
      preferredCount: ordered.filter(({ preferred }) => preferred).length,
      count: 0,
    };
    candidates.set(key, candidate);
    return candidate;
  }

  /** Every pair and every triple. */
  function enumerate(group: readonly Member[]): void {
    // New for each group, because the same key at another onset is a further occurrence.
    const seen = new Set<string>();
    for (const [one, first] of group.entries()) {
      for (let two = one + 1; two < group.length; two++) {
        const second = group[two];
        if (!second || isOver()) return;
        // Three members A, B and C are tried as AB, ABC, AC and BC.
        consider([first, second], seen);
        for (const third of group.slice(two + 1)) {
          if (isOver()) return;
          consider([first, second, third], seen);
        }
      }
    }
  }

  const buckets = inMicroseconds(members);
  for (const [done, bucket] of buckets.entries()) {
    if (isOver()) break;
    for (const group of onsetGroups(bucket)) {
      // Sorting in place is harmless, as `onsetGroups` made this array. It must come before the
      // cut, so that drums and basses are the last to be dropped: of 20 members, the 4 at the end
      // go.
      const kept = group.sort(byWeight).slice(0, LIMITS.maximumMembersPerOnset);
      if (kept.length < group.length) {
        counts.denseOnsets += 1;
        counts.denseSourceNotesSkipped += group.length - kept.length;
      }
      enumerate(kept);
    }
    if ((done + 1) % BUCKETS_PER_REPORT === 0) await pace(job, "compositeScan", done + 1, buckets.length);
  }
  return { candidates: [...candidates.values()], counts };
}

function hasDouble([one, two, three]: readonly Member[]): boolean {
  // The third member is missing in a pair. It is passed as `a`, where the check for undefined
  // makes the answer false.
  const areAlike = (a: Member | undefined, b: Member | undefined) =>
    a !== undefined && a.event.instrument === b?.event.instrument && a.event.pitch === b.event.pitch;
  return areAlike(one, two) || areAlike(three, one) || areAlike(three, two);
}

const keyOf = (event: TechniqueEvent) =>
  `${event.instrument}:${event.pitch}:${event.volume}:${lengthOf(event)}`;

const byKey = ({ event: one }: Member, { event: other }: Member) =>
  one.instrument - other.instrument ||
  one.pitch - other.pitch ||
  one.volume - other.volume ||
  lengthOf(one) - lengthOf(other);

/** Where there are too many, the first of them count. */
const byWeight = (one: Member, other: Member) =>
  Number(other.preferred) - Number(one.preferred) ||
  one.event.instrument - other.event.instrument ||
  one.event.pitch - other.event.pitch ||
  one.place - other.place;

function inMicroseconds(members: readonly Member[]): Member[][] {
  const buckets = new Map<number, Member[]>();
  for (const member of members) {
    // Whole microseconds make a usable map key: 0.5 and 0.5000004 both become 500000.
    const time = Math.round(member.onset * 1e6);
    const bucket = buckets.get(time) ?? [];
    buckets.set(time, bucket);
    bucket.push(member);
  }
  // A map keeps the order of insertion, so the buckets are put in order of time here.
  return [...buckets].sort(([one], [other]) => one - other).map(([, bucket]) => bucket);
}

/** Two and more that start at the same moment. */
function onsetGroups(bucket: readonly Member[]): Member[][] {
  const groups: Member[][] = [];
  let end = Number.NEGATIVE_INFINITY;
  for (const member of bucket.toSorted((one, other) => one.onset - other.onset || one.place - other.place)) {
    if (member.onset > end) {
      groups.push([]);
      // Measured from the first member and not moved by later ones, so that a chain can't stretch
      // a group. Of onsets at 0, 0.8e-7 and 1.6e-7, the first two belong together and the third
      // opens a new group.
      end = member.onset + LIMITS.exactOnsetToleranceSeconds;
    }
    groups.at(-1)?.push(member);
  }
  return groups.filter(({ length }) => length > 1);
}
