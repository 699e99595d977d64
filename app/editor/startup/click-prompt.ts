/** A dialog that asks for one more click: file dialogs, sound and full screen need one of the user's own. */
import { addDialog, appListen, appUnlisten, el, eventElement, openModal, removeDialog } from "../platform";
import { refreshText, shows } from "./labels";
import type { StartupText } from "./texts";

export interface ClickPromptOptions {
  readonly id: string;
  readonly titleId: string;
  readonly proceedId: string;
  readonly cancelId?: string;
  readonly title: StartupText;
  readonly message: StartupText;
  /** What it is about, in its own words. */
  readonly name?: string | undefined;
  readonly proceed: StartupText;
  /** Runs inside the click. The prompt stays until `close` is called. */
  confirmed(): void;
  /** Cancel, Escape and a click beside the dialog; the prompt has closed by then. */
  cancelled(): void;
}

export interface ClickPrompt {
  readonly proceed: HTMLButtonElement;
  close(): void;
}

export function openClickPrompt(options: ClickPromptOptions): ClickPrompt {
  const { id, titleId, proceedId, cancelId, name, confirmed, cancelled } = options;
  const cancel = el("button", { type: "button", ...(cancelId && { id: cancelId }), ...shows("Cancel") });
  const proceed = el("button", {
    type: "button",
    id: proceedId,
    class: "btn-p",
    ...shows(options.proceed),
  });
  const buttons = el("div", { class: "modal-f" });
  buttons.append(cancel, proceed);
  const dialog = addDialog(
    id,
    titleId,
    el("h2", { class: "modal-h", id: titleId, ...shows(options.title) }),
    el("p", shows(options.message)),
    ...(name === undefined ? [] : [el("pre", { dir: "ltr" }, name)]),
    buttons,
  );
  refreshText();

  const close = () => {
    appUnlisten("keydown", cancelByKey, true);
    removeDialog(id);
  };
  const dismiss = () => {
    close();
    cancelled();
  };
  const cancelByKey = (event: KeyboardEvent) => {
    if (event.key !== "Escape") return;
    event.preventDefault();
    event.stopImmediatePropagation();
    dismiss();
  };
  appListen("keydown", cancelByKey, true);
  cancel.addEventListener("click", dismiss);
  dialog.addEventListener("click", (event) => eventElement(event) === dialog && dismiss());
  proceed.addEventListener("click", confirmed);

  openModal(id);
  proceed.focus();
  return { proceed, close };
}
