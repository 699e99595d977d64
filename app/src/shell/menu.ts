/** The program's menu. */
import type { Menu, MenuEntry, Role } from "../platform/platform";

/**
 * Builds the menu as plain data: labels, separators, system roles and callbacks, which the
 * platform's types describe. The caller supplies the callbacks, and nothing runs until an entry is
 * chosen. Most are taken off the object when the template is built, so they must work without
 * `this`, and replacing one later has no effect on the menu.
 */
export interface MenuActions {
  openFile(): void;
  showExports(): void;
  showData(): void;
  help(page: string): void;
  writeClientConfiguration(): void;
  about(): void;
}

/**
 * Without `keys` the entry has no shortcut; the property is then present but undefined.
 */
const action = (label: string, run: () => void, keys?: string): MenuEntry => ({
  type: "action",
  label,
  run,
  keys,
});
const roles = (...names: Role[]) => names.map((role): MenuEntry => ({ type: "role", role }));
const separator: MenuEntry = { type: "separator" };

export const menuTemplate = (actions: MenuActions): readonly Menu[] => [
  {
    label: "File",
    entries: [
      action("Open…", actions.openFile, "Ctrl+O"),
      action("Exports folder", actions.showExports),
      separator,
      ...roles("quit"),
    ],
  },
  {
    label: "Edit",
    entries: [...roles("undo", "redo"), separator, ...roles("cut", "copy", "paste", "selectAll")],
  },
  { label: "View", entries: roles("toggleFullScreen", "resetZoom", "zoomIn", "zoomOut") },
  {
    label: "Help",
    entries: [
      action("User guide · 20 languages", () => actions.help("guide.html")),
      action("Desktop guide · 20 languages", () => actions.help("desktop-guide.html")),
      action("MCP guide", () => actions.help("mcp-guide.html")),
      action("Create MCP client configuration", actions.writeClientConfiguration),
      action("Application data", actions.showData),
      action("About Velmora", actions.about),
    ],
  },
];
