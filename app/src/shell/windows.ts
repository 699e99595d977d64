/** Which addresses the program's windows may show, and the windows that it opens itself. */

import { openExternal } from "../open-external";
import type { DesktopPlatform, WindowRules } from "../platform/platform";

export type AddressRules = Pick<WindowRules, "mayShow" | "mayOpen" | "refused">;

/** For every window alike. Nothing is trusted until the companion listens, and `origins` gives where. */
export function secure(origins: () => readonly string[]): AddressRules {
  const trusted = (address: string) => URL.canParse(address) && origins().includes(new URL(address).origin);
  return {
    mayShow: trusted,
    // Detached views open an empty window and fill it themselves.
    mayOpen: (address) => address === "" || address === "about:blank" || trusted(address),
    refused: openExternal,
  };
}

/** Opens a page of the help beside the editor. */
export const help = (platform: DesktopPlatform, origin: string, page: string): Promise<void> =>
  platform.openWindow(`${origin}/${page}`, { width: 1150, height: 850 });
