/** `npm run bench [word …]`: runs the benchmarks of `bench/` whose names hold one of the words. */
import { readdirSync, rmSync } from "node:fs";
import { dirname, join } from "node:path";
import process from "node:process";
import { fileURLToPath, pathToFileURL } from "node:url";
import { build } from "esbuild";

const folder = join(dirname(fileURLToPath(import.meta.url)), "../bench");
const words = process.argv.slice(2);
const files = readdirSync(folder).filter(
  (file) => file.endsWith(".bench.ts") && (words.length === 0 || words.some((word) => file.includes(word))),
);

// Inside the project, so that the benchmarks find its packages.
const outdir = join(folder, "../dist/bench");
try {
  await build({
    entryPoints: files.map((file) => join(folder, file)),
    outdir,
    outExtension: { ".js": ".mjs" },
    bundle: true,
    platform: "node",
    format: "esm",
    target: "node20",
    packages: "external",
    logLevel: "warning",
  });
  for (const file of files) {
    console.log(`\n${file.replace(".bench.ts", "")}`);
    await import(pathToFileURL(join(outdir, file.replace(/\.ts$/, ".mjs"))).href);
  }
} finally {
  rmSync(outdir, { recursive: true });
}
