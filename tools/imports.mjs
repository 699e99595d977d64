/** Which of the editor's folders may import from which. */
import { readdirSync, readFileSync } from "node:fs";
import { dirname, join, relative, sep } from "node:path";

/** From the ground up: folders and single files. Each imports only from what stands before it. */
const FLOORS = [
  "measured",
  "languages",
  "notation",
  "model",
  "state",
  "platform",
  "editing",
  "shell",
  "score",
  "sound",
  "library",
  "grids",
  "export",
  "import",
  "remote",
  "startup",
  "lesson",
  "performance",
  "help",
  "page-globals",
  "installers",
  "start",
  "editor-page",
];

/** These are open to the floors above; every other folder only through an `index`, but for its texts. */
const OPEN = ["languages", "notation", "model", "state", "platform"];

/** What draws keeps state, which the page has once: in the global that `notation/page/ravix` stands for. */
const DRAWING = /^notation\/(engrave\/(?!constants$)|page\/(?!ravix$))/;

/** Whose the services are that aren't named after their folder. */
const OWNERS = new Map([
  ["transport", "sound"],
  ["imports", "import"],
  ["exports", "export"],
  ["files", "startup"],
  ["launch", "startup"],
]);

/** @param {string} root @returns {string[]} one line for each import that stands in the wrong place */
export function misplacedImports(root) {
  const editor = join(root, "app/editor");
  return sourceFiles(editor).flatMap((file) => {
    const from = moduleName(editor, file);
    const text = readFileSync(file, "utf8");
    const misplaced = importsOf(text)
      .map((path) => moduleName(editor, join(dirname(file), path)))
      .filter((to) => !to.startsWith("..") && !mayImport(from, to))
      .map((to) => `app/editor/${from}.ts must not import ${to}`);
    return [...misplaced, ...needlessServices(from, text)];
  });
}

/**
 * Services are for the floors below their owner; those above import. In the owner's own folder they keep two files from
 * importing each other.
 * @param {string} from @param {string} text
 */
function needlessServices(from, text) {
  return servicesIn(text).flatMap(([group, name]) => {
    const owner = OWNERS.get(group) ?? group;
    if (FLOORS.indexOf(floorOf(from)) <= FLOORS.indexOf(owner)) return [];
    return `app/editor/${from}.ts must import ${name} from ${owner}/index in place of services.${group}.${name}`;
  });
}

/** Group and name of each in use, also after `const { files } = services`. @param {string} text */
function servicesIn(text) {
  const taken = [...text.matchAll(/const \{([\w\s,]+)\} = services;/g)].flatMap(([, groups]) =>
    groups.match(/\w+/g),
  );
  const uses = new RegExp(`\\b(${["(?<=\\bservices\\.)\\w+", ...taken].join("|")})\\.(\\w+)`, "g");
  return [...text.matchAll(uses)].map(([, group, name]) => [group, name]);
}

/** @param {string} from @param {string} to */
function mayImport(from, to) {
  const [floor, below] = [floorOf(from), floorOf(to)];
  if (floor === below) return true;
  const isOpen = OPEN.includes(below) ? !DRAWING.test(to) : to === below || /[/-](index|texts)$/.test(to);
  return isOpen && FLOORS.indexOf(below) < FLOORS.indexOf(floor);
}

/** @param {string} name */
const floorOf = (name) => name.split("/")[0] ?? name;

/** Imports of values; types leave no trace in the program. @param {string} text */
const importsOf = (text) =>
  [...text.matchAll(/^(?:import|export)\s(?!type\b)[^"';]*?["'](\.[^"']+)["']/gm)].map(
    (match) => match[1] ?? "",
  );

/** @param {string} editor @param {string} file */
const moduleName = (editor, file) => relative(editor, file).split(sep).join("/").replace(/\.ts$/, "");

/** @param {string} folder @returns {string[]} */
const sourceFiles = (folder) =>
  readdirSync(folder, { recursive: true, encoding: "utf8" })
    .filter((file) => file.endsWith(".ts") && !file.endsWith(".test.ts"))
    .map((file) => join(folder, file));
