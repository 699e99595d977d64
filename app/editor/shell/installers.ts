/** What start-up installs, each list in its order. One that fails doesn't keep the others from working. */
import { installModel } from "../model";
import { installScore } from "../score";
import {
  installAudition,
  installBankCredits,
  installFlatMenus,
  installLoop,
  installSound,
  installSoundSettings,
} from "../sound";
import { installButtonStates } from "./button-states";
import { installDialogs } from "./dialogs";
import { installFloatingHelp } from "./floating-help";
import { installHelpNavigation } from "./help-navigation";
import { installLocalization } from "./localization/page-texts";
import { installLog } from "./log/log";
import { installMenus } from "./menus";
import { installPanels } from "./panels";
import { installPresentation } from "./presentation/install";
import { installWindowTools } from "./windows/window-tools";
import { installStatusPanel } from "./workspace/status-panel";
import { installWorkbench } from "./workspace/workbench";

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
  installFloatingHelp,
  installHelpNavigation,
  installStatusPanel,
  installLocalization,
  installPresentation,
  installWorkbench,
  installWindowTools,
];

/** While the library opens, which may take seconds. Nobody waits for them. */
export const whileLibraryOpens: readonly Installer[] = [];

/** When the page is ready, one after the other. */
export const afterStart: readonly Installer[] = [
  installSoundSettings,
  installFlatMenus,
  installAudition,
  installLoop,
  installBankCredits,
];
