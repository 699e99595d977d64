/**
 * The frame of the dialogs for exports and recordings. It stands beside the page's body, which is inert
 * meanwhile: neither the body's zoom nor its keys reach the dialog. One such dialog is open at a time.
 */
import { appQueryAll, el, focusBack, isFocusable, textOf } from "../platform";
import { maintenanceTexts } from "./messages/maintenance";

/** A text of these dialogs in the interface language. */
export const text = (key: string): string => textOf(maintenanceTexts, key);

export interface DialogFrame {
  readonly overlay: HTMLElement;
  readonly content: HTMLElement;
  readonly actions: HTMLElement;
  readonly close: HTMLButtonElement;
  dispose(): void;
}

let open: DialogFrame | undefined;

export const isDialogOpen = (): boolean => open !== undefined;

/** `onCancel` runs for the cross and for Escape, and disposes of the frame. */
export function dialog(id: string, title: string, onCancel: () => void): DialogFrame {
  const opener = document.activeElement;
  const wasInert = document.body.inert;
  const headingId = `${id}-heading`;
  const close = el("button", { type: "button", "data-icon": "close", "data-m15-title": "close" }, "×");
  close.addEventListener("click", onCancel);
  const head = el("div", { class: "m15-head" });
  head.append(labelNode("h2", title, { id: headingId }), close);
  const content = el("div", { class: "m15-content" });
  const actions = el("div", { class: "m15-actions" });
  const box = el("div", {
    class: "m15-dialog",
    role: "dialog",
    "aria-modal": "true",
    "aria-labelledby": headingId,
  });
  box.append(head, content, actions);
  // A click beside the controls gives the focus to the overlay itself, so that it goes on hearing the keys.
  const overlay = el("div", {
    id,
    class: "m15-overlay",
    tabindex: -1,
    translate: "no",
    "data-no-translate": "true",
  });
  wearTheme(overlay);
  overlay.append(box);

  for (const type of ["keydown", "keyup", "keypress"] as const) {
    overlay.addEventListener(type, (event) => event.stopPropagation());
  }
  overlay.addEventListener("keydown", (event) => {
    if (event.key === "Escape") {
      event.preventDefault();
      onCancel();
    } else if (event.key === "Tab") keepFocus(event, overlay);
  });

  document.documentElement.append(overlay);
  document.body.inert = true;
  const frame: DialogFrame = {
    overlay,
    content,
    actions,
    close,
    dispose() {
      overlay.remove();
      document.body.inert = wasInert;
      if (open === frame) open = undefined;
      if (isFocusable(opener) && opener.isConnected) focusBack(opener);
    },
  };
  open = frame;
  close.focus({ preventScroll: true });
  translate();
  return frame;
}

/** The theme stands in the body's own properties. */
function wearTheme(overlay: HTMLElement): void {
  const { style } = document.body;
  for (const name of style) {
    if (name.startsWith("--")) overlay.style.setProperty(name, style.getPropertyValue(name));
  }
}

const STOPS = "button:enabled, input:enabled, select:enabled, textarea:enabled, a[href]";

function keepFocus(event: KeyboardEvent, overlay: HTMLElement): void {
  const stops = [...overlay.querySelectorAll<HTMLElement>(STOPS)].filter((stop) => stop.checkVisibility());
  const [leaving, next] = event.shiftKey ? [stops.at(0), stops.at(-1)] : [stops.at(-1), stops.at(0)];
  const focused = document.activeElement;
  if (!next || (focused !== leaving && focused !== overlay)) return;
  event.preventDefault();
  next.focus();
}

/** An element that shows a text of these dialogs, in whatever language is chosen. */
export function labelNode<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  key: string,
  attributes: Readonly<Record<string, unknown>> = {},
): HTMLElementTagNameMap[Tag] {
  return el(tag, { ...attributes, "data-m15-text": key }, text(key));
}

/** Adds a field with its label. */
export function field<Input extends HTMLElement>(container: HTMLElement, key: string, input: Input): Input {
  const label = el("label", { for: input.id });
  label.append(labelNode("span", key), input);
  container.append(label);
  return input;
}

/** Writes every text again; what the user has entered stays. */
export function translate(): void {
  // The dialogs stand outside of the documents' bodies, the menu entries inside.
  for (const element of appQueryAll("[data-m15-text]"))
    element.textContent = text(element.dataset.m15Text ?? "");
  for (const element of appQueryAll("[data-m15-title]")) {
    element.title = text(element.dataset.m15Title ?? "");
    // What shows words is named by them.
    if (element.dataset.icon) element.ariaLabel = element.title;
  }
}
