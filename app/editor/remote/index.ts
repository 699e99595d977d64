/** Remote control of the page through the companion. */
import { errorMessage } from "../platform";
import { createBridge } from "./bridge";
import { installConnectButton, showConnection } from "./connect-button";
import { createConnection } from "./connection";
import { editorHost } from "./editor";
import { installHelpSection } from "./help-section";
import { link } from "./link";
import { companionToken } from "./token";

export { ABCMCPHelp } from "./help-section";

const bridge = createBridge(editorHost);
const connection = createConnection(bridge, showConnection);

/** What scripts outside of the editor may do with it. */
export const ABCMCP = Object.freeze({
  execute: bridge.execute,
  inspect: () => ({ ...bridge.safeState(), instanceId: link.instanceId }),
  connect: connection.connect,
  disconnect: connection.disconnect,
});

/** A page that the companion has opened connects by itself. */
export function installRemote(): void {
  installConnectButton(connection);
  installHelpSection();
  if (companionToken()) connection.connect().catch((error: unknown) => showConnection(errorMessage(error)));
}
