/** What can be set in a lesson, by its address, its console, its controls and remote control alike. */
import { UI_LANGUAGES } from "../../languages/languages";
import { palettes } from "../../platform/palettes";

/**
 * The keys are the names used in addresses and console lines. A new one needs a row in `TABLE`
 * too: the compiler refuses a row with an unknown name, but doesn't notice a missing row, because
 * `parse` asserts its result's type.
 */
export interface LessonOptions {
  /** Percent. */
  "score-zoom": number;
  "score-view": "focus" | "full";
  notation: "auto" | "score" | "tab";
  /**
   * Kept as one text; `parse` neither splits it nor checks the IDs.
   */
  voices: string;
  piano: boolean;
  instrument: string;
  /** Semitones. */
  "instrument-transpose": number;
  "instrument-tuning": string;
  /** Hz. */
  "reference-a": number;
  ornaments: boolean;
  theme: string;
  effects: "none" | "soft" | "retro";
  /** Percent. */
  zoom: number;
  help: boolean;
  console: boolean;
  lang: string;
  mode: "play" | "step" | "keyboard" | "midi";
  voice: string;
  layout: "qwerty" | "azerty";
  octave: number;
  /** Seconds. */
  start: number;
  "loop-start": number;
  "loop-end": number;
  loop: boolean;
  /** Percent. */
  volume: number;
  autoplay: boolean;
  follow: boolean;
  /** 0 stands for all. */
  "midi-channel": number;
  "midi-input": string;
}

export type OptionName = keyof LessonOptions;

export interface OptionSpec {
  readonly name: OptionName;
  readonly kind: "int" | "number" | "enum" | "bool" | "text";
  /** "lowest:highest", the choices with blanks between them, or what a text holds. */
  readonly values: string;
  readonly default: number | string | boolean;
}

export const languages: readonly string[] = UI_LANGUAGES.map(({ code }) => code);

const INSTRUMENTS =
  "off guitar6 guitar12 guitar7 guitar8 guitar9 bass4 bass5 bass6 bass7 recorder whistle tabor galoubet txistu";

// biome-ignore format: a table, one parameter in a line
const TABLE: readonly (readonly [OptionName, OptionSpec["kind"], string, OptionSpec["default"]])[] = [
  ["score-zoom", "int", "50:300", 100],
  ["score-view", "enum", "focus full", "focus"],
  ["notation", "enum", "auto score tab", "auto"],
  ["voices", "text", "voice IDs, comma separated", ""],
  ["piano", "bool", "", true],
  ["instrument", "enum", INSTRUMENTS, "guitar6"],
  ["instrument-transpose", "int", "-24:24", 0],
  ["instrument-tuning", "text", "MIDI pitches, low to high", ""],
  ["reference-a", "number", "430:450", 440],
  ["ornaments", "bool", "", true],
  ["theme", "enum", palettes.map(({ id }) => id).join(" "), "ivory"],
  ["effects", "enum", "none soft retro", "none"],
  ["zoom", "int", "60:140", 100],
  ["help", "bool", "", false],
  ["console", "bool", "", false],
  ["lang", "enum", languages.join(" "), "en"],
  ["mode", "enum", "play step keyboard midi", "play"],
  ["voice", "text", "V: ID", ""],
  ["layout", "enum", "qwerty azerty", "qwerty"],
  ["octave", "int", "0:8", 4],
  ["start", "number", "0:86400", 0],
  ["loop-start", "number", "0:86400", 0],
  ["loop-end", "number", "0:86400", 0],
  ["loop", "bool", "", false],
  ["volume", "number", "0:100", 85],
  ["autoplay", "bool", "", false],
  ["follow", "bool", "", true],
  ["midi-channel", "int", "0:16", 0],
  ["midi-input", "text", "port name", ""],
];

export const specs: readonly OptionSpec[] = TABLE.map(([name, kind, values, standard]) => ({
  name,
  kind,
  values,
  default: standard,
}));

/**
 * A map, so that names every object has, such as `constructor`, count as unknown.
 */
const specOf: ReadonlyMap<string, OptionSpec> = new Map(specs.map((spec) => [spec.name, spec]));
const DEFAULTS = Object.fromEntries(specs.map((spec) => [spec.name, spec.default]));

/**
 * The empty text is among them because an address with a bare `loop` gives the parameter an empty
 * value.
 */
const TRUE: readonly string[] = ["", "1", "true", "yes", "on"];
const FALSE: readonly string[] = ["0", "false", "no", "off"];
const LONGEST_TEXT = 200;

type Pairs = Iterable<readonly [name: string, value: unknown]>;

/**
 * Tells address parameters, maps and lists of pairs from plain records, which have to be turned
 * into pairs first.
 */
const isIterable = (input: object): input is Pairs => Symbol.iterator in input;

/** The defaults with what the input sets. Throws for the first thing that is wrong with it. */
export function parse(
  input: URLSearchParams | Pairs | Readonly<Record<string, unknown>>,
  defaults: Partial<LessonOptions> = {},
): LessonOptions {
  // Kept apart from the defaults so that a repeated name is noticed. In the result the input wins
  // over the caller's `defaults`, and these win over the table's; the caller's are taken
  // unchecked.
  const read = new Map<string, OptionSpec["default"]>();
  for (const [name, value] of isIterable(input) ? input : Object.entries(input)) {
    if (read.has(name)) throw new Error(`Duplicate parameter: ${name}`);
    const spec = specOf.get(name);
    if (!spec) throw new Error(`Unknown parameter: ${name}`);
    // Values of any type are read through their text, so `true` and "true" are the same. An
    // `undefined` doesn't count as left out: for a number it becomes "undefined" and is refused.
    read.set(name, readValue(spec, String(value)));
  }
  // The table has every name, with values of its kind.
  return { ...DEFAULTS, ...defaults, ...Object.fromEntries(read) } as LessonOptions;
}

function readValue({ name, kind, values }: OptionSpec, text: string): OptionSpec["default"] {
  if (kind === "bool") {
    const word = text.toLowerCase();
    if (!TRUE.includes(word) && !FALSE.includes(word)) throw new Error(`Invalid boolean: ${name}`);
    return TRUE.includes(word);
  }
  if (kind === "enum") {
    // Only the part before the first dash counts: "FR-ca" becomes "fr".
    const choice = name === "lang" ? text.toLowerCase().replace(/-.*/s, "") : text;
    if (!values.split(" ").includes(choice)) throw new Error(`Invalid choice: ${name}`);
    return choice;
  }
  if (kind === "text") {
    if (text.length > LONGEST_TEXT) throw new Error(`Parameter too long: ${name}`);
    return text;
  }
  // `Number` makes 0 of a blank text, which would pass as a volume of 0.
  if (text.trim() === "") throw new Error(`Missing number: ${name}`);
  const number = Number(text);
  // "-24:24" gives -24 and 24, and both ends are allowed.
  const [lowest = 0, highest = 0] = values.split(":").map(Number);
  // False for NaN as well, so a text that isn't a number is refused with those out of range.
  const isInRange = number >= lowest && number <= highest;
  if (!isInRange || (kind === "int" && !Number.isInteger(number))) throw new Error(`Invalid number: ${name}`);
  return number;
}

/** What a console line sets, as texts. */
export function command(line: string): Record<string, string> {
  // A stretch that begins with a quote is one word with its blanks, so `--voice "Left hand"` makes
  // two words. The quotes stay on until the value is stored.
  const words = line.match(/"[^"]*"|'[^']*'|\S+/g) ?? [];
  if (words.shift()?.toLowerCase() !== "set") {
    throw new Error("Use: help | options | clear | set --mode step");
  }
  // Names are checked here for repeats alone. Whether they exist, and whether their values fit, is
  // what `parse` checks.
  const read = new Map<string, string>();
  while (words.length > 0) {
    const word = words.shift() ?? "";
    if (!word.startsWith("--")) throw new Error("Expected --parameter");
    // Splits at the first `=`, so `--midi-input=a=b` gives the value "a=b". Without a `=`,
    // `written` is undefined, while `--voice=` gives an empty text.
    const [, name = "", written] = /^--([^=]*)(?:=(.*))?$/s.exec(word) ?? [];
    if (read.has(name)) throw new Error(`Duplicate parameter: ${name}`);
    // The comparison with `false` matters: at the end of the line there is no next word, the left
    // side is undefined, and the parameter has no value.
    const hasValue = written === undefined && words[0]?.startsWith("--") === false;
    // A bare name means "true", which suits a switch; `parse` refuses it for a number.
    const value = written ?? (hasValue ? (words.shift() ?? "") : "true");
    // Takes off one pair of equal quotes around the whole value; a quote on one side alone stays.
    read.set(name, value.replace(/^(["'])(.*)\1$/s, "$2"));
  }
  return Object.fromEntries(read);
}
