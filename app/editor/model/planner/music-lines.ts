/** The lines of music that lines of words belong to. */
import { lineCommentStart } from "../../notation/text-preparation";
import type { MusicModel, Slot } from "../model-types";
import { sourceNoteTokens } from "../note-tokens";
import { slotKey } from "./words";

/** The notes of a voice that one line of words counts; none where all is silent. */
export interface MusicLine {
  start: number;
  /** Where its last note or rest begins. */
  end: number;
  slots: Slot[];
}

/** The lines of music of each voice; a line that ends in a backslash goes on. Overlays have no words. */
export function musicLines(candidate: string, { tracks }: MusicModel): Map<string, MusicLine[]> {
  const voices = new Map<string, MusicLine[]>();
  for (const { voiceId, slots = [] } of tracks) {
    if (voices.has(voiceId)) continue;
    const lines = new Map<number, MusicLine>();
    for (const slot of new Map(slots.map((entry) => [slotKey(entry), entry])).values()) {
      const [token] = sourceNoteTokens(candidate, slot.start ?? 0, slot.end ?? 0);
      if (!token) continue;
      const start = lineStart(candidate, token.start);
      const line = lines.get(start) ?? { start, end: token.start, slots: [] };
      line.end = Math.max(line.end, token.start);
      if (!slot.rest) line.slots.push(slot);
      lines.set(start, line);
    }
    voices.set(
      voiceId,
      [...lines.values()].sort((one, other) => one.start - other.start),
    );
  }
  return voices;
}

function lineStart(text: string, position: number): number {
  const start = text.lastIndexOf("\n", position - 1) + 1;
  const before = text.slice(text.lastIndexOf("\n", start - 2) + 1, Math.max(0, start - 1));
  return start > 0 && continues(before) ? lineStart(text, start - 1) : start;
}

export function continues(line: string): boolean {
  const comment = lineCommentStart(line);
  return (comment < 0 ? line : line.slice(0, comment)).trimEnd().endsWith("\\");
}
