/** What the dialog for sound bank and master sound says. */
import type { TextTable } from "../../languages/translate";

/**
 * Units such as `programs` and `kits` are entries of their own, without a placeholder for a
 * number.
 */
export const SOUND_TEXTS = {
  title: "Sound settings",
  bank: "Sound bank",
  loading: "Loading…",
  load: "Load SF2…",
  builtIn: "Built-in bank",
  volume: "Master level",
  reverb: "Room reverb",
  chorus: "Chorus",
  close: "Close",
  bankError: "Bank error",
  session: "Custom bank: current session only.",
  ready: "General MIDI ready",
  programs: "programs",
  kits: "kits",
  samples: "samples",
} as const satisfies TextTable;

/**
 * Derived from the table, so a removed entry shows up as a type error wherever its key is used.
 */
export type SoundTextKey = keyof typeof SOUND_TEXTS;
