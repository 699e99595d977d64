/**
 * Says to screen readers what the eye sees: which keys are on, and which panels are open. A key that is on has the
 * class "active"; a panel's button names the panel in `aria-controls`.
 */
import { appQueryAll } from "./documents";
import { efficiencyAttribute } from "./elements";

const KEYS = "button[aria-pressed], #annotation-toolbar [role='group'] button";

export function installSpokenStates(): void {
  for (const key of appQueryAll(KEYS)) {
    follow(key, () => efficiencyAttribute(key, "aria-pressed", String(key.classList.contains("active"))));
  }
  for (const button of appQueryAll("button[aria-controls]")) {
    const panel = document.getElementById(button.getAttribute("aria-controls") ?? "");
    if (panel) follow(panel, () => followPanel(button, panel));
  }
}

function follow(element: HTMLElement, tell: () => void): void {
  tell();
  new MutationObserver(tell).observe(element, { attributeFilter: ["class", "hidden"] });
}

/** A panel that closes around the focus hands it to its button, so that the keyboard's place isn't lost. */
function followPanel(button: HTMLElement, panel: HTMLElement): void {
  const hasFocus = panel.contains(panel.ownerDocument.activeElement);
  const isOpen = getComputedStyle(panel).display !== "none";
  if (button.ariaExpanded !== null) efficiencyAttribute(button, "aria-expanded", String(isOpen));
  if (hasFocus && !isOpen) button.focus({ preventScroll: true });
}
