/** The desktop program: the editor in a window of its own. Without a screen it opens in the user's browser. */
import { spawn } from "node:child_process";
import { accessSync, constants, mkdirSync } from "node:fs";
import { dirname, join } from "node:path";
import process from "node:process";
import { fileURLToPath } from "node:url";
import { runVerification } from "../tests/runtime";
import { createChromiumPlatform } from "./platform/chromium/chromium";
import { startCompanion } from "./shell/companion";
import { chooseDataFolder, readWindowSize } from "./shell/data-folder";
import { type Desktop, startDesktop } from "./shell/desktop";
import { fileToOpen } from "./shell/import-file";
import { holdLock, type Start } from "./shell/single-instance";
import { reasonOf } from "./system-error";

/**
 * Helper programs such as companion.mjs are looked for beside the running module, whichever folder
 * the user starts from.
 */
const programs = dirname(fileURLToPath(import.meta.url));
/** npm runs programs in the project's folder, and says which one the user is in. */
const start: Start = { args: process.argv.slice(2), folder: process.env.INIT_CWD || process.cwd() };
const isTest = start.args.includes("--desktop-test");
/** Tests from outside drive such a run themselves. */
const isVerified = isTest && !start.args.includes("--stay-open");

/**
 * The first argument without a leading dash counts as the file. A name that can't be opened only
 * brings a message; the start goes on.
 */
const named = start.args.find((arg) => !arg.startsWith("-"));
if (named && !fileToOpen(start)) {
  console.error(`${named} isn't opened. Name a file that ends in .abc, .mid, .midi or .musicxml.`);
}

const dataFolder = chooseDataFolder(start.args);
// This comes before the lock, which is held for this folder. An existing folder passes mkdirSync
// even when it is read-only, so accessSync tests that separately.
try {
  mkdirSync(dataFolder, { recursive: true, mode: 0o700 });
  mkdirSync(join(dataFolder, "Exports"), { recursive: true });
  accessSync(dataFolder, constants.W_OK);
} catch (error) {
  console.error(`Velmora can't keep your projects in ${dataFolder}: ${reasonOf(error)}.`);
  process.exit(1);
}

/**
 * The callback reads `starting`, which is declared further down. Nothing may be awaited between
 * the lock and that declaration: a second start reported in the gap would read the constant too
 * early, which throws.
 */
const lock = await holdLock(
  dataFolder,
  start,
  async (second) => void (await starting)?.takeSecondStart(second),
);
if (!lock) {
  console.log("Velmora is running already.");
  process.exit(0);
}

/**
 * The promise is kept apart from its result, so that a second start arriving meanwhile can wait
 * for the same desktop.
 */
const starting = startDesktop({
  start,
  dataFolder,
  programs,
  isPortable: Boolean(process.env.PORTABLE_EXECUTABLE_DIR),
  startCompanion: (onOpen) => startCompanion({ programs, dataFolder, onOpen }),
  startPlatform: (rules) =>
    createChromiumPlatform({
      programs,
      dataFolder,
      size: readWindowSize(dataFolder),
      isTest,
      rules,
    }),
  isTest,
  verify: isVerified ? runVerification : undefined,
});
const desktop = await starting;

if (desktop) {
  // These handlers replace Node's immediate end, so the windows can object and close in order.
  for (const signal of ["SIGINT", "SIGTERM"] as const) process.on(signal, () => void desktop.quit());
  const outcome = await desktop.started;
  // Only the exit code is set here, because the desktop still has to end. A test run whose window
  // closes early counts as failed too.
  if (outcome === "failed" || (isTest && outcome === "closed")) process.exitCode = 1;
  else if (outcome === "started" && !isVerified) welcome(desktop.library);
  await desktop.ended;
}

// The lock is given back only after `ended`, so no other start takes the folder while this desktop
// still uses it.
lock.close();
// Without an argument, exit keeps the code set above.
if (desktop) process.exit();
if (isTest) {
  console.error("No browser was found that can show the editor.");
  process.exit(1);
}

if (fileToOpen(start)) console.log(`The editor comes up in your browser. Open ${named} there.`);
// Ctrl+C reaches it too, and it ends by itself then.
const browserEdition = spawn(process.execPath, [join(programs, "companion.mjs"), "--standalone", "--open"], {
  stdio: "inherit",
});
for (const signal of ["SIGINT", "SIGTERM"] as const) process.on(signal, () => browserEdition.kill(signal));
// The code is null when a signal ended the child; that counts as 0.
browserEdition.on("exit", (code) => process.exit(code ?? 0));

function welcome({ folder, isNew }: Desktop["library"]): void {
  console.log(`Ready. Your projects are kept in ${folder} (Ctrl+C ends Velmora)`);
  if (!isNew) return;
  console.log("Projects saved in your own browser are still there: npm run browser.");
  console.log("Export library and Import library take them along.");
}
