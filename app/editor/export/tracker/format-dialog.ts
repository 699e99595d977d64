/** The dialog in which the user chooses how a module represents the music. */
import { closeModal, el, openModal } from "../../platform";
import { OWN_TEXTS, rewrite, says } from "./live-text";
import { panelOptions, settingsNode } from "./technique-panel";
import type { TechniqueOptions } from "./techniques";

export interface FormatDialog<Mode extends string> {
  /** `isOffered`: modes that can't be chosen this time. */
  open(mode: Mode, isOffered?: (mode: Mode) => boolean): void;
}

interface Plan<Mode extends string> {
  readonly ids: Readonly<Record<"dialog" | "title" | "mode" | "help" | "cancel" | "create", string>>;
  /** The switches of the mode "techniques". */
  readonly techniques: { readonly prefix: string; readonly hasChannels: boolean };
  /**
   * Their order is that of the options in the list, and both are matched by index.
   */
  readonly modes: readonly Mode[];
  text(key: "title" | "start" | "cancel" | Mode | `${Mode}Help`): string;
  /** What stands below the help. */
  readonly content?: readonly Node[];
  /**
   * Called after the dialog has closed, with the switches as they stood at the click.
   */
  create(mode: Mode, techniques: TechniqueOptions): void;
}

/**
 * Builds the dialog once and appends it to the page; `open` then only sets its state. One call for
 * each set of `ids` is enough, and a second would duplicate them in the document.
 */
export function formatDialog<Mode extends string>(plan: Plan<Mode>): FormatDialog<Mode> {
  const { ids, modes, text, techniques, content = [], create } = plan;
  const choice = el("select", { id: ids.mode, "aria-labelledby": ids.title });
  choice.append(...modes.map((mode) => says("option", () => text(mode), { value: mode })));
  // Undefined when nothing is selected, as the index is then -1. The help is empty in that case,
  // and the start button only closes the dialog.
  const chosen = () => modes[choice.selectedIndex];
  const form = el("div", { class: "form" });
  form.append(choice);
  const helpText = () => {
    const mode = chosen();
    return mode ? text(`${mode}Help`) : "";
  };
  const help = says("p", helpText, { id: ids.help });
  const panel = settingsNode(techniques.prefix, techniques.hasChannels);
  // Has to run after every change of the choice, since the help text and the visibility of the
  // switches both depend on it.
  const showChosen = () => {
    rewrite(help);
    panel.hidden = chosen() !== "techniques";
  };
  choice.addEventListener("change", showChosen);

  const cancelButton = says("button", () => text("cancel"), { type: "button", id: ids.cancel });
  const createButton = says("button", () => text("start"), {
    type: "button",
    id: ids.create,
    class: "btn-p",
  });
  cancelButton.addEventListener("click", () => closeModal(ids.dialog));
  createButton.addEventListener("click", () => {
    const mode = chosen();
    closeModal(ids.dialog);
    if (mode) create(mode, panelOptions(techniques.prefix));
  });
  const buttons = el("div", { class: "modal-f" });
  buttons.append(cancelButton, createButton);

  const box = el("div", { class: "modal-c" });
  box.append(
    says("h2", () => text("title"), { class: "modal-h", id: ids.title }),
    form,
    help,
    panel,
    ...content,
    buttons,
  );
  const dialog = el("div", {
    id: ids.dialog,
    class: "modal",
    role: "dialog",
    "aria-modal": "true",
    "aria-labelledby": ids.title,
    "aria-hidden": "true",
    tabindex: "-1",
    ...OWN_TEXTS,
  });
  dialog.append(box);
  document.body.append(dialog);

  return {
    open(mode, isOffered = () => true) {
      // Set anew at each opening, so a mode that was refused last time can be offered again.
      for (const [place, option] of [...choice.options].entries()) {
        const offered = modes[place];
        option.disabled = offered !== undefined && !isOffered(offered);
      }
      choice.value = mode;
      // Setting `value` from a script fires no change event, so the help and the switches are
      // updated by hand before the dialog appears.
      showChosen();
      openModal(ids.dialog);
    },
  };
}
