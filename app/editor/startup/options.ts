/** The options that the page's address, a launcher, the console and remote clients may give at a start. */
import { palettes } from "../platform/palettes";
import { ABCStartupDescriptions, type DescribedOption } from "./texts";

export type OptionKind = "bool" | "enum" | "text" | "language" | "theme" | "integer" | "number";

export interface OptionSpec {
  readonly name: string;
  readonly kind: OptionKind;
  /** The allowed words, or the lowest and the highest number with a colon between them. */
  readonly values: string;
  readonly en: string;
  readonly fr: string;
}

/** Length of an address, and of a command. */
export const MAX_OPTIONS_LENGTH = 800_000;

const LANGUAGES = "en fr it de es pt nl da fi sv nb is el tr ru zh ja ko ar he";

// biome-ignore format: a table, one option in a line
const OWN_WORDS: readonly (readonly [name: string, kind: OptionKind, values: string, en: string, fr: string])[] = [
  ["ornaments", "bool", "", "Play ABC ornaments.", "Jouer les ornements ABC."],
  ["notation", "enum", "auto score tab", "Score notation.", "Notation de la partition."],
  ["tab-instrument", "enum", "guitar6 guitar12 guitar7 guitar8 guitar9 bass4 bass5 bass6 bass7", "Tablature instrument.", "Instrument de tablature."],
  ["tab-tuning", "text", "", "Open-string MIDI pitches.", "Notes MIDI des cordes à vide."],
  ["reset-layout", "bool", "", "Restore the default workspace.", "Rétablir la disposition par défaut."],
];

// biome-ignore format: a table, one option in a line
const DESCRIBED: readonly (readonly [name: DescribedOption, kind: OptionKind, values?: string])[] = [
  ["help", "bool"],
  ["console", "bool"],
  ["lang", "language", LANGUAGES],
  ["layout", "enum", "classic studio"],
  ["view", "enum", "score pianoroll tracker"],
  ["theme", "theme"],
  ["zoom", "integer", "50:120"],
  ["file", "text"],
  ["type", "enum", "auto abc midi musicxml project"],
  ["abc-text", "text"],
  ["abc", "text"],
  ["template", "enum", "blank trio scale lyrics reel"],
  ["library", "integer", "1:2147483647"],
  ["restore", "bool"],
  ["source", "enum", "auto midi abc"],
  ["autoplay", "bool"],
  ["start", "number", "0:3600"],
  ["tempo", "number", "10:1000"],
  ["volume", "number", "0:100"],
  ["tune", "integer", "1:10000"],
  ["follow", "bool"],
  ["voice", "text"],
  ["keyboard", "enum", "off audition write"],
  ["step", "enum", "4 8 12 16 32"],
  ["stepplay", "bool"],
  ["metronome", "bool"],
  ["fullscreen", "bool"],
];

export const specs: readonly OptionSpec[] = Object.freeze([
  ...OWN_WORDS.map(([name, kind, values, en, fr]) => Object.freeze({ name, kind, values, en, fr })),
  ...DESCRIBED.map(([name, kind, values = ""]) =>
    Object.freeze({
      name,
      kind,
      values,
      en: ABCStartupDescriptions.en[name] ?? "",
      get fr() {
        return ABCStartupDescriptions.fr[name] ?? "";
      },
    }),
  ),
]);

export const specOf: ReadonlyMap<string, OptionSpec> = new Map(specs.map((spec) => [spec.name, spec]));

export const languages: readonly string[] = Object.freeze(LANGUAGES.split(" "));

/** What the option "theme" may say on this page. */
export const themeIds: readonly string[] = palettes.map(({ id }) => id);

/** At most one of them is given. */
export const documentKeys = Object.freeze(["file", "abc", "abc-text", "template", "library"] as const);

/** Length of the values that hold a whole document, and of all others. */
export function longestValue(name: string): number {
  return name === "abc" || name === "abc-text" ? 700_000 : 4096;
}
