/** Hands the tracker to the page. */
import { appElement, defineCommands, defineView, events } from "../../platform";
import { tracker } from "../../state/tracker";
import { efficiencyDeferLog } from "../economy";
import { tkResetCursor } from "./cursor";
import { buildTrackerData } from "./data";
import { renderTrackerHeader } from "./header";
import { installKeyHelp } from "./key-help";
import { installTrackerLayout } from "./keyboard-layout";
import { startTrackerVuLoop, stopTrackerVuLoop } from "./meters";
import { setupTrackerEvents } from "./mouse";
import { enterTrackerNote, installTrackerKeyboard, updateTrackerInputStatus } from "./note-input";
import {
  paintTrackerPlayhead,
  startTrackerPlayhead,
  stopTrackerPlayhead,
  tkToggleAutoScroll,
  tkToggleFollowLock,
} from "./playhead";
import { playTrackerRow } from "./row-playback";
import { installTrackerShortcuts } from "./shortcuts";
import { installTrackerTools } from "./tool-bar";
import { renderTracker, setTrackerStep, syncTrackerChrome } from "./tracker";
import { followScroll, refreshTrackerViewport } from "./viewport";

/**
 * The tracker's functions gathered in one object, so that a user of it needs no import from the
 * single modules.
 */
export const trackerServices = {
  buildTrackerData,
  renderTracker,
  refreshTrackerViewport,
  paintTrackerPlayhead,
  syncTrackerChrome,
  efficiencyDeferLog,
  installTrackerLayout,
  updateTrackerInputStatus,
  playTrackerRow,
  enterTrackerNote,
};

/**
 * Meant to run once, when the page's elements exist: a second call would add another language
 * listener. The header is redrawn through a function without arguments, so that nothing the event
 * passes is taken for a span of columns.
 */
export function installTracker(): void {
  defineView("tracker", {
    draw: renderTracker,
    // Playhead and meters run as a pair; what is started here must also be stopped in stopMoving.
    startMoving() {
      startTrackerPlayhead();
      startTrackerVuLoop();
    },
    stopMoving() {
      stopTrackerPlayhead();
      stopTrackerVuLoop();
    },
  });
  defineCommands({ setTrackerStep, tkToggleFollowLock, tkToggleAutoScroll, tkResetCursor });
  // The mixer mutes voices too.
  events.projectDirty.on({ name: "trackerHeader", run: () => renderTrackerHeader() });
  // Texts are translated while drawing, so a new language needs a new drawing, but only once there
  // is data to draw.
  document.addEventListener("velmora-language-change", () => {
    if (tracker.tkData) renderTracker();
  });
  events.trackerShown.on({ name: "inputStatus", run: updateTrackerInputStatus });
  // Passive, because following never cancels the scroll and the browser needn't wait for it.
  appElement("tk-scroll")?.addEventListener("scroll", followScroll, { passive: true });
  setupTrackerEvents();
  installTrackerShortcuts();
  installTrackerKeyboard();
  installTrackerTools();
  installKeyHelp();
}
