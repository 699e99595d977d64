/** Where the interface settings stand: under the brand button, and always inside the window. */
import { appElement, efficiencyStyle, uiRect, uiViewportHeight, uiViewportWidth } from "../../platform";

const WIDTH = 320;
const LEAST_WIDTH = 180;
/** To the edges of the window. */
const MARGIN = 8;

export function positionZoomPopup(): void {
  const popup = appElement("interface-zoom-popup");
  const brand = appElement("app-brand");
  if (!popup || popup.hidden || !brand) return;
  const width = Math.min(WIDTH, uiViewportWidth() - 2 * MARGIN);
  efficiencyStyle(popup, "width", `${Math.max(LEAST_WIDTH, width)}px`);
  const { left, right, bottom } = uiRect(brand);
  const isMirrored = document.documentElement.dir === "rtl";
  const x = inside(isMirrored ? right - width : left, uiViewportWidth() - width);
  const y = inside(bottom + 6, uiViewportHeight() - uiRect(popup).height);
  efficiencyStyle(popup, "left", `${x}px`);
  efficiencyStyle(popup, "top", `${y}px`);
}

function inside(place: number, space: number): number {
  return Math.max(MARGIN, Math.min(place, space - MARGIN));
}

/** Without `force` it opens when it is closed, and closes when it is open. */
export function toggleInterfaceZoom(force?: boolean): void {
  const popup = appElement("interface-zoom-popup");
  if (!popup) return;
  const open = force ?? popup.hidden;
  popup.hidden = !open;
  if (!open) return;
  positionZoomPopup();
  const slider = appElement("interface-zoom");
  const first = slider?.hidden ? appElement("interface-zoom-close") : slider;
  first?.focus({ preventScroll: true });
}
