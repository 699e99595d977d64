/** What the export as an XM module says. */
import { type TextTable, tr } from "../../../platform";

/**
 * The first keys after the title are also names of modes: "auto", "simplified" and "techniques"
 * are the values the page test selects in the dialog. Its menu entry, its labels and its button
 * are found by the words here, in English and partly in French, so rewording means changing that
 * test as well. What techniquesReport says of later controller changes holds because the
 * arrangement reads the volume of a note once, at its onset; code that follows controllers through
 * a note would need a new sentence.
 */
const TEXTS = {
  menu: "Export XM (FastTracker II)",
  title: "XM export — choose the representation",
  simplified: "Simplified editable notes",
  auto: "Automatic — full conversion or stereo mix",
  native: "Full editable conversion (strict)",
  rendered: "Rendered stereo mix",
  techniques: "Tracker techniques — composites and effects",
  techniquesHelp:
    "Recurrent simultaneous sounds can share a composite sample. Drums and bass have priority; ED5 is reserved for pads and slow attacks. Arpeggios and quieter restarts remain available. Six ticks per row; rhythm, durations and articulation can change.",
  simplifiedHelp:
    "One base sample per note, no layered sounds, sustain pedal or release tails. Keeps editable notes and velocities, with a simpler sound. Up to 32 simultaneous notes; effects and pitch bends are ignored.",
  autoHelp:
    "Tries full editable conversion first, then the stereo mix when required by the format limits. The report identifies the result.",
  nativeHelp:
    "Keeps all SF2 layers and volume envelopes as far as the format allows. Refuses conversion if the editable limits are exceeded.",
  renderedHelp:
    "Includes the complete sound and effects. Notes are mixed into two audio samples and cannot be edited separately.",
  start: "Create XM",
  cancel: "Cancel",
  ack: "I have reviewed the XM conversion limits.",
  report: "XM conversion report",
  details: "Technical details",
  instrumentReport:
    "Editable notes and selected SF2 samples. PCM16, up to 32 channels and 128 instruments. Volume envelopes are approximated with 12 points; velocity uses note volumes. SF2 filters, chorus and reverb are not reproduced.",
  patternReport:
    "Samples are shared to stay within 128 XM instruments. All notes remain editable. The complete player envelopes and velocities are stored in pattern volumes (10 ms, 0–64); instrument envelopes are flat. SF2 filters, chorus and reverb are not reproduced.",
  fallbackReport:
    "Automatic XM export used the complete rendered stereo mix because editable conversion exceeded the format limits. The selected bank, note envelopes, velocities and player effects are included. Two continuous audio samples preserve all audible parts without a 32-voice limit. Individual notes are no longer separately editable.",
  renderedReport:
    "Rendered stereo XM: the selected bank, envelopes, velocities and player effects are included in two continuous audio samples. Individual notes are not separately editable.",
  simplifiedReport:
    "Editable simplified notes: one base sample per note, original note durations, flat envelopes. Additional SF2 layers, sustain pedal, release tails, effects and pitch bends are ignored. Velocities and MIDI volume/pan are retained.",
  techniquesReport:
    "Tracker arrangement with recurrent composite samples, chord arpeggios and quieter restarts. Drums and bass have priority; ED5 is reserved for pads and slow attacks. Composites combine constituent notes into one editable sample. Rhythm and articulation can change. Later controller changes and pan are not reproduced.",
  figures: "{0} ch · {1} instruments · {2} patterns · Δt ≤ {3} ms · Δpitch ≤ {4} cents · {5}",
  flatEnvelopes: "flat envelopes",
  patternEnvelopes: "envelopes in patterns",
  simplifiedFigures: "{0} note triggers · {1} extra layers ignored",
} as const satisfies TextTable;

/**
 * Keeps callers to the keys of the table. This works because the table is declared as constant and
 * only checked against TextTable, which would otherwise widen the keys.
 */
export type XmText = keyof typeof TEXTS;

/**
 * Returns a finished string, so a text already on display doesn't follow a change of language
 * until it is asked for again. Numbers have to arrive in the unit the sentence names: figures
 * expects milliseconds at {3} and cents at {4}, and nothing here converts or rounds them.
 */
export const xmText = (key: XmText, ...values: readonly unknown[]): string => tr(TEXTS[key], ...values);
