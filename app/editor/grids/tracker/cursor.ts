/** Marks the cell in which the next note is written. */
import { efficiencyClass } from "../../platform";
import { efficiencyState } from "../../state/efficiency";
import { tracker } from "../../state/tracker";

export function markInputCursor(): void {
  const { tkCursorRow, tkCursorTrack } = tracker;
  const state = efficiencyState;
  const row = state.rows.get(tkCursorRow)?.node;
  const cell = row?.querySelector<HTMLElement>(`.tk-cell[data-track="${tkCursorTrack}"]`) ?? undefined;
  if (state.inputRow !== row) efficiencyClass(state.inputRow, "tk-cursor-row", false);
  if (state.inputNode !== cell) efficiencyClass(state.inputNode, "tk-entry-cell", false);
  efficiencyClass(row, "tk-cursor-row", true);
  efficiencyClass(cell, "tk-entry-cell", true);
  state.inputRow = row;
  state.inputNode = cell;
}
