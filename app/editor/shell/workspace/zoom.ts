/** The interface zoom and its controls. The browser's own zoom keeps its keys. */
import {
  appElement,
  appListen,
  eventElement,
  interfaceZoomState,
  readSetting,
  refreshView,
  services,
  writeSetting,
} from "../../platform";
import { layoutInterface } from "./fit";
import { finishPaneDrag } from "./pane-layout";
import { scheduleWorkspaceRefresh, statusPanelState } from "./refresh";
import { setStatusPanelHeight } from "./status-panel";
import { toggleInterfaceZoom } from "./zoom-popup";

const STORAGE_KEY = "velmora-interface-zoom";
const LEAST = 50;
const MOST = 120;
const DEFAULT = 90;
/** Milliseconds without another change until the views are drawn in the new size. */
const REDRAW_DELAY = 120;
/** Safari doesn't say where things stand under a zoom: every click would miss. It has a zoom of its own. */
const canZoom = () => "currentCSSZoom" in Element.prototype;

/** Returns the percentage that applies now. The page changes at once, its views when the slider rests. */
export function setInterfaceZoom(value: number, { persist = true, stop = true } = {}): number {
  finishPaneDrag(true);
  const isPossible = canZoom() && Number.isFinite(value);
  const percent = isPossible ? Math.max(LEAST, Math.min(MOST, Math.round(value))) : 100;
  if (stop) {
    services.transport.stopAudio();
    services.transport.cancelGraphicalMouseDrag();
  }
  interfaceZoomState.percent = percent;
  const slider = appElement("interface-zoom", "input");
  if (slider) slider.value = String(percent);
  const output = appElement("interface-zoom-value");
  if (output) output.textContent = `${percent}%`;
  layoutInterface();
  clearTimeout(interfaceZoomState.timer);
  interfaceZoomState.timer = setTimeout(() => settleZoom(persist), REDRAW_DELAY);
  return percent;
}

function settleZoom(persist: boolean): void {
  setStatusPanelHeight(statusPanelState.height);
  scheduleWorkspaceRefresh();
  refreshView("score");
  refreshView("tracker");
  if (persist) writeSetting(STORAGE_KEY, String(interfaceZoomState.percent));
}

export function storedInterfaceZoom(): number {
  const percent = Number(readSetting(STORAGE_KEY) || Number.NaN);
  return percent >= LEAST && percent <= MOST ? percent : DEFAULT;
}

export function installZoomControls(): void {
  const popup = appElement("interface-zoom-popup");
  const brand = appElement("app-brand");
  const slider = appElement("interface-zoom", "input");
  const reset = appElement("interface-zoom-reset");
  for (const control of [slider, reset, appElement("interface-zoom-value")])
    control?.toggleAttribute("hidden", !canZoom());
  brand?.addEventListener("click", () => toggleInterfaceZoom());
  slider?.addEventListener("input", () => setInterfaceZoom(slider.valueAsNumber));
  reset?.addEventListener("click", () => setInterfaceZoom(100));
  appElement("interface-zoom-close")?.addEventListener("click", () => toggleInterfaceZoom(false));
  popup?.addEventListener("keydown", (event) => {
    if (event.key !== "Escape") return;
    event.stopPropagation();
    toggleInterfaceZoom(false);
    brand?.focus({ preventScroll: true });
  });
  appListen("pointerdown", (event) => {
    const isOutside = !eventElement(event)?.closest("#interface-zoom-popup, #app-brand");
    if (popup?.hidden === false && isOutside) toggleInterfaceZoom(false);
  });
}
