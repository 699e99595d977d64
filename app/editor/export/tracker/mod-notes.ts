/** The notes of a piece as sample triggers of a ProTracker module, and the samples that they need. */
import type { ModelNote, MusicModel } from "../../model/model-types";
import type { ExportJob } from "../../platform/service-types";
import { GENERATOR, type SampleRegion, type SoundBank } from "../../sound/bank/index";
import { fail, MAX_SAMPLE, MAX_SAMPLES, PAL, PERIODS, TICK } from "./mod-format";
import type { SampleDefinition } from "./mod-sample";
import { pace } from "./pace";
import {
  emptyTally,
  type Layer,
  loops,
  type NotePass,
  type Refusals,
  type SoundingNote,
  soundingNotes,
} from "./sounding-notes";
import type { ModEvent } from "./types";

const MAX_EVENTS = 200_000;
const NOTES_PER_REPORT = 128;
/** Where a sample with a tuning of its own is played. */
const MIDDLE_PERIOD = 24;
/** The highest period isn't played, so an octave more than two lie above a sample's lowest note. */
const HIGHEST_PERIOD = 34;
const OCTAVE = 12;

/**
 * Each of these throws, so one note that can't be converted stops the whole export.
 */
const refuse: Refusals = {
  note: () => fail("modInvalidNote"),
  pitchBend: () => fail("modPitchBend"),
  sample: (program) => fail("modMissingSample", program),
};

/** Events that the same recording can play, if their pitches aren't too far apart. */
interface SampleGroup {
  /** Tuned for a single pitch. */
  readonly isSingle: boolean;
  /**
   * The same objects as in the full event list, so what defineSamples writes here shows up there
   * too.
   */
  readonly events: ModEvent[];
}

export async function modEvents(
  model: MusicModel,
  notes: readonly ModelNote[],
  sounding: Pick<NotePass, "bank" | "volume" | "options" | "simplified">,
  job?: ExportJob,
) {
  // Handed to soundingNotes to be filled in, and therefore spread into the result after the loop
  // has ended.
  const tally = emptyTally();
  const events: ModEvent[] = [];
  const groups = new Map<string, SampleGroup>();
  const keyOf = sampleKeys();
  // Doubles as the note id, which counts from 1 and is shared by all layers of a note. Event ids
  // count from 0.
  let audibleNotes = 0;
  for (const heard of soundingNotes({ ...sounding, model, notes, refuse, tally })) {
    // The negated test also refuses NaN.
    if (!(heard.duration > 0)) refuse.note();
    audibleNotes += 1;
    for (const layer of heard.layers) {
      const event = eventOf(events.length, audibleNotes, heard, layer, sounding.simplified);
      events.push(event);
      const isSingle = isTunedAlone(layer.region, event.midi);
      // Events tuned alone share a sample only at exactly the same playback rate; the others share
      // one chromatic group for each recording and tuning.
      const key = keyOf(layer.region) + (isSingle ? event.pitchRate : "chromatic");
      const group = groups.get(key) ?? { isSingle, events: [] };
      groups.set(key, group);
      group.events.push(event);
    }
    if (audibleNotes % NOTES_PER_REPORT === 0) await pace(job, "modAnalysis", audibleNotes, notes.length);
  }
  if (events.length === 0) fail("modNoNotes");
  if (events.length > MAX_EVENTS) fail("modDurationLimit");
  return { events, groups: [...groups.values()], audibleNotes, ...tally };
}

function eventOf(
  id: number,
  noteId: number,
  { note, at, level, controls }: SoundingNote,
  { region, sound }: Layer,
  simplified: boolean,
): ModEvent {
  const { gate, rate, volume, peak } = sound;
  const gateEnd = at + gate;
  // When the recording runs out: 44100 frames at 44100 Hz, played at rate 2, last 0.5 s.
  const playedOut = at + (region.end - region.start) / region.rate / rate;
  const release = simplified ? 0 : volume.release;
  // A looped sound lasts through its release, but one without a loop can't outlast its recording.
  // With a start at 1 s, a gate of 0.5 s and a release of 0.3 s the end is 1.8 s, or 1.6 s if the
  // recording holds 0.6 s.
  const end = simplified || loops(region) ? gateEnd + release : Math.min(gateEnd + release, playedOut);
  // The nearest tick, so a start moves by half a tick at most.
  const startTick = Math.max(0, Math.round(at / TICK));
  // A missing generator counts as -1, which leaves the note's own velocity in force.
  const fixedVelocity = region.g[GENERATOR.fixedVelocity] ?? -1;
  // The end is rounded up and lies at least one tick after the start, so even the shortest note
  // gets a row. Sample, period and channel stay 0 until defineSamples and the channel step fill
  // them in.
  return {
    id,
    noteId,
    at,
    gate,
    gateEnd,
    midi: note.midi,
    velocity: fixedVelocity >= 0 ? fixedVelocity / 127 : note.velocity,
    track: note.track,
    program: note.program || 0,
    isDrums: note.isDrums === true,
    r: region,
    env: volume,
    controls,
    pitchRate: rate,
    baseGain: peak * level,
    end,
    startTick,
    endTick: Math.max(startTick + 1, Math.ceil(end / TICK)),
    gateTick: Math.max(startTick + 1, Math.round(gateEnd / TICK)),
    sample: 0,
    period: 0,
    channel: 0,
  };
}

/** Semitones are all that periods can tell. */
function isTunedAlone({ g }: SampleRegion, midi: number): boolean {
  // One key must be one semitone, and the region must not be fixed to a single key.
  const isChromatic = (g[GENERATOR.scaleTuning] ?? 100) === 100 && (g[GENERATOR.fixedKey] ?? -1) < 0;
  return !isChromatic || !Number.isInteger(midi);
}

/** What of a region makes the recording another one. Worked out once for each region. */
function sampleKeys(): (region: SampleRegion) => string {
  const known = new Map<SampleRegion, string>();
  return (region) => {
    const { cacheKey, mode, loopStart, loopEnd, root, correction, g } = region;
    const tuning = [g[GENERATOR.semitones] ?? 0, g[GENERATOR.cents] ?? 0, correction];
    // The empty last element leaves a comma at the end, which keeps the last tuning number apart
    // from the playback rate that modEvents appends.
    const key = known.get(region) ?? [cacheKey, mode, loopStart, loopEnd, root, ...tuning, ""].join();
    known.set(region, key);
    return key;
  };
}

// ---------------------------------------------------------------- samples

/** Gives every event its sample and period. */
export function defineSamples(groups: readonly SampleGroup[], bank: SoundBank) {
  const definitions: SampleDefinition[] = [];
  let maxPitchErrorCents = 0;
  for (const { isSingle, events } of groups) {
    // Both pitchWindows and placeWindow need the lowest note first and the highest last. The
    // sorted copy leaves the group as it was.
    const byPitch = events.toSorted((one, other) => one.midi - other.midi);
    // Events tuned alone all play at one rate, so a single window holds them whatever their keys
    // are.
    for (const window of isSingle ? [byPitch] : pitchWindows(byPitch)) {
      const id = definitions.length + 1;
      const { base, step } = placeWindow(window, isSingle);
      definitions.push(definitionOf(id, window, bank, base, step));
      // Stops at the first sample too many, so the number in the message isn't the total that the
      // music would need.
      if (definitions.length > MAX_SAMPLES) fail("modSampleCount", definitions.length);
      for (const event of window) {
        event.sample = id;
        event.period = periodAt(isSingle ? MIDDLE_PERIOD : Math.round(event.midi - base));
        // The rate that is reached over the rate that is wanted, 1 when exact. A ratio of 1.001 is
        // an error of about 1.73 cents.
        const played = ((PAL / event.period) * step) / event.r.rate / event.pitchRate;
        maxPitchErrorCents = Math.max(maxPitchErrorCents, Math.abs(1200 * Math.log2(played)));
      }
    }
  }
  return { definitions, maxPitchErrorCents };
}

/**
 * An index outside the table, negative ones included, ends the export.
 */
const periodAt = (index: number): number => PERIODS[index] ?? fail("modPitchRange");

/** As many neighbouring pitches as the periods can reach from one sample. */
function pitchWindows(byPitch: readonly ModEvent[]): ModEvent[][] {
  const windows: ModEvent[][] = [];
  let highest = Number.NEGATIVE_INFINITY;
  for (const event of byPitch) {
    if (event.midi > highest) {
      windows.push([]);
      // Counted from the C at or below the lowest note: 62 gives 60 + 34 = 94, so 62 to 94 share a
      // sample and 95 opens the next window.
      highest = Math.floor(event.midi / OCTAVE) * OCTAVE + HIGHEST_PERIOD;
    }
    windows.at(-1)?.push(event);
  }
  return windows;
}

/**
 * Which pitch the lowest period plays, and how many frames of the recording make one of the sample: as few as the
 * longest sample allows, since that sounds best.
 */
function placeWindow(window: readonly ModEvent[], isSingle: boolean): { base: number; step: number } {
  const [lowest, highest] = [window[0], window.at(-1)];
  if (!lowest || !highest) throw new Error("A sample without notes");
  const { r: region, pitchRate, midi } = lowest;
  // Nothing after the end of a loop is ever heard, so a looped sample needs room just up to there.
  const length = loops(region) ? region.loopEnd : region.end - region.start;
  // Frames of the recording to advance for each frame of the sample, so that the lowest note
  // sounds right at this period. A longer period gives a larger step and a shorter sample.
  const stepAt = (index: number) => (region.rate * pitchRate * periodAt(index)) / PAL;
  if (isSingle) return { base: 0, step: stepAt(MIDDLE_PERIOD) };
  // The lowest base that keeps the highest note in reach, which gives the finest step: 82 gives
  // 48, so a lowest note of 62 plays at index 14.
  let base = Math.ceil((highest.midi - HIGHEST_PERIOD) / OCTAVE) * OCTAVE;
  let step = stepAt(midi - base);
  // Each round moves the notes down an octave in the table, from index 14 to 2 for instance, which
  // about doubles the step and halves the sample. The second condition keeps the lowest note's
  // index from going below 0.
  while (length / step > MAX_SAMPLE - 2 && base + OCTAVE <= midi) {
    base += OCTAVE;
    step = stepAt(midi - base);
  }
  return { base, step };
}

function definitionOf(
  id: number,
  window: readonly ModEvent[],
  bank: SoundBank,
  base: number,
  step: number,
): SampleDefinition {
  // The window is sorted, so this is its lowest note; midiLow and midiHigh below depend on that.
  const [first] = window;
  if (!first) throw new Error("A sample without notes");
  const { r: region, program } = first;
  const { sampleId, start, end, loopStart, loopEnd, rate, mode } = region;
  // The sound is a view into the bank's own data, not a copy, so whoever converts it must not
  // write to it.
  return {
    id,
    name: bank.samples[sampleId]?.name || `GM ${program + 1} / ${sampleId}`,
    pcm: bank.floats.subarray(start, end),
    step,
    loop: loops(region) ? { start: loopStart, end: loopEnd } : undefined,
    source: {
      sampleId,
      bank: bank.name,
      programs: [...new Set(window.map((event) => event.program))],
      drums: window.some(({ isDrums }) => isDrums),
      midiLow: first.midi,
      midiHigh: window.at(-1)?.midi ?? first.midi,
      sourceRate: rate,
      sourceStart: start,
      sourceEnd: end,
      sourceLoopMode: mode,
      baseMidi: base,
    },
  };
}
