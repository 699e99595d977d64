/** The height of the status panel: its limits, the grip on its upper edge and the stored preference. */
import {
  appElement,
  appQuery,
  efficiencyStyle,
  interfaceZoomState,
  readSetting,
  uiClientY,
  uiRect,
  uiViewportHeight,
  uiViewportWidth,
  writeSetting,
} from "../../platform";
import { refreshInterfaceCapacity, STACKED_WIDTH } from "./fit";
import { paneSplitState, STATUS_PANEL_DEFAULT, scheduleWorkspaceRefresh, statusPanelState } from "./refresh";

/** The panel never closes. */
export const STATUS_PANEL_MIN = 84;
export const STATUS_PANEL_STORAGE_KEY = "velmora-status-split-v2";
/** Also read, never written. */
const OLD_STORAGE_KEY = "velmora-status-panel-v1";
/** A stored height from here on is a mistake. */
const TOO_HIGH = 5000;
/**
 * Pixels for one press of an arrow key, without and with Shift.
 */
const STEP = 10;
const LARGE_STEP = 40;

/** Leaves the music its place. In one column the page scrolls, and the window's height alone counts. */
export function statusPanelMaximum(): number {
  const height = uiViewportHeight();
  // A window 600 high allows 330. One 200 high would allow 110, which is raised to the default of
  // 126.
  if (uiViewportWidth() <= STACKED_WIDTH) {
    return Math.max(STATUS_PANEL_DEFAULT, Math.floor(Math.min(500, 0.55 * height)));
  }
  // The panel's own height counts as available, because what it gains the workspace loses. A panel
  // that is missing or measures 0 counts as 126.
  const workspace = appQuery(".app");
  const panel = appElement("status-panel");
  const available =
    (workspace ? uiRect(workspace).height : 0) + ((panel && uiRect(panel).height) || STATUS_PANEL_DEFAULT);
  // At least 180 pixels stay with the workspace while the minimum allows it. With a window of
  // 1000, a workspace of 700 and a panel of 126, the limit is min(700, 826 - 180) = 646.
  return Math.max(STATUS_PANEL_MIN, Math.floor(Math.min(0.7 * height, available - 180)));
}

/**
 * Drags, keys, reset, window changes and installation all come through here, so callers may pass a
 * height outside the limits. If the panel or its grip is missing, not even the state changes.
 */
export function setStatusPanelHeight(value: number, { persist = false } = {}): void {
  const panel = appElement("status-panel");
  const grip = appElement("status-resizer");
  if (!panel || !grip) return;
  const maximum = statusPanelMaximum();
  // The default stands in for NaN or an infinite value before the limits apply, so in a low window
  // it is clamped too.
  const wanted = Number.isFinite(value) ? Math.round(value) : STATUS_PANEL_DEFAULT;
  const height = Math.max(STATUS_PANEL_MIN, Math.min(maximum, wanted));
  statusPanelState.height = height;
  grip.setAttribute("aria-valuemin", String(STATUS_PANEL_MIN));
  grip.setAttribute("aria-valuemax", String(maximum));
  grip.setAttribute("aria-valuenow", String(height));
  const hasChanged = efficiencyStyle(panel, "height", `${height}px`);
  if (hasChanged && interfaceZoomState.installed) refreshInterfaceCapacity();
  // During a drag this only marks the geometry as changed; endDrag asks for the repaint.
  scheduleWorkspaceRefresh();
  if (persist) saveStatusPanelPreference();
}

export function saveStatusPanelPreference(): void {
  writeSetting(STATUS_PANEL_STORAGE_KEY, JSON.stringify({ height: statusPanelState.height }));
}

export function resetStatusPanelSize(): void {
  setStatusPanelHeight(STATUS_PANEL_DEFAULT, { persist: true });
}

/**
 * Without a grip the flag stays unset, so a later call can still install the panel.
 */
export function installStatusPanel(): void {
  const grip = appElement("status-resizer");
  if (statusPanelState.installed || !grip) return;
  statusPanelState.installed = true;
  // Clamped to this window but not written back: a small window doesn't overwrite the stored
  // preference.
  setStatusPanelHeight(storedHeight());
  grip.addEventListener("dblclick", resetStatusPanelSize);
  grip.addEventListener("pointerdown", (event) => startDrag(grip, event));
  grip.addEventListener("pointermove", moveDrag);
  grip.addEventListener("pointerup", (event) => endDrag(grip, false, event));
  grip.addEventListener("pointercancel", (event) => endDrag(grip, true, event));
  grip.addEventListener("lostpointercapture", (event) => endDrag(grip, true, event));
  grip.addEventListener("keydown", (event) => pressKey(grip, event));
  window.addEventListener("blur", () => endDrag(grip, true));
  // A smaller window can lower the height; a larger one leaves it as it is. Neither is stored.
  window.addEventListener("resize", () => setStatusPanelHeight(statusPanelState.height));
}

function storedHeight(): number {
  try {
    // The current key goes before the old one. With neither, "null" is parsed and leads to the
    // default; broken JSON ends in the catch.
    const stored: unknown = JSON.parse(
      readSetting(STATUS_PANEL_STORAGE_KEY) ?? readSetting(OLD_STORAGE_KEY) ?? "null",
    );
    if (typeof stored !== "object" || stored === null || !("height" in stored)) return STATUS_PANEL_DEFAULT;
    const { height } = stored;
    // 83 is refused, while 4000 is accepted here and clamped by setStatusPanelHeight.
    const isHeight = typeof height === "number" && height >= STATUS_PANEL_MIN && height < TOO_HIGH;
    return isHeight ? height : STATUS_PANEL_DEFAULT;
  } catch {
    return STATUS_PANEL_DEFAULT;
  }
}

function startDrag(grip: HTMLElement, event: PointerEvent): void {
  // Only the main button of the primary pointer starts a drag, and one boundary moves at a time,
  // be it this one or one between the panes.
  if (event.button !== 0 || !event.isPrimary || statusPanelState.drag || paneSplitState.drag) return;
  try {
    // Capture keeps the moves coming when the pointer leaves the narrow grip. It throws for a
    // pointer that is no longer active, and then no drag may begin.
    grip.setPointerCapture(event.pointerId);
  } catch {
    return;
  }
  event.preventDefault();
  statusPanelState.drag = {
    pointerId: event.pointerId,
    startY: uiClientY(event),
    startHeight: statusPanelState.height,
  };
  // With the focus here, pressKey receives the Escape that cancels the drag.
  grip.focus({ preventScroll: true });
  document.body.classList.add("resizing-status");
}

function moveDrag(event: PointerEvent): void {
  const { drag } = statusPanelState;
  if (drag?.pointerId !== event.pointerId) return;
  // The coordinate grows downwards, so moving up enlarges the panel: from 126, a move from 800 to
  // 750 gives 126 + 800 - 750 = 176.
  setStatusPanelHeight(drag.startHeight + drag.startY - uiClientY(event));
}

/** Only the first end of a gesture counts. */
function endDrag(grip: HTMLElement, cancel: boolean, event?: PointerEvent): void {
  const { drag } = statusPanelState;
  if (!drag || (event && event.pointerId !== drag.pointerId)) return;
  // Cleared before anything else: a drag still set would hold back the repaint, and the loss of
  // capture that follows the release would count as a cancel.
  statusPanelState.drag = undefined;
  document.body.classList.remove("resizing-status");
  // Moves store nothing, so a cancel only has to restore the starting height.
  if (cancel) setStatusPanelHeight(drag.startHeight);
  else saveStatusPanelPreference();
  // After a lost capture there is nothing left to release.
  if (grip.hasPointerCapture(drag.pointerId)) grip.releasePointerCapture(drag.pointerId);
  scheduleWorkspaceRefresh();
}

function pressKey(grip: HTMLElement, event: KeyboardEvent): void {
  if (event.key === "Escape" && statusPanelState.drag) {
    event.preventDefault();
    endDrag(grip, true);
    return;
  }
  const height = heightAfterKey(event);
  if (height === undefined) return;
  event.preventDefault();
  setStatusPanelHeight(height, { persist: true });
}

/**
 * The result may lie outside the limits, as the setter clamps it: at 84, ArrowDown asks for 74 and
 * stays at 84. Undefined leaves the key to the browser and other listeners.
 */
function heightAfterKey({ key, shiftKey }: KeyboardEvent): number | undefined {
  const step = shiftKey ? LARGE_STEP : STEP;
  switch (key) {
    case "ArrowUp":
      return statusPanelState.height + step;
    case "ArrowDown":
      return statusPanelState.height - step;
    case "Home":
      return STATUS_PANEL_MIN;
    case "End":
      return statusPanelMaximum();
    case "Enter":
      return STATUS_PANEL_DEFAULT;
    default:
      return undefined;
  }
}
