/** Installs what is missing before `npm start` and `npm test`. Plain Node: no package is there yet. */
import { spawnSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";
import { dirname, join } from "node:path";
import process from "node:process";
import { fileURLToPath } from "node:url";
import { findBrowser, findModulePlayer, findSoundBank } from "./places.mjs";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
const testing = process.argv[2] === "test";

installPackages();
if (testing) {
  need(findBrowser, "chromium-headless-shell", "Chromium, for the page tests", "VELMORA_BROWSER");
  // Where it can't be had, the test that listens to exported modules is left out.
  if (!findModulePlayer()) installFromDebian("openmpt123");
}
need(
  findSoundBank,
  "timgm6mb-soundfont",
  "the sound bank TimGM6mb.sf2, which Play needs",
  "VELMORA_SOUND_BANK",
);

function installPackages() {
  if (hasPackages()) return;
  console.log("Installing packages …");
  const npm = process.platform === "win32" ? "npm.cmd" : "npm";
  const { status } = spawnSync(npm, ["ci", "--no-audit", "--no-fund", "--loglevel=error"], {
    cwd: root,
    stdio: "inherit",
    shell: process.platform === "win32",
  });
  if (status !== 0) {
    console.error("The npm packages could not be installed.");
    process.exit(1);
  }
}

/** Compares versions: the times of files say nothing, since each checkout sets them anew. */
function hasPackages() {
  const installed = join(root, "node_modules", ".package-lock.json");
  if (!existsSync(installed)) return false;
  const [present, wanted] = [installed, join(root, "package-lock.json")].map(
    (file) => JSON.parse(readFileSync(file, "utf8")).packages,
  );
  // Optional ones are for other systems.
  return Object.keys(wanted).every(
    (path) => path === "" || wanted[path].optional || present[path]?.version === wanted[path].version,
  );
}

/**
 * @param {() => string | undefined} find
 * @param {string} debianPackage
 * @param {string} what
 * @param {string} setting
 */
function need(find, debianPackage, what, setting) {
  if (find() || (!process.env[setting] && installFromDebian(debianPackage) && find())) return;
  console.error(`Missing: ${what}. Install it, or name its file in ${setting}.`);
  if (testing) process.exit(1);
}

/** Installs a Debian package when that needs no question to the user. @param {string} name */
function installFromDebian(name) {
  if (!existsSync("/usr/bin/apt-get")) return false;
  const asRoot = process.getuid?.() === 0 ? [] : ["sudo", "-n"];
  /** @param {string[]} command */
  const run = (...command) => {
    const [program = "", ...words] = [...asRoot, ...command];
    const env = { ...process.env, DEBIAN_FRONTEND: "noninteractive" };
    return spawnSync(program, words, { stdio: "ignore", env }).status === 0;
  };
  if (!run("true")) return false;
  console.log(`Installing ${name} …`);
  const install = () => run("apt-get", "install", "-y", "--no-install-recommends", name);
  return install() || (run("apt-get", "update") && install());
}
