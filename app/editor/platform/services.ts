/** How code reaches subsystems that are loaded after it: through `services`, at the moment of use. */
import type { Services } from "./service-types";

export let services: Services;

/** Once, before anything else of the page runs. */
export function connectServices(all: Services): void {
  services = all;
}
