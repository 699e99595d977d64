/** What the desktop program needs of the system that shows its windows. */
import type { Bounds, Size } from "../shell/data-folder";

/** What was asked of a window can't be done any more. */
export class WindowClosed extends Error {}

/** What the system itself knows how to do, under its own label. */
export type Role =
  | "quit"
  | "undo"
  | "redo"
  | "cut"
  | "copy"
  | "paste"
  | "selectAll"
  | "toggleFullScreen"
  | "resetZoom"
  | "zoomIn"
  | "zoomOut";

export type MenuEntry =
  | { type: "action"; label: string; keys?: string; run(): void }
  | { type: "role"; role: Role }
  | { type: "separator" };

export interface Menu {
  label: string;
  entries: readonly MenuEntry[];
}

export interface PermissionRequest {
  device: "microphone" | "midi";
  /** The camera was asked for too. */
  withVideo: boolean;
  /** Of the page that asks. */
  address: string;
}

/** Shows a box over a window; gives the button pressed. Escape means the first. */
export type Ask = (text: string, buttons: readonly [string, ...string[]]) => Promise<string>;

export interface ClosingWindow {
  /** With it the program ends. */
  isMain: boolean;
  ask: Ask;
}

/** What the program decides about its windows; the platform sees to it in every one of them. */
export interface WindowRules {
  mayShow(address: string): boolean;
  /** Also asked for windows that open empty. */
  mayOpen(address: string): boolean;
  /** Gets each address that a page wanted to show or open and may not. */
  refused(address: string): void;
  allows(request: PermissionRequest): Promise<boolean>;
  /** Asked when a window is to close and its page objects. */
  mayClose(window: ClosingWindow): Promise<boolean>;
  /** Gets the main window's bounds, those without full screen, each time it is to close. */
  closing(bounds: Bounds): void;
  downloadEnded(outcome: "saved" | "cancelled"): void;
  /** Asked for all that pages load besides themselves; without it they may load anything. */
  mayLoad?(address: string): boolean;
  /** Gets what the main window's page writes into its console. */
  wrote?(message: ConsoleMessage): void;
}

export interface ConsoleMessage {
  level: string;
  text: string;
  line: number;
  source: string;
}

/** One of the program's windows, as a verification run sees it. */
export interface OpenWindow {
  readonly id: string;
  /** The value of an expression in its page. */
  evaluate(expression: string): Promise<unknown>;
  /** Brings it to the front and takes its picture, a PNG. */
  capture(): Promise<Uint8Array>;
  close(): Promise<void>;
}

export interface DesktopPlatform {
  /** Settles when all windows have closed. */
  readonly ended: Promise<void>;
  /** Where the pages keep what they store; new on the first start. */
  readonly library: { folder: string; isNew: boolean };
  /** Done when the page has loaded. It finds `info` through the object `VEZErivoro`. */
  showMain(address: string, info: object): Promise<void>;
  focusMain(): Promise<void>;
  /** The value of an expression in the main window's page. */
  evaluate(expression: string): Promise<unknown>;
  openWindow(address: string, size: Size): Promise<void>;
  setMenu(menus: readonly Menu[]): Promise<void>;
  /** Over the main window. */
  readonly ask: Ask;
  /** The path of one file that the user has chosen. */
  chooseFile(extensions: readonly string[]): Promise<string | undefined>;
  /** The main window stands first. */
  windows(): readonly OpenWindow[];
  /** Saves what `download` starts under this path, without a dialog; gives how it ended. */
  saveAs(path: string, download: () => Promise<unknown>): Promise<string>;
  /** Closes all windows, unless `canObject` and the user keeps the main one. */
  quit(canObject: boolean): Promise<void>;
}
