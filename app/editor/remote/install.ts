/** Puts a page under remote control, with the button that shows it. */
import { createBridge } from "./bridge";
import { installConnectButton, showConnection } from "./connect-button";
import { createConnection } from "./connection";
import type { BridgeHost } from "./host";
import { link } from "./link";
import { companionToken } from "./token";

export function createRemote(host: BridgeHost) {
  const bridge = createBridge(host);
  const connection = createConnection(bridge, showConnection);
  return {
    /** What other scripts of the page may do with it. */
    published: Object.freeze({
      execute: bridge.execute,
      inspect: () => ({ ...bridge.safeState(), instanceId: link.instanceId }),
      connect: connection.connect,
      disconnect: connection.disconnect,
    }),
    /** A page that the companion has opened connects by itself. */
    install(): void {
      installConnectButton(connection);
      if (companionToken()) void connection.connect();
    },
  };
}
