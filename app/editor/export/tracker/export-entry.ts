/** An entry of the export menu that opens a dialog. */
import { closeAllDropdowns } from "../../platform";
import { OWN_TEXTS, says } from "./live-text";

export function exportEntry(
  text: () => string,
  attributes: Readonly<Record<string, string>>,
  open: () => void,
): HTMLButtonElement {
  const look = { type: "button", role: "menuitem", class: "dd-item m16-export-item" };
  // Attributes of the caller override the usual look, and `OWN_TEXTS` overrides both.
  const entry = says("button", text, { ...look, ...attributes, ...OWN_TEXTS });
  // The menu is closed first, so it is out of the way when the dialog opens.
  entry.addEventListener("click", () => {
    closeAllDropdowns();
    open();
  });
  return entry;
}
