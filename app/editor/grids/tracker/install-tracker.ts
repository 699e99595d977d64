/** Hands the tracker to the page. */
import { appElement, defineCommands, defineView, events, provide } from "../../platform";
import { efficiencyDeferLog } from "../economy";
import "../texts/tracker-header";
import { buildTrackerData } from "./data";
import { renderTrackerHeader } from "./header";
import { startTrackerVuLoop, stopTrackerVuLoop } from "./meters";
import {
  paintTrackerPlayhead,
  startTrackerPlayhead,
  tkToggleAutoScroll,
  tkToggleFollowLock,
} from "./playhead";
import { renderTrackerRows } from "./rows";
import { renderTracker, syncTrackerChrome } from "./tracker";
import { followScroll, refreshTrackerViewport } from "./viewport";

export function installTracker(): void {
  defineView("tracker", { draw: renderTracker });
  provide("grids", {
    buildTrackerData,
    renderTracker,
    renderTrackerRows,
    refreshTrackerViewport,
    paintTrackerPlayhead,
    startTrackerPlayhead,
    startTrackerVuLoop,
    stopTrackerVuLoop,
    syncTrackerChrome,
    efficiencyDeferLog,
  });
  defineCommands({ tkToggleFollowLock, tkToggleAutoScroll });
  // The mixer mutes voices too.
  events.projectDirty.on({ name: "trackerHeader", run: () => renderTrackerHeader() });
  document.addEventListener("velmora-language-change", renderTracker);
  appElement("tk-scroll")?.addEventListener("scroll", followScroll, { passive: true });
}
