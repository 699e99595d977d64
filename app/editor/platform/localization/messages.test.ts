// @vitest-environment happy-dom
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { beforeAll, expect, test } from "vitest";
import { parseAst } from "vitest/node";
import { GM_PROGRAMS } from "../../model/vocabulary";
import { resolveStatusMessage } from "../log/summaries";
import "./common-messages";
import { UI_DICTIONARIES } from "./messages";
import { UI_DYNAMIC_PATTERNS } from "./patterns";

const editor = join(import.meta.dirname, "../..");
/**
 * Tests are left out, so a message that only a test mentions still counts as unused.
 */
const files = readdirSync(editor, { recursive: true, encoding: "utf8" })
  .filter((file) => !file.endsWith(".test.ts"))
  .map((file) => join(editor, file));

/** Every string of the code and the page, and those that are handed to translation or log. */
const strings = new Set<string>();
/**
 * Starts with the instrument names and the pattern keys, which reach `tr` through variables, where
 * a walk over the syntax can't see the text.
 */
const translated = new Set([...GM_PROGRAMS, ...UI_DYNAMIC_PATTERNS.map(([, key]) => key)]);
const told = new Set<string>();

/** Functions whose first argument is shown in the interface language. */
const TELLERS = ["log", "musicalError", "refuse"];
/** Where an error's own words are what the user is told. */
const TOLD_ERRORS =
  /\/editor\/(library|grids|import\/(audio|musicxml))\/|\/(editing|from-abc|midi|pdf|planner)\/|startup\/(sources|read-url|check)/;
/** The notation package writes to the console. */
const PACKAGE = /\/notation\//;
const TABLES: readonly unknown[] = ["defineMessages", "defineWordings", "defineTexts", "addStageTexts"];

// Modules that define messages at the start of a line are imported first, since each dictionary is
// filled once, when its language is first asked for. A table loaded later would be missing from
// it.
beforeAll(async () => {
  for (const file of files.filter((file) => file.endsWith(".ts"))) {
    const code = readFileSync(file, "utf8");
    if (/^define(Messages|Texts)/m.test(code)) await import(/* @vite-ignore */ file);
    readCode(parseAst(code, { lang: "ts" }), tellersIn(file));
  }
  for (const file of files.filter((file) => file.endsWith(".html"))) {
    const markup = readFileSync(file, "utf8");
    // Each match fills one of the two captures: `<b title="Open">Save</b>` gives "Open" as
    // attribute, then "Save" as text.
    for (const [, text, attribute] of markup.matchAll(
      />([^<]+)|(?:title|aria-label|placeholder)="([^"]+)/g,
    )) {
      strings.add((text ?? attribute ?? "").trim());
    }
  }
});

/**
 * With "Error" among the tellers, the first argument of `new Error(…)` has to be known to the log
 * as well.
 */
function tellersIn(file: string): readonly unknown[] {
  if (PACKAGE.test(file)) return [];
  return TOLD_ERRORS.test(file) ? [...TELLERS, "Error"] : TELLERS;
}

interface Syntax {
  readonly type: string;
  readonly [part: string]: unknown;
}

const isSyntax = (value: unknown): value is Syntax =>
  typeof value === "object" && value !== null && "type" in value;

/**
 * Walks the syntax tree depth first. Calls and `new` expressions both have a callee and arguments,
 * so one test covers them.
 */
function readCode(part: unknown, tellers: readonly unknown[]): void {
  if (Array.isArray(part)) for (const each of part) readCode(each, tellers);
  if (!isSyntax(part)) return;
  const { callee, arguments: values } = part;
  if (isSyntax(callee) && Array.isArray(values)) {
    // Nothing below a table's definition is read; otherwise each message there would count as used
    // by its own definition.
    if (TABLES.includes(callee.name)) return;
    if (callee.name === "tr") for (const text of textsOf(values[0])) translated.add(text);
    if (tellers.includes(callee.name)) for (const text of textsOf(values[0])) told.add(text);
  }
  for (const text of textsOf(part)) strings.add(text);
  for (const inner of Object.values(part)) readCode(inner, tellers);
}

/**
 * Both branches of a conditional count, nested ones too: `tr(on ? "Stop" : "Listen")` gives two
 * texts. A whole template literal gives none, so it isn't checked as an argument; its fixed pieces
 * are collected when the walk reaches them.
 */
function textsOf(part: unknown): string[] {
  if (!isSyntax(part)) return [];
  const { type, value, consequent, alternate } = part;
  if (type === "ConditionalExpression") return [consequent, alternate].flatMap(textsOf);
  if (type === "TemplateElement") return Object.values(value ?? {}).map((text) => String(text).trim());
  return typeof value === "string" ? [value] : [];
}

test("every message of the code can be translated", () => {
  const isKnown = (text: string) => UI_DICTIONARIES.en.has(text);
  // What the log answers for a text it doesn't know; a told text with the same answer has no
  // summary.
  const unknown = resolveStatusMessage("?", "info");
  const untold = [...told].filter((text) => resolveStatusMessage(text, "info") === unknown);
  expect([...[...translated].filter((text) => !isKnown(text)), ...untold]).toEqual([]);
});

test("every key is used", () => {
  // Icons and arrows around the words are cut off, so "Import ▾" also counts as "Import". A
  // leading "{" stays, because keys may begin with a placeholder.
  const words = new Set([...strings].map((text) => text.replace(/^[^\p{L}\p{N}{]+|[ ▾→:]+$/gu, "")));
  // Messages that English shows in another wording are passed over.
  const keys = [...UI_DICTIONARIES.en].filter(([key, shown]) => key === shown).map(([key]) => key);
  expect(keys.filter((key) => !strings.has(key) && !words.has(key))).toEqual([]);
});
