/** What the dialog for sound bank and master sound says. */
import { defineTexts } from "../../platform/localization/messages";

/** Name of the table. */
export const SOUND_TEXTS = "SOUND_SETTINGS";

const texts = {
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
} as const;

export type SoundTextKey = keyof typeof texts;

defineTexts(SOUND_TEXTS, texts);
