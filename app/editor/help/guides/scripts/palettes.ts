/** Shows the guide in the palette that the reader chooses. */
import { guidePalettes } from "../content/guide-palettes";
import { recall, remember } from "./storage";

const STORED_PALETTE = "abc-guide-theme";
const buttons = document.querySelectorAll<HTMLElement>("[data-theme]");
const status = document.getElementById("theme-status");

function theme(id: string): void {
  // An id that no palette has, perhaps from storage, leads to the second palette.
  const palette = guidePalettes.find((palette) => palette.id === id) ?? guidePalettes[1];
  if (!palette) return;
  // Set on the root element, these override the style sheet. A property that the next palette
  // doesn't name would keep its old value.
  for (const [name, value] of Object.entries(palette.colours)) {
    document.documentElement.style.setProperty(name, value);
  }
  for (const button of buttons) {
    button.setAttribute("aria-pressed", String(button.dataset.theme === palette.id));
  }
  if (status) status.textContent = `Current palette: ${palette.name}`;
  // Stores the palette that was found, so an unknown id is replaced.
  remember(STORED_PALETTE, palette.id);
}

for (const button of buttons) button.addEventListener("click", () => theme(button.dataset.theme ?? ""));
theme(recall(STORED_PALETTE) || "ivory");
