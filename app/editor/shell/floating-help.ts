/** The help that lies over the piano roll and the tracker. */
import { appActiveElement, appElement, defineCommands } from "../platform";
import { pianoRoll } from "../state/piano-roll";
import { tracker } from "../state/tracker";

/** Piano roll and tracker. */
type HelpKind = "pr" | "tk";

/**
 * Keeps the state record, the panel and its button in step, so visibility should change only
 * through here. `focus` counts only when the help is shown; on hiding, the focus returns to the
 * button whenever it was inside.
 */
export function setFloatingHelp(kind: HelpKind, visible: boolean, { focus = false } = {}): void {
  const panel = appElement(`${kind}-help`);
  // Leaves before the record is written, so without a panel the help never counts as switched.
  if (!panel) return;
  if (kind === "pr") pianoRoll.prHelpVisible = visible;
  else tracker.tkHelpVisible = visible;
  // Has to be read before the panel is hidden, as hiding can take the focus away from it.
  const hadFocus = panel.contains(appActiveElement());
  panel.classList.toggle("hidden", !visible);
  panel.setAttribute("aria-hidden", String(!visible));
  const button = appElement(`${kind}-help-btn`);
  button?.classList.toggle("active", visible);
  button?.setAttribute("aria-expanded", String(visible));
  if (visible && focus) {
    panel.querySelector<HTMLElement>(".floating-help-close")?.focus({ preventScroll: true });
  } else if (!visible && hadFocus) button?.focus({ preventScroll: true });
}

export const prToggleHelp = () => setFloatingHelp("pr", !pianoRoll.prHelpVisible, { focus: true });
export const tkToggleHelp = () => setFloatingHelp("tk", !tracker.tkHelpVisible, { focus: true });

export function installFloatingHelp(): void {
  defineCommands({ prToggleHelp, tkToggleHelp });
  for (const kind of ["pr", "tk"] as const) installPanel(kind);
}

/** Nothing done in the help reaches the music below it or the page's shortcuts. */
function installPanel(kind: HelpKind): void {
  appElement(`${kind}-help-btn`)?.setAttribute("aria-controls", `${kind}-help`);
  // Writes the recorded value back to bring classes and ARIA attributes in line with it, and
  // leaves out `focus` so that the start of the page does not pull the focus into the help.
  setFloatingHelp(kind, kind === "pr" ? pianoRoll.prHelpVisible : tracker.tkHelpVisible);
  const panel = appElement(`${kind}-help`);
  panel?.addEventListener("keydown", (event) => {
    // Stops only the way outwards: listeners that capture further out have already run. Escape
    // must therefore be handled here.
    event.stopPropagation();
    if (event.key === "Escape") setFloatingHelp(kind, false);
  });
  for (const type of ["wheel", "pointerdown", "mousedown"]) {
    // Passive, as the listener never cancels the event, so the help itself scrolls without delay.
    panel?.addEventListener(type, (event) => event.stopPropagation(), { passive: true });
  }
}
