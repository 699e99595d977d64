/**
 * `npm run texts`: puts English texts that no language file has into all of them, empty, behind the text that stands
 * before them in the code, and takes out those that nobody says any more.
 */
import { spawnSync } from "node:child_process";
import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import process from "node:process";
import { fileURLToPath } from "node:url";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
const editor = join(root, "app/editor");
const languages = join(editor, "languages");

/** @param {string} folder @param {string} ending */
const filesIn = (folder, ending) =>
  readdirSync(join(editor, folder), { recursive: true, encoding: "utf8" })
    .filter((file) => file.endsWith(ending) && !file.endsWith(".test.ts"))
    .map((file) => readFileSync(join(editor, folder, file), "utf8"));

const modules = () => filesIn("", ".ts");
const pages = () => filesIn("shell/page", ".html");

const TAG = /<([^<>]*)>([^<>]*)/g;
/** An element that code makes. */
const ELEMENT = /\bel\(\s*"\w+",\s*\{([^{}]*)\}(?:,\s*"([^"]*)")?/g;
const SHOWN_ATTRIBUTE = /(?<![\w-])(?:title|aria-label|placeholder)"?(?:=|: )"([^"]+)"/g;

/** Whole texts in markup, but for those that every language leaves alone. @param {string} source @param {RegExp} tag */
const textsIn = (source, tag) =>
  [...source.matchAll(tag)]
    .filter(([, attributes = ""]) => !attributes.includes("translate"))
    .flatMap(([, attributes = "", text = ""]) => [
      text,
      ...[...attributes.matchAll(SHOWN_ATTRIBUTE)].map(([, text = ""]) => text),
    ])
    .map((text) => text.trim())
    .filter((text) => /\p{L}{3}/u.test(text));

/** What the page says in its markup, where no compiler looks. */
export const markupTexts = () => [
  ...pages().flatMap((page) => textsIn(page, TAG)),
  ...modules().flatMap((code) => textsIn(code, ELEMENT)),
];

/** As the formatter writes it. @param {string} text */
const literal = (text) => (text.includes('"') && !text.includes("'") ? `'${text}'` : JSON.stringify(text));

/** All that says texts: the code, and the texts of each page written as code writes them. */
const sources = () => [...modules(), ...pages().map((page) => textsIn(page, TAG).map(literal).join("\n"))];

/** Icons in front of a text, and blanks and arrows behind it, don't belong to it. */
const AROUND_TEXTS = /(?<=")[^\p{L}\p{N}"{]+ (?=\p{L})| [→▾]?(?=")/gu;

/** @param {readonly string[]} texts */
export function unsaidTexts(texts) {
  const code = sources().join("\n");
  const said = code + code.replace(AROUND_TEXTS, "");
  return texts.filter((text) => !said.includes(literal(text)));
}

/** What the compiler misses in the language files. @param {string} known a text that they have */
function missingTexts(known) {
  const tsc = join(root, "node_modules/typescript/bin/tsc");
  const words = ["-p", "tsconfig.page.json", "--pretty", "false", "--noErrorTruncation"];
  const { stdout } = spawnSync(process.execPath, [tsc, ...words], {
    cwd: root,
    encoding: "utf8",
    maxBuffer: 2 ** 30,
  });
  const complaints = stdout.matchAll(/ype '("(?:[^"\\]|\\.)*")' is not assignable to (.*)/g);
  /** @type {Set<string>} */
  const missing = new Set();
  for (const [, text = "", expected = ""] of complaints)
    if (expected.includes(JSON.stringify(known))) missing.add(JSON.parse(text));
  return [...missing];
}

/**
 * Where a text belongs: behind the known one before it in its module, else in front of the next one.
 * @param {string} text
 * @param {readonly string[]} known
 */
function placeOf(text, known) {
  const code = sources().find((code) => code.includes(literal(text))) ?? "";
  const others = known
    .map((other, index) => ({ index, at: code.indexOf(literal(other)) }))
    .filter(({ at }) => at >= 0)
    .sort((one, two) => one.at - two.at);
  const before = others.findLast(({ at }) => at < code.indexOf(literal(text)));
  return before ? before.index + 1 : (others[0]?.index ?? known.length);
}

function renewTexts() {
  const files = readdirSync(languages)
    .filter((file) => file.endsWith(".json"))
    .map((file) => join(languages, file));
  /** @type {Record<string, string>[]} */
  const translations = files.map((file) => JSON.parse(readFileSync(file, "utf8")));
  const before = Object.keys(translations[0] ?? {});
  const gone = unsaidTexts(before);
  const texts = before.filter((text) => !gone.includes(text));
  const write = () =>
    files.forEach((file, place) => {
      const rows = texts.map((text) => [text, translations[place]?.[text] ?? ""]);
      writeFileSync(file, `${JSON.stringify(Object.fromEntries(rows), null, 2)}\n`);
    });
  write();

  // Of a list that is handed over as a whole, the compiler names one text at a time.
  for (;;) {
    const said = new Set([...markupTexts(), ...missingTexts(texts[0] ?? "")]);
    const missing = [...said].filter((text) => !texts.includes(text));
    if (missing.length === 0) break;
    for (const text of missing) texts.splice(placeOf(text, texts), 0, text);
    write();
  }
  for (const text of gone) console.log(`- ${text}`);
  for (const text of texts) if (!before.includes(text)) console.log(`+ ${text}`);
}

if (process.argv[1] === fileURLToPath(import.meta.url)) renewTexts();
