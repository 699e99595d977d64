/** The tracker's keys in the help, and where they come from. */
import { appElement, contribute, el } from "../../platform";
import { TRACKER_TOOL_MESSAGES as TEXTS } from "../texts/tracker-tools";
import { CLIPBOARD, type CommandGroup, REDO, SELECTION, TRANSPOSING, UNDO } from "./commands";

/** Letters and signs in a line of keys that names each in full. */
const LONGEST_KEYS = 16;

type Kind = "key" | "otherKey" | "voiceKey";

/** Each has a line for its groups' first keys, then one for the others. */
const SECTIONS: readonly (readonly CommandGroup[])[] = [
  TRANSPOSING,
  [CLIPBOARD],
  [[UNDO, REDO]],
  [SELECTION],
];

export function installKeyHelp(): void {
  const id = "tracker-main-key-help";
  appElement("tk-help-body")?.append(keyHelp("tracker-key-help", "h4"));
  contribute({ place: "help", id, build: () => keyHelp(id, "h3") });
  contribute({ place: "help", id: "tracker-key-credits", build: credits });
}

function keyHelp(id: string, heading: "h3" | "h4"): HTMLElement {
  const section = el("section", { id, class: "tracker-shortcut-help" });
  section.append(
    el(heading, {}, TEXTS.helpTitle),
    ...[TEXTS.focusHelp, TEXTS.clipboardHelp, TEXTS.historyHelp].map((text) => el("p", {}, text)),
    ...SECTIONS.flatMap(keyLines),
  );
  return section;
}

function keyLines(section: readonly CommandGroup[]): HTMLElement[] {
  const kinds: readonly Kind[] = ["key", "otherKey", "voiceKey"];
  return kinds.flatMap((kind) => section.flatMap((group) => keyLine(group, kind) ?? []));
}

/** Each command is a text of its own, which the page translates. */
function keyLine(group: CommandGroup, kind: Kind): HTMLElement | undefined {
  const commands = group.filter((command) => command[kind]);
  if (commands.length === 0) return undefined;
  const line = el("p");
  const keys = commands.map((command) => command[kind] ?? "");
  line.append(el("kbd", { dir: "ltr", translate: "no" }, joined(keys)), " ");
  if (kind === "voiceKey") line.append(el("span", {}, TEXTS.voice), " — ");
  for (const [index, { text }] of commands.entries()) {
    if (index > 0) line.append(" / ");
    line.append(el("span", {}, text));
  }
  return line;
}

/** "Ctrl+Z / Ctrl+Y". What would get long names the keys that are held once: "Ctrl+X / C / V". */
function joined(keys: readonly string[]): string {
  const full = keys.join(" / ");
  const held = keys[0]?.replace(/[^+]+$/, "") ?? "";
  if (full.length <= LONGEST_KEYS || !keys.every((key) => key.startsWith(held))) return full;
  return held + keys.map((key) => key.slice(held.length)).join(" / ");
}

function credits(): HTMLElement {
  const section = el("section", { id: "tracker-key-credits" });
  section.append(
    el("h3", {}, TEXTS.credits),
    el("p", { translate: "no" }, "The tracker’s keys follow those of FastTracker II."),
    el("p", {}, TEXTS.inspiration),
    el("p", { translate: "no" }, "FastTracker II Manual · Chapter 5"),
  );
  return section;
}
