/** A question that stands on the page until somebody answers or closes it. */

import { tr } from "../languages/translate";
import { addDialog, closeModal, openModal, removeDialog } from "./dialogs";
import { el } from "./elements";

const DIALOG = "page-question";

/** Nothing when it was closed without an answer. */
export function askOnPage(question: string): Promise<boolean | undefined> {
  const title = `${DIALOG}-title`;
  const no = el("button", { type: "button" }, tr("No"));
  const yes = el("button", { type: "button", class: "btn-p" }, tr("Yes"));
  const buttons = el("div", { class: "modal-f" });
  buttons.append(no, yes);
  const dialog = addDialog(DIALOG, title, el("h2", { class: "modal-h", id: title }, question), buttons);
  openModal(DIALOG);
  // Nobody has asked for the question: a key that was meant for the text mustn't answer it.
  dialog.focus();
  return new Promise((resolve) => {
    const answer = (isYes: boolean) => {
      resolve(isYes);
      closeModal(DIALOG);
    };
    no.addEventListener("click", () => answer(false));
    yes.addEventListener("click", () => answer(true));
    const end = () => {
      resolve(undefined);
      removeDialog(DIALOG);
    };
    dialog.addEventListener("close", end, { once: true });
  });
}
