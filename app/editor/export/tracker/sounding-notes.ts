/** What every conversion asks of a note: whether it is heard, when, how loud, and what of the bank sounds it. */
import type { ChannelControls, ModelNote, MusicModel } from "../../model/model-types";
import { swingTime } from "../../model/swing";
import { GENERATOR, type SampleRegion, SF2Bank, type SoundBank } from "../../sound/bank/index";
import { mixGain, type NoteSound, noteSound } from "../../sound/engine/index";
import type { MusicOptions } from "./types";

/** One recording that sounds in a note. */
export interface Layer {
  readonly region: SampleRegion;
  readonly sound: NoteSound;
}

export interface SoundingNote {
  readonly note: ModelNote;
  /** Its place in the list, with the notes that aren't heard. */
  readonly source: number;
  /** Seconds at the export's tempo. The length may come out as nothing where swing moves a note. */
  readonly at: number;
  readonly duration: number;
  /** Of the mixer and the page's volume. */
  readonly level: number;
  readonly controls: ChannelControls | undefined;
  readonly layers: readonly Layer[];
}

export interface NoteTally {
  mutedNotes: number;
  ignoredPitchBendNotes: number;
  discardedLayerCount: number;
}

export const emptyTally = (): NoteTally => ({
  mutedNotes: 0,
  ignoredPitchBendNotes: 0,
  discardedLayerCount: 0,
});

/** How a format says that it can't take a note. */
export interface Refusals {
  note(): never;
  pitchBend(): never;
  sample(program: number): never;
}

export interface NotePass {
  /** Tells of tempo, swing and controllers. */
  readonly model: MusicModel;
  readonly notes: readonly ModelNote[];
  readonly bank: SoundBank;
  /** Of the page, 0 to 1. */
  readonly volume: number;
  readonly options: MusicOptions;
  /** One sample for each note, for as long as it is written, without bends. */
  readonly simplified: boolean;
  readonly refuse: Refusals;
  readonly tally: NoteTally;
}

/** The page leaves room for many voices; a module has few. */
const OUTPUT_GAIN = 1.2;
const BENT = 1e-8;

export function* soundingNotes(pass: NotePass): Generator<SoundingNote> {
  const { model, notes, bank, volume, options, simplified, refuse, tally } = pass;
  const { mix, includeDrums, swing } = options;
  const scale = model.tempo / options.tempo;
  const isBent = bendTest();
  for (const [source, note] of notes.entries()) {
    const { track, velocity, program = 0, isDrums = false } = note;
    const level = mixGain(track, mix);
    if (velocity <= 0 || level <= 0 || (isDrums && !includeDrums)) {
      tally.mutedNotes += 1;
      continue;
    }
    const isNote = [note.time, note.duration, note.midi, velocity].every(Number.isFinite);
    if (!isNote || note.time < 0 || note.duration <= 0) refuse.note();
    const controls = model.gmControls?.get(track);
    if (controls && isBent(controls)) {
      if (!simplified) refuse.pitchBend();
      tally.ignoredPitchBendNotes += 1;
    }

    const at = swingTime(note.time, model, swing) * scale;
    const off = swingTime(note.time + note.duration, model, swing) * scale;
    const duration = (off - at) * (note.gate || 1);
    let regions = SF2Bank.regions(bank, program, note.midi, velocity, isDrums);
    const first = regions[0] ?? refuse.sample(program);
    if (simplified && regions.length > 1) {
      tally.discardedLayerCount += regions.length - 1;
      regions = [selectRegion(regions, note) ?? first];
    }
    const event = {
      t0: at,
      dur: duration,
      midi: note.midi,
      vel: velocity,
      track,
      // A drum sounds to its end; simplified, it lasts as long as it is written.
      isDrums: isDrums && !simplified,
      ornament: note.ornament === true,
      ornamentRelease: note.ornamentRelease,
    };
    yield {
      note,
      source,
      at,
      duration,
      level: level * volume * OUTPUT_GAIN,
      controls,
      layers: regions.map((region) => ({ region, sound: noteSound(region, event) })),
    };
  }
}

/** Sounds on for as long as it is wanted. */
export const loops = ({ mode }: SampleRegion): boolean => mode === 1 || mode === 3;

/** Does a track bend its notes anywhere? Tracks of one channel share their answer. */
function bendTest(): (controls: ChannelControls) => boolean {
  const known = new Map<ChannelControls, boolean>();
  return (controls) => {
    const answer = known.get(controls) ?? controls.bend.some(({ value }) => Math.abs(value) > BENT);
    known.set(controls, answer);
    return answer;
  };
}

/** The one sample that tells most of a note: the loudest, then the most central, then the nearest in pitch. */
export function selectRegion(
  regions: readonly SampleRegion[],
  { midi, velocity }: Pick<ModelNote, "midi" | "velocity">,
): SampleRegion | undefined {
  let best = regions[0];
  let least: readonly number[] = [];
  for (const region of regions) {
    if (region.end <= region.start) continue;
    const event = { t0: 0, dur: 1, midi, vel: velocity, track: 0, isDrums: false };
    const key = [
      -noteSound(region, event).peak,
      Math.abs(region.g[GENERATOR.pan] ?? 0),
      Math.abs((region.root <= 127 ? region.root : 60) - midi),
    ];
    if (least.length > 0 && !precedes(key, least)) continue;
    best = region;
    least = key;
  }
  return best;
}

function precedes(one: readonly number[], other: readonly number[]): boolean {
  const place = one.findIndex((value, index) => value !== other[index]);
  return place >= 0 && (one[place] ?? 0) < (other[place] ?? 0);
}
