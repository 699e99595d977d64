/** What the startup console and the guides say about the options of the tablature. */
import { InstrumentLaunchHelp } from "../platform/localization/instrument-texts";
import { UI_LANGUAGES } from "../platform/localization/languages";
import { ABCStartupDescriptions } from "../startup";

export function describeStartupOptions(): void {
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
