/** What the A/B passage says: its buttons, dialog, help and errors. */
import type { TextTable } from "../../languages/translate";

/**
 * The page test for exports finds its menu entries by the wording of `exportLoopWav` and
 * `exportLoopAbc`, and expects an error that matches `invalidLoop`. Whoever rewords these has to
 * change that test, and the dictionaries that are searched by the English text.
 */
export const LOOP_TEXTS = {
  loopSettings: "A/B loop settings",
  setA: "Set A at cursor",
  setB: "Set B at cursor",
  toggleLoop: "Enable / disable loop",
  playLoop: "Play loop",
  startSeconds: "A — start (source seconds)",
  endSeconds: "B — exclusive end (source seconds)",
  repeats: "Repeats (0 = infinite)",
  measures: "By measures…",
  clearLoop: "Clear loop",
  cancel: "Cancel",
  apply: "Apply",
  invalidLoop: "Choose 0 ≤ A < B within the current tune.",
  shortLoop: "Live synthesis requires a loop of at least 10 ms.",
  exportLoopWav: "Export loop — WAV",
  exportLoopMidi: "Export loop — MIDI",
  exportLoopAbc: "Export loop — ABC",
  position: "Playback position",
  loopHelp:
    "A and B use the same musical positions in all views. Values below are seconds at the source tempo; the selected playback tempo is also used for export.",
  loopExportHelp:
    "WAV: exact sample interval [A, B), with source pre-roll and no added tail. MIDI and ABC: clipped, rebased musical events; ABC does not encode MIDI controller automation.",
  loopGesture:
    "Set A at cursor: Alt+🖱 / Alt+A · Set B at cursor: Alt+Shift+🖱 / Alt+B · Play loop: Alt+L · A/B loop settings: Alt+Shift+L",
} as const satisfies TextTable;

/**
 * Follows the table by itself. This relies on `satisfies` above, which checks the entries without
 * widening their names to plain strings.
 */
export type LoopTextKey = keyof typeof LOOP_TEXTS;
