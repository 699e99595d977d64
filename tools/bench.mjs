/** `npm run bench [word …]`: runs the benchmarks of `bench/` whose names hold one of the words. */
import { readdirSync, rmSync } from "node:fs";
import { basename, dirname, join } from "node:path";
import process from "node:process";
import { fileURLToPath, pathToFileURL } from "node:url";
import { build } from "esbuild";

/**
 * Found from the place of this script, so the command works from any working directory.
 */
const folder = join(dirname(fileURLToPath(import.meta.url)), "../bench");
const words = process.argv.slice(2);
const benchmarks = readdirSync(folder)
  .filter((file) => file.endsWith(".bench.ts"))
  .map((file) => basename(file, ".bench.ts"));
/**
 * One word without a match ends the run before anything is built, even if other words do match.
 */
const unknown = words.filter((word) => !benchmarks.some((name) => name.includes(word)));
if (unknown.length > 0) {
  console.error(`No benchmark is called ${unknown.join(" or ")}. There are: ${benchmarks.join(", ")}.`);
  process.exit(1);
}
/**
 * Without words, all benchmarks run.
 */
const chosen = benchmarks.filter((name) => words.length === 0 || words.some((word) => name.includes(word)));

// Inside the project, so that the benchmarks find its packages.
const outdir = join(folder, "../dist/bench");
// All chosen benchmarks are bundled before the first one runs, and the bundles are removed even if
// one throws.
try {
  await build({
    entryPoints: chosen.map((name) => join(folder, `${name}.bench.ts`)),
    outdir,
    outExtension: { ".js": ".mjs" },
    bundle: true,
    platform: "node",
    format: "esm",
    target: "node20",
    packages: "external",
    logLevel: "warning",
  });
  for (const name of chosen) {
    console.log(`\n${name}`);
    // Importing a bundle runs it, and awaiting the import keeps the next from starting before this
    // module has finished evaluating.
    await import(pathToFileURL(join(outdir, `${name}.bench.mjs`)).href);
  }
} finally {
  rmSync(outdir, { recursive: true });
}
