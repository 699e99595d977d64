/** The window of the startup console: its lines, a field for commands and buttons for the usual ones. */
import { addDialog, closeModal, el, openModal } from "../../platform";
import { toggleInterfaceZoom } from "../../shell";
import { hints, isNamed, refreshText, shows } from "../labels";
import type { StartupText } from "../texts";
import { executeCommand, help } from "./commands";
import { clearLines, consoleLines, paintLinesWith } from "./lines";

const DIALOG = "launch-console";

/**
 * A button runs its command through `executeCommand`, just as if it were typed, so the command
 * words must be ones that `execute` knows.
 */
const COMMANDS: readonly (readonly [text: StartupText, command: string])[] = [
  ["Help", "help"],
  ["Themes", "themes"],
  ["Languages", "languages"],
  ["Status", "status"],
  ["Cancel startup", "cancel"],
];

/**
 * Built at the first opening and kept from then on; undefined until `buildDialog` has returned.
 */
let dialog: ReturnType<typeof buildDialog> | undefined;

/** With the help it begins afresh, else it goes on from the lines that it has. */
export function openConsole(showHelp = false): HTMLElement {
  dialog ??= buildDialog();
  toggleInterfaceZoom(false);
  openModal(DIALOG);
  if (showHelp) {
    // Must come before the help, which adds to the lines that are there.
    clearLines();
    help();
    // Painting scrolls to the last line, but the help is read from its top.
    dialog.output.scrollTop = 0;
  } else {
    // Lines can be written before the dialog exists, for example by a start, and have to be shown
    // now.
    paintLines();
  }
  dialog.field.focus();
  return dialog.element;
}

function paintLines(): void {
  // `buildDialog` registers this function before its result is stored in `dialog`.
  if (!dialog) return;
  const { output } = dialog;
  // Set as text, so markup in a typed command is shown and not interpreted.
  output.textContent = consoleLines().join("\n");
  output.scrollTop = output.scrollHeight;
}

function buildDialog() {
  const close = el(
    "button",
    { type: "button", "data-icon": "close", ...isNamed("Close"), ...hints("Close") },
    "×",
  );
  close.addEventListener("click", () => closeModal(DIALOG));
  const heading = el("header", { class: "modal-h" });
  heading.append(el("h2", { id: "launch-title", ...shows("Startup console") }), close);

  // The tab index lets the keyboard reach the output to scroll it.
  const output = el("pre", { id: "launch-output", tabindex: 0, dir: "ltr" });
  const actions = el("div", { class: "tools" });
  for (const [text, command] of COMMANDS) {
    const button = el("button", { type: "button", ...shows(text) });
    // The promise can be dropped, since `executeCommand` reports its own failures.
    button.addEventListener("click", () => executeCommand(command));
    actions.append(button);
  }

  const field = el("input", {
    type: "text",
    id: "launch-command",
    maxlength: 16_000,
    autocomplete: "off",
    spellcheck: "false",
    ...isNamed("Command"),
  });
  const form = el("form", { id: "launch-form", class: "modal-f", dir: "ltr" });
  form.append(
    el("label", { for: field.id, translate: "no" }, "PS Velmora>"),
    field,
    el("button", { type: "submit", class: "btn-p", ...shows("Run") }),
  );
  form.addEventListener("submit", (event) => {
    // Without this the browser would submit the form and load the page anew.
    event.preventDefault();
    const command = field.value;
    // Emptied before the command runs, so the next one can be typed while a `run` is still going
    // on.
    field.value = "";
    void executeCommand(command);
  });

  const element = addDialog(DIALOG, "launch-title", heading, output, actions, form);
  refreshText();
  // Registered once, as the dialog is built only once.
  paintLinesWith(paintLines);
  return { element, output, field };
}
