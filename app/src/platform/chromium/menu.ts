/** The program's menu as its page shows it, and what the standard entries do. */
import type { Menu, MenuEntry, Role } from "../platform";
import type { Session } from "./connection";
import type { ShownEntry, ShownMenu } from "./page/messages";

interface Standard {
  label: string;
  keys?: string;
  /** Pressed with Ctrl it has the same effect. */
  key?: string;
  /** What the keys do in a text. */
  command?: string;
}

const ROLES: Readonly<Record<Role, Standard>> = {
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

/** Where the code of a key isn't that of its character. */
const CODES: Readonly<Record<string, number>> = { "+": 187, "-": 189 };
/** Among the modifier keys. */
const CONTROL = 2;

export const shownMenus = (menus: readonly Menu[]): ShownMenu[] =>
  menus.map(({ label, entries }) => ({ label, entries: entries.map(shownEntry) }));

function shownEntry(entry: MenuEntry): ShownEntry | null {
  if (entry.type === "separator") return null;
  if (entry.type === "action") return { label: entry.label, keys: entry.keys, takesKeys: true };
  const { label, keys } = ROLES[entry.role];
  return { label, keys, takesKeys: false };
}

/** Presses the keys of a standard entry, for the page and for the browser around it. */
export async function pressKeys(page: Session, role: Role): Promise<void> {
  const { key = "", command } = ROLES[role];
  const code = CODES[key] ?? key.toUpperCase().charCodeAt(0);
  // With a native code, keys that the page doesn't use reach the browser, which zooms.
  const nativeVirtualKeyCode = command ? undefined : code;
  const stroke = { key, windowsVirtualKeyCode: code, nativeVirtualKeyCode, modifiers: CONTROL };
  const commands = command ? [command] : [];
  await page.send("Input.dispatchKeyEvent", { type: "rawKeyDown", ...stroke, commands });
  await page.send("Input.dispatchKeyEvent", { type: "keyUp", ...stroke });
}
