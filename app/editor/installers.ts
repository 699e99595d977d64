/** What each subsystem offers to the others, and what start-up installs. */
import { editingServices, installEditing } from "./editing";
import { exportServices, installExport, installModExport, installXmExport } from "./export";
import { gridServices, installEfficiency, installGrids } from "./grids";
import { installHelp } from "./help";
import { importServices, installImport } from "./import";
import { installLesson, lessonServices } from "./lesson";
import { installLibrary, libraryServices } from "./library";
import { installPerformance, performanceServices } from "./performance";
import {
  installDiagnostics,
  installDialogs,
  installLocalization,
  installLog,
  installMenus,
  type Services,
} from "./platform";
import { installRemote } from "./remote";
import { installScore, scoreServices } from "./score";
import {
  installButtonStates,
  installFloatingHelp,
  installHelpNavigation,
  installPanels,
  installPresentation,
  installStatusPanel,
  installWindowTools,
  installWorkbench,
  shellServices,
} from "./shell";
import {
  fetchSoundBank,
  installAudition,
  installBankCredits,
  installFlatMenus,
  installLoop,
  installSound,
  installSoundSettings,
  transportServices,
} from "./sound";
import {
  fileActionServices,
  installFileActions,
  installStartup,
  launchServices,
  runInitialOptions,
} from "./startup";

export const allServices: Services = {
  editing: editingServices,
  shell: shellServices,
  score: scoreServices,
  transport: transportServices,
  library: libraryServices,
  grids: gridServices,
  exports: exportServices,
  imports: importServices,
  files: fileActionServices,
  launch: launchServices,
  performance: performanceServices,
  lesson: lessonServices,
};

/** Each list runs in its order. One that fails doesn't keep the others from working. */
type Installer = () => unknown;

/** With the code pane in place, before anything is waited for. */
export const base: readonly Installer[] = [
  installLog,
  installDiagnostics,
  installEditing,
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
  fetchSoundBank,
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
