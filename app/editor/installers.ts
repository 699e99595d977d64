/** What start-up installs, each list in its order. One that fails doesn't keep the others from working. */
import { installModel } from "./editing";
import { installExport, installModExport, installXmExport } from "./export";
import { installEfficiency, installGrids } from "./grids";
import { installHelp } from "./help";
import { installImport } from "./import";
import { installLesson } from "./lesson";
import { installLibrary } from "./library";
import { installPerformance } from "./performance";
import { installDialogs, installLocalization, installLog, installMenus } from "./platform";
import { installRemote } from "./remote";
import { installScore } from "./score";
import {
  installButtonStates,
  installFloatingHelp,
  installHelpNavigation,
  installPanels,
  installPresentation,
  installStatusPanel,
  installWindowTools,
  installWorkbench,
} from "./shell";
import {
  installAudition,
  installBankCredits,
  installFlatMenus,
  installLoop,
  installSound,
  installSoundSettings,
} from "./sound";
import { installFileActions, installStartup, runInitialOptions } from "./startup";

type Installer = () => unknown;

/** With the code pane in place, before anything is waited for. */
export const base: readonly Installer[] = [
  installLog,
  installModel,
  installSound,
  installDialogs,
  installMenus,
  installPanels,
  installButtonStates,
  installScore,
  installLibrary,
  installFloatingHelp,
  installHelpNavigation,
  installStatusPanel,
  installLocalization,
  installGrids,
  installPresentation,
  installPerformance,
  installWorkbench,
  installWindowTools,
  installFileActions,
  installExport,
  installImport,
  installHelp,
  installStartup,
];

/** While the library opens, which may take seconds. Nobody waits for them. */
export const whileLibraryOpens: readonly Installer[] = [installRemote];

/** When the page is ready, one after the other. */
export const afterStart: readonly Installer[] = [
  installSoundSettings,
  installFlatMenus,
  installAudition,
  installEfficiency,
  installLoop,
  installBankCredits,
  installModExport,
  installXmExport,
  installLesson,
  runInitialOptions,
];
