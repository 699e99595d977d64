/** Starts an installed browser as the program's own, with a profile that no other window uses. */
import { spawn } from "node:child_process";
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { homedir } from "node:os";
import { basename, dirname, join } from "node:path";
import type { Readable, Writable } from "node:stream";
import { findBrowser, hasWindows, namedBrowser } from "../../../../tools/places.mjs";
import { isRecord } from "../../../editor/model/checks";
import { userDataFolder } from "../../shell/data-folder";
import { type Connection, createConnection } from "./connection";

export interface Browser extends Connection {
  /** Where it keeps what pages store. */
  readonly profile: string;
  readonly isNewProfile: boolean;
  /** Nobody can answer its own dialogs otherwise. */
  readonly hasScreen: boolean;
  /** Settles when it has ended. */
  readonly ended: Promise<void>;
  kill(): void;
  /** It has shown a window, so the next start takes it again: another may not read the profile, and the library with it. */
  remember(): void;
  /** It shows no window. */
  giveUp(): void;
}

export interface BrowserOptions {
  dataFolder: string;
  /** A verification run does without a screen where there is none. */
  isTest: boolean;
}

/** Shown first. The editor's address, which holds a secret, comes through the pipe. */
const FIRST_PAGE = "data:text/html,<title>Velmora</title>";

const SWITCHES = [
  "--remote-debugging-pipe",
  // A detached view may open without a click, as when a remote client asks for it.
  "--disable-popup-blocking",
  // Music goes on while another window covers this one.
  "--disable-background-timer-throttling",
  "--disable-renderer-backgrounding",
  "--disable-backgrounding-occluded-windows",
  "--no-first-run",
  "--no-default-browser-check",
  "--disable-background-networking",
  "--disable-component-update",
  "--disable-sync",
];

/** Undefined when this computer can't show a window. */
export function startBrowser({ dataFolder, isTest }: BrowserOptions): Browser | undefined {
  const hasScreen = Boolean(
    process.platform !== "linux" || process.env.DISPLAY || process.env.WAYLAND_DISPLAY,
  );
  if (!hasScreen && !isTest) return undefined;
  const note = join(dataFolder, "browser.txt");
  const program = chooseBrowser(note, hasScreen);
  if (!program) {
    blameSetting(hasScreen);
    return undefined;
  }
  const profile = profileFolder(program, dataFolder);
  const isNewProfile = !existsSync(profile);
  writePreferences(profile, join(dataFolder, "Exports"));

  const child = spawn(
    program,
    [
      ...SWITCHES,
      `--user-data-dir=${profile}`,
      ...(process.platform === "linux" ? ["--class=Velmora"] : []),
      ...(process.getuid?.() === 0 ? ["--no-sandbox", "--test-type"] : []),
      // As an app, a window has no address bar.
      ...(hasScreen ? [`--app=${FIRST_PAGE}`] : ["--headless=new", FIRST_PAGE]),
    ],
    // Ctrl+C reaches a whole group; this one is closed in order.
    { stdio: ["ignore", "ignore", "ignore", "pipe", "pipe"], detached: process.platform !== "win32" },
  );
  const ended = new Promise<void>((resolve) => {
    child.on("error", () => resolve());
    child.on("exit", () => resolve());
  });
  const connection = createConnection(child.stdio[3] as Writable, child.stdio[4] as Readable);
  return {
    ...connection,
    profile,
    isNewProfile,
    hasScreen,
    ended,
    kill: () => child.kill(),
    remember: () => writeFileSync(note, program),
    giveUp() {
      child.kill();
      if (program === noted(note)) rmSync(note);
      blameSetting(hasScreen);
    },
  };
}

/** The one that the user has named, or else the one that the note holds. */
function chooseBrowser(note: string, withWindows: boolean): string | undefined {
  const before = noted(note);
  const isThere = existsSync(before) && (hasWindows(before) || !withWindows);
  return isThere && !namedBrowser({ withWindows }) ? before : findBrowser({ withWindows });
}

const noted = (note: string) => (existsSync(note) ? readFileSync(note, "utf8") : "");

function blameSetting(withWindows: boolean): void {
  const named = namedBrowser({ withWindows });
  if (named) console.error(`VELMORA_BROWSER names ${named}, which can't show the editor's window.`);
}

/** Chromium as a snap may write only into a folder of its own. */
function profileFolder(program: string, dataFolder: string): string {
  const isSnap = basename(program).startsWith("chromium") && existsSync("/snap/bin/chromium");
  if (!isSnap) return join(dataFolder, "Browser");
  const name = dataFolder === userDataFolder() ? "Velmora" : basename(dataFolder);
  return join(homedir(), "snap", "chromium", "common", name);
}

/** Every download asks where to, beginning in the folder for exports; the editor speaks the user's language itself. */
function writePreferences(profile: string, exports: string): void {
  const file = join(profile, "Default", "Preferences");
  const saved = readPreferences(file);
  const download = { ...members(saved.download), prompt_for_download: true, default_directory: exports };
  const savefile = { ...members(saved.savefile), default_directory: exports };
  const translate = { ...members(saved.translate), enabled: false };
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, JSON.stringify({ ...saved, download, savefile, translate }));
}

/** Whether the window fills the screen is decided at each start: the next screen may be another. */
function readPreferences(file: string) {
  const notMaximized = (key: string, value: unknown) => key !== "maximized" && value;
  try {
    return members(JSON.parse(readFileSync(file, "utf8"), notMaximized));
  } catch {
    return {};
  }
}

const members = (value: unknown) => (isRecord(value) ? value : {});
