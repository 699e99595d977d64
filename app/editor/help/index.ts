/** What the help says about instruments and the desktop edition, and the startup console about the tablature. */
import { UI_LANGUAGES } from "../platform";
import { InstrumentLaunchHelp } from "../platform/localization/instrument-texts";
import { ABCStartupDescriptions } from "../startup";
import { renderDesktopHelp } from "./desktop-section";
import { renderInstrumentHelp } from "./instruments-section";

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

function describeStartupOptions(): void {
  for (const { code } of UI_LANGUAGES) {
    const [, notation, instrument, tuning, reset] = InstrumentLaunchHelp[code];
    Object.assign(ABCStartupDescriptions[code], {
      notation,
      "tab-instrument": instrument,
      "tab-tuning": tuning,
      "reset-layout": reset,
    });
  }
}
