/** What the controls of the instrument's tablature say, and the reset of the workspace. */

import { inAllLanguages } from "../../languages/translate";
import { InstrumentI18n, InstrumentLaunchHelp } from "../../platform/localization/instrument-texts";

export const TUNING = InstrumentI18n.en.tuning;
export const RESET = InstrumentLaunchHelp.en[0];

/** The selector of the notation, then its choices. */
export const notationLabels = inAllLanguages(["Notation", "Automatic", "Score", "Tablature", "Percussion"]);
