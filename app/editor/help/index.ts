/** What the help says about instruments and the desktop edition. */
import { renderDesktopHelp } from "./desktop-section";
import { renderInstrumentHelp } from "./instruments-section";

export function installHelp(): void {
  render();
  document.addEventListener("velmora-language-change", render);
  // A browser that translates the page changes its language without an event.
  new MutationObserver(renderInstrumentHelp).observe(document.documentElement, { attributeFilter: ["lang"] });
}

function render(): void {
  renderInstrumentHelp();
  renderDesktopHelp();
}
