/** What the program and its script in a page say to each other. */

import type { PermissionRequest } from "../../platform";

/** From the page. */
export type Report =
  | { type: "resized" }
  | { type: "export opened" }
  | { type: "menu"; menu: number; entry: number }
  | { type: "permission"; id: number; request: PermissionRequest };

/** What the program calls in the page. */
export interface ShellPage {
  ask(text: string, buttons: readonly string[]): Promise<string>;
  chooseFile(extensions: readonly string[]): Promise<File | undefined>;
  setMenu(menus: readonly ShownMenu[]): void;
  answerPermission(id: number, allowed: boolean): void;
}

export interface ShownMenu {
  label: string;
  /** Null stands for a separator. */
  entries: readonly (ShownEntry | null)[];
}

export interface ShownEntry {
  label: string;
  keys?: string;
  /** The keys are taken before the browser sees them. */
  takesKeys: boolean;
}
