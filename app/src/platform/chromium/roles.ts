/** The standard entries of the menu, by the keys that have the same effect. */
import type { Role } from "../platform";

interface Standard {
  label: string;
  /** As the menu shows them. */
  keys?: string;
  key?: string;
  /** What the keys do in a text. */
  command?: string;
}

export const ROLES: Readonly<Record<Role, Standard>> = {
  quit: { label: "Quit" },
  undo: { label: "Undo", keys: "Ctrl+Z", key: "z", command: "undo" },
  redo: { label: "Redo", keys: "Ctrl+Y", key: "y", command: "redo" },
  cut: { label: "Cut", keys: "Ctrl+X", key: "x", command: "cut" },
  copy: { label: "Copy", keys: "Ctrl+C", key: "c", command: "copy" },
  paste: { label: "Paste", keys: "Ctrl+V", key: "v", command: "paste" },
  selectAll: { label: "Select all", keys: "Ctrl+A", key: "a", command: "selectAll" },
  toggleFullScreen: { label: "Full screen", keys: "F11" },
  resetZoom: { label: "Actual size", keys: "Ctrl+0", key: "0" },
  zoomIn: { label: "Zoom in", keys: "Ctrl++", key: "+" },
  zoomOut: { label: "Zoom out", keys: "Ctrl+-", key: "-" },
};
