/** Gives a view window the interface zoom, and draws its view again when the window has got its size. */
import { measured } from "../../measured";
import type { ViewWindowEntry } from "../../platform";
import { efficiencyClass, efficiencyStyle, refreshView, services, uiScale } from "../../platform";
import { followState } from "../../state/follow";
import { transport } from "../../state/transport";

const NARROW = 600;
const REDRAW_DELAY = 100;

export const sizeViewWindow = measured("layout", "sizeViewWindow", (entry: ViewWindowEntry): void => {
  const body = isLive(entry) ? entry.document?.body : undefined;
  if (!body) return;
  const width = Math.max(1, entry.window.innerWidth / uiScale());
  const height = Math.max(1, entry.window.innerHeight / uiScale());
  efficiencyStyle(body, "--ui-zoom", String(uiScale()));
  efficiencyStyle(body, "--ui-height", `${height}px`);
  efficiencyClass(body, "floating-narrow", width < NARROW);
  services.grids.syncTrackerChrome();
  followState.geometryDirty = true;
  followState.revealNeeded = true;
  clearTimeout(entry.resizeTimer);
  entry.resizeTimer = setTimeout(() => redraw(entry), REDRAW_DELAY);
});

/** An engraving would disturb the sound; it comes when the music stops. */
function redraw(entry: ViewWindowEntry): void {
  if (!isLive(entry)) return;
  const isBusy = transport.isPlaying || transport.transportPreparing;
  if (entry.mode === "score" && isBusy) services.score.holdScoreRefresh();
  else refreshView(entry.mode);
}

function isLive(entry: ViewWindowEntry): boolean {
  return !entry.returning && !entry.window.closed;
}
