/** What the export as a ProTracker module says. */
import { type TextTable, tr, UI_LANGUAGES } from "../../../platform";
import { STAGES } from "../../messages/stages";

/**
 * Placeholders are numbered by the order of the values given to modText, so moving one within a
 * sentence is harmless but renumbering it is not. The words for the three stages come from the
 * shared stage texts, to read the same wherever they appear. The page test finds the menu entry,
 * the dialog and its button by the English words here, so a new wording has to be carried over
 * there. The 100 patterns of 64 rows named in the specification are also behind the row limit of
 * the tracker arrangement.
 */
const TEXTS = {
  menu: "Export MOD (ProTracker)",
  title: "ProTracker MOD export",
  native: "Editable patterns + instrument samples",
  rendered: "Rendered stereo mix",
  nativeHelp:
    "Keeps notes and the selected bank samples. Four simultaneous sample voices maximum. SF2 filters, chorus and reverb are not reproduced; volume envelopes use a 10 ms grid. Released tails can be shortened, with a report.",
  renderedHelp:
    "Samples the actual stereo output, including effects and all parts. Patterns trigger blocks of the mix, not individual editable notes. Sample rate adapts to the 31-slot capacity; overly long audio is refused.",
  start: "Create MOD",
  cancel: "Cancel",
  ack: "I have reviewed the conversion and accept the MOD limitations.",
  report: "Conversion report",
  spec: "4 channels · 31 sample slots · signed 8-bit PCM · 64 rows/pattern · 100 patterns maximum · 65,534 bytes/sample · no extensions. The sound is not lossless.",
  error:
    "Conversion refused; no notes or samples have been silently removed. Choose the rendered mode for complex polyphony, or export a shorter A/B loop.",
  modSamples: STAGES.modSamples,
  modPatterns: STAGES.modPatterns,
  modValidate: STAGES.modValidate,
  auto: "Automatic — editable patterns when possible",
  autoHelp:
    "Tries editable patterns first. If the four ProTracker voices or sample limits are exceeded, exports the complete rendered stereo mix instead. The report identifies this conversion; its patterns contain audio blocks, not individual notes.",
  fallback:
    "Automatic conversion used the rendered stereo mix because the editable ProTracker limits were exceeded. All parts are mixed into the audio; individual notes are not editable in this MOD.",
  simplified: "Simplified editable notes (4 voices)",
  reduced: "Simplified notes + reduction to 4 voices",
  simplifiedHelp:
    "One base sample per note, flat envelopes, no sustain pedal or release tails. Keeps note velocities and MIDI volume. Still refuses more than four simultaneous notes; effects and pitch bends are ignored.",
  reducedHelp:
    "Keeps one base sample and every note trigger, but shortens occupied notes and staggers extra chord notes in 10 ms steps to fit four voices. Rhythm and harmony can change. The report gives counts and the largest delay.",
  simpleReport:
    "Simplified editable notes: extra layers, envelopes, sustain pedal, release tails, effects and pitch bends are ignored.",
  techniques: "Tracker techniques — composites and effects",
  techniquesHelp:
    "Recurrent simultaneous sounds can share a composite sample. Four voices, six ticks per row. Drum and bass attacks have priority; ED5 is reserved for pads and slow attacks. Arpeggios and quieter restarts remain available. Rhythm and articulation can change. Samples and volume variants share the 31-slot limit.",
  simpleCounts:
    "{0} triggers retained · {1} layers ignored · {2} shortened notes · {3} delayed starts · maximum delay {4} ms",
} as const satisfies TextTable;

/**
 * Follows from the table: a key added there is allowed at once, and a removed one fails to compile
 * wherever it is still asked for.
 */
export type ModText = keyof typeof TEXTS;

/**
 * Hands over the text itself and not its key, so what is found for another language can depend
 * only on the wording. The number of values isn't checked by the types. For simpleCounts with 24,
 * 3, 2, 1 and 20 the result begins "24 triggers retained · 3 layers ignored".
 */
export const modText = (key: ModText, ...values: readonly unknown[]): string => tr(TEXTS[key], ...values);

/** Norwegian by its older code. */
export const MOD_LANGUAGES: readonly string[] = UI_LANGUAGES.map(({ code }) => (code === "nb" ? "no" : code));
