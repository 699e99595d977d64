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

const modules = () =>
  readdirSync(editor, { recursive: true, encoding: "utf8" })
    .filter((file) => file.endsWith(".ts") && !file.endsWith(".test.ts"))
    .map((file) => readFileSync(join(editor, file), "utf8"));

/** As the formatter writes it. @param {string} text */
const literal = (text) => (text.includes('"') && !text.includes("'") ? `'${text}'` : JSON.stringify(text));

/** @param {readonly string[]} texts */
export function unsaidTexts(texts) {
  const code = modules().join("\n");
  return texts.filter((text) => !code.includes(literal(text)));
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
  const code = modules().find((code) => code.includes(literal(text))) ?? "";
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
    const missing = missingTexts(texts[0] ?? "").filter((text) => !texts.includes(text));
    if (missing.length === 0) break;
    for (const text of missing) texts.splice(placeOf(text, texts), 0, text);
    write();
  }
  for (const text of gone) console.log(`- ${text}`);
  for (const text of texts) if (!before.includes(text)) console.log(`+ ${text}`);
}

if (process.argv[1] === fileURLToPath(import.meta.url)) renewTexts();
