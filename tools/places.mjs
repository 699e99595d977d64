/** Where the programs and data that the editor needs from outside are found on this computer. */
import { existsSync } from "node:fs";
import { basename, delimiter, join } from "node:path";
import { env, platform } from "node:process";

/** @param {readonly (string | undefined)[]} places */
const firstThere = (places) => places.find((place) => place !== undefined && existsSync(place));

/** @param {readonly string[]} names */
const onPath = (names) =>
  (env.PATH ?? "").split(delimiter).flatMap((folder) => names.map((name) => join(folder, name)));

/**
 * A Chromium-family browser. The page tests take the one without windows of its own, which is twice as fast; the
 * desktop program needs windows.
 */
export function findBrowser({ withWindows = false } = {}) {
  const named = namedBrowser({ withWindows });
  if (named) return firstThere([named]);
  if (platform === "darwin") {
    const programs = ["Chromium", "Google Chrome", "Microsoft Edge"];
    return firstThere(programs.map((name) => `/Applications/${name}.app/Contents/MacOS/${name}`));
  }
  if (platform === "win32") {
    const folders = [env.PROGRAMFILES, env["PROGRAMFILES(X86)"], env.LOCALAPPDATA];
    const programs = ["Google\\Chrome\\Application\\chrome.exe", "Microsoft\\Edge\\Application\\msedge.exe"];
    return firstThere(folders.flatMap((folder) => programs.map((name) => folder && join(folder, name))));
  }
  return firstThere([
    ...(withWindows ? [] : onPath(["chromium-headless-shell"])),
    ...onPath(["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "microsoft-edge"]),
  ]);
}

/** The one that the user has set, whether it is there or not. One without windows is meant for the tests. */
export function namedBrowser({ withWindows = false } = {}) {
  const named = env.VELMORA_BROWSER;
  return named && (hasWindows(named) || !withWindows) ? named : undefined;
}

/** @param {string} browser */
export const hasWindows = (browser) => !basename(browser).includes("headless");

/** A player of tracker modules, which reads the exported ones without knowing how they were written. */
export const findModulePlayer = () => firstThere(onPath(["openmpt123"]));

/** The General MIDI bank that the editor plays with. */
export function findSoundBank() {
  if (env.VELMORA_SOUND_BANK) return firstThere([env.VELMORA_SOUND_BANK]);
  const bank = "TimGM6mb.sf2";
  const folders = [
    "/usr/share/sounds/sf2",
    "/usr/local/share/sounds/sf2",
    "/opt/homebrew/share/sounds/sf2",
    env.LOCALAPPDATA && join(env.LOCALAPPDATA, "sounds", "sf2"),
    env.HOME && join(env.HOME, ".local/share/sounds/sf2"),
  ];
  return firstThere(folders.map((folder) => folder && join(folder, bank)));
}
