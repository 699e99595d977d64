/** Interface texts with numbers or names in them, and the keys that they are translated by. */
import type { EnglishText } from "../../languages/translations";

/** In this order; each recogniser takes the whole text, and its captures fill the key's placeholders. */
export const UI_DYNAMIC_PATTERNS: readonly (readonly [recogniser: RegExp, key: EnglishText])[] = [
  [/^Diagnostics \((\d+)\)$/, "Diagnostics ({0})"],
  [
    /^(\d+) tracks · (\d+) notes\. Exact durations, pitches, voices and tempo preserved\. Selection affects transcription and playback\.$/,
    "{0} tracks · {1} notes. Exact durations, pitches, voices and tempo preserved. Selection affects transcription and playback.",
  ],
  [/^(.*?) · (\d+) annotation\(s\)$/, "{0} · {1} annotations"],
  [/^(\d+) notes · channel (\d+) · (.*)$/, "{0} notes · channel {1} · {2}"],
  [/^Row (\d+) · Voice (\d+)$/, "Row {0} · Voice {1}"],
  [/^(\d+)–(\d+) \/ (\d+) · Page (\d+)\/(\d+)$/, "{0}–{1} / {2} · Page {3}/{4}"],
  [/^Measure (\d+) \/ (\d+)$/, "Measure {0} / {1}"],
  [/^Measure (\d+)$/, "Measure {0}"],
  [/^Verse (\d+)$/, "Verse {0}"],
  [/^Page (\d+)\/(\d+)$/, "Page {0}/{1}"],
  [/^(\d+) notes$/, "{0} notes"],
  [/^(\d+) tracks$/, "{0} tracks"],
  [/^Volume (.+)$/, "Volume {0}"],
  [/^Show (.+)$/, "Show {0}"],
  [/^Mute (.+)$/, "Mute {0}"],
  [/^Program (.+)$/, "Program {0}"],
  [/^Include (.+)$/, "Include {0}"],
  [/^Delete (.+)$/, "Delete {0}"],
  [
    /^Follow V:(.+?) — (.+)\. View only: audio mix is unchanged\.$/,
    "Follow V:{0} — {1}. View only: audio mix is unchanged.",
  ],
  [/^Insert (.+)$/, "Insert {0}"],
  [/^Lyrics (\d+)$/, "Lyrics {0}"],
];

/** The first pattern that fits. */
export function matchDynamicPattern(text: string): { key: EnglishText; values: string[] } | undefined {
  for (const [recogniser, key] of UI_DYNAMIC_PATTERNS) {
    const match = recogniser.exec(text);
    if (match) return { key, values: match.slice(1) };
  }
  return undefined;
}
