/** Reads startup options out of commands and addresses. Options are data: nothing here runs or opens anything. */
import {
  documentKeys,
  languages,
  longestValue,
  MAX_OPTIONS_LENGTH,
  type OptionSpec,
  specOf,
} from "./options";

export type OptionValue = boolean | number | string;
/** Only options that passed their test, by name. */
export type StartupOptions = ReadonlyMap<string, OptionValue>;
export type OptionPair = readonly [name: string, value: unknown];

export interface ReadOptions {
  readonly options: StartupOptions;
  /** English, in the order found. Whoever shows them says in the reader's language that something is wrong. */
  readonly errors: readonly string[];
}

const BOOLEANS: ReadonlyMap<string, boolean> = new Map([
  ...["1", "true", "yes", "on", ""].map((word) => [word, true] as const),
  ...["0", "false", "no", "off"].map((word) => [word, false] as const),
]);

/** The words of a command. Quotes hold blanks together; within them a backtick takes the next character as it is. */
export function tokenize(command: string): string[] {
  if (command.length > MAX_OPTIONS_LENGTH) throw new Error("Command exceeds the size limit.");
  const words: string[] = [];
  let word = "";
  let hasBegun = false;
  let quote = "";
  for (let at = 0; at < command.length; at += 1) {
    const character = command.charAt(at);
    if (quote) {
      if (character === quote) quote = "";
      else if (character !== "`") word += character;
      else {
        at += 1;
        word += command.charAt(at);
      }
    } else if (!/\s/.test(character)) {
      hasBegun = true;
      if (character === '"' || character === "'") quote = character;
      else word += character;
    } else if (hasBegun) {
      words.push(word);
      word = "";
      hasBegun = false;
    }
  }
  if (quote) throw new Error("Unclosed quoted argument.");
  return hasBegun ? [...words, word] : words;
}

/** `--name value`, `--name=value` and the bare `--name`; the program's own name may stand in front. */
export function commandPairs(command: string): [name: string, value: string][] {
  const words = tokenize(command);
  const pairs: [string, string][] = [];
  for (let at = words[0]?.toLowerCase() === "velmora" ? 1 : 0; at < words.length; at += 1) {
    const word = words[at] ?? "";
    if (!word.startsWith("--")) throw new Error(`Expected --option, received: ${word}`);
    const [, name = "", value] = /^--([^=]*)(?:=(.*))?$/s.exec(word) ?? [];
    const next = words[at + 1];
    const takesNext = value === undefined && next?.startsWith("--") === false;
    if (takesNext) at += 1;
    pairs.push([name.toLowerCase(), value ?? (takesNext ? next : "")]);
  }
  return pairs;
}

/** Tests each option and then the set. What passed is there even beside errors. */
export function normalize(pairs: Iterable<OptionPair>, themes: readonly string[] = []): ReadOptions {
  const options = new Map<string, OptionValue>();
  const errors: string[] = [];
  for (const [given, value] of pairs) {
    const name = withoutDashes(given);
    const spec = specOf.get(name);
    const text = textOf(value);
    if (!spec) errors.push(`Unknown option: --${name}`);
    else if (options.has(name)) errors.push(`Duplicate option: --${name}`);
    else if (text.length > longestValue(name)) errors.push(`Value too long: --${name}`);
    else {
      const read = readValue(spec, text, themes);
      if (read === undefined) errors.push(complaint(spec, text));
      else options.set(name, read);
    }
  }
  if (documentKeys.filter((name) => options.has(name)).length > 1) {
    errors.push("Choose one document source: file, abc, abc-text, template, library");
  }
  if (options.get("autoplay") === true && options.get("stepplay") === true) {
    errors.push("autoplay and stepplay cannot both be true.");
  }
  if (options.has("type") && !options.has("file")) {
    errors.push("--type requires --file (or an embedded launcher file).");
  }
  return { options, errors };
}

const withoutDashes = (name: string) => name.replace(/^--/, "").toLowerCase();

/** Remote clients may send other things than texts. */
function textOf(value: unknown): string {
  return typeof value === "string" ? value : (JSON.stringify(value) ?? "");
}

function readValue(spec: OptionSpec, text: string, themes: readonly string[]): OptionValue | undefined {
  const word = text.toLowerCase();
  switch (spec.kind) {
    case "bool":
      return BOOLEANS.get(word);
    case "integer":
    case "number":
      return readNumber(spec, text);
    case "enum":
      return spec.values.split(" ").includes(word) ? word : undefined;
    case "language":
      return readLanguage(word);
    case "theme":
      return themes.includes(word) ? word : undefined;
    case "text":
      return text && !text.includes("\0") ? text : undefined;
  }
}

function readNumber({ kind, values }: OptionSpec, text: string): number | undefined {
  if (!/^(\d+(\.\d*)?|\.\d+)$/.test(text)) return undefined;
  const value = Number(text);
  const [least = 0, most = 0] = values.split(":").map(Number);
  const fits = value >= least && value <= most && (kind === "number" || Number.isInteger(value));
  return fits ? value : undefined;
}

function readLanguage(tag: string): string | undefined {
  const [code = ""] = tag.split(/[-_]/);
  const known = code === "no" || code === "nn" ? "nb" : code;
  return languages.includes(known) ? known : undefined;
}

function complaint({ name, kind, values }: OptionSpec, text: string): string {
  switch (kind) {
    case "bool":
      return `Expected true/false: --${name}`;
    case "integer":
      return `--${name} must be in ${values} (integer)`;
    case "number":
      return `--${name} must be in ${values}`;
    case "enum":
      return `Invalid --${name}; expected: ${values}`;
    case "language":
      return `Unknown language: ${text}`;
    case "theme":
      return `Unknown theme: ${text}. Use themes.`;
    case "text":
      return `Missing or invalid value: --${name}`;
  }
}

/** What stands behind "#" counts more than what stands behind "?", and that more than the launcher's options. */
export function fromURL(
  address: string,
  themes: readonly string[] = [],
  launcher: Readonly<Record<string, unknown>> = {},
): ReadOptions {
  const merged = new Map<string, unknown>(Object.entries(launcher));
  const errors: string[] = [];
  for (const section of sectionsOf(address, errors)) {
    const seen = new Set<string>();
    for (const [given, value] of new URLSearchParams(section)) {
      const name = withoutDashes(given);
      if (seen.has(name)) errors.push(`Duplicate option: --${name}`);
      seen.add(name);
      merged.set(name, value);
    }
  }
  const read = normalize(merged, themes);
  return { options: read.options, errors: [...errors, ...read.errors] };
}

function sectionsOf(address: string, errors: string[]): string[] {
  if (address.length > MAX_OPTIONS_LENGTH) {
    errors.push("Startup URL exceeds the size limit.");
    return [];
  }
  try {
    const { search, hash } = new URL(address);
    const fragment = hash.replace(/^#\??/, "");
    if (fragment === "help" || fragment === "--help") return [search, "help=1"];
    return fragment.includes("=") ? [search, fragment] : [search];
  } catch (error) {
    errors.push(error instanceof Error ? error.message : String(error));
    return [];
  }
}

/** Nothing for an option that isn't given. */
export function textOption(options: StartupOptions, name: string): string | undefined {
  const value = options.get(name);
  return typeof value === "string" ? value : undefined;
}

export function numberOption(options: StartupOptions, name: string): number | undefined {
  const value = options.get(name);
  return typeof value === "number" ? value : undefined;
}

export function flagOption(options: StartupOptions, name: string): boolean | undefined {
  const value = options.get(name);
  return typeof value === "boolean" ? value : undefined;
}
