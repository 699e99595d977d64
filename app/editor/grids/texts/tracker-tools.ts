/** What the help says about the editing tools of the tracker, beside their commands. */
import type { TextTable } from "../../languages/translate";

/**
 * Holds the help on the tracker's tools that no single command carries. The texts promise
 * behaviour that lives elsewhere: edits without a selection take the current cell, a paste refuses
 * conflicts, and history goes five edits back, the number that the page test reads as 5/5.
 * Changing such a rule means changing its sentence here.
 */
export const TRACKER_TOOL_MESSAGES = {
  voice: "Whole current voice",
  helpTitle: "Tracker editing and history",
  credits: "Credits and keyboard reference",
  focusHelp:
    "Focus the tracker grid. Shortcuts do not intercept text fields. Without a selection, edits target the current cell. Ctrl also accepts Cmd.",
  clipboardHelp:
    "The internal note clipboard preserves relative beats and velocities. Pasting adds notes using the destination voices and tempo; it never pushes surrounding music. Conflicting notes are refused. Edits stop playback.",
  historyHelp:
    "Five project edits can be undone and redone, including ABC, working MIDI and annotations. A new edit discards redo. Opening another project resets history. The clipboard is local to this session.",
  inspiration:
    "Keyboard inspiration only; no FastTracker II code or samples are included. Some shortcuts are adapted for browsers. Alt+F4 is deliberately not used.",
} as const satisfies TextTable;
