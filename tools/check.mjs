/** `npm run check`: types, style and the order of imports. Prints nothing when all is well. */
import { spawn } from "node:child_process";
import { dirname, join } from "node:path";
import process from "node:process";
import { fileURLToPath } from "node:url";
import { misplacedImports } from "./imports.mjs";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");

/** @param {string} program @param {string[]} words @returns {Promise<boolean>} */
const run = (program, ...words) =>
  new Promise((done) => {
    // The tool's script runs under the same Node binary as this one, without a shell.
    const script = join(root, "node_modules", program);
    const child = spawn(process.execPath, [script, ...words], { cwd: root });
    let output = "";
    for (const stream of [child.stdout, child.stderr]) stream.on("data", (piece) => (output += piece));
    // `close` comes after both streams have ended, so the output is complete here. A child killed
    // by a signal has the code null and counts as failed.
    child.on("close", (code) => {
      if (code !== 0) console.error(output.trim());
      done(code === 0);
    });
  });

const misplaced = misplacedImports(root);
for (const line of misplaced) console.error(line);

/**
 * `run` resolves to false for a failed tool instead of rejecting, so the other results are still
 * awaited and reported.
 */
const results = await Promise.all([
  run("typescript/bin/tsc", "-p", "tsconfig.core.json"),
  run("typescript/bin/tsc", "-p", "tsconfig.page.json"),
  run("typescript/bin/tsc", "-p", "tsconfig.node.json"),
  run("@biomejs/biome/bin/biome", "check", "--error-on-warnings"),
]);
// Setting the code rather than calling `exit` lets pending output drain first.
process.exitCode = results.every(Boolean) && misplaced.length === 0 ? 0 : 1;
