/** How the musician wants to see the followed voice: as score or tablature, and on which strings. Kept in the browser. */
import { readSetting, writeSetting } from "../../platform";
import { type GuitarId, guitars, isGuitar } from "./instruments";

export const MODES = ["auto", "score", "tab"] as const;
export type Mode = (typeof MODES)[number];

interface Preferences {
  /** "auto" shows tablature for drums alone. */
  mode: Mode;
  instrument: GuitarId;
  /** MIDI numbers of the open strings between commas; empty for the instrument's own. */
  tuning: string;
}

const STORAGE_KEY = "abc-tab-preferences";
const LOWEST_STRING = 12;
const HIGHEST_STRING = 100;

let preferences: Preferences = { mode: "auto", instrument: "guitar6", tuning: "" };
export const tabPreferences = (): Readonly<Preferences> => preferences;

/** Once, before anything is shown. What can't be read is left out. */
export function loadTabPreferences(): void {
  let stored: Partial<Record<keyof Preferences, unknown>>;
  try {
    stored = JSON.parse(readSetting(STORAGE_KEY) ?? "{}") ?? {};
  } catch {
    stored = {};
  }
  const instrument = String(stored.instrument);
  const tuning = String(stored.tuning);
  const known = isGuitar(instrument) ? instrument : preferences.instrument;
  preferences = {
    mode: MODES.find((mode) => mode === stored.mode) ?? preferences.mode,
    instrument: known,
    tuning: isTuning(tuning, known) ? tuning : "",
  };
}

export const pitchesOf = (tuning: string) => tuning.split(",").map(Number);

export function isTuning(text: string, instrument: GuitarId): boolean {
  if (text === "") return true;
  const pitches = pitchesOf(text);
  const isString = (pitch: number) =>
    Number.isInteger(pitch) && pitch >= LOWEST_STRING && pitch <= HIGHEST_STRING;
  return pitches.length === guitars[instrument].length && pitches.every(isString);
}

/** Fails with the name of the first field that isn't valid, and changes nothing then. */
export function changeTabPreferences(next: { mode?: string; instrument?: string; tuning?: string }): void {
  const mode = next.mode ? MODES.find((known) => known === next.mode) : preferences.mode;
  if (!mode) throw new Error("notation");
  const instrument = next.instrument || preferences.instrument;
  if (!isGuitar(instrument)) throw new Error("instrument");
  // Another instrument has other strings.
  const tuning = next.tuning ?? (next.instrument ? "" : preferences.tuning);
  if (!isTuning(tuning, instrument)) throw new Error("tuning");
  preferences = { mode, instrument, tuning };
  writeSetting(STORAGE_KEY, JSON.stringify(preferences));
}
