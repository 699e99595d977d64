/**
 * Mixes sounds that recur together into samples of their own, so that one channel plays what needed two or three. A
 * combination is replaced only where all of it is there.
 */
import type { ExportJob } from "../../platform/service-types";
import { type CompositeFormat, MAX_SECONDS } from "./composite-formats";
import { type MixedSample, mixSamples } from "./composite-mix";
import {
  type Candidate,
  type Chosen,
  type Constituent,
  findCombinations,
  LIMITS,
  type Member,
  requireValue,
} from "./composite-search";
import { TICK } from "./mod-format";
import { pace } from "./pace";
import type { Id, SourceGate, TechniqueEvent } from "./types";

export interface CompositeOptions {
  readonly maxSamples?: number;
  readonly maxComposites?: number;
  readonly enabled?: boolean;
}

/** How often a sample is played, and how often of these silently. */
interface Uses {
  /**
   * Includes the silent ones, so `all` equals `silent` where no audible note is left.
   */
  all: number;
  silent: number;
}

interface CandidateEntry {
  readonly id: string;
  readonly names: readonly string[];
  readonly count: number;
  /**
   * Occurrences that were really replaced: 0 unless the candidate was selected, and less than
   * `count` where earlier choices had taken some of the notes.
   */
  readonly used: number;
  readonly reason: string;
  readonly voicesSaved: number;
  readonly preferredCount: number;
  readonly constituents: readonly Constituent[];
}

/**
 * Leaves out the sample itself, so the report carries the facts about a mix without its sound
 * data.
 */
interface CompositeEntry extends Omit<MixedSample<unknown>, "sample"> {
  readonly candidateId: string;
  readonly instrument: number;
  readonly name: string;
  readonly count: number;
  readonly voicesSaved: number;
  /**
   * One list for each start of the mix, naming the notes that it stands for.
   */
  readonly sourceIdsByUse: readonly (readonly Id[])[];
  readonly constituents: readonly Constituent[];
}

/**
 * Derived from the empty report, whose empty lists are cast to their entry types for this reason.
 */
export type CompositeReport = ReturnType<typeof emptyReport>;

/**
 * Holds twice: for all occurrences of a candidate, and again for those that earlier choices have
 * left free.
 */
const MINIMUM_OCCURRENCES = 3;
const MAX_COMPOSITES = 8;
/**
 * Keeps a note of exactly the longest length from being refused because its product of ticks and
 * seconds is a hair too large.
 */
const ROUNDING = 1e-10;
const EVENTS_PER_REPORT = 512;
const FIRST_BASS = 32;
const LAST_BASS = 39;
const FULL_VOLUME = 64;
/** The same piece comes out alike on every computer. */
const collator = new Intl.Collator("en");

/** The given lists stay as they are. */
export async function build<Sample extends object>(
  events: readonly TechniqueEvent[],
  samples: readonly Sample[],
  format: CompositeFormat<Sample>,
  { maxSamples = format.maxSamples, maxComposites = MAX_COMPOSITES, enabled = true }: CompositeOptions = {},
  job?: ExportJob,
): Promise<{ events: TechniqueEvent[]; samples: Sample[]; report: CompositeReport }> {
  requireValue(Array.isArray(events) && Array.isArray(samples), "expected event and sample arrays.");
  const isWhole = (value: number, least: number, most: number) =>
    Number.isInteger(value) && value >= least && value <= most;
  // Budgets are checked even when mixing is switched off. A caller can lower the limit of the
  // format but not raise it.
  requireValue(isWhole(maxSamples, 1, format.maxSamples), "invalid sample budget.");
  requireValue(isWhole(maxComposites, 0, MAX_COMPOSITES), "invalid composite budget.");
  const nothingDone = emptyReport(enabled, samples.length, events.length);
  // Nothing is mixed here, so the notes go back unchecked, in new arrays that hold the same
  // objects.
  if (!enabled || events.length === 0 || maxComposites === 0) {
    return { events: [...events], samples: [...samples], report: nothingDone };
  }

  // `uses` is shared by the steps that follow: `choose` takes the replaced notes out of it, and
  // `replace` then reads from it which samples are still played. Their order matters.
  const { members, uses, skipped } = await collect(events, samples, format, job);
  const search = await findCombinations(members, (event) => describe(event, samples, format), job);
  const limits = { maxSamples, maxComposites };
  const { chosen, candidates } = await choose(search.candidates, uses, format, limits, job);
  await pace(job, "compositeScan", events.length, events.length);
  // Later parts overwrite the zeros of the empty report, so a key must have the same name in both.
  const report = { ...nothingDone, ...skipped, ...search.counts, candidates };
  if (chosen.length === 0) return { events: [...events], samples: [...samples], report };

  // `replace` pairs mixes with choices by their place, so both lists must keep the same order.
  const mixes = await mixSamples(chosen, samples, format, job);
  const result = replace(events, samples, uses, chosen, mixes, format);
  // `choose` may reserve two slots for one sample while `replace` counts it once, so the result
  // can be smaller than planned but not larger.
  requireValue(result.samples.length <= maxSamples, "internal sample budget overflow.");
  return { ...result, report: { ...report, ...result.report } };
}

/**
 * Describes a run that changed nothing, which is why `finalSamples` starts as the number of
 * samples given.
 */
const emptyReport = (enabled: boolean, samples: number, sourceNotes: number) => ({
  enabled,
  baseSamples: samples,
  finalSamples: samples,
  sourceNotes,
  candidates: [] as readonly CandidateEntry[],
  composites: [] as readonly CompositeEntry[],
  selectedComposites: 0,
  replacedSourceNotes: 0,
  compositeTriggers: 0,
  savedVoiceAttacks: 0,
  sampleRemap: [] as readonly { originalInstrument: number; instrument: number }[],
  denseOnsets: 0,
  denseSourceNotesSkipped: 0,
  silentSourceNotesSkipped: 0,
  longSourceNotesSkipped: 0,
  enumerations: 0,
  occurrencesStored: 0,
  candidateLimitReached: false,
  enumerationLimitReached: false,
  occurrenceLimitReached: false,
  ...LIMITS,
  minimumOccurrences: MINIMUM_OCCURRENCES,
  maximumMixSeconds: MAX_SECONDS,
  sourceTimeFallbacks: 0,
});

// ---------------------------------------------------------------- what takes part

async function collect<Sample>(
  events: readonly TechniqueEvent[],
  samples: readonly Sample[],
  format: CompositeFormat<Sample>,
  job: ExportJob | undefined,
) {
  const members: Member[] = [];
  const uses = samples.map((): Uses => ({ all: 0, silent: 0 }));
  const skipped = { silentSourceNotesSkipped: 0, longSourceNotesSkipped: 0, sourceTimeFallbacks: 0 };
  const ids = new Set<Id>();
  // `place`, the index in `events`, identifies a note from here on: occurrences, the set of
  // replaced notes and `replace` all refer to it. The list must not be reordered in between.
  for (const [place, event] of events.entries()) {
    job?.check();
    checkEvent(event, samples.length, format);
    // Reports name notes by ID, so two with the same one stop the conversion. The number 1 and the
    // string "1" count as different.
    requireValue(!ids.has(event.id), "duplicate source ID.");
    ids.add(event.id);
    const isSilent = event.volume === 0;
    const used = uses[event.instrument - 1];
    // Silent and overlong notes count too. They are never mixed, so they must keep their sample
    // from being dropped.
    if (used) used.all += 1;
    if (used && isSilent) used.silent += 1;
    if ((place + 1) % EVENTS_PER_REPORT === 0) await pace(job, "compositeScan", place + 1, events.length);
    // Silence is tested first, so a note that is both silent and too long is counted once, as
    // silent. Neither kind becomes a member, and both stay in the result as ordinary notes.
    if (isSilent) skipped.silentSourceNotesSkipped += 1;
    else if ((event.end - event.start) * TICK > MAX_SECONDS + ROUNDING) skipped.longSourceNotesSkipped += 1;
    else {
      // The exact time is preferred to the tick, since notes rounded to the same tick need not
      // have started together. A missing or non-finite time falls back to the tick and is counted.
      const hasTime = Number.isFinite(event.sourceTime);
      if (!hasTime) skipped.sourceTimeFallbacks += 1;
      const onset = hasTime ? (event.sourceTime ?? 0) : event.start * TICK;
      requireValue(onset >= 0, "invalid source onset.");
      members.push({ event, place, onset, preferred: isPreferred(event) });
    }
  }
  return { members, uses, skipped };
}

function checkEvent<Sample>(event: TechniqueEvent, samples: number, format: CompositeFormat<Sample>): void {
  const { id, start, end, pitch, volume, instrument } = event;
  const [lowest, highest] = format.pitches;
  requireValue(typeof id === "string" || typeof id === "number", "source note without ID.");
  // Rules out NaN and infinity before the comparisons. A note must also last longer than nothing,
  // so later gate lengths are positive.
  const areNumbers = [start, end, pitch, volume, instrument].every(Number.isFinite);
  requireValue(areNumbers && start >= 0 && end > start, "invalid event.");
  // Instruments are numbered from 1, so every lookup in `samples` or `uses` subtracts 1.
  const isSample = Number.isInteger(instrument) && instrument >= 1 && instrument <= samples;
  requireValue(isSample && Number.isInteger(pitch), "invalid sample or pitch.");
  requireValue(volume >= 0 && volume <= FULL_VOLUME, "invalid note volume.");
  requireValue(pitch >= lowest && pitch <= highest, "unsupported pitch.");
}

/** Drums and basses carry the beat: they gain most from a channel of their own. */
function isPreferred({ drums, program }: Pick<TechniqueEvent, "drums" | "program">): boolean {
  // Both ends belong to the range. A note without a program fails the integer test and is no bass.
  const isBass = Number.isInteger(program) && Number(program) >= FIRST_BASS && Number(program) <= LAST_BASS;
  return drums === true || isBass;
}

function describe<Sample>(
  event: TechniqueEvent,
  samples: readonly Sample[],
  format: CompositeFormat<Sample>,
): Constituent {
  const { instrument, pitch, midi, program, drums = false, volume, start, end } = event;
  const sample = samples[instrument - 1];
  // A missing sample gets rate 0, which the next check refuses along with infinite and NaN rates.
  const sourceRate = sample === undefined ? 0 : format.rateOf(sample, pitch);
  requireValue(sourceRate > 0 && Number.isFinite(sourceRate), "invalid sample tuning.");
  // Gates are given in ticks and in seconds. An empty name counts as missing, so instrument 3
  // would be called "Sample 3".
  return {
    originalInstrument: instrument,
    pitch,
    midi,
    program,
    drums,
    volume,
    gateTicks: end - start,
    gateSeconds: (end - start) * TICK,
    sourceRate,
    name: (sample && format.nameOf(sample)) || `Sample ${instrument}`,
  };
}

// ---------------------------------------------------------------- choice

/** Channels that it saves, more so for drums and basses. */
const scoreOf = ({ count, constituents: { length }, preferredCount }: Candidate) =>
  count * (length - 1) * (1 + (0.25 * preferredCount) / length);

/**
 * The highest score comes first. A pair found 4 times scores 4 and goes before one found 3 times
 * with a `preferredCount` of 1, which scores 3 × 1 × (1 + 0.25 / 2) = 3.375. At equal scores more
 * constituents win, then the key decides, so the order doesn't depend on that of the search.
 */
const byRank = (one: Candidate, other: Candidate) =>
  scoreOf(other) - scoreOf(one) ||
  other.constituents.length - one.constituents.length ||
  collator.compare(one.key, other.key);

/** Takes the replaced notes out of the uses of their samples. */
async function choose<Sample>(
  found: readonly Candidate[],
  uses: readonly Uses[],
  format: CompositeFormat<Sample>,
  { maxSamples, maxComposites }: { maxSamples: number; maxComposites: number },
  job: ExportJob | undefined,
) {
  const chosen: Chosen[] = [];
  const candidates: CandidateEntry[] = [];
  const replaced = new Set<number>();
  // Negative `times` takes notes out, positive puts them back. `silent` needs no change, as silent
  // notes are never part of a candidate.
  const countUses = (candidate: Candidate, times: number) => {
    for (const { originalInstrument } of candidate.constituents) {
      const used = uses[originalInstrument - 1];
      if (used) used.all += times;
    }
  };
  for (const [rank, candidate] of found.toSorted(byRank).entries()) {
    const enough = candidate.count >= MINIMUM_OCCURRENCES;
    // "composite_limit" stands only if the candidate recurs enough but the block below is skipped
    // because all mixes are taken.
    let reason = enough ? "composite_limit" : "not_repeated_enough";
    let free: readonly (readonly number[])[] = [];
    if (enough && chosen.length < maxComposites) {
      // A note can be replaced once only, so an occurrence that shares even one note with an
      // earlier choice is dropped whole.
      free = candidate.occurrences.filter((places) => !places.some((place) => replaced.has(place)));
      // Taken out on trial, because a mix may free the very slots it needs. With uses of 5, 5, 1
      // and 1 and four free pairs of the first two, 1, 1, 1 and 1 remain: four slots, plus one for
      // the mix, exceed a budget of 4.
      countUses(candidate, -free.length);
      const fits = slotsFor(uses, format) + chosen.length + 1 <= maxSamples;
      reason =
        free.length < MINIMUM_OCCURRENCES ? "overlapping_candidates" : fits ? "selected" : "sample_budget";
      // Undoes the trial, or the next candidates would be judged as if these notes were gone.
      if (reason !== "selected") countUses(candidate, free.length);
    }
    const used = reason === "selected" ? free.length : 0;
    if (used > 0) {
      await pace(job, "compositeScan", rank, found.length);
      chosen.push({ candidate, uses: free });
      // Marks the notes as taken before the next candidate is looked at.
      for (const place of free.flat()) replaced.add(place);
    }
    const { id, count, preferredCount, constituents } = candidate;
    const voicesSaved = used * (constituents.length - 1);
    candidates.push({
      id,
      names: constituents.map(({ name }) => name),
      count,
      used,
      reason,
      voicesSaved,
      preferredCount,
      constituents,
    });
  }
  return { chosen, candidates };
}

/** Where the volume stands in the sample, one that is also played silently needs another. */
const slotsFor = <Sample>(uses: readonly Uses[], { hasVolumeInSample }: CompositeFormat<Sample>): number =>
  uses.reduce((sum, { all, silent }) => {
    // A sample with 5 uses, 2 of them silent, takes two slots. Once its 3 audible notes are
    // replaced, all that are left are silent and one slot is enough.
    const isDouble = hasVolumeInSample && silent > 0 && all > silent;
    return sum + (all === 0 ? 0 : isDouble ? 2 : 1);
  }, 0);

// ---------------------------------------------------------------- replacement

/** Samples that nobody plays any more are left out, and the others numbered anew. */
function replace<Sample extends object>(
  events: readonly TechniqueEvent[],
  samples: readonly Sample[],
  uses: readonly Uses[],
  chosen: readonly Chosen[],
  mixes: readonly MixedSample<Sample>[],
  format: CompositeFormat<Sample>,
) {
  // `old` is the number from 1 that the notes still carry. Samples that had no notes from the
  // start are dropped here as well.
  const kept = samples.flatMap((sample, place) => (uses[place]?.all ? [{ sample, old: place + 1 }] : []));
  const numbers = new Map(kept.map(({ old }, place) => [old, place + 1]));
  const replaced = new Set(chosen.flatMap((composite) => composite.uses.flat()));
  const ids = new Set<Id>(events.map(({ id }) => id));
  // The filter must run on the full list, since `replaced` holds places in the original one.
  const newEvents = events
    .filter((_, place) => !replaced.has(place))
    .map((event) => ({ ...event, instrument: numbers.get(event.instrument) ?? 0 }));
  const composites: CompositeEntry[] = [];
  for (const [place, { candidate, uses: places }] of chosen.entries()) {
    const mixed = mixes[place];
    if (!mixed) continue;
    const { sample, ...facts } = mixed;
    // Mixes are numbered after the kept samples, in the order in which `all` joins them below. One
    // kept sample makes the first mix number 2.
    const instrument = kept.length + place + 1;
    const triggers = places.map((members, use) => {
      const parts = members.flatMap((member) => events[member] ?? []);
      let id = `composite:${place + 1}:${use}`;
      // Colons are added until the ID differs from those of all given notes.
      while (ids.has(id)) id += ":";
      const track = `composite:${place + 1}`;
      return triggerOf(parts, {
        id,
        track,
        controlKey: track,
        instrument,
        volume: facts.noteVolume,
        pitch: format.basePitch,
      });
    });
    newEvents.push(...triggers);
    composites.push({
      candidateId: candidate.id,
      instrument,
      name: format.nameOf(sample),
      count: places.length,
      voicesSaved: places.length * (candidate.constituents.length - 1),
      sourceIdsByUse: triggers.map(({ sourceIds }) => sourceIds),
      constituents: candidate.constituents,
      ...facts,
    });
  }
  // The new starts were appended at the end, so the list has to be put back in order of time.
  // Notes of the same tick are ordered by ID as text, where "10" comes before "9".
  newEvents.sort(
    (one, other) => one.start - other.start || collator.compare(String(one.id), String(other.id)),
  );
  const all = [...kept.map(({ sample }) => sample), ...mixes.map(({ sample }) => sample)];
  const compositeTriggers = composites.reduce((sum, { count }) => sum + count, 0);
  // Each sample is copied with an `id` equal to its instrument number, so the given objects keep
  // theirs. Six notes replaced by three starts save 6 − 3 = 3 attacks.
  return {
    events: newEvents,
    samples: all.map((sample, place) => ({ ...sample, id: place + 1 })),
    report: {
      composites,
      selectedComposites: composites.length,
      replacedSourceNotes: replaced.size,
      compositeTriggers,
      savedVoiceAttacks: replaced.size - compositeTriggers,
      sampleRemap: kept.map(({ old }, place) => ({ originalInstrument: old, instrument: place + 1 })),
      finalSamples: all.length,
    },
  };
}

/** One start that stands for several notes. */
function triggerOf(
  parts: readonly TechniqueEvent[],
  own: Pick<TechniqueEvent, "id" | "track" | "controlKey" | "instrument" | "volume" | "pitch">,
) {
  const [first] = parts;
  if (!first) throw new Error("A composite without notes");
  const start = Math.min(...parts.map((part) => part.start));
  // A note that already stands for others passes on their IDs instead of its own; `gatesOf` does
  // the same with their lengths.
  const idsOf = ({ id, sourceIds = [id] }: TechniqueEvent): readonly Id[] => sourceIds;
  const gatesOf = (part: TechniqueEvent): readonly SourceGate[] =>
    part.sourceGates ?? idsOf(part).map((id) => ({ id, gateTicks: part.end - part.start }));
  // The fields below override those of the first note and of `own`. The end is the earliest start
  // plus the longest gate, not the latest end: notes from 0 to 40 and from 1 to 51 give 0 to 50.
  // `program` and `drums` are cleared, so `attackPriority` has to preserve whether a drum or bass
  // was among them.
  return {
    ...first,
    ...own,
    sourceIds: parts.flatMap(idsOf),
    sourceGates: parts.flatMap(gatesOf),
    start,
    end: start + Math.max(...parts.map((part) => part.end - part.start)),
    midi: 60,
    drums: false,
    program: undefined,
    composite: true,
    continuationEligible: false,
    delayEligible: false,
    attackPriority: parts.some((part) => part.attackPriority || isPreferred(part)),
    sourceTime: Math.min(...parts.map(({ sourceTime, start: tick }) => sourceTime ?? tick * TICK)),
  };
}
