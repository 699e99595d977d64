/** The YuE2 export in the menu and the help, and the object by which remote clients reach it. */
import { closeAllDropdowns, contribute, el } from "../../platform";
import { lastChoices, openDialog, translateDialog } from "./dialog";
import { lastConversionReport, preview, start } from "./export-job";
import { label } from "./labels";

/**
 * `translate="no"` asks the page translators of browsers to leave an element alone. The labels get
 * their language from `tr` instead.
 */
const OWN_TEXTS = { translate: "no", "data-no-translate": "true" };

/**
 * Frozen, so that a client can't replace its methods.
 */
export const ABCYuE2 = Object.freeze({
  open: openDialog,
  preview: (options: Readonly<Record<string, unknown>>) => preview(options),
  start,
  // A getter, so each read asks for the report anew. A plain property would keep the value from
  // the time the module was loaded.
  get lastReport() {
    return lastConversionReport();
  },
  get choices() {
    return lastChoices();
  },
});

export function installYue2(): void {
  contribute({ place: "dd-export", id: "export-yue2", build: menuEntry });
  contribute({ place: "h-io", id: "h-yue2", build: helpSection });
  contribute({
    place: "h-credits",
    id: "yue2-credit",
    build: () => el("p", OWN_TEXTS, "YuE2 authors — native ABC profile · Apache-2.0"),
  });
  document.addEventListener("velmora-language-change", translateDialog);
}

function menuEntry(): HTMLElement {
  const entry = el("button", {
    type: "button",
    id: "export-yue2",
    class: "dd-item m16-export-item",
    role: "menuitem",
    ...OWN_TEXTS,
  });
  // The note sign stands outside the label, because `translateLabels` replaces the whole text of a
  // labelled element and would wipe it out.
  const caption = el("span", {}, "♫ ");
  caption.append(label("span", "export"));
  entry.append(caption);
  entry.addEventListener("click", () => {
    closeAllDropdowns();
    openDialog();
  });
  return entry;
}

function helpSection(): HTMLElement {
  const section = el("section", { id: "h-yue2", ...OWN_TEXTS });
  section.append(label("h4", "title"), label("p", "help"));
  return section;
}
