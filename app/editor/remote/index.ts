/** Remote control of the editor through the companion. */
import { installDesktopPage } from "./desktop";
import { editorHost } from "./editor";
import { installHelpSection } from "./help-section";
import { createRemote } from "./install";

export { ABCMCPHelp } from "./help-section";

const remote = createRemote(editorHost);

export const ABCMCP = remote.published;

/**
 * Importing the module already creates the remote. This call adds the button and, if a companion
 * token is present, starts connecting without waiting.
 */
export function installRemote(): void {
  remote.install();
  installHelpSection();
  installDesktopPage();
}
