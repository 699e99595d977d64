/**
 * Arranges notes for few channels, as tracker musicians do. Chords share a channel as an arpeggio; drums and basses
 * start on time and cut others short; a cut note may sound again, softer, where a channel is free; and a slow note may
 * wait for a part of its row. Every note starts exactly once.
 */
import type { ExportJob } from "../../platform/service-types";
import { pace } from "./pace";
import { eventChecks, groupEvents, requireValue, SPEED, type TechniqueGroup } from "./technique-groups";
import type { Id, SourceGate, TechniqueEvent } from "./types";

/**
 * All are optional; plan fills in the defaults and refuses channel and row budgets outside their
 * ranges.
 */
export interface PlanOptions {
  readonly channels?: number;
  /** Highest pitch of the format. */
  readonly maxPitch?: number;
  /**
   * Counts the closing row too.
   */
  readonly maxRows?: number;
  /** Ticks of the whole piece. */
  readonly durationTicks?: number;
  readonly arpeggio?: boolean;
  readonly continuations?: boolean;
  readonly delay?: boolean;
}

/** A note sounds at its own start, or again after it was cut. */
type Kind = "primary" | "continuation";

/** One start in a channel. */
export interface Assignment {
  /**
   * Its index in the list of assignments, and what cells refer to as assignmentId.
   */
  readonly id: number;
  readonly kind: Kind;
  readonly sourceIds: readonly Id[];
  /**
   * The row of the start; startTick is this times SPEED, plus delayTicks.
   */
  readonly row: number;
  readonly channel: number;
  readonly startTick: number;
  /** Comes earlier when the channel is needed. */
  endTick: number;
  /**
   * Lengths of the single sources, which interrupt uses to tell which of a composite had already
   * ended.
   */
  readonly sourceGates: readonly SourceGate[];
  readonly sourceStartTick: number;
  readonly sourceEndTick: number;
  readonly pitch: number;
  readonly instrument: number;
  /**
   * As played, so already lowered for a continuation.
   */
  readonly volume: number;
  readonly arpParam: number;
  readonly delayTicks: number;
  readonly composite: boolean;
  readonly attackPriority: boolean;
  readonly delayEligible: boolean;
  readonly continuationEligible: boolean;
}

/** What a row says to a channel. One without a cell sounds on as it is. */
export interface PlanCell {
  /** A sound begins. */
  readonly start: boolean;
  readonly event: TechniqueGroup | undefined;
  /** -1 for none. */
  readonly assignmentId: number;
  readonly sourceIds: readonly Id[];
  readonly volume: number;
  readonly kind: Kind;
  readonly effect: "cut" | "delay" | "arp" | undefined;
  /**
   * Belongs to the effect: ticks for "delay", the two packed intervals for "arp", 0 for "cut".
   */
  readonly param: number;
  readonly startTick: number;
  /** That of its assignment. */
  endTick: number;
  readonly pitch: number;
  readonly instrument: number;
}

/** By channel. */
export type PlanRow = readonly (PlanCell | undefined)[];

/**
 * What currently holds a channel. Its cells are kept so that interrupt can correct the end in
 * those already written.
 */
interface Voice {
  readonly group: TechniqueGroup;
  readonly assignment: Assignment;
  readonly cells: PlanCell[];
}

/** Ticks by which a note may wait within its row. */
const DELAY = 5;
/**
 * At 250 bpm a tracker tick lasts 2.5 / 250 seconds. This has to agree with the bpm in the result
 * and in the counters.
 */
const TICK_MS = 10;
/** Volume of a note that sounds again. */
const ATTENUATION = 0.6;
/**
 * The lowest volume that is still above zero after ATTENUATION: 2 becomes floor(1.2) = 1, while 1
 * would become 0 and fail the check in close.
 */
const SOFTEST_TO_REPEAT = 2;
const MAX_CHANNELS = 32;
const MAX_ROWS = 262_144;
const ROWS_PER_REPORT = 64;

/**
 * Rounds down to the start of a row: 40 gives 36, and 36 stays.
 */
const rowBefore = (tick: number) => Math.floor(tick / SPEED) * SPEED;

/**
 * Makes a new object for each arrangement, because the counters are changed in place.
 */
const noCounts = () => ({
  sourceNotes: 0,
  inputTriggers: 0,
  primaryTriggers: 0,
  arpeggioGroups: 0,
  arpeggioSourceNotes: 0,
  arpeggioSavedVoices: 0,
  arpeggioRows: 0,
  delayedNotes: 0,
  continuations: 0,
  continuationSourceNotes: 0,
  truncatedNoteCount: 0,
  interruptedPrimaryGroups: 0,
  deferredSourceNotes: 0,
  deferredPrimaryGroups: 0,
  maxOnsetShiftMs: 0,
  maxTimingErrorMs: 0,
  maxGateErrorMs: 0,
  peakChannels: 0,
  protectedSourceNotes: 0,
  protectedDelayedNotes: 0,
  protectedMaxTimingErrorMs: 0,
  compositeTriggers: 0,
  compositeSourceNotes: 0,
  continuationExpiredGroups: 0,
  volumeAttenuation: ATTENUATION,
  speed: SPEED,
  bpm: 250,
  maximumDelay: DELAY,
  rows: 0,
});

/**
 * Checks all notes, groups them, then lets an Arrangement add row after row until the piece has
 * its full length and nothing sounds or waits. Rejects with an error on invalid input or when the
 * rows run out.
 */
export async function plan(events: readonly TechniqueEvent[], options: PlanOptions = {}, job?: ExportJob) {
  const { channels = 4, maxPitch = 95, maxRows = 65_534, durationTicks = 0 } = options;
  const { arpeggio = true, continuations = true, delay = true } = options;
  const isCount = (value: number, most: number) => Number.isInteger(value) && value >= 1 && value <= most;
  requireValue(events.length > 0, "no input notes.");
  requireValue(isCount(channels, MAX_CHANNELS), "channel budget must be between 1 and 32.");
  requireValue(isCount(maxRows, MAX_ROWS), "invalid row budget.");
  // One checker for the whole input, since it remembers the IDs it has seen.
  const check = eventChecks(maxPitch);
  for (const event of events) {
    check(event);
    await pace(job);
  }
  const groups = await groupEvents(events, { arpeggio, maxPitch }, job);
  // A given duration can lengthen the piece but not shorten it below its last note.
  const end = events.reduce((last, event) => Math.max(last, event.end), durationTicks);
  const lastRow = Math.ceil(end / SPEED);
  // Rows count from 0, so lastRow + 1 rows are needed. An end at tick 55 gives row 10 and thus 11
  // rows.
  requireValue(lastRow < maxRows, "piece exceeds the row budget.");

  const arrangement = new Arrangement(groups, { channels, continuations, delay });
  // The same arrays that the arrangement goes on filling, so rows.length below grows with each
  // addRow.
  const { rows, assignments } = arrangement;
  await pace(job, "trackerTech", 0, lastRow + 1);
  // Notes that had to wait for a channel can carry the planning past lastRow.
  while (rows.length <= lastRow || !arrangement.isDone()) {
    job?.check();
    // The test above covers only the planned length; late notes may still use up the budget here.
    requireValue(rows.length < maxRows, "technique scheduling exceeds the row budget.");
    arrangement.addRow();
    if (rows.length % ROWS_PER_REPORT === 0) {
      // The total grows along once the piece runs past its expected end, so progress never exceeds
      // it.
      await pace(job, "trackerTech", rows.length, Math.max(lastRow + 1, rows.length));
    }
  }
  // Requires that the loop has ended: close fills the last row, which by then has no voice in it.
  const counters = arrangement.close(events.length);
  await pace(job, "trackerTech", rows.length, rows.length);
  return {
    rows: rows as readonly PlanRow[],
    counters,
    sourceCoverage: events.flatMap(({ id, sourceIds = [id] }) => sourceIds),
    assignments: assignments as readonly Assignment[],
    durationTicks: rows.length * SPEED,
    channels,
    options: { channels, arpeggio, continuations, delay, maxPitch, maxRows },
    speed: SPEED,
    bpm: 250,
  };
}

/** The rows as far as they are planned, and what sounds at their end. */
class Arrangement {
  /**
   * The last one is the row being planned; addCell writes there.
   */
  readonly rows: (PlanCell | undefined)[][] = [];
  readonly assignments: Assignment[] = [];
  private readonly counters = noCounts();
  /**
   * One place per channel, undefined while the channel is free.
   */
  private readonly voices: (Voice | undefined)[];
  /** Each in the order in which it is due; what must start on time comes first. */
  private readonly queues: readonly { readonly groups: readonly TechniqueGroup[]; next: number }[];
  /** Cut notes that may sound again, and the first that is still to be tried. */
  private readonly cut: { readonly group: TechniqueGroup; readonly tick: number }[] = [];
  /**
   * Moves forward only; entries before it have sounded again or expired.
   */
  private nextCut = 0;
  /**
   * Sources that have had their primary start, to prove that none starts twice or is left out.
   */
  private readonly covered = new Set<Id>();
  private readonly truncated = new Set<Id>();

  constructor(
    groups: readonly TechniqueGroup[],
    private readonly options: { channels: number; continuations: boolean; delay: boolean },
  ) {
    // The fill matters: indexOf skips the holes of a new array, so without it no free channel
    // would be found.
    this.voices = new Array(options.channels).fill(undefined);
    // Filtering keeps the row order that groupEvents made, on which takeDue relies.
    this.queues = [true, false].map((isFirst) => ({
      groups: groups.filter(({ attackPriority }) => attackPriority === isFirst),
      next: 0,
    }));
    this.countGroups(groups);
  }

  private countGroups(groups: readonly TechniqueGroup[]): void {
    const { counters } = this;
    counters.primaryTriggers = groups.length;
    for (const { sourceIds, arpParam, attackPriority, composite } of groups) {
      counters.sourceNotes += sourceIds.length;
      if (attackPriority) counters.protectedSourceNotes += sourceIds.length;
      if (composite) {
        counters.compositeTriggers += 1;
        counters.compositeSourceNotes += sourceIds.length;
      }
      // Zero means a note alone; what follows concerns chords.
      if (arpParam === 0) continue;
      counters.arpeggioGroups += 1;
      counters.arpeggioSourceNotes += sourceIds.length;
      // A chord of three notes takes one channel instead of three, so it saves two.
      counters.arpeggioSavedVoices += sourceIds.length - 1;
    }
  }

  /** Nothing sounds, and nothing waits. */
  isDone(): boolean {
    return (
      this.queues.every(({ groups, next }) => next === groups.length) &&
      this.nextCut === this.cut.length &&
      this.voices.every((voice) => !voice)
    );
  }

  /**
   * The order matters: ended voices free their channels first, due groups take them next, and cut
   * notes get only what is left. Arpeggios that sound on are told last, where the row has no cell
   * yet.
   */
  addRow(): void {
    const row: (PlanCell | undefined)[] = new Array(this.options.channels).fill(undefined);
    // The row has to be in the list before any cell is added. push returns the new length, so the
    // first row gives 1 * 6 - 6 = tick 0.
    const tick = this.rows.push(row) * SPEED - SPEED;
    this.endVoices(tick);
    this.startGroups(row, tick);
    this.repeatCutNotes(tick);
    for (const [channel, voice] of this.voices.entries()) {
      // A voice that began in this row already has its cell, with the arpeggio in it.
      if (!voice || voice.group.arpParam === 0 || row[channel]) continue;
      this.addCell(channel, voice, { effect: "arp", param: voice.group.arpParam });
      this.counters.arpeggioRows += 1;
    }
    const sounding = this.voices.filter((voice) => voice).length;
    this.counters.peakChannels = Math.max(this.counters.peakChannels, sounding);
  }

  private endVoices(tick: number): void {
    for (const [channel, voice] of this.voices.entries()) {
      // An end exactly at this tick counts as over, so the channel can be used in the same row.
      if (!voice || voice.assignment.endTick > tick) continue;
      // If a group takes the channel in this row, its start cell replaces this one.
      this.addCell(channel, voice, { effect: "cut", volume: 0 });
      this.voices[channel] = undefined;
    }
  }

  /** As many as there are channels; the others stay due. */
  private startGroups(row: PlanRow, tick: number): void {
    // With at most one start per channel, a full arrangement still has a voice that didn't begin
    // in this row, so weakestChannel finds one.
    for (let started = 0; started < this.options.channels; started++) {
      const group = this.takeDue(tick / SPEED);
      if (!group) return;
      const free = this.voices.indexOf(undefined);
      const channel = free < 0 ? this.weakestChannel(row) : free;
      const old = this.voices[channel];
      // Must be decided before the interruption, which changes the end that canWait looks at. In a
      // free channel nothing waits.
      const delay = old && this.canWait(old, group, tick) ? DELAY : 0;
      // The old sound lasts through the delay and ends exactly where the new one begins.
      if (old) this.interrupt(old, tick + delay);
      this.startVoice(group, "primary", channel, tick, delay);
    }
  }

  private takeDue(row: number): TechniqueGroup | undefined {
    // Groups with attack priority are looked at first, even if others have been due for longer. An
    // exhausted queue counts as due in the next row, so it is passed over.
    const queue = this.queues.find(({ groups, next }) => (groups[next]?.desiredRow ?? row + 1) <= row);
    if (!queue) return undefined;
    queue.next += 1;
    return queue.groups[queue.next - 1];
  }

  /** The one whose sound would end first, among those that haven't begun one in this row. */
  private weakestChannel(row: PlanRow): number {
    let weakest = -1;
    let least: Assignment | undefined;
    for (const [channel, voice] of this.voices.entries()) {
      // Cutting a sound that began in this row would leave it no length.
      if (!voice || row[channel]?.start) continue;
      const { assignment } = voice;
      // With equal ends, the one that started earlier gives way; if that is equal too, the lower
      // channel does. The -1 accepts the first candidate.
      const difference = least
        ? assignment.endTick - least.endTick || assignment.startTick - least.startTick
        : -1;
      if (difference >= 0) continue;
      weakest = channel;
      least = assignment;
    }
    return weakest;
  }

  /** An arpeggio needs the place where a delay would be told. */
  private canWait(old: Voice, group: TechniqueGroup, tick: number): boolean {
    // A cell has a single effect and param, so neither the old nor the new group may be an
    // arpeggio.
    const hasArpeggio = old.group.arpParam !== 0 || group.arpParam !== 0;
    const soundsOn = old.assignment.endTick > tick + DELAY;
    return this.options.delay && group.delayEligible && !hasArpeggio && soundsOn;
  }

  /**
   * Shortens a sound and corrects the end in its cells, which hold copies. A primary one is also
   * counted and, if enough of it is left, lined up to sound again.
   */
  private interrupt({ group, assignment, cells }: Voice, tick: number): void {
    if (assignment.endTick <= tick) return;
    assignment.endTick = tick;
    for (const cell of cells) cell.endTick = tick;
    requireValue(assignment.endTick > assignment.startTick, "interruption erased a primary attack.");
    // A continuation that is cut isn't lined up another time.
    if (assignment.kind !== "primary") return;
    this.counters.interruptedPrimaryGroups += 1;
    for (const { id, gateTicks } of group.sourceGates) {
      // Parts of a composite may be shorter than the whole. A part with a gate of 10 that started
      // at 0 has lost nothing when cut at 12.
      const hadEnded = group.composite && assignment.startTick + gateTicks <= tick;
      if (!hadEnded) this.truncated.add(id);
    }
    // Something of the original length must remain, and the volume must survive being lowered.
    const isLeft = group.sourceEnd > tick && group.volume >= SOFTEST_TO_REPEAT;
    if (this.options.continuations && group.continuationEligible && isLeft) this.cut.push({ group, tick });
  }

  private startVoice(group: TechniqueGroup, kind: Kind, channel: number, tick: number, delay: number): void {
    const { arpParam, sourceStart, sourceEnd, composite, attackPriority } = group;
    const isPrimary = kind === "primary";
    const startTick = tick + delay;
    // A primary end is rounded to the nearest row but leaves at least one row: 40 becomes 42, and
    // an end at 2 for a start at 0 becomes 6. A continuation ends at the row start at or before
    // the original end, so 40 becomes 36 and it never sounds longer than the note did.
    const assignment: Assignment = {
      id: this.assignments.length,
      kind,
      sourceIds: group.sourceIds,
      row: tick / SPEED,
      channel,
      startTick,
      endTick: isPrimary
        ? Math.max(tick + SPEED, Math.round(sourceEnd / SPEED) * SPEED)
        : rowBefore(sourceEnd),
      sourceGates: group.sourceGates,
      sourceStartTick: sourceStart,
      sourceEndTick: sourceEnd,
      pitch: group.pitch,
      instrument: group.instrument,
      volume: isPrimary ? group.volume : Math.floor(group.volume * ATTENUATION),
      arpParam,
      delayTicks: delay,
      composite,
      attackPriority,
      delayEligible: group.delayEligible,
      continuationEligible: group.continuationEligible,
    };
    // Holds for a delayed start because DELAY is below SPEED: 5 ticks into the row, one tick is
    // left even of the shortest sound.
    requireValue(assignment.endTick > startTick, "a scheduled note has no audible duration.");
    this.assignments.push(assignment);
    const voice = { group, assignment, cells: [] };
    this.voices[channel] = voice;
    // Both can't apply at once, since canWait refuses arpeggios; so one param is enough.
    const effect = delay > 0 ? "delay" : arpParam > 0 ? "arp" : undefined;
    this.addCell(channel, voice, { start: true, effect, param: delay || arpParam });
    if (arpParam > 0) this.counters.arpeggioRows += 1;
    if (isPrimary) this.countStart(group, assignment);
    else {
      this.counters.continuations += 1;
      this.counters.continuationSourceNotes += group.sourceIds.length;
    }
  }

  /**
   * Only for primary starts. It records the sources as covered and measures how far the start lies
   * from the original one.
   */
  private countStart(group: TechniqueGroup, { startTick, delayTicks, row }: Assignment): void {
    const { counters } = this;
    const { sourceIds, sourceStart, attackPriority, desiredRow } = group;
    for (const id of sourceIds) {
      requireValue(!this.covered.has(id), "source note scheduled twice.");
      this.covered.add(id);
    }
    // Negative when rounding to a row moved the note forward: a start at 8 played at 6 gives -20
    // ms. That counts as a timing error but not as an onset shift.
    const late = (startTick - sourceStart) * TICK_MS;
    counters.maxOnsetShiftMs = Math.max(counters.maxOnsetShiftMs, late);
    counters.maxTimingErrorMs = Math.max(counters.maxTimingErrorMs, Math.abs(late));
    if (delayTicks > 0) counters.delayedNotes += sourceIds.length;
    if (attackPriority) {
      counters.protectedMaxTimingErrorMs = Math.max(counters.protectedMaxTimingErrorMs, Math.abs(late));
      if (delayTicks > 0) counters.protectedDelayedNotes += sourceIds.length;
    }
    // Found no channel in its own row. A delay within the row doesn't count here.
    if (row > desiredRow) {
      counters.deferredPrimaryGroups += 1;
      counters.deferredSourceNotes += sourceIds.length;
    }
  }

  /** Only in channels that nobody else needs. */
  private repeatCutNotes(tick: number): void {
    // Tries the cuts in the order they happened. A note that finds no free channel stays first in
    // line, and those behind it wait with it.
    for (; this.nextCut < this.cut.length; this.nextCut++) {
      const { group, tick: cutTick } = this.cut[this.nextCut] ?? {};
      if (!group || cutTick === undefined) return;
      // No whole row of the original length is left. For an end at 40, that is so from tick 36 on.
      if (rowBefore(group.sourceEnd) <= tick) {
        this.counters.continuationExpiredGroups += 1;
        continue;
      }
      const channel = this.voices.indexOf(undefined);
      if (channel < 0) return;
      // Cuts happen only when all channels are taken, so one becomes free in a later row at the
      // earliest.
      requireValue(tick > cutTick, "continuation must follow its interruption.");
      this.startVoice(group, "continuation", channel, tick, 0);
    }
  }

  /**
   * Writes into the last row and replaces what the channel had there. Fields come from the voice's
   * assignment, or are neutral without a voice, and the given changes override both.
   */
  private addCell(channel: number, voice: Voice | undefined, changes: Partial<PlanCell>): void {
    const row = this.rows.length - 1;
    const { id = -1, kind = "primary", sourceIds = [], volume = 0 } = voice?.assignment ?? {};
    const {
      startTick = row * SPEED,
      endTick = row * SPEED,
      pitch = 0,
      instrument = 0,
    } = voice?.assignment ?? {};
    const cell: PlanCell = {
      start: false,
      event: voice?.group,
      assignmentId: id,
      sourceIds,
      volume,
      kind,
      effect: undefined,
      param: 0,
      startTick,
      endTick,
      pitch,
      instrument,
      ...changes,
    };
    const cells = this.rows[row];
    if (cells) cells[channel] = cell;
    // Lets interrupt reach the cell later.
    voice?.cells.push(cell);
  }

  /** Makes the last row silent everywhere, and tells what was done. */
  close(inputTriggers: number) {
    const { counters, covered, truncated, assignments } = this;
    for (const [channel, cell] of (this.rows.at(-1) ?? []).entries()) {
      // Channels that already have a cell in this row ended there, so theirs is a cut too.
      if (!cell) this.addCell(channel, undefined, { effect: "cut" });
    }
    // The sources that started must be as many as the groups contained.
    requireValue(covered.size === counters.sourceNotes, "source coverage is incomplete.");
    for (const { kind, volume, sourceEndTick, endTick } of assignments) {
      if (kind === "primary") {
        // Covers rounding as well as cuts: a note due to end at 40 gives 20 ms when it ends at 42
        // and 100 ms when cut at 30.
        const error = Math.abs(endTick - sourceEndTick) * TICK_MS;
        counters.maxGateErrorMs = Math.max(counters.maxGateErrorMs, error);
      } else {
        requireValue(volume > 0, "continuation is not attenuated.");
        requireValue(endTick <= sourceEndTick, "continuation exceeds the original note gate.");
      }
    }
    // Events as they came in, before chords were formed; primaryTriggers counts the groups.
    counters.inputTriggers = inputTriggers;
    counters.truncatedNoteCount = truncated.size;
    counters.rows = this.rows.length;
    return counters;
  }
}
