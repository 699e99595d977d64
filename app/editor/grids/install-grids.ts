/** Hands the piano roll and the tracker to the page: their drawing, services, commands and listeners. */
import { provide } from "../platform";
import { captureGridContext, restoreGridContext } from "./selection";

/** Once, with the code pane in place and before the page is presented. */
export function installGrids(): void {
  provide("grids", { captureGridContext, restoreGridContext });
}
