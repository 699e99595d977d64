/** What a project keeps of score follow, checked. */

import { isRecord } from "../../model/checks";
import type { Track } from "../../model/model-types";
import type { NewTuneNumber } from "../../platform";
import type { FollowSettings } from "../../state/document";
import { followState } from "../../state/follow";

const MOST_VOICES = 10_000;
const LONGEST_KEY = 512;

/** Nothing at all means the defaults. Throws a sentence for the user. */
export function checkedFollowSettings(input?: unknown): FollowSettings {
  // Any falsy input counts as nothing, an empty text or null included.
  if (!input) return { locked: true, enabled: true, voices: {} };
  if (!isRecord(input)) throw new Error("Invalid follow settings");
  return {
    locked: input.locked !== false,
    enabled: input.enabled !== false,
    voices: checkedVoices(input.voices),
  };
}

function checkedVoices(input: unknown): Record<string, string> {
  if (!input) return {};
  if (!isRecord(input)) throw new Error("Invalid follow settings");
  const entries = Object.entries(input);
  // Counted before the entries are looked at, so an oversized record is refused without checking
  // each one.
  if (entries.length > MOST_VOICES) throw new Error("Too many follow preferences");
  const voices: Record<string, string> = {};
  for (const [tuneIndex, key] of entries) {
    // Tunes are keyed by one to five digits, so `first` or `-1` is refused. One bad entry refuses
    // the whole record.
    if (!/^\d{1,5}$/.test(tuneIndex) || typeof key !== "string" || key.length > LONGEST_KEY) {
      throw new Error("Invalid follow voice");
    }
    voices[tuneIndex] = key;
  }
  return voices;
}

/** Followed voices by tune, after the tunes have got other numbers. */
export function renumberedVoices(
  voices: Readonly<Record<string, string>>,
  numberOf: NewTuneNumber,
): Record<string, string> {
  // A tune that has no new number loses its voice. If `numberOf` turns 2 into 1 and knows no 0, `{
  // 0: a, 2: b }` becomes `{ 1: b }`.
  const entries = Object.entries(voices).flatMap(([tune, key]) => {
    const number = numberOf(Number(tune));
    return number === undefined ? [] : [[number, key]];
  });
  return Object.fromEntries(entries);
}

/** Names a voice in project files and settings. */
export function followVoiceKey({ voiceId, index }: Pick<Track, "voiceId" | "index">): string {
  // The index keeps voices with the same id apart. A first voice without an id gets `["1",0]`.
  // Saved choices are compared with this exact text, so another format would no longer match them.
  return JSON.stringify([voiceId || String(index + 1), index]);
}

export function followProjectSettings(): FollowSettings {
  const { prefs, playbackSyncEnabled } = followState;
  // The voices are copied, so a later choice doesn't alter settings that were already handed out.
  return { locked: prefs.locked, enabled: playbackSyncEnabled, voices: { ...prefs.voices } };
}
