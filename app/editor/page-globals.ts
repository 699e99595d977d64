/** The objects by which scripts outside of the editor reach it. */
import {
  ABCMaintenance,
  ABCMOD,
  ABCMODCore,
  ABCMODNative,
  ABCTrackerComposite,
  ABCTrackerPlan,
  ABCTrackerSimple,
  ABCTrackerTech,
  ABCXM,
  ABCXMCore,
  ABCXMNative,
  ABCXMRendered,
  ABCYuE2,
  ABCYuE2Core,
  exportMOD,
  exportXM,
  STAGES,
} from "./export";
import { ABCEfficiency, ABCTrackerTools } from "./grids";
import { textOf } from "./languages/translate";
import { ABCLesson } from "./lesson";
import { ABCPerformance, PERFORMANCE_MESSAGES } from "./performance";
import { InstrumentHelp } from "./platform/localization/instrument-help";
import {
  InstrumentI18n,
  InstrumentLaunchHelp,
  LessonAudioHelp,
  LessonErgonomicsHelp,
  LessonReadingI18n,
  TunerI18n,
} from "./platform/localization/instrument-texts";
import { ABCMCP, ABCMCPHelp } from "./remote";
import { ABCTablature, ABCWorkspaceReset, LessonInstruments, LessonTab } from "./score";
import { RUDIzivuvev } from "./shell";
import { ABCGM, ABCGraphicAudition, ABCLoop, ABCOrnamentControls, ABCOrnaments, ABCR7 } from "./sound";
import { LOOP_TEXTS } from "./sound/texts";
import {
  ABCFileActions,
  ABCLaunch,
  ABCLaunchCore,
  ABCStartupDescriptions,
  ABCStartupMessages,
  ABCStartupText,
} from "./startup";

/** Here the stages of exports are known, too. */
const transportTexts = { ...LOOP_TEXTS, ...STAGES };

/**
 * The keys become the global names, so renaming an import here also renames what outside scripts
 * have to ask for. `ABCR7` is handed out as a frozen copy with `text` added, which leaves the
 * object used inside the editor unchanged. The copy is shallow and taken once, at load.
 */
const objects = {
  RUDIzivuvev,
  ABCEfficiency,
  ABCFileActions,
  ABCGM,
  ABCGraphicAudition,
  ABCLaunch,
  ABCLaunchCore,
  ABCLesson,
  ABCLoop,
  ABCMCP,
  ABCMCPHelp,
  ABCMaintenance,
  ABCMOD,
  ABCMODCore,
  ABCMODNative,
  ABCOrnamentControls,
  ABCOrnaments,
  ABCPerformance,
  ABCR7: Object.freeze({ ...ABCR7, text: (key: string) => textOf(transportTexts, key) }),
  ABCStartupDescriptions,
  ABCStartupMessages,
  ABCStartupText,
  ABCTablature,
  ABCTrackerComposite,
  ABCTrackerPlan,
  ABCTrackerSimple,
  ABCTrackerTech,
  ABCTrackerTools,
  ABCWorkspaceReset,
  ABCYuE2,
  ABCYuE2Core,
  ABCXM,
  ABCXMCore,
  ABCXMNative,
  ABCXMRendered,
  InstrumentHelp,
  InstrumentI18n,
  InstrumentLaunchHelp,
  LessonAudioHelp,
  LessonErgonomicsHelp,
  LessonInstruments,
  LessonReadingI18n,
  LessonTab,
  PERFORMANCE_MESSAGES,
  TunerI18n,
  exportMOD,
  exportXM,
};

// Runs as soon as the module is loaded; importing it is enough, and there is nothing to call.
for (const [name, value] of Object.entries(objects)) {
  // Without `writable` and `configurable` both are false: a script can neither assign another
  // value to the name nor delete or redefine it. Defining a name again with a different value
  // throws. This guards only the name, since the object behind it stays as open to changes as it
  // was.
  Object.defineProperty(globalThis, name, { value, enumerable: true });
}
