/**
 * Buttons that stay on or open a panel. Screen readers hear what the eye sees, an opened panel comes into sight,
 * and one that closes gives the focus back. Panels beside the workspace also take the focus, and Escape closes them.
 * A button that is on has the class "active"; a panel's button names the panel in `aria-controls`.
 */
import { appQueryAll, efficiencyAttribute } from "../platform";

const KEYS = "button[aria-pressed], #annotation-toolbar [role='group'] button";

/** With the Tab key they are far from their buttons. */
const SIDE_PANELS = "main > aside";

export function installButtonStates(): void {
  for (const key of appQueryAll(KEYS)) {
    follow(key, () => efficiencyAttribute(key, "aria-pressed", String(key.classList.contains("active"))));
  }
  for (const button of appQueryAll("button[aria-controls]")) {
    const panel = document.getElementById(button.getAttribute("aria-controls") ?? "");
    if (!panel) continue;
    follow(panel, () => followPanel(button, panel));
    if (panel.matches(SIDE_PANELS)) closeByEscape(button, panel);
  }
}

function follow(element: HTMLElement, tell: () => void): void {
  tell();
  new MutationObserver(tell).observe(element, { attributeFilter: ["class", "hidden"] });
}

function followPanel(button: HTMLElement, panel: HTMLElement): void {
  const hasFocus = panel.contains(panel.ownerDocument.activeElement);
  const isOpen = getComputedStyle(panel).display !== "none";
  if (hasFocus && !isOpen) button.focus({ preventScroll: true });
  if (button.ariaExpanded === null || button.ariaExpanded === String(isOpen)) return;
  button.ariaExpanded = String(isOpen);
  if (!isOpen) return;
  // In a low window the page scrolls, and the panel may lie below the fold.
  panel.scrollIntoView({ block: "nearest" });
  if (panel.matches(SIDE_PANELS)) panel.querySelector("input")?.focus({ preventScroll: true });
}

function closeByEscape(button: HTMLElement, panel: HTMLElement): void {
  panel.addEventListener("keydown", (event) => {
    if (event.key !== "Escape") return;
    event.stopPropagation();
    button.click();
  });
}
