/** The tracker's keys in the help, and where they come from. */
import { appElement, contribute, el } from "../../platform";
import { TRACKER_TOOL_MESSAGES as TEXTS } from "../texts/tracker-tools";

const { lower, raise, lowerOctave, raiseOctave, cut, copy, paste, voice, undo, redo } = TEXTS;

/** Keys and what they do, in their order. */
const KEYS: readonly (readonly [keys: string, ...commands: string[]])[] = [
  ["Ctrl+↓ / Ctrl+↑", lower, raise],
  ["Ctrl+Shift+↓ / ↑", lowerOctave, raiseOctave],
  ["Alt+F1 / Alt+F2", lower, raise],
  ["Alt+Shift+F1 / F2", lowerOctave, raiseOctave],
  ["Ctrl+X / C / V", cut, copy, paste],
  ["Shift+F3 / F4 / F5", voice, cut, copy, paste],
  ["Ctrl+Z / Ctrl+Y", undo, redo],
  ["Ctrl+Shift+Z", redo],
  ["Ctrl+A / Ctrl+D / Delete", "Select all", "Duplicate", "Delete"],
];

/** Its public copy; until there is one, the name stands alone. */
const MANUAL = "";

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
    ...KEYS.map(keyLine),
  );
  return section;
}

/** Each command is a text of its own, which the page translates. */
function keyLine([keys, ...commands]: (typeof KEYS)[number]): HTMLElement {
  const line = el("p");
  line.append(el("kbd", { dir: "ltr", translate: "no" }, keys), " ");
  for (const [index, command] of commands.entries()) {
    if (index > 0) line.append(commands[index - 1] === voice ? " — " : " / ");
    line.append(el("span", {}, command));
  }
  return line;
}

function credits(): HTMLElement {
  const section = el("section", { id: "tracker-key-credits" });
  const manual = "FastTracker II Manual · Chapter 5";
  section.append(
    el("h3", {}, TEXTS.credits),
    el("p", { translate: "no" }, "The tracker’s keys follow those of FastTracker II."),
    el("p", {}, TEXTS.inspiration),
  );
  section.append(
    MANUAL
      ? el("a", { href: MANUAL, target: "_blank", rel: "noopener noreferrer", translate: "no" }, manual)
      : el("p", { translate: "no" }, manual),
  );
  return section;
}
