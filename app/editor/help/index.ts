/** What the help says about instruments and the desktop edition, and the startup console about the tablature. */
import { renderDesktopHelp } from "./desktop-section";
import { renderInstrumentHelp } from "./instruments-section";
import { describeStartupOptions } from "./startup-descriptions";

export function installHelp(): void {
  describeStartupOptions();
  render();
  document.addEventListener("velmora-language-change", render);
  // A browser that translates the page changes its language without an event.
  new MutationObserver(renderInstrumentHelp).observe(document.documentElement, { attributeFilter: ["lang"] });
}

function render(): void {
  renderInstrumentHelp();
  renderDesktopHelp();
}
