/** Dialogs of the page, shown where the user works, and their keys. */
import { el } from "./elements";
import { appActiveElement, appElement, appListen, focusedDocument, viewWindows } from "./live-documents";
import { eventElement } from "./nodes";
import { services } from "./services";

type Focusable = Element & HTMLOrSVGElement;

/** Adds a dialog whose texts are its owner's to translate. It waits, closed, at the end of the page. */
export function addDialog(id: string, titleId: string, ...parts: readonly Node[]): HTMLElement {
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
  const content = el("div", { class: "modal-c" });
  content.append(...parts);
  dialog.append(content);
  document.body.append(dialog);
  return dialog;
}

/** Dialog → what had the focus when it opened. */
const modalReturnFocus = new Map<string, Focusable>();

const openDialogs = new Set<HTMLElement>();

/** Does a dialog wait for the user, an export among them? Then keys and played notes are its business alone. */
export function isPageCovered(): boolean {
  return openDialogs.size > 0 || document.body.inert;
}

/** Is it a command, and neither text nor the business of a dialog? */
export function isCommandKey(event: KeyboardEvent): boolean {
  const writesText = event.isComposing || event.getModifierState("AltGraph");
  return !event.defaultPrevented && !writesText && !isPageCovered();
}

export function openModal(id: string): void {
  const dialog = appElement(id);
  if (!dialog) return;
  const opener = appActiveElement();
  if (!openDialogs.has(dialog) && isFocusable(opener)) modalReturnFocus.set(id, opener);
  openDialogs.add(dialog);
  placeViewModal(dialog);
  dialog.classList.add("active");
  dialog.setAttribute("aria-hidden", "false");
  focusInside(dialog);
  for (const area of dialog.querySelectorAll(".modal-c, .help-body")) area.scrollTo(0, 0);
}

export function closeModal(id: string): void {
  if (id === "m-midi") services.imports.cancelMidiImport();
  const dialog = appElement(id);
  if (!dialog) return;
  hide(dialog);
  const opener = modalReturnFocus.get(id);
  modalReturnFocus.delete(id);
  if (opener?.isConnected) focusBack(opener);
}

/** For a dialog that is built anew each time. */
export function removeDialog(id: string): void {
  closeModal(id);
  const dialog = appElement(id);
  if (!dialog) return;
  viewWindows.modalHomes.get(dialog)?.remove();
  viewWindows.modalHomes.delete(dialog);
  dialog.remove();
}

/** Closes the dialogs of a view window that is about to go. The focus stays with the window. */
export function closeModalsIn(document: Document): void {
  for (const dialog of viewWindows.modalHomes.keys()) {
    if (dialog.ownerDocument !== document) continue;
    modalReturnFocus.delete(dialog.id);
    hide(dialog);
  }
}

function hide(dialog: HTMLElement): void {
  openDialogs.delete(dialog);
  dialog.classList.remove("active");
  dialog.setAttribute("aria-hidden", "true");
  restoreViewModal(dialog);
  dialog.dispatchEvent(new Event("close"));
}

/** The first control that can take the focus gets it: a disabled or hidden one can't. */
function focusInside(dialog: HTMLElement): void {
  for (const control of dialog.querySelectorAll<HTMLElement>(
    'a[href], input, select, button, [tabindex="0"]',
  )) {
    control.focus({ preventScroll: true });
    if (dialog.ownerDocument.activeElement === control) return;
  }
  dialog.focus({ preventScroll: true });
}

/** An entry of a menu that has closed meanwhile can't take the focus; the menu's button stands in for it. */
export function focusBack(opener: Focusable): void {
  const button = opener.closest("#interface-zoom-popup[hidden]")
    ? appElement("app-brand")
    : opener.closest(".dd-menu:not(.active)")?.previousElementSibling;
  if (isFocusable(button)) button.focus();
  else opener.focus();
}

export function isFocusable(element: Element | null | undefined): element is Focusable {
  return element !== null && element !== undefined && "focus" in element;
}

/** Brings a dialog or menu into the window in which the user works. */
export function placeViewModal(modal: HTMLElement): void {
  if (!viewWindows.modalHomes.has(modal)) {
    const home = modal.ownerDocument.createComment(`Original modal home: ${modal.id}`);
    modal.before(home);
    viewWindows.modalHomes.set(modal, home);
  }
  const target = focusedDocument();
  if (modal.ownerDocument !== target) target.body.append(modal);
}

export function restoreViewModal(modal: HTMLElement): void {
  const home = viewWindows.modalHomes.get(modal);
  if (home?.isConnected && modal.ownerDocument !== document) home.after(modal);
}

/** Keys of dialogs, and clicks beside them. */
export function installDialogs(): void {
  appListen("keydown", trapModalKeys);
  appListen("pointerdown", rememberPress);
  appListen("click", closeByBackdrop);
}

let pressed: Element | undefined;

function rememberPress(event: Event): void {
  pressed = eventElement(event);
}

/** A press inside that ends outside, as when text is selected, is no click on the backdrop. */
function closeByBackdrop(event: Event): void {
  const target = eventElement(event);
  if (target && target === pressed && target.matches(".modal.active")) closeModal(target.id);
}

function trapModalKeys(event: KeyboardEvent): void {
  const dialog = lastOpenDialog();
  if (!dialog) return;
  switch (event.key) {
    case "Escape":
      event.preventDefault();
      event.stopImmediatePropagation();
      closeModal(dialog.id);
      break;
    case "Tab": {
      const next = wrappedFocus(dialog, event.shiftKey);
      if (next) event.preventDefault();
      next?.focus();
      break;
    }
    case "Enter":
      if (!event.isComposing) confirmField(dialog, event);
  }
}

const CONFIRMING: readonly unknown[] = ["text", "number", "range"];

/** Enter in a field of one line or on a slider stands for the button that confirms. */
function confirmField(dialog: HTMLElement, event: KeyboardEvent): void {
  const field = eventElement(event);
  const confirms = field && "type" in field && CONFIRMING.includes(field.type);
  if (!confirms || !dialog.contains(field)) return;
  event.preventDefault();
  dialog.querySelector<HTMLElement>(".modal-f .btn-p:enabled")?.click();
}

/** The last one on the page, main document before view windows: not necessarily the one opened last. */
function lastOpenDialog(): HTMLElement | undefined {
  const documents = [...viewWindows.documents];
  return [...openDialogs].reduce<HTMLElement | undefined>((last, dialog) => {
    if (!last) return dialog;
    const order = documents.indexOf(dialog.ownerDocument) - documents.indexOf(last.ownerDocument);
    if (order !== 0) return order > 0 ? dialog : last;
    return last.compareDocumentPosition(dialog) & Node.DOCUMENT_POSITION_FOLLOWING ? dialog : last;
  }, undefined);
}

const TAB_STOPS = "button:enabled, input:enabled, select:enabled, textarea:enabled, a[href], [tabindex='0']";

/** Where Tab goes when it would leave the dialog; nothing when the browser's own step stays inside. */
function wrappedFocus(dialog: HTMLElement, backwards: boolean): HTMLElement | undefined {
  const stops = [...dialog.querySelectorAll<HTMLElement>(TAB_STOPS)].filter(
    (stop) => stop.getClientRects().length > 0,
  );
  const first = stops.at(0);
  const last = stops.at(-1);
  if (!first || !last) return dialog;
  const active = appActiveElement();
  const inside = active !== dialog && dialog.contains(active);
  if (backwards) return !inside || active === first ? last : undefined;
  return !dialog.contains(active) || active === last ? first : undefined;
}
