/** What a student's browser remembers of the look, for every lesson of the same place. */
import { parse } from "../core/parameters";
import { player } from "./state";

const STORED = {
  "abc-lesson-appearance": ["theme", "effects", "zoom"],
  "abc-lesson-score": ["score-zoom", "score-view"],
} as const;

export function storeOptions(key: keyof typeof STORED): void {
  const values = STORED[key].map((name) => [name, player.options[name]]);
  try {
    localStorage.setItem(key, JSON.stringify(Object.fromEntries(values)));
  } catch {
    // The next lesson looks as it was exported.
  }
}

/** What can't be read, or isn't allowed any more, is passed over. */
export function restoreOptions(): void {
  for (const [key, names] of Object.entries(STORED)) {
    const stored = readRecord(key);
    for (const name of names) {
      if (!Object.hasOwn(stored, name)) continue;
      try {
        player.options = parse({ [name]: stored[name] }, player.options);
      } catch {
        // Another version of the player wrote it.
      }
    }
  }
}

function readRecord(key: string): Record<string, unknown> {
  try {
    const record: unknown = JSON.parse(localStorage.getItem(key) ?? "{}");
    return typeof record === "object" && record !== null ? { ...record } : {};
  } catch {
    return {};
  }
}
