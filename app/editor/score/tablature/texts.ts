/** What the controls of the instrument's tablature say, and the reset of the workspace. */

import { listInAllLanguages } from "../../languages/translate";
import { InstrumentI18n, InstrumentLaunchHelp } from "../../platform/localization/instrument-texts";
import { defineMessages } from "../../platform/localization/messages";

export const TUNING = InstrumentI18n.en.tuning;
export const RESET = InstrumentLaunchHelp.en[0];

/** The selector of the notation, then its choices. */
const NOTATIONS = ["Notation", "Automatic", "Score", "Tablature", "Percussion"] as const;

export const notationLabels = listInAllLanguages(NOTATIONS);

defineMessages([
  ...NOTATIONS,
  "Instrument",
  "Guitar",
  "Bass",
  "Open strings (MIDI, low → high)",
  "Reset default layout",
]);
