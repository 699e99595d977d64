/** Hands the piano roll and the tracker to the page: their drawing, services, commands and listeners. */
import { defineCommands, defineView, events, provide } from "../platform";
import {
  prResetZoom,
  prSelectTrack,
  prToggleAutoScroll,
  prToggleLegend,
  prZoomBtn,
} from "./piano-roll/legend";
import { setupPianoRollEvents } from "./piano-roll/mouse";
import { renderPianoRoll, showTransportCursor, startPianoRollPlayhead } from "./piano-roll/piano-roll";
import { captureGridContext, restoreGridContext } from "./selection";
import { installTracker } from "./tracker/install-tracker";

/** Once, with the code pane in place and before the page is presented. */
export function installGrids(): void {
  provide("grids", { captureGridContext, restoreGridContext });
  installPianoRoll();
  installTracker();
}

function installPianoRoll(): void {
  defineView("pianoroll", { draw: renderPianoRoll });
  provide("grids", { renderPianoRoll, prSelectTrack, startPianoRollPlayhead });
  defineCommands({ prResetZoom, prToggleAutoScroll, prToggleLegend, prZoomBtn });
  setupPianoRollEvents();
  events.cursor.on({ name: "pianoRoll", run: showTransportCursor });
  events.stopped.on({ name: "pianoRoll", run: showTransportCursor });
}
