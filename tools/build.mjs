/** Builds everything that users get into `dist/`. `--watch` builds again on every change. */
import { existsSync, mkdirSync, readFileSync, watch, writeFileSync } from "node:fs";
import { basename, dirname, join, resolve } from "node:path";
import process from "node:process";
import { fileURLToPath, pathToFileURL } from "node:url";
import { build } from "esbuild";
import { findSoundBank } from "./places.mjs";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
const pageFolder = join(root, "app/editor/shell/page");

/** Scripts that the page carries as text, by the element that holds them. */
const CARRIED_SCRIPTS = {
  "mcp-bootstrap-source": "app/editor/remote/token-capture.ts",
  "ravix-library": "app/editor/notation/page/ravix-global.ts",
  "sf2-bank-code": "app/editor/sound/bank/bank-worker.ts",
  "midi-library": "app/editor/import/worker/midi-library.ts",
  "midi-import-worker-core": "app/editor/import/worker/core.ts",
  "mcp-browser-source": "app/editor/remote/lesson/lesson-page.ts",
};

/** These also run in the page itself. */
const LIVE_SCRIPTS = ["mcp-bootstrap-source", "ravix-library"];

/** Modules that run once on the page and once in a worker, by the global through which others reach them there. */
const LIVING_MODULES = {
  "app/editor/notation/page/ravix": "RAVIX",
  "app/editor/notation/parse": "RAVIX",
};
const WORKER_MODULES = { ...LIVING_MODULES, "app/editor/import/midi/read": "MidiLibrary" };

/** Loaded with the first PDF. The packages that it names itself only turn HTML into pages. */
const PDF_WRITER = "app/editor/export/pdf/writer-script.ts";

/**
 * @typedef {object} BuildOptions
 * @property {string} [outDir] where the pages go
 * @property {string} [pageEntry] the script of the editor page
 * @property {boolean} [development] readable code with source maps
 * @property {boolean} [bank] carry the sound bank in the page
 */

/** Builds the editor page. @param {BuildOptions} options */
export async function buildPage({
  outDir = join(root, "dist"),
  pageEntry = "app/editor/editor-page.ts",
  development = false,
  bank = true,
} = {}) {
  mkdirSync(outDir, { recursive: true });
  const [styles, carried, script, pdfWriter] = await Promise.all([
    bundle({ entry: join(pageFolder, "css/index.css"), development }),
    Promise.all(Object.entries(CARRIED_SCRIPTS).map(([id, entry]) => carriedScript(id, entry, development))),
    bundle({ entry: join(root, pageEntry), development, plugins: [livingModules(LIVING_MODULES)] }),
    bundle({ entry: join(root, PDF_WRITER), development, external: ["canvg", "dompurify", "html2canvas"] }),
  ]);
  const [bankLicence = "", bankData = ""] = bank ? soundBank() : [];
  // The editor starts before the browser has read the bank, which is most of the page.
  const scripts = [...carried, bankLicence, '<script src="editor.js"></script>', bankData];
  const page = readFileSync(join(pageFolder, "editor.html"), "utf8")
    .replace(/<!-- part: ([\w-]+) -->/g, (_, part) =>
      readFileSync(join(pageFolder, "parts", `${part}.html`), "utf8").trimEnd(),
    )
    .replace("<!-- styles -->", () => `<style>\n${styles}</style>`)
    .replace("<!-- scripts -->", () => scripts.join("\n"));
  writeFileSync(join(outDir, "editor.html"), page);
  writeFileSync(join(outDir, "editor.js"), script);
  writeFileSync(join(outDir, "pdf.js"), pdfWriter);
}

/** Builds the programs that run in Node. */
export async function buildPrograms({ outDir = join(root, "dist") } = {}) {
  await build({
    entryPoints: {
      companion: join(root, "app/src/server.ts"),
      "mcp-stdio": join(root, "app/src/stdio.ts"),
    },
    outdir: outDir,
    outExtension: { ".js": ".mjs" },
    bundle: true,
    platform: "node",
    format: "esm",
    target: "node20",
    logLevel: "warning",
  });
}

/**
 * @param {{ entry: string, development: boolean, plugins?: import("esbuild").Plugin[], external?: string[] }} options
 * @returns {Promise<string>}
 */
async function bundle({ entry, development, plugins = [], external = [] }) {
  const { outputFiles } = await build({
    entryPoints: [entry],
    bundle: true,
    write: false,
    format: "iife",
    target: ["chrome120", "firefox121", "safari17"],
    minify: !development,
    sourcemap: development ? "inline" : false,
    logLevel: "warning",
    plugins,
    external,
  });
  return outputFiles[0]?.text ?? "";
}

/** Text inside a script element must not end it, nor open a comment there. @param {string} script */
const escapeScript = (script) => script.replace(/<!--/g, "\\x3C!--").replace(/<\/(?=script)/gi, "<\\/");

/** @param {string} id @param {string} entry @param {boolean} development */
async function carriedScript(id, entry, development) {
  if (!existsSync(join(root, entry))) return "";
  const plugins = id === "midi-import-worker-core" ? [livingModules(WORKER_MODULES)] : [];
  const text = escapeScript(await bundle({ entry: join(root, entry), development, plugins }));
  const type = LIVE_SCRIPTS.includes(id) ? "" : ' type="text/plain"';
  return `<script id="${id}"${type}>${text}</script>`;
}

function soundBank() {
  const file = findSoundBank();
  if (!file) return [];
  const licence = [
    join(dirname(file), "../../doc/timgm6mb-soundfont/copyright"),
    "/usr/share/common-licenses/GPL-2",
  ];
  const text = licence
    .filter(existsSync)
    .map((part) => readFileSync(part, "utf8"))
    .join("\n");
  const notice = JSON.stringify({ text }).replace(/</g, "\\u003C");
  return [
    `<script id="gm-bank-license" type="application/json">${notice}</script>`,
    `<script id="gm-bank-data" type="text/plain">${readFileSync(file, "base64")}</script>`,
  ];
}

/**
 * The page has one living notation package: its own script defines the global `RAVIX`, and imports of the package's
 * entries read from there.
 * @param {Record<string, string>} modules
 * @returns {import("esbuild").Plugin}
 */
const livingModules = (modules) => ({
  name: "living-modules",
  setup({ onResolve, onLoad }) {
    const names = Object.keys(modules).map((module) => basename(module));
    const globals = new Map(Object.entries(modules).map(([module, name]) => [join(root, module), name]));
    onResolve({ filter: new RegExp(`/(${names.join("|")})$`) }, ({ path, resolveDir }) => {
      const file = resolve(resolveDir, path);
      return globals.has(file) ? { path: file, namespace: "living" } : undefined;
    });
    onLoad({ filter: /./, namespace: "living" }, ({ path }) => {
      const object = `globalThis.${globals.get(path)}`;
      const contents = exportedNames(`${path}.ts`)
        .map((name) => `export const ${name} = ${name === "RAVIX" ? object : `${object}.${name}`};`)
        .join("\n");
      return { contents };
    });
  },
});

/** Values that a module exports by declaration. @param {string} file */
const exportedNames = (file) =>
  [...readFileSync(file, "utf8").matchAll(/^export (?:const|function|class) (\w+)/gm)].map(
    (match) => match[1],
  );

if (process.argv[1] && import.meta.url === pathToFileURL(process.argv[1]).href) {
  const development = process.argv.includes("--watch");
  const everything = () => Promise.all([buildPage({ development }), buildPrograms()]);
  await everything();
  if (development) {
    console.log("Built. Watching for changes (Ctrl+C ends it).");
    /** @type {NodeJS.Timeout | undefined} */
    let pending;
    watch(join(root, "app"), { recursive: true }, () => {
      clearTimeout(pending);
      pending = setTimeout(
        () =>
          everything().then(
            () => console.log("Built again."),
            () => {},
          ),
        50,
      );
    });
  }
}
