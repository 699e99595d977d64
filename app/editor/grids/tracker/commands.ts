/** What the tracker's editing tools do. Their buttons, their keys and their help are made from these entries. */

import { HISTORY_STEPS } from "../../library";
import type { EnglishText } from "../../platform";
import { tkDeleteSelected, tkDeselectAll, tkDuplicateSelected, tkSelectAll } from "./edits";
import { copy, cut, paste, type Scope, transpose } from "./tools";

export interface TrackerCommand {
  /** Attributes of its button. */
  readonly button: Readonly<Record<string, string>>;
  /** On the button in place of the text, which is its tooltip then. */
  readonly sign?: string;
  readonly text: EnglishText;
  /** Keys are named as the help shows them: "Ctrl+Shift+↓". Ctrl is also Cmd. The tooltip names the first. */
  readonly key?: string;
  readonly otherKey?: string;
  /** Does the same with the whole voice. */
  readonly voiceKey?: string;
  /** Without any the button is off. */
  readonly needs?: "notes" | "clipboard" | "undo" | "redo";
  run(scope: Scope): unknown;
}

/** Commands that the help tells in one line. */
export type CommandGroup = readonly TrackerCommand[];

export const TRANSPOSING: readonly CommandGroup[] = [
  [
    {
      button: { id: "tracker-down" },
      sign: "−1",
      text: "Lower selection by one semitone",
      key: "Ctrl+↓",
      otherKey: "Alt+F1",
      needs: "notes",
      run: () => transpose(-1),
    },
    {
      button: { id: "tracker-up" },
      sign: "+1",
      text: "Raise selection by one semitone",
      key: "Ctrl+↑",
      otherKey: "Alt+F2",
      needs: "notes",
      run: () => transpose(1),
    },
  ],
  [
    {
      button: { id: "tracker-oct-down" },
      sign: "−12",
      text: "Lower selection by one octave",
      key: "Ctrl+Shift+↓",
      otherKey: "Alt+Shift+F1",
      needs: "notes",
      run: () => transpose(-12),
    },
    {
      button: { id: "tracker-oct-up" },
      sign: "+12",
      text: "Raise selection by one octave",
      key: "Ctrl+Shift+↑",
      otherKey: "Alt+Shift+F2",
      needs: "notes",
      run: () => transpose(12),
    },
  ],
];

export const CLIPBOARD: CommandGroup = [
  {
    button: { id: "tracker-cut", "data-icon": "cut" },
    sign: "✂",
    text: "Cut selection",
    key: "Ctrl+X",
    voiceKey: "Shift+F3",
    needs: "notes",
    run: cut,
  },
  {
    button: { id: "tracker-copy", "data-icon": "copy" },
    sign: "⧉",
    text: "Copy selection",
    key: "Ctrl+C",
    voiceKey: "Shift+F4",
    needs: "notes",
    run: copy,
  },
  {
    button: { id: "tracker-paste", "data-icon": "paste" },
    sign: "▣",
    text: "Paste at cursor",
    key: "Ctrl+V",
    voiceKey: "Shift+F5",
    needs: "clipboard",
    run: paste,
  },
];

export const UNDO: TrackerCommand = {
  ...HISTORY_STEPS.undo,
  button: { id: "tracker-undo", "data-icon": "undo" },
  sign: "↶",
  needs: "undo",
};

export const REDO: TrackerCommand = {
  ...HISTORY_STEPS.redo,
  button: { id: "tracker-redo", "data-icon": "redo" },
  sign: "↷",
  needs: "redo",
};

export const SELECTION: CommandGroup = [
  { button: { "data-hook": "hook-281" }, text: "Select all", key: "Ctrl+A", run: tkSelectAll },
  // Escape does it too, beside what it does for others.
  { button: { "data-hook": "hook-282" }, text: "None", run: tkDeselectAll },
  { button: { "data-hook": "hook-280" }, text: "Duplicate", key: "Ctrl+D", run: tkDuplicateSelected },
  { button: { "data-hook": "hook-279" }, text: "Delete", key: "Delete", run: tkDeleteSelected },
];

/** What each key does. */
export function runsByKey(commands: CommandGroup): ReadonlyMap<string, () => unknown> {
  const runs = new Map<string, () => unknown>();
  for (const { key, otherKey, voiceKey, run } of commands) {
    for (const name of [key, otherKey]) if (name) runs.set(name, () => run("selection"));
    if (voiceKey) runs.set(voiceKey, () => run("track"));
  }
  return runs;
}
