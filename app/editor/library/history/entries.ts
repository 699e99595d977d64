/** The list of states that undo and redo walk through. */
import type { HistoryEntry } from "../../state/velmora";
import { changeBetween } from "../project/document";

/** Edits that can be undone. */
export const HISTORY_DEPTH = 5;

/** Behind `index` now stands `entry`, the last one. What had been undone is gone. */
export function addEntry<Entry extends HistoryEntry>(
  entries: readonly Entry[],
  index: number,
  entry: Entry,
): Entry[] {
  const list = [...entries.slice(0, index + 1), entry];
  return list.length > HISTORY_DEPTH + 1 ? condensed(list) : list;
}

/** Two steps that changed only settings become one, so that notes stay undoable; else the oldest state goes. */
function condensed<Entry extends HistoryEntry>(list: readonly Entry[]): Entry[] {
  const changes = list.map((entry, place) => {
    const before = list[place - 1];
    return before && changeBetween(before.signature, entry.signature);
  });
  const between = changes.findIndex(
    (change, place) => change === "setting" && changes[place + 1] === "setting",
  );
  const rest = list.toSpliced(Math.max(0, between), 1);
  const [before, after] = between < 0 ? [] : rest.slice(between - 1, between + 1);
  // The second step may have taken the first one back: then nothing is left to undo.
  const isNoStep = before && after && !changeBetween(before.signature, after.signature);
  return isNoStep ? rest.toSpliced(between - 1, 1) : rest;
}
