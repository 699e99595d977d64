/** What the handles between the panes and their reset say. */
export const PANE_HINT =
  "Drag to resize. Double-click to reset. Arrow keys move; Shift moves faster; Escape cancels.";
export const PANE_RESET = "Reset panel sizes";
