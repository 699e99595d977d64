/** The full screen button of the interface settings. */
import { appElement, contribute, efficiencyAttribute, el, log, services, tr } from "../../platform";
import { layoutInterface } from "../workspace/fit";

export function installFullscreen(): void {
  contribute({
    place: "interface-zoom-popup",
    id: "interface-fullscreen",
    build() {
      const button = el("button", { type: "button", id: "interface-fullscreen", translate: "no" });
      button.addEventListener("click", () => void toggleAppFullscreen());
      return button;
    },
  });
  document.addEventListener("velmora-language-change", updateFullscreenButton);
  // Full screen can also end without this button, for example by the Escape key, so the label and
  // the layout follow the browser's event.
  document.addEventListener("fullscreenchange", () => {
    updateFullscreenButton();
    layoutInterface();
  });
  updateFullscreenButton();
}

/**
 * The state is read from the document at each call and kept nowhere else, so it is harmless to
 * call this too often. Without the button on the page it does nothing.
 */
export function updateFullscreenButton(): void {
  const button = appElement("interface-fullscreen", "button");
  if (!button) return;
  const isOn = Boolean(document.fullscreenElement);
  const action = tr(isOn ? "Exit full screen" : "Full screen");
  button.disabled = !document.fullscreenEnabled;
  button.replaceChildren(el("span", { "data-icon": "fit" }, isOn ? "⤢" : "⛶"), ` ${action}`);
  efficiencyAttribute(button, "aria-label", action);
  // This reads the disabled state set above, so that assignment must come first.
  button.title = tr(button.disabled ? "Full screen is unavailable in this browser." : "Toggle full screen");
  button.setAttribute("aria-pressed", String(isOn));
}

/** False when the browser refuses. */
export async function toggleAppFullscreen(): Promise<boolean> {
  // Sound and dragging stop even if the browser then refuses. Nothing is awaited before the
  // request, because browsers grant full screen only in response to a user's action.
  services.transport.stopAudio();
  services.transport.cancelGraphicalMouseDrag();
  try {
    if (document.fullscreenElement) await document.exitFullscreen();
    else await document.documentElement.requestFullscreen();
    layoutInterface();
    return true;
  } catch {
    log("Full screen was refused by the browser.", "warn");
    return false;
  } finally {
    // Runs after success and refusal alike, so the button shows the state that really resulted.
    updateFullscreenButton();
  }
}
