/**
 * Builds everything that users get into `dist/`. `--watch` builds again on every change, `--if-changed` only when the
 * sources have changed since.
 */
import { existsSync, mkdirSync, readdirSync, readFileSync, watch, writeFileSync } from "node:fs";
import { basename, dirname, join, resolve } from "node:path";
import process from "node:process";
import { setTimeout as sleep } from "node:timers/promises";
import { fileURLToPath, pathToFileURL } from "node:url";
import { isDeepStrictEqual } from "node:util";
import { build } from "esbuild";
import { isBuiltFrom, noteBuilt, sourceDigest } from "./built.mjs";
import { bundle, escapeScript, exportsOf, scriptData } from "./bundle.mjs";
import { buildGuides } from "./guides.mjs";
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
  "m15-pitch-worker": "app/editor/import/audio/pitch-worker.ts",
  "mcp-browser-source": "app/editor/remote/lesson/lesson-page.ts",
  "lesson-core-source": "app/editor/lesson/page/core.ts",
  "lesson-i18n-source": "app/editor/lesson/page/i18n.ts",
  "lesson-themes-source": "app/editor/lesson/page/themes.ts",
  "lesson-player-source": "app/editor/lesson/page/player.ts",
};

/** These also run in the page itself. */
const LIVE_SCRIPTS = ["mcp-bootstrap-source", "ravix-library"];

/** Modules that run once on the page and once in a worker, by the global through which others reach them there. */
const LIVING_MODULES = {
  "app/editor/notation/page/ravix": "RAVIX",
  "app/editor/notation/parse": "RAVIX",
};
const WORKER_MODULES = { ...LIVING_MODULES, "app/editor/import/midi/read": "MidiLibrary" };

const lessonFolder = join(root, "app/editor/lesson/page");

/** Loaded with the first PDF. The packages that it names itself only turn HTML into pages. */
const PDF_WRITER = "app/editor/export/pdf/writer-script.ts";

/**
 * @typedef {object} BuildOptions
 * @property {string} [outDir] where the pages go
 * @property {string} [pageEntry] the script of the editor page
 * @property {boolean} [development] readable code with source maps
 * @property {boolean} [bank] with the sound bank, where this computer has it
 */

/** Builds the editor page. @param {BuildOptions} options */
export async function buildPage({
  outDir = join(root, "dist"),
  pageEntry = "app/editor/editor-page.ts",
  development = false,
  bank = true,
} = {}) {
  mkdirSync(outDir, { recursive: true });
  const [styles, carried, lesson, script, pdfWriter] = await Promise.all([
    bundle({ entry: join(pageFolder, "css/index.css"), development }),
    Promise.all(Object.entries(CARRIED_SCRIPTS).map(([id, entry]) => carriedScript(id, entry, development))),
    lessonPage(),
    bundle({
      entry: join(root, pageEntry),
      development,
      plugins: [livingModules(LIVING_MODULES), pageTranslations],
    }),
    bundle({ entry: join(root, PDF_WRITER), development, external: ["canvg", "dompurify", "html2canvas"] }),
  ]);
  const bankFile = bank ? findSoundBank() : undefined;
  const licence = bankFile ? [bankLicence(bankFile)] : [];
  const scripts = [...carried, ...lesson, ...languages(), ...licence];
  const page = readFileSync(join(pageFolder, "editor.html"), "utf8")
    .replace(/<!-- part: ([\w-]+) -->/g, (_, part) =>
      readFileSync(join(pageFolder, "parts", `${part}.html`), "utf8").trimEnd(),
    )
    .replace("<!-- styles -->", () => `<style>\n${styles}</style>`)
    .replace("<!-- scripts -->", () => scripts.join("\n"));
  writeFileSync(join(outDir, "editor.html"), page);
  writeFileSync(join(outDir, "editor.js"), script);
  writeFileSync(join(outDir, "pdf.js"), pdfWriter);
  writeFileSync(join(outDir, "bank.js"), bankFile ? bankScript(bankFile) : "");
}

/** Builds the programs that run in Node, and the scripts that the desktop program runs in its pages. */
export async function buildPrograms({ outDir = join(root, "dist") } = {}) {
  const inPages = join(root, "app/src/platform/chromium/page");
  await build({
    entryPoints: [join(inPages, "shell-page.ts"), join(inPages, "permission-page.ts")],
    outdir: outDir,
    bundle: true,
    format: "iife",
    target: "chrome120",
    logLevel: "warning",
  });
  await build({
    entryPoints: {
      main: join(root, "app/src/main.ts"),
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
 * The page that an exported lesson is put into, and the licence of what it is packed with. Its markup isn't escaped, so
 * it may hold no script.
 */
async function lessonPage() {
  const styles = await bundle({ entry: join(lessonFolder, "lesson.css"), development: false });
  const page = readFileSync(join(lessonFolder, "template.html"), "utf8");
  const template = page.replace("<!-- styles -->", () => `<style>\n${styles}</style>`);
  if (/<\/?script/i.test(template)) throw new Error("The template of the lessons must not hold a script");
  const licence = readFileSync(join(root, "node_modules/fflate/LICENSE"), "utf8");
  return [
    `<script id="lesson-template" type="text/plain">${template}</script>`,
    `<script id="lesson-compression-license" type="text/plain">${licence}</script>`,
  ];
}

/** @param {string} id @param {string} entry @param {boolean} development */
async function carriedScript(id, entry, development) {
  if (!existsSync(join(root, entry))) return "";
  const isLesson = id.startsWith("lesson-");
  const modules = isLesson ? LIVING_MODULES : id === "midi-import-worker-core" ? WORKER_MODULES : {};
  const plugins = [livingModules(modules), pageTranslations, finishedTexts];
  // In a lesson every letter of twenty languages would take six.
  const charset = isLesson ? "utf8" : "ascii";
  const text = escapeScript(await bundle({ entry: join(root, entry), development, plugins, charset }));
  const type = LIVE_SCRIPTS.includes(id) ? "" : ' type="text/plain"';
  return `<script id="${id}"${type}>${text}</script>`;
}

/** What the editor says, as data: a list for each language, in the order of the English one. */
function languages() {
  const folder = join(root, "app/editor/languages");
  /** @type {[code: string, texts: Record<string, string>][]} */
  const files = readdirSync(folder)
    .filter((file) => file.endsWith(".json"))
    .map((file) => [basename(file, ".json"), JSON.parse(readFileSync(join(folder, file), "utf8"))]);
  const english = Object.keys(files[0]?.[1] ?? {});
  const lists = files.map(([code, texts]) => [code, english.map((text) => texts[text])]);
  return [["en", english], ...lists].map(
    ([code, texts]) => `<script id="language-${code}" type="application/json">${scriptData(texts)}</script>`,
  );
}

/** @param {string} file */
function bankLicence(file) {
  const licence = [
    join(dirname(file), "../../doc/timgm6mb-soundfont/copyright"),
    "/usr/share/common-licenses/GPL-2",
  ];
  const text = licence
    .filter(existsSync)
    .map((part) => readFileSync(part, "utf8"))
    .join("\n");
  return `<script id="gm-bank-license" type="application/json">${scriptData({ text })}</script>`;
}

/** Puts the sound bank as text into the page, which loads it when it has started. @param {string} file */
const bankScript = (file) => `{
  const bank = document.createElement("script");
  bank.id = "gm-bank-data";
  bank.type = "text/plain";
  bank.text = "${readFileSync(file, "base64")}";
  document.head.append(bank);
}
`;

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

/** The page reads its languages from the data that it carries. @type {import("esbuild").Plugin} */
const pageTranslations = {
  name: "page-translations",
  setup({ onResolve }) {
    onResolve({ filter: /\/translations$/ }, ({ path, resolveDir }) => ({
      path: join(resolveDir, dirname(path), "page-translations.ts"),
    }));
  },
};

/**
 * Scripts that leave the page say everything in all languages: their tables are worked out here, and stand in them as data.
 * @type {import("esbuild").Plugin}
 */
const finishedTexts = {
  name: "finished-texts",
  setup({ onLoad }) {
    onLoad({ filter: /[/-]texts(\/\w+)?\.ts$/ }, async ({ path }) => {
      const tables = Object.entries(await exportsOf(path));
      if (tables.some(([, table]) => typeof table === "function")) return undefined;
      const lost = tables.filter(([, table]) => !isDeepStrictEqual(JSON.parse(JSON.stringify(table)), table));
      if (lost.length > 0) {
        const names = lost.map(([name]) => name).join(", ");
        return {
          errors: [{ text: `Lessons take texts along as data: make ${names} of plain records and lists` }],
        };
      }
      const contents = tables.map(([name, table]) => `export const ${name} = ${JSON.stringify(table)};`);
      return { contents: contents.join("\n") };
    });
  },
};

/** Values that a module exports by declaration. @param {string} file */
const exportedNames = (file) =>
  [...readFileSync(file, "utf8").matchAll(/^export (?:const|function|class) (\w+)/gm)].map(
    (match) => match[1],
  );

/** @param {boolean} development */
async function buildEverything(development) {
  noteBuilt(undefined);
  const digest = development ? undefined : sourceDigest();
  await Promise.all([buildPage({ development }), buildPrograms(), buildGuides()]);
  noteBuilt(digest);
}

/** Settles with the next change of the sources. */
const nextChange = () =>
  new Promise((resolve) => {
    const watcher = watch(join(root, "app"), { recursive: true }, () => {
      // Linux loses sight of a file that an editor replaces on saving, so each change gets a watcher of its own.
      watcher.close();
      resolve(undefined);
    });
  });

async function buildOnEveryChange() {
  for (;;) {
    const change = nextChange();
    try {
      await buildEverything(true);
      console.log("Built. Watching for changes (Ctrl+C ends it).");
    } catch (error) {
      explain(error);
    }
    await change;
    // Some editors save in several steps.
    await sleep(50);
  }
}

/** The bundler has told its own errors already. @param {any} error */
function explain({ errors, code, path, message }) {
  const isReadOnly = ["EACCES", "EPERM", "EROFS"].includes(code);
  const reason = isReadOnly ? `you may not write to ${path}` : message;
  console.error(errors ? "Not built." : `Not built: ${reason}.`);
}

if (process.argv[1] && import.meta.url === pathToFileURL(process.argv[1]).href) {
  if (process.argv.includes("--watch")) await buildOnEveryChange();
  const isBuilt = process.argv.includes("--if-changed") && isBuiltFrom(sourceDigest());
  try {
    if (!isBuilt) await buildEverything(false);
  } catch (error) {
    explain(error);
    process.exitCode = 1;
  }
}
