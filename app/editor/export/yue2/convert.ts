/** Turns the music of a tune into a text for the YuE2 model, and tells what was lost on the way. */
import { isRecord } from "../../model/checks";
import type { MusicModel } from "../../model/model-types";
import type { ExportJob } from "../../platform";
import { CHORD, DURATIONS, fail, ROLES, type Role, UPSTREAM, VOICE_HEADERS } from "./dialect";
import { beatsOf, chooseGrid, placeBars, placeChords, placeNotes, sourceBars, unitsOf } from "./grid";
import { chooseChords, chooseMelody, type Passage } from "./melody";
import {
  LONGEST_TEXT,
  type NativeText,
  type PlannedChord,
  type PlannedNote,
  parseNative,
} from "./native-reader";
import { type ConversionOptions, options } from "./options";
import { checkNavigation, midiInstructions } from "./source-checks";
import { chooseTempo } from "./tempo";
import { writeNative } from "./write-native";

/**
 * In beats. Lets the end of a passage exceed the tune by a floating-point error.
 */
const ROUNDING = 1e-7;
/** In grid units. The longest note takes 48 of them and at least three characters, so no text has room for more. */
const LONGEST_MUSIC = 16 * LONGEST_TEXT;

export interface Conversion {
  readonly abc: string;
  readonly report: ConversionReport;
  /** The text as its reader understands it. */
  readonly parsed: NativeText;
}

/**
 * Derived from what convert returns, so a field added to its report appears here by itself. The
 * return type of convert must stay inferred, or the two would define each other.
 */
export type ConversionReport = Awaited<ReturnType<typeof convert>>["report"];

/**
 * Just the members that prepare uses, so a caller can pass a plain object in place of a whole
 * export job.
 */
export type ConversionJob = Pick<ExportJob, "check" | "report" | "yield">;

type Stage = "yueMelody" | "yueRhythm" | "yueCheck";

/** Reads nothing but the model that it is given. */
export async function prepare(model: MusicModel, input?: unknown, job?: ConversionJob): Promise<Conversion> {
  // The options are read inside the async function, so a bad one rejects the promise instead of
  // throwing at the caller. The callback is the pause between slices of work: without a job it
  // gives the event loop a turn; with one, check comes first, so that a cancelled job stops by
  // throwing before it reports progress.
  return convert(model, options(input), async (stage, done, total) => {
    if (!job) return new Promise((resolve) => setTimeout(resolve, 0));
    job.check();
    job.report(stage, done, total);
    return job.yield();
  });
}

/**
 * Narrows the tune step by step: choose the notes in beats, find a grid, place everything on it in
 * whole units, write the text, then read that text back. Any step may end the conversion by
 * throwing a failure.
 */
async function convert(
  model: MusicModel,
  choices: ConversionOptions,
  rest: (stage: Stage, done: number, total: number) => Promise<void>,
) {
  checkNavigation(model);
  if (model.notes.length === 0 || model.measures.length === 0) fail("empty");
  const passage = passageOf(model, choices.range);
  const length = passage.end - passage.start;
  // One record shared by the steps below, which add to it as they drop or alter something; the
  // report takes it over at the end.
  const losses = {
    selectedNotes: 0,
    discardedNotes: 0,
    shortenedNotes: 0,
    quantizedNotes: 0,
    maxQuantizationBeats: 0,
    minimumDurationNotes: 0,
    adaptedBars: 0,
    clippedNotes: 0,
    expandedSlots: 0,
  };

  const tracks = { Vocal: choices.vocal, Ins: choices.ins };
  const melodyOf = (role: Role) => {
    const part = { role, track: tracks[role], reduction: choices.polyphony };
    return chooseMelody(model, part, passage, losses, (done, total) => rest("yueMelody", done, total));
  };
  const melodies = { Vocal: await melodyOf("Vocal"), Ins: await melodyOf("Ins") };
  const all = [...melodies.Vocal, ...melodies.Ins];
  // The tune has notes, but the chosen tracks may have none within the passage.
  if (all.length === 0) fail("empty");
  await rest("yueMelody", losses.selectedNotes, losses.selectedNotes);

  const measures = sourceBars(model, passage);
  const { harmonyVoice, vocal, ins } = choices;
  // Without a harmony voice of its own, the chords come from the vocal track, then from the
  // instrumental one. Track 0 is a valid choice, hence ?? and not ||.
  const changes =
    choices.harmony === "keep" ? chooseChords(model, harmonyVoice ?? vocal ?? ins, passage) : [];

  // The grid has to suit every border that will be written: both ends of the passage, chord
  // changes, bars and notes of both voices.
  const positions = [0, length, ...changes.map(({ beat }) => beat)];
  for (const { beat, endBeat } of [...measures, ...all]) positions.push(beat, endBeat);
  const denominator = chooseGrid(choices, positions);
  const limits = { end: unitsOf(length, denominator), isQuantized: choices.rhythm === "quantize" };
  // Must come before placing and writing, whose work would otherwise grow with the length of the
  // music.
  if (limits.end > LONGEST_MUSIC) fail("size");
  const notes = {
    Vocal: placeNotes(melodies.Vocal, denominator, limits, losses),
    Ins: placeNotes(melodies.Ins, denominator, limits, losses),
  };
  const chords = placeChords(changes, denominator);
  const bars = placeBars(measures, denominator, choices, losses);
  const { bpm, sourceSeconds, errorOf } = chooseTempo(model, choices, passage);

  const abc = await writeNative({ bars, notes, chords, denominator, bpm }, (done, total) =>
    rest("yueRhythm", done, total),
  );

  await rest("yueCheck", 0, 1);
  const parsed = parseNative(abc);
  // The keys must stay in the order beat, endBeat, midi, because checkReadBack compares JSON
  // strings. Beats are computed back from grid units, so the comparison is with the rounded note
  // and not with the source.
  const written = (role: Role): PlannedNote[] =>
    notes[role].map(({ a, b, midi }) => ({
      beat: beatsOf(a, denominator),
      endBeat: beatsOf(b, denominator),
      midi,
    }));
  const expected = { Vocal: written("Vocal"), Ins: written("Ins") };
  const planned = chords.map(({ tick, name }) => ({ beat: beatsOf(tick, denominator), name }));
  checkReadBack(parsed, expected, planned);
  await rest("yueCheck", 1, 1);

  const { discardedNotes, shortenedNotes, quantizedNotes, adaptedBars, clippedNotes } = losses;
  // Playing out repeats is counted in expandedSlots but isn't a loss, so it is left out here. A
  // tempo choice other than strict marks the result as lossy further down, even if no count is
  // above zero.
  const changed = discardedNotes + shortenedNotes + quantizedNotes + adaptedBars + clippedNotes;
  const report = {
    sourceNotes: model.notes.length,
    ...losses,
    removedMidiInstructions: midiInstructions(model),
    omittedTracks: model.tracks
      .filter(({ index }) => index !== vocal && index !== ins)
      .map(({ index, name, noteCount }) => ({ index, name, notes: noteCount })),
    upstream: UPSTREAM,
    maxTimingErrorMs: errorOf([...notes.Vocal, ...notes.Ins], denominator),
    title: model.title,
    choices,
    voices: tracks,
    bars: bars.length,
    denominator,
    bpm,
    sourceSeconds,
    outputSeconds: (parsed.durationBeats * 60) / bpm,
    outputNotes: all.length,
    chords: chords.length,
    cot: chords.length > 0 ? "full" : "melody",
    neutralKey: "C",
    scope:
      "native-dialect structure and selected-event roundtrip; generation and tokenizer budget not tested",
    lossy: changed > 0 || choices.tempo !== "strict",
    expected,
    bytes: new TextEncoder().encode(abc).length,
  };
  return { abc, report, parsed };
}

function passageOf({ durationBeats = 0 }: MusicModel, range: unknown): Passage {
  // No range means the whole tune. A range that isn't a record becomes 0 to 0 and fails the test
  // start < end; values that aren't numbers become NaN, which fails every comparison.
  if (range === undefined || range === null) return { start: 0, end: durationBeats };
  const [start, end] = isRecord(range) ? [Number(range.startBeat), Number(range.endBeat)] : [0, 0];
  return start >= 0 && start < end && end <= durationBeats + ROUNDING ? { start, end } : fail("range");
}

/** What was written must sound as it was planned. */
function checkReadBack(
  { voices }: NativeText,
  expected: Readonly<Record<Role, readonly PlannedNote[]>>,
  chords: readonly PlannedChord[],
): void {
  for (const role of ROLES) {
    if (JSON.stringify(voices[role].notes) !== JSON.stringify(expected[role])) fail("roundtrip", { role });
  }
  // Each bar names the chord in force again.
  const changes = (list: readonly PlannedChord[]) =>
    JSON.stringify(list.filter(({ name }, index) => list[index - 1]?.name !== name));
  // Repeats of a name are dropped on both sides first: one planned Am that is written again in the
  // second bar still counts as one change. Chords are read from the vocal voice alone.
  if (changes(voices.Vocal.chords) !== changes(chords)) fail("roundtrip", { role: "harmony" });
}

export const ABCYuE2Core = Object.freeze({
  UPSTREAM,
  DURATIONS,
  VOICE_HEADERS,
  CHORD,
  parseNative,
  prepare,
  options,
});
