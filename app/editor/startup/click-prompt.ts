/** A dialog that asks for one more click: file dialogs, sound and full screen need one of the user's own. */
import { appListen, appUnlisten, closeModal, el, eventElement, openModal } from "../platform";
import { ABCStartupText, type StartupText } from "./texts";

export interface ClickPromptOptions {
  readonly id: string;
  readonly titleId: string;
  readonly proceedId: string;
  readonly title: StartupText;
  readonly message: StartupText;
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
  const { id, titleId, proceedId, confirmed, cancelled } = options;
  const cancel = el("button", { type: "button" }, ABCStartupText("Cancel"));
  const proceed = el(
    "button",
    { type: "button", id: proceedId, class: "btn-p" },
    ABCStartupText(options.proceed),
  );
  const buttons = el("div", { class: "modal-f" });
  buttons.append(cancel, proceed);
  const content = el("div", { class: "modal-c" });
  content.append(
    el("h2", { class: "modal-h", id: titleId }, ABCStartupText(options.title)),
    el("p", {}, ABCStartupText(options.message)),
    buttons,
  );
  const dialog = el("div", {
    id,
    class: "modal",
    role: "dialog",
    "aria-modal": "true",
    "aria-labelledby": titleId,
    "aria-hidden": "true",
    tabindex: "-1",
    translate: "no",
    "data-no-translate": "",
  });
  dialog.append(content);
  document.body.append(dialog);

  const close = () => {
    appUnlisten("keydown", cancelByKey, true);
    closeModal(id);
    dialog.remove();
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
