/** Hands the piano roll and the tracker to the page: their drawing, operations, commands and listeners. */
import { defineCommands, defineView, events, type Services } from "../platform";
import {
  drawPianoRollLegend,
  prOnVoiceSelectChange,
  prResetZoom,
  prToggleAutoScroll,
  prToggleLegend,
  prZoomBtn,
} from "./piano-roll/legend";
import { setupPianoRollEvents } from "./piano-roll/mouse";
import {
  followPlacedTune,
  renderPianoRoll,
  showTransportCursor,
  startPianoRollPlayhead,
  stopPianoRollPlayhead,
} from "./piano-roll/piano-roll";
import { captureGridContext, restoreGridContext } from "./selection";
import { installTracker, trackerServices } from "./tracker/install-tracker";

export const gridServices: Services["grids"] = {
  captureGridContext,
  restoreGridContext,
  renderPianoRoll,
  ...trackerServices,
};

/** Once, with the code pane in place and before the page is presented. */
export function installGrids(): void {
  installPianoRoll();
  installTracker();
}

function installPianoRoll(): void {
  defineView("pianoroll", {
    draw: renderPianoRoll,
    startMoving: startPianoRollPlayhead,
    stopMoving: stopPianoRollPlayhead,
  });
  defineCommands({ prOnVoiceSelectChange, prResetZoom, prToggleAutoScroll, prToggleLegend, prZoomBtn });
  setupPianoRollEvents();
  events.tunesNumbered.on({ name: "pianoRoll", run: followPlacedTune });
  events.cursor.on({ name: "pianoRoll", run: showTransportCursor });
  events.stopped.on({ name: "pianoRoll", run: showTransportCursor });
  document.addEventListener("velmora-language-change", () => drawPianoRollLegend());
}
