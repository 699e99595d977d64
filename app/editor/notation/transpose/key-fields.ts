/** The `K:` fields of a text, rewritten for another key. */
import { moveSigns, moveWholeSignature } from "../keys/explicit-signs";
import type { KeySign } from "../keys/key-accidental-table";
import { moveKey } from "../keys/move-key";
import { parseConstants } from "../lexicon";
import { musicSpans } from "../music-text";
import { readKey, type WrittenKey } from "../parser/key-field";
import { getMeat } from "../scanner";
import { isFieldLine } from "../text-preparation";
import type { TextChange } from "./text-change";

/** The values of the key fields in a line, as ranges of the line. */
function keyValues(line: string): { start: number; end: number }[] {
  if (line.startsWith("K:")) return [getMeat(line, 2, line.length)];
  if (!line.includes("[K:") || line.startsWith("%") || isFieldLine(line)) return [];
  return musicSpans(line)
    .filter(({ kind, start }) => kind === "field" && line.startsWith("[K:", start))
    .map(({ start, end }) => getMeat(line.slice(0, end - 1), start + 3, end - 1));
}

const WRITTEN_SIGN = /(?:\^\^|\^\/|__|_\/|[\^_=])[A-Ga-g]/g;

const spell = ({ acc, note }: KeySign) => parseConstants.accMap[acc] + note;

/** Signs behind the key's name stay where they stand; those that only the new key needs follow them. */
function changeSigns(line: string, key: WrittenKey, moved: readonly KeySign[]): TextChange {
  const texts = moved.map(spell);
  const inPlace = line
    .slice(key.signsStart, key.signsEnd)
    .replace(WRITTEN_SIGN, (written) => texts.shift() ?? written);
  return { start: key.signsStart, end: key.signsEnd, text: [inPlace, ...texts].join(" ") };
}

function changeKey(
  line: string,
  { start, end }: { start: number; end: number },
  semitones: number,
): TextChange[] {
  const { key } = readKey(line, start, end);
  const moved = key && /^[A-G]$/.test(key.root) && moveKey(key.root + key.acc, key.mode, semitones);
  if (!moved) return [];
  const root = { start: key.rootStart, end: key.rootEnd, text: moved.root };
  if (!key.explicit && key.signs.length === 0) return [root];
  const move = key.explicit ? moveWholeSignature : moveSigns;
  return [root, changeSigns(line, key, move(key.signs, moved.move))];
}

/** Only real fields count, not a "K:" inside texts and comments. Lines end with a line feed. */
export function changeKeyFields(text: string, semitones: number): TextChange[] {
  const changes: TextChange[] = [];
  let lineStart = 0;
  let inText = false;
  for (const line of text.split("\n")) {
    if (/^%%begintext/i.test(line)) inText = true;
    else if (/^%%endtext/i.test(line)) inText = false;
    for (const value of inText ? [] : keyValues(line)) {
      for (const { start, end, text: written } of changeKey(line, value, semitones)) {
        changes.push({ start: lineStart + start, end: lineStart + end, text: written });
      }
    }
    lineStart += line.length + 1;
  }
  return changes;
}
