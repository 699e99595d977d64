/** The commands of the startup console. They read and start things of this page; no code is ever run. */
import { errorMessage, interfaceZoomState, localizationState, services, UI_LANGUAGES } from "../../platform";
import { RUDIzivuvev } from "../../shell";
import { panels, workspaceState } from "../../state/panels";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import { type OptionKind, type OptionSpec, specs, themeIds } from "../options";
import { commandPairs, normalize, type StartupOptions, tokenize } from "../parse";
import { ABCStartupText, describeOption } from "../texts";
import { clearLines, write } from "./lines";

const PROMPT = "PS Velmora>";

/** Never fails: what went wrong stands in the console. */
export async function executeCommand(command: string): Promise<void> {
  try {
    // Comes before the echo, so a command that can't be split shows its error without the prompt
    // line.
    const [name, topic] = tokenize(command.trim());
    // A blank command leaves neither an echo nor an answer.
    if (name === undefined) return;
    write(`${PROMPT} ${command}`);
    // Cut from the raw text and not joined from the tokens, so that quotes are still there when
    // `commandPairs` splits it: `run --zoom 80` leaves ` --zoom 80`.
    const rest = command.trim().replace(/^\S+/, "");
    // Only the command's name ignores case. `VELMORA` is understood, but `help Zoom` finds no
    // option, as the topic stays as typed.
    await execute(name.toLowerCase(), topic, rest);
  } catch (error) {
    write(`${ABCStartupText("Startup error")}: ${errorMessage(error)}`);
  }
}

/**
 * Errors thrown in here become console lines in `executeCommand`. Only the help uses `topic`;
 * `url` and `run` read their options from `rest`.
 */
async function execute(name: string, topic: string | undefined, rest: string): Promise<void> {
  switch (name) {
    case "help":
    case "--help":
    case "get-help":
      return help(topic);
    case "themes":
      return write(...RUDIzivuvev.themes.map(({ id, name }) => `${id.padEnd(14)} ${name}`));
    case "languages":
      return write(...UI_LANGUAGES.map(({ code, name }) => `${code.padEnd(5)} ${name}`));
    case "status":
      return write(JSON.stringify(status(), null, 2));
    case "clear":
    case "cls":
      clearLines();
      // Clearing takes the echo of this command away too, and one empty entry remains.
      return write("");
    case "cancel":
      services.launch.cancel();
      return write(ABCStartupText("Startup cancelled."));
    case "url":
      // Only writes the address; the page stays where it is.
      return write(addressFor(readOptions(rest)));
    case "run":
    case "velmora":
      // Awaited, so that a start that rejects is caught by `executeCommand` and told in the
      // console.
      await services.launch.run(Object.fromEntries(readOptions(rest)));
      return;
    default:
      throw new Error(`Unknown command: ${name}. Use help.`);
  }
}

function readOptions(command: string): StartupOptions {
  const { options, errors } = normalize(commandPairs(command), themeIds);
  // All errors are told at once, one to a line, and a single wrong option keeps the others from
  // being used as well.
  if (errors.length > 0) throw new Error(errors.join("\n"));
  return options;
}

/** Opens the editor with these options. */
function addressFor(options: StartupOptions): string {
  const address = new URL(location.href);
  // Options in the present query would otherwise travel along with the new ones.
  address.search = "";
  // Replaces the whole fragment and encodes the values: `url --zoom 80` ends in `#zoom=80`.
  address.hash = new URLSearchParams([...options].map(([name, value]) => [name, String(value)])).toString();
  return address.href;
}

/**
 * Read afresh for every `status` command. A field that is undefined is missing from the output,
 * because `JSON.stringify` leaves it out.
 */
function status() {
  return {
    version: Velmora.version,
    phase: services.launch.inspect().phase,
    layout: workspaceState.layout,
    view: panels.viewMode,
    language: localizationState.language,
    zoom: interfaceZoomState.percent,
    theme: RUDIzivuvev.inspect().theme,
    source: transport.playbackSource,
    cursor: transport.playbackCursorSec,
    tempo: transport.currentTempo,
    playing: transport.isPlaying,
  };
}

/** All options, or the one that the topic names. */
export function help(topic = ""): void {
  // The dashes are optional: `help step` and `help --step` show the same. An empty name lists all
  // options.
  const name = topic.replace(/^--/, "");
  const listed = specs.filter((spec) => !name || spec.name === name);
  const options = listed.flatMap((spec) => [usageOf(spec), `  ${inItsDirection(describeOption(spec))}`]);
  write(
    `Velmora · M17-R4 · ${ABCStartupText("Startup console")}`,
    ABCStartupText("This is an application console, not a Windows PowerShell process."),
    "",
    "URL: Velmora_M17_R4.html#lang=fr&layout=studio&view=tracker&zoom=80",
    `${PROMPT} run --layout studio --view tracker --zoom 80`,
    `${PROMPT} help | themes | languages | status | clear | cancel`,
    ABCStartupText("Use url --options to display a reusable startup URL. No shell code is executed."),
    "",
    ...(options.length > 0 ? [...options, "", ...NOTES.map(ABCStartupText)] : [unknown(topic)]),
  );
}

/**
 * Shown below the listed options; a topic that matches none gets the "Unknown option" line in
 * their place.
 */
const NOTES = [
  "Priority: URL fragment > URL query > launcher options > saved preferences.",
  "Options apply to this session; they do not overwrite saved interface preferences.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.",
];

/**
 * Repeats the topic as it was typed, including any dashes.
 */
const unknown = (topic: string) => `${ABCStartupText("Unknown option")}: ${topic}`;

/**
 * Kinds whose usage shows a fixed text in place of the option's own `values`.
 */
const VALUES: Partial<Record<OptionKind, string>> = { bool: "true|false (1|0)", theme: "themes" };

function usageOf({ name, kind, values }: OptionSpec): string {
  // Spaces between the values become bars, so "4 8 12 16 32" reads `<4|8|12|16|32>`. An option
  // without listed values shows `<value>`.
  return `--${name} <${VALUES[kind] ?? (values.replaceAll(" ", "|") || "value")}>`;
}

/** The console runs from left to right, some languages don't. */
function inItsDirection(text: string): string {
  // U+2067 and U+2069 isolate the description as right-to-left text, so its punctuation falls in
  // the right place while the line around it still runs from the left.
  return document.documentElement.dir === "rtl" ? `\u2067${text}\u2069` : text;
}
