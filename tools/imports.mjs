/** The order in which the editor's subsystems may import each other. */
import { readdirSync, readFileSync } from "node:fs";
import { dirname, join, relative, sep } from "node:path";

/** Each imports only from what stands before it, and only through the other's `index`. */
const ORDER = [
  "shell/core",
  "model",
  "shell",
  "score",
  "sound",
  "library",
  "grids",
  "import",
  "export",
  "remote",
  "startup",
  "lesson",
  "performance",
  "help",
  "page-globals",
  "shell/installers",
  "shell/start",
  "editor-page",
];

/** Files without page and state: anyone may import them, and they import only each other. */
const SHARED = [
  /^performance\/measured$/,
  /^notation\/(?!engrave\/(?!constants$)|render-entry$|text-area\/)/,
  /^model\/(?!index$|page\/)/,
  /^shell\/localization\/(languages|messages|translate|patterns|dictionaries\/.+)$/,
  /^shell\/(workspace\/pane-sizes|presentation\/palettes)$/,
  /^score\/(render-options|score-pages|chord-measures|tablature-tunings)$/,
  /^score\/annotations\/record$/,
  /^score\/playback\/(tasks|note-index)$/,
  /^score\/follow\/(settings|geometry)$/,
  /^score\/(svg|tablature\/(instruments|wind|pitch-detector|tab-view|tab-grid|tab-playhead))$/,
  /^sound\/(ornaments|wav|bank\/(?!bank-worker$|read-bank$).+|texts\/ornaments)$/,
  /^sound\/engine\/(?!midi-synth$|sampled-synth$|loop-pass$).+/,
];

/** Records without behaviour, open to everyone. */
const STATE = /^model\/page\/state\//;

/** @param {string} root @returns {string[]} one line for each import that stands in the wrong place */
export function misplacedImports(root) {
  const editor = join(root, "app/editor");
  return sourceFiles(editor).flatMap((file) => {
    const from = moduleName(editor, file);
    return importsOf(file)
      .map((path) => moduleName(editor, join(dirname(file), path)))
      .filter((to) => !to.startsWith("..") && !mayImport(from, to))
      .map((to) => `app/editor/${from}.ts must not import ${to}`);
  });
}

/** @param {string} from @param {string} to */
function mayImport(from, to) {
  if (isShared(to)) return true;
  if (isShared(from)) return subsystem(from) === "notation" && subsystem(to) === "notation";
  if (STATE.test(to)) return true;
  if (STATE.test(from)) return false;
  if (subsystem(from) === subsystem(to)) return true;
  const isEntry =
    to === "shell/core" || to === "shell/start" || to === `${subsystem(to)}/index` || to === subsystem(to);
  return isEntry && rank(to) < rank(from);
}

/** @param {string} name */
const isShared = (name) => SHARED.some((pattern) => pattern.test(name));

/** @param {string} name */
const subsystem = (name) => name.split("/")[0] ?? name;

/** @param {string} name */
function rank(name) {
  const exact = ORDER.indexOf(name);
  return exact >= 0 ? exact : ORDER.indexOf(subsystem(name));
}

/** Imports of values; types leave no trace in the program. @param {string} file */
const importsOf = (file) =>
  [...readFileSync(file, "utf8").matchAll(/^(?:import|export)\s(?!type\b)[^"';]*?["'](\.[^"']+)["']/gm)].map(
    (match) => match[1] ?? "",
  );

/** @param {string} editor @param {string} file */
const moduleName = (editor, file) => relative(editor, file).split(sep).join("/").replace(/\.ts$/, "");

/** @param {string} folder @returns {string[]} */
const sourceFiles = (folder) =>
  readdirSync(folder, { recursive: true, encoding: "utf8" })
    .filter((file) => file.endsWith(".ts") && !file.endsWith(".test.ts"))
    .map((file) => join(folder, file));
