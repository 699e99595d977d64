/** What the YuE2 export says. */

import { inAllLanguages, type TextTable } from "../../languages/translate";
import { STAGES } from "./stages";

/**
 * The entries run in groups, a heading followed by its choices: `polyphony` heads strict, highest
 * and lowest, and `rhythm` heads exact and quantize. Several texts state the same rule, so a
 * changed choice touches more than its own label. The reduction to one note, for example, stands
 * in highest and lowest, in errPolyphony and in the long help. Words such as cot=full,
 * yue2.prepare and format=yue2 are literal input for other programs and have to stay as they are
 * in any language. `as const` keeps the exact strings as types, while `satisfies` checks the
 * table's shape without widening it.
 */
export const YUE2_TEXTS = {
  title: "ABC-YuE2 export",
  export: "Export ABC-YuE2",
  cancel: "Cancel",
  intro:
    "Choose one source voice for Vocal, Ins, or both. Each part must be monophonic. The source arrangement remains unchanged.",
  vocal: "Vocal melody",
  ins: "Instrumental melody",
  none: "Rests only",
  primarySource: "Selected melody source",
  polyphony: "Polyphony",
  strict: "Keep every note; refuse polyphony",
  highest: "Highest note at each attack",
  lowest: "Lowest note at each attack",
  rhythm: "Rhythms",
  exact: "Exact native durations",
  quantize: "Quantize explicitly",
  grid: "Rhythmic grid",
  tempo: "Tempo",
  keepTempo: "Keep exact single tempo",
  firstTempo: "Use initial tempo",
  averageTempo: "Closest integer tempo for total duration",
  customTempo: "Custom tempo",
  bpm: "Quarter notes per minute",
  bars: "Measure lengths",
  fitBars: "Use matching short/irregular meters",
  strictBars: "Require complete original measures",
  harmony: "Chord symbols",
  noHarmony: "Free accompaniment; no symbols",
  keepHarmony: "Keep written chord symbols",
  harmonyVoice: "Chord source voice",
  loop: "Export A/B passage only",
  preview: "Preview ABC",
  working: "Preparing preview…",
  ready: "Validated; review the report",
  sourceChanged: "The source changed. Review a new preview before exporting.",
  report: "Conversion report",
  scope:
    "Notation and selected musical events are checked. Generated audio and the complete model input budget are not checked.",
  notes: "Output notes",
  discarded: "Discarded chord notes",
  shortened: "Shortened overlaps",
  quantized: "Quantized notes",
  minNoteLength: "Notes extended to one grid step",
  maxError: "Maximum timing change",
  adapted: "Adapted measures",
  midiRemoved: "Removed MIDI instructions",
  expanded: "Expanded repeated slots",
  barsCount: "Measures",
  duration: "Duration",
  omitted: "Excluded voices",
  neutralKey:
    "K:C is neutral notation: explicit accidentals retain sounding pitches and register, without transposing the melody.",
  metadata:
    "MIDI instructions, dynamics, notation decorations and lyrics are absent from the native plan. Enter lyrics, instrumentation and expression separately in YuE2.",
  longScore: "Long score: check the model context with your lyrics and style, or export an A/B passage.",
  review: "I have reviewed the selected melodies and adaptations.",
  bar: "Measure",
  beat: "Quarter beat",
  stageMelody: STAGES.yueMelody,
  stageRhythm: STAGES.yueRhythm,
  stageCheck: STAGES.yueCheck,
  errRhythm:
    "Choose or refine quantization: the rhythm cannot be written exactly on the native grid, or a note becomes too short.",
  errPolyphony:
    "Choose a monophonic source or an explicit highest/lowest-note reduction. Reduction shortens overlaps at the next chosen attack.",
  errTempo: "YuE2 needs one integer quarter-note tempo. Choose a tempo adaptation.",
  errNavigation:
    "Repeat navigation is ambiguous or unsupported. Write its complete playing order before exporting.",
  errPitch: "Only integer sounding MIDI pitches 0–127 are supported; microtones are not rounded.",
  errSource: "Resolve the source notation warnings before exporting.",
  errVoice: "Select a sounding melodic voice. Drum voices cannot serve as pitched melodies.",
  errChord: "Correct unsupported or conflicting chord symbols, or omit harmony.",
  errBars: "Measure lengths and meters disagree. Select matching meters or correct the source.",
  errGeneral: "The export could not be validated. The source has not been changed.",
  help: "ABC-YuE2 in the Export menu prepares the selected tune for YuE2, a model that generates music. Choose a source voice for Vocal and one for Ins; an unused part gets rests. Two independent single-note lines are written, never a whole arrangement. Strict polyphony refuses chords and overlaps; the highest or lowest note keeps one note of each attack and shortens held ones. Repeats with first and second endings follow the editor’s playing order; unclear navigation is refused. Dotted lengths are kept, tuplets need explicit quantization: every chosen note keeps at least one step of the grid, and notes that would fall together are refused. Short and irregular measures get meters of their own, without added silence. One whole-number tempo is written. MIDI instructions are removed; sounding pitches stay, with explicit accidentals in K:C. Supported chord symbols go into Vocal: use cot=full with them and cot=melody without. Read the preview and its counts before you download the file from the progress window. The A/B option exports that passage alone. The checks promise neither the generated sound nor that the model has room for the text. MCP clients use yue2.prepare and abc_export format=yue2.",
} as const satisfies TextTable;

/**
 * The keys of the table as a union, so that no second list has to be kept. "grid" is accepted
 * where a Yue2Text is wanted and "grids" is a compile error; removing an entry likewise shows up
 * wherever its key is still used. This depends on `satisfies` above: a type annotation on the
 * constant would give the keys of TextTable instead of the ones written here.
 */
export type Yue2Text = keyof typeof YUE2_TEXTS;

/** For the guides. */
export const yue2Texts = inAllLanguages(YUE2_TEXTS);
